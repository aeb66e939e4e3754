/*
 * Draws a sprite through a mesh of triangles, so that only a sector or a rounded rectangle of it
 * appears. Ring and Rounded each lay out points around the centre of the place, in its own units
 * with y up, and list the triangles between them. Draw then works out which part of the sheet
 * belongs to each point and hands it all to the painter. The sprite is stretched over the whole
 * place, and its borders play no part.
 */
namespace Cairnwake.Engine;

/// <summary>Pictures of which only a round part is drawn.</summary>
static class Cutout
{
    const int ArcSteps = 8;

    /// <summary>The part that a hand sweeps over from the top, as on a clock.</summary>
    public static void Ring(this Painter painter, Sprite sprite, in Matrix4x4 toWorld, in Area place, float amount, Colour colour, in Look look)
    {
        Vector2 half = new(place.Width / 2, place.Height / 2);
        // Corners that the hand has passed, in eighths of the way round.
        ReadOnlySpan<(float Way, Vector2 At)> passed = [(0, new(0, 1)), (0.125f, new(1, 1)), (0.375f, new(1, -1)), (0.625f, new(-1, -1)), (0.875f, new(-1, 1))];
        // Room for the centre, five passed corners and the end of the hand.
        Span<Vector2> outline = stackalloc Vector2[7];
        outline[0] = place.Centre;
        int count = 1;
        foreach ((float way, Vector2 at) in passed)
            if (way < amount)
                outline[count++] = place.Centre + at * half;
        (float x, float y) = MathF.SinCos(amount * 2 * MathF.PI);
        // Sine serves as x, so the angle starts at the top and runs clockwise. Dividing by the
        // larger part moves the point from the circle to the edge of the rectangle. At 0.25 the
        // outline is the centre, the middle of the top, the upper right corner and the middle of
        // the right side, which makes two triangles. At 0 only two points remain and no triangle.
        outline[count++] = place.Centre + new Vector2(x, y) / Math.Max(Math.Abs(x), Math.Abs(y)) * half;
        Span<ushort> triangles = stackalloc ushort[(count - 2) * 3];
        for (int i = 0; i < count - 2; i++)
            (triangles[i * 3], triangles[i * 3 + 1], triangles[i * 3 + 2]) = (0, (ushort)(i + 1), (ushort)(i + 2));
        Draw(painter, sprite, toWorld, place, outline[..count], triangles, colour, look, default);
    }

    /// <summary>With corners of this radius. A thin seam fades out, so that the edge is smooth.</summary>
    public static void Rounded(this Painter painter, Sprite sprite, in Matrix4x4 toWorld, in Area place, float radius, Colour colour, in Look look)
    {
        const int around = 4 * (ArcSteps + 1);
        radius = Math.Min(radius, Math.Min(place.Width, place.Height) / 2);
        // Half a pixel, expressed in the units of the place: at two pixels a unit it is 0.25. The
        // edge thus fades over one pixel, whatever the scale.
        float seam = 0.5f / Math.Max(0.001f, painter.View.M11 * new Vector2(toWorld.M11, toWorld.M12).Length());
        Span<Vector2> points = stackalloc Vector2[1 + 2 * around];
        Span<float> alphas = stackalloc float[points.Length];
        Span<ushort> triangles = stackalloc ushort[around * 9];
        points[0] = place.Centre;
        alphas[0] = 1;
        for (int i = 0; i < around; i++)
        {
            // Nine points for each corner, counterclockwise from the right. The last of one corner
            // and the first of the next share an angle but not a middle, and the straight side
            // runs between them.
            int quarter = i / (ArcSteps + 1);
            (float y, float x) = MathF.SinCos((quarter + i % (ArcSteps + 1) / (float)ArcSteps) * MathF.PI / 2);
            Vector2 middle = new(quarter is 0 or 3 ? place.Right - radius : place.X + radius, quarter < 2 ? place.Top - radius : place.Y + radius), away = new(x, y);
            points[1 + i] = middle + away * (radius - seam);
            points[1 + around + i] = middle + away * (radius + seam);
            // The outer point keeps the alpha 0 that the span starts with, which makes the fade.
            alphas[1 + i] = 1;
            ushort inner = (ushort)(1 + i), next = (ushort)(1 + (i + 1) % around), outer = (ushort)(inner + around), nextOuter = (ushort)(next + around);
            // One triangle from the centre to the inner edge, then two for the strip of the seam.
            // The last step joins up with the first point again.
            ReadOnlySpan<ushort> three = [0, inner, next, inner, outer, nextOuter, inner, nextOuter, next];
            three.CopyTo(triangles[(i * 9)..]);
        }
        Draw(painter, sprite, toWorld, place, points, triangles, colour, look, alphas);
    }

    static void Draw(Painter painter, Sprite sprite, in Matrix4x4 toWorld, in Area place, ReadOnlySpan<Vector2> points, ReadOnlySpan<ushort> triangles,
        Colour colour, in Look look, ReadOnlySpan<float> alphas)
    {
        if (sprite.Atlas.Sheet is not { } sheet)
            return;
        Area source = sprite.Source;
        Span<Vector3> corners = stackalloc Vector3[points.Length];
        Span<Vector2> texels = stackalloc Vector2[points.Length];
        for (int i = 0; i < points.Length; i++)
        {
            corners[i] = new Vector3(points[i], 0);
            // Clamped because the outer seam lies beyond the place and would otherwise pick up
            // neighbours on the sheet. Y is turned round, as the sheet counts from its top.
            texels[i] = new Vector2(
                source.X + Math.Clamp((points[i].X - place.X) / place.Width, 0, 1) * source.Width,
                source.Y + Math.Clamp((place.Top - points[i].Y) / place.Height, 0, 1) * source.Height);
        }
        painter.Triangles(sheet, toWorld, corners, texels, triangles, colour, look, alphas);
    }
}
