/*
 * Decides how an object on the battlefield reacts when a hit reaches it. Damaged is the way in: it
 * works out who struck and whether by walking, then picks a handler by the object's type. The
 * handlers keep no state here but change the object itself, above all its health and StatueToggle,
 * and may also change the hit or whoever dealt it. Those that play out an ending go through End,
 * which locks the object, frees its tile and returns it once the picture has been seen. SnapShut
 * can also be called directly, without a hit.
 */
using static Utils.eBATTLE_OBJECT_TYPE;
using static Utils.GlobalVariable;

namespace Cairnwake.Game;

/// <summary>
/// What a thing does when it is struck, stepped on or picked up. Who walks into something touches it with a hit of 1. Until
/// whatever ends with its removal has been seen, nobody else acts.
/// </summary>
sealed class ObstacleReactions(BattleObstacle me)
{
    /// <summary>
    /// HealthOfBlessing counts twice: as the percentage of the statue's maximum health buff and as
    /// the share that Bless heals with it. Changing it moves both.
    /// </summary>
    const int Weaker = -25, HealthOfBlessing = 15, StunnedFor = 2;

    /// <summary>What a statue may give, for two turns.</summary>
    static readonly (eBUFF Stat, int Points, int Percent)[] STATUE_BUFF_TYPES =
    [
        (eBUFF.eMAX_HP, 0, HealthOfBlessing), (eBUFF.eDAMAGE, 0, 15), (eBUFF.eARMOR, 10, 0), (eBUFF.eACCURACY, 15, 0), (eBUFF.eCRITICAL, 10, 0),
        (eBUFF.eCRITICAL_DAMAGE, 30, 0), (eBUFF.eDODGE, 10, 0), (eBUFF.ePIERCE, 10, 0), (eBUFF.eBLOCK, 10, 0), (eBUFF.eAP, 3, 0),
    ];

    static PlayManager Battle => PlayManager.Instance;

    /// <summary>False for what can't be touched at all.</summary>
    public bool Damaged(DamageInfo hit)
    {
        // Null when the owner is no longer alive. Then byFoe and byHeroes are both false, so the
        // cases that ask for either do nothing, while jars, walls and traps still react.
        BattleObject? by = hit.Owner.Alive();
        // Foe is meant from the object's side: its group differs from the striker's. A
        // MoveDamageInfo is the touch of somebody who walks or slides onto the tile, as Push
        // applies it.
        bool byFoe = by != null && by.Group != me.Group, byHeroes = by != null && by.IsPlayerside(true, true), walked = hit is MoveDamageInfo;
        switch (me.ObjectType)
        {
            case eBATTLE_OBJECT_BOX:
                // Only a walker is handed on, so breaking a jar with a skill costs the striker
                // nothing.
                HitJar(hit, walked ? by : null);
                return true;
            case eBATTLE_OBJECT_TRAP:
                me.DamagedTrap(by);
                return true;
            case eBATTLE_OBJECT_COLLECT_ITEM or eBATTLE_OBJECT_TREASURE or eBATTLE_OBJECT_GOLD or eBATTLE_OBJECT_POTION:
                PickUp(hit, byHeroes);
                return true;
            case eBATTLE_OBJECT_INVESTIGATE:
                if (byHeroes)
                    me.ReturnObject();
                return true;
            case eBATTLE_OBJECT_STATUE:
                // Bless clears StatueToggle, so a second touch gives nothing while it stays false.
                // The answer is still true, as it tells that the thing can be touched, not that
                // something happened.
                if (byHeroes && me.StatueToggle)
                    Bless(by!);
                return true;
            case eBATTLE_OBJECT_SUMMONING_PORTAL:
                if (byFoe)
                    HitPortal(hit);
                return true;
            case eBATTLE_WEEKDUNGEON_GUST:
                if (byHeroes)
                    Stun(hit, by!);
                return true;
            case eBATTLE_WEEKDUNGEON_STATUE:
                // Without the health check, a spent idol would go on taking damage, since nothing
                // here removes it.
                if (byFoe && me.Status.CurrentHP > 0)
                    HitIdol(hit, by!);
                return true;
            case eBATTLE_OBJECT_BREAKED_WALL:
                HitWall();
                return true;
            case eBATTLE_OBJECT_MOVE_TRAP:
                if (walked && byFoe)
                    SnapShut(hit);
                return true;
            case eBATTLE_OBJECT_TEMPEST_GUST or eBATTLE_OBJECT_TEMPEST_GUST2:
                if (walked)
                    hit.SetFixedBlock(true);
                return true;
            case eBATTLE_OBJECT_FLAME_SPHERE:
                // Both are needed: a sphere in the heroes' own group isn't broken when they walk
                // into it.
                if (walked && byFoe && byHeroes)
                    Shatter(hit);
                return true;
            default:
                // A wall counts as touched though nothing happens to it. Types not listed above
                // give false.
                return me.ObjectType == eBATTLE_OBJECT_WALL;
        }
    }

