using SkiaSharp;

namespace Cairnwake.ContentBuilder;

/// <summary>A shape drawn as a picture of its own, with what the game needs to know of it.</summary>
sealed class Drawing
{
    const float UsualDensity = 2;

    Drawing(Shape shape, SKBitmap pixels, float density, SKPoint origin, SKRect border) =>
        (Shape, Pixels, Density, Origin, Border) = (shape, pixels, density, origin, border);

    public Shape Shape { get; }
    public SKBitmap Pixels { get; }

    /// <summary>Pixels to a unit.</summary>
    public float Density { get; }

    /// <summary>Where the shape's 0,0 lies, in units from the upper left corner.</summary>
    public SKPoint Origin { get; }

    public SKRect Border { get; }

    public static Drawing Of(Shape shape, Palette palette)
    {
        Colours colours = new(palette, shape, new Dictionary<string, Tint>());
        float density = shape.Own(of => of.Density) ?? UsualDensity;
        SKRect box = shape.Own(of => of.Box) ?? Reach(shape, colours);
        SKRect border = shape.Own(of => of.Border) ?? SKRect.Empty;
        SKBitmap pixels = new((int)MathF.Ceiling(box.Width * density), (int)MathF.Ceiling(box.Height * density));
        pixels.Erase(SKColors.Transparent);
        using SKCanvas canvas = new(pixels);
        canvas.Scale(density);
        canvas.Translate(-box.Left, -box.Top);
        using Easel easel = new(canvas);
        shape.Draw(easel, colours);
        return new Drawing(shape, pixels, density, new SKPoint(-box.Left, -box.Top), border);
    }

    /// <summary>All that is drawn, in whole units, with some air so that a turned picture has soft edges.</summary>
    static SKRect Reach(Shape shape, Colours colours)
    {
        using SKNoDrawCanvas blank = new(1 << 14, 1 << 14);
        using Easel easel = new(blank);
        shape.Draw(easel, colours);
        SKRect reach = easel.Reach;
        return new SKRect(MathF.Floor(reach.Left - 0.5f), MathF.Floor(reach.Top - 0.5f), MathF.Ceiling(reach.Right + 0.5f), MathF.Ceiling(reach.Bottom + 0.5f));
    }
}
