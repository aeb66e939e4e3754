namespace Cairnwake.Engine;

/// <summary>
/// Brings everything that sounds in a world together. Whoever owns the sound device calls <see cref="Fill"/> from the
/// device's own thread, which never waits. Without a device nothing is mixed, and the game notices nothing.
/// </summary>
public sealed class Mixer
{
    /// <summary>Stereo samples a second.</summary>
    public const int Rate = 48000;

    /// <summary>Up to here the sum stays as it is; what is louder is turned down, and the rest of it bent to stay below 1.</summary>
    const float Ceiling = 0.8f;
    const int Piece = 128;

    // The world's thread puts voices into empty places, the device's thread empties them.
    readonly Voice?[] voices = new Voice?[64];
    readonly Clock clock;
    float gain = 1;

    internal Mixer(Clock clock) => this.clock = clock;

    /// <summary>The next samples, left and right in turns, from -1 to 1.</summary>
    public void Fill(Span<float> stereo)
    {
        stereo.Clear();
        double now = clock.Real;
        for (int i = 0; i < voices.Length; i++)
        {
            Voice? voice = Volatile.Read(ref voices[i]);
            if (voice is null)
                continue;
            voice.Mix(stereo, now);
            if (voice.IsOver)
                Interlocked.CompareExchange(ref voices[i], null, voice);
        }
        for (int i = 0; i < stereo.Length; i += Piece)
            Limit(stereo.Slice(i, Math.Min(Piece, stereo.Length - i)));
    }

    /// <summary>A voice that finds no place stays silent; its source does not notice.</summary>
    internal void Add(Voice voice)
    {
        for (int i = 0; i < voices.Length; i++)
        {
            Voice? there = Volatile.Read(ref voices[i]);
            if ((there is null || there.IsPast(clock.Real)) && Interlocked.CompareExchange(ref voices[i], voice, there) == there)
                return;
        }
    }

    /// <summary>Turns a loud piece down within itself and slowly up again later, so that it is heard as softer, not as rough.</summary>
    void Limit(Span<float> piece)
    {
        float peak = 0;
        foreach (float sample in piece)
            peak = Math.Max(peak, Math.Abs(sample));
        float aim = peak > Ceiling ? Ceiling / peak : 1;
        float change = Math.Min(aim - gain, gain * 0.004f) / piece.Length;
        for (int i = 0; i < piece.Length; i++)
        {
            gain += change;
            float sample = piece[i] * gain, over = Math.Abs(sample) - Ceiling;
            piece[i] = over <= 0 ? sample : MathF.CopySign(Ceiling + (1 - Ceiling) * over / (over + 1 - Ceiling), sample);
        }
    }
}
