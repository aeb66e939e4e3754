namespace Cairnwake.Game;

/// <summary>
/// What a battle object is worth at this moment, its character's stats with every buff that acts on it, and the rules by
/// which hits are worked out from that. It goes along from round to round.
/// </summary>
public sealed class BattleStatus
{
    /// <summary>However nimble the target is, so many hits in a hundred land.</summary>
    public const float LOWEST_HIT = 25;

    /// <summary>No armour takes more than this off a hit, in percent.</summary>
    public const float MAX_ARMOR_RATIO = 90;

    /// <summary>The stats that buffs change.</summary>
    static readonly eSTATUS[] Stats =
    [
        eSTATUS.eHP, eSTATUS.eAP, eSTATUS.eDAMAGE, eSTATUS.eARMOR, eSTATUS.eACCURACY, eSTATUS.eCRITICAL, eSTATUS.ePIERCE, eSTATUS.eDODGE,
        eSTATUS.eSPEED, eSTATUS.eBLOCK, eSTATUS.eCRITICAL_DAMAGE, eSTATUS.eCRITICAL_RES, eSTATUS.eCRITICAL_REDUCTION,
    ];

    readonly Dictionary<eSTATUS, float> m_ForcedStatusDic = [];

    // As of the last refresh; 0 before the first one.
    int m_nPrevMaxHP;

    // Up to which moment of the battle buffs, neighbours and ground have been counted in.
    int asOf = -1;

    public BattleStatus() : this(0) { }

    public BattleStatus(int level) => Level = level;

    public BattleStatus(CharacterStatInfo? statInfo) : this(statInfo?.m_Level ?? 0) => StatInfo = statInfo;

    /// <summary>Whose status this is, while it stands on the map.</summary>
    public BattleObject? Owner { get; set; }

    /// <summary>The stats of the character itself. Without them nothing is ever worked out.</summary>
    public CharacterStatInfo? StatInfo { get; set; }

    public int Level { get; set; }
    public int MaxHP { get; set; }
    public int CurrentHP { get; set; }

    /// <summary>Points of action for each turn.</summary>
    public int AP { get; set; }

    public float Damage { get; set; }
    public float Speed { get; set; }

    // All these are in percent, or points of it.
    public float Armor { get; set; }
    public float Accuracy { get; set; }
    public float Critical { get; set; }
    public float Pierce { get; set; }
    public float Dodge { get; set; }
    public float Block { get; set; }

    /// <summary>150 makes a critical hit half as strong again.</summary>
    public float CriticalDamageRatio { get; set; }
    public float CriticalReduction { get; set; }
    public float CriticalRes { get; set; }

    /// <summary>Resistances by kind of attack; a negative one is a weakness.</summary>
    public float[] BattleAttributes { get; } = new float[(int)BattleAttribute.eTYPE.eCOUNT];
    public bool[] StatusEffectResist { get; } = new bool[(int)eSTATUS_EFFECT.eCOUNT];

    /// <summary>A factor on all that its owner deals.</summary>
    public float LastDamageBuffValue { get; set; } = 1;

    // What it adds to each skill of its owner.
    public int SkillAPConsumption { get; set; }
    public int SkillCooldownTimeConsumption { get; set; }
    public float SkillCooldownDecreaseChance { get; set; }
    public int AddSkillArea { get; set; }
    public int AddSkillRange { get; set; }

    // What it adds to the chance of the status effects that its owner casts, and takes off those cast on it.
    public int StatusEffectChance { get; set; }
    public int StatusEffectResPer { get; set; }

    /// <summary>Makes the weaknesses of others worse for them.</summary>
    public int AddWeakDamage { get; set; }

    /// <summary>How many more steps a buff lets it go on the path that is being set.</summary>
    public int m_nBuffMoveRange { get; set; }

    /// <summary>A battle object takes it over.</summary>
    public void Init()
    {
        m_ForcedStatusDic.Clear();
        m_nPrevMaxHP = 0;
    }

    /// <summary>A copy to read from later. What it holds in lists is shared.</summary>
    public BattleStatus Clone() => (BattleStatus)MemberwiseClone();

    // ---- working it out

    /// <summary>Takes the character's stats over as they are; a fresh status has all its health.</summary>
    public void UpdateStatus(bool bInit)
    {
        if (StatInfo is null)
            return;
        foreach (eSTATUS stat in Stats)
            Set(stat, Forced(stat) ?? StatInfo.GetTotalValue(stat));
        for (int i = 0; i < BattleAttributes.Length; i++)
            BattleAttributes[i] = StatInfo.GetAttributeValue((BattleAttribute.eTYPE)i);
        Array.Clear(StatusEffectResist);
        if (bInit)
            CurrentHP = MaxHP;
        GrowHealth();
    }

