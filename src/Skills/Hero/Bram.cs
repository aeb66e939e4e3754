/*
 * Strengthens Bram's allies in armour, block and resistance, and strikes or weakens foes. The
 * active skills run as routines in UseSkillBase_C, with waits that leave time for their effects.
 * Two others work through the shield link that PlayManager keeps: one answers GetAuraBuffList with
 * a share of the owner's block, the other waits in Update for a new link and writes resistances
 * into its buff.
 */
using static Utils.eSITUATION;

namespace BattleSkill;

// Bram stands where the wall is missing. What he can do helps those beside him.

/// <summary>Calls all allies to his side and hardens their armour.</summary>
[Effects("eff_callsign")]
public class Skill_20402 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        Spot here = Owner;
        yield return During(Show("eff_callsign", here.InFront()), 0.7f);
        List<BattleObject> called = GetOursideList(false).FindAll(ally => !ally.IsNPC() && !ally.Summon && ally.CurrentTile != null);
        List<BattleTile> free = GetEmptyTileList(BattleMapManager.Instance.GetBattleTileList(), true);
        // Each ally's own tile joins the empty ones, so the places suffice and Zip leaves nobody
        // out. The order of the allies decides, not their distance: with places 1, 2 and 4 tiles
        // away, the first ally gets 1 and the second 2.
        List<BattleTile> places = NearestFirst([.. free.Union(called.Select(ally => ally.CurrentTile!))]);
        foreach ((BattleObject ally, BattleTile place) in called.Zip(places))
        {
            ally.SetBattleTile(place, true);
            Raise(ally, Points(eBUFF.eARMOR, Value1));
        }
    }
}

/// <summary>Those who are linked with him block better.</summary>
public class Skill_20403 : BattleSkillBase
{
    /// <summary>
    /// A linked teammate gets Value1 percent of the owner's block: 40 block and Value1 at 50 make
    /// 20. The owner himself, a stranger to the link or null gets an empty list.
    /// </summary>
    public override List<Buff> GetAuraBuffList(BattleObject? target) =>
        target != null && target != Owner && Owner.IsTeam(target) && PlayManager.Instance.GetShieldLinkPlayerList(Owner).Contains(target)
            ? [CreateCondtionBuff(eBUFF.eBLOCK, Owner.Status.Block * Value1 * 0.01f, 0)]
            : [];
}

/// <summary>Slams his gate into somebody. If that hurts, it wards off the next blows.</summary>
[Effects("eff_block_hit", "eff_defense_allround")]
public class Skill_20405 : TidalSkill
{
    string slam = "";

    public override void Init()
    {
        base.Init();
        slam = tidal ? "eff_PC_basel_skin_02_active01_t1" : "eff_justiceblow";
    }

    public override void Preload()
    {
        base.Preload();
        Pool(slam);
    }

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        List<BattleObject> foes = Foes(skillArea);
        if (tidal)
            ShowTurned("eff_PC_basel_skin_02_active01_c1", "BattleCharacterSound/se_basel_skill_1", Owner);
        foreach (BattleObject foe in foes)
        {
            bool hurt = Strike(foe, Value1, slam, "se_justiceblow");
            yield return Wait.Game(0.5f);
            if (!hurt)
                continue;
            // Set up once for each foe who was hurt, with Value2 cut to a whole number, so 2.9
            // counts as 2. Block is asked last: a blow of another type, or one that breaks blocks,
            // does not get that far.
            Guard(Owner, (int)Value2, (who, blow) => blow.Type == DamageInfo.eTYPE.eDAMAGE_MOVE && !blow.IsBreakBlock() && Block(who, blow));
            Show("eff_block_hit", "se_block_activate", Owner);
            Show("eff_defense_allround", Owner);
        }
    }
}

/// <summary>A keep rises: allies stand firmer, and foes less so.</summary>
[Effects("eff_fortress")]
public class Skill_20406 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        yield return Wait.Game(0.1f);
        BattleCamera.Shake(2, 7);
        Show("eff_fortress", Owner);
        yield return Wait.Game(1);
        foreach (BattleObject ally in Friends(skillArea))
            Raise(ally, Points(eBUFF.eARMOR, Value1));
        foreach (BattleObject foe in Foes(skillArea))
            Lower(foe, Points(eBUFF.eARMOR, Value2));
    }
}

/// <summary>What those resist who are linked with him, he resists in part too.</summary>
public class Skill_20410 : BattleSkillBase
{
    /// <summary>In the coat of the tides he walks on water.</summary>
    public override void Init()
    {
        if (Wears(TidalSkill.Coat))
            Owner.Marks.StrMoveEffect = "eff_PC_basel_skin_02_move";
    }

    static readonly (eSTATUS Own, eBUFF Shared)[] Resistances =
    [
        (eSTATUS.eSTAB_RES, eBUFF.eRESIST_STAB), (eSTATUS.eHACK_RES, eBUFF.eRESIST_HACK), (eSTATUS.eBLOW_RES, eBUFF.eRESIST_BLOW),
        (eSTATUS.eFIRE_RES, eBUFF.eRESIST_FIRE), (eSTATUS.eWATER_RES, eBUFF.eRESIST_WATER), (eSTATUS.eWIND_RES, eBUFF.eRESIST_WIND),
    ];

    public override bool Update(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        // The link's buff has to exist by now, since the shares are written into it and not into a
        // buff of the owner's.
        if (situation != eADD_SHIELD_LINK_AFTER || !PlayManager.Instance.IsOnShieldLink(Owner) || PlayManager.Instance.GetShieldLinkBuff(Owner) is not { } link)
            return false;
        List<BattleObject> linked = PlayManager.Instance.GetShieldLinkPlayerList(Owner);
        // Resistances below zero count as zero, so no ally's weakness is passed on: 20, -10 and 30
        // sum to 50, and Value1 at 20 puts 10 into the link. A sum of zero adds nothing.
        foreach ((eSTATUS own, eBUFF shared) in Resistances)
            if (linked.Sum(ally => Math.Max(0, ally.Status.GetBasicStatus(own, ally))) is > 0 and var sum)
                link.AddBuff(shared, sum * Value1 * 0.01f, 0);
        // Comes after the loop, so that the new statuses take in all the resistances just added.
        linked.ForEach(ally => ally.UpdateStatus());
        return false;
    }
}
