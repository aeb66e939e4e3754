namespace Cairnwake.Engine;

/// <summary>A rectangle from its lower left corner, or in a picture from its upper left one.</summary>
public readonly record struct Area(float X, float Y, float Width, float Height)
{
    public float Right => X + Width;
    public float Top => Y + Height;
    public Vector2 Centre => new(X + Width / 2, Y + Height / 2);

    public static Area Around(Vector2 centre, float width, float height) => new(centre.X - width / 2, centre.Y - height / 2, width, height);

    /// <summary>From one corner to the other, whichever they are.</summary>
    public static Area Between(Vector3 one, Vector3 other) =>
        new(Math.Min(one.X, other.X), Math.Min(one.Y, other.Y), Math.Abs(one.X - other.X), Math.Abs(one.Y - other.Y));

    /// <summary>What lies in both. It has no size when they don't meet.</summary>
    public Area And(Area other)
    {
        float left = Math.Max(X, other.X), bottom = Math.Max(Y, other.Y);
        return new Area(left, bottom, Math.Max(0, Math.Min(Right, other.Right) - left), Math.Max(0, Math.Min(Top, other.Top) - bottom));
    }

    public bool Holds(Vector2 point) => point.X >= X && point.X <= Right && point.Y >= Y && point.Y <= Top;
}
