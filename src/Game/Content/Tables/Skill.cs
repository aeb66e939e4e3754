using System.Xml;

namespace Cairnwake.Game;

/// <summary>What a skill is, whom it is for, and what it does at each of its levels. Shared by all who have it; nobody changes it.</summary>
public sealed partial class Skill
{
    public const string EMPHASIZE_EFFECT_RED = "eff_tile_line_atk";
    public const string EMPHASIZE_EFFECT_BLUE = "eff_tile_line_buff";
    public const string EMPHASIZE_EFFECT_GREEN = "eff_tile_line_heal";

    readonly Dictionary<int, SkillLevelInfo> m_SkillLevelInfoDic = [];

    public int ID => m_SkillId; int m_SkillId;
    public int SkillMaxLevel => m_SkillMaxLvl; int m_SkillMaxLvl = 1;
    public eTYPE Type => m_Type; eTYPE m_Type;
    public eSKILL_GROUP SkillGroup => m_SkillGroup; eSKILL_GROUP m_SkillGroup;
    public eSKILL_TYPE SkillType => m_SkillType; eSKILL_TYPE m_SkillType;
    public int Priority => m_Priority; int m_Priority;
    public eUSAGE Usage => m_eUsage; eUSAGE m_eUsage = eUSAGE.eIMMEDIATELY;
    public eANIMATION AnimationType => m_eAnimation; eANIMATION m_eAnimation;
    public eSKILL_BUFF_TYPE BuffType => m_eBuffType; eSKILL_BUFF_TYPE m_eBuffType;
    public BattleAttribute.eTYPE Attribute => m_eAttr; BattleAttribute.eTYPE m_eAttr;
    public bool IndividualTouchTarget => m_bIndividualTouchTarget; bool m_bIndividualTouchTarget;
    public bool IndividualAreaTarget => m_bIndividualAreaTarget; bool m_bIndividualAreaTarget;

    /// <summary>Whom automatic play aims at, and how it picks among them.</summary>
    public eACTIVE_AI_TARGET AITarget => m_eAITarget; eACTIVE_AI_TARGET m_eAITarget;
    public eACTIVE_AI_CONDITION AICondition => m_eAICondition; eACTIVE_AI_CONDITION m_eAICondition;

    /// <summary>The kinds of what it does; a kind's place in the list is that of its value in the level.</summary>
    public IReadOnlyList<ePASSIVE_TYPE> PassiveTypeList => m_PassiveTypeList; ePASSIVE_TYPE[] m_PassiveTypeList = [];
    public IReadOnlyList<eTARGET> TargetList => m_TargetList; eTARGET[] m_TargetList = [];

    public string Name { get; private set; } = "";

    /// <summary>The name of its icon.</summary>
    public string resName { get; private set; } = "";

    public bool Parse(XmlNode node)
    {
        m_SkillId = node.Int("ID");
        resName = node.Text("RES_NAME");
        m_SkillMaxLvl = node.Int("MAX_LVL");
        m_Type = node.Kind<eTYPE>("TYPE");
        m_SkillGroup = node.Kind<eSKILL_GROUP>("SKILL_GROUP");
        m_SkillType = node.Kind<eSKILL_TYPE>("SKILL_TYPE");
        m_eAITarget = node.Kind<eACTIVE_AI_TARGET>("ACTIVE_AI");
        m_eAICondition = node.Kind<eACTIVE_AI_CONDITION>("ACTIVE_AI_TARGET");
        m_Priority = node.Int("PRIORITY");
        m_PassiveTypeList = node.Kinds<ePASSIVE_TYPE>("PASSIVE_TYPE");
        m_TargetList = node.Kinds<eTARGET>("TARGET");
        m_eUsage = node.Kind<eUSAGE>("SKILL_USAGE");
        m_eAnimation = node.Kind<eANIMATION>("ANIMATION");
        m_eBuffType = node.Kind<eSKILL_BUFF_TYPE>("BUFFER_TYPE");
        m_eAttr = node.Kind<BattleAttribute.eTYPE>("ATTR");
        m_bIndividualTouchTarget = node.Bool("IndividualTouchTarget");
        m_bIndividualAreaTarget = node.Bool("IndividualAreaTarget");
        foreach (XmlNode child in node.SelectNodes("LevelInfo")!)
        {
            SkillLevelInfo level = new();
            level.Parse(this, child);
            m_SkillLevelInfoDic.TryAdd(level.Level, level);
        }
        Name = GetText("NAME");
        return true;
    }

    public SkillLevelInfo? GetSkillLevelInfo(int level) => m_SkillLevelInfoDic.GetValueOrDefault(level);

    public bool HasPassive(ePASSIVE_TYPE ePassiveType) => m_PassiveTypeList.Contains(ePassiveType);

    /// <summary>"NAME" or "DESC" in the player's language. Skills that look alike may share their texts.</summary>
    internal string GetText(string what) =>
        TextManager.Instance.FindClientText($"SKILL_{m_SkillId}_{what}") is { Length: > 0 } own ? own : TextManager.Instance.GetClientText($"SKILL_{resName}_{what}");

    public string GetSkillType() => TextManager.Instance.GetClientText(m_Type switch
    {
        eTYPE.eSTRENGTH => "SKILL_TYPE_3",
        eTYPE.eACTIVE => "SKILL_TYPE_2",
        _ => "SKILL_TYPE_1",
    });

    public bool IsAttackSkill() => m_SkillGroup is eSKILL_GROUP.ePHYSICAL_ATTACK or eSKILL_GROUP.eMAGICAL_ATTACK;

    public bool IsActiveTargetToEnemy() => IsAttackSkill() || m_SkillGroup == eSKILL_GROUP.eDEBUFF;

