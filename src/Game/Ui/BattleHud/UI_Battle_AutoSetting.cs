namespace Cairnwake.Game;

/// <summary>Shows that a stage repeats itself.</summary>
public sealed class UI_Battle_AutoSetting : UnbuiltPart
{
    /// <summary>Ends the repeats.</summary>
    public void InitStageAuto() => Object.Active = false;
}
