using static Utils.eBUFF;

namespace Cairnwake.Game;

/// <summary>
/// A hit or a heal: made by its cause, changed by whoever listens, applied once. Each change works the amount out anew, but
/// whether it is critical, missed or blocked was rolled when it was made, and is rolled again only when a change is about
/// that. Turned into <see cref="eTYPE.eNONE"/> it does nothing any more.
/// </summary>
public class DamageInfo
{
    public enum eTYPE
    {
        eNONE, eDAMAGE_MOVE, eDAMAGE_SKILL, eLINK, eRESTORE, eREFLECT_DAMAGE, eSETTING_DAMAGE, eADDED_DAMAGE, eSETTING_RESTORE, eDOT_DAMAGE,
        eCOUNTER_ATTACK, eINVALID, eSTOP_MOVE,
    }

    /// <summary>Over the feet of whoever is hit.</summary>
    protected static readonly Vector2 Raised = new(0, 50);

    public bool m_bCritical, m_bMiss, m_bBlock;
    public float m_Value, m_DamageRatio = 100;
    public int m_DamagePlusValue;
    public BattleAttribute.eTYPE m_DamageType;

    /// <summary>Its kind as a colour. The number over the target has colours of its own.</summary>
    public Colour m_Color = Colour.White;
    public Vector2 m_Position;

    /// <summary>Set from outside; it goes before what the kind would take.</summary>
    protected BattleAttribute.eTYPE m_FixedDamageType { get; private set; }
    protected bool m_BreakBlock, m_BreakDodge;
    bool m_FixedCritical, m_FixedDodge, m_FixedBlock;

    // Changes of stats that hold for this hit alone. Most hits have none.
    Buffs? m_OwnerBuffs, m_TargetBuffs;
    List<(BattleAttribute.eTYPE Attribute, int Percent)>? m_AddedValueList;

    public DamageInfo(BattleObject? owner, BattleObject target)
    {
        (Owner, Target) = (owner, target);
        m_Position = PlaceOf(target) + Raised;
        if (owner != null)
            owner.Status.BringUpToDate();
        target.Status.BringUpToDate();
    }

    /// <summary>A fixed amount. Nothing is rolled.</summary>
    public DamageInfo(BattleObject? owner, BattleObject target, eTYPE type, BattleAttribute.eTYPE damageType, float value)
    {
        (Owner, Target, Type, m_DamageType) = (owner, target, type, damageType);
        m_Position = PlaceOf(target);
        SetValue(value);
    }

    static Vector2 PlaceOf(BattleObject target) => new(target.Pose.X, target.Pose.Y);

    /// <summary>Who deals it.</summary>
    public BattleObject? Owner { get; }
    public BattleObject Target { get; }
    public eTYPE Type { get; private set; }
    public BattleAttribute.eTYPE DamageType => m_DamageType;
    public int ComboCount { get; protected set; }

    /// <summary>A part of it has gone back to who dealt it.</summary>
    public bool Reflected { get; private set; }

    /// <summary>A heal shows its effect.</summary>
    public bool SeeableEffect { get; private set; } = true;

    /// <summary>The camera shakes when it lands.</summary>
    public bool ShakableCam { get; private set; } = true;
    public bool WakeSleep { get; set; } = true;

    // An effect and a sound of its own, in place of those of its kind.
    public string EffectName { get; set; } = "";
    public string SoundEffectName { get; set; } = "";
    public Quaternion EffectRotation { get; set; } = Quaternion.Identity;
    public bool UseOtherEffectAndDefaultEffect { get; set; }

    // ---- what it is

    public bool IsMissableType() => Type is not (eTYPE.eSETTING_DAMAGE or eTYPE.eADDED_DAMAGE or eTYPE.eDOT_DAMAGE);
    public virtual bool IsBlock() => false;
    public virtual bool IsMoveDamage() => false;
    public virtual bool IsSkillDamage() => false;
    public bool IsCritical() => m_bCritical;
    public bool IsMiss() => m_bMiss;
    public bool IsBreakBlock() => m_BreakBlock;
    public bool IsBreakDodge() => m_BreakDodge;

