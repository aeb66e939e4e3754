namespace Cairnwake.Game;

/// <summary>Push messages, analytics, reminders and the time played.</summary>
public sealed class MessageManager : MonoSingleton<MessageManager>
{
    public void SendEventAnalytics(string eventType) => Services.Current.Analytics(eventType);

    public void SendEventSocial(string eventType) => Services.Current.SocialAnalytics(eventType);

    /// <summary>Seconds since the server's day began or the player came.</summary>
    public int PlayTime { get; set; }

    public void StartPlayTime() { }
}
