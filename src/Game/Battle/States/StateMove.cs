/*
 * Drives a unit's walk as a routine: Init prepares an optional charge and starts Walk, which runs
 * one Step per tile and then settles what happens there through the field effect, Meet, EndsHere
 * and TellOf. Skills and collisions that are told of the walk may break it off while Walk is in
 * the middle of a tile, so Walk looks at isOver and m_bMoveBreak between its stages. A walk that
 * comes to its end hands over through GoOnWithTurn, or ends the turn if the battle is decided.
 * MoveEnd clears up, whether BreakOff or Release calls it.
 */
using static Utils.eBATTLE_OBJECT_TYPE;

namespace Cairnwake.Game;

/// <summary>
/// Walks the path, tile by tile, and meets whatever stands there: enemies are struck, allies are walked through, things give
/// way or don't. The whole way is paid for before the first step, and nothing of it comes back.
/// </summary>
public sealed class StateMove(BattleCharacter owner) : StateCharacterBase(eSTATE.eMOVE, owner)
{
    /// <summary>Seconds for a step. Without a swamp each one is a little faster than the one before.</summary>
    public const float MOVE_TIME = 0.12f;
    const float Faster = 0.007f, Fastest = 0.0711f, InSwamp = 2 * MOVE_TIME;

    /// <summary>
    /// Starting from 0.12, the first step takes 0.113 seconds, the second 0.106 and the seventh
    /// 0.071. That is below Fastest, so every later step stays at 0.071.
    /// </summary>
    internal static float NextStepTime(float before) => before > Fastest ? before - Faster : before;

    /// <summary>
    /// A step is a routine of its own on which the walk waits, so MoveEnd has to stop both.
    /// </summary>
    Routine? m_Iter, step;
    /// <summary>
    /// Once this is set the walk is finished and Walk leaves at its next check. m_bMoveBreak is
    /// milder: the walker halts on the tile he has reached, and Walk still closes in the ordinary
    /// way.
    /// </summary>
    bool isOver;
    ParticleEffect? moveParticle;
    bool m_bAttackable, m_bMoveBreak;
    float m_DamageRatio;
    string m_HitEffName = "", m_HitSEName = "";

    static PlayManager Battle => PlayManager.Instance;

    /// <summary>
    /// Null as soon as StrengthMode is off, even while a strength skill is still selected. It is
    /// looked up anew at each use.
    /// </summary>
    BattleSkillBase? Charge => m_Character.SelectedStrengthSkill is { StrengthMode: true } charge ? charge : null;

    protected override void Init()
    {
        Battle.Hud.StartCombo(m_Character);
        // Stands until MoveEnd sets it back to null.
        Battle.MoveObject = m_Character;
        (m_bAttackable, m_DamageRatio, m_HitEffName, m_HitSEName) = (true, 100, "", "");
        if (Charge is { } charge)
        {
            // The buff lasts for this walk only: it goes into DisposableBuffs, which MoveEnd
            // releases.
            SkillBuff buff = charge.CreateSkillBuff(false);
            charge.ApplyStrengthSkill(buff);
            m_Character.BuffMachine.DisposableBuffs.Add(m_Character, buff);
            (m_bAttackable, m_DamageRatio) = (charge.IsMoveAttackable(), charge.CalStrengthDamageRatio());
            (m_HitEffName, m_HitSEName) = (charge.GetStrengthHitEffectName(), charge.GetStrengthHitSoundEffectName());
            // Cooldown and skill use are charged here, before the first step, so a charge that is
            // blocked halfway has already been paid for.
            charge.SettingCooldownTime();
            m_Character.UsableSkillCount--;
        }
        BattleObject.SetActiveSelectMark(false, null);
        m_Character.ClearMovePathArrow();
        m_bMoveBreak = isOver = false;
        Routine walk = m_Character.Run(Walk());
        // Walk may already be over when Run returns, and may even have changed the state. A
        // finished routine is not kept, so that MoveEnd has nothing stale to stop.
        m_Iter = walk.IsOver ? null : walk;
    }

