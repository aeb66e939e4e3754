/*
 * Puts single item effects or runes on a fighter and compares the health after a blow or a heal
 * with a figure worked out by hand. Wear builds the effect from a row of XML, adds it to the
 * fighter's kit and registers it with PlayManager; DamageInfo-like objects then carry out one
 * action with Apply. Fighters have 1000 health, so percentages of health are easy to read off.
 */
using System.Xml;
using static Cairnwake.Game.BattleAttribute.eTYPE;
using static Cairnwake.Game.ItemEffectInfo.eEFFECT;

namespace Cairnwake.Tests;

/// <summary>What gear and runes do in a battle beside their stats.</summary>
public sealed class GearTests : FightTest
{
    /// <summary>
    /// The ID is the number of the kind itself, which lets a test find the resulting buff by its
    /// kind. Status is updated last, when the item is already in the kit and registered.
    /// </summary>
    static void Wear(BattleObject who, ItemEffectInfo.eEFFECT kind, int value, int condition = 0, string more = "")
    {
        XmlDocument row = new();
        row.LoadXml($"<EffectInfo ID='{(int)kind}' EFFECT_TYPE='{(int)kind}' EFFECT_VAL='{value}' CONDITION_VAL='{condition}' {more}/>");
        ItemEffectInfo effect = new();
        effect.Parse(row.DocumentElement!);
        BattleItem item = new(who, new ItemInfo(), effect);
        who.Kit.Items.Add(item);
        PlayManager.Instance.AddBattleEffect(who, item);
        who.UpdateStatus();
    }

    static void Tell(eSITUATION situation, BattleObject who) => PlayManager.Instance.UpdateSituation(situation, who, null);

    /// <summary>A skill of 200 against somebody with 40 of armour, by a hero who has lost the half of his health.</summary>
    [Theory]
    [InlineData(ItemEffectInfo.eEFFECT.eNONE, 50, 0, 120)]
    [InlineData(eSKILL_ATTACK_INCREASE_DAMAGE, 50, 0, 180)]
    [InlineData(eMOVE_ATTACK_CHANGE_ATTACK_DAMAGE_CHANCE, 50, 100, 120)]
    [InlineData(eSKILL_ATTACK_INCREASE_PIERCE, 10, 0, 140)]
    [InlineData(eSKILL_ATTACK_INCREASE_CRI, 100, 0, 180)]
    [InlineData(eSKILL_ATTACK_ADDED_DAMAGE, 50, 0, 180)]
    [InlineData(eSKILL_ATTACK_ADDED_DAMAGE_TARGET_HAS_SE, 50, 0, 120)]
    [InlineData(eADD_DAMAGE_ENEMY_COUNT, 50, 0, 120)] // there is no map to count them on
    [InlineData(eINCREASE_DAMAGE_HP_LOWER, 10, 20, 144)]
    [InlineData(eINCREASE_DAMAGE_OWNER_HP, 50, 60, 120)]
    public void What_its_wearer_deals(ItemEffectInfo.eEFFECT kind, int value, int condition, int dealt)
    {
        // Armour of 40 takes 40 % of 200, which leaves 120; 10 of pierce lowers it to 30 and
        // leaves 140. With half the health lost, 10 for every full 20 % gives two steps, so 120
        // becomes 144. A condition of 60 % health is not met at 50 %, and the damage stays at 120.
        Fighter hero = Unit(Heroes, (eSTATUS.eDAMAGE, 200)), foe = Unit(Foes, (eSTATUS.eARMOR, 40));
        hero.Status.CurrentHP = 500;
        Wear(hero, kind, value, condition);
        new SkillDamageInfo(hero, foe, eFIRE, 100).Apply();
        Assert.Equal(1000 - dealt, foe.Health);
    }

    /// <summary>
    /// A blow deals 200, so 30 % less leaves 140. When it is reflected, the wearer loses 1 and the
    /// striker all 200. Restoring gives back 5 % of 1000 health, so 200 taken ends as 150 lost.
    /// </summary>
    [Theory]
    [InlineData(eDAMAGE_TAKEN_REDUCE, 30, 0, "", 140, 0)]
    [InlineData(eDAMAGE_TAKEN_REDUCE, 30, 0, "ATTR_TYPE='5'", 200, 0)] // of water only
    [InlineData(eREFLECT_MAGICAL_DAMAGE, 1, 100, "ATTR_TYPE='8'", 1, 200)]
    [InlineData(eRESTORE_HP_DAMAGE_TAKEN, 5, 100, "", 150, 0)]
    public void What_its_wearer_takes(ItemEffectInfo.eEFFECT kind, int value, int condition, string more, int taken, int returned)
    {
        Fighter hero = Unit(), foe = Unit(Foes, (eSTATUS.eDAMAGE, 200));
        Wear(hero, kind, value, condition, more);
        new SkillDamageInfo(foe, hero, eFIRE, 100).Apply();
        Assert.Equal((1000 - taken, 1000 - returned), (hero.Health, foe.Health));
    }

