namespace Cairnwake.Game;

/// <summary>A flat shape in the world, most often a quad, with a colour of its own on a material that it shares with others.</summary>
public class SimpleMesh : Component
{
    readonly LookBlock m_MPB = new();
    Mesh? m_MeshRenderer;
    bool m_bHasColorProp;
    Colour m_MyColor = Colour.White;

    /// <summary>From the corners at the lower left, upper left, lower right and upper right; left, top, bottom and right for a diamond.</summary>
    public void CreateMesh(Material mat, Vector3[] verices, bool bRenderer, bool bColider) =>
        CreateMesh(mat, Shape.Quad(verices[0], verices[1], verices[2], verices[3]), bRenderer, bColider);

    /// <summary>A rectangle by its lower left corner, width and height.</summary>
    public void CreateMesh(Material mat, float x1, float y1, float x2, float y2) => CreateMesh(mat, new Area(x1, y1, x2, y2));

    public void CreateMesh(Material mat, Area rt) => CreateMesh(mat, Shape.Rectangle(rt), bRenderer: true, bColider: false);

    public void CreateMesh(Material mat, Vector3[] verices, Vector2[] uvs, ushort[] indices, bool bRenderer, bool bColider) =>
        CreateMesh(mat, new Shape(verices, uvs, indices), bRenderer, bColider);

    void CreateMesh(Material mat, Shape shape, bool bRenderer, bool bColider)
    {
        CreateMeshFilter(shape);
        if (bRenderer)
            CreateMeshRenderer(mat);
        if (bColider)
            CreateMeshCollider();
    }

    public Mesh CreateMeshFilter(Shape mesh)
    {
        Mesh drawn = Object.GetOrAdd<Mesh>();
        drawn.Shape = mesh;
        return drawn;
    }

    /// <summary>Only from now on it is seen.</summary>
    public Mesh CreateMeshRenderer(Material mat)
    {
        m_MeshRenderer = Object.GetOrAdd<Mesh>();
        m_MeshRenderer.Material = mat;
        m_bHasColorProp = mat.Has("_Color");
        if (m_bHasColorProp)
            m_MyColor = mat.Colour;
        return m_MeshRenderer;
    }

    /// <summary>Lets rays hit the shape that it has now, also when it gets another one later.</summary>
    public Target CreateMeshCollider()
    {
        Target? there = Get<Target>();
        if (there != null)
            return there;
        Target target = Object.Add<Target>();
        target.Shape = Get<Mesh>().Alive()?.Shape;
        return target;
    }

    public void SetColor(float r, float g, float b, float a) => SetColor(new Colour(r, g, b, a));

    public void SetColor(Colour color)
    {
        if (m_MeshRenderer == null)
            return;
        m_MPB.Set(ShaderID.Color, color);
        m_MeshRenderer.Wear(m_MPB);
        m_MyColor = color;
    }

    public void SetAddtiveColor(float r, float g, float b, float a) => SetAddtiveColor(new Colour(r, g, b, a));

    public void SetAddtiveColor(Colour color)
    {
        if (m_MeshRenderer == null)
            return;
        m_MPB.Set(ShaderID.AdditiveColor, color);
        m_MeshRenderer.Wear(m_MPB);
    }

    /// <summary>White for a material that takes no colour.</summary>
    public Colour GetColor() => m_bHasColorProp ? m_MyColor : Colour.White;

    /// <summary>Makes the shape that is there another rectangle.</summary>
    public void SetRect(float x1, float y1, float x2, float y2) => SetRect(new Area(x1, y1, x2, y2));

    public void SetRect(Area rt)
    {
        if (Get<Mesh>().Alive()?.Shape is { Corners.Length: 4 } shape)
            Shape.Rectangle(rt).Corners.CopyTo(shape.Corners, 0);
    }

    /// <summary>The lower left corner stays.</summary>
    public void SetSize(float w, float h)
    {
        if (Get<Mesh>().Alive()?.Shape is { Corners: { Length: 4 } corners })
            SetRect(corners[0].X, corners[0].Y, w, h);
    }
}
