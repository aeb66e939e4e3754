namespace Cairnwake.Engine;

/// <summary>
/// Brings the samples of a clip to one voice, a part after the other: a whole piece of music would take a quarter of a megabyte
/// for each second.
/// </summary>
sealed class SoundReader(SoundClip clip)
{
    /// <summary>Samples on each channel, a whole number of blocks. The last part also has what is left over.</summary>
    const int Length = 32 * SoundFile.Block;

    // A voice looks at some neighbours at once, which lie in two parts at the most, also where a piece begins anew.
    (int Number, short[] Samples) last = (-1, new short[2 * Length * clip.Channels]), other = (-1, new short[2 * Length * clip.Channels]);
    readonly int end = Math.Max(0, clip.Count / Length - 1);
    readonly SoundFile.Past[] pasts = new SoundFile.Past[clip.Channels];
    int next;

    public short this[int at, int channel]
    {
        get
        {
            int number = Math.Min(at / Length, end);
            if (number != last.Number)
                Turn(number);
            return last.Samples[(at - number * Length) * clip.Channels + channel];
        }
    }

    void Turn(int number)
    {
        (last, other) = (other, last);
        if (last.Number == number)
            return;
        if (number < next)
        {
            next = 0;
            Array.Clear(pasts);
        }
        // Each part builds upon the one before it.
        for (; next <= number; next++)
            clip.Read(next * Length, last.Samples.AsSpan(0, (next == end ? 2 : 1) * Length * clip.Channels), pasts);
        last.Number = number;
    }
}
