namespace Cairnwake.Game;

/// <summary>The game's own log: the last lines, for a look when something went wrong. Warnings and errors also go to the engine's.</summary>
public sealed class TQLogManager : Singleton<TQLogManager>
{
    public const int MAX_LOG_COUNT = 500;

    readonly Queue<string> m_ListLog = new();

    public IReadOnlyCollection<string> Lines => m_ListLog;

    public static void Log(string log)
    {
        Queue<string> lines = Instance.m_ListLog;
        lines.Enqueue(log);
        if (lines.Count > MAX_LOG_COUNT)
            lines.Dequeue();
    }

    public static void LogWarning(string log)
    {
        Log(log);
        World.Current.Log.Warning(log);
    }

    public static void LogError(string log)
    {
        Log(log);
        World.Current.Log.Error(log);
    }
}
