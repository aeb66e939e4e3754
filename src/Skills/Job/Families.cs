namespace BattleSkill;

// What many skills have in common, whoever has them. With their numbers and a word or two, most of them are a line.

// ---- blows: what else happens to those whom they hurt is for each skill to say

/// <summary>Strikes everybody on the area with Value1. An effect and a sound of its own take the place of the usual ones of a hit.</summary>
public class StrikingSkill(string effect = "", string sound = "") : BattleSkillBase
{
    /// <summary>So long a hit is seen before what follows from it.</summary>
    protected const float AfterTheHit = 0.5f;

    public override void Preload()
    {
        base.Preload();
        Pool(effect);
    }

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        StrikeEach(Struck(skillArea));
        yield break;
    }

    protected virtual List<BattleObject> Struck(List<BattleTile> skillArea) => Foes(skillArea);

    protected void StrikeEach(List<BattleObject> foes)
    {
        foreach (BattleObject foe in foes)
        {
            Aims(foe);
            if (Strike(foe, Value1, effect, sound))
                Hurts(foe);
        }
    }

    /// <summary>For each foe, whether the blow lands or not.</summary>
    protected virtual void Aims(BattleObject foe) { }

    /// <summary>For each one whom the blow hurt.</summary>
    protected virtual void Hurts(BattleObject foe) { }

    protected void Weaken(BattleObject foe, params ReadOnlySpan<Change> changes) => Lower(foe, AfterTheHit, changes);
}

/// <summary>Strikes the first one on the area only.</summary>
public class SingleStrikeSkill : StrikingSkill
{
    protected override List<BattleObject> Struck(List<BattleTile> skillArea) => [.. Foes(skillArea).Take(1)];
}

/// <summary>Strikes everybody on the area twice, one after the other.</summary>
public class DoubleStrikeSkill : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        foreach (BattleObject foe in Foes(skillArea))
        {
            Strike(foe, Value1);
            yield return Wait.Game(0.1f);
            Strike(foe, Value1);
            yield return Wait.Game(0.5f);
        }
    }
}

/// <summary>Something comes down where it is aimed, and some seconds later it strikes everybody on the area.</summary>
public class FallingSkill(string effect, string sound, float seconds) : BattleSkillBase
{
    public override void Preload()
    {
        base.Preload();
        Pool(effect);
    }

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        Show(effect, sound, TouchedTile);
        yield return Wait.Game(seconds);
        Strike(Foes(skillArea), Value1);
    }
}

/// <summary>First the weapons or shields of all of them break, then the blows land.</summary>
public abstract class BreakingSkill(string breaks) : StrikingSkill
{
    public override void Preload()
    {
        base.Preload();
        Pool(breaks);
    }

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        List<BattleObject> foes = Foes(skillArea);
        foreach (BattleObject foe in foes)
            Show(breaks, "se_sword_break", foe);
        yield return Wait.Game(0.5f);
        StrikeEach(foes);
    }
}

/// <summary>Whom the blow hurts, it may afflict with a chance of Value2.</summary>
public class AfflictingStrike(eSTATUS_EFFECT what, string effect = "", string sound = "") : StrikingSkill(effect, sound)
{
    protected override void Hurts(BattleObject foe) => Afflict(foe, what, Value2);
}

/// <summary>Slashes run over the area, tile by tile from the owner on.</summary>
public abstract class SwordSpiritSkill(string slash, string sound) : BattleSkillBase
{
    public override void Preload()
    {
        base.Preload();
        Pool(slash, 5);
    }

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        foreach (BattleTile tile in NearestFirst(skillArea))
        {
            if (FoeOn(tile).Alive() is { } foe)
                Strike(foe, Value1);
            Show(slash, sound, tile);
            yield return Wait.Game(0.1f);
        }
    }
}

