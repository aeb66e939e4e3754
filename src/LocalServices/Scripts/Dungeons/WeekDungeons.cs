namespace Cairnwake.LocalServices;

/// <summary>The dungeons that change with the days of the week.</summary>
sealed class WeekDungeonScripts : Scripts
{
    // For each of the week's dungeons, in a day. Each reset costs more than the one before.
    const int ClearsOfDay = 3, ResetsOfDay = 3, PriceOfReset = 50;

    const int AllStars = 0b111;

    int[] OpenToday => WeekDungeonManager.OpenOn(Now.DayOfWeek);

    [Script("/week_dungeon/enter_lobby.php")]
    void Enter()
    {
        BeginDay();
        TellOfPlayer("updateWDInfo", Player.WDInfo);
        Tell("WDDate", $"{Now:yyyyMMdd}");
        Tell("WDWeek", (int)Now.DayOfWeek);
        Tell("openWDWeeks", string.Join(';', OpenToday));
        Tell("WDLimitClearCnt", ClearsOfDay);
        Tell("WDInitCnt", Player.WDInitCnt);
        Tell("WDInitNeedCash", PriceOfReset);
        Tell("WDInitNeedAddCash", PriceOfReset);
        Tell("WDInitLimitCnt", ResetsOfDay);
    }

    /// <summary>Only for those who have been there as often as one may.</summary>
    [Script("/week_dungeon/init_dungeon.php")]
    void Reset()
    {
        BeginDay();
        List<WeekDungeonRecord> records = RecordsOf(Int("initWDWeek"));
        if (records.Sum(record => record.clearCnt) < ClearsOfDay)
            throw new Refusal("ERR_UNTOUCHED");
        if (Player.WDInitCnt >= ResetsOfDay)
            throw new Refusal("ERR_DONE_TODAY");
        Take(ePAY_TYPE.eCASH_STONE, PriceOfReset * (Player.WDInitCnt + 1));
        records.ForEach(record => record.clearCnt = 0);
        Tell("WDInitCnt", ++Player.WDInitCnt);
    }

    /// <summary>Who has won all stars needn't fight again.</summary>
    [Script("/week_dungeon/clear_dungeon.php")]
    void ClearAtOnce()
    {
        BeginDay();
        if (!Flag("isAtOnceClear") || WeekDungeonManager.Instance.GetDungeon(Int("enterWDId")) is not { } dungeon || !Player.teamInfo.Exists(team => team.id == Int("enterTeamId")))
            throw new Refusal("ERR_2");
        if (!OpenToday.Contains(dungeon.week))
            throw new Refusal("ERR_CLOSED");
        List<WeekDungeonRecord> records = RecordsOf(dungeon.week);
        if (records.Find(record => record.WDId == dungeon.id) is not { clearStarFlag: AllStars } cleared)
            throw new Refusal("ERR_TOO_EARLY");
        if (records.Sum(record => record.clearCnt) >= ClearsOfDay)
            throw new Refusal("ERR_DONE_TODAY");
        Take(ePAY_TYPE.eSTAMINA, dungeon.NeedStamina);
        cleared.clearCnt++;
        Give(dungeon.rewardType, dungeon.rewardVal);
        CountReported();
    }

    void BeginDay()
    {
        if (Now.Date <= Player.WDDate)
            return;
        (Player.WDDate, Player.WDInitCnt) = (Now.Date, 0);
        Player.WDInfo.ForEach(record => record.clearCnt = 0);
    }

    /// <summary>A dungeon's, at all its levels.</summary>
    List<WeekDungeonRecord> RecordsOf(int week) => Player.WDInfo.FindAll(record => WeekDungeonManager.Instance.GetDungeon(record.WDId)?.week == week);
}
