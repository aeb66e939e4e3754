namespace BattleSkill;

// Kezia signals, and somebody far away loads. Most of it she has learnt from her father's gunners.

/// <summary>Tells her friends where the blades will come from.</summary>
public class Skill_22301 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        foreach (BattleObject friend in Friends(skillArea))
            Raise(friend, Points(eBUFF.eRESIST_HACK, Value1));
        yield break;
    }
}

public class Skill_22302 : Skill_20201;
public class Skill_22303 : Skill_44022;
public class Skill_22304 : Skill_13033;
public class Skill_22305 : Skill_13003;
