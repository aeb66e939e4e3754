/// <summary>The Deep Dark howls for guards and lets a black sun fall; later it rushes at the heroes as well.</summary>
public class AI_600006() : GuildBossAIBase(AI_210013.Comes)
{
    const int Howl = 47061, BlackSun = 47062, Missile = 47066, Rush = 47067;

    protected override Step[] Phase1 => [() => Use(Howl) || Use(BlackSun), ApproachBest];

    protected override Step[] Phase2 => [() => Use(Howl) || Use(BlackSun) || Use(Missile), () => ChargeWith(Rush) || ApproachBest()];

    protected override Step[] Phase3 => [() => Use(BlackSun) || Use(Missile), () => ChargeWith(Rush) || ApproachBest()];
}
