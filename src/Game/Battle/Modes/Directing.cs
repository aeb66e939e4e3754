/*
 * Plays the opening of a round as one routine, started by BattleModeBase.ObjectDirecting after the
 * units and things have been placed. Each yield in ObjectDirecting_C holds back whatever follows
 * it, so the order of its steps is the order seen on screen. Appear and Drop only start a movement
 * and return at once; the waits after them give it time to finish. The units and the turn count
 * come from TurnManager and the state of the battle from PlayManager, so only the mode is held
 * here.
 */
namespace Cairnwake.Game;

/// <summary>
/// How a round begins once everybody is placed: the sides appear, then the things one by one, the banner closes, a boss makes
/// his entrance, the battle's screens come up, and the turns start.
/// </summary>
sealed class Directing(BattleModeBase mode)
{
    // From how high they drop.
    const float UnitHeight = 70, ThingHeight = 170;

    static PlayManager Battle => PlayManager.Instance;
    static TurnManager Turns => TurnManager.Instance;

    /// <summary>
    /// With bSettingTurn false the routine ends before SettingPhase, and no turn is started from
    /// here.
    /// </summary>
    public Steps ObjectDirecting_C(bool bSettingTurn, BattleCharacter? bossCharacter, bool bSkipRound, bool bAlert, bool bSkipObstacleAni)
    {
        List<BattleObject> units = Turns.GetAllTurnObjectList();
        AIBase? script = bossCharacter == null ? null : bossCharacter.AIMachine.AI;
        bool hasEntrance = script is not null && script.HasBossDirecting();
        // Set only when the boss has no entrance of its own, so a raid boss gets either
        // BossDirecting or the DirectingBefore and DirectingAfter pair, not both.
        BossAIBase? raidBoss = !hasEntrance && Battle.IsBattleMode(BattleModeBase.eMODE.eGUILD_RAID) ? script as BossAIBase : null;
        if (raidBoss is not null)
            Mishap.Let(raidBoss, raidBoss.DirectingBefore);
        foreach (BattleObject unit in units)
            if (unit.IsPlayerside(true, true))
                Battle.CurrentPlayerInfoList.Find(player => player.IsOwner(unit))?.SettingRemainPlayerInfo(unit);
        // Groups come in ascending order with half a second for each, so two groups take one
        // second.
        foreach (IGrouping<int, BattleObject> side in units.GroupBy(unit => unit.Group).OrderBy(side => side.Key))
        {
            // && binds before ||: without an entrance everybody appears, with one the boss and
            // those he calls in are left to BossDirecting.
            foreach (BattleObject unit in side)
                if (!hasEntrance || unit != bossCharacter && !IsCalledIn(unit))
                    Appear(unit);
            yield return Wait.Game(0.5f);
        }
        if (raidBoss is not null)
            Mishap.Let(raidBoss, raidBoss.DirectingAfter);
        // Run through the mode, since this class is no Component; the yield keeps the banner open
        // until the things have come.
        yield return mode.Run(AppearThings(bSkipObstacleAni));

        foreach (BattleTile tile in BattleMapManager.Instance.GetBattleTileList())
            if (tile.InvestigationPoint > 0)
                tile.ActivateEmphasizeEffect("eff_inquiry_tile");
        yield return Wait.Game(0.3f);
        BattleCamera.ZoomBack(0.25f);
        yield return Wait.Game(0.5f);
        if (!bSkipRound && Battle.Hud.CloseRound() is { } closing)
            yield return closing;
        if (hasEntrance)
            yield return script!.BossDirecting();

        // A random battle counts as alerted even if the caller passed false, which also skips the
        // sight update further down.
        bAlert |= Battle.RandomBattle is not null;
        if (bAlert)
            Battle.SearchedAllTarget(null);
        else if (Battle.CurrentUserQuestInfo?.QuestInfo is { } quest && units.Find(unit => unit.CharacterID == quest.m_nCharID).Alive() is { } wanted)
            Battle.SearchedAllTarget(wanted);

        // The player's speed is put back afterwards: a battle running at 2 shows this part at
        // DEFAULT_SPEED, then goes on at 2.
        if (mode.ObjectDirectingAfter() is { } own)
        {
            float speed = mode.World.Clock.Speed;
            Battle.GoOnAt(PlayManager.DEFAULT_SPEED);
            yield return mode.Run(own);
            Battle.GoOnAt(speed);
        }
        Battle.Hud.SetActive(true);
        Battle.Hud.SetActiveBottomBar(false);
        Battle.Hud.BeginRound(bossCharacter, bSkipRound);
        mode.ShowGoal(Battle.Hud);
        // The list was taken before all the waits, so each unit is checked again.
        if (!bAlert)
            foreach (BattleObject unit in units)
                if (unit != null && !unit.IsPlayerside(true, true))
                    unit.GetAI<AIBase>()?.UpdateALLSight();
        if (!bSettingTurn)
            yield break;
        // Only before the first turn of the battle, and ahead of SettingPhase, so that the debuff
        // is there when the turns start.
        if (Battle.IsPVPMode() && Turns.AllTurnCount == 0 && PVPManager.Instance.CurrentUserInfo is { } opponent)
        {
            Weaken(units, opponent.WeakCharIndex);
            yield return Wait.Game(1);
        }
        Turns.SettingPhase();
    }

