/*
 * Checks the arithmetic of hits and heals, from the attacker's stats through armour and resistance
 * to the health that is lost or won. The tests build fighters with Unit, make an info object for a
 * hit or heal, change it by ratios, added parts or forced results, and read its value or apply it.
 * Until Apply is called no health changes, so a value can be read after every change.
 */
using static Cairnwake.Game.BattleAttribute.eTYPE;
using static Utils.eSTATUS;

namespace Cairnwake.Tests;

/// <summary>How much a hit does, and what may change that.</summary>
public sealed class HitTests : FightTest
{
    /// <summary>Somebody whom a stroke of 200 costs 105, or half as much again when it is critical.</summary>
    Fighter Armoured(params (eSTATUS, int)[] more)
    {
        Fighter target = Unit(Foes, [(eARMOR, 40), .. more]);
        Resist(target, eBUFF.eRESIST_FIRE, 25);
        return target;
    }

    Fighter Attacker(params (eSTATUS, int)[] more) => Unit(Heroes, [(eDAMAGE, 200), (ePIERCE, 10), .. more]);

    /// <summary>
    /// Points are percent. Negative ones let more damage through, which the limits below make use
    /// of.
    /// </summary>
    static void Resist(BattleObject who, eBUFF kind, float points) =>
        who.BuffMachine.PassiveBuffs.Add(null, new Buff(BuffBase.eTYPE.eNORMAL, (int)kind, kind, 1, points, 0));

    [Fact]
    public void A_hit_passes_armour_and_resistance_and_can_be_weakened_on_its_way()
    {
        // Armour 40 less pierce 10 keeps out 30 percent: 200 becomes 140, and a resistance of 25
        // leaves 105. A critical hit makes that 157.5, shown as 158. A ratio of -30 gives 110.25,
        // and one of -500 still leaves one point.
        Fighter target = Armoured();
        DamageInfo hit = new SkillDamageInfo(Attacker((eCRITICAL, 0)), target, eFIRE, 100);
        Assert.Equal(105, hit.GetValue());
        hit = new SkillDamageInfo(Attacker((eCRITICAL, 100)), target, eFIRE, 100);
        Assert.Equal((true, 158), (hit.IsCritical(), hit.GetValue()));
        hit.AddRatio(-30);
        Assert.Equal(110, hit.GetValue());
        hit.AddRatio(-500);
        Assert.Equal(1, hit.GetValue());
        hit.ClearRatio();
        // The added 200 takes the same way through armour and resistance. Two unrounded parts of
        // 157.5 would make 315, so 316 needs rounding before the sum.
        hit.AddDamageValue(200);
        Assert.Equal(158 + 158, hit.GetValue());
        hit.Apply();
        Assert.Equal(1000 - 316, target.Health);
    }

    [Theory]
    [InlineData(120, 10, 0, 0, 20)] // no armour keeps out more than nine tenths
    [InlineData(10, 50, 0, 0, 200)]
    [InlineData(0, 0, -30, 20, 300)]
    [InlineData(0, 0, 130, 0, 1)]
    [InlineData(0, 0, -130, 0, 400)]
    public void What_protects_has_its_limits(int armour, int pierce, int resistance, int weakness, int dealt)
    {
        // Armour 120 less 10 stops at 90 percent and leaves 20. Pierce beyond the armour adds
        // nothing. Resistance -30 and weakness 20 are summed to half as much again, 300, and -130
        // would give 460 but stops at double.
        Fighter attacker = Unit(Heroes, (eDAMAGE, 200), (ePIERCE, pierce)), target = Unit(Foes, (eARMOR, armour));
        Resist(target, eBUFF.eRESIST_WIND, resistance);
        attacker.Status.AddWeakDamage = weakness;
        Assert.Equal(dealt, (int)MathF.Round(attacker.Status.CalDamage(target, eWIND, 200, false)));
    }

    /// <summary>
    /// 6.5 and 7.5 both go to their even neighbour, so plain rounding up would break the first row.
    /// 0.2 would round to nothing and is lifted to one point.
    /// </summary>
    [Theory]
    [InlineData(6.5f, 6)]
    [InlineData(7.5f, 8)]
    [InlineData(0.2f, 1)]
    public void Halves_go_to_the_even_number(float value, int shown) =>
        Assert.Equal(shown, new DamageInfo(null, Unit(), DamageInfo.eTYPE.eSETTING_DAMAGE, BattleAttribute.eTYPE.eNONE, value).GetValue());

