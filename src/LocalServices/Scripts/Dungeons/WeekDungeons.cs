/*
 * Answers the requests about the week dungeons: the lobby, a paid reset of the day's clears,
 * entering, and clearing by battle or at once. Enter lets a player in through OpenDungeon, takes
 * the stamina and calls Begin; Win later picks up that battle through Won. Player.WDInfo holds a
 * record for each level that was cleared, and RecordsOf gathers those of one dungeon, so the limit
 * of the day and the reset both work on all its levels together.
 */
namespace Cairnwake.LocalServices;

/// <summary>The dungeons that change with the days of the week.</summary>
sealed class WeekDungeonScripts() : BattleScripts(BattleModeBase.eMODE.eWEEK_DUNGEON)
{
    // For each of the week's dungeons, in a day. Each reset costs more than the one before.
    const int ClearsOfDay = 3, ResetsOfDay = 3, PriceOfReset = 50;

    /// <summary>
    /// One bit for each star: star 1 is 0b001, star 2 is 0b010 and star 3 is 0b100.
    /// </summary>
    const int AllStars = 0b111;

    int[] OpenToday => WeekDungeonManager.OpenOn(Player.Today.DayOfWeek);

    [Script("/week_dungeon/enter_lobby.php", BeginsDay = true)]
    void EnterLobby()
    {
        TellOfPlayer("updateWDInfo", Player.WDInfo);
        Tell("WDDate", $"{Player.Today:yyyyMMdd}");
        Tell("WDWeek", (int)Player.Today.DayOfWeek);
        Tell("openWDWeeks", string.Join(';', OpenToday));
        Tell("WDLimitClearCnt", ClearsOfDay);
        Tell("WDInitCnt", Player.WDInitCnt);
        Tell("WDInitNeedCash", PriceOfReset);
        // The same as the first price, since Reset asks for that much more each time: 50, then
        // 100, then 150.
        Tell("WDInitNeedAddCash", PriceOfReset);
        Tell("WDInitLimitCnt", ResetsOfDay);
    }

    /// <summary>Only for those who have been there as often as one may.</summary>
    [Script("/week_dungeon/init_dungeon.php", BeginsDay = true)]
    void Reset()
    {
        List<WeekDungeonRecord> records = RecordsOf(Int("initWDWeek"));
        // Clears at different levels are added up, so two at one level and one at another are
        // enough for a reset.
        if (records.Sum(record => record.clearCnt) < ClearsOfDay)
            throw new Refusal("ERR_UNTOUCHED");
        if (Player.WDInitCnt >= ResetsOfDay)
            throw new Refusal("ERR_DONE_TODAY");
        Take(ePAY_TYPE.eCASH_STONE, PriceOfReset * (Player.WDInitCnt + 1));
        records.ForEach(record => record.clearCnt = 0);
        Tell("WDInitCnt", ++Player.WDInitCnt);
    }

    [Script("/week_dungeon/enter_dungeon.php")]
    void Enter()
    {
        WDInfo dungeon = OpenDungeon(Int("enterDungeonId"));
        // Levels 1 and 2 need no earlier victory. From level 3 on, the level just below, in the
        // same dungeon, must have a record with at least one star.
        if (dungeon.lvl > 2 && !Player.WDInfo.Exists(record => record.clearStarFlag > 0 && Dungeon(record.WDId) is var won && won.week == dungeon.week && won.lvl == dungeon.lvl - 1))
            throw new Refusal("ERR_TOO_EARLY");
        Take(ePAY_TYPE.eSTAMINA, dungeon.NeedStamina);
        RoundSetup[] rounds = dungeon.SetUp();
        Begin(dungeon.id, rounds);
        // Rounds are keyed by their wave number as text, with the dungeon's id beside them. Two
        // rounds mustn't share a wave, as ToDictionary throws on a repeated key.
        Tell("WDInfo", rounds.ToDictionary(round => $"{round.wave}", object (round) => round).Append(new("id", dungeon.id)).ToDictionary());
    }

