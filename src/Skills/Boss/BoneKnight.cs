using static Utils.eBUFF;

/// <summary>The Knight of the Last Gate makes the heroes ill, twice, and then drinks from all who are.</summary>
public class AI_210012 : BossAIBase
{
    const int Lethargy = 42121, Thirst = 42122, Plague = 42123;

    /// <summary>How often he has made them ill since he last drank.</summary>
    int m_UseSkillCount;

    protected override Step[] Plan =>
    [
        () => m_UseSkillCount > 1 && Counted(Use(Thirst), 0),
        () => Counted(Use(Lethargy) || Use(Plague), m_UseSkillCount + 1),
        Approach,
    ];

    bool Counted(bool used, int count)
    {
        if (used)
            m_UseSkillCount = count;
        return used;
    }
}

public class AI_211012 : AI_210012;

public class AI_212012 : AI_210012;

public class AI_213012 : AI_210012;

public class AI_15801 : AI_210012;

public class AI_15802 : AI_210012;

public class AI_15803 : AI_210012;

public class AI_15804 : AI_210012;

namespace BattleSkill
{
    /// <summary>Takes Value1 off two of the stats of each foe on the area, each time others.</summary>
    [Effects("eff_lethargy", Count = 4)]
    public class Skill_42121 : BattleSkillBase
    {
        static readonly eBUFF[] STATUS_BUFF_TYPES = [eDAMAGE, eARMOR, eACCURACY, eDODGE, ePIERCE, eBLOCK];

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            List<BattleObject> foes = Foes(skillArea);
            foreach (BattleObject foe in foes)
                Show("eff_lethargy", foe);
            PlayBattleES("se_lethargy", 0.6f);
            yield return Wait.Game(0.5f);
            BattleCamera.Shake(5, 0.1f);
            foreach (BattleObject foe in foes)
                Lower(foe, [.. Shuffled([.. STATUS_BUFF_TYPES]).Take(2).Select(stat => stat is eDAMAGE or eARMOR ? Percent(stat, Value1) : Points(stat, Value1))]);
        }
    }

    /// <summary>
    /// Takes some of the greatest health of all who are ill or weakened, up to three times from each, and gives its owner
    /// Value1 percent of his own for each of them.
    /// </summary>
    [Effects("eff_soulsucking_reaper")]
    public class Skill_42122 : BattleSkillBase
    {
        const int MostTimes = 3, MuchDrunk = 233, Much = 1000;

        int m_TotalRestoreValue;

        public override void Init()
        {
            m_TotalRestoreValue = 0;
            AchieveOnceDead(MuchDrunk, () => m_TotalRestoreValue >= Much);
        }

        public override Steps UseSkillBase_C(List<BattleTile> skillArea)
        {
            List<BattleObject> foes = Foes(skillArea);
            Show("eff_soulsucking_reaper", "se_soulsucking", TouchedTile);
            yield return Wait.Game(0.8f);
            float drunk = 0;
            foreach (BattleObject foe in foes)
                if (foe.StatusEffectMachine.HasStatusEffect() || foe.BuffMachine.Debuffs.Count > 0)
                {
                    LowerFurther(foe, MostTimes, 0, Percent(eMAX_HP, Value2));
                    drunk += Value1;
                }
                else
                {
                    foe.Say("DMG_FONT_MISS");
                }
            yield return Wait.Game(0.8f);
            if (drunk <= 0)
                yield break;
            int before = Owner.Status.CurrentHP;
            HealPart(Owner, drunk);
            m_TotalRestoreValue += Math.Max(0, Owner.Status.CurrentHP - before);
        }
    }

    public class Skill_42123 : Skill_30093;
}
