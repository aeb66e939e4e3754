namespace Cairnwake.Game;

/// <summary>What only some of those have who are put on the field.</summary>
public sealed class SettingArgs
{
    /// <summary>A hero of the other player.</summary>
    public bool IsOpponent { get; init; }

    /// <summary>The hero whose skills and gear somebody brings along who was called in his likeness.</summary>
    public AdvInfo? Likeness { get; init; }

    /// <summary>An obstacle that doesn't look as its kind usually does.</summary>
    public bool HasOwnFigure { get; init; }

    /// <summary>After so many turns an obstacle goes; below 0 it stays for good.</summary>
    public int TurnLimit { get; init; } = -1;
}
