namespace Cairnwake.Game;

/// <summary>Push messages, analytics, reminders and the time played.</summary>
public sealed class MessageManager : MonoSingleton<MessageManager>
{
    public void SetOnOff(string pushTag, bool IsOnOff) { }

    public void SendEventAnalytics(string eventType) => Services.Current.Analytics(eventType);

    public void SendEventSocial(string eventType) => Services.Current.SocialAnalytics(eventType);

    /// <summary>Some levels are worth knowing how many players reach.</summary>
    public void ReportLevel(int level)
    {
        string? social = level switch
        {
            5 => "COMPLETED_TUTORIAL",
            15 => "ACHIEVED_LEVEL",
            25 => "UNLOCKED_ACHIEVEMENTS",
            _ => null,
        };
        if (social is not null)
            SendEventSocial(social);
        if (level is 5 or 10 or 15 or 20 or 25 or 30 or 40 or 50)
            SendEventAnalytics($"Lv{level}");
    }

    /// <summary>Seconds since the server's day began or the player came.</summary>
    public int PlayTime { get; set; }

    public void StartPlayTime() { }

    /// <summary>The service behind all messages has answered.</summary>
    public bool IsAvailable => true;

    public void InitServices() { }

    public void RequestNotificationPermission() { }

    public void StopPlayTime() { }
}
