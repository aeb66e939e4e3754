using static Cairnwake.Game.BattleModeBase.eMODE;
using static Cairnwake.Game.RandomBattleBase.eRANDOM_BATTLE_TYPE;

namespace Cairnwake.Game;

/// <summary>What a stage's battle holds, and what it brings.</summary>
public static class StageRules
{
    const int FirstFloor = 101;

    /// <summary>A treasure goblin loses one for each blow, and has no more.</summary>
    const int ChestsOfGoblin = 3;

    /// <summary>From the number of a map to that of the same one on the next journey.</summary>
    const int NextJourney = 1000;

    /// <summary>
    /// The rounds of a stage, which all journeys share. Floors without maps of their own are fought like the first one, by
    /// other foes.
    /// </summary>
    public static RoundSetup[] SetUp(StageInfo stage) => [.. stage.GetMapInfoList().Select(map =>
    {
        RoundInfo round = RoundManager.Instance.GetRound(eSTAGE, map.Id - NextJourney * ((stage.GetFloorInfo()?.lvl ?? 1) - 1)) ?? Borrowed(stage, map);
        return new RoundSetup
        {
            mapId = map.Id, charSpawnInfo = round.Place(map.advSpawnDir, Foes(stage), stage.GetFloorNumber()),
            addObjType = round.addObjType, addObjVal = Treasure(stage, round.addObjType),
        };
    })];

    /// <summary>The last round is like the last one there, for that is where bosses wait.</summary>
    static RoundInfo Borrowed(StageInfo stage, MapInfo map)
    {
        StageInfo like = WorldMapManager.Instance.GetStageInfo(FirstFloor * 100 + stage.GetStageNumber())!;
        int step = map == stage.endPoint ? like.mapStep : Math.Min(map.step, Math.Max(1, like.mapStep - 1));
        return RoundManager.Instance.GetRound(eSTAGE, like.GetMapInfoStep(step)!.Id)!;
    }

    // A crowd is weaker than usual.
    const int Mimics = 4, Flock = 6, Crowd = 8, CrowdsLevel = 75;

    const int Crow = 200001, Stork = 200022, FloorOfStorks = 5;

    /// <summary>
    /// Now and then the first round of a stage is another one: chests on the second stage, crowds on the fourth, sixth and
    /// eighth, a flock on the ninth. All other stages have none.
    /// </summary>
    public static RoundSetup? Surprise(StageInfo stage, int mapId)
    {
        (int Id, int Level)[] foes = Foes(stage);
        FloorInfo? floor = stage.GetFloorInfo();
        int bird = (floor?.FloorNumber >= FloorOfStorks ? Stork : Crow) + 1000 * ((floor?.lvl ?? 1) - 1);
        return stage.GetStageNumber() switch
        {
            2 => Round(eTREASURE_CHEST_AND_MIMIC, Mimics, _ => (BattleObstacle.MIMIC_IDS[0], foes[0].Level)),
            4 or 6 or 8 => Round((RandomBattleBase.eRANDOM_BATTLE_TYPE)World.Current.Chance.Int((int)eMASSIVE_BATTLE_1, (int)eMASSIVE_BATTLE_4), Crowd,
                number => (foes[number % foes.Length].Id, Math.Max(1, foes[0].Level * CrowdsLevel / 100))),
            9 => Round(eDRAK_BATS, Flock, _ => (bird, foes[0].Level)),
            _ => null,
        };

        RoundSetup Round(RandomBattleBase.eRANDOM_BATTLE_TYPE type, int count, Func<int, (int Id, int Level)> foe) => new()
        {
            mapId = mapId, randomBattleType = type, charSpawnInfo = [.. Enumerable.Range(0, count).Select(foe).Select(one => new SpawnSetup { charId = one.Id, lvl = one.Level })],
        };
    }

    /// <summary>Who waits there, with their levels.</summary>
    public static (int Id, int Level)[] Foes(StageInfo stage) =>
        [.. stage.spawnInfo.Split(';').Select(XmlRow.ToInt).Chunk(2).Where(foe => foe.Length == 2).Select(foe => (foe[0], foe[1]))];

    /// <summary>The first half of the first journey is without champions; each later journey has one more.</summary>
    public static int Champions(StageInfo stage) => (stage.GetFloorInfo()?.lvl ?? 1) - (stage.GetStageNumber() > 5 ? 0 : 1);

    /// <summary>The value of what lies around in a round: as much gold as the victory brings, for it costs a turn, or a chest.</summary>
    static int Treasure(StageInfo stage, eRANDOM_OBJECT_TYPE type) => type switch
    {
        eRANDOM_OBJECT_TYPE.eGOLD => stage.rewardGoldMax,
        eRANDOM_OBJECT_TYPE.eTREASURE_BOX => 1,
        _ => 0,
    };

    /// <summary>The heroes can bring home so much of what lay around. Only one round of a stage has something.</summary>
    public static bool CanBeFound(RoundSetup[] rounds, int found) =>
        found >= 0 && found <= rounds.Max(round => round.addObjType == eRANDOM_OBJECT_TYPE.eGOBLIN ? ChestsOfGoblin : round.addObjVal);

    /// <summary>One for the victory, one for heroes who are still standing, one for being quick.</summary>
    public static int Stars(StageInfo stage, int standing, int turns) => 1 + (standing >= stage.advAlive ? 1 : 0) + (turns <= stage.turnLimit ? 1 : 0);

    /// <summary>How much further one battle can bring a quest.</summary>
    public static int MostProgress(QuestInfo quest, StageInfo stage, RoundSetup[] rounds) => quest.m_Type switch
    {
        QuestInfo.eQUEST_TYPE.eHUNT => BattleRules.CountFoes(rounds),
        QuestInfo.eQUEST_TYPE.eCOLLECT => Collectables(stage.GetFloorInfo()?.lvl ?? 1).Most,
        _ => quest.m_nCompleteVal,
    };

    /// <summary>The feat that a quest gives occasion to.</summary>
    public static int? Feat(QuestInfo.eQUEST_TYPE quest) => quest switch
    {
        QuestInfo.eQUEST_TYPE.eRESCUE => 215,
        QuestInfo.eQUEST_TYPE.eESCORT => 216,
        QuestInfo.eQUEST_TYPE.eINVESTIGATE => 221,
        _ => null,
    };

    /// <summary>How many things to collect lie in a battle, by the floor's difficulty.</summary>
    public static (int Fewest, int Most) Collectables(int lvl) => (Math.Clamp(lvl, 1, 3) + 2, Math.Clamp(lvl, 1, 3) + 4);
}
