/*
 * Checks which null and type tests the analyser reports and which warnings about layout fields are
 * held back. A theory puts one statement into Source, whose parameters offer the types to test;
 * Diagnostics compiles the text through Compile, runs MortalAnalyser and LayoutFieldSuppressor
 * over it, and returns what is left of the compiler's and the analysers' messages. An empty result
 * thus means that the source also compiles without a warning. ContentTests uses Compile as well.
 */
using System.Collections.Immutable;
using Cairnwake.Analyser;
using Cairnwake.Engine;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Cairnwake.Tests;

/// <summary>Small sources are compiled with the project's own analyser; what it says about them is the result.</summary>
public sealed class AnalyserTests
{
    [Theory]
    [InlineData("_ = panel?.Depth;")]
    [InlineData("panel?.StopAll();")]
    [InlineData("_ = panel ?? other;")]
    [InlineData("panel ??= other;")]
    [InlineData("_ = panel is null;")]
    [InlineData("_ = panel is not null;")]
    [InlineData("_ = panel is { };")]
    [InlineData("_ = panel is { Depth: 1 };")]
    [InlineData("_ = other is { Depth: 1 };")]
    [InlineData("_ = panel is Panel found;")]
    [InlineData("_ = panel is Component;")]
    [InlineData("_ = component is Panel;")]
    [InlineData("_ = component is Panel found;")]
    [InlineData("_ = widget.Alive() is { Panel: null };")]
    [InlineData("_ = panel switch { null => 1, _ => 2 };")]
    [InlineData("switch (panel) { case null: break; }")]
    [InlineData("switch (component) { case Panel found: break; }")]
    [InlineData("_ = widget.Object.Parent?.Name;")]
    [InlineData("_ = panel.Alive()?.Object.Parent?.Name;")]
    [InlineData("_ = generic?.Object;")]
    public async Task FindsNullTestsThatADestroyedThingPasses(string line)
    {
        // Exactly one message may come: a statement that also drew a compiler warning, or was
        // reported twice, would fail here.
        Diagnostic found = Assert.Single(await Diagnostics(Source(line)));
        Assert.Equal("CAIRN001", found.Id);
        Assert.Equal(DiagnosticSeverity.Error, found.Severity);
    }

    /// <summary>
    /// Three ways to stay unreported: compare with == or != first, send the value through Alive(),
    /// or test a value of another kind, such as a widget or a string.
    /// </summary>
    [Theory]
    [InlineData("_ = panel == null || panel.Depth == 1;")]
    [InlineData("_ = panel.Alive()?.Depth;")]
    [InlineData("_ = panel.Alive() ?? other;")]
    [InlineData("_ = panel.Alive() is { Depth: 1 };")]
    [InlineData("_ = component.Alive() is Panel found;")]
    [InlineData("_ = component.Alive() switch { Panel => 1, null => 2, _ => 3 };")]
    [InlineData("_ = widget is Picture found;")]
    [InlineData("_ = widget switch { Picture => 1, _ => 2 };")]
    [InlineData("if (component != null && component is Panel found) { }")]
    [InlineData("_ = widget.Object.Origin?.Name; string? text = null; _ = text ?? text?.Trim() ?? \"\";")]
    public async Task LeavesTheRestAlone(string line) => Assert.Empty(await Diagnostics(Source(line)));

    [Fact]
    public async Task FieldsFromTheLayoutNeedNothingMore()
    {
        // Both classes hold fields that nothing assigns. Those with [FromLayout] must stay silent,
        // even panelUnused, which is never read; forgotten lacks the attribute and keeps both
        // warnings. With Made's written constructor the compiler reports CS8618 there and not at
        // the field, so the suppressor has to cope with both places.
        const string source = """
            using Cairnwake.Engine;
            class Plain : Component
            {
                [FromLayout] Panel panelUnused;
                [FromLayout] Panel panelMain;
                public int Depth => panelMain.Depth;
            }
            class Made : Component
            {
                [FromLayout] Panel panelMain;
                Panel forgotten;
                public Made() { }
                public int Depth => panelMain.Depth + forgotten.Depth;
            }
            """;
        Assert.Equal(["CS0649 forgotten", "CS8618 forgotten"],
            (await Diagnostics(source)).Select(found => $"{found.Id} {(found.GetMessage().Contains("forgotten") ? "forgotten" : found.GetMessage())}").Order());
    }

    /// <summary>
    /// The two dollar signs make {{line}} the hole, so single braces, here and in the tested
    /// statement, stay as they are.
    /// </summary>
    static string Source(string line) => $$"""
        using Cairnwake.Engine;
        class Test<T> where T : Component
        {
            void Run(Panel? panel, Panel other, Component? component, Widget widget, T? generic)
            {
                {{line}}
            }
        }
        """;

    internal static CSharpCompilation Compile(string name, string source)
    {
        string framework = Path.GetDirectoryName(typeof(object).Assembly.Location)!;
        return CSharpCompilation.Create(name,
            [CSharpSyntaxTree.ParseText(source)],
            [.. Directory.GetFiles(framework, "System*.dll").Append(typeof(Component).Assembly.Location).Where(IsManaged).Select(file => MetadataReference.CreateFromFile(file))],
            new CSharpCompilationOptions(OutputKind.DynamicallyLinkedLibrary, nullableContextOptions: NullableContextOptions.Enable));
    }

    static async Task<ImmutableArray<Diagnostic>> Diagnostics(string source)
    {
        CSharpCompilation compilation = Compile("Test", source);
        compilation = compilation.WithOptions(compilation.Options.WithGeneralDiagnosticOption(ReportDiagnostic.Error)); // as the projects do
        ImmutableArray<Diagnostic> found = await compilation.WithAnalyzers([new MortalAnalyser(), new LayoutFieldSuppressor()]).GetAllDiagnosticsAsync();
        // Hidden and informational messages are left out, or Assert.Single and Assert.Empty would
        // depend on remarks that break no build.
        return [.. found.Where(diagnostic => !diagnostic.IsSuppressed && diagnostic.Severity >= DiagnosticSeverity.Warning)];
    }

    /// <summary>
    /// Native libraries in the framework's folder can also match System*.dll, but hold no metadata
    /// that a reference could be made from.
    /// </summary>
    static bool IsManaged(string file) => !Path.GetFileName(file).Contains("Native");
}
