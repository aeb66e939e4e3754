namespace Cairnwake.Game;

/// <summary>
/// Runs the turns of a battle. In each turn the heroes act, then those who fight along, then the monsters, the fastest of
/// each first; between two players everybody by speed alone. Nobody begins before all that is still to be seen has ended:
/// a death, a push, a skill, a revival. Everything here runs on this object, so that one call stops it all.
/// </summary>
public sealed class TurnManager : MonoSingleton<TurnManager>
{
    /// <summary>The sides, in the order in which they act.</summary>
    public enum eTURN_GROUP { ePLAYER, eNPC, eMONSTER }

    readonly Roster roster = new();
    readonly ActingOrder order = new();
    readonly LaterSkills later = new();
    readonly StandstillGuard guard = new();
    readonly Waits waits;
    Routine? m_SkillDirectingIter;
    BattleObject? m_SkillDirectingCaster;
    bool m_bWaitSkillDirecting;

    /// <summary>A turn has begun and nobody has acted in it, however long the first one has to wait for those who fell as it began.</summary>
    bool begins;

    /// <summary>What leads to the next unit's turn. There is one way at a time, however many ask for it.</summary>
    Routine? way;

    /// <summary>Who acts now; nobody between two.</summary>
    public BattleObject? CurrentTurnObject { get; set; }
    public BattleObject? LastTurnObject { get; set; }

    /// <summary>A turn that was begun can be ended once.</summary>
    public bool PossibleEndTurn { get; set; }

    /// <summary>The last turn was a hero's, and over because nothing was left to do.</summary>
    public bool EndedByItself { get; set; }

    /// <summary>Turns of this round, and of the whole battle.</summary>
    public int CurrentTurnCount { get; private set; }
    public int AllTurnCount { get; set; }

    public List<BattleObject> TurnObjectList => roster.Units;
    public List<BattleObstacle> ObstacleList => roster.Obstacles;

    public TurnManager() => waits = new(this);

    static PlayManager Battle => PlayManager.Instance;
    static BattleHud Hud => PlayManager.Instance.Hud;

    /// <summary>A round begins.</summary>
    public override void Init()
    {
        (CurrentTurnCount, CurrentTurnObject, LastTurnObject, PossibleEndTurn) = (0, null, null, false);
        (m_SkillDirectingIter, m_SkillDirectingCaster, m_bWaitSkillDirecting, way, begins) = (null, null, false, null, false);
        roster.Units.Clear();
        roster.Obstacles.Clear();
        order.Clear();
        later.Clear();
        waits.Clear();
        StopAll();
    }

    /// <summary>The next one to act begins a new turn.</summary>
    public void InitTurnList() => order.Clear();

    // ---- who takes part

    /// <summary>Whoever comes while a hero acts still acts in this turn; while a monster does, in the next.</summary>
    public void AddObject(BattleObject character)
    {
        if (roster.Units.Contains(character))
            return;
        roster.Units.Add(character);
        if (Battle.IsPVPMode())
            AddCurrentTurnObject(character, true, true);
        else if (CurrentTurnObject == null)
            AddCurrentTurnObject(character, false, true);
        else if (GetGroup(CurrentTurnObject) != eTURN_GROUP.eMONSTER
            && (GetGroup(character) == eTURN_GROUP.eMONSTER || GetGroup(character) == eTURN_GROUP.eNPC && GetGroup(CurrentTurnObject) == eTURN_GROUP.ePLAYER))
            AddCurrentTurnObject(character, true, true);
    }

    /// <summary>Whoever leaves alive in his own turn hands it on; a death does that itself, once it has been seen.</summary>
    public void RemoveObject(BattleObject character)
    {
        roster.Units.Remove(character);
        RemoveCurrentTurnObject(character);
        if (character != CurrentTurnObject || !PossibleEndTurn || character.CurrentStateType == StateBase.eSTATE.eDEAD)
            return;
        PossibleEndTurn = false;
        Run(HandOn());

        Steps HandOn()
        {
            yield return Wait.Frame; // until all of it has left
            ExecuteTurnObject(false);
        }
    }

    /// <summary>Lets somebody act in this turn; without the first switch only if his side is still to act.</summary>
    public void AddCurrentTurnObject(BattleObject? character, bool bCreate, bool bSort)
    {
        if (character != null)
            order.Add(character, bCreate, bSort ? CurrentTurnCount : null);
    }

    public bool RemoveCurrentTurnObject(BattleObject? character) => character != null && order.Remove(character);

