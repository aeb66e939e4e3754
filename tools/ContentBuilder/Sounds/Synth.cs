/*
 * Turns recipes into samples on one channel. Finish plays a recipe, sets its loudness, rounds its
 * peaks, cuts the quiet end and softens both ends. One Play sums the repeats of a recipe's layers;
 * the other makes a single layer, from a recipe within it or from Waves, and hands it to Change.
 * Playing goes down through these calls with pitch and slowness multiplied. Some steps work in the
 * buffer itself, but those that change its length return another, so the result must be taken.
 */
namespace Cairnwake.ContentBuilder;

/// <summary>How a recipe is played: its frequencies and times multiplied, the seconds that a held tone stays, other chance.</summary>
sealed record Playing(float Pitch = 1, float Slow = 1, float Held = 0.5f, int Seed = 0);

/// <summary>Turns recipes into samples.</summary>
static class Synth
{
    /// <summary>Samples a second.</summary>
    public const int Rate = 32000;

    /// <summary>What moves slowly is worked out anew after so many samples.</summary>
    public const int Stride = 16;

    /// <summary>The common loudness, and the height that no sample passes.</summary>
    const float Common = 0.18f, Highest = 0.92f;

    /// <summary>The finished sound on one channel.</summary>
    public static float[] Finish(Recipe recipe)
    {
        float[] sound = Play(recipe, new Playing());
        // The level is in decibels and must be set: 0 gives 0.18, -6 about 0.09.
        Amplify(sound, Common * MathF.Pow(10, recipe.Level!.Value / 20));
        Bend(sound);
        int end = sound.Length;
        // At least 640 samples stay, a fiftieth of a second, even when all is quiet.
        while (end > Rate / 50 && Math.Abs(sound[end - 1]) < 0.0006f)
            end--;
        sound = sound[..end];
        SoftenEnds(sound);
        return sound;
    }

    /// <summary>A recipe at a loudness of 1.</summary>
    public static float[] Play(Recipe recipe, Playing playing)
    {
        // GetHashCode of a string differs from run to run, hence a sum of its own. The order of
        // draws below matters too: one more repeat changes the chance of all that follow.
        Random chance = new(HashCode(recipe.Name) + playing.Seed);
        List<(int At, float[] Samples)> parts = [];
        foreach (Layer layer in recipe.Layers)
            for (int i = 0; i < layer.Times; i++)
            {
                // With Loose 0.5 this lies within 0.25 of zero: up to one half tone off, and up to
                // an eighth softer.
                float off = layer.Loose * (chance.NextSingle() - 0.5f);
                Playing one = playing with
                {
                    Pitch = playing.Pitch * MathF.Pow(2, (i * layer.Step + 4 * off) / 12),
                    Seed = playing.Seed + layer.Seed + i * 7919,
                };
                // The first repeat is never moved, so a layer begins just where it says.
                float start = layer.Start + layer.Every * (i + (i == 0 ? 0 : off));
                float[] samples = Play(layer, one, chance.Next());
                float loud = layer.Loud * MathF.Pow(layer.Fade, i) * (1 - Math.Abs(off) / 2);
                for (int j = 0; j < samples.Length; j++)
                    samples[j] *= loud;
                parts.Add(((int)(start * playing.Slow * Rate), samples));
            }
        // Long enough for the part that ends last. Max throws when there are no parts, so a recipe
        // needs a layer that sounds at least once.
        float[] sum = new float[parts.Max(part => part.At + part.Samples.Length)];
        foreach ((int at, float[] samples) in parts)
            for (int i = 0; i < samples.Length; i++)
                sum[at + i] += samples[i];
        if (recipe.All is { } all)
            sum = Change(sum, all, playing);
        // The filter changes the loudness, so Amplify has to come after it.
        Filter.Run(sum, Pass.High, 0.7f, _ => 25);
        Amplify(sum, 1);
        return sum;
    }

    static float[] Play(Layer layer, Playing playing, int seed)
    {
        float[] samples;
        if (layer.Recipe is { } recipe)
            samples = Play(recipe, playing with { Pitch = playing.Pitch * MathF.Pow(2, layer.Shift / 12), Slow = playing.Slow * layer.Slow });
        else
        {
            float seconds = Length(layer, playing);
            // The one sample more keeps the buffer from being empty; Waves reads pitch[0] for a
            // plucked string.
            samples = new float[(int)(seconds * Rate) + 1];
            float[] pitch = new float[samples.Length];
            for (int i = 0; i < pitch.Length; i += Stride)
            {
                // Depth counts in half tones. The wobble grows from nothing to its full depth in
                // the first quarter of a second, 8000 samples.
                float wobble = layer.Wobble.Depth * MathF.Sin(i * layer.Wobble.Rate * MathF.Tau / Rate) * Math.Min(1, 4f * i / Rate);
                pitch.AsSpan(i, Math.Min(Stride, pitch.Length - i)).Fill(playing.Pitch * layer.Pitch.At((float)i / pitch.Length) * MathF.Pow(2, wobble / 12));
            }
            Waves.Fill(samples, layer.Wave!.Value, pitch, seconds, new Random(seed));
        }
        samples = Change(samples, layer, playing);
        // Brought to 1 here, so that Loud weighs layers alike whatever their wave or filters did.
        Amplify(samples, 1);
        return samples;
    }

    /// <summary>
    /// Slow doesn't stretch the held time: 0.6 seconds at Slow 2 and held for 0.5 make 1.7.
    /// </summary>
    static float Length(Layer layer, Playing playing) =>
        (layer.Rise + layer.Hold + layer.Fall) * playing.Slow + (layer.Held ? playing.Held : 0);

