namespace Cairnwake.Game;

/// <summary>A cell of a grid, a diamond that a touch can hit.</summary>
public abstract class Tile : Component
{
    public enum ePivot { eNONE, eLEFT, eTOP, eRIGHT, eBUTTOM }

    public const float TILE_WIDTH = 250, TILE_HEIGHT = 150, TILE_RENDERER_WIDTH = 250, TILE_RENDERER_HEIGHT = 150;

    /// <summary>Its place in the list of all tiles.</summary>
    public int m_TotalIndex { get; protected set; }

    /// <summary>Its column and row.</summary>
    public Point2 m_Index { get; set; } = new(0, 0);

    /// <summary>Kept free: nobody stands here, and yet it doesn't count as empty.</summary>
    public bool Reserved { get; set; }

    public TileAttribute? m_Colider { get; private set; }

    public virtual float GetZValue() => 300;

    public virtual bool IsEmptyTile() => false;

    public virtual bool IsPassable() => false;

    public virtual void SetPosition(Vector2 pos)
    {
        Pose.WorldPosition = new Vector3(pos, GetZValue() - 0.1f);
        if (m_Colider != null)
            m_Colider.Position = Pose.WorldPosition;
    }

    public Vector2 GetPos() => new(Pose.WorldPosition.X, Pose.WorldPosition.Y);

    /// <summary>A corner of its diamond.</summary>
    public Vector2 GetPos(ePivot pivot)
    {
        Vector2 half = m_Colider == null ? default : m_Colider.Size / 2;
        return GetPos() + pivot switch
        {
            ePivot.eLEFT => new Vector2(-half.X, 0),
            ePivot.eTOP => new Vector2(0, half.Y),
            ePivot.eRIGHT => new Vector2(half.X, 0),
            ePivot.eBUTTOM => new Vector2(0, -half.Y),
            _ => default,
        };
    }

    public Vector2 GetMidPos() => GetPos();

    public Vector3 GetEffectPos() => Pose.WorldPosition;

    public bool IsContain(Ray ray) => m_Colider != null && m_Colider.Get<Target>()!.Meets(ray) is not null;

    protected void CreateColider(Vector2 size)
    {
        m_Colider = new SceneObject("Colider", Object).Add<TileAttribute>();
        m_Colider.Owner = this;
        m_Colider.Create([.. BattleTile.TILE_VERTICES.Select(corner => corner * new Vector3(size, 0))], size);
    }
}

/// <summary>What a touch hits of a tile.</summary>
public sealed class TileAttribute : SimpleMesh
{
    public Tile Owner { get; set; } = null!;

    public Vector2 Size { get; private set; }

    public Vector3 Position { get => Pose.WorldPosition; set => Pose.WorldPosition = value; }

    public void Create(Vector3[] corners, Vector2 size)
    {
        Size = size;
        CreateMeshFilter(Shape.Quad(corners[0], corners[1], corners[2], corners[3]));
        CreateMeshCollider();
    }
}
