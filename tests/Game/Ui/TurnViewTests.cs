namespace Cairnwake.Tests;

/// <summary>What the player sees when the turn of one of his heroes begins.</summary>
public sealed class TurnViewTests : ScreenTest
{
    /// <summary>The largest window part in which nothing of a unit may lie: what can be touched, and the battle's name.</summary>
    static IEnumerable<(string Name, Area At)> Parts()
    {
        UICamPanel hud = Hub.UICamPanel!;
        foreach (TouchBox box in hud.Object.AllBelow<TouchBox>().Where(box => box.IsShown && box.On))
            yield return (box.Object.Name, On(CameraManager.Instance.DungeonUICamera!.UICam.Camera, box.Pose.ToWorld, box.Area));
        Widget name = hud.BattleTurnBar.Object.AllBelow<Widget>().Single(part => part.Object.Name == "bgName");
        yield return ("name", On(CameraManager.Instance.DungeonUICamera!.UICam.Camera, name.Pose.ToWorld, Area.Around(default, name.Width, name.Height)));
    }

    static Area On(Camera camera, Matrix4x4 pose, Area part) => Area.Between(
        new Vector3(camera.ToScreen(Vector3.Transform(new Vector3(part.X, part.Y, 0), pose)), 0),
        new Vector3(camera.ToScreen(Vector3.Transform(new Vector3(part.Right, part.Top, 0), pose)), 0));

    /// <summary>A hero with five points of action stands on one tile, and foes on others. All of them, or the first ones named, are seen in full.</summary>
    [Theory]
    [InlineData("4,4", "6,4 4,6 6,5", 3)]
    [InlineData("0,0", "4,0 0,4", 1)] // one of both is all that there is room for
    [InlineData("9,0", "9,3 6,0", 2)] // below
    [InlineData("0,9", "0,6 3,9", 2)] // above
    [InlineData("9,9", "9,6 6,9", 2)]
    [InlineData("4,1", "6,1 4,0 1,1", 3)]
    [InlineData("2,4", "5,6 3,2", 2)]
    [InlineData("4,4", "5,4 9,0 0,9", 1)] // the others are out of reach
    [InlineData("4,4", "5,3 3,5 2,2 6,6 1,4 7,4", 4)]
    [InlineData("5,4", "1,2 3,7 9,2 4,2 1,7 2,5", 1)] // the more are seen, the nearer he is to the edge
    public void The_acting_hero_and_the_nearest_foes_in_his_reach_stand_free(string hero, string foes, int seen)
    {
        TestContent.LoadSkills();
        CustomAssetBundleManager.Instance.AllScriptParse();
        Skirmish.Prepare();
        foreach ((int width, int height) in new[] { (1280, 720), (1720, 720), (1024, 768), (1920, 1080) })
        {
            World.Screen.Resize(width, height);
            ScreenManager.Instance.Load();
            DungeonCamera camera = new SceneObject("battle camera").Add<DungeonCamera>();
            Stage.Add<DungeonUICamera>();
            CameraManager.Instance.SettingAllCameraResolution();
            BattleScreens.Create();
            string[] places = [hero, .. foes.Split(' ')];
            Skirmish fight = Skirmish.Begin(Board(places), false, false, new Skirmish.Soldier('A', (eSTATUS.eAP, 5)));
            Hub.UICamPanel!.SetActive(true);
            Hub.UICamPanel.BattleTurnBar.SettingRoundLabel(1, 3);
            Seconds(4);
            Area window = new(0, 0, width, height);
            (string Name, Area At)[] parts = [.. Parts()];
            Assert.Contains(parts, part => part.Name.Contains("Rest"));
            foreach (char letter in "Abcdefgh".Take(1 + seen))
            {
                BattleObject unit = fight[letter];
                float ring = letter == 'A' ? 25 : 0; // on which the acting one stands
                Area body = On(camera.View, Matrix4x4.Identity, new Area(unit.Position.X - 45 - ring, unit.Position.Y - 10 - ring, 90 + 2 * ring, 180 + ring));
                Assert.True(body.X >= 0 && body.Right <= width && body.Y >= 0 && body.Top <= height, $"{letter} is beyond the edge at {width} x {height}");
                Assert.True(!Array.Exists(parts, part => part.At.And(body) is { Width: > 1, Height: > 1 }),
                    $"{letter} is behind {string.Join(", ", parts.Where(part => part.At.And(body) is { Width: > 1, Height: > 1 }).Select(part => part.Name))} at {width} x {height}");
            }
            Hub.UICamPanel.Release();
            Hub.UICamPanel.Object.Destroy();
            camera.Object.Destroy();
        }
    }

    /// <summary>Whoever has turned his wheel to see more goes on seeing more, until he turns it back.</summary>
    [Fact]
    public void A_wider_view_lasts_until_the_wheel_is_turned_back()
    {
        Skirmish.Prepare();
        DungeonCamera camera = new SceneObject("battle camera").Add<DungeonCamera>();
        Skirmish fight = Skirmish.Begin("A....b..../..........", false, false, new Skirmish.Soldier('A', (eSTATUS.eAP, 5)));
        NextTurn();
        Turn(-1, DungeonCamera.SKILL_MAX_ORTHO_SIZE);
        NextTurn();
        Assert.Equal(DungeonCamera.SKILL_MAX_ORTHO_SIZE, camera.OrthoSize);
        Turn(1, DungeonCamera.DEFAULT_ORTHO_SIZE);
        NextTurn();
        Assert.Equal(DungeonCamera.DEFAULT_ORTHO_SIZE, camera.OrthoSize);

        void NextTurn()
        {
            if (fight['A'].MyTurn)
                fight['A'].Rest();
            for (int i = 0; i < 1200 && !(fight['A'].MyTurn && fight['A'].CurrentStateType == StateBase.eSTATE.eTURN); i++)
                Frames();
            Seconds(0.5f);
        }

        void Turn(float wheel, float size)
        {
            World.Touches.FeedWheel(wheel);
            Seconds(0.4f);
            Assert.Equal(size, camera.OrthoSize);
        }
    }

    static string Board(string[] places) => string.Join('/', Enumerable.Range(0, 10).Select(y => string.Concat(Enumerable.Range(0, 10).Select(x =>
        Array.IndexOf(places, $"{x},{y}") is var i and >= 0 ? "Abcdefgh"[i] : '.'))));
}
