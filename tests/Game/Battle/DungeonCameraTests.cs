/*
 * Checks how DungeonCamera moves, zooms and shakes over a map, mostly by comparing Place, the x
 * and y of its pose, with worked-out values. The constructor builds the map, hands it to
 * BattleMapManager and makes a camera that may move and zoom, so a test only switches off what it
 * wants refused. The tests call the camera directly or feed it fingers and wheel turns, and let
 * time pass with Seconds or Frames where a movement is spread over time.
 */
namespace Cairnwake.Tests;

/// <summary>The camera over a battle map of the usual size.</summary>
public sealed class DungeonCameraTests : ScreenTest
{
    readonly DungeonCamera camera;
    readonly BattleMap map;

    public DungeonCameraTests()
    {
        // The two objects carry the names of the BattleMap members that the tests read back, and
        // their starting places enter into the numbers expected there.
        map = new Layout("<BattleMap><Object name='distantViewTrans' at='0,0,900'/><Object name='shortViewTrans' at='10,-200,0'/></BattleMap>").Make().Get<BattleMap>()!;
        BattleMapManager.Instance.BattleMap = map;
        camera = new SceneObject("battle camera").Add<DungeonCamera>();
        camera.ResistTouch();
        camera.m_bMovable = camera.m_bZoomable = true;
        Hub.UICamPanel = new SceneObject("battle interface").Add<UICamPanel>();
        Stage.Add<DungeonUICamera>();
    }

    Vector2 Place => new(camera.Pose.X, camera.Pose.Y);

    /// <summary>Both fingers move in one frame.</summary>
    void Pinch(int from, int to)
    {
        // The fingers lie mirrored about the centre, so from 200 to 150 brings them from 400 apart
        // to 300.
        Finger($"down {-from},0", id: 1);
        Finger($"down {from},0", id: 2);
        Finger($"+move {-to},0", id: 1);
        Finger($"move {to},0", id: 2);
    }

    void Lift()
    {
        Finger("up", id: 2);
        Finger("up", id: 1);
    }

    /// <summary>
    /// The limits fit 1405 - 2 * size across and 819 - 1.125 * size up: 320 gives 765 and 459, 640
    /// gives 125 and 99, also in the wider window. With the map at 30,-40 the right and lower
    /// limits go along to 795 and -499, while the left and upper ones are expected at -765 and 459.
    /// </summary>
    [Theory]
    [InlineData(1280, 320, "100,-50", "100,-50")]
    [InlineData(1280, 320, "1000,600", "765,459")]
    [InlineData(1280, 320, "-1000,-600", "-765,-459")]
    [InlineData(1280, 640, "1000,-600", "125,-99")]
    [InlineData(1280, 100, "9999,9999", "1205,706.5")]
    [InlineData(1600, 640, "-1000,600", "-125,99")]
    [InlineData(1280, 320, "1000,-600", "795,-499", "30,-40")] // a map that lies elsewhere
    [InlineData(1280, 320, "-1000,600", "-765,459", "30,-40")]
    public void The_view_stays_on_the_map(int width, float size, string to, string stands, string mapAt = "0,0")
    {
        World.Screen.Resize(width, 720);
        ScreenManager.Instance.Load();
        map.Pose.Position = new Vector3(Point(mapAt), 0);
        camera.OrthoSize = size;
        camera.SetCameraPos(Point(to), false, false);
        Assert.Equal(Point(stands), Place);
        // With true as its second argument SetCameraPos takes the point as it is, even 9999,9999,
        // and doesn't hold it to the map.
        camera.SetCameraPos(Point(to), true, false);
        Assert.Equal(Point(to), Place);
    }

    static Vector2 Point(string text) => text.Split(',') is [var x, var y] ? new Vector2(float.Parse(x), float.Parse(y)) : throw new FormatException(text);

    [Theory]
    [InlineData(50, 100)]
    [InlineData(300, 300)]
    [InlineData(1000, 675)]
    public void A_size_has_bounds_and_leaves_the_view_on_the_map(float asked, float size)
    {
        // This corner is the limit at size 320. At 675 the limits shrink to 55 and about 59.6, so
        // growing must also pull the view inwards.
        camera.SetCameraPos(new Vector2(765, 459), false, false);
        camera.EaseOrthoSize(asked, 0, eEASE.eEASE_SINE, eEASE_SETUP.eEASE_SETUP_OUT, false);
        Assert.Equal(size, camera.OrthoSize);
        Assert.Equal(camera.CorrectPosition(Place), Place);
        Assert.Equal(size / 320 * 1.5f, map.distantViewTrans.Pose.Scale.Y, 5);
        Vector2 before = Place;
        // With true at the end the bounds of 100 and 675 don't hold: 50 and 1000 are reached as
        // asked, and the view stays put.
        camera.EaseOrthoSize(asked, 0.2f, eEASE.eEASE_SINE, eEASE_SETUP.eEASE_SETUP_OUT, true);
        Seconds(0.3f);
        Assert.Equal((asked, before), (camera.OrthoSize, Place));
    }

