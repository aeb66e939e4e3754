namespace Cairnwake.Game;

/// <summary>Shows that a stage repeats itself.</summary>
public sealed class UI_Battle_AutoSetting : UnbuiltPart
{
    /// <summary>Begins the next run.</summary>
    public void StartAuto() { }

    /// <summary>Ends the repeats.</summary>
    public void InitStageAuto() => Object.Active = false;
}
