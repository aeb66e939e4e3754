namespace Cairnwake.ContentBuilder;

/// <summary>The project's own content: where its sources and bundles are, and the builder that turns one into the other.</summary>
public sealed class Content
{
    readonly string target;

    Content(string root)
    {
        Sources = Path.Combine(root, "content");
        target = Path.Combine(root, "build", "content");
        Builder = new Builder(Sources, target,
            typeof(Stage).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Stage)) && !type.IsAbstract));
    }

    /// <summary>The content of the checkout in which this program was built.</summary>
    public static Content OfProject()
    {
        string root = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(root, "Cairnwake.slnx")))
            root = Path.GetDirectoryName(root) ?? throw new DirectoryNotFoundException("This runs inside of the project's folder only");
        return new Content(root);
    }

    public string Sources { get; }

    public Builder Builder { get; }

    /// <summary>The files of all built bundles.</summary>
    public IEnumerable<string> Bundles => Directory.Exists(target)
        ? Directory.GetFiles(target).Where(file => Path.GetFileName(file) is not ['.', ..] and not Builder.PatchList).Order(StringComparer.Ordinal)
        : [];

    /// <summary>The file of a built bundle, whatever case its name is written in, or none.</summary>
    public string? Find(string bundle) =>
        Bundles.FirstOrDefault(file => Path.GetFileName(file).Equals(bundle, StringComparison.OrdinalIgnoreCase));
}
