namespace Cairnwake.ContentBuilder;

/// <summary>The sound of a room: eight ways of different length that the sound goes again and again, losing its height.</summary>
sealed class Room
{
    static readonly int[] Lengths = [887, 1033, 1171, 1361, 1543, 1759, 1951, 2179];

    readonly float[][] ways = [.. Lengths.Select(length => new float[length])];
    readonly float[] keep;
    readonly float[] dull = new float[8];
    readonly int[] at = new int[8];

    /// <summary>Seconds until it has faded.</summary>
    public Room(float seconds) => keep = [.. Lengths.Select(length => MathF.Pow(0.001f, length / (Synth.Rate * seconds)))];

    public (float Left, float Right) Next(float left, float right)
    {
        Span<float> now = stackalloc float[8];
        float sum = 0;
        for (int i = 0; i < 8; i++)
        {
            dull[i] += 0.72f * (ways[i][at[i]] + 1e-12f - dull[i]);
            now[i] = keep[i] * dull[i];
            sum += now[i];
        }
        for (int i = 0; i < 8; i++)
        {
            ways[i][at[i]] = (i % 2 == 0 ? left : right) + now[i] - sum / 4;
            at[i] = at[i] + 1 == ways[i].Length ? 0 : at[i] + 1;
        }
        return (now[0] + now[2] - now[4] - now[6], now[1] + now[3] - now[5] - now[7]);
    }
}
