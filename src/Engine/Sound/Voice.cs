namespace Cairnwake.Engine;

/// <summary>
/// One sounding clip. The world sets the volume, the loop and the stop; all else belongs to the thread that fills the
/// device's buffers.
/// </summary>
sealed class Voice(SoundClip clip, double begin)
{
    /// <summary>The most that loudness changes with each sample: from silence to full within a millisecond at the start, in 15 later.</summary>
    const float Onset = 1f / 48, Change = 1f / 720;

    /// <summary>Seconds after which a sound that no device asked for does not start from its beginning any more.</summary>
    const double Late = 0.25;

    public volatile float Volume;
    volatile bool loop, stopped;
    double end;

    readonly SoundReader samples = new(clip);
    bool isRepeated;
    readonly int count = clip.Count;
    readonly double step = (double)clip.Rate / Mixer.Rate;
    double place;
    float loudness;
    float slope;

    public bool IsOver { get; private set; }

    /// <summary>Whether it would long be silent, had there been a device all the time.</summary>
    public bool IsPast(double now) => now > Volatile.Read(ref end) + 1;

    /// <summary>Tells whether it plays on after its end, and when its present round began.</summary>
    public void Goes(bool on, double since)
    {
        loop = on;
        Volatile.Write(ref end, on ? double.PositiveInfinity : since + clip.Length);
    }

    public void Stop(double now)
    {
        stopped = true;
        Volatile.Write(ref end, now);
    }

    /// <summary>Adds the next samples to what other voices left there.</summary>
    public void Mix(Span<float> stereo, double now)
    {
        if (slope == 0)
            Begin(now);
        for (int i = 0; i < stereo.Length && !IsOver; i += 2)
        {
            float aim = stopped ? 0 : Volume;
            if (loudness != aim)
                loudness += Math.Clamp(aim - loudness, -slope, slope);
            else if (stopped)
                IsOver = true;
            else
                slope = Change;
            int at = (int)place;
            float part = (float)(place - at);
            if (clip.Channels == 1)
            {
                float value = loudness * Between(at, part, 0);
                stereo[i] += value;
                stereo[i + 1] += value;
            }
            else
            {
                stereo[i] += loudness * Between(at, part, 0);
                stereo[i + 1] += loudness * Between(at, part, 1);
            }
            place += step;
            if (place < count)
                continue;
            if (loop)
                place -= count;
            else
                IsOver = true;
            isRepeated = true;
        }
    }

    void Begin(double now)
    {
        slope = Onset;
        double late = now - begin;
        if (late < Late)
            return;
        place = late * clip.Rate;
        if (loop)
            place %= count;
        IsOver = stopped || place >= count;
    }

    /// <summary>The curve through the four samples around a place, between the second and the third of them.</summary>
    float Between(int at, float part, int channel)
    {
        float a = Sample(at - 1), b = Sample(at), c = Sample(at + 1), d = Sample(at + 2);
        float slopeB = (c - a) / 2, slopeC = (d - b) / 2;
        return (((2 * b - 2 * c + slopeB + slopeC) * part + 3 * (c - b) - 2 * slopeB - slopeC) * part + slopeB) * part + b;

        float Sample(int index)
        {
            if ((uint)index >= (uint)count)
            {
                if (!loop || index < 0 && !isRepeated)
                    return 0;
                index = (index + count) % count;
            }
            return samples[index, channel] * (1 / 32768f);
        }
    }
}
