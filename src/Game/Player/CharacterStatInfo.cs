/*
 * Turns a table row, or an array of stats, into base values and works out from them the totals
 * that a fight or a display reads. Parse fills the base values, CalStatByLevel grows them to a
 * level, and UpdateStat clears every source, collects training, items, skills, leaders and the
 * owner's bonuses anew, and folds them into layer 1 and the total. The sources share arrays
 * indexed by eSTATUS, while resistances and special values are kept beside them. A change of
 * equipment, skills or training therefore shows in the getters after the next UpdateStat.
 */
using System.Xml;

namespace Cairnwake.Game;

/// <summary>
/// The stats of a character at one level, and for a hero all that raises them. Layer 1 is the base value with everything
/// that is counted in the stat's own unit; the total adds what is counted in percent, and then the passive skills. Sums
/// are in single precision, for players compare what they see with others.
/// </summary>
public sealed class CharacterStatInfo
{
    /// <summary>What a training multiplies by, and the percent that a hero more and a level of intimacy more give.</summary>
    public const float TRAINING_STAT_VAL = 1.065f, ADV_COUNT_STAT_VAL = 1, INTIMACY_STAT_VAL = 0.2f;

    /// <summary>So much health is worth a point of damage.</summary>
    public const float POWER_HP_DIV = 2;

    /// <summary>From this base value on health is evened out between players.</summary>
    const int EvenedHP = 11;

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

    /// <summary>What isn't a stat of its own; all in percent but the first two.</summary>
    struct Special
    {
        /// <summary>
        /// Both are signed: item effects add to the first or subtract from it, and subtract from
        /// the second.
        /// </summary>
        public int APConsumption, CooldownTimeConsumption;
        public int StatusEffectChance, StatusEffectResPer, AddWeakDamagePer, SkillAttackBloodSucking, MoveAttackBloodSucking;
        public float CooldownDecreaseChance, AddSkillDamagePer, AddChainComboDamagePer, AddShieldLinkArmorPer;
    }

    /// <summary>
    /// Left out of Counts on purpose of the reset: InitSettingValues must keep these values, for
    /// all other sums are worked out from them. Clone has to copy them separately for the same
    /// reason.
    /// </summary>
    readonly int[] m_BaseStatus = New<int>();
    /// <summary>
    /// SetStat makes both equal to the base value, so they can be read before any UpdateStat.
    /// </summary>
    readonly float[] m_TotalLayer1Value = New<float>(), m_TotalValue = New<float>();

    // What the total adds to layer 1, as of the last UpdateStat. A monster that was only grown to its level has none.
    readonly float[] m_Layer2MultiplyValue = New<float>(), m_Layer2AbsValue = New<float>();

    // Each source has its own sums, by stat.
    readonly int[] m_TrainingStatus = New<int>(), m_IntimacyAbsValue = New<int>(), m_SkinAbsValue = New<int>(), m_AdvCntAbsValue = New<int>();
    /// <summary>
    /// The first holds what owned dolls give to damage and health and the flat options of the doll
    /// taken along; the second holds that doll's percents.
    /// </summary>
    readonly float[] m_DollAbsValue = New<float>(), m_DollMultiplyValue = New<float>();
    /// <summary>
    /// Flat amounts enter layer 1, percents the step after it. A percent is held as whole points,
    /// so 20 means a fifth more.
    /// </summary>
    readonly float[] m_ItemAbsValue = New<float>(), m_ItemMultiplyValue = New<float>();
    /// <summary>
    /// Unlike those of items, the flat amounts here are added after the percents and so are not
    /// raised by them.
    /// </summary>
    readonly float[] m_SkillAbsValue = New<float>(), m_SkillMultiplyValue = New<float>();
    readonly float[] m_TacticsAbsValue = New<float>();

    /// <summary>
    /// Indexed by eSTATUS_EFFECT, not by eSTATUS like the arrays above.
    /// </summary>
    readonly bool[] m_StatusEffectResist = new bool[(int)eSTATUS_EFFECT.eCOUNT];
    Special special;
    /// <summary>
    /// The first keeps the values of the row or the level; the second starts as a clone of it at
    /// each reset and takes what skills and items add.
    /// </summary>
    BattleAttribute m_BaseBattleAttribute = new(), m_BattleAttribute = new();
    BattleAttribute.eTYPE m_MoveAtkAttr = BattleAttribute.eTYPE.eSTAB;

    /// <summary>
    /// A label for the values held here: setting it doesn't grow any stat, which CalStatByLevel
    /// does.
    /// </summary>
    public int m_Level { get; set; }

    /// <summary>
    /// The outer array is new at each call, but it holds the fields' own arrays, so clearing or
    /// copying through it reaches them. A new source of whole numbers must be listed here, or it
    /// would survive a reset and be missing from clones.
    /// </summary>
    int[][] Counts => [m_TrainingStatus, m_IntimacyAbsValue, m_SkinAbsValue, m_AdvCntAbsValue];