    public static eTURN_GROUP GetGroup(BattleObject obj) =>
        obj.Group != BattleObject.PLAYER_GROUP ? eTURN_GROUP.eMONSTER : obj.Summon || obj.IsNPC() ? eTURN_GROUP.eNPC : eTURN_GROUP.ePLAYER;

    /// <summary>Those who are still to act, the next one first.</summary>
    public List<BattleObject> CurrentPhaseList(int turn) => order.All(turn);

    public void RefreshCurrentTurnList() => Hud.RefreshOrder();

    public void AddObstacle(BattleObstacle obstacle)
    {
        if (!roster.Obstacles.Contains(obstacle))
            roster.Obstacles.Add(obstacle);
    }

    public void RemoveObstacle(BattleObstacle obstacle) => roster.Obstacles.Remove(obstacle);

    // ---- who has to be waited for

    /// <summary>Nobody acts before it is taken off again.</summary>
    public void AddWaitObject(BattleObject obj) => waits.Add(obj);

    public void RemoveWaitObject(BattleObject obj) => waits.Remove(obj);

    public bool HasWaitObject(BattleObject obj) => waits.Has(obj);

    public bool HasWaitObject() => waits.Any;

    // ---- skills that act when their side's phase begins

    public void AddSettingTurnSkill(BattleObject? caster, int duration, BattleSkillBase skill)
    {
        if (caster != null)
            later.Add(caster, duration, skill);
    }

    public bool HasSettingTurnSkill(BattleObject? caster, BattleSkillBase skill) => caster != null && later.Has(caster, skill);

    public void RemoveSettingTurnSkill(BattleObject? caster, BattleSkillBase skill)
    {
        if (caster != null)
            later.Remove(caster, skill);
    }

    // ---- a new turn

    public void SettingPhase() => Go(SettingPhase_C());

    Steps SettingPhase_C()
    {
        BattleModeBase mode = Battle.CurrentBattleMode!;
        AllTurnCount++;
        CurrentTurnCount++;
        Hud.SetTurn(AllTurnCount, mode.GetTurnLimit());
        HistoryManager.Instance.SettingTurn(AllTurnCount);
        if (CurrentTurnCount == 1)
            HistoryManager.Instance.AddAppearHistory();
        if (mode.EndsBetweenTurns && Battle.CheckEndBattle())
            yield break;
        yield return Run(mode.StartTurn_C(AllTurnCount));

        order.Clear();
        if (Battle.IsPVPMode())
            yield return Run(Hud.PhaseAnimation_C(CurrentTurnCount));
        foreach (BattleObject unit in roster.Units)
            AddCurrentTurnObject(unit, true, false);
        order.Rank(CurrentTurnCount);

        yield return Run(LyingThings.Spring_C(roster));
        yield return Run(LyingThings.Expire_C(roster));

        Hud.SettingOrder();
        if (order.Next(CurrentTurnCount).Alive() is { } first)
            BattleCamera.ShowTurn(first, 0.3f); // already while the banner of his side comes, and what his side begins with
        else
            BattleCamera.ZoomBack(0.1f);
        yield return Wait.Game(0.3f);
        Battle.UpdateSituation(eSITUATION.eSETTING_PHASE, null, null);
        GoOn(true);
    }

    // ---- the next one

    void Go(Steps steps)
    {
        way = null;
        Routine begun = Run(steps);
        if (!begun.IsOver)
            way = begun;
    }

    /// <summary>The end of one piece of the way.</summary>
    void GoOn(bool bEndGroup)
    {
        way = null;
        ExecuteTurnObject(bEndGroup);
    }

    /// <summary>Goes on with the first thing that is due: revivals, a boss's death, the end, a skill, a wait, the next unit.</summary>
    public void ExecuteTurnObject(bool bEndGroup)
    {
        begins |= bEndGroup;
        if (way is { IsOver: false })
            return;
        if (Battle.HasReserveResurrectionInfo())
        {
            Go(WaitRevive_C());
            return;
        }
        if (Battle.HasReserveBossDeadInfo())
        {
            Go(WaitBossDead_C());
            return;
        }
        if (Battle.EndBattle || Battle.CheckEndBattle())
            return;
        if (m_SkillDirectingIter is not null)
        {
            m_bWaitSkillDirecting = true;
            return;
        }
        if (HasWaitObject())
        {
            Go(WaitExecuteTurnObject_C());
            return;
        }
        Hud.Lighten();
        if ((object?)CurrentTurnObject != null)
        {
            RemoveCurrentTurnObject(CurrentTurnObject);
            CurrentTurnObject = null;
            Hud.RefreshOrder();
        }
        bool isMatch = Battle.IsPVPMode(), isNewSide = order.DropIdle() | begins;
        begins = false;
        if (isMatch || isNewSide || order.IsEmpty)
        {
            SetAllTurnObjectsGrayScale(false);
            Battle.GoOnAtPace();
        }
        if (order.IsEmpty)
            SettingPhase();
        else
            Go(ExecuteTurnObject_C(isNewSide));
    }

