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

    /// <summary>Resets of the week's dungeons that were bought today.</summary>
    [Unsent]
    public int WDInitCnt;

    /// <summary>The day of the last visit to the week's dungeons, and when descent and tower begin anew.</summary>
    [Unsent]
    public DateTime WDDate, DDInitTime, HTInitTime;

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
}

public sealed class TowerRecord
{
    public int floorId, clearStarCnt;
}

public sealed class FissureRecord
{
    public int FDId, clearStarCnt;
}

sealed class DungeonLobbyScripts : Scripts
{
    // For each of the week's dungeons, in a day. Each reset costs more than the one before.
    const int ClearsOfDay = 3, ResetsOfDay = 3, PriceOfReset = 50;

    /// <summary>A dungeon for each day from Monday on, and all of them on Sundays.</summary>
    [Script("/week_dungeon/enter_lobby.php")]
    void EnterWeekDungeons()
    {
        if (Player.WDDate != Now.Date)
        {
            (Player.WDDate, Player.WDInitCnt) = (Now.Date, 0);
            Player.WDInfo.ForEach(record => record.clearCnt = 0);
        }
        TellOfPlayer("updateWDInfo", Player.WDInfo);
        int today = (int)Now.DayOfWeek;
        Tell("WDDate", $"{Now:yyyyMMdd}");
        Tell("WDWeek", today);
        Tell("openWDWeeks", today == (int)DayOfWeek.Sunday ? "1;2;3;4;5;6" : $"{today}");
        Tell("WDLimitClearCnt", ClearsOfDay);
        Tell("WDInitCnt", Player.WDInitCnt);
        Tell("WDInitNeedCash", PriceOfReset);
        Tell("WDInitNeedAddCash", PriceOfReset);
        Tell("WDInitLimitCnt", ResetsOfDay);
    }

    /// <summary>Begins anew each week.</summary>
    [Script("/descent_dungeon/enter_lobby.php")]
    void EnterDescent()
    {
        if (Now >= Player.DDInitTime)
        {
            Player.DDInitTime = Player.NextMonday(Now);
            foreach (DescentRecord record in Player.DDInfo)
                (record.clearStarCnt, record.isEnter, record.clearAdvCharIds) = (0, 0, "0;0;0;0");
        }
        TellOfPlayer("updateDDInfo", Player.DDInfo);
        Tell("DDInitTime", Player.DDInitTime);
    }

    /// <summary>Begins anew each month.</summary>
    [Script("/hardship_tower/enter_lobby.php")]
    void EnterTower()
    {
        if (Now >= Player.HTInitTime)
        {
            Player.HTInitTime = Player.NextMonth(Now);
            Player.HTInfo.Clear();
        }
        TellOfPlayer("updateHTInfo", Player.HTInfo);
        TellOfPlayer("HTHighFloor", Player.HTHighFloor);
        Tell("HTInitTime", Player.HTInitTime);
    }

    [Script("/fissure_dungeon/enter_lobby.php")]
    void EnterFissures() => Tell("FDInfo", Player.FDInfo);
}