    /// <summary>
    /// The same for the sums in single precision. Most of them are filled with +=, so one that is
    /// not listed would grow with each UpdateStat.
    /// </summary>
    float[][] Sums =>
    [
        m_TotalLayer1Value, m_TotalValue, m_Layer2MultiplyValue, m_Layer2AbsValue, m_DollAbsValue, m_DollMultiplyValue, m_ItemAbsValue, m_ItemMultiplyValue,
        m_SkillAbsValue, m_SkillMultiplyValue, m_TacticsAbsValue,
    ];

    /// <summary>Reads the row of one level.</summary>
    public bool Parse(XmlNode node, BattleAttribute.eTYPE moveAttAttr)
    {
        // The order matters. The attributes are read before the reset, which clones them, and the
        // stats are set after it, since the reset also clears the totals that SetStat writes.
        m_Level = node.Int("LVL");
        m_MoveAtkAttr = moveAttAttr;
        m_BaseBattleAttribute.Parse(node);
        InitSettingValues();
        foreach ((string column, eSTATUS stat) in Columns)
            SetStat(stat, node.Int(column));
        // The columns hold no resistances; these six stats are taken from the attributes read
        // above.
        SetResistances();
        return true;
    }

    /// <summary>Takes the stats as they are, for a creature that a monster calls.</summary>
    public bool Parse(int level, int[] stats)
    {
        // The array is read by the number of each eSTATUS and must have an entry for every one; a
        // shorter one throws. Resistances are taken from it like any other stat.
        m_Level = level;
        m_MoveAtkAttr = BattleAttribute.eTYPE.eHACK;
        m_BaseBattleAttribute.Init();
        InitSettingValues();
        for (int stat = 0; stat < m_BaseStatus.Length; stat++)
            SetStat((eSTATUS)stat, stats[stat]);
        return true;
    }

    /// <summary>
    /// Gives a copy that shares no array of stats with this one, so that growing or updating the
    /// copy leaves the source alone.
    /// </summary>
    public CharacterStatInfo Clone()
    {
        // Special is a struct, so assigning it copies its values; the attributes are objects and
        // need clones of their own.
        CharacterStatInfo copy = new()
        {
            m_Level = m_Level,
            m_MoveAtkAttr = m_MoveAtkAttr,
            special = special,
            m_BaseBattleAttribute = m_BaseBattleAttribute.Clone(),
            m_BattleAttribute = m_BattleAttribute.Clone(),
        };
        m_BaseStatus.CopyTo(copy.m_BaseStatus, 0);
        m_StatusEffectResist.CopyTo(copy.m_StatusEffectResist, 0);
        // Pairs the arrays by their place in the list, which is the same for both objects because
        // one property builds both lists.
        foreach ((Array from, Array to) in Counts.Zip(copy.Counts))
            from.CopyTo(to, 0);
        foreach ((Array from, Array to) in Sums.Zip(copy.Sums))
            from.CopyTo(to, 0);
        return copy;
    }

    /// <summary>Grows a copy of the character's first level to <paramref name="lvl"/>; <paramref name="baseStatInfo"/> may be that copy itself.</summary>
    public void CalStatByLevel(CharInfo charInfo, int lvl, CharacterStatInfo baseStatInfo)
    {
        // Clears bonuses but keeps the base values, which must still be those of the first level.
        // Calling this again on the same object would grow what has already grown.
        InitSettingValues();
        m_Level = lvl;
        m_MoveAtkAttr = baseStatInfo.m_MoveAtkAttr;
        // The first level has the exponent 0 and stays as it is. With a factor of 1.1, level 3 has
        // 1.1 * 1.1 = 1.21, so 100 health becomes 121.
        double growth = Math.Pow(charInfo.StatFactor, lvl - 1);
        SetStat(eSTATUS.eHP, UtilFunc.GetRoundToInt(growth * m_BaseStatus[(int)eSTATUS.eHP]));
        SetStat(eSTATUS.eDAMAGE, UtilFunc.GetRoundToInt(growth * m_BaseStatus[(int)eSTATUS.eDAMAGE]));
        // Reads the other object's base with its training, skins and the like. Where it is this
        // very object, the reset above has emptied those, and each stat is set to its own value.
        foreach (eSTATUS stat in Steady)
            SetStat(stat, baseStatInfo.GetBaseValue(stat));
        // In PVP mode all attributes are scaled by one factor; elsewhere they stay as they are.
        float evened = PlayManager.Instance.IsPVPMode() ? PVPManager.Instance.PVPAttributeCorrect : 1;
        // Both sets are written, because a later reset restores the current one from the base one
        // and would otherwise lose the scaling. Each entry is read before it is written, so the
        // source may be this object.
        for (int i = 0; i < (int)BattleAttribute.eTYPE.eCOUNT; i++)
            m_BaseBattleAttribute[i] = m_BattleAttribute[i] = UtilFunc.GetRoundToInt(evened * baseStatInfo.m_BattleAttribute[i]);
        // Has to follow the scaling, as it copies the base attributes into the resistance stats.
        SetResistances();
        // Skills from the character's own table are applied for advType 0 alone.
        if (charInfo.advType != 0)
            return;
        // Levels are looked up by the skill's position, so SkillLvls must be at least as long as
        // SkillIDs. Numbers without a skill are skipped.
        for (int i = 0; i < charInfo.SkillIDs.Length; i++)
            if (SkillManager.Instance.GetSkillInfoById(charInfo.SkillIDs[i]) is { } skill)
                SetSkillValue(skill, charInfo.SkillLvls[i]);
    }

