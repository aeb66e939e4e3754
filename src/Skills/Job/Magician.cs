namespace BattleSkill;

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
