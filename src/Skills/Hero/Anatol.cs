/*
 * Lets the skills with a night look choose it in Init and pool it in Preload, so Init has to run
 * first. Casting plays through CastingDirecting, and the blows fall in UseSkillBase_C, a routine
 * that waits between its steps. The mark and the silence have no such routine: they answer to
 * Update, AboutToHit and Hits. Value1 to Value3 mean something else in each skill, so read them
 * where they are used.
 */
using static Cairnwake.Game.ParticleEffect;
using static Utils.eSITUATION;

namespace BattleSkill;

// Anatol takes his toll from everybody who passes. On the night line he deals cards instead of tickets.

/// <summary>Throws tickets at anybody, as many as there are foes. Who gets two in a row gets the second where it hurts.</summary>
public class Skill_21401 : BattleSkillBase
{
    ParticleEffect? m_CardShotEffect;
    string strActiveEffectName = "";
    bool atNight;

    public override void Init()
    {
        atNight = Wears(NightLine.Skin);
        strActiveEffectName = atNight ? "eff_PC_ziban_skin_01_active03_t1" : "eff_cardshot";
        if (atNight)
            AnimationType = Skill.eANIMATION.eSKILL_MAGIC;
    }

    public override void Preload()
    {
        base.Preload();
        Pool(atNight ? NightLine.Casting : "eff_cardshot_hit", atNight ? 1 : 5);
        Pool(strActiveEffectName);
    }

    public override Routine? CastingDirecting(List<BattleTile> skillArea)
    {
        if (atNight)
            return Meanwhile(NightLine.Shuffles(Owner));
        // Kept because UseSkillBase_C takes its tempo from this effect. At night nothing is stored
        // here, and the effect starts only with the shots.
        m_CardShotEffect = Show(strActiveEffectName, Owner);
        return base.CastingDirecting(skillArea);
    }

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        List<BattleObject> foes = Foes(skillArea);
        // Counted once, before anybody falls, so the number of shots stays while the targets
        // dwindle: if the first of three shots kills, the other two fly at the two foes left.
        int hits = foes.Count;
        if (hits > 0 && atNight)
            m_CardShotEffect = Show(strActiveEffectName, "BattleCharacterSound/se_ziban_skin_01_skill_03", Vector3.Zero);
        // Spreads the shots over 60 percent of the effect, or over one second without an effect: 2
        // seconds and three foes give 2 * 0.6 / 3 = 0.4 seconds a shot.
        float pause = (m_CardShotEffect == null ? 1 : m_CardShotEffect.GetDuration() * 0.6f) / Math.Max(1, hits);
        BattleObject? before = null;
        for (int number = 0; number < hits && foes.Count > 0; number++)
        {
            BattleObject foe = Shuffled(foes)[0];
            if (!atNight)
                Show("eff_cardshot_hit", foe);
            Strike(foe, Value1, hit =>
            {
                // The first shot has no penalty, and each further one is a step worse: with Value2
                // at 4, accuracy changes by 0, -5 and -10.
                if (number > 0)
                    hit.AddOwnerBuff(eBUFF.eACCURACY, -(Value2 + 1) * number, 0);
                if (foe == before)
                    hit.SetFixedCritical(true);
            });
            // Set only after the strike; any earlier, and each shot would count as the second in a
            // row.
            before = foe;
            // Drops whoever has no health left, even while IsAlive still says yes, so that no
            // later shot is spent on him.
            foes.RemoveAll(one => !one.IsAlive() || one.Status.CurrentHP < 1);
            yield return Wait.Game(pause);
        }
        yield return Wait.Game(0.3f);
    }
}

/// <summary>Shots that follow each other so fast that nobody gets a step further.</summary>
[Effects("eff_move_down")]
public class Skill_21402 : BattleSkillBase
{
    string strActiveEffectName = "";
    bool atNight;

    public override void Init()
    {
        atNight = Wears(NightLine.Skin);
        strActiveEffectName = atNight ? "eff_PC_ziban_skin_01_active02_t1" : "eff_chainshot";
    }

    public override void Preload()
    {
        base.Preload();
        Pool(strActiveEffectName);
        if (atNight)
            Pool(NightLine.Casting);
    }

    public override Routine? CastingDirecting(List<BattleTile> skillArea) => atNight ? Meanwhile(NightLine.Shuffles(Owner)) : base.CastingDirecting(skillArea);

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        List<BattleObject> foes = Foes(skillArea);
        if (atNight)
            Show(strActiveEffectName, "BattleCharacterSound/se_ziban_skin_01_skill_02", skillArea);
        else
        {
            PlayBattleES("se_chainshot");
            foreach (BattleObject foe in foes)
                Show(strActiveEffectName, foe);
        }
        yield return Wait.Game(atNight ? 0.6f : 0.3f);
        foreach (BattleObject foe in foes)
        {
            // Only a foe for whom Strike answers true, and who survives it, loses AP. The others
            // are passed over.
            if (!Strike(foe, Value1) || !foe.IsAlive())
                continue;
            Lower(foe, shownAfter: 0.5f, Points(eBUFF.eAP, Value2));
            ShowLater("eff_move_down", "", foe, 0.5f);
        }
    }
}