    /// <summary>Gives a stat a value of its own, to which nothing is added until the next <see cref="UpdateStat"/>.</summary>
    public void SetStat(eSTATUS eStat, int value)
    {
        // Without this, the getters for layer 2 would still tell bonuses that the new total no
        // longer contains. The sums of the single sources stay as they are.
        m_Layer2AbsValue[(int)eStat] = m_Layer2MultiplyValue[(int)eStat] = 0;
        m_BaseStatus[(int)eStat] = value;
        m_TotalLayer1Value[(int)eStat] = m_TotalValue[(int)eStat] = value;
    }

    /// <summary>Works out all stats afresh, for a hero with all that it has; in battle the team's doll helps too.</summary>
    public void UpdateStat(AdvInfo? advInfo, bool inGame)
    {
        // Starting from nothing makes repeated calls give the same result instead of adding each
        // bonus again. With no hero the loop at the end still runs, and the totals come from the
        // base values alone.
        InitSettingValues();
        if (advInfo is not null)
        {
            // The sources must all be in place before the loop below, since GetModeRatio looks at
            // health with training and the owner's bonuses included.
            SetTrainingValue(advInfo);
            SetItemValue(advInfo);
            SetSkillValue(advInfo);
            SetTacticsValue(advInfo);
            // There is none for a hero that is only shown, nor for another player's while
            // MatchUserInfo is unset; such a hero keeps its training, items and skills.
            if (advInfo.Company is { } company)
            {
                // One percent of the base for each of Heroes: with 20 the part is 0.2, and 500
                // base damage gains 100.
                SetPercentOfBase(m_AdvCntAbsValue, ADV_COUNT_STAT_VAL / 100 * company.Heroes);
                // A fifth of a percent for each point of Intimacy: with 50 the part is 0.1, and
                // 500 base damage gains 50.
                SetPercentOfBase(m_IntimacyAbsValue, INTIMACY_STAT_VAL / 100 * company.Intimacy);
                // The divisor must be a float; whole numbers would turn everything below 100
                // percent into 0.
                SetPercentOfBase(m_SkinAbsValue, SkinPercent(company) / 100f);
                SetDollHaveValue(company);
                if (inGame)
                    SetDollUseValue(company.Doll);
            }
        }
        // An example for health outside PVP: base 1000, training 65, items 135 and owned dolls 50
        // make 1250 in layer 1. With 20 percent from items, skills and doll the total is 1250 *
        // 1.2 = 1500.
        for (int s = 0; s < m_BaseStatus.Length; s++)
        {
            // Items and tactics may have fractions and are rounded as one sum; the other sources
            // were rounded when they were worked out.
            int flat = UtilFunc.GetRoundToInt(m_ItemAbsValue[s] + m_TacticsAbsValue[s])
                + m_TrainingStatus[s] + m_IntimacyAbsValue[s] + m_SkinAbsValue[s] + m_AdvCntAbsValue[s];
            // The doll's flat part joins before the rounding, so its fractions count here. The
            // mode's factor applies to the whole layer, not to the base value alone.
            m_TotalLayer1Value[s] = UtilFunc.GetRoundToInt((m_DollAbsValue[s] + flat + m_BaseStatus[s]) * GetModeRatio((eSTATUS)s));
            m_Layer2AbsValue[s] = m_SkillAbsValue[s];
            // Percents of different sources are added, not multiplied with each other: 10 from an
            // item and 10 from a skill give 20, not 21.
            m_Layer2MultiplyValue[s] = m_ItemMultiplyValue[s] + m_SkillMultiplyValue[s] + m_DollMultiplyValue[s];
            // Only layer 1 is multiplied and rounded. The flat skill values come on top unrounded,
            // so a total can have a fraction if they have one.
            m_TotalValue[s] = m_Layer2AbsValue[s] + UtilFunc.GetRoundToInt(m_TotalLayer1Value[s] * ((m_Layer2MultiplyValue[s] + 100) * 0.01f));
        }
    }

    /// <summary>Without what items, tactics and percents add.</summary>
    public int GetBaseValue(eSTATUS eStatType)
    {
        // Includes training, intimacy, skins, the number of heroes and dolls. The doll's part is
        // cut to a whole number, so 2.9 counts as 2.
        int s = (int)eStatType;
        return m_BaseStatus[s] + m_TrainingStatus[s] + m_IntimacyAbsValue[s] + m_SkinAbsValue[s] + m_AdvCntAbsValue[s] + (int)m_DollAbsValue[s];
    }

    /// <summary>
    /// The flat part alone, from items, runes and item effects; percents are told by
    /// GetLayer2MultiplyValue.
    /// </summary>
    public float GetItemValue(eSTATUS eStatType) => m_ItemAbsValue[(int)eStatType];

    /// <summary>
    /// In percent points without the 100 of the stat itself: 20 stands for a factor of 1.2.
    /// </summary>
    public float GetLayer2MultiplyValue(eSTATUS eStatType) => m_Layer2MultiplyValue[(int)eStatType];

