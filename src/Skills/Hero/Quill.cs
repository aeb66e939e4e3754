namespace BattleSkill;

// Quill runs through a whole line, strikes twice, and is gone.

/// <summary>Shivers with speed before it strikes.</summary>
[Effects("eff_boost")]
public abstract class BoostedSkill : BattleSkillBase
{
    public override Routine? CastingDirecting(List<BattleTile> skillArea) => Meanwhile(Boost());

    Steps Boost()
    {
        Owner.m_Skel.PauseAnimation();
        yield return During(Show("eff_boost", "se_boost", Owner));
        if (Owner != null)
            Owner.m_Skel.ResumeAnimation();
    }
}

/// <summary>Each one who is hurt makes him harder to hit.</summary>
public class Skill_20805 : BoostedSkill
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        foreach (BattleObject foe in Foes(skillArea))
            if (Strike(foe, Value1))
                Raise(Owner, 0.5f, Points(eBUFF.eDODGE, Value2));
        yield break;
    }
}
