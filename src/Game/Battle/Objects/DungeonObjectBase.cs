namespace Cairnwake.Game;

/// <summary>A figure in a dungeon, which looks to the left or to the right.</summary>
public abstract class DungeonObjectBase : Component
{
    /// <summary>So near in width counts as straight ahead.</summary>
    const float Ahead = 1;

    public SkeletonObject m_Skel { get; private set; } = null!;

    public eOBJECT_DIR Direction { get; protected set; }

    public eBATTLE_OBJECT_TYPE ObjectType { get; set; }

    /// <summary>Its clips and pushes stand still.</summary>
    public bool IsPause { get; private set; }

    protected override void Created()
    {
        m_Skel = Object.GetOrAdd<SkeletonObject>();
        Init();
    }

    /// <summary>Once, when it is made; it is set up for each battle anew.</summary>
    protected virtual void Init() { }

    public bool Enable { get => Object.Active; set => Object.Active = value; }

    public virtual Vector3 Position { get => Pose.Position; set => Pose.Position = value; }

    public virtual void SetDirection(eOBJECT_DIR dir, bool bForced)
    {
        if (dir != Direction)
            ToggleDirection();
    }

    public virtual void ToggleDirection() => Direction = Direction == eOBJECT_DIR.eDIR_LEFT ? eOBJECT_DIR.eDIR_RIGHT : eOBJECT_DIR.eDIR_LEFT;

    public void LookAt(DungeonObjectBase? other)
    {
        if (other != null)
            LookAt(new Vector2(other.Position.X, other.Position.Y));
    }

    public void LookAt(Vector2 pos)
    {
        float to = pos.X - Position.X;
        if (Math.Abs(to) > Ahead && to > 0 != (Direction == eOBJECT_DIR.eDIR_RIGHT))
            ToggleDirection();
    }

    public void AllPause()
    {
        m_Skel.PauseAnimation();
        IsPause = true;
    }

    public void AllResume()
    {
        m_Skel.ResumeAnimation();
        IsPause = false;
    }
}
