/*
 * Lays the drawings of all bundles, or of one art file, out in rows on a single sheet and saves it
 * as a PNG. Each bundle gets its own library, and the first one with mistakes ends the work before
 * its shapes are drawn. Places are worked out for all drawings before the sheet is made, because
 * its size depends on them. Positions on the sheet are a drawing's units times the zoom, whatever
 * its density.
 */
using SkiaSharp;

namespace Cairnwake.ContentBuilder;

/// <summary>One picture of all drawings with their names, to look at. A cross marks each origin, lines the borders.</summary>
static class ContactSheet
{
    const float Width = 1600, Gap = 14, Letters = 12;

    /// <summary>Draws the pictures of one art file, or of all. Tells the mistakes if there are any, and draws nothing then.</summary>
    public static IReadOnlyList<Mistake> Write(string png, string folder, string? only)
    {
        string[] shared = Builder.Shared(folder);
        List<Drawing> drawings = [];
        List<Mistake> mistakes = [];
        foreach (string bundle in Builder.Bundles(folder))
        {
            ArtLibrary library = new(Directory.GetFiles(bundle, "*", SearchOption.AllDirectories), shared, mistakes);
            if (mistakes.Count > 0)
                return mistakes;
            // Only the bare file names are compared, so the wanted file may be given with another
            // folder or extension.
            foreach ((string source, List<Shape> pictures) in library.Files)
                if (only is null || Path.GetFileNameWithoutExtension(only) == Path.GetFileNameWithoutExtension(source))
                    drawings.AddRange(pictures.AsParallel().AsOrdered().Select(shape => Drawing.Of(shape, library.Palette)));
        }
        if (drawings.Count == 0)
            throw new FileNotFoundException($"there are no pictures in {only ?? folder}");

        using SKFont font = new(SKTypeface.Default, Letters);
        // The sum is the area in square units. Sixty-nine pictures of 100 by 100 units make
        // 690,000 and are shown at double size; seventy reach the limit and are not.
        float zoom = drawings.Sum(drawing => drawing.Pixels.Width / drawing.Density * drawing.Pixels.Height / drawing.Density) < 700_000 ? 2 : 1;
        List<(Drawing Drawing, SKRect Place)> places = [];
        float x = Gap, y = Gap, row = 0;
        foreach (Drawing drawing in drawings)
        {
            SKSize size = new(drawing.Pixels.Width / drawing.Density * zoom, drawing.Pixels.Height / drawing.Density * zoom);
            // A long name widens the place, so that it does not run into the next one.
            float wide = Math.Max(size.Width, font.MeasureText(drawing.Shape.Name)) + Gap;
            // The first picture of a row never wraps, so one wider than the sheet leaves no empty
            // row; the sheet grows to hold it instead. With y at 14 and a tallest picture of 300,
            // the next row starts at 340.
            if (x + wide > Width && x > Gap)
                (x, y, row) = (Gap, y + row + Letters + Gap, 0);
            places.Add((drawing, SKRect.Create(x, y, size.Width, size.Height)));
            (x, row) = (x + wide, Math.Max(row, size.Height));
        }

        using SKBitmap sheet = new((int)Math.Max(Width, places.Max(place => place.Place.Right) + Gap), (int)(y + row + Letters + Gap));
        using SKCanvas canvas = new(sheet);
        canvas.Clear(new SKColor(0xff6a5a72));
        using SKPaint paint = new() { Color = SKColors.White, IsAntialias = true }, thin = new() { Color = new SKColor(0x8000ffff) };
        foreach ((Drawing drawing, SKRect place) in places)
        {
            using SKImage image = SKImage.FromBitmap(drawing.Pixels);
            canvas.DrawImage(image, place, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            // The text's baseline lies in the strip below the picture that each row step keeps
            // free.
            canvas.DrawText(drawing.Shape.Name, place.Left, place.Bottom + Letters, SKTextAlign.Left, font, paint);
            SKPoint origin = new(place.Left + drawing.Origin.X * zoom, place.Top + drawing.Origin.Y * zoom);
            canvas.DrawLine(origin.X - 3, origin.Y, origin.X + 3, origin.Y, thin);
            canvas.DrawLine(origin.X, origin.Y - 3, origin.X, origin.Y + 3, thin);
            if (drawing.Border == SKRect.Empty)
                continue;
            // A border holds distances inwards from each side, not coordinates. A place from 100
            // to 300 with left 10, right 20 and zoom 2 gets lines at 120 and 260.
            foreach (float line in (float[])[place.Left + drawing.Border.Left * zoom, place.Right - drawing.Border.Right * zoom])
                canvas.DrawLine(line, place.Top, line, place.Bottom, thin);
            foreach (float line in (float[])[place.Top + drawing.Border.Top * zoom, place.Bottom - drawing.Border.Bottom * zoom])
                canvas.DrawLine(place.Left, line, place.Right, line, thin);
        }
        using FileStream file = File.Create(png);
        sheet.Encode(file, SKEncodedImageFormat.Png, 100);
        return mistakes;
    }
}
