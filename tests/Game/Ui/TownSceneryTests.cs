/*
 * Sets up the town's backdrop on a test stage and checks what a player would see and touch in it.
 * Arrive builds the town for a given window size; a test calls it first, or just after setting
 * something the town reads as it starts, such as the clock. The tests then move the street, let
 * frames pass and read poses, pictures and touch boxes found by name or house type. StartMainAni
 * and AniLetter bring houses and letter up to date, so a test that changes progress or mail calls
 * them before it asserts.
 */
namespace Cairnwake.Tests;

/// <summary>The town as a place: what is scrolled, what moves, and which houses are open.</summary>
public sealed class TownSceneryTests : ScreenTest
{
    UIMainBackground town = null!;

    /// <summary>
    /// hiddenAtSides is taken off both sides: a width of 1600 with 60 hidden leaves an area that
    /// starts at 60 and is 1480 wide. The map is parsed before StartMainAni, because that call
    /// locks or opens houses by the grade of their stages.
    /// </summary>
    void Arrive(int width = 1280, int height = 720, int hiddenAtSides = 0)
    {
        World.Screen.Resize(width, height, new Area(hiddenAtSides, 0, width - 2 * hiddenAtSides, height));
        ScreenManager.Instance.Load();
        UserInfo.Instance.TutorialFlag = -1;
        WorldMapManager.Instance.Parse("Map");
        town = ResourceManager.CreateInstance<UIMainBackground>("MainMenuBG", "ui_main_bg")!;
        town.Object.Parent = Stage;
        town.StartMainAni();
        Frames();
    }

    ScrollArea Street => town.Object.GetBelow<ScrollArea>()!;

    /// <summary>
    /// Walks the tree depth first, each object before its children, and takes the first one of that
    /// name; a missing name throws. Inactive objects are found too, which the test of the cut-out
    /// relies on.
    /// </summary>
    Pose Find(string name)
    {
        return Below(town.Object).First(found => found.Name == name).Pose;

        static IEnumerable<SceneObject> Below(SceneObject at) => at.Children.ToArray().SelectMany(child => Below(child).Prepend(child));
    }

    /// <summary>
    /// Single demands exactly one house of the type, so a missing or doubled house fails here.
    /// </summary>
    UIMainProb House(UIMainProb.eTYPE type) => town.Object.AllBelow<UIMainProb>().Single(house => house.type == type);

    /// <summary>Also when the player pulls the street past its end with one long move.</summary>
    [Theory]
    [InlineData(1280, 720, 0)]
    [InlineData(1600, 720, 0)]
    [InlineData(1600, 720, 60)]
    [InlineData(1024, 768, 0)]
    [InlineData(2560, 1080, 0)]
    public void No_layer_ends_within_the_window(int width, int height, int hiddenAtSides)
    {
        Arrive(width, height, hiddenAtSides);
        int seen = ScreenManager.Instance.UIWidth;
        Picture[] layers = [.. town.Object.AllBelow<Picture>().Where(picture => picture.Tiled)];
        Assert.Equal(5, layers.Length);
        foreach (int way in (int[])[1, -1])
        {
            // The 200 frames let the street come to rest after the long move, which the zero
            // overshoot proves. Only then is it dragged on by a whole window width, so that the
            // layers are measured while it is pulled past its end.
            Street.Move(new Vector2(way * 3000, 0));
            Frames(200);
            Assert.Equal(0, Street.Overshoot.X);
            Street.Drag(new Vector2(way * seen, 0));
            Frames();
            Assert.All(layers, layer =>
            {
                float middle = layer.Pose.WorldPosition.X;
                // World zero is the middle of the window, so with 1280 in sight a layer has to
                // reach from -640 or less to 640 or more.
                Assert.True(middle - layer.Width / 2f <= -seen / 2f && middle + layer.Width / 2f >= seen / 2f, $"{layer.Image} at {middle}");
            });
        }
    }

    [Fact]
    public void Clouds_drift_without_a_gap()
    {
        Arrive(1600);
        Pose one = Find("bgCloud1_1Trans"), other = Find("bgCloud1_2Trans");
        // The clouds start 1279 apart. Within one frame the left one goes from -644 to -630, and
        // the right one is set down 1289 to the left of it, at -1919.
        one.X = 635;
        other.X = -644;
        Frames(1, 0.1f);
        Assert.Equal((-1919, -630), (one.X, other.X));
        for (int i = 0; i < 300; i++)
        {
            Frames(1, 0.1f);
            Assert.InRange(Math.Abs(one.X - other.X), 1279, 1289);
            // -800 is the left edge of a window 1600 wide. In each of the 300 frames one of the
            // two clouds must stand there or further left.
            Assert.True(one.WorldPosition.X <= -800 || other.WorldPosition.X <= -800);
        }
    }

    [Theory]
    [InlineData(100, 0, 0.5f)]
    [InlineData(200, 0.25f, 0.5f)]
    [InlineData(600, 0.5f, 0.5f)]
    [InlineData(940, 0.5f, 0.25f)]
    [InlineData(990, 0.5f, 0)]
    public void Arrows_show_where_there_is_more(float scrolled, float left, float right)
    {
        Arrive();
        // The street moves left to show what lies on the right, hence the minus sign. An arrow has
        // an alpha of 0.5 at most and fades out near its own end: at 940 the right one is at half
        // of that, at 990 it is gone.
        Street.Move(new Vector2(-scrolled, 0));
        Frames();
        Assert.Equal((left, right), (Find("iconLeftArrow").Object.Get<Picture>()!.Alpha, Find("iconRightArrow").Object.Get<Picture>()!.Alpha));
    }

