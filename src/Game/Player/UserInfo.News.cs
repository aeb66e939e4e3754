namespace Cairnwake.Game;

/// <summary>What has changed of the account, for the screens that show it.</summary>
[Flags]
public enum News
{
    /// <summary>All that the player can spend, and who the player is: name, face, level.</summary>
    Money = 1,
    Bag = 2,
    Heroes = 4,
    Teams = 8,
    Guild = 16,
    Friends = 32,
    Post = 64,
    Achievements = 128,

    /// <summary>What the leaders learn.</summary>
    Leaders = 256,
    Errands = 512,
}

/// <summary>
/// Screens listen while they are shown, and so no request has to know which ones are. Whoever changes the account notes it;
/// it is told once, when an answer has done all its work.
/// </summary>
public sealed partial class UserInfo
{
    News untold;

    public event Action<News>? Changed;

    public void Note(News news) => untold |= news;

    /// <summary>One listener's fault keeps nobody else from hearing it.</summary>
    public void TellNews()
    {
        if (untold == 0)
            return;
        News news = untold;
        untold = 0;
        foreach (Action<News> listener in Changed?.GetInvocationList() ?? [])
            try
            {
                listener(news);
            }
            catch (Exception e)
            {
                TQLogManager.LogError($"{listener.Target?.GetType().Name} could not show {news}: {e}");
            }
    }
}
