/*
 * Turns the text of one art file into shapes, in one pass that the constructor makes. It joins and
 * splits lines into words; Heading or Inner then takes these from left to right through the shared
 * cursor next, and a word left over is a mistake. Heading opens a shape, Inner adds a mark to the
 * innermost open list in nesting. Because reading a word moves the cursor, the order of calls,
 * arguments included, is the grammar. A mistake ends its line but not the file, and goes into the
 * caller's list.
 */
using System.Globalization;
using SkiaSharp;

namespace Cairnwake.ContentBuilder;

/// <summary>
/// Reads an art file. A word at the margin begins a shape, the indented lines below it draw it from back to front, and
/// what is indented below a closed shape lies inside of it. <c>content/art/README.md</c> tells all words.
/// </summary>
sealed class ArtFile
{
    readonly string file;
    readonly Palette palette;
    /// <summary>
    /// The open lines above the current one, innermost on top, with the list for what lies inside
    /// of them; null where nothing may. The heading is at the bottom with depth 0.
    /// </summary>
    readonly Stack<(int Depth, List<Mark>? Marks)> nesting = [];
    Shape? shape;
    Pen pen = Pen.Usual;
    SKRect? box;

    // The line that is being read.
    string[] words = [];
    int line, next;
    /// <summary>
    /// Set by the word sharp and kept to the end of the line, so it also holds for outlines after a
    /// later |.
    /// </summary>
    bool sharp;

    public ArtFile(string file, Palette palette, List<Mistake> mistakes)
    {
        this.file = file;
        this.palette = palette;
        string[] lines = File.ReadAllLines(file);
        for (int i = 0; i < lines.Length;)
        {
            // Joined lines keep the number of the first, which is where their mistakes are told.
            line = i + 1;
            string text = lines[i++];
            int depth = text.Length - text.AsSpan().TrimStart().Length;
            List<string> all = Words(text);
            // A line that begins with a point goes on with the one before.
            for (; depth > 0 && i < lines.Length && lines[i].StartsWith(' ') && Words(lines[i]) is [var first, ..] more && (IsNumber(first) || first == "|"); i++)
                all.AddRange(more);
            words = [.. all];
            next = 0;
            sharp = false;
            if (words.Length == 0)
                continue;
            try
            {
                if (depth == 0)
                    Heading();
                else
                    Inner(depth);
                // Several readers stop at a word they do not know instead of throwing, so the
                // complaint about it comes from here.
                if (next < words.Length)
                    throw Wrong($"\"{words[next]}\" has no meaning here");
            }
            catch (Mistake mistake)
            {
                mistakes.Add(mistake);
                if (depth == 0)
                    nesting.Clear();
            }
        }
    }

    public List<Shape> Shapes { get; } = [];

    /// <summary>Names of shared shapes that become pictures of this file's sheet; a * stands for any ending.</summary>
    public List<(string Name, int Line)> Taken { get; } = [];

    static List<string> Words(string text)
    {
        // A # begins a comment anywhere, even within a word. A | needs no spaces around it:
        // 1,2|3,4 becomes three words.
        int end = text.IndexOf('#');
        return [.. (end < 0 ? text : text[..end]).Replace("|", " | ").Split((char[])[' ', '\t'], StringSplitOptions.RemoveEmptyEntries)];
    }

    /// <summary>
    /// Looks at the start alone, so the point -.5,3 counts too; Number checks the rest.
    /// </summary>
    static bool IsNumber(string word) => word.AsSpan().TrimStart("-.") is [>= '0' and <= '9', ..];

    Mistake Wrong(string what) => new(file, line, what);

    // ---- headings

    void Heading()
    {
        string name = words[next++];
        nesting.Clear();
        shape = null;
        switch (name)
        {
            case "usual":
                // Starts from Pen.Usual again and not from the last usual, and a box left out
                // clears the earlier one. Both hold for the shapes that follow.
                pen = PenWords(Pen.Usual);
                box = Accept("box") ? Rectangle() : null;
                return;
            case "take":
                while (next < words.Length)
                    Taken.Add((words[next++], line));
                return;
        }
        shape = new Shape(name, file, line) { Box = box };
        Shapes.Add(shape);
        nesting.Push((0, shape.Marks));
        // ReadUse takes the name=value pairs that follow at once, so in b = a red=blue the pair
        // belongs to the use of a and does not enter the colours of b.
        if (Accept("="))
            shape.Marks.Add(Placed(ReadUse()));
        while (next < words.Length)
        {
            if (Accept("box"))
                shape.Box = Rectangle();
            else if (Accept("border"))
                shape.Border = Edges();
            else if (Accept("density"))
                shape.Density = Number();
            else if (Accept("ground"))
                shape.IsGround = true;
            else if (words[next].Split('=') is [{ Length: > 0 } own, { Length: > 0 } value])
            {
                if (own == value)
                    throw Wrong($"{own} is {own} anyway");
                shape.Colours[own] = Colour(value);
                next++;
            }
            else
                return;
        }
    }

    // ---- lines of a shape

