namespace Cairnwake.LocalServices;

/// <summary>How far the player has come in the dungeons beside the journey. Their lobbies tell it.</summary>
public sealed partial class Player
{
    [Update("updateWDInfo")]
    public List<WeekDungeonRecord> WDInfo = [];

    [Update("updateDDInfo")]
    public List<DescentRecord> DDInfo = [];

    /// <summary>The game takes this list as a whole, so the scripts tell it.</summary>
    [Update("")]
    public List<TowerRecord> HTInfo = [];
    public int HTHighFloor;

    [Unsent]
    public List<FissureRecord> FDInfo = [];

    /// <summary>The fissures have opened, and the player hasn't been there since.</summary>
    [Unsent]
    public bool isFissureUnseen;

    /// <summary>Resets of the week's dungeons that were bought today.</summary>
    [Unsent]
    public int WDInitCnt;

    /// <summary>Each day the week's dungeons can be cleared again. The descent begins anew each week, and the tower each month.</summary>
    internal void RenewDungeons(DateTime now)
    {
        WDInitCnt = 0;
        WDInfo.ForEach(record => record.clearCnt = 0);
        if (days.Count > 0 && NextMonday(LastDay) <= now)
            DDInfo.ForEach(record => record.Reset());
        if (days.Count > 0 && NextMonth(LastDay) <= now)
            HTInfo.Clear();
    }

    internal static DateTime NextMonday(DateTime now) => now.Date.AddDays(7 - ((int)now.DayOfWeek + 6) % 7);

    internal static DateTime NextMonth(DateTime now) => now.Date.AddDays(1 - now.Day).AddMonths(1);
}

/// <summary>A dungeon of the week, with a bit for each of its three stars.</summary>
public sealed class WeekDungeonRecord
{
    public int WDId, clearCnt, clearStarFlag;
}

public sealed class DescentRecord
{
    public int DDId, clearStarCnt, isEnter;

    /// <summary>The heroes who went through it, by their index, as "1;4;5;0".</summary>
    public string clearAdvCharIds = "0;0;0;0";

    internal void Reset() => (clearStarCnt, isEnter, clearAdvCharIds) = (0, 0, "0;0;0;0");
}

public sealed class TowerRecord
{
    public int floorId, clearStarCnt;
}

public sealed class FissureRecord
{
    public int FDId, clearStarCnt;
}

public abstract partial class Scripts
{
    // In percent of the battles that are won while they are closed.
    const int OftenOpened = 10;

    /// <summary>A victory on the journey may open the fissures for a while. The one that first leads to them always does.</summary>
    protected void ShakeFissures(StageInfo won, bool isFirst)
    {
        bool isFound = isFirst && won == FissureStage;
        if (!isFound && (Now < Player.FDOpenDate || !HasFoundFissures || Chance.Int(1, 100) > OftenOpened))
            return;
        Player.FDOpenDate = Now + FissureDungeonManager.OpenTime;
        Player.isFissureUnseen = true;
        Tell("isNewFissureDungeon", 1);
    }

    protected bool HasFoundFissures => FissureStage is { } stage && Player.Stars(stage) > 0;

    static StageInfo? FissureStage => WorldMapManager.Instance.GetStageInfo(OpeningStage.Fissures);
}

sealed class DungeonLobbyScripts : Scripts
{
    [Script("/descent_dungeon/enter_lobby.php", BeginsDay = true)]
    void EnterDescent()
    {
        TellOfPlayer("updateDDInfo", Player.DDInfo);
        Tell("DDInitTime", Player.NextMonday(Player.Today));
    }

    /// <summary>One of the dungeons begins anew before its time, at all levels.</summary>
    [Script("/descent_dungeon/init_dungeon.php", BeginsDay = true)]
    void ResetDescent()
    {
        List<DescentRecord> entered = Player.DDInfo.FindAll(record =>
            record is not { isEnter: 0, clearStarCnt: 0 } && DescentDungeonManager.Instance.GetDungeon(record.DDId)?.type == Int("initDungeonType"));
        if (entered.Count == 0)
            throw new Refusal("ERR_UNTOUCHED");
        Take(ePAY_TYPE.eCASH_STONE, DescentDungeonManager.PriceOfReset);
        entered.ForEach(record => record.Reset());
    }

    [Script("/hardship_tower/enter_lobby.php", BeginsDay = true)]
    void EnterTower()
    {
        TellOfPlayer("updateHTInfo", Player.HTInfo);
        TellOfPlayer("HTHighFloor", Player.HTHighFloor);
        Tell("HTInitTime", Player.NextMonth(Player.Today));
    }

    [Script("/fissure_dungeon/enter_lobby.php", BeginsDay = true)]
    void EnterFissures()
    {
        Player.isFissureUnseen = false;
        Tell("FDInfo", Player.FDInfo);
    }

    [Script("/fissure_dungeon/init.php")]
    void OpenFissures()
    {
        if (!HasFoundFissures)
            throw new Refusal("ERR_CLOSED");
        if (Now < Player.FDOpenDate)
            throw new Refusal("ERR_UNTOUCHED");
        Take(ePAY_TYPE.eCASH_STONE, FissureDungeonManager.PriceOfOpening);
        Player.FDOpenDate = Now + FissureDungeonManager.OpenTime;
    }
}
