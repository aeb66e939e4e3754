namespace Cairnwake.Engine;

/// <summary>A sound or a piece of music: 16-bit samples of one channel or of two that alternate.</summary>
public sealed class SoundClip : Asset
{
    readonly short[]? samples;
    readonly byte[] stored = [];
    readonly WeakReference<short[]> decoded = new(null!);

    public SoundClip(int rate, int channels, short[] samples) : this(rate, channels, samples.Length) => this.samples = samples;

    /// <summary>One in its stored form, which is decoded as it is heard.</summary>
    internal SoundClip(int rate, int channels, int samples, byte[] stored) : this(rate, channels, samples) => this.stored = stored;

    SoundClip(int rate, int channels, int samples)
    {
        if (rate is < 4000 or > 96000 || channels is not (1 or 2) || samples < channels || samples % channels != 0)
            throw new InvalidDataException($"{samples} samples on {channels} channels at {rate} a second are no sound");
        Rate = rate;
        Channels = channels;
        Count = samples / channels;
    }

    /// <summary>Samples a second on each channel.</summary>
    public int Rate { get; }
    public int Channels { get; }

    /// <summary>Of all channels, in turns. Whoever plays them goes by <see cref="SoundReader"/>.</summary>
    public ReadOnlySpan<short> Samples
    {
        get
        {
            if (samples is not null)
                return samples;
            if (decoded.TryGetTarget(out short[]? all))
                return all;
            Read(0, all = new short[Count * Channels], new SoundFile.Past[Channels]);
            decoded.SetTarget(all);
            return all;
        }
    }

    /// <summary>The number of samples on each channel.</summary>
    public int Count { get; }

    /// <summary>In seconds.</summary>
    public float Length => (float)Count / Rate;

    /// <summary>Gives the samples from a place on, which is a whole number of blocks. What came before it is known from the last reading.</summary>
    internal void Read(int from, Span<short> part, SoundFile.Past[] pasts)
    {
        part = part[..Math.Min(part.Length, (Count - from) * Channels)];
        if (samples is not null)
            samples.AsSpan(from * Channels, part.Length).CopyTo(part);
        else
            SoundFile.Decode(stored, from, part, pasts);
    }
}
