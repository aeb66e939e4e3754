/*
 * Builds the same crowded picture twice, so that the engine's drawing can be compared with plain
 * Skia calls. The constructor enters a world, paints three sheets into a bundle, fills 150 cells
 * with pictures and labels, and then has MakeBare turn the finished scene into lists of ready
 * calls. DrawScene renders the world, and DrawBare replays the lists. MakeBare relies on the order
 * in which AddCell adds its 13 pictures. The world stays entered until Dispose.
 */
using System.Text;
using Cairnwake.Engine;
using SkiaSharp;

namespace Cairnwake.Bench;

/// <summary>
/// A screen as full as they get: 150 cells of 13 pictures and a label each, from three sheets; once as a scene, and
/// once as the calls that draw the same on the bare canvas with the least work.
/// </summary>
sealed class Crowd : IDisposable
{
    /// <summary>
    /// The cells cover 1260 by 700 of the canvas's 1280 by 720. A sheet is a grid of 8 by 8 pieces,
    /// 1024 pixels a side, so Pieces has to stay at 64 or below.
    /// </summary>
    const int Columns = 15, Rows = 10, CellWidth = 84, CellHeight = 70, Pieces = 64, PieceSize = 128;

    static readonly SKSamplingOptions Sampling = new(SKFilterMode.Linear, SKMipmapMode.Nearest);

    readonly string file = Path.GetTempFileName();
    readonly World.Scope scope;
    readonly SKImage[] sheets = new SKImage[3];
    /// <summary>
    /// For a canvas on the graphics card: one entry for each group of pictures that share a sheet
    /// and a layer.
    /// </summary>
    readonly List<(SKVertices Run, SKPaint Paint)> runs = [];
    /// <summary>
    /// For a canvas in memory: one entry for each picture, in the same order as the runs.
    /// </summary>
    readonly List<(SKImage Sheet, SKRect From, SKRect To, SKPaint Paint)> images = [];
    readonly List<(SKTextBlob Text, float X, float Y)> texts = [];
    /// <summary>
    /// Half of the stroke falls outside the letters, so a width of 4 gives the outline of 2 that
    /// the labels have.
    /// </summary>
    readonly SKPaint edge = new() { IsAntialias = true, Color = new SKColor(43, 20, 32), Style = SKPaintStyle.StrokeAndFill, StrokeJoin = SKStrokeJoin.Round, StrokeWidth = 4 };
    readonly SKPaint fill = new() { IsAntialias = true, Color = SKColors.White };

    /// <summary>
    /// The order matters: the pictures need the sheets to find their sprites, and MakeBare reads
    /// those sprites and the poses.
    /// </summary>
    public Crowd()
    {
        World = new World();
        scope = World.Enter();
        MakeSheets();
        new SceneObject("camera").Add<Camera>();
        SceneObject root = new("crowd");
        root.Add<Panel>();
        for (int cell = 0; cell < Columns * Rows; cell++)
            AddCell(cell, root);
        MakeBare();
    }

    public World World { get; }

    public List<Picture> Pictures { get; } = [];

    public void DrawScene(SKCanvas canvas) => World.Drawing.Render(canvas);

    /// <summary>Triangles are the fastest in a window, pictures one by one in memory.</summary>
    public void DrawBare(SKCanvas canvas)
    {
        // Only a canvas that draws through the graphics card has a context.
        if (canvas.Context is null)
            foreach ((SKImage sheet, SKRect from, SKRect to, SKPaint paint) in images)
                canvas.DrawImage(sheet, from, to, Sampling, paint);
        else
            foreach ((SKVertices run, SKPaint paint) in runs)
                canvas.DrawVertices(run, SKBlendMode.Modulate, paint);
        // The edge goes first, so that the fill covers the half of the stroke that lies inside the
        // letters.
        foreach (SKPaint paint in (ReadOnlySpan<SKPaint>)[edge, fill])
            foreach ((SKTextBlob text, float x, float y) in texts)
                canvas.DrawText(text, x, y, paint);
    }

