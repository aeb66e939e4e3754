using System.Globalization;

namespace Utils;

/// <summary>A tile's column and row, or the way from one to another. It may be missing, and is equal to any of the same place.</summary>
public sealed class Point2(int _x, int _y) : IEquatable<Point2>
{
    public int x = _x, y = _y;

    public Point2() : this(0, 0) { }

    /// <summary>Reads "3,4"; what is no number counts as 0, but there have to be two.</summary>
    public static bool TryParse(string strVal, out Point2? retVal)
    {
        string[] parts = strVal.Split(',');
        retVal = parts.Length < 2 ? null : new Point2(ToInt(parts[0]), ToInt(parts[1]));
        if (retVal is null)
            TQLogManager.Log("Point value is wrong.");
        return retVal is not null;

        static int ToInt(string text) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) ? number : 0;
    }

    public static Point2 operator +(Point2 p1, Point2 p2) => new(p1.x + p2.x, p1.y + p2.y);

    public static Point2 operator -(Point2 p1, Point2 p2) => new(p1.x - p2.x, p1.y - p2.y);

    public static Point2 operator *(Point2 p1, Point2 p2) => new(p1.x * p2.x, p1.y * p2.y);

    public static Point2 operator /(Point2 p1, Point2 p2) => new(p1.x / p2.x, p1.y / p2.y);

    public static bool operator ==(Point2? p1, Point2? p2) => p1 is null ? p2 is null : p1.Equals(p2);

    public static bool operator !=(Point2? p1, Point2? p2) => !(p1 == p2);

    public bool Equals(Point2? p) => p is not null && p.x == x && p.y == y;

    public override bool Equals(object? obj) => Equals(obj as Point2);

    public override int GetHashCode() => x ^ y;

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{x}, {y}");
}
