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

    Dictionary<eSTATUS, float> m_ForcedStatusDic = [];

    // As of the last refresh; 0 before the first one.
    int m_nPrevMaxHP;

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
    public float[] BattleAttributes { get; private set; } = new float[(int)BattleAttribute.eTYPE.eCOUNT];
    public bool[] StatusEffectResist { get; private set; } = new bool[(int)eSTATUS_EFFECT.eCOUNT];

    /// <summary>A factor on all that its owner deals.</summary>
    public float LastDamageBuffValue { get; set; }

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
    public void UpdateStatus(bool bInit) => m_nPrevMaxHP = Math.Max(m_nPrevMaxHP, MaxHP);

    /// <summary>Works everything out, with all that acts on the owner now.</summary>
    public void UpdateStatus(BuffMachine? buffMachine) { }

    /// <summary>From now on a stat has this value, whatever the character and its buffs say.</summary>
    public void SettingForcedValue(eSTATUS eStat, float val) { }

    /// <summary>By which the turns are ordered; unlike <see cref="Speed"/> it can be negative.</summary>
    public int GetSpeedByTurnOrder(int turn) => 0;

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

    /// <summary>As they stand now; a stat that is no number of its own is 0.</summary>
    public float GetValue(eSTATUS eStat) => eStat switch
    {
        eSTATUS.eHP => MaxHP,
        eSTATUS.eAP => AP,
        eSTATUS.eARMOR => Armor,
        eSTATUS.eDAMAGE => Damage,
        eSTATUS.eDODGE => Dodge,
        eSTATUS.eBLOCK => Block,
        eSTATUS.eACCURACY => Accuracy,
        eSTATUS.ePIERCE => Pierce,
        eSTATUS.eCRITICAL => Critical,
        eSTATUS.eCRITICAL_DAMAGE => CriticalDamageRatio,
        eSTATUS.eSPEED => Speed,
        _ => 0,
    };

    /// <summary>Without buffs and without what counts in percent.</summary>
    public int GetBasicStatus(eSTATUS eStat, BattleObject? owner) => StatInfo is null ? 0 : BattleMath.Round(StatInfo.GetToTotalValueLayer1(eStat, owner));

    public float GetAttrResist(BattleAttribute.eTYPE eAttr) => BattleAttributes[(int)eAttr];

    public int GetDefaultMoveAttackAttr() => (int)(StatInfo?.GetMoveAttackAttr() ?? 0);
}
