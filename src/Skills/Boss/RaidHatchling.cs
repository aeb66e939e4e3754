/// <summary>The Mother of Hatchlings calls her young, draws breath, and breathes fire once she has been hurt often enough. In the end she no longer waits for that.</summary>
public class AI_600003 : GuildBossAIBase
{
    const int Breath = 47031, Cry = 47032, Charge = 47033, Flame = 47034;

    readonly WayOutOfTheNest way = new();

    protected override Step[] Phase1 => [CallOrBreathe, ApproachBest];

    protected override Step[] Phase2 => [CallOrBreathe, () => ChargeWith(Charge) || ApproachBest()];

    protected override Step[] Phase3 => [() => IsReady(Cry) && Force(Cry) || Use(Flame), () => ChargeWith(Charge) || ApproachBest()];

    /// <summary>Drawing breath takes her a whole turn.</summary>
    bool CallOrBreathe()
    {
        BattleSkill.BreathSkill? breath = Owner.GetBattleSkill<BattleSkill.BreathSkill>();
        bool holdsIt = breath is { IsCharged: true };
        return holdsIt && breath!.TurnCount < 1 && Force(Breath) || IsReady(Cry) && Force(Cry) || !holdsIt && Last(Force(Breath));
    }

    public override Steps BossDirecting_C() => way.Fly_C(Owner, () => IsShown);

    public override void BossNameEvent() => LookUp(150);

    public override void BossEvent(Playback trackEntry, Cue e)
    {
        base.BossEvent(trackEntry, e);
        way.Hear(e);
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
        public override void UseSkillCameraMove(List<BattleTile> skillArea) { }

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            Show("eff_dragon_2", "se_dragon", Owner);
            ActLater(1);
            yield break;
        }

        public override Steps SettingTurnSkill_C()
        {
            LookAtAll(0.2f);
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
