using Cairnwake.Engine;
using SkiaSharp;

namespace Cairnwake.ContentBuilder;

/// <summary>Draws clips of a figure as rows of poses into one picture, to see whether they move well.</summary>
static class ClipStrip
{
    const int Poses = 12, Widest = 1560;
    const float Margin = 10;

    /// <summary>Each clip begins a new row; its poses stand at even times, with the cues given since the one before.</summary>
    public static SKImage Draw(World world, FigureData data, IReadOnlyList<string> clips, float zoom = 1)
    {
        using World.Scope _ = world.Enter();
        SceneObject root = new("strip");
        Figure figure = new SceneObject("figure", root).Add<Figure>();
        Camera camera = new SceneObject("camera", root).Add<Camera>();
        camera.Backdrop = new Colour(0.42f, 0.36f, 0.45f);
        figure.Show(data);
        Area all = Reach(figure, clips);
        int width = (int)((all.Width + Margin) * zoom), height = (int)((all.Height + Margin) * zoom);
        camera.HalfHeight = height / zoom / 2;
        camera.Pose.Position = new Vector3(all.Centre, 0);

        int columns = Math.Clamp(Widest / width, 1, Poses), rows = (Poses + columns - 1) / columns;
        using SKSurface sheet = SKSurface.Create(new SKImageInfo(width * columns, height * rows * clips.Count));
        using SKFont font = new(SKTypeface.Default, 13);
        using SKPaint ink = new() { Color = SKColors.White, IsAntialias = true }, ground = new() { Color = SKColors.White.WithAlpha(60) };
        for (int row = 0; row < clips.Count; row++)
        {
            if (!figure.Play(clips[row]))
                continue;
            Clip clip = figure.Current()!.Clip;
            float before = -1;
            for (int i = 0; i < Poses; i++)
            {
                float time = clip.Length * i / (Poses - 1);
                figure.Current()!.Time = time;
                using SKImage picture = camera.Shoot(width, height);
                SKPoint corner = new(i % columns * width, (row * rows + i / columns) * height);
                sheet.Canvas.DrawImage(picture, corner, SKSamplingOptions.Default);
                float floor = corner.Y + (all.Top + Margin / 2) * zoom;
                sheet.Canvas.DrawLine(corner.X, floor, corner.X + width, floor, ground);
                string cues = string.Join(' ', clip.Cues.Where(cue => cue.Time > before && cue.Time <= time).Select(cue => cue.Name));
                sheet.Canvas.DrawText($"{(i == 0 ? clips[row] : "")} {time:0.00} {cues}", corner.X + 4, corner.Y + 14, SKTextAlign.Left, font, ink);
                before = time;
            }
        }
        root.Destroy();
        return sheet.Snapshot();
    }

    /// <summary>What the figure covers over all the clips.</summary>
    static Area Reach(Figure figure, IReadOnlyList<string> clips)
    {
        Area all = figure.Bounds;
        foreach (string name in clips)
            for (int i = 0; i < Poses && figure.Play(name); i++)
            {
                figure.Current()!.Time = figure.Current()!.End * i / (Poses - 1);
                Area now = figure.Bounds;
                float x = Math.Min(all.X, now.X), y = Math.Min(all.Y, now.Y);
                all = new Area(x, y, Math.Max(all.Right, now.Right) - x, Math.Max(all.Top, now.Top) - y);
            }
        return all;
    }
}
