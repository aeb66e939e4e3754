using System.Text;
using System.Xml.Linq;

namespace Cairnwake.ContentBuilder;

/// <summary>
/// The data tables, each one XML file for the game. Their rows come from all source files of the bundle, in the order
/// of the files' names, so that a hero's or a monster's rows of all tables stand together. <c>tables.txt</c> lists the tables.
/// </summary>
/// <remarks>
/// A row says only what is its own. <c>LIKE="100001"</c> takes the rest from the row that has this key, parts and all;
/// a row's second part takes what it leaves out from the first, and so on; what then still misses is the column's usual
/// value in <c>tables.txt</c>. The game gets whole rows.
/// </remarks>
public sealed class Tables : Stage
{
    const string List = "tables.txt";

    sealed class Table(string[] path, string[] key)
    {
        readonly Dictionary<string, string> known = [];
        readonly Dictionary<string, XElement> models = [];
        readonly List<XElement> rows = [];

        /// <summary>The columns of a row and of its parts with their usual values; none for a table that doesn't list them.</summary>
        public Dictionary<string, List<XAttribute>> Columns { get; } = [];

        /// <summary>Parts that take nothing from those before them.</summary>
        public HashSet<string> Alone { get; } = [];

        public string RowName => path[^1];

        /// <summary>Its rows lie in this part of a file that holds the table as the game reads it.</summary>
        public bool IsWhole(XElement part) => path[..^1].SequenceEqual(part.AncestorsAndSelf().Reverse().Select(element => element.Name.LocalName));

        /// <summary>Takes a row in, unless another one has its key; then tells where that one stands.</summary>
        public string? Add(XElement row, string place)
        {
            string own = string.Join(", ", key.Select(name => $"{name} {row.Attribute(name)?.Value}"));
            if (key.Length > 0 && !known.TryAdd(own, place))
                return $"{own} stands in {known[own]} already";
            if (key.Length > 0)
                models.TryAdd(row.Attribute(key[0])?.Value ?? "", row);
            rows.Add(row);
            return null;
        }

        /// <summary>Fills every row up, and tells of those that cannot be.</summary>
        public void Complete(Action<XElement, string> wrong)
        {
            foreach (XElement row in rows)
                Complete(row);

            void Complete(XElement row)
            {
                if (row.Attribute("LIKE") is { } like)
                {
                    like.Remove();
                    if (models.GetValueOrDefault(like.Value) is not { } model || model == row)
                        wrong(row, $"there is no other row {like.Value} to be like");
                    else
                    {
                        Complete(model);
                        Take(row, model);
                    }
                }
                FillParts(row);
                FillColumns(row);
            }

            void FillColumns(XElement element)
            {
                if (Columns.Count == 0)
                    return;
                if (!Columns.TryGetValue(element.Name.LocalName, out List<XAttribute>? columns))
                {
                    wrong(element, $"there are no parts called {element.Name}");
                    return;
                }
                foreach (XAttribute attribute in element.Attributes().Where(attribute => columns.All(column => column.Name != attribute.Name)))
                    wrong(element, $"there is no column {attribute.Name}");
                TakeAttributes(element, columns);
                foreach (XElement part in element.Elements())
                    FillColumns(part);
            }
        }

        static void Take(XElement row, XElement model)
        {
            TakeAttributes(row, model.Attributes());
            XElement[] parts = [.. row.Elements()], others = [.. model.Elements()];
            for (int i = 0; i < others.Length; i++)
                if (i < parts.Length)
                    Take(parts[i], others[i]);
                else
                    row.Add(new XElement(others[i]));
        }

        void FillParts(XElement element)
        {
            XElement? before = null;
            foreach (XElement part in element.Elements())
            {
                if (before is not null && before.Name == part.Name && !Alone.Contains(part.Name.LocalName))
                    TakeAttributes(part, before.Attributes());
                FillParts(before = part);
            }
        }

        static void TakeAttributes(XElement element, IEnumerable<XAttribute> others)
        {
            foreach (XAttribute other in others)
                if (element.Attribute(other.Name) is null)
                    element.Add(new XAttribute(other));
        }

        public XElement ToXml()
        {
            XElement whole = new(path[^2], rows);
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
                    if ((tables.GetValueOrDefault(part.Name.LocalName) ?? tables.Values.FirstOrDefault(table => table.IsWhole(part))) is not { } table)
                        Wrong(file, LineOf(part), $"{List} has no table {part.Name}");
                    else
                        foreach (XElement row in part.Elements())
                            if (row.Name != table.RowName)
                                Wrong(file, LineOf(row), $"the rows of {part.Name} are called {table.RowName}, not {row.Name}");
                            else if (table.Add(row, $"{Within(file)}:{LineOf(row)}") is { } mistake)
                                Wrong(file, LineOf(row), $"{part.Name}: {mistake}");
                            else
                                row.AddAnnotation(file);
        foreach ((string name, Table table) in tables)
        {
            table.Complete((element, what) => Wrong(element.AncestorsAndSelf().Select(row => row.Annotation<string>()).First(file => file is not null)!, LineOf(element), $"{name}: {what}"));
            yield return new BuiltAsset("text", name, Encoding.UTF8.GetBytes(table.ToXml().ToString(SaveOptions.DisableFormatting)));
        }
    }

    Dictionary<string, Table> ReadList(string file)
    {
        Dictionary<string, Table> tables = [];
        List<(Table Table, string Other, int Line)> alike = [];
        Table? current = null;
        int number = 0;
        foreach (string line in File.ReadLines(file))
        {
            number++;
            string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words is [] or [['#', ..], ..])
                continue;
            if (line[0] == ' ' && current is not null && words is ["as", var other])
                alike.Add((current, other, number));
            else if (line[0] == ' ' && current is not null)
                ReadColumns(current, words);
            else if (words.Length < 2 || !words[1].Contains('/') || !tables.TryAdd(words[0], current = new Table(words[1].Split('/'), words[2..])))
                Wrong(file, number, "a line has a new table's name, the path of its rows, and the attributes of their key");
        }
        foreach ((Table table, string other, int line) in alike)
            if (!tables.TryGetValue(other, out Table? model))
                Wrong(file, line, $"there is no table {other}");
            else
                foreach (List<XAttribute> columns in model.Columns.Values.Take(1))
                    table.Columns.Add(table.RowName, columns);
        return tables;
    }

    /// <summary>
    /// "ID NAME= SIZE=1;1" or, for a row's parts, "StatInfo: LVL HP"; the usual value is 0 where none is said. "as Hero"
    /// takes the columns of that table's rows, and "StatInfo: alone LVL HP" tells that each part stands for itself.
    /// </summary>
    static void ReadColumns(Table table, string[] words)
    {
        string of = words[0].EndsWith(':') ? words[0][..^1] : table.RowName;
        if (!table.Columns.TryGetValue(of, out List<XAttribute>? columns))
            table.Columns.Add(of, columns = []);
        if (words is [_, "alone", ..])
            table.Alone.Add(of);
        foreach (string word in words.SkipWhile(word => word.EndsWith(':') || word == "alone"))
            columns.Add(word.Split('=', 2) is [var name, var usual] ? new XAttribute(name, usual) : new XAttribute(word, 0));
    }
}
