namespace BattleSkill;

/// <summary>Through a door of light onto the chosen tile.</summary>
public class Skill_14018 : BattleSkillBase
{
    public override void StartEffect() { }

    public override void UseSkillCameraMove(List<BattleTile> skillArea) { }

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        if (skillArea is [var there, ..])
            yield return Transportation1(Owner, there, true, "blue");
    }
}

public class Skill_14043 : Skill_14018;

/// <summary>For the magician's leader, who opens the door to others.</summary>
public class Skill_80001 : Skill_14043;

/// <summary>A meteor: the ground trembles more and more until it strikes.</summary>
[Effects("eff_meteo")]
public class Skill_14024 : BattleSkillBase
{
    public override void UseSkillCameraMove(List<BattleTile> skillArea) => LookWide(skillArea);

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        ParticleEffect? meteor = Show("eff_meteo", skillArea);
        float falls = meteor == null ? 0 : meteor.GetDuration();
        yield return Wait.Game(0.1f * falls);
        BattleCamera.Shake(3, falls);
        yield return Wait.Game(0.1f * falls);
        BattleCamera.Shake(6, falls);
        yield return Wait.Game(0.25f * falls);
        Strike(Foes(skillArea), Value1);
        BattleCamera.Shake(20, 0.4f);
        yield return Wait.Game(1);
    }
}
