/*
 * Checks how buffs change a unit's stats, how they are added, merged, counted down and removed,
 * and what the special kinds do. Most tests make a Fighter, build plain buffs with Change and put
 * them into one of the lists of its BuffMachine: Buffs, PassiveBuffs, DisposableBuffs or Debuffs.
 * The effect is then read from the unit's Status, mostly without an explicit update, since adding
 * and releasing already work the stats out anew. Where a buff has to hear of something, the
 * situation is told through PlayManager.
 */
using static Cairnwake.Game.BuffBase.eTYPE;
using static Utils.eSITUATION;

namespace Cairnwake.Tests;

/// <summary>What buffs do to stats, how they come, count and go, and who may prevent it.</summary>
public sealed class BuffTests : FightTest
{
    /// <summary>
    /// Buffs of the same stat and id count as the same one, so a test that wants several side by
    /// side in a list has to give them different ids.
    /// </summary>
    static Buff Change(eBUFF stat, float plus, float percent = 0, int turns = 2, int id = 1) => new(eNORMAL, id, stat, turns, plus, percent);

    [Fact]
    public void Stats_are_worked_out_from_all_that_acts()
    {
        Fighter hero = Unit(Heroes, (eSTATUS.eDAMAGE, 100), (eSTATUS.eARMOR, 20), (eSTATUS.eSPEED, 5));
        BuffMachine buffs = hero.BuffMachine;
        // Percentages are summed over the lists and taken from the base, then the flat part is
        // added: 100 * (1 + 0.20 + 0.10 + 0.08) + 10 = 148. The 8 of eCHAIN count towards damage
        // too.
        buffs.Buffs.Add(null, Change(eBUFF.eDAMAGE, 10, 20, id: 1));
        buffs.PassiveBuffs.Add(null, Change(eBUFF.eDAMAGE, 0, 10, id: 2));
        buffs.DisposableBuffs.Add(null, Change(eBUFF.eCHAIN, 0, 8, id: 3));
        buffs.Debuffs.Add(null, Change(eBUFF.eARMOR, -50, id: 4));
        buffs.Debuffs.Add(null, Change(eBUFF.eSPEED, -9, id: 5));
        buffs.Buffs.Add(null, Change(eBUFF.eLAST_DAMAGE, 0, 50, id: 6));
        buffs.Buffs.Add(null, Change(eBUFF.eRESIST_ALL, 30, id: 7));
        BattleStatus status = hero.Status;
        // Armour (20 - 50) and speed (5 - 9) stop at 0, while eLAST_DAMAGE is kept apart as a
        // factor of 1.5 and isn't part of the 148.
        Assert.Equal((148, 0, 0, 1.5f), (MathF.Round(status.Damage, 2), status.Armor, status.Speed, status.LastDamageBuffValue));
        // The turn order still sees the speed below zero, 5 - 9 = -4, so slowed units can be told
        // apart.
        Assert.Equal(-4, status.GetSpeedByTurnOrder(0));
        // Resistance to all leaves out the first entry, which stays 0.
        Assert.Equal([0, 30, 30, 30, 30, 30, 30, 30], status.BattleAttributes);
        Assert.Equal(100, BattleStatus.CreateStatusForDeatilInfo(status, null)!.Damage);

        // A forced value stands as it is; the buffs that are still there aren't worked into it.
        status.SettingForcedValue(eSTATUS.eDAMAGE, 33);
        Assert.Equal(33, status.Damage);
    }

    /// <summary>From 100 health on.</summary>
    [Theory]
    [InlineData(50, 120, 70)]
    [InlineData(50, 40, 40)]
    [InlineData(0, 120, 0)]
    public void Health_grows_with_its_limit_but_not_for_the_dead(int now, int limit, int then)
    {
        BattleStatus status = Unit(Heroes, (eSTATUS.eHP, 100)).Status;
        status.CurrentHP = now;
        // A higher limit adds its growth to the health, 50 + (120 - 100) = 70. A lower one only
        // cuts off what is above it, so 50 becomes 40, and 0 stays 0.
        status.SettingForcedValue(eSTATUS.eHP, limit);
        Assert.Equal(then, status.CurrentHP);
    }

