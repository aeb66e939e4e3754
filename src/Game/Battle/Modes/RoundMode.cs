namespace Cairnwake.Game;

/// <summary>
/// A battle in rounds: the same party fights them one after the other, and who wins the last one has won. A kind of battle
/// says itself where it takes place and how its victory is told; all else has its usual answer here.
/// </summary>
public abstract class RoundMode : BattleModeBase
{
    PacketBase? result;

    /// <summary>From 1.</summary>
    public int m_CurrentRound { get; private set; } = 1;

    /// <summary>Who leads the foes of this round, if they have a leader.</summary>
    public BattleCharacter? m_BossObject { get; protected set; }

    protected static PlayManager Battle => PlayManager.Instance;

    // ---- what each kind of battle says itself

    /// <summary>Tells the server of the victory.</summary>
    protected abstract PacketBase Result();

    /// <summary>All rounds as the server has set them up, in their order.</summary>
    protected virtual IReadOnlyList<Json> Rounds => Battle.StageBattleInfo is { } only ? [only] : [];

    /// <summary>From the start the monsters know where the heroes are.</summary>
    protected virtual bool IsAwake => false;

    /// <summary>All monsters are champions.</summary>
    protected virtual bool IsForChampions => false;

    /// <summary>The quest that the player has in this round.</summary>
    protected virtual UserQuestInfo? Quest => null;

    /// <summary>Who can lead the others of a round. Of several it is the last one.</summary>
    protected virtual bool IsLeader(BattleCharacter unit) => unit.IsBoss();

    /// <summary>He has music of his own.</summary>
    protected virtual bool IsBossRound => m_BossObject != null;

    /// <summary>Who has a bar of his own, and an entrance if he wants one.</summary>
    protected virtual BattleCharacter? Presented => m_BossObject;

    /// <summary>The banner of the last round warns of a boss.</summary>
    protected virtual bool HasBossBanner => false;

    /// <summary>The round is won, and everybody still stands where he was.</summary>
    protected virtual void NoteRound(bool isLast) { }

    // ---- the way in

    protected override void CacheOrtherObject() => ParseOrtherObject(Rounds);

    public override void InitBeforeEnter(bool bFirstEnter)
    {
        (result, m_CurrentRound) = (null, 1);
        if (!bFirstEnter) // else it has just been done
            CacheObject();
        if (BattleMapManager.Instance.BattleMap == null)
            return; // the player is on the way home
        InitBeforeEnterDefault(true);
        Battle.Hud.PrepareLeader(1);
    }

    protected override RoundSign Sign => new(RoundSign.eKIND.eDUNGEON, m_CurrentRound, Rounds.Count, HasBossBanner);

    // ---- a round

    /// <summary>Each round has its own. That of most is read already, which takes half a frame.</summary>
    public override void FirstBGM() => ResourceManager.Load<SoundClip>("BgmBattle", "bgm_battle");

    public override void SettingRoundObjects()
    {
        m_BossObject = null;
        if (Rounds.ElementAtOrDefault(m_CurrentRound - 1) is not { IsMissing: false } round)
            return;
        SettingObject(round, Quest, IsForChampions);
        foreach (BattleCharacter leader in TurnManager.Instance.TurnObjectList.OfType<BattleCharacter>().Where(IsLeader))
        {
            Prepare(leader);
            TakeLeader(leader);
        }
        SoundManager.Instance.PlayBGM(IsBossRound ? "BgmBoss" : "BgmBattle", IsBossRound ? "bgm_boss" : "bgm_battle", true);
    }

    protected virtual void TakeLeader(BattleCharacter leader) => m_BossObject = leader;

    /// <summary>Some bosses stand there from the start and wake later.</summary>
    public static void Prepare(BattleCharacter boss)
    {
        if (boss.GetAI<BossAIBase>() is not { } script || !script.HasBossDirecting())
        {
            boss.SetAnimation(GlobalVariable.STR_ANI_IDLE1, false);
        }
        else if (script.IsPreLoadObject())
        {
            boss.SetAnimation(GlobalVariable.STR_ANI_EVENT1, false);
            boss.m_Skel.PauseAnimation();
            boss.Pose.Scale = boss.DefaultScale;
        }
    }

    public override void EnterRound()
    {
        Battle.EndBattle = false;
        BattleMapManager.Instance.EntryToBattleMap();
        if (m_BossObject.Alive()?.GetAI<BossAIBase>() is { } script)
            Mishap.Let(script, script.EnterRound);
        ObjectDirecting(true, Presented, false, IsAwake, false);
    }

    /// <summary>Who is about to end a round learns in time that what ails his heroes isn't over with it.</summary>
    public override Steps StartTurn_C(int turn)
    {
        const int Few = 2;
        List<BattleObject> units = TurnManager.Instance.TurnObjectList;
        if (m_CurrentRound < Rounds.Count && units.Count(unit => unit.IsMonster() && unit.IsAlive()) <= Few
            && units.Exists(unit => unit.IsPlayerside(false, true) && unit.StatusEffectMachine.HasStatusEffect()))
            Battle.Hud.TellOnce("BATTLE_AILS_ON");
        return base.StartTurn_C(turn);
    }

    /// <summary>With a limit of turns the heroes have lost once it has passed, and can't go on.</summary>
    public override bool CheckEndBattle()
    {
        TurnManager turns = TurnManager.Instance;
        int limit = GetTurnLimit();
        if (limit == 0 || turns.HasPlayer() && !turns.HasEnemy())
            return base.CheckEndBattle();
        if (turns.HasPlayer() && turns.AllTurnCount <= limit)
            return false;
        BattleMapManager.Instance.FailBattleMap(false);
        return true;
    }

    public override void EndRound()
    {
        Battle.GoOnAt(PlayManager.DEFAULT_SPEED);
        if (m_BossObject.Alive()?.GetAI<BossAIBase>() is { } script)
            Mishap.Let(script, script.EndRound);
        bool isLast = m_CurrentRound >= Rounds.Count;
        NoteRound(isLast);
        if (!isLast)
            m_CurrentRound++;
        Run(isLast ? EndBattle_C() : NextStep_C());
    }

    /// <summary>The party goes on as it is.</summary>
    Steps NextStep_C()
    {
        foreach (BattleObject unit in TurnManager.Instance.TurnObjectList)
            if (unit.IsAlive() && unit.IsPlayerside(false, true))
                Battle.CurrentPlayerInfoList.Find(player => player.IsOwner(unit))?.AddRemainPlayerInfo(unit, true, true, true);
        yield return Run(Battle.Hud.StartFadeInOut(this));
        EnterRound();
    }

    /// <summary>The battle is won.</summary>
    public Steps EndBattle_C()
    {
        Battle.GoOnAt(PlayManager.DEFAULT_SPEED);
        BattleCamera.GlideTo(Vector2.Zero, 0.6f);
        BattleCamera.Zoom(DungeonCamera.REWARD_ORTHO_SIZE, 0.6f);
        yield return Wait.Game(1);
        if (result is not null)
            yield break;
        result = Result();
        Battle.Hud.Tell(result);
    }
}