    void MakeSheets()
    {
        List<(string, string, byte[])> assets = [];
        for (int sheet = 0; sheet < sheets.Length; sheet++)
        {
            using SKSurface drawn = SKSurface.Create(new SKImageInfo(8 * PieceSize, 8 * PieceSize, SKColorType.Rgba8888, SKAlphaType.Premul));
            StringBuilder text = new();
            for (int i = 0; i < Pieces; i++)
            {
                // Pieces go row by row: piece 10 is at column 2, row 1, so x is 256 and y is 128.
                int x = i % 8 * PieceSize, y = i / 8 * PieceSize;
                using SKPaint paint = new() { Color = SKColor.FromHsl(World.Chance.Int(0, 360), 60, 50), IsAntialias = true };
                // Four pixels stay empty on each side, which keeps smooth sampling at a piece's
                // border from picking up its neighbour.
                drawn.Canvas.DrawRoundRect(x + 4, y + 4, PieceSize - 8, PieceSize - 8, 30, 30, paint);
                paint.Color = paint.Color.WithAlpha(120).WithRed(255);
                drawn.Canvas.DrawCircle(x + 80, y + 50, 30, paint);
                // The name starts with the sheet's digit, by which MakeBare finds the sheet again;
                // this holds for up to ten sheets.
                text.Append($"{sheet}.{i}\t{x}\t{y}\t{PieceSize}\t{PieceSize}\t2\t32\t32\t0\t0\t0\t0\n");
            }
            using SKImage picture = drawn.Snapshot();
            using SKData png = picture.Encode(SKEncodedImageFormat.Png, 100);
            sheets[sheet] = SKImage.FromEncodedData(png); // as the scene has it, for in memory the one that was drawn takes longer
            assets.Add(("atlas", $"sheet{sheet}", Encoding.UTF8.GetBytes(text.ToString())));
            assets.Add(("image", $"sheet{sheet}", png.ToArray()));
        }
        BundleFile.Write(file, assets);
        World.Assets.OpenBundle("crowd", file);
    }

    /// <summary>Frame, icon and rim, five stars, two badges, a bar of two parts, a button, and the label.</summary>
    void AddCell(int cell, SceneObject root)
    {
        // Lays the cells out around the middle, with y going up: cell 0 is at (-588, -315) and
        // cell 149 at (588, 315).
        float x = (cell % Columns - (Columns - 1) / 2f) * CellWidth, y = (cell / Columns - (Rows - 1) / 2f) * CellHeight;
        SceneObject below = new($"cell {cell}", root);
        below.Pose.Position = new Vector3(x, y, 0);
        // Starts anew in each cell: the pictures take 0 to 12 in the order of the calls below, and
        // the label comes on top with 13.
        int depth = 0;
        // The place of each call in this list is what MakeBare knows a picture by. A call added,
        // moved or given another sheet needs the same change in its table and in the 13 there.
        Add(0, new Area(-41, -34, 82, 68));
        Add(1, new Area(-38, -10, 40, 40), mirrored: cell % 2 == 0);
        Add(0, new Area(-39, -11, 42, 42));
        for (int star = 0; star < 5; star++)
            Add(2, new Area(-38 + star * 9, -18, 9, 9));
        Add(2, new Area(6, 14, 14, 14));
        Add(2, new Area(22, 14, 14, 14));
        Add(2, new Area(6, 2, 32, 6));
        Add(2, new Area(6, 2, 20, 6));
        Add(2, new Area(6, -14, 32, 14));
        Label label = new SceneObject("label", below).Add<Label>();
        (label.Text, label.Size, label.OutlineWidth, label.Depth) = ($"No. {cell}", 14, 2, depth);
        label.Pose.Position = new Vector3(0, -26, 0);

        void Add(int sheet, Area place, bool mirrored = false)
        {
            Picture picture = new SceneObject("picture", below).Add<Picture>();
            picture.Image = $"{sheet}.{World.Chance.Int(0, Pieces - 1)}";
            (picture.Width, picture.Height, picture.Depth) = ((int)place.Width, (int)place.Height, depth++);
            // Tints every fifth picture by lowering its blue. As 5 and 13 share no factor, the
            // tint falls on other pieces from cell to cell.
            if (Pictures.Count % 5 == 0)
                picture.Colour = new Colour(1, 1, World.Chance.Float(0.5f, 1));
            picture.Pose.Position = new Vector3(place.Centre, 0);
            // Half a turn about the upright axis shows the picture mirrored; MakeBare looks for
            // this angle.
            if (mirrored)
                picture.Pose.Angles = new Vector3(0, 180, 0);
            Pictures.Add(picture);
        }
    }

