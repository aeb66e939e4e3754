namespace Utils;

/// <summary>Two things that belong together.</summary>
public sealed class Pair<T1, T2>(T1 t1, T2 t2)
{
    public T1 Key { get; set; } = t1;
    public T2 Value { get; set; } = t2;
}