    /// <summary>
    /// What passive skills add flat, after the percents.
    /// </summary>
    public float GetLayer2AbsValue(eSTATUS eStatType) => m_Layer2AbsValue[(int)eStatType];

    public float GetTotalValue(eSTATUS eStatType) => m_TotalValue[(int)eStatType];

    /// <summary>Champions have more of some stats, and some points of action more.</summary>
    public float GetToTotalValueLayer1(eSTATUS eStatType, BattleObject? owner)
    {
        // Without an owner, or for one that is no champion, layer 1 is returned unchanged.
        float layer = m_TotalLayer1Value[(int)eStatType];
        if (owner == null || !owner.IsChampion())
            return layer;
        float factor = owner.GetChampionStatusFactor(eStatType);
        // For points of action the factor is an amount to add: 5 with a factor of 2 gives 7. For
        // other stats it multiplies: 200 with 1.5 gives 300.
        return eStatType == eSTATUS.eAP ? layer + UtilFunc.GetRoundToInt(factor) : UtilFunc.GetRoundToInt(layer * factor);
    }

    /// <summary>
    /// Includes what skills and items add to the attribute, unlike the base value that the next
    /// method returns.
    /// </summary>
    public int GetAttributeValue(BattleAttribute.eTYPE eAttrType) => m_BattleAttribute[(int)eAttrType];
    public int GetBaseAttributeValue(BattleAttribute.eTYPE eAttrType) => m_BaseBattleAttribute[(int)eAttrType];
    public bool HasStatusEffectResist(eSTATUS_EFFECT eSEType) => m_StatusEffectResist[(int)eSEType];
    public BattleAttribute.eTYPE GetMoveAttackAttr() => m_MoveAtkAttr;

    /// <summary>
    /// Can be negative, when effects that lower the consumption outweigh those that raise it.
    /// </summary>
    public int GetSkillAPConsumption() => special.APConsumption;
    /// <summary>
    /// Effects are subtracted, so a shortening by 1 reads as -1 here.
    /// </summary>
    public int GetSkillCooldownTimeConsumption() => special.CooldownTimeConsumption;
    /// <summary>
    /// The sum of the runes' options and the tactics of the owner's supporter leader.
    /// </summary>
    public float GetSkillCooldownDecreaseChance() => special.CooldownDecreaseChance;
    public int GetStatusEffectChance() => special.StatusEffectChance;
    public int GetStatusEffectResPer() => special.StatusEffectResPer;
    public int GetAddWeakDamagePer() => special.AddWeakDamagePer;
    public float GetAddSkillDamagePer() => special.AddSkillDamagePer;
    public float GetAddChainComboDamagePer() => special.AddChainComboDamagePer;
    public float GetAddShieldLinkArmorPer() => special.AddShieldLinkArmorPer;
    public float GetSkillAttackBloodSucking() => special.SkillAttackBloodSucking;
    public float GetMoveAttackBloodSucking() => special.MoveAttackBloodSucking;

    /// <summary>How strong it is, in one number.</summary>
    public int GetPower() => UtilFunc.GetRoundToInt((int)m_TotalValue[(int)eSTATUS.eHP] / POWER_HP_DIV + (int)m_TotalValue[(int)eSTATUS.eDAMAGE]);

    /// <summary>
    /// Stores the gain alone, not the trained value, because UpdateStat adds the base itself.
    /// </summary>
    public void SetTrainingValue(AdvInfo advInfo)
    {
        Array.Clear(m_TrainingStatus);
        if (advInfo.training < 1)
            return;
        // Compounds with each training: after two the factor is 1.065 * 1.065 = 1.134225, so a
        // base of 1000 gains 134.
        double growth = Math.Pow(TRAINING_STAT_VAL, advInfo.training);
        foreach (eSTATUS stat in (ReadOnlySpan<eSTATUS>)[eSTATUS.eHP, eSTATUS.eDAMAGE])
            m_TrainingStatus[(int)stat] = UtilFunc.GetRoundToInt(growth * m_BaseStatus[(int)stat] - m_BaseStatus[(int)stat]);
    }

    /// <summary>The leaders of the hero's owner teach all heroes something.</summary>
    public void SetTacticsValue(AdvInfo advInfo)
    {
        // Runes and item effects add to the same special values, hence += here; accuracy has an
        // array that no other source writes, and is assigned. A missing owner or leader gives 0.
        special.AddChainComboDamagePer += Tactics(eCHAR_JOB.eFIGHTER);
        special.AddShieldLinkArmorPer += Tactics(eCHAR_JOB.eGUARDIAN);
        m_TacticsAbsValue[(int)eSTATUS.eACCURACY] = Tactics(eCHAR_JOB.eRANGER);
        special.AddSkillDamagePer += Tactics(eCHAR_JOB.eMAGICIAN);
        special.CooldownDecreaseChance += Tactics(eCHAR_JOB.eSUPPORTER);

        float Tactics(eCHAR_JOB job) => advInfo.Company?.Leader(job)?.TacticsVal1 ?? 0;
    }

