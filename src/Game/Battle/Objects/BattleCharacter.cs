/*
 * Takes a fighter through a battle, from its setup through its turns and the path it draws until
 * it leaves. SettingObject in the base class calls SettingObjectDetail, which resets the machines,
 * chooses where the skills come from and enters the fighter in the turns. StartTurn runs
 * StartTurn_C, where ailments and ground act first; unless they cost the fighter its life or its
 * turn, the eTURN state follows. The path methods share MovePath and LastSelectedTile, which
 * change together: the latter is the path's end, or CurrentTile while the path is empty.
 */
namespace Cairnwake.Game;

/// <summary>Whoever acts in a battle: heroes, monsters, those who were called. When no player commands it, its AI does.</summary>
public class BattleCharacter : BattleObject
{
    /// <summary>Decides for it while nobody plays it.</summary>
    public AIMachine AIMachine { get; } = new();

    /// <summary>What its walk strikes with.</summary>
    public BattleAttribute.eTYPE AttackAttr { get; private set; }

    protected override void Init()
    {
        // The base creates StateMachine, so it has to run before a state can be added.
        base.Init();
        ObjectType = eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_CHARACTER;
        foreach (StateBase state in (StateBase[])
            [new StateIdle(this), new StateTurn(this), new StateMove(this), new StateSkill(this), new StateDead(this), new StateDetail(this), new StateLeaderSkill(this), new StateWait(this)])
            StateMachine.AddState(state);
    }

    protected override bool SettingObjectDetail(
        eBATTLE_OBJECT_TYPE objType, int id, BattleStatus status, BattleTile? tile, int group, bool bPlayable, bool bSummon, SettingArgs? args)
    {
        PlayManager battle = PlayManager.Instance;
        (Playable, Summon) = (bPlayable, bSummon);
        (Job, AttackAttr) = (CharacterInfo?.JobID ?? 0, CharacterInfo?.MoveAttrType ?? 0);
        // The object is made once and set up for each battle, so its machines start afresh here;
        // the states added in Init are not added again.
        StateMachine.Init();
        BuffMachine.Init();
        StatusEffectMachine.Release();
        AIMachine.Init((battle.IsPVPMode() ? CharacterInfo?.AIArenaType : CharacterInfo?.AIType) ?? 0, this);
        // Has to be set before Dress, because GetSkinName may take the figure from it.
        // SettingObject has just cleared it.
        SummonAdvInfo = args?.Likeness;
        Dress();

        // The first case that fits decides: an opponent comes before a likeness, and a likeness
        // before the group. An opponent whom PVPManager doesn't find by his status gets no skills
        // here.
        if (args is { IsOpponent: true })
        {
            if (PVPManager.Instance.GetCharacter(status) is { } opponent)
                SettingBattleSkillAndItem(opponent.AdvInfo, opponent.SkillOrder);
        }
        else if (SummonAdvInfo is { } likeness)
        {
            SettingBattleSkillAndItem(likeness, null);
        }
        else if (group == PLAYER_GROUP)
        {
            Status.UpdateStatus(bSummon && !IsNPC());
            if (bSummon)
                SettingBattleSkill();
            else if (battle.CurrentPlayerInfoList.Find(player => player.Status == status) is { AdvInfo: { } hero } own)
                SettingBattleSkillAndItem(hero, own.SkillOrder);
        }
        else
        {
            Status.UpdateStatus(true);
            SettingBattleSkill();
        }

        // Only for somebody who joins once the turn count has risen above zero.
        if (TurnManager.Instance.CurrentTurnCount > 0)
            ApplyAuraEffect();
        battle.AddBattleObject(this);
        TurnManager.Instance.AddObject(this);
        StartState(StateBase.eSTATE.eIDLE);
        SetChampion(false);
        Marks.SetActiveShadow(true);
        return true;
    }

