using static Utils.eCHAR_BEHAVIOR;

namespace Cairnwake.Game;

partial class AIBase
{
    /// <summary>
    /// What each behaviour does. True is a way that the owner was given to walk; those that use skills are
    /// beside the walk in <see cref="NextBehavior"/>.
    /// </summary>
    static readonly Dictionary<eAI_BEHAVIOR, Func<AIBase, bool>> Walks = new()
    {
        [eAI_BEHAVIOR.eMOVE_ATTACK_AGGRO] = ai => ai.AttackWithinReach(),
        [eAI_BEHAVIOR.eMOVE_ATTACK_AGGRO_ONLY] = ai => AP > 1 && (ai.AttackWithinReach() || ai.GoToOneOf(ai.NearestFirst(ai.Enemies(false)))),
        [eAI_BEHAVIOR.eMOVE_TO_NEAR_AGGRO] = ai => ai.GoToOneOf(ai.NearestFirst(ai.Enemies(false))),
        [eAI_BEHAVIOR.eMOVE_TO_FAR_AGGRO] = ai => ai.GoToOneOf(ai.NearestFirst(ai.Enemies(false))),
        [eAI_BEHAVIOR.eMOVE_TO_OURSIDE_NEARBY_MONSTER] = ai => ai.GoToOneOf(ai.FriendsNearerToEnemies()),
        [eAI_BEHAVIOR.eMOVE_TO_OURSIDE_DISTANT_MONSTER] = ai => ai.GoToOneOf(ai.FriendsNearerToEnemies()),
        [eAI_BEHAVIOR.eMOVE_TO_OURSIDE_LOWER_HP] = ai => ai.GoToOneOf(ai.Friends().Order(new Sort.CurrentHP(true))),
        [eAI_BEHAVIOR.eMOVE_TO_OURSIDE_HIGHER_HP] = ai => ai.GoToOneOf(ai.Friends().Order(new Sort.CurrentHP(false))),
        [eAI_BEHAVIOR.eMOVE_TO_NEAR_OURSIDE] = ai => ai.GoToOneOf(ai.Friends()),
        [eAI_BEHAVIOR.eMOVE_TO_SKILL_TARGET] = ai => ai.GoWhereSkillsReach(),
        [eAI_BEHAVIOR.eMOVE_ATTACK_TARGET_ONE] = ai => AP > 1 && ai.AttackOneOf([ai.TargetOne]),
        [eAI_BEHAVIOR.eMOVE_TO_TARGET_ONE] = ai => ai.GoToOneOf([ai.TargetOne]),
        [eAI_BEHAVIOR.eRUNAWAY_IF_SIGHT] = ai => ai.EnemiesInSight().Any() && ai.Runaway(ai.Enemies(true), AP),
        [eAI_BEHAVIOR.eMOVE_ATTACK_IF_SIGHT] = ai => ai.AttackOneOf(ai.EnemiesInSight()),
        [eAI_BEHAVIOR.eMOVE_TO_WD_PORTAL] = ai => ai.GoToOneOf(ai.NearestFirst([.. PlayManager.Instance.Lures])),
    };

    BattleObject? targetOne;

    /// <summary>The one enemy whom this type goes for, until he is dead; none for all other types.</summary>
    public BattleObject? TargetOne
    {
        get
        {
            if (AITypeNum != (int)eAI_TYPE.eTARGET_ONE)
                return null;
            if (targetOne == null || !targetOne.IsAlive() || Owner.IsTeam(targetOne))
                targetOne = BestFirst(Enemies(false)).FirstOrDefault();
            return targetOne;
        }
    }

    /// <summary>
    /// One decision: a rest ends the turn; for a walk the owner has got a path, for a skill it is selected and aimed. Each
    /// failed attempt asks anew, so that a script may step in.
    /// </summary>
    public virtual eCHAR_BEHAVIOR NextBehavior()
    {
        if (Owner == null || IsOnlyLookedAt() || !IsBehaviorable() || Owner.IsMonster() && SearchingMode)
            return eREST;
        if (!Owner.StatusEffectMachine.IsControllable())
            return NextStatusEffectBehavior();
        if (Owner.IsMovable() && Owner.RandomObjType == eRANDOM_OBJECT_TYPE.eGOBLIN)
            return Runaway(TurnManager.Instance.GetAllTurnObjectList(), AP) ? eMOVE : eREST;
        if (HasOnlyToGather())
            return Walks[eAI_BEHAVIOR.eMOVE_TO_WD_PORTAL](this) ? eMOVE : eREST;
        if (m_CurrentBehaviorList.Count == 0)
            return eREST;

        eAI_BEHAVIOR next = m_CurrentBehaviorList[0];
        if (!UsesSkill(next))
        {
            m_CurrentBehaviorList.RemoveAt(0);
            return CheckCondition(next) && Walks[next](this) ? eMOVE : NextBehavior();
        }
        // As long as there is a skill to use, it is tried again.
        if (CheckCondition(next) && UseOneSkill(next) is var use and not eREST)
            return use;
        m_CurrentBehaviorList.RemoveAt(0);
        return NextBehavior();
    }

