/*
 * Puts effects on single fighters and reads from their StatusEffectMachine, stats and health what
 * came of it. Afflict is the way in: it tries to add the effect and hands back the target's
 * machine, which may hold nothing if the effect was refused. From there a test passes turns by
 * hand with ApplyStatusEffect and NextTurn, or ends the effect with one of the recovery calls. No
 * battle runs by itself here, so time goes on only as far as a test moves it.
 */
using static Utils.eSITUATION;
using static Utils.eSTATUS;
using static Utils.eSTATUS_EFFECT;

namespace Cairnwake.Tests;

/// <summary>Poison, sleep and the like: who suffers them, for how long, and what they do. Numbers are those of the game's own table.</summary>
public sealed class StatusEffectTests : FightTest
{
    /// <summary>
    /// At the default of 100 per cent an effect takes hold unless the target is immune, resists or
    /// has a listener that refuses, so tests without a chance of their own need no luck.
    /// </summary>
    static StatusEffectMachine Afflict(BattleObject target, eSTATUS_EFFECT type, BattleObject? caster = null, int percent = 100)
    {
        target.AddStatusEffect(caster, type, percent);
        return target.StatusEffectMachine;
    }

    [Fact]
    public void A_new_one_takes_the_place_of_the_old_only_when_it_takes_hold()
    {
        Fighter hero = Unit();
        List<eSITUATION> told = [];
        StatusEffectMachine effects = Afflict(hero, ePOISON);
        // The listener joins after the poison, so the list holds only what the two attempts at
        // sleep tell.
        PlayManager.Instance.AddBattleEffect(hero, new Listener((situation, _, _) => told.Add(situation)));
        Afflict(hero, eSLEEP, percent: 0);
        Assert.True(effects.HasStatusEffect(ePOISON));
        Afflict(hero, eSLEEP);
        Assert.True(effects.HasStatusEffect(eSLEEP));
        // The first entry is the failed attempt, which gets no further than eADD_SE_ACTIVATE. The
        // other five are the second attempt: the poison is removed between eADD_SE_BEFORE and
        // eADD_SE_AFTER.
        Assert.Equal([eADD_SE_ACTIVATE, eADD_SE_ACTIVATE, eADD_SE_BEFORE, eREMOVE_SE_BEFORE, eREMOVE_SE_AFTER, eADD_SE_AFTER], told);
        effects.RecoveryStatusEffects(true);
        Assert.False(effects.HasStatusEffect());
    }

    [Fact]
    public void Some_are_immune_and_listeners_may_refuse()
    {
        Fighter boss = Unit(Foes), sly = Unit();
        boss.Boss = true;
        Assert.False(Afflict(boss, eSLEEP).HasStatusEffect());
        // A boss isn't proof against everything: sleep is turned away, but a burn stays.
        Assert.True(Afflict(boss, eBURN).HasStatusEffect());
        // A listener refuses by setting the type to eNONE in the before step, while the effect
        // isn't yet in place.
        Listen(sly, eADD_SE_BEFORE, args => args.StatusEffect!.SetType(eSTATUS_EFFECT.eNONE));
        Assert.False(Afflict(sly, eSLEEP).HasStatusEffect());
    }

    /// <summary>
    /// Both rows lie at the ends, where luck has no say: -45 + 150 is above 100 and always takes
    /// hold, while a resistance of 100 leaves nothing of 100 + 0.
    /// </summary>
    [Theory]
    [InlineData(-45, 150, 0, true)] // 105 in a hundred
    [InlineData(100, 0, 100, false)]
    public void The_chance_depends_on_both(int percent, int chance, int resistance, bool takesHold)
    {
        Fighter caster = Unit(Foes), hero = Unit();
        caster.Status.StatusEffectChance = chance;
        hero.Status.StatusEffectResPer = resistance;
        Assert.Equal(takesHold, Afflict(hero, eSLEEP, caster, percent).HasStatusEffect());
    }

    /// <summary>A tenth of 155 is 15.5, and the even number is 16.</summary>
    [Fact]
    public void Poison_eats_away_for_its_turns_whoever_dies()
    {
        Fighter caster = Unit(Foes, (eDAMAGE, 155)), hero = Unit();
        StatusEffectMachine effects = Afflict(hero, ePOISON, caster);
        // The caster is gone before the first bite, so the damage must not depend on it still
        // being there.
        caster.Object.Destroy();
        int turns = 0;
        // ApplyStatusEffect returns false once nothing is left to apply, which ends the loop.
        // Three rounds of 16 take 48 of 1000 health and leave 952.
        for (; effects.ApplyStatusEffect(); turns++)
            effects.NextTurn(true);
        Assert.Equal((3, 1000 - 3 * 16), (turns, hero.Health));
    }