    void Inner(int depth)
    {
        // No word is read below usual or take, so the constructor reports the line.
        if (shape is null)
            return;
        // Closes lines that are as deep or deeper. With depths 4, 8, 4 the third line drops both
        // others and lands in the shape itself. Depth 0 stays, as an inner line has 1 or more.
        while (nesting.Peek().Depth >= depth)
            nesting.Pop();
        if (nesting.Peek().Marks is not { } marks)
            throw Wrong("nothing can lie inside of the line above");
        Mark mark = Placed(ReadMark());
        marks.Add(mark);
        // Pushed even when it can hold nothing, so that a deeper line below it is refused and not
        // put into the parent.
        nesting.Push((depth, mark switch { Piece piece => piece.Inside, Group group => group.Inside, _ => null }));
    }

    Mark ReadMark()
    {
        string kind = words[next++];
        switch (kind)
        {
            case "piece":
                Tint colour = Colour();
                return new Piece(Closed(), colour, PenWords(pen));
            case "flat":
                colour = Colour();
                return new Piece(Closed(), colour, Pen.None);
            case "dot":
                colour = Colour();
                SKPoint radius = Size();
                return new Piece(Path(builder =>
                {
                    // One dot at least, then one more for each further point: dot red 2 5,5 9,5
                    // draws two of radius 2.
                    do
                        builder.AddOval(Around(Point(), radius));
                    while (IsNumber(Peek()));
                }), colour, Pen.None);
            case "brush":
                // The colour may be left out: a number here is already the width, and ink is
                // taken.
                colour = IsNumber(Peek()) ? new Tint("ink") : Colour();
                float width = Number();
                return new Piece(Path(builder => Each(() => Outline.Brush(builder, Knots(2), width))), colour, Pen.None);
            case "line" or "rod":
                colour = Colour();
                width = Number();
                SKPath path = Solid(Path(builder => Each(() => OneLine(builder))), width);
                return new Piece(path, colour, kind == "line" ? Pen.None : PenWords(Pen.Rod));
            case "halo":
                Tint[] tints = Colours();
                radius = Size();
                return new Light(Path(builder => builder.AddOval(Around(Point(), radius))), tints, fromMiddle: true);
            case "fade":
                tints = Colours();
                return new Light(Closed(), tints, fromMiddle: false);
            case "use":
                return ReadUse();
            case "group":
                return new Group();
            default:
                throw Wrong($"\"{kind}\" is no way to draw");
        }
    }

    Use ReadUse()
    {
        Use use = new(Take("the name of a shape"), line) { Grey = Accept("grey") };
        for (; next < words.Length && words[next].Split('=') is [{ Length: > 0 } name, { Length: > 0 } value]; next++)
            use.Changes[name] = Colour(value);
        return use;
    }

    Pen PenWords(Pen usual)
    {
        while (true)
        {
            if (Accept("ink"))
                usual = usual with { Ink = Number() };
            else if (Accept("shade"))
                usual = usual with { Shade = Accept("none") ? null : Point() };
            else if (Accept("rim"))
                usual = usual with { Rim = Accept("none") ? null : Point() };
            else
                return usual;
        }
    }

    /// <summary>The words that every line may end with, in any order.</summary>
    Mark Placed(Mark mark)
    {
        SKPoint at = default, scale = new(1, 1), row = default;
        float turn = 0, slant = 0;
        int copies = 1;
        SKPath? within = null;
        while (next < words.Length)
        {
            if (Accept("at"))
                at = Point();
            else if (Accept("turn"))
                turn = Number();
            else if (Accept("scale"))
                scale = Size();
            else if (Accept("slant"))
                slant = Number();
            else if (Accept("row"))
                (copies, row) = ((int)Number(), Point());
            else if (Accept("ring"))
                copies = (int)Number();
            else if (Accept("strew"))
                (copies, within) = ((int)Number(), Closed());
            else
                break;
        }
        // The order of the words does not matter: a point is slanted, scaled, turned and then
        // moved. With at 10,0 turn 90 scale 2 the point 1,0 goes to 2,0, then 0,2, then 10,2.
        SKMatrix first = Move(at).PreConcat(SKMatrix.CreateRotationDegrees(turn)).PreConcat(SKMatrix.CreateScale(scale.X, scale.Y)).PreConcat(SKMatrix.CreateSkew(0, slant));
        // The area of strew goes before row and ring. Without a row the step is a turn of 360 /
        // copies, so ring 6 turns by 60 degrees. A mark with no placing words keeps the Placing it
        // had.
        if (within is not null)
            mark.Placing = Placing.Strewn(first, within, copies);
        else if (copies > 1 || !first.IsIdentity)
            mark.Placing = Placing.Row(first, row == default ? SKMatrix.CreateRotationDegrees(360f / copies) : Move(row), copies);
        return mark;

        static SKMatrix Move(SKPoint by) => SKMatrix.CreateTranslation(by.X, by.Y);
    }

    // ---- outlines

    static SKPath Path(Action<SKPathBuilder> build)
    {
        using SKPathBuilder builder = new();
        build(builder);
        return builder.Detach();
    }

