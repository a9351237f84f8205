using System;
using System.IO;
using Content.Build;
using Desktop;
using Engine;

try
{
    // Mesa's own drawing thread: it must be on before the graphics driver loads.
    if (Environment.GetEnvironmentVariable("mesa_glthread") == null)
        Environment.SetEnvironmentVariable("mesa_glthread", "true");
    var options = Options.Read(args);
    if (options.Help)
    {
        Console.WriteLine(Options.Known);
        return 0;
    }
    string content = Path.Combine(AppContext.BaseDirectory, "content");
    if (!Directory.Exists(content))
    {
        string repository = ContentBuild.FindRepository();
        content = Path.Combine(repository, "build", "content");
        if (!ContentBuild.Build(repository, content))
            return 1;
    }
    using var program = new PhoneWindow(options, content);
    return program.Run();
}
catch (Exception e) when (e is ArgumentException or PlatformException or DirectoryNotFoundException or UnauthorizedAccessException)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}
catch (IOException e)
{
    Console.Error.WriteLine($"The program can't keep its files: {e.Message} Free some space, or name another folder with --data.");
    return 1;
}
