/*
 * Drives the editor of battle maps through fed touches, keys and text, then checks both what it
 * holds and what it has saved. The constructor points the setting for the editor's path at a file
 * in the device's data folder and opens the scene on it, and Reopen builds the editor anew from
 * that file. Placed tells what stands on the map in the editor, Rows what stands in the file, so a
 * test can compare the two sides of a save. The input helpers run frames after what they feed, and
 * the checks rely on that.
 */
using System.Xml;
using Cairnwake.ContentBuilder;
using Cairnwake.Desktop;

namespace Cairnwake.Tests;

/// <summary>The editor of battle maps, by mouse as its user has it, and what the game makes of its file.</summary>
public sealed class MapToolTests : WorldTest
{
    readonly string file;
    TQ_MapTool tool;

    /// <summary>
    /// The path has to be set before the scene is opened, for the editor that is made there is the
    /// one that reads and writes this file. Two frames pass before it is looked for.
    /// </summary>
    public MapToolTests()
    {
        Assert.NotEmpty(TestContent.Folder); // it is built by now
        Directory.CreateDirectory(World.Device.DataFolder);
        file = Path.Combine(World.Device.DataFolder, "maps.xml");
        World.Settings.Set("TQMapToolFilePath", file);
        Program.Open(World, new Options { Scene = "map_tool" });
        Frames(2);
        tool = World.Scene.Find<TQ_MapTool>()!;
    }

    /// <summary>
    /// Takes away by hand all that could carry the old state over: the editor's layout, a touch
    /// still held by the camera, both cameras and the map in the manager. What the new editor shows
    /// can then only come from the file. A test that writes the file itself calls this afterwards,
    /// since the constructor has opened the editor already.
    /// </summary>
    void Reopen()
    {
        tool.Object.Parent!.Destroy();
        tool.DungeonCamera.CancelTouch();
        tool.DungeonCamera.Object.Destroy();
        tool.UICamera.Object.Destroy();
        BattleMapManager.Instance.BattleMap = null;
        tool = World.Assets.Find<Layout>("map_tool")!.Make().GetBelow<TQ_MapTool>()!;
        Frames(2);
    }

    static BattleTile Tile(int x, int y) => BattleMapManager.Instance.GetBattleTile(x, y)!;

    /// <summary>
    /// Began and Ended are fed in different frames, so that the press is seen before it ends; two
    /// more frames let its effect come through.
    /// </summary>
    void Click(Vector2 pixel)
    {
        World.Touches.Feed(0, TouchPhase.Began, pixel);
        Frames();
        World.Touches.Feed(0, TouchPhase.Ended, pixel);
        Frames(2);
    }

    /// <summary>
    /// A tile stands in the world of the dungeon's camera and a button in that of the UI's, so each
    /// kind of click asks its own camera for the pixel.
    /// </summary>
    void Click(int x, int y) => Click(tool.DungeonCamera.View.ToScreen(Tile(x, y).Pose.WorldPosition));

    /// <summary>The button with this text.</summary>
    void Click(string text) => Click(tool.UICamera.ToScreen(tool.Object.AllBelow<Label>().Single(label => label.Text == text).Pose.WorldPosition));

    /// <summary>
    /// The field is found by the end of its object's text, and Single throws unless exactly one
    /// fits; hence "PlayerSpawnInfo/Input" with a piece of its path. Control+A marks the old text,
    /// so that the new one replaces it.
    /// </summary>
    void Write(string field, string text)
    {
        Click(tool.UICamera.ToScreen(tool.Object.AllBelow<TextField>().Single(one => $"{one.Object}".EndsWith(field)).Pose.WorldPosition));
        Strike(Key.Control, Key.A);
        World.Touches.FeedText(text);
        Frames(2);
    }

    /// <summary>
    /// All keys go down in one frame and come up in reverse, one a frame: with Control and Z,
    /// Control is still held when Z is let go.
    /// </summary>
    void Strike(params Key[] keys)
    {
        foreach (Key key in keys)
            World.Touches.Feed(key, true);
        Frames();
        foreach (Key key in keys.Reverse())
        {
            World.Touches.Feed(key, false);
            Frames();
        }
    }

    /// <summary>
    /// One entry for each object, as ID, place, level and direction: "320001 0,0 1 1" is 320001 on
    /// tile 0,0 at level 1, turned once to the right. An empty map gives "".
    /// </summary>
    string Placed => string.Join("  ", tool.ObjectInfo.GetObjectInfoList().Select(one => $"{one.Data.ID} {one.Data.X},{one.Data.Y} {one.Data.Level} {one.Data.Direction}"));

