namespace Cairnwake.Game;

/// <summary>The player's record of a quest.</summary>
public sealed partial class UserQuestInfo;
