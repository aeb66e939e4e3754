/*
 * Computes the low, band and high part of a signal sample by sample from two remembered values;
 * Set works out the factors that Next needs, so it has to come first.
 */
namespace Cairnwake.ContentBuilder;

enum Pass { Low, Band, High }

/// <summary>Lets the low, the high or a band of frequencies through; its place may move while it runs.</summary>
struct Filter(Pass pass, float sharp)
{
    float first, second, cut, damp, scale;

    public void Set(float frequency)
    {
        // The tangent grows without bound towards half the rate, so the place is held below it.
        cut = MathF.Tan(MathF.PI * Math.Clamp(frequency / Synth.Rate, 0.0005f, 0.47f));
        damp = 1 / sharp;
        scale = 1 / (1 + cut * (cut + damp));
    }

    public float Next(float sample)
    {
        float high = (sample + 1e-12f - (damp + cut) * first - second) * scale;
        float band = cut * high + first, low = cut * band + second;
        first = cut * high + band;
        second = cut * band + low;
        return pass switch { Pass.Low => low, Pass.High => high, _ => band * damp };
    }

    public static void Run(float[] samples, Pass pass, float sharp, Func<float, float> frequency)
    {
        Filter filter = new(pass, sharp);
        for (int i = 0; i < samples.Length; i++)
        {
            // The frequency is asked for only once in a stride, as Set costs a tangent.
            if (i % Synth.Stride == 0)
                filter.Set(frequency((float)i / samples.Length));
            samples[i] = filter.Next(samples[i]);
        }
    }
}
