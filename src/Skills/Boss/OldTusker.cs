using static Utils.eCHAR_BEHAVIOR;

/// <summary>Old Tusker calls his herd, heals who is nearly done for, and charges whom that hurts most.</summary>
public class AI_210001 : BossAIBase
{
    const int Herd = 42011, Charge = 42012, Heal = 15004;

    public override eCHAR_BEHAVIOR NextBehavior() => m_BehaviorNum++ switch
    {
        0 => UseActiveSkill(Herd, true) ? eUSE_SKILL : NextBehavior(),
        1 => IsSomebodyNearlyDoneFor() && UseActiveSkill(Heal, true) ? eUSE_SKILL : NextBehavior(),
        2 => UseStrengthSkill(Charge, true) || RunIntoBest() ? eMOVE : NextBehavior(),
        3 => SettingMoveTarget() ? eMOVE : NextBehavior(),
        _ => eREST,
    };

    bool IsSomebodyNearlyDoneFor() => TurnManager.Instance.GetOursideList(Owner, true)
        .Exists(friend => BattleStatus.CalCurrentHPRatio(friend) <= 30 && BattleTile.CalDist(Owner.CurrentTile, friend.CurrentTile) < 3);

    bool RunIntoBest()
    {
        m_Target = BestFirst(Enemies(true)).FirstOrDefault();
        return MoveToTarget(m_Target, AP, false);
    }
}

public class AI_211001 : AI_210001;

public class AI_212001 : AI_210001;

namespace BattleSkill
{
    /// <summary>Calls monsters to its side, as long as there are not too many of them yet.</summary>
    public class Skill_42011 : BattleSkillBase
    {
        const int FullHerds = 223;

        int Missing => Round(Value1) - GetOursideList(false).Count(friend => friend.Summon && friend.CharacterID == Round(Value3));

        public override void StartEffect()
        {
            base.StartEffect();
            Show("eff_petal", "se_petal", Owner);
        }

        public override bool IsUsableActive(bool bSkipAP) => base.IsUsableActive(bSkipAP) && Missing > 0;

        public override bool IsUsable_ETC_AI() => true;

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            int called = Math.Min(Round(Value2), Missing);
            if (called > 0)
            {
                foreach (BattleTile tile in NearestFirst(GetEmptyTileList(skillArea, false)).Take(called))
                    SummonCharacter(Owner, Round(Value3), Owner.Status.Level + Round(Value4), tile.m_Index.x, tile.m_Index.y, true, "");
                PlayBattleES("se_appear");
            }
            if (Missing < 1)
                UserInfo.Instance.AddBattleAchieveValue(FullHerds, 1);
            yield break;
        }
    }

    /// <summary>His charge may paralyse whom it hits.</summary>
    public class Skill_42012 : Skill_30023;
}
