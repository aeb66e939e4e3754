using System.Globalization;
using SkiaSharp;

namespace Cairnwake.Engine;

/// <summary>A decoded picture of a bundle.</summary>
public sealed class ImageAsset : Asset
{
    public ImageAsset(SKImage image) => Sheet = new Sheet(image, this);

    public Sheet Sheet { get; }

    /// <summary>The most units that one of its pixels covers where nobody enlarges it.</summary>
    internal float Coarseness => Bundle?.Load<Atlas>(Name)?.Coarseness ?? 1;

    /// <summary>The same picture once more, or none when its bundle is closed.</summary>
    internal SKImage? Again() => Bundle?.LoadAgain<ImageAsset>(Name)?.Image;
    public SKImage Image => Sheet.Image;

    internal static ImageAsset Read(ReadOnlySpan<byte> bytes) =>
        new(SKImage.FromEncodedData(bytes) ?? throw new InvalidDataException("this is no picture"));

    internal override void Free() => Sheet.Dispose();
}

/// <summary>
/// Many small pictures on one sheet, the image of the same name. Its text has a line for each picture:
/// name, x, y, width, height on the sheet, then how many sheet pixels make a unit, the place of its origin from the
/// upper left corner, and the four borders that do not stretch (left, top, right, bottom), these last in units.
/// </summary>
public sealed class Atlas : Asset
{
    /// <summary>What is narrower, in pixels, has no detail that could get lost.</summary>
    internal const int Plain = 16;

    readonly Dictionary<string, Sprite> sprites = new(StringComparer.Ordinal);
    Sheet? sheet;
    Silhouette? silhouette;

    /// <summary>Decoded at its first use; none when the bundle lacks it.</summary>
    public Sheet? Sheet => sheet ??= Bundle?.Load<ImageAsset>(Name)?.Sheet;

    /// <summary>Read at its first use; none when the bundle lacks it, and then all of a picture counts as drawn.</summary>
    internal Silhouette? Silhouette => silhouette ??= Bundle?.Load<Silhouette>(Name);

    public IEnumerable<Sprite> Sprites => sprites.Values;

    /// <summary>The most units that one of its pixels covers where nobody enlarges it. Stripes of plain colours don't count.</summary>
    internal float Coarseness => sprites.Values.Where(sprite => sprite.Source.Width >= Plain).Select(sprite => 1 / sprite.Density).DefaultIfEmpty(1).Max();

    public Sprite? Find(string name) => sprites.GetValueOrDefault(name);

    internal static Atlas Read(ReadOnlySpan<byte> bytes)
    {
        Atlas atlas = new();
        foreach (string line in System.Text.Encoding.UTF8.GetString(bytes).Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            string[] words = line.Split('\t');
            float[] n = [.. words.Skip(1).Select(word => float.Parse(word, CultureInfo.InvariantCulture))];
            Sprite sprite = new(atlas, words[0], new Area(n[0], n[1], n[2], n[3]), n[4], new Vector2(n[5], n[6]), new Border(n[7], n[8], n[9], n[10]));
            atlas.sprites.TryAdd(sprite.Name, sprite);
        }
        return atlas;
    }

    internal override void Free() => sheet = null;
}

/// <summary>The parts at the edges of a picture that keep their size when it is stretched.</summary>
public readonly record struct Border(float Left, float Top, float Right, float Bottom)
{
    public bool IsNone => this == default;
}

/// <summary>One picture of an atlas. Sizes are in layout units, whatever the sheet's density.</summary>
public sealed record Sprite(Atlas Atlas, string Name, Area Source, float Density, Vector2 Origin, Border Border)
{
    public float Width => Source.Width / Density;
    public float Height => Source.Height / Density;

    /// <summary>Whether something is drawn at a place, in units from its origin, y up.</summary>
    internal bool Covers(Vector2 place)
    {
        float x = (place.X + Origin.X) * Density, y = (Origin.Y - place.Y) * Density;
        return x >= 0 && y >= 0 && x < Source.Width && y < Source.Height && Atlas.Silhouette?.Covers(Source.X + x, Source.Y + y) != false;
    }

    public override string ToString() => Name;
}