    /// <summary>Its figure, and the bar over its head. A figure that is missing leaves it unseen; it fights all the same.</summary>
    private protected void Dress()
    {
        m_Skel.Init(CustomAssetBundleManager.Instance.GetData<FigureData>("Character", GetSkinName()), true, false);
        Object.SetLayerOfAll((int)eOBJECT_LAYER.eDUNGEON_CAM);
        // The kind of monster can be asked here because SettingObject has already set the group
        // and the row. A bar that is still there is kept.
        if (Marks.Bar is null && !CheckMonsterType(eBATTLE_MONSTER_TYPE.eGR_BOSS))
            Marks.Bar = PlayManager.Instance.Hud.CreateCharSimpleInfo(this);
        Object.Parent = HierarchyManager.Instance.GetHierarchy("Characters");
        EnableSimpleInfo = Marks.DefaultSimpleInfo = Playable;
    }

    public override string GetSkinName() => Kit.Hero()?.GetSkeletonResName() ?? SummonAdvInfo?.GetSkeletonResName() ?? base.GetSkinName();

    public override int GetJob() => Job;

    public override BattleAttribute.eTYPE GetAttackAttr() => AttackAttr;

    public override T? GetAI<T>() where T : class => AIMachine.AI as T;

    public override bool IsMovable() => base.IsMovable() && AIMachine.AI.IsMovableAI();

    // ---- its turn

    public override void StartTurn()
    {
        BattleCamera.HoldStill();
        BeginTurn();
        // BeginTurn announces the start of the turn, and what answers to that may already have
        // killed the fighter or ended its turn.
        if (!MyTurn || !IsAlive())
            return;
        PlayManager.Instance.UpdateTutorialSituation(eTUTORIAL_SITUATION.eSTART_TURN, new() { Character = this });
        SetActiveSelectMark(true, this);
        SoundManager.Instance.PlayES("BattleUISound", "se_turn_ready", false, 0.05f);
        UI_SimpleCharInfo?.RefreshMyTurnFX(true);
        Run(StartTurn_C());
    }

    /// <summary>
    /// BeginTurn calls this after it has reset UsableSkillCount and EndMove, so the values set here
    /// last, and before it announces the turn, so that listeners find them in place.
    /// </summary>
    private protected override void Decide()
    {
        if (IsBoss())
            UsableSkillCount = 99;
        EndMove = !AIMachine.AI.IsMovableAI();
        AIMachine.SettingTurn();
    }

    /// <summary>What weakens it acts first, and may end the turn before it has begun.</summary>
    protected virtual Steps StartTurn_C()
    {
        yield return Wait.Game(0.1f);
        if (AIMachine.AI.PhaseAni() is { } phase)
        {
            // Afterwards the idle name is STR_ANI_IDLE1, whatever it was before, and the choice
            // between the two openings below depends on that name.
            DefaultIdleAniName = "none";
            yield return phase;
            DefaultIdleAniName = GlobalVariable.STR_ANI_IDLE1;
        }
        yield return Run(Suffer_C());
        // No EndTurn here: either the turn is already over, or the death itself goes on with the
        // next one.
        if (CurrentStateType == StateBase.eSTATE.eDEAD || !MyTurn)
            yield break;
        if (LosesTurn() is { } lost)
        {
            yield return Run(lost);
            yield break;
        }
        if (!StatusEffectMachine.IsControllable())
            TellWhatAils();
        // The short opening, without the ready pose and its wait, is for those who are neither
        // heroes of the player nor under his command, whose AI is not searching and who have the
        // ordinary idle animation. A summoned ally played by its AI belongs here too, since
        // IsPlayerside(false, false) leaves out summons.
        if (!IsPlayerside(false, false) && !IsControllable() && !AIMachine.IsSearching && DefaultIdleAniName == GlobalVariable.STR_ANI_IDLE1)
        {
            SetAnimation(DefaultIdleAniName, true);
        }
        else
        {
            SettingMovableEmphasize();
            SetAnimation(GlobalVariable.STR_ANI_READY1, false);
            AddAnimation(DefaultIdleAniName, true);
            yield return Wait.Game(0.3f);
            if (IsControllable())
                PlayManager.Instance.Hud.SettingBehaviorBar(this, true);
        }
        ChangeState(StateBase.eSTATE.eTURN);
    }