    /// <summary>Whether the behaviour makes sense at all now.</summary>
    public bool CheckCondition(eAI_BEHAVIOR behaviorType) => UsesSkill(behaviorType) ? listUseSkill.Count > 0 : Walks.ContainsKey(behaviorType) && Owner.IsMovable();

    /// <summary>Whether a decision is worth the trouble.</summary>
    public bool IsBehaviorable() => AP > 0 && Owner.IsMovable() || listUseSkill.Exists(skill => skill.IsUsableActive(false) && AP >= skill.GetNeedAP());

    static bool UsesSkill(eAI_BEHAVIOR behavior) => behavior is eAI_BEHAVIOR.eUSE_SKILL or eAI_BEHAVIOR.eUSE_SKILL_OR_MOVE_TO_SKILL_TARGET_1 or eAI_BEHAVIOR.eUSE_SKILL_OR_MOVE_TO_SKILL_TARGET_2;

    /// <summary>Nobody is left to fight, but there is something to fetch or a way out: skills are kept for whoever comes later.</summary>
    bool HasOnlyToGather() => Owner.IsPlayerside(false, false) && PlayManager.Instance.Lures.Any() && Enemies(true).Count == 0;

    /// <summary>Foes that heroes are tried out on hold still.</summary>
    bool IsOnlyLookedAt() =>
        (PlayManager.Instance.IsBattleMode(BattleModeBase.eMODE.ePREVIEW) || PlayManager.Instance.IsBattleMode(BattleModeBase.eMODE.eSCARECROW)) && !Owner.IsPlayerside(true, true);

    /// <summary>Who is confused runs into anybody, who is attracted into friends, who is afraid away, and who is provoked at the one who did it.</summary>
    public eCHAR_BEHAVIOR NextStatusEffectBehavior()
    {
        IEnumerable<BattleObject?> candidates = [];
        StatusEffect? effect = Owner.StatusEffectMachine.CurrentStatusEffect;
        switch (effect?.Type)
        {
            case eSTATUS_EFFECT.eCONFUSE:
                List<BattleObject> anybody = TurnManager.Instance.GetAllTurnObjectList();
                anybody.Remove(Owner);
                UtilFunc.Shuffle(anybody);
                candidates = anybody;
                break;
            case eSTATUS_EFFECT.eFEAR:
                if (Runaway(Enemies(true), AP))
                    return eMOVE;
                candidates = Enemies(true);
                break;
            case eSTATUS_EFFECT.eATTRACT:
                candidates = NearestFirst(Friends());
                break;
            case eSTATUS_EFFECT.ePROVOKE when effect.Caster != null:
                if (UseSkillOn(effect.Caster) is var use and not eREST)
                    return use;
                candidates = [effect.Caster];
                break;
        }
        foreach (BattleObject? candidate in candidates)
            if (candidate != null && candidate.CurrentTile != null && (MoveToTarget(candidate, AP, false) || MoveTo(candidate, true, AP)))
                return eMOVE;
        return eREST;
    }

    // ---- ways to move, for scripts too: true when the owner has got a path

    /// <summary>Runs into the target, on and out again. Some action points can be kept for skills that then reach somebody.</summary>
    public bool MoveToTarget(BattleObject? target, int moveRange, bool bUseSkillAfterMove) =>
        target != null && Owner.IsMovable() && Owner.MoveToTarget(target, moveRange, bUseSkillAfterMove);

    /// <summary>Goes towards the target as far as it gets.</summary>
    public bool MoveTo(BattleObject? target, bool bNear, int moveRange) => target != null && Owner.IsMovable() && Owner.MoveTo(target, bNear, moveRange);

    /// <summary>Onto the tile of something that lies there.</summary>
    public bool MoveToOtherObject(BattleObject? target, int moveRange) =>
        target != null && target.CurrentTile != null && Owner.IsMovable() && Owner.MoveTo(target.CurrentTile, moveRange);

    public bool Runaway(List<BattleObject> targetList, int moveRange) => Owner.IsMovable() && Owner.Runaway(targetList, moveRange);