    Steps Walk()
    {
        // A copy, since MoveEnd clears the character's own path while this routine may still be on
        // its way out.
        List<BattleTile> path = [.. m_Character.MovePath];
        // Reckoned while he still stands on his first tile, because the cost depends on where the
        // path begins.
        int cost = m_Character.Walk.CostOf(m_Character.CurrentTile, path);
        m_Character.EnableSimpleInfo = false;
        if (Charge is { } charge)
        {
            ShowCharge(charge, path);
            yield return Wait.Game(1);
        }
        if (path.Count > 0)
        {
            SkillLooks.PlayBattleES("se_move", 0.2f);
            Battle.RemainAP -= cost;
            // Kept for later, as Step overwrites CurrentTile in its first frame. The first step,
            // the way back after a block and a death on the way all need it.
            BattleTile start = m_Character.CurrentTile!;
            m_Character.SetOff();
            if (Charge is null)
                BattleCamera.Follow(start, path);
            if (path.Count > 1)
            {
                m_Character.SetAnimation(GlobalVariable.STR_ANI_MOVE2, false);
                while (!m_Character.m_Skel.IsCompleteAnimation())
                    yield return Wait.Frame;
                if (path.Count > 2)
                    m_Character.SetAnimation(GlobalVariable.STR_ANI_MOVE3_1, true);
            }
            moveParticle = ObjectFactory.ActiveLoopParticleEffect("DungeonEffect", m_Character.Marks.StrMoveEffect, false, m_Character, ParticleEffect.eATTACHMENT_PART.eROOT, true, false);
            yield return Wait.FrameEnd;
            if (moveParticle != null)
                moveParticle.Play();
            Battle.UpdateSituation(eSITUATION.eSTART_MOVE, m_Character, null);
            // Whoever hears of the start may break the walk off. Leaving here skips Arrive and
            // GoOnWithTurn, which belong to a walk that was completed.
            if (isOver)
                yield break;

            float stepTime = MOVE_TIME;
            for (int i = 0; i < path.Count; i++)
            {
                // Looked at only before a step, so a step under way is finished first. With a
                // break on the second of four tiles, he stops there and the last two are not
                // entered.
                if (m_bMoveBreak)
                {
                    m_Character.SetAnimation(GlobalVariable.STR_ANI_MOVE4, false);
                    break;
                }
                bool last = i == path.Count - 1;
                BattleTile from = i == 0 ? start : path[i - 1], tile = path[i];
                // The tile he leaves decides, not the one he enters: stepping out of a swamp is
                // slow, stepping into it is not.
                bool swamp = from.GetMoveAPCost(m_Character) > 1;
                // A swamp also takes away the speed gained. The swamp step lasts 0.24 seconds, and
                // the next ordinary one begins again at 0.113.
                stepTime = swamp ? MOVE_TIME : NextStepTime(stepTime);
                m_Character.LookAt(tile.GetMidPos());
                step = m_Character.Run(Step(tile, swamp ? InSwamp : stepTime, tile.GetZValue() - (last ? 0.02f : 0.03f)));
                yield return step;

                bool field = tile.FieldEffect.ApplyPassedFieldEffect(m_Character);
                DamageInfo? met = Meet(tile);
                // The list holds the start and all tiles entered, the current one last. If he is
                // blocked on the second tile, it is start, first, second.
                if (EndsHere(met, [start, .. path.Take(i + 1)]))
                    yield break;
                if (met is not null && met.IsReflectableDamaged() && met.Owner.Alive()?.ObjectType is eBATTLE_OBJECT_CHARACTER or eBATTLE_OBJECT_BOX)
                {
                    yield return Wait.Game(0.4f);
                    // A blow leaves MOVE3_2 looping. Only paths of more than two tiles had the
                    // MOVE3_1 loop before, so only they return to it.
                    if (path.Count > 2 && m_Character.m_Skel.CurrentAniName == GlobalVariable.STR_ANI_MOVE3_2)
                        m_Character.SetAnimation(GlobalVariable.STR_ANI_MOVE3_1, true);
                }
                else if (field)
                {
                    yield return Wait.Game(0.3f);
                }
                if (last)
                    m_Character.SetAnimation(GlobalVariable.STR_ANI_MOVE4, false);
                // Comes after the collision, so a tile on which he was blocked or died is never
                // reported as passed.
                TellOf(tile);
                if (isOver || !m_Character.IsAlive())
                    yield break;
            }
        }
        m_Character.EndMove = true;
        // Lets the stopping animation play out. A looping one is not waited for; it plays when the
        // path was empty, for example.
        while (!m_Character.m_Skel.IsCompleteAnimation() && !m_Character.m_Skel.AnimationLoop)
            yield return Wait.Frame;
        m_Character.Arrive(m_Character.CurrentTile!);
        if (Battle.CheckEndBattle())
        {
            m_Character.AddAnimation(m_Character.DefaultIdleAniName, false);
            yield return Wait.Game(0.2f);
            // Dropped before the turn ends, or MoveEnd could stop the very routine that is running
            // here.
            m_Iter = null;
            m_Character.EndTurn(true);
            yield break;
        }
        GoOnWithTurn();
    }

