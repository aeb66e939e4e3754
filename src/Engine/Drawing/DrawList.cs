using System.Runtime.InteropServices;
using SkiaSharp;

namespace Cairnwake.Engine;

/// <summary>Everything drawn of a world, in order, and the cameras that look at it.</summary>
public sealed class DrawList
{
    readonly World world;
    readonly List<Drawn> all = [];
    readonly List<Drawn> order = [];
    readonly List<Camera> cameras = [];
    readonly Painter painter = new();

    internal DrawList(World world) => this.world = world;

    /// <summary>The cameras that are on, the one drawn first at the start.</summary>
    public IReadOnlyList<Camera> Cameras => cameras;

    /// <summary>What the last frame drew, the farthest first.</summary>
    public ReadOnlySpan<Drawn> Order => CollectionsMarshal.AsSpan(order);

    /// <summary>Puts everything in order; <see cref="Order"/> and touches go by it until the next call.</summary>
    public void Sort()
    {
        order.Clear();
        foreach (Drawn drawn in CollectionsMarshal.AsSpan(all))
            if (drawn.Prepare())
                order.Add(drawn);
        Span<Drawn> span = CollectionsMarshal.AsSpan(order);
        for (int i = 1; i < span.Length; i++)
            if (span[i - 1].Key.CompareTo(span[i].Key) > 0)
            {
                span.Sort(static (a, b) => a.Key.CompareTo(b.Key));
                break;
            }
        // Next time it is in order already, unless something moved.
        if (order.Count == all.Count)
            for (int i = 0; i < span.Length; i++)
            {
                all[i] = span[i];
                span[i].DrawSlot = i;
            }
    }

    /// <summary>Draws what every camera sees.</summary>
    public void Render(SKCanvas canvas)
    {
        Sort();
        foreach (Camera camera in cameras)
            if (camera.Target is null)
                Render(canvas, camera, world.Screen.Width, world.Screen.Height);
    }

    internal void Render(SKCanvas canvas, Camera camera, int width, int height)
    {
        painter.Begin(canvas, camera, width, height);
        foreach (Drawn drawn in CollectionsMarshal.AsSpan(order))
        {
            if (!camera.Sees(drawn.Object.Layer))
                continue;
            try
            {
                drawn.PaintWith(painter);
            }
            catch (Exception e)
            {
                world.Log.Error($"{drawn.GetType().Name} on {drawn.Object}: {e}");
            }
        }
        painter.End();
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
