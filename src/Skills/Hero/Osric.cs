using static Cairnwake.Game.ParticleEffect;
using static Utils.eSITUATION;

namespace BattleSkill;

// Osric carves totems. Each stands for some turns and acts as its own turn begins; a new one takes the place of an old one of its kind.

/// <summary>Puts up a totem: Value1 is its character, and its skills have the level of this one.</summary>
[Effects("eff_summons_totem", "eff_rendition_casting", "eff_rendition_hit")]
public abstract class SummonTotemSkill(string m_LoopEffectName) : BattleSkillBase
{
    public override void Preload()
    {
        base.Preload();
        Pool(m_LoopEffectName);
    }

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        Show("eff_rendition_casting", "se_rendition", Owner);
        if (skillArea is not [var place, ..])
            yield break;
        int kind = Round(Value1);
        foreach (BattleObject older in GetOursideList(false))
            if (older.CheckSummoner(Owner, kind) && older.IsAlive())
                older.ChangeState(StateBase.eSTATE.eDEAD);
        Show("eff_rendition_hit", place);
        yield return Wait.Game(1);

        BattleNPC? totem = SummonmNPC(Owner, kind, LevelInfo.Level, place.m_Index.x, place.m_Index.y, "eff_summons_totem");
        if (totem == null)
            yield break;
        if (totem.GetBattleSkill<TotemSkillBase>() is { } skill)
            skill.Carve(Duration, Owner.GetBattleSkill<Skill_20304>());
        if (m_LoopEffectName.Length > 0)
            totem.AttachEffect(BattleObject.ePARTICLE_ATTACHMENT_TYPE.eAURA_EFFECT2, ActivateLoopEffect(m_LoopEffectName, totem, eATTACHMENT_PART.eROOT, true, false));
        totem.SetAddableBuff(false);
        totem.SetAddableStatusEffect(false);
        totem.Marks.SetActiveShadow(false);
    }
}

public class Skill_20305() : SummonTotemSkill("eff_summons_totem_armor");
public class Skill_20306() : SummonTotemSkill("eff_summons_totem_critical");
public class Skill_20307() : SummonTotemSkill("eff_summons_totem_dodge");
public class Skill_20308() : SummonTotemSkill("eff_summons_totem_all");
public class Skill_20309() : SummonTotemSkill("eff_summons_totem_hp");
public class Skill_20310() : SummonTotemSkill("eff_summons_totem_damage");

/// <summary>What a totem does. Its carver's own art makes it better.</summary>
public abstract class TotemSkillBase : BattleSkillBase
{
    /// <summary>The totem's own turns that are left.</summary>
    public int RemainTurnCount { get; private set; }

    /// <summary>Given to allies beside it.</summary>
    public int AddCriticalChance { get; private set; }

    /// <summary>How many more allies it cleanses in its life, and of how much each.</summary>
    public int CureCount { get; protected set; }
    public int DebuffCount { get; private set; }

    public void Carve(int turns, Skill_20304? art)
    {
        RemainTurnCount = turns;
        (AddCriticalChance, CureCount, DebuffCount) = art?.Carving ?? default;
    }

    protected List<BattleObject> Beside() => Friends(Around(), withOwner: false);

    protected bool IsBeside(BattleObject? target) => target != null && Owner.IsTeam(target) && Beside().Contains(target);

    public abstract void ApplyBuff();

    public override bool Update(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        if (situation != eSTART_TURN || target != Owner || Owner.Summoner == null)
            return false;
        RemainTurnCount--;
        Owner.SetAnimation(GlobalVariable.STR_ANI_DAMAGE2, false);
        Owner.AddAnimation(GlobalVariable.STR_ANI_IDLE1, true);
        ApplyBuff();
        if (RemainTurnCount < 1)
            Owner.ChangeState(StateBase.eSTATE.eDEAD);
        return false;
    }
}

/// <summary>The hearth: warms, hardens and cleanses.</summary>
[Effects("eff_summons_totem_hp_activate")]
public class Skill_60012 : TotemSkillBase
{
    public override List<Buff> GetAuraBuffList(BattleObject? target) => IsBeside(target) ? [CreateCondtionBuff(eBUFF.eARMOR, Value2, 0)] : [];

