/*
 * Parses the game's sources without compiling them and checks which folder names types of which
 * other folder. Uses does most of the work: it maps type names to the folders that declare them,
 * then looks for those names in the files of one folder. The tests state which finds are allowed.
 * As it goes by names and not by symbols, the filters in Uses decide what counts as a use.
 */
using Cairnwake.ContentBuilder;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Cairnwake.Tests;

/// <summary>Who may call whom within the game, read from its sources.</summary>
public sealed class HouseTests
{
    static readonly string Sources = Path.GetDirectoryName(Content.OfProject().Sources)! + "/src/";

    /// <summary>A kind that a screen names, such as StoreTapButton.eTYPE, is a word for all but the core.</summary>
    [Theory]
    [InlineData("Core", "App Battle Net Player Ui")]
    [InlineData("Content", "Net Ui")]
    [InlineData("Player", "Net Ui")]
    public void Lower_floors_use_nothing_of(string floor, string above) => Assert.Empty(Uses(floor, above).Select(use => $"{use.File} uses {use.Name}").Distinct());

    /// <summary>Whoever asks shows the answer. Only what opens a menu with one names the hub, and what keeps the player waiting.</summary>
    [Fact]
    public void Requests_know_no_screen() => Assert.Empty(Uses("Net", "Ui").Select(use => use.File).Except(["Menus.cs", "PacketManager.cs"]));

    /// <summary>
    /// Gives the file and the name for each place where a file of the folder floor names a type of
    /// the folders in above, a list parted by spaces. One file can come up many times.
    /// </summary>
    static IEnumerable<(string File, string Name)> Uses(string floor, string above)
    {
        List<(string Folder, string File, SyntaxNode Root)> sources = [.. Directory.GetDirectories(Sources + "Game")
            .SelectMany(folder => Directory.GetFiles(folder, "*.cs", SearchOption.AllDirectories)
                .Select(file => (Path.GetFileName(folder), Path.GetFileName(file), CSharpSyntaxTree.ParseText(File.ReadAllText(file)).GetRoot())))];
        ILookup<string, string> homes = sources
            .SelectMany(source => source.Root.DescendantNodes().OfType<BaseTypeDeclarationSyntax>().Where(type => type.Parent is BaseNamespaceDeclarationSyntax)
                .Select(type => (Name: type.Identifier.Text, source.Folder)))
            .Append(("Screens", "Ui")) // a short name for the hub
            .ToLookup(type => type.Item1, type => type.Item2);
        // Fails at once if the folders were not read as expected, since an empty lookup would let
        // the tests pass.
        Assert.Contains("Ui", homes["UIManager"]);
        // A name after a dot, a called name and a name that the same file gives to a variable or
        // parameter are dropped. A type counts when its homes are all among the folders in above:
        // one declared in both Ui and Core is no use of Ui. Any is needed because All holds for an
        // empty home.
        return from source in sources
               where source.Folder == floor
               let members = source.Root.DescendantNodes().Select(MemberIn).ToHashSet()
               from name in source.Root.DescendantNodes().OfType<SimpleNameSyntax>()
               where name.Parent is not MemberAccessExpressionSyntax access || access.Name != name
               where name.Parent is not InvocationExpressionSyntax && !members.Contains(name.Identifier.Text)
               let home = homes[name.Identifier.Text]
               where home.Any() && home.All(above.Split(' ').Contains) && (floor == "Core" || !IsOnlyForKind(name))
               select (source.File, name.Identifier.Text);

        static string? MemberIn(SyntaxNode node) => node switch
        {
            VariableDeclaratorSyntax field => field.Identifier.Text,
            ParameterSyntax parameter => parameter.Identifier.Text,
            _ => null,
        };

        // Lets StoreTapButton.eTYPE pass both as a type and in an expression: an e and then a
        // capital mark the kind.
        static bool IsOnlyForKind(SimpleNameSyntax name) => name.Parent switch
        {
            QualifiedNameSyntax type => type.Right.Identifier.Text is ['e', >= 'A' and <= 'Z', ..],
            MemberAccessExpressionSyntax member => member.Expression == name && member.Name.Identifier.Text is ['e', >= 'A' and <= 'Z', ..],
            _ => false,
        };
    }

    /// <summary>Only what is fought knows the menu from which the player came.</summary>
    [Fact]
    public void A_battle_speaks_to_the_screens_through_its_hud()
    {
        // Looks at tokens, so a comment that mentions the hub does not count.
        string[] past = [.. from file in new[] { "Game/Battle", "Skills" }.SelectMany(folder => Directory.GetFiles(Sources + folder, "*.cs", SearchOption.AllDirectories))
                            where Path.GetFileName(Path.GetDirectoryName(file)) != "Goals"
                            where CSharpSyntaxTree.ParseText(File.ReadAllText(file)).GetRoot().DescendantTokens().Any(token => token.ValueText == "UIManager")
                            select Path.GetFileName(file)];
        Assert.Empty(past);
        Assert.DoesNotContain(Uses("Battle", "Ui"), use => use.File != "BattleHud.cs" && !use.File.EndsWith("Goal.cs", StringComparison.Ordinal));
    }
}
