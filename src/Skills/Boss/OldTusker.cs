/// <summary>Old Tusker calls his herd, heals who is nearly done for, and charges whom that hurts most.</summary>
public class AI_210001 : BossAIBase
{
    protected override Step[] Plan => [() => Use(42011), () => IsSomebodyNearlyDoneFor && Use(15004), () => ChargeWith(42012) || RunIntoBest(), ApproachBest];

    bool IsSomebodyNearlyDoneFor => TurnManager.Instance.GetOursideList(Owner, true)
        .Exists(friend => BattleStatus.CalCurrentHPRatio(friend) <= 30 && BattleTile.CalDist(Owner.CurrentTile, friend.CurrentTile) < 3);
}

public class AI_211001 : AI_210001;

public class AI_212001 : AI_210001;

namespace BattleSkill
{
    public class Skill_42011 : CallingSkill
    {
        const int FullHerds = 223;

        public override void StartEffect()
        {
            base.StartEffect();
            Show("eff_petal", "se_petal", Owner);
        }

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            yield return Meanwhile(base.UseSkillBase_C(skillArea));
            if (Missing < 1)
                Achieve(FullHerds);
        }
    }

    /// <summary>His charge may paralyse whom it hits.</summary>
    public class Skill_42012 : Skill_30023;
}
