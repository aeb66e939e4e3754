using System.Xml.Linq;

namespace Cairnwake.Engine;

/// <summary>
/// Named sets of attributes, so that fonts, sizes and colours are decided in one place; and the inks that stand on paper for
/// colours that are made for dark ground.
/// </summary>
public sealed class Styles : Asset
{
    readonly Dictionary<string, XElement> styles;
    readonly Dictionary<Colour, Colour> inks;

    public Styles(string xml)
    {
        XElement root = XDocument.Parse(xml).Root!;
        styles = root.Elements("style").ToDictionary(style => style.Attribute("name")!.Value);
        inks = root.Elements("ink").ToDictionary(ink => Colour(ink, "name"), ink => Colour(ink, "on-paper"));

        static Colour Colour(XElement ink, string name) => (Colour)LayoutValue.Read(typeof(Colour), ink.Attribute(name)!.Value)!;
    }

    /// <summary>The colour itself if it can be read on paper.</summary>
    public Colour OnPaper(Colour colour) => inks.GetValueOrDefault(colour, colour);

    internal XElement? Find(string name) => styles.GetValueOrDefault(name);
}
