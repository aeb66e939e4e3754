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
    /// <summary>He remembers how many steps it has cost the heroes.</summary>
    public class Skill_42032 : SwampSkill
    {
        const int WetBoots = 225, ManySteps = 10;

        /// <summary>Of heroes, into a swamp of his.</summary>
        int m_MoveFieldCount;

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
