using SkiaSharp;

namespace Cairnwake.ContentBuilder;

/// <summary>A colour by name, and how much it covers, from 0 to 1.</summary>
readonly record struct Tint(string Name, float Cover = 1);

/// <summary>
/// What the names of colours mean while a shape is drawn: first what the line that uses the shape says, then the
/// shape's own defaults, then what holds around it, at last the palette.
/// </summary>
sealed class Colours(Palette palette, Shape shape, IReadOnlyDictionary<string, Tint> changes, Colours? around = null)
{
    public Colours Within(Shape used, IReadOnlyDictionary<string, Tint> changes) => new(palette, used, changes, this);

    public SKColor this[Tint tint] => Cover(
        changes.TryGetValue(tint.Name, out Tint other) ? Around(other)
        : shape.Colours.TryGetValue(tint.Name, out Tint own) ? this[own]
        : Around(new Tint(tint.Name)), tint.Cover);

    SKColor Around(Tint tint) => around?[tint] ?? Cover(palette[tint.Name], tint.Cover);

    static SKColor Cover(SKColor colour, float part) => colour.WithAlpha((byte)(colour.Alpha * part + 0.5f));
}
