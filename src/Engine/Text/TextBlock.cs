using System.Runtime.InteropServices;
using SkiaSharp;

namespace Cairnwake.Engine;

/// <summary>
/// A text in lines: read into letters, broken at a width, and placed. Its own space has its origin at the upper left
/// and y down. It is filled again when its label changes, so its lists keep their room.
/// </summary>
sealed class TextBlock
{
    /// <summary>A character that shows or parts others. <see cref="At"/> is its place in the text, with all marks.</summary>
    struct Letter
    {
        public int At;
        public float Width;
        public ushort Glyph;
        public ushort Colour;
        public byte Typeface;
        public LetterKind Kind;
    }

    /// <summary>Letters from the first up to the end, without it. Blanks at a break belong to the line but not to its width.</summary>
    struct Line
    {
        public int First, End;
        public float Width, Left;
    }

    readonly record struct Link(int First, int End, string Target);

    // The middle of capitals and of Chinese characters stands this far above the baseline, at size 1.
    const float Middle = 0.37f;
    const float LineStep = 1.25f;

    readonly List<Letter> letters = [];
    readonly List<Line> lines = [];
    readonly List<Link> links = [];
    readonly List<Colour> colours = [];
    readonly Stack<ushort> open = new();
    int textLength;
    bool isJapanese;

    public int Size { get; private set; }

    /// <summary>From one line to the next, in whole units.</summary>
    public int LineHeight { get; private set; }

    public int LineCount => lines.Count;
    public float Width { get; private set; }
    public int Height => letters.Count == 0 ? 0 : lines.Count * LineHeight;

    /// <summary>The colours of the marks; letters of colour 0 have that of the label, the others the one before theirs here.</summary>
    public ReadOnlySpan<Colour> Colours => CollectionsMarshal.AsSpan(colours);

    public static int HeightAt(int size, int spacing) => (int)(size * LineStep + 0.5f) + spacing;

    public void Read(string text, Face face, bool marked)
    {
        letters.Clear();
        links.Clear();
        colours.Clear();
        open.Clear();
        textLength = text.Length;
        isJapanese = false;
        ushort colour = 0;
        int linkFrom = 0;
        string? link = null;
        for (int i = 0; i < text.Length; i++)
        {
            int character = text[i];
            if (character == '[' && marked)
            {
                Tag tag = Markup.Read(text.AsSpan(i), out int length, out Colour named);
                if (tag == Tag.Colour)
                {
                    open.Push(colour);
                    colour = Number(named);
                }
                else if (tag == Tag.Back && open.TryPop(out ushort before))
                {
                    colour = before;
                }
                else if (tag is Tag.Link or Tag.LinkEnd)
                {
                    if (link is not null)
                        links.Add(new Link(linkFrom, letters.Count, link));
                    link = tag == Tag.Link ? text.Substring(i + 5, length - 6) : null;
                    linkFrom = letters.Count;
                }
                if (tag != Tag.None)
                {
                    i += length - 1;
                    continue;
                }
            }
            int at = i;
            if (char.IsHighSurrogate(text[i]) && i + 1 < text.Length && char.IsLowSurrogate(text[i + 1]))
                character = char.ConvertToUtf32(text[i], text[++i]);
            else if (character == '\r')
                character = i + 1 < text.Length && text[i + 1] == '\n' ? text[++i] : '\n';
            Glyph glyph = face.Find(character);
            isJapanese |= (glyph.Kind & LetterKind.Hiragana) != 0;
            if (glyph.Kind != LetterKind.Nothing)
                letters.Add(new Letter { At = at, Width = glyph.Width, Glyph = glyph.Id, Typeface = glyph.Typeface, Kind = glyph.Kind, Colour = colour });
        }
        if (link is not null)
            links.Add(new Link(linkFrom, letters.Count, link));
    }

    /// <summary>Breaks the letters into lines of a width; 0 only breaks where the text does. False when a word had to be cut.</summary>
    public bool Break(int size, int spacing, int width)
    {
        bool whole = Break(size, spacing, width, phrases: false);
        int count = lines.Count;
        if (!isJapanese || count == 1 || width <= 0)
            return whole;
        // Lines end with a phrase, unless that takes more of them.
        Break(size, spacing, width, phrases: true);
        if (lines.Count > count)
            Break(size, spacing, width, phrases: false);
        return whole;
    }

