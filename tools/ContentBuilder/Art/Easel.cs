using SkiaSharp;

namespace Cairnwake.ContentBuilder;

/// <summary>What shapes are drawn on. It sees how far the drawing reaches; with a blank canvas it does only that.</summary>
sealed class Easel(SKCanvas canvas) : IDisposable
{
    readonly SKPaint paint = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
    int clips;

    /// <summary>All that was drawn so far, without what lies inside of something else.</summary>
    public SKRect Reach { get; private set; } = SKRect.Empty;

    public void Fill(SKPath path, SKColor colour, SKShader? shader = null)
    {
        paint.Style = SKPaintStyle.Fill;
        Put(path, colour, shader, 0);
    }

    public void Stroke(SKPath path, SKColor colour, float width)
    {
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = width;
        Put(path, colour, null, width / 2);
    }

    /// <summary>Draws something in a place of its own.</summary>
    public void Within(in SKMatrix place, Action draw)
    {
        canvas.Save();
        canvas.Concat(in place);
        draw();
        canvas.Restore();
    }

    /// <summary>Draws something that shows only inside of an outline.</summary>
    public void Inside(SKPath path, Action draw)
    {
        canvas.Save();
        canvas.ClipPath(path, SKClipOperation.Intersect, antialias: true);
        clips++;
        draw();
        clips--;
        canvas.Restore();
    }

    public void Dispose() => paint.Dispose();

    void Put(SKPath path, SKColor colour, SKShader? shader, float around)
    {
        if (colour.Alpha == 0)
            return;
        paint.Color = colour;
        paint.Shader = shader;
        canvas.DrawPath(path, paint);
        if (clips > 0)
            return;
        SKRect reach = canvas.TotalMatrix.MapRect(SKRect.Inflate(path.TightBounds, around, around));
        Reach = Reach.IsEmpty ? reach : SKRect.Union(Reach, reach);
    }
}
