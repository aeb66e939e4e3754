/// <summary>The Weaver of Storms changes what hurts him or breaks what protects the heroes, and strikes at once after it.</summary>
public class AI_600005() : GuildBossAIBase(AI_210011.Awakes)
{
    const int ChangeOfGuard = 47051, Blows = 47053, MagicBreak = 47054, Thunder = 47055, SoulFetter = 47056;

    protected override Step[] Phase1 => [Begin, () => FollowUp(ChangeOfGuard, Blows) || FollowUp(MagicBreak, Blows)];

    protected override Step[] Phase2 => [Begin, () => FollowUp(ChangeOfGuard, Thunder) || FollowUp(MagicBreak, Blows), ApproachBest];

    protected override Step[] Phase3 =>
        [() => UseFirst(ChangeOfGuard, SoulFetter) || ApproachBest(), () => FollowUp(ChangeOfGuard, Thunder) || FollowUp(SoulFetter, Blows), ApproachBest];

    bool Begin() => UseFirst(ChangeOfGuard, MagicBreak) || ApproachBest();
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