    /// <summary>What a line of this width covers.</summary>
    static SKPath Solid(SKPath line, float width)
    {
        using SKPaint paint = new() { Style = SKPaintStyle.Stroke, StrokeWidth = width, StrokeJoin = SKStrokeJoin.Round };
        return paint.GetFillPath(line)!;
    }

    SKPath Closed() => Path(builder => Each(() => OneClosed(builder)));

    void Each(Action one)
    {
        do
            one();
        while (Accept("|"));
    }

    void OneClosed(SKPathBuilder builder)
    {
        // Figure reads nothing when it finds no name, so the points are still there for Knots.
        if (!Figure(builder))
            Outline.Trace(builder, Knots(3), closed: true);
    }

    void OneLine(SKPathBuilder builder)
    {
        if (Figure(builder))
            return;
        List<Knot> knots = Knots(2);
        // A line that ends where it began is closed, and one of the equal ends goes: 0,0 9,0 9,9
        // 0,0 leaves three knots. From three knots just two would be left, so such a line stays
        // open.
        bool closed = knots.Count > 3 && knots[0] == knots[^1];
        if (closed)
            knots.RemoveAt(0);
        Outline.Trace(builder, knots, closed);
    }

    /// <summary>An outline that has a name instead of points.</summary>
    bool Figure(SKPathBuilder builder)
    {
        if (Accept("box"))
            builder.AddRect(Rectangle());
        else if (Accept("round"))
            builder.AddRoundRect(Rectangle(), Number(out float radius), radius);
        else if (Accept("plate"))
            Outline.Plate(builder, Rectangle(), Number());
        else if (Accept("oval"))
            builder.AddOval(Around(Point(), Size()));
        else
            return false;
        return true;
    }

    List<Knot> Knots(int least)
    {
        // The operator |= evaluates its right side even if sharp is set, so the word is consumed
        // either way.
        sharp |= Accept("sharp");
        List<Knot> knots = [];
        for (; next < words.Length && IsNumber(words[next]); next++)
        {
            // A * at the end, as in 3,4*, makes this one point a corner and has to go before the
            // numbers are read.
            bool corner = words[next].EndsWith('*');
            SKPoint at = Point(corner ? words[next][..^1] : words[next]);
            knots.Add(new Knot(at.X, at.Y, corner || sharp));
        }
        return knots.Count >= least ? knots : throw Wrong($"{least} points or more are needed here");
    }

    SKRect Rectangle()
    {
        // Corner first, then width and height: 2,3 10,20 ends at 12,23.
        SKPoint corner = Point(), size = Point();
        return SKRect.Create(corner.X, corner.Y, size.X, size.Y);
    }

    /// <summary>One number for both directions, or two.</summary>
    SKPoint Size() => Peek().Contains(',') ? Point() : new SKPoint(Number(out float same), same);

    static SKRect Around(SKPoint centre, SKPoint radius) =>
        new(centre.X - radius.X, centre.Y - radius.Y, centre.X + radius.X, centre.Y + radius.Y);

    SKRect Edges()
    {
        float[] edges = [.. Take("a number").Split(',').Select(Number)];
        return edges switch
        {
            [float all] => new SKRect(all, all, all, all),
            [float left, float top, float right, float bottom] => new SKRect(left, top, right, bottom),
            _ => throw Wrong("a border has one width or four: left,top,right,bottom"),
        };
    }

    // ---- words

    bool Accept(string word)
    {
        if (next >= words.Length || words[next] != word)
            return false;
        next++;
        return true;
    }

    /// <summary>
    /// Gives an empty word at the end, so callers can compare without a check of their own.
    /// </summary>
    string Peek() => next < words.Length ? words[next] : "";

    string Take(string wanted) => next < words.Length ? words[next++] : throw Wrong($"{wanted} is missing at the end");

    float Number() => Number(Take("a number"));

    /// <summary>
    /// Gives the same number twice, as its value and through same, for calls that want one word for
    /// both directions.
    /// </summary>
    float Number(out float same) => same = Number();

    float Number(string word) =>
        float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out float value) ? value : throw Wrong($"\"{word}\" is no number");

    SKPoint Point() => Point(Take("a point"));

    SKPoint Point(string word) =>
        word.Split(',') is [string x, string y] ? new SKPoint(Number(x), Number(y)) : throw Wrong($"\"{word}\" is no point; it has to be x,y");

    Tint Colour() => Colour(Take("a colour"));

    Tint[] Colours()
    {
        List<Tint> all = [Colour()];
        while (IsColour(Peek()))
            all.Add(Colour());
        return [.. all];
    }

    bool IsColour(string word) => word.Split('/')[0] is var name && (palette.Has(name) || shape?.Colours.ContainsKey(name) == true);

    Tint Colour(string word)
    {
        // The part after the slash is in hundredths: red/40 gives red with 0.4, and red alone
        // gives 1.
        string[] parts = word.Split('/');
        if (!IsColour(word))
            throw Wrong($"there is no colour \"{parts[0]}\"");
        return new Tint(parts[0], parts.Length == 1 ? 1 : Number(parts[1]) / 100);
    }
}
