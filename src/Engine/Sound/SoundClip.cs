namespace Cairnwake.Engine;

/// <summary>A sound or a piece of music: 16-bit samples of one channel or of two that alternate.</summary>
public sealed class SoundClip : Asset
{
    // Music takes a quarter of a megabyte each second, and is seldom heard again soon.
    const int Long = 10;

    readonly Func<Task<short[]>> decode;
    readonly WeakReference<Task<short[]>> data = new(null!);
    Task<short[]>? kept;

    public SoundClip(int rate, int channels, short[] samples) : this(rate, channels, samples.Length, () => Task.FromResult(samples)) { }

    /// <summary>One of which only the length is known until somebody hears it.</summary>
    internal SoundClip(int rate, int channels, int samples, Func<Task<short[]>> decode)
    {
        if (rate is < 4000 or > 96000 || channels is not (1 or 2) || samples < channels || samples % channels != 0)
            throw new InvalidDataException($"{samples} samples on {channels} channels at {rate} a second are no sound");
        Rate = rate;
        Channels = channels;
        Count = samples / channels;
        this.decode = decode;
    }

    /// <summary>The samples, or the work that brings them and begins with the first question. Whoever plays music holds it.</summary>
    internal Task<short[]> Data
    {
        get
        {
            lock (decode)
            {
                if (!data.TryGetTarget(out Task<short[]>? samples))
                    data.SetTarget(samples = decode());
                if (Length < Long)
                    kept = samples;
                return samples;
            }
        }
    }

    /// <summary>Samples a second on each channel.</summary>
    public int Rate { get; }
    public int Channels { get; }

    /// <summary>Of all channels, in turns.</summary>
    public ReadOnlySpan<short> Samples => Data.Result;

    /// <summary>The number of samples on each channel.</summary>
    public int Count { get; }

    /// <summary>In seconds.</summary>
    public float Length => (float)Count / Rate;
}
