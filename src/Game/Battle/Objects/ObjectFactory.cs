/*
 * Supplies battles with effects and units out of the pools of ResourceManager. An effect is
 * fetched by name, with its pool made at first use, and DeactiveParticleEffect puts it back. For
 * units the many public forms turn coordinates and rows into a tile and a status, then meet in one
 * placing method for each kind, which checks the tile, takes a unit from its pool and sets it up
 * with SettingObject. A null result means that something was missing or the tile was refused, so
 * callers must test for it. ActiveRandomObjects builds on these methods to scatter finds over free
 * tiles.
 */
using static Utils.eBATTLE_OBJECT_TYPE;

namespace Cairnwake.Game;

/// <summary>Starts and ends effects by name, and stands battle objects on their tiles. Where one cannot stand, there is none.</summary>
public static class ObjectFactory
{
    /// <summary>
    /// The rows that ActiveRandomObjects uses; chests have a list of their own in BattleObstacle.
    /// </summary>
    const int GoldID = 330007, PotionID = 330008, StatueID = 400004, GoblinID = 400002;

    // ---- effects

    /// <summary>An effect that goes back by itself when it is over.</summary>
    public static ParticleEffect? ActiveAutoParticleEffect(
        string bundleName, string effName, bool bPlayOnAwake, BattleObject? target = null,
        ParticleEffect.eATTACHMENT_PART attachType = ParticleEffect.eATTACHMENT_PART.eNONE, bool bFollowZ = false, bool bFollowRot = false) =>
        ActiveParticleEffect(bundleName, effName, bPlayOnAwake, target, attachType, bFollowZ, bFollowRot, true);

    /// <summary>An effect that stays until it is given back.</summary>
    public static ParticleEffect? ActiveLoopParticleEffect(
        string bundleName, string effName, bool bPlayOnAwake, BattleObject? target = null,
        ParticleEffect.eATTACHMENT_PART attachType = ParticleEffect.eATTACHMENT_PART.eNONE, bool bFollowZ = false, bool bFollowRot = false) =>
        ActiveParticleEffect(bundleName, effName, bPlayOnAwake, target, attachType, bFollowZ, bFollowRot, false);

    /// <summary>
    /// Takes an effect from its pool, hangs it on a unit or sets it free, and plays it if wanted. The last argument tells
    /// whether it goes back by itself this time, whoever made its pool.
    /// </summary>
    public static ParticleEffect? ActiveParticleEffect(
        string bundleName, string effName, bool bPlayOnAwake, BattleObject? target,
        ParticleEffect.eATTACHMENT_PART attachType, bool bFollowZ, bool bFollowRot, bool bAutoDeactive)
    {
        // An empty name is a plain way to ask for no effect.
        if (effName.Length == 0)
            return null;
        ResourceManager resources = ResourceManager.Instance;
        // Pools are kept by effect name alone, so the bundle only matters the first time a name is
        // asked for. The lookup below relies on the entry made here.
        if (!resources.m_ParticleDic.ContainsKey(effName))
            resources.AddEffectPool(bundleName, effName, 1, bAutoDeactive);
        ParticleEffect? effect = resources.m_ParticleDic[effName].pop();
        if (effect == null)
            return null;
        // A pooled effect may come from a use of the other kind, so this is set each time: one
        // first made as a loop can end by itself now.
        effect.AutoDeactive = bAutoDeactive;
        // Needs both a unit and a part to follow. Otherwise the bone is released, so that the
        // effect doesn't go on following whoever had it before.
        if (target != null && attachType != ParticleEffect.eATTACHMENT_PART.eNONE)
            effect.SetBoneFollower(target, attachType, bFollowZ, bFollowRot);
        else
            effect.ReleaseBone();
        // Comes last, when the effect already knows whom it follows and whether it goes back by
        // itself.
        if (bPlayOnAwake)
            effect.Play();
        return effect;
    }

