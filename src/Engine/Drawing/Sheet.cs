using SkiaSharp;

namespace Cairnwake.Engine;

/// <summary>
/// A picture as the painter takes it. Whoever made it frees it; the sheets of bundles go with their bundle, and can be read again at
/// any time, so nobody keeps their pixels twice: <see cref="CardSheets"/> says what a graphics card has of them.
/// </summary>
public sealed class Sheet(SKImage image, ImageAsset? source = null) : IDisposable
{
    // Sheets are drawn at half their size or below, where the step between two of their reduced pictures isn't seen;
    // mixing the two would cost twice as much.
    internal static readonly SKSamplingOptions Sampling = new(SKFilterMode.Linear, SKMipmapMode.Nearest);

    readonly Lock reading = new();
    SheetCopy? whole = new(image, image.Width, image.Height), onCard;
    (SKImage Image, float Fineness)? fitting;

    public int Width { get; } = image.Width;
    public int Height { get; } = image.Height;
    public bool IsGone { get; private set; }

    /// <summary>The whole picture, also when only a card has had it until now.</summary>
    public SKImage Image => Whole.Image;

    SheetCopy Whole => whole ??= new SheetCopy(source!.Again() ?? throw new ObjectDisposedException($"{source}"), Width, Height);

    public void Dispose()
    {
        if (IsGone)
            return;
        IsGone = true;
        onCard?.Dispose();
        lock (reading)
        {
            whole?.Dispose();
            fitting?.Image.Dispose();
        }
    }

    /// <summary>What draws the sheet in this look, so much smaller than it is.</summary>
    internal SKPaint Paint(in Look look, long use, float reduced) => (onCard ?? Whole.For(reduced)).Paint(look, use);

    /// <summary>
    /// Draws it elsewhere, small, so that its pixels and its reduced pictures are in the canvas's memory. Any thread may do
    /// that.
    /// </summary>
    internal void Decode()
    {
        using SKSurface elsewhere = SKSurface.Create(new SKImageInfo(8, 8));
        lock (reading)
            if (!IsGone)
                elsewhere.Canvas.DrawImage(Image, SKRect.Create(Width / 2f, Height / 2f), Sampling);
    }

    // ---- on a graphics card

    /// <summary>It can be read again, so that nobody has to keep it beside the card's.</summary>
    internal bool IsStored => source is not null;

    /// <summary>How much of each of its lengths the card has, or 0 if it doesn't have it.</summary>
    internal float Fineness { get; private set; }

    /// <summary>As how fine somebody has asked for it to be decoded before it is seen, or 0.</summary>
    internal float Prepared { get; set; }

    /// <summary>The most units of the interface that one of its pixels covers, as far as is known.</summary>
    internal float Coarseness
    {
        get => field > 0 ? field : field = source?.Coarseness ?? 1;
        set;
    }

    /// <summary>Decodes it for a card, as fine as the window needs it. Any thread may do that.</summary>
    internal void Fit(float fineness)
    {
        lock (reading)
        {
            if (IsGone || Fineness == fineness || fitting?.Fineness == fineness)
                return;
            SKImageInfo info = new(Math.Max(1, (int)(Width * fineness)), Math.Max(1, (int)(Height * fineness)), SKImageInfo.PlatformColorType, SKAlphaType.Premul);
            using SKBitmap smaller = new(info);
            using SKPixmap pixels = smaller.PeekPixels();
            if (!Image.ScalePixels(pixels, fineness is 0.5f or 1 ? new SKSamplingOptions(SKFilterMode.Linear) : new SKSamplingOptions(SKCubicResampler.Mitchell), SKImageCachingHint.Disallow))
                return;
            smaller.SetImmutable();
            fitting?.Image.Dispose();
            fitting = (SKImage.FromBitmap(smaller), fineness);
        }
    }

    /// <summary>Brings it to the card, and keeps no other copy of its pixels.</summary>
    internal void Send(GRContext card, float fineness)
    {
        Fit(fineness);
        lock (reading)
        {
            if (fitting is not { } ready)
                return;
            fitting = null;
            onCard?.Dispose();
            onCard = new SheetCopy(ready.Image.ToTextureImage(card, mipmapped: true), Width, Height);
            ready.Image.Dispose();
            whole?.Dispose();
            whole = null;
            Fineness = Prepared = ready.Fineness;
        }
    }

    /// <summary>Takes it from the card until it is drawn again.</summary>
    internal void Leave()
    {
        onCard?.Dispose();
        onCard = null;
        Fineness = Prepared = 0;
    }
}