    [Fact]
    public void What_a_cut_out_covers_is_filled_with_ground()
    {
        Arrive();
        float front = Find("frontTrans").X;
        Assert.False(Find("BGAddGround").Object.Active);
        // 44 is hidden on each side, which leaves 1280 - 88 = 1192. The town is not built again:
        // it has to follow the new screen within the next frames, with ground as wide as one
        // hidden side and the front moved left by as much.
        World.Screen.Resize(1280, 720, new Area(44, 0, 1192, 720));
        ScreenManager.Instance.Load();
        Frames();
        Assert.Equal((true, 44), (Find("BGAddGround").Object.Active, Find("BGAddGround").Object.Get<Picture>()!.Width));
        Assert.Equal(front - 44, Find("frontTrans").X, 0.01f);
    }

    [Theory]
    [InlineData(UIMainProb.eTYPE.eSPECIAL_SHOP, 20101, "idle2")]
    [InlineData(UIMainProb.eTYPE.eGUILD, 10110, "idle1")]
    [InlineData(UIMainProb.eTYPE.eDESCENT_DUNGEON, 40102, "idle1")]
    public void A_house_opens_with_its_stage(UIMainProb.eTYPE type, int stage, string clip)
    {
        Arrive();
        UIMainProb house = House(type);
        // Of the three houses, only the descent dungeon still shows its skeleton while locked,
        // playing "none1"; the other two are hidden. None of them can be touched before its stage
        // has a grade.
        bool staysInSight = type == UIMainProb.eTYPE.eDESCENT_DUNGEON;
        Assert.Equal((true, staysInSight, false), (house.IsLock, house.skelObj!.Enable, house.Get<TouchBox>()!.On));
        if (staysInSight)
            Assert.Equal("none1", house.skelObj.CurrentAniName);
        WorldMapManager.Instance.GetStageInfo(stage)!.grade = 1;
        town.StartMainAni();
        Assert.Equal((false, true, true, clip), (house.IsLock, house.skelObj.Enable, house.Get<TouchBox>()!.On, house.skelObj.CurrentAniName));
    }

    /// <summary>Wherever one touches it, and whether or not its house and the next one are open.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_sign_belongs_to_its_house(bool allOpen)
    {
        Arrive();
        if (allOpen)
            foreach (int stage in (int[])[20101, 10110, 40102])
                WorldMapManager.Instance.GetStageInfo(stage)!.grade = 1;
        town.StartMainAni();
        foreach (UIMainProb house in town.Object.AllBelow<UIMainProb>())
        {
            town.ScrollTo(house.Pose);
            Frames(100);
            Widget sign = house.Object.AllBelow<Widget>().First(part => part.Object.Name == "layoutText");
            // The sign is touched in the middle and just within both ends: at a width of 100 that
            // is 45 to either side. Adding 640 and 360 turns a position counted from the middle of
            // the 1280 x 720 window into one counted from its corner, as BoxAt takes it.
            foreach (float side in (float[])[-0.45f, 0, 0.45f])
            {
                Vector3 at = sign.Pose.WorldPosition;
                TouchBox touched = World.Touches.BoxAt(new Vector2(at.X + side * sign.Width + 640, at.Y + 360))!;
                Assert.True(touched.Object.GetAbove<UIMainProb>() == house, $"{house.type} at {side}: {touched.Object}");
            }
        }
    }

    [Theory]
    [InlineData("2020-10-23 14:59:00", "idle_event1")]
    [InlineData("2020-10-23 15:00:00", "idle1")]
    public void The_shop_had_a_feast(string time, string clip)
    {
        // The clock is set before Arrive, since the clip is chosen while the town starts. On the
        // full hour the feast is already over.
        TimeManager.Instance.SetCurrentTime(time);
        Arrive();
        Assert.Equal(clip, House(UIMainProb.eTYPE.eSHOP).skelObj!.CurrentAniName);
    }

    [Fact]
    public void A_letter_hangs_over_the_mailbox_while_there_is_mail()
    {
        Arrive();
        SkeletonObject letter = Find("probMail").Object.GetBelow<SkeletonObject>(true)!;
        Assert.False(letter.Enable);
        UserInfo.Instance.IsNewPost = true;
        town.AniLetter();
        Assert.True(letter.Enable);
        UserInfo.Instance.IsNewPost = false;
        town.AniLetter();
        Assert.False(letter.Enable);
    }

    /// <summary>The forge is lit for some seconds now and then, also when the player comes back in the midst of it.</summary>
    [Fact]
    public void The_forge_glows_now_and_then()
    {
        Arrive();
        Picture glow = Find("effectForge").Object.Get<Picture>()!;
        Seconds(9.9f);
        Assert.Equal(0, glow.Alpha);
        // Waits in steps of 0.1 for at most 6 seconds. If the forge is still dark after that, the
        // range check below fails.
        for (int i = 0; i < 60 && glow.Alpha == 0; i++)
            Seconds(0.1f);
        Seconds(1);
        Assert.InRange(glow.Alpha, 0.1f, 1);
        town.Object.Active = false;
        town.Object.Active = true;
        town.StartMainAni();
        Seconds(3);
        Assert.Equal(0, glow.Alpha);
    }

    [Fact]
    public void The_arrow_at_the_edge_leads_on()
    {
        Arrive();
        float before = Street.Pose.X;
        Vector3 at = Find("iconRightArrow").WorldPosition;
        // Finger counts from the middle of the window, so the world position goes in unchanged.
        // The text is built with the invariant culture, as a decimal comma would be mixed up with
        // the comma between the two numbers.
        Finger(FormattableString.Invariant($"down {at.X},{at.Y}; up"));
        Seconds(2);
        Assert.InRange(before - Street.Pose.X, 400, 800);
    }
}
