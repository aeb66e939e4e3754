/*
 * Fills the battle map for a new round and keeps no state of its own beyond the mode; what it
 * places goes to PlayManager, TurnManager and the map. SettingObject serves rounds against
 * monsters and either hands the layout to a random battle or runs party, spawns, quest and lucky
 * find in that order. SettingBattleObjectForPVP serves matches and sets both teams by one spawn
 * set. The map must already exist, and the order of steps matters, because later ones choose among
 * the tiles that earlier ones left free. PreviewMode and RandomBattleBase borrow the static
 * methods for single heroes.
 */
namespace Cairnwake.Game;

/// <summary>
/// Stands everybody on the map when a round begins: the party on its places, then what the server has set up, then what a
/// quest or a lucky find adds. Who has no free tile, or no row, stays away.
/// </summary>
sealed class Placement(BattleModeBase mode)
{
    const int DefaultArenaSpawns = 1;

    static PlayManager Battle => PlayManager.Instance;

    /// <summary>A hero of the first level who isn't the player's, alone on a tile. He has no skills yet.</summary>
    public static BattleCharacter ActivePlayerObject(int id, int x, int y)
    {
        AdvInfo hero = new();
        hero.Parse(id, 1);
        StagePlayerInfo player = new();
        player.Parse(hero);
        // He joins whoever is already listed, so a caller who wants him alone empties the list
        // first, as PreviewMode does.
        Battle.CurrentPlayerInfoList.Add(player);
        Battle.AddPlayerSpawnTile(id, x, y);
        BattleCharacter placed = ObjectFactory.ActiveTestPlayer(hero, player.Status!, x, y)!;
        placed.SetDirection(eOBJECT_DIR.eDIR_RIGHT, false);
        // Must come before the caller teaches him anything, or those skills would go too.
        placed.Kit.ReleaseSkillList();
        return placed;
    }

    // ---- a round against monsters

    public void SettingObject(Json json, UserQuestInfo? quest, bool bFixedAllChampion)
    {
        // Set anew each round, so that no earlier random battle stays in charge. Types for which
        // Create has no class, such as eFREE_FOR_ALL, give null and lead to the usual layout.
        Battle.RandomBattle = RandomBattleBase.Create((RandomBattleBase.eRANDOM_BATTLE_TYPE)json["randomBattleType"].Int);
        if (Battle.RandomBattle is { } random)
        {
            // The random battle places heroes and foes itself, so the start layout, the quest and
            // the lucky find are passed over. Guests come after it because they need a hero to
            // stand beside.
            random.SettingBattleObject(json["charSpawnInfo"]);
            PlaceGuests();
        }
        else
        {
            PlaceParty(mode.GetStartDir(json));
            PlaceSpawns(json["charSpawnInfo"], bFixedAllChampion);
            // After the spawns, since a wanted foe takes his level from those already standing
            // there.
            if (quest is not null && quest.IsProgressPossible())
                SettingObjectForQuest(quest);
            SettingRandomObject(json);
        }
        // Raised last on both paths, so that listeners find everybody in place.
        Battle.UpdateSituation(eSITUATION.eEND_SETTING_OBJECTS, null, null);
    }

    /// <summary>The fallen are not placed, but their tile is kept for when they rise.</summary>
    void PlaceParty(int layout)
    {
        foreach (StagePlayerInfo player in Battle.CurrentPlayerInfoList)
            if (PlaceOf(layout, player.Pos) is { } place)
                PlaceHero(player, place.TileX, place.TileY, place.Direction);
        // Unlike a hero, a fallen companion is skipped altogether, and no spawn tile is recorded
        // for him.
        foreach (StageNPCInfo npc in Battle.CurrentNPCInfoList)
            if (npc.Status.CurrentHP > 0 && PlaceOf(layout, npc.Pos) is { } place)
                Face(ObjectFactory.ActiveTestNPC(npc.CharacterID, npc.Status, place.TileX, place.TileY, false, BattleObject.PLAYER_GROUP), place.Direction);
    }

    /// <summary>None if he has fallen, or can't stand there.</summary>
    public static BattleObject? PlaceHero(StagePlayerInfo player, int x, int y, eOBJECT_DIR direction)
    {
        // Without both his data and his status he gets not even a spawn tile.
        if (player is not { AdvInfo: { } hero, Status: { } status })
            return null;
        Battle.AddPlayerSpawnTile(player.CharacterID, x, y);
        BattleObject? placed = player.IsDead() ? null : ObjectFactory.ActiveTestPlayer(hero, status, x, y);
        Face(placed, direction, player.Speed);
        return placed;
    }

