using System.Numerics;
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Cairnwake.Engine;

/// <summary>Something that draws itself with the canvas, in pixels, when its turn has come.</summary>
public interface ISelfDrawn
{
    void Draw(SKCanvas canvas, in Matrix4x4 view);
}

/// <summary>
/// Draws for one camera. Nothing reaches the canvas at once: a picture joins an earlier run of the same sheet and look
/// when nothing between the two lies over it, so that a list of a hundred rows costs a few calls. What looks different
/// from what was asked for in this order is a fault; what is faster is not.
/// </summary>
public sealed class Painter
{
    readonly List<Run> runs = [];
    readonly SKPaint veil = new();
    int runCount;
    SKCanvas canvas = null!;
    Camera camera = null!;
    Matrix4x4 view;
    SKRect port, inside;
    Area? clip;
    SKPath? mask;
    bool maskKnown;

    /// <summary>From the world to pixels, y down.</summary>
    public ref readonly Matrix4x4 View => ref view;

    /// <summary>Fills with the plain colour.</summary>
    public Sheet White => camera.World.Drawing.White;

    internal bool IsOnCard { get; private set; }

    /// <summary>Counts the pictures that were drawn, to tell which looks are still in use.</summary>
    internal long Use { get; private set; }

    /// <summary>For pictures that are drawn one by one; each sets its own tint.</summary>
    internal SKPaint Tint { get; } = new();

    /// <summary>The masks that the camera sees, in pixels, or none.</summary>
    internal SKPath? Mask
    {
        get
        {
            if (!maskKnown)
                mask = camera.World.Drawing.MaskFor(camera, view);
            maskKnown = true;
            return mask;
        }
    }

    internal void Begin(SKCanvas onto, Camera camera, int width, int height, bool onCard)
    {
        IsOnCard = onCard;
        Use++;
        canvas = onto;
        this.camera = camera;
        (float scale, Vector2 centre) = camera.Frame(width, height);
        Vector3 at = camera.Pose.WorldPosition;
        view = new Matrix4x4(scale, 0, 0, 0, 0, -scale, 0, 0, 0, 0, 1, 0, centre.X - at.X * scale, height - centre.Y + at.Y * scale, 0, 1);
        Area part = camera.Viewport;
        port = inside = SKRect.Create(part.X * width, (1 - part.Top) * height, part.Width * width, part.Height * height);
        clip = null;
        canvas.Save();
        canvas.ClipRect(port);
        if (camera.Backdrop.A > 0)
            canvas.DrawColor(camera.Backdrop.ToSkia());
        if (camera.Blur <= 0)
            return;
        using SKImageFilter blur = SKImageFilter.CreateBlur(camera.Blur * scale, camera.Blur * scale, SKShaderTileMode.Clamp);
        using SKPaint paint = new() { ImageFilter = blur };
        canvas.SaveLayer(port, paint);
    }

    internal void End()
    {
        Flush();
        if (camera.Blur > 0)
            canvas.Restore();
        canvas.Restore();
        mask?.Dispose();
        mask = null;
        maskKnown = false;
    }

    /// <summary>From now on draws only inside this part of the world, or everywhere.</summary>
    public void Clip(Area? area)
    {
        if (area == clip)
            return;
        clip = area;
        inside = area is not { } part ? port : SKRect.Intersect(port, new SKRect(
            part.X * view.M11 + view.M41, part.Top * view.M22 + view.M42, part.Right * view.M11 + view.M41, part.Y * view.M22 + view.M42));
    }

