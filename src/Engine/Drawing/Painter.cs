using SkiaSharp;

namespace Cairnwake.Engine;

/// <summary>
/// Draws for one camera. Pictures of one sheet that follow each other go to the canvas in one call, so what is drawn
/// with the canvas itself has to ask for it with <see cref="Canvas"/>, which finishes the run first.
/// </summary>
public sealed class Painter
{
    readonly List<SKPoint> corners = [];
    readonly List<SKPoint> texels = [];
    readonly List<SKColor> colours = [];
    readonly List<ushort> triangles = [];
    readonly Dictionary<SKImage, SKPaint> paints = [];
    SKCanvas canvas = null!;
    SKImage? sheet;
    Matrix4x4 view;
    Area? clip;
    int height;

    /// <summary>From the world to pixels, y down.</summary>
    public ref readonly Matrix4x4 View => ref view;

    /// <summary>The canvas in pixels, with everything drawn so far on it.</summary>
    public SKCanvas Canvas
    {
        get
        {
            Flush();
            return canvas;
        }
    }

    internal void Begin(SKCanvas onto, Camera camera, int width, int height)
    {
        canvas = onto;
        this.height = height;
        (float scale, Vector2 centre) = camera.Frame(width, height);
        Vector3 at = camera.Pose.WorldPosition;
        view = new Matrix4x4(scale, 0, 0, 0, 0, -scale, 0, 0, 0, 0, 1, 0, centre.X - at.X * scale, height - centre.Y + at.Y * scale, 0, 1);
        clip = null;
        Area port = camera.Viewport;
        canvas.Save();
        canvas.ClipRect(SKRect.Create(port.X * width, (1 - port.Top) * height, port.Width * width, port.Height * height));
        if (camera.Backdrop.A > 0)
            canvas.DrawColor(camera.Backdrop.ToSkia());
        canvas.Save();
    }

    internal void End()
    {
        Flush();
        canvas.Restore();
        canvas.Restore();
    }

    /// <summary>From now on draws only inside this part of the world, or everywhere.</summary>
    public void Clip(Area? area)
    {
        if (area == clip)
            return;
        Flush();
        canvas.Restore();
        canvas.Save();
        clip = area;
        if (area is not { } inside)
            return;
        Vector3 low = Vector3.Transform(new Vector3(inside.X, inside.Y, 0), view);
        Vector3 high = Vector3.Transform(new Vector3(inside.Right, inside.Top, 0), view);
        canvas.ClipRect(new SKRect(low.X, high.Y, high.X, low.Y), SKClipOperation.Intersect, antialias: false);
    }

    /// <summary>A picture stretched over a rectangle of an object's own space; its borders keep their size.</summary>
    public void Sprite(Sprite sprite, in Matrix4x4 toWorld, in Area place, Colour colour, in Look look)
    {
        if (sprite.Atlas.Image is not { } image)
            return;
        if (sprite.Border.IsNone)
        {
            Quad(image, toWorld, place, sprite.Source, colour, look);
            return;
        }
        Border edge = sprite.Border;
        float d = sprite.Density;
        Span<float> x = [place.X, place.X + edge.Left, place.Right - edge.Right, place.Right];
        Span<float> y = [place.Top, place.Top - edge.Top, place.Y + edge.Bottom, place.Y];
        Span<float> u = [sprite.Source.X, sprite.Source.X + edge.Left * d, sprite.Source.Right - edge.Right * d, sprite.Source.Right];
        Span<float> v = [sprite.Source.Y, sprite.Source.Y + edge.Top * d, sprite.Source.Top - edge.Bottom * d, sprite.Source.Top];
        for (int row = 0; row < 3; row++)
            for (int column = 0; column < 3; column++)
                if (x[column + 1] > x[column] && y[row] > y[row + 1])
                    Quad(image, toWorld, new Area(x[column], y[row + 1], x[column + 1] - x[column], y[row] - y[row + 1]),
                        new Area(u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]), colour, look);
    }

    /// <summary>A part of a sheet, in its pixels, stretched over a rectangle of an object's own space.</summary>
    public void Quad(SKImage image, in Matrix4x4 toWorld, in Area place, in Area source, Colour colour, in Look look)
    {
        if (sheet != image)
        {
            Flush();
            sheet = image;
        }
        Matrix4x4 whole = toWorld * view;
        ushort first = (ushort)corners.Count;
        corners.Add(Corner(place.X, place.Top, whole));
        corners.Add(Corner(place.Right, place.Top, whole));
        corners.Add(Corner(place.Right, place.Y, whole));
        corners.Add(Corner(place.X, place.Y, whole));
        texels.Add(new SKPoint(source.X, source.Y));
        texels.Add(new SKPoint(source.Right, source.Y));
        texels.Add(new SKPoint(source.Right, source.Top));
        texels.Add(new SKPoint(source.X, source.Top));
        SKColor tint = colour.ToSkia();
        for (int i = 0; i < 4; i++)
            colours.Add(tint);
        triangles.AddRange([first, (ushort)(first + 1), (ushort)(first + 2), first, (ushort)(first + 2), (ushort)(first + 3)]);
        if (corners.Count > 60_000)
            Flush();
    }

    static SKPoint Corner(float x, float y, in Matrix4x4 whole) =>
        new(x * whole.M11 + y * whole.M21 + whole.M41, x * whole.M12 + y * whole.M22 + whole.M42);

    void Flush()
    {
        if (corners.Count > 0 && sheet is not null)
        {
            if (!paints.TryGetValue(sheet, out SKPaint? paint))
                paints[sheet] = paint = new SKPaint { Shader = sheet.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)) };
            using SKVertices run = SKVertices.CreateCopy(SKVertexMode.Triangles, [.. corners], [.. texels], [.. colours], [.. triangles]);
            canvas.DrawVertices(run, SKBlendMode.Modulate, paint);
        }
        corners.Clear();
        texels.Clear();
        colours.Clear();
        triangles.Clear();
        sheet = null;
    }
}
