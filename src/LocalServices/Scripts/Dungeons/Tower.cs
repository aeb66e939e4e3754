namespace Cairnwake.LocalServices;

/// <summary>Battles of the hardship tower.</summary>
sealed class TowerScripts() : BattleScripts(BattleModeBase.eMODE.eHARD_SHIP_TOWER)
{
    [Script("/hardship_tower/enter_tower.php")]
    void Enter()
    {
        HardShipTowerInfo floor = Floor(Int("enterFloorId"));
        if (!IsOpen(floor))
            throw new Refusal("ERR_TOO_EARLY");
        Take(ePAY_TYPE.eHT_KEY, 1);
        RoundSetup round = floor.SetUp();
        Begin(floor.id, [round]);
        Tell("towerInfo", round);
    }

    /// <summary>A floor gives its rewards once in a month. Later victories can only bring more stars.</summary>
    [Script("/hardship_tower/clear_tower.php", Things = "gachaBox")]
    void Win()
    {
        BattleRecord battle = Won();
        HardShipTowerInfo floor = Floor(battle.row);
        int stars = Stars(floor, battle);
        TowerRecord? record = Player.HTInfo.Find(one => one.floorId == floor.id);
        if (record is null)
        {
            Player.HTInfo.Add(record = new TowerRecord { floorId = floor.id });
            Reward(floor.rewardType, floor.rewardVal);
        }
        if (floor.id > Player.HTHighFloor && floor.Floor() % 10 == 0)
            Announce(ChattingMsg.eCHAT_TYPE.eHS_END_FLOOR, Player, new { dungeonId = floor.id });
        record.clearStarCnt = Math.Max(record.clearStarCnt, stars);
        Player.HTHighFloor = Math.Max(Player.HTHighFloor, floor.id);
        TellOfPlayer("updateHTInfo", Player.HTInfo);
        Tell("clearStarCnt", stars);
        Teach(battle, BattleRules.Experience(floor.MonLvl));
        Player.Did(Deed.ClearTowerFloor);
    }

    static HardShipTowerInfo Floor(int id) => HardShipTowerManager.Instance.GetTower(id) ?? throw new Refusal("ERR_2");

    /// <summary>Each floor opens the next one. The second climb begins for who has been on top of the first.</summary>
    bool IsOpen(HardShipTowerInfo floor) => floor.Floor() > 1
        ? Player.HTInfo.Exists(record => record.floorId == floor.id - 1)
        : Player.HTHighFloor >= floor.id - 1;

    /// <summary>The game tells how many goals were met. It is believed for those that leave no trace here.</summary>
    int Stars(HardShipTowerInfo floor, BattleRecord battle)
    {
        int[] jobs = [.. battle.heroes.Select(id => CharacterInfoManager.Instance.GetCharacterInfo(Hero(id).charId)?.JobID ?? 0)];
        bool?[] met = [.. floor.StarType.Zip(floor.StarVal, (star, value) => HardShipTowerInfo.IsMet(star, value, jobs, battle.turns, Int("totalMoveCount"), battle.fallen.Count))];
        int known = met.Count(isMet => isMet == true);
        return Math.Clamp(Int("clearStarCnt"), known, known + met.Count(isMet => isMet is null));
    }
}
