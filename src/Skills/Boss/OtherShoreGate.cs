namespace BattleSkill;

// The Gate of the Other Shore never moves. It has no plan either: it uses what it can, and that is worse the older it is.

/// <summary>Each friend near it is spared one hit, which it takes itself.</summary>
public class Skill_46003 : BattleSkillBase
{
    public override void Init()
    {
        base.Init();
        ReleaseRelationBuffDebuff = true;
    }

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        yield return Wait.Game(0.15f);
        foreach (BattleObject friend in Friends(skillArea, withOwner: false))
        {
            Guard(friend, 1, (bearer, hit) => TakeOver(bearer, hit), endless: true);
            Show("eff_shield_hit", "se_block_activate", friend);
        }
    }
}

public class Skill_46004 : Skill_22007;

/// <summary>A dead star falls: the ground trembles more and more until it strikes.</summary>
[Effects("eff_deathmeteo")]
public class Skill_46006 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        ParticleEffect? meteor = Show("eff_deathmeteo", skillArea);
        float seconds = meteor == null ? 0 : meteor.GetDuration();
        yield return During(meteor, 0.1f);
        BattleCamera.Shake(0.5f, seconds);
        yield return During(meteor, 0.1f);
        BattleCamera.Shake(1, seconds);
        yield return During(meteor, 0.25f);
        Strike(Foes(skillArea), Value1);
        BattleCamera.Shake(15, 0.4f);
        yield return Wait.Game(1);
    }
}

/// <summary>A cry that hurts foes and heals friends.</summary>
[Effects("eff_deathpcry")]
public class Skill_46007 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        List<BattleObject> foes = Foes(skillArea), friends = Friends(skillArea);
        yield return During(Show("eff_deathpcry", Owner), 0.35f);
        Strike(foes, Value1);
        foreach (BattleObject friend in friends)
            if (friend.IsAlive())
                Heal(friend, Round(OfDamage(Value2)));
        yield return Wait.Game(1);
    }
}

/// <summary>When it falls, its friends are stronger in everything.</summary>
public class Skill_46009 : BattleSkillBase
{
    static readonly eBUFF[] InPoints = [eBUFF.eARMOR, eBUFF.eACCURACY, eBUFF.eCRITICAL, eBUFF.eCRITICAL_DAMAGE, eBUFF.ePIERCE, eBUFF.eDODGE, eBUFF.eSPEED, eBUFF.eBLOCK];

    protected override bool Dies()
    {
        foreach (BattleObject friend in GetOursideList(false))
            if (friend.IsAlive())
                RaiseFurther(friend, 99999, 0, [Percent(eBUFF.eMAX_HP, Value1), Percent(eBUFF.eDAMAGE, Value1), .. InPoints.Select(stat => Points(stat, Value1))]);
        return false;
    }
}

/// <summary>All its foes feel it as its turn begins.</summary>
public class Skill_46010 : BattleSkillBase
{
    protected override bool TurnBegins()
    {
        Strike(GetEnemyList(false, false), Value1);
        return true;
    }
}

/// <summary>Its friends near it are healed as its turn begins.</summary>
public class Skill_46011 : BattleSkillBase
{
    protected override bool TurnBegins()
    {
        foreach (BattleObject friend in Friends(Around()))
            Heal(friend, Round(OfDamage(Value1)));
        return true;
    }
}

/// <summary>As each turn of its owner begins, something about those near him changes, and what has changed before lasts longer.</summary>
public abstract class WhimSkill(string effect) : BattleSkillBase
{
    static readonly eBUFF[] Stats =
    [
        eBUFF.eMAX_HP, eBUFF.eDAMAGE, eBUFF.eARMOR, eBUFF.eACCURACY, eBUFF.eCRITICAL, eBUFF.eCRITICAL_DAMAGE, eBUFF.ePIERCE, eBUFF.eDODGE, eBUFF.eSPEED, eBUFF.eBLOCK,
    ];