    /// <summary>Ends an effect and gives it back; false when it has no pool, and then it can be destroyed instead.</summary>
    public static bool DeactiveParticleEffect(ParticleEffect? particleEff, bool bIfFalseDestroy)
    {
        if (particleEff == null)
            return false;
        // Stopped and freed from its bone before it is pushed, so that it doesn't lie in the pool
        // still playing or following a unit.
        if (particleEff.IsPlaying)
            particleEff.Stop(false, true);
        particleEff.ReleaseBone();
        if (ResourceManager.Instance.m_ParticleDic.TryGetValue(particleEff.EffectName, out CGameObjectPool<ParticleEffect>? pool))
        {
            // The pool may hand it out again from now on, so the caller must let go of it.
            pool.push(particleEff);
            return true;
        }
        // The result is false even when the effect is destroyed here; it only tells that no pool
        // took it back.
        if (bIfFalseDestroy)
            particleEff.Object.Destroy();
        return false;
    }

    /// <summary>Plays an effect on a part of a screen, once if it ends by itself and otherwise until it is given back.</summary>
    public static ParticleEffect? PlayOn(SceneObject part, string effName, int order, Vector3 at = default, bool ends = false)
    {
        // Fetched without playing, because parent, place, layer and order are still to be set; it
        // starts once they all are.
        ParticleEffect? effect = ActiveParticleEffect("UIEffect", effName, false, null, ParticleEffect.eATTACHMENT_PART.eNONE, false, false, ends);
        if (effect == null)
            return null;
        // The parent is set before the position, which is meant within that part of the screen.
        effect.Object.Parent = part;
        effect.Position = at;
        UtilFunc.ChangeLayer(effect.Object, eOBJECT_LAYER.eUI_CAM);
        effect.SetSortLayer(GlobalVariable.Layer0);
        effect.SetSortOrder(order);
        effect.Play();
        return effect;
    }

    // ---- tiles

    public static bool CheckEmptyTile(int x, int y) => CheckEmptyTile(TileAt(x, y));

    /// <summary>
    /// A missing tile counts as not empty, so the placing methods refuse it without a test of their
    /// own.
    /// </summary>
    public static bool CheckEmptyTile(BattleTile? tile) => tile != null && tile.IsEmptyTile();

    static BattleTile? TileAt(int x, int y) => BattleMapManager.Instance.GetBattleTile(x, y);

    static CharInfo? RowOf(int id) => CharacterInfoManager.Instance.GetCharacterInfo(id);

    // ---- heroes

    public static BattleCharacter? ActiveTestPlayer(AdvInfo advInfo, BattleStatus status, int tileX, int tileY) =>
        ActiveTestPlayer(advInfo.charInfo.ID, status, tileX, tileY);

    public static BattleCharacter? ActiveTestPlayer(int id, BattleStatus status, int tileX, int tileY) =>
        PlaceHero(id, status, TileAt(tileX, tileY), BattleObject.PLAYER_GROUP, true, null);

    /// <summary>A hero of the other player.</summary>
    public static BattleCharacter? ActiveTestPVP(AdvInfo advInfo, BattleStatus status, int tileX, int tileY) =>
        PlaceHero(advInfo.charInfo.ID, status, TileAt(tileX, tileY), BattleObject.DEFAULT_MONSTER_GROUP, false, new() { IsOpponent = true });

    /// <summary>
    /// Shared by the player's heroes and those of an opponent, which differ in group, in being
    /// playable and in the args. The tile is checked before the pool is touched, so a refusal takes
    /// no unit out of it.
    /// </summary>
    static BattleCharacter? PlaceHero(int id, BattleStatus status, BattleTile? tile, int group, bool bPlayable, SettingArgs? args)
    {
        if (!CheckEmptyTile(tile))
            return null;
        BattleCharacter? hero = Take(ResourceManager.Instance.m_BattleCharacterPool);
        if (hero == null)
            return null;
        hero.SettingObject(eBATTLE_OBJECT_CHARACTER, id, status, tile, group, bPlayable, false, args);
        // Heroes and NPCs start looking left, monsters and bosses right.
        hero.SetDirection(eOBJECT_DIR.eDIR_LEFT, false);
        return hero;
    }

    // ---- monsters

    public static BattleCharacter? ActiveTestMonster(int id, int level, int tileX, int tileY, int group, bool bSummon) =>
        RowOf(id) is { Type: eBATTLE_OBJECT_CHARACTER } row
            ? Rank(ActiveTestMonster(id, new BattleStatus(row.GetCharacterStatInfo(level)), TileAt(tileX, tileY), group, false, bSummon, null), level, row.JobID)
            : null;

