/*
 * Packs drawings into sheets of bounded size and gives each sheet as a bitmap and as a text list
 * of where its pictures lie. Pack splits the drawings into two kinds, and PackAlike opens sheets
 * until nothing is left, with Place filling the rows of one sheet. Only this packing sets a
 * sheet's size and places, so Image and List, which just read them, come after it. Both use the
 * same corners, so pixels and list agree.
 */
using System.Globalization;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using SkiaSharp;

namespace Cairnwake.ContentBuilder;

/// <summary>Many pictures side by side on one image.</summary>
sealed class Sheet
{
    const int Largest = 2048;

    /// <summary>Each picture's edge is carried on this far, so that a scaled one never shows its neighbour.</summary>
    const int Gap = 4;

    /// <summary>
    /// The corner is that of the picture itself, inside its margin; drawings that look alike stand
    /// here with the same corner.
    /// </summary>
    readonly List<(Drawing Drawing, int X, int Y)> places = [];
    int width, height;

    /// <summary>
    /// Puts all on as few sheets as they need. Large coarse pictures get their own: a small window needs all of their pixels, and
    /// only a quarter of the others'.
    /// </summary>
    public static List<Sheet> Pack(IEnumerable<Drawing> drawings) =>
        [.. drawings.GroupBy(drawing => drawing.Density < 1.4f && drawing.Pixels.Width * drawing.Pixels.Height > 1 << 16).OrderBy(kind => kind.Key).SelectMany(PackAlike)];

    /// <summary>In rows. Equal pictures share one place.</summary>
    static List<Sheet> PackAlike(IEnumerable<Drawing> drawings)
    {
        // Highest first, so that a row, whose height its first picture sets, can take those that
        // follow.
        List<Drawing[]> left = [.. drawings.GroupBy(Look).Select(same => same.ToArray()).OrderByDescending(same => same[0].Pixels.Height)];
        foreach (Drawing[] same in left)
            if (Math.Max(Width(same), Height(same)) > Largest)
                throw new Mistake(same[0].Shape.File, same[0].Shape.Line, $"{same[0].Shape.Name} is larger than a sheet; give it a smaller density");
        List<Sheet> sheets = [];
        while (left.Count > 0)
        {
            // Aims at a square with a tenth to spare. Four pictures of 92 by 92 take 100 by 100
            // each with their margins: the root of 44000 gives a width of 209, so two rows of two.
            double side = Math.Sqrt(left.Sum(same => (double)Width(same) * Height(same)) * 1.1);
            Sheet sheet = new() { width = Math.Clamp((int)side, left.Max(Width), Largest) };
            sheets.Add(sheet);
            List<(int Y, int Height, int Used)> rows = [];
            // The test itself places pictures, and what doesn't fit waits for the next sheet. An
            // empty sheet takes at least the first one, as the sizes were checked above, so the
            // loop ends.
            left.RemoveAll(same => sheet.Place(same, rows));
        }
        return sheets;
    }

    static int Width(Drawing[] same) => same[0].Pixels.Width + 2 * Gap;
    static int Height(Drawing[] same) => same[0].Pixels.Height + 2 * Gap;

    /// <summary>
    /// The width counts too, since 2 by 8 and 4 by 4 pixels of one colour have the same bytes.
    /// </summary>
    static string Look(Drawing drawing) => $"{drawing.Pixels.Width} {Convert.ToHexString(SHA1.HashData(drawing.Pixels.GetPixelSpan()))}";

    bool Place(Drawing[] same, List<(int Y, int Height, int Used)> rows)
    {
        int row = rows.FindIndex(row => row.Used + Width(same) <= width && Height(same) <= row.Height);
        if (row < 0)
        {
            if (height + Height(same) > Largest)
                return false;
            row = rows.Count;
            rows.Add((height, Height(same), 0));
            height += Height(same);
        }
        (int y, int high, int x) = rows[row];
        rows[row] = (y, high, x + Width(same));
        places.AddRange(same.Select(drawing => (drawing, x + Gap, y + Gap)));
        return true;
    }

    /// <summary>The lines that the engine reads as an atlas.</summary>
    public byte[] List()
    {
        // Sorted by name and free of the machine's culture, so that the same places give the same
        // bytes.
        StringBuilder list = new();
        foreach ((Drawing drawing, int x, int y) in places.OrderBy(place => place.Drawing.Shape.Name, StringComparer.Ordinal))
            list.AppendJoin('\t', ((IFormattable[])[x, y, drawing.Pixels.Width, drawing.Pixels.Height, drawing.Density,
                drawing.Origin.X, drawing.Origin.Y, drawing.Border.Left, drawing.Border.Top, drawing.Border.Right, drawing.Border.Bottom])
                .Select(number => number.ToString(null, CultureInfo.InvariantCulture)).Prepend(drawing.Shape.Name)).Append('\n');
        return Encoding.UTF8.GetBytes(list.ToString());
    }

    public SKBitmap Image()
    {
        SKBitmap image = new(width, height);
        image.Erase(SKColors.Transparent);
        Span<uint> to = MemoryMarshal.Cast<byte, uint>(image.GetPixelSpan());
        foreach ((Drawing drawing, int left, int top) in places)
        {
            int w = drawing.Pixels.Width, h = drawing.Pixels.Height;
            ReadOnlySpan<uint> from = MemoryMarshal.Cast<byte, uint>(drawing.Pixels.GetPixelSpan());
            // Runs over the margins as well: with a height of 10, y goes from -4 to 13, and the
            // clamp repeats row 0 above and row 9 below.
            for (int y = -Gap; y < h + Gap; y++)
            {
                ReadOnlySpan<uint> line = from.Slice(Math.Clamp(y, 0, h - 1) * w, w);
                Span<uint> place = to.Slice((top + y) * width + left - Gap, w + 2 * Gap);
                place[..Gap].Fill(line[0]);
                line.CopyTo(place[Gap..]);
                place[^Gap..].Fill(line[^1]);
            }
        }
        return image;
    }

    public static byte[] Encode(SKPixmap pixels)
    {
        using SKData png = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 6)) ?? throw new IOException("A sheet could not be written");
        return png.ToArray();
    }
}