    // ---- what bears some blows

    /// <summary>Takes one off, and tells of it before and afterwards.</summary>
    void Wear(DamageInfo hit, eSITUATION before, eSITUATION after, int by = 1)
    {
        // Both situations get the same args, so whoever listens sees the same hit before and after
        // the loss. The hit's own value isn't used here: a jar with 3 health takes three blows,
        // however strong they are. Only the idol passes another amount.
        SituationArgs args = new() { DamageInfo = hit };
        Battle.UpdateSituation(before, me, args);
        me.Status.Damaged(by);
        Battle.UpdateSituation(after, me, args);
        Wounds.PlayDamagedEffect(hit);
    }

    /// <summary>Who runs into a jar strikes weaker until his turn ends.</summary>
    void HitJar(DamageInfo hit, BattleObject? walker)
    {
        if (walker != null)
        {
            // Given before the jar loses health and whatever becomes of it, so the step that
            // breaks it weakens the walker too.
            Buffs slowed = new(BuffBase.eTYPE.eBOX, 0, 1);
            slowed.AddBuff(eBUFF.eDAMAGE, 0, Weaker);
            walker.BuffMachine.DisposableBuffs.Add(me, slowed);
        }
        Wear(hit, eSITUATION.eDAMAGED_OBSTACLE_BEFORE, eSITUATION.eDAMAGED_OBSTACLE_AFTER);
        if (me.Status.CurrentHP < 1)
        {
            SkillLooks.PlayBattleES("se_jar_break");
            EndWith(STR_ANI_DEAD1);
            return;
        }
        // The bar has to exist before it can flash, so it is made at the first blow that finds
        // none.
        if (me.UI_SimpleCharInfo is null)
            me.ShowBar(false);
        me.Marks.FlashBar();
        me.SetAnimation(STR_ANI_DAMAGE1, false);
    }

    void HitWall()
    {
        me.Status.Damaged(1);
        // The clip's number is the health lost so far. With 3 at most, the first blow plays
        // damage1, the second damage2 and the third the death clip, so a wall with more health
        // needs more clips.
        if (me.Status.CurrentHP > 0)
            me.SetAnimation($"damage{me.Status.MaxHP - me.Status.CurrentHP}", false);
        else
            EndWith(STR_ANI_DEAD1);
    }

    void HitPortal(DamageInfo hit)
    {
        Wear(hit, eSITUATION.eDAMAGED_BEFORE, eSITUATION.eDAMAGED_AFTER);
        me.Marks.FlashBar();
        if (me.Status.CurrentHP > 0)
        {
            me.SetAnimation(STR_ANI_DAMAGE1, false);
            return;
        }
        me.SetAnimation(STR_ANI_DEAD2, false);
        SkillLooks.PlayBattleES("se_summons_gate_boom");
        ParticleEffect? boom = SkillLooks.ActivateEffect("eff_summons_gate_boom", me, ParticleEffect.eATTACHMENT_PART.eROOT, true, false);
        BattleCamera.Shake(5, 0.15f);
        // The explosion sets the time here, not the portal's own clip. Without an effect the wait
        // is 0.
        End(Wait.Game(boom == null ? 0 : boom.GetDuration()));
    }

