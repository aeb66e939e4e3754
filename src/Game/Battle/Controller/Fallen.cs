/*
 * Keeps the book of who has died in a battle and brings them back. AddDeadCharacter files a unit
 * under its group, with its status as the key, and takes a snapshot of it beside that;
 * RemoveDeadCharacter undoes both once the unit stands again. A revival is either done at once
 * through Resurrection or ResurrectionForPlayer, or reserved and carried out later by
 * ApplyReserveResurrectionInfos. Each way ends in the longest Resurrection overload, which places
 * the unit, sets its health and strikes it off the list. Clear empties all three collections.
 */
namespace Cairnwake.Game;

/// <summary>Somebody who has died: his status tells him from others of his kind.</summary>
public readonly record struct DeadInfo(BattleStatus Status, int CharacterID);

/// <summary>Somebody who comes back as soon as the turns allow it, with a part of his health in percent.</summary>
public sealed record ReserveResurrectionInfo(int Group, int ID, BattleStatus Status, BattleTile? Tile, float RestoreRatio);

/// <summary>The dead of both sides, and how they come back.</summary>
public sealed class Fallen(PlayManager battle)
{
    /// <summary>
    /// By group, in the order of death; ResurrectionForPlayer takes from the front, so whoever fell
    /// first rises first.
    /// </summary>
    readonly Dictionary<int, List<DeadInfo>> dead = [];
    /// <summary>
    /// Snapshots by group and then by status. They live apart from the list of the dead, as only
    /// the overload that is given a character takes one.
    /// </summary>
    readonly Dictionary<int, Dictionary<BattleStatus, StagePlayerInfo.RemainPlayerInfo>> carried = [];
    /// <summary>
    /// Ratios are capped at 100 on the way in, so a reservation for 250 percent restores full
    /// health.
    /// </summary>
    readonly List<ReserveResurrectionInfo> reserved = [];

    public void Clear()
    {
        dead.Clear();
        carried.Clear();
        reserved.Clear();
    }

    // ---- who has died

    public bool AddDeadCharacter(int group, BattleStatus? status, int id)
    {
        // The status, not the id, decides who is already listed: two monsters of one kind share an
        // id and both get in, but the same one is never listed twice.
        if (status is null || GetDeadList(group).Exists(one => one.Status == status))
            return false;
        if (!dead.TryGetValue(group, out List<DeadInfo>? list))
            dead.Add(group, list = []);
        list.Add(new DeadInfo(status, id));
        return true;
    }

    /// <summary>Creatures that were called are not missed.</summary>
    public bool AddDeadCharacter(BattleCharacter? character)
    {
        if (character == null || character.Summon)
            return false;
        // Told before the lists change, and also when this unit is listed already.
        battle.UpdateSituation(eSITUATION.eDEAD_CHARACTER, character, null);
        bool recorded = AddDeadCharacter(character.Group, character.Status, character.CharacterID);
        if (!carried.TryGetValue(character.Group, out Dictionary<BattleStatus, StagePlayerInfo.RemainPlayerInfo>? group))
            carried.Add(character.Group, group = []);
        // Somebody who dies again while his snapshot is still there has it filled anew. The result
        // tells only whether the list of the dead grew, not whether a snapshot was taken.
        if (group.TryGetValue(character.Status, out StagePlayerInfo.RemainPlayerInfo? there))
            there.Init(character, false, false, true);
        else
            group.Add(character.Status, new(character, false, false, true));
        return recorded;
    }

    public bool RemoveDeadCharacter(int group, BattleStatus status) => dead.TryGetValue(group, out List<DeadInfo>? list) && list.RemoveAll(one => one.Status == status) > 0;

    /// <summary>
    /// The snapshot is taken out in either case, because Remove stands before the test of bCash.
    /// Without bCash it is then applied to the unit; with bCash it is dropped unused.
    /// </summary>
    public bool RemoveDeadCharacter(BattleCharacter? character, bool bCash)
    {
        if (character == null)
            return false;
        bool removed = RemoveDeadCharacter(character.Group, character.Status);
        if (carried.TryGetValue(character.Group, out Dictionary<BattleStatus, StagePlayerInfo.RemainPlayerInfo>? group)
            && group.Remove(character.Status, out StagePlayerInfo.RemainPlayerInfo? there) && !bCash)
            there.SettingPlayerInfo(character);
        return removed;
    }

    public bool HasDeadGroup(int group) => dead.TryGetValue(group, out List<DeadInfo>? list) && list.Count > 0;

