using static Utils.eSITUATION;

namespace BattleSkill;

// Elowen heals. Once she knows how to let it last, all but one of her skills leave something behind that heals on.

/// <summary>Protects allies from afflictions, some times; each time also heals them.</summary>
[Effects("eff_protection", "eff_protection_hit", "eff_vaccination")]
public class Skill_21602 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        List<BattleObject> allies = Friends(skillArea);
        float heals = OfDamage(Value2);
        yield return Wait.Game(0.4f);
        foreach (BattleObject ally in allies)
        {
            Meanwhile(Direction_C(ally, heals));
            GetBattleSkill<Skill_21604>()?.CreateBuff(ally);
        }
    }

    Steps Direction_C(BattleObject target, float restoreVal)
    {
        SkillBuff ward = CreateSkillBuff(false);
        ward.RemoveCount = Round(Value1);
        ward.SettingUpdateEvent((situation, bearer, afflicted, args) =>
        {
            if (situation != eADD_SE_ACTIVATE || bearer == null || afflicted != bearer || args?.StatusEffect is not { } affliction)
                return false;
            affliction.SetType(eSTATUS_EFFECT.eNONE);
            Show("eff_protection", "se_protection", bearer);
            Heal(bearer, restoreVal);
            return true;
        });
        Bless(target, ward);
        yield return During(Show("eff_vaccination", target), 0.7f);
        Show("eff_protection_hit", "se_protection_activate", target);
    }
}

/// <summary>A feather for each ally in turn: heals, and takes turns off what it waits for.</summary>
[Effects("eff_bluefeather", "eff_PC_time_02")]
public class Skill_21603 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        foreach (BattleObject ally in Friends(skillArea))
        {
            Show("eff_bluefeather", ally);
            yield return Wait.Game(0.5f);
            Show("eff_PC_time_02", ally);
            yield return Wait.Game(0.6f);
            foreach (BattleSkillBase skill in ally.m_MyBattleSkills)
                if (!skill.CheckCoolDown())
                    skill.CooldownTime -= Round(Value1);
            ally.Say("DMG_FONT_COOLTIME_DN");
            Heal(ally, OfDamage(Value2));
            yield return Wait.Game(0.5f);
            GetBattleSkill<Skill_21604>()?.CreateBuff(ally);
        }
    }
}

/// <summary>Lets her healing last: her other skills ask for it.</summary>
[Effects("eff_syrma_ownskill_heal", Count = 5)]
public class Skill_21604 : BattleSkillBase
{
    /// <summary>Heals somebody as each of his turns begins, by what her strength is now. Given again, it lasts longer.</summary>
    public void CreateBuff(BattleObject obj)
    {
        if (obj.BuffMachine.Buffs.GetSkillBuff(this) is { } there)
        {
            there.Turn = Duration;
            return;
        }
        float heals = OfDamage(Value1);
        Show("eff_syrma_ownskill_heal", obj);
        SkillBuff lasting = CreateSkillBuff(false);
        lasting.SettingUpdateEvent((situation, bearer, acting, _) =>
        {
            if (situation == eSTART_TURN && bearer != null && acting == bearer)
                Heal(bearer, heals);
            return false;
        });
        Bless(obj, lasting);
    }
}

/// <summary>Howls, and all allies strike harder.</summary>
[Effects("eff_PC_howl_01")]
public class Skill_21605 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        yield return During(Show("eff_PC_howl_01", "se_howl_power", Owner), 0.7f);
        yield return Wait.Game(0.4f);
        foreach (BattleObject ally in Friends(skillArea))
        {
            Raise(ally, Percent(eBUFF.eDAMAGE, Value1));
            GetBattleSkill<Skill_21604>()?.CreateBuff(ally);
        }
        yield return Wait.Game(0.3f);
    }
}

/// <summary>Heals allies wholly, of wounds, weakness and afflictions.</summary>
[Effects("eff_syrma_ownskill_heal", Count = 5)]
public class Skill_21606 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        List<BattleObject> allies = Friends(skillArea);
        foreach (BattleObject ally in allies)
            Show("eff_syrma_ownskill_heal", ally);
        yield return Wait.Game(1.5f);
        foreach (BattleObject ally in allies)
        {
            Heal(ally, ally.Status.MaxHP - ally.Status.CurrentHP, shown: false);
            ally.BuffMachine.Debuffs.RecoveryAll(false);
            Cure(ally, shown: false);
        }
    }
}

/// <summary>Heals allies and takes off some of what weakens them.</summary>
[Effects("eff_syrma_ownskill_heal_02", Count = 5)]
public class Skill_21607 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        List<BattleObject> allies = Friends(skillArea);
        float heals = OfDamage(Value1);
        foreach (BattleObject ally in allies)
            Show("eff_syrma_ownskill_heal_02", "se_syrma_ownskill_heal_02", ally);
        yield return Wait.Game(0.5f);
        foreach (BattleObject ally in allies)
        {
            Heal(ally, heals, shown: false);
            Cleanse(ally, Round(Value2));
            GetBattleSkill<Skill_21604>()?.CreateBuff(ally);
        }
    }
}

/// <summary>Runs through her friends with the lantern in her hand. What that does for them grows with what she has learned.</summary>
public class Skill_71601 : BattleSkillBase
{
    const int Weak = 60;

    public Skill_71601() => (m_StrengthCastingEffectName, m_StrengthStartEffectName) = ("eff_charge_syrma_casting_2", "eff_charge_syrma_start_2");

    public override void PassedObject(BattleObject battleObj)
    {
        if (!Owner.IsTeam(battleObj))
            return;
        int learned = LevelInfo.Level;
        Cure(battleObj);
        if (learned >= 2 && battleObj.BuffMachine.Debuffs.RecoveryAbleCount() > 0)
            battleObj.BuffMachine.Debuffs.RecoveryAll(true);
        if (learned >= 3 && BattleStatus.CalCurrentHPRatio(battleObj) <= Weak)
            Heal(battleObj, OfDamage(Value2));
        if (learned >= 5)
            Raise(battleObj, Percent(eBUFF.eDAMAGE, Value2), Points(eBUFF.eAP, 1));
        else if (learned >= 4)
            Raise(battleObj, Percent(eBUFF.eDAMAGE, Value2));
    }
}
