using System.Collections.Concurrent;
using SkiaSharp;

namespace Cairnwake.Engine;

/// <summary>
/// What a graphics card has of the sheets: no more pixels than the window can show. They are decoded on other threads and sent one
/// a frame, so that no frame stands still for them. Without a window nothing needs to be done.
/// </summary>
public sealed class CardSheets
{
    /// <summary>Of a window in which a unit of the interface is a pixel.</summary>
    const float UsualHeight = 720;

    // In frames, and in milliseconds.
    const int UntilTidied = 300, UntilForgotten = 5000;

    readonly World world;
    readonly ConcurrentQueue<Sheet> decoded = new();
    readonly List<Sheet> sent = [];
    int decoding, closedBundles, drawn;
    float height = UsualHeight;

    internal CardSheets(World world) => this.world = world;

    /// <summary>None when the window is drawn in memory, or there is no window.</summary>
    internal GRRecordingContext? Card { get; set; }

    SKPaint Dot => field ??= new() { Color = SKColors.White.WithAlpha(1) };

    // ---- what will be seen soon

    /// <summary>How many sheets are being decoded for <see cref="Prepare(IEnumerable{Sheet}, float)"/>.</summary>
    public int Decoding => Volatile.Read(ref decoding);

    /// <summary>
    /// Decodes sheets on other threads, so that the frame that first shows them doesn't stand still for it: behind a loading
    /// screen, say. The task ends when they are ready. Some will be seen enlarged.
    /// </summary>
    public Task Prepare(IEnumerable<Sheet> sheets, float enlarged = 1)
    {
        if (!world.IsWatched)
            return Task.CompletedTask;
        List<Task> tasks = [];
        foreach (Sheet sheet in sheets)
        {
            sheet.Coarseness = Math.Max(sheet.Coarseness, enlarged / 2);
            float fineness = FinenessOf(sheet);
            if (sheet.Prepared >= fineness)
                continue;
            sheet.Prepared = fineness;
            Interlocked.Increment(ref decoding);
            tasks.Add(Task.Run(() =>
            {
                try
                {
                    if (Card is not null && sheet.IsStored)
                        sheet.Fit(fineness);
                    else
                        sheet.Decode();
                    decoded.Enqueue(sheet);
                }
                finally
                {
                    Interlocked.Decrement(ref decoding);
                }
            }));
        }
        return Task.WhenAll(tasks);
    }

    /// <summary>The same for the sheets on which these pictures are.</summary>
    public Task Prepare(IEnumerable<string> pictures) =>
        Prepare(pictures.Select(name => world.Assets.Sprite(name)?.Atlas.Sheet).OfType<Sheet>().Distinct());

    /// <summary>
    /// The same for a picture that a camera takes: a graphics card puts off the work until somebody looks at it. Without one
    /// it isn't taken, as nothing would be won.
    /// </summary>
    public void Prepare(Func<Sheet> take)
    {
        if (Card is not null)
            decoded.Enqueue(take());
    }

    /// <summary>Frees the card from sheets that nobody will see for a while.</summary>
    public void LetGo(IEnumerable<ImageAsset> images)
    {
        foreach (ImageAsset image in images)
            if (sent.Remove(image.Sheet) && !image.Sheet.IsGone)
                image.Sheet.Leave();
        FreeCard();
    }

    // ---- what is drawn

    internal void EachFrame(SKCanvas canvas)
    {
        if (Card is null)
            return;
        if (closedBundles != world.Assets.Closed)
        {
            closedBundles = world.Assets.Closed;
            sent.RemoveAll(sheet => sheet.IsGone);
            FreeCard();
        }
        if (++drawn % UntilTidied == 0)
            (Card as GRContext)?.PurgeUnusedResources(UntilForgotten); // such as layers of a size that is over
        if (height != world.Screen.Height)
            FitWindow();
        SendNext(canvas);
    }

    /// <summary>
    /// How much of its lengths the card needs of a sheet, in steps, so that a window can get a little larger. Up to 0.7 it would be
    /// drawn from its half in any case.
    /// </summary>
    float FinenessOf(Sheet sheet) => (sheet.Coarseness * height / UsualHeight) switch { _ when Card is null => 1, <= 0.7f => 0.5f, <= 0.95f => 0.75f, _ => 1 };

    /// <summary>A sheet is drawn with so many pixels of the window for each of its own. If the card has it too coarse, it gets it anew.</summary>
    internal void Show(Sheet sheet, float pixels)
    {
        if (sheet.Fineness == 0)
            Send(sheet);
        float coarseness = pixels * UsualHeight / height;
        if (sheet.Fineness is 0 or 1 || coarseness <= sheet.Coarseness)
            return;
        sheet.Coarseness = coarseness;
        Prepare([sheet]);
    }

    void Send(Sheet sheet)
    {
        if (Card is not GRContext whole || !sheet.IsStored || sheet.IsGone)
            return;
        if (sheet.Fineness == 0)
            sent.Add(sheet);
        sheet.Send(whole, FinenessOf(sheet));
    }

    /// <summary>Brings one of those that are decoded to the card. Two at once would be felt.</summary>
    void SendNext(SKCanvas canvas)
    {
        if (!decoded.TryDequeue(out Sheet? sheet))
            return;
        if (sheet.IsStored)
            Send(sheet);
        else if (!sheet.IsGone) // by a dot that nobody sees
            canvas.DrawImage(sheet.Image, SKRect.Create(sheet.Width, sheet.Height), SKRect.Create(1, 1), Sheet.Sampling, Dot);
        if (!decoded.IsEmpty || Decoding > 0)
            return;
        SKGraphics.PurgeResourceCache(); // the card has them all
        FreeCard();
    }

    /// <summary>In a window of another height, the card gets sheets anew; until then they look as before.</summary>
    void FitWindow()
    {
        height = world.Screen.Height;
        foreach (Sheet sheet in sent)
            sheet.Prepared = FinenessOf(sheet) == sheet.Fineness ? sheet.Fineness : 0;
        Prepare(sent);
    }

    /// <summary>The card keeps sheets that are gone, to use their room for others of the same size, which seldom come.</summary>
    void FreeCard()
    {
        if (Card is not GRContext whole)
            return;
        whole.PurgeUnusedResources(600_000); // or it would not have heard yet that they are gone
        whole.PurgeUnlockedResources(scratchResourcesOnly: true);
    }
}
