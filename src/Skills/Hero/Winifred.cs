namespace BattleSkill;

// Winifred stands still, and turns what she saves into storms.

/// <summary>Lightning that jumps on to whoever stands beside its last victim, weaker each time. Nobody is struck twice.</summary>
[Effects("eff_chainlightning_hit")]
public class Skill_20907 : BattleSkillBase
{
    const string CHAIN_AREA = "square1";
    const float Least = 30;

    readonly List<BattleObject> m_ChainedList = [];

    public override void Preload()
    {
        base.Preload();
        Pool("eff_chainlightning", comesBack: false);
    }

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        m_ChainedList.Clear();
        if (Foes(skillArea) is [var first, ..])
            yield return Meanwhile(AddChainLightning(Owner, first, 0));
    }

    Steps AddChainLightning(BattleObject prevTarget, BattleObject target, int index)
    {
        const float Flies = 0.1f;
        if (m_ChainedList.Contains(target))
            yield break;
        m_ChainedList.Add(target);
        ParticleEffect? lightning = ActivateLoopEffect("eff_chainlightning", "se_lightning", Over(prevTarget, 50).Place);
        Glide(lightning, Over(target, 50), Flies);
        yield return Wait.Game(Flies);
        if (Strike(target, Math.Max(Value1 - Value2 * index, Least), "eff_chainlightning_hit", "se_lightning"))
            foreach (BattleObject beside in Foes(AreaManager.Instance.GetBattleArea(CHAIN_AREA, target.CurrentTile, 0)))
                if (!m_ChainedList.Contains(beside))
                    Meanwhile(AddChainLightning(target, beside, ++index));
        yield return Wait.Game(0.3f);
        End(ref lightning);
    }
}
