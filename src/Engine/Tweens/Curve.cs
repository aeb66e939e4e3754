namespace Cairnwake.Engine;

/// <summary>How a move spreads over its time. "In" starts slowly, "out" ends slowly; "back" swings past its end.</summary>
public enum Curve { QuadOut, Linear, SineIn, SineOut, SineInOut, CubicIn, CubicOut, BackIn, BackOut }

static class Curves
{
    // How far "back" swings: a tenth of the way.
    const float Swing = 1.70158f;

    /// <summary>Where a move stands after this part of its time, both from 0 to 1.</summary>
    public static float At(this Curve curve, float part)
    {
        float left = 1 - part;
        return curve switch
        {
            Curve.Linear => part,
            Curve.SineIn => 1 - MathF.Cos(part * MathF.PI / 2),
            Curve.SineOut => MathF.Sin(part * MathF.PI / 2),
            Curve.SineInOut => (1 - MathF.Cos(part * MathF.PI)) / 2,
            Curve.CubicIn => part * part * part,
            Curve.CubicOut => 1 - left * left * left,
            Curve.BackIn => part * part * ((Swing + 1) * part - Swing),
            Curve.BackOut => 1 - left * left * ((Swing + 1) * left - Swing),
            _ => 1 - left * left,
        };
    }
}
