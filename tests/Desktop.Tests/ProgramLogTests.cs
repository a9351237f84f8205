/*
 * Checks the program's log files by writing through the global Log while a ProgramLog is open on a
 * temporary folder. The short log leaves out debug lines and the optional full log has them, but
 * both mask secrets. A second ProgramLog on the same folder stands for the next run.
 */
using System;
using System.IO;
using Engine;
using Xunit;

namespace Desktop.Tests;

public sealed class ProgramLogTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("log").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    string Text(string file) => File.ReadAllText(Path.Combine(folder, file));

    [Fact]
    public void What_went_wrong_stands_in_the_data_folder_without_secrets()
    {
        using (new ProgramLog(folder, Path.Combine(folder, "all.log")))
        {
            Log.Error("""refused: {"user":"mia","token":"a1b2","phone_number":"0170 1234"}""");
            // Equal messages in a row are folded: four warnings leave one line and a note of 3
            // more.
            for (int i = 0; i < 4; i++)
                Log.Warning("slow");
            Log.Debug("chatter, password=abc");
        }
        string kept = Text("program.log");
        Assert.Contains("""E refused: {"user":"mia","token":"***","phone_number":"***"}""", kept);
        Assert.Contains("W slow", kept);
        Assert.Contains("(and 3 more times)", kept);
        Assert.DoesNotContain("chatter", kept);
        Assert.Contains("D chatter, password=***", Text("all.log"));

        using (new ProgramLog(folder))
            Log.Info("the next run");
        // Opening the log again moves the last run's text, unchanged, to program.old.log before a
        // new one begins.
        Assert.Equal(kept, Text("program.old.log"));
        Assert.Contains("the next run", Text("program.log"));
    }
}
