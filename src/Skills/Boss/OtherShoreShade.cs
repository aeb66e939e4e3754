namespace BattleSkill;

// The Shade of the Valley stands beside its master and shares each wound with him. It has no plan: it uses what it can.

public class Skill_46001 : Skill_14019;

public class Skill_46002 : Skill_14018;

/// <summary>Pushes away all on its area.</summary>
public class Skill_46005 : BattleSkillBase
{
    /// <summary>In tiles.</summary>
    protected virtual int Far => Round(Value1);

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        if (Foes(skillArea) is not { Count: > 0 } foes)
            yield break;
        BattleCamera.Shake(5, 0.1f);
        Routine? last = null;
        foreach (BattleObject foe in foes)
        {
            Reaches(foe);
            if (!foe.IsAlive())
                continue;
            Show("eff_strike", "se_shove", foe);
            last = Push(foe, Far) ?? last;
        }
        yield return last;
        Look(foes);
    }

    /// <summary>Before it pushes somebody.</summary>
    protected virtual void Reaches(BattleObject foe) { }
}

public class Skill_46008() : AfflictingCharge(eSTATUS_EFFECT.eSTUN);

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

/// <summary>Strikes all on its area as well, and pushes them as far as they go.</summary>
public class Skill_46025 : Skill_46005
{
    protected override int Far => 10;

    protected override void Reaches(BattleObject foe) => Strike(foe, Value1);
}

public class Skill_46030 : Skill_20106;

public class Skill_46034 : Skill_42071;

public class Skill_46035 : Skill_41068;
