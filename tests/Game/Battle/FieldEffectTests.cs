/*
 * Lays effects on a single tile and checks whom they touch, what they do and when they end. Lay
 * sets the effect on the tile's one FieldEffect and returns that same object, so a second Lay acts
 * on what the first one left. Effects belong to the foes and are aimed at their enemies unless a
 * test says otherwise, which is why heroes are hurt and other foes are spared.
 */
using static Cairnwake.Game.BattleFieldEffect.eFIELD_EFFECT;

namespace Cairnwake.Tests;

/// <summary>What covers the ground: whom it touches, what it does and when it goes.</summary>
public sealed class FieldEffectTests : FightTest
{
    readonly BattleTile tile;

    public FieldEffectTests() => tile = new SceneObject("tile").Add<BattleTile>();

    BattleFieldEffect Lay(BattleFieldEffect.eFIELD_EFFECT type, float value = 10, int turns = 2, int group = Foes, BattleObject? caster = null, bool toEnemy = true)
    {
        tile.FieldEffect.SetFieldEffect(caster, type, turns, group, value, toEnemy, false);
        return tile.FieldEffect;
    }

    Fighter Stand(Fighter who)
    {
        who.SetBattleTile(tile, true);
        return who;
    }

    [Fact]
    public void It_lasts_as_many_turns_as_it_was_laid_for()
    {
        BattleFieldEffect field = Lay(eSWAMP);
        field.UpdateSituation(eSITUATION.eSTART_TURN);
        // Only the setting phase uses up a turn: of the 2 laid, the first phase leaves one and the
        // second clears the tile.
        field.UpdateSituation(eSITUATION.eSETTING_PHASE);
        Assert.Equal(eSWAMP, field.FieldType);
        field.UpdateSituation(eSITUATION.eSETTING_PHASE);
        Assert.Equal(eNONE, field.FieldType);
    }

    [Fact]
    public void Nothing_covers_a_bosss_water_but_ice()
    {
        Lay(eBOSS_WATER);
        // The order matters, as each line meets what the last one left: swamp is refused, ice
        // replaces the water, water can't replace the ice, and eNONE clears even that.
        Assert.Equal(eBOSS_WATER, Lay(eSWAMP).FieldType);
        Assert.Equal(eBOSS_ICE, Lay(eBOSS_ICE).FieldType);
        Assert.Equal(eBOSS_ICE, Lay(eBOSS_WATER).FieldType);
        Assert.Equal(eNONE, Lay(eNONE).FieldType);
    }

    [Theory]
    [InlineData(eFLAME1, true, 990, 990)]
    [InlineData(eFLAME2, true, 990, 1000)]
    [InlineData(eBAZAQ_VOLCANO, true, 980, 900)]
    [InlineData(eSWAMP, false, 1000, 1000)]
    public void Who_stands_or_steps_on_it_is_hurt(BattleFieldEffect.eFIELD_EFFECT type, bool hurts, int standing, int stepping)
    {
        Fighter hero = Unit(), friend = Unit(Foes), caster = Unit(Foes, (eSTATUS.eDAMAGE, 200));
        BattleFieldEffect field = Lay(type, caster: caster);
        Assert.Equal((hurts, false), (field.ApplyFieldEffect(hero), field.ApplyFieldEffect(friend)));
        Assert.Equal((standing, 1000), (hero.Health, friend.Health));
        // Health is filled up again so that the harm of stepping is measured by itself: the
        // volcano takes 20 from who stands and 100 from who steps.
        hero.Status.CurrentHP = 1000;
        field.ApplyPassedFieldEffect(hero);
        Assert.Equal(stepping, hero.Health);
        hero.IgnoreFieldEffect = true;
        Assert.False(field.ApplyFieldEffect(hero));
    }

    [Fact]
    public void Water_heals_its_own_side_and_chills_the_others()
    {
        Fighter own = Unit(Foes), hero = Unit();
        own.Status.CurrentHP = 500;
        BattleFieldEffect water = Lay(eWATER, 10.4f);
        Assert.True(water.ApplyFieldEffect(own) && water.ApplyFieldEffect(hero));
        // Of the 10.4 only whole points heal, from 500 to 510.
        Assert.Equal((510, true), (own.Health, hero.BuffMachine.Debuffs[0] is ColdBuff));
    }

    [Fact]
    public void It_changes_the_stats_of_who_stands_there()
    {
        // The hero stands there before the smoke is laid, so laying it must itself bring his dodge
        // from 5 to 35, and releasing it must take the 30 away.
        Fighter hero = Stand(Unit(Heroes, (eSTATUS.eDODGE, 5)));
        Lay(eSMOKE, 30, toEnemy: false, group: Heroes);
        Assert.Equal(35, hero.Status.Dodge);
        tile.FieldEffect.Release(true);
        Assert.Equal(5, hero.Status.Dodge);
    }
}