    /// <summary>
    /// The level comes from the stat row itself. Without that row, or with an id that isn't a
    /// character, there is no monster.
    /// </summary>
    public static BattleCharacter? ActiveTestMonster(CharacterStatInfo? charStatInfo, int id, int tileX, int tileY, int group, bool bSummon) =>
        charStatInfo is not null && RowOf(id) is { Type: eBATTLE_OBJECT_CHARACTER } row
            ? Rank(ActiveTestMonster(id, new BattleStatus(charStatInfo), TileAt(tileX, tileY), group, false, bSummon, null), charStatInfo.m_Level, row.JobID)
            : null;

    /// <summary>
    /// The AdvInfo only lends its likeness; the numbers come from the status. Rank gets no job
    /// here, so the job stays as SettingObject left it.
    /// </summary>
    public static BattleCharacter? ActiveTestMonster(int id, AdvInfo? advInfo, BattleStatus status, int tileX, int tileY, int group, bool bSummon) =>
        Rank(ActiveTestMonster(id, status, TileAt(tileX, tileY), group, false, bSummon, advInfo is null ? null : new() { Likeness = advInfo }), status.Level);

    public static BattleCharacter? ActiveTestMonster(int id, BattleStatus status, int tileX, int tileY, int group) =>
        Rank(ActiveTestMonster(id, status, TileAt(tileX, tileY), group, false, false, null), status.Level);

    /// <summary>
    /// The other forms for monsters end here. It sets neither level nor job, so whoever calls it
    /// directly wraps it in Rank, as PlaceGoblin does.
    /// </summary>
    public static BattleCharacter? ActiveTestMonster(int id, BattleStatus status, BattleTile? tile, int group, bool bPlayable, bool bSummon, SettingArgs? args)
    {
        // Stricter than for heroes: the tile must also hold no battle object.
        if (!CheckEmptyTile(tile) || tile!.m_BattleObject != null)
            return null;
        BattleCharacter? monster = Take(ResourceManager.Instance.m_BattleCharacterPool);
        if (monster == null)
            return null;
        monster.SettingObject(eBATTLE_OBJECT_CHARACTER, id, status, tile, group, bPlayable, bSummon, args);
        monster.SetDirection(eOBJECT_DIR.eDIR_RIGHT, false);
        // Follows SettingObject, which gives the monster this status.
        monster.Status.UpdateStatus(true);
        return monster;
    }

    /// <summary>
    /// Lets null pass through, so that it can be put around any placing call. Without a job, as in
    /// Rank(monster, 5), only the level changes.
    /// </summary>
    static T? Rank<T>(T? placed, int level, int? job = null) where T : BattleObject
    {
        if (placed == null)
            return null;
        placed.Level = level;
        placed.Job = job ?? placed.Job;
        return placed;
    }

    /// <summary>
    /// Null both when there is no such pool and when the pool has nothing to give.
    /// </summary>
    static T? Take<T>(CGameObjectPool<T>? pool) where T : BattleObject => pool?.pop();

    /// <summary>A foe of the heroes, who takes as many tiles as his row says.</summary>
    public static BattleCharacter? ActiveFoe(int id, int level, int tileX, int tileY) =>
        RowOf(id) is { IsLarge: true } or { MonsterType: eBATTLE_MONSTER_TYPE.eGR_BOSS }
            ? ActiveTestGuildRaid(id, level, tileX, tileY, BattleObject.DEFAULT_MONSTER_GROUP)
            : ActiveTestMonster(id, level, tileX, tileY, BattleObject.DEFAULT_MONSTER_GROUP, false);

    /// <summary>A boss that needs all tiles of its size, from its own one on.</summary>
    public static BattleFissureCharacter? ActiveTestGuildRaid(int id, int level, int x, int y, int group) =>
        RowOf(id) is { Type: eBATTLE_OBJECT_CHARACTER } row
            ? Rank(ActiveTestGuildRaid(id, new BattleStatus(row.GetCharacterStatInfo(level)), TileAt(x, y), group), level, row.JobID)
            : null;