    /// <summary>Neither missed nor blocked.</summary>
    protected bool Lands => !m_bMiss && !m_bBlock;

    /// <summary>It lands, and hurts.</summary>
    public bool IsDamage() => Lands && (IsMoveDamage() || IsSkillDamage()
        || Type is eTYPE.eREFLECT_DAMAGE or eTYPE.eSETTING_DAMAGE or eTYPE.eDOT_DAMAGE or eTYPE.eCOUNTER_ATTACK or eTYPE.eADDED_DAMAGE);

    public bool IsRestore() => Type is eTYPE.eRESTORE or eTYPE.eSETTING_RESTORE;

    /// <summary>It lands, and is somebody's own stroke, not what follows from one.</summary>
    public bool IsReflectableDamaged() => Lands && !Reflected && (IsMoveDamage() || IsSkillDamage());

    public bool IsWeakAttack() =>
        Target != null && m_DamageType is >= BattleAttribute.eTYPE.eSTAB and <= BattleAttribute.eTYPE.eWIND && Target.Status.GetAttrResist(m_DamageType) < 0;

    // ---- how much it is

    /// <summary>At least 1, heals too, but for those who take no damage at all.</summary>
    public int GetValue() =>
        Target.DamageValueZero ? 0
        : Target.DamageValueOne ? 1
        : Math.Max(1, BattleMath.Round(m_Value * Math.Max(m_DamageRatio, 0) / 100) + m_DamagePlusValue);

    /// <summary>A kind that works out its own amount does so again at the next change.</summary>
    public void SetValue(float value)
    {
        bool isFixed = Target.DamageValueZero || Target.DamageValueOne;
        if (isFixed)
            ClearRatio();
        m_Value = Target.DamageValueZero ? 0 : isFixed ? 1 : value;
        Setting();
    }

    public void ClearRatio() => (m_DamageRatio, m_DamagePlusValue) = (100, 0);

    /// <summary>In points of percent.</summary>
    public void AddRatio(float ratio)
    {
        m_DamageRatio += ratio;
        Refresh();
    }

    /// <summary>Adds what a raw hit of that strength would do.</summary>
    public void AddDamageValue(int value)
    {
        m_DamagePlusValue = BattleMath.Round(Owner!.Status.CalDamage(Target, m_DamageType, value, m_bCritical));
        Refresh();
    }

    /// <summary>Changes a stat of who deals it, for this hit alone.</summary>
    public void AddOwnerBuff(eBUFF buff, float absVal, float mulVal) => AddCalculator(ref m_OwnerBuffs, buff, absVal, mulVal);

    public void AddTargetBuff(eBUFF buff, float absVal, float mulVal) => AddCalculator(ref m_TargetBuffs, buff, absVal, mulVal);

    void AddCalculator(ref Buffs? group, eBUFF buff, float absVal, float mulVal)
    {
        group ??= new Buffs(BuffBase.eTYPE.eDAMAGE_CALCULATOR, 0, 1);
        group.AddBuff(buff, absVal, mulVal);
        Refresh(buff switch
        {
            eACCURACY or eDODGE when !m_FixedDodge => RefreshDodge,
            eCRITICAL when !m_FixedCritical => RefreshCritical,
            eBLOCK when !m_FixedBlock => RefreshBlock,
            _ => null,
        });
    }

    // ---- changes

    public void SetType(eTYPE type)
    {
        Type = type;
        Setting();
    }

    public void SetBattleAttr(BattleAttribute.eTYPE attr)
    {
        m_FixedDamageType = attr;
        Refresh();
    }

    public void SetFixedBlock(bool on)
    {
        m_FixedBlock = on;
        Refresh();
    }

    public void SetFixedDodge(bool on)
    {
        m_FixedDodge = on;
        Refresh();
    }

    public void SetFixedCritical(bool on)
    {
        m_FixedCritical = on;
        Refresh();
    }

    public void SetSeeableEffect(bool on) => SeeableEffect = on;
    public void SetShakeCam(bool on) => ShakableCam = on;
    public void SetReflected(bool on) => Reflected = on;

    // ---- working it out

