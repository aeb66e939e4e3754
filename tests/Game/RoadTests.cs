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
    [InlineData("journey")]
    [InlineData("store")]
    public void Leads_to_its_end(string name)
    {
        Road road = Road.Named(name)!;
        World world = Start(road);
        new FreeHands(world).Walk(road);
        Assert.Equal("", string.Join("\n", world.Log.Surprises));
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
        World world = new(new WorldOptions { Device = new Device { DataFolder = folder } });
        using World.Scope _ = world.Enter();
        GameStart.Begin(world, TestContent.Folder, world.Log, road.IsForVeterans, !road.BeginsWithFirstBattle);
        return world;
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);
}
