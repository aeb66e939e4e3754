/*
 * Takes a point of action from its owner and can burst for damage fixed when it was made. The
 * burst comes either from Burst, registered as the reaction to situations, or from a direct call
 * of ExplodeCold; both end in Explode.
 */
namespace Cairnwake.Game;

/// <summary>Slows down, more with each touch of it. One more debuff for somebody with no points of action left makes it burst.</summary>
public sealed class ColdBuff : Buffs
{
    public const string RES_NAME = "41096";
    public const int TURN = 2;

    const int MaxTouches = 99;

    readonly float m_fDamage, m_fRatio;

    public ColdBuff(BattleObject? caster) : this(caster, caster == null ? 1 : caster.Status.Damage) { }

    public ColdBuff(BattleObject? caster, float stdDamage) : base(eTYPE.eCOLD, 0, TURN)
    {
        Caster = caster;
        // Kept as a number, so later changes to the caster's stats don't alter the burst.
        m_fDamage = stdDamage;
        m_fRatio = caster == null ? 0 : caster.m_MyBattleSkills.Sum(skill => skill.AddsToCold);
        AddBuff(eBUFF.eAP, -1, 0);
        InitOverlapCount(1, MaxTouches);
        AutoOverlap = true;
        SettingUpdateEvent(Burst);
    }

    bool Burst(eSITUATION situation, BattleObject? owner, BattleObject? target, SituationArgs? hash)
    {
        // Only a debuff landing on the owner himself counts, and only at 0 points of action or
        // fewer.
        if (situation != eSITUATION.eADD_DEBUFF_AFTER || owner == null || target != owner || owner.Status.AP > 0)
            return false;
        Explode(owner);
        return true;
    }

    public void ExplodeCold(bool bRemove)
    {
        if (Owner != null)
            Explode(Owner);
        // Removal is asked for even when there was no owner to burst on.
        if (bRemove)
            OwnerBuffList?.Remove(this);
    }

    void Explode(BattleObject owner)
    {
        // It has no dealer and rolls nothing. The ratio adds to the basic 100: damage 40 with 25
        // gives 50, however many touches there were.
        DamageInfo burst = new(null, owner, DamageInfo.eTYPE.eSETTING_DAMAGE, BattleAttribute.eTYPE.eWATER, m_fDamage);
        burst.AddRatio(m_fRatio);
        burst.Apply();
        BuffLanding.ShowColdBurst(owner);
    }

    public override string GetResourceName() => RES_NAME;
    public override string GetBuffTitle() => TextManager.Instance.GetClientText("SKILL_NAME_COLD");
    public override string GetBuffText() => base.GetBuffText() + "\n" + TextManager.Instance.GetClientText("SKILL_DESC_COLD");
}