    /// <summary>
    /// A copy, so that callers can go through it while a revival takes entries off the real list.
    /// </summary>
    public List<DeadInfo> GetDeadList(int group) => dead.TryGetValue(group, out List<DeadInfo>? list) ? [.. list] : [];

    /// <summary>
    /// When nobody matches, Find gives a default DeadInfo, whose Status is null. Of several with
    /// the same id, the one who died first is found.
    /// </summary>
    public BattleStatus? GetDeadStatus(int group, int id) => GetDeadList(group).Find(one => one.CharacterID == id).Status;

    /// <summary>
    /// Goes by id alone, so it is true as soon as one of that kind lies dead, even if another still
    /// stands.
    /// </summary>
    public bool IsDead(int group, int id) => GetDeadStatus(group, id) is not null;

    /// <summary>
    /// Counts the player's heroes by their own records, not by the lists kept here.
    /// </summary>
    public int GetDeadCount() => battle.CurrentPlayerInfoList.Count(player => player.IsDead());

    /// <summary>A side's phase begins.</summary>
    public void SettingPhaseDeadInfo(TurnManager.eTURN_GROUP eTurnGroup)
    {
        // Every side but the monsters counts as the player's here.
        int group = eTurnGroup == TurnManager.eTURN_GROUP.eMONSTER ? BattleObject.DEFAULT_MONSTER_GROUP : BattleObject.PLAYER_GROUP;
        if (carried.TryGetValue(group, out Dictionary<BattleStatus, StagePlayerInfo.RemainPlayerInfo>? list))
            foreach (StagePlayerInfo.RemainPlayerInfo one in list.Values)
                one.SettingPhase();
    }

    // ---- who comes back at the next pause

    public void AddReserveResurrectionInfo(int group, int id, BattleStatus status, BattleTile? tile, float hpRatio) =>
        reserved.Add(new ReserveResurrectionInfo(group, id, status, tile, Math.Min(hpRatio, 100)));

    /// <summary>Where he fell, or as near as there is room when the time comes.</summary>
    public void AddReserveResurrectionInfo(BattleObject? target, float hpRatio)
    {
        // The tile is taken now, while the fallen one still has it. Without a live tile nothing is
        // reserved.
        if (target != null && target.CurrentTile.Alive() is { } tile)
            AddReserveResurrectionInfo(target.Group, target.CharacterID, target.Status, tile, hpRatio);
    }

    public bool HasReserveResurrectionInfo() => reserved.Count > 0;

    public bool HasReserveResurrectionInfo(int group) => reserved.Exists(one => one.Group == group);

    public void ApplyReserveResurrectionInfos(bool bAfterClear)
    {
        // Goes through a copy, so the list may change meanwhile. Whoever finds no free tile gives
        // null, which the effect ignores. If the list is kept, a second call does nothing for
        // those already risen, as they are no longer among the dead.
        foreach (ReserveResurrectionInfo one in reserved.ToArray())
            ResurrectionEffect(Resurrection(one));
        if (bAfterClear)
            reserved.Clear();
    }

    // ---- coming back

    /// <summary>Nobody is taken off the list of the dead before he has a place to stand.</summary>
    public BattleCharacter? Resurrection(ReserveResurrectionInfo? resurrectionInfo) =>
        resurrectionInfo is { } one && GetDeadList(one.Group).Exists(info => info.Status == one.Status) && FreeTileNear(one.Tile).Alive() is { } tile
            ? Resurrection(one.Group, one.ID, one.Status, tile, one.RestoreRatio, false)
            : null;

    /// <summary>
    /// Unlike a reservation, this insists on the given tile: if it is taken, nobody rises.
    /// </summary>
    public BattleCharacter? Resurrection(int group, int id, BattleTile? tile, float hpRatio, bool bCash) =>
        tile != null && tile.m_BattleObject == null && GetDeadStatus(group, id) is { } status ? Resurrection(group, id, status, tile, hpRatio, bCash) : null;

    public BattleCharacter? Resurrection(int group, int id, BattleStatus status, BattleTile tile, float hpRatio, bool bCash)
    {
        // Read before placing and set again afterwards, so that a forced speed outlasts whatever
        // placing does to the status.
        float? speed = status.Forced(eSTATUS.eSPEED);
        BattleCharacter? unit = Place(group, id, status, tile);
        if (unit != null)
        {
            if (speed is { } ranked)
                status.SettingForcedValue(eSTATUS.eSPEED, ranked);
            // The ratio is in percent: 30 of a maximum of 850 gives 255. The snapshot is applied
            // only after this, in RemoveDeadCharacter.
            unit.Status.CurrentHP = BattleMath.Round(status.MaxHP * hpRatio * 0.01f);
            RemoveDeadCharacter(unit, bCash);
            unit.AIMachine.StopSearching();
        }
        TurnManager.Instance.RefreshCurrentTurnList();
        return unit;
    }

