using Cairnwake.Desktop;

namespace Cairnwake.Tests;

/// <summary>The roads through the game, walked without a window.</summary>
public sealed class RoadTests : IDisposable
{
    static readonly DateTime Morning = new(2026, 1, 1, 6, 0, 0, DateTimeKind.Utc);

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
    [InlineData("guide")]
    public void Leads_to_its_end(string name) => Walk(Road.Named(name)!, PicturesOf(name));

    static string PicturesOf(string road) => Path.Combine(TestContent.Folder, "../roads/unseen", road);

    void Walk(Road road, string? pictures = null, bool isVeteran = false, TimeSpan later = default)
    {
        World world = Start(road, isVeteran, later);
        new FreeHands(world).Walk(road, pictures);
        Assert.True(world.Log.Surprises.Count == 0, string.Join("\n", world.Log.Surprises));
    }

    /// <summary>After some hours all is as it was left, and who was on an errand is back.</summary>
    [Theory]
    [InlineData("newcomer", false)]
    [InlineData("veteran", true)]
    public void A_company_stays_as_it_was_made(string who, bool isVeteran)
    {
        CompanyRoad road = new();
        string pictures = Path.Combine(TestContent.Folder, "../roads/unseen", $"company of a {who}");
        Walk(road, pictures, isVeteran);
        Walk(road, pictures, isVeteran, later: TimeSpan.FromHours(5));
    }

    [Fact]
    public void The_first_floor_is_won_by_somebody_who_stops_on_the_way()
    {
        Walk(new FloorRoad());
        Walk(new FloorRoad());
    }

    [Fact]
    public void What_three_days_bring_is_there_after_a_new_start()
    {
        DaysRoad road = new();
        Walk(road, PicturesOf("days"));
        Walk(road);
    }

    [Fact]
    public void What_was_made_in_the_forge_is_there_after_a_new_start()
    {
        ForgeRoad road = new();
        Walk(road, PicturesOf("forge"));
        Walk(road, PicturesOf("forge"));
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
        public override LocalServices.Beginning Beginning => LocalServices.Beginning.Story;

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

    World Start(Road road, bool isVeteran, TimeSpan later)
    {
        World? world = null;
        world = new(new WorldOptions
        {
            Device = new Device { DataFolder = folder },
            SettingsFile = Path.Combine(folder, "settings.json"),
            Now = () => Morning + later + TimeSpan.FromSeconds(world?.Clock.Real ?? 0),
        });
        using World.Scope _ = world.Enter();
        GameStart.Begin(world, TestContent.Folder, world.Log, isVeteran || road.IsForVeterans, road.Beginning);
        return world;
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);
}
