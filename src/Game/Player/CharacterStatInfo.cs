using System.Xml;

namespace Cairnwake.Game;

/// <summary>
/// The stats of a character at one level. A stat's base value comes from its row; layer 1 adds what is counted in the
/// stat's own unit, the total then what is counted in percent.
/// </summary>
public sealed partial class CharacterStatInfo
{
    /// <summary>The columns of a row, and the stats that they fill.</summary>
    static readonly (string Column, eSTATUS Stat)[] Columns =
    [
        ("HP", eSTATUS.eHP), ("DAMAGE", eSTATUS.eDAMAGE), ("ARMOR", eSTATUS.eARMOR), ("AP", eSTATUS.eAP),
        ("ACCURACY", eSTATUS.eACCURACY), ("CRITICAL", eSTATUS.eCRITICAL), ("CRITICAL_DAMAGE", eSTATUS.eCRITICAL_DAMAGE),
        ("PIERCE", eSTATUS.ePIERCE), ("DODGE", eSTATUS.eDODGE), ("SPEED", eSTATUS.eSPEED), ("BLOCK", eSTATUS.eBLOCK),
        ("CRITICAL_RES", eSTATUS.eCRITICAL_RES), ("CRITICAL_REDUCTION", eSTATUS.eCRITICAL_REDUCTION),
    ];

    /// <summary>What is the same at every level; health and damage grow, and the last two are left to the hero's own sum.</summary>
    static readonly eSTATUS[] Steady =
    [
        eSTATUS.eARMOR, eSTATUS.eSPEED, eSTATUS.eAP, eSTATUS.eACCURACY, eSTATUS.eCRITICAL, eSTATUS.eCRITICAL_DAMAGE,
        eSTATUS.ePIERCE, eSTATUS.eDODGE, eSTATUS.eBLOCK,
    ];

    int[] m_BaseStatus = new int[(int)eSTATUS.eCOUNT];
    float[] m_TotalLayer1Value = new float[(int)eSTATUS.eCOUNT], m_TotalValue = new float[(int)eSTATUS.eCOUNT];
    float[] m_SkillAbsValue = new float[(int)eSTATUS.eCOUNT], m_SkillMultiplyValue = new float[(int)eSTATUS.eCOUNT];
    int m_StatusEffectChance;
    BattleAttribute m_BaseBattleAttribute = new(), m_BattleAttribute = new();
    BattleAttribute.eTYPE m_MoveAtkAttr = BattleAttribute.eTYPE.eSTAB;

    public int m_Level { get; private set; }

    /// <summary>Reads the row of one level.</summary>
    public bool Parse(XmlNode node, BattleAttribute.eTYPE moveAttAttr)
    {
        InitSettingValues();
        m_Level = node.Int("LVL");
        m_MoveAtkAttr = moveAttAttr;
        m_BaseBattleAttribute.Parse(node);
        m_BattleAttribute = m_BaseBattleAttribute.Clone();
        foreach ((string column, eSTATUS stat) in Columns)
            SetStat(stat, node.Int(column));
        SetResistances();
        return true;
    }

    public CharacterStatInfo Clone()
    {
        CharacterStatInfo copy = (CharacterStatInfo)MemberwiseClone();
        copy.m_BaseStatus = [.. m_BaseStatus];
        copy.m_TotalLayer1Value = [.. m_TotalLayer1Value];
        copy.m_TotalValue = [.. m_TotalValue];
        copy.m_SkillAbsValue = [.. m_SkillAbsValue];
        copy.m_SkillMultiplyValue = [.. m_SkillMultiplyValue];
        copy.m_BaseBattleAttribute = m_BaseBattleAttribute.Clone();
        copy.m_BattleAttribute = m_BattleAttribute.Clone();
        return copy;
    }

    /// <summary>Grows a copy of the character's first level to <paramref name="lvl"/>; <paramref name="baseStatInfo"/> may be that copy itself.</summary>
    public void CalStatByLevel(CharInfo charInfo, int lvl, CharacterStatInfo baseStatInfo)
    {
        InitSettingValues();
        m_Level = lvl;
        m_MoveAtkAttr = baseStatInfo.m_MoveAtkAttr;
        double growth = Math.Pow(charInfo.StatFactor, lvl - 1);
        foreach (eSTATUS stat in (eSTATUS[])[eSTATUS.eHP, eSTATUS.eDAMAGE])
            SetStat(stat, UtilFunc.GetRoundToInt(growth * m_BaseStatus[(int)stat]));
        foreach (eSTATUS stat in Steady)
            SetStat(stat, baseStatInfo.GetBaseValue(stat));
        for (int i = 0; i < (int)BattleAttribute.eTYPE.eCOUNT; i++)
            m_BaseBattleAttribute[i] = m_BattleAttribute[i] = baseStatInfo.m_BattleAttribute[i];
        SetResistances();
        if (charInfo.advType != 0)
            return;
        for (int i = 0; i < charInfo.SkillIDs.Length; i++)
            if (SkillManager.Instance.GetSkillInfoById(charInfo.SkillIDs[i]) is { } skill)
                SetSkillValue(skill, charInfo.SkillLvls[i]);
    }

