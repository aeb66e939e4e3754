namespace Cairnwake.Game;

/// <summary>Push messages, analytics, reminders and the time played.</summary>
public sealed class MessageManager : MonoSingleton<MessageManager>
{
    public void SendEventAnalytics(string eventType) { }

    public void StartPlayTime() { }
}