    [Fact]
    public void Whoever_acts_has_new_points_at_once_and_once()
    {
        Fighter hero = Unit(Heroes, (eSTATUS.eAP, 5)), other = Unit(Heroes);
        (TurnManager.Instance.CurrentTurnObject, PlayManager.Instance.RemainAP) = (hero, 4);
        hero.BuffMachine.Buffs.Add(null, Change(eBUFF.eAP, 2));
        other.BuffMachine.Buffs.Add(null, Change(eBUFF.eAP, 2));
        // The buff has already raised the remaining points from 4 to 6, and working the stats out
        // again must not add the 2 once more. The other unit's buff mustn't touch them either, as
        // it isn't his turn.
        hero.UpdateStatus();
        Assert.Equal((6, 7f), (PlayManager.Instance.RemainAP, (float)hero.Status.AP));
    }

    [Fact]
    public void Who_may_be_healthier_is_healthier_by_as_much_once()
    {
        Fighter hero = Unit(Heroes, (eSTATUS.eHP, 100));
        hero.Status.CurrentHP = 50;
        hero.BuffMachine.Buffs.Add(null, Change(eBUFF.eMAX_HP, 20, 0));
        Assert.Equal((120, 70), (hero.Status.MaxHP, hero.Health));
        // Health rose with the limit from 50 to 70, but it doesn't fall with it: 70 still fits
        // under 100 and is kept.
        hero.BuffMachine.Buffs.Release();
        Assert.Equal((100, 70), (hero.Status.MaxHP, hero.Health));
    }

    [Fact]
    public void The_dead_do_not_rise_when_their_debuffs_go()
    {
        Fighter hero = Unit();
        hero.BuffMachine.Debuffs.Add(null, Change(eBUFF.eMAX_HP, 0, -50));
        Assert.Equal((500, 500), (hero.Status.MaxHP, hero.Health));
        // Releasing the debuff lifts the limit from 500 back to 1000. A living unit would gain the
        // difference, but health of 0 must stay 0.
        hero.Status.CurrentHP = 0;
        hero.BuffMachine.Release();
        Assert.Equal((1000, 0), (hero.Status.MaxHP, hero.Health));
    }

    // ---- coming and going

    [Fact]
    public void The_same_takes_its_place_or_counts_once_more()
    {
        Fighter hero = Unit();
        BuffList list = hero.BuffMachine.Buffs;
        List<string> told = [];
        Buff first = Change(eBUFF.eARMOR, 10), second = Change(eBUFF.eARMOR, 15), other = Change(eBUFF.eARMOR, 1, id: 2);
        first.SettingEndEvent(_ => told.Add("first ends"));
        second.SettingStartEvent(_ => told.Add("second starts"));
        list.Add(null, first);
        list.Add(null, other);
        // This one has the id and stat of the first, so it takes over its place at the front of
        // the list instead of going to the end. The old buff is told of its end before the new one
        // is told of its start.
        list.Add(null, second);
        Assert.Equal([second, other], list.Origin);
        Assert.Equal(["first ends", "second starts"], told);

        Buff stack = Change(eBUFF.eBLOCK, 5, turns: 3, id: 9);
        // One layer to begin with and three at most. With AutoOverlap set, a same buff adds a
        // layer instead of replacing this one.
        stack.InitOverlapCount(1, 3);
        stack.AutoOverlap = true;
        list.Add(null, stack);
        list.NextTurn();
        // Two of the five fill the stack up to 3 layers, which give 3 * 5 = 15 block, and the
        // others add none. The stack is also back at its own 3 turns, although a turn has passed
        // and the newcomers bring just 2.
        for (int i = 0; i < 5; i++)
            list.Add(null, Change(eBUFF.eBLOCK, 5, id: 9));
        Assert.Equal((3, 3, 3, 15), (list.Count, stack.OverlapCount, stack.Turn, hero.Status.Block));
    }

    [Fact]
    public void Listeners_may_refuse_a_buff()
    {
        Fighter hero = Unit();
        int added = 0;
        // A listener refuses a debuff by setting its type to eNONE before it is added. The list
        // then leaves it out and tells nobody of an addition.
        Listen(hero, eADD_DEBUFF_BEFORE, args => args.Debuff!.SetType(eNONE));
        Listen(hero, eADD_DEBUFF_AFTER, _ => added++);
        hero.BuffMachine.Debuffs.Add(null, Change(eBUFF.eARMOR, -10));
        Assert.Equal((0, 0), (hero.BuffMachine.Debuffs.Count, added));
    }

