namespace Cairnwake.Game;

/// <summary>The account's new level.</summary>
public sealed partial class UILevelupPopup : UnbuiltPart
{
    public void Load(string title, string level, string text) { }
}
