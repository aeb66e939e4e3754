using System.Xml.Linq;

namespace Cairnwake.ContentBuilder;

/// <summary>Layouts go in as they are, once their XML reads. Folders below the bundle's only keep order.</summary>
public sealed class Layouts : Stage
{
    public override string Folder => "layouts";

    public override IEnumerable<BuiltAsset> Build(string bundle, IReadOnlyList<string> files, IReadOnlyList<string> shared)
    {
        foreach (string file in files)
            if (Path.GetExtension(file) != ".xml")
                Wrong(file, 0, "a layout is an .xml file");
            else if (ReadXml(file) is not null)
                yield return new BuiltAsset("layout", Path.GetFileNameWithoutExtension(file), File.ReadAllBytes(file));
    }
}

/// <summary>All styles of a bundle, from any number of files, become its one list of styles.</summary>
public sealed class StyleLists : Stage
{
    public override string Folder => "styles";

    public override IEnumerable<BuiltAsset> Build(string bundle, IReadOnlyList<string> files, IReadOnlyList<string> shared)
    {
        XElement all = new("Styles");
        HashSet<string> names = [];
        foreach (string file in files)
            foreach (XElement style in ReadXml(file)?.Elements() ?? [])
                if (style.Attribute("name")?.Value is not { Length: > 0 } name)
                    Wrong(file, LineOf(style), "a style needs a name");
                else if (!names.Add(name))
                    Wrong(file, LineOf(style), $"there is a style {name} already");
                else
                    all.Add(style);
        yield return new BuiltAsset("styles", "styles", System.Text.Encoding.UTF8.GetBytes(all.ToString()));
    }
}
