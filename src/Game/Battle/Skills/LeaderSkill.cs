/*
 * Turns the leader's job into one kind of help for the acting hero, with its strength taken from
 * SkillVal1. Work_C is an iterator, so nothing happens until its steps are run, and only the
 * magician's case makes the caller wait. Buffs for the hero go through Encourage, those that
 * weaken his foes through DeepenWeaknesses, and both last the same number of turns.
 */
using static Utils.eBUFF;

namespace Cairnwake.Game;

/// <summary>What each leader does for the hero who acts, once he has stepped in.</summary>
public static class LeaderSkill
{
    const int Turns = 2;

    /// <summary>What strikes somebody, and what keeps it from him.</summary>
    static readonly (BattleAttribute.eTYPE Attack, eBUFF Resistance)[] Attacks =
    [
        (BattleAttribute.eTYPE.eSTAB, eRESIST_STAB), (BattleAttribute.eTYPE.eHACK, eRESIST_HACK), (BattleAttribute.eTYPE.eBLOW, eRESIST_BLOW),
        (BattleAttribute.eTYPE.eFIRE, eRESIST_FIRE), (BattleAttribute.eTYPE.eWATER, eRESIST_WATER), (BattleAttribute.eTYPE.eWIND, eRESIST_WIND),
    ];

    /// <summary>The tile is for the magician's leader, who takes the hero there.</summary>
    public static Steps Work_C(LeaderInfo leader, BattleObject hero, BattleTile? tile)
    {
        switch (leader.Job)
        {
            case eCHAR_JOB.eFIGHTER:
                // Damage grows by a percentage, while the guardian's armour grows by a fixed
                // amount: the same SkillVal1 goes into a different slot.
                Encourage(eDAMAGE, 0, leader.SkillVal1);
                break;
            case eCHAR_JOB.eRANGER:
                foreach (BattleObject foe in Foes(hero))
                    DeepenWeaknesses(leader, hero, foe);
                break;
            case eCHAR_JOB.eGUARDIAN:
                Encourage(eARMOR, leader.SkillVal1, 0);
                foreach (BattleObject foe in Foes(hero))
                    if (foe is BattleCharacter { AIMachine.IsSearching: false })
                        foe.AddStatusEffect(hero, eSTATUS_EFFECT.ePROVOKE, 100, Turns, true, "", "");
                break;
            // Without a tile this case doesn't match, and the work ends with no effect.
            case eCHAR_JOB.eMAGICIAN when tile != null:
                yield return SkillSummons.Transportation1(hero, tile, true, "blue");
                break;
            case eCHAR_JOB.eSUPPORTER:
                PlayManager.Instance.Fallen.ResurrectionForPlayer(1, leader.SkillVal1, false);
                break;
        }

        void Encourage(eBUFF stat, float plus, float percent)
        {
            LeaderSkillBuff buff = new(Turns, leader);
            buff.AddBuff(stat, plus, percent);
            hero.BuffMachine.Buffs.Add(hero, buff);
        }
    }

    static List<BattleObject> Foes(BattleObject hero) => TurnManager.Instance.GetEnemyList(hero, false, false);

    /// <summary>What somebody can bear stays as it is.</summary>
    static void DeepenWeaknesses(LeaderInfo leader, BattleObject hero, BattleObject foe)
    {
        LeaderSkillBuff buff = new(Turns, leader);
        foreach ((BattleAttribute.eTYPE attack, eBUFF resistance) in Attacks)
            if (foe.Status.BattleAttributes[(int)attack] < 0)
                buff.AddBuff(resistance, -leader.SkillVal1, 0);
        // A foe without a negative attribute gets no empty debuff. With SkillVal1 at 20 and only
        // fire below zero, the debuff holds one entry, eRESIST_FIRE at -20.
        if (buff.BuffList.Count > 0)
            foe.BuffMachine.Debuffs.Add(hero, buff);
    }
}
