namespace Cairnwake.Engine;

/// <summary>
/// A static value that every world has for itself: <c>static readonly PerWorld&lt;int&gt; Made = new();</c> and then
/// <c>Made.Value++</c>. Reading it costs an array access.
/// </summary>
public sealed class PerWorld<T>(Func<T>? first = null)
{
    sealed class Cell
    {
        public T Value = default!;
    }

    readonly int slot = WorldSlots.Next();

    public ref T Value
    {
        get
        {
            ref object? own = ref World.Current.Own(slot);
            if (own is null)
            {
                Cell made = new();
                own = made;
                if (first is not null)
                    made.Value = first();
                return ref made.Value;
            }
            return ref ((Cell)own).Value;
        }
    }
}

static class WorldSlots
{
    static int count;

    public static int Next() => Interlocked.Increment(ref count) - 1;
}