    /// <summary>
    /// Reads the file afresh at each call. A row is type, map, player's spawn, ID and place, and
    /// what a row lacks reads as 0: the one with only a spawn in map 7 is "1 7 1 0 0,0".
    /// </summary>
    string[] Rows => [.. ObjectDataContainer.Read(file)!.ObjectDataList.Select(row => $"{row.TypeID} {row.MapID} {row.PlayerSpawnID} {row.ID} {row.X},{row.Y}")];

    [Fact]
    public void Two_walls_and_a_trap_stand_there_in_the_next_match()
    {
        // Nothing has been typed yet, so this places what the editor offers at first: 310001 at
        // level 1 with direction 0.
        Click(4, 4);
        Click("Place");
        Click(5, 5); // the same once more
        Click("Place");
        Write("IDInput", "320001");
        Click("Right");
        Click(0, 0);
        Click("Place");
        Write("PlayerSpawnInfo/Input", "3");
        Click("PVP OFF");
        Write("EnemySpawnInfo/Input", "4");
        Click("Save");
        Write("typeInput", "2");
        Click("Save");
        string placed = "310001 4,4 1 0  310001 5,5 1 0  320001 0,0 1 1";
        Assert.Equal(placed, Placed);

        Reopen();
        Assert.Equal((placed, 3, 4), (Placed, tool.PlayerSpawnInfo.SpawnID, tool.EnemySpawnInfo.SpawnID));
        // Where drops a tile that isn't lit, so a spawn that is not shown after reading makes the
        // list too short.
        Assert.Equal([(1, 3), (8, 6)], new[] { Tile(1, 3), Tile(8, 6) }.Where(tile => tile.IsEmphasize()).Select(tile => (tile.m_Index.x, tile.m_Index.y)));
        Assert.Equal([1, 2], ObjectDataContainer.Read(file)!.ObjectDataList.Select(row => row.TypeID).Distinct());

        ResourceManager.Instance.CreateBattleObjectPool();
        ArenaSpawnInfoSet map = new();
        XmlDocument written = new();
        written.Load(file);
        // The same map was saved under type 1 and type 2. Only the rows of type 1 are parsed, or
        // each object would come twice.
        foreach (XmlNode row in written.SelectNodes("Spawn/SpawnInfos/SpawnInfo[@TYPE=1]")!)
            map.Parse(row);
        Assert.Equal((3, 4), (map.PlayerSpawnID, map.EnemySpawnID));
        Assert.Equal([(310001, Tile(4, 4)), (310001, Tile(5, 5)), (320001, Tile(0, 0))], map.CreateObstacleList().Select(thing => (thing.CharacterID, thing.CurrentTile!)));
    }

    /// <summary>Keys with Control, each with what stands on the chosen tile after it.</summary>
    [Fact]
    public void Steps_are_taken_back_and_again()
    {
        Click(2, 2);
        Strike(Key.Control, Key.A);
        Assert.Equal("", Placed); // not before it has begun
        Click("Move the view, use keys");
        const string Wall = "310001 2,2 1 0", Trap = "320001 2,2 7 1";
        // The letter alone must do nothing; only together with Control does it place.
        Strike(Key.A);
        Assert.Equal("", Placed);
        After(Key.A, Wall);
        Write("IDInput", "320001");
        Write("LVInput", "7");
        Click(2, 2);
        Assert.Equal("310001", tool.Object.AllBelow<Label>().First(label => label.Text.StartsWith("3")).Text); // what stands there is shown
        // Choosing the tile has put the wall's own values into the fields, so ID and level are
        // typed once more before the trap replaces it.
        Write("IDInput", "320001");
        Write("LVInput", "7");
        Click("Right");
        Click("Place");
        Assert.Equal(Trap, Placed);
        // Another tile is chosen now, and still the steps below change what stands on 2,2: Z takes
        // a step back, Y takes it again, and R empties the map as a step of its own that Z can
        // undo.
        Click(9, 9);
        After(Key.Z, Wall);
        After(Key.Y, Trap);
        After(Key.R, "");
        After(Key.Z, Trap);
        After(Key.Z, Wall);
        After(Key.Z, "");
        After(Key.Z, "");
        After(Key.Y, Wall);
        After(Key.R, "");
        After(Key.Y, ""); // there is nothing to take again after another step

        void After(Key key, string expected)
        {
            Strike(Key.Control, key);
            Assert.Equal(expected, Placed);
        }
    }

