/// <summary>The Weaver of Storms lets only one kind of hits through, or breaks what protects the heroes, and goes on with what that calls for.</summary>
public class AI_600005() : GuildBossAIBase(AI_210011.TiesTheLastKnot)
{
    const int Knots = 47051, Corners = 47053, Break = 47054, Thunder = 47055, Fetters = 47056;

    protected override Step[] Phase1 => [() => BeginWith(Knots) || BeginWith(Break) || ApproachBest(), () => (HasBegunWith(Knots) || HasBegunWith(Break)) && Use(Corners)];

    protected override Step[] Phase2 => Then(Break);

    protected override Step[] Phase3 => Then(Fetters);

    Step[] Then(int other) =>
    [
        () => BeginWith(Knots) || BeginWith(other) || ApproachBest(),
        () => HasBegunWith(Knots) && Use(Thunder) || HasBegunWith(other) && Use(Corners),
        ApproachBest,
    ];

    public override Steps BossDirecting_C()
    {
        SkillLooks.Show("eff_sorcerer_bid", Owner);
        return base.BossDirecting_C();
    }
}

namespace BattleSkill
{
    public class Skill_47051 : Skill_42111;

    /// <summary>The rope is always pulled: he answers each hit, without having to prepare for that.</summary>
    public class Skill_47052 : Skill_42112
    {
        protected override bool AboutToBeStruck(BattleObject? attacker, DamageInfo hit) => Answer(Owner, hit);
    }

    public class Skill_47053 : Skill_14005;

    public class Skill_47054 : Skill_41029;

    public class Skill_47055 : Skill_45004;

    /// <summary>Ties his foes to what they do: a part of what they strike comes back to them, with some luck.</summary>
    [Effects("eff_reflection_hit")]
    [Effects("eff_soul_fetter_guest", Count = 5)]
    public class Skill_47056 : BattleSkillBase
    {
        public override bool StartLoopingAnimation() => false;

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            foreach (BattleObject foe in Foes(skillArea))
                Fetter(foe, Value1, Value2);
            yield return Wait.Game(1);
        }
    }
}
