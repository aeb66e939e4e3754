/*
 * Walks whole roads through the game and fails when the world's log holds a surprise. Start builds
 * a World on a temporary folder and begins the game in it, and Walk lets FreeHands go along the
 * road and then reads the log. The folder lasts as long as the test instance, so a second Walk in
 * the same test starts from what the first has saved. Most classes only name a road; those at the
 * end bring roads of their own, for leaks, broken-off battles and damaged files.
 */
using System.Reflection;
using Cairnwake.Desktop;

namespace Cairnwake.Tests;

/// <summary>
/// The roads through the game, walked without a window. Each has a class of its own, so that they are walked side by side.
/// </summary>
public abstract class RoadTest : IDisposable
{
    /// <summary>
    /// xUnit makes an instance for each test, so no two tests share saves or settings, while walks
    /// within one test do.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory("cairnwake-").FullName;

    protected static string PicturesOf(string road) => Path.Combine(TestContent.Folder, "../roads/unseen", road);

    /// <summary>
    /// The time in later is added to the game's clock, which lets a second walk begin hours after
    /// the first without waiting.
    /// </summary>
    protected void Walk(Road road, string? pictures = null, bool isVeteran = false, TimeSpan later = default)
    {
        World world = Start(road, isVeteran, later);
        new FreeHands(world).Walk(road, pictures);
        // The messages are joined into the failure, so the test report tells what went wrong on
        // the way.
        Assert.True(world.Log.Surprises.Count == 0, string.Join("\n", world.Log.Surprises));
    }

    protected World Start(Road road, bool isVeteran, TimeSpan later)
    {
        // The clock below reads the world that is still being made. Declared first and null until
        // then, it counts as 0 seconds if the time is asked during construction.
        World? world = null;
        world = new(new WorldOptions
        {
            Device = new Device { DataFolder = folder },
            SettingsFile = Path.Combine(folder, "settings.json"),
            Now = () => Road.Morning + later + TimeSpan.FromSeconds(world?.Clock.Real ?? 0),
        });
        using World.Scope _ = world.Enter();
        // The scope is needed for the beginning only and ends with this method. A road may ask for
        // a veteran's account by itself, whatever the caller says.
        GameStart.Begin(world, TestContent.Folder, world.Log, isVeteran || road.IsForVeterans, road.Beginning);
        return world;
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);
}

/// <summary>
/// The test is inherited, so a class below needs nothing but a name. That name both finds the road
/// and gives the folder for its pictures, so it has to be one that Road.Named knows.
/// </summary>
public abstract class KnownRoad(string name) : RoadTest
{
    [Fact]
    public void Leads_to_its_end() => Walk(Road.Named(name)!, PicturesOf(name));
}

public sealed class TitleRoadTests() : KnownRoad("title");
public sealed class TownRoadTests() : KnownRoad("town");
public sealed class DoorsRoadTests() : KnownRoad("doors");
public sealed class CuriousRoadTests() : KnownRoad("curious");
public sealed class BattleRoadTests() : KnownRoad("battle");
public sealed class FirstRoadTests() : KnownRoad("first");
public sealed class HourRoadTests() : KnownRoad("hour");
public sealed class LessonsRoadTests() : KnownRoad("lessons");
public sealed class JourneyRoadTests() : KnownRoad("journey");
public sealed class TavernRoadTests() : KnownRoad("tavern");
public sealed class StoreRoadTests() : KnownRoad("store");
public sealed class GuideRoadTests() : KnownRoad("guide");
public sealed class ModesRoadTests() : KnownRoad("modes");
public sealed class PeopleRoadTests() : KnownRoad("people");
public sealed class HeroesRoadTests() : KnownRoad("heroes");
public sealed class WholeRoadTests() : KnownRoad("whole");

public abstract class CompanyStays(string who, bool isVeteran) : RoadTest
{
    /// <summary>After some hours all is as it was left, and who was on an errand is back.</summary>
    [Fact]
    public void A_company_stays_as_it_was_made()
    {
        // The same road object goes through both walks, so what it remembers of the first is still
        // there in the second.
        CompanyRoad road = new();
        string pictures = Path.Combine(TestContent.Folder, "../roads/unseen", $"company of a {who}");
        Walk(road, pictures, isVeteran);
        Walk(road, pictures, isVeteran, later: TimeSpan.FromHours(5));
    }
}

public sealed class NewcomersCompanyTests() : CompanyStays("newcomer", false);
public sealed class VeteransCompanyTests() : CompanyStays("veteran", true);

public sealed class FloorRoadTests : RoadTest
{
    [Fact]
    public void The_first_floor_is_won_by_somebody_who_stops_on_the_way()
    {
        Walk(new FloorRoad());
        // A new road object on the same folder: only what was saved links this walk to the one
        // before.
        Walk(new FloorRoad());
    }
}

public sealed class DaysRoadTests : RoadTest
{
    [Fact]
    public void What_three_days_bring_is_there_after_a_new_start()
    {
        DaysRoad road = new();
        Walk(road, PicturesOf("days"));
        Walk(road);
    }
}