    bool Break(int size, int spacing, int width, bool phrases)
    {
        Size = size;
        LineHeight = HeightAt(size, spacing);
        Width = 0;
        lines.Clear();
        ReadOnlySpan<Letter> all = CollectionsMarshal.AsSpan(letters);
        bool whole = true;
        float limit = width <= 0 ? float.MaxValue : width + 0.01f;
        int first = 0, spot = 0, phrase = 0;
        float x = 0, drawn = 0, drawnAtSpot = 0, drawnAtPhrase = 0;
        for (int i = 0; i < all.Length; i++)
        {
            ref readonly Letter letter = ref all[i];
            if (letter.Kind == LetterKind.LineEnd)
            {
                Add(first, i, x <= limit ? x : drawn);
                first = spot = i + 1;
                x = drawn = 0;
                continue;
            }
            if (i > first && MayPart(all[i - 1].Kind, letter.Kind))
            {
                spot = i;
                drawnAtSpot = drawn;
                if (phrases && i + 1 < all.Length && EndsPhrase(all[i - 1].Kind, letter.Kind)) // a single letter is no line
                    (phrase, drawnAtPhrase) = (i, drawn);
            }
            x += letter.Width * size;
            if (letter.Kind == LetterKind.Blank)
                continue;
            if (x > limit && i > first)
            {
                if (spot == first)
                {
                    whole = false;
                    spot = i;
                    drawnAtSpot = drawn;
                }
                else if (phrase > first && drawnAtPhrase > limit / 2)
                {
                    (spot, drawnAtSpot) = (phrase, drawnAtPhrase);
                }
                Add(first, spot, drawnAtSpot);
                first = spot;
                i = spot - 1;
                x = drawn = 0;
                continue;
            }
            drawn = x;
        }
        Add(first, all.Length, x <= limit ? x : drawn);
        return whole;
    }

    /// <summary>Keeps the first lines only, and ends the last of them with dots where something is left out.</summary>
    public void Clamp(int count, int width, Face face)
    {
        if (lines.Count <= count)
            return;
        lines.RemoveRange(count, lines.Count - count);
        ref Line last = ref CollectionsMarshal.AsSpan(lines)[^1];
        Glyph dot = face.Find('.');
        // The rest of the text may still have room on this line.
        int end = last.First;
        float x = 0, room = width - 3 * dot.Width * Size;
        while (end < letters.Count && letters[end].Kind != LetterKind.LineEnd && x + letters[end].Width * Size <= room)
            x += letters[end++].Width * Size;
        while (end > last.First && letters[end - 1].Kind == LetterKind.Blank)
            x -= letters[--end].Width * Size;
        ushort colour = end > last.First ? letters[end - 1].Colour : (ushort)0;
        int at = end < letters.Count ? letters[end].At : textLength;
        letters.RemoveRange(end, letters.Count - end);
        for (int i = 0; i < 3; i++)
            letters.Add(new Letter { At = at, Width = dot.Width, Glyph = dot.Id, Typeface = dot.Typeface, Kind = dot.Kind, Colour = colour });
        last.End = letters.Count;
        last.Width = x + 3 * dot.Width * Size;
        Width = 0;
        foreach (Line line in lines)
            Width = Math.Max(Width, line.Width);
    }

    /// <summary>Places the lines in a width: 0 to the left, 1 to the right.</summary>
    public void Align(float width, float part)
    {
        foreach (ref Line line in CollectionsMarshal.AsSpan(lines))
            line.Left = Math.Max(0, (width - line.Width) * part);
    }

    public float Baseline(int line) => (line + 0.5f) * LineHeight + Middle * Size;

