namespace Cairnwake.Game;

/// <summary>A hit by a skill, in percent of its caster's damage or of another stat.</summary>
public sealed class SkillDamageInfo : DamageInfo
{
    readonly float m_CorrectionVal;
    readonly eSTATUS m_eStatus;
    readonly BattleStatus? m_CustomStatus;

    /// <summary>Without a caster it does nothing.</summary>
    public SkillDamageInfo(BattleObject? owner, BattleObject target, BattleAttribute.eTYPE damageType, float correction)
        : this(owner, target, damageType, null, eSTATUS.eDAMAGE, correction) { }

    public SkillDamageInfo(BattleObject? owner, BattleObject target, BattleAttribute.eTYPE damageType, eSTATUS stat, float correction)
        : this(owner, target, damageType, null, stat, correction) { }

    /// <summary>With the stats that the caster had earlier.</summary>
    public SkillDamageInfo(BattleObject? owner, BattleObject target, BattleAttribute.eTYPE damageType, BattleStatus? customStatus, float correction)
        : this(owner, target, damageType, customStatus, eSTATUS.eDAMAGE, correction) { }

    SkillDamageInfo(BattleObject? owner, BattleObject target, BattleAttribute.eTYPE damageType, BattleStatus? customStatus, eSTATUS stat, float correction)
        : base(owner, target)
    {
        if (owner == null && customStatus is null)
        {
            m_bMiss = true;
            return;
        }
        (m_DamageType, m_CustomStatus, m_eStatus, m_CorrectionVal) = (damageType, customStatus, stat, correction * 0.01f);
        SetType(eTYPE.eDAMAGE_SKILL);
        RefreshCritical();
        RefreshDodge();
        Refresh();
    }

    public Skill.eSKILL_GROUP SkillGroup { get; private set; }

    public void SetSkillGroup(Skill.eSKILL_GROUP group) => SkillGroup = group;

    public override bool IsSkillDamage() => Lands && Type == eTYPE.eDAMAGE_SKILL;

    protected override void RefreshSub()
    {
        if (m_FixedDamageType != BattleAttribute.eTYPE.eNONE)
            m_DamageType = m_FixedDamageType;
        BattleStatus attacker = m_CustomStatus ?? Owner!.Status;
        m_Value = attacker.CalDamage(Target, m_DamageType, attacker.GetValue(m_eStatus) * (m_CorrectionVal + TeamBonus()), m_bCritical);
    }

    protected override bool RefreshCritical() => IsScripted ? m_bCritical : m_bCritical = RollCritical(m_CustomStatus ?? Owner!.Status);

    /// <summary>With earlier stats it has to land with those, and with the caster's own if he is still there.</summary>
    protected override bool RefreshDodge()
    {
        if (IsScripted)
            return m_bMiss = false;
        if (m_CustomStatus is not null && IsMissableType() && !BattleStatus.IsHit(m_CustomStatus.Accuracy, Target.Status.Dodge))
            return m_bMiss = true;
        return Owner == null ? m_bMiss = false : base.RefreshDodge();
    }

    /// <summary>What the leader who knows magic and the team's doll add to each skill, as a part of it.</summary>
    float TeamBonus()
    {
        PlayManager battle = PlayManager.Instance;
        if (Owner == null || battle.battleTeamInfo is null || battle.CompanyOf(Owner.Group) is not { } company)
            return 0;
        (int doll, int level) = company.Doll;
        float fromDoll = level > 0 ? DollManager.Instance.GetDollInfo(doll)?.GetDollUseStat(eDOLL_STATUS.eSKILL_DAMAGE, level) ?? 0 : 0;
        return ((company.Leader(eCHAR_JOB.eMAGICIAN)?.TacticsVal1 ?? 0) + fromDoll) * 0.01f;
    }
}

/// <summary>A hit by walking into somebody.</summary>
public class MoveDamageInfo : DamageInfo
{
    /// <summary>So many in a hundred are blocked at most.</summary>
    const float LIMIT_BLOCK_RATIO = 75;

    readonly float part = 1;

    /// <summary>In percent of the walker's damage.</summary>
    public MoveDamageInfo(BattleObject owner, BattleObject target, float ratio, bool dontBlock, bool dontDodge) : base(owner, target)
    {
        (part, m_BreakBlock, m_BreakDodge) = (ratio * 0.01f, dontBlock, dontDodge);
        RefreshMoveDamage();
    }

    /// <summary>A fixed amount, as when somebody is pushed against something. Nothing is rolled.</summary>
    public MoveDamageInfo(BattleObject owner, BattleObject target, int amount) : base(owner, target)
    {
        (m_Value, m_DamageType) = (amount, owner.GetMoveAtkAttr());
        SetType(eTYPE.eDAMAGE_MOVE);
    }

    public override bool IsBlock() => m_bBlock;
    public override bool IsMoveDamage() => Lands && Type == eTYPE.eDAMAGE_MOVE;

    public void SetBreakBlock(bool on)
    {
        m_BreakBlock = on;
        RollAnew();
    }

    public void SetBreakDodge(bool on)
    {
        m_BreakDodge = on;
        RollAnew();
    }

    /// <summary>A blow that somebody has made into nothing stays so.</summary>
    void RollAnew()
    {
        if (Type == eTYPE.eDAMAGE_MOVE)
            RefreshMoveDamage();
    }

