namespace BattleSkill;

// The Shade of the Valley stands beside its master and shares each wound with him. It has no plan: it uses what it can.

public class Skill_46001 : Skill_14019;

public class Skill_46002 : Skill_14018;

/// <summary>Pushes away all on its area.</summary>
public class Skill_46005 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        if (Foes(skillArea) is not { Count: > 0 } foes)
            yield break;
        BattleCamera.Shake(5, 0.1f);
        Routine? last = null;
        foreach (BattleObject foe in foes)
        {
            Show("eff_strike", "se_shove", foe);
            last = Push(foe, Round(Value1)) ?? last;
        }
        yield return last;
    }
}

/// <summary>Whom its owner runs into may be stunned.</summary>
public class Skill_46008 : BattleSkillBase
{
    public Skill_46008() => (m_StrengthCastingEffectName, m_StrengthStartEffectName) = ("eff_charge_debuff_casting", "eff_charge_debuff_start");

    public override void ApplyStrengthSkill(SkillBuff skillBuff) => AfterEachBlow(skillBuff, blow =>
    {
        if (blow.Target.IsAlive())
            Afflict(blow.Target, eSTATUS_EFFECT.eSTUN, Round(Value2));
    });
}

/// <summary>When it falls, it curses all who stand near.</summary>
public class Skill_46013 : BattleSkillBase
{
    protected override bool Dies()
    {
        Show("eff_suicide", Owner);
        foreach (BattleObject foe in Foes(Around()))
            Afflict(foe, eSTATUS_EFFECT.eCURSE, Round(Value1), announced: true);
        return false;
    }
}

public class Skill_46014() : WhimSkill("eff_demon_curse")
{
    protected override bool TurnBegins()
    {
        Whim(Foes(Around()), false);
        return true;
    }
}

public class Skill_46019 : Skill_20509;

/// <summary>Strikes all on its area and pushes them as far as they go.</summary>
public class Skill_46025 : BattleSkillBase
{
    const int AsFarAsTheyGo = 10;

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        if (Foes(skillArea) is not { Count: > 0 } foes)
            yield break;
        BattleCamera.Shake(5, 0.1f);
        Routine? last = null;
        foreach (BattleObject foe in foes)
        {
            Strike(foe, Value1);
            if (!foe.IsAlive())
                continue;
            Show("eff_strike", "se_shove", foe);
            last = Push(foe, AsFarAsTheyGo) ?? last;
        }
        yield return last;
    }
}

public class Skill_46030 : Skill_20106;

public class Skill_46034 : Skill_42071;

public class Skill_46035 : Skill_41068;
