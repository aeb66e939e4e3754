namespace Cairnwake.Engine;

public enum LogLevel { Info, Warning, Error }

/// <summary>
/// Where the engine and the game tell what happens. An error never stops the game; a test that did not expect that
/// very line fails by it.
/// </summary>
public sealed class Log
{
    readonly Lock guard = new();
    readonly List<string> errors = [];
    readonly List<string> expected = [];

    /// <summary>Called for every line, from whichever thread it comes.</summary>
    public event Action<LogLevel, string>? Written;

    public void Info(string text) => Write(LogLevel.Info, text);
    public void Warning(string text) => Write(LogLevel.Warning, text);
    public void Error(string text) => Write(LogLevel.Error, text);

    /// <summary>The next error that holds this text is part of the plan.</summary>
    public void Expect(string text)
    {
        lock (guard)
            expected.Add(text);
    }

    /// <summary>Errors that nobody expected, and expected ones that never came. Empty when all went well.</summary>
    public IReadOnlyList<string> Surprises
    {
        get
        {
            lock (guard)
                return [.. errors, .. expected.Select(text => $"Expected, but never logged: {text}")];
        }
    }

    void Write(LogLevel level, string text)
    {
        if (level == LogLevel.Error)
            lock (guard)
            {
                int planned = expected.FindIndex(text.Contains);
                if (planned >= 0)
                    expected.RemoveAt(planned);
                else
                    errors.Add(text);
            }
        Written?.Invoke(level, text);
    }
}
