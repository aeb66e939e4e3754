namespace Cairnwake.ContentBuilder;

/// <summary>
/// How loud a sound seems. The ear hardly hears the lowest tones, hears the high middle best, and takes in about a tenth
/// of a second at once; so a sound is as loud as the loudest such piece of it.
/// </summary>
static class Loudness
{
    const int Piece = Synth.Rate / 50, Pieces = 5;

    /// <summary>The measure of the loudest moment, comparable to the height of a wave. Several channels add up.</summary>
    public static float Loudest(params float[][] channels)
    {
        double[] power = Power(channels);
        double most = 0, sum = 0;
        for (int i = 0; i < power.Length; i++)
        {
            sum += power[i] - (i >= Pieces ? power[i - Pieces] : 0);
            most = Math.Max(most, sum);
        }
        return (float)Math.Sqrt(most / (Piece * Pieces));
    }

    /// <summary>The measure over the whole length, for music.</summary>
    public static float Mean(params float[][] channels) => (float)Math.Sqrt(Power(channels).Sum() / channels[0].Length);

    static double[] Power(float[][] channels)
    {
        double[] power = new double[channels[0].Length / Piece + 1];
        foreach (float[] channel in channels)
        {
            Filter deep = new(Pass.High, 0.5f), bright = new(Pass.High, 0.7f);
            deep.Set(70);
            bright.Set(1700);
            for (int i = 0; i < channel.Length; i++)
            {
                float heard = deep.Next(channel[i]);
                heard += 0.6f * bright.Next(heard);
                power[i / Piece] += heard * heard;
            }
        }
        return power;
    }
}