    /// <summary>Before a hit: places, neighbours and health may have changed since stats were worked out.</summary>
    public void BringUpToDate()
    {
        if (Owner != null && asOf != PlayManager.Instance.Situations.Count)
            Owner.UpdateStatus();
    }

    /// <summary>Works everything out, with all that acts on the owner now.</summary>
    public void UpdateStatus(BuffMachine? buffMachine)
    {
        if (StatInfo is null || Owner == null || buffMachine is null)
            return;
        asOf = PlayManager.Instance.Situations.Count;
        Span<BuffValue> buffs = stackalloc BuffValue[(int)eBUFF.eCOUNT];
        buffMachine.AddTo(buffs, TurnManager.Instance.CurrentTurnCount);
        AddConditions(buffs, Owner);
        UpdateStatus(buffs, this);
        GrowHealth();

        LastDamageBuffValue = (buffs[(int)eBUFF.eLAST_DAMAGE].MultiplyFactor + 100) * 0.01f;
        SkillAPConsumption = StatInfo.GetSkillAPConsumption() + Points(buffs, eBUFF.eSKILL_AP_CONSUMPTION);
        SkillCooldownTimeConsumption = StatInfo.GetSkillCooldownTimeConsumption();
        SkillCooldownDecreaseChance = StatInfo.GetSkillCooldownDecreaseChance();
        AddSkillArea = Points(buffs, eBUFF.eSKILL_AREA);
        AddSkillRange = Points(buffs, eBUFF.eSKILL_RANGE);
        StatusEffectChance = StatInfo.GetStatusEffectChance() + Points(buffs, eBUFF.eSTATUS_EFFECT_CHANCE);
        StatusEffectResPer = StatInfo.GetStatusEffectResPer() + Points(buffs, eBUFF.eSE_RES);
        AddWeakDamage = StatInfo.GetAddWeakDamagePer();
    }

    /// <summary>What somebody's status would be with one buff alone, or none: how the others change it is seen beside that.</summary>
    public static BattleStatus? CreateStatusForDeatilInfo(BattleStatus? targetStatus, BuffBase? buffBase)
    {
        if (targetStatus?.StatInfo is null || targetStatus.Owner == null)
            return null;
        Span<BuffValue> buffs = stackalloc BuffValue[(int)eBUFF.eCOUNT];
        buffBase?.AddTo(buffs);
        AddConditions(buffs, targetStatus.Owner);
        BattleStatus shown = new(1);
        targetStatus.UpdateStatus(buffs, shown);
        shown.CurrentHP = targetStatus.CurrentHP;
        return shown;
    }

    /// <summary>Works the stats of this one's owner out with these buffs.</summary>
    void UpdateStatus(ReadOnlySpan<BuffValue> buffs, BattleStatus into)
    {
        foreach (eSTATUS stat in Stats)
            into.Set(stat, Math.Max(stat == eSTATUS.eHP ? 1 : 0, Forced(stat) ?? CalBasicStatus(stat, buffs, Owner)));
        into.CurrentHP = Math.Min(into.CurrentHP, into.MaxHP);
        for (BattleAttribute.eTYPE attribute = BattleAttribute.eTYPE.eSTAB; attribute < BattleAttribute.eTYPE.eCOUNT; attribute++)
        {
            float more = buffs[(int)eBUFF.eRESIST_ALL].PlusFactor;
            if (attribute != BattleAttribute.eTYPE.eALL_ROUND)
                more += buffs[(int)eBUFF.eRESIST_STAB + (int)attribute - 1].PlusFactor;
            into.BattleAttributes[(int)attribute] =
                Math.Clamp(StatInfo!.GetAttributeValue(attribute) + BattleMath.Round(more) + Owner!.GetChampionAttribute(attribute), -100, 100);
        }
        for (int i = 0; i < StatusEffectResist.Length; i++)
            into.StatusEffectResist[i] = StatInfo!.HasStatusEffectResist((eSTATUS_EFFECT)i);
    }

