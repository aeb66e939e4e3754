namespace Cairnwake.ContentBuilder;

/// <summary>An asset as it goes into a bundle: its kind names the reader that the engine has for it.</summary>
public sealed record BuiltAsset(string Kind, string Name, byte[] Bytes);

/// <summary>
/// One kind of content, in a folder of its own below <c>content/</c>, with a folder in it for each bundle.
/// A stage sees the files of one bundle and gives its assets; it is asked again only when one of these files, its shared
/// files or the builder itself has changed.
/// </summary>
public abstract class Stage
{
    /// <summary>The stage's folder below <c>content/</c>.</summary>
    public abstract string Folder { get; }

    /// <summary>Files of the folder itself, outside of every bundle's, serve all bundles.</summary>
    public abstract IEnumerable<BuiltAsset> Build(string bundle, IReadOnlyList<string> files, IReadOnlyList<string> shared);
}