    /// <summary>What ails it, and the ground on which it stands.</summary>
    protected Steps Suffer_C()
    {
        // Each wait comes only if something happened. Either step may kill, so callers look at the
        // state afterwards.
        if (StatusEffectMachine.ApplyStatusEffect())
            yield return Wait.Game(0.5f);
        if (ApplyFieldEffect())
            yield return Wait.Game(0.5f);
    }

    /// <summary>What takes the turn away from it, if something does: a curse that ends, sleep, a stun.</summary>
    protected Steps? LosesTurn()
    {
        // Death goes before a lost turn when both apply. The steps returned have not begun; the
        // caller has to run them, and they finish the turn, so it must not go on to eTURN.
        return StatusEffectMachine.WillDie() ? Die() : StatusEffectMachine.IsEnd() ? Skip() : null;

        Steps Die()
        {
            StatusEffectMachine.Release();
            SkillLooks.ActivateEffect("eff_curse_die", this, ParticleEffect.eATTACHMENT_PART.eHEAD, false, false);
            yield return Wait.Game(1);
            ChangeState(StateBase.eSTATE.eDEAD);
        }

        Steps Skip()
        {
            TellWhatAils();
            yield return Wait.Game(1);
            EndTurn(false);
        }
    }

    /// <summary>Or the player would wonder why a hero doesn't wait for him.</summary>
    void TellWhatAils()
    {
        PlayManager battle = PlayManager.Instance;
        if (!battle.AutoMode && IsPlayerside(false, false) && StatusEffectMachine.CurrentStatusEffect is { } ailment)
            battle.Hud.SetNotiText($"{ailment.GetTitle()}: {ailment.GetDesc()}");
    }

    /// <summary>What the ground under it does to it; true when that was something.</summary>
    protected virtual bool ApplyFieldEffect() => CurrentTile.Alive() is { } tile && tile.FieldEffect.ApplyFieldEffect(this);

    /// <summary>One step of automatic play.</summary>
    public override eCHAR_BEHAVIOR SettingBehavior()
    {
        // A provocation whose caster is gone or dead is dealt with before the AI chooses, so that
        // it doesn't choose by it.
        if (StatusEffectMachine.CurrentStatusEffect is { Type: eSTATUS_EFFECT.ePROVOKE } anger && (anger.Caster == null || !anger.Caster.IsAlive()))
            StatusEffectMachine.RecoveryStatusEffects(false);
        eCHAR_BEHAVIOR next = AIMachine.NextBehavior();
        BattleMapManager.Instance.BattleMap.Alive()?.ClearCorrection();
        return next;
    }

    // ---- the path that is being set

    public override bool AddPath(BattleTile? addTile) =>
        addTile != null && addTile.IsPassable() && (Playable ? AddPathPlayable(addTile) : AddPathNonPlayable(addTile));

    int PathCost => Walk.CostOf(CurrentTile, MovePath);

    /// <summary>Tile by tile under the finger; going back over the last step takes it back.</summary>
    public bool AddPathPlayable(BattleTile? addTile)
    {
        // StepBack is asked last, and only for a neighbouring tile, because it shortens the path
        // when it succeeds. So false can also mean that the path has become one step shorter.
        if (addTile == null || LastSelectedTile == null || BattleTile.CalDist(LastSelectedTile, addTile) != 1 || StepBack(addTile))
            return false;
        int left = PlayManager.Instance.RemainAP - PathCost;
        // What the path leaves over must cover the cost of its last tile. With 3 points and a path
        // that costs 2, 1 is left: enough if that tile costs 1, too little if it costs 2. An empty
        // path skips this comparison.
        if (left < 0 || !LastSelectedTile.IsPassable() || MovePath.Count > 0 && left < MovePath[^1].GetMoveAPCost(this))
            return false;
        Extend(addTile);
        return true;
    }

