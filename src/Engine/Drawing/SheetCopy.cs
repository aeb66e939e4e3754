using SkiaSharp;

namespace Cairnwake.Engine;

/// <summary>The pixels of a sheet of this size, or fewer of them, and the paints that draw from them.</summary>
sealed class SheetCopy(SKImage image, int width, int height) : IDisposable
{
    // From here on a smaller copy has all that is seen.
    const float Enough = 0.6f;

    sealed record Worn(Look Look, SKPaint Paint)
    {
        public long LastUse;
    }

    readonly List<Worn> looks = [];
    SKPaint? plain;
    SheetCopy? half;

    public SKImage Image => image;

    public void Dispose()
    {
        Free(plain);
        foreach (Worn worn in looks)
            Free(worn.Paint);
        looks.Clear();
        half?.Dispose();
        image.Dispose();
    }

    /// <summary>
    /// The smallest one that has all pixels where the sheet is drawn so much smaller. Only a graphics card finds reduced pictures
    /// for triangles by itself.
    /// </summary>
    public SheetCopy For(float reduced) => reduced > Enough || Math.Min(image.Width, image.Height) < 16 ? this : (half ??= Halve()).For(2 * reduced);

    SheetCopy Halve()
    {
        using SKSurface small = SKSurface.Create(new SKImageInfo(image.Width / 2, image.Height / 2, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        small.Canvas.DrawImage(image, SKRect.Create(image.Width / 2, image.Height / 2), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Nearest));
        return new SheetCopy(small.Snapshot(), width, height);
    }

    /// <summary>What draws it in this look. Those of looks that come and go, as when something dissolves, are freed again.</summary>
    public SKPaint Paint(in Look look, long use)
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

    SKShader Shader() => image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, Sheet.Sampling,
        SKMatrix.CreateScale((float)width / image.Width, (float)height / image.Height));

    static void Free(SKPaint? paint)
    {
        if (paint is null)
            return;
        paint.Shader?.Dispose();
        paint.ColorFilter?.Dispose();
        paint.Dispose();
    }
}
