/// <summary>The Deep Dark howls for guards and lets a black sun fall; later it rushes at the heroes as well.</summary>
public class AI_600006() : GuildBossAIBase(AI_210013.Comes)
{
    const int Howl = 47061, BlackSun = 47062, Missile = 47066, Rush = 47067;

    protected override Step[] Phase1 => [() => Use(Howl) || Use(BlackSun), ApproachBest];

    protected override Step[] Phase2 => [() => Use(Howl) || Use(BlackSun) || Use(Missile), () => ChargeWith(Rush) || ApproachBest()];

    protected override Step[] Phase3 => [() => Use(BlackSun) || Use(Missile), () => ChargeWith(Rush) || ApproachBest()];
}

namespace BattleSkill
{
    public class Skill_47061 : Skill_42131;

    public class Skill_47062 : Skill_42132;

    public class Skill_47063 : Skill_42133;

    public class Skill_47064 : Skill_41026;

    public class Skill_47065 : Skill_41081;

    public class Skill_47066 : Skill_41107;

    public class Skill_47067 : Skill_11026;
}
