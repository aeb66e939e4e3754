using static Utils.eCHAR_BEHAVIOR;

namespace Cairnwake.Game;

partial class AIBase
{
    /// <summary>The skills that it may still use in this turn, in their order.</summary>
    protected List<BattleSkillBase> listUseSkill { get; private set; } = [];

    BattleSkillBase? UsableSkill(int id, Skill.eTYPE type) => listUseSkill.Find(skill => skill.ID == id && skill.Info.Type == type);

    /// <summary>Aims a skill at a tile, or where it is best. The essential target, if there is one, has to be hit.</summary>
    public bool UseActiveSkill(int skillID, bool bRemove, BattleTile? selectedTile = null, int areaIdx = 0, BattleObject? essentialTarget = null) =>
        UseSkill(UsableSkill(skillID, Skill.eTYPE.eACTIVE), bRemove, selectedTile, areaIdx, essentialTarget);

    /// <summary>Gets ready to charge at the essential target, or at whom it is best.</summary>
    public bool UseStrengthSkill(int skillID, bool bRemove, BattleObject? essentialTarget = null) =>
        Owner.IsMovable() && UseSkill(UsableSkill(skillID, Skill.eTYPE.eSTRENGTH), bRemove, null, 0, essentialTarget);

    /// <summary>Aims a skill without asking whether it can be used, nor whom it would hit.</summary>
    public bool UseActiveSkillByForce(int skillID, BattleTile? selectedTile, int areaIdx)
    {
        BattleSkillBase? skill = UsableSkill(skillID, Skill.eTYPE.eACTIVE);
        return skill is not null && Select(skill, selectedTile, areaIdx);
    }

    public bool UseSkill(BattleSkillBase? skill, bool bRemove, BattleTile? selectedTile, int areaIdx, BattleObject? essentialTarget)
    {
        if (skill is null || !skill.IsUsableActive(Owner.IsBoss()))
            return false;
        bool used = skill.Info.Type switch
        {
            Skill.eTYPE.eSTRENGTH => Charge(skill, essentialTarget),
            Skill.eTYPE.eACTIVE when selectedTile == null =>
                skill.SettingTarget_AI(Owner.CurrentTile, out BattleTile? tile, out int area, out _, false, false, essentialTarget) && Select(skill, tile, area),
            Skill.eTYPE.eACTIVE => skill.SelectTarget_AI(Owner.CurrentTile, selectedTile, areaIdx) && Select(skill, selectedTile, areaIdx),
            _ => false,
        };
        if (used && bRemove)
            listUseSkill.Remove(skill);
        return used;
    }

    static bool Charge(BattleSkillBase skill, BattleObject? essentialTarget)
    {
        if (!skill.SettingMove_AI(essentialTarget))
            return false;
        skill.StrengthMode = true;
        skill.ClickAnimation();
        return true;
    }

    bool Select(BattleSkillBase skill, BattleTile? tile, int areaIdx)
    {
        Owner.SelectedSkill = skill;
        (skill.TouchedTile, skill.SelectedAreaIndex) = (tile, areaIdx);
        return true;
    }

    // ---- behaviours with skills; a rest when there is none to use

    eCHAR_BEHAVIOR Use(BattleSkillBase skill, BattleObject? essentialTarget = null) =>
        UseStrengthSkill(skill.ID, true, essentialTarget) ? eMOVE : UseActiveSkill(skill.ID, true, essentialTarget: essentialTarget) ? eUSE_SKILL : eREST;

    /// <summary>The first that finds a target from here, or, if the behaviour says so, from somewhere that it can walk to.</summary>
    eCHAR_BEHAVIOR UseOneSkill(eAI_BEHAVIOR behavior)
    {
        if (Owner.UsableSkillCount < 1)
            return eREST;
        foreach (BattleSkillBase skill in listUseSkill.ToArray())
        {
            if (Use(skill) is var use and not eREST)
                return use;
            if (behavior != eAI_BEHAVIOR.eUSE_SKILL && GoWhereItReaches(skill, skill.Info.IsActiveTargetToEnemy() == (behavior == eAI_BEHAVIOR.eUSE_SKILL_OR_MOVE_TO_SKILL_TARGET_1)))
                return eMOVE;
        }
        return eREST;
    }

    eCHAR_BEHAVIOR UseSkillOn(BattleObject target)
    {
        if (Owner.UsableSkillCount < 1)
            return eREST;
        foreach (BattleSkillBase skill in listUseSkill.ToArray())
            if (skill.Info.IsActiveTargetToEnemy() && Use(skill, target) is var use and not eREST)
                return use;
        return eREST;
    }

    bool GoWhereSkillsReach() => Owner.UsableSkillCount > 0 && listUseSkill.Exists(skill => GoWhereItReaches(skill, !skill.Info.IsActiveTargetToEnemy()));

    bool GoWhereItReaches(BattleSkillBase skill, bool distAsc) =>
        skill.Info.Type == Skill.eTYPE.eACTIVE && skill.IsUsableActive(Owner.IsBoss()) && skill.SettingMovePathForActiveSkill(true, distAsc);
}
