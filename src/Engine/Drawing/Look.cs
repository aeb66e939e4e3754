namespace Cairnwake.Engine;

/// <summary>
/// What is done to a picture's colours beyond the tint: a colour added on top, how grey and how bright it is, how much
/// of it has dissolved, and whether only the parts over a mask are drawn.
/// </summary>
public readonly record struct Look(Colour Added, float Grey, float Brightness, float Dissolved, bool Masked)
{
    public static readonly Look Plain = new(Colour.Clear, 0, 1, 0, false);

    public bool IsPlain => this == Plain;
}
