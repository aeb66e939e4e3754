namespace Cairnwake.Game;

public sealed partial class UIRouletteEvent : UIEventBase
{
    /// <summary>Turns the wheel to where the answer says.</summary>
    public void StartAni(Json json) { }
}
