using System.Collections.Immutable;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Cairnwake.Analyser;

/// <summary>
/// The compiler cannot know that the layout fills the fields that are marked so. This quiets what it says about them,
/// which leaves <c>[FromLayout] Label labelTitle;</c> as all there is to write.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class LayoutFieldSuppressor : DiagnosticSuppressor
{
    static readonly ImmutableArray<SuppressionDescriptor> Quiet = new[]
    {
        "CS8618", // not null, yet not set when the constructor ends
        "CS0649", // never assigned
        "CS0169", // never used
        "IDE0044", // could be readonly
    }.Select(id => new SuppressionDescriptor("CAIRN" + id, id, "The layout sets the field")).ToImmutableArray();

    public override ImmutableArray<SuppressionDescriptor> SupportedSuppressions => Quiet;

    public override void ReportSuppressions(SuppressionAnalysisContext context)
    {
        foreach (Diagnostic diagnostic in context.ReportedDiagnostics)
        {
            // What is said about a constructor has the field as its further place.
            Location place = diagnostic.AdditionalLocations.FirstOrDefault() ?? diagnostic.Location;
            if (place.SourceTree is not { } tree)
                continue;
            SyntaxNode node = tree.GetRoot(context.CancellationToken).FindNode(place.SourceSpan);
            ISymbol? symbol = context.GetSemanticModel(tree).GetDeclaredSymbol(node, context.CancellationToken);
            if (symbol is IFieldSymbol field && field.GetAttributes().Any(attribute => attribute.AttributeClass?.Name == "FromLayoutAttribute"))
                context.ReportSuppression(Suppression.Create(Quiet.First(quiet => quiet.SuppressedDiagnosticId == diagnostic.Id), diagnostic));
        }
    }
}
