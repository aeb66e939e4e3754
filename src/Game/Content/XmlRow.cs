using System.Globalization;
using System.Xml;

namespace Cairnwake.Game;

/// <summary>
/// Reads the attributes of a table's row. They are read leniently, the same way in every country: what is missing or no
/// number counts as 0, so that one bad value never costs a row.
/// </summary>
public static class XmlRow
{
    public static string Text(this XmlNode row, string name) => XmlUtil.GetValue(row, name);

    public static int Int(this XmlNode row, string name) => ToInt(row.Text(name));

    /// <summary>True for 1 alone.</summary>
    public static bool Flag(this XmlNode row, string name) => row.Int(name) == 1;

    /// <summary>Digits with at most one point; a sign or an exponent makes it 0.</summary>
    public static float Decimal(this XmlNode row, string name) => ToDecimal(row.Text(name));

    /// <summary>What stands between the semicolons; an empty text is one empty piece.</summary>
    public static string[] Pieces(this XmlNode row, string name) => row.Text(name).Split(';');

    /// <summary>The numbers between the semicolons; none for an empty text.</summary>
    public static int[] Ints(this XmlNode row, string name) => row.Text(name) is { Length: > 0 } text ? [.. text.Split(';').Select(ToInt)] : [];

    /// <summary>Numbered attributes: "MAT_#" stands for MAT_1, MAT_2 and so on.</summary>
    public static int[] Series(this XmlNode row, string name, int count) =>
        [.. Enumerable.Range(1, count).Select(number => row.Int(name.Replace("#", number.ToString(CultureInfo.InvariantCulture))))];

    public static int ToInt(string text) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) ? number : 0;

    public static float ToDecimal(string text) =>
        float.TryParse(text, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out float number) && float.IsFinite(number) ? number : 0;
}
