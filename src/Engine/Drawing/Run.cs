using System.Runtime.InteropServices;
using SkiaSharp;

namespace Cairnwake.Engine;

/// <summary>
/// How a run goes to the canvas. A card takes everything in one call. In memory a call costs next to nothing, but a tint
/// on triangles as much as the picture itself, and a whole picture half as much as its two triangles.
/// </summary>
enum RunKind : byte { TintedTriangles, PlainTriangles, Pictures }

/// <summary>
/// Pictures that go to the canvas together: triangles of one sheet in one look, or things that draw themselves.
/// It is used again in every frame, and its arrays only grow.
/// </summary>
sealed unsafe partial class Run
{
    // Corners are numbered with 16 bits.
    const int MostCorners = 60_000;

    readonly uint[] cover = new uint[Cells.Count];
    readonly List<ISelfDrawn> others = [];
    Vector2[] corners = new Vector2[64];
    Vector2[] texels = new Vector2[64];
    uint[] colours = new uint[64];
    ushort[] triangles = new ushort[96];
    Sheet? sheet;
    Look look;
    SKRect? clip;
    int cornerCount, triangleCount;
    RunKind kind;

    /// <summary>Everything drawn by it lies in here.</summary>
    public SKRect Bounds { get; private set; }

    public void Begin(Sheet? sheet, in Look look, SKRect? clip, RunKind kind)
    {
        this.kind = kind;
        this.sheet = sheet;
        this.look = look;
        this.clip = clip;
        cornerCount = triangleCount = 0;
        others.Clear();
        Array.Clear(cover);
        Bounds = SKRect.Empty;
    }

    public bool Takes(Sheet? sheet, in Look look, in SKRect? clip, RunKind kind, int more) =>
        ReferenceEquals(this.sheet, sheet) && this.kind == kind && cornerCount + more <= MostCorners && this.look == look && Nullable.Equals(this.clip, clip);

    public bool Touches(in Cells cells)
    {
        for (int row = cells.First; row <= cells.Last; row++)
            if ((cover[row] & cells.Columns) != 0)
                return true;
        return false;
    }

    public void Cover(in Cells cells, in SKRect bounds)
    {
        for (int row = cells.First; row <= cells.Last; row++)
            cover[row] |= cells.Columns;
        Bounds = Bounds.IsEmpty ? bounds : SKRect.Union(Bounds, bounds);
    }

    public void Add(ISelfDrawn other) => others.Add(other);

    /// <summary>Room for more corners and triangles, to be filled by the caller. The corners are numbered from the number given back.</summary>
    public int Add(int moreCorners, int moreTriangles, out Span<Vector2> corners, out Span<Vector2> texels, out Span<uint> colours, out Span<ushort> triangles)
    {
        int first = cornerCount;
        cornerCount += moreCorners;
        triangleCount += moreTriangles;
        if (cornerCount > this.corners.Length)
        {
            int size = Math.Max(cornerCount, this.corners.Length * 2);
            Array.Resize(ref this.corners, size);
            Array.Resize(ref this.texels, size);
            Array.Resize(ref this.colours, size);
        }
        if (triangleCount > this.triangles.Length)
            Array.Resize(ref this.triangles, Math.Max(triangleCount, this.triangles.Length * 2));
        corners = this.corners.AsSpan(first, moreCorners);
        texels = this.texels.AsSpan(first, moreCorners);
        colours = this.colours.AsSpan(first, moreCorners);
        triangles = this.triangles.AsSpan(triangleCount - moreTriangles, moreTriangles);
        return first;
    }

    /// <summary>Afterwards it holds nothing that was drawn, for it may be long until it is used again.</summary>
    public void Draw(SKCanvas canvas, Painter painter)
    {
        SKPath? mask = look.Mask == MaskUse.None ? null : painter.Mask;
        if (clip is not null || mask is not null)
            canvas.Save();
        if (clip is { } inside)
            canvas.ClipRect(inside, SKClipOperation.Intersect, antialias: false);
        if (mask is not null)
            canvas.ClipPath(mask, look.Mask == MaskUse.OnlyOver ? SKClipOperation.Intersect : SKClipOperation.Difference, antialias: true);
        foreach (ISelfDrawn other in others)
            other.Draw(canvas, painter.View);
        others.Clear();
        if (triangleCount > 0 && !sheet!.IsGone)
        {
            if (kind == RunKind.Pictures)
                DrawPictures(canvas, sheet.Image, painter.Tint);
            else
                DrawTriangles(canvas, sheet.Paint(look, painter.Use, painter.IsOnCard ? 1 : Reduced()));
        }
        if (clip is not null || mask is not null)
            canvas.Restore();
    }