    /// <summary>Adds what a passive skill gives all the time.</summary>
    public void SetSkillValue(Skill skillInfo, int level)
    {
        // A level that the skill doesn't have gives nothing.
        if (skillInfo.GetSkillLevelInfo(level) is not { } levelInfo)
            return;
        foreach (Skill.ePASSIVE_TYPE type in skillInfo.PassiveTypeList)
        {
            // The tests below rely on the order of the enum. Resistances map by their distance
            // from the first, so eRESIST_STAB goes to attribute 1. Decreases map by distance to
            // the increase at the same place and negate the value, so both ranges must list their
            // stats in one order.
            int value = (int)levelInfo.GetValue(type);
            if (type == Skill.ePASSIVE_TYPE.eINCREASE_STATUS_EFFECT_CHANCE)
                special.StatusEffectChance += value;
            else if (type is >= Skill.ePASSIVE_TYPE.eRESIST_STAB and <= Skill.ePASSIVE_TYPE.eRESIST_WIND)
                m_BattleAttribute[type - Skill.ePASSIVE_TYPE.eRESIST_STAB + 1] += value;
            else if (type is >= Skill.ePASSIVE_TYPE.eSTATUS_INCREASE_DAMAGE and <= Skill.ePASSIVE_TYPE.eSTATUS_INCREASE_AP)
                Change(type, value);
            else if (type is >= Skill.ePASSIVE_TYPE.eSTATUS_DECREASE_DAMAGE and <= Skill.ePASSIVE_TYPE.eSTATUS_DECREASE_AP)
                Change(type - Skill.ePASSIVE_TYPE.eSTATUS_DECREASE_DAMAGE + Skill.ePASSIVE_TYPE.eSTATUS_INCREASE_DAMAGE, -value);
        }

        // A local step that increases and decreases share; a decrease arrives with a negative
        // value.
        void Change(Skill.ePASSIVE_TYPE increase, int value)
        {
            // Named one by one because the passive types and the stats are separate enums, whose
            // numbers need not agree.
            eSTATUS stat = increase switch
            {
                Skill.ePASSIVE_TYPE.eSTATUS_INCREASE_DAMAGE => eSTATUS.eDAMAGE,
                Skill.ePASSIVE_TYPE.eSTATUS_INCREASE_HP => eSTATUS.eHP,
                Skill.ePASSIVE_TYPE.eSTATUS_INCREASE_ARMOR => eSTATUS.eARMOR,
                Skill.ePASSIVE_TYPE.eSTATUS_INCREASE_ACC => eSTATUS.eACCURACY,
                Skill.ePASSIVE_TYPE.eSTATUS_INCREASE_DODGE => eSTATUS.eDODGE,
                Skill.ePASSIVE_TYPE.eSTATUS_INCREASE_PIERCE => eSTATUS.ePIERCE,
                Skill.ePASSIVE_TYPE.eSTATUS_INCREASE_BLOCK => eSTATUS.eBLOCK,
                Skill.ePASSIVE_TYPE.eSTATUS_INCREASE_CRI => eSTATUS.eCRITICAL,
                Skill.ePASSIVE_TYPE.eSTATUS_INCREASE_CRI_DMG => eSTATUS.eCRITICAL_DAMAGE,
                Skill.ePASSIVE_TYPE.eSTATUS_INCREASE_SPEED => eSTATUS.eSPEED,
                Skill.ePASSIVE_TYPE.eSTATUS_INCREASE_AP => eSTATUS.eAP,
                _ => eSTATUS.eNONE, // it acts in battle
            };
            // The same number means different things: 10 is ten percent for health and damage, but
            // ten points for any other stat.
            if (stat != eSTATUS.eNONE)
                (stat is eSTATUS.eHP or eSTATUS.eDAMAGE ? m_SkillMultiplyValue : m_SkillAbsValue)[(int)stat] += value;
        }
    }

    /// <summary>
    /// One place for each stat, so that any eSTATUS below eCOUNT can be used as an index.
    /// </summary>
    static T[] New<T>() => new T[(int)eSTATUS.eCOUNT];

    /// <summary>Forgets all but the base values.</summary>
    void InitSettingValues()
    {
        // Empties the arrays in place; the fields are readonly and keep their arrays for the
        // object's whole life.
        foreach (int[] counts in Counts)
            Array.Clear(counts);
        foreach (float[] sums in Sums)
            Array.Clear(sums);
        Array.Clear(m_StatusEffectResist);
        special = default;
        // It must be a clone. Were the base object itself used, each update would raise the base
        // attributes for good.
        m_BattleAttribute = m_BaseBattleAttribute.Clone();
    }

    /// <summary>
    /// Reads the base attributes, so these have to be filled or scaled before the call.
    /// </summary>
    void SetResistances()
    {
        // Needs the six resistance stats to follow each other from eSTAB_RES in the order of
        // attributes 1 to 6; entry 0 of the attributes has no stat here.
        for (int i = 0; i < 6; i++)
            SetStat(eSTATUS.eSTAB_RES + i, m_BaseBattleAttribute[i + 1]);
    }

