using System.Runtime.InteropServices;

namespace Cairnwake.Engine;

/// <summary>
/// A band along some points of the object's own space, or of the world. Its texture lies along it as often as the
/// material's <see cref="Material.TextureScale"/> says.
/// </summary>
public sealed class Line : Placed
{
    readonly Ribbon ribbon = new();
    Material? material;

    /// <summary>May be written to at any time.</summary>
    public List<Vector3> Points { get; } = [];

    public float Width { get; set; } = 10;

    /// <summary>Whether the points are in the world instead of the object's own space.</summary>
    public bool InWorld { get; set; }

    public Material? Material
    {
        get => material;
        set
        {
            material = value;
            Tint = value?.Colour ?? Tint;
        }
    }

    protected override bool IsVisible => Points.Count > 1 && base.IsVisible;

    protected override void Paint(Painter painter)
    {
        ribbon.Clear();
        foreach (Vector3 point in Points)
            ribbon.Add(InWorld ? point : Pose.PointToWorld(point), Width, 1);
        ribbon.Paint(painter, material, Tint, Look);
    }
}

/// <summary>What a moving object leaves behind: a band that gets thinner and fades, in game time.</summary>
public sealed class Trail : Placed
{
    readonly record struct Print(Vector3 At, double Time);

    // Closer prints than this would only cost time.
    const float Step = 4;

    readonly Ribbon ribbon = new();
    readonly List<Print> prints = [];

    /// <summary>Whether it leaves anything; what lies there already fades in any case.</summary>
    public bool Emits { get; set; } = true;

    /// <summary>How long a piece is seen.</summary>
    public float Seconds { get; set; } = 0.4f;

    public float Width { get; set; } = 20;
    public Material? Material { get; set; }

    public void Clear() => prints.Clear();

    protected override void Enabled() => Clear();

    protected override void EachFrame()
    {
        double now = World.Clock.Game;
        int old = 0;
        while (old < prints.Count && prints[old].Time <= now - Seconds)
            old++;
        prints.RemoveRange(0, old);
        Vector3 at = Pose.WorldPosition;
        if (!Emits)
            return;
        // The last print goes along with the object until it is far enough from the one before.
        if (prints.Count > 1 && (prints[^2].At - at).Length() < Step)
            prints[^1] = new Print(at, now);
        else
            prints.Add(new Print(at, now));
    }

    protected override bool IsVisible => prints.Count > 1 && base.IsVisible;

    protected override void Paint(Painter painter)
    {
        ribbon.Clear();
        foreach (Print print in prints)
        {
            float left = Math.Clamp(1 - (float)(World.Clock.Game - print.Time) / Seconds, 0, 1);
            ribbon.Add(print.At, Width * left, left);
        }
        ribbon.Paint(painter, Material, Tint, Look);
    }
}

/// <summary>Builds the triangles of a band through points of the world.</summary>
sealed class Ribbon
{
    readonly record struct Knot(Vector3 At, float Width, float Alpha, float Along);

    readonly List<Knot> knots = [];
    readonly List<Vector3> corners = [];
    readonly List<Vector2> texels = [];
    readonly List<float> alphas = [];
    readonly List<ushort> triangles = [];

    public void Clear() => knots.Clear();

    public void Add(Vector3 at, float width, float alpha)
    {
        float away = knots.Count == 0 ? 0 : Vector2.Distance(new Vector2(at.X, at.Y), new Vector2(knots[^1].At.X, knots[^1].At.Y));
        if (knots.Count > 0 && away < 0.01f)
            return;
        knots.Add(new Knot(at, width, alpha, knots.Count == 0 ? 0 : knots[^1].Along + away));
    }

    public void Paint(Painter painter, Material? material, Colour tint, Look look)
    {
        if (knots.Count < 2)
            return;
        corners.Clear();
        texels.Clear();
        alphas.Clear();
        triangles.Clear();
        Sheet texture = material?.Texture ?? painter.White;
        Area part = material?.TexturePart ?? default;
        Vector2 scale = material?.TextureScale ?? Vector2.One;
        float repeats = Math.Clamp(scale.X, 0.001f, 1000), each = repeats / knots[^1].Along;
        for (int i = 0; i + 1 < knots.Count; i++)
        {
            Knot from = knots[i], to = knots[i + 1];
            Vector3 sideFrom = Side(i), sideTo = Side(i + 1);
            float first = from.Along * each, last = to.Along * each;
            // The sheet does not repeat by itself, so the band is parted where the texture starts again.
            for (float at = first; at < last - 1e-4f;)
            {
                float whole = MathF.Floor(at + 1e-4f), next = Math.Min(last, whole + 1);
                Stretch(from, to, sideFrom, sideTo, (at - first) / (last - first), (next - first) / (last - first),
                    part.X + Math.Max(0, at - whole) * part.Width, part.X + (next - whole) * part.Width, part);
                at = next;
            }
        }
        if (material is not null && material.Mask != MaskUse.None)
            look = look with { Mask = material.Mask };
        painter.Triangles(texture, Matrix4x4.Identity, CollectionsMarshal.AsSpan(corners), CollectionsMarshal.AsSpan(texels),
            CollectionsMarshal.AsSpan(triangles), tint, look, CollectionsMarshal.AsSpan(alphas));
    }

    void Stretch(Knot from, Knot to, Vector3 sideFrom, Vector3 sideTo, float start, float end, float left, float right, in Area texture)
    {
        ushort first = (ushort)corners.Count;
        foreach ((float part, float texel) in ((float, float)[])[(start, left), (end, right)])
        {
            Vector3 at = Vector3.Lerp(from.At, to.At, part), side = Vector3.Lerp(sideFrom, sideTo, part);
            float alpha = from.Alpha + (to.Alpha - from.Alpha) * part;
            corners.Add(at + side);
            corners.Add(at - side);
            texels.Add(new Vector2(texel, texture.Y));
            texels.Add(new Vector2(texel, texture.Top));
            alphas.Add(alpha);
            alphas.Add(alpha);
        }
        triangles.AddRange([first, (ushort)(first + 1), (ushort)(first + 2), (ushort)(first + 1), (ushort)(first + 3), (ushort)(first + 2)]);
    }

    /// <summary>From the band's middle to its left edge; at a bend it halves the angle.</summary>
    Vector3 Side(int index)
    {
        Vector2 before = Direction(Math.Max(0, index - 1)), after = Direction(Math.Min(knots.Count - 2, index));
        Vector2 middle = before + after;
        float length = middle.Length();
        // A band that turns back on itself has no such side.
        middle = length < 0.2f ? after : middle / length;
        float longer = 1 / Math.Max(0.5f, Vector2.Dot(middle, after));
        return new Vector3(-middle.Y, middle.X, 0) * (knots[index].Width / 2 * longer);
    }

    Vector2 Direction(int index)
    {
        Vector3 way = knots[index + 1].At - knots[index].At;
        return Vector2.Normalize(new Vector2(way.X, way.Y));
    }
}
