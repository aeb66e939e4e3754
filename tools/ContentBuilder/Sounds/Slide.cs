namespace Cairnwake.ContentBuilder;

/// <summary>A frequency that may move over the length of a sound, through points at equal distances: <c>800>200</c>.</summary>
sealed class Slide(params float[] points)
{
    /// <summary>The frequency at a part of the way from 0 to 1. The ear hears ratios, so it moves by them.</summary>
    public float At(float part)
    {
        if (points.Length == 1)
            return points[0];
        float place = Math.Clamp(part, 0, 1) * (points.Length - 1);
        int from = Math.Min((int)place, points.Length - 2);
        return points[from] * MathF.Pow(points[from + 1] / points[from], place - from);
    }
}
