/// <summary>Winter's Widow never walks. Later she goes from corner to corner, and calls others.</summary>
public class AI_600004() : GuildBossAIBase(AI_SnowLady.Awakes)
{
    const int Meteor = 47041, Icicle = 47042, OtherCorner = 47043, WaterBeam = 47044;

    protected override Step[] Phase1 => [() => Use(Icicle) || Use(Meteor)];

    protected override Step[] Phase2 => [() => Use(OtherCorner) || Use(Icicle) || Use(Meteor)];

    protected override Step[] Phase3 => [() => Use(OtherCorner) || Use(WaterBeam) || Use(Meteor)];
}
