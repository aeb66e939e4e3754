namespace Cairnwake.Game;

/// <summary>
/// A hit or a heal: made by its cause, changed by whoever listens, applied once. Each change works the amount out anew, but
/// whether it is critical, missed or blocked was rolled when it was made.
/// </summary>
public class DamageInfo
{
    public enum eTYPE
    {
        eNONE, eDAMAGE_MOVE, eDAMAGE_SKILL, eLINK, eRESTORE, eREFLECT_DAMAGE, eSETTING_DAMAGE, eADDED_DAMAGE, eSETTING_RESTORE, eDOT_DAMAGE,
        eCOUNTER_ATTACK, eINVALID, eSTOP_MOVE,
    }

    public bool m_bCritical, m_bMiss, m_bBlock;
    public float m_Value, m_DamageRatio = 100;
    public int m_DamagePlusValue;
    public BattleAttribute.eTYPE m_DamageType;

    /// <summary>The camera shakes when it lands.</summary>
    public bool m_bShakeCam = true;

    /// <summary>Of its number.</summary>
    public Colour m_Color = Colour.White;
    public Vector2 m_Position;

    public DamageInfo(BattleObject? owner, BattleObject target) => (m_Owner, m_Target) = (owner, target);

    public DamageInfo(BattleObject? owner, BattleObject target, eTYPE type, BattleAttribute.eTYPE damageType, float value) : this(owner, target)
    {
        (Type, m_DamageType) = (type, damageType);
        SetValue(value);
    }

    public BattleObject? m_Owner { get; protected set; }
    public BattleObject m_Target { get; protected set; }
    public BattleObject? Owner => m_Owner;
    public BattleObject Target => m_Target;
    public eTYPE Type { get; protected set; }
    public BattleAttribute.eTYPE DamageType => m_DamageType;
    public int ComboCount { get; protected set; }

    /// <summary>A heal shows its effect.</summary>
    public bool m_bSeeableEffect { get; protected set; } = true;
    public bool SeeableEffect => m_bSeeableEffect;
    public bool ShakableCam => m_bShakeCam;
    public bool WakeSleep { get; set; } = true;

    // Of its own effect and sound, in place of those of its kind.
    public string EffectName { get; set; } = "";
    public string SoundEffectName { get; set; } = "";
    public Quaternion EffectRotation { get; set; } = Quaternion.Identity;
    public bool UseOtherEffectAndDefaultEffect { get; set; }

    public void SetType(eTYPE type) => Type = type;
    public void SetValue(float value) => m_Value = value;
    public int GetValue() => 0;
    public void ClearRatio() => (m_DamageRatio, m_DamagePlusValue) = (100, 0);

    /// <summary>In points of percent.</summary>
    public void AddRatio(float ratio) { }
    public void AddDamageValue(int value) { }
    public void SetBattleAttr(BattleAttribute.eTYPE attr) { }
    public void SetFixedBlock(bool on) { }
    public void SetFixedDodge(bool on) { }
    public void SetFixedCritical(bool on) { }
    public void SetSeeableEffect(bool on) => m_bSeeableEffect = on;
    public void SetShakeCam(bool on) => m_bShakeCam = on;
    public void SetReflected(bool on) { }

    /// <summary>Changes a stat for this hit alone.</summary>
    public void AddOwnerBuff(eBUFF buff, float absVal, float mulVal) { }
    public void AddTargetBuff(eBUFF buff, float absVal, float mulVal) { }

    /// <summary>More damage that follows when this has landed, in percent of it.</summary>
    public void AddAddedDamageInfo(BattleAttribute.eTYPE attr, int ratio) { }
    public void ApplyAddedDamageList() { }

    public bool IsMissableType() => Type is not (eTYPE.eSETTING_DAMAGE or eTYPE.eADDED_DAMAGE or eTYPE.eDOT_DAMAGE);
    public virtual bool IsBlock() => false;
    public virtual bool IsMoveDamage() => false;
    public virtual bool IsSkillDamage() => false;
    public bool IsCritical() => m_bCritical;
    public bool IsMiss() => m_bMiss;

    /// <summary>No shield stops it.</summary>
    public bool IsBreakBlock() => false;

    /// <summary>It landed, and hurts.</summary>
    public bool IsDamage() => false;
    public bool IsRestore() => Type is eTYPE.eRESTORE or eTYPE.eSETTING_RESTORE;
    public bool IsReflectableDamaged() => false;
    public bool IsWeakAttack() => false;

    /// <summary>Shows its number.</summary>
    public virtual void Display() { }
    public virtual void Apply() { }
    public virtual DamageInfo Clone() => (DamageInfo)MemberwiseClone();
}
