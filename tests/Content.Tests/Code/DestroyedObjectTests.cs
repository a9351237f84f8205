/*
 * Compiles small samples in memory and runs the analyzer on them that reports null checks which
 * miss a destroyed engine object. Each sample is put in place of HERE in a fixed program, which
 * must compile before the analyzer's findings are counted.
 */
extern alias rules;

using System.Threading.Tasks;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;
using rules::Bindings;
using Xunit;

namespace Content.Tests;

public class DestroyedObjectTests
{
    /// <summary>
    /// HERE has a block of its own inside an async method, so a sample can declare locals, await
    /// and return.
    /// </summary>
    const string Around = """
        using System.Threading.Tasks;
        namespace Engine { public class EngineObject { public void Hide() { } } }
        class Part : Engine.EngineObject { }
        class Page
        {
            Part part;
            string text;
            Part[] parts;
            Part Given => part;
            Part Kept { get; set; }
            Part Find() => null;
            async Task Run()
            {
                {
                    HERE
                }
                await Task.Yield();
            }
        }
        """;

    static readonly MetadataReference framework = MetadataReference.CreateFromFile(typeof(object).Assembly.Location);

    /// <summary>
    /// Faults are ?., ??, ??= and patterns on an object from a field, property or array, or on a
    /// local used after an await or in a lambda, since it may have been destroyed meanwhile. A
    /// freshly found object, == null and a plain string pass.
    /// </summary>
    [Theory]
    [InlineData("part?.Hide();", true)]
    [InlineData("Given?.Hide();", true)]
    [InlineData("Kept ??= new Part();", true)]
    [InlineData("var p = part ?? Find();", true)]
    [InlineData("if (part is null) return;", true)]
    [InlineData("if (parts[0] is { } p) p.Hide();", true)]
    [InlineData("var p = Find(); await Task.Yield(); p?.Hide();", true)]
    [InlineData("var p = Find(); System.Action later = () => p?.Hide();", true)]
    [InlineData("var p = Find(); p?.Hide();", false)]
    [InlineData("part = Find(); part?.Hide();", false)]
    [InlineData("Find()?.Hide();", false)]
    [InlineData("if (part == null) return;", false)]
    [InlineData("text?.Trim();", false)]
    public async Task Kept_objects_are_asked_whether_they_are_alive(string code, bool isFault)
    {
        var program = CSharpCompilation.Create(
            "sample", [CSharpSyntaxTree.ParseText(Around.Replace("HERE", code))],
            [framework],
            new(OutputKind.DynamicallyLinkedLibrary));
        // A sample with a typing error could otherwise pass as one without a finding.
        Assert.DoesNotContain(program.GetDiagnostics(), d => d.Severity == DiagnosticSeverity.Error);
        var found = await program.WithAnalyzers([new DestroyedObjectAnalyzer()]).GetAnalyzerDiagnosticsAsync();
        Assert.Equal(isFault ? 1 : 0, found.Length);
    }
}
