/*
 * Mixes a tune into a left and a right side of samples. Play walks the tune's order of parts, has
 * Note make the samples of a pitch or take them from a store, and lets Add lay them into both
 * sides at their time. Only then come the room, the gain and the bend, in that order, since the
 * room and the gain need the whole mix.
 */
namespace Cairnwake.ContentBuilder;

/// <summary>Plays tunes into two channels.</summary>
sealed class Band(Tune tune)
{
    /// <summary>Music lies below the sounds that tell something.</summary>
    const float Common = 0.075f;

    /// <summary>
    /// Held is counted in fiftieths of a second: 0.47 s becomes 23, and a later note of the same
    /// take between 0.46 and 0.48 gets the same array. So nobody may write into it; Add scales
    /// while it mixes.
    /// </summary>
    readonly Dictionary<(Recipe, int Note, int Held, int Take), float[]> notes = [];
    /// <summary>
    /// The fixed seed lets a tune come out alike each time, as long as the draws keep their order.
    /// </summary>
    readonly Random chance = new(5);

    public float[][] Play()
    {
        int length = (int)(tune.Order.Sum(part => part.Bars) * tune.Beats * 60 / tune.Tempo * Synth.Rate);
        // What rings on past the end of a loop is heard at its beginning.
        int whole = tune.Once ? length + (int)((tune.Room.Seconds + 3) * Synth.Rate) : length;
        float[][] sides = [new float[whole], new float[whole]];
        float bar = 0;
        foreach (Tune.Part part in tune.Order)
        {
            foreach ((Tune.Voice voice, List<Tune.Sound> line) in part.Lines)
                foreach (Tune.Sound sound in line)
                    Play(sides, voice, sound, bar * tune.Beats);
            bar += part.Bars;
        }
        AddRoom(sides);
        // Level is in decibels, so 20 means ten times as high. The tail of a tune that plays once
        // isn't measured.
        float gain = Common * MathF.Pow(10, tune.Level / 20) / Loudness.Mean([.. sides.Select(side => side[..length])]);
        foreach (float[] side in sides)
        {
            for (int i = 0; i < whole; i++)
                side[i] *= gain;
            Synth.Bend(side);
        }
        // A loop keeps its full length, or its end would no longer meet its beginning.
        return tune.Once ? [.. sides.Select(side => side[..End(sides)])] : sides;
    }

    void Play(float[][] sides, Tune.Voice voice, Tune.Sound sound, float from)
    {
        // With 4 beats to a bar, beat 4 of a part gets 1.12, beat 5 gets 1 and beat 5.5 gets 0.86.
        float accent = sound.Strong ? 1.5f : sound.Beat % tune.Beats < 0.01f ? 1.12f : sound.Beat % 1 < 0.01f ? 1 : 0.86f;
        float start = (from + sound.Beat) * 60 / tune.Tempo + 0.012f * chance.NextSingle();
        foreach (int note in sound.Notes)
        {
            float[] samples = Note(voice.Recipe, note, sound.Length * 60 / tune.Tempo * 0.94f);
            float loud = voice.Loud * accent * (0.92f + 0.16f * chance.NextSingle()) / MathF.Sqrt(sound.Notes.Length);
            // Side runs from -1 to 1 and the angle from 0 to a quarter turn; the squares of the
            // two shares add up to 1, so the power stays equal wherever the voice stands.
            float angle = (voice.Side + 1) * MathF.PI / 4;
            Add(sides[0], samples, start, loud * MathF.Cos(angle));
            Add(sides[1], samples, start, loud * MathF.Sin(angle));
            start += voice.Strum;
        }
    }

    void Add(float[] side, float[] samples, float start, float loud)
    {
        int at = (int)(start * Synth.Rate);
        for (int i = 0; i < samples.Length; i++, at++)
        {
            if (at >= side.Length)
            {
                if (tune.Once)
                    return;
                at %= side.Length;
            }
            side[at] += loud * samples[i];
        }
    }

    /// <summary>No two notes of a string are the same, so each is played in three ways.</summary>
    float[] Note(Recipe recipe, int note, float held)
    {
        (Recipe, int, int, int) key = (recipe, note, (int)(held * 50), chance.Next(3));
        if (!notes.TryGetValue(key, out float[]? samples))
            samples = notes[key] = Synth.Play(recipe, new Playing(Words.Tone(note) / 440, 1, held, key.Item4 * 31));
        return samples;
    }

    void AddRoom(float[][] sides)
    {
        Room room = new(tune.Room.Seconds);
        Filter[] deep = [new(Pass.High, 0.7f), new(Pass.High, 0.7f)];
        deep[0].Set(30);
        deep[1].Set(30);
        int length = sides[0].Length;
        // A loop is heard once before, so that its beginning has the room of its end.
        for (int i = tune.Once ? 0 : -Math.Min(length, (int)(tune.Room.Seconds * Synth.Rate)); i < length; i++)
        {
            int at = i < 0 ? i + length : i;
            (float left, float right) = (deep[0].Next(sides[0][at]), deep[1].Next(sides[1][at]));
            (float farLeft, float farRight) = room.Next(left, right);
            // The run-up only fills the filters and the room; written back, the end would get its
            // room twice.
            if (i < 0)
                continue;
            sides[0][i] = (1 - tune.Room.Share) * left + tune.Room.Share * farLeft;
            sides[1][i] = (1 - tune.Room.Share) * right + tune.Room.Share * farRight;
        }
    }

    static int End(float[][] sides)
    {
        int end = sides[0].Length;
        while (end > 1 && Math.Max(Math.Abs(sides[0][end - 1]), Math.Abs(sides[1][end - 1])) < 0.0004f)
            end--;
        return end;
    }
}
