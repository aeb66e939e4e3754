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
    readonly StandstillGuard guard = new();
    readonly SortedDictionary<eTURN_GROUP, List<BattleObject>> m_CurrentPhaseDic = [];
    readonly List<BattleObject> m_CurrentPhaseList = [];
    readonly List<BattleObject> m_ListWaitObj = [];
    readonly Dictionary<eTURN_GROUP, List<Pair<int, BattleSkillBase>>> m_SettingTurnSkillDic = [];
    Routine? m_SkillDirectingIter;
    BattleObject? m_SkillDirectingCaster;
    bool m_bWaitSkillDirecting;

    /// <summary>What leads to the next unit's turn. There is one way at a time, however many ask for it.</summary>
    Routine? way;

    /// <summary>Who acts now; nobody between two.</summary>
    public BattleObject? CurrentTurnObject { get; set; }
    public BattleObject? LastTurnObject { get; set; }

    /// <summary>A turn that was begun can be ended once.</summary>
    public bool PossibleEndTurn { get; set; }

    /// <summary>Turns of this round, and of the whole battle.</summary>
    public int CurrentTurnCount { get; private set; }
    public int AllTurnCount { get; set; }

    public List<BattleObject> TurnObjectList => roster.Units;
    public List<BattleObstacle> ObstacleList => roster.Obstacles;

    static PlayManager Battle => PlayManager.Instance;
    static BattleHud Hud => PlayManager.Instance.Hud;

    /// <summary>A round begins.</summary>
    public override void Init()
    {
        (CurrentTurnCount, CurrentTurnObject, LastTurnObject, PossibleEndTurn) = (0, null, null, false);
        (m_SkillDirectingIter, m_SkillDirectingCaster, m_bWaitSkillDirecting, way) = (null, null, false, null);
        roster.Units.Clear();
        roster.Obstacles.Clear();
        m_CurrentPhaseDic.Clear();
        m_CurrentPhaseList.Clear();
        m_ListWaitObj.Clear();
        m_SettingTurnSkillDic.Clear();
        StopAll();
    }

    /// <summary>The next one to act begins a new turn.</summary>
    public void InitTurnList() => m_CurrentPhaseDic.Clear();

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

    public void AddCurrentTurnObject(BattleObject? character, bool bCreate, bool bSort)
    {
        if (character != null)
            AddCurrentTurnObject(GetGroup(character), character, bCreate, bSort);
    }

    public void AddCurrentTurnObject(eTURN_GROUP group, BattleObject character, bool bCreate, bool bSort)
    {
        List<BattleObject>? phase = m_CurrentPhaseList;
        if (!Battle.IsPVPMode() && !m_CurrentPhaseDic.TryGetValue(group, out phase))
        {
            if (!bCreate)
                return;
            m_CurrentPhaseDic.Add(group, phase = []);
        }
        if (phase!.Contains(character))
            return;
        phase.Add(character);
        if (bSort)
            BySpeed(phase, CurrentTurnCount);
    }

    public bool RemoveCurrentTurnObject(BattleObject? character) =>
        character != null && (Battle.IsPVPMode() ? m_CurrentPhaseList.Remove(character)
            : m_CurrentPhaseDic.TryGetValue(GetGroup(character), out List<BattleObject>? phase) && phase.Remove(character));

    static void BySpeed(List<BattleObject> list, int turn) => list.StableSort(new Sort.SpeedByTurn(turn, false));

    public static eTURN_GROUP GetGroup(BattleObject obj) =>
        obj.Group != BattleObject.PLAYER_GROUP ? eTURN_GROUP.eMONSTER : obj.Summon || obj.IsNPC() ? eTURN_GROUP.eNPC : eTURN_GROUP.ePLAYER;

    /// <summary>Those who are still to act, the next one first.</summary>
    public List<BattleObject> CurrentPhaseList(int turn)
    {
        List<BattleObject> all = [];
        foreach (List<BattleObject> phase in Battle.IsPVPMode() ? [m_CurrentPhaseList] : (IEnumerable<List<BattleObject>>)m_CurrentPhaseDic.Values)
        {
            List<BattleObject> sorted = [.. phase];
            BySpeed(sorted, turn);
            all.AddRange(sorted);
        }
        return all;
    }

    public void RefreshCurrentTurnList() => Hud.RefreshOrder();

    public void AddObstacle(BattleObstacle obstacle)
    {
        if (!roster.Obstacles.Contains(obstacle))
            roster.Obstacles.Add(obstacle);
    }

    public void RemoveObstacle(BattleObstacle obstacle) => roster.Obstacles.Remove(obstacle);

    protected override void EachFrame()
    {
        if (way is { IsOver: true })
            GoOn(false); // a mistake has ended it before it led to anybody
        guard.Watch(World.Clock.Delta);
    }

    /// <summary>Lets the next one act, whatever it was that held up the battle.</summary>
    internal void BreakStandstill()
    {
        way?.Stop();
        m_SkillDirectingIter?.Stop();
        (m_SkillDirectingIter, m_SkillDirectingCaster, m_bWaitSkillDirecting) = (null, null, false);
        m_ListWaitObj.Clear();
        PossibleEndTurn = false;
        GoOn(false);
    }

    /// <summary>What the next unit waits for, in words for the log.</summary>
    internal string WaitsFor()
    {
        List<string> causes = [.. m_ListWaitObj.Select(unit => unit == null ? "somebody who is gone" : $"{unit.CharacterID} in {unit.CurrentStateType}")];
        if (m_SkillDirectingIter is not null)
            causes.Add($"a skill of {(m_SkillDirectingCaster == null ? 0 : m_SkillDirectingCaster.CharacterID)}");
        if (CurrentTurnObject != null)
            causes.Add($"the turn of {CurrentTurnObject.CharacterID} in {CurrentTurnObject.CurrentStateType}");
        return causes.Count == 0 ? "nothing" : string.Join(", ", causes);
    }

    // ---- who has to be waited for

    /// <summary>Nobody acts before it is taken off again.</summary>
    public void AddWaitObject(BattleObject obj)
    {
        if (!m_ListWaitObj.Contains(obj))
            m_ListWaitObj.Add(obj);
    }

    public void RemoveWaitObject(BattleObject obj) => m_ListWaitObj.Remove(obj);

    public bool HasWaitObject(BattleObject obj) => m_ListWaitObj.Contains(obj);

    public bool HasWaitObject() => m_ListWaitObj.Count > 0;

    // ---- skills that act when their side's phase begins

    public void AddSettingTurnSkill(BattleObject? caster, int duration, BattleSkillBase skill)
    {
        if (caster == null)
            return;
        if (!m_SettingTurnSkillDic.TryGetValue(GetGroup(caster), out List<Pair<int, BattleSkillBase>>? list))
            m_SettingTurnSkillDic.Add(GetGroup(caster), list = []);
        list.Add(new(duration, skill));
    }

    public bool HasSettingTurnSkill(BattleObject? caster, BattleSkillBase skill) =>
        caster != null && m_SettingTurnSkillDic.TryGetValue(GetGroup(caster), out List<Pair<int, BattleSkillBase>>? list) && list.Exists(entry => entry.Value == skill);

    public void RemoveSettingTurnSkill(BattleObject? caster, BattleSkillBase skill)
    {
        if (caster != null && m_SettingTurnSkillDic.TryGetValue(GetGroup(caster), out List<Pair<int, BattleSkillBase>>? list))
            list.RemoveAll(entry => entry.Value == skill);
    }

    /// <summary>Plays those of a side; with an owner only his, and only when they can act. What one does may end others, and their owners.</summary>
    Steps PlaySettingTurnSkills(eTURN_GROUP group, BattleObject? onlyOf)
    {
        if (!m_SettingTurnSkillDic.TryGetValue(group, out List<Pair<int, BattleSkillBase>>? list))
            yield break;
        foreach (Pair<int, BattleSkillBase> entry in list.ToArray())
        {
            BattleSkillBase skill = entry.Value;
            if (!list.Contains(entry) || !skill.Owner.IsAlive() || onlyOf != null && (skill.Owner != onlyOf || !skill.IsUsableSettingTurnSkill()))
                continue;
            if (--entry.Key <= 0)
                list.Remove(entry);
            if (!skill.IsUsableSettingTurnSkill())
                continue;
            UIManager.Instance.OnSkillBG(BattleSkillBase.DEFALUT_SKILL_BG_COLOR, eEASE.eEASE_SINE, eEASE_SETUP.eEASE_SETUP_LINEAR, 0.5f);
            yield return Wait.Game(0.5f);
            Hud.StartSkillTitleAni(skill.Info.Name);
            yield return Run(skill.SettingTurnSkill_C());
            yield return Wait.Game(0.5f);
            UIManager.Instance.OffSkillBG();
        }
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

        m_CurrentPhaseDic.Clear();
        m_CurrentPhaseList.Clear();
        if (Battle.IsPVPMode())
            yield return Run(Hud.PhaseAnimation_C(CurrentTurnCount));
        foreach (BattleObject unit in roster.Units)
            AddCurrentTurnObject(unit, true, false);
        BySpeed(m_CurrentPhaseList, CurrentTurnCount);
        foreach (List<BattleObject> phase in m_CurrentPhaseDic.Values)
            BySpeed(phase, CurrentTurnCount);

        yield return Run(SpringTraps());
        yield return Run(RemoveExpired());

        Hud.SettingOrder();
        BattleCamera.Zoom(DungeonCamera.DEFAULT_ORTHO_SIZE, 0.1f);
        yield return Wait.Game(0.3f);
        Battle.UpdateSituation(eSITUATION.eSETTING_PHASE, null, null);
        GoOn(true);
    }

    /// <summary>Traps that are ready and have somebody before them, and portals that are ready.</summary>
    Steps SpringTraps()
    {
        List<(BattleObstacle Trap, BattleSkillBase Skill, List<BattleTile> Area)> sprung = [];
        foreach (BattleObstacle trap in roster.Obstacles.ToArray())
        {
            trap.SettingPhase();
            if (trap.ObjectType is not (eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_WALL_TRAP or eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_SUMMONING_PORTAL) || trap.GetWallTrapSkill() is not { } skill)
                continue;
            skill.CooldownTime--;
            if (!skill.CheckCoolDown())
                continue;
            List<BattleTile> area = skill.GetSkillArea(trap.CurrentTile, 0);
            if (trap.ObjectType == eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_SUMMONING_PORTAL || skill.CheckArea(area) && GetEnemyList(area, trap, true, true).Count > 0)
                sprung.Add((trap, skill, area));
        }
        if (sprung.Count == 0)
            yield break;
        BattleCamera.GlideTo(Vector2.Zero, 0.2f);
        yield return Wait.Game(0.5f);
        BattleCamera.Zoom(DungeonCamera.SKILL_MAX_ORTHO_SIZE, 0.1f);
        foreach ((BattleObstacle trap, _, List<BattleTile> area) in sprung)
            BattleMapManager.Instance.OnEmphasizeTilesAnimation(trap.CurrentTile!, area, "tile_red", false);
        yield return Wait.Game(0.5f);
        foreach ((_, BattleSkillBase skill, List<BattleTile> area) in sprung)
            skill.StartTrapSkill(area);
        yield return Wait.Game(1);
        BattleCamera.Zoom(DungeonCamera.DEFAULT_ORTHO_SIZE, 0.1f);
        yield return Wait.Game(0.3f);
        BattleMapManager.Instance.OffEmphasizeTiles();
    }

    /// <summary>Walls and the like that stand for some turns only.</summary>
    Steps RemoveExpired()
    {
        List<BattleObstacle> falling = [];
        foreach (BattleObstacle obstacle in roster.Obstacles.ToArray())
        {
            if (!obstacle.Turn || --obstacle.TurnCount > 0)
                continue;
            if (obstacle.SetAnimation(GlobalVariable.STR_ANI_DEAD1, false))
                falling.Add(obstacle);
            else
                obstacle.ReturnObject();
        }
        while (falling.Count > 0)
        {
            foreach (BattleObstacle obstacle in falling.ToArray())
                if (obstacle == null || !obstacle.IsAlive() || obstacle.m_Skel.IsCompleteAnimation())
                {
                    falling.Remove(obstacle!);
                    if (obstacle != null && obstacle.IsAlive())
                        obstacle.ReturnObject();
                }
            if (falling.Count > 0)
                yield return Wait.Frame;
        }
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
        UIManager.Instance.OffSkillBG();
        if ((object?)CurrentTurnObject != null)
        {
            RemoveCurrentTurnObject(CurrentTurnObject);
            CurrentTurnObject = null;
            Hud.RefreshOrder();
        }
        bool newGroup = bEndGroup;
        if (Battle.IsPVPMode())
        {
            if (m_CurrentPhaseList.Count == 0)
            {
                SettingPhase();
                return;
            }
            newGroup = false;
            SetAllTurnObjectsGrayScale(false);
        }
        else
        {
            bool passedOne = DropIdleGroups();
            newGroup |= passedOne;
            if (newGroup || m_CurrentPhaseDic.Count == 0)
                SetAllTurnObjectsGrayScale(false);
            if (m_CurrentPhaseDic.Count == 0)
            {
                SettingPhase();
                return;
            }
        }
        Go(ExecuteTurnObject_C(newGroup));
    }

    /// <summary>Leaves the side that acts in front; true when another one was before it. Monsters that have seen nobody yet don't act.</summary>
    bool DropIdleGroups()
    {
        bool dropped = false;
        while (m_CurrentPhaseDic.Count > 0)
        {
            (eTURN_GROUP group, List<BattleObject> phase) = m_CurrentPhaseDic.First();
            while (group == eTURN_GROUP.eMONSTER && phase.Count > 0 && phase[0] is BattleCharacter { AIMachine.IsSearching: true })
                phase.RemoveAt(0);
            if (phase.Count > 0)
                return dropped;
            m_CurrentPhaseDic.Remove(group);
            dropped = true;
        }
        return dropped;
    }

    /// <summary>Whom the acting order shows first: speeds may have changed since the turn began.</summary>
    BattleObject Fastest(List<BattleObject> phase)
    {
        BySpeed(phase, CurrentTurnCount);
        return phase.Find(unit => unit is not BattleCharacter { AIMachine.IsSearching: true }).Alive() ?? phase[0];
    }

    Steps ExecuteTurnObject_C(bool bEndGroup)
    {
        List<BattleObject> phase;
        if (Battle.IsPVPMode())
        {
            Battle.Fallen.SettingPhaseDeadInfo(eTURN_GROUP.ePLAYER);
            Battle.Fallen.SettingPhaseDeadInfo(eTURN_GROUP.eMONSTER);
            phase = m_CurrentPhaseList;
            CurrentTurnObject = LastTurnObject = Fastest(phase);
            yield return Run(PlaySettingTurnSkills(GetGroup(CurrentTurnObject), CurrentTurnObject));
        }
        else
        {
            eTURN_GROUP group;
            (group, phase) = m_CurrentPhaseDic.First();
            if (bEndGroup)
            {
                BattleCamera.HoldStill();
                yield return Run(Hud.PhaseAnimation_C(group));
                Battle.Fallen.SettingPhaseDeadInfo(group);
                yield return Run(PlaySettingTurnSkills(group, null));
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
            if (phase.Count == 0)
            {
                GoOn(false);
                yield break;
            }
            CurrentTurnObject = LastTurnObject = Fastest(phase);
        }
        Hud.RefreshOrder();
        BattleObject next = CurrentTurnObject!;
        BattleCamera.GlideTo(next, 0.1f);
        BattleCamera.Zoom(DungeonCamera.DEFAULT_ORTHO_SIZE, 0.1f);
        yield return Wait.Game(0.15f);
        if (next == null || !next.IsAlive())
        {
            GoOn(false);
            yield break;
        }
        way = null;
        PossibleEndTurn = true;
        next.StartTurn();
        PlayManager.SetInBattleTimeScale(
            Battle.IsBattleMode(BattleModeBase.eMODE.eTUTORIAL) ? PlayManager.TUTORIAL_SPEED : Battle.DoubleSpeed ? PlayManager.DOUBLE_SPEED : PlayManager.DEFAULT_SPEED);
    }

    // ---- waits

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
        yield return Run(Revive_C());
        GoOn(false);
    }

    /// <summary>Nobody rises before he has been seen to fall: only then he is among the dead.</summary>
    Steps Revive_C()
    {
        while (HasWaitObject())
            yield return Wait.Frame;
        Battle.Fallen.ApplyReserveResurrectionInfos(true);
        yield return Wait.Game(1);
    }

    /// <summary>The acting unit goes on with what it was about to do.</summary>
    public void WaitRevive(BattleObject owner, StateBase state)
    {
        Run(Wait_C());

        Steps Wait_C()
        {
            yield return Run(Revive_C());
            owner.StateMachine.GoOn(state);
        }
    }

    public void WaitBossDead() => Go(WaitBossDead_C());

    Steps WaitBossDead_C()
    {
        yield return Run(Battle.ApplyReserveBossDeadAnimation());
        GoOn(false);
    }

    public void WaitBossDead(BattleObject owner, StateBase state)
    {
        Run(Wait_C());

        Steps Wait_C()
        {
            bool bar = Hud.IsBottomBarActive;
            if (bar)
                Hud.SetActiveBottomBar(false);
            BattleCamera.HoldStill();
            yield return Run(Battle.ApplyReserveBossDeadAnimation());
            if (Battle.CheckEndBattle())
            {
                owner.EndTurn(true);
                yield break;
            }
            BattleObject.SetActiveSelectMark(true, owner);
            owner.StateMachine.GoOn(state);
            if (!bar || owner is not BattleCharacter character)
                yield break;
            if (character.IsControllable())
                Hud.SettingBehaviorBar(character, false);
            BattleCamera.GlideTo(owner, 0.2f);
        }
    }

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
        BattleCamera.Zoom(DungeonCamera.DEFAULT_ORTHO_SIZE, 0.2f);
        BattleCamera.GlideTo(caster, 0.2f);
        if (caster is BattleCharacter character && caster.IsControllable())
            Hud.SettingBehaviorBar(character, false);
        caster.ChangeState(StateBase.eSTATE.eTURN);
        if (caster.IsPlayerside(true, true) && caster.m_Skel.CurrentAniName != caster.DefaultIdleAniName)
            caster.SetAnimation(caster.DefaultIdleAniName, true);
    }

    public bool IsPlayingSkillDirecting() => m_SkillDirectingCaster != null;

    public bool IsSkillDirectingCaster(BattleObject obj) => m_SkillDirectingCaster != null && m_SkillDirectingCaster == obj;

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
