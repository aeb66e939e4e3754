using SkiaSharp;

namespace Cairnwake.Engine;

/// <summary>
/// A picture as the painter takes it: with the paint that draws parts of it, and those for the looks that are in use.
/// Whoever made it frees it; the sheets of bundles go with their bundle.
/// </summary>
public sealed class Sheet(SKImage image) : IDisposable
{
    // Sheets are drawn at half their size or below, where the step between two of their reduced pictures isn't seen;
    // mixing the two would cost twice as much.
    internal static readonly SKSamplingOptions Sampling = new(SKFilterMode.Linear, SKMipmapMode.Nearest);

    sealed record Worn(Look Look, SKPaint Paint)
    {
        public long LastUse;
    }

    readonly List<Worn> looks = [];
    readonly Lock reading = new();
    SKPaint? plain;

    public SKImage Image => image;
    public int Width { get; } = image.Width;
    public int Height { get; } = image.Height;
    public bool IsGone { get; private set; }

    /// <summary>Somebody has asked for it to be decoded before it is seen.</summary>
    internal bool IsPrepared { get; set; }

    public void Dispose()
    {
        if (IsGone)
            return;
        IsGone = true;
        Free(plain);
        foreach (Worn worn in looks)
            Free(worn.Paint);
        looks.Clear();
        lock (reading)
            image.Dispose();
    }

    /// <summary>
    /// Draws it elsewhere, small, so that its pixels and its reduced pictures are in the canvas's memory. Any thread may do
    /// that.
    /// </summary>
    internal void Decode()
    {
        using SKSurface elsewhere = SKSurface.Create(new SKImageInfo(8, 8));
        lock (reading)
            if (!IsGone)
                elsewhere.Canvas.DrawImage(image, SKRect.Create(Width / 2f, Height / 2f), Sampling);
    }

    /// <summary>What draws the sheet in this look. Those of looks that come and go, as when something dissolves, are freed again.</summary>
    internal SKPaint Paint(in Look look, long use)
    {
        if (look == Look.Plain)
            return plain ??= new SKPaint { Shader = Shader() };
        for (int i = looks.Count; i-- > 0;)
        {
            Worn worn = looks[i];
            if (worn.Look == look)
            {
                worn.LastUse = use;
                return worn.Paint;
            }
            if (worn.LastUse >= use - 60)
                continue;
            Free(worn.Paint);
            looks.RemoveAt(i);
        }
        SKPaint paint = LookPaint.Make(look, Shader());
        looks.Add(new Worn(look, paint) { LastUse = use });
        return paint;
    }

    SKShader Shader() => image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, Sampling);

    static void Free(SKPaint? paint)
    {
        if (paint is null)
            return;
        paint.Shader?.Dispose();
        paint.ColorFilter?.Dispose();
        paint.Dispose();
    }
}