    /// <summary>What acts on somebody beside the buffs in its lists.</summary>
    static void AddConditions(Span<BuffValue> sums, BattleObject owner)
    {
        if (owner.StatusEffectMachine.CurrentStatusEffect is { } effect)
            for (int i = 0; i < sums.Length; i++)
                sums[i].Add(effect.Values[i].PlusFactor, effect.Values[i].MultiplyFactor);
        foreach (Buff buff in owner.Kit.GetBattleItemConditionValueList())
            buff.AddTo(sums);
        foreach (SkillBuff group in owner.Kit.GetBattleSkillConditionValueList())
            group.AddTo(sums);
        foreach (Buff buff in owner.Kit.GetBattleFieldEffectValueList() ?? [])
            buff.AddTo(sums);
        foreach (Buff buff in PlayManager.Instance.GetAuraBuffList(owner))
            buff.AddTo(sums);
    }

    static int Points(ReadOnlySpan<BuffValue> buffs, eBUFF eBuff) => BattleMath.Round(buffs[(int)eBuff].PlusFactor);

    /// <summary>One stat of the character with these sums, by <see cref="eBUFF"/>; what no buff changes is 0.</summary>
    public float CalBasicStatus(eSTATUS eStatus, ReadOnlySpan<BuffValue> allBuff, BattleObject? owner)
    {
        if (Forced(eStatus) is { } forced)
            return BattleMath.Round(forced);
        if (StatInfo is null || !Stats.Contains(eStatus))
            return 0;
        BuffValue sum = eStatus switch
        {
            eSTATUS.eHP => allBuff[(int)eBUFF.eMAX_HP],
            eSTATUS.eAP => allBuff[(int)eBUFF.eAP],
            eSTATUS.eDAMAGE => allBuff[(int)eBUFF.eDAMAGE],
            eSTATUS.eARMOR => allBuff[(int)eBUFF.eARMOR],
            eSTATUS.eACCURACY => allBuff[(int)eBUFF.eACCURACY],
            eSTATUS.eCRITICAL => allBuff[(int)eBUFF.eCRITICAL],
            eSTATUS.ePIERCE => allBuff[(int)eBUFF.ePIERCE],
            eSTATUS.eDODGE => allBuff[(int)eBUFF.eDODGE],
            eSTATUS.eSPEED => allBuff[(int)eBUFF.eSPEED],
            eSTATUS.eBLOCK => allBuff[(int)eBUFF.eBLOCK],
            eSTATUS.eCRITICAL_DAMAGE => allBuff[(int)eBUFF.eCRITICAL_DAMAGE],
            eSTATUS.eCRITICAL_REDUCTION => allBuff[(int)eBUFF.eCRITICAL_REDUCTION],
            _ => default,
        };
        if (eStatus == eSTATUS.eDAMAGE)
            sum.Add(allBuff[(int)eBUFF.eCHAIN].PlusFactor, allBuff[(int)eBUFF.eCHAIN].MultiplyFactor);
        return sum.PlusFactor + StatInfo.GetLayer2AbsValue(eStatus)
            + (sum.MultiplyFactor + StatInfo.GetLayer2MultiplyValue(eStatus) + 100) * 0.01f * StatInfo.GetToTotalValueLayer1(eStatus, owner);
    }

    /// <summary>Who can be healthier now is healthier by as much; only the dead gain nothing.</summary>
    void GrowHealth()
    {
        if (m_nPrevMaxHP != 0 && m_nPrevMaxHP < MaxHP && CurrentHP > 0)
            CurrentHP = Math.Min(MaxHP + CurrentHP - m_nPrevMaxHP, MaxHP);
        m_nPrevMaxHP = MaxHP;
    }

    public float? Forced(eSTATUS stat) => m_ForcedStatusDic.TryGetValue(stat, out float value) ? value : null;

    /// <summary>From now on a stat has this value, whatever the character and its buffs say.</summary>
    public void SettingForcedValue(eSTATUS eStat, float val)
    {
        m_ForcedStatusDic[eStat] = val;
        if (Owner != null)
            Owner.UpdateStatus();
    }

    /// <summary>By which the turns are ordered; unlike <see cref="Speed"/> it can be negative.</summary>
    public int GetSpeedByTurnOrder(int turn)
    {
        if (Forced(eSTATUS.eSPEED) is { } forced)
            return BattleMath.Round(forced);
        if (Owner == null)
            return 0;
        Span<BuffValue> buffs = stackalloc BuffValue[(int)eBUFF.eCOUNT];
        Owner.BuffMachine.AddTo(buffs, TurnManager.Instance.CurrentTurnCount);
        AddConditions(buffs, Owner);
        return BattleMath.Round(CalBasicStatus(eSTATUS.eSPEED, buffs, Owner));
    }

    // ---- hits

    public static float GetAccuracyRatio(float accuracy, float dodge) => accuracy - dodge;

    public static bool IsHit(float accuracy, float dodge) => UtilFunc.InPercent(Math.Max(GetAccuracyRatio(accuracy, dodge), LOWEST_HIT));