    public override void ApplyBuff()
    {
        Show("eff_summons_totem_hp_activate", Owner);
        foreach (BattleObject ally in Beside())
            Heal(ally, MathF.Floor(Owner.Summoner!.Status.Damage * Value1 / 100));
        foreach (BattleObject ally in Shuffled(Beside()))
            if (CureCount > 0 && Math.Min(ally.BuffMachine.Debuffs.RecoveryAbleCount(), DebuffCount) is > 0 and var some)
            {
                Cleanse(ally, some, shown: true);
                CureCount--;
            }
    }
}

/// <summary>The watcher: strikes those around with its carver's strength, and sharpens his allies.</summary>
[Effects("eff_summons_totem_damage_activate")]
public class Skill_60015 : TotemSkillBase
{
    public override List<Buff> GetAuraBuffList(BattleObject? target) =>
        !IsBeside(target) ? []
        : AddCriticalChance > 0 ? [CreateCondtionBuff(eBUFF.eDAMAGE, 0, Value2), CreateCondtionBuff(eBUFF.eCRITICAL, AddCriticalChance, 0)]
        : [CreateCondtionBuff(eBUFF.eDAMAGE, 0, Value2)];

    public override void ApplyBuff()
    {
        Show("eff_summons_totem_damage_activate", Owner);
        foreach (BattleObject foe in Foes(Around()))
            if (Owner.Summoner.Alive() is { } carver)
                new SkillDamageInfo(carver, foe, carver.GetAttackAttr(), Value1).Apply();
    }
}

/// <summary>A totem that only stands there. Whoever is beside it has more of something, until it is broken or carved anew.</summary>
public abstract class StillTotemSkill(params eBUFF[] gifts) : BattleSkillBase
{
    public override List<Buff> GetAuraBuffList(BattleObject? target) =>
        target != null && target != Owner && Owner.IsTeam(target) && Friends(Around()).Contains(target)
            ? [.. gifts.Select(gift => CreateCondtionBuff(gift, Value1, 0))]
            : [];
}

public class Skill_60010() : StillTotemSkill(eBUFF.eARMOR);
public class Skill_60011() : StillTotemSkill(eBUFF.eCRITICAL);
public class Skill_60013() : StillTotemSkill(eBUFF.eDODGE);
public class Skill_60014() : StillTotemSkill(eBUFF.eARMOR, eBUFF.eCRITICAL, eBUFF.eDODGE);

/// <summary>Calls one of the fallen back as his turn begins.</summary>
[Effects("eff_rendition_casting", "eff_rendition_hit")]
public class Skill_20302 : BattleSkillBase
{
    public override bool Update(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        if (situation != eSTART_TURN || target != Owner || !Owner.IsAlive() || Owner.Status.CurrentHP <= 0 || !IsUsablePassive() || !IsResurrectionPossible(Owner, 0)
            || Shuffled(GetEmptyTileList(Around(), false)) is not [var place, ..])
            return false;
        Show("eff_rendition_casting", "se_rendition", Owner);
        Show("eff_rendition_hit", Over(place, 50));
        Resurrection(Owner, place, Value1);
        return true;
    }
}

/// <summary>Takes turns off what his allies wait for, here and there, as many as he has.</summary>
[Effects("eff_PC_time_01", "eff_PC_born_cast_soul", "eff_PC_born_cast_01")]
public class Skill_20303 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        List<BattleObject> allies = Friends(skillArea);
        Show("eff_PC_born_cast_soul", "se_eyes", Owner);
        yield return Wait.Game(2);
        int left = Round(Value2);
        foreach (BattleObject ally in Shuffled(allies))
        {
            List<BattleSkillBase> waiting = [.. ally.m_MyBattleSkills.Where(skill => !skill.CheckCoolDown()).Take(left)];
            if (waiting.Count == 0)
                continue;
            waiting.ForEach(skill => skill.CooldownTime--);
            left -= waiting.Count;
            Show("eff_PC_born_cast_01", "se_chaser", ally);
            Show("eff_PC_time_01", ally);
            ally.Say("DMG_FONT_COOLTIME_DN");
        }
        yield return Wait.Game(0.3f);
    }
}

/// <summary>His art, which makes each new totem better: critical chance, how many it cleanses, and of how much.</summary>
public class Skill_20304 : BattleSkillBase
{
    public (int Critical, int Cures, int Debuffs) Carving => (Round(Value1), Round(Value2), Round(Value3));
}
