using SkiaSharp;

namespace Cairnwake.ContentBuilder;

/// <summary>A named drawing of an art file, around its origin at 0,0, y down.</summary>
sealed class Shape(string name, string file, int line)
{
    public string Name => name;
    public string File => file;
    public int Line => line;

    /// <summary>Only there to draw others with; it gets no picture.</summary>
    public bool IsPart => name[0] == '.';

    /// <summary>The colours that a line which uses the shape may change by these names.</summary>
    public Dictionary<string, Tint> Colours { get; } = new(StringComparer.Ordinal);

    public List<Mark> Marks { get; } = [];

    /// <summary>What the picture shows; without it, all that is drawn.</summary>
    public SKRect? Box { get; set; }

    /// <summary>The edges that keep their size when the picture is stretched: left, top, right, bottom.</summary>
    public SKRect? Border { get; set; }

    /// <summary>Sheet pixels to a unit.</summary>
    public float? Density { get; set; }

    /// <summary>A shape that is another one in other colours also has what was said of that.</summary>
    public T? Own<T>(Func<Shape, T?> what) where T : struct =>
        what(this) ?? (Marks is [Use { Shape: { } same } use] && use.Placing == Placing.Here ? same.Own(what) : null);

    /// <summary>The ground of a battle, which is larger than a sheet.</summary>
    public bool IsGround { get; set; }

    // The tiles are seen from near, what lies around them seldom. Each part is a whole number of pixels, so that none overlaps
    // its neighbour: one would see that where the sky shines through.
    static readonly (string Name, SKRect Box, float Density)[] GroundParts =
    [
        ("back-w", new(-1850, -825, 0, -580), 0.8f), ("back-e", new(0, -825, 1850, -580), 0.8f),
        ("w", new(-1850, -580, -880, 580), 0.8f), ("e", new(880, -580, 1850, 580), 0.8f),
        ("front-w", new(-1850, 580, 0, 825), 0.8f), ("front-e", new(0, 580, 1850, 825), 0.8f),
        ("tiles-w", new(-880, -580, 0, 580), 1.375f), ("tiles-e", new(0, -580, 880, 580), 1.375f),
    ];

    /// <summary>What it is cut into: itself, or the parts of a ground.</summary>
    public IEnumerable<Shape> Pictures()
    {
        if (!IsGround)
            return [this];
        return GroundParts.Select(part =>
        {
            Shape picture = new($"{name}-{part.Name}", file, line) { Box = part.Box, Density = part.Density };
            picture.Marks.Add(new Use(name, line) { Shape = this });
            return picture;
        });
    }

    public void Draw(Easel easel, Colours colours)
    {
        foreach (Mark mark in Marks)
            mark.Draw(easel, colours);
    }
}
