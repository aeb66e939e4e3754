/// <summary>The Mother of Hatchlings draws breath until she has been hurt often enough, and then breathes fire. In the end she doesn't wait any more.</summary>
public class AI_600003() : GuildBossAIBase(new NestEntrance())
{
    const int Breath = 47031, Cry = 47032, FlameRush = 47033, Flame = 47034;

    BattleSkill.Skill_42061? Gathering => Owner.GetBattleSkill(Breath) is BattleSkill.Skill_42061 { IsCharged: true } breath ? breath : null;

    protected override Step[] Phase1 => [BreatheOrCry, ApproachBest];

    protected override Step[] Phase2 => [BreatheOrCry, () => ChargeWith(FlameRush) || ApproachBest()];

    protected override Step[] Phase3 => [() => IsReady(Cry) && Force(Cry) || Use(Flame), () => ChargeWith(FlameRush) || ApproachBest()];

    bool BreatheOrCry() => Gathering is { TurnCount: < 1 } && Force(Breath)
        || IsReady(Cry) && Force(Cry)
        || Gathering is null && Last(Force(Breath));

    /// <summary>The breath that she had drawn is lost.</summary>
    protected override void Grow()
    {
        if (Gathering is { } breath)
            Owner.BuffMachine.Buffs.Remove(breath);
        base.Grow();
    }
}