    public string GetEmphasizeTileSpriteName() => m_SkillGroup switch
    {
        eSKILL_GROUP.eDEFENSE or eSKILL_GROUP.eBUFF => BattleTile.BattleTileEmphasize.EMPHASIZE_BLUE_SKILL,
        eSKILL_GROUP.eRECOVERY => BattleTile.BattleTileEmphasize.EMPHASIZE_GREEN_SKILL,
        _ => BattleTile.BattleTileEmphasize.EMPHASIZE_RED_SKILL,
    };

    public string GetEmphasizeEffectName() => m_SkillGroup switch
    {
        eSKILL_GROUP.eDEFENSE or eSKILL_GROUP.eBUFF => EMPHASIZE_EFFECT_BLUE,
        eSKILL_GROUP.eRECOVERY => EMPHASIZE_EFFECT_GREEN,
        _ => EMPHASIZE_EFFECT_RED,
    };

    /// <summary>The ring around one who guards the others; of two kinds the later one shows.</summary>
    public string GetAuraEffectName() => m_PassiveTypeList.LastOrDefault(type => type is ePASSIVE_TYPE.eNEAREST_RESIST_AD or ePASSIVE_TYPE.eNEAREST_RESIST_MD) switch
    {
        ePASSIVE_TYPE.eNEAREST_RESIST_AD => "eff_auras_defense",
        ePASSIVE_TYPE.eNEAREST_RESIST_MD => "eff_auras_magicdefense",
        _ => "",
    };

    public bool IsStatusEffectAICondition() => m_eAICondition is eACTIVE_AI_CONDITION.eSTATUS_EFFECT or >= eACTIVE_AI_CONDITION.eHAS_POISON and <= eACTIVE_AI_CONDITION.eHAS_MAGICAL_SE;

    public eSTATUS_EFFECT GetSETypeByAICondition() => m_eAICondition switch
    {
        eACTIVE_AI_CONDITION.eHAS_POISON => eSTATUS_EFFECT.ePOISON,
        eACTIVE_AI_CONDITION.eHAS_INFLUENZA => eSTATUS_EFFECT.eINFLUENZA,
        eACTIVE_AI_CONDITION.eHAS_PARALYSIS => eSTATUS_EFFECT.ePARALYSIS,
        eACTIVE_AI_CONDITION.eHAS_SLEEP => eSTATUS_EFFECT.eSLEEP,
        eACTIVE_AI_CONDITION.eHAS_SILENCE => eSTATUS_EFFECT.eSILENCE,
        eACTIVE_AI_CONDITION.eHAS_CONFUSE => eSTATUS_EFFECT.eCONFUSE,
        eACTIVE_AI_CONDITION.eHAS_DARKNESS => eSTATUS_EFFECT.eDARKNESS,
        _ => eSTATUS_EFFECT.eNONE,
    };
}

/// <summary>What a skill does at one of its levels.</summary>
public sealed partial class SkillLevelInfo
{
    Skill? m_SkillInfo;

    public int Level => m_Level; int m_Level;
    public int CooldownTime => m_CooldownTime; int m_CooldownTime;
    public int Duration => m_Duration; int m_Duration;

    /// <summary>What it costs in action points before anything changes that.</summary>
    public int Soul { get; set; }

    public float Value1 => m_Value1; float m_Value1;
    public float Value2 => m_Value2; float m_Value2;
    public float Value3 => m_Value3; float m_Value3;
    public float Value4 => m_Value4; float m_Value4;
    public float Value5 => m_Value5; float m_Value5;

    /// <summary>The areas in which a target may be touched, and those that the skill then reaches.</summary>
    public IReadOnlyList<string> TouchAreaNameList => m_TouchAreaNameList; string[] m_TouchAreaNameList = [];
    public IReadOnlyList<string> SkillAreaNameList => m_SkillAreaNameList; string[] m_SkillAreaNameList = [];

    /// <summary>How far what it does reaches, in tiles, or how far away the one tile may be at which it is aimed; 0 for the whole map.</summary>
    public int Reach => TilesOf(m_SkillAreaNameList) is > 0 and var around ? around : TilesOf(m_TouchAreaNameList);

    static int TilesOf(string[] areas) => areas is [[.., var tiles], ..] && char.IsAsciiDigit(tiles) ? tiles - '0' : 0;

    public bool Parse(Skill? skillInfo, XmlNode node)
    {
        if (skillInfo is null)
            return true;
        m_SkillInfo = skillInfo;
        m_Level = node.Int("LVL");
        m_CooldownTime = node.Int("COOLTIME");
        m_Duration = node.Int("DURATION");
        m_Value1 = node.Decimal("VAL1");
        m_Value2 = node.Decimal("VAL2");
        m_Value3 = node.Decimal("VAL3");
        m_Value4 = node.Decimal("VAL4");
        m_Value5 = node.Decimal("VAL5");
        m_TouchAreaNameList = Names("RANGE_TARGET");
        m_SkillAreaNameList = Names("SKILL_TARGET");
        return true;

        string[] Names(string column) => node.Text(column) is "" or "0" ? [] : [.. node.Pieces(column).Select(name => name.ToLowerInvariant())];
    }

    /// <summary>The value that belongs to a kind of passive effect; 0 for one that the skill doesn't have.</summary>
    public float GetValue(Skill.ePASSIVE_TYPE ePassiveType)
    {
        for (int i = 0; i < m_SkillInfo?.PassiveTypeList.Count; i++)
            if (m_SkillInfo.PassiveTypeList[i] == ePassiveType)
                return i switch { 0 => m_Value1, 1 => m_Value2, 2 => m_Value3, 3 => m_Value4, 4 => m_Value5, _ => 0 };
        return 0;
    }
}
