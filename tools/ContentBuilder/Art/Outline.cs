/*
 * Turns lists of knots into outlines, added to a path builder that the caller owns. Trace does the
 * bending: it joins neighbouring knots by straight lines or cubic curves. Brush widens a middle
 * line into two sides and hands the closed ring to Trace, while Plate writes its edges and arcs to
 * the path directly.
 */
using SkiaSharp;

namespace Cairnwake.ContentBuilder;

/// <summary>A point of an outline: the line bends softly through it, or makes a corner.</summary>
readonly record struct Knot(float X, float Y, bool Corner)
{
    public static implicit operator SKPoint(Knot knot) => new(knot.X, knot.Y);
}

/// <summary>Makes lines from lists of points.</summary>
static class Outline
{
    /// <summary>How far a soft point's handles reach, as a part of the way to the next point.</summary>
    const float Softness = 0.36f;

    /// <summary>
    /// Needs at least one knot. A closed line has as many stretches as knots, the last leading back
    /// to the first; an open one has one less.
    /// </summary>
    public static void Trace(SKPathBuilder path, IReadOnlyList<Knot> knots, bool closed)
    {
        int count = knots.Count;
        path.MoveTo(knots[0]);
        for (int i = 0; i < (closed ? count : count - 1); i++)
        {
            Knot from = knots[i], to = knots[(i + 1) % count];
            // The ends of an open line count as corners, having no neighbour beyond them. So the
            // wrapped indices below come into play only for closed lines.
            bool sharpStart = from.Corner || !closed && i == 0;
            bool sharpEnd = to.Corner || !closed && i == count - 2;
            if (sharpStart && sharpEnd)
            {
                path.LineTo(to);
                continue;
            }
            float reach = SKPoint.Distance(from, to) * Softness;
            SKPoint start = from, end = to;
            // The handle runs parallel to the way from the knot before to the knot after. The
            // stretch on the other side uses the same direction, so the line passes through
            // without a kink.
            if (!sharpStart)
                start += Direction(knots[(i + count - 1) % count], to, reach);
            if (!sharpEnd)
                end -= Direction(from, knots[(i + 2) % count], reach);
            // Just one end can be sharp here, so the other handle is already set. The corner's
            // handle goes 0.4 of the way towards it.
            if (sharpStart)
                start = Between(from, end);
            if (sharpEnd)
                end = Between(to, start);
            path.CubicTo(start, end, to);
        }
        if (closed)
            path.Close();
    }

    /// <summary>The closed shape of a brush stroke: thick in its middle, thin at its ends.</summary>
    public static void Brush(SKPathBuilder path, IReadOnlyList<Knot> line, float width)
    {
        // Two points alone have no inner knot to widen, and the stroke would have no body.
        if (line.Count == 2)
            line = [line[0], new Knot((line[0].X + line[1].X) / 2, (line[0].Y + line[1].Y) / 2, false), line[1]];
        int last = line.Count - 1;
        List<Knot> there = [line[0] with { Corner = true }], back = [];
        for (int i = 1; i < last; i++)
        {
            // For width 10 and five knots, half the width is 5 at the middle knot and about 4.3 at
            // the ones beside it.
            float half = width / 2 * MathF.Pow(MathF.Sin(MathF.PI * (0.12f + 0.76f * i / last)), 0.8f);
            SKPoint along = Direction(line[i - 1], line[i + 1], half);
            there.Add(new Knot(line[i].X - along.Y, line[i].Y + along.X, false));
            back.Add(new Knot(line[i].X + along.Y, line[i].Y - along.X, false));
        }
        there.Add(line[last] with { Corner = true });
        // The second side must run from the end back to the start, or the ring would cross itself.
        back.Reverse();
        Trace(path, [.. there, .. back], closed: true);
    }

    /// <summary>A rectangle with its corners bitten out, like a book plate.</summary>
    public static void Plate(SKPathBuilder path, SKRect box, float bite)
    {
        path.MoveTo(box.Left + bite, box.Top);
        path.LineTo(box.Right - bite, box.Top);
        Bite(box.Right, box.Top + bite);
        path.LineTo(box.Right, box.Bottom - bite);
        Bite(box.Right - bite, box.Bottom);
        path.LineTo(box.Left + bite, box.Bottom);
        Bite(box.Left, box.Bottom - bite);
        path.LineTo(box.Left, box.Top + bite);
        Bite(box.Left + bite, box.Top);
        path.Close();

        // The edges run clockwise and the arcs the other way, which curves them into the box
        // around its corner; the same direction would round the corners.
        void Bite(float x, float y) => path.ArcTo(bite, bite, 0, SKPathArcSize.Small, SKPathDirection.CounterClockwise, x, y);
    }

    static SKPoint Direction(SKPoint from, SKPoint to, float length)
    {
        float distance = SKPoint.Distance(from, to);
        // Equal points give no direction and would divide by zero. This happens in a closed
        // outline of two soft knots, where the neighbours on both sides are the same.
        return distance == 0 ? new SKPoint(length, 0) : new SKPoint((to.X - from.X) / distance * length, (to.Y - from.Y) / distance * length);
    }

    static SKPoint Between(SKPoint corner, SKPoint handle) => new(corner.X + (handle.X - corner.X) * 0.4f, corner.Y + (handle.Y - corner.Y) * 0.4f);
}
