namespace Cairnwake.Game;

public sealed class UIRouletteEvent : UIEventBase
{
    /// <summary>Turns the wheel to where the answer says.</summary>
    public void StartAni(Json json) { }
}
