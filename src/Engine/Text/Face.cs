namespace Cairnwake.Engine;

/// <summary>What a character is for the breaking of lines.</summary>
[Flags]
enum LetterKind : ushort
{
    Unknown = 0,
    Letter = 1,
    Blank = 2,

    /// <summary>Ends its line, and is not drawn.</summary>
    LineEnd = 4,

    /// <summary>Chinese and Japanese characters: a line may break on both sides.</summary>
    Wide = 8,

    /// <summary>Korean is written with blanks between words, and breaks there.</summary>
    Korean = 16,
    NeverFirst = 32,
    NeverLast = 64,

    /// <summary>Takes no part in the text.</summary>
    Nothing = 128,

    /// <summary>What ends most phrases of Japanese, so a line that ends with it reads well when another character follows.</summary>
    Hiragana = 256,

    /// <summary>Japanese writes foreign words with these; they stay whole where there is room.</summary>
    Katakana = 512,
}

/// <summary>How a character is drawn, and its width at size 1.</summary>
readonly record struct Glyph(ushort Id, byte Typeface, LetterKind Kind, float Width);

/// <summary>
/// The glyphs of a typeface by character, each looked up once. What the typeface lacks comes from another one of the
/// system that has it.
/// </summary>
sealed class Face(Fonts fonts, int typeface)
{
    const string NeverFirst = "!%),.:;?]}\"'¢°·’”…‥‰′″℃–—、。々〉》」』】〕〗〙〟゛゜ゝゞ・ー！％），．：；？］｝～"
        + "ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ";
    const string NeverLast = "$([{\"'£¥‘“〈《「『【〔〖〘〝＄（［｛￥";

    // Widths are read at a size that loses nothing to rounding.
    const int MeasuredSize = 1000;

    readonly Glyph[]?[] pages = new Glyph[]?[0x110000 >> 8];

    public Glyph Find(int character)
    {
        ref Glyph glyph = ref (pages[character >> 8] ??= new Glyph[256])[character & 255];
        if (glyph.Kind == LetterKind.Unknown)
            glyph = Look(character);
        return glyph;
    }

    Glyph Look(int character)
    {
        LetterKind kind = KindOf(character);
        if (kind is LetterKind.Nothing or LetterKind.LineEnd)
            return new Glyph(0, 0, kind, 0);
        int from = typeface;
        int drawn = character == '\t' ? ' ' : character;
        ushort id = fonts.Sized(from, MeasuredSize).GetGlyph(drawn);
        if (id == 0 && fonts.For(drawn, fonts.Typeface(typeface)) is { } other && fonts.Sized(other, MeasuredSize).GetGlyph(drawn) is > 0 and ushort there)
            (from, id) = (other, there);
        Span<float> width = stackalloc float[1];
        fonts.Sized(from, MeasuredSize).GetGlyphWidths([id], width, []);
        return new Glyph(id, (byte)from, kind, width[0] / MeasuredSize);
    }

    static LetterKind KindOf(int character)
    {
        switch (character)
        {
            case '\n': return LetterKind.LineEnd;
            case ' ' or '\t' or 0x3000: return LetterKind.Blank;
            case < ' ' or 0x7F or 0xFEFF or >= 0x200B and <= 0x200F or >= 0x2028 and <= 0x202E or >= 0x2060 and <= 0x206F or >= 0xFE00 and <= 0xFE0F:
                return LetterKind.Nothing;
        }
        LetterKind kind = LetterKind.Letter;
        if (character is >= 0x1100 and <= 0x11FF or >= 0x3130 and <= 0x318F or >= 0xA960 and <= 0xA97F or >= 0xAC00 and <= 0xD7FF)
            kind |= LetterKind.Korean;
        else if (character is >= 0x2E80 and <= 0x9FFF or >= 0xF900 and <= 0xFAFF or >= 0xFE30 and <= 0xFE4F or >= 0xFF00 and <= 0xFFEF or >= 0x1F000)
            kind |= LetterKind.Wide;
        if (character is >= 0x3041 and <= 0x309F && character is not ('お' or 'ご')) // those two begin words
            kind |= LetterKind.Hiragana;
        else if (character is >= 0x30A1 and <= 0x30FA or 'ー')
            kind |= LetterKind.Katakana;
        if (character <= char.MaxValue && NeverFirst.Contains((char)character))
            kind |= LetterKind.NeverFirst;
        if (character <= char.MaxValue && NeverLast.Contains((char)character))
            kind |= LetterKind.NeverLast;
        return kind;
    }
}