public sealed class ForgeRoadTests : RoadTest
{
    [Fact]
    public void What_was_made_in_the_forge_is_there_after_a_new_start()
    {
        ForgeRoad road = new();
        Walk(road, PicturesOf("forge"));
        Walk(road, PicturesOf("forge"));
    }
}

public sealed class TidyRoadTests : RoadTest
{
    [Fact]
    public void Nothing_holds_what_went_with_its_scene() => Walk(new TidyRoad());

    /// <summary>Through all menus, into a battle and home.</summary>
    sealed class TidyRoad : FightingRoad
    {
        /// <summary>
        /// Weak references, so that the list does not itself keep alive the parts it watches.
        /// </summary>
        readonly List<WeakReference<Component>> seen = [];

        public override bool IsForVeterans => true;

        protected override async Task Walk()
        {
            await ComeToTown();
            // Menus are found by their attribute, so a new one is walked through without a change
            // here. Each has to be open and quiet before the next is asked for.
            foreach (MenuAttribute menu in typeof(UIManager).Assembly.GetTypes().SelectMany(type => type.GetCustomAttributes<MenuAttribute>()))
            {
                Hub.ChangeMainMenuUI(menu.State);
                await Until(() => IsQuiet && !Hub.IsChanging, $"{menu.State} to open");
            }
            Note();
            OptionManager.Instance.Save("AutoMode", true, true);
            OptionManager.Instance.Save("visible_scenario", false, true);
            EnterStage(10101);
            await Until(() => TurnManager.Instance.AllTurnCount > 1, "a battle", 120);
            // Noted while the battle still stands, since Held knows only parts that were noted
            // before they went.
            Note();
            TQSceneManager.Instance.MoveScene(GlobalVariable.STR_SCENE_MAINMENU);
            await Until(() => TQSceneManager.Instance.CurrentScene is SceneMainMenu && IsQuiet && !Hub.IsLoadingActive(), "the way home", 60);
            await BackToTown();
            await Picture("home"); // what was drawn last is held until then
            string[] held = Held();
            Expect(held.Length == 0, $"{held.Length} parts are gone and still held: {string.Join(", ", held.CountBy(name => name).OrderByDescending(part => part.Value).Take(20))}");
            await Close();
        }

        void Note() => seen.AddRange(World.Scene.All<Component>(alsoHidden: true).ConvertAll(part => new WeakReference<Component>(part)));

        string[] Held()
        {
            // Without a collection, parts that nobody holds but that are not yet cleared away
            // would be counted as held.
            GC.Collect();
            // A part that is gone compares equal to null although its object is still in memory,
            // and that pair of facts marks it as held. A test with "is null" would find none. The
            // cast to object serves only to read the type's name.
            return [.. seen.Select(part => part.TryGetTarget(out Component? there) && there == null ? ((object)there!).GetType().Name : "").Where(name => name.Length > 0)];
        }
    }
}

public sealed class LeftRoadTests : RoadTest
{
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
            await SkipSynopsis();
            await HearStory(skips: true);
            // The battle must have begun before the game is closed, or there would be nothing to
            // leave.
            await Until(() => TurnManager.Instance.TurnObjectList.Count > 0, "somebody on the map", 60);
            await Close();
        }
    }
}

public sealed class BlockedRoadTests : RoadTest
{
    sealed class BlockedRoad : Road
    {
        protected override Task Walk() => Touch("Drawbridge");
    }

    [Fact]
    public void A_step_in_vain_ends_the_road_and_is_told()
    {
        // Made without Walk and Start, as Walk would fail on the very surprise that is expected.
        // No game is begun in this world, so there is no Drawbridge to touch.
        World world = new();
        Assert.False(new FreeHands(world).Walk(new BlockedRoad()));
        Assert.Contains("In vain: to touch Drawbridge", Assert.Single(world.Log.Surprises));
    }
}

public sealed class MendedRoadTests : RoadTest
{
    [Fact]
    public void Bundles_that_are_damaged_while_the_game_runs_are_fetched_again() => Walk(new MendedRoad());

    sealed class MendedRoad : Road
    {
        public override LocalServices.Beginning Beginning => LocalServices.Beginning.Town;

        protected override async Task Walk()
        {
            await ComeToTitle();
            await SignIn();
            // Emptied only after signing in, while the game runs, so that the damage is met on the
            // way into the dungeon.
            foreach (string bundle in Directory.GetFiles(World.Device.DataFolder, "battleani", SearchOption.AllDirectories))
                File.WriteAllBytes(bundle, []);
            TQSceneManager.Instance.MoveScene(GlobalVariable.STR_SCENE_DUNGEON);
            // Being sent back to the title is the sign that the damage was noticed; reaching the
            // town from there shows that the game goes on.
            await Until(() => TQSceneManager.Instance.CurrentScene is SceneTitle, "the title again");
            await ComeToTown();
            await Close();
        }
    }
}