    /// <summary>
    /// A picture stretched over a rectangle of an object's own space. Its borders keep their size. What is between them is
    /// stretched or, when tiled, repeated as often as it fits best; if there is less room, its middle is drawn. Only what
    /// lies in the shown part is seen. Of one that passes quickly, nobody misses the finest detail.
    /// </summary>
    public void Sprite(Sprite sprite, in Matrix4x4 toWorld, in Area place, Colour colour, in Look look, Area? shown = null, bool tiled = false, bool passes = false)
    {
        if (sprite.Atlas.Sheet is not { } sheet)
            return;
        Area source = sprite.Source;
        bool isWhole = sprite.Border.IsNone && !tiled;
        if (IsOnCard && sheet.Fineness != 1)
        {
            float larger = passes || source.Width < Atlas.Plain ? 0 : isWhole ? Math.Min(place.Width / source.Width, place.Height / source.Height) : 1 / sprite.Density;
            camera.World.Drawing.Sheets.Show(sheet, larger * view.M11 * new Vector2(toWorld.M11, toWorld.M12).Length());
        }
        if (isWhole)
        {
            Piece(sheet, toWorld, place, source, colour, look, shown);
            return;
        }
        Border edge = sprite.Border;
        float d = sprite.Density, natural = sprite.Width - edge.Left - edge.Right, naturalHeight = sprite.Height - edge.Top - edge.Bottom;
        // Where there is no room for both borders, they get smaller.
        float room = Math.Min(1, place.Width / Math.Max(0.001f, edge.Left + edge.Right)), roomBelow = Math.Min(1, place.Height / Math.Max(0.001f, edge.Top + edge.Bottom));
        ReadOnlySpan<float> x = [place.X, place.X + edge.Left * room, place.Right - edge.Right * room, place.Right];
        ReadOnlySpan<float> y = [place.Top, place.Top - edge.Top * roomBelow, place.Y + edge.Bottom * roomBelow, place.Y];
        ReadOnlySpan<float> u = [source.X, source.X + edge.Left * d, source.Right - edge.Right * d, source.Right];
        ReadOnlySpan<float> v = [source.Y, source.Y + edge.Top * d, source.Top - edge.Bottom * d, source.Top];
        // A card would take a picture that is squeezed one way from a much reduced sheet, and blur it.
        float overX = Math.Max(0, natural - (x[2] - x[1])) * d / 2, overY = Math.Max(0, naturalHeight - (y[1] - y[2])) * d / 2;
        for (int row = 0; row < 3; row++)
            for (int column = 0; column < 3; column++)
            {
                float width = x[column + 1] - x[column], height = y[row] - y[row + 1];
                if (width <= 0 || height <= 0)
                    continue;
                int across = tiled && column == 1 ? Fitting(width, natural) : 1, down = tiled && row == 1 ? Fitting(height, naturalHeight) : 1;
                float cutX = column == 1 ? overX : 0, cutY = row == 1 ? overY : 0;
                Area part = new(u[column] + cutX, v[row] + cutY, u[column + 1] - u[column] - 2 * cutX, v[row + 1] - v[row] - 2 * cutY);
                for (int i = 0; i < across * down; i++)
                    Piece(sheet, toWorld, new Area(x[column] + i % across * width / across, y[row] - (i / across + 1) * height / down, width / across, height / down),
                        part, colour, look, shown);
            }
    }

    static int Fitting(float length, float natural) => natural <= 0 ? 1 : (int)Math.Clamp(MathF.Round(length / natural), 1, 100);

    void Piece(Sheet sheet, in Matrix4x4 toWorld, in Area place, in Area source, Colour colour, in Look look, Area? shown)
    {
        if (shown is not { } part)
        {
            Quad(sheet, toWorld, place, source, colour, look);
            return;
        }
        float left = place.X, right = place.Right, top = place.Top, bottom = place.Y;
        Vector2 first = new(source.X, source.Y), last = new(source.Right, source.Top);
        if (Cut(ref left, ref right, ref first.X, ref last.X, part.X, part.Right) && Cut(ref top, ref bottom, ref first.Y, ref last.Y, part.Y, part.Top))
            Quad(sheet, toWorld, new Area(left, bottom, right - left, top - bottom), new Area(first.X, first.Y, last.X - first.X, last.Y - first.Y), colour, look);
    }