    /// <summary>Whoever is brought through stands as near as there is room to somebody of the party.</summary>
    static void PlaceGuests()
    {
        // Gathered once before the loop, so guests placed here don't serve as neighbours for the
        // next ones.
        List<BattleObject> party = TurnManager.Instance.GetAllTurnObjectList().FindAll(unit => unit.IsPlayerside(true, true));
        foreach (StageNPCInfo npc in Battle.CurrentNPCInfoList)
        {
            // One member is drawn for each living guest, with both bounds included: in a party of
            // three the index is 0 to 2. If that member has no empty tile near him the guest stays
            // away; no other member is tried.
            if (npc.Status.CurrentHP <= 0 || party.Count == 0 || party[World.Current.Chance.Int(0, party.Count - 1)].CurrentTile.Alive() is not { } beside
                || beside.Map!.GetEmptyTileList(beside, true) is not [var tile, ..])
                continue;
            ObjectFactory.ActiveTestNPC(npc.CharacterID, npc.Status, tile, false, BattleObject.PLAYER_GROUP).Alive()?.LookAt(beside.GetMidPos());
        }
    }

    /// <summary>Places of a team count from 1, those of a layout from 0.</summary>
    static PlayerSpawnInfo? PlaceOf(int layout, int pos) => PlayerSpawnManager.Instance.GetPlayerSpawnInfo(layout, pos - 1);

    /// <summary>
    /// Accepts null, so callers can pass on a failed placement unchecked. Speed is forced only
    /// where one is given.
    /// </summary>
    static void Face(BattleObject? placed, eOBJECT_DIR direction, int? speed = null)
    {
        if (placed == null)
            return;
        placed.SetDirection(direction, true);
        if (speed is { } forced)
            placed.Status.SettingForcedValue(eSTATUS.eSPEED, forced);
    }

