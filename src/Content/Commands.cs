using System;
using System.Collections.Generic;

namespace Content;

/// <summary>Tools for those who make content, by their first word.</summary>
static class Commands
{
    static readonly Dictionary<string, Func<string[], int>> all = new()
    {
        ["preview"] = PreviewCommand.Run,
        ["panels"] = Layouts.PanelsCommand.Run,
        ["clips"] = Animation.ClipPreview.Run,
        ["check"] = Checks.CheckCommand.Run,
        ["sheets"] = Sheets.SheetsCommand.Run,
    };

    public static int Run(string[] args)
    {
        if (all.TryGetValue(args[0], out var command))
            return command(args[1..]);
        Console.Error.WriteLine($"There is no \"{args[0]}\". Known: build {string.Join(' ', all.Keys)}");
        return 1;
    }
}