    /// <summary>A part of a sheet, in its pixels, stretched over a rectangle of an object's own space.</summary>
    public void Quad(Sheet sheet, in Matrix4x4 toWorld, in Area place, in Area source, Colour colour, in Look look)
    {
        Matrix3x2 to = ToPixels(toWorld);
        Vector2 a = Vector2.Transform(new Vector2(place.X, place.Top), to), b = Vector2.Transform(new Vector2(place.Right, place.Top), to);
        Vector2 c = Vector2.Transform(new Vector2(place.Right, place.Y), to), d = Vector2.Transform(new Vector2(place.X, place.Y), to);
        Vector2 first = new(source.X, source.Y), last = new(source.Right, source.Top);
        if (Math.Abs(to.M12) + Math.Abs(to.M21) < 1e-5f)
        {
            // An upright picture is cut here, which costs less than another clip of the canvas.
            if (!Cut(ref a.X, ref c.X, ref first.X, ref last.X, inside.Left, inside.Right) || !Cut(ref a.Y, ref c.Y, ref first.Y, ref last.Y, inside.Top, inside.Bottom))
                return;
            b = new Vector2(c.X, a.Y);
            d = new Vector2(a.X, c.Y);
        }
        Vector2 low = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), high = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        uint tint = (uint)colour.ToSkia();
        bool upright = a.Y == b.Y && a.X == d.X && first.X < last.X && first.Y < last.Y;
        RunKind kind = upright && !IsOnCard && look.IsPlain ? RunKind.Pictures : TrianglesOf(tint);
        if (Find(sheet, look, new SKRect(low.X, low.Y, high.X, high.Y), kind, 4) is not { } run)
            return;
        ushort at = (ushort)run.Add(4, 6, out Span<Vector2> corners, out Span<Vector2> texels, out Span<uint> colours, out Span<ushort> triangles);
        corners[3] = d;
        corners[2] = c;
        corners[1] = b;
        corners[0] = a;
        texels[3] = new Vector2(first.X, last.Y);
        texels[2] = last;
        texels[1] = new Vector2(last.X, first.Y);
        texels[0] = first;
        colours.Fill(tint);
        triangles[5] = (ushort)(at + 3);
        triangles[4] = (ushort)(at + 2);
        triangles[3] = at;
        triangles[2] = (ushort)(at + 2);
        triangles[1] = (ushort)(at + 1);
        triangles[0] = at;
    }

    /// <summary>
    /// Triangles of a sheet. The corners are in an object's own space, the texels in pixels of the sheet; each corner may
    /// have its own alpha.
    /// </summary>
    public void Triangles(Sheet sheet, in Matrix4x4 toWorld, ReadOnlySpan<Vector3> corners, ReadOnlySpan<Vector2> texels, ReadOnlySpan<ushort> triangles,
        Colour colour, in Look look, ReadOnlySpan<float> alphas = default)
    {
        if (corners.IsEmpty || triangles.IsEmpty)
            return;
        Matrix4x4 to = toWorld * view;
        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (Vector3 corner in corners)
        {
            Vector2 at = Flat(corner, to);
            low = Vector2.Min(low, at);
            high = Vector2.Max(high, at);
        }
        uint tint = (uint)colour.ToSkia();
        if (Find(sheet, look, new SKRect(low.X, low.Y, high.X, high.Y), TrianglesOf(alphas.IsEmpty ? tint : 0), corners.Length) is not { } run)
            return;
        int first = run.Add(corners.Length, triangles.Length, out Span<Vector2> places, out Span<Vector2> on, out Span<uint> colours, out Span<ushort> order);
        for (int i = 0; i < places.Length; i++)
            places[i] = Flat(corners[i], to);
        if (IsOnCard && sheet.Fineness != 1)
            camera.World.Drawing.Sheets.Show(sheet, MathF.Sqrt(Size(places, triangles) / Math.Max(1, Size(texels, triangles))));
        texels[..on.Length].CopyTo(on);
        colours.Fill(tint);
        for (int i = 0; i < alphas.Length; i++)
            colours[i] = (uint)(colour with { A = colour.A * alphas[i] }).ToSkia();
        for (int i = 0; i < order.Length; i++)
            order[i] = (ushort)(first + triangles[i]);
    }

    /// <summary>Twice what the first triangle covers.</summary>
    internal static float Size(ReadOnlySpan<Vector2> corners, ReadOnlySpan<ushort> triangles)
    {
        Vector2 a = corners[triangles[1]] - corners[triangles[0]], b = corners[triangles[2]] - corners[triangles[0]];
        return Math.Abs(a.X * b.Y - a.Y * b.X);
    }

    /// <summary>Something that draws itself, and nothing outside of this rectangle of an object's own space.</summary>
    public void Add(ISelfDrawn other, in Matrix4x4 toWorld, in Area place)
    {
        Matrix3x2 to = ToPixels(toWorld);
        Vector2 a = Vector2.Transform(new Vector2(place.X, place.Top), to), b = Vector2.Transform(new Vector2(place.Right, place.Top), to);
        Vector2 c = Vector2.Transform(new Vector2(place.Right, place.Y), to), d = Vector2.Transform(new Vector2(place.X, place.Y), to);
        Vector2 low = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), high = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        Find(null, Look.Plain, new SKRect(low.X, low.Y, high.X, high.Y), RunKind.TintedTriangles, 0)?.Add(other);
    }

    /// <summary>
    /// What is drawn from now to <see cref="EndFade"/> becomes one picture, so that nothing behind shines through where it overlaps itself.
    /// </summary>
    public void BeginFade() => Flush();

    public void EndFade(float alpha)
    {
        if (runCount == 0)
            return;
        SKRect bounds = runs[0].Bounds;
        for (int i = 1; i < runCount; i++)
            bounds.Union(runs[i].Bounds);
        veil.ColorF = new SKColorF(1, 1, 1, alpha);
        canvas.SaveLayer(bounds, veil);
        Flush();
        canvas.Restore();
    }

    /// <summary>From an object's own space to pixels, for what lies flat in it.</summary>
    Matrix3x2 ToPixels(in Matrix4x4 toWorld) => new(
        toWorld.M11 * view.M11, toWorld.M12 * view.M22, toWorld.M21 * view.M11, toWorld.M22 * view.M22,
        toWorld.M41 * view.M11 + view.M41, toWorld.M42 * view.M22 + view.M42);

    static Vector2 Flat(Vector3 corner, in Matrix4x4 to) => new(
        corner.X * to.M11 + corner.Y * to.M21 + corner.Z * to.M31 + to.M41,
        corner.X * to.M12 + corner.Y * to.M22 + corner.Z * to.M32 + to.M42);

    /// <summary>Cuts a stretch and what is shown on it; false if nothing is left.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static bool Cut(ref float from, ref float to, ref float first, ref float last, float low, float high)
    {
        if (from >= low && from <= high && to >= low && to <= high)
            return true;
        if (Math.Max(from, to) <= low || Math.Min(from, to) >= high)
            return false;
        float each = (last - first) / (to - from), start = from, texel = first;
        from = Math.Clamp(from, low, high);
        to = Math.Clamp(to, low, high);
        first = texel + (from - start) * each;
        last = texel + (to - start) * each;
        return true;
    }

    RunKind TrianglesOf(uint tint) => IsOnCard || tint != uint.MaxValue ? RunKind.TintedTriangles : RunKind.PlainTriangles;

    /// <summary>The run that a picture with these bounds joins, or none when it cannot be seen.</summary>
    Run? Find(Sheet? sheet, in Look look, in SKRect bounds, RunKind kind, int corners)
    {
        if (inside.IsEmpty || !(bounds.Right > inside.Left && bounds.Left < inside.Right && bounds.Bottom > inside.Top && bounds.Top < inside.Bottom))
            return null;
        SKRect? cut = inside.Contains(bounds) ? null : inside;
        Cells cells = new(bounds, port);
        Run? run = null;
        for (int i = runCount; i-- > 0;)
        {
            Run earlier = runs[i];
            if (earlier.Takes(sheet, look, cut, kind, corners))
            {
                run = earlier;
                break;
            }
            if (earlier.Touches(cells))
                break;
        }
        if (run is null)
        {
            if (runCount == runs.Count)
                runs.Add(new Run());
            run = runs[runCount++];
            run.Begin(sheet, look, cut, kind);
        }
        run.Cover(cells, bounds);
        return run;
    }

    void Flush()
    {
        for (int i = 0; i < runCount; i++)
            runs[i].Draw(canvas, this);
        runCount = 0;
    }
}
