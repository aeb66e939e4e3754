using Cairnwake.Desktop;
using Cairnwake.Engine;

namespace Cairnwake.Tests;

/// <summary>The roads of the window, walked without one.</summary>
public sealed class RoadTests
{
    [Theory]
    [InlineData("window")]
    public void Leads_to_its_end(string name)
    {
        World world = new();
        Program.Open(world, new Options { Scene = "Start" });
        new FreeHands(world).Walk(Road.Named(name)!);
        Assert.Empty(world.Log.Surprises);
    }

    sealed class BlockedRoad : Road
    {
        protected override async Task Walk()
        {
            await Touch("Lantern");
            await Touch("Drawbridge");
        }
    }

    [Fact]
    public void A_step_in_vain_ends_the_road_and_is_told()
    {
        World world = new();
        Program.Open(world, new Options { Scene = "Start" });
        Assert.False(new FreeHands(world).Walk(new BlockedRoad()));
        Assert.Contains("In vain: to touch Drawbridge. To touch there were: Start/Lantern", Assert.Single(world.Log.Surprises));
    }
}
