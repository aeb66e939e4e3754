/*
 * Reports CAIRN001 where the language's own null test meets a value whose type is, or derives
 * from, Cairnwake.Engine.Mortal. Initialize looks that type up once per compilation and hands it
 * to Look, which sorts operations by kind: operators, type tests and case null go to Check,
 * patterns to CheckPattern. Both stay silent when the tested value comes straight from Alive(). No
 * state is kept between calls, which concurrent execution requires.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Cairnwake.Analyser;

/// <summary>
/// A destroyed thing of the scene equals null, but only <c>==</c> knows it: the null tests that the language does by
/// itself take it for a living one. They are errors here, unless they test what <c>Alive()</c> gives.
/// A test for a narrower type is one of them when the value may be none.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class MortalAnalyser : DiagnosticAnalyzer
{
    static readonly DiagnosticDescriptor Rule = new(
        "CAIRN001", "Null test that a destroyed thing passes",
        "A destroyed {0} is not null for {1}: compare with == null, or put .Alive() before it", "Scene", DiagnosticSeverity.Error, true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => ImmutableArray.Create(Rule);

    public override void Initialize(AnalysisContext context)
    {
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterCompilationStartAction(start =>
        {
            // A compilation that does not know Mortal gets no operation action, so nothing in it
            // is looked at.
            if (start.Compilation.GetTypeByMetadataName("Cairnwake.Engine.Mortal") is not { } mortal)
                return;
            start.RegisterOperationAction(at => Look(at, mortal),
                OperationKind.ConditionalAccess, OperationKind.Coalesce, OperationKind.CoalesceAssignment, OperationKind.IsType,
                OperationKind.CaseClause, OperationKind.ConstantPattern, OperationKind.TypePattern, OperationKind.DeclarationPattern, OperationKind.RecursivePattern);
        });
    }

    static void Look(OperationAnalysisContext at, INamedTypeSymbol mortal)
    {
        switch (at.Operation)
        {
            case IConditionalAccessOperation access:
                Check(access.Operation, "?.");
                break;
            case ICoalesceOperation coalesce:
                Check(coalesce.Value, "??");
                break;
            case ICoalesceAssignmentOperation assignment:
                Check(assignment.Target, "??=");
                break;
            case IIsTypeOperation test:
                // A test for the same or a wider type can fail on null alone, so it is a null
                // test. One for a narrower type is a real question about the type, and is let
                // through if the flow analysis knows that the value is not null.
                if (!Narrows(at.Compilation, test.ValueOperand.Type, test.TypeOperand) || MayBeNone(test.ValueOperand))
                    Check(test.ValueOperand, "is");
                break;
            case ISingleValueCaseClauseOperation { Value.ConstantValue: { HasValue: true, Value: null } } clause:
                if (clause.Parent?.Parent is ISwitchOperation owner)
                    Check(owner.Value, "case null");
                break;
            case IPatternOperation pattern:
                CheckPattern(pattern);
                break;
        }

        void Check(IOperation value, string test)
        {
            if (IsMortal(value.Type, mortal) && !IsAlive(value))
                Report(value.Type!, test);
        }

        void CheckPattern(IPatternOperation pattern)
        {
            if (!IsMortal(pattern.InputType, mortal))
                return;
            IOperation? value = Tested(pattern);
            if (value is not null && IsAlive(value))
                return;
            // Null stands for a pattern that is no null test, such as var x or a constant other
            // than null. For the constant null the input's own type is taken: it never narrows, so
            // the pattern is reported. The same holds for { }, which matches the input type.
            ITypeSymbol? narrower = pattern switch
            {
                IConstantPatternOperation { Value.ConstantValue: { HasValue: true, Value: null } } => pattern.InputType,
                ITypePatternOperation type => type.MatchedType,
                IDeclarationPatternOperation { MatchesNull: false } declaration => declaration.MatchedType,
                IRecursivePatternOperation recursive => recursive.MatchedType,
                _ => null,
            };
            // Within another pattern there is no expression to ask for its flow state, so the
            // declared ? decides.
            bool mayBeNone = value is null ? pattern.InputType.NullableAnnotation == NullableAnnotation.Annotated : MayBeNone(value);
            if (narrower is not null && (mayBeNone || !Narrows(at.Compilation, pattern.InputType, narrower)))
                Report(pattern.InputType, "the pattern " + pattern.Syntax);
        }

        void Report(ITypeSymbol type, string test) =>
            at.ReportDiagnostic(Diagnostic.Create(Rule, at.Operation.Syntax.GetLocation(), type.Name, test));

        // An unknown state, as in code without nullable analysis, counts as one that may be none.
        bool MayBeNone(IOperation value) =>
            value.SemanticModel!.GetTypeInfo(value.Syntax, at.CancellationToken).Nullability.FlowState != NullableFlowState.NotNull;
    }

    /// <summary>What the pattern looks at, or none for a pattern within another one.</summary>
    static IOperation? Tested(IPatternOperation pattern)
    {
        // The words not, and, or pass the same value on, so they are climbed: in x is not (null or
        // Dog) both inner patterns test x.
        IOperation? above = pattern.Parent;
        while (above is INegatedPatternOperation or IBinaryPatternOperation)
            above = above.Parent;
        return above switch
        {
            IIsPatternOperation test => test.Value,
            ISwitchExpressionArmOperation { Parent: ISwitchExpressionOperation owner } => owner.Value,
            IPatternCaseClauseOperation { Parent.Parent: ISwitchOperation owner } => owner.Value,
            _ => null,
        };
    }

    /// <summary>
    /// Without an implicit conversion the test can fail for a living value too: from Animal to Dog
    /// narrows, from Dog to Animal does not. An unknown source type does not count as narrowing.
    /// </summary>
    static bool Narrows(Compilation compilation, ITypeSymbol? from, ITypeSymbol to) =>
        from is not null && !compilation.ClassifyCommonConversion(from, to).IsImplicit;

    static bool IsAlive(IOperation value)
    {
        // Casts and brackets are taken off first, so ((Animal)dog.Alive())?.Name is still seen as
        // tested by Alive().
        while (value is IParenthesizedOperation or IConversionOperation)
            value = value is IConversionOperation conversion ? conversion.Operand : ((IParenthesizedOperation)value).Operand;
        return value is IInvocationOperation { TargetMethod: { Name: "Alive", ContainingType.Name: "MortalExtensions" } };
    }

    static bool IsMortal(ITypeSymbol? type, INamedTypeSymbol mortal)
    {
        // A type parameter has no base type to walk; its constraints decide, and these can be
        // parameters in turn, as in T : U, U : Mortal.
        if (type is ITypeParameterSymbol parameter)
        {
            foreach (ITypeSymbol constraint in parameter.ConstraintTypes)
                if (IsMortal(constraint, mortal))
                    return true;
            return false;
        }
        for (; type is not null; type = type.BaseType)
            if (SymbolEqualityComparer.Default.Equals(type, mortal))
                return true;
        return false;
    }
}
