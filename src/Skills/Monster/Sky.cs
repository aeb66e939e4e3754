/*
 * Skills that mostly take over a shared skill unchanged, while three of them heal friends by what
 * OfDamage makes of Value1. The one that calls its flock narrows its area to the wounded, then
 * runs one Direction_C for each friend it can place. The other two heal straight from the area
 * they are given.
 */
using static Utils.eSTATUS_EFFECT;

namespace BattleSkill;

// What lives on the Hanging Meadow.

// ---- thunder sheep

public class Skill_41081 : Skill_20907;
public class Skill_41013() : TouchySkill(ePARALYSIS);
public class Skill_41035 : Skill_11015;
public class Skill_41041 : Skill_13032;

// ---- gale storks

public class Skill_41007 : Skill_14021;
public class Skill_41044 : Skill_21806;
public class Skill_41092 : Skill_13004;

// ---- empty shepherds

/// <summary>Calls the wounded of its flock to its side, and heals them there.</summary>
[Effects("eff_summons_start_violet", "eff_summons_arrival_violet", Count = 3)]
public class Skill_41088 : BattleSkillBase
{
    const int Wounded = 60; // percent of health, or less

    static bool IsWounded(BattleObject? one) => one != null && BattleStatus.CalCurrentHPRatio(one) <= Wounded;

    public override bool IsUsableActive(bool bSkipAP) => base.IsUsableActive(bSkipAP) && GetOursideList(false).Exists(IsWounded);

    /// <summary>
    /// Empty tiles drop out too, as IsWounded is false for null. UseSkillBase_C relies on this and
    /// doesn't check health again.
    /// </summary>
    public override List<BattleTile> GetSkillArea(BattleTile? stdTile, int index) => base.GetSkillArea(stdTile, index).FindAll(tile => IsWounded(tile.m_BattleObject));

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        // Zip ends with the shorter list: with three wounded and two free tiles, the third is
        // neither moved nor healed.
        if (BattleMapManager.Instance.BattleMap.Alive() is { } map)
            foreach ((BattleObject friend, BattleTile tile) in Friends(skillArea, withOwner: false).Zip(map.GetEmptyTileList(Owner.CurrentTile, true)))
                Meanwhile(Direction_C(friend, tile));
        // Covers the wait in Direction_C before the move. Arrival and heal aren't awaited here.
        yield return Wait.Game(1);
    }

    Steps Direction_C(BattleObject target, BattleTile tile)
    {
        Show("eff_summons_start_violet", "se_summons_start", target);
        // Hidden by its scale until it stands on the new tile, so nobody sees it jump.
        target.Pose.Scale = Vector3.Zero;
        yield return Wait.Game(1);
        target.SetBattleTile(tile, true);
        target.Pose.Scale = target.DefaultScale;
        yield return During(Show("eff_summons_arrival_violet", "se_summons_arrival", target));
        Heal(target, OfDamage(Value1));
    }
}

/// <summary>Heals the first friend on the area.</summary>
public class Skill_41055 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        if (Friends(skillArea) is [var friend, ..])
            Heal(friend, OfDamage(Value1));
        yield break;
    }
}

public class Skill_41045 : Skill_15004;

/// <summary>A warm rain for all friends on the area.</summary>
[Effects("eff_heal_01_chuseok")]
public class Skill_41105 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        Show("eff_heal_01_chuseok", "se_heal_01_chuseok", Owner);
        yield return Wait.Game(1.8f);
        // Looked up after the wait, so it heals those who are on the area by then.
        foreach (BattleObject friend in Friends(skillArea))
            Heal(friend, OfDamage(Value1));
    }
}
