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

namespace BattleSkill
{
    public class Skill_47031 : Skill_42061;

    public class Skill_47032 : Skill_42062;

    public class Skill_47033 : Skill_41090;

    /// <summary>Draws breath now, and breathes fire as the next turn of her side begins, on those who are near by then.</summary>
    [Effects("eff_dragon_2", "eff_dragon_flame")]
    public class Skill_47034 : BattleSkillBase
    {
        public override List<BattleTile> Prepared => ActsLater ? Around() : [];

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            Show("eff_dragon_2", "se_dragon", Owner);
            ActLater(1);
            yield break;
        }

        public override Steps SettingTurnSkill_C()
        {
            Look(Around());
            yield return Wait.Game(0.5f);
            BattleCamera.Shake(10, 0.5f);
            Show("eff_dragon_flame", "se_dragon_flame", ((Spot)Owner).InFront());
            yield return Wait.Game(0.8f);
            Strike(Foes(Around()), Value1);
            yield return Wait.Game(1);
            BattleCamera.GlideTo(Owner, 0.2f);
            BattleCamera.Zoom(DungeonCamera.DEFAULT_ORTHO_SIZE, 0.2f);
            yield return Wait.Game(0.3f);
        }
    }
}
