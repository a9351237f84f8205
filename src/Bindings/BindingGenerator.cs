/*
 * Turns .bind files into partial classes that fetch their elements from a prefab by name.
 * Initialize gathers the files and joins them with the compilation; Write then reads them all
 * through BindingFile, looks up the type of each kind once, and adds one source for each file.
 * Mistakes become compiler errors at their line of the list, but the classes are still written.
 */
using System.Collections.Generic;
using System.Collections.Immutable;
using System.IO;
using System.Linq;
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Text;

namespace Bindings;

/// <summary>Writes the binding classes of namespace APP from the .bind files.</summary>
[Generator]
public sealed class BindingGenerator : IIncrementalGenerator
{
    static readonly DiagnosticDescriptor mistake = new("BIND1", "Mistake in a binding list", "{0}", "Bindings", DiagnosticSeverity.Error, true);

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        // Reduces each file to two strings, which compare by value, so the compiler can tell an
        // unchanged file. A file without readable text counts as empty.
        var files = context.AdditionalTextsProvider
            .Where(static f => f.Path.EndsWith(".bind"))
            .Select(static (f, cancel) => (f.Path, Text: f.GetText(cancel)?.ToString() ?? ""))
            .Collect();
        // The types are looked up in the compilation, so a change there runs Write again even if
        // no list changed.
        context.RegisterSourceOutput(files.Combine(context.CompilationProvider), static (output, input) => Write(output, input.Left, input.Right));
    }

    static void Write(SourceProductionContext output, ImmutableArray<(string Path, string Text)> files, Compilation compilation)
    {
        // ToArray matters: the lists are gone through twice below, and a lazy query would read the
        // files again and report each mistake twice.
        var lists = files.Select(f => (f.Path, Templates: BindingFile.Read(f.Text, (line, problem) => Report(output, f.Path, line, problem)))).ToArray();
        var types = Types(compilation, lists.SelectMany(l => l.Templates).SelectMany(t => t.Elements).Select(e => e.Kind));
        // Shared by all files, as their classes share one namespace; property names need to be
        // unique just within their class.
        var classes = new HashSet<string>();
        foreach (var (path, templates) in lists)
        {
            var source = new StringBuilder("namespace APP;\n");
            foreach (var template in templates)
            {
                if (!classes.Add(template.Class))
                    Report(output, path, template.Line, $"{template.Class} stands twice");
                Write(source, template, types);
                var seen = new HashSet<string>();
                foreach (var element in template.Elements)
                    if (!seen.Add(element.Property))
                        Report(output, path, element.Line, $"{template.Class} has two elements called {element.Property}");
            }
            // The name drops the folder, so lists in different folders need different file names:
            // AddSource refuses a name it already has.
            output.AddSource(Path.GetFileNameWithoutExtension(path) + ".g.cs", SourceText.From(source.ToString(), Encoding.UTF8));
        }
    }

    /// <summary>
    /// "Btn_Ok button" gives a property BtnOk of type global::Engine.Button, if the engine has that
    /// class, and in Bind a GetProperty call with "Btn_Ok". The element keeps its own spelling
    /// there because it is looked up by it. With "as", an object of another type leaves the
    /// property null.
    /// </summary>
    static void Write(StringBuilder source, BindingFile.Template template, Dictionary<string, string> types)
    {
        source.Append($"\npublic partial class {template.Class} : KivoroFramework.IPrefabRef\n{{\n");
        source.Append("    public KivoroFramework.PrefabReference Prefab { get; private set; }\n");
        foreach (var element in template.Elements)
            source.Append($"    public {types[element.Kind]} {element.Property} {{ get; private set; }}\n");
        source.Append("\n    public void Bind(KivoroFramework.PrefabReference rc)\n    {\n        Prefab = rc;\n");
        foreach (var element in template.Elements)
            source.Append($"        {element.Property} = rc.GetProperty(typeof({types[element.Kind]}), {Quote(element.Name)}) as {types[element.Kind]};\n");
        source.Append("    }\n}\n");
    }

    /// <summary>The type of each kind. A class that the program doesn't have yet binds as any engine object.</summary>
    static Dictionary<string, string> Types(Compilation compilation, IEnumerable<string> kinds)
    {
        const string any = "global::Engine.EngineObject";
        // From kind to class name. Several kinds may share a class, as "3D text" and "3D emoji
        // text" do, hence the second Distinct below.
        var names = kinds.Distinct().ToDictionary(k => k, BindingFile.TypeOf);
        var found = new Dictionary<string, string>();
        var own = new HashSet<string>();
        // Engine classes come first; a name found there isn't searched for among the program's
        // own.
        foreach (var name in names.Values.Distinct())
            if (compilation.GetTypeByMetadataName("Engine." + name) != null)
                found[name] = "global::Engine." + name;
            else
                own.Add(name);
        // Searches the classes declared in the program's source by simple name, in any namespace.
        // If two fit, the later one found wins. Generic ones are passed over, since the generated
        // code names no type arguments.
        foreach (var type in compilation.GetSymbolsWithName(own.Contains, SymbolFilter.Type).OfType<INamedTypeSymbol>())
            if (!type.IsGenericType && IsEngineObject(type))
                found[type.Name] = type.ToDisplayString(SymbolDisplayFormat.FullyQualifiedFormat);
        // Each kind gets an entry, so Write can index the table without asking.
        return names.ToDictionary(n => n.Key, n => found.TryGetValue(n.Value, out var type) ? type : any);
    }

    static bool IsEngineObject(INamedTypeSymbol type)
    {
        // Goes by the name alone, beginning with the type itself.
        for (var t = type; t != null; t = t.BaseType)
            if (t.Name == "EngineObject")
                return true;
        return false;
    }

    static void Report(SourceProductionContext output, string path, int line, string problem)
    {
        // Lists count lines from 1, LinePosition from 0.
        var place = new LinePosition(line - 1, 0);
        output.ReportDiagnostic(Diagnostic.Create(mistake, Location.Create(path, default, new LinePositionSpan(place, place)), problem));
    }

    /// <summary>
    /// Backslashes go first; the other way round, those put before quotes would be doubled too.
    /// </summary>
    static string Quote(string text) => "\"" + text.Replace("\\", "\\\\").Replace("\"", "\\\"") + "\"";
}
