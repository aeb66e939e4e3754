using SkiaSharp;

namespace Cairnwake.Engine;

/// <summary>Something that shows where masked things are drawn, and where others are not.</summary>
interface IMask
{
    void AddTo(SKPathBuilder mask, in Matrix4x4 view);
}

/// <summary>
/// A rectangle of a layout that masks: what has <see cref="MaskUse.OnlyOver"/> in its look is seen only inside of it, on
/// the same camera.
/// </summary>
public sealed class Mask : Widget, IMask
{
    void IMask.AddTo(SKPathBuilder mask, in Matrix4x4 view)
    {
        Area area = Area;
        mask.AddPolygon(Pose.ToWorld * view, new Vector3(area.X, area.Y, 0), new Vector3(area.X, area.Top, 0), new Vector3(area.Right, area.Top, 0), new Vector3(area.Right, area.Y, 0));
    }
}

static class MaskPath
{
    /// <summary>All polygons go round the same way, so that those that overlap add up.</summary>
    public static void AddPolygon(this SKPathBuilder path, in Matrix4x4 toPixels, params ReadOnlySpan<Vector3> corners)
    {
        Span<SKPoint> points = stackalloc SKPoint[corners.Length];
        float turn = 0;
        for (int i = 0; i < points.Length; i++)
        {
            Vector3 at = Vector3.Transform(corners[i], toPixels);
            points[i] = new SKPoint(at.X, at.Y);
        }
        for (int i = 0, last = points.Length - 1; i < points.Length; last = i++)
            turn += points[last].X * points[i].Y - points[i].X * points[last].Y;
        if (turn < 0)
            points.Reverse();
        path.AddPoly(points, true);
    }
}
