using System.Globalization;

namespace Cairnwake.Game;

/// <summary>The game server's time, carried forward with the device's clock.</summary>
public sealed class TimeManager : Singleton<TimeManager>
{
    DateTime currentTime, startClientTime;

    /// <summary>How long the last answer took, which tells the server's time.</summary>
    public long AnswerTicks { get; set; }

    /// <summary>Throws for a text that is no date, and the clock stays as it was.</summary>
    public void SetCurrentTime(string serverTime)
    {
        currentTime = DateTime.Parse(serverTime, CultureInfo.InvariantCulture).AddTicks(AnswerTicks);
        startClientTime = World.Current.Clock.UtcNow;
    }

    public DateTime GetServerTime() => currentTime + (World.Current.Clock.UtcNow - startClientTime);
}
