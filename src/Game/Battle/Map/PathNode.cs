namespace Cairnwake.Game;

/// <summary>What a path search knows of a tile: the cheapest way there so far, and how far the end may still be.</summary>
public sealed class PathNode
{
    public int f => g + h;
    public int g { get; private set; }
    public int h { get; private set; }

    /// <summary>Where that way comes from; none at its start.</summary>
    public BattleTile? Parent { get; private set; }

    public void SettingValue(BattleTile? parent, int g, int h) => (Parent, this.g, this.h) = (parent, g, h);
}
