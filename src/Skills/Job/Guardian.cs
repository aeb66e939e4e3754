using static Utils.eBUFF;
using static Utils.eSITUATION;

namespace BattleSkill;

// Guardians stand between their friends and whatever flies at them.

/// <summary>In the coat of the tides it is water.</summary>
public abstract class TidalSkill : BattleSkillBase
{
    internal const string Coat = "basel_skin_02";

    protected bool tidal { get; private set; }

    public override void Init()
    {
        tidal = Wears(Coat);
        if (tidal)
            m_CastingEffName = "eff_casting_water";
    }
}

/// <summary>Challenges some of the foes around: they come for him, with their guard down.</summary>
public class Skill_12008 : TidalSkill
{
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
            Lower(foe, Points(eARMOR, Value2));
        }
    }
}

/// <summary>Wards off the next blows of one kind from himself.</summary>
[Effects("eff_block_hit")]
public abstract class BlockingStance(Func<BattleAttribute.eTYPE, bool> kind, string sign) : BattleSkillBase
{
    protected virtual int Times => 1;

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        Guard(Owner, Times, (bearer, blow) => blow.IsMoveDamage() && kind(blow.DamageType) && !blow.IsBreakBlock() && Block(bearer, blow, sign), endless: true);
        Show("eff_block_hit", "se_block_activate", Owner);
        Show(sign, Owner);
        yield break;
    }
}

/// <summary>Blades, points and fists.</summary>
public class Skill_12006() : BlockingStance(BattleAttribute.IsAD, "eff_defense_attack")
{
    protected override int Times => Round(Value2);
}

/// <summary>Fire, water and wind, once.</summary>
public class Skill_12007() : BlockingStance(BattleAttribute.IsMD, "eff_defense_magic");

/// <summary>All allies ward off the next blows of those who run into them.</summary>
[Effects("eff_block_hit", Count = 5)]
[Effects("eff_defense_allround", "eff_block", Count = 3)]
public class Skill_12016 : TidalSkill
{
    public override void Preload()
    {
        base.Preload();
        if (tidal)
            Pool("eff_PC_basel_skin_02_active03_c");
    }

    public override Routine? CastingDirecting(List<BattleTile> skillArea)
    {
        if (tidal)
            ShowTurned("eff_PC_basel_skin_02_active03_c", "BattleCharacterSound/se_basel_skill_3", Owner);
        return base.CastingDirecting(skillArea);
    }

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        foreach (BattleObject ally in Friends(skillArea))
        {
            Guard(ally, (int)Value1, (bearer, blow) => blow.Type == DamageInfo.eTYPE.eDAMAGE_MOVE && !blow.IsBreakBlock() && Block(bearer, blow));
            Show("eff_block_hit", "se_block_activate", ally);
            Show("eff_defense_allround", ally);
        }
        yield break;
    }
}

/// <summary>Makes nothing of the next hits that would hurt his allies.</summary>
public class Skill_12017 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        foreach (BattleObject ally in Friends(skillArea))
        {
            Undo(ally, Round(Value1), hit => hit.IsDamage());
            Show("eff_protection_guardian", "se_protection_guardian", ally);
            Show("eff_defense_allround", ally);
        }
        yield break;
    }
}

/// <summary>Makes nothing of the next hits on himself.</summary>
[Effects("eff_protection", "eff_protection_hit", "eff_defense_allround")]
public class Skill_12015 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        Undo(Owner, Round(Value1), hit => !hit.IsRestore(), endless: true);
        Show("eff_protection_hit", "se_protection_activate", Owner);
        Show("eff_defense_allround", Owner);
        yield break;
    }
}

/// <summary>Takes the next hit on an ally himself, and a part less of it. It ends with him.</summary>
[Effects("eff_shield", "eff_shield_hit")]
public class Skill_12009 : BattleSkillBase
{
    public override void Init() => ReleaseRelationBuffDebuff = true;

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        if (Friends(skillArea) is not [var ally, ..])
            yield break;
        Guard(ally, 1, (bearer, hit) => hit.IsReflectableDamaged() && TakeOver(bearer, hit, 100 - Value1), endless: true);
        Show("eff_shield_hit", "se_block_activate", ally);
    }
}

// ---- blows

public class Skill_12004 : Skill_21306;

public class Skill_12026() : QuakeSkill("eff_earthquake", "se_earthquake");

// ---- what they are used to

/// <summary>Those who are linked with him have more armour.</summary>
public class Skill_12005 : BattleSkillBase
{
    public override bool Update(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        if (situation == eADD_SHIELD_LINK_AFTER)
            PlayManager.Instance.ShieldLinks.AddShieldLinkValue(Owner, Value1);
        return false;
    }
}

/// <summary>The less health he has left, the less blades and fists do to him.</summary>
public class Skill_12012 : BattleSkillBase
{
    protected override bool AboutToBeStruck(BattleObject? attacker, DamageInfo hit)
    {
        if (hit.IsDamage() && BattleAttribute.IsAD(hit.DamageType) && BattleStatus.CalCurrentHPRatio(Owner) <= Round(Value1))
            hit.AddRatio(-Value2);
        return false;
    }
}

/// <summary>With his back to a wall he stands firmer.</summary>
public class Skill_12013 : BattleSkillBase
{
    public override List<Buff> GetCondtionBuffList() =>
        AreaManager.Instance.GetBattleArea("s_dist1", Owner.CurrentTile, 0).Exists(tile => tile.m_BattleObject.Alive()?.IsBattleObstacle() ?? false)
            ? [CreateCondtionBuff(eARMOR, Value1, 0)]
            : [];
}