    public bool Runaway(BattleObject? target, int moveRange) => target != null && Runaway([target], moveRange);

    /// <summary>Goes for the one enemy that is worth most.</summary>
    public bool SettingMoveTarget()
    {
        m_Target = BestFirst(Enemies(true)).FirstOrDefault();
        return MoveToTarget(m_Target, AP, false) || MoveTo(m_Target, true, AP);
    }

    /// <summary>Runs into the first enemy that it can, or goes towards the nearest.</summary>
    public bool DefaultMoveSetting(bool withGoblin = false) => DefaultMoveSetting(Enemies(withGoblin));

    protected bool DefaultMoveSetting(List<BattleObject> enemies) =>
        Take(enemies, enemy => MoveToTarget(enemy, AP, false)) || GoToOneOf(NearestFirst(enemies));

    // ---- the words in which the behaviours are written

    protected List<BattleObject> Enemies(bool withGoblin) => TurnManager.Instance.GetEnemyList(Owner, false, withGoblin);

    List<BattleObject> Friends() => TurnManager.Instance.GetOursideList(Owner, false);

    /// <summary>Those whom one hit would fell, then those whom it would hurt most.</summary>
    protected IEnumerable<BattleObject> BestFirst(List<BattleObject> enemies) => enemies.Order(new Sort.AttackTarget(Owner, Owner.GetMoveAtkAttr(), false));

    protected IEnumerable<BattleObject> NearestFirst(List<BattleObject> objects) => objects.Order(new Sort.BattleObjectDist(Owner, true, false));

    IEnumerable<BattleObject> FriendsNearerToEnemies() => TurnManager.Instance.GetGetOursideListNearbyMonster(Owner, true).TakeWhile(friend => friend != Owner);

    IEnumerable<BattleObject> EnemiesInSight() => NearestFirst(Enemies(true)).Where(enemy => enemy.CurrentTile != null && Sees(enemy.CurrentTile));

    /// <summary>The first for whom it works is the new target.</summary>
    bool Take(IEnumerable<BattleObject?> targets, Func<BattleObject, bool> goes)
    {
        foreach (BattleObject? target in targets)
            if (target != null && goes(target))
            {
                m_Target = target;
                return true;
            }
        return false;
    }

    bool AttackOneOf(IEnumerable<BattleObject?> targets) => Take(targets, target => MoveToTarget(target, AP, true));

    /// <summary>Before it stands still for ever it sets off a trap, or leaves the shortest way where that is all traps on which nobody can stand.</summary>
    bool GoToOneOf(IEnumerable<BattleObject?> targets) =>
        Take(targets, target => MoveTo(target, true, AP))
        || IsKeptByTraps(targets) && (Take(targets, target => Owner.Walk.MoveOntoTrap(target, AP)) || Take(targets, target => Owner.Walk.MoveBesideTraps(target, AP)));

    /// <summary>Where a whole turn leads through somebody, it only has to wait for that.</summary>
    bool IsKeptByTraps(IEnumerable<BattleObject?> targets) =>
        Owner.IsMovable() && TurnManager.Instance.ObstacleList.Exists(thing => thing.ObjectType is eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_MOVE_TRAP or eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_TRAP)
        && !targets.Any(target => target != null && Owner.Walk.LeadsThrough(target));

    /// <summary>Only what a player's hero has summoned goes for the treasure goblin.</summary>
    bool AttackWithinReach()
    {
        if (AP <= 1 || Owner.CurrentTile == null || BattleMapManager.Instance.BattleMap.Alive() is not { } map)
            return false;
        if (Owner.IsPlayerside(true, true) && Hearts() is { Count: > 0 } hearts && (AttackOneOf(NearestFirst(hearts)) || GoToOneOf(NearestFirst(hearts))))
            return true;
        List<BattleTile> reach = map.GetBattleTileListByAP(Owner, Owner.CurrentTile, AP - 1);
        return AttackOneOf(BestFirst(TurnManager.Instance.GetEnemyList(reach, Owner, false, false)))
            || Owner.Summon && Owner.Summoner != null && Owner.Summoner.IsPlayerside(true, true)
            && AttackOneOf(BestFirst(TurnManager.Instance.GetEnemyList(reach, Owner, false, true)));
    }

    /// <summary>As long as one of these is whole, nothing hurts its master: they come before everybody else.</summary>
    static List<BattleObject> Hearts() =>
        [.. TurnManager.Instance.ObstacleList.Where(thing => thing.ObjectType == eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_FLAME_SPHERE && !thing.StatueToggle)];
}
