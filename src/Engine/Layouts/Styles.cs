using System.Xml.Linq;

namespace Cairnwake.Engine;

/// <summary>Named sets of attributes, so that fonts, sizes and colours are decided in one place.</summary>
public sealed class Styles(string xml) : Asset
{
    readonly Dictionary<string, XElement> styles = XDocument.Parse(xml).Root!.Elements().ToDictionary(element => element.Attribute("name")!.Value);

    internal XElement? Find(string name) => styles.GetValueOrDefault(name);
}