    [Fact]
    public void A_drag_moves_the_view_and_a_touch_on_a_panel_does_neither()
    {
        Click("Move the view, use keys");
        BattleCamera.Zoom(DungeonCamera.DEFAULT_ORTHO_SIZE);
        Vector2 before = BattleCamera.Place;
        Drag(new Vector2(640, 360), new Vector2(500, 300));
        Assert.Null(tool.m_SelectedTile);
        Assert.NotEqual(before, BattleCamera.Place);
        before = BattleCamera.Place;
        // This one begins on a panel. It must neither move the view nor choose a tile, so both are
        // compared with what the first drag left.
        Drag(new Vector2(100, 700), new Vector2(140, 640));
        Assert.Equal((before, null), (BattleCamera.Place, tool.m_SelectedTile));

        void Drag(Vector2 from, Vector2 to)
        {
            World.Touches.Feed(0, TouchPhase.Began, from);
            Frames();
            World.Touches.Feed(0, TouchPhase.Moved, to);
            Frames();
            World.Touches.Feed(0, TouchPhase.Ended, to);
            Frames();
        }
    }

    [Fact]
    public void The_arenas_own_maps_are_written_as_they_were_read()
    {
        string own = Path.Combine(Content.OfProject().Sources, "tables", "XmlData", "arena-maps.xml");
        File.Copy(own, file);
        Reopen();
        Click("Save");
        // Whole texts are compared, so the order of rows and attributes and the white space have
        // to survive as well.
        Assert.Equal(File.ReadAllText(own), File.ReadAllText(file));
        // The first character of a row is the first digit of its type. More than one of them
        // proves that the file holds types beside the one being edited, which Save has to keep.
        Assert.True(Rows.Select(row => row[0]).Distinct().Count() > 1);
    }

    /// <summary>
    /// Two rows that can be read: an object on map 9999999 with an attribute the editor has no
    /// field for, and a spawn on map 7. The second must outlive whatever is done to the first map.
    /// </summary>
    const string Good = "<SpawnInfo TYPE='1' MAP_ID='9999999' CHARACTER_ID='310001' X='4' Y='4' Other='1'/><SpawnInfo TYPE='1' MAP_ID='7' PLAYER='1'/>";

    /// <summary>Rows that can't be shown are told of, and kept; a file that can't be read is never written over.</summary>
    [Theory]
    [InlineData("<Spawn><SpawnInfos>" + Good + "<SpawnInfo TYPE='1' MAP_ID='9999999' CHARACTER_ID='310001' X='12' Y='4'/></SpawnInfos></Spawn>", "tile 12, 4 is not on the map", 5)]
    [InlineData("<Spawn><SpawnInfos>" + Good + "<SpawnInfo TYPE='1' MAP_ID='9999999' CHARACTER_ID='5' X='1' Y='4'/></SpawnInfos></Spawn>", "there is no character 5", 5)]
    [InlineData("<Spawn><SpawnInfos>" + Good + "<SpawnInfo TYPE='1' MAP_ID='9999999' PLAYER='a;b'/></SpawnInfos></Spawn>", "PLAYER cannot be \"a;b\"", 5)]
    [InlineData("<Spawn><SpawnInfos>" + Good, "cannot be read: Unexpected end of file", 0)]
    [InlineData("<Spawn><SpawnInfos><SpawnInfo X='wide'/></SpawnInfos></Spawn>", "cannot be read", 0)]
    [InlineData("<Tables/>", "cannot be read", 0)]
    public void A_bad_file_loses_nothing(string text, string told, int rows)
    {
        File.WriteAllText(file, text);
        List<string> warnings = [];
        // Listening starts before Reopen, because the warnings come while the file is read. Lines
        // of other levels are kept as "" and so match nothing.
        World.Log.Written += (level, line) => warnings.Add(level == LogLevel.Warning ? line : "");
        Reopen();
        Assert.Contains(warnings, line => line.Contains(told));
        Click(1, 1);
        Click("Place");
        Click("Save");
        // Zero stands for a file that can't be read, whose text must be untouched even after Save.
        // Five are the three rows of the text, the object placed on 1,1 and the row with the map's
        // spawns.
        if (rows == 0)
            Assert.Equal(text, File.ReadAllText(file));
        else
            Assert.Equal(rows, Rows.Length);
    }

    [Fact]
    public void A_map_without_objects_is_forgotten()
    {
        File.WriteAllText(file, $"<Spawn><SpawnInfos>{Good}</SpawnInfos></Spawn>");
        Reopen();
        Click("Clear");
        Click("Save");
        Assert.Equal(["1 7 1 0 0,0"], Rows);
        // This empties the file at once, without a press on Save, and the row of map 7 goes too.
        tool.CreateNew();
        Assert.Empty(Rows);
        Click(1, 1);
        Click("Place");
        Click("Save");
        Assert.Equal(["1 9999999 0 310001 1,1", "1 9999999 1 0 0,0"], Rows);
    }
}
