namespace Cairnwake.Game;

/// <summary>The way from the team into the battle.</summary>
public sealed class BtnInGameStart : Component
{
    public StageInfo? enterStageInfo { get; set; }
    /// <summary>The opponent in the arena, or the match to be avenged; 0 for none.</summary>
    public int MatchUserId, RevengeMatchId;
}
