namespace BattleSkill;

/// <summary>Calls one of his crew, with a word for his friends and another for his foes.</summary>
[Effects("eff_boss_howl")]
public class Skill_44022 : Skill_14040
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        Call(Owner, Round(Value3), 1, Owner.Status.Level - Round(Value4));
        Show("eff_boss_howl", "se_boss_howl", Owner);
        foreach (BattleObject friend in Friends(skillArea, withOwner: false))
            Raise(friend, Percent(eBUFF.eDAMAGE, Value1));
        foreach (BattleObject foe in Foes(skillArea))
            Lower(foe, Percent(eBUFF.eDAMAGE, Value2));
        yield break;
    }
}
