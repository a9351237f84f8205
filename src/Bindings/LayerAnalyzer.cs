/*
 * Reports an error where a file names a type or an extension method whose own file stands on a
 * later row of "layers.txt". When a compilation starts, Layers parses that text and indexes the
 * names declared in the source; without the text nothing is registered. Check then runs for the
 * simple names in the code, asks the cheap index first and the semantic model after it. An
 * exception that spares a name is noted in Layers, and the end action reports the exceptions that
 * spared none. Checks may run at the same time, so what they write in Layers is held in concurrent
 * dictionaries, while the plain ones are filled by its constructor.
 */
using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Collections.Immutable;
using System.IO;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Text;

namespace Bindings;

/// <summary>Keeps the direction of the layers that "layers.txt" lists, beside the folders that it is about.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class LayerAnalyzer : DiagnosticAnalyzer
{
    /// <summary>
    /// The first rule is reported while names are checked. The second needs the result of the whole
    /// compilation, which its CompilationEnd tag declares.
    /// </summary>
    static readonly DiagnosticDescriptor
        upward = new("LAYER1", "A lower layer names a higher one", "{0} lies below {1} and can't name its {2}: see layers.txt",
            "Layers", DiagnosticSeverity.Error, isEnabledByDefault: true),
        unneeded = new("LAYER2", "An exception is no longer needed", "\"{0}\" is mended: take the line out",
            "Layers", DiagnosticSeverity.Error, isEnabledByDefault: true, customTags: WellKnownDiagnosticTags.CompilationEnd);

    /// <summary>
    /// Roslyn refuses a diagnostic whose descriptor isn't listed here, so a new rule must be added
    /// to this array too.
    /// </summary>
    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => ImmutableArray.Create(upward, unneeded);

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterCompilationStartAction(start =>
        {
            if (start.Options.AdditionalFiles.FirstOrDefault(f => Path.GetFileName(f.Path) == "layers.txt") is not { } file)
                return;
            // Built once per compilation and shared by the callbacks below.
            var layers = new Layers(file, file.GetText(start.CancellationToken), start.Compilation);
            start.RegisterSyntaxNodeAction(c => Check(c, layers), SyntaxKind.IdentifierName, SyntaxKind.GenericName);
            // The end action runs after the node actions, so by then the record of used exceptions
            // is complete.
            start.RegisterCompilationEndAction(end =>
            {
                foreach (var line in layers.Unneeded())
                {
                    var place = Location.Create(file.Path, line.Span, layers.Text.Lines.GetLinePositionSpan(line.Span));
                    end.ReportDiagnostic(Diagnostic.Create(unneeded, place, line.ToString()));
                }
            });
        });
    }

    static void Check(SyntaxNodeAnalysisContext context, Layers layers)
    {
        var name = (SimpleNameSyntax)context.Node;
        // Both tests come before the semantic model because they cost a few dictionary lookups. A
        // name that no higher row declares stops here.
        if (layers.PlaceOf(name.SyntaxTree.FilePath) is not { } from || !layers.MayLieAbove(name.Identifier.ValueText, from))
            return;
        var symbol = context.SemanticModel.GetSymbolInfo(name, context.CancellationToken).Symbol;
        // Names of locals, fields, ordinary methods and types of other assemblies are let through.
        if (symbol is not (INamedTypeSymbol or IMethodSymbol { IsExtensionMethod: true })
            || !SymbolEqualityComparer.Default.Equals(symbol.ContainingAssembly, context.Compilation.Assembly))
            return;
        // An extension method called as x.Do() gives a reduced symbol; the static method that was
        // declared is needed to find its file.
        if (symbol is IMethodSymbol { ReducedFrom: { } whole })
            symbol = whole;
        // A type that features add to belongs to its lowest part.
        int lowest = int.MaxValue;
        string place = null;
        foreach (var source in symbol.OriginalDefinition.DeclaringSyntaxReferences)
        {
            // One part outside the folder or under "obj/" exempts the whole symbol.
            if (layers.PlaceOf(source.SyntaxTree.FilePath) is not { } to)
                return;
            // With parts on rows 2 and 5 the type counts as row 2, so a file on row 3 may name it.
            if (layers.RowOf(to) < lowest)
                (lowest, place) = (layers.RowOf(to), to);
        }
        // IsExcepted comes last because it also records the use: an exception counts as needed
        // just when the name would otherwise be reported.
        if (place != null && lowest > layers.RowOf(from) && !layers.IsExcepted(from, name.Identifier.ValueText))
            context.ReportDiagnostic(Diagnostic.Create(upward, name.GetLocation(), from, place, name.Identifier.ValueText));
    }

    sealed class Layers
    {
        const string Rest = "*", Exception = "- ";

        readonly string folder;
        /// <summary>
        /// Rows by folder or file. With "Data" on row 2 and "Data/User" on row 4,
        /// "Data/User/MeModel.cs" gets 4 and "Data/Shop.cs" gets 2; "Database/A.cs" matches
        /// neither, since a start must be followed by a slash or be the whole place.
        /// </summary>
        readonly List<(string Start, int Row)> starts = new();
        /// <summary>
        /// Keyed by place, a space and the name, as IsExcepted puts them together. The line is kept
        /// as the value so that an unneeded one can be pointed at.
        /// </summary>
        readonly Dictionary<string, TextLine> exceptions = new();
        /// <summary>
        /// Used as a set: a key that is present was needed, and the value is not read.
        /// </summary>
        readonly ConcurrentDictionary<string, bool> needed = new();
        /// <summary>
        /// Answers of RowOf, kept per place, so starts and rest must be final before the first
        /// call.
        /// </summary>
        readonly ConcurrentDictionary<string, int> rows = new();
        /// <summary>The highest row in which a type or a method that may extend others has that name.</summary>
        readonly Dictionary<string, int> highest = new();
        /// <summary>
        /// The row of "*", for places that no start matches. Without a "*" it stays 0, below the
        /// listed rows, which begin at 1.
        /// </summary>
        readonly int rest;

        public readonly SourceText Text;

        public Layers(AdditionalText file, SourceText text, Compilation compilation)
        {
            // The separator at the end keeps a neighbour such as "src2" from passing for "src".
            folder = Path.GetDirectoryName(file.Path) + Path.DirectorySeparatorChar;
            Text = text;
            int row = 0;
            foreach (var line in text.Lines)
            {
                string content = line.ToString().Trim();
                if (content == "" || content[0] == '#')
                    continue;
                if (content.StartsWith(Exception))
                {
                    // "- Data/User/MeModel.cs Shop" is stored as "Data/User/MeModel.cs Shop". If
                    // the same exception stands twice, the later line replaces the earlier.
                    exceptions[content.Substring(Exception.Length)] = line;
                    continue;
                }
                // Blank lines, comments and exceptions don't advance the row. A later row is a
                // higher layer, and starts that share a line share a row.
                row++;
                foreach (string start in content.Split(' '))
                    if (start == Rest)
                        rest = row;
                    else
                        starts.Add((start, row));
            }
            // This must follow the loop above, because RowOf remembers its answers.
            foreach (var tree in compilation.SyntaxTrees)
                if (PlaceOf(tree.FilePath) is { } place)
                    foreach (string name in Names(tree.GetRoot()))
                        highest[name] = Math.Max(RowOf(place), highest.TryGetValue(name, out int known) ? known : 0);
        }

        static IEnumerable<string> Names(SyntaxNode root)
        {
            // The walk goes into namespaces and types but not into method bodies, so nested types
            // are found without visiting statements.
            foreach (var node in root.DescendantNodes(n => n is CompilationUnitSyntax or BaseNamespaceDeclarationSyntax or TypeDeclarationSyntax))
                if (node is BaseTypeDeclarationSyntax type)
                    yield return type.Identifier.ValueText;
                else if (node is DelegateDeclarationSyntax shape)
                    yield return shape.Identifier.ValueText;
                else if (node is MethodDeclarationSyntax { ParameterList.Parameters: { Count: > 0 } given } method
                    && given[0].Modifiers.Any(SyntaxKind.ThisKeyword))
                    yield return method.Identifier.ValueText;
        }

        /// <summary>Asking what a name means costs much more than this.</summary>
        public bool MayLieAbove(string name, string place) => highest.TryGetValue(name, out int row) && row > RowOf(place);

        /// <summary>"Data/User/MeModel.cs"; null for what lies elsewhere or is made by the build.</summary>
        public string PlaceOf(string path)
        {
            if (!path.StartsWith(folder, StringComparison.Ordinal))
                return null;
            // With forward slashes the same list fits paths of either style.
            string place = path.Substring(folder.Length).Replace('\\', '/');
            return place.StartsWith("obj/") ? null : place;
        }

        /// <summary>The longest start counts.</summary>
        public int RowOf(string place) => rows.GetOrAdd(place, p =>
            starts.Where(s => p == s.Start || p.StartsWith(s.Start + "/"))
                .OrderByDescending(s => s.Start.Length).Select(s => s.Row).DefaultIfEmpty(rest).First());

        public bool IsExcepted(string place, string name)
        {
            string line = place + " " + name;
            // The assignment yields true and runs just for a known exception, so asking and
            // recording are one step.
            return exceptions.ContainsKey(line) && (needed[line] = true);
        }

        public IEnumerable<TextLine> Unneeded() => exceptions.Where(e => !needed.ContainsKey(e.Key)).Select(e => e.Value);
    }
}