    void GoOnWithTurn()
    {
        BattleCamera.ShowTurn(m_Character, 0.2f);
        if (m_Character.IsControllable() && m_Character.CurrentTile!.m_OtherObject.Alive()?.ObjectType != eBATTLE_WEEKDUNGEON_PORTAL)
            Battle.Hud.SettingBehaviorBar(m_Character, false);
        BattleObject.SetActiveSelectMark(true, m_Character);
        m_Iter = null;
        // The state machine may put another state in its place: idle if the turn is no longer his,
        // or waiting while a revival or a boss's death is still to be shown.
        m_Character.ChangeState(eSTATE.eTURN);
    }

    /// <summary>From now on the camera shows the whole way, and whom it leads through.</summary>
    void ShowCharge(BattleSkillBase charge, List<BattleTile> path)
    {
        charge.ReleaseStrengthEffect();
        charge.StartStrengthEffect();
        Battle.Hud.Darken();
        Battle.Hud.StartSkillTitleAni(charge.Info.Name);
        BattleCamera.ShowSkill(m_Character, [m_Character.CurrentTile!, .. path], DungeonCamera.SKILL_STRENGTH_ORTHO_SIZE, path.LastOrDefault());
    }

    /// <summary>From the first frame on the walker belongs to the tile to which he goes.</summary>
    Steps Step(BattleTile tile, float time, float zValue)
    {
        Vector3 from = m_Character.Position, to = m_Character.PlaceOn(tile);
        SineEase ease = new();
        ease.SetUp(new Vector2(from.X, from.Y), new Vector2(to.X, to.Y), time, eEASE_SETUP.eEASE_SETUP_LINEAR);
        // Eases before it waits, so a step shorter than one frame ends without a pause. X and Y
        // glide evenly while the height is set to zValue at once.
        for (bool done = false; !done;)
        {
            m_Character.CurrentTile = tile;
            done = ease.Ease(m_Character.World.Clock.Delta);
            m_Character.Position = new Vector3(ease.Value4.X, ease.Value4.Y, zValue);
            if (!done)
                yield return Wait.Frame;
        }
    }

    /// <summary>He has come through to another tile.</summary>
    void TellOf(BattleTile tile)
    {
        m_Character.LastSelectedTile = tile;
        m_Character.UpdateStatus();
        if (m_Character.IsPlayerside(false, false))
            Battle.TotalMoveCount++;
        Battle.UpdateSituation(eSITUATION.eMOVING, m_Character, new SituationArgs { Tile = tile });
        HistoryManager.Instance.AddHistory(m_Character, tile);
    }

    // ---- whom he meets

