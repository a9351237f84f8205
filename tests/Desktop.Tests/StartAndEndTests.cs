/*
 * Starts the built program as a separate process and judges it by exit code and standard error.
 * One test sets up a trouble beforehand and expects exit code 1 with a single helpful line; the
 * other asks a running program to end and expects code 0 and silence. Each test has its own data
 * folder, deleted afterwards.
 */
using System;
using System.Diagnostics;
using System.IO;
using System.Threading;
using Xunit;

namespace Desktop.Tests;

/// <summary>Runs the program itself, as a person on a troubled machine would.</summary>
public sealed class StartAndEndTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("desktop").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    static Process Start(string data, bool hidden, params (string Name, string Value)[] environment)
    {
        var start = new ProcessStartInfo("dotnet", [typeof(PhoneWindow).Assembly.Location, "--data", data, .. hidden ? new[] { "--hidden" } : []])
        {
            RedirectStandardError = true,
            RedirectStandardOutput = true,
        };
        // A null value leaves the variable out of the child's environment, which is how the "no
        // display" case hides the display.
        foreach (var (name, value) in environment)
            start.Environment[name] = value;
        var process = Process.Start(start);
        // Standard output is read and thrown away, because a full pipe would block the program.
        // Standard error is left for the tests to read.
        process.OutputDataReceived += static (_, _) => { };
        process.BeginOutputReadLine();
        return process;
    }

    [Theory]
    [InlineData("a file in place of the data folder", "name another folder with --data")]
    [InlineData("a store that can't be opened", "name another folder with --data")]
    [InlineData("no display", "or with --hidden")]
    [InlineData("an old driver", "update the graphics driver")]
    public void What_stops_the_program_is_one_sentence_that_says_what_to_do(string trouble, string advice)
    {
        string data = Path.Combine(folder, "data");
        if (trouble.StartsWith("a file"))
            File.WriteAllText(data, "");
        // A folder named server.db can't be opened as a database file.
        if (trouble.StartsWith("a store"))
            Directory.CreateDirectory(Path.Combine(data, "server.db"));
        // Only the display case runs without --hidden, as it needs a window to fail. The driver
        // case makes Mesa report OpenGL 3.0.
        using var process = trouble switch
        {
            "no display" => Start(data, false, ("DISPLAY", null), ("WAYLAND_DISPLAY", null), ("SDL_VIDEO_DRIVER", "x11")),
            "an old driver" => Start(data, true, ("MESA_GL_VERSION_OVERRIDE", "3.0")),
            _ => Start(data, true),
        };
        // Reading to the end comes before waiting, so a long message can't fill the pipe and hang
        // both sides. Trim removes the final line break, so any break found below means more than
        // one line.
        string said = process.StandardError.ReadToEnd().Trim();
        process.WaitForExit();
        Assert.Equal(1, process.ExitCode);
        Assert.Contains(advice, said);
        Assert.DoesNotContain('\n', said);
    }

    [Theory]
    [InlineData(0.9)]
    [InlineData(4)]
    public void Asked_to_end_it_ends_well_at_any_moment(double seconds)
    {
        // The test relies on the kill command and SIGTERM, which Windows doesn't have.
        if (OperatingSystem.IsWindows())
            return;
        using var process = Start(folder, true);
        // The delay counts from the moment the database appears, not from the process start, so
        // slow machines are asked at a comparable point.
        while (!File.Exists(Path.Combine(folder, "server.db")))
            Thread.Sleep(20);
        Thread.Sleep(TimeSpan.FromSeconds(seconds));
        using (var kill = Process.Start("kill", ["-TERM", process.Id.ToString()]))
            kill.WaitForExit();
        // The program has ten seconds to end by itself before the test fails.
        Assert.True(process.WaitForExit(10_000));
        Assert.Equal(0, process.ExitCode);
        Assert.Equal("", process.StandardError.ReadToEnd());
    }
}