    void MakeBare()
    {
        // Cells don't overlap, so each sheet takes one call for each time that it comes in a cell.
        SKPaint plain = new();
        // Places within a cell, from back to front. Sheet 0 needs two calls because a picture from
        // sheet 1 lies between its two; the last ten all come from sheet 2 and fit into one.
        int[][] calls = [[0], [1], [2], [3, 4, 5, 6, 7, 8, 9, 10, 11, 12]];
        foreach (int[] call in calls)
        {
            // The first picture of the group speaks for all of it: "1.27" gives sheet 1.
            SKImage sheet = sheets[Pictures[call[0]].Image[0] - '0'];
            List<SKPoint> corners = [], texels = [];
            List<SKColor> colours = [];
            List<ushort> triangles = [];
            for (int i = 0; i < Pictures.Count; i++)
            {
                if (!call.Contains(i % 13))
                    continue;
                Picture picture = Pictures[i];
                Area from = picture.Sprite!.Source;
                Vector3 at = picture.Pose.WorldPosition;
                // Skia counts y downwards from the upper left corner, the scene upwards from the
                // middle, so y changes its sign. The first frame, 82 by 68 at (-588, -315), gets
                // left = 640 - 588 - 41 = 11 and top = 360 + 315 - 34 = 641.
                SKRect place = SKRect.Create(640 + at.X - picture.Width / 2f, 360 - at.Y - picture.Height / 2f, picture.Width, picture.Height);
                (float left, float right) = picture.Pose.Angles.Y == 0 ? (from.X, from.Right) : (from.Right, from.X);
                // Indices are 16 bits wide; the largest group has 10 * 150 * 4 = 6,000 corners,
                // well within them.
                ushort first = (ushort)corners.Count;
                corners.AddRange([new(place.Left, place.Top), new(place.Right, place.Top), new(place.Right, place.Bottom), new(place.Left, place.Bottom)]);
                // In the same order as the corners: upper left, upper right, lower right, lower
                // left. A mirrored picture has left and right exchanged.
                texels.AddRange([new(left, from.Y), new(right, from.Y), new(right, from.Top), new(left, from.Top)]);
                images.Add((sheet, SKRect.Create(from.X, from.Y, from.Width, from.Height), place, picture.Colour == Colour.White ? plain
                    : new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(picture.Colour.ToSkia(), SKBlendMode.Modulate) }));
                colours.AddRange(Enumerable.Repeat(picture.Colour.ToSkia(), 4));
                // Two triangles for each rectangle, which share the diagonal from its first
                // corner: 0, 1, 2 and 0, 2, 3, then 4, 5, 6 and 4, 6, 7.
                triangles.AddRange([first, (ushort)(first + 1), (ushort)(first + 2), first, (ushort)(first + 2), (ushort)(first + 3)]);
            }
            // The shader has no matrix of its own, so the texels above are plain pixels of the
            // sheet.
            SKPaint paint = new() { Shader = sheet.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, Sampling) };
            runs.Add((SKVertices.CreateCopy(SKVertexMode.Triangles, [.. corners], [.. texels], [.. colours], [.. triangles]), paint));
        }
        SKTypeface typeface = SKFontManager.Default.MatchFamily("Noto Sans CJK KR", SKFontStyle.Bold) ?? SKTypeface.Default;
        SKFont font = new(typeface, 14) { Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.None };
        for (int cell = 0; cell < Columns * Rows; cell++)
        {
            string text = $"No. {cell}";
            float x = 640 + (cell % Columns - (Columns - 1) / 2f) * CellWidth, y = 360 - (cell / Columns - (Rows - 1) / 2f) * CellHeight;
            // Half the measured width to the left centres the text. The label sits 26 below the
            // cell's middle, and 5 more bring the baseline under the middle of the letters.
            texts.Add((SKTextBlob.Create(text, font)!, x - font.MeasureText(text) / 2, y + 31));
        }
    }

    public void Dispose()
    {
        scope.Dispose();
        foreach ((SKVertices run, SKPaint paint) in runs)
        {
            run.Dispose();
            paint.Dispose();
        }
        foreach (SKImage sheet in sheets)
            sheet.Dispose();
        // The world's bundle was opened from this file, so it is kept until the scope has been
        // left.
        File.Delete(file);
    }
}