    /// <summary>How long it is to be seen, for each length on the sheet.</summary>
    float Reduced()
    {
        float seen = 0, drawn = 0;
        for (int i = 0; i < triangleCount; i += 3)
        {
            seen += Painter.Size(corners, triangles.AsSpan(i, 3));
            drawn += Painter.Size(texels, triangles.AsSpan(i, 3));
        }
        return seen > 0 && drawn > 0 ? MathF.Sqrt(seen / drawn) : 1;
    }

    void DrawPictures(SKCanvas canvas, SKImage image, SKPaint paint)
    {
        for (int i = 0; i < cornerCount; i += 4)
        {
            SetTint(paint, colours[i]);
            Vector2 from = corners[i], to = corners[i + 2];
            bool isMirrored = from.X > to.X, isOver = from.Y > to.Y;
            SKRect place = new(Math.Min(from.X, to.X), Math.Min(from.Y, to.Y), Math.Max(from.X, to.X), Math.Max(from.Y, to.Y));
            if (isMirrored || isOver)
            {
                canvas.Save();
                canvas.Concat(new SKMatrix(isMirrored ? -1 : 1, 0, isMirrored ? from.X + to.X : 0, 0, isOver ? -1 : 1, isOver ? from.Y + to.Y : 0, 0, 0, 1));
            }
            canvas.DrawImage(image, new SKRect(texels[i].X, texels[i].Y, texels[i + 2].X, texels[i + 2].Y), place, Sheet.Sampling, paint);
            if (isMirrored || isOver)
                canvas.Restore();
        }
    }

    // By the library's own wrapper, each tint would be one more object for the collector.
    static void SetTint(SKPaint paint, uint colour)
    {
        nint filter = colour == uint.MaxValue ? 0 : sk_colorfilter_new_mode(colour, SKBlendMode.Modulate);
        sk_paint_set_colorfilter(paint.Handle, filter);
        if (filter != 0)
            sk_colorfilter_unref(filter);
    }

    // The library's own wrapper takes whole arrays only, which would have to be made anew for every run and frame.
    void DrawTriangles(SKCanvas canvas, SKPaint paint)
    {
        const int list = 0;
        nint made;
        fixed (Vector2* at = corners, on = texels)
        fixed (uint* tints = colours)
        fixed (ushort* order = triangles)
            made = sk_vertices_make_copy(list, cornerCount, at, on, kind == RunKind.TintedTriangles ? tints : null, triangleCount, order);
        sk_canvas_draw_vertices(canvas.Handle, made, SKBlendMode.Modulate, paint.Handle);
        sk_vertices_unref(made);
        GC.KeepAlive(canvas);
        GC.KeepAlive(paint);
    }

    [LibraryImport("libSkiaSharp")]
    private static partial nint sk_vertices_make_copy(int mode, int count, Vector2* corners, Vector2* texels, uint* colours, int triangleCount, ushort* triangles);

    [LibraryImport("libSkiaSharp")]
    private static partial void sk_vertices_unref(nint vertices);

    [LibraryImport("libSkiaSharp")]
    private static partial void sk_canvas_draw_vertices(nint canvas, nint vertices, SKBlendMode mode, nint paint);

    [LibraryImport("libSkiaSharp")]
    private static partial nint sk_colorfilter_new_mode(uint colour, SKBlendMode mode);

    [LibraryImport("libSkiaSharp")]
    private static partial void sk_colorfilter_unref(nint filter);

    [LibraryImport("libSkiaSharp")]
    private static partial void sk_paint_set_colorfilter(nint paint, nint filter);
}

/// <summary>
/// The part of the window that a picture covers, on a coarse grid of 32 by 32 cells. Two that share no cell may be drawn
/// in any order.
/// </summary>
readonly struct Cells
{
    public const int Count = 32;

    public readonly uint Columns;
    public readonly int First, Last;

    public Cells(in SKRect bounds, in SKRect window)
    {
        float across = Count / window.Width, down = Count / window.Height;
        int left = Clamp((bounds.Left - window.Left) * across), right = Clamp((bounds.Right - window.Left) * across);
        Columns = (uint)((2UL << right) - (1UL << left));
        First = Clamp((bounds.Top - window.Top) * down);
        Last = Clamp((bounds.Bottom - window.Top) * down);
    }

    static int Clamp(float cell) => Math.Clamp((int)cell, 0, Count - 1);
}
