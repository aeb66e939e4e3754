using static Cairnwake.Game.ParticleEffect;
using static Utils.eSITUATION;

namespace BattleSkill;

// Morwen's curses take what others live on. Once she has learned to keep wounds open, each of them may do that too.

/// <summary>Looks into everybody's dreams: they strike weaker.</summary>
[Effects("eff_eyes_nightmare", "eff_eyes_nightmare_hit")]
public class Skill_20702 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        Show("eff_eyes_nightmare", "se_eyes", Owner);
        foreach (BattleObject foe in Foes(skillArea))
        {
            ShowOn("eff_eyes_nightmare_hit", foe, eATTACHMENT_PART.eHEAD);
            Lower(foe, shownAfter: 0.8f, Percent(eBUFF.eDAMAGE, Value1));
            GetBattleSkill<Skill_20703>()?.UseSkill(foe);
        }
        yield break;
    }
}

/// <summary>Keeps wounds open: her other curses ask for it, and with some luck nobody can heal their victim.</summary>
[Effects("eff_heal_cutoff")]
public class Skill_20703 : BattleSkillBase
{
    public void UseSkill(BattleObject obj)
    {
        if (UtilFunc.InPercent(Value1) && obj.IsAlive())
            KeepWoundsOpen(this, obj);
    }

    internal static void KeepWoundsOpen(BattleSkillBase by, BattleObject foe)
    {
        SkillBuff open = by.CreateSkillBuff(false);
        open.ProhibitRestore = true;
        foe.BuffMachine.Debuffs.Add(by.Owner, open);
        Show("eff_heal_cutoff", "se_cutoff", foe);
    }
}

/// <summary>Whoever runs into her breathes poison, with some luck.</summary>
[Effects("eff_poisonsmoke", "eff_eyes_nightmare_hit")]
public class Skill_20704 : BattleSkillBase
{
    public override bool Update(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        if (situation != eDAMAGED_AFTER || hash?.DamageInfo is not MoveDamageInfo blow || blow.Target != Owner || !blow.IsMoveDamage()
            || blow.Owner.Alive() is not { } attacker || !UtilFunc.InPercent(Value1))
            return false;
        Show("eff_poisonsmoke", "se_poisonsmoke", Owner);
        Afflict(attacker, eSTATUS_EFFECT.ePOISON, 100, announced: true);
        ShowOn("eff_eyes_nightmare_hit", attacker, eATTACHMENT_PART.eHEAD);
        return false;
    }
}

/// <summary>Steals what protects them from fire, water and wind.</summary>
[Effects("eff_elementsteal")]
public class Skill_20705 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        Show("eff_elementsteal", "BattleCharacterSound/se_elementsteal", TouchedTile);
        foreach (BattleObject foe in Foes(skillArea))
        {
            Lower(foe, shownAfter: 1, Points(eBUFF.eRESIST_FIRE, Value1), Points(eBUFF.eRESIST_WATER, Value1), Points(eBUFF.eRESIST_WIND, Value1));
            GetBattleSkill<Skill_20703>()?.UseSkill(foe);
        }
        yield break;
    }
}

/// <summary>Draws strength and armour out of somebody, and takes them on herself.</summary>
[Effects("eff_life_still_01", "eff_life_still_02", "eff_life_still_line")]
public class Skill_20706 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        if (Foes(skillArea) is not [var victim, ..])
            yield break;
        ParticleEffect? draws = Show("eff_life_still_01", Owner);
        Lower(victim, Percent(eBUFF.eDAMAGE, Value1), Points(eBUFF.eARMOR, Value1));
        GetBattleSkill<Skill_20703>()?.UseSkill(victim);

        Spot from = victim, chest = Over(victim, 50);
        Show("eff_life_still_02", "se_abilitysucking", from.InFront());
        ParticleEffect? band = Show("eff_life_still_line", chest);
        if (band != null)
        {
            Shine(band);
            band.SetLineRendererPositions([Over(Owner, 70).Place, chest.Place]);
        }
        yield return During(draws, 0.6f);
        Raise(Owner, Percent(eBUFF.eDAMAGE, Value1), Points(eBUFF.eARMOR, Value1));
    }
}

/// <summary>Cures and heals an ally, or hits a foe: whoever is there first.</summary>
[Effects("eff_abilitysucking_01")]
public class Skill_20707 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        if (GetBattleObjectList(skillArea, true) is not [var target, ..])
            yield break;
        Show("eff_abilitysucking_01", "se_abilitysucking", TouchedTile);
        yield return Wait.Game(0.7f);
        if (Owner.IsTeam(target))
        {
            Cure(target);
            Heal(target, OfDamage(Value2));
        }
        else
        {
            Strike(target, Value1);
            GetBattleSkill<Skill_20703>()?.UseSkill(target);
        }
    }
}

/// <summary>Keeps the wounds of the weakest open.</summary>
[Effects("eff_heal_cutoff")]
public class Skill_20708 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        foreach (BattleObject foe in GetEnemyList(skillArea, new Sort.CurrentHP(true)).Take(Round(Value1)))
            Skill_20703.KeepWoundsOpen(this, foe);
        yield break;
    }
}

/// <summary>Lets everybody dream: all foes of their worst night, which weakens all that they are, and her friends of nothing at all.</summary>
[Effects("eff_special_ayla_01")]
[Effects("eff_special_ayla_01_guest", Count = 10)]
public class Skill_70701 : GreatSkillBase
{
    const float EFF_DURATION = 10;

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        StartShow("eff_special_ayla_01", [("se_sleep", 0.6f), ("se_lethargy", 2.6f), ("se_evileye", 4.7f), ("se_sleep", 6.8f), ("se_magicforce", 9.2f)]);
        yield return Wait.Game(EFF_DURATION);
        while (Owner != null && !Owner.m_Skel.IsCompleteAnimation())
            yield return Wait.Frame;
        EndShow();
        foreach (BattleObject foe in GetEnemyList(false, false))
        {
            SkillBuff nightmare = CreateSkillBuff(false);
            foreach (eBUFF part in (ReadOnlySpan<eBUFF>)[eBUFF.eDAMAGE, eBUFF.eSPEED])
                nightmare.AddBuff(part, 0, -Value1);
            foreach (eBUFF stat in (ReadOnlySpan<eBUFF>)[eBUFF.eARMOR, eBUFF.eACCURACY, eBUFF.eCRITICAL, eBUFF.eCRITICAL_DAMAGE, eBUFF.ePIERCE, eBUFF.eDODGE, eBUFF.eBLOCK])
                nightmare.AddBuff(stat, -Value1, 0);
            nightmare.SetHitEffect(Show("eff_special_ayla_01_guest", foe));
            nightmare.SkipBuffEffect = true; // nine words over each of them would hide the map
            Curse(foe, nightmare);
        }
        foreach (BattleObject friend in GetOursideList(true))
        {
            friend.BuffMachine.Debuffs.RecoveryAll(false);
            Show("eff_special_ayla_01_guest", friend);
        }
    }
}
