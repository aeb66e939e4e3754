using static Cairnwake.Game.BattleObject.ePARTICLE_ATTACHMENT_TYPE;
using static Cairnwake.Game.ParticleEffect.eATTACHMENT_PART;
using static Utils.eBUFF;

/// <summary>The Unlit howls for his guards and lets a black sun fall. When he has lost much of his health he goes and devours those whom he called.</summary>
public class AI_210013() : BossAIBase(Comes)
{
    internal static readonly Entrance Comes = new("eff_balrog_event", ("BossDirectingSound/se_balrog", 0))
    {
        Shakes = [(0, 0.6f, 10), (1, 0.8f, 10), (1, 1, 10), (1, 1.5f, 10), (1, 2, 20)],
    };

    const int Howl = 42131, BlackSun = 42132, Devour = 42134, Hungry = 60;

    /// <summary>Once he has gone for them, he stays hungry.</summary>
    bool m_bFlag;

    public override int[] ChangesAt => [Hungry];

    protected override Step[] Plan =>
    [
        () => (m_bFlag || Health <= Hungry) && (Skip(Use(Devour)) || Again(GoFor(Devour) && (m_bFlag = true))),
        () => Use(Howl),
        () => Use(BlackSun),
        Approach,
    ];
}

public class AI_211013 : AI_210013;

public class AI_212013 : AI_210013;

public class AI_13506 : AI_210013;

public class AI_15406 : AI_210013;

namespace BattleSkill
{
    /// <summary>Weakens everybody who hears it but himself, friends too, and calls two of his guards.</summary>
    [Effects("eff_boss_balroghowl")]
    public class Skill_42131 : BattleSkillBase
    {
        const int SUMMON_MONSTER_ID = 200051, SlainByHisGuards = 234;

        /// <summary>The number of whoever struck him last.</summary>
        int lastAttacker;

        public override void Init()
        {
            lastAttacker = 0;
            AchieveOnceDead(SlainByHisGuards, () => lastAttacker == SUMMON_MONSTER_ID);
        }

        protected override bool Struck(BattleObject? attacker, DamageInfo hit)
        {
            lastAttacker = attacker == null ? 0 : attacker.CharacterID;
            return false;
        }

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            BattleCamera.Shake(5, 0.4f);
            Show("eff_boss_balroghowl", "se_balroghowl", Owner);
            foreach (BattleObject who in Foes(skillArea).Concat(Friends(skillArea, withOwner: false)))
                Lower(who, Percent(eDAMAGE, Value1), Points(eARMOR, Value2), Percent(eSPEED, Value3), Points(eAP, Value4));
            Call(Owner, SUMMON_MONSTER_ID, 2, Owner.Status.Level + Round(Value5));
            yield break;
        }
    }

    /// <summary>A black sun gathers and falls.</summary>
    public class Skill_42132() : FallingSkill("eff_blacksun", "", 1.9f);

    /// <summary>Darkness stands round him from the start of some of his turns, and keeps off part of everything.</summary>
    [Effects("eff_blackguard_break")]
    [Effects("eff_blackguard", "eff_blackguard_eye", Loop = true)]
    public class Skill_42133 : BattleSkillBase
    {
        protected override bool TurnBegins()
        {
            SkillBuff guard = CreateSkillBuff(false);
            guard.AddBuff(eRESIST_ALL, Value1, 0);
            guard.SettingEndEvent(_ =>
            {
                Owner.DetachEffect(eAURA_EFFECT);
                Owner.DetachEffect(eAURA_EFFECT2);
                ShowOn("eff_blackguard_break", Owner, eROOT);
            });
            Bless(Owner, guard);
            Owner.AttachEffect(eAURA_EFFECT, ActivateLoopEffect("eff_blackguard", Owner, eBODY, true, false));
            Owner.AttachEffect(eAURA_EFFECT2, ActivateLoopEffect("eff_blackguard_eye", Owner, eEYE, true, false));
            return true;
        }
    }

    public class Skill_42134 : Skill_30095;
}
