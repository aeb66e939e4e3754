using SkiaSharp;

namespace Cairnwake.ContentBuilder;

/// <summary>Where a mark stands, once for each copy of it.</summary>
sealed record Placing(IReadOnlyList<SKMatrix> Places)
{
    public static readonly Placing Here = new([SKMatrix.Identity]);

    /// <summary>Copies that follow each other by the same step.</summary>
    public static Placing Row(SKMatrix first, SKMatrix next, int copies)
    {
        List<SKMatrix> places = [first];
        while (places.Count < copies)
            places.Add(places[^1].PostConcat(next));
        return new(places);
    }

    /// <summary>
    /// Copies by chance within an outline, the nearer ones before the others, none quite like its neighbour. The same words
    /// give the same places every time.
    /// </summary>
    public static Placing Strewn(SKMatrix each, SKPath within, int copies)
    {
        const int Tries = 8, MostMisses = 1000;
        SKRect box = within.Bounds;
        Random chance = new((int)(box.Left * 7 + box.Top * 31 + box.Width * 101 + box.Height * 997) + copies);
        List<SKPoint> points = [];
        // Of some places the one farthest from all others is taken, or they would lie in heaps.
        while (points.Count < copies)
            points.Add(Enumerable.Range(0, Tries).Select(_ => Inside()).MaxBy(at => points.Count == 0 ? 0 : points.Min(other => SKPoint.DistanceSquared(other, at))));
        return new([.. points.OrderBy(point => point.Y).Select(point =>
        {
            float size = 0.8f + 0.4f * chance.NextSingle();
            return SKMatrix.CreateTranslation(point.X, point.Y).PreConcat(each).PreConcat(SKMatrix.CreateScale(chance.Next(2) == 0 ? -size : size, size));
        })]);

        SKPoint Inside()
        {
            SKPoint at = default;
            for (int misses = 0; misses < MostMisses; misses++)
            {
                at = new(box.Left + chance.NextSingle() * box.Width, box.Top + chance.NextSingle() * box.Height);
                if (within.Contains(at.X, at.Y))
                    break;
            }
            return at;
        }
    }
}

/// <summary>A line of an art file, ready to be drawn.</summary>
abstract class Mark
{
    public Placing Placing { get; set; } = Placing.Here;

    public void Draw(Easel easel, Colours colours)
    {
        if (Placing == Placing.Here)
        {
            Paint(easel, colours);
            return;
        }
        foreach (SKMatrix place in Placing.Places)
            easel.Within(place, () => Paint(easel, colours));
    }

    protected abstract void Paint(Easel easel, Colours colours);
}

/// <summary>How a piece is drawn: the strength of its ink line, and how far its lit part and its rim lie off its edge.</summary>
sealed record Pen(float Ink, SKPoint? Shade, SKPoint? Rim)
{
    public static readonly Pen Usual = new(7, new SKPoint(6, -5), new SKPoint(-2.4f, 2.2f));
    public static readonly Pen Rod = new(5, null, null);
    public static readonly Pen None = new(0, null, null);
}

/// <summary>
/// One closed shape: ink under it, heavier on the dark side, its colour, what lies inside of it, a hard shade away from the
/// light and a thin rim towards it.
/// </summary>
sealed class Piece(SKPath outline, Tint colour, Pen pen) : Mark
{
    static readonly Tint Ink = new("ink"), Shade = new("shade", 0.4f), Rim = new("glow2", 0.62f);
    static readonly SKMatrix DarkSide = SKMatrix.CreateTranslation(-1.4f, 1.6f);
    readonly SKPath outside = new(outline) { FillType = SKPathFillType.InverseWinding };

    public List<Mark> Inside { get; } = [];

    protected override void Paint(Easel easel, Colours colours)
    {
        if (pen.Ink > 0)
            easel.Within(DarkSide, () =>
            {
                easel.Fill(outline, colours[Ink]);
                easel.Stroke(outline, colours[Ink], pen.Ink);
            });
        easel.Fill(outline, colours[colour]);
        if (Inside.Count == 0 && pen.Shade is null && pen.Rim is null)
            return;
        easel.Inside(outline, () =>
        {
            foreach (Mark mark in Inside)
                mark.Draw(easel, colours);
            if (pen.Shade is { } shade)
                easel.Within(SKMatrix.CreateTranslation(shade.X, shade.Y), () => easel.Fill(outside, colours[Shade]));
            if (pen.Rim is { } rim)
                easel.Within(SKMatrix.CreateTranslation(rim.X, rim.Y), () => easel.Fill(outside, colours[Rim]));
        });
    }
}

/// <summary>Soft light: from the middle outwards, or from the top down.</summary>
sealed class Light(SKPath path, Tint[] tints, bool fromMiddle) : Mark
{
    /// <summary>A single colour fades out like the light of a lantern.</summary>
    static readonly float[] Lantern = [1, 0.37f, 0];

    protected override void Paint(Easel easel, Colours colours)
    {
        SKRect box = path.Bounds;
        SKColor[] steps = tints.Length == 1
            ? [.. Lantern.Select(part => colours[tints[0] with { Cover = tints[0].Cover * part }])]
            : [.. tints.Select(tint => colours[tint])];
        using SKShader shader = fromMiddle
            ? SKShader.CreateRadialGradient(new SKPoint(0, 0), 1, steps, SKShaderTileMode.Clamp)
                .WithLocalMatrix(SKMatrix.CreateScale(box.Width / 2, box.Height / 2).PostConcat(SKMatrix.CreateTranslation(box.MidX, box.MidY)))
            : SKShader.CreateLinearGradient(new SKPoint(0, box.Top), new SKPoint(0, box.Bottom), steps, SKShaderTileMode.Clamp);
        easel.Fill(path, SKColors.White, shader);
    }
}

/// <summary>Another shape, with some of its colours changed.</summary>
sealed class Use(string name, int line) : Mark
{
    public string Name => name;
    public int Line => line;
    public Dictionary<string, Tint> Changes { get; } = new(StringComparer.Ordinal);
    public Shape? Shape { get; set; }

    /// <summary>All in shades of ash.</summary>
    public bool Grey { get; init; }

    protected override void Paint(Easel easel, Colours colours) => Shape!.Draw(easel, colours.Within(Shape, Changes, Grey));
}

/// <summary>Lines that are placed together.</summary>
sealed class Group : Mark
{
    public List<Mark> Inside { get; } = [];

    protected override void Paint(Easel easel, Colours colours)
    {
        foreach (Mark mark in Inside)
            mark.Draw(easel, colours);
    }
}