    protected void Whim(List<BattleObject> whom, bool isWish)
    {
        Show(effect, "se_flashattack", Owner);
        foreach (BattleObject one in whom)
        {
            if (!one.IsAlive())
                continue;
            eBUFF stat = Shuffled([.. Stats])[0];
            float by = isWish ? Value1 : -Value1;
            bool isPercent = stat is eBUFF.eMAX_HP or eBUFF.eDAMAGE;
            if ((isWish ? one.BuffMachine.Buffs : one.BuffMachine.Debuffs).GetSkillBuff(this) is { } known)
            {
                known.AddBuff(stat, isPercent ? 0 : by, isPercent ? by : 0);
                known.InitTurn();
                known.CreateEffect(isWish, stat, isWish);
                one.UpdateStatus();
                continue;
            }
            SkillBuff change = CreateSkillBuff(false);
            change.AddBuff(stat, isPercent ? 0 : by, isPercent ? by : 0);
            if (isWish)
                Bless(one, change);
            else
                Curse(one, change);
        }
    }
}

public class Skill_46012() : WhimSkill("eff_demon_wish")
{
    protected override bool TurnBegins()
    {
        Whim(Friends(Around()), true);
        return true;
    }
}

/// <summary>An eye opens over the whole map.</summary>
[Effects("eff_watchereye")]
public class Skill_46015 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        Show("eff_watchereye", "se_cannon_02", Owner);
        Strike(Foes(skillArea), Value1);
        yield break;
    }
}

public class Skill_46016() : PathShotSkill("eff_pierce_magic_fire", "se_blackcircle_boom", "eff_pierce_magic_ball");

/// <summary>Whoever stands near it is somewhere else.</summary>
[Effects("eff_banishment")]
public class Skill_46017 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        List<BattleObject> foes = GetEnemyList(skillArea, false, false);
        yield return During(Show("eff_banishment", "se_boss_howl", Owner), 0.3f);
        foreach ((BattleObject foe, BattleTile tile) in foes.Where(foe => foe.IsAlive()).Zip(Shuffled(GetEmptyTileList(BattleMapManager.Instance.GetBattleTileList(), false))))
            Transportation1(foe, tile, false);
        yield return Wait.Game(0.6f);
        Look(foes);
    }
}

/// <summary>Somebody comes through.</summary>
public class Skill_46018 : CallingSkill;

/// <summary>Whenever it is hurt, its friends near it are healed, and stronger for the rest of the battle.</summary>
[Effects("eff_flowerlife_02")]
public class Skill_46020 : BattleSkillBase
{
    protected override bool Struck(BattleObject? attacker, DamageInfo hit)
    {
        Show("eff_flowerlife_02", "se_monarch", Owner);
        List<BattleObject> friends = Friends(Around(), withOwner: false);
        foreach (BattleObject friend in friends)
        {
            Heal(friend, Round(OfDamage(Value1)));
            if (friend.BuffMachine.Buffs.GetSkillBuff(this) is { } known)
            {
                known.IncreaseOverlapCount(true);
                continue;
            }
            SkillBuff stronger = CreateSkillBuff(true);
            stronger.AddBuff(eBUFF.eDAMAGE, 0, Value2);
            stronger.InitOverlapCount(1, 99999);
            Bless(friend, stronger);
        }
        return friends.Count > 0;
    }
}

/// <summary>Its breath comes to nothing unless it has been hit often enough meanwhile.</summary>
[Effects("eff_deathdragon", "eff_deathdragon_flame")]
public class Skill_46029() : BreathSkill("eff_deathdragon", "eff_deathdragon_count", "eff_deathdragon_flame")
{
    protected override Steps Breathe(List<BattleTile> skillArea)
    {
        if (TurnCount == 0)
            return base.Breathe(skillArea);
        LetGo();
        return Enumerable.Empty<Wait>().GetEnumerator();
    }
}

public class Skill_46036 : Skill_30094;
