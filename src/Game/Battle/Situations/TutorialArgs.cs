namespace Cairnwake.Game;

/// <summary>What the player is about to do in the first battle, for its script to allow or refuse.</summary>
public sealed class TutorialArgs
{
    public BattleObject? Character { get; init; }
    public BattleTile? Tile { get; init; }
    public BattleSkillBase? Skill { get; init; }

    /// <summary>The way stood drawn already, and a tap agrees to it.</summary>
    public bool Confirms { get; init; }
}