    /// <summary>Between players health counts by a factor, but for things that have next to none.</summary>
    float GetModeRatio(eSTATUS eStatType) =>
        eStatType == eSTATUS.eHP && PlayManager.Instance.IsPVPMode() && GetBaseValue(eSTATUS.eHP) >= EvenedHP ? PVPManager.Instance.PVPHPCorrect : 1;

    /// <summary>
    /// The part is a fraction, 0.08 for 8 percent. Damage and health are the stats that gain,
    /// always from the bare base value, so these bonuses don't raise each other.
    /// </summary>
    void SetPercentOfBase(int[] source, float part)
    {
        source[(int)eSTATUS.eDAMAGE] = UtilFunc.GetRoundToInt(part * m_BaseStatus[(int)eSTATUS.eDAMAGE]);
        source[(int)eSTATUS.eHP] = UtilFunc.GetRoundToInt(part * m_BaseStatus[(int)eSTATUS.eHP]);
    }

    /// <summary>Every skin that the owner has helps every hero.</summary>
    static int SkinPercent(ICompany company)
    {
        // Adds whole percents: skins with 3 and 5 make 8. Unknown skins and those with another
        // kind of option are passed over.
        int percent = 0;
        foreach (int id in company.Skins)
            if (CharacterInfoManager.Instance.GetSkinInfoById(id) is { OptionType: CharSkinInfo.eOPTION_TYPE.eDAMAGE_AND_HP } skin)
                percent += skin.OptionVal;
        return percent;
    }

    /// <summary>
    /// Fills the items' sums and raises attributes directly, so it must run once after a reset; a
    /// second run would count all items again.
    /// </summary>
    void SetItemValue(AdvInfo advInfo)
    {
        // GetItemSlot picks the items of the team being edited where that team has its own, so the
        // result can differ from what the hero wears as a rule.
        for (int index = 0; index < AdvInfo.MAX_ITEM_SLOT; index++)
        {
            if (advInfo.GetItemSlot(index) is not { } item)
                continue;
            bool isRune = item.itemInfo.IsRune();
            // Runes and other items work out their values by different methods but end in the same
            // sums.
            for (int s = 0; s < m_ItemAbsValue.Length; s++)
                m_ItemAbsValue[s] += isRune ? item.GetRuneValue((eSTATUS)s) : item.GetTotalStatValue((eSTATUS)s);
            if (isRune)
                SetRuneOptions(item);
            // Resistance against everything is no attribute of its own, so it is spread over the
            // six.
            RaiseAttributes(item.statInfo.GetSGValue(eSTATUS.eALL_RES));
        }
        // What spells give against everything is in this sum too, and so counts twice; players know it that way.
        RaiseAttributes(UtilFunc.GetRoundToInt(m_ItemAbsValue[(int)eSTATUS.eALL_RES]));
        // Resistances against a single attribute follow, after all items are summed: eSTAB_RES + 0
        // goes to attribute 1, and so on to 6.
        for (int i = 0; i < 6; i++)
            m_BattleAttribute[i + 1] += UtilFunc.GetRoundToInt(m_ItemAbsValue[(int)eSTATUS.eSTAB_RES + i]);
        // Effects come from what is worn now, and are added to the sums already collected from the
        // items' own values.
        foreach (Pair<ItemInfo, ItemEffectInfo> effect in advInfo.GetMyItemEffectInfoList())
            SettingItemEffect(effect.Value);
        // A set of three pieces can appear twice in this list, once for two pieces and once for
        // three, and both effects count.
        foreach (Pair<SetItemInfo, ItemEffectInfo> effect in advInfo.GetMySetItemEffectInfoList())
            SettingItemEffect(effect.Value);

        // An amount below 1 does nothing, so a negative one can't lower the attributes.
        void RaiseAttributes(int by)
        {
            for (int i = 1; i <= 6 && by >= 1; i++)
                m_BattleAttribute[i] += by;
        }
    }

    void SetRuneOptions(ItemSlot rune)
    {
        // Values that are floats in Special keep their fractions; the options for whole numbers go
        // through Whole.
        special.CooldownDecreaseChance += rune.GetRuneUpgradeStatValue(eRUNE_UPGRADE_STATUS.eCOOLTIME_DECREASE);
        special.StatusEffectResPer += Whole(eRUNE_UPGRADE_STATUS.eSTATUS_EFFECT_RES);
        special.StatusEffectChance += Whole(eRUNE_UPGRADE_STATUS.eSTATUS_EFFECT_CHANCE);
        special.AddWeakDamagePer += Whole(eRUNE_UPGRADE_STATUS.eWEAK_DAMAGE);
        special.AddChainComboDamagePer += rune.GetRuneUpgradeStatValue(eRUNE_UPGRADE_STATUS.eCHAIN_COMBO_DAMAGE);
        special.AddShieldLinkArmorPer += rune.GetRuneUpgradeStatValue(eRUNE_UPGRADE_STATUS.eSHIELD_LINK_ARMOR);
        special.AddSkillDamagePer += rune.GetRuneUpgradeStatValue(eRUNE_UPGRADE_STATUS.eSKILL_DAMAGE);
        special.MoveAttackBloodSucking += Whole(eRUNE_UPGRADE_STATUS.eMOVE_ATTACK_BLOOD_SUCKING);
        special.SkillAttackBloodSucking += Whole(eRUNE_UPGRADE_STATUS.eSKILL_ATTACK_BLOOD_SUCKING);

        // Rounds each rune by itself: two runes with 1.4 each give 1 + 1 = 2, not 3.
        int Whole(eRUNE_UPGRADE_STATUS option) => UtilFunc.GetRoundToInt(rune.GetRuneUpgradeStatValue(option));
    }

