namespace Cairnwake.Game;

/// <summary>Statues, and waves of monsters that come as turns begin. Whose the statues are, and what is to become of them, says each day itself.</summary>
public abstract class StatueDungeon(WDInfo info, int group, string colour, string skin) : WeekDungeonBase(info)
{
    readonly Dictionary<int, EnemySpawnInfo[]> m_EnemySpawnList = [];

    protected List<BattleObstacle> listStatue { get; private set; } = [];

    protected static bool IsBroken(BattleObstacle statue) => statue.Status.CurrentHP < 1;

    public override void SettingObject()
    {
        foreach ((int wave, Json told) in Groups.Index())
            if (wave > 0 && !told.IsMissing)
                m_EnemySpawnList[wave] = [.. told["charSpawnInfo"].Select(spawn => new EnemySpawnInfo(spawn))];
        listStatue = Things(eBATTLE_OBJECT_TYPE.eBATTLE_WEEKDUNGEON_STATUE);
        foreach (BattleObstacle statue in listStatue)
        {
            statue.Group = group;
            statue.m_Skel.SetSkin(skin);
        }
    }

    /// <summary>Which wave comes in a turn. They begin anew with the first, and each time a little later.</summary>
    public static int WaveOf(int turn, int last) => turn - last * (turn / (last + 1));

    public override Steps StartTurn_C(int turn)
    {
        if (m_EnemySpawnList.TryGetValue(WaveOf(turn, m_EnemySpawnList.Keys.DefaultIfEmpty().Max()), out EnemySpawnInfo[]? wave))
            yield return Run(Summon(wave));
    }

    public override Steps WeekDungeonDirecting_C()
    {
        if (listStatue.Count == 0)
            yield break;
        LookAt(listStatue);
        SkillLooks.PlayBattleES($"se_weekstatue_event_{colour}");
        foreach (BattleObstacle statue in listStatue)
            Show("event", statue);
        yield return Run(Announce(Wake(), 1));
    }

    Steps Wake()
    {
        yield return Run(Play(listStatue, GlobalVariable.STR_ANI_EVENT1, GlobalVariable.STR_ANI_IDLE1));
        listStatue.ForEach(statue => statue.EnableSimpleInfo = true);
    }

    protected ParticleEffect? Show(string what, BattleObstacle statue) =>
        SkillLooks.ActivateEffect($"eff_weekstatue_{what}_{colour}", statue, ParticleEffect.eATTACHMENT_PART.eROOT, false, false);

    /// <summary>One that has fallen to pieces stands on without its bar.</summary>
    protected void Break(BattleObstacle statue)
    {
        SkillLooks.PlayBattleES("se_weekstatue_break");
        statue.EnableSimpleInfo = false;
        statue.SetAnimation(GlobalVariable.STR_ANI_DEAD1, false);
        Show("break", statue);
    }

    /// <summary>The one that decides the day is seen from near.</summary>
    protected Steps BreakLast(BattleObstacle statue)
    {
        LookClosely(statue);
        Break(statue);
        while (statue != null && !statue.m_Skel.IsCompleteAnimation())
            yield return Wait.Frame;
        yield return Wait.Game(1);
    }
}

/// <summary>The statues are friends, and have to stand until the last turn is over.</summary>
public sealed class TusedayDungeon(WDInfo info) : StatueDungeon(info, BattleObject.PLAYER_GROUP, "blue", "week_statue1")
{
    public override int GetTurnLimit() => m_Info.ClearVal;

    public override string Task => Desc($"{GetTurnLimit()}");

    protected override bool HasSecondStar => listStatue.TrueForAll(statue => statue.Status.CurrentHP == statue.Status.MaxHP);

    public override bool CheckEndBattle()
    {
        if (!Turns.HasPlayer())
            return Lose();
        if (listStatue.Find(IsBroken).Alive() is { } broken)
        {
            Run(FailDirecting_C(broken));
            return true;
        }
        return Turns.AllTurnCount > GetTurnLimit() && Win(EndDirecting_C());
    }

    Steps FailDirecting_C(BattleObstacle statue)
    {
        yield return Run(BreakLast(statue));
        Lose();
    }

    Steps EndDirecting_C()
    {
        yield return Wait.Game(0.2f);
        LookAt(listStatue);
        SkillLooks.PlayBattleES("se_weekstatue_complete");
        float length = 0;
        foreach (BattleObstacle statue in listStatue)
        {
            statue.EnableSimpleInfo = false;
            length = Show("complete", statue).Alive()?.GetDuration() ?? 0;
        }
        yield return Wait.Game(length + 1);
    }
}

/// <summary>The statues are the monsters', and all of them have to be broken.</summary>
public sealed class ThursdayDungeon(WDInfo info) : StatueDungeon(info, BattleObject.DEFAULT_MONSTER_GROUP, "red", "week_statue2")
{
    public override string Task => Desc($"{listStatue.Count(statue => !IsBroken(statue))}");

    public override bool CheckEndBattle()
    {
        if (!Turns.HasPlayer())
            return Lose();
        bool isLast = listStatue.TrueForAll(IsBroken);
        // Its bar tells whether it has been seen to break.
        if (listStatue.Find(statue => IsBroken(statue) && statue.EnableSimpleInfo).Alive() is { } broken)
        {
            if (isLast)
                return Win(BreakLast(broken));
            Break(broken);
            SettingDesc(Battle.Hud);
        }
        return isLast && Win();
    }
}
