/*
 * Carries hits and heals to the owner's status, tells listeners before and after, and enters
 * chains between allies. A hit goes from Damaged through Land to Take, where the hits added to it
 * are applied too, so Damaged may be entered again before the first call is over. A heal goes
 * through Restore; one that is sucked from somebody first plays its flight in BloodSucking_C,
 * which then calls Restore again. AddChain asks IsChainable, enters a buff and lets fire pass
 * between both.
 */
namespace Cairnwake.Game;

/// <summary>How a battle object takes hits and heals, and how allies strengthen each other by walking through one another.</summary>
public sealed class Wounds(BattleObject owner)
{
    static PlayManager Battle => PlayManager.Instance;

    /// <summary>A hit has taken the last of its health, and is still being told of.</summary>
    bool falls;

    /// <summary>
    /// Takes a hit. Who listens beforehand may change it or make it nothing; afterwards its health may be gone already, and
    /// still somebody may keep it alive. Nothing more happens to whom a hit is felling, so each death is told of once.
    /// </summary>
    public bool Damaged(DamageInfo? hit)
    {
        // False means that the hit was refused and no listener heard of it; a miss, or a hit that
        // a listener turns into eNONE, still gives true.
        if (hit is null || hit.Target == null || !owner.IsAlive() || falls)
            return false;
        SituationArgs args = new() { DamageInfo = hit };
        Battle.UpdateSituation(eSITUATION.eDAMAGED_BEFORE, owner, args);
        if (hit.Type != DamageInfo.eTYPE.eNONE && owner.IsAlive())
            try
            {
                Land(hit, args);
            }
            finally
            {
                // Put down even when Land throws, or the owner could not be hit again. A nested
                // hit gets into Land only while the flag is down, so its reset can't clear the
                // flag of an outer one.
                falls = false;
            }
        owner.UpdateStatus();
        return true;
    }

    /// <summary>
    /// A miss takes no health, yet it too reaches eDAMAGED_AFTER and the history. Hits that were
    /// added to this one are applied inside Take, before this one is written down.
    /// </summary>
    void Land(DamageInfo hit, SituationArgs args)
    {
        hit.Display();
        if (hit.IsDamage())
            Take(hit);
        else if (hit.IsMiss())
            SkillLooks.PlayBattleES("se_dodge");
        if (owner.IsAlive()) // what was added to it may have felled him, and told of that
            Battle.UpdateSituation(eSITUATION.eDAMAGED_AFTER, owner, args);
        HistoryManager.Instance.AddHistory(hit);
        // Asks the status and not the flag: a listener to eDAMAGED_AFTER that brings CurrentHP
        // back to 1 or more averts the death.
        if (owner.Status.CurrentHP < 1)
            owner.ChangeState(StateBase.eSTATE.eDEAD);
    }

