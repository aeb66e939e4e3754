namespace Cairnwake.Engine;

/// <summary>
/// The stored form of a clip, a quarter of its samples' size: rate, channels and count, then for every 32 samples and
/// each channel a byte with a forecast and a step, and half a byte for each sample with the steps by which the forecast
/// was wrong. The writer tries what fits each block best; reading takes a few operations a sample.
/// </summary>
public static class SoundFile
{
    internal const int Block = 32;
    const int Largest = 12;

    /// <summary>What the next sample is taken to be, in 64ths of the last three: from noise to the smoothest of waves.</summary>
    static readonly int[,] Forecasts =
    {
        { 0, 0, 0 }, { 58, 0, 0 }, { 92, -36, 0 }, { 108, -50, 0 }, { 120, -58, 0 }, { 126, -62, 0 }, { 168, -158, 52 }, { 182, -176, 58 },
    };

    public static byte[] Write(SoundClip clip)
    {
        using MemoryStream stream = new();
        using BinaryWriter writer = new(stream);
        writer.Write(clip.Rate);
        writer.Write((byte)clip.Channels);
        writer.Write(clip.Count);
        Past[] pasts = new Past[clip.Channels];
        ReadOnlySpan<short> samples = clip.Samples;
        int[] wanted = new int[Block];
        byte[] best = new byte[1 + Block / 2], tried = new byte[1 + Block / 2];
        for (int at = 0; at < clip.Count; at += Block)
            for (int channel = 0; channel < clip.Channels; channel++)
            {
                for (int i = 0; i < Block; i++)
                    wanted[i] = samples[Math.Min(at + i, clip.Count - 1) * clip.Channels + channel];
                WriteBlock(wanted, ref pasts[channel], ref best, ref tried);
                writer.Write(best);
            }
        return stream.ToArray();
    }

    /// <summary>
    /// Reads how long it is; the samples are decoded as they are heard. Throws <see cref="InvalidDataException"/> for what is no
    /// sound or is cut off.
    /// </summary>
    public static SoundClip Read(ReadOnlySpan<byte> bytes)
    {
        if (bytes.Length < 9)
            throw new InvalidDataException("it is cut off");
        int rate = BitConverter.ToInt32(bytes), channels = bytes[4], count = BitConverter.ToInt32(bytes[5..]);
        long blocks = (count + Block - 1L) / Block * channels;
        if (count <= 0 || bytes.Length != 9 + blocks * (1 + Block / 2))
            throw new InvalidDataException($"{bytes.Length} bytes do not hold {count} samples on {channels} channels");
        return new SoundClip(rate, channels, count * channels, bytes.ToArray());
    }

    /// <summary>Fills in the samples from a block's first one on, after what was decoded before.</summary>
    internal static void Decode(byte[] bytes, int first, Span<short> samples, Past[] pasts)
    {
        int channels = pasts.Length, count = samples.Length / channels;
        int from = 9 + first / Block * channels * (1 + Block / 2);
        for (int at = 0; at < count; at += Block)
            for (int channel = 0; channel < channels; channel++)
            {
                Past past = pasts[channel];
                (int forecast, int step) = (bytes[from] >> 4 & 7, bytes[from] & 15);
                (int a, int b, int c) = (Forecasts[forecast, 0], Forecasts[forecast, 1], Forecasts[forecast, 2]);
                int end = Math.Min(Block, count - at);
                for (int i = 0, to = at * channels + channel; i < end; i++, to += channels)
                {
                    int half = bytes[from + 1 + i / 2] >> (i & 1) * 4 & 15;
                    samples[to] = (short)past.Next(a, b, c, (half ^ 8) - 8 << step);
                }
                pasts[channel] = past;
                from += 1 + Block / 2;
            }
    }

    /// <summary>The last three samples as the reader has them.</summary>
    internal struct Past
    {
        int first, second, third;

        public readonly int Guess(int a, int b, int c) => a * first + b * second + c * third >> 6;

        public int Next(int a, int b, int c, int more)
        {
            int next = Math.Clamp(Guess(a, b, c) + more, short.MinValue, short.MaxValue);
            (first, second, third) = (next, first, second);
            return next;
        }
    }

    static void WriteBlock(int[] wanted, ref Past past, ref byte[] best, ref byte[] tried)
    {
        // Only the two forecasts that come nearest to the true samples are worth trying.
        (int Widest, int Forecast) first = (int.MaxValue, 0), second = first;
        for (int forecast = 0; forecast < Forecasts.GetLength(0); forecast++)
        {
            (int, int) one = (Widest(wanted, past, Forecasts[forecast, 0], Forecasts[forecast, 1], Forecasts[forecast, 2]), forecast);
            if (one.CompareTo(first) < 0)
                (first, second) = (one, first);
            else if (one.CompareTo(second) < 0)
                second = one;
        }
        double least = double.MaxValue;
        Past after = past;
        foreach ((int widest, int forecast) in new[] { first, second })
        {
            (int a, int b, int c) = (Forecasts[forecast, 0], Forecasts[forecast, 1], Forecasts[forecast, 2]);
            int fitting = 0;
            while (fitting < Largest && 7 << fitting < widest)
                fitting++;
            for (int step = Math.Max(0, fitting - 1); step <= Math.Min(Largest, fitting + 1); step++)
            {
                Past going = past;
                double error = 0;
                Array.Clear(tried);
                tried[0] = (byte)(forecast << 4 | step);
                for (int i = 0; i < Block && error < least; i++)
                {
                    int off = wanted[i] - going.Guess(a, b, c);
                    int half = Math.Clamp(off + (1 << step >> 1) >> step, -8, 7);
                    double miss = wanted[i] - going.Next(a, b, c, half << step);
                    error += miss * miss;
                    tried[1 + i / 2] |= (byte)((half & 15) << (i & 1) * 4);
                }
                if (error >= least)
                    continue;
                (least, after) = (error, going);
                (best, tried) = (tried, best);
            }
        }
        past = after;
    }

    /// <summary>By how much a forecast from the true samples is wrong at the most.</summary>
    static int Widest(int[] wanted, Past past, int a, int b, int c)
    {
        int widest = 0;
        foreach (int sample in wanted)
        {
            int off = sample - past.Guess(a, b, c);
            widest = Math.Max(widest, Math.Abs(off));
            past.Next(a, b, c, off);
        }
        return widest;
    }
}