/// <summary>The ground breaks around the owner, ring by ring.</summary>
public abstract class QuakeSkill(string breaks, string sound) : BattleSkillBase
{
    public override void Preload()
    {
        base.Preload();
        Pool(breaks, 15);
    }

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        foreach (List<BattleTile> ring in Rings(skillArea))
        {
            if (ring[0] == Owner.CurrentTile)
                continue;
            foreach (BattleTile tile in ring)
            {
                if (FoeOn(tile).Alive() is { } foe)
                    Strike(foe, Value1);
                Show(breaks, tile).Alive()?.SetSortLayer(GlobalVariable.Layer0);
            }
            PlayBattleES(sound);
            BattleCamera.Shake(2, 3);
            yield return Wait.Game(0.3f);
        }
    }
}

// ---- the ground, and who comes to help

/// <summary>The area becomes a swamp, through which foes wade at half their pace.</summary>
[Effects("eff_sandtomb", Count = 13)]
public class SwampSkill : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        PlayBattleES("se_sandtomb");
        foreach (BattleTile tile in skillArea)
            Cover(tile, BattleFieldEffect.eFIELD_EFFECT.eSWAMP, 0);
        yield break;
    }
}

/// <summary>Calls Value2 monsters of the number Value3 to its owner's side, until there are Value1 of them.</summary>
public class CallingSkill : BattleSkillBase
{
    int Id => (int)Value3;

    protected int Missing => (int)Value1 - GetOursideList(false).Count(friend => friend.Summon && friend.CharacterID == Id);

    public override bool IsUsableActive(bool bSkipAP) => base.IsUsableActive(bSkipAP) && Missing > 0;

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        Call(Owner, Id, Math.Min((int)Value2, Missing), Owner.Status.Level + (int)Value4, skillArea);
        yield break;
    }
}

// ---- charges

/// <summary>A charge that puts more force into the walk.</summary>
public class PowerCharge : BattleSkillBase
{
    public PowerCharge() => (m_StrengthCastingEffectName, m_StrengthStartEffectName) = ("eff_charge_powerup_casting", "eff_charge_powerup_start");
}

/// <summary>A charge that leaves something with those whom it hits.</summary>
public abstract class DirtyCharge : BattleSkillBase
{
    protected DirtyCharge() => (m_StrengthCastingEffectName, m_StrengthStartEffectName) = ("eff_charge_debuff_casting", "eff_charge_debuff_start");
}

/// <summary>An affliction, with a chance of Value2.</summary>
public class AfflictingCharge(eSTATUS_EFFECT what) : DirtyCharge
{
    public override void ApplyStrengthSkill(SkillBuff skillBuff) => AfterEachBlow(skillBuff, blow => Afflict(blow.Target, what, Value2));
}

// ---- without a blow

/// <summary>Afflicts everybody on the area, with a chance of Value1. A wave of its own may go over the place first.</summary>
public class AfflictingSkill(eSTATUS_EFFECT what, string wave = "") : BattleSkillBase
{
    public override void Preload()
    {
        base.Preload();
        Pool(wave);
    }

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        Show(wave, TouchedTile);
        foreach (BattleObject foe in Foes(skillArea))
            Afflict(foe, what, Value1, announced: true);
        yield break;
    }
}

/// <summary>Changes some stats by Value1: damage and health by a part of them, all else by points.</summary>
public abstract class StatSkill(eBUFF[] stats) : BattleSkillBase
{
    /// <summary>For those that don't help or harm everybody on the area.</summary>
    protected virtual int Most => int.MaxValue;

    protected Change[] Changes => [.. stats.Select(stat => stat is eBUFF.eDAMAGE or eBUFF.eMAX_HP ? Percent(stat, Value1) : Points(stat, Value1))];
}

/// <summary>Lowers them for all foes on the area.</summary>
public class WeakeningSkill(params eBUFF[] stats) : StatSkill(stats)
{
    /// <summary>In seconds, where an effect is to be seen first.</summary>
    protected virtual float ShownAfter => 0;

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        foreach (BattleObject foe in Foes(skillArea).Take(Most))
        {
            Aims(foe);
            Lower(foe, ShownAfter, Changes);
        }
        yield break;
    }

    protected virtual void Aims(BattleObject foe) { }
}

/// <summary>Raises them for all friends on the area.</summary>
public class StrengtheningSkill(params eBUFF[] stats) : StatSkill(stats)
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        foreach (BattleObject friend in Friends(skillArea).Take(Most))
            Raise(friend, Changes);
        yield break;
    }
}
