using Cairnwake.LocalServices;
using WebMassage;
using static Cairnwake.Game.UIManager;
using Player = Cairnwake.LocalServices.Player;

namespace Cairnwake.Tests;

/// <summary>The dungeons' lobbies, from the server's books to what the player sees and can press.</summary>
public sealed class LobbyScreenTests() : PressTest(isVeteran: true)
{
    static WeekDungeonUISet Week => Hub.WeekDungeonUI;

    void Open(PacketBase lobby, Action<Player>? change = null)
    {
        if (change is not null)
            Begin(change);
        Send(lobby);
        Seconds(3);
    }

    static string Look(Component button) => !button.Object.Active ? "away" : button.IsLock ? "locked" : "open";

    // ---- the fissures

    /// <summary>Stars of the fissures in turn; then how far the player is, and how far the list has moved for that.</summary>
    [Theory]
    [InlineData("", 1, 0)]
    [InlineData("3 3 3 1", 4, 100)]
    [InlineData("3 3 3 3", 5, 200)]
    [InlineData("3*36", 37, 3400)]
    [InlineData("3*37", 38, 3470)]
    [InlineData("3*38", 39, 3470)]
    [InlineData("3*39", 40, 3470)]
    public void The_way_into_the_fissures(string stars, int frontier, int way)
    {
        int[] won = stars.Contains('*') ? [.. Enumerable.Repeat(3, int.Parse(stars[2..]))] : [.. stars.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)];
        string records = string.Join(',', won.Select((count, i) => $$"""{ "FDId": {{i + 1}}, "clearStarCnt": {{count}} }"""));
        Assert.Equal(frontier, FissureDungeonUISet.ParseFDInfo(Json.Parse($$"""{ "FDInfo": [{{records}}, { "FDId": 999, "clearStarCnt": 3 }] }""".Replace("[,", "["))));
        Assert.Equal(way, FissureDungeonUISet.TravelTo(frontier));
    }

    [Fact]
    public void Closed_fissures_are_opened_for_stones()
    {
        Open(new ENTER_FD_LOBBY(), player => player.FDOpenDate = player.FDOpenDate.AddYears(-1));
        FissureDungeonUISet lobby = Hub.FissureDungeonUI;
        Assert.Equal((false, true), (lobby.btnStart.Object.Active, lobby.layoutLock.Active));
        int stones = User.cash;
        Press(lobby.btnInit);
        Press(Dialog!.btnBuyYes, 2);
        Assert.Equal((stones - FissureDungeonManager.PriceOfOpening, true, false), (User.cash, lobby.btnStart.Object.Active, lobby.layoutLock.Active));
    }

    // ---- the tower

    /// <summary>Of floors counted from 0: how far the tower moves, for how long, and where the marker stands then.</summary>
    [Theory]
    [InlineData(0, 0, 0, -260)]
    [InlineData(1, -33, 0.105f, -40)]
    [InlineData(29, -6001, 0.911f, 5934)]
    public void The_climb(int floor, int way, float seconds, int marker)
    {
        (int Way, float Seconds) climb = HardShipTowerBG.Climb(floor);
        Assert.Equal((way, marker), (climb.Way, HardShipTowerBG.IconGoPosY(floor)));
        Assert.Equal(seconds, climb.Seconds, 0.001f);
    }

    /// <summary>The highest floor, those that were won this month, and the level that was chosen; then the floor that waits.</summary>
    [Theory]
    [InlineData(12, 1, 12, 1, 13)]
    [InlineData(30, 1, 30, 1, 30)]
    [InlineData(30, 0, 0, 2, 31)]
    [InlineData(35, 31, 35, 2, 36)]
    [InlineData(12, 1, 12, 2, 13)]
    public void The_next_floor(int highest, int from, int to, int level, int next)
    {
        OptionManager.Instance.Save("HTEnterLvl", level, true);
        Open(new ENTER_HT_LOBBY(), player =>
        {
            player.HTHighFloor = highest;
            player.HTInfo = from == 0 ? [] : [.. Enumerable.Range(from, to - from + 1).Select(floor => new TowerRecord { floorId = floor, clearStarCnt = 1 })];
        });
        HardShipTowerUISet tower = Hub.HardShipTowerUI;
        if (next > HardShipTowerManager.MAX_FLOOR)
            next = HardShipTowerManager.MAX_FLOOR;
        Assert.Equal(next, tower.towerInfo!.id);
        Assert.Equal(HardShipTowerBG.Climb((next - 1) % HardShipTowerManager.LVL_MAX_FLOOR).Way, tower.HBG.svFloor.Pose.Y, 0.5f);
        Assert.Equal(highest < 30 ? "locked" : tower.CurrentLvl == 1 ? "open" : "away", Look(tower.btnTowerUp));
        Assert.True(HardShipTowerUISet.IsOpen(next));
        Assert.False(HardShipTowerUISet.IsOpen(next + 2) && next + 2 != 31);
    }

    /// <summary>Also when the player is quicker than the eye that climbs, and changes their mind at once.</summary>
    [Fact]
    public void Only_the_floor_that_was_touched_last_is_lit()
    {
        Open(new ENTER_HT_LOBBY(), player => player.HTInfo = []);
        HardShipTowerUISet tower = Hub.HardShipTowerUI;
        BtnHardShipSelectFloor[] floors = [.. tower.Object.AllBelow<BtnHardShipSelectFloor>()];
        tower.AnimationTower();
        Seconds(0.6f);
        Press(floors[0], 0.1f);
        Press(floors[1], 3);
        Assert.Equal(2, tower.towerInfo!.id);
        Assert.Equal(2, Assert.Single(floors, floor => floor.imgOpen.Alpha > 0).floorId);
    }

    // ---- the dungeons of the week

    /// <summary>How often the first dungeon was won today, and how often the player has paid to go in again.</summary>
    [Theory]
    [InlineData(0, 0, "open away open")]
    [InlineData(3, 0, "away open locked")]
    [InlineData(3, 3, "away locked locked")]
    public void The_ways_into_a_dungeon_of_the_week(int won, int paid, string ways)
    {
        Open(new ENTER_WD_LOBBY());
        int week = Week.openWDWeeks[0], most = Week.LimitClearCnt;
        Change(player =>
        {
            player.WDInfo.ForEach(record => record.clearCnt = record.WDId == week * 100 + 1 ? won * most / 3 : 0);
            player.WDInitCnt = paid * Week.InitLimitCnt / 3;
        });
        new ENTER_WD_LOBBY().Renew(); // as when a new day begins
        Seconds(0.3f);
        UIWDStageInfo info = Week.uiStageInfo;
        Week.Load(week, 1);
        Assert.Equal(ways, $"{Look(info.btnWDReady)} {Look(info.btnWDInit)} {Look(info.btnWDClearAtOnce)}");
        Assert.Contains($"({most - won * most / 3}/{most})", info.page.labelTitle.Text);
    }

    /// <summary>From the tavern one comes back to a lobby as it was, but there is none yet at the first visit.</summary>
    [Fact]
    public void The_first_visit_is_complete_wherever_the_player_comes_from()
    {
        Hub.ChangeMainMenuUI(eMAINMENU_STATE.ePUB);
        Seconds(1);
        Open(new ENTER_WD_LOBBY());
        Assert.Equal((eMAINMENU_STATE.eWEEK_DUNGEON, true), (Hub.MainMenuState, Week.uiStageInfo.dungeonInfo is not null));
    }

    [Fact]
    public void The_way_to_the_fissures_closes_before_the_players_eyes()
    {
        Open(new ENTER_FD_LOBBY(), player => player.FDOpenDate = Host.Data.Now.AddSeconds(5));
        Assert.False(Hub.FissureDungeonUI.layoutLock.Active);
        Seconds(6);
        Assert.True(Hub.FissureDungeonUI.layoutLock.Active);
    }

    // ---- midnight

    /// <summary>The team was chosen for a floor of last month, and can still go there. Who turns back finds the new one.</summary>
    [Fact]
    public void The_way_back_from_a_team_leads_to_the_new_month()
    {
        World.Clock.Set(new DateTime(2026, 1, 31, 23, 59, 0));
        Open(new ENTER_HT_LOBBY());
        HardShipTowerUISet tower = Hub.HardShipTowerUI;
        Assert.Equal(26, tower.towerInfo!.id);
        Press(tower.btnHSReady, 2);
        World.Clock.Set(new DateTime(2026, 2, 1));
        Seconds(5);
        Assert.Equal((eMAINMENU_STATE.eBATTLE_SETTING, 25), (Hub.MainMenuState, Stored.HTInfo.Count));
        Hub.BackToMenu();
        Seconds(2);
        Assert.Equal((eMAINMENU_STATE.eHARDSHIP_TOWER, 1, 0), (Hub.MainMenuState, tower.towerInfo.id, Stored.HTInfo.Count));
    }

    /// <summary>Who looks at a lobby while a day, a week or a month ends sees what is new, and can go on. It once asked every two seconds for ever.</summary>
    [Theory]
    [InlineData("2026-01-01", "/week_dungeon/enter_lobby.php")]
    [InlineData("2026-01-04", "/descent_dungeon/enter_lobby.php")]
    [InlineData("2026-01-04", "/arena/enter_lobby.php")]
    [InlineData("2026-01-31", "/hardship_tower/enter_lobby.php")]
    public void An_open_lobby_is_asked_for_once_when_it_begins_anew(string day, string lobby)
    {
        DateTime midnight = DateTime.Parse(day).AddDays(1);
        World.Clock.Set(midnight.AddMinutes(-1));
        Open(lobby switch
        {
            "/week_dungeon/enter_lobby.php" => new ENTER_WD_LOBBY(),
            "/descent_dungeon/enter_lobby.php" => new ENTER_DD_LOBBY(),
            "/arena/enter_lobby.php" => new ENTER_ARENA_LOBBY(),
            _ => new ENTER_HT_LOBBY(),
        });
        string before = Shown();
        Seconds(5);
        Assert.Equal(before, Shown());
        Forms.Clear();
        World.Clock.Set(midnight);
        Seconds(9);
        Assert.Equal(["/user/enter_lobby.php", lobby], Forms.Where(form => form.Contains("enter_lobby")).Select(form => form.Split(' ')[0]));
        Assert.NotEqual(before, Shown());

        string Shown() => Hub.MainMenuState switch
        {
            eMAINMENU_STATE.eWEEK_DUNGEON => string.Join(' ', Week.openWDWeeks),
            eMAINMENU_STATE.eDESCENT_DUNGEON => $"{Hub.DescentDungeonUI.DDInitTime}",
            eMAINMENU_STATE.eARENA => $"{Hub.ArenaUI.arenaInitTime}",
            _ => $"{Hub.HardShipTowerUI.HTInitTime} {Hub.HardShipTowerUI.towerInfo!.id}",
        };
    }
}
