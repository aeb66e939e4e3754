namespace Cairnwake.Game;

/// <summary>The rewards for the time played today.</summary>
public sealed class UIConnectEvent : UIEventBase
{
    /// <summary>Stamps a reward, from 1 on, and then shows what it was.</summary>
    public void StartStampAni(Json json, int index) { }
}