    /// <summary>An idol that has no health left stands on.</summary>
    void HitIdol(DamageInfo hit, BattleObject by)
    {
        // The idol loses the full value of the hit, where other things lose one.
        Wear(hit, eSITUATION.eDAMAGED_BEFORE, eSITUATION.eDAMAGED_AFTER, hit.GetValue());
        hit.Display();
        Battle.SearchedAllTarget(by);
    }

    /// <summary>A sphere of fire.</summary>
    void Shatter(DamageInfo hit)
    {
        me.BreakSphere();
        Wear(hit, eSITUATION.eDAMAGED_OBSTACLE_BEFORE, eSITUATION.eDAMAGED_OBSTACLE_AFTER);
        SkillLooks.ActivateEffect("eff_fissure_volcano_charge_core_break", me.Position);
        // Health isn't asked: one touch ends the sphere, whatever it has left. It stays 0.3 longer
        // after its clip.
        End(me.m_Skel, 0.3f);
    }

    // ---- what lies about

    /// <summary>For anybody else but the heroes and their friends it only vanishes.</summary>
    void PickUp(DamageInfo hit, bool byHeroes)
    {
        bool chest = me.ObjectType == eBATTLE_OBJECT_TREASURE;
        if (byHeroes)
        {
            if (chest)
                Battle.UpdateSituation(me.IsMimic ? eSITUATION.eRANDOM_BATTLE_OPEN_MIMIC : eSITUATION.eRANDOM_BATTLE_OPEN_TREASURE_CHEST, me, new SituationArgs { DamageInfo = hit });
            // A mimic leaves before Collect and EndWith, so it is neither gained nor removed here;
            // OpenMimic carries on with it.
            if (chest && me.IsMimic)
            {
                hit.SetFixedBlock(true);
                me.OpenMimic();
                return;
            }
            Collect(hit, chest);
        }
        SkillLooks.PlayBattleES("se_object_get");
        if (chest)
            SkillLooks.ActivateEffect("eff_itemget", me.Position);
        EndWith(chest ? STR_ANI_EXIT1 : STR_ANI_DEAD1);
    }

    void Collect(DamageInfo hit, bool chest)
    {
        if (Battle.IsBattleMode(BattleModeBase.eMODE.eSTAGE) && Battle.CurrentUserQuestInfo is { QuestInfo: { } quest } wanted && quest.m_nCharID == me.CharacterID)
        {
            wanted.ProceedCollectQuest(1);
            // Tells the player that the rest must wait when the quest still wants more but no
            // other living object of this kind is left. This one is left out of the search because
            // it is still being removed.
            if (wanted.IsProgressPossible() && !TurnManager.Instance.ObstacleList.Exists(other => other != me && other != null && other.IsAlive() && other.CharacterID == me.CharacterID))
                Battle.Hud.SetNotiText(TextManager.Instance.GetClientText("BATTLE_REST_LATER"));
        }
        // When the battle mode's Found answers true, a chest is done: no eGAINED_OBJECT is raised
        // for it. Gold shows its amount and, like other things, goes on below.
        if (Battle.CurrentBattleMode.Alive()?.Found(me) == true)
        {
            if (chest)
                return;
            if (me.ObjectType == eBATTLE_OBJECT_GOLD)
                Battle.Hud.ShowGain(me, me.AddObjVal);
        }
        Battle.UpdateSituation(eSITUATION.eGAINED_OBJECT, me, new SituationArgs { DamageInfo = hit });
        SkillLooks.ActivateEffect("eff_itemget", me.Position);
        me.EndGlow();
    }

