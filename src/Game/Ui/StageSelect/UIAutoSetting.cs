namespace Cairnwake.Game;

/// <summary>How often a stage is repeated by itself.</summary>
[Screen("ui_auto_setting", ScreenPlace.Dialog)]
public sealed class UIAutoSetting : UnbuiltScreen
{
    public void Load() { }
}
