/*
 * Summons foxes and turns their presence into strength, bursts and further skills, beside two
 * plain wind attacks. Skill_21804 unfolds a fox after a skill was used and passes it to
 * Skill_21808, if she has that, for a buff and an extra skill; Skill_71801 fills up the number in
 * one go without that step. Foxes are not kept in a shared list: each skill asks anew which
 * creatures of a kind are there. The kind is a character number from each skill's own values, so
 * these must agree for the skills to mean the same foxes.
 */
using static Utils.eSITUATION;

namespace BattleSkill;

// Suri folds foxes out of old maps. They run where the maps once led, and the wind is on her side.

/// <summary>Everything about her is better as long as a fox of hers is there.</summary>
public class Skill_21801 : BattleSkillBase
{
    /// <summary>
    /// The two groups differ in where the amount goes: Parts get Value1 as the last argument of the
    /// buff, Stats as the one before it. A stat moved to the other group changes how its amount is
    /// applied.
    /// </summary>
    static readonly eBUFF[] Parts = [eBUFF.eMAX_HP, eBUFF.eDAMAGE],
        Stats = [eBUFF.eARMOR, eBUFF.eACCURACY, eBUFF.eCRITICAL, eBUFF.eCRITICAL_DAMAGE, eBUFF.ePIERCE, eBUFF.eDODGE, eBUFF.eSPEED, eBUFF.eBLOCK];

    public override List<Buff> GetCondtionBuffList() => PlayManager.Instance.CheckCreature(Owner, Round(Value2))
        ? [.. Parts.Select(stat => CreateCondtionBuff(stat, 0, Value1)), .. Stats.Select(stat => CreateCondtionBuff(stat, Value1, 0))]
        : [];
}

/// <summary>With each skill that she uses, this one too, a fox may unfold near its aim, up to a number.</summary>
[Effects("eff_summons_monster_01", "eff_summons_monster_02", "eff_summons_arrival")]
public class Skill_21804 : BattleSkillBase
{
    const int Reach = 3;

    BattleCharacter? m_SummonObject;

    public override void Init() => m_SummonObject = null;

    public override void StartEffect()
    {
        base.StartEffect();
        Show("eff_summons_monster_01", "se_petal", Owner);
    }

    public CharacterStatInfo? CreateStatInfo() => Creatures.Stats(this, Round(Value1), Value3, 95);

    public override bool Update(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        int kind = Round(Value1), most = Round(Value4);
        // A limit of 0 or less means no limit, since && binds tighter than ||. With Value4 at 2, a
        // third fox has to wait until one of the two is gone; with 0 the living are not even
        // counted.
        if (situation != eUSING_SKILL_AFTER || target != Owner || !UtilFunc.InPercent(Value2) || most > 0 && Creatures.Living(this, kind).Count() >= most)
            return false;
        BattleTile? aim = hash?.BattleSkill?.TouchedTile;
        // The search is centred on the tile the used skill was aimed at, or on her own if there
        // was none. A random empty tile is taken, and without one no fox comes.
        if (Shuffled(GetEmptyTileList(AreaManager.Instance.GetBattleArea($"dist{Reach}", aim == null ? Owner.CurrentTile : aim, 0), true)) is not [var place, ..])
            return false;
        m_SummonObject = SummonCharacter(Owner, CreateStatInfo(), kind, place.m_Index.x, place.m_Index.y, true, "eff_summons_arrival");
        if (m_SummonObject == null)
            return false;
        // Does nothing if she has not learned Skill_21808. It needs the finished fox, so it comes
        // after the null check.
        GetBattleSkill<Skill_21808>()?.UseSkill(m_SummonObject);
        Show("eff_summons_monster_02", "se_appear", m_SummonObject);
        return false;
    }
}

/// <summary>A gust that hits everybody in the area.</summary>
[Effects("eff_windhit_01")]
public class Skill_21805 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        Show("eff_windhit_01", ((Spot)skillArea).InFront());
        yield return Wait.Game(0.1f);
        BattleCamera.Shake(0.5f, 3);
        Strike(Foes(skillArea), Value1);
    }
}

/// <summary>The wind goes out from her in all directions.</summary>
[Effects("eff_windhit_02")]
public class Skill_21806 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        List<BattleObject> foes = Foes(skillArea);
        // The effect takes her place on the map but a fixed Z of 200; the with expression changes
        // a copy, so her own position stays.
        Show("eff_windhit_02", "se_windhit_02", Owner.Pose.WorldPosition with { Z = 200 });
        yield return Wait.Game(0.1f);
        BattleCamera.Shake(0.1f, 50);
        // Strikes those who were in the area before the wait, unlike Skill_21805, which looks for
        // them after it.
        Strike(foes, Value1);
    }
}