    /// <summary>The fanatic's likenesses come when he calls them in his own entrance.</summary>
    static bool IsCalledIn(BattleObject unit) => unit.CharacterID is 230005 or 231005 && OptionManager.Instance.IsBossDirection;

    /// <summary>The defender has named heroes that hit less for the first turns.</summary>
    static void Weaken(List<BattleObject> units, int[] named)
    {
        // The names are hero indexes, not character ids, hence IndexOf. The percentage is negated:
        // 30 goes in as -30.
        foreach (BattleObject hero in units)
            if (hero != null && hero.IsPlayerside(true, true) && named.Contains(HeroId.IndexOf(hero.CharacterID)))
                hero.BuffMachine.Debuffs.Add(null, new Buff(BuffBase.eTYPE.eARENA_WEAK_CHARACTER, 0, eBUFF.eDAMAGE, 2, 0, -PVPManager.Instance.PVPWeakDamagePer) { Recoverable = false });
    }

    static void Appear(BattleObject unit)
    {
        Drop(unit, UnitHeight, 0.1f);
        Fallen.SummonEffect(unit, !unit.CheckMonsterType(eBATTLE_MONSTER_TYPE.eGR_BOSS), "");
    }

    /// <summary>
    /// The resting place is read before the lift, so this must be called on something at rest; in
    /// mid-air it would settle there. From height 0 a unit is set to 70 and moves back to 0.
    /// </summary>
    static void Drop(BattleObject one, float height, float seconds)
    {
        Vector3 place = one.Pose.Position;
        one.Pose.Position = place + new Vector3(0, height, 0);
        one.ApplyAuraEffect();
        one.Pose.MoveTo(place, seconds);
    }

    /// <summary>From the far corner of the map to the near one, or all at once.</summary>
    static Steps AppearThings(bool atOnce)
    {
        List<BattleObstacle> things = Turns.GetObstacleList();
        if (!atOnce)
            things.StableSort(new Sort.BattleObstacleAppearance());
        // One by one, 20 things take a second, and the last is still falling when this ends; the
        // caller's next wait covers it. At once, the single wait at the end matches the 0.3 of the
        // drop.
        foreach (BattleObstacle thing in things)
        {
            Drop(thing, ThingHeight, atOnce ? 0.3f : 0.15f);
            thing.Pose.ScaleTo(1, atOnce ? 0.1f : 0.02f);
            if (thing.GetSkinName() == BattleModeBase.BLANK_OBJECT_NAME && Outline(thing.ObjectType) is { } outline)
                SkillLooks.ActivateEffect(outline, thing, ParticleEffect.eATTACHMENT_PART.eROOT, true, false);
            if (!atOnce)
                yield return Wait.Game(0.05f);
            if (thing.ObjectType == eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_INVESTIGATE)
                thing.AttachEffect(BattleObject.ePARTICLE_ATTACHMENT_TYPE.eUNIQUE,
                    ObjectFactory.ActiveLoopParticleEffect("DungeonEffect", "eff_inquiry_point", false, thing, ParticleEffect.eATTACHMENT_PART.eROOT));
        }
        if (atOnce)
            yield return Wait.Game(0.3f);
    }

    /// <summary>What can't be seen itself shows for a moment where it is.</summary>
    static string? Outline(eBATTLE_OBJECT_TYPE type) => type switch
    {
        eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_WALL => "eff_invisible_wall_01",
        eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_BOX => "eff_invisible_jar_01",
        eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_TRAP => "eff_invisible_trap1_01",
        eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_WALL_TRAP => "eff_invisible_trap2_01",
        _ => null,
    };
}