    /// <summary>
    /// The id matters only for monsters. Heroes and opponents in a match are looked up by status,
    /// and null comes back if no record fits.
    /// </summary>
    BattleCharacter? Place(int group, int id, BattleStatus status, BattleTile tile)
    {
        if (group == BattleObject.PLAYER_GROUP)
            return battle.CurrentPlayerInfoList.Find(player => player.AdvInfo is not null && player.Status == status) is { } hero
                ? ObjectFactory.ActiveTestPlayer(hero.CharacterID, status, tile.m_Index.x, tile.m_Index.y)
                : null;
        if (!battle.IsPVPMode())
            return ObjectFactory.ActiveTestMonster(id, status, tile.m_Index.x, tile.m_Index.y, BattleObject.DEFAULT_MONSTER_GROUP);
        return PVPManager.Instance.GetCharacter(status) is { } opponent
            ? ObjectFactory.ActiveTestPVP(opponent.AdvInfo, status, tile.m_Index.x, tile.m_Index.y)
            : null;
    }

    /// <summary>Heroes rise where they first stood, or nearby, and look at an enemy.</summary>
    public void ResurrectionForPlayer(int resurrectionCount, float hpRatio, bool bCash)
    {
        List<BattleCharacter> risen = [];
        // A hero for whom there is no room still uses up one of the count; nobody farther down the
        // list takes his place.
        foreach (DeadInfo one in GetDeadList(BattleObject.PLAYER_GROUP).Take(resurrectionCount))
        {
            if (FreeTileNear(battle.GetPlayerSpawnTile(one.CharacterID)).Alive() is not { } tile)
                continue;
            BattleCharacter? unit = Resurrection(BattleObject.PLAYER_GROUP, one.CharacterID, one.Status, tile, hpRatio, bCash);
            if (unit == null)
                continue;
            ResurrectionEffect(unit);
            risen.Add(unit);
        }
        // Done once all are placed. Everybody turns to the same foe, the first on the list of the
        // first one risen.
        if (risen.Count > 0 && TurnManager.Instance.GetEnemyList(risen[0], false, true) is [var foe, ..])
            risen.ForEach(unit => unit.LookAt(foe.CurrentTile!.GetMidPos()));
    }

    /// <summary>
    /// The tile itself if it is empty, otherwise the closest empty one. Null without a tile,
    /// without a map, or when the map is full.
    /// </summary>
    static BattleTile? FreeTileNear(BattleTile? tile) =>
        tile == null ? null
        : tile.IsEmptyTile() ? tile
        : (BattleMapManager.Instance.BattleMap.Alive()?.GetEmptyTileList(true, true) ?? []).MinBy(free => BattleTile.CalDist(tile, free));

    // ---- how that looks

    public static void ResurrectionEffect(BattleObject? battleObj)
    {
        if (battleObj == null)
            return;
        SkillLooks.PlayBattleES("se_revival");
        SkillLooks.ActivateEffect("eff_revival", battleObj.CurrentTile!.GetEffectPos());
        GrowUp(battleObj);
    }

    public static void SummonEffect(BattleObject? battleObj, bool bUseParticleEffect, string summonEffName)
    {
        if (battleObj == null)
            return;
        // An empty name chooses the effect by side. The sound and the growing come even without
        // particles.
        if (bUseParticleEffect)
            SkillLooks.ActivateEffect(
                summonEffName.Length > 0 ? summonEffName : battleObj.IsPlayerside(true, true) ? "eff_summons" : "eff_summons_enemy", battleObj.CurrentTile!.GetEffectPos());
        SkillLooks.PlayBattleES("se_appear");
        GrowUp(battleObj);
    }

    static void GrowUp(BattleObject battleObj)
    {
        Vector3 full = battleObj.DefaultScale;
        SineEase ease = new();
        ease.SetUp(new Vector3(full.X, 0, full.Z), full, 0.3f, eEASE_SETUP.eEASE_SETUP_IN_OUT);
        // Flattened at once, so that the unit isn't seen at full height before the ease first
        // runs. Only the height grows, up to the default scale and not the current one, so a
        // repeat still ends at the right size.
        battleObj.Pose.Scale = new Vector3(full.X, 0, full.Z);
        battleObj.Run(ease.Play(() => battleObj.Pose.Scale = ease.Value3));
    }
}
