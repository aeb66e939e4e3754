/*
 * Turns the blade skills of one fighter into three kinds of work. Two skills hang a callback on
 * the buff of a charged blow, so they act when a blow is dealt and not when they are chosen. Two
 * listen to battle events through Update and carry a little state from one event to a later one,
 * which makes the order of start, damage and end events matter. The last two walk through their
 * area in timed steps, where the waits set the damage apart from what is seen before it.
 */
using static Utils.eSITUATION;
using static Utils.GlobalVariable;

namespace BattleSkill;

// Linnet's blade doesn't stop where others would.

/// <summary>Charges, and takes steps away from those whom she hits, up to a limit.</summary>
[Effects("eff_PC_rose_active02_t1", Count = 3)]
public class Skill_20201 : BattleSkillBase
{
    public Skill_20201() => (m_StrengthCastingEffectName, m_StrengthStartEffectName) = ("eff_charge_rose_casting", "eff_charge_rose_start");

    public override void ApplyStrengthSkill(SkillBuff skillBuff) => AfterEachBlow(skillBuff, blow =>
    {
        // Whoever falls to the blow has no steps left to lose, so only survivors are lowered; the
        // effect below is shown on both.
        if (blow.Target.IsAlive() && blow.Target.Status.CurrentHP > 0)
            LowerFurther(blow.Target, Round(Value3), shownAfter: 0.5f, Points(eBUFF.eAP, Value2));
        Show("eff_PC_rose_active02_t1", blow.Target);
    });
}

/// <summary>Charges among petals.</summary>
[Effects("eff_cherryblossom", Count = 3)]
public class Skill_20203 : BattleSkillBase
{
    public Skill_20203() => (m_StrengthCastingEffectName, m_StrengthStartEffectName) = ("eff_charge_rose_casting", "eff_charge_rose_start");

    /// <summary>
    /// Both values go onto the blow before it is dealt.
    /// </summary>
    public override void ApplyStrengthSkill(SkillBuff skillBuff) =>
        BeforeEachBlow(skillBuff, blow => (blow.UseOtherEffectAndDefaultEffect, blow.EffectName) = (true, "eff_cherryblossom"));
}

/// <summary>When a blow kills, she may walk again, with some luck.</summary>
[Effects("eff_rose_passive")]
public class Skill_20204 : BattleSkillBase
{
    /// <summary>
    /// Holds a lucky kill from the blow until the end of the same walk; a new walk starts without
    /// it.
    /// </summary>
    bool bSkillAble;

    public override bool Update(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        switch (situation)
        {
            case eSTART_MOVE when target == Owner:
                bSkillAble = false;
                break;
            // Luck comes last, so it is rolled only for a walking blow of hers that kills. Several
            // kills in one walk roll once each, and a failed roll doesn't take back an earlier
            // success.
            case eDAMAGED_AFTER when hash?.DamageInfo is { } blow && blow.Owner == Owner && blow.IsMoveDamage() && blow.Target.Status.CurrentHP < 1 && UtilFunc.InPercent(Value1):
                Show("eff_rose_passive", "se_rendition", Owner);
                bSkillAble = true;
                break;
            case eEND_MOVE when target == Owner && bSkillAble:
                // Sets the steps instead of adding to them: with Value2 at 3, she has 3 of 3,
                // whatever was left over.
                PlayManager.Instance.MaxAP = PlayManager.Instance.RemainAP = Round(Value2);
                PlayManager.Instance.MoveObject = null;
                Owner.EndMove = bSkillAble = false;
                BattleObject.SetActiveSelectMark(true, Owner);
                Owner.Say("SKILL_20204_NAME", 0); // or nobody knows why she may
                break;
        }
        return false;
    }
}

/// <summary>Blades fall on everybody in the area.</summary>
[Effects("eff_sword_destruction")]
public class Skill_20205 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        List<BattleObject> foes = Foes(skillArea);
        foreach (BattleObject foe in foes)
            Show("eff_sword_destruction", Over(foe, 50));
        yield return Wait.Game(1.3f);
        foreach (BattleObject foe in foes)
            Strike(foe, Value1, hit => hit.SetSeeableEffect(false));
    }
}

/// <summary>A crescent flies along a line, tile by tile.</summary>
[Effects("eff_rose_ownskill_moonsword", Count = 9)]
public class Skill_20206 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        Point2 here = Owner.CurrentTile!.m_Index;
        List<BattleTile> line = NearestFirst(skillArea);
        // Only the first tile decides for the whole line. From (4,4), a first tile at (3,4) gives
        // true and an angle of 0, one at (5,4) gives false and 180. An empty line gives false and
        // isn't walked at all.
        bool toTheLeft = line is [var first, ..] && (first.m_Index.x < here.x || first.m_Index.y < here.y);
        foreach (BattleTile tile in line)
        {
            // Looked up as the crescent arrives, so whoever stands there at that moment is hit.
            if (FoeOn(tile).Alive() is { } foe)
                Strike(foe, Value1);
            ParticleEffect? crescent = Show("eff_rose_ownskill_moonsword", "se_swordspirit", tile);
            if (crescent != null)
                crescent.Pose.Angles = new Vector3(0, toTheLeft ? 0 : 180, 0);
            yield return Wait.Game(0.1f);
        }
    }
}

/// <summary>As her turn ends she strikes once more whomever she has run into.</summary>
[Effects("eff_rendition_casting", "eff_rendition_hit")]
public class Skill_20207 : BattleSkillBase
{
    /// <summary>
    /// Foes hit by her walking this turn, each once, in the order of the first hit.
    /// </summary>
    readonly List<BattleObject> listAttackObj = [];

    public override bool Update(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        switch (situation)
        {
            case eSTART_TURN when target == Owner:
                listAttackObj.Clear();
                break;
            case eDAMAGED_AFTER when hash?.DamageInfo is { } hit && hit.Owner == Owner && hit.Target != null:
                // Checked before the kind of damage, so a foe felled by any blow of hers leaves
                // the list.
                if (!Stands(hit.Target))
                    listAttackObj.Remove(hit.Target);
                else if (hit.IsMoveDamage() && !listAttackObj.Contains(hit.Target))
                    listAttackObj.Add(hit.Target);
                break;
            case eEND_TURN when target == Owner && listAttackObj.Count > 0:
                // Only hands over the steps; none of them has run when Update returns.
                Owner.EndTurnIter = SkillUse_C();
                break;
        }
        return false;
    }

    static bool Stands(BattleObject foe) => foe.IsAlive() && foe.Status.CurrentHP > 0;

    Steps SkillUse_C()
    {
        Owner.SetAnimation(STR_ANI_SKILL_MAG_2_1, false);
        Owner.AddAnimation(STR_ANI_SKILL_MAG_3_1, false);
        yield return Wait.Game(0.5f);
        // Chosen after the wait, as a foe may have fallen or got out of reach since he was noted.
        List<BattleObject> foes = listAttackObj.FindAll(foe => Stands(foe) && Owner.IsAttackable(foe, true));
        foreach (BattleObject foe in foes)
            Show("eff_sword_destruction2", Over(foe, 50));
        PlayBattleES("se_sword_destruction_2");
        yield return Wait.Game(0.1f);
        Strike(foes.FindAll(Stands), Value1);
        yield return Wait.Game(1);
    }
}
