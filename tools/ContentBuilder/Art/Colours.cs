using SkiaSharp;

namespace Cairnwake.ContentBuilder;

/// <summary>A colour by name, and how much it covers, from 0 to 1.</summary>
readonly record struct Tint(string Name, float Cover = 1);

/// <summary>
/// What the names of colours mean while a shape is drawn: first what the line that uses the shape says, then the
/// shape's own defaults, then what holds around it, at last the palette.
/// </summary>
sealed class Colours(Palette palette, Shape shape, IReadOnlyDictionary<string, Tint> changes, bool grey = false, Colours? around = null)
{
    /// <summary>Stands for every colour, so that only an outline is left of a thing.</summary>
    public const string All = "all";

    /// <summary>What a grey thing is painted with, from dark to light.</summary>
    static readonly string[] Greys = ["ink", "ash1", "ash2", "ash3", "cloth2"];

    public Colours Within(Shape used, IReadOnlyDictionary<string, Tint> changes, bool grey) => new(palette, used, changes, grey, this);

    public SKColor this[Tint tint]
    {
        get
        {
            SKColor colour = changes.TryGetValue(tint.Name, out Tint other) || changes.TryGetValue(All, out other) ? Around(other)
                : shape.Colours.TryGetValue(tint.Name, out Tint own) ? this[own]
                : Around(new Tint(tint.Name));
            return Cover(grey ? Grey(colour) : colour, tint.Cover);
        }
    }

    SKColor Around(Tint tint) => around?[tint] ?? Cover(palette[tint.Name], tint.Cover);

    SKColor Grey(SKColor colour) =>
        Greys.Select(name => palette[name]).MinBy(grey => Math.Abs(Brightness(grey) - Brightness(colour))).WithAlpha(colour.Alpha);

    static float Brightness(SKColor colour) => 0.3f * colour.Red + 0.59f * colour.Green + 0.11f * colour.Blue;

    static SKColor Cover(SKColor colour, float part) => colour.WithAlpha((byte)(colour.Alpha * part + 0.5f));
}
