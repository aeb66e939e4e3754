namespace Cairnwake.Game;

/// <summary>What a stage's battle holds, and what it brings.</summary>
public static class StageRules
{
    /// <summary>No round is won in less time, at whatever speed.</summary>
    public static readonly TimeSpan ShortestRound = TimeSpan.FromSeconds(2);

    /// <summary>One for being hit often enough is all that a treasure goblin can lose.</summary>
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

    /// <summary>The most that the heroes can bring home of it.</summary>
    public static int MostFound(RoundSetup round) => round.addObjType == eRANDOM_OBJECT_TYPE.eGOBLIN ? ChestsOfGoblin : round.addObjVal;

    /// <summary>One for the victory, one for heroes who are still standing, one for being quick.</summary>
    public static int Stars(StageInfo stage, int standing, int turns) => 1 + (standing >= stage.advAlive ? 1 : 0) + (turns <= stage.turnLimit ? 1 : 0);

    /// <summary>How much further one battle can bring a quest.</summary>
    public static int MostProgress(QuestInfo quest, StageInfo stage, StageSetup setup) => quest.m_Type switch
    {
        QuestInfo.eQUEST_TYPE.eHUNT => setup.mapInfo.Sum(round => round.charSpawnInfo.Count(spawn => CharacterInfoManager.Instance.GetCharacterInfo(spawn.charId)?.Type == eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_CHARACTER)),
        QuestInfo.eQUEST_TYPE.eCOLLECT => Collectables(stage.GetFloorInfo()?.lvl ?? 1).Most,
        _ => quest.m_nCompleteVal,
    };

    /// <summary>How many things to collect lie in a battle, by the floor's difficulty.</summary>
    public static (int Fewest, int Most) Collectables(int lvl) => (Math.Clamp(lvl, 1, 3) + 2, Math.Clamp(lvl, 1, 3) + 4);
}
