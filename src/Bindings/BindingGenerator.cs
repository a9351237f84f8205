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
        var files = context.AdditionalTextsProvider.Where(static f => f.Path.EndsWith(".bind"));
        context.RegisterSourceOutput(files.Combine(context.CompilationProvider), static (output, input) =>
        {
            var (file, compilation) = input;
            string text = file.GetText(output.CancellationToken)?.ToString() ?? "";
            void Report(int line, string problem) => output.ReportDiagnostic(Diagnostic.Create(
                mistake,
                Location.Create(file.Path, default, new LinePositionSpan(new LinePosition(line - 1, 0), new LinePosition(line - 1, 0))),
                problem));

            var source = new StringBuilder("namespace APP;\n");
            foreach (var template in BindingFile.Read(text, Report))
            {
                source.Append($"\npublic partial class {template.Class} : KivoroFramework.IPrefabRef\n{{\n");
                source.Append("    public KivoroFramework.PrefabReference Prefab { get; private set; }\n");
                var seen = new System.Collections.Generic.HashSet<string>();
                foreach (var element in template.Elements)
                {
                    if (!seen.Add(element.Property))
                        Report(template.Line, $"{template.Class} has two elements called {element.Property}");
                    source.Append($"    public {TypeOf(compilation, element.Kind)} {element.Property} {{ get; private set; }}\n");
                }
                source.Append("\n    public void Bind(KivoroFramework.PrefabReference rc)\n    {\n        Prefab = rc;\n");
                foreach (var element in template.Elements)
                {
                    string type = TypeOf(compilation, element.Kind);
                    source.Append($"        {element.Property} = rc.GetProperty(typeof({type}), {Quote(element.Name)}) as {type};\n");
                }
                source.Append("    }\n}\n");
            }
            output.AddSource(Path.GetFileNameWithoutExtension(file.Path) + ".g.cs", SourceText.From(source.ToString(), Encoding.UTF8));
        });
    }

    /// <summary>A class that the program doesn't have yet binds as any component.</summary>
    static string TypeOf(Compilation compilation, string kind)
    {
        string name = BindingFile.TypeOf(kind);
        string engine = "Engine." + name;
        if (compilation.GetTypeByMetadataName(engine) != null)
            return "global::" + engine;
        var type = compilation.GetSymbolsWithName(name, SymbolFilter.Type).OfType<INamedTypeSymbol>().FirstOrDefault(t => !t.IsGenericType);
        return type != null ? type.ToDisplayString(SymbolDisplayFormat.FullyQualifiedFormat) : "global::Engine.EngineObject";
    }

    static string Quote(string text) => "\"" + text.Replace("\\", "\\\\").Replace("\"", "\\\"") + "\"";
}
