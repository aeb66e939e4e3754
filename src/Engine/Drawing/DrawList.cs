using System.Runtime.InteropServices;
using SkiaSharp;

namespace Cairnwake.Engine;

/// <summary>Everything drawn of a world, in order, and the cameras that look at it.</summary>
public sealed class DrawList
{
    readonly World world;
    readonly List<Drawn> all = [];
    readonly List<Drawn> order = [];
    readonly List<Drawn> hidden = [];
    readonly List<Camera> cameras = [];
    Sheet? white;
    SKCanvas? window;

    internal DrawList(World world)
    {
        this.world = world;
        Sheets = new CardSheets(world);
    }

    // Made when something is drawn: a server has a world without graphics.
    Painter Painter => field ??= new();

    /// <summary>What the graphics card has, and what it will need soon.</summary>
    public CardSheets Sheets { get; }

    /// <summary>The cameras that are on, the one drawn first at the start.</summary>
    public IReadOnlyList<Camera> Cameras => cameras;

    /// <summary>
    /// Rises whenever a colour or alpha that goes down to others may have changed. Widgets keep what comes from above
    /// until then.
    /// </summary>
    internal int Colours { get; private set; }

    internal void ChangeColours() => Colours++;

    internal List<Target> Targets { get; } = [];

    /// <summary>Those that come to their bones before anything is drawn.</summary>
    internal List<BoneFollower> Followers { get; } = [];

    /// <summary>Fills with a plain colour.</summary>
    internal Sheet White => white ??= MakeWhite();

    /// <summary>What the last frame drew, the farthest first.</summary>
    public ReadOnlySpan<Drawn> Order => CollectionsMarshal.AsSpan(order);

    /// <summary>Puts everything in order; <see cref="Order"/> and touches go by it until the next call.</summary>
    public void Sort()
    {
        foreach (BoneFollower follower in Followers)
            follower.Follow();
        order.Clear();
        hidden.Clear();
        bool sorted = true;
        foreach (Drawn drawn in CollectionsMarshal.AsSpan(all))
        {
            if (!drawn.Prepare())
            {
                hidden.Add(drawn);
                continue;
            }
            sorted = sorted && (order.Count == 0 || order[^1].Key.CompareTo(drawn.Key) <= 0);
            order.Add(drawn);
        }
        if (sorted)
            return;
        CollectionsMarshal.AsSpan(order).Sort(static (a, b) => a.Key.CompareTo(b.Key));
        // Next time everything is in order already, unless something moved.
        all.Clear();
        all.AddRange(order);
        all.AddRange(hidden);
        for (int i = 0; i < all.Count; i++)
            all[i].DrawSlot = i;
    }

    /// <summary>Draws what every camera sees.</summary>
    public void Render(SKCanvas canvas)
    {
        Sort();
        if (canvas != window)
        {
            (window, Sheets.Card) = (canvas, canvas.Context);
            // In memory, sheets that don't fit are read anew in every frame, which takes fifteen times as long.
            SKGraphics.SetResourceCacheTotalByteLimit(1 << 30);
        }
        Sheets.EachFrame(canvas);
        foreach (Camera camera in cameras)
            Render(canvas, camera, world.Screen.Width, world.Screen.Height, Sheets.Card is not null);
    }

    /// <summary>What <see cref="Render(SKCanvas)"/> asks of a graphics card now, to be looked at or repeated.</summary>
    public SKPicture Record()
    {
        Sort();
        using SKPictureRecorder recorder = new();
        SKCanvas canvas = recorder.BeginRecording(SKRect.Create(world.Screen.Width, world.Screen.Height));
        foreach (Camera camera in cameras)
            Render(canvas, camera, world.Screen.Width, world.Screen.Height, onCard: true);
        return recorder.EndRecording();
    }

    internal void Render(SKCanvas canvas, Camera camera, int width, int height, bool onCard)
    {
        Painter.Begin(canvas, camera, width, height, onCard);
        foreach (Drawn drawn in CollectionsMarshal.AsSpan(order))
        {
            if (!camera.Sees(drawn.Object.Layer))
                continue;
            try
            {
                drawn.PaintWith(Painter);
            }
            catch (Exception e)
            {
                world.Log.Error($"{drawn.GetType().Name} on {drawn.Object}: {e}");
            }
        }
        Painter.End();
    }

    /// <summary>The masks that a camera sees, in pixels, or none.</summary>
    internal SKPath? MaskFor(Camera camera, in Matrix4x4 view)
    {
        using SKPathBuilder path = new();
        foreach (Drawn drawn in CollectionsMarshal.AsSpan(order))
            if (drawn is IMask mask && camera.Sees(drawn.Object.Layer))
                mask.AddTo(path, view);
        SKPath masks = path.Detach();
        if (!masks.IsEmpty)
            return masks;
        masks.Dispose();
        return null;
    }

    /// <summary>Where a picture is drawn: on the graphics card when the window uses one, else in memory.</summary>
    internal SKSurface MakeSurface(int width, int height)
    {
        SKImageInfo info = new(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        return (Sheets.Card is { } card ? SKSurface.Create(card, true, info) : null) ?? SKSurface.Create(info);
    }

    static Sheet MakeWhite()
    {
        using SKSurface surface = SKSurface.Create(new SKImageInfo(4, 4, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Clear(SKColors.White);
        return new Sheet(surface.Snapshot());
    }

    internal void Add(Drawn drawn)
    {
        drawn.DrawSlot = all.Count;
        all.Add(drawn);
    }

    internal void Remove(Drawn drawn)
    {
        if (drawn.DrawSlot < 0)
            return;
        Drawn last = all[^1];
        all[drawn.DrawSlot] = last;
        last.DrawSlot = drawn.DrawSlot;
        all.RemoveAt(all.Count - 1);
        drawn.DrawSlot = -1;
    }

    internal void Add(Camera camera)
    {
        int place = cameras.FindIndex(other => other.Order > camera.Order);
        cameras.Insert(place < 0 ? cameras.Count : place, camera);
    }

    internal void Remove(Camera camera) => cameras.Remove(camera);
}
