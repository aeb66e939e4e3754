namespace Cairnwake.Game;

/// <summary>The list of heroes.</summary>
public sealed partial class UIAdvList : Component
{
    public void LoadAdvList(bool resetPosition) { }

    public void SelectAdv(AdvInfo? advInfo) { }
}