    public static BattleFissureCharacter? ActiveTestGuildRaid(int id, BattleStatus status, BattleTile? tile, int group)
    {
        // The row is needed beyond the tile check, as it holds the size.
        if (!CheckEmptyTile(tile) || RowOf(id) is not { } row)
            return null;
        // The given tile is the corner with the lowest indices. A size of 2 by 3 at (4, 1) needs x
        // 4 to 5 and y 1 to 3, six tiles in all; one that is missing or taken refuses the boss.
        for (int i = 0; i < row.Size.x; i++)
            for (int j = 0; j < row.Size.y; j++)
                if (!CheckEmptyTile(tile!.m_Index.x + i, tile.m_Index.y + j))
                    return null;
        BattleFissureCharacter? boss = Take(ResourceManager.Instance.m_BattleFissureCharacterPool);
        if (boss == null)
            return null;
        // A boss is given its row by this call as well, ahead of SettingObject.
        boss.SettingCharInfo(id);
        boss.SettingObject(eBATTLE_OBJECT_CHARACTER, id, status, tile, group, false, false, null);
        boss.SetDirection(eOBJECT_DIR.eDIR_RIGHT, false);
        boss.Status.UpdateStatus(true);
        return boss;
    }

    // ---- obstacles; one with a turn limit below 0 stays for good

    public static BattleObstacle? ActiveTestObstacle(int id, int tileX, int tileY, bool bCustom, int nLimitTurn) =>
        ActiveTestObstacle(id, TileAt(tileX, tileY), bCustom, nLimitTurn);

    public static BattleObstacle? ActiveTestObstacle(int id, BattleTile? tile, bool bCustom, int nLimitTurn) =>
        CheckEmptyTile(tile) ? ActiveTestObstacleDontCheckTile(id, tile, bCustom, nLimitTurn) : null;

    /// <summary>
    /// Here the caller chooses type and status, where the forms with only an id take the type from
    /// the row and the stats of level 1.
    /// </summary>
    public static BattleObstacle? ActiveTestObstacle(eBATTLE_OBJECT_TYPE objType, int id, BattleStatus status, BattleTile? tile, bool bCustom, int nLimitTurn) =>
        CheckEmptyTile(tile) ? PlaceObstacle(objType, id, status, tile, bCustom, nLimitTurn) : null;

    /// <summary>
    /// Takes the tile as it is, even a taken one or none; the caller answers for it.
    /// </summary>
    public static BattleObstacle? ActiveTestObstacleDontCheckTile(int id, BattleTile? tile, bool bCustom, int nLimitTurn) =>
        RowOf(id) is { } row ? PlaceObstacle(row.Type, id, new BattleStatus(row.GetCharacterStatInfo(1)), tile, bCustom, nLimitTurn) : null;

    /// <summary>
    /// Obstacles belong to group 0, aren't playable and count as summoned. The figure and the turn
    /// limit travel in the args.
    /// </summary>
    static BattleObstacle? PlaceObstacle(eBATTLE_OBJECT_TYPE objType, int id, BattleStatus status, BattleTile? tile, bool bCustom, int nLimitTurn)
    {
        BattleObstacle? obstacle = Take(ResourceManager.Instance.m_BattleObstaclePool);
        if (obstacle == null)
            return null;
        obstacle.SettingObject(objType, id, status, tile, 0, false, true, new() { HasOwnFigure = bCustom, TurnLimit = nLimitTurn });
        return obstacle;
    }

    // ---- others

    public static BattleNPC? ActiveTestNPC(int id, BattleStatus status, int tileX, int tileY, bool bPlayable, int group) =>
        ActiveTestNPC(id, status, TileAt(tileX, tileY), bPlayable, group);

    /// <summary>
    /// An NPC counts as summoned in any case, while the caller decides whether it is playable.
    /// </summary>
    public static BattleNPC? ActiveTestNPC(int id, BattleStatus status, BattleTile? tile, bool bPlayable, int group)
    {
        if (!CheckEmptyTile(tile))
            return null;
        BattleNPC? npc = Take(ResourceManager.Instance.m_BattleNPCPool);
        if (npc == null)
            return null;
        npc.SettingObject(eBATTLE_OBJECT_CHARACTER, id, status, tile, group, bPlayable, true, null);
        npc.SetDirection(eOBJECT_DIR.eDIR_LEFT, false);
        return npc;
    }

    /// <summary>A coffin for somebody; its tile comes later.</summary>
    public static BattleCoffin? ActiveTestCoffin(int id, BattleStatus status, int group, BattleObject imprisonObj)
    {
        // No tile is checked, as none is given: the coffin is set up with null, and the caller has
        // to place it.
        BattleCoffin? coffin = Take(ResourceManager.Instance.m_BattleCoffinPool);
        if (coffin == null)
            return null;
        // Skin and background are read from the one who is shut in, before the coffin itself is
        // set up.
        coffin.SetFaceName(imprisonObj.GetSkinName(), imprisonObj.GetFaceBGName());
        coffin.SettingObject(eBATTLE_OBJECT_CHARACTER, id, status, null, group, false, true, null);
        coffin.Status.UpdateStatus(true);
        return coffin;
    }