    [Script("/week_dungeon/clear_dungeon.php")]
    void Clear()
    {
        if (Flag("isAtOnceClear"))
            ClearAtOnce();
        else
            Win();
    }

    protected override bool NeedsSurvivors(BattleRecord battle) => Dungeon(battle.row).NeedsSurvivors;

    void Win()
    {
        BattleRecord battle = Won();
        WDInfo dungeon = Dungeon(battle.row);
        int goblins = Int("deadGoblinCount"), chests = Int("getBoxCount");
        if (!dungeon.CanBeWon(battle.turns, goblins, chests))
            throw new Refusal("ERR_2");
        int[] jobs = [.. battle.heroes.Select(id => CharacterInfoManager.Instance.GetCharacterInfo(Hero(id).charId)?.JobID ?? 0)];
        // The game is believed only for what leaves no trace here.
        int told = Int("clearStarFlag"), stars = 0;
        // IsStarWon decides where it can; where it gives null, the bit from the game does. With
        // told at 0b101, an undecided star 3 counts (5 >> 2 & 1 is 1), an undecided star 2
        // doesn't.
        for (int star = 1; star <= 3; star++)
            if (dungeon.IsStarWon(star, battle.turns, battle.fallen.Count, jobs, goblins) ?? (told >> star - 1 & 1) == 1)
                stars |= 1 << star - 1;
        WeekDungeonRecord? record = Player.WDInfo.Find(one => one.WDId == dungeon.id);
        if (record is null)
        {
            Player.WDInfo.Add(record = new WeekDungeonRecord { WDId = dungeon.id });
            Announce(ChattingMsg.eCHAT_TYPE.eWD_CLEAR, Player, new { dungeonId = dungeon.id });
        }
        record.clearCnt++;
        // Stars of several battles add up: 0b011 from before and 0b100 now make 0b111, which
        // ClearAtOnce asks for. The game is told the count of this battle alone.
        record.clearStarFlag |= stars;
        Tell("clearStarCnt", int.PopCount(stars));
        Reward(dungeon.rewardType, dungeon.Spoils(goblins, chests));
        Teach(battle, BattleRules.Experience(dungeon.startLvl));
    }

    /// <summary>Who has won all stars needn't fight again.</summary>
    void ClearAtOnce()
    {
        WDInfo dungeon = OpenDungeon(Int("enterWDId"));
        if (!Player.teamInfo.Exists(team => team.id == Int("enterTeamId")))
            throw new Refusal("ERR_2");
        if (Player.WDInfo.Find(record => record.WDId == dungeon.id) is not { clearStarFlag: AllStars } cleared)
            throw new Refusal("ERR_TOO_EARLY");
        Take(ePAY_TYPE.eSTAMINA, dungeon.NeedStamina);
        // Counts toward the same limit that OpenDungeon checks, just like a victory in battle.
        cleared.clearCnt++;
        Give(dungeon.rewardType, dungeon.rewardVal);
        CountReported();
    }

    static WDInfo Dungeon(int id) => WeekDungeonManager.Instance.GetDungeon(id) ?? throw new Refusal("ERR_2");

    /// <summary>One that the player may clear now.</summary>
    WDInfo OpenDungeon(int id)
    {
        WDInfo dungeon = Dungeon(id);
        if (!OpenToday.Contains(dungeon.week))
            throw new Refusal("ERR_CLOSED");
        if (RecordsOf(dungeon.week).Sum(record => record.clearCnt) >= ClearsOfDay)
            throw new Refusal("ERR_DONE_TODAY");
        return dungeon;
    }

    /// <summary>A dungeon's, at all its levels.</summary>
    List<WeekDungeonRecord> RecordsOf(int week) => Player.WDInfo.FindAll(record => WeekDungeonManager.Instance.GetDungeon(record.WDId)?.week == week);
}