    [Fact]
    public void A_curse_kills_after_its_last_turn()
    {
        StatusEffectMachine effects = Afflict(Unit(), eCURSE);
        int turns = 0;
        // WillDie turns true after the fifth NextTurn, and the curse must still be on the victim
        // at that moment.
        for (; !effects.WillDie(); turns++)
            effects.NextTurn(true);
        Assert.Equal((5, true), (turns, effects.HasStatusEffect(eCURSE)));
    }

    /// <summary>
    /// Losing the turn and losing control are separate. Sleep and stun end the turn but leave
    /// IsControllable true; confusion, fear and provocation take control but neither the turn nor
    /// the movement. The water bomb only stops walking, and poison does none of these.
    /// </summary>
    [Theory]
    [InlineData(eSLEEP, true, true, true)]
    [InlineData(eSTUN, true, true, true)]
    [InlineData(eCONFUSE, false, false, true)]
    [InlineData(eFEAR, false, false, true)]
    [InlineData(ePROVOKE, false, false, true)]
    [InlineData(eWATER_BOMB, false, true, false)]
    [InlineData(ePOISON, false, true, true)]
    public void What_the_afflicted_can_still_do(eSTATUS_EFFECT type, bool losesTurn, bool obeys, bool walks)
    {
        StatusEffectMachine effects = Afflict(Unit(), type);
        Assert.Equal((losesTurn, obeys, walks), (effects.IsEnd(), effects.IsControllable(), effects.IsMovable()));
    }

    /// <summary>
    /// The unharmed values are 100, 50, 30, 50 and 10 points, as the last assertion shows.
    /// Influenza takes 15 per cent off the first four, so dodge goes from 50 to 42.5 and block from
    /// 30 to 25.5, and it costs 2 points. Frostbite touches the points alone, 10 to 6.
    /// </summary>
    [Theory]
    [InlineData(eDARKNESS, 60, 30, 10, 50, 10)]
    [InlineData(ePARALYSIS, 100, 20, 30, 35, 10)]
    [InlineData(eINFLUENZA, 85, 42.5f, 25.5f, 42.5f, 8)]
    [InlineData(eFROSTBITE, 100, 50, 30, 50, 6)]
    public void Stats_are_lower_while_it_lasts(eSTATUS_EFFECT type, float accuracy, float dodge, float block, float speed, int points)
    {
        Fighter hero = Unit(Heroes, (eDODGE, 50), (eBLOCK, 30), (eSPEED, 50));
        Afflict(hero, type);
        BattleStatus status = hero.Status;
        // Block is rounded to two places so that a tiny float error doesn't fail the comparison.
        Assert.Equal([accuracy, dodge, block, speed, points], [status.Accuracy, status.Dodge, MathF.Round(status.Block, 2), status.Speed, status.AP]);
        hero.StatusEffectMachine.RecoveryStatusEffects(false);
        Assert.Equal((100, 50, 30, 50, 10), (status.Accuracy, status.Dodge, status.Block, status.Speed, status.AP));
    }

    /// <summary>The sleeper is hit critically, and wakes; by damage that is told not to wake it, it does not.</summary>
    [Fact]
    public void Sleep_ends_with_a_hit()
    {
        Fighter hero = Unit(Heroes, (eDAMAGE, 100)), foe = Unit(Foes);
        Afflict(foe, eSLEEP);
        // The hit that doesn't wake comes first, so the second one meets a sleeper as well. Both
        // are therefore critical: 100 becomes 150 each time, and 1000 - 300 leaves 700.
        foreach (bool wakes in (bool[])[false, true])
        {
            SkillDamageInfo hit = new(hero, foe, BattleAttribute.eTYPE.eFIRE, 100) { WakeSleep = wakes };
            hit.Apply();
            Assert.Equal(!wakes, foe.StatusEffectMachine.HasStatusEffect());
        }
        Assert.Equal(700, foe.Health);
    }

    /// <summary>The sign comes once most of the burst is over, and goes with the effect.</summary>
    [Fact]
    public void Its_sign_hangs_on_the_afflicted()
    {
        Fighter hero = Unit();
        Afflict(hero, ePOISON);
        Frames(2);
        Assert.Null(Sign());
        // One long frame of 0.9 seconds carries the burst far enough for the sign to appear.
        Frames(1, 0.9f);
        Assert.Equal("eff_poison", Sign()!.EffectName);
        // No frame passes before the next check, so the sign has to go within this very call.
        hero.StatusEffectMachine.ReleaseStatusEffect();
        Assert.Null(Sign());

        ParticleEffect? Sign() => hero.Marks.GetAttachedEffect(BattleObject.ePARTICLE_ATTACHMENT_TYPE.eSTATUS_EFFECT);
    }
}