/// <summary>How he shuffles in his other coat.</summary>
static class NightLine
{
    public const string Skin = "ziban_skin_01", Casting = "eff_PC_ziban_skin_01_casting01_c1";

    public static Steps Shuffles(BattleObject owner)
    {
        SkillLooks.Show(Casting, "BattleCharacterSound/se_ziban_skin_01_casting_01", owner.CurrentTile);
        yield return Wait.Game(0.3f);
    }
}

/// <summary>Loads what hurts everybody alike.</summary>
[Effects("eff_allroundattr")]
public class Skill_21403 : BattleSkillBase
{
    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        Show("eff_allroundattr", "se_attribute_change", Owner);
        SkillBuff loaded = CreateSkillBuff(false);
        loaded.AddBuff(CreateCondtionBuff(eBUFF.eDAMAGE, 0, Value1));
        loaded.SetMoveAttackAttr(GetAttackAttr());
        Bless(Owner, loaded);
        yield break;
    }
}

/// <summary>Marks whoever ends a turn near him; his hits find the mark.</summary>
[Effects("eff_huntingmark_activate")]
public class Skill_21404 : BattleSkillBase
{
    public override bool Update(eSITUATION situation, BattleObject? target, SituationArgs? hash)
    {
        if (situation != eEND_TURN || target == null)
            return base.Update(situation, target, hash);
        // Both have to be standing, and the target must be a foe on the tiles around the owner
        // just as his turn ends; merely walking past leaves no mark.
        if (!Stands(Owner) || !Stands(target) || !Foes(Around()).Contains(target))
            return false;
        // A mark that is already there gets its full Duration back instead of a second one beside
        // it: with Duration at 2, a mark with 1 turn left returns to 2.
        if (target.BuffMachine.Debuffs.GetSkillBuff(this) is { } mark)
            mark.Turn = Duration;
        else
            Curse(target, CreateSkillBuff(false));
        ShowOn("eff_huntingmark_activate", target, eATTACHMENT_PART.eHEAD).Alive()?.DeactiveTimer(1);
        PlayBattleES("se_huntingmark");
        return false;

        static bool Stands(BattleObject who) => who.IsAlive() && who.Status.CurrentHP > 0;
    }

    protected override bool AboutToHit(BattleObject foe, DamageInfo hit)
    {
        // The mark counts only if this owner cast it. Without one the lookup gives null, which is
        // not the owner, and the hit stays as it is.
        if (foe.BuffMachine.Debuffs.GetSkillBuff(this)?.Caster == Owner)
            hit.AddRatio(Value1);
        return false;
    }
}

/// <summary>Shoots at anybody, as often as he has bullets.</summary>
[Effects("eff_randomshot", Count = 5)]
public class Skill_21405 : BattleSkillBase
{
    public override Routine? CastingDirecting(List<BattleTile> skillArea)
    {
        // The routine that the base returns is dropped, and Aims plays instead. It holds the
        // animation for 0.1 seconds a foe plus 0.3, so 0.8 seconds for five foes.
        base.CastingDirecting(skillArea);
        return Meanwhile(Aims());

        Steps Aims()
        {
            PlayBattleES("se_firegun");
            Owner.m_Skel.PauseAnimation();
            foreach (BattleObject foe in Foes(skillArea))
            {
                Show("eff_randomshot", foe);
                yield return Wait.Game(0.1f);
            }
            yield return Wait.Game(0.3f);
            Owner.m_Skel.ResumeAnimation();
        }
    }

    public override Steps UseSkillBase_C(List<BattleTile> skillArea)
    {
        // Asks for the foes anew before each shot and stops early once there are none. The same
        // foe may be drawn several times.
        for (int shot = Round(Value2); shot > 0 && Shuffled(Foes(skillArea)) is [var foe, ..]; shot--)
        {
            Strike(foe, Value1, hit =>
            {
                hit.AddOwnerBuff(eBUFF.eACCURACY, Value2, 0);
                hit.AddOwnerBuff(eBUFF.eCRITICAL, Value3, 0);
            });
            yield return Wait.Game(0.2f);
        }
    }
}

/// <summary>Whom his skills hit may have nothing more to say.</summary>
public class Skill_21406 : BattleSkillBase
{
    protected override bool Hits(BattleObject foe, DamageInfo hit)
    {
        // Only skill damage gets the roll of Value1 percent; any other blow fails the tests before
        // it and silences nobody.
        if (hit is SkillDamageInfo && hit.IsSkillDamage() && UtilFunc.InPercent(Value1))
            Afflict(foe, eSTATUS_EFFECT.eSILENCE, 100, Duration);
        return false;
    }
}
