using System.Runtime.CompilerServices;

namespace Cairnwake.Engine;

/// <summary>The coarsest step of the draw order after the camera; later ones lie in front.</summary>
public enum SortingLayer { Default, Temp, Background, Character, Foreground, UI, Effect }

/// <summary>
/// A component that is drawn. What lies in front is decided, coarse to fine, by camera, sorting layer, sorting order,
/// render queue, panel depth, widget depth and z; among equals the one that was made later.
/// </summary>
public abstract class Drawn : Component
{
    static readonly PerWorld<long> Made = new();

    internal DrawKey Key;
    internal int DrawSlot = -1;

    protected Drawn() => Serial = Made.Value++;

    internal long Serial { get; }

    /// <summary>What the component is drawn by, known before it has an object.</summary>
    private protected DrawList Drawing { get; } = World.Current.Drawing;

    /// <summary>Where the component stands in the draw order, without its z.</summary>
    protected abstract DrawPlace Place { get; }

    /// <summary>False while nothing of it could be seen, so that it is not asked to paint.</summary>
    protected virtual bool IsVisible => true;

    /// <summary>The part of the world in which it is seen, or none for everywhere.</summary>
    private protected abstract Area? Clip { get; }

    protected abstract void Paint(Painter painter);

    internal bool Prepare()
    {
        if (!IsVisible)
            return false;
        FindPlace();
        return true;
    }

    internal void FindPlace() => Key = new DrawKey(Place, Pose.ToWorld.M43, Serial);

    internal void PaintWith(Painter painter)
    {
        painter.Clip(Clip);
        Paint(painter);
    }

    private protected override void Enter() => World.Drawing.Add(this);
    private protected override void Leave() => World.Drawing.Remove(this);
}

public readonly record struct DrawPlace(SortingLayer Layer, int Order, int Queue = DrawPlace.NormalQueue, int PanelDepth = 0, int Depth = 0)
{
    public const int NormalQueue = 3000;
}

/// <summary>A place in the draw order, packed so that comparing two costs a few instructions.</summary>
readonly struct DrawKey : IComparable<DrawKey>
{
    readonly ulong coarse;
    readonly ulong fine;
    readonly long serial;

    public DrawKey(DrawPlace place, float z, long serial)
    {
        // 4 bits of layer, 22 of order, 14 of queue, 24 of panel depth; then 32 of widget depth and 32 of z, the far ones first.
        coarse = (ulong)place.Layer << 60
            | (ulong)(Math.Clamp(place.Order, -(1 << 21), (1 << 21) - 1) + (1 << 21)) << 38
            | (ulong)Math.Clamp(place.Queue, 0, (1 << 14) - 1) << 24
            | (uint)(Math.Clamp(place.PanelDepth, -(1 << 23), (1 << 23) - 1) + (1 << 23));
        int bits = Unsafe.BitCast<float, int>(z + 0f);
        uint rising = (uint)(bits < 0 ? ~bits : bits | int.MinValue);
        fine = (ulong)((uint)place.Depth ^ 0x8000_0000u) << 32 | ~rising;
        this.serial = serial;
    }

    public int CompareTo(DrawKey other)
    {
        int order = coarse.CompareTo(other.coarse);
        if (order == 0)
            order = fine.CompareTo(other.fine);
        return order != 0 ? order : serial.CompareTo(other.serial);
    }
}