    /// <summary>Who sleeps is always hit critically.</summary>
    public static bool IsCritical(float ratio, bool bSleep) => bSleep || UtilFunc.InPercent(ratio);

    /// <summary>What armour leaves of a hit, as a factor.</summary>
    public static float CalArmorRatio(float armorRatio, float pierce) => (100 - Math.Clamp(armorRatio - pierce, 0, MAX_ARMOR_RATIO)) * 0.01f;

    /// <summary>What the owner's hit of this strength does to somebody: 1 at least.</summary>
    public float CalDamage(BattleObject damagedObject, BattleAttribute.eTYPE attrType, float damage, bool bCritical)
    {
        BattleStatus target = damagedObject.Status;
        float dealt = Math.Max(0, CalArmorRatio(target.Armor, Pierce) * damage);
        dealt = BattleAttribute.CalDamage(target.BattleAttributes, attrType, dealt, AddWeakDamage);
        dealt = Math.Max(0, dealt * LastDamageBuffValue);
        if (bCritical)
            dealt += Math.Max(0, dealt * (CriticalDamageRatio - 100 - target.CriticalReduction) * 0.01f);
        return Math.Max(1, dealt);
    }

    // ---- health

    /// <summary>Gives back what was asked for, even if less was left.</summary>
    public int Damaged(int dmgValue)
    {
        CurrentHP = Math.Clamp(CurrentHP - dmgValue, 0, MaxHP);
        return dmgValue;
    }

    /// <summary>Gives back what was really gained.</summary>
    public int Restore(int value)
    {
        int before = CurrentHP;
        CurrentHP = Math.Clamp(CurrentHP + value, 0, MaxHP);
        return CurrentHP - before;
    }

    public void Potion(float percent) => Restore((int)(percent / 100 * MaxHP));

    /// <summary>In whole percent, rounded down.</summary>
    public static int CalCurrentHPRatio(BattleObject? battleObj) =>
        battleObj == null || battleObj.Status.MaxHP <= 0 ? 0
        : (int)MathF.Floor(Math.Clamp((float)battleObj.Status.CurrentHP / battleObj.Status.MaxHP * 100, 0, 100));

    // ---- single values

    /// <summary>A stat as it stands now; what is no stat of its own is 0.</summary>
    public float GetValue(eSTATUS eStat) => eStat switch
    {
        eSTATUS.eHP => MaxHP,
        eSTATUS.eAP => AP,
        eSTATUS.eDAMAGE => Damage,
        eSTATUS.eARMOR => Armor,
        eSTATUS.eACCURACY => Accuracy,
        eSTATUS.eCRITICAL => Critical,
        eSTATUS.ePIERCE => Pierce,
        eSTATUS.eDODGE => Dodge,
        eSTATUS.eSPEED => Speed,
        eSTATUS.eBLOCK => Block,
        eSTATUS.eCRITICAL_DAMAGE => CriticalDamageRatio,
        _ => 0,
    };

    void Set(eSTATUS stat, float value)
    {
        switch (stat)
        {
            case eSTATUS.eHP: MaxHP = BattleMath.Round(value); break;
            case eSTATUS.eAP: AP = BattleMath.Round(value); break;
            case eSTATUS.eDAMAGE: Damage = value; break;
            case eSTATUS.eARMOR: Armor = value; break;
            case eSTATUS.eACCURACY: Accuracy = value; break;
            case eSTATUS.eCRITICAL: Critical = value; break;
            case eSTATUS.ePIERCE: Pierce = value; break;
            case eSTATUS.eDODGE: Dodge = value; break;
            case eSTATUS.eSPEED: Speed = value; break;
            case eSTATUS.eBLOCK: Block = value; break;
            case eSTATUS.eCRITICAL_DAMAGE: CriticalDamageRatio = value; break;
            case eSTATUS.eCRITICAL_RES: CriticalRes = value; break;
            case eSTATUS.eCRITICAL_REDUCTION: CriticalReduction = value; break;
        }
    }

    /// <summary>Without buffs and without what counts in percent.</summary>
    public int GetBasicStatus(eSTATUS eStat, BattleObject? owner) => StatInfo is null ? 0 : BattleMath.Round(StatInfo.GetToTotalValueLayer1(eStat, owner));

    public float GetAttrResist(BattleAttribute.eTYPE eAttr) => BattleAttributes[(int)eAttr];

    public int GetDefaultMoveAttackAttr() => (int)(StatInfo?.GetMoveAttackAttr() ?? 0);
}