    [Fact]
    public void Some_take_one_point_of_each_hit_or_none()
    {
        // These marks win over the size of the hit: nine times the damage, raised again by a
        // ratio, still takes one point or none.
        Fighter goblin = Unit(Foes), ghost = Unit(Foes), hero = Attacker();
        goblin.DamageValueOne = ghost.DamageValueZero = true;
        foreach (Fighter target in (Fighter[])[goblin, ghost])
        {
            DamageInfo hit = new SkillDamageInfo(hero, target, eFIRE, 900);
            hit.AddRatio(300);
            hit.Apply();
        }
        Assert.Equal((999, 1000), (goblin.Health, ghost.Health));
    }

    /// <summary>Out of a hundred. Chances are rolled, so these are wide enough for any seed.</summary>
    [Theory]
    [InlineData(10, 40, 0, 75, 0)]
    [InlineData(130, 20, 0, 0, 0)]
    [InlineData(130, 0, 40, 0, 10)]
    [InlineData(100, 0, 120, 0, 75)]
    [InlineData(100, 0, 60, 0, 60)]
    public void Chances_to_miss_and_to_block(int accuracy, int dodge, int block, int missed, int blocked)
    {
        // Accuracy 10 against dodge 40 would miss more often than 75 in a hundred, which is the
        // limit. Accuracy above 100 works against a block: 130 takes 30 off a block of 40 and
        // leaves 10. A block of 120 stops at 75.
        Fighter attacker = Attacker((eACCURACY, accuracy)), target = Unit(Foes, (eDODGE, dodge), (eBLOCK, block));
        // Of 2000 hits, a twentieth of the count is the percentage. Chance strays by about one
        // point there, so five are room enough. The answers are read several times and must stay
        // the same for a hit once it is made.
        List<MoveDamageInfo> hits = [.. Enumerable.Range(0, 2000).Select(_ => new MoveDamageInfo(attacker, target, 100, false, false))];
        Assert.InRange(hits.Count(hit => hit.IsMiss()) / 20f, missed - 5, missed + 5);
        Assert.InRange(hits.Count(hit => hit.IsBlock()) / 20f, blocked - 5, blocked + 5);
        Assert.All(hits, hit => Assert.Equal(!hit.IsMiss() && !hit.IsBlock(), hit.IsDamage()));
        Assert.DoesNotContain(hits, hit => new DoubleMoveDamageInfo(attacker, target, 100).IsBlock());
    }

    [Fact]
    public void What_breaks_a_guard_wins_over_what_forces_it()
    {
        MoveDamageInfo hit = new(Attacker(), Unit(Foes), 100, false, false);
        hit.SetFixedDodge(true);
        hit.SetFixedBlock(true);
        Assert.False(hit.IsDamage());
        hit.SetBreakDodge(true);
        hit.SetBreakBlock(true);
        Assert.True(hit.IsDamage());
        hit.SetType(DamageInfo.eTYPE.eINVALID);
        hit.SetBreakBlock(true);
        Assert.False(hit.IsDamage()); // there is nothing left that could pass the guard
    }

    [Fact]
    public void A_stat_can_change_for_one_hit_alone()
    {
        Fighter attacker = Attacker(), target = Unit(Foes, (eARMOR, 40));
        SkillDamageInfo hit = new(attacker, target, eFIRE, 100);
        Assert.Equal((140, false), (hit.GetValue(), hit.IsCritical()));
        // Armour rises to 70, less 10 pierced, so 80 of 200 get through, and the critical buff
        // makes that 120. The last assertion shows that neither fighter's own stats were touched.
        hit.AddTargetBuff(eBUFF.eARMOR, 30, 0);
        Assert.Equal(80, hit.GetValue());
        hit.AddOwnerBuff(eBUFF.eCRITICAL, 100, 0);
        Assert.Equal((120, true), (hit.GetValue(), hit.IsCritical()));
        Assert.Equal((40, 0), (target.Status.Armor, attacker.Status.Critical));
    }

    [Fact]
    public void A_hit_without_a_caster_is_none()
    {
        Fighter target = Unit(Foes);
        DamageInfo hit = new SkillDamageInfo(null, target, eFIRE, 100);
        hit.Apply();
        Assert.Equal((DamageInfo.eTYPE.eNONE, true, 1000), (hit.Type, hit.IsMiss(), target.Health));
    }