    /// <summary>Effects that the list leaves out act in battle.</summary>
    void SettingItemEffect(ItemEffectInfo itemEffInfo)
    {
        // One value serves for all kinds of effect; the kind decides whether it is a percent, a
        // flat amount or isn't used.
        int value = itemEffInfo.Value;
        switch (itemEffInfo.EffectType)
        {
            case ItemEffectInfo.eEFFECT.eMOVE_ATTACK_BLOODSUCKING: special.MoveAttackBloodSucking += value; break;
            case ItemEffectInfo.eEFFECT.eSKILL_ATTACK_BLOODSUCKING: special.SkillAttackBloodSucking += value; break;
            case ItemEffectInfo.eEFFECT.eUSING_SKILL_INCREASE_AP_CONSUMPTION: special.APConsumption += value; break;
            case ItemEffectInfo.eEFFECT.eUSING_SKILL_DECREASE_AP_CONSUMPTION: special.APConsumption -= value; break;
            case ItemEffectInfo.eEFFECT.eDECREASE_SKILL_COOLDOWN_TIME: special.CooldownTimeConsumption -= value; break;
            case ItemEffectInfo.eEFFECT.eMOVE_ATTACK_INCREASE_CHAIN_DAMAGE: special.AddChainComboDamagePer += value; break;
            case ItemEffectInfo.eEFFECT.eSKILL_ATTACK_INCREASE_DAMAGE: special.AddSkillDamagePer += value; break;
            case ItemEffectInfo.eEFFECT.eADD_WEAK_DAMAGE: special.AddWeakDamagePer += value; break;
            case ItemEffectInfo.eEFFECT.eINCREASE_EFFECT_RES: special.StatusEffectResPer += value; break;

            // For health and damage the value is a percent of layer 1, for the stats below it is a
            // flat amount within layer 1.
            case ItemEffectInfo.eEFFECT.eSTATUS_INCREASE_MAX_HP: m_ItemMultiplyValue[(int)eSTATUS.eHP] += value; break;
            case ItemEffectInfo.eEFFECT.eSTATUS_INCREASE_DAMAGE: m_ItemMultiplyValue[(int)eSTATUS.eDAMAGE] += value; break;
            case ItemEffectInfo.eEFFECT.eSTATUS_INCREASE_ARMOR: m_ItemAbsValue[(int)eSTATUS.eARMOR] += value; break;
            case ItemEffectInfo.eEFFECT.eSTATUS_INCREASE_DODGE: m_ItemAbsValue[(int)eSTATUS.eDODGE] += value; break;
            case ItemEffectInfo.eEFFECT.eSTATUS_INCREASE_PIERCE: m_ItemAbsValue[(int)eSTATUS.ePIERCE] += value; break;
            case ItemEffectInfo.eEFFECT.eSTATUS_INCREASE_CRITICAL: m_ItemAbsValue[(int)eSTATUS.eCRITICAL] += value; break;
            case ItemEffectInfo.eEFFECT.eSTATUS_INCREASE_CRITICAL_DAMAGE: m_ItemAbsValue[(int)eSTATUS.eCRITICAL_DAMAGE] += value; break;
            case ItemEffectInfo.eEFFECT.eSTATUS_INCREASE_ACCURACY: m_ItemAbsValue[(int)eSTATUS.eACCURACY] += value; break;
            case ItemEffectInfo.eEFFECT.eSTATUS_DECREASE_SPEED: m_ItemAbsValue[(int)eSTATUS.eSPEED] -= value; break;
            case ItemEffectInfo.eEFFECT.eSTATUS_INCREASE_AP: m_ItemAbsValue[(int)eSTATUS.eAP] += value; break;
            case ItemEffectInfo.eEFFECT.eSTATUS_DECREASE_MAX_AP: m_ItemAbsValue[(int)eSTATUS.eAP] -= value; break;
            // These two take away 2 whatever their value says.
            case ItemEffectInfo.eEFFECT.e140 or ItemEffectInfo.eEFFECT.e141: m_ItemAbsValue[(int)eSTATUS.eAP] -= 2; break;

            // A resistance is either there or not, so the value plays no part and a second source
            // changes nothing.
            case ItemEffectInfo.eEFFECT.eRESIST_DARKNESS: Resist(eSTATUS_EFFECT.eDARKNESS); break;
            case ItemEffectInfo.eEFFECT.eRESIST_SILENCE: Resist(eSTATUS_EFFECT.eSILENCE); break;
            case ItemEffectInfo.eEFFECT.eRESIST_POISON: Resist(eSTATUS_EFFECT.ePOISON); break;
            case ItemEffectInfo.eEFFECT.eRESIST_SLEEP: Resist(eSTATUS_EFFECT.eSLEEP); break;
            case ItemEffectInfo.eEFFECT.eRESIST_CONFUSE: Resist(eSTATUS_EFFECT.eCONFUSE); break;
            case ItemEffectInfo.eEFFECT.eRESIST_INFLUENZA: Resist(eSTATUS_EFFECT.eINFLUENZA); break;
            case ItemEffectInfo.eEFFECT.eRESIST_PARALYSIS: Resist(eSTATUS_EFFECT.ePARALYSIS); break;
            // Sets every flag, including those of effects that have no case of their own here.
            case ItemEffectInfo.eEFFECT.eRESIST_ALL_SE: Array.Fill(m_StatusEffectResist, true); break;
            case ItemEffectInfo.eEFFECT.eINCREASE_RESIST:
                // One effect can name several attributes, and each gains the full value;
                // eALL_ROUND is passed over.
                foreach (BattleAttribute.eTYPE attribute in itemEffInfo.GetAttributeList())
                    if (attribute != BattleAttribute.eTYPE.eALL_ROUND)
                        m_BattleAttribute[(int)attribute] += value;
                break;
        }

        void Resist(eSTATUS_EFFECT effect) => m_StatusEffectResist[(int)effect] = true;
    }

