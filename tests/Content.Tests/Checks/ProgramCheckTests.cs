using System.IO;
using System.Linq;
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
        File.Exists(Folder + "else.prefab");
        var text = Assert.Single(ProgramTexts.Read(typeof(ProgramCheckTests).Assembly.Location), t => t.Text == Folder + "else.prefab" && t.TakenBy == "File.Exists");
        Assert.EndsWith("ProgramCheckTests.cs", text.File);
        Assert.Equal("        File.Exists(Folder + \"else.prefab\");", File.ReadLines(text.File).ElementAt(text.Line - 1));
    }

    /// <summary>Needs a content build, as the walks do.</summary>
    [Fact]
    public void The_program_finds_all_that_it_asks_for()
    {
        string repository = ContentBuild.FindRepository();
        Assert.Empty(ProgramCheck.Run(repository, Path.Combine(repository, "build", "content")));
    }
}
