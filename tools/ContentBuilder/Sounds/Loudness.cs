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
            float deep = 0, deeper = 0, dull = 0;
            for (int i = 0; i < channel.Length; i++)
            {
                // The steps let frequencies above 70 and, once more, above 1700 through.
                deep += 0.0137f * (channel[i] + 1e-12f - deep);
                float heard = channel[i] + 1e-12f - deep;
                deeper += 0.0137f * (heard - deeper);
                heard -= deeper;
                dull += 0.284f * (heard - dull);
                heard += 0.6f * (heard - dull);
                power[i / Piece] += heard * heard;
            }
        }
        return power;
    }
}
