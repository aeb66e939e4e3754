namespace Cairnwake.ContentBuilder;

/// <summary>What a layer can start from. Those after <see cref="Crackle"/> are struck things: a few ringing partials.</summary>
enum Wave { Sine, Triangle, Saw, Square, Pluck, Noise, Rumble, Crackle, Chime, Bell, Wood, Skin, Steel, Glass }

static class Waves
{
    /// <summary>For each struck thing its partials: frequency, loudness, and how long each rings, as shares of the first.</summary>
    static readonly Dictionary<Wave, (float Ratio, float Loud, float Ring)[]> Partials = new()
    {
        [Wave.Chime] = [(1, 1, 1), (2.756f, 0.35f, 0.45f), (5.404f, 0.12f, 0.2f)],
        [Wave.Bell] = [(0.5f, 0.35f, 1.3f), (1, 1, 1), (1.19f, 0.5f, 0.8f), (1.5f, 0.25f, 0.6f), (2, 0.5f, 0.5f), (2.66f, 0.2f, 0.3f), (4.1f, 0.1f, 0.15f)],
        [Wave.Wood] = [(1, 1, 1), (2.57f, 0.4f, 0.5f), (4.95f, 0.2f, 0.25f)],
        [Wave.Skin] = [(1, 1, 1), (1.594f, 0.6f, 0.7f), (2.136f, 0.35f, 0.5f), (2.653f, 0.2f, 0.4f), (3.155f, 0.12f, 0.3f)],
        [Wave.Steel] = [(1, 0.7f, 1), (1.47f, 0.9f, 0.8f), (2.09f, 1, 0.9f), (2.56f, 0.6f, 0.6f), (3.39f, 0.8f, 0.6f), (4.08f, 0.5f, 0.45f), (5.22f, 0.4f, 0.35f), (6.8f, 0.25f, 0.25f)],
        [Wave.Glass] = [(1, 1, 1), (2.32f, 0.6f, 0.7f), (4.25f, 0.35f, 0.4f), (6.63f, 0.15f, 0.25f)],
    };

    /// <summary>Fills the samples with a wave. The pitch is that of each sample, in hertz; ring is the time in which it fades.</summary>
    public static void Fill(float[] samples, Wave wave, float[] pitch, float ring, Random chance)
    {
        switch (wave)
        {
            case Wave.Noise: Noise(samples, chance); break;
            case Wave.Rumble: Rumble(samples, chance); break;
            case Wave.Crackle: Crackle(samples, pitch, chance); break;
            case Wave.Pluck: Pluck(samples, pitch[0], ring, chance); break;
            case <= Wave.Square: Turn(samples, wave, pitch); break;
            default: Strike(samples, Partials[wave], pitch, ring, chance); break;
        }
    }

    static void Turn(float[] samples, Wave wave, float[] pitch)
    {
        float turn = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            float step = pitch[i] / Synth.Rate;
            samples[i] = wave switch
            {
                Wave.Sine => MathF.Sin(turn * MathF.Tau),
                Wave.Triangle => 1 - 4 * Math.Abs((turn + 0.25f) % 1 - 0.5f),
                Wave.Saw => 1 - 2 * turn + Round(turn, step),
                _ => (turn < 0.5f ? 1 : -1) + Round(turn, step) - Round((turn + 0.5f) % 1, step),
            };
            turn = (turn + step) % 1;
        }
    }

    /// <summary>Rounds the edge of a wave that jumps up by 2 at each turn, for a sharp one brings false tones.</summary>
    static float Round(float turn, float step)
    {
        if (turn < step)
            return 2 * (turn / step) - turn / step * (turn / step) - 1;
        if (turn <= 1 - step)
            return 0;
        float before = (turn - 1) / step;
        return before * before + 2 * before + 1;
    }

    static void Noise(float[] samples, Random chance)
    {
        for (int i = 0; i < samples.Length; i++)
            samples[i] = chance.NextSingle() * 2 - 1;
    }

    static void Rumble(float[] samples, Random chance)
    {
        float level = 0;
        for (int i = 0; i < samples.Length; i++)
            samples[i] = level = 0.995f * level + 0.1f * (chance.NextSingle() * 2 - 1);
    }

    /// <summary>Single snaps, as many a second as the pitch says.</summary>
    static void Crackle(float[] samples, float[] pitch, Random chance)
    {
        float snap = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            if (i == 0 || chance.NextSingle() < pitch[i] / Synth.Rate)
                snap = chance.NextSingle() + 0.2f;
            samples[i] = snap * (chance.NextSingle() * 2 - 1);
            snap *= 0.98f;
        }
    }

    /// <summary>A string: a short noise runs round in it and loses its edges.</summary>
    static void Pluck(float[] samples, float pitch, float ring, Random chance)
    {
        const float soft = 0.35f;
        float length = Synth.Rate / pitch;
        int whole = Math.Max(2, (int)(length - soft - 0.3f));
        float part = length - soft - whole, tune = (1 - part) / (1 + part);
        float keep = MathF.Pow(0.001f, length / Synth.Rate / Math.Max(ring, 0.05f));
        float[] line = new float[whole];
        float dull = 0;
        for (int i = 0; i < whole; i++)
            line[i] = dull += 0.6f * (chance.NextSingle() * 2 - 1 - dull);
        // The finger sits at a fifth of the string and takes away what swings there.
        float[] plucked = [.. line.Select((sample, i) => sample - line[(i + whole * 4 / 5) % whole])];
        float mean = plucked.Average();
        for (int i = 0; i < whole; i++)
            line[i] = plucked[i] - mean;
        float last = 0, tunedIn = 0, tunedOut = 0;
        for (int i = 0, at = 0; i < samples.Length; i++, at = at + 1 == whole ? 0 : at + 1)
        {
            float now = line[at], blunt = keep * ((1 - soft) * now + soft * last);
            tunedOut = tune * (blunt - tunedOut) + tunedIn;
            (last, tunedIn) = (now, blunt);
            samples[i] = now;
            line[at] = tunedOut;
        }
    }

    static void Strike(float[] samples, (float Ratio, float Loud, float Ring)[] partials, float[] pitch, float ring, Random chance)
    {
        foreach ((float ratio, float loud, float share) in partials)
        {
            float keep = MathF.Pow(0.001f, 1 / (Synth.Rate * Math.Max(ring * share, 0.01f)));
            // A point that goes round and comes nearer to the middle.
            float x = loud * (0.85f + 0.3f * chance.NextSingle()), y = 0, across = 0, along = 0;
            for (int i = 0; i < samples.Length; i++)
            {
                if (i % Synth.Stride == 0)
                {
                    if (ratio * pitch[i] > Synth.Rate * 0.45f)
                        break;
                    (across, along) = MathF.SinCos(ratio * pitch[i] * MathF.Tau / Synth.Rate);
                    (across, along) = (keep * across, keep * along);
                }
                samples[i] += y;
                (x, y) = (x * along - y * across, x * across + y * along);
            }
        }
    }
}
