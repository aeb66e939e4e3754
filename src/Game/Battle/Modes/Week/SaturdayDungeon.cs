using static Utils.eBATTLE_OBJECT_TYPE;

namespace Cairnwake.Game;

/// <summary>A goblin hunt for so many turns. The goblins come back again and again, and most of the chests bite.</summary>
public sealed class SaturdayDungeon(WDInfo info) : WeekDungeonBase(info)
{
    /// <summary>Goblins that win the day, and as many as count at all.</summary>
    public const int MIN_CLEAR_COUNT = 8, MAX_DEAD_COUNT = 12;

    /// <summary>Chests with something in them.</summary>
    public const int MAX_BOX_COUNT = 2;

    List<EnemySpawnInfo> m_EnemySpawnList = [];

    public int BoxCount { get; private set; }

    /// <summary>How goblins and mimics look.</summary>
    int skinId => m_Info.lvl switch { >= 1 and <= 5 => 1, >= 6 and <= 8 => 2, _ => 3 };

    public override int GetTurnLimit() => m_Info.ClearVal;

    public override void SettingDesc(BattleHud hud) => hud.ShowGoal(Task, DeadCount, MAX_DEAD_COUNT);

    /// <summary>Chests for those who have caught all that are there.</summary>
    public override IEnumerable<BattleObject> Lures => Things(eBATTLE_OBJECT_TREASURE);

    public override void SettingObject()
    {
        List<BattleObject> goblins = Turns.TurnObjectList.FindAll(unit => unit.CharacterID is 230008 or 231008 or 232008);
        m_EnemySpawnList = [.. goblins.Select(goblin => new EnemySpawnInfo(goblin))];
        goblins.ForEach(Mark);
        List<BattleObstacle> chests = Things(eBATTLE_OBJECT_TREASURE);
        UtilFunc.Shuffle(chests);
        foreach (BattleObstacle chest in chests.Skip(MAX_BOX_COUNT))
            chest.SettingMimic(true, skinId);
    }

    void Mark(BattleObject goblin)
    {
        goblin.RandomObjType = eRANDOM_OBJECT_TYPE.eGOBLIN;
        goblin.m_Skel.SetSkin($"{skinId}");
    }

    public override Steps WeekDungeonDirecting_C()
    {
        LookAtAll();
        yield return Run(Announce(Pause(2.5f), 0.5f));
    }

    /// <summary>All of them come back in every other turn, whatever has become of those before.</summary>
    public override Steps StartTurn_C(int turn)
    {
        if (turn > 1 && turn % 2 == 1 && m_EnemySpawnList.Count > 0)
            yield return Run(Summon(m_EnemySpawnList, Mark));
    }

    public void AddDeadCount()
    {
        DeadCount = Math.Min(DeadCount + 1, MAX_DEAD_COUNT);
        SettingDesc(Battle.Hud);
    }

    public void AddBoxCount() => BoxCount = Math.Min(BoxCount + 1, MAX_BOX_COUNT);

    internal bool Found(BattleObstacle thing)
    {
        bool isChest = thing.ObjectType == eBATTLE_OBJECT_TREASURE;
        if (isChest)
            AddBoxCount();
        return isChest;
    }

    public override bool CheckEndBattle() =>
        !Turns.HasPlayer() ? Lose()
        : Turns.AllTurnCount > GetTurnLimit() && (DeadCount >= MIN_CLEAR_COUNT ? Win() : Lose());
}
