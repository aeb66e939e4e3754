using Cairnwake.Desktop;

namespace Cairnwake.Tests;

/// <summary>The roads through the game, walked without a window.</summary>
public sealed class RoadTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("cairnwake-").FullName;

    [Theory]
    [InlineData("title")]
    [InlineData("town")]
    [InlineData("doors")]
    [InlineData("battle")]
    [InlineData("first")]
    [InlineData("lessons")]
    [InlineData("journey")]
    [InlineData("tavern")]
    [InlineData("store")]
    [InlineData("forge")]
    public void Leads_to_its_end(string name) => Walk(Road.Named(name)!, Path.Combine(TestContent.Folder, "../roads/unseen", name));

    void Walk(Road road, string? pictures = null)
    {
        World world = Start(road);
        new FreeHands(world).Walk(road, pictures);
        Assert.Equal("", string.Join("\n", world.Log.Surprises));
    }

    [Fact]
    public void The_first_floor_is_won_by_somebody_who_stops_on_the_way()
    {
        Walk(new FloorRoad());
        Walk(new FloorRoad());
    }

    /// <summary>He has seen the story, and is in the battle at once. The one that he left is forgotten.</summary>
    [Fact]
    public void Who_leaves_the_first_battle_begins_it_anew()
    {
        Walk(new LeftRoad());
        Walk(new FirstRoad());
    }

    sealed class LeftRoad : Road
    {
        public override bool BeginsWithFirstBattle => true;

        protected override async Task Walk()
        {
            await ComeToTitle();
            await SignIn();
            await Until(() => UIManager.Instance.IsSynopsisActive(), "the prologue", 60);
            await Frames(60);
            await Press(Key.Back);
            await Touch("btnYes");
            await HearStory(skips: true);
            await Until(() => TurnManager.Instance.TurnObjectList.Count > 0, "somebody on the map", 60);
            await Close();
        }
    }

    sealed class BlockedRoad : Road
    {
        protected override Task Walk() => Touch("Drawbridge");
    }

    [Fact]
    public void A_step_in_vain_ends_the_road_and_is_told()
    {
        World world = new();
        Assert.False(new FreeHands(world).Walk(new BlockedRoad()));
        Assert.Contains("In vain: to touch Drawbridge", Assert.Single(world.Log.Surprises));
    }

    World Start(Road road)
    {
        World world = new(new WorldOptions { Device = new Device { DataFolder = folder }, SettingsFile = Path.Combine(folder, "settings.json") });
        using World.Scope _ = world.Enter();
        GameStart.Begin(world, TestContent.Folder, world.Log, road.IsForVeterans, !road.BeginsWithFirstBattle);
        return world;
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);
}
