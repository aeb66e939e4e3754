namespace Cairnwake.Game;

/// <summary>A flat quad in the world, with a colour of its own on a shared material.</summary>
public sealed class SimpleMesh : Component
{
    Mesh? m_MeshRenderer;
    Colour m_MyColor = Colour.White;

    /// <summary>From the corners at the lower left, upper left, lower right and upper right, or any that make two triangles so.</summary>
    public void CreateMesh(Material mat, Vector3[] verices, bool bRenderer, bool bColider)
    {
        Mesh mesh = Object.GetOrAdd<Mesh>();
        mesh.Shape = Shape.Quad(verices[0], verices[1], verices[2], verices[3]);
        if (!bRenderer)
            return;
        m_MeshRenderer = mesh;
        mesh.Material = mat;
        m_MyColor = mat.Colour;
    }

    public void SetColor(Colour color)
    {
        if (m_MeshRenderer != null)
            m_MeshRenderer.Tint = m_MyColor = color;
    }

    public Colour GetColor() => m_MyColor;
}
