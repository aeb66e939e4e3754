namespace Cairnwake.Game;

/// <summary>A hero that somebody owns.</summary>
public sealed partial class AdvInfo
{
    public int id { get; set; }
    public CharInfo charInfo { get; set; } = new();
    public int lvl { get; set; }
    public int trans { get; set; }
    public int training { get; set; }
    public int SkinId { get; set; }
}
