/// <summary>
/// Captain Saltbeard shoots first, whatever else he does, and then does something else in each of four turns: he charges, calls
/// for help, comes nearer, or lets his guns speak. Nearly beaten, he does all of it at once.
/// </summary>
public abstract class AI_PirateCaptain() : BossAIBase(new("eff_piratecaptain_event", ("BossDirectingSound/se_piratecaptain", 0))
{
    Shakes = [(0.8f, 2, 15)], StandsThere = true,
})
{
    const int Shot = 44021, Crew = 44022, Guns = 44023, PoisonCharge = 44024;

    enum eAI { eNONE, e1, e2, e3, e4, eRAGE }

    eAI m_AIType;

    public override int[] ChangesAt => [30];

    public override void SettingTurn()
    {
        base.SettingTurn();
        if (m_AIType != eAI.eRAGE)
            m_AIType = Changes > 0 ? eAI.eRAGE : m_AIType == eAI.e4 ? eAI.e1 : m_AIType + 1;
    }

    protected override Step[] Plan => m_AIType switch
    {
        eAI.e2 => [() => Use(Shot), ApproachBest, () => Use(Crew)],
        eAI.e3 => [() => Use(Shot), ApproachBest],
        eAI.e4 => [() => Use(Shot) || ApproachBest(), () => Use(Guns)],
        eAI.eRAGE => [() => Use(Shot), Charge, () => Use(Guns)],
        _ => [() => Use(Shot), Charge],
    };

    bool Charge() => ChargeWith(PoisonCharge) || ApproachBest();
}

public class AI_240014 : AI_PirateCaptain;

public class AI_241014 : AI_PirateCaptain;

public class AI_242014 : AI_PirateCaptain;

public class AI_243014 : AI_PirateCaptain;

public class AI_244014 : AI_PirateCaptain;

namespace BattleSkill
{
    public class Skill_44021 : Skill_14040;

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

    public class Skill_44023 : Skill_13033;

    /// <summary>Whoever its owner runs into may be poisoned.</summary>
    public class Skill_44024 : DirtyCharge
    {
        public override void ApplyStrengthSkill(SkillBuff skillBuff)
        {
            skillBuff.SetMoveAttackAttr(GetAttackAttr());
            AfterEachBlow(skillBuff, blow => Afflict(blow.Target, eSTATUS_EFFECT.ePOISON, Value2, announced: true));
        }
    }
}
