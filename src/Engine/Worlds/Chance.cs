namespace Cairnwake.Engine;

/// <summary>The one source of chance of a world. The same seed gives the same game.</summary>
public sealed class Chance(int seed)
{
    Random random = new(seed);

    public void Seed(int seed) => random = new Random(seed);

    /// <summary>A whole number from the first to the last, both included.</summary>
    public int Int(int first, int last) => last <= first ? first : (int)random.NextInt64(first, (long)last + 1);

    public float Float(float from, float to) => from + random.NextSingle() * (to - from);
}
