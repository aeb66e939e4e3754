namespace Cairnwake.Game;

/// <summary>A hero that somebody owns.</summary>
public sealed partial class AdvInfo
{
    public int SkinId { get; set; }
}
