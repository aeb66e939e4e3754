/// <summary>The Dune Crawler turns the ground into a swamp around whoever is near, stuns, and comes closer.</summary>
public class AI_210003 : BossAIBase
{
    const int SandTomb = 42032, Blow = 42033;

    protected override Step[] Plan => [() => IsNear(3) && Use(SandTomb), () => Use(Blow) || GoFor(Blow), () => Use(Blow), ApproachNearest];
}

public class AI_211003 : AI_210003;

public class AI_212003 : AI_210003;

namespace BattleSkill
{
    /// <summary>The area becomes a swamp, through which his foes wade at half their pace.</summary>
    [Effects("eff_sandtomb", Count = 13)]
    public class Skill_42032 : BattleSkillBase
    {
        const int WetBoots = 225, ManySteps = 10;

        /// <summary>Of heroes, into a swamp of his.</summary>
        int m_MoveFieldCount;

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            PlayBattleES("se_sandtomb");
            foreach (BattleTile tile in skillArea)
                Cover(tile, BattleFieldEffect.eFIELD_EFFECT.eSWAMP, 0);
            yield break;
        }

        public override bool Update(eSITUATION situation, BattleObject? target, SituationArgs? hash)
        {
            if (situation == eSITUATION.eMOVING && target != null && target.IsPlayerside(false, false)
                && hash is not null && hash.Tile.Alive() is { } tile && tile.FieldEffect.FieldType == BattleFieldEffect.eFIELD_EFFECT.eSWAMP && tile.FieldEffect.Caster == Owner
                && ++m_MoveFieldCount == ManySteps)
                Achieve(WetBoots);
            return false;
        }
    }

    public class Skill_42033 : Skill_11030;
}