    void Take(DamageInfo hit)
    {
        // Whoever is struck turns round, whether anybody sees it or not, for some hit harder from behind.
        if (hit.Owner.Alive() is { ObjectType: eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_CHARACTER } foe && owner.CurrentStateType != StateBase.eSTATE.eMOVE && hit.Type != DamageInfo.eTYPE.eDOT_DAMAGE)
            owner.SetDirection(foe.Direction == eOBJECT_DIR.eDIR_RIGHT ? eOBJECT_DIR.eDIR_LEFT : eOBJECT_DIR.eDIR_RIGHT, false);
        Battle.Hud.AddHit(hit);
        owner.Marks.FlashBar();
        owner.Status.Damaged(hit.GetValue());
        // Set as soon as the health is taken off, ahead of the added hits below: if CurrentHP is
        // now 0, an added hit on the same owner comes back false from Damaged.
        falls = owner.Status.CurrentHP < 1;
        if (owner.RandomObjType == eRANDOM_OBJECT_TYPE.eGOBLIN)
            owner.AddObjVal++;
        if (hit.ShakableCam)
            BattleCamera.Shake();
        if (hit.WakeSleep && owner.StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.eSLEEP))
            owner.StatusEffectMachine.RecoveryStatusEffects(true);
        hit.ApplyAddedDamageList();
    }

    // ---- healing

    public bool Restore(RestoreInfo? heal, bool bBloodSucking)
    {
        // False means refused; true is also the answer when nothing was restored, as with a heal
        // that is void or still in flight.
        if (heal is null || heal.Target == null || !owner.IsAlive() || owner.IsProhibitRestore(heal.Owner))
            return false;
        if (owner.StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.eUNDEAD))
        {
            heal.SetType(DamageInfo.eTYPE.eNONE);
            return true;
        }
        if (!heal.IsRestore())
            return true;
        if (bBloodSucking && heal.BloodSuckingTarget != null)
        {
            // Nothing is healed yet. The flight ends in Restore(heal, false), which makes the
            // checks again, so an owner who has died meanwhile gets nothing; the false keeps it
            // from flying a second time.
            TurnManager.Instance.Run(BloodSucking_C(heal, heal.BloodSuckingTarget));
            return true;
        }
        SituationArgs args = new() { RestoreInfo = heal };
        Battle.UpdateSituation(eSITUATION.eRESTORE_BEFORE, owner, args);
        if (!heal.IsRestore())
            return true;
        owner.Marks.FlashBar();
        int gained = owner.Status.Restore(heal.GetValue());
        // If Status.Restore reports 20 for a heal of 50, the heal is set to 20, so that display,
        // history and later listeners agree with what was gained.
        if (gained != heal.GetValue())
        {
            heal.ClearRatio();
            heal.SetValue(gained);
        }
        if (gained > 0)
            heal.Display();
        if (heal.Type == DamageInfo.eTYPE.eRESTORE && heal.SeeableEffect)
            ShowHeal(heal);
        HistoryManager.Instance.AddHistory(heal);
        Battle.UpdateSituation(eSITUATION.eRESTORE_AFTER, owner, args);
        heal.ApplyAddedRestoreList();
        return true;
    }

    /// <summary>
    /// An effect of the heal's own stands alone, unless UseOtherEffectAndDefaultEffect asks for the
    /// common one as well.
    /// </summary>
    void ShowHeal(RestoreInfo heal)
    {
        if (heal.EffectName.Length > 0)
        {
            ParticleEffect? own = ObjectFactory.ActiveAutoParticleEffect("DungeonEffect", heal.EffectName, false, owner, ParticleEffect.eATTACHMENT_PART.eROOT, true, false);
            if (own != null && owner.CurrentTile.Alive() is { } tile)
            {
                own.Position = tile.GetEffectPos() - Vector3.UnitZ;
                own.Pose.Turn = heal.EffectRotation;
                own.Play();
            }
            SkillLooks.PlayBattleES("se_heal");
            if (!heal.UseOtherEffectAndDefaultEffect)
                return;
        }
        SkillLooks.ActivateEffect(heal.BloodSuckable ? "eff_bloodsucking_explosive" : "eff_heal_01", owner, ParticleEffect.eATTACHMENT_PART.eROOT, true, false);
        SkillLooks.PlayBattleES(heal.BloodSuckable ? "se_bloodsucking_absorb" : "se_heal");
    }

    /// <summary>What was taken flies over first, and the turn waits for it.</summary>
    Steps BloodSucking_C(RestoreInfo heal, BattleObject from)
    {
        Vector3 above = new(0, 50, 0);
        // Adding and removing belong together, or the turn would go on waiting for the owner. The
        // wait ends before Restore, so the heal itself doesn't hold the turn.
        TurnManager.Instance.AddWaitObject(owner);
        yield return TurnManager.Instance.Run(BloodSuckingDirecting(from.Pose.WorldPosition + above, owner.Pose.WorldPosition + above, heal.BloodSuckingTrailEffectName, false));
        SkillLooks.ActivateEffect(heal.BloodSuckingHitEffectName, owner, ParticleEffect.eATTACHMENT_PART.eROOT, false, false);
        SkillLooks.PlayBattleES(heal.BloodSuckingHitSoundName);
        TurnManager.Instance.RemoveWaitObject(owner);
        Restore(heal, false);
    }

    /// <summary>An effect on a curve that swings away first, and then over to its end.</summary>
    public static Steps BloodSuckingDirecting(Vector3 fromPos, Vector3 toPos, string trailEffName, bool bYNegative)
    {
        ParticleEffect? trail = ObjectFactory.ActiveLoopParticleEffect("DungeonEffect", trailEffName, false);
        // The flight takes 0.008 for each unit of the way, thus 0.8 for a distance of 100.
        float dist = UtilFunc.CalDist(fromPos, toPos), side = fromPos.X < toPos.X ? -1 : 1, up = bYNegative ? -1 : 1;
        if (trail == null)
        {
            // Without its effect it still waits as long, so that what follows comes at the same
            // moment.
            yield return Wait.Game(0.008f * dist);
            yield break;
        }
        trail.Position = fromPos;
        trail.Stop(false, true);
        yield return Wait.FrameEnd;
        trail.Play();
        Vector3 start = new(fromPos.X, fromPos.Y, 0);
        // From (0, 0) to (100, 0) side is -1, so the curve is drawn first towards (-25, 15), then
        // towards (50, 30), and ends at (100, 0); with bYNegative the third point is (50, -30).
        EaseManager.Instance.Ease(trail.Object, UtilFunc.CreateHash(
            "ease", eEASE.eEASE_SINE, "type", "bezier_moveto", "time", 0.008f * dist, "setuptype", eEASE_SETUP.eEASE_SETUP_IN_OUT,
            "positions", (Vector3[])[start, start + new Vector3(0.25f * dist * side, 0.15f * dist, 0), start + new Vector3(-0.5f * dist * side, 0.3f * dist * up, 0), new(toPos.X, toPos.Y, 0)]));
        yield return Wait.Game(0.008f * dist);
        yield return Wait.Frame;
        ObjectFactory.DeactiveParticleEffect(trail, true);
    }

    // ---- allies

    /// <summary>Whoever walks through an ally strikes harder until his turn ends.</summary>
    public bool AddChain(BattleObject target)
    {
        if (!IsChainable(target) || owner.ChainList.Contains(target))
            return false;
        owner.ChainList.Add(target);
        // The count is taken after adding, so the first ally gives 1 and the second 2.
        Buff chain = new(BuffBase.eTYPE.eCHAIN, owner.ChainList.Count, eBUFF.eCHAIN, 1, 0, BattleObject.CHAIN_COMBO_VAL + Tactics());
        SituationArgs args = new() { ChainBuff = chain, SupportObject = target };
        Battle.UpdateSituation(eSITUATION.eADD_CHAIN_BEFORE, owner, args);
        owner.BuffMachine.DisposableBuffs.Add(target, chain);
        Battle.UpdateSituation(eSITUATION.eADD_CHAIN_AFTER, owner, args);
        Battle.Hud.SetChain(BattleMath.Round(owner.BuffMachine.DisposableBuffs.GetBuffValues(eBUFF.eCHAIN, TurnManager.Instance.CurrentTurnCount)[(int)eBUFF.eCHAIN].MultiplyFactor));
        SkillLooks.PlayBattleES("se_chain");
        SkillLooks.ActivateEffect("eff_chaincombo_02", owner.Pose.WorldPosition with { Z = 1 });
        SpreadFire(owner, target);
        SpreadFire(target, owner);
        target.UI_SimpleCharInfo?.SetAcitveChainComboEffect(false);
        return true;
    }

    /// <summary>
    /// 0 when the group has no company or the company no leading fighter; the chain is then worth
    /// just CHAIN_COMBO_VAL.
    /// </summary>
    float Tactics() => Battle.CompanyOf(owner.Group)?.Leader(eCHAR_JOB.eFIGHTER)?.TacticsVal1 ?? 0;

    static void SpreadFire(BattleObject from, BattleObject to)
    {
        if (from.StatusEffectMachine.CurrentStatusEffect is { Type: eSTATUS_EFFECT.eBURN } fire)
            new DOTInfo(from, to, 1, 0, 0, 1, fire.GetDotDamage(1), false, BattleAttribute.eTYPE.eNONE).Apply();
    }

    public bool IsChainable(BattleObject? target) =>
        target != null && !owner.IsNPC() && !target.IsNPC() && owner.IsTeam(target) && CanChain(owner) && CanChain(target);

    static bool CanChain(BattleObject one) =>
        !one.IsProhibitChain() && one.StatusEffectMachine.IsControllable() && !one.StatusEffectMachine.HasStatusEffect(eSTATUS_EFFECT.eDARKNESS);

    /// <summary>
    /// Outside PVP only the player's side can be linked; in PVP the side doesn't matter, but NPCs,
    /// summons and the dead stay out.
    /// </summary>
    public bool IsShieldLinkable() =>
        !owner.IsNPC() && !owner.Summon && (owner.IsPlayerside(true, true) || Battle.IsPVPMode()) && owner.IsAlive() && !owner.IsProhibitShieldLink();

    // ---- how a hit looks

    static readonly (string Effect, string Sound)[] HitLooks =
    [
        ("", ""), ("eff_hit_pierce", "se_stab"), ("eff_hit_slash", "se_hack"), ("eff_hit_fist", "se_blow"), ("eff_hit_fire", "se_fire"),
        ("eff_hit_ice", "se_ice"), ("eff_hit_wind", "se_wind"), ("eff_hit_vision", "se_allround"), ("", ""),
    ];

    /// <summary>
    /// DamageType is the index into HitLooks, so the rows must keep the order of that enum; a value
    /// beyond the last row, index 8, would throw. The target's health is read as it stands at the
    /// call.
    /// </summary>
    public static void PlayDamagedEffect(DamageInfo? hit)
    {
        if (hit is null || hit.Target == null)
            return;
        BattleObject target = hit.Target;
        Vector3 place = target.Pose.WorldPosition;
        if (target.RandomObjType == eRANDOM_OBJECT_TYPE.eGOBLIN || target.CharacterID == ScarecrowEventManager.Instance.MonId)
        {
            bool stands = target.CharacterID == 400002 && target.CurrentStateType != StateBase.eSTATE.eDEAD && target.Status.CurrentHP >= 1;
            SkillLooks.ActivateEffect(stands ? "eff_goblinbox" : "eff_goblinbox2", "se_goblinbox", place);
        }
        if (hit.EffectName.Length > 0 && SkillLooks.ActivateEffect(hit.EffectName, place).Alive() is { } own)
            own.Pose.Turn = hit.EffectRotation;
        (string effect, string sound) = HitLooks[(int)hit.DamageType];
        if (hit.EffectName.Length == 0 || hit.UseOtherEffectAndDefaultEffect)
            SkillLooks.ActivateEffect(effect, place);
        // A sound of the hit's own wins and stays as it is. Otherwise a critical hit turns se_hack
        // into se_hack_02, while a row without a sound stays empty instead of becoming _02.
        SkillLooks.PlayBattleES(hit.SoundEffectName.Length > 0 ? hit.SoundEffectName : sound.Length > 0 && hit.IsCritical() ? sound + "_02" : sound);
    }
}
