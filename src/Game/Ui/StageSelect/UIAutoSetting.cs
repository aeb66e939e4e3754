namespace Cairnwake.Game;

/// <summary>How often a stage is repeated by itself.</summary>
public sealed partial class UIAutoSetting : UnbuiltScreen
{
    public void Load() { }
}
