/*
 * Picks a command by the first word of the command line and hands it the remaining words. Run
 * looks the word up in the table, checks the last argument against the command's option text, and
 * returns the command's own exit code. The same table feeds the help, so a new entry is both
 * callable and listed.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Content;

/// <summary>Tools for those who make content, by their first word.</summary>
static class Commands
{
    /// <summary>
    /// Options is more than help text: unless it is empty or ends in "]", Run demands a closing
    /// argument.
    /// </summary>
    sealed record Command(string Options, string Does, Func<string[], int> Run);

    static readonly Dictionary<string, Command> all = new()
    {
        ["build"] = new("[--out DIR] [unchecked]", "makes everything that the program loads, as far as its sources have changed, and checks that it fits the program", Build.ContentBuild.Run),
        ["contract"] = new("", "lists what the 3D part and the phone app say to each other, and where", Checks.CheckCommand.Contract),
        ["unnamed"] = new("", "lists types of the features that nothing names", Checks.UnnamedTypes.Run),
        ["check"] = new("", "names what the built program asks for and content lacks", Checks.CheckCommand.Run),
        ["sheets"] = new("[only=people,clothes,clips,actions,things,rooms,panels] DIR", "pictures all that there is, on sheets", Sheets.SheetsCommand.Run),
        ["preview"] = new("[look=NAME,...] [wear=PIECE,...] [each=KIND] [view=...] [pose=...] [face=SHAPE,...] [level=0] [columns=4] [width=450] [height=620] [count=1] [engine=1] FILE",
            "pictures avatars: in looks, with other pieces on, or in every piece of a kind", PreviewCommand.Run),
        ["clips"] = new("[look=mia] [turn=22] [zoom=1] [count=10] [from=0] [to=1] [width=156] [height=290] NAME,NAME* FILE", "pictures animations as strips", Animation.ClipPreview.Run),
        ["sounds"] = new("[only=TEXT] DIR", "plays sounds and music into wave files, and tells how long and how loud they are", Sounds.SoundsCommand.Run),
        ["learn"] = new("[on|topics] [test]", "learns from content/talk/said what friends may answer, anew or on top of what it knows, or from the examples which sentences mean the same; takes a good while", Talk.LearnCommand.Run),
        ["record"] = new("NAME FILE", "writes the class that a file of JSON can be read into", Records.JsonParse.Run),
        ["panels"] = new("[only=TEXT,...] [hidden=1] DIR", "pictures the templates of panels and items, those that nothing opens, too", Layouts.PanelsCommand.Run),
    };

    public static int Run(string[] args)
    {
        // Without any words, content is built.
        string name = args.FirstOrDefault("build");
        if (all.TryGetValue(name, out var command))
        {
            string[] rest = [.. args.Skip(1)];
            // Only the last word is checked, and it must not be a setting. "preview look=mia"
            // prints the usage and returns 1, while "preview look=mia a.png" runs.
            if (command.Options.EndsWith(']') || command.Options == "" || rest.Length > 0 && !rest[^1].Contains('='))
                return command.Run(rest);
            Console.Error.WriteLine($"{name} {command.Options}");
            return 1;
        }
        // Asking for help returns 0. An unknown word gets the same list, but also an error line
        // and 1, so scripts notice it.
        bool asks = name is "help" or "--help" or "-h";
        if (!asks)
            Console.Error.WriteLine($"There is no \"{name}\".");
        Console.WriteLine("Makes and shows the program's content. docs/content.md tells how to add some.\n");
        foreach (var (word, known) in all)
            Console.WriteLine($"  {word} {known.Options}\n      {known.Does}");
        return asks ? 0 : 1;
    }
}
