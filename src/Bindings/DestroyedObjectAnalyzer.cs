/*
 * Reports null tests by syntax on engine objects that may have been destroyed since they were
 * stored. For each such operation Check finds the tested value, asks IsEngineObject for its type
 * and IsKept for where it comes from. For fields and locals IsFresh then decides by position in
 * the text whether the value was set in the same function with no await or yield in between. It
 * doesn't follow branches or loops.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Bindings;

/// <summary>
/// A destroyed engine object equals null, which ?., ??, is null and is {} don't know. Found where a kept one meets them: from a field, a
/// property that gives one, a collection, or a local variable. What came in the same method, without a wait since, counts as alive.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class DestroyedObjectAnalyzer : DiagnosticAnalyzer
{
    static readonly DiagnosticDescriptor rule = new(
        "ALIVE1", "A destroyed object isn't null here",
        "'{0}' may have been destroyed, which {1} doesn't see: write {0}.Alive(), or compare with == null",
        "Engine", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => ImmutableArray.Create(rule);

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterCompilationStartAction(start =>
        {
            // Without the engine's base class there is nothing to look for, so no operation is
            // registered.
            if (start.Compilation.GetTypeByMetadataName("Engine.EngineObject") is not { } engineObject)
                return;
            start.RegisterOperationAction(c => Check(c, engineObject),
                OperationKind.ConditionalAccess, OperationKind.Coalesce, OperationKind.CoalesceAssignment, OperationKind.IsPattern);
        });
    }

    static void Check(OperationAnalysisContext context, INamedTypeSymbol engineObject)
    {
        // Picks the value under test and the sign for the message. Other patterns leave null,
        // which ends the check below.
        var (value, sign) = context.Operation switch
        {
            IConditionalAccessOperation access => (access.Operation, "?."),
            ICoalesceOperation coalesce => (coalesce.Value, "??"),
            ICoalesceAssignmentOperation assignment => (assignment.Target, "??="),
            IIsPatternOperation test when AsksForNull(test.Pattern) => (test.Value, "is"),
            _ => (null, null),
        };
        // Looks through conversions the compiler put in, such as one to a base class, which would
        // hide the field or local beneath. An explicit cast stays and so counts as not kept.
        while (value is IConversionOperation { IsImplicit: true } conversion)
            value = conversion.Operand;
        if (value != null && IsEngineObject(value.Type, engineObject) && IsKept(value))
            context.ReportDiagnostic(Diagnostic.Create(rule, value.Syntax.GetLocation(), value.Syntax.ToString(), sign));
    }

    /// <summary>
    /// "is null", "is not null" and "is { }" ask for null, also with a type or properties in the
    /// braces. "is Button b" does not, nor do patterns joined by "and" or "or".
    /// </summary>
    static bool AsksForNull(IPatternOperation pattern) => pattern switch
    {
        IConstantPatternOperation constant => constant.Value.ConstantValue is { HasValue: true, Value: null },
        INegatedPatternOperation negated => AsksForNull(negated.Pattern),
        IRecursivePatternOperation => true,
        _ => false,
    };

    static bool IsEngineObject(ITypeSymbol type, INamedTypeSymbol engineObject)
    {
        // Compares symbols, not names, so a class of the same name elsewhere doesn't count. A
        // value without a type gives false.
        for (var t = type; t != null; t = t.BaseType)
            if (SymbolEqualityComparer.Default.Equals(t, engineObject))
                return true;
        return false;
    }

    /// <summary>
    /// Array elements and indexers count as kept wherever they were filled. Method results and
    /// parameters fall to the last case and are let through.
    /// </summary>
    static bool IsKept(IOperation value) => value switch
    {
        IFieldReferenceOperation field => !IsFresh(field.Syntax, field.Field.Name, -1),
        IArrayElementReferenceOperation => true,
        IPropertyReferenceOperation { Property: var property } => property.IsIndexer || IsAutomatic(property) || GivesField(property),
        ILocalReferenceOperation { Local: { DeclaringSyntaxReferences: { Length: > 0 } places } local } =>
            !IsFresh(value.Syntax, local.Name, places[0].Span.End),
        _ => false,
    };

    static bool IsAutomatic(IPropertySymbol property)
    {
        // An automatic property is known by the hidden field that the compiler ties to it.
        foreach (var member in property.ContainingType.GetMembers())
            if (member is IFieldSymbol field && SymbolEqualityComparer.Default.Equals(field.AssociatedSymbol, property))
                return true;
        return false;
    }

    /// <summary>"T Part => part;"</summary>
    static bool GivesField(IPropertySymbol property)
    {
        // Needs the property's source, so one from a referenced assembly gives false. So does a
        // getter with a body or "=> this.part", as just a bare name is matched.
        foreach (var source in property.DeclaringSyntaxReferences)
            if (source.GetSyntax() is PropertyDeclarationSyntax { ExpressionBody.Expression: IdentifierNameSyntax name })
                foreach (var member in property.ContainingType.GetMembers(name.Identifier.ValueText))
                    if (member is IFieldSymbol)
                        return true;
        return false;
    }

    /// <param name="since">Where it got its first value; -1 when not in this method.</param>
    static bool IsFresh(SyntaxNode use, string name, int since)
    {
        // Climbs to the nearest lambda, local function or member around the use.
        var body = use;
        while (body.Parent != null && body is not (MemberDeclarationSyntax or LocalFunctionStatementSyntax or AnonymousFunctionExpressionSyntax))
            body = body.Parent;
        // A local declared outside this body, such as one caught by a lambda, was set at another
        // time, so its declaration doesn't make it fresh here.
        if (since <= body.SpanStart)
            since = -1;
        // Moves since to the last assignment that ends before the use. The left side must be the
        // bare name, so "this.part = x" isn't seen.
        foreach (var node in body.DescendantNodes())
            if (node is AssignmentExpressionSyntax { Left: IdentifierNameSyntax left } change
                && left.Identifier.ValueText == name && change.Span.End < use.SpanStart && change.Span.End > since)
                since = change.Span.End;
        // Not set in this body before the use, so its age is unknown.
        if (since < 0)
            return false;
        // Keeps out awaits of nested functions, which don't pause this one. The body itself must
        // pass, or the search would stop at once when it is a lambda.
        bool IsWithin(SyntaxNode n) => n == body || n is not (LocalFunctionStatementSyntax or AnonymousFunctionExpressionSyntax);
        // The "or" belongs to the pattern, so both position tests hold for await and yield alike.
        // In "var b = await Load(); b?.Hide();" the await starts before since, the end of the
        // declaration, and b stays fresh; another await between the two statements makes it stale.
        foreach (var node in body.DescendantNodes(IsWithin))
            if (node is AwaitExpressionSyntax or YieldStatementSyntax && node.SpanStart > since && node.Span.End < use.SpanStart)
                return false;
        return true;
    }
}
