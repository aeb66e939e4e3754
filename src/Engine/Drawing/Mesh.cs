using SkiaSharp;

namespace Cairnwake.Engine;

/// <summary>
/// Corners and the triangles between them, in an object's own space. The arrays may be written to at any time. Texture
/// coordinates go from 0, 0 at the texture's lower left corner to 1, 1.
/// </summary>
public sealed class Shape(Vector3[] corners, Vector2[] texels, ushort[] triangles)
{
    public Vector3[] Corners { get; } = corners;
    public Vector2[] Texels { get; } = texels;
    public ushort[] Triangles { get; } = triangles;

    /// <summary>Four corners: lower left, upper left, lower right and upper right, or left, top, bottom and right of a diamond.</summary>
    public static Shape Quad(Vector3 first, Vector3 second, Vector3 third, Vector3 last) => new(
        [first, second, third, last], [new Vector2(0, 0), new Vector2(0, 1), new Vector2(1, 0), new Vector2(1, 1)], [0, 1, 2, 1, 3, 2]);

    public static Shape Rectangle(Area area) => Quad(
        new Vector3(area.X, area.Y, 0), new Vector3(area.X, area.Top, 0), new Vector3(area.Right, area.Y, 0), new Vector3(area.Right, area.Top, 0));
}

/// <summary>A shape drawn in the world, from both sides. Without a material it isn't drawn, but rays may still hit its shape.</summary>
public sealed class Mesh : Placed, IMask
{
    Material? material;
    Vector2[] texels = [];

    public Shape? Shape { get; set; }

    /// <summary>Brings its colour and its render queue.</summary>
    public Material? Material
    {
        get => material;
        set
        {
            material = value;
            if (value is null)
                return;
            Tint = value.Colour;
            Queue = value.Queue;
        }
    }

    protected override bool IsVisible => Shape is not null && material is not null && base.IsVisible;

    protected override void Paint(Painter painter)
    {
        if (material!.IsMask)
            return;
        Sheet texture = material.Texture ?? painter.White;
        Area part = material.TexturePart;
        Vector2[] own = Shape!.Texels;
        if (texels.Length < own.Length)
            texels = new Vector2[own.Length];
        for (int i = 0; i < own.Length; i++)
            texels[i] = new Vector2(part.X + own[i].X * part.Width, part.Y + (1 - own[i].Y) * part.Height);
        Look look = material.Mask == MaskUse.None ? Look : Look with { Mask = material.Mask };
        painter.Triangles(texture, Pose.ToWorld, Shape.Corners, texels, Shape.Triangles, material.Has("_Color") ? Tint : Colour.White, look);
    }

    void IMask.AddTo(SKPathBuilder mask, in Matrix4x4 view)
    {
        if (material is not { IsMask: true } || Shape is not { } shape)
            return;
        Matrix4x4 to = Pose.ToWorld * view;
        for (int i = 0; i + 2 < shape.Triangles.Length; i += 3)
            mask.AddPolygon(to, shape.Corners[shape.Triangles[i]], shape.Corners[shape.Triangles[i + 1]], shape.Corners[shape.Triangles[i + 2]]);
    }
}