    /// <summary>What a stage hides on its free tiles: gold in up to three piles, a chest, a potion, a statue or the treasure goblin.</summary>
    public static List<BattleObject> ActiveRandomObjects(eRANDOM_OBJECT_TYPE eType, int objValue)
    {
        // Without a map the list is empty, and then nothing is placed.
        List<BattleTile> tiles = BattleMapManager.Instance.BattleMap.Alive()?.GetEmptyTileList(true, true) ?? [];
        return ActiveRandomObjects(eType, objValue, tiles);
    }

    /// <summary>The same on these tiles.</summary>
    public static List<BattleObject> ActiveRandomObjects(eRANDOM_OBJECT_TYPE eType, int objValue, List<BattleTile> tiles)
    {
        List<BattleObject> placed = [];
        if (tiles.Count == 0)
            return placed;
        // Shuffles the given list itself, so the caller finds it in another order. Taking tiles
        // from the front is then a random choice without repeats.
        UtilFunc.Shuffle(tiles);
        // Gold on two free tiles makes two piles; the other kinds take a single tile.
        int count = eType == eRANDOM_OBJECT_TYPE.eGOLD ? Math.Min(3, tiles.Count) : 1;
        // Without a chosen stage the floor is 1, and a level of 5 counts as 3. The limits keep
        // floor - 1 between 0 and 2 for the chest list; the goblin's skin is named by the same
        // number.
        int floor = Math.Clamp(PlayManager.Instance.selectStageInfo?.GetFloorInfo()?.lvl ?? 1, 1, 3);
        for (int i = 0; i < count; i++)
        {
            BattleObject? made = eType switch
            {
                eRANDOM_OBJECT_TYPE.eGOLD => ActiveTestObstacle(GoldID, tiles[i], false, -1),
                eRANDOM_OBJECT_TYPE.eTREASURE_BOX => ActiveTestObstacle(BattleObstacle.TRESURE_CHEST_IDS[floor - 1], tiles[i], false, -1),
                eRANDOM_OBJECT_TYPE.ePOTION => ActiveTestObstacle(PotionID, tiles[i], false, -1),
                eRANDOM_OBJECT_TYPE.eSTATUE => ActiveTestObstacle(StatueID, tiles[i], false, -1),
                eRANDOM_OBJECT_TYPE.eGOBLIN => PlaceGoblin(tiles[i], floor),
                _ => null,
            };
            // A failed one is left out without another try, so the result can be shorter than
            // count, or empty for an unknown type.
            if (made == null)
                continue;
            made.RandomObjType = eType;
            // Whole-number division: 100 in three piles gives 33 each. The share goes by the
            // planned count, even if a pile couldn't be placed. A goblin carries 0.
            made.AddObjVal = eType == eRANDOM_OBJECT_TYPE.eGOBLIN ? 0 : objValue / count;
            placed.Add(made);
        }
        return placed;
    }

    /// <summary>It takes one point of each hit, whatever that was worth.</summary>
    static BattleCharacter? PlaceGoblin(BattleTile tile, int floor)
    {
        // Checked before the status is made, which needs the row's stats.
        if (RowOf(GoblinID) is not { Type: eBATTLE_OBJECT_CHARACTER } row)
            return null;
        // The stats are those of level 1 on every floor; only the skin differs by floor.
        BattleStatus status = new(row.GetCharacterStatInfo(1));
        BattleCharacter? goblin = Rank(ActiveTestMonster(GoblinID, status, tile, BattleObject.DEFAULT_MONSTER_GROUP, false, false, null), 1, row.JobID);
        if (goblin == null)
            return null;
        goblin.m_Skel.SetSkin($"{floor}");
        // Set on the placed goblin, after SettingObject has prepared it: besides the single point
        // for each hit, it is left out as a target of the AI and barred from being restored.
        goblin.DamageValueOne = goblin.ExcludeAITarget = goblin.ProhibitionRestore = true;
        return goblin;
    }
}