    [Fact]
    public void Turns_count_down_and_some_buffs_stay()
    {
        Fighter hero = Unit();
        BuffMachine buffs = hero.BuffMachine;
        Buff endless = Change(eBUFF.eBLOCK, 1, turns: 1, id: 2);
        endless.Infinity = true;
        buffs.Buffs.Add(null, Change(eBUFF.eARMOR, 10, turns: 1));
        buffs.Buffs.Add(null, endless);
        buffs.Debuffs.Add(null, Change(eBUFF.eARMOR, 20, turns: 1));
        buffs.DisposableBuffs.Add(null, Change(eBUFF.eARMOR, 3, turns: 1));
        // This counts down Buffs and Debuffs, so the 10 and 20 armour run out. The endless buff
        // stays despite its single turn, and the disposable one isn't counted here: its 3 armour
        // last until the end of the turn is told.
        buffs.NextTurn();
        Assert.Equal([endless], buffs.Buffs.Origin);
        Assert.Equal((0, 3), (buffs.Debuffs.Count, hero.Status.Armor));
        PlayManager.Instance.UpdateSituation(eEND_TURN, hero, null);
        Assert.Equal(0, hero.Status.Armor);
    }

    [Fact]
    public void Cleansing_passes_over_what_cannot_be_cleansed()
    {
        BuffList list = Unit().BuffMachine.Debuffs;
        Buff[] debuffs = [.. Enumerable.Range(1, 4).Select(id => Change(eBUFF.eARMOR, -1, id: id))];
        debuffs[0].Recoverable = false;
        foreach (Buff debuff in debuffs)
            list.Add(null, debuff);
        // The count is read before two are removed. Cleansing goes from the front and skips the
        // first debuff, so it takes the second and third and leaves the first and fourth.
        Assert.Equal((3, 2), (list.RecoveryAbleCount(), list.Recovery(2, false)));
        Assert.Equal([debuffs[0], debuffs[3]], list.Origin);
        // The result is the number removed: the fourth debuff goes, and the second call finds just
        // the one that can't be cleansed.
        Assert.Equal((1, 0), (list.RecoveryAll(true), list.RecoveryAll(true)));
    }

    [Fact]
    public void A_buff_reacts_as_often_as_it_may_and_not_to_itself()
    {
        Fighter hero = Unit();
        int reacted = 0;
        Buff guard = Change(eBUFF.eARMOR, 10);
        guard.RemoveCount = 3;
        guard.SettingUpdateEvent((situation, owner, _, _) =>
        {
            if (situation != eSTART_MOVE)
                return false;
            reacted++;
            // Telling the same situation from inside the reaction would lead back here again and
            // again if a buff could hear it while it is still reacting.
            PlayManager.Instance.UpdateSituation(eSTART_MOVE, owner, null);
            return true;
        });
        hero.BuffMachine.Buffs.Add(null, guard);
        for (int i = 0; i < 5; i++)
            PlayManager.Instance.UpdateSituation(eSTART_MOVE, hero, null);
        // Five tellings bring three reactions, as RemoveCount allows, and with the third the buff
        // is gone from the list.
        Assert.Equal((3, 0), (reacted, hero.BuffMachine.Buffs.Count));
    }

    // ---- kinds

    [Fact]
    public void Cold_takes_points_of_action_until_it_bursts()
    {
        Fighter caster = Unit(Foes, (eSTATUS.eDAMAGE, 70)), hero = Unit(Heroes, (eSTATUS.eAP, 2));
        BuffList debuffs = hero.BuffMachine.Debuffs;
        TurnManager.Instance.CurrentTurnObject = hero;
        PlayManager.Instance.RemainAP = 2;
        debuffs.Add(caster, new ColdBuff(caster));
        hero.BuffMachine.NextTurn();
        // Cold takes one point from the stat and from what is left of the running turn, 2 - 1 = 1
        // each. The passing turn shortens the buff but takes no second point.
        Assert.Equal((1, 1, 1), (hero.Status.AP, PlayManager.Instance.RemainAP, debuffs[0].Turn));
        debuffs.Add(caster, Change(eBUFF.eARMOR, -1));
        Assert.Equal((2, 1000), (debuffs.Count, hero.Health));
        // Another debuff left the cold alone, but a second cold makes it burst. The hero loses the
        // caster's damage, 1000 - 70 = 930, and gets his stat of 2 back, but has no points left
        // for this turn. Just the armour debuff remains.
        debuffs.Add(caster, new ColdBuff(caster));
        Assert.Equal((1, 930, 2, 0), (debuffs.Count, hero.Health, hero.Status.AP, PlayManager.Instance.RemainAP));
    }

