/*
 * Renders clips of one figure into a PNG, one block of poses below the other. The outer Draw opens
 * the bundles and finds the figure, the inner one stacks the blocks, and Block measures and shoots
 * a single clip. Figure and camera are shared by all blocks, so each block sets the playback, the
 * view height and the camera's position anew. Time is set directly on the playback; no frames of
 * the world are run.
 */
using System.Globalization;
using Cairnwake.Engine;
using SkiaSharp;

namespace Cairnwake.ContentBuilder;

/// <summary>Draws clips of a figure as rows of poses into one picture, to see whether they move well.</summary>
static class ClipStrip
{
    /// <summary>
    /// Poses is the least number for a clip. Widest limits the columns, but a pose wider than that
    /// still gets one column.
    /// </summary>
    const int Poses = 10, Widest = 1560;
    const float Margin = 10;

    /// <summary>
    /// Without clips, or with "all", every clip of the figure is drawn. At zoom 1 a unit is one
    /// pixel.
    /// </summary>
    public static bool Draw(Content content, string file, string figure, string? clips, string? zoom)
    {
        World world = new();
        using World.Scope _ = world.Enter();
        content.OpenAll(world.Assets);
        FigureData? data = world.Assets.Find<FigureData>(figure);
        if (data is null)
        {
            Console.Error.WriteLine($"There is no figure {figure}");
            return false;
        }
        using SKImage image = Draw(world, data, clips is null or "all" ? [.. data.ClipNames] : clips.Split(','), float.Parse(zoom ?? "1", CultureInfo.InvariantCulture));
        using SKData png = image.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(file, png.ToArray());
        foreach (string line in world.Log.Surprises)
            Console.Error.WriteLine(line);
        return true;
    }

    /// <summary>A block for each clip: its poses at even times, with the cues given since the one before.</summary>
    static SKImage Draw(World world, FigureData data, IReadOnlyList<string> clips, float zoom)
    {
        Figure figure = new SceneObject("figure").Add<Figure>();
        Camera camera = new SceneObject("camera").Add<Camera>();
        camera.Backdrop = new Colour(0.42f, 0.36f, 0.45f);
        figure.Show(data);
        // Play also serves as the filter: a clip for which it gives false gets no block. The query
        // is lazy, so each clip is played and drawn before the next is tried.
        List<SKImage> blocks = [.. clips.Where(clip => figure.Play(clip)).Select(clip => Block(figure, clip, camera, zoom))];
        using SKSurface sheet = SKSurface.Create(new SKImageInfo(Math.Max(1, blocks.Max(block => block.Width)), Math.Max(1, blocks.Sum(block => block.Height))));
        int y = 0;
        foreach (SKImage block in blocks)
        {
            sheet.Canvas.DrawImage(block, new SKPoint(0, y), SKSamplingOptions.Default);
            y += block.Height;
            block.Dispose();
        }
        return sheet.Snapshot();
    }

    /// <summary>
    /// Goes through the clip twice: first to find the area that holds all sampled poses, then to
    /// shoot them with that one framing, so that the figure's movement within the cells is its own.
    /// </summary>
    static SKImage Block(Figure figure, string name, Camera camera, float zoom)
    {
        figure.Play(name);
        Playback playback = figure.Current()!;
        int poses = 30;
        // Reads the variable poses at each call: 30 while measuring, the number of cells
        // afterwards. With an end of 2 s and 10 poses, pose 3 is at 2 * 3 / 9 = 0.67 s and the
        // last one at the end itself.
        float TimeOf(int pose) => playback.End * pose / (poses - 1);
        Area all = figure.Bounds;
        for (int i = 0; i < poses; i++)
        {
            playback.Time = TimeOf(i);
            Area now = figure.Bounds;
            // The 0 keeps the ground in view even when the figure stays above it.
            float x = Math.Min(all.X, now.X), y = Math.Min(Math.Min(all.Y, now.Y), 0);
            all = new Area(x, y, Math.Max(all.Right, now.Right) - x, Math.Max(all.Top, now.Top) - y);
        }
        int width = (int)((all.Width + Margin) * zoom), height = (int)((all.Height + Margin) * zoom);
        camera.HalfHeight = height / zoom / 2;
        camera.Pose.Position = new Vector3(all.Centre, 0);

        // Whole rows, so a wide clip gets some poses more.
        int columns = Math.Max(1, Widest / width), rows = (Poses + columns - 1) / columns;
        // A width of 200 gives 1560 / 200 = 7 columns and (10 + 6) / 7 = 2 rows, so 14 poses.
        poses = rows * columns;
        using SKSurface block = SKSurface.Create(new SKImageInfo(width * columns, height * rows));
        using SKFont font = new(SKTypeface.Default, 13);
        using SKPaint ink = new() { Color = SKColors.White, IsAntialias = true }, ground = new() { Color = SKColors.White.WithAlpha(60) };
        // Below zero, so that a cue at time 0 is told with the first pose.
        float before = -1;
        for (int i = 0; i < poses; i++)
        {
            float time = playback.Time = TimeOf(i);
            using SKImage picture = camera.Shoot(width, height);
            SKPoint corner = new(i % columns * width, i / columns * height);
            block.Canvas.DrawImage(picture, corner, SKSamplingOptions.Default);
            // Height 0 of the scene in pixels from the top: with all.Top at 90 and zoom 1 the line
            // is 95 below the corner.
            float floor = corner.Y + (all.Top + Margin / 2) * zoom;
            block.Canvas.DrawLine(corner.X, floor, corner.X + width, floor, ground);
            // Open at the start and closed at the end, so a cue on a pose's exact time is not told
            // again with the next.
            string cues = string.Join(' ', playback.Clip.Cues.Where(cue => cue.Time > before && cue.Time <= time).Select(cue => cue.Name));
            block.Canvas.DrawText($"{(i == 0 ? name : "")} {time:0.00} {cues}", corner.X + 4, corner.Y + 14, SKTextAlign.Left, font, ink);
            before = time;
        }
        return block.Snapshot();
    }
}
