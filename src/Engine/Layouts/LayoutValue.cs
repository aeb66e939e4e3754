/*
 * Turns the text of an attribute into a value of the type the caller asks for. Read picks a parser
 * by comparing types one after another, and calls itself for the elements of an array. Compound
 * values go through Vector or Numbers, which split at commas and check the count. Numbers are read
 * in the invariant culture, so a point marks the fraction on every machine.
 */
using System.Globalization;

namespace Cairnwake.Engine;

/// <summary>Reads the values of a layout's attributes.</summary>
static class LayoutValue
{
    /// <summary>
    /// Fractions of width and height, counted from the bottom left: y is 1 at the top.
    /// </summary>
    static readonly Dictionary<string, Vector2> Pivots = new(StringComparer.OrdinalIgnoreCase)
    {
        ["centre"] = new(0.5f, 0.5f), ["left"] = new(0, 0.5f), ["right"] = new(1, 0.5f), ["top"] = new(0.5f, 1), ["bottom"] = new(0.5f, 0),
        ["topleft"] = new(0, 1), ["topright"] = new(1, 1), ["bottomleft"] = new(0, 0), ["bottomright"] = new(1, 0),
    };

    /// <summary>
    /// Unfit text throws, but not one kind of exception: a wrong count gives FormatException, an
    /// unknown enum name ArgumentException, a too large int OverflowException.
    /// </summary>
    public static object? Read(Type type, string text)
    {
        // A boxed float? is a boxed float, so the result fits both.
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string))
            return text.Replace("\\n", "\n");
        if (type == typeof(int))
            return int.Parse(text, CultureInfo.InvariantCulture);
        if (type == typeof(uint))
            return uint.Parse(text, CultureInfo.InvariantCulture);
        if (type == typeof(float))
            return Number(text);
        if (type == typeof(bool))
            return bool.Parse(text);
        if (type.IsEnum)
            return Enum.Parse(type, text, ignoreCase: true);
        if (type == typeof(Colour))
            return Colour.TryHex(text, out Colour colour) ? colour : throw new FormatException();
        if (type == typeof(Font))
            return World.Current.Fonts.Find(text) ?? throw new FormatException();
        // Names go first; other text must be two numbers, so "top" gives (0.5, 1) and "0.25,1"
        // gives (0.25, 1).
        if (type == typeof(Vector2))
            return Pivots.TryGetValue(text, out Vector2 pivot) ? pivot : Numbers(text, 2) is var two ? new Vector2(two[0], two[1]) : default;
        if (type == typeof(Vector3))
            return Vector(text, 0);
        if (type == typeof(Area))
            return Numbers(text, 4) is var four ? new Area(four[0], four[1], four[2], four[3]) : default;
        if (type == typeof(Border))
            return Numbers(text, 4) is var sides ? new Border(sides[0], sides[1], sides[2], sides[3]) : default;
        if (type.IsArray)
        {
            // Semicolons part elements because commas part numbers within one. Empty pieces are
            // dropped: "1,2; 3,4;" makes two vectors, and "" an empty array.
            string[] words = text.Split(';', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            Array all = Array.CreateInstance(type.GetElementType()!, words.Length);
            for (int i = 0; i < words.Length; i++)
                all.SetValue(Read(type.GetElementType()!, words[i]), i);
            return all;
        }
        throw new FormatException();
    }

    public static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>Two or three numbers; the third is the given one when it is left out.</summary>
    public static Vector3 Vector(string text, float z)
    {
        float[] numbers = [.. text.Split(',').Select(Number)];
        // With z = 5, "1,2" gives (1, 2, 5) and "1,2,3" keeps its own 3.
        return numbers.Length is 2 or 3 ? new Vector3(numbers[0], numbers[1], numbers.Length == 3 ? numbers[2] : z) : throw new FormatException();
    }

    static float[] Numbers(string text, int count)
    {
        float[] numbers = [.. text.Split(',').Select(Number)];
        return numbers.Length == count ? numbers : throw new FormatException();
    }
}