    public void SetStat(eSTATUS eStat, int value)
    {
        m_BaseStatus[(int)eStat] = value;
        m_TotalLayer1Value[(int)eStat] = m_TotalValue[(int)eStat] = value;
    }

    public int GetBaseValue(eSTATUS eStatType) => m_BaseStatus[(int)eStatType];

    public float GetTotalValue(eSTATUS eStatType) => m_TotalValue[(int)eStatType];

    public int GetAttributeValue(BattleAttribute.eTYPE eAttrType) => m_BattleAttribute[(int)eAttrType];

    public int GetStatusEffectChance() => m_StatusEffectChance;

    public BattleAttribute.eTYPE GetMoveAttackAttr() => m_MoveAtkAttr;

    /// <summary>Forgets all but the base values.</summary>
    void InitSettingValues()
    {
        foreach (float[] values in (float[][])[m_TotalLayer1Value, m_TotalValue, m_SkillAbsValue, m_SkillMultiplyValue])
            Array.Clear(values);
        m_StatusEffectChance = 0;
        m_BattleAttribute = m_BaseBattleAttribute.Clone();
    }

    void SetResistances()
    {
        for (int i = 0; i < 6; i++)
            SetStat(eSTATUS.eSTAB_RES + i, m_BaseBattleAttribute[i + 1]);
    }

    /// <summary>Adds what a passive skill gives all the time.</summary>
    void SetSkillValue(Skill skillInfo, int level)
    {
        if (skillInfo.GetSkillLevelInfo(level) is not { } levelInfo)
            return;
        foreach (Skill.ePASSIVE_TYPE type in skillInfo.PassiveTypeList)
        {
            int value = (int)levelInfo.GetValue(type);
            if (type == Skill.ePASSIVE_TYPE.eINCREASE_STATUS_EFFECT_CHANCE)
                m_StatusEffectChance += value;
            else if (type is >= Skill.ePASSIVE_TYPE.eRESIST_STAB and <= Skill.ePASSIVE_TYPE.eRESIST_WIND)
                m_BattleAttribute[type - Skill.ePASSIVE_TYPE.eRESIST_STAB + 1] += value;
            else if (type is >= Skill.ePASSIVE_TYPE.eSTATUS_INCREASE_DAMAGE and <= Skill.ePASSIVE_TYPE.eSTATUS_INCREASE_AP)
                Change(type, value);
            else if (type is >= Skill.ePASSIVE_TYPE.eSTATUS_DECREASE_DAMAGE and <= Skill.ePASSIVE_TYPE.eSTATUS_DECREASE_AP)
                Change(type - Skill.ePASSIVE_TYPE.eSTATUS_DECREASE_DAMAGE + Skill.ePASSIVE_TYPE.eSTATUS_INCREASE_DAMAGE, -value);
        }

        void Change(Skill.ePASSIVE_TYPE increase, int value)
        {
            (float[] sums, eSTATUS stat) = increase switch
            {
                Skill.ePASSIVE_TYPE.eSTATUS_INCREASE_DAMAGE => (m_SkillMultiplyValue, eSTATUS.eDAMAGE),
                Skill.ePASSIVE_TYPE.eSTATUS_INCREASE_HP => (m_SkillMultiplyValue, eSTATUS.eHP),
                Skill.ePASSIVE_TYPE.eSTATUS_INCREASE_ARMOR => (m_SkillAbsValue, eSTATUS.eARMOR),
                Skill.ePASSIVE_TYPE.eSTATUS_INCREASE_ACC => (m_SkillAbsValue, eSTATUS.eACCURACY),
                Skill.ePASSIVE_TYPE.eSTATUS_INCREASE_DODGE => (m_SkillAbsValue, eSTATUS.eDODGE),
                Skill.ePASSIVE_TYPE.eSTATUS_INCREASE_PIERCE => (m_SkillAbsValue, eSTATUS.ePIERCE),
                Skill.ePASSIVE_TYPE.eSTATUS_INCREASE_BLOCK => (m_SkillAbsValue, eSTATUS.eBLOCK),
                Skill.ePASSIVE_TYPE.eSTATUS_INCREASE_CRI => (m_SkillAbsValue, eSTATUS.eCRITICAL),
                Skill.ePASSIVE_TYPE.eSTATUS_INCREASE_CRI_DMG => (m_SkillAbsValue, eSTATUS.eCRITICAL_DAMAGE),
                Skill.ePASSIVE_TYPE.eSTATUS_INCREASE_SPEED => (m_SkillAbsValue, eSTATUS.eSPEED),
                Skill.ePASSIVE_TYPE.eSTATUS_INCREASE_AP => (m_SkillAbsValue, eSTATUS.eAP),
                _ => ([], eSTATUS.eNONE), // it acts in battle
            };
            if (stat != eSTATUS.eNONE)
                sums[(int)stat] += value;
        }
    }
}
