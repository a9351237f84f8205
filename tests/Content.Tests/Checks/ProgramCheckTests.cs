/*
 * Checks the tools that read texts out of compiled programs: one finds each text with its taker
 * and source line, the other follows texts to a parameter or field. This assembly serves as the
 * sample, so the small helpers below and the calls to them are test data. The last test runs the
 * whole check on the built content.
 */
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Content.Build;
using Content.Checks;
using Xunit;

namespace Content.Tests;

public class ProgramCheckTests
{
    const string Folder = "Assets/Somewhere/";

    [Fact]
    public void Texts_of_a_program_are_whole_and_know_who_takes_them()
    {
        // Only here to be found in the assembly. It must stay on one line with this indentation,
        // because the source line is compared below.
        File.Exists(Folder + "else.prefab");
        var text = Assert.Single(ProgramTexts.Read(typeof(ProgramCheckTests).Assembly.Location), t => t.Text == Folder + "else.prefab" && t.TakenBy == "File.Exists");
        Assert.EndsWith("ProgramCheckTests.cs", text.File);
        Assert.Equal("        File.Exists(Folder + \"else.prefab\");", File.ReadLines(text.File).ElementAt(text.Line - 1));
    }

    sealed class Order
    {
        public string Place;
    }

    /// <summary>
    /// Where the followed texts arrive: index 0 is the service, index 1 the action.
    /// </summary>
    static void Say(string service, string action) => _ = service + action;

    static void Wrap(Order order, string action) => Say(order.Place, action);

    static async Task SayLater(string part)
    {
        // Used after the await, so the text has to be followed across the pause.
        string whole = "first/" + part;
        await Task.Yield();
        Say(part.Length > 2 ? "Long" : "Short", whole);
    }

    /// <summary>What the contract between the two programs is read with.</summary>
    [Fact]
    public void Texts_are_followed_through_helpers_records_and_awaits()
    {
        Wrap(new Order { Place = "Shop" }, "buy");
        _ = SayLater("second");
        var flow = new TextFlow([typeof(ProgramCheckTests).Assembly.Location]);
        string Arriving(int index) => string.Join(' ', flow.AtParameter("Content.Tests.ProgramCheckTests.Say", index).Select(a => a.Text).Order());
        // Short arrives too, though "second" would only choose Long: the flow is read from the
        // code, not from a run.
        Assert.Equal("Long Shop Short", Arriving(0));
        Assert.Equal("buy first/second", Arriving(1));
        var text = Assert.Single(flow.AtField("Place"));
        Assert.Contains("Wrap(new Order", File.ReadLines(text.File).ElementAt(text.Line - 1));
    }

    /// <summary>Needs a content build, as the walks do.</summary>
    [Fact]
    public void The_program_finds_all_that_it_asks_for()
    {
        string repository = ContentBuild.FindRepository();
        Assert.Empty(ProgramCheck.Run(repository, Path.Combine(repository, "build", "content")));
    }
}
