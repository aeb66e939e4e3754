using System.Xml;

namespace Cairnwake.Game;

/// <summary>A row of a data table. It tells whether it is one that counts.</summary>
public interface ITableRow
{
    bool Parse(XmlNode node);
}

/// <summary>Fills a manager's collection with the rows of a table, in the table's order; what was in it before goes.</summary>
public static class XmlTable
{
    /// <summary>
    /// Of several rows with one key the first stays. The log tells of the others with the words of
    /// <paramref name="repeated"/>, and with their key after a dash, and of rows that don't count with those of
    /// <paramref name="wrong"/>.
    /// </summary>
    public static bool Fill<TKey, TRow>(
        this IDictionary<TKey, TRow> rows, string fileName, string path, Func<TRow, TKey> key, string repeated = "", string wrong = "")
        where TKey : notnull
        where TRow : ITableRow, new()
    {
        rows.Clear();
        return XmlUtil.ReadRows(fileName, path, node => rows.Add(node, key, repeated, wrong));
    }

    /// <summary>The parts of a row that have this name.</summary>
    public static void Fill<TKey, TRow>(this IDictionary<TKey, TRow> rows, XmlNode parent, string part, Func<TRow, TKey> key)
        where TKey : notnull
        where TRow : ITableRow, new()
    {
        rows.Clear();
        foreach (XmlNode node in parent.SelectNodes(part)!)
            rows.Add(node, key, "", "");
    }

    public static bool Fill<TRow>(this ICollection<TRow> rows, string fileName, string path) where TRow : ITableRow, new()
    {
        rows.Clear();
        return XmlUtil.ReadRows(fileName, path, node =>
        {
            TRow row = new();
            if (row.Parse(node))
                rows.Add(row);
        });
    }

    static void Add<TKey, TRow>(this IDictionary<TKey, TRow> rows, XmlNode node, Func<TRow, TKey> key, string repeated, string wrong)
        where TKey : notnull
        where TRow : ITableRow, new()
    {
        TRow row = new();
        if (!row.Parse(node))
            Tell(wrong);
        else if (!rows.TryAdd(key(row), row))
            Tell(repeated.EndsWith(" - ", StringComparison.Ordinal) ? repeated + key(row) : repeated);
    }

    static void Tell(string words)
    {
        if (words.Length > 0)
            TQLogManager.Log(words);
    }
}
