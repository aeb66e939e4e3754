using System.Reflection;
using System.Runtime.CompilerServices;
using Cairnwake.ContentBuilder;

namespace Cairnwake.Tests;

/// <summary>The project's content. Only what has changed since the last run or start is built, and only once for all tests.</summary>
public static class TestContent
{
    static readonly Lazy<Content> built = new(() =>
    {
        Content content = Content.OfProject();
        Assert.Empty(content.Builder.Build().Mistakes);
        return content;
    });

    /// <summary>Skills are found by name, so nothing else would load them.</summary>
    [ModuleInitializer]
    internal static void LoadSkills() => Assembly.Load("Cairnwake.Skills");

    public static string Folder => built.Value.Target;

    /// <summary>Each bundle's file; the one that comes with the program is the first.</summary>
    public static IEnumerable<(string Name, string File)> Bundles =>
        built.Value.Bundles.Select(file => (Name: Path.GetFileName(file), file)).OrderByDescending(bundle => bundle.Name == Builder.BuiltIn);
}
