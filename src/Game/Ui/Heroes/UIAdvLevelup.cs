namespace Cairnwake.Game;

/// <summary>Raises a hero's level with food.</summary>
[Screen("ui_adv_levelup", ScreenPlace.Dialog)]
public sealed class UIAdvLevelup : UnbuiltScreen
{
    public void Load(AdvInfo advInfo) { }

    /// <summary>Writes on the hero's page what the new levels brought.</summary>
    public void UpdateStatText() { }
}
