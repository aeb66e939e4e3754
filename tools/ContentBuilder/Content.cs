using Cairnwake.Engine;

namespace Cairnwake.ContentBuilder;

/// <summary>The project's own content: where its sources and bundles are, and the builder that turns one into the other.</summary>
public sealed class Content
{
    Content(string root)
    {
        Sources = Path.Combine(root, "content");
        Target = Path.Combine(root, "build", "content");
        Builder = new Builder(Sources, Target,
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

    /// <summary>A new world in which all of the project's content lies open as it is now.</summary>
    public static World NewWorld()
    {
        Content content = OfProject();
        content.Builder.Build();
        World world = new();
        using World.Scope _ = world.Enter();
        content.OpenAll(world.Assets);
        return world;
    }

    public string Sources { get; }

    /// <summary>Where the bundles are, with the list of those that the game fetches.</summary>
    public string Target { get; }

    public Builder Builder { get; }

    /// <summary>The files of all built bundles.</summary>
    public IEnumerable<string> Bundles => Directory.Exists(Target)
        ? Directory.GetFiles(Target).Where(file => Path.GetFileName(file) is not ['.', ..] and not Builder.PatchList).Order(StringComparer.Ordinal)
        : [];

    /// <summary>Opens all built bundles, first the one that comes with the program.</summary>
    public void OpenAll(Assets assets)
    {
        foreach (string file in Bundles.OrderByDescending(file => Path.GetFileName(file) == Builder.BuiltIn))
            assets.OpenBundle(Path.GetFileName(file), file);
    }

    /// <summary>The file of a built bundle, whatever case its name is written in, or none.</summary>
    public string? Find(string bundle) =>
        Bundles.FirstOrDefault(file => Path.GetFileName(file).Equals(bundle, StringComparison.OrdinalIgnoreCase));
}
