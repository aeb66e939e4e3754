namespace Cairnwake.Game;

/// <summary>Decides what its owner does, one step after another, until it rests. Scripts of bosses derive from it.</summary>
public class AIBase : BattleEffectInterface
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

    /// <summary>How far a sleeping monster sees, in tiles and in steps.</summary>
    public const int MONSTER_SIGHT = 3;

    /// <summary>A script that has come to this decision rests.</summary>
    public const int REST_VALUE = 99999;

    public int AITypeNum { get; private set; }

    /// <summary>Which decision of its turn a script has come to.</summary>
    public int m_BehaviorNum { get; set; }

    /// <summary>Asleep until it notices an enemy.</summary>
    public bool SearchingMode { get; set; }

    public BattleObject? Owner { get; private set; }

    /// <summary>Whom it went for last.</summary>
    public BattleObject? m_Target { get; set; }

    /// <summary>The skills that it may still use in this turn, in their order.</summary>
    public List<BattleSkillBase> listUseSkill { get; } = [];

    public virtual bool UpdateSituation(eSITUATION situation, BattleObject? target, SituationArgs? hash) => false;

    public int GetPriority() => 0;

    public virtual void Init(int typeNum, BattleObject? owner, bool bSearchingMode) => (AITypeNum, Owner) = (typeNum, owner);

    /// <summary>What a boss shows when it enters another phase, for the start of its turn to wait for; most show nothing.</summary>
    public virtual Routine? PhaseAni() => null;

    public virtual void SettingTurn() { }

    public virtual eCHAR_BEHAVIOR NextBehavior() => eCHAR_BEHAVIOR.eREST;

    /// <summary>Only those who never move themselves can't.</summary>
    public bool IsMovableAI() => AITypeNum != (int)eAI_TYPE.eDONT_MOVE;

    /// <summary>Wakes its owner, who turns to whom it noticed.</summary>
    public void SearchedTarget(BattleObject? target, bool bApplyEffect) { }

    /// <summary>Looks for every enemy.</summary>
    public void UpdateALLSight() { }

    /// <summary>Its death is shown in a way of its own.</summary>
    public virtual bool IsDirectingDead() => false;

    // ---- how a boss enters

    public virtual bool HasBossDirecting() => false;

    /// <summary>Whether something has to be loaded for it beforehand.</summary>
    public virtual bool IsPreLoadObject() => false;

    public virtual Steps BossDirectingBase_C() { yield break; }

    public virtual Steps BossDirecting_C() { yield break; }

    public virtual void BossNameEvent() { }
}
