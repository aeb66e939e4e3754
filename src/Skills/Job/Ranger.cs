using static Utils.eBUFF;
using static Utils.eSTATUS_EFFECT;

namespace BattleSkill;

// Rangers mark those whom they run into, and then don't miss them from afar.

/// <summary>Leaves a mark on whom it hits, and a hole in the armour.</summary>
public class Skill_13001 : DirtyCharge
{
    public override void MoveAttackedInfo(DamageInfo dmgInfo)
    {
        if (!dmgInfo.IsDamage() || dmgInfo.Target == null)
            return;
        SkillBuff mark = CreateSkillBuff(false);
        mark.Mark = true;
        mark.AddBuff(eARMOR, -Value2, 0);
        Curse(dmgInfo.Target, mark);
    }
}

// ---- shots

/// <summary>Shoots everybody on the area.</summary>
public class Skill_13004 : StrikingSkill;

public class Skill_13002 : Skill_20605;

/// <summary>The same, one after the other.</summary>
public class Skill_13005 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        foreach (BattleObject foe in NearestFirst(Foes(skillArea)))
        {
            Strike(foe, Value1);
            yield return Wait.Game(0.2f);
        }
    }
}

/// <summary>Chains round their feet.</summary>
[Effects("eff_chainshot2")]
public class Skill_13007 : StrikingSkill
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        Show("eff_chainshot2", "se_chainshot", TouchedTile);
        return base.UseSkillBase_C(skillArea);
    }

    protected override void Hurts(BattleObject foe) => Weaken(foe, Points(eAP, Value2));
}

/// <summary>May afflict whom it hurts, with a chance of Value2, or of Value3 if there is a mark on him.</summary>
public abstract class SeekingShot(eSTATUS_EFFECT what) : StrikingSkill
{
    protected override void Hurts(BattleObject foe) => Afflict(foe, what, foe.BuffMachine.HasMark() ? Value3 : Value2);
}

public class Skill_13027() : SeekingShot(ePOISON);

public class Skill_13032() : SeekingShot(ePARALYSIS);

public class Skill_13035() : AfflictingStrike(eSILENCE);

/// <summary>May slow them down; a mark makes that surer.</summary>
public class Skill_13028 : StrikingSkill
{
    protected override void Aims(BattleObject foe) => ShowLater("eff_move_down", "se_chainshot", foe, 0.25f);

    protected override void Hurts(BattleObject foe)
    {
        if (UtilFunc.InPercent(Round(foe.BuffMachine.HasMark() ? Value4 : Value2)))
            Weaken(foe, Points(eAP, Value3));
    }
}

/// <summary>May break their weapons; a mark makes that surer.</summary>
public class Skill_13020() : BreakingSkill("eff_sword_break")
{
    protected override void Hurts(BattleObject foe)
    {
        if (UtilFunc.InPercent(foe.BuffMachine.HasMark() ? Value4 : Value2))
            Weaken(foe, Percent(eDAMAGE, Value3));
    }
}

/// <summary>A rain of arrows.</summary>
[Effects("eff_arrowrain", Count = 12)]
public class Skill_13009() : FallingSkill("eff_arrowrain", "se_arrowrain", 0.25f);

/// <summary>Cannon balls come down all over the area, and may paralyse.</summary>
[Effects("eff_cannon_attack", Count = 5)]
public class Skill_13033 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        PlayBattleES("se_cannon");
        foreach (BattleTile tile in Shuffled(skillArea))
        {
            Meanwhile(Fall(tile));
            yield return Wait.Game(0.05f);
        }
    }

    Steps Fall(BattleTile tile)
    {
        Show("eff_cannon_attack", tile);
        BattleCamera.Shake(3, 1);
        yield return Wait.Game(1);
        if (FoeOn(tile).Alive() is { } foe && Strike(foe, Value1))
            Afflict(foe, ePARALYSIS, Value2, announced: true);
    }
}

/// <summary>A bullet that nothing stops: it goes through everybody on its way.</summary>
public class Skill_13034 : BattleSkillBase
{
    string bullet = "";
    bool golden;

    public override void Init()
    {
        golden = Wears("ziban_skin_01");
        bullet = golden ? "eff_PC_ziban_skin_01_active01_c1" : "eff_pierce_bullet";
        if (golden)
            AnimationType = Skill.eANIMATION.eSKILL_ATTACK;
    }

    public override void Preload()
    {
        base.Preload();
        Pool(bullet);
        if (golden)
            Pool("eff_PC_ziban_skin_01_casting01_c1");
    }

    public override bool StartLoopingAnimation() => !golden && base.StartLoopingAnimation();

    public override Routine? CastingDirecting(List<BattleTile> skillArea) => golden ? Meanwhile(Cast()) : base.CastingDirecting(skillArea);

    Steps Cast()
    {
        Show("eff_PC_ziban_skin_01_casting01_c1", "BattleCharacterSound/se_ziban_skin_01_casting_01", Owner.CurrentTile);
        yield return Wait.Game(0.3f);
    }

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        List<BattleTile> way = NearestFirst(skillArea);
        if (golden)
        {
            Owner.SetAnimation(GlobalVariable.STR_ANI_SKILL_ATT_2_1, false);
            yield return Wait.Game(0.4f);
            PlayBattleES("BattleCharacterSound/se_ziban_skin_01_skill_01");
            Owner.AddAnimation(GlobalVariable.STR_ANI_SKILL_ATT_3_1, false);
        }
        ParticleEffect? shot = Show(bullet, Owner.CurrentTile);
        if (shot != null && Turn() is > 0 and var turn)
            shot.SetInteger("set", turn);
        BattleCamera.Shake(3, 2);
        PlayBattleES("se_cannon_02");
        foreach (BattleTile tile in way)
        {
            if (FoeOn(tile).Alive() is { } foe)
                Strike(foe, Value1);
            yield return Wait.Game(0.03f);
        }
    }

    /// <summary>The side to which it flies, as its effect counts them; 0 when it is aimed at none.</summary>
    int Turn()
    {
        if (TouchedTile == null || Owner.CurrentTile == null)
            return 0;
        Point2 way = TouchedTile.m_Index - Owner.CurrentTile.m_Index;
        return (Math.Sign(way.x), Math.Sign(way.y)) switch { (-1, 0) => 1, (0, 1) => 2, (1, 0) => 3, (0, -1) => 4, _ => 0 };
    }
}

// ---- for their friends and themselves

/// <summary>All friends strike harder and are quicker.</summary>
public class Skill_13031 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        foreach (BattleObject friend in Friends(skillArea))
        {
            Show("eff_chaser", "se_chaser", friend);
            Raise(friend, 0.5f, Percent(eDAMAGE, Value1), Points(eSPEED, Value3));
        }
        yield break;
    }
}

/// <summary>Hits those harder who are weakened.</summary>
public class Skill_13013 : BattleSkillBase
{
    protected override bool AboutToHit(BattleObject foe, DamageInfo hit)
    {
        if (foe.BuffMachine.Debuffs.Count > 0)
            hit.AddRatio(Value1);
        return false;
    }
}

/// <summary>Dodges better with somebody of his side next to him.</summary>
public class Skill_13003 : BattleSkillBase
{
    public override List<Buff> GetCondtionBuffList() =>
        AreaManager.Instance.GetBattleArea("dist1", Owner.CurrentTile, 0).Exists(tile =>
            tile.m_BattleObject.Alive() is { ObjectType: eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_CHARACTER } beside && beside.Group == Owner.Group)
            ? [CreateCondtionBuff(eDODGE, Value1, 0)]
            : [];
}