    /// <summary>The skill with which a hero is born grows with each rebirth; the others have levels.</summary>
    void SetSkillValue(AdvInfo advInfo)
    {
        // Level 1 stands for no rebirth, so two rebirths give level 3. The character must have at
        // least one skill number, or the index throws.
        Apply(advInfo.charInfo.SkillIDs[0], advInfo.trans + 1);
        foreach (AdvSkillInfo learned in advInfo.listAdvSkillInfo)
            Apply(learned.SkillId, learned.SkillLvl);

        void Apply(int id, int level)
        {
            // Active skills are left out, and so are unknown numbers and levels below 1.
            if (level >= 1 && SkillManager.Instance.GetSkillInfoById(id) is { Type: Skill.eTYPE.ePASSIVE } skill)
                SetSkillValue(skill, level);
        }
    }

    /// <summary>Dolls help their owner's heroes by being there.</summary>
    void SetDollHaveValue(ICompany company)
    {
        float part = company.OwnedDolls / 100;
        // Assigned rather than added, and rounded at once, so GetBaseValue loses nothing of these
        // two when it cuts the doll's part.
        m_DollAbsValue[(int)eSTATUS.eDAMAGE] = UtilFunc.GetRoundToInt(part * m_BaseStatus[(int)eSTATUS.eDAMAGE]);
        m_DollAbsValue[(int)eSTATUS.eHP] = UtilFunc.GetRoundToInt(part * m_BaseStatus[(int)eSTATUS.eHP]);
    }

    /// <summary>The doll that the team has taken along.</summary>
    void SetDollUseValue((int Id, int Level) doll)
    {
        (int id, int lvl) = doll;
        // A level below 1 counts as no doll; one that the tables don't know gives nothing either.
        if (lvl < 1 || DollManager.Instance.GetDollInfo(id) is not { } info || DollManager.Instance.GetStatInfo(id, lvl) is not { } stats)
            return;
        for (int i = 0; i < stats.eUseOptionType.Length; i++)
        {
            // The options are counted from 1 there, but from 0 in the array.
            float value = info.GetDollUseStat(i + 1, lvl);
            switch (stats.eUseOptionType[i])
            {
                // Percents wait for the step after layer 1, while the flat options below enter
                // layer 1. Kinds that aren't listed change nothing here.
                case eDOLL_STATUS.eDAMAGE_PER: m_DollMultiplyValue[(int)eSTATUS.eDAMAGE] += value; break;
                case eDOLL_STATUS.eHP_PER: m_DollMultiplyValue[(int)eSTATUS.eHP] += value; break;
                case eDOLL_STATUS.eACCURACY: m_DollAbsValue[(int)eSTATUS.eACCURACY] += value; break;
                case eDOLL_STATUS.eDODGE: m_DollAbsValue[(int)eSTATUS.eDODGE] += value; break;
                case eDOLL_STATUS.eARMOR: m_DollAbsValue[(int)eSTATUS.eARMOR] += value; break;
                case eDOLL_STATUS.eCRITICAL: m_DollAbsValue[(int)eSTATUS.eCRITICAL] += value; break;
                case eDOLL_STATUS.eCRITICAL_DAMAGE: m_DollAbsValue[(int)eSTATUS.eCRITICAL_DAMAGE] += value; break;
                case eDOLL_STATUS.ePIERCE: m_DollAbsValue[(int)eSTATUS.ePIERCE] += value; break;
                case eDOLL_STATUS.eCRITICAL_REDUCTION: m_DollAbsValue[(int)eSTATUS.eCRITICAL_REDUCTION] += value; break;
                // Fractions are cut off here, whereas the same option on a rune is rounded.
                case eDOLL_STATUS.eSTATUS_EFFECT_RES: special.StatusEffectResPer += (int)value; break;
            }
        }
    }
}
