using static Cairnwake.Game.BattleObject.ePARTICLE_ATTACHMENT_TYPE;
using static Cairnwake.Game.ParticleEffect.eATTACHMENT_PART;

/// <summary>The Frozen Warden grows angry once he has been hurt enough, and rushes over the ice through everybody on his way.</summary>
public class AI_210007 : BossAIBase
{
    protected override Step[] Plan => [() => Use(42071), () => Use(42073), Approach];
}

public class AI_211007 : AI_210007;

public class AI_212007 : AI_210007;

public class AI_213007 : AI_210007;

namespace BattleSkill
{
    /// <summary>He and all near him act more often, and guard themselves less. It takes him a good part of his health to get there.</summary>
    [Effects("eff_anger")]
    [Effects("eff_anger_activate", "eff_anger_activate_eye", Loop = true)]
    public class Skill_42071 : BattleSkillBase
    {
        const float EnoughToBeAngry = 0.3f;

        /// <summary>A part of his health since the battle began. Healing doesn't make him forget it.</summary>
        float lostHPRatio;

        public override void Init() => lostHPRatio = 0;

        public override bool IsUsableActive(bool bSkipAP) => base.IsUsableActive(bSkipAP) && lostHPRatio >= EnoughToBeAngry;

        protected override bool Struck(BattleObject? attacker, DamageInfo hit)
        {
            lostHPRatio += (float)hit.GetValue() / Owner.Status.MaxHP;
            return false;
        }

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            Show("eff_anger", "se_anger", Owner);
            foreach (BattleObject friend in Friends(skillArea))
                Raise(friend, Points(eBUFF.eAP, Value1), Points(eBUFF.eARMOR, -Value2));
            Owner.AttachEffect(eAURA_EFFECT, ActivateLoopEffect("eff_anger_activate", Owner, eROOT, true, false));
            Owner.AttachEffect(eAURA_EFFECT2, ActivateLoopEffect("eff_anger_activate_eye", Owner, eEYE, true, false));
            yield break;
        }
    }

    /// <summary>As long as he is angry, whoever stands near him freezes a little at the start of his turns.</summary>
    public class Skill_42072 : BattleSkillBase
    {
        protected override bool TurnBegins()
        {
            if (GetBattleSkill<Skill_42071>() is { } anger && Owner.BuffMachine.Buffs.GetSkillBuff(anger) is not null)
                Strike(Foes(Around()), Value1);
            return false;
        }
    }

    public class Skill_42073 : Skill_30009
    {
        const int NeverRushed = 229;

        int m_UseCount;

        public override void Init()
        {
            base.Init();
            m_UseCount = 0;
            AchieveOnceDead(NeverRushed, () => m_UseCount < 1);
        }

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            m_UseCount++;
            return base.UseSkillBase_C(skillArea);
        }
    }
}
