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

    /// <summary>The text whose key the attribute holds, in the language of the moment.</summary>
    public static string Display(this XmlNode row, string name) => TextManager.Instance.GetClientText(row.Text(name));

    public static int Int(this XmlNode row, string name) => ToInt(row.Text(name));

    /// <summary>For the few numbers without which a row means nothing.</summary>
    public static bool TryInt(this XmlNode row, string name, out int number) => IsInt(row.Text(name), out number);

    /// <summary>
    /// A kind by its word, as HP_LESS_THAN_90 for eHP_LESS_THAN_90, or by its number. One that there is not counts as the
    /// number 0, and is noted in the log.
    /// </summary>
    public static T Kind<T>(this XmlNode row, string name) where T : struct, Enum => ToKind<T>(row, name, row.Text(name));

    /// <summary>The kinds between the semicolons; an empty text is one of number 0.</summary>
    public static T[] Kinds<T>(this XmlNode row, string name) where T : struct, Enum =>
        [.. row.Pieces(name).Select(piece => ToKind<T>(row, name, piece))];

    static T ToKind<T>(XmlNode row, string name, string text) where T : struct, Enum
    {
        if (!IsInt(text, out int number) && Enum.TryParse("e" + text, out T kind))
            return kind;
        kind = (T)Enum.ToObject(typeof(T), number);
        if (number == 0 ? text is not ("0" or "") : !Enum.IsDefined(kind))
            TQLogManager.Log($"{typeof(T).Name} has no {text}, which stands in {name} of {row.CloneNode(false).OuterXml}");
        return kind;
    }

    /// <summary>True for 1 alone.</summary>
    public static bool Flag(this XmlNode row, string name) => row.Int(name) == 1;

    /// <summary>True for the word "true" alone, in any letter case.</summary>
    public static bool Bool(this XmlNode row, string name) => bool.TryParse(row.Text(name), out bool yes) && yes;

    /// <summary>Digits with at most one point; a sign or an exponent makes it 0.</summary>
    public static float Decimal(this XmlNode row, string name) => ToDecimal(row.Text(name));

    public static bool TryDecimal(this XmlNode row, string name, out float number) => IsDecimal(row.Text(name), out number);

    /// <summary>What stands between the semicolons; an empty text is one empty piece.</summary>
    public static string[] Pieces(this XmlNode row, string name) => row.Text(name).Split(';');

    /// <summary>The numbers between the semicolons; none for an empty text.</summary>
    public static int[] Ints(this XmlNode row, string name) => Ints(row.Text(name));

    /// <summary>Numbers between semicolons.</summary>
    public static int[] Ints(string text) => text.Length > 0 ? [.. text.Split(';').Select(ToInt)] : [];

    /// <summary>Numbered attributes: "MAT_#" stands for MAT_1, MAT_2 and so on.</summary>
    public static int[] Series(this XmlNode row, string name, int count) =>
        [.. Enumerable.Range(1, count).Select(number => row.Int(name.Replace("#", number.ToString(CultureInfo.InvariantCulture))))];

    public static int ToInt(string text) => IsInt(text, out int number) ? number : 0;

    public static bool IsInt(string text, out int number) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out number);

    public static float ToDecimal(string text) => IsDecimal(text, out float number) ? number : 0;

    public static bool IsDecimal(string text, out float number) =>
        float.TryParse(text, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out number) && float.IsFinite(number);
}
