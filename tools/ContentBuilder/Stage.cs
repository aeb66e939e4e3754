using System.Xml;
using System.Xml.Linq;

namespace Cairnwake.ContentBuilder;

/// <summary>An asset as it goes into a bundle: its kind names the reader that the engine has for it.</summary>
public sealed record BuiltAsset(string Kind, string Name, byte[] Bytes);

/// <summary>Something wrong in a source. A stage throws it where it cannot go on, or notes it and goes on.</summary>
public sealed class Mistake(string file, int line, string what) : Exception(what)
{
    public string File => file;

    /// <summary>Counted from 1; 0 when it is about the whole file.</summary>
    public int Line => line;
}

/// <summary>
/// One kind of content, in a folder of its own below <c>content/</c>, with a folder in it for each bundle.
/// A stage sees the files of one bundle and gives its assets; it is asked again only when one of these files, its shared
/// files or the code that the stage runs has changed. Bundles are built side by side, each with a new stage object.
/// </summary>
public abstract class Stage
{
    readonly List<Mistake> mistakes = [];

    /// <summary>The stage's folder below <c>content/</c>.</summary>
    public abstract string Folder { get; }

    /// <summary>
    /// The assets of one bundle. The files come with their full paths, in the order of their names; those of the stage's
    /// folder itself, outside of every bundle's, serve all bundles.
    /// </summary>
    public abstract IEnumerable<BuiltAsset> Build(string bundle, IReadOnlyList<string> files, IReadOnlyList<string> shared);

    /// <summary>The bundle's folder.</summary>
    internal string Home { get; set; } = "";

    internal IReadOnlyList<Mistake> Mistakes => mistakes;

    /// <summary>Notes a mistake; the rest of the bundle is built all the same. Any thread may call it.</summary>
    protected internal void Wrong(string file, int line, string what)
    {
        lock (mistakes)
            mistakes.Add(new Mistake(file, line, what));
    }

    /// <summary>The root of an XML file whose elements know their lines, or none and a mistake noted.</summary>
    protected XElement? ReadXml(string file)
    {
        try
        {
            return XDocument.Load(file, LoadOptions.SetLineInfo).Root;
        }
        catch (XmlException e)
        {
            Wrong(file, e.LineNumber, e.Message);
            return null;
        }
    }

    protected static int LineOf(XObject place) => ((IXmlLineInfo)place).LineNumber;

    /// <summary>A file's path from the bundle's folder on.</summary>
    protected string Within(string file) => Path.GetRelativePath(Home, file);
}
