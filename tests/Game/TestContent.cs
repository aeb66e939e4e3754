using Cairnwake.ContentBuilder;

namespace Cairnwake.Tests;

/// <summary>The project's content without pictures and sounds, built once for all tests.</summary>
public static class TestContent
{
    static readonly Lazy<(string Folder, IReadOnlyList<string> Bundles)> built = new(() =>
    {
        string sources = Content.OfProject().Sources, folder = Path.Combine(Path.GetDirectoryName(sources)!, "build", "test-content");
        BuildResult result = new Builder(sources, folder, [typeof(Layouts), typeof(StyleLists), typeof(Texts), typeof(Tables)]).Build();
        Assert.Empty(result.Mistakes);
        return (folder, result.Bundles);
    });

    public static string Folder => built.Value.Folder;

    /// <summary>Each bundle's file; the one that comes with the program is the first.</summary>
    public static IEnumerable<(string Name, string File)> Bundles =>
        built.Value.Bundles.OrderByDescending(name => name == Builder.BuiltIn).Select(name => (name, Path.Combine(Folder, name)));
}
