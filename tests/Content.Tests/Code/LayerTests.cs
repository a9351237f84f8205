/*
 * Checks the analyzer that keeps lower layers of a program from naming types of higher ones. A few
 * tiny source files are compiled in memory, and the layer list is handed over as an additional
 * text with a different set of exceptions on each call of Find.
 */
extern alias rules;

using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Text;
using rules::Bindings;
using Xunit;

namespace Content.Tests;

public class LayerTests
{
    /// <summary>
    /// Plays layers.txt from memory. Its path shares the /app/ folder with the sources, whose paths
    /// are told relative to it.
    /// </summary>
    sealed class Rows(string text) : AdditionalText
    {
        public override string Path => "/app/layers.txt";
        public override SourceText GetText(CancellationToken cancellationToken = default) => SourceText.From(text);
    }

    static readonly Dictionary<string, string> files = new()
    {
        ["Ground/Tool.cs"] = "static class Tool { public static void Help(this Shop shop) { } }",
        ["Ground/Game.cs"] = "partial class Game { }",
        ["Shop/Shop.cs"] = "partial class Game { public static Shop Shop; } class Shop { void Run() { Game.Shop = this; this.Help(); } }",
        ["Shop/Lists/All.cs"] = "class All { Shop shop; Room room; }",
        ["Room/Room.cs"] = "class Room { Shop shop = Game.Shop; All all; }",
    };

    [Fact]
    public async Task A_lower_layer_names_no_higher_one_and_exceptions_only_get_fewer()
    {
        var program = CSharpCompilation.Create(
            "sample", files.Select(f => CSharpSyntaxTree.ParseText(f.Value, path: "/app/" + f.Key)),
            [MetadataReference.CreateFromFile(typeof(object).Assembly.Location)], new(OutputKind.DynamicallyLinkedLibrary));
        Assert.DoesNotContain(program.GetDiagnostics(), d => d.Severity == DiagnosticSeverity.Error);
        async Task<string[]> Find(string exceptions)
        {
            // Lowest layer first: Ground, then * for folders not listed, here Shop and Room, then
            // Shop/Lists. So Shop/Lists/All.cs lies above the other files in Shop.
            var options = new AnalyzerOptions([new Rows("# who\nGround\n*\nShop/Lists\n" + exceptions)]);
            var found = await program.WithAnalyzers([new LayerAnalyzer()], options).GetAnalyzerDiagnosticsAsync();
            // Sorted, so the test doesn't depend on the order in which the analyzer reports.
            return [.. found.Select(d => d.GetMessage()).Order()];
        }

        const string Up = "Ground/Tool.cs lies below Shop/Shop.cs and can't name its Shop: see layers.txt";
        const string Lists = "Room/Room.cs lies below Shop/Lists/All.cs and can't name its All: see layers.txt";
        // Tool names Shop from below, and Room names All from below. Room may name Shop, which is
        // in the same layer, and All may name both.
        Assert.Equal([Up, Lists], await Find(""));
        // The first exception silences the fault about All. The second matches no fault, so the
        // line itself is reported, while the fault in Tool.cs stays.
        Assert.Equal(["\"- Room/Room.cs Shop\" is mended: take the line out", Up], await Find("- Room/Room.cs All\n- Room/Room.cs Shop"));
    }
}
