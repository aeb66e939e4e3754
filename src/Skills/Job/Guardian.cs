namespace BattleSkill;

/// <summary>Challenges some of the foes around: they come for him, with their guard down.</summary>
public class Skill_12008 : BattleSkillBase
{
    bool tidal;

    public override void Init()
    {
        tidal = Wears("basel_skin_02");
        if (tidal)
            m_CastingEffName = "eff_casting_water";
    }

    public override void Preload()
    {
        base.Preload();
        Pool(tidal ? "eff_PC_basel_skin_02_active02_c1" : "eff_12008");
    }

    public override bool StartLoopingAnimation()
    {
        if (tidal)
            Show("eff_PC_basel_skin_02_active02_c1", "BattleCharacterSound/se_basel_skill_2", Owner);
        return base.StartLoopingAnimation();
    }

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        List<BattleObject> foes = Shuffled(Foes(skillArea));
        if (!tidal)
            Show("eff_12008", Owner);
        yield return Wait.Game(0.4f);
        foreach (BattleObject foe in foes.Take(Round(Value1)))
        {
            Afflict(foe, eSTATUS_EFFECT.ePROVOKE, 100, Duration, announced: true);
            Lower(foe, Points(eBUFF.eARMOR, Value2));
        }
    }
}