    void Bless(BattleObject hero)
    {
        (eBUFF stat, int points, int percent) = STATUE_BUFF_TYPES[World.Current.Chance.Int(0, STATUE_BUFF_TYPES.Length - 1)];
        SkillLooks.ActivateEffect("eff_statue_buff", me, ParticleEffect.eATTACHMENT_PART.eROOT, true, false);
        SkillLooks.PlayBattleES("se_statue");
        hero.BuffMachine.Buffs.Add(me, new Buff(BuffBase.eTYPE.eSTATUE, 0, stat, 2, points, percent));
        me.StatueToggle = false;
        // The healing reads MaxHP after the buff has been added. At 15 percent, a reading of 200
        // restores 30.
        if (stat == eBUFF.eMAX_HP)
            new RestoreInfo(me, hero, BattleMath.Round(hero.Status.MaxHP * HealthOfBlessing * 0.01f)).Apply();
    }

    // ---- what holds whoever comes

    /// <summary>A whirlwind: whoever can be stunned gets no farther.</summary>
    void Stun(DamageInfo hit, BattleObject walker)
    {
        me.LockObject();
        me.DamagedTrap(walker);
        if (walker.IsAlive() && walker.Status.CurrentHP >= 1)
            walker.AddStatusEffect(me, eSTATUS_EFFECT.eSTUN, 100, StunnedFor, true, "", "");
        // DamagedTrap may have killed the walker, or the stun may not have taken hold. Then the
        // whirlwind goes at once and the hit isn't turned into one that stops the walk.
        if (!walker.IsAlive() || walker.Status.CurrentHP < 1 || !walker.StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.eSTUN))
        {
            me.ReturnObject();
            return;
        }
        hit.SetType(DamageInfo.eTYPE.eSTOP_MOVE);
        walker.BreakOffTurn();
        // Watches the walker's skeleton, not its own: the whirlwind stays until the walker's
        // animation is complete.
        End(walker.m_Skel);
    }

    /// <summary>Bites whoever has stepped in, if anybody has.</summary>
    public void SnapShut(DamageInfo? hit)
    {
        // Without a hit, or with an owner who is dead, there is no prey: the trap closes with its
        // effect and clip but bites nobody.
        hit?.SetType(DamageInfo.eTYPE.eSTOP_MOVE);
        me.LockObject();
        BattleObject? prey = hit?.Owner.Alive();
        if (prey != null)
            me.Position = me.Position with { Z = prey.Position.Z - 0.1f };
        SkillLooks.ActivateEffect("eff_summons_trap_bite", "se_summons_trap_bite", me.Position);
        if (prey != null)
            me.Bite?.ApplySkillDamage(me, prey);
        EndWith(STR_ANI_DEAD1);
    }

    // ---- the end of it

    /// <summary>
    /// It is seen for a while yet, but its tile is free: or it would depend on some hundredths of a second whether somebody who is
    /// thrown back can stay there.
    /// </summary>
    void Vanish()
    {
        // Stun and SnapShut have locked the object already when they get here, so LockObject must
        // bear being called twice.
        me.LockObject();
        me.Walk.LeaveTile(me.CurrentTile);
    }

    void EndWith(string clip)
    {
        // The clip must be set before End, which watches whatever is playing, and must not loop,
        // or its completion might never come.
        me.SetAnimation(clip, false);
        End(me.m_Skel);
    }

    void End(SkeletonObject seen, float longer = 0)
    {
        Vanish();
        me.Run(Steps());

        Steps Steps()
        {
            // A skeleton that is missing or switched off ends the wait as well; otherwise the
            // object might never be returned.
            while (seen != null && seen.Enable && !seen.IsCompleteAnimation())
                yield return Wait.Frame;
            if (longer > 0)
                yield return Wait.Game(longer);
            me.ReturnObject();
        }
    }

    void End(Wait wait)
    {
        // The tile is given up right away, before the routine starts to wait; only ReturnObject
        // comes after the wait.
        Vanish();
        me.Run(Steps());

        Steps Steps()
        {
            yield return wait;
            me.ReturnObject();
        }
    }
}