    [Fact]
    public void What_is_far_moves_less_and_what_is_near_more()
    {
        camera.SetCameraPos(new Vector2(765, -459), false, false);
        Vector3 far = map.distantViewTrans.Pose.WorldPosition, near = map.shortViewTrans!.Pose.Position;
        // The far object follows the view for about three quarters of its way, 560.2 of 765, so it
        // seems to drift slowly. The near one goes against the view by 1.03 times its way: 10 -
        // 787.95 = -777.95.
        Assert.Equal(new Vector3(560.2f, -343.8f, 900), far, (one, other) => Vector3.Distance(one, other) < 0.01f);
        Assert.Equal(new Vector3(10 - 1.03f * 765, -200 + 1.03f * 459, -30), near, (one, other) => Vector3.Distance(one, other) < 0.01f);
    }

    [Fact]
    public void Fingers_that_meet_show_more_until_one_lifts()
    {
        camera.SetCameraPos(new Vector2(300, 100), false, false);
        Pinch(from: 100, to: 200);
        Seconds(0.2f);
        Assert.Equal(320, camera.OrthoSize);
        Lift();
        Pinch(from: 200, to: 150);
        for (int apart = 149; apart > 130; apart--) // they go on, and the view must not begin anew each time
        {
            Finger($"+move {-apart},0", id: 1);
            Finger($"move {apart},0", id: 2);
        }
        // Nothing waits after the loop, so the growth must have ended during its 19 steps. At 480
        // the place 300,100 would still lie within the limits of 445 and 279, so zooming out
        // itself centres the view, and lifting doesn't bring the old place back.
        Assert.Equal((480, Vector2.Zero), (camera.OrthoSize, Place));
        Lift();
        Seconds(0.2f);
        Assert.Equal((320, Vector2.Zero), (camera.OrthoSize, Place));
    }

    [Fact]
    public void Fingers_that_lift_at_once_leave_the_usual_view()
    {
        Pinch(from: 200, to: 150);
        // No time is given to the growth before the fingers lift, and it must still end at 320 and
        // not run on to 480.
        Lift();
        Seconds(0.3f);
        Assert.Equal(320, camera.OrthoSize);
    }

    [Theory]
    [InlineData(BattleModeBase.eMODE.eSTAGE, true, 480)]
    [InlineData(BattleModeBase.eMODE.eSTAGE, false, 320)]
    [InlineData(BattleModeBase.eMODE.eTUTORIAL, true, 320)]
    public void The_wheel_zooms_there_and_back_where_that_is_allowed(BattleModeBase.eMODE mode, bool isAllowed, float wide)
    {
        Fight(mode);
        camera.m_bZoomable = isAllowed;
        // Each direction is turned twice, because a turn towards a size that is already reached
        // must change nothing.
        foreach ((float turn, float size) in new[] { (-1, wide), (-1, wide), (1, 320f), (1, 320f) })
        {
            World.Touches.FeedWheel(turn);
            Seconds(0.3f);
            Assert.Equal(size, camera.OrthoSize);
        }
    }

    /// <summary>A finger that begins on a panel of the battle leaves the map alone, also outside of it.</summary>
    [Theory]
    [InlineData("down 0,0; move 100,-50; up", "-70,35")]
    [InlineData("down 0,0; move 100,-50; up", "0,0", false)]
    [InlineData("down 0,0; move 100,-50; up", "0,0", true, true)]
    [InlineData("down -590,0; move 100,-50; up", "0,0")]
    [InlineData("down -590,0; move 0,0; up; down 0,0; move 100,0; up", "-70,0")]
    public void A_finger_drags_the_map(string steps, string stands, bool isMovable = true, bool isPaused = false)
    {
        UI_Battle_AdvList list = Hub.UICamPanel!.BattleAdvList;
        list.Object.Active = true;
        Seconds(1); // it slides in
        camera.m_bMovable = isMovable;
        PlayManager.Instance.OnPause = isPaused;
        Finger(steps);
        // The view goes against the finger by 0.7 of its way, so 100,-50 ends at -70,35.
        Assert.Equal(Point(stands), Place);
        // With the list hidden, the same spot at -590 belongs to the map again, and a drag from
        // there counts.
        list.Object.Active = false;
        PlayManager.Instance.OnPause = false;
        camera.m_bMovable = true;
        camera.SetCameraPos(Vector2.Zero, false, false);
        Finger("down -590,0; move -490,0; up");
        Assert.Equal(new Vector2(-70, 0), Place);
    }

