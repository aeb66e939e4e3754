namespace Cairnwake.Game;

/// <summary>How far the player has come. The rows of the tables, which are the same for everybody, ask here by their numbers.</summary>
public sealed partial class UserInfo
{
    /// <summary>The stars of the best victory.</summary>
    public Dictionary<int, int> StageStars { get; } = [];
    public Dictionary<int, int> FissureStars { get; } = [];

    /// <summary>The rewards for the stars of a floor that were taken, a bit for each.</summary>
    public Dictionary<int, int> TakenFloorRewards { get; } = [];

    /// <summary>The quests of the stage that is played, by the round in which each takes place.</summary>
    public Dictionary<int, UserQuestInfo> QuestsOfRounds { get; } = [];
}
