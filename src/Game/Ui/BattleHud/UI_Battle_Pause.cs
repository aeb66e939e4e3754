namespace Cairnwake.Game;

/// <summary>The menu of a battle that rests.</summary>
public sealed class UI_Battle_Pause : UnbuiltPart
{
    [FromLayout] public BtnHelp btnScarecrowEvent;

    /// <summary>Tells what this battle asks for.</summary>
    public void Load() { }
}