    /// <summary>Everything that the words of a layer do to a sound.</summary>
    static float[] Change(float[] samples, Layer layer, Playing playing)
    {
        // Noise is as high as its filter; a tone's filter is the body that it sounds in, which grows less than the tone.
        float size = layer.Wave is Wave.Noise or Wave.Rumble or Wave.Crackle ? playing.Pitch : MathF.Sqrt(playing.Pitch);
        if (layer.Flutter.Depth > 0)
            for (int i = 0; i < samples.Length; i++)
                samples[i] *= 1 - layer.Flutter.Depth * (0.5f - 0.5f * MathF.Cos(i * layer.Flutter.Rate * MathF.Tau / Rate));
        if (layer.Drive > 0)
        {
            // Tanh bends more the louder its input is, so the loudness is set first and Drive
            // alone decides how much.
            Amplify(samples, layer.Drive);
            for (int i = 0; i < samples.Length; i++)
                samples[i] = MathF.Tanh(samples[i]);
        }
        // The local function hides the enum of the same name, hence the namespace.
        Pass(layer.Low, ContentBuilder.Pass.Low);
        Pass(layer.High, ContentBuilder.Pass.High);
        Pass(layer.Band, ContentBuilder.Pass.Band);
        if (layer.Shaped)
            samples = Shape(samples, layer, playing);
        if (layer.Backwards)
            Array.Reverse(samples);
        // Echo and room come after shaping and turning round, so their tails are neither cut nor
        // reversed.
        if (layer.Echo.Loud > 0)
            samples = Echo(samples, (int)(layer.Echo.Gap * Rate), layer.Echo.Loud);
        if (layer.Room.Share > 0)
            samples = InRoom(samples, layer.Room.Share, layer.Room.Seconds);
        return samples;

        void Pass(Slide? at, Pass pass)
        {
            if (at is not null)
                Filter.Run(samples, pass, layer.Sharp, part => size * at.At(part));
        }
    }

    static float[] Shape(float[] samples, Layer layer, Playing playing)
    {
        // At least 1, so that no rise at all doesn't divide by zero.
        float rise = Math.Max(1, layer.Rise * playing.Slow * Rate);
        for (int i = 0; i < Math.Min(samples.Length, rise); i++)
            samples[i] *= i / rise;
        if (layer.Fall == 0)
            return samples;
        float stay = rise + layer.Hold * playing.Slow * Rate + (layer.Held ? playing.Held * Rate : 0), fall = layer.Fall * playing.Slow * Rate;
        int length = Math.Min(samples.Length, (int)(stay + fall));
        // What was plucked or struck fades by itself.
        bool rings = layer.Wave is Wave.Pluck or > Wave.Crackle;
        for (int i = (int)stay + 1; i < length; i++)
        {
            // Halfway through the fall, what rings is at 0.5 and everything else at 0.125.
            float left = 1 - (i - stay) / fall;
            samples[i] *= rings ? left : left * left * left;
        }
        return samples[..length];
    }

    static float[] Echo(float[] samples, int gap, float loud)
    {
        // Repeats until one is down to a hundredth: 7 for a loudness of 0.5. This holds for
        // loudness below 1.
        int times = (int)Math.Ceiling(Math.Log(0.01) / Math.Log(loud));
        float[] longer = new float[samples.Length + gap * times];
        samples.CopyTo(longer, 0);
        float dull = 0;
        // Reads what already has echoes in it, so each echo brings the next, and the running mean
        // makes each one duller.
        for (int i = gap; i < longer.Length; i++)
            longer[i] += loud * (dull += 0.5f * (longer[i - gap] - dull));
        return longer;
    }

    static float[] InRoom(float[] samples, float share, float seconds)
    {
        Room room = new(seconds);
        float[] longer = new float[samples.Length + (int)(seconds * Rate)];
        for (int i = 0; i < longer.Length; i++)
        {
            // After the sound's end the room is fed silence, so that it can ring out.
            float dry = i < samples.Length ? samples[i] : 0;
            (float left, float right) = room.Next(dry, dry);
            longer[i] = (1 - share) * dry + share * 0.5f * (left + right);
        }
        return longer;
    }

    /// <summary>Brings a sound to a loudness; silence stays silent.</summary>
    static void Amplify(float[] samples, float loudness)
    {
        float now = Loudness.Loudest(samples);
        if (now < 1e-6f)
            return;
        for (int i = 0; i < samples.Length; i++)
            samples[i] *= loudness / now;
    }

    /// <summary>Rounds the highest peaks off.</summary>
    public static void Bend(float[] samples)
    {
        // Up to 0.552 nothing changes; above, tanh squeezes the rest below 0.92. A peak of 0.92
        // becomes about 0.83.
        const float straight = Highest * 0.6f, rest = Highest - straight;
        for (int i = 0; i < samples.Length; i++)
            if (Math.Abs(samples[i]) > straight)
                samples[i] = MathF.CopySign(straight + rest * MathF.Tanh((Math.Abs(samples[i]) - straight) / rest), samples[i]);
    }

    /// <summary>Lets a sound begin and end in silence, so that it never clicks.</summary>
    static void SoftenEnds(float[] samples)
    {
        // 16 samples at the beginning and 320 at the end, but at most a quarter each, so the two
        // never meet in a short sound.
        int start = Math.Min(Rate / 2000, samples.Length / 4), end = Math.Min(Rate / 100, samples.Length / 4);
        for (int i = 0; i < start; i++)
            samples[i] *= (float)i / start;
        for (int i = 0; i < end; i++)
            samples[^(i + 1)] *= (float)i / end;
    }

    /// <summary>The same number in every run, so that the same recipe gives the same sound.</summary>
    static int HashCode(string name) => name.Aggregate(17, (sum, letter) => unchecked(sum * 31 + letter) & 0xFFFFFF);
}