    /// <summary>First what lies on a tile, and if that lets him through, who stands there.</summary>
    DamageInfo? Meet(BattleTile tile)
    {
        // A thing that blocks hides whoever stands behind it. Otherwise the result of the one
        // standing there replaces that of the thing, even if it is null.
        DamageInfo? met = tile.m_OtherObject.Alive() is { } lying ? Collision(lying) : null;
        if (met?.IsBlock() == true || tile.m_BattleObject.Alive() is not { } standing)
            return met;
        standing.StatusEffectMachine.Damaged();
        met = Collision(standing);
        // Adds to a break that was already asked for and never takes it back; only Init does that.
        m_bMoveBreak |= met?.Type == DamageInfo.eTYPE.eSTOP_MOVE;
        return met;
    }

    /// <summary>What the walker has met may kill him, throw him off his way, or block him and push him back over the tiles that he has walked.</summary>
    bool EndsHere(DamageInfo? met, List<BattleTile> walked)
    {
        bool isBlocked = met?.IsBlock() == true;
        if (isBlocked)
            SkillLooks.PlayBattleES("se_block");
        if (!m_Character.IsAlive())
        {
            m_Character.CurrentTile = m_Character.LastSelectedTile = walked[0]; // where he may rise again
            if (isBlocked)
                SkillLooks.ActivateEffect("eff_block", met!.Target, ParticleEffect.eATTACHMENT_PART.eROOT, false, false);
            return true;
        }
        // If the collision itself has broken off the walk, he is not pushed as well.
        if (!isOver && isBlocked)
            m_Character.Push.PushedByBlock(met!.Target, walked);
        return isOver || isBlocked;
    }

