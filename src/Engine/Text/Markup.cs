namespace Cairnwake.Engine;

enum Tag { None, Colour, Back, Link, LinkEnd }

/// <summary>
/// The marks in a label's text: "[RRGGBB]" or "[RRGGBBAA]" opens a colour and "[-]" goes back to the one before;
/// "[url=target]" and "[/url]" stand around a link. Any other bracket is plain text.
/// </summary>
public static class Markup
{
    // It has no width and no shape, and no mark has it inside.
    const string Joiner = "\u2060";

    /// <summary>Text that a player wrote, made so that a label shows each bracket of it as it was typed.</summary>
    public static string Literal(string text)
    {
        string safe = text.Replace("[", "[" + Joiner);
        // A name such as "ff0000" would become a mark in a text that puts brackets around it.
        return Read($"[{safe}]", out _, out _) == Tag.None ? safe : Joiner + safe;
    }

    /// <summary>The mark that a text starts with, and how long it is.</summary>
    internal static Tag Read(ReadOnlySpan<char> text, out int length, out Colour colour)
    {
        colour = default;
        length = text.IndexOf(']') + 1;
        if (length < 3)
            return Tag.None;
        ReadOnlySpan<char> inside = text[1..(length - 1)];
        if (inside is "-")
            return Tag.Back;
        if (inside is "/url")
            return Tag.LinkEnd;
        if (inside.StartsWith("url=") && inside.Length > 4)
            return Tag.Link;
        return Colour.TryHex(inside, out colour) ? Tag.Colour : Tag.None;
    }
}
