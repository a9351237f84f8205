/*
 * Checks what LogManager and its file sink write, when they begin and how they cope with a failing
 * disk. Output methods are enabled first, Init then starts the file, and messages logged before
 * that are not written. Each test disposes the log before it reads the file, because the sink
 * works asynchronously and lines could still be on their way.
 */
using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace HotUpdate.Tests;

public class LogFileTests : RunningTest
{
    [Fact]
    public void Silent_until_started_then_one_file_a_run_and_ten_old_ones()
    {
        var logs = LogManager.Instance;
        logs.EnableLogMethod(LogManager.LogMethod.File, true);
        logs.Log(LogManager.LogLevel.Info, LogManager.LogType.Main, "early");
        // Enabling the file method doesn't even create the folder; that is left to Init.
        Assert.False(Directory.Exists(logs.GetLogDir()));

        Directory.CreateDirectory(logs.GetLogDir());
        // Twelve old files, of which ten survive. With the one for this run that makes the 11
        // counted below.
        for (int i = 10; i < 22; i++)
            File.WriteAllText(Path.Combine(logs.GetLogDir(), $"2020-01-{i}.log"), "");
        Assert.True(logs.Init());
        logs.Log(LogManager.LogLevel.Info, LogManager.LogType.Main, "started {0}", 1);
        // Without arguments the text must not be treated as a format string, where these braces
        // would be an error.
        logs.Log(LogManager.LogLevel.Info, LogManager.LogType.Main, "{braces}");
        logs.LogFile(LogManager.MessageKind.Warning, LogManager.LogType.Net, "x");
        // A type that is switched off drops even its errors, so this line is missing from the
        // file.
        logs.EnableLog(LogManager.LogType.UI, false);
        logs.Log(LogManager.LogLevel.Error, LogManager.LogType.UI, "off");
        string file = Path.Combine(logs.GetLogDir(), logs.GetLogFileName());
        logs.Dispose();

        Assert.Equal(11, Directory.GetFiles(logs.GetLogDir()).Length);
        // The first 25 characters of a line are a prefix that is skipped here.
        Assert.Equal(["[I][Main]started 1", "[I][Main]{braces}", "[Net][W]x"], File.ReadLines(file).Select(l => l[25..]));
    }

    [Fact]
    public void What_is_too_small_for_the_engines_log_reaches_the_file_all_the_same()
    {
        Expect("[Net]fatal");
        var logs = LogManager.Instance;
        logs.EnableLogMethod(LogManager.LogMethod.All, true);
        // This level limits what the engine's log shows. The Info line below it still reaches the
        // file.
        logs.SetEditorLogLevel(LogManager.LogLevel.Warning);
        Assert.True(logs.Init());
        string file = Path.Combine(logs.GetLogDir(), logs.GetLogFileName());
        var shown = new List<string>();
        // A named function, so that the same handler can be removed again below.
        void Show(string text, string trace, Engine.LogKind kind) => shown.Add(text);
        Engine.Log.Received += Show;
        logs.Log(LogManager.LogLevel.Info, LogManager.LogType.Net, "small");
        logs.Log(LogManager.LogLevel.Warning, LogManager.LogType.Net, "large");
        // With a null exception the message alone is logged, marked P in the file.
        logs.LogException(LogManager.LogType.Net, null, "fatal");
        Engine.Log.Received -= Show;
        logs.Dispose();

        Assert.Equal(["[Net]large", "[Net]fatal"], shown.Select(l => l.Trim()));
        string written = File.ReadAllText(file);
        Assert.Contains("][I][Net]small", written);
        Assert.Contains("][W][Net]large=>", written);
        Assert.Contains("][P][Net]fatal", written);
    }

    [Fact]
    public void A_disk_that_fails_holds_up_nobody()
    {
        // On Linux this device opens normally but refuses each write as if the disk were full. On
        // systems without it the test returns early and counts as passed.
        if (!File.Exists("/dev/full"))
            return;
        var sink = new AsyncFileLogSink();
        Assert.True(sink.Init("/dev/full", 2));
        for (int i = 0; i < 100; i++)
            sink.Log("line");
        sink.Dispose();
        // A hundred lines fail to be written, but the failure is reported once.
        Assert.Single(Errors);
    }
}