    /// <summary>What the walker does to somebody or something; none when they don't touch.</summary>
    DamageInfo? Collision(BattleObject target)
    {
        // With fear he touches nothing at all: no blow, no thing set off, no infection passed on.
        if (m_Character.StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.eFEAR))
            return null;
        SpreadInfluenza(m_Character, target);
        DamageInfo? met = target.ObjectType == eBATTLE_OBJECT_CHARACTER ? MeetCharacter(target) : MeetThing(target);
        if (m_Character.SelectedStrengthSkill is { } charge && target != null)
            charge.PassedObject(target);
        return met;
    }

    /// <summary>
    /// Infects in one direction at most. An ill walker may infect the target, otherwise an ill
    /// target may infect the walker; if neither is ill, nothing happens.
    /// </summary>
    static void SpreadInfluenza(BattleObject walker, BattleObject target)
    {
        (BattleObject ill, BattleObject other) = walker.StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.eINFLUENZA) ? (walker, target) : (target, walker);
        if (ill.StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.eINFLUENZA))
            other.AddStatusEffect(ill, eSTATUS_EFFECT.eINFLUENZA, StatusEffectManager.Instance.GetProbability(eSTATUS_EFFECT.eINFLUENZA));
    }

    DamageInfo? MeetThing(BattleObject target)
    {
        bool own = target.Group == m_Character.Group;
        // Read before the touch is applied, since that may change the hit points.
        bool broken = target.Status.CurrentHP < 1;
        MoveDamageInfo touch = new(m_Character, target, 1);
        bool answers = target.ObjectType switch
        {
            eBATTLE_OBJECT_TRAP => m_Character.IsDamagedByTrap() || own,
            eBATTLE_OBJECT_STATUE => target.m_Skel.CurrentAniName != GlobalVariable.STR_ANI_IDLE2 && m_Character.IsPlayerside(true, true),
            eBATTLE_OBJECT_SUMMONING_PORTAL or eBATTLE_WEEKDUNGEON_GUST => !own,
            eBATTLE_WEEKDUNGEON_PORTAL => false,
            eBATTLE_WEEKDUNGEON_STATUE or eBATTLE_OBJECT_MOVE_TRAP => !own && !broken,
            _ => true,
        };
        bool strikes = answers && target.ObjectType is not (eBATTLE_OBJECT_TRAP or eBATTLE_OBJECT_COLLECT_ITEM or eBATTLE_OBJECT_TREASURE or eBATTLE_OBJECT_GOLD
            or eBATTLE_OBJECT_POTION or eBATTLE_OBJECT_STATUE or eBATTLE_WEEKDUNGEON_GUST);
        // Applied even to things that don't answer. For those the caller gets null, so they can
        // neither block nor delay the walk.
        touch.Apply();
        if (strikes && m_Character.IsAlive())
            m_Character.SetAnimation(GlobalVariable.STR_ANI_MOVE3_2, true);
        return answers ? touch : null;
    }

    DamageInfo? MeetCharacter(BattleObject target)
    {
        if (!m_bAttackable || !target.IsAlive() || !m_Character.IsMoveAttackable())
            return null;
        bool friend = m_Character.IsTeam(target), hero = m_Character.IsPlayerside(false, false);
        bool attracted = m_Character.StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.eATTRACT);
        // Confusion strikes anybody. Attraction turns the sides round: an attracted walker strikes
        // his friends and passes through his foes, unless he is confused too.
        if (m_Character.StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.eCONFUSE)
            || friend && (attracted || m_Character.IsMoveAttackableOurside())
            || !attracted && m_Character.IsAttackable(target, true))
            return Strike(target);
        // A friend who isn't struck joins the chain instead, for heroes or in PVP mode.
        if (friend && (hero || Battle.IsPVPMode()))
            m_Character.AddChain(target);
        return null;
    }

    MoveDamageInfo Strike(BattleObject target)
    {
        MoveDamageInfo blow = new(m_Character, target, m_DamageRatio, false, false) { EffectName = m_HitEffName, SoundEffectName = m_HitSEName };
        m_Character.SetAnimation(GlobalVariable.STR_ANI_MOVE3_2, true);
        blow.Apply();
        m_Character.SelectedStrengthSkill?.MoveAttackedInfo(blow);
        return blow;
    }

    // ---- the end

    /// <summary>Stops the walk before its next step.</summary>
    public override bool Message(string message, object? value = null)
    {
        if (message != "MoveBreak")
            return false;
        return m_bMoveBreak = true;
    }

    /// <summary>Something throws the walker off his way.</summary>
    public void BreakOff()
    {
        if (!isOver)
            MoveEnd();
    }

    void MoveEnd()
    {
        // Set before anything is told below, so that a BreakOff coming back from there does
        // nothing.
        isOver = true;
        step?.Stop();
        if (m_Character != null)
            m_Iter?.Stop();
        m_Iter = step = null;
        Battle.MoveObject = null;
        m_Character!.EndMove = true;
        m_Character.ClearMovePath();
        // Told while the charge and its buff still hold; both are removed only afterwards.
        Battle.UpdateSituation(eSITUATION.eEND_MOVE, m_Character, null);
        Battle.UpdateTutorialSituation(eTUTORIAL_SITUATION.eEND_MOVE_CHARACTER, new() { Character = m_Character });
        if (Charge is not null)
        {
            m_Character.CancelStrengthSkill();
            Battle.Hud.Lighten();
            m_Character.SelectedSkill = null;
            Battle.Hud.RefreshLeaderSkill();
        }
        m_Character.BuffMachine.DisposableBuffs.Release();
        if (m_Character.Marks.DefaultSimpleInfo)
        {
            m_Character.EnableSimpleInfo = true;
            foreach (BattleObject friend in TurnManager.Instance.GetOursideList(m_Character, false))
                friend.UI_SimpleCharInfo?.SetAcitveChainComboEffect(false);
        }
        else if (Battle.SimpleInfoMode != PlayManager.eSIMPLE_INFO.eLEVEL1)
        {
            m_Character.UI_SimpleCharInfo?.SetActive(true);
        }
    }

    protected override void Release()
    {
        Battle.Hud.EndCombo();
        ObjectFactory.DeactiveParticleEffect(moveParticle, true);
        moveParticle = null;
        // Runs after an ordinary walk too, where both routines have ended and only the clearing up
        // is left.
        MoveEnd();
        m_Character.SetAnimation(m_Character.DefaultIdleAniName, true);
        Battle.Hud.OffEmphasizeEffect();
    }
}