    Steps ExecuteTurnObject_C(bool bEndGroup)
    {
        if (Battle.IsPVPMode())
        {
            Battle.Fallen.SettingPhaseDeadInfo(eTURN_GROUP.ePLAYER);
            Battle.Fallen.SettingPhaseDeadInfo(eTURN_GROUP.eMONSTER);
            CurrentTurnObject = LastTurnObject = order.Next(CurrentTurnCount);
            yield return Run(later.Play_C(GetGroup(CurrentTurnObject!), CurrentTurnObject));
            while (HasWaitObject())
                yield return Wait.Frame;
        }
        else
        {
            eTURN_GROUP group = order.Side;
            if (bEndGroup)
            {
                BattleCamera.HoldStill();
                yield return Run(Hud.PhaseAnimation_C(group));
                Battle.Fallen.SettingPhaseDeadInfo(group);
                yield return Run(later.Play_C(group, null));
                while (HasWaitObject()) // whom these skills have felled
                    yield return Wait.Frame;
            }
            else
            {
                yield return Wait.Game(0.5f);
            }
            if (Battle.HasReserveBossDeadInfo())
            {
                yield return Wait.Game(0.5f);
                yield return Run(Battle.ApplyReserveBossDeadAnimation());
            }
            if (Battle.CheckEndBattle())
                yield break;
            // Those who were to act may all have died by what their own side's skills did.
            if (order.Next(CurrentTurnCount).Alive() is not { } first)
            {
                GoOn(false);
                yield break;
            }
            CurrentTurnObject = LastTurnObject = first;
        }
        Hud.RefreshOrder();
        BattleObject next = CurrentTurnObject!;
        BattleCamera.ShowTurn(next, 0.1f);
        yield return Wait.Game(0.15f);
        if (next == null || !next.IsAlive())
        {
            GoOn(false);
            yield break;
        }
        way = null;
        PossibleEndTurn = true;
        Battle.GoOnAtPace();
        next.StartTurn();
    }

    // ---- what is due before the next one: see Waits for what the acting unit waits for

    Steps WaitExecuteTurnObject_C()
    {
        while (HasWaitObject())
            yield return Wait.Frame;
        GoOn(false);
    }

    public void WaitRevive() => Go(WaitRevive_C());

    Steps WaitRevive_C()
    {
        yield return Wait.Game(1);
        yield return Run(waits.Revive_C());
        GoOn(false);
    }

    public void WaitBossDead() => Go(WaitBossDead_C());

    Steps WaitBossDead_C()
    {
        yield return Run(Battle.ApplyReserveBossDeadAnimation());
        GoOn(false);
    }

    public void WaitRevive(BattleObject owner, StateBase state) => Run(waits.Revive_C(owner, state));

    public void WaitBossDead(BattleObject owner, StateBase state) => Run(waits.BossDead_C(owner, state));

    // ---- a skill is used

    /// <summary>Runs the use of a skill; then its caster's turn goes on, or the next one's begins.</summary>
    public void UseSkillDirecting(BattleObject caster, Steps use)
    {
        m_SkillDirectingCaster = caster;
        m_SkillDirectingIter = null;
        Routine directing = Run(UseSkillDirecting_C(caster, use));
        if (!directing.IsOver)
            m_SkillDirectingIter = directing;
    }

    Steps UseSkillDirecting_C(BattleObject caster, Steps use)
    {
        int life = caster.ObjectCreateNum;
        yield return Run(use);
        BattleMapManager.Instance.OffEmphasizeTiles();
        Battle.UpdateTutorialSituation(eTUTORIAL_SITUATION.eEND_SKILL, null);
        (m_SkillDirectingCaster, m_SkillDirectingIter) = (null, null);
        if (Battle.CheckEndBattle())
        {
            caster.EndTurn(true);
        }
        else if (m_bWaitSkillDirecting)
        {
            m_bWaitSkillDirecting = false;
            ExecuteTurnObject(false);
        }
        else if (caster != null && caster.ObjectCreateNum == life && caster.IsAlive())
        {
            Resume(caster);
        }
        else
        {
            ExecuteTurnObject(false);
        }
    }