    [Fact]
    public void Which_buffs_are_the_same()
    {
        Buffs cold = new ColdBuff(null);
        SkillBuff skill = new(eSKILL, 5, Skill.ePASSIVE_TYPE.eENDURE, null, 1);
        ItemBuff item = new(eITEM_EFFECT, 5, 6, 1, false);
        // Sameness depends on the kind and its identifying values. The last number of a skill
        // buff, and the last number and the flag of an item buff, may differ; a missing passive
        // type, another second number of an item or another buff type makes it a different buff.
        Assert.True(cold.IsSameBuff(new ColdBuff(null)));
        Assert.True(skill.IsSameBuff(new SkillBuff(eSKILL, 5, Skill.ePASSIVE_TYPE.eENDURE, null, 9)));
        Assert.False(skill.IsSameBuff(new SkillBuff(eSKILL, 5, null, 1)));
        Assert.True(item.IsSameBuff(new ItemBuff(eITEM_EFFECT, 5, 6, 3, true)));
        Assert.False(item.IsSameBuff(new ItemBuff(eITEM_EFFECT, 5, 7, 1, false)));
        Assert.False(item.IsSameBuff(new ItemBuff(eNORMAL, 5, 6, 1, false)));
    }

    [Fact]
    public void Who_hits_with_what_and_hates_whom()
    {
        Fighter hero = Unit(), foe = Unit(Foes), other = Unit(Foes);
        BuffMachine buffs = hero.BuffMachine;
        Buff fire = Change(eBUFF.eAGGRO, 30), wind = Change(eBUFF.eAGGRO, 5, id: 2), weak = Change(eBUFF.eAGGRO, 5, id: 3);
        fire.SetMoveAttackAttr(BattleAttribute.eTYPE.eFIRE);
        wind.SetMoveAttackAttr(BattleAttribute.eTYPE.eWIND);
        weak.SetMoveAttackAttr(BattleAttribute.eTYPE.eSTAB);
        weak.Priority = -1;
        buffs.Debuffs.Add(foe, wind);
        buffs.Buffs.Add(foe, fire);
        buffs.DisposableBuffs.Add(other, weak);
        // The buff with priority -1 loses. Neither of the other two sets a priority, and there the
        // one among the debuffs comes before the one among the buffs.
        Assert.Equal(BattleAttribute.eTYPE.eWIND, buffs.GetMoveAtkAttr());
        // Hatred is summed over the lists for the unit that cast the buff: 30 + 5 for the foe, 5
        // for the other one and 0 for nobody.
        Assert.Equal((35, 5, 0), (buffs.CalAggroValue(foe), buffs.CalAggroValue(other), buffs.CalAggroValue(null)));
    }

    [Theory]
    [InlineData(eBUFF.eARMOR, 10, 0, "Armour 30% more")]
    [InlineData(eBUFF.eARMOR, 10, -5, "Armour 15% less")]
    [InlineData(eBUFF.eSPEED, 0, 0, "Speed 0 more")]
    [InlineData(eBUFF.eAP, -1, 0, "Action Points 3 less")]
    [InlineData(eBUFF.eDAMAGE, 0, 4.166f, "Damage 12.5% more")]
    [InlineData(eBUFF.eHP_REGEN, 10, 0, "")]
    public void Buffs_say_what_they_do(eBUFF stat, float plus, float percent, string text)
    {
        Buff buff = Change(stat, plus, percent);
        // Three layers multiply what the text shows, so 4.166 becomes 12.5 after rounding. A
        // percentage goes before a flat value: with 10 and -5 the text speaks of 15% less.
        buff.InitOverlapCount(3, 3);
        Assert.Equal(text, buff.GetBuffText());
    }

    /// <summary>A mark and a stat are shown one after the other, unless the buff has gone meanwhile.</summary>
    [Fact]
    public void Landing_is_shown_step_by_step()
    {
        Fighter hero = Unit(), other = Unit();
        foreach (Fighter one in (Fighter[])[hero, other])
        {
            Buff prey = Change(eBUFF.eARMOR, -5);
            prey.Mark = true;
            prey.EffectDelayTime = 0.2f;
            one.BuffMachine.Debuffs.Add(null, prey);
        }
        Frames(1, 0.1f);
        // The other unit's buff goes between the two frames, so no mark may appear on it when the
        // delay has run out.
        other.BuffMachine.Release();
        Frames(1, 0.2f);
        Assert.NotNull(hero.Marks.GetAttachedEffect(BattleObject.ePARTICLE_ATTACHMENT_TYPE.eHUNTING_MARK));
        Assert.Null(other.Marks.GetAttachedEffect(BattleObject.ePARTICLE_ATTACHMENT_TYPE.eHUNTING_MARK));
        hero.BuffMachine.Release();
        Assert.Null(hero.Marks.GetAttachedEffect(BattleObject.ePARTICLE_ATTACHMENT_TYPE.eHUNTING_MARK));
    }
}