    void RefreshMoveDamage()
    {
        SetType(eTYPE.eDAMAGE_MOVE);
        RefreshCritical();
        RefreshDodge();
        RefreshBlock();
        Refresh();
    }

    protected override void RefreshSub()
    {
        m_DamageType = m_FixedDamageType != BattleAttribute.eTYPE.eNONE ? m_FixedDamageType : Owner!.GetMoveAtkAttr();
        m_Value = Owner!.Status.CalDamage(Target, m_DamageType, Owner.Status.Damage * part, m_bCritical);
    }

    protected override bool RefreshCritical() => IsScripted ? m_bCritical : base.RefreshCritical();

    protected override bool RefreshDodge() => IsScripted ? m_bMiss : m_BreakDodge ? m_bMiss = false : base.RefreshDodge();

    /// <summary>Accuracy beyond 100 finds the gaps in a guard.</summary>
    protected override bool RefreshBlock() => m_bBlock = !IsScripted && !m_BreakBlock
        && UtilFunc.InPercent(Math.Clamp(Target.Status.Block - Math.Max(0, Owner!.Status.Accuracy - 100), 0, LIMIT_BLOCK_RATIO));
}

/// <summary>The second hit of a walk that strikes twice; it is never blocked.</summary>
public sealed class DoubleMoveDamageInfo : MoveDamageInfo
{
    public DoubleMoveDamageInfo(BattleObject owner, BattleObject target, float ratio) : base(owner, target, ratio, false, false) => ComboCount = 1;

    protected override bool RefreshBlock() => false;
}

/// <summary>What poison, fire and the like take each turn.</summary>
public sealed class DOTInfo : DamageInfo
{
    readonly int m_DOTDmg;

    /// <summary>The value is an amount, or a part of the target's health in percent.</summary>
    public DOTInfo(BattleObject? owner, BattleObject target, float r, float g, float b, float a, float value, bool ratioOfMaxHP, BattleAttribute.eTYPE damageType)
        : base(owner, target)
    {
        m_DOTDmg = BattleMath.Round(ratioOfMaxHP ? target.Status.MaxHP * value * 0.01f : value);
        (m_Color, m_DamageType) = (new Colour(r, g, b, a), damageType);
        SetType(eTYPE.eDOT_DAMAGE);
        Refresh();
    }

    protected override void RefreshSub() => m_Value = m_DOTDmg;
}

/// <summary>Strikes back, in percent of the damage of who does.</summary>
public sealed class CounterAttackDamageInfo : DamageInfo
{
    readonly float m_CADamageRatio;
    readonly BattleAttribute.eTYPE m_eDamageType;

    public CounterAttackDamageInfo(BattleObject owner, BattleObject target, float percent) : this(owner, target, owner.GetMoveAtkAttr(), percent) { }

    public CounterAttackDamageInfo(BattleObject owner, BattleObject target, BattleAttribute.eTYPE attr, float percent) : base(owner, target)
    {
        (m_eDamageType, m_CADamageRatio) = (attr, percent * 0.01f);
        SetType(eTYPE.eCOUNTER_ATTACK);
        RefreshDodge();
        RefreshCritical();
        Refresh();
    }

    protected override void RefreshSub()
    {
        m_DamageType = m_FixedDamageType != BattleAttribute.eTYPE.eNONE ? m_FixedDamageType : m_eDamageType;
        m_Value = Owner!.Status.CalDamage(Target, m_DamageType, BattleMath.Round(Owner.Status.Damage * m_CADamageRatio), m_bCritical);
    }

    public override void Apply()
    {
        if (Owner != null)
            SkillLooks.ActivateEffect("eff_counterattack", "se_counterattack", Owner.Pose.WorldPosition);
        base.Apply();
    }
}

/// <summary>Sends a part of a hit back to who dealt it, while that hit is still under way.</summary>
public sealed class ReflectInfo : DamageInfo
{
    readonly DamageInfo hit;
    readonly int m_ReflectVal;
    readonly float m_ReflectDamageRatio;

    public ReflectInfo(DamageInfo hit, float percent) : base(hit.Target, hit.Owner!)
    {
        (this.hit, m_ReflectVal, m_ReflectDamageRatio, m_DamageType) = (hit, hit.GetValue(), percent, hit.DamageType);
        SetSeeableEffect(false);
        SetType(eTYPE.eREFLECT_DAMAGE);
        Refresh();
    }

    protected override bool RefreshDodge() => false;

    protected override void RefreshSub() => m_Value = m_ReflectDamageRatio * m_ReflectVal * 0.01f;

    public override void Apply()
    {
        if (Type != eTYPE.eREFLECT_DAMAGE || Owner == null)
            return;
        SituationArgs args = new() { ReflectInfo = this };
        PlayManager.Instance.UpdateSituation(eSITUATION.eREFLECT_BEFORE, Owner, args);
        SkillLooks.PlayBattleES("se_reflection");
        SkillLooks.ActivateEffect("eff_reflection", Owner, ParticleEffect.eATTACHMENT_PART.eROOT, true, false);
        if (!hit.IsReflectableDamaged() || Target == null)
            return;
        hit.AddRatio(-m_ReflectDamageRatio);
        hit.SetReflected(true);
        base.Apply();
        PlayManager.Instance.UpdateSituation(eSITUATION.eREFLECT_AFTER, Owner, args);
    }
}