/// <summary>Lets one of her foxes burst among its foes.</summary>
[Effects("eff_summons_monster_01", "eff_summons_sacrifice")]
public class Skill_21807 : BattleSkillBase
{
    public override void StartEffect()
    {
        base.StartEffect();
        Show("eff_summons_monster_01", "se_petal", Owner);
    }

    /// <summary>
    /// Only tiles with a living fox can be touched, whatever stdTile is; foxes without a tile drop
    /// out. An empty result also makes the skill unusable, through IsUsableActive.
    /// </summary>
    public override SortedDictionary<int, List<BattleTile>> GetTouchAreaDic(BattleTile? stdTile) =>
        Creatures.Living(this, Round(Value1)).Select(fox => fox.CurrentTile).OfType<BattleTile>().ToList() is { Count: > 0 } foxes ? new() { [0] = foxes } : [];

    public override bool IsUsableActive(bool bSkipAP) => base.IsUsableActive(bSkipAP) && GetTouchAreaDic(Owner.CurrentTile).Count > 0;

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        if (TouchedTile == null || TouchedTile.m_BattleObject.Alive() is not { } fox)
            yield break;
        // The foes are gathered while the fox still stands. It dies before they are struck, and
        // the list stays as it was.
        List<BattleObject> foes = Foes(skillArea);
        yield return During(Show("eff_summons_sacrifice", fox), 0.6f);
        fox.ChangeState(StateBase.eSTATE.eDEAD);
        Strike(foes, Value2);
    }
}

/// <summary>Folds them from better paper: each new fox is stronger and can do something of its own.</summary>
[Effects("eff_summons_monster_01")]
[Effects("eff_summons_upgrade", Count = 5)]
public class Skill_21808 : BattleSkillBase
{
    public void UseSkill(BattleObject summonObj)
    {
        // Both events capture these locals, so the end event takes away the same skill id that the
        // start event added, even if the skill's values change in between.
        int trick = Round(Value3), level = Round(Value4);
        SkillBuff better = CreateSkillBuff(true);
        better.AddBuff(eBUFF.eDAMAGE, 0, Value2);
        better.EffectDelayTime = 0.5f;
        better.SettingStartEvent(fox => fox!.AddBattleSkill(SkillManager.Instance.GetSkillInfoById(trick), level, 0, true));
        better.SettingEndEvent(fox => fox!.m_MyBattleSkills.Remove(fox.GetBattleSkill(trick)!));
        Bless(summonObj, better);
    }
}

/// <summary>Unfolds the whole map: foxes come out of it, as many as still may.</summary>
[Effects("eff_special_melia_01")]
[Effects("eff_summons_arrival", "eff_special_melia_01_summon", Count = 5)]
public class Skill_71801 : GreatSkillBase
{
    protected override bool RidesAnywhere => false;

    public override void UseSkillCameraMove(List<BattleTile> skillArea) => CamMoveToCenter(skillArea);

    /// <summary>
    /// Can fall below zero, as with Value3 at 3 and four foxes alive; IsUsableActive then refuses,
    /// and Take yields nothing.
    /// </summary>
    int SummonCount() => Round(Value3) - Creatures.Living(this, Round(Value1)).Count();

    public override bool IsUsableActive(bool bSkipAP) => base.IsUsableActive(bSkipAP) && SummonCount() > 0;

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        yield return During(StartShow("eff_special_melia_01", [("se_petal", 0.1f), ("se_petal", 1.3f), ("se_petal", 2.5f), ("se_magicforce", 3.3f)]));
        StopFollowing();
        LookAtAll(0.3f);
        yield return Wait.Game(0.4f);
        int kind = Round(Value1);
        // The number is worked out once, before the loop, so new foxes do not shorten it: with
        // Value3 at 5 and two alive, three come. Fewer empty tiles mean fewer foxes.
        foreach (BattleTile place in Shuffled(GetEmptyTileList(BattleMapManager.Instance.GetBattleTileList(), false)).Take(SummonCount()))
            Show("eff_special_melia_01_summon", "se_appear", SummonCharacter(Owner, Creatures.Stats(this, kind, Value2, 100), kind, place.m_Index.x, place.m_Index.y, true, "eff_summons_arrival"));
        EndShow();
    }
}
