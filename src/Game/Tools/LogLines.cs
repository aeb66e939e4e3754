using System.Collections.Concurrent;

namespace Cairnwake.Game;

/// <summary>Shows the last lines of the log on its label, for tools whose user doesn't look at a terminal. One that repeats itself counts once.</summary>
public sealed class LogLines : Component
{
    const int Shown = 3;

    readonly ConcurrentQueue<string> arrived = new();
    readonly Queue<string> lines = new();

    protected override void Enabled() => World.Log.Written += Hear;

    protected override void Disabled() => World.Log.Written -= Hear;

    void Hear(LogLevel level, string line) => arrived.Enqueue(line);

    protected override void EachFrame()
    {
        if (arrived.IsEmpty)
            return;
        while (arrived.TryDequeue(out string? line))
            if (lines.LastOrDefault() != line)
                lines.Enqueue(line);
        while (lines.Count > Shown)
            lines.Dequeue();
        Get<Label>()!.Text = string.Join('\n', lines);
    }
}