    /// <summary>For those whom no finger leads. The path may be drawn farther than it is walked.</summary>
    public bool AddPathNonPlayable(BattleTile? addTile)
    {
        if (addTile == null || addTile == LastSelectedTile)
            return false;
        if (BattleTile.CalDist(LastSelectedTile, addTile) == 1)
        {
            int range = PlayManager.Instance.RemainAP, left = range - PathCost;
            // The path may grow until it costs twice the points left. With 3 points, a cost of 5
            // gives left = -2 and the tile is added; a cost of 6 gives -3 and it is refused. With
            // 0 points nothing is added. A path of one step is not taken back onto the fighter's
            // own tile.
            if (MovePath.Count == 1 && addTile == CurrentTile || StepBack(addTile) || left <= 0 && left <= -range)
                return false;
            Extend(addTile);
            return true;
        }
        int there = MovePath.LastIndexOf(addTile);
        if (there >= 0)
        {
            // The tile is already on the path, so the path is cut back to it. With A B C D E and B
            // given, there is 1, and steps are dropped until two remain.
            while (MovePath.Count > there + 1)
                DropLast();
            return true;
        }
        // Each tile found goes through AddPath and so obeys the same limits; the first refusal
        // ends the path there. The result is true even then, or when no way was found, so
        // LastSelectedTile tells how far it came.
        foreach (BattleTile tile in BattleMapManager.Instance.BattleMap.Alive()?.FindPath(LastSelectedTile, addTile, null, true) ?? [])
            if (tile.IsPassable() && !AddPath(tile))
                break;
        return true;
    }

    bool StepBack(BattleTile tile)
    {
        if (!Walk.IsRemovable(tile))
            return false;
        DropLast();
        // The new end gets the arrowhead, pointing from the tile before it, or from the fighter's
        // own tile when one step is left. An empty path has no head.
        if (MovePath.Count > 0)
            ArrowMove.Head(tile, MovePath.Count > 1 ? MovePath[^2] : CurrentTile!, Playable);
        return true;
    }

    /// <summary>
    /// The path must not be empty.
    /// </summary>
    void DropLast()
    {
        ArrowMove.TakeOff(MovePath[^1]);
        MovePath.RemoveAt(MovePath.Count - 1);
        LastSelectedTile = MovePath.Count > 0 ? MovePath[^1] : CurrentTile;
    }

    void Extend(BattleTile tile)
    {
        BattleTile before = LastSelectedTile!;
        // Runs before the tile is added, since the indices count on the old path. The third
        // argument is the tile before the old end: with A B and C added it is A, with only A it is
        // CurrentTile, and with an empty path there is none.
        ArrowMove.PutOn(tile, before, MovePath.Count == 0 ? null : MovePath.Count > 1 ? MovePath[^2] : CurrentTile, Playable);
        MovePath.Add(tile);
        LastSelectedTile = tile;
    }

    // ---- leaving

    public override void ReleaseObject()
    {
        Marks.DetachAll();
        StateMachine.CurrentState?.CancelTouchPhase();
        PlayManager.Instance.RemoveBattleEffect(this);
        TurnManager.Instance.RemoveObject(this);
        TurnManager.Instance.RemoveWaitObject(this);
        CharacterMarkEffect.Instance.SettingMark(false, null);
        Kit.Release();
        RemoveReserveTile();
        // From here on IsAlive is false, and a further ReturnObject does nothing.
        Object.Active = false;
        StateMachine.CurrentState?.OnExit();
        BuffMachine.Init();
        // Needs CurrentTile, so it comes before that is cleared.
        Walk.LeaveTile(CurrentTile);
        CurrentTile = LastSelectedTile = null;
        m_Skel.MeshEnable = true; // whoever left in a coffin was not to be seen
        StatusEffectMachine.Release();
        Marks.ReleaseBar();
        (CoffinObject, SummonAdvInfo) = (null, null);
    }

    /// <summary>Not back into its pool: poison and the history still name it until the next battle.</summary>
    public override void ReturnObject()
    {
        if (!Object.Active)
            return;
        ReleaseObject();
        // ReleaseObject takes it out of the turns but not out of the battle's objects, which is
        // done here.
        PlayManager.Instance.RemoveBattleObject(this);
        PlayManager.Instance.KeepLeft(this);
    }
}
