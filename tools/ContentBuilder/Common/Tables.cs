using System.Text;
using System.Xml.Linq;

namespace Cairnwake.ContentBuilder;

/// <summary>
/// The data tables, each one XML file for the game. Their rows come from all source files of the bundle, in the order
/// of the files' names, so that a hero's or a monster's rows of all tables stand together. <c>tables.txt</c> lists the tables.
/// </summary>
public sealed class Tables : Stage
{
    const string List = "tables.txt";

    sealed class Table(string[] path, string[] key)
    {
        readonly Dictionary<string, string> known = [];

        public string RowName => path[^1];
        public List<XElement> Rows { get; } = [];

        /// <summary>Takes a row in, unless another one has its key; then tells where that one stands.</summary>
        public string? Add(XElement row, string place)
        {
            string own = string.Join(", ", key.Select(name => $"{name} {row.Attribute(name)?.Value}"));
            if (key.Length > 0 && !known.TryAdd(own, place))
                return $"{own} stands in {known[own]} already";
            Rows.Add(row);
            return null;
        }

        public XElement ToXml()
        {
            XElement whole = new(path[^2], Rows);
            foreach (string above in path.Reverse().Skip(2))
                whole = new XElement(above, whole);
            return whole;
        }
    }

    public override string Folder => "tables";

    public override IEnumerable<BuiltAsset> Build(string bundle, IReadOnlyList<string> files, IReadOnlyList<string> shared)
    {
        Dictionary<string, Table> tables = ReadList(files.FirstOrDefault(file => Within(file) == List) ?? throw new Mistake(Home, 0, $"there is no {List}"));
        foreach (string file in files)
            if (Path.GetExtension(file) == ".xml")
                foreach (XElement part in ReadXml(file)?.Elements() ?? [])
                    if (!tables.TryGetValue(part.Name.LocalName, out Table? table))
                        Wrong(file, LineOf(part), $"{List} has no table {part.Name}");
                    else
                        foreach (XElement row in part.Elements())
                            if (row.Name != table.RowName)
                                Wrong(file, LineOf(row), $"the rows of {part.Name} are called {table.RowName}, not {row.Name}");
                            else if (table.Add(row, $"{Within(file)}:{LineOf(row)}") is { } mistake)
                                Wrong(file, LineOf(row), $"{part.Name}: {mistake}");
        foreach ((string name, Table table) in tables)
            yield return new BuiltAsset("text", name, Encoding.UTF8.GetBytes(table.ToXml().ToString(SaveOptions.DisableFormatting)));
    }

    Dictionary<string, Table> ReadList(string file)
    {
        Dictionary<string, Table> tables = [];
        int number = 0;
        foreach (string line in File.ReadLines(file))
        {
            number++;
            string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words is [] or [['#', ..], ..])
                continue;
            if (words.Length < 2 || !words[1].Contains('/') || !tables.TryAdd(words[0], new Table(words[1].Split('/'), words[2..])))
                Wrong(file, number, "a line has a new table's name, the path of its rows, and the attributes of their key");
        }
        return tables;
    }
}
