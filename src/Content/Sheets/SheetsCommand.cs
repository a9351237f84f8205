/*
 * Builds the content, then runs the makers of sheets one after another and prints how long each
 * took. A maker gets the repository to read from and the folder to write to. The makers run only
 * if the build succeeds, since several of them read its results.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using Content.Build;

namespace Content.Sheets;

/// <summary>Pictures of everything that there is, as sheets to look through.</summary>
static class SheetsCommand
{
    /// <summary>Each makes sheets whose names begin with its own.</summary>
    static readonly Dictionary<string, Action<string, string>> all = new()
    {
        ["people"] = PeopleSheets.Make,
        ["clothes"] = ClothesSheets.Make,
        ["clips"] = ClipSheets.Make,
        ["pairs"] = PairSheets.Make,
        ["actions"] = CardSheets.Make,
        ["things"] = ThingSheets.Make,
        ["rooms"] = RoomSheets.Make,
        ["flowers"] = FlowerSheets.Make,
        ["creatures"] = CreatureSheets.Make,
        ["pages"] = PageSheets.Make,
        ["panels"] = PanelSheets.Make,
    };

    public static int Run(string[] args)
    {
        // Names separated by commas, of which a part is enough: "only=people,rooms" runs two
        // makers, and "only=pa" runs pairs, pages and panels.
        string only = args.FirstOrDefault(a => a.StartsWith("only="))?["only=".Length..] ?? "";
        // The last argument is the folder for the sheets, so there has to be at least one.
        string repository = ContentBuild.FindRepository(), output = Path.GetFullPath(args[^1]);
        if (!ContentBuild.Build(repository, Path.Combine(repository, "build", "content")))
            return 1;
        foreach (var (name, make) in all)
            if (only.Split(',').Any(name.Contains))
            {
                var clock = Stopwatch.StartNew();
                make(repository, output);
                Console.WriteLine($"{name}: {clock.Elapsed.TotalSeconds:0.0} s");
            }
        return 0;
    }
}
