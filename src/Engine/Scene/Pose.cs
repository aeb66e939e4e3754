/*
 * Keeps an object's position, turn and scale relative to its parent and works out its world matrix
 * from them only when that is read. A write that alters a value reaches Change, which marks the
 * cached matrix stale here and below; ToWorld then rebuilds it by way of the parents. The turn is
 * held twice, as a quaternion to calculate with and as degrees to read back, so code that sets one
 * must set the other.
 */
namespace Cairnwake.Engine;

/// <summary>
/// Where an object stands, how it is turned and scaled, seen from its parent and in the world.
/// Units are layout units: x right, y up, and a smaller z is nearer to the viewer.
/// </summary>
public sealed class Pose
{
    readonly SceneObject owner;
    Vector3 position;
    Quaternion turn = Quaternion.Identity;
    Vector3 angles;
    Vector3 scale = Vector3.One;
    Matrix4x4 toWorld;
    /// <summary>
    /// While this is true it must be true for everything below too, since Change stops at a stale
    /// pose. ToWorld keeps to that by bringing the parent up to date before it clears the child's
    /// flag.
    /// </summary>
    bool stale = true;

    internal Pose(SceneObject owner) => this.owner = owner;

    public SceneObject Object => owner;

    /// <summary>What brings the object to its place when that is asked for.</summary>
    internal Action? Arrive { get; set; }

    /// <summary>Counts up whenever the place in the world may have changed.</summary>
    public int Version { get; private set; }

    public Vector3 Position
    {
        get
        {
            // Runs on each read, and nothing here clears it: a handler that reads this property
            // itself would call itself again unless it resets Arrive first. Assigning Position
            // does not call it.
            Arrive?.Invoke();
            return position;
        }
        set
        {
            if (position == value)
                return;
            position = value;
            Change();
        }
    }

    public float X { get => Position.X; set => Position = Position with { X = value }; }
    public float Y { get => Position.Y; set => Position = Position with { Y = value }; }
    public float Z { get => Position.Z; set => Position = Position with { Z = value }; }

    public Vector3 Scale
    {
        get => scale;
        set
        {
            if (scale == value)
                return;
            scale = value;
            Change();
        }
    }

    /// <summary>Degrees about the three axes, applied about z, then x, then y; read back as they were set.</summary>
    public Vector3 Angles
    {
        get
        {
            Arrive?.Invoke();
            return angles;
        }
        set
        {
            if (angles == value)
                return;
            angles = value;
            turn = FromAngles(value);
            Change();
        }
    }

    public Quaternion Turn
    {
        get
        {
            Arrive?.Invoke();
            return turn;
        }
        set
        {
            turn = value;
            // Derived degrees may differ from those once given to Angles: a turn of -90 about z
            // reads back as 270.
            angles = ToAngles(value);
            Change();
        }
    }

    public Vector3 WorldPosition
    {
        get => ToWorld.Translation;
        set => Position = owner.Parent == null ? value : owner.Parent.Pose.FromWorld(value);
    }

    public Quaternion WorldTurn
    {
        get => owner.Parent == null ? Turn : owner.Parent.Pose.WorldTurn * Turn;
        // The conjugate undoes the parent's turn only while that quaternion has unit length.
        set => Turn = owner.Parent == null ? value : Quaternion.Conjugate(owner.Parent.Pose.WorldTurn) * value;
    }

    public Vector3 WorldAngles
    {
        get => owner.Parent == null ? Angles : ToAngles(WorldTurn);
        set
        {
            if (owner.Parent == null)
                Angles = value;
            else
                WorldTurn = FromAngles(value);
        }
    }

    /// <summary>From the object's own space to the world.</summary>
    public ref readonly Matrix4x4 ToWorld
    {
        get
        {
            // Comes before the test, because arriving may move the object and make the matrix
            // stale.
            Arrive?.Invoke();
            if (stale)
            {
                toWorld = Local();
                if (owner.Parent != null)
                    toWorld *= owner.Parent.Pose.ToWorld;
                stale = false;
            }
            return ref toWorld;
        }
    }

    public Vector3 PointToWorld(Vector3 own) => Vector3.Transform(own, ToWorld);

