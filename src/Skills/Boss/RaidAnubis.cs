/// <summary>The Judge of Sands seals heroes into his jars and burns what is round them; later he moves the jars, and himself.</summary>
public class AI_600002() : GuildBossAIBase(AI_Anubis.Awakes)
{
    const int Jar = 47021, SoulFlame = 47022, Vanish = 47023, Starfall = 47024, MoveJars = 47025;

    protected override Step[] Phase1 => [() => Use(Jar) || Use(SoulFlame) || ApproachBest(), ApproachBest];

    protected override Step[] Phase2 =>
        [() => UseFirst(Jar, MoveJars, Vanish), () => FollowUp(MoveJars, SoulFlame) || FollowUp(Vanish, Starfall), ApproachBest];

    protected override Step[] Phase3 => [() => UseFirst(Vanish, Jar) || ApproachBest(), () => FollowUp(Vanish, Starfall) || FollowUp(Jar, MoveJars)];
}