    /// <summary>The first letters of one colour, or of all, ready for the canvas; none when nothing of them shows.</summary>
    public SKTextBlob? Draw(Fonts fonts, int? colour, int count)
    {
        using SKTextBlobBuilder builder = new();
        ReadOnlySpan<Letter> all = CollectionsMarshal.AsSpan(letters);
        all = all[..Math.Clamp(count, 0, all.Length)];
        Span<int> used = stackalloc int[256];
        used.Clear();
        foreach (ref readonly Letter letter in all)
            if (Shows(letter, colour))
                used[letter.Typeface]++;
        for (int typeface = 0; typeface < used.Length; typeface++)
        {
            if (used[typeface] == 0)
                continue;
            SKRawRunBuffer<SKPoint> run = builder.AllocateRawPositionedRun(fonts.Sized(typeface, Size), used[typeface]);
            Span<ushort> glyphs = run.Glyphs;
            Span<SKPoint> places = run.Positions;
            int next = 0;
            for (int row = 0; row < lines.Count; row++)
            {
                Line line = lines[row];
                float x = line.Left, y = Baseline(row);
                for (int i = line.First; i < line.End && i < all.Length; i++)
                {
                    if (all[i].Typeface == typeface && Shows(all[i], colour))
                    {
                        glyphs[next] = all[i].Glyph;
                        places[next++] = new SKPoint(x, y);
                    }
                    x += all[i].Width * Size;
                }
            }
        }
        return builder.Build();
    }

    public int LetterCount => letters.Count;

    public string? LinkAt(Vector2 point)
    {
        if (links.Count == 0 || point.Y < 0 || point.Y >= Height)
            return null;
        Line line = lines[(int)(point.Y / LineHeight)];
        float x = line.Left;
        for (int i = line.First; i < line.End; i++)
        {
            float right = x + letters[i].Width * Size;
            if (point.X >= x && point.X < right)
            {
                foreach (Link link in links)
                    if (i >= link.First && i < link.End)
                        return link.Target;
                return null;
            }
            x = right;
        }
        return null;
    }

    /// <summary>The place in the text that is nearest to a point.</summary>
    public int PlaceAt(Vector2 point)
    {
        Line line = lines[Math.Clamp((int)MathF.Floor(point.Y / LineHeight), 0, lines.Count - 1)];
        float x = line.Left;
        for (int i = line.First; i < line.End; i++)
        {
            float width = letters[i].Width * Size;
            if (point.X < x + width / 2)
                return letters[i].At;
            x += width;
        }
        return line.End < letters.Count ? letters[line.End].At : textLength;
    }

    /// <summary>Where a place in the text stands: how far to the right, and in which line.</summary>
    public (float X, int Line) Find(int place)
    {
        int row = lines.Count - 1;
        while (row > 0 && (lines[row].First >= letters.Count ? textLength : letters[lines[row].First].At) > place)
            row--;
        float x = lines[row].Left;
        for (int i = lines[row].First; i < lines[row].End && letters[i].At < place; i++)
            x += letters[i].Width * Size;
        return (x, row);
    }

    public float LeftOf(int line) => lines[line].Left;
    public float RightOf(int line) => lines[line].Left + lines[line].Width;

    static bool MayPart(LetterKind before, LetterKind after)
    {
        if (before == LetterKind.Blank || after == LetterKind.Blank)
            return after != LetterKind.Blank;
        if ((before & LetterKind.NeverLast) != 0 || (after & LetterKind.NeverFirst) != 0 || (before & after & LetterKind.Katakana) != 0)
            return false;
        return (before & LetterKind.Wide) != 0 && (after & LetterKind.Korean) == 0
            || (after & LetterKind.Wide) != 0 && (before & LetterKind.Korean) == 0;
    }

    /// <summary>After a particle, an ending or a sign, and before a word.</summary>
    static bool EndsPhrase(LetterKind before, LetterKind after) =>
        (after & LetterKind.Hiragana) == 0 && (before & (LetterKind.Hiragana | LetterKind.Blank)) != 0
        || (before & LetterKind.NeverFirst) != 0 && (before & (LetterKind.Hiragana | LetterKind.Katakana)) == 0;

    static bool Shows(in Letter letter, int? colour) =>
        letter.Kind is not (LetterKind.Blank or LetterKind.LineEnd) && (colour is null || letter.Colour == colour);

    void Add(int first, int end, float width)
    {
        lines.Add(new Line { First = first, End = end, Width = width });
        Width = Math.Max(Width, width);
    }

    ushort Number(Colour colour)
    {
        int known = colours.IndexOf(colour);
        if (known < 0)
        {
            known = colours.Count;
            colours.Add(colour);
        }
        return (ushort)(known + 1);
    }
}