    /// <summary>A point of the world in the object's own space; an axis scaled to nothing counts as unscaled.</summary>
    public Vector3 FromWorld(Vector3 point)
    {
        if (!Matrix4x4.Invert(ToWorld, out Matrix4x4 inverse))
        {
            // A zero scale leaves no inverse, so each vanished axis is replaced by a unit axis in
            // the object's world turn. Unturned at the origin with scale (2, 3, 0), the world
            // point (4, 6, 5) becomes (2, 2, 5).
            Matrix4x4 whole = ToWorld;
            Vector3 x = new(whole.M11, whole.M12, whole.M13), y = new(whole.M21, whole.M22, whole.M23), z = new(whole.M31, whole.M32, whole.M33);
            Quaternion about = WorldTurn;
            if (x.LengthSquared() < 1e-12f)
                x = Vector3.Transform(Vector3.UnitX, about);
            if (y.LengthSquared() < 1e-12f)
                y = Vector3.Transform(Vector3.UnitY, about);
            if (z.LengthSquared() < 1e-12f)
                z = Vector3.Transform(Vector3.UnitZ, about);
            whole = new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, whole.M41, whole.M42, whole.M43, 1);
            Matrix4x4.Invert(whole, out inverse);
        }
        return Vector3.Transform(point, inverse);
    }

    public void CopyFrom(Pose other)
    {
        position = other.position;
        turn = other.turn;
        angles = other.angles;
        scale = other.scale;
        Change();
    }

    Matrix4x4 Local()
    {
        Matrix4x4 local = turn.IsIdentity ? Matrix4x4.Identity : Matrix4x4.CreateFromQuaternion(turn);
        // Scaling the rows applies the scale before the turn, along the object's own axes.
        local.M11 *= scale.X;
        local.M12 *= scale.X;
        local.M13 *= scale.X;
        local.M21 *= scale.Y;
        local.M22 *= scale.Y;
        local.M23 *= scale.Y;
        local.M31 *= scale.Z;
        local.M32 *= scale.Z;
        local.M33 *= scale.Z;
        local.Translation = position;
        return local;
    }

    internal void ParentChanged() => Change();

    void Change()
    {
        // Counted even when already stale, but the children are then skipped: two moves with no
        // read between them raise a child's Version once at most.
        Version++;
        if (stale)
            return; // whatever stands below is stale already
        stale = true;
        foreach (SceneObject child in owner.Children)
            child.Pose.Change();
    }

    public static Quaternion FromAngles(Vector3 degrees)
    {
        const float half = MathF.PI / 180;
        // Despite its name, half is the radians in one degree.
        return Quaternion.CreateFromYawPitchRoll(degrees.Y * half, degrees.X * half, degrees.Z * half);
    }

    static Vector3 ToAngles(Quaternion q)
    {
        const float degrees = 180 / MathF.PI;
        float up = 2 * (q.W * q.X - q.Y * q.Z);
        // With x near 90 or -90, y and z turn about the same axis, so z is set to 0 and y takes up
        // both: (90, 30, 10) comes back as (90, 20, 0).
        if (MathF.Abs(up) > 0.99999f)
            return Positive(new Vector3(MathF.CopySign(90, up), MathF.Atan2(-2 * (q.X * q.Z - q.W * q.Y), 1 - 2 * (q.Y * q.Y + q.Z * q.Z)) * degrees, 0));
        return Positive(new Vector3(
            MathF.Asin(up) * degrees,
            MathF.Atan2(2 * (q.X * q.Z + q.W * q.Y), 1 - 2 * (q.X * q.X + q.Y * q.Y)) * degrees,
            MathF.Atan2(2 * (q.X * q.Y + q.W * q.Z), 1 - 2 * (q.X * q.X + q.Z * q.Z)) * degrees));
    }

    static Vector3 Positive(Vector3 degrees) => new(Around(degrees.X), Around(degrees.Y), Around(degrees.Z));

    /// <summary>
    /// The small margin keeps rounding noise just below 0 from jumping to nearly 360.
    /// </summary>
    static float Around(float degrees) => degrees < -0.0001f ? degrees + 360 : degrees;
}
