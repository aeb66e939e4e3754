using static Cairnwake.Game.BattleFieldEffect.eFIELD_EFFECT;

namespace Cairnwake.Game;

/// <summary>
/// What covers the ground of a tile: a swamp, flames, water. It lasts some turns or for good, and touches those on the other
/// sides than that of who laid it, or those on his own.
/// </summary>
public sealed class BattleFieldEffect(BattleTile owner)
{
    public enum eFIELD_EFFECT
    {
        eNONE, eSWAMP, eARMOR_DOWN, eATTR_DOWN, eFLAME1, eFLAME2, eDARK_FLAME, eSEAL, eRESTORE, eSE_FLAME, eWATER, eBOSS_WATER, eBOSS_ICE,
        eSEAT_WATER, eBAZAQ_VOLCANO, eSMOKE,
    }

    /// <summary>How a kind looks and sounds, and whether it touches everybody.</summary>
    sealed record Kind(string Particle = "", string Sound = "", bool Everybody = false);

    static readonly Kind Unseen = new();

    static readonly Dictionary<eFIELD_EFFECT, Kind> Kinds = new()
    {
        [eSWAMP] = new("eff_sandtomb"),
        [eFLAME1] = new("eff_fireroad", "se_fireroad"),
        [eFLAME2] = new("eff_fireroad", "se_fireroad"),
        [eDARK_FLAME] = new("eff_fireroad_dark", "se_fireroad"),
        [eSE_FLAME] = new("eff_fireroad", "se_fireroad"),
        [eWATER] = new("eff_field_water_heal", Everybody: true),
        [eBOSS_WATER] = new("eff_field_water", "se_field_water", true),
        [eBOSS_ICE] = new("eff_field_ice", "se_field_ice", true),
        [eSEAT_WATER] = new("eff_field_aqua"),
        [eBAZAQ_VOLCANO] = new("eff_field_volcano", "se_fireroad"),
    };

    ParticleEffect? m_ParticleEffect;
    int m_Turn, m_Group = -1;
    bool m_bToEnemy = true, m_bInfinity;

    public BattleTile OwnerTile => owner;

    /// <summary>Who laid it.</summary>
    public BattleObject? Caster { get; private set; }

    /// <summary>How strong it is; what that means depends on the kind.</summary>
    public float Value { get; private set; }

    public eFIELD_EFFECT FieldType
    {
        get;
        private set
        {
            field = value;
            if (owner.Map != null)
                owner.Map.TellFieldEffect(owner, value != eNONE);
        }
    }

    Kind Look => Kinds.GetValueOrDefault(FieldType, Unseen);

    // ---- coming and going

    public void SetFieldEffect(BattleObject? caster, eFIELD_EFFECT fieldType, int turn, int group, float value, bool toEnemy, bool bInfinity) =>
        SetFieldEffect(caster, fieldType, "", turn, group, value, toEnemy, bInfinity);

    /// <summary>With an effect of its own, in place of that of its kind.</summary>
    public void SetFieldEffect(BattleObject? caster, eFIELD_EFFECT fieldType, string effName, int turn, int group, float value, bool toEnemy, bool bInfinity)
    {
        if (fieldType == eNONE)
            Release(true);
        if (fieldType == eNONE || owner == null || owner.m_BattleObject != null && !owner.IsPassable() || !CheckType(fieldType))
            return;
        bool isNew = IsCreateParticle(fieldType);
        Release(isNew);
        (FieldType, m_Turn, m_Group, Value, m_bToEnemy, m_bInfinity, Caster) = (fieldType, turn, group, value, toEnemy, bInfinity, caster);
        if (isNew)
            Show(effName.Length > 0 ? effName : Look.Particle);
        if (owner.m_BattleObject != null)
            owner.m_BattleObject.BuffMachine.UpdateBuff();
    }

    void Show(string effName)
    {
        SkillLooks.PlayBattleES(Look.Sound);
        m_ParticleEffect = ObjectFactory.ActiveLoopParticleEffect("DungeonEffect", effName, false);
        if (m_ParticleEffect == null)
            return;
        m_ParticleEffect.Position = owner.TransToObjectPos();
        m_ParticleEffect.Play();
    }

