namespace Cairnwake.Engine;

/// <summary>A sound or a piece of music: 16-bit samples of one channel or of two that alternate.</summary>
public sealed class SoundClip : Asset
{
    internal readonly short[] Data;

    public SoundClip(int rate, int channels, short[] samples)
    {
        if (rate is < 4000 or > 96000 || channels is not (1 or 2) || samples.Length < channels || samples.Length % channels != 0)
            throw new InvalidDataException($"{samples.Length} samples on {channels} channels at {rate} a second are no sound");
        Rate = rate;
        Channels = channels;
        Data = samples;
    }

    /// <summary>Samples a second on each channel.</summary>
    public int Rate { get; }
    public int Channels { get; }

    /// <summary>Of all channels, in turns.</summary>
    public ReadOnlySpan<short> Samples => Data;

    /// <summary>The number of samples on each channel.</summary>
    public int Count => Data.Length / Channels;

    /// <summary>In seconds.</summary>
    public float Length => (float)Count / Rate;
}
