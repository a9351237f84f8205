/*
 * Prepares the program's content, runs its window or bench, and turns what goes wrong into a
 * message and exit code 1. A "content" folder beside the program marks an installed copy, which is
 * only checked; without it the content is built from the repository. When the window asks for a
 * restart, the same arguments go to a new process, whose exit code becomes this one's.
 */
using System;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Content.Build;
using Desktop;
using Engine;
using Host;
using SkiaSharp;

SpareMemory.KeepTogether();
try
{
    var options = Options.Read(args);
    if (options.Help)
    {
        Console.WriteLine(Options.Known);
        return 0;
    }
    // Looks through the system's fonts, which takes as long as all that comes before they are needed.
    _ = Task.Run(static () => SKFontManager.Default);
    PhoneApp.LoadAhead();
    var data = new DataFolder(options.Data);
    string content = Path.Combine(AppContext.BaseDirectory, "content");
    bool isInstalled = Directory.Exists(content);
    if (!isInstalled)
    {
        string repository = ContentBuild.FindRepository();
        content = Path.Combine(repository, "build", "content");
        if (!ContentBuild.Build(repository, content))
            return 1;
    }
    else if (ContentBuild.FindDamage(content) is { } file)
        throw new PlatformException($"{file} is missing or damaged: install the program again.");
    bool again;
    int code;
    // The log is closed at the end of this block, before a restart, because the next process moves
    // the same program.log aside.
    using (var log = new ProgramLog(data.Path, options.Log))
    {
        try
        {
            if (options.Bench != null)
                return BenchWindow.Run(options, data.Path, content);
            using var program = new PhoneWindow(options, data, content, log);
            code = program.Run();
            again = program.RestartAsked;
        }
        catch (Exception e)
        {
            // Written here while the log is still open; the outer handlers then choose the
            // message.
            log.End(e);
            throw;
        }
    }
    if (again)
    {
        if (!isInstalled)
            ContentBuild.ForgetPackages(content);
        else if (ContentBuild.FindDamage(content, thorough: true) is { } damaged)
            throw new PlatformException($"{damaged} is missing or damaged: install the program again.");
        if (Directory.Exists(AssetPackage.SandboxFolder))
            Directory.Delete(AssetPackage.SandboxFolder, true);
        string program = Environment.ProcessPath;
        // Run as "dotnet some.dll", the process path is dotnet itself, so the assembly has to come
        // first among the arguments.
        bool isHost = Path.GetFileNameWithoutExtension(program) == "dotnet";
        using var next = Process.Start(program, isHost ? [typeof(PhoneWindow).Assembly.Location, .. args] : args);
        next.WaitForExit();
        return next.ExitCode;
    }
    return code;
}
catch (Exception e) when (e is ArgumentException or PlatformException or InvalidDataException or DirectoryNotFoundException or UnauthorizedAccessException)
{
    // DirectoryNotFoundException is an IOException too, so this handler has to stand before the
    // next one for its message to be shown as it is.
    return Refuse(e.Message);
}
catch (IOException e)
{
    return Refuse($"The program can't reach its files: {e.Message} Mend that, or name another folder with --data.");
}
catch (Exception e)
{
    Console.Error.WriteLine(e);
    return Refuse("The program has met a fault that it can't mend: start it again, and install it again if that doesn't help.");
}
finally
{
    ProgramEnd.LeaveLibrariesAlone();
}

// Who starts it by a click sees no terminal.
int Refuse(string why)
{
    Console.Error.WriteLine(why);
    if (!args.Contains("--hidden"))
        Window.Tell("Kivoro", why);
    return 1;
}