    /// <summary>A boss's water can only be renewed or freeze, and nothing covers its ice.</summary>
    public bool CheckType(eFIELD_EFFECT eFieldType) => FieldType != eBOSS_ICE && (FieldType != eBOSS_WATER || eFieldType is eBOSS_WATER or eBOSS_ICE);

    public bool IsCreateParticle(eFIELD_EFFECT eType) => eType != FieldType || FieldType == eBOSS_WATER;

    public void Release(bool deactiveParticle)
    {
        if (deactiveParticle)
        {
            ObjectFactory.DeactiveParticleEffect(m_ParticleEffect, true);
            m_ParticleEffect = null;
        }
        if (FieldType == eNONE)
            return;
        (FieldType, m_Group, Caster) = (eNONE, -1, null);
        if (owner.m_BattleObject != null)
            owner.m_BattleObject.UpdateStatus();
    }

    /// <summary>Hears of every situation of the battle, and counts its turns by it.</summary>
    public void UpdateSituation(eSITUATION eSituation)
    {
        if (eSituation == eSITUATION.eSETTING_PHASE && FieldType != eNONE && !m_bInfinity && --m_Turn <= 0)
            Release(true);
    }

    // ---- what it does

    /// <summary>Whether it touches somebody.</summary>
    public bool CheckTarget(BattleObject? obj) =>
        obj != null && FieldType != eNONE && !obj.IgnoreFieldEffect && (Look.Everybody || obj.Group != m_Group == m_bToEnemy);

    /// <summary>At the start of the turn of whoever stands here; true when something happened.</summary>
    public bool ApplyFieldEffect(BattleObject target)
    {
        if (!CheckTarget(target))
            return false;
        switch (FieldType)
        {
            case eFLAME1 or eFLAME2:
                Burn(target);
                return true;
            case eDARK_FLAME or eBAZAQ_VOLCANO when Caster != null:
                new SkillDamageInfo(Caster, target, BattleAttribute.eTYPE.eFIRE, Value).Apply();
                return true;
            case eRESTORE:
                new RestoreInfo(target, target, Value).Apply();
                return true;
            case eSE_FLAME:
                target.AddStatusEffect(null, eSTATUS_EFFECT.eBURN, 100);
                return true;
            case eWATER when target.Group == m_Group:
                new RestoreInfo(target, target, BattleMath.Round(Value)).Apply();
                return true;
            case eWATER:
                target.BuffMachine.Debuffs.Add(Caster, new ColdBuff(Caster.Alive()));
                return true;
            default:
                return false;
        }
    }

    /// <summary>When somebody steps onto the tile; true when it hurt.</summary>
    public bool ApplyPassedFieldEffect(BattleObject target)
    {
        if (!CheckTarget(target))
            return false;
        switch (FieldType)
        {
            case eBAZAQ_VOLCANO when Caster != null:
                new DamageInfo(Caster, target, DamageInfo.eTYPE.eSETTING_DAMAGE, BattleAttribute.eTYPE.eFIRE, BattleMath.Round(Value * target.Status.MaxHP * 0.01f)).Apply();
                return true;
            case eSEAT_WATER:
                target.BuffMachine.Debuffs.Add(Caster, new ColdBuff(Caster.Alive(), Value));
                return false;
            case eFLAME1:
                Burn(target);
                return true;
            default:
                return false;
        }
    }

    void Burn(BattleObject target) => new DOTInfo(target, target, 1, 0, 0, 1, Value, false, BattleAttribute.eTYPE.eFIRE).Apply();

    /// <summary>What it does to the stats of whoever stands here.</summary>
    public List<Buff> GetBuffList(BattleObject? target)
    {
        eBUFF[] stats = !CheckTarget(target) ? [] : FieldType switch
        {
            eARMOR_DOWN => [eBUFF.eARMOR],
            eATTR_DOWN => [eBUFF.eRESIST_STAB, eBUFF.eRESIST_HACK, eBUFF.eRESIST_BLOW, eBUFF.eRESIST_FIRE, eBUFF.eRESIST_WATER, eBUFF.eRESIST_WIND],
            eSMOKE => [eBUFF.eDODGE],
            _ => [],
        };
        return [.. stats.Select(stat => new Buff(BuffBase.eTYPE.eFIELD_EFFECT, (int)FieldType, stat, 0, Value, 0))];
    }
}
