using static Utils.eBUFF;

/// <summary>The Cloud Binder breaks what protects the heroes. When he has lost half of his health he lets only one element of six through, and answers all others.</summary>
public class AI_210011() : BossAIBase(Awakes)
{
    internal static readonly Entrance Awakes = new("eff_sorcerer_event", ("BossDirectingSound/se_sorcerer", 0))
    {
        Round = "eff_sorcerer_bid", Shakes = [(2, 1.5f, 10)], StandsThere = true,
    };

    bool m_bRage;

    public override int[] ChangesAt => [50];

    protected override Step[] Plan =>
    [
        () => (m_bRage |= Changes > 0) && Use(42111),
        () => m_bRage && Use(42112),
        () => Use(41029),
        () => Use(41028),
        Approach,
    ];
}

public class AI_211011 : AI_210011;

public class AI_212011 : AI_210011;

namespace BattleSkill
{
    /// <summary>Nearly nothing hurts him for a while, but for one of the six kinds of hits, which hurts him all the more.</summary>
    [Effects("eff_changeguard")]
    public class Skill_42111 : BattleSkillBase
    {
        const int Much = 100;

        static readonly eBUFF[] RESIST_BUFF_TYPES = [eRESIST_HACK, eRESIST_STAB, eRESIST_BLOW, eRESIST_FIRE, eRESIST_WATER, eRESIST_WIND];

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            SkillBuff guard = CreateSkillBuff(false);
            guard.SkipBuffEffect = true;
            List<eBUFF> kinds = Shuffled([.. RESIST_BUFF_TYPES]);
            foreach (eBUFF kind in kinds)
                guard.AddBuff(kind, kind == kinds[^1] ? -Much : Much, 0);
            Bless(Owner, guard);
            Show("eff_changeguard", "se_changeguard", Owner);
            BuffLanding.Say(Owner, kinds[^1], false);
            yield break;
        }
    }

    /// <summary>For a while he answers each hit with one of fire, water or wind, unless it is of a kind to which he is weak.</summary>
    [Effects("eff_reflection_mirror", "eff_reflection_mirror_hit")]
    public class Skill_42112 : BattleSkillBase
    {
        const int NeverAnswered = 232;

        int m_CounterAttackCount;

        public override void Init()
        {
            m_CounterAttackCount = 0;
            AchieveOnceDead(NeverAnswered, () => m_CounterAttackCount < 1);
        }

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            Show("eff_reflection_mirror", "se_reflection_mirror", Owner);
            Guard(Owner, 1, Answer);
            yield break;
        }

        /// <summary>The hit itself lands all the same.</summary>
        protected bool Answer(BattleObject bearer, DamageInfo hit)
        {
            BattleAttribute.eTYPE kind = hit.DamageType;
            if (!hit.IsReflectableDamaged() || kind == BattleAttribute.eTYPE.eALL_ROUND || bearer.Status.BattleAttributes[(int)kind] < 0)
                return false;
            Show("eff_reflection_mirror_hit", "se_reflection_mirror_hit", bearer);
            StrikeBack(hit, BattleAttribute.GetRandomMD(), Value1);
            m_CounterAttackCount++;
            return false;
        }
    }
}
