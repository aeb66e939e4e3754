/*
 * Connects the general course of a battle with the rule of one weekly dungeon. SettingRoundObjects
 * creates that rule and lets it look over the field; from then on nearly everything the battle
 * asks, such as tasks, turns, situations and the end, is passed on to it. Until then, or for a
 * number that CreateWeek does not know, m_WeekDungeon is null and each question gets an empty
 * answer or that of the base class.
 */
namespace Cairnwake.Game;

/// <summary>A dungeon of the week: one battle on one field, and a rule that says what is to be done there and when it is over.</summary>
[RulesOf(eMODE.eWEEK_DUNGEON)]
public sealed class WeekDungeonMode : RoundMode
{
    WeekDungeonBase? m_WeekDungeon;

    /// <summary>
    /// Needs a WeekGoal as the goal of the battle; another kind fails the cast.
    /// </summary>
    static WDInfo Dungeon => ((WeekGoal)Battle.Goal!).Dungeon;

    public WeekDungeonBase? GetWeekDungeonBase() => m_WeekDungeon;

    /// <summary>
    /// Only group 0 makes a round. The later groups are waves that the rule itself brings in.
    /// </summary>
    protected override IReadOnlyList<Json> Rounds => [Battle.StageBattleInfo?["0"] ?? default];

    /// <summary>Also those who come while the battle goes on.</summary>
    protected override void CacheOrtherObject() => ParseOrtherObject(WeekDungeonBase.Groups);

    public override void CreateBattleMap() => BattleMapManager.Instance.CreateBattleMap("BattleMapDungeon", "week_1");

    public override int GetStartDir(Json json) => Dungeon.advSpawnDir;

    protected override bool IsAwake => Dungeon.realizeType == 1;

    protected override PacketBase Result() => new WebMassage.CLEAR_WEEK_DUNGEON();

    // ---- what the rule says

    public override void SettingRoundObjects()
    {
        m_WeekDungeon = WeekDungeonBase.CreateWeek(Dungeon);
        base.SettingRoundObjects();
        // Comes after the base call, because the rule searches the turn and obstacle lists for
        // what has been placed.
        m_WeekDungeon?.SettingObject();
    }

    public override int GetTurnLimit() => m_WeekDungeon?.GetTurnLimit() ?? 0;

    public override Steps StartTurn_C(int turn) => m_WeekDungeon?.StartTurn_C(turn) ?? base.StartTurn_C(turn);

    public override Steps? ObjectDirectingAfter() => m_WeekDungeon?.WeekDungeonDirecting_C();

    public override string TaskInBattle => m_WeekDungeon?.Task ?? "";

    public override void ShowGoal(BattleHud hud) => m_WeekDungeon?.SettingDesc(hud);

    public override void UpdateSituation(eSITUATION eSituation, BattleObject? ownerObj, SituationArgs? hash) => m_WeekDungeon?.UpdateSituation(eSituation, ownerObj, hash);

    public override IEnumerable<BattleObject> Lures => m_WeekDungeon?.Lures ?? [];

    public override void SettingGust(int id, Point2 tile) => (m_WeekDungeon as FridayDungeon)?.SettingGust(id, tile);

    /// <summary>
    /// Only the Saturday rule counts goblins; on other days the cast gives null and nothing
    /// happens.
    /// </summary>
    public override void GoblinDied(BattleObject goblin) => (m_WeekDungeon as SaturdayDungeon)?.AddDeadCount();

    public override bool Found(BattleObstacle thing) => m_WeekDungeon is SaturdayDungeon hunt && hunt.Found(thing);

    public override bool CheckEndBattle() => m_WeekDungeon?.CheckEndBattle() ?? base.CheckEndBattle();
}