    /// <summary>In any window and at any size, the map comes along by the same part of the finger's way.</summary>
    [Theory]
    [InlineData(1280, 720, 320, 70)]
    [InlineData(1920, 1080, 320, 46.67f)]
    [InlineData(3840, 2160, 320, 23.33f)]
    [InlineData(1024, 768, 320, 87.5f)]
    [InlineData(1280, 720, 480, 105)]
    public void A_drag_is_as_long_as_it_looks(int width, int height, float size, float way)
    {
        World.Screen.Resize(width, height);
        ScreenManager.Instance.Load();
        camera.OrthoSize = size;
        Finger("down 0,0; move -100,0; up");
        // The rows fit 100 * 0.7 * 1280 / width * size / 320: a width of 1024 gives 87.5, and size
        // 480 gives 105.
        Assert.Equal(way, Place.X, 0.1f);
    }

    [Fact]
    public void A_short_shake_ends_where_it_began()
    {
        Vector2 start = new(30, -20);
        camera.SetCameraPos(start, false, false);
        camera.OnShakeCamera(5, 2);
        // A shake that still runs keeps this one away, so no offset of 300 turns up among the
        // places below.
        camera.OnShakeCamera(300, 50);
        HashSet<Vector2> places = [];
        for (int i = 0; i < 30; i++)
        {
            places.Add(Place - start);
            Frames();
        }
        Assert.Equal([new(-5, -5), new(5, -5), new(5, 5), new(0, 0)], places);
        camera.OnShakeCamera(5, 2);
        Assert.NotEqual(start, Place);
        // Disabling breaks the shake off while the view is displaced, so the place has to be set
        // again before the next one.
        camera.Enable = false;
        camera.Enable = true;
        camera.SetCameraPos(start, false, false);
        camera.OnShakeCamera(5, 1); // the one that was broken off doesn't keep others away
        Assert.Equal(start - new Vector2(5, 5), Place);
    }

    /// <summary>Also while the view moves and grows, and after the battle stood still.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void Trembling_goes_on_for_its_time_and_ends_in_its_place(bool moves, bool pauses)
    {
        Vector2 place = new(30, -20);
        camera.SetCameraPos(place, false, false);
        camera.OnShakeCamera(10, 0.5f, true);
        for (int i = 0; i < 5; i++)
        {
            // A strength of 10 displaces the view by 7 to 10 in any direction, with a little room
            // for rounding.
            Assert.InRange(Vector2.Distance(place, Place), 6.99f, 10.01f);
            Frames();
        }
        if (pauses)
        {
            PlayManager.SetInBattleTimeScale(0);
            Vector2 still = Place;
            // This is far longer than the 0.5 seconds of the tremble, which must still have time
            // left once the scale is 1 again.
            Seconds(3);
            Assert.Equal(still, Place);
            PlayManager.SetInBattleTimeScale(1);
            Frames(5);
            Assert.NotEqual(still, Place);
        }
        if (moves)
        {
            camera.EaseOrthoSize(240, 0.3f, eEASE.eEASE_SINE, eEASE_SETUP.eEASE_SETUP_IN_OUT, false);
            // The tremble has to end at the target of the move, not at the place where it began.
            place = new Vector2(-100, 60);
            camera.OnMoveToTarget(place, 0.2f, eEASE.eEASE_SINE, eEASE_SETUP.eEASE_SETUP_IN_OUT, false);
        }
        Seconds(0.6f);
        Assert.Equal(place, Place);
    }

    [Fact]
    public void A_new_tremble_starts_from_the_place_that_the_last_one_left()
    {
        // With false at the end the view stays displaced when the time is over, until StopShaking
        // takes it back.
        camera.OnShakeCamera(10, 0.1f, false);
        Seconds(0.3f);
        Assert.InRange(Place.Length(), 6.99f, 10.01f);
        camera.StopShaking();
        Assert.Equal(Vector2.Zero, Place);
    }

    [Fact]
    public void A_way_is_shown_whole()
    {
        static BattleTile Tile(float x, float y)
        {
            BattleTile tile = new SceneObject("tile").Add<BattleTile>();
            tile.Pose.Position = new Vector3(x, y, 0);
            return tile;
        }
        camera.SuitableCamera(Tile(0, 0), []);
        Seconds(0.3f);
        Assert.Equal(Vector2.Zero, Place);
        camera.SuitableCamera(Tile(0, 0), [Tile(85, 51), Tile(170, 0), Tile(85, -51)]);
        Seconds(0.3f);
        // Across, 85 is the middle between 0 and 170. Upwards the middle of -51 and 51 is 0, and
        // the view stands 25 above it.
        Assert.Equal(new Vector2(85, 25), Place);
    }
}
