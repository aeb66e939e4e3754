namespace Cairnwake.Game;

/// <summary>The list of heroes.</summary>
public sealed class UIAdvList : Component
{
    public void LoadAdvList(bool resetPosition) { }

    public void SelectAdv(AdvInfo? advInfo) { }
}