    /// <summary>Works it out anew, with the stats as this hit sees them, and rolls one of its chances again if asked to.</summary>
    protected void Refresh(Func<bool>? roll = null)
    {
        if (Type == eTYPE.eNONE)
            return;
        BuffList? lentToOwner = Lend(Owner, m_OwnerBuffs), lentToTarget = Lend(Target, m_TargetBuffs);
        roll?.Invoke();
        m_bCritical |= m_FixedCritical;
        RefreshSub();
        lentToOwner?.TakeBack(m_OwnerBuffs!);
        lentToTarget?.TakeBack(m_TargetBuffs!);
        m_bBlock = (m_bBlock || m_FixedBlock) && !m_BreakBlock;
        m_bMiss = (m_bMiss || m_FixedDodge) && !m_BreakDodge;
        Setting();
    }

    static BuffList? Lend(BattleObject? to, Buffs? group) =>
        group is not null && to != null && to.BuffMachine.PassiveBuffs is { } list && list.Lend(group) ? list : null;

    /// <summary>What this kind of hit comes to before its ratio.</summary>
    protected virtual void RefreshSub() { }

    protected virtual bool RefreshCritical() => m_bCritical = RollCritical(Owner!.Status);

    protected virtual bool RefreshDodge() => m_bMiss = IsMissableType() && !BattleStatus.IsHit(Owner!.Status.Accuracy, Target.Status.Dodge);

    protected virtual bool RefreshBlock() => false;

    protected bool RollCritical(BattleStatus attacker) =>
        BattleStatus.IsCritical(attacker.Critical - Target.Status.CriticalRes, Target.StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.eSLEEP));

    /// <summary>In the lessons of the first battle nothing is left to chance.</summary>
    protected static bool IsScripted => PlayManager.Instance.IsFirstBattle;

    /// <summary>Chooses its colour.</summary>
    void Setting() => m_Color = IsDamage()
        ? m_bCritical ? ColorPalette.HeavyDamageColor
            : BattleAttribute.IsAD(m_DamageType) ? ColorPalette.WeaponDamageColor
            : BattleAttribute.IsMD(m_DamageType) ? ColorPalette.MagicDamageColor
            : m_DamageType == BattleAttribute.eTYPE.eALL_ROUND ? ColorPalette.AnyDamageColor
            : m_Color
        : IsRestore() ? ColorPalette.RestoreDamageColor : Colour.White;

    // ---- what follows it

    /// <summary>More damage that follows when this has landed, in percent of it. Without an attribute it takes that of the hit.</summary>
    public void AddAddedDamageInfo(BattleAttribute.eTYPE attr, int ratio) => (m_AddedValueList ??= []).Add((attr, ratio));

    protected IReadOnlyList<(BattleAttribute.eTYPE Attribute, int Percent)> Added => m_AddedValueList ?? [];

    public void ApplyAddedDamageList()
    {
        if (m_AddedValueList is null || Target == null || !IsReflectableDamaged())
            return;
        int dealt = GetValue();
        foreach ((BattleAttribute.eTYPE attribute, int percent) in m_AddedValueList)
        {
            bool own = attribute != BattleAttribute.eTYPE.eNONE;
            float amount = Owner == null ? dealt : BattleAttribute.CalDamage(
                Target.Status.BattleAttributes, own ? attribute : Owner.GetMoveAtkAttr(), percent * dealt * 0.01f, Owner.Status.AddWeakDamage);
            DamageInfo added = new(Owner, Target, eTYPE.eADDED_DAMAGE, own ? attribute : m_DamageType, amount);
            added.SetShakeCam(false);
            added.Apply();
        }
    }

    // ---- doing it

    /// <summary>Shows its number.</summary>
    public virtual void Display()
    {
        if (Target != null && Type != eTYPE.eNONE)
            PlayManager.Instance.Hud.Show(this);
    }

    public virtual void Apply()
    {
        if (Target != null)
            Target.Damaged(this);
    }

    /// <summary>As it is now, for later.</summary>
    public virtual DamageInfo Clone() => (DamageInfo)MemberwiseClone();
}