    void Resume(BattleObject caster)
    {
        BattleObject.SetActiveSelectMark(true, caster);
        BattleCamera.ShowTurn(caster, 0.2f);
        if (caster is BattleCharacter character && caster.IsControllable())
            Hud.SettingBehaviorBar(character, false);
        caster.ChangeState(StateBase.eSTATE.eTURN);
        if (caster.IsPlayerside(true, true) && caster.m_Skel.CurrentAniName != caster.DefaultIdleAniName)
            caster.SetAnimation(caster.DefaultIdleAniName, true);
    }

    public bool IsPlayingSkillDirecting() => m_SkillDirectingCaster != null;

    public bool IsSkillDirectingCaster(BattleObject obj) => m_SkillDirectingCaster != null && m_SkillDirectingCaster == obj;

    // ---- when it gets stuck

    protected override void EachFrame()
    {
        if (way is { IsOver: true }) // a mistake has ended it before it led to anybody
            GoOn(false);
        guard.Watch(World.Clock.Delta);
    }

    /// <summary>Lets the next one act, whatever it was that held up the battle.</summary>
    internal void BreakStandstill()
    {
        way?.Stop();
        m_SkillDirectingIter?.Stop();
        (m_SkillDirectingIter, m_SkillDirectingCaster, m_bWaitSkillDirecting) = (null, null, false);
        waits.Clear();
        PossibleEndTurn = false;
        GoOn(false);
    }

    /// <summary>What the next unit waits for, in words for the log.</summary>
    internal string WaitsFor()
    {
        List<string> causes = [.. waits.Names];
        if (m_SkillDirectingIter is not null)
            causes.Add($"a skill of {(m_SkillDirectingCaster == null ? 0 : m_SkillDirectingCaster.CharacterID)}");
        if (CurrentTurnObject != null)
            causes.Add($"the turn of {CurrentTurnObject.CharacterID} in {CurrentTurnObject.CurrentStateType}");
        return causes.Count == 0 ? "nothing" : string.Join(", ", causes);
    }

    // ---- looks

    public void SetAllTurnObjectsGrayScale(bool bGray)
    {
        foreach (BattleObject unit in roster.Units)
            if (unit != null)
                unit.SetGrayScale(bGray);
    }

    // ---- questions about who is there

    public bool HasPlayer() => roster.HasPlayer();

    public bool HasEnemy() => roster.HasEnemy();

    public List<BattleObstacle> GetObstacleList() => [.. roster.Obstacles.Where(obstacle => obstacle != null).Distinct()];

    public List<BattleObject> GetAllTurnObjectList() => roster.Fastest(CurrentTurnCount);

    public List<BattleObject> GetTurnObjectList(int turn) => roster.Fastest(turn);

    public List<BattleObject> GetOursideList(BattleObject target, bool bIncludeTarget) => roster.GetOursideList(target, bIncludeTarget);

    public List<BattleObject> GetOursideList(List<BattleTile> area, BattleObject target, bool bIncludeTarget) => roster.GetOursideList(area, target, bIncludeTarget);

    public List<BattleObject> GetOursideListMonsterDist(BattleObject target, bool bNearby) => roster.GetOursideListMonsterDist(target, bNearby);

    public List<BattleObject> GetGetOursideListNearbyMonster(BattleObject target, bool bAsc) => Ranked(roster.GetOursideListMonsterDist(target, true), bAsc);

    public List<BattleObject> GetGetOursideListDistantMonster(BattleObject target, bool bAsc) => Ranked(roster.GetOursideListMonsterDist(target, false), bAsc);

    static List<BattleObject> Ranked(List<BattleObject> list, bool bAsc)
    {
        list.StableSort(new Sort.BattleObjectByTempCompareValue(bAsc));
        return list;
    }

    public List<BattleObject> GetEnemyList(BattleObject target, bool bIncludeObstacle, bool bIncludeTreasureGoblin) =>
        roster.GetEnemyList(BattleMapManager.Instance.GetBattleTileList(), target, bIncludeObstacle, bIncludeTreasureGoblin);

    public List<BattleObject> GetEnemyList(List<BattleTile> area, BattleObject target, bool bIncludeObstacle, bool bIncludeTreasureGoblin) =>
        roster.GetEnemyList(area, target, bIncludeObstacle, bIncludeTreasureGoblin);

    public List<BattleObject> GetPlayerAdvList() => roster.GetPlayerAdvList();

    /// <summary>Whether the player acts.</summary>
    public bool IsMyTurn() => CurrentTurnObject != null && CurrentTurnObject.IsPlayerside(true, true) && CurrentTurnObject.CurrentStateType != StateBase.eSTATE.eIDLE;
}
