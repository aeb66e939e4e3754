namespace Cairnwake.Game;

/// <summary>What a stage's battle holds, and what it brings.</summary>
public static class StageRules
{
    /// <summary>No round is won in less time, at whatever speed.</summary>
    static readonly TimeSpan ShortestRound = TimeSpan.FromSeconds(2);

    /// <summary>A treasure goblin loses one for each blow, and has no more.</summary>
    const int ChestsOfGoblin = 3;

    /// <summary>Who waits there, with their levels.</summary>
    public static (int Id, int Level)[] Foes(StageInfo stage) =>
        [.. stage.spawnInfo.Split(';').Select(XmlRow.ToInt).Chunk(2).Where(foe => foe.Length == 2).Select(foe => (foe[0], foe[1]))];

    /// <summary>The first half of the first journey is without champions; each later journey has one more.</summary>
    public static int Champions(StageInfo stage) => (stage.GetFloorInfo()?.lvl ?? 1) - (stage.GetStageNumber() > 5 ? 0 : 1);

    /// <summary>The value of what lies around in a round: gold, or a chest.</summary>
    public static int Treasure(StageInfo stage, eRANDOM_OBJECT_TYPE type) => type switch
    {
        eRANDOM_OBJECT_TYPE.eGOLD => stage.rewardGoldMin / 4,
        eRANDOM_OBJECT_TYPE.eTREASURE_BOX => 1,
        _ => 0,
    };

    /// <summary>The heroes can bring home so much of what lay around. Only one round of a stage has something.</summary>
    public static bool CanBeFound(StageSetup setup, int found) =>
        found >= 0 && found <= setup.mapInfo.Max(round => round.addObjType == eRANDOM_OBJECT_TYPE.eGOBLIN ? ChestsOfGoblin : round.addObjVal);

    /// <summary>Whoever has won this one, the first of the second floor, finds dark tokens in every stage from then on: one for each star.</summary>
    public const int OpensDarkTokens = 20101;

    /// <summary>Each round takes a turn at least. A clock that was set back meanwhile says nothing about the time.</summary>
    public static bool CanBeWon(StageSetup setup, TimeSpan time, int turns) => (time < TimeSpan.Zero || time >= ShortestRound * setup.mapInfo.Length) && turns >= setup.mapInfo.Length;

    /// <summary>One for the victory, one for heroes who are still standing, one for being quick.</summary>
    public static int Stars(StageInfo stage, int standing, int turns) => 1 + (standing >= stage.advAlive ? 1 : 0) + (turns <= stage.turnLimit ? 1 : 0);

    /// <summary>The tiles that so many heroes can walk in so many turns. No battle lasts for ever.</summary>
    public static int MostSteps(int heroes, int turns) => heroes * Math.Clamp(turns, 0, 100) * 10;

    /// <summary>How much further one battle can bring a quest.</summary>
    public static int MostProgress(QuestInfo quest, StageInfo stage, StageSetup setup) => quest.m_Type switch
    {
        QuestInfo.eQUEST_TYPE.eHUNT => CountFoes(setup),
        QuestInfo.eQUEST_TYPE.eCOLLECT => Collectables(stage.GetFloorInfo()?.lvl ?? 1).Most,
        _ => quest.m_nCompleteVal,
    };

    // By the last two digits of the boss who gives the occasion.
    static readonly Dictionary<int, int> FeatsWithBosses = new()
    {
        [1] = 223, [2] = 224, [3] = 225, [5] = 227, [6] = 228, [7] = 229, [8] = 230, [9] = 231, [10] = 231, [11] = 232, [12] = 233, [13] = 234,
    };

    /// <summary>The feats that can be done in a battle, and how often.</summary>
    public static IEnumerable<(int Feat, int Times)> Feats(StageInfo stage, StageSetup setup, QuestInfo.eQUEST_TYPE? quest)
    {
        yield return (226, 1);
        yield return (250, CountFoes(setup));
        yield return (251, 10 * setup.mapInfo.Length);
        if (Array.Exists(setup.mapInfo, round => round.addObjType == eRANDOM_OBJECT_TYPE.eGOBLIN))
            yield return (207, 1);
        if (quest is QuestInfo.eQUEST_TYPE.eRESCUE or QuestInfo.eQUEST_TYPE.eESCORT or QuestInfo.eQUEST_TYPE.eINVESTIGATE)
            yield return (quest switch { QuestInfo.eQUEST_TYPE.eRESCUE => 215, QuestInfo.eQUEST_TYPE.eESCORT => 216, _ => 221 }, 1);
        foreach ((int foe, _) in Foes(stage))
            if (IsBoss(foe) && FeatsWithBosses.TryGetValue(foe % 100, out int feat))
                yield return (feat, 1);
    }

    public static bool IsBoss(int foe) =>
        CharacterInfoManager.Instance.GetCharacterInfo(foe) is { MonsterType: eBATTLE_MONSTER_TYPE.eMBOSS or eBATTLE_MONSTER_TYPE.eBOSS };

    static int CountFoes(StageSetup setup) => setup.mapInfo.Sum(round =>
        round.charSpawnInfo.Count(spawn => CharacterInfoManager.Instance.GetCharacterInfo(spawn.charId) is { Type: eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_CHARACTER }));

    /// <summary>How many things to collect lie in a battle, by the floor's difficulty.</summary>
    public static (int Fewest, int Most) Collectables(int lvl) => (Math.Clamp(lvl, 1, 3) + 2, Math.Clamp(lvl, 1, 3) + 4);
}
