/*
 * Draws rounds of a battle as they stand at their start, either one alone or the last round of
 * each stage of a level on one sheet. Both ways call Begin once for the cameras and the object
 * pool, and then Shoot for each round. Shoot clears the last battle from PlayManager, which all
 * rounds share, puts up map, heroes and foes, and runs frames until the opening is over before it
 * renders. The caller must have entered the world.
 */
using System.Text.Json;
using Cairnwake.Engine;
using Cairnwake.Game;
using SkiaSharp;

/// <summary>Rounds of the journey as they begin, each on its map with four heroes, its foes and all that stands in the way.</summary>
static class RoundSheet
{
    /// <summary>
    /// A cell is a third of a picture of 1280x720.
    /// </summary>
    const int Columns = 10, Width = 426, Height = 240;

    // All tiles are seen, with the highest heads.
    const float Distance = 1.2f;

    /// <summary>
    /// The serializer leaves fields out by default, and the round would reach Place without them.
    /// </summary>
    static readonly JsonSerializerOptions WithFields = new() { IncludeFields = true };

    static readonly string[] Company = ["100005", "100016", "100004", "100001"];

    /// <summary>
    /// Takes the direction of the start from the map instead of the JSON, so Map must be set before
    /// anybody asks for it.
    /// </summary>
    sealed class Opening : BattleModeBase
    {
        public MapInfo Map { get; set; } = null!;

        public override int GetStartDir(Json json) => Map.advSpawnDir;

        public void Place(Json round) => SettingObject(round, null, false);
    }

    /// <summary>One round, by the number of its map.</summary>
    public static SKImage? Round(World world, int map)
    {
        // The last digit is the round within the stage: 101053 / 10 gives stage 10105.
        StageInfo? stage = WorldMapManager.Instance.GetStageInfo(map / 10);
        if (stage?.GetMapInfo(map) is null)
        {
            Console.Error.WriteLine($"There is no round {map}");
            return null;
        }
        Begin();
        return Shoot(world, stage, stage.GetMapInfo(map)!);
    }

    /// <summary>The last round of each stage of a journey, a floor in each row.</summary>
    public static SKImage LastRounds(World world, int level)
    {
        Begin();
        FloorInfo[] floors = [.. WorldMapManager.Instance.GetFloorInfoList(level).OrderBy(floor => floor.Id)];
        using SKSurface sheet = SKSurface.Create(new SKImageInfo(Columns * Width, floors.Length * Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        foreach ((int row, FloorInfo floor) in floors.Index())
            foreach ((int column, StageInfo stage) in floor.GetStageInfoList().Index())
            {
                using SKImage round = Shoot(world, stage, stage.endPoint!);
                // The seventh stage of the second floor goes to x = 6 * 426 = 2556 and y = 240.
                sheet.Canvas.DrawImage(round, SKRect.Create(column * Width, row * Height, Width, Height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            }
        return sheet.Snapshot();
    }

    static void Begin()
    {
        SkillStrip.MakeCameras();
        ResourceManager.Instance.CreateBattleObjectPool();
    }

    static SKImage Shoot(World world, StageInfo stage, MapInfo map)
    {
        PlayManager battle = PlayManager.Instance;
        battle.Release();
        battle.ReleaseBattleMode();
        battle.Goal = new StageGoal(stage);
        Opening mode = new SceneObject("opening").Add<Opening>();
        (mode.Map, battle.CurrentBattleMode) = (map, mode);
        new SceneObject("stage").Add<StageMode>().CreateBattleMap();
        // The rounds share this list; emptied first, it holds just the four of Company.
        battle.CurrentPlayerInfoList.Clear();
        foreach ((int place, string hero) in Company.Index())
        {
            AdvInfo one = new();
            // The doubled braces stand for single ones, so the first hero is read from
            // {"id":1,"charId":100005,"lvl":1}.
            one.Parse(Json.Parse($"{{\"id\":{place + 1},\"charId\":{hero},\"lvl\":1}}"));
            StagePlayerInfo player = new() { Pos = place + 1 };
            player.Parse(one);
            battle.CurrentPlayerInfoList.Add(player);
        }
        // Place takes a round as JSON, so the one set up for this map is written out and parsed
        // again. First throws if the stage has no round on the map.
        mode.Place(Json.Parse(JsonSerializer.Serialize(StageRules.SetUp(stage).First(round => round.mapId == map.Id), WithFields)));
        Routine opening = mode.ObjectDirecting(false, null, true, map.realizeType == 1, true);
        while (!opening.IsOver)
            world.Frame(1 / 30f);
        // 45 frames of a thirtieth are one and a half seconds.
        for (int i = 0; i < 45; i++) // whoever has just woken is startled for a moment
            world.Frame(1 / 30f);
        // The view is set after the opening, so that nothing in it can move the camera any more,
        // and one more frame passes before the picture is taken.
        BattleCamera.Zoom(Distance * DungeonCamera.REWARD_ORTHO_SIZE);
        BattleCamera.JumpTo(Vector2.Zero);
        world.Frame(1 / 30f);
        using SKSurface surface = SKSurface.Create(new SKImageInfo(world.Screen.Width, world.Screen.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        world.Drawing.Render(surface.Canvas);
        return surface.Snapshot();
    }
}
