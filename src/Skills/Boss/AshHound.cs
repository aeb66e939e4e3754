using static Utils.eSITUATION;

/// <summary>The Ash Hound lets rocks fall around him, and lets them burst in a later turn. Who has broken them all has spared himself that.</summary>
public class AI_210005 : BossAIBase
{
    const int Rocks = 42051, Burst = 42052, Charge = 14020;

    protected override Step[] Plan => [() => Last(Use(Burst)), () => IsNear(4) && IsReady(Rocks) && Last(Force(Rocks)), () => ChargeWith(Charge), WalkToNearest];
}

public class AI_211005 : AI_210005;

public class AI_212005 : AI_210005;

namespace BattleSkill
{
    /// <summary>Rocks fall two steps from him on all four sides. Where somebody stands they shatter, and strike all who are near.</summary>
    public class Skill_42051 : BattleSkillBase
    {
        const int ACHIEVE_BREAK_COUNT = 4, Rubble = 227;

        static readonly (int X, int Y)[] SPAWN_ARR = [(2, 0), (-2, 0), (0, 2), (0, -2)];

        /// <summary>How many rocks of this drop the heroes have broken, unless that can't be all of them any more.</summary>
        int? m_BreakCount;

        internal int RockID => Round(Value2);

        public override List<BattleTile> GetSkillArea(BattleTile? stdTile, int index) => [.. SPAWN_ARR.Select(way => Owner.CurrentTile!.Away(way.X, way.Y)).OfType<BattleTile>()];

        /// <summary>Not before those that lie there are gone.</summary>
        public override bool IsUsableActive(bool bSkipAP) => base.IsUsableActive(bSkipAP) && !GetObstacleList().Exists(rock => rock.CharacterID == RockID);

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            if (GetBattleSkill<Skill_42052>() is not { } burst)
                yield break;
            BattleCamera.Shake(5, 0.1f);
            List<BattleObject> hit = [];
            int placed = 0;
            foreach (BattleTile tile in skillArea)
            {
                PlayBattleES("se_stonedrop", 0.5f);
                if (tile.m_BattleObject == null)
                {
                    placed += DropRock(RockID, tile) == null ? 0 : 1;
                    continue;
                }
                ShatterRock(RockID, tile);
                hit.AddRange(Foes(burst.Around(tile)));
            }
            m_BreakCount = placed == ACHIEVE_BREAK_COUNT ? 0 : null;
            yield return Wait.Game(0.5f);
            hit.ForEach(burst.Blow); // who stands near two of them feels both
            yield return Wait.Game(0.5f);
        }

        public override bool Update(eSITUATION situation, BattleObject? target, SituationArgs? hash)
        {
            if (situation != eDAMAGED_OBSTACLE_AFTER || hash?.DamageInfo is not { } blow || blow.Target == null || blow.Target.CharacterID != RockID || blow.Target.Status.CurrentHP > 0)
                return false;
            m_BreakCount = blow.Owner != null && blow.Owner.IsPlayerside(true, true) ? m_BreakCount + 1 : null;
            if (m_BreakCount == ACHIEVE_BREAK_COUNT)
                Achieve(Rubble);
            return false;
        }
    }

    /// <summary>All rocks that lie there burst, and strike whoever is near one of them.</summary>
    [Effects("eff_stonedrop_explosion", Count = 4)]
    public class Skill_42052 : BattleSkillBase
    {
        List<BattleObstacle> Rocks => GetObstacleList().FindAll(rock => rock.CharacterID == Round(Value2));

        internal List<BattleTile> Around(BattleTile? rock) => base.GetSkillArea(rock, 0);

        internal void Blow(BattleObject foe) => Strike(foe, Value1);

        public override List<BattleTile> GetSkillArea(BattleTile? stdTile, int index) => [.. Rocks.SelectMany(rock => Around(rock.CurrentTile)).Distinct()];

        public override List<BattleTile> Prepared => GetSkillArea(null, 0);

        public override bool IsUsableActive(bool bSkipAP) => base.IsUsableActive(bSkipAP) && Rocks.Count > 0;

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            BattleCamera.Shake(5, 0.2f);
            Belongings<BattleObstacle> bursting = [.. Rocks];
            foreach (BattleObstacle rock in bursting)
                Show("eff_stonedrop_explosion", "se_rockdrop_break", rock);
            Foes(skillArea).ForEach(Blow); // the rocks too, of which few stand it
            yield return Meanwhile(Crumble(bursting));
        }
    }
}