    [Fact]
    public void Some_of_it_heals_and_some_makes_heals_better()
    {
        Fighter hero = Unit(), friend = Unit();
        (hero.Status.CurrentHP, friend.Status.CurrentHP) = (450, 100);
        Wear(hero, eSTART_TURN_RESTORE_HP, 5);
        // The friend's turn must not set off the hero's item: only his own adds 5 % of 1000, from
        // 450 to 500.
        Tell(eSITUATION.eSTART_TURN, friend);
        Tell(eSITUATION.eSTART_TURN, hero);
        Assert.Equal(500, hero.Health);
        Wear(hero, eINCREASE_HEALING_DAMAGE, 50);
        Wear(hero, eINCREASE_HEALING_LOWER_HP, 10, 20);
        // The first bonus belongs to the healer: 100 becomes 150 for the friend. The second
        // belongs to the healed: the hero lacks 50 %, which is two full steps of 20, so he gets
        // 120.
        new RestoreInfo(hero, friend, 100).Apply();
        new RestoreInfo(friend, hero, 100).Apply();
        Assert.Equal((250, 620), (friend.Health, hero.Health));
    }

    [Fact]
    public void What_piles_up_has_a_limit()
    {
        Fighter hero = Unit(Heroes, (eSTATUS.eDAMAGE, 100)), foe = Unit(Foes);
        Wear(hero, eINCREASE_ARMOR_DAMAGE_TAKEN, 10, 2);
        Wear(hero, eATTACK_TARGET_DECREASE_AP, 2, 5);
        Wear(hero, eTAKEN_SE_OR_DEBUFF_INCREASE_DAMAGE_RATIO_5_OVERLAP, 20, 2);
        for (int i = 0; i < 4; i++)
        {
            // A new number in each round makes four separate debuffs instead of renewing one.
            hero.BuffMachine.Debuffs.Add(foe, new Buff(BuffBase.eTYPE.eSKILL, i, eBUFF.eSPEED, 3, -1, 0));
            new SkillDamageInfo(foe, hero, eFIRE, 1).Apply();
            // Health is refilled before the hero's blow, so the final figure shows the last blow
            // alone: 100 plus two layers of 20 %, though there are four debuffs. AP is not
            // refilled; four blows at 2 would take 8, but only 6 go.
            foe.Status.CurrentHP = 1000;
            new SkillDamageInfo(hero, foe, eFIRE, 100).Apply();
        }
        Assert.Equal((1000 - 140, 10 - 6), (foe.Health, foe.Status.AP));
        Assert.Equal(2, hero.BuffMachine.Buffs.GetItemBuff(0, (int)eINCREASE_ARMOR_DAMAGE_TAKEN)!.OverlapCount);
    }

    [Theory]
    [InlineData(5, 110)]
    [InlineData(6, 130)]
    public void Runes_bring_what_their_level_has_unlocked(int level, int dealt)
    {
        ItemSlot slot = new();
        // The level is one more than addLvl. At level 5 only the first rune works, 100 plus 10 %;
        // at level 6 the second adds its 20 % as well, which makes 130.
        slot.Update(Json.Parse($"{{\"addLvl\":{level - 1}}}"));
        for (int i = 0; i < 2; i++)
            (slot.statInfo.RuneUpgradeType[i], slot.statInfo.RuneUpgradeVal[i]) = (eRUNE_UPGRADE_STATUS.eSKILL_DAMAGE, 10 * (i + 1));
        Fighter hero = Unit(Heroes, (eSTATUS.eDAMAGE, 100)), foe = Unit(Foes);
        PlayManager.Instance.AddBattleEffect(hero, new BattleRune(hero, slot));
        new SkillDamageInfo(hero, foe, eFIRE, 100).Apply();
        Assert.Equal(1000 - dealt, foe.Health);
    }
}
