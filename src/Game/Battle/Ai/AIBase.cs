namespace Cairnwake.Game;

/// <summary>
/// Decides what its owner does, one step after another, until it rests. What it chooses from is in AIBase.Choice.cs, how it
/// uses skills in AIBase.Skills.cs, and how it wakes in AIBase.Sight.cs. Scripts of bosses derive from it.
/// </summary>
public partial class AIBase : BattleEffectInterface
{
    public enum eAI_TYPE
    {
        eDEFAULT,
        eRUSH_DONT_SEARCH,
        eRUSH,
        eRANGE,
        eDONT_MOVE,
        eTARGET_ONE,
        eRANGE_SIGHT_1,
        eRANGE_SIGHT_2,
        eNPC = 11,
        eADV_PVP_FIGHTER = 21,
        eADV_PVP_RANGER,
        eADV_PVP_GUARDIAN,
        eADV_PVP_MAGICIAN,
        eADV_PVP_SUPPORTER,
        eADV_PVE_DEFAULT,
    }

    public enum eAI_BEHAVIOR
    {
        eNONE,
        eMOVE_ATTACK_AGGRO,
        eMOVE_TO_NEAR_AGGRO,
        eMOVE_TO_FAR_AGGRO,
        eMOVE_ATTACK_AGGRO_ONLY,
        eMOVE_TO_OURSIDE_NEARBY_MONSTER,
        eMOVE_TO_OURSIDE_DISTANT_MONSTER,
        eMOVE_TO_OURSIDE_LOWER_HP,
        eMOVE_TO_OURSIDE_HIGHER_HP,
        eMOVE_TO_NEAR_OURSIDE,
        eMOVE_TO_SKILL_TARGET,
        eUSE_SKILL,
        eUSE_SKILL_OR_MOVE_TO_SKILL_TARGET_1,
        eUSE_SKILL_OR_MOVE_TO_SKILL_TARGET_2,
        eMOVE_ATTACK_TARGET_ONE,
        eMOVE_TO_TARGET_ONE,
        eRUNAWAY_IF_SIGHT,
        eMOVE_ATTACK_IF_SIGHT,
        eMOVE_TO_WD_PORTAL,
    }

    /// <summary>A script that has come to this decision rests.</summary>
    public const int REST_VALUE = 99999;

    List<eAI_BEHAVIOR> m_CurrentBehaviorList = [];

    public int AITypeNum { get; private set; }

    /// <summary>Which decision of its turn a script has come to.</summary>
    public int m_BehaviorNum { get; set; }

    public BattleObject Owner { get; private set; } = null!;

    /// <summary>Whom it went for last.</summary>
    public BattleObject? m_Target { get; set; }

    /// <summary>What is left to move with in this turn.</summary>
    protected static int AP => PlayManager.Instance.RemainAP;

    /// <summary>Those of a monster start asleep, unless they are of a kind that attacks at once.</summary>
    public virtual void Init(int typeNum, BattleObject? owner, bool bSearchingMode)
    {
        if (owner == null)
            return;
        (AITypeNum, Owner) = (typeNum, owner);
        listUseSkill.Clear();
        SearchingMode = bSearchingMode && !owner.IsPlayerside(true, true) && !AITable.IsAssaultAI(typeNum);
        PlayManager.Instance.AddBattleEffect(owner, this);
    }

    public virtual int GetPriority() => 0;

    /// <summary>A turn begins, or is taken over from the player.</summary>
    public virtual void SettingTurn()
    {
        m_BehaviorNum = 0;
        m_CurrentBehaviorList = AITable.CreateList(AITypeNum);
        if (AITypeNum == (int)eAI_TYPE.eNPC)
            m_CurrentBehaviorList = [eAI_BEHAVIOR.eUSE_SKILL, .. m_CurrentBehaviorList, eAI_BEHAVIOR.eUSE_SKILL]; // a guest who can help his friends does, before or after he has followed them
        bool isOwnHero = Owner.IsPlayerside(false, false);
        if (isOwnHero)
            m_CurrentBehaviorList.Add(eAI_BEHAVIOR.eMOVE_TO_WD_PORTAL);
        List<BattleSkillBase> skills = [.. Owner.m_MyBattleSkills];
        if (isOwnHero)
            UtilFunc.Shuffle(skills);
        // Whoever has one use in a turn doesn't spend it on changing places while he can strike or help.
        listUseSkill = [.. skills.DistinctBy(skill => skill.ID).OrderBy(skill => skill.Order).ThenBy(skill => skill.Info.SkillGroup == Skill.eSKILL_GROUP.eETC)];
    }

    /// <summary>Only those who never move themselves can't.</summary>
    public virtual bool IsMovableAI() => AITypeNum != (int)eAI_TYPE.eDONT_MOVE;

    // ---- how a boss shows itself

    /// <summary>What it shows when it enters another phase, for the start of its turn to wait for.</summary>
    public virtual Routine? PhaseAni() => null;

    /// <summary>Whether it enters the battle with a scene of its own.</summary>
    public virtual bool HasBossDirecting() => false;

    /// <summary>Whether something has to be loaded for that scene.</summary>
    public virtual bool IsPreLoadObject() => false;

    /// <summary>Its death is shown in a way of its own.</summary>
    public virtual bool IsDirectingDead() => false;

    /// <summary>What is left of it then.</summary>
    public virtual string DeadEffect => "eff_dead_boss";

    /// <summary>He comes in; whoever waits for that waits for this.</summary>
    public Routine BossDirecting()
    {
        Owner.Pose.Scale = Vector3.Zero;
        Owner.Object.Active = true;
        return Owner.Run(BossDirectingBase_C());
    }

    public virtual Steps BossDirectingBase_C() { yield break; }

    public virtual Steps BossDirecting_C() { yield break; }

    public virtual void BossNameEvent() { }
}