    [Theory]
    [InlineData(30, 140, 60)]
    [InlineData(100, 1, 200)]
    public void A_part_of_a_hit_goes_back_once(int percent, int taken, int returned)
    {
        // The target has no armour, so the hit is worth 200. At 30 percent, 60 go back and 140
        // stay. At 100 percent all 200 go back, yet one point still lands.
        Fighter attacker = Attacker(), target = Unit(Foes);
        int asked = 0;
        Listen(target, eSITUATION.eDAMAGED_BEFORE, args =>
        {
            asked++;
            if (args.DamageInfo!.Owner != null)
                new ReflectInfo(args.DamageInfo, percent).Apply();
        });
        new SkillDamageInfo(attacker, target, eFIRE, 100).Apply();
        Assert.Equal((1000 - taken, 1000 - returned), (target.Health, attacker.Health));
        Assert.Equal(2, asked); // of the hit, and of the reflection, which cannot be reflected
    }

    [Fact]
    public void More_damage_follows_a_hit_that_lands()
    {
        // The hit that lands does 40. Half of it follows without an element, 20, and half again as
        // water, which the resistance cuts to 10. The missed one brings none of its additions.
        Fighter attacker = Unit(Heroes, (eDAMAGE, 40)), target = Unit(Foes);
        Resist(target, eBUFF.eRESIST_WATER, 50);
        foreach (bool missed in (bool[])[true, false])
        {
            DamageInfo hit = new SkillDamageInfo(attacker, target, eFIRE, 100);
            hit.AddAddedDamageInfo(BattleAttribute.eTYPE.eNONE, 50);
            hit.AddAddedDamageInfo(eWATER, 50);
            hit.SetFixedDodge(missed);
            hit.Apply();
        }
        Assert.Equal(1000 - 40 - 20 - 10, target.Health);
    }

    [Fact]
    public void A_counter_starts_from_a_rounded_part()
    {
        // Half of 101 is 50.5, which goes to the even 50.
        CounterAttackDamageInfo counter = new(Unit(Heroes, (eDAMAGE, 101)), Unit(Foes), 50);
        Assert.Equal((50, true), (counter.GetValue(), counter.IsDamage()));
    }

    [Fact]
    public void A_heal_gives_what_is_missing_and_more_follows_it()
    {
        Fighter hurt = Unit();
        // Twelve points are missing, and after Apply the heal tells those twelve, not its 30.
        // Doubling it by a ratio changes nothing, since the limit comes after the ratio.
        hurt.Status.CurrentHP = 988;
        RestoreInfo heal = new(hurt, hurt, 30);
        heal.Apply();
        Assert.Equal((1000, 12), (hurt.Health, heal.GetValue()));
        hurt.Status.CurrentHP = 988;
        heal = new(hurt, hurt, 30);
        heal.AddRatio(100);
        heal.Apply();
        Assert.Equal((1000, 12), (hurt.Health, heal.GetValue()));

        hurt.Status.CurrentHP = 500;
        // Given as a float, 4 is a percentage of the full 1000 and heals 40. The added 50 percent
        // of that brings 20 more.
        heal = new(hurt, hurt, 4f);
        heal.AddAddedRestoreInfo(50);
        heal.Apply();
        Assert.Equal(560, hurt.Health);

        // An undead takes nothing from a heal.
        hurt.StatusEffectMachine.ForcedSettingStatusEffect(eSTATUS_EFFECT.eUNDEAD, 3, 0);
        new RestoreInfo(hurt, hurt, 30).Apply();
        Assert.Equal(560, hurt.Health);
    }

    /// <summary>Automatic battles make thousands of hits, and most of them change nobody's stats.</summary>
    [Fact]
    public void A_hit_that_changes_no_stats_works_none_out()
    {
        Fighter attacker = Attacker(), target = Unit(Foes);
        // 300 is written straight into the stats, while Attacker's own damage is 200. Had making
        // or reading the hit refreshed them, the value would be 400 and the stat 200 again.
        attacker.Status.Damage = 300; // the next refresh would forget it
        SkillDamageInfo hit = new(attacker, target, eFIRE, 100);
        hit.AddRatio(100);
        Assert.Equal((600, 300), (hit.GetValue(), attacker.Status.Damage));
    }
}
