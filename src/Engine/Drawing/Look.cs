namespace Cairnwake.Engine;

/// <summary>How a picture minds the masks that its camera sees. Without any mask it is drawn whole.</summary>
public enum MaskUse : byte { None, OnlyOver, NotOver }

/// <summary>
/// What is done to a picture's colours beyond the tint. Grey comes before the tint, so that grey things can be tinted;
/// the added colour comes after it.
/// </summary>
public readonly record struct Look(
    Colour Added = default, float Grey = 0, float Brightness = 1, float Dissolved = 0, MaskUse Mask = MaskUse.None, bool Glows = false)
{
    public static readonly Look Plain = new(default, 0, 1, 0, MaskUse.None, false);

    public bool IsPlain => this == Plain;
}

/// <summary>
/// The tint and look of one object, written value by value. The game's parts name the values as shaders do; a name that
/// nothing listens to is let pass. What wears the block gets all of them at once.
/// </summary>
public sealed class LookBlock
{
    static readonly string[] Names = ["_Color", "_TintColor", "_AdditiveColor", "_EffectAmount", "_Intensity", "_DissolveAmount"];

    /// <summary>None as long as nobody wrote one.</summary>
    public Colour? Tint { get; set; }

    public Look Look { get; set; } = Look.Plain;

    /// <summary>The number by which a value is set.</summary>
    public static int IdOf(string name) => Array.IndexOf(Names, name);

    public void Set(int id, Colour value)
    {
        if (id is 0 or 1)
            Tint = value;
        else if (id == 2)
            Look = Look with { Added = value with { A = 0 } };
    }

    public void Set(int id, float value)
    {
        if (id == 3)
            Look = Look with { Grey = Math.Clamp(value, 0, 1) };
        else if (id == 4)
            Look = Look with { Brightness = Math.Max(0, value) };
        else if (id == 5)
            Look = Look with { Dissolved = Math.Clamp(value, 0, 1) };
    }
}
