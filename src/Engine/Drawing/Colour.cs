/*
 * Holds a colour as four fractions and converts it from bytes or hexadecimal text and to Skia's
 * form. Values outside 0 to 1 are kept until ToSkia, which clamps them.
 */
using System.Globalization;
using SkiaSharp;

namespace Cairnwake.Engine;

/// <summary>Red, green, blue and how much it covers, each from 0 to 1.</summary>
public readonly record struct Colour(float R, float G, float B, float A = 1)
{
    public static readonly Colour White = new(1, 1, 1);
    public static readonly Colour Clear = new(0, 0, 0, 0);

    /// <summary>
    /// Tints part by part, alpha included, so White changes nothing.
    /// </summary>
    public static Colour operator *(Colour a, Colour b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>From 0 to 255 each.</summary>
    public static Colour Bytes(int r, int g, int b, int a = 255) => new(r / 255f, g / 255f, b / 255f, a / 255f);

    /// <summary>Six or eight hexadecimal digits; false for anything else.</summary>
    public static bool TryHex(ReadOnlySpan<char> text, out Colour colour)
    {
        colour = White;
        if (text.Length is not (6 or 8) || !uint.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint value))
            return false;
        // Six digits get a full alpha as their lowest byte: FF8000 becomes FF8000FF.
        if (text.Length == 6)
            value = value << 8 | 255;
        colour = Bytes((int)(value >> 24), (int)(value >> 16 & 255), (int)(value >> 8 & 255), (int)(value & 255));
        return true;
    }

    public SKColor ToSkia() => new(Byte(R), Byte(G), Byte(B), Byte(A));

    /// <summary>
    /// Adding a half makes the cast round instead of cutting off: 0.5 gives 128.
    /// </summary>
    static byte Byte(float part) => (byte)(Math.Clamp(part, 0, 1) * 255 + 0.5f);
}
