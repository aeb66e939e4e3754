namespace Cairnwake.Game;

/// <summary>A hero who was hired, or a new skin.</summary>
[Screen("ui_pub_popup", ScreenPlace.Dialog)]
public sealed class UIPubEMPLPopup : UnbuiltScreen
{
    public void Load(CharInfo charInfo) { }

    public void Load(string title, int skinId) { }
}