    void PlaceSpawns(Json spawns, bool allChampions)
    {
        // Entries without a fixed place wait here until all fixed ones stand, or they could take a
        // tile that a later entry names.
        List<CharInfo> strayThings = [];
        List<(CharInfo Row, Json Entry)> strayMonsters = [];
        foreach (Json entry in spawns)
        {
            if (CharacterInfoManager.Instance.GetCharacterInfo(entry["charId"].Int) is not { } row)
                continue;
            bool monster = row.Type == eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_CHARACTER;
            (int x, int y) = (entry["x"].Int, entry["y"].Int);
            // One "r" is enough to make the whole place random: with x "r" and y 3, the 3 is
            // ignored.
            if (IsAnywhere(entry["x"]) || IsAnywhere(entry["y"]))
            {
                if (monster)
                    strayMonsters.Add((row, entry));
                else
                    strayThings.Add(row);
            }
            else if (monster)
            {
                Settle(row, entry, x, y);
            }
            else if (row.Type == eBATTLE_OBJECT_TYPE.eBATTLE_WEEKDUNGEON_GUST)
            {
                mode.SettingGust(row.ID, new Point2(x, y));
            }
            else
            {
                Face(ObjectFactory.ActiveTestObstacle(row.ID, x, y, false, -1), (eOBJECT_DIR)entry["dir"].Int);
            }
        }
        // Zip ends with the shorter list, so things beyond the number of empty tiles are left out.
        foreach ((CharInfo thing, BattleTile tile) in strayThings.Zip(EmptyTiles(false, false)))
            ObjectFactory.ActiveTestObstacle(thing.ID, tile, false, -1);
        // The empty tiles are asked for again, because the stray things have just taken some.
        foreach (((CharInfo row, Json entry), BattleTile tile) in strayMonsters.Zip(EmptyTiles(false, false)))
            Settle(row, entry, tile.m_Index.x, tile.m_Index.y);

        void Settle(CharInfo row, Json entry, int x, int y)
        {
            // The goal may put another foe in place of the listed one; without a goal, or without
            // an answer from it, the listed id stands.
            BattleObject? monster = ObjectFactory.ActiveFoe(Battle.Goal?.FoeFor(row.ID) ?? row.ID, entry["lvl"].Int, x, y);
            Face(monster, (eOBJECT_DIR)entry["dir"].Int);
            if (monster != null)
                monster.SetChampion(allChampions || Battle.HasChampionData(entry));
        }

        static bool IsAnywhere(Json place) => string.Equals(place.Text, "r", StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>
    /// In random order, and empty if there is no map, so callers may simply take from the front.
    /// </summary>
    static List<BattleTile> EmptyTiles(bool withoutThings, bool withoutSearches)
    {
        List<BattleTile> tiles = BattleMapManager.Instance.BattleMap.Alive()?.GetEmptyTileList(withoutThings, withoutSearches) ?? [];
        UtilFunc.Shuffle(tiles);
        return tiles;
    }

    // ---- what a quest wants, and finds

    static void SettingObjectForQuest(UserQuestInfo quest)
    {
        if (quest.QuestInfo is not { m_nCharID: not 0 and var id } info || CharacterInfoManager.Instance.GetCharacterInfo(id) is not { } row)
            return;
        switch (info.m_Type)
        {
            case QuestInfo.eQUEST_TYPE.eWANTED when row.Type == eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_CHARACTER && EmptyTiles(false, false) is [var tile, ..]:
                // The highest level among those not on the player's side: beside foes of 3 and 7
                // he gets 7. The appended 1 keeps Max from throwing when there are none.
                int level = TurnManager.Instance.TurnObjectList.Where(unit => unit.Group != BattleObject.PLAYER_GROUP).Select(unit => unit.Level).Append(1).Max();
                BattleCharacter? wanted = ObjectFactory.ActiveTestMonster(id, level, tile.m_Index.x, tile.m_Index.y, BattleObject.DEFAULT_MONSTER_GROUP, false);
                if (wanted != null)
                    wanted.SetChampion(true);
                break;
            case QuestInfo.eQUEST_TYPE.eCOLLECT:
                // Sorting keeps the shuffled order within each group and puts hidden tiles last.
                // With 3 wanted, 2 open tiles and 5 hidden ones, both open tiles and one hidden
                // tile are used.
                foreach (BattleTile free in EmptyTiles(true, false).OrderBy(tile => tile.IsHidden).Take(quest.tempValue))
                    ObjectFactory.ActiveTestObstacle(id, free, false, -1);
                break;
            case QuestInfo.eQUEST_TYPE.eRESCUE:
                BattleStatus status = new(row.GetCharacterStatInfo(1));
                status.UpdateStatus(true);
                ObjectFactory.ActiveTestNPC(id, status, info.m_TileIndex.x, info.m_TileIndex.y, false, BattleObject.PLAYER_GROUP);
                break;
            case QuestInfo.eQUEST_TYPE.eINVESTIGATE:
                PlaceToSearch(info);
                break;
        }
    }

    /// <summary>A thing that is searched from a tile beside it. Without a free one it is not there at all.</summary>
    static void PlaceToSearch(QuestInfo info)
    {
        BattleTile? tile = BattleMapManager.Instance.GetBattleTile(info.m_TileIndex.x, info.m_TileIndex.y);
        if (tile == null)
            return;
        // The quest's tile is fixed, so whatever stands there gives way. It isn't brought back if
        // the search fails to find room below.
        if (tile.m_BattleObject != null)
            tile.m_BattleObject.ReturnObject();
        BattleObstacle? thing = ObjectFactory.ActiveTestObstacle(info.m_nCharID, tile, false, -1);
        if (thing == null)
            return;
        List<BattleTile> beside = BattleMapManager.Instance.Get4SideTileList(tile).FindAll(side => side.m_BattleObject == null);
        if (beside.Count == 0)
        {
            thing.ReturnObject();
            return;
        }
        UtilFunc.Shuffle(beside);
        // Only this one neighbour, drawn by the shuffle, is marked as the place to search from.
        beside[0].InvestigationPoint = 1;
        Battle.Investigation.SettingInvestigationValue(thing);
    }

    static void SettingRandomObject(Json json)
    {
        // The kind is read only if a value was sent, and eNONE adds nothing.
        if (json.Has("addObjVal") && (eRANDOM_OBJECT_TYPE)json["addObjType"].Int is not eRANDOM_OBJECT_TYPE.eNONE and var kind)
            ObjectFactory.ActiveRandomObjects(kind, json["addObjVal"].Int);
    }

    // ---- two players

    /// <summary>Each side's own order becomes its speed, from 5 down, so that the sides take turns.</summary>
    public void SettingBattleObjectForPVP()
    {
        // A match has no random battle, and one left from an earlier round must not stay set.
        Battle.RandomBattle = null;
        ArenaSpawnInfoSet? spawns = ArenaManager.Instance.GetArenaSpawnInfo(PVPManager.Instance.ThisWeekMapId) ?? ArenaManager.Instance.GetArenaSpawnInfo(DefaultArenaSpawns);
        if (spawns is null)
            return;
        int speed = PVPMatchInfo.MAX_ADV_COUNT;
        // Fastest first: speeds of 40, 90 and 60 become 3, 5 and 4. PlaceHero isn't used here, as
        // it would force the hero's own speed instead of his rank.
        foreach (StagePlayerInfo player in Battle.CurrentPlayerInfoList.OrderByDescending(player => player.Speed))
        {
            if (PlaceOf(spawns.PlayerSpawnID, player.Pos) is not { } place || player is not { AdvInfo: { } hero, Status: { } status })
                continue;
            Battle.AddPlayerSpawnTile(player.CharacterID, place.TileX, place.TileY);
            // The count goes down only for the living, so a fallen hero leaves no gap in the
            // ranks.
            if (!player.IsDead())
                Face(ObjectFactory.ActiveTestPlayer(hero, status, place.TileX, place.TileY), eOBJECT_DIR.eDIR_RIGHT, speed--);
        }
        // Starts again from the top, so the fastest of each team share the same speed. Among equal
        // opponents the lower position goes first.
        speed = PVPMatchInfo.MAX_ADV_COUNT;
        foreach (PvPCharacterInfo other in PVPManager.Instance.CurrentUserInfo?.ArenaCharacterList.OrderByDescending(other => other.Speed).ThenBy(other => other.Position) ?? Enumerable.Empty<PvPCharacterInfo>())
        {
            if (PlaceOf(spawns.EnemySpawnID, other.Position) is not { } place)
                continue;
            BattleCharacter? placed = ObjectFactory.ActiveTestPVP(other.AdvInfo, other.Status, place.TileX, place.TileY);
            if (placed != null)
                Face(placed, eOBJECT_DIR.eDIR_LEFT, speed--);
        }
        spawns.CreateObstacleList();
    }
}
