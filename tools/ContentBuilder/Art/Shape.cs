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

    public void Draw(Easel easel, Colours colours)
    {
        foreach (Mark mark in Marks)
            mark.Draw(easel, colours);
    }
}
