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
    /// <summary>Calls monsters to its side, as long as there are not too many of them yet.</summary>
    public class Skill_42011 : BattleSkillBase
    {
        const int FullHerds = 223;

        int Missing => (int)Value1 - GetOursideList(false).Count(friend => friend.Summon && friend.CharacterID == (int)Value3);

        public override void StartEffect()
        {
            base.StartEffect();
            Show("eff_petal", "se_petal", Owner);
        }

        public override bool IsUsableActive(bool bSkipAP) => base.IsUsableActive(bSkipAP) && Missing > 0;

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            Call(Owner, (int)Value3, Math.Min((int)Value2, Missing), Owner.Status.Level + (int)Value4, skillArea);
            if (Missing < 1)
                Achieve(FullHerds);
            yield break;
        }
    }

    /// <summary>His charge may paralyse whom it hits.</summary>
    public class Skill_42012 : Skill_30023;
}
