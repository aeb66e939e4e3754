namespace Cairnwake.Game;

/// <summary>The menu of a battle that rests.</summary>
public sealed class UI_Battle_Pause : Component
{
    [FromLayout] public BtnHelp btnScarecrowEvent;
}
