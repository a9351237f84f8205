using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Content.Build;

namespace Content.Avatar;

/// <summary>Tells by its sources whether a piece of the wardrobe is still the same: its own file counts, and what all pieces share.</summary>
public sealed partial class PieceSources
{
    const string Wardrobe = "src/Content/Avatar/Wardrobe";

    readonly string shared;
    readonly Dictionary<string, string> texts = [], classes = [];

    /// <param name="inputs">Of the step that makes the pieces.</param>
    public PieceSources(string repository, string[] inputs)
    {
        string own = Path.Combine(repository, Wardrobe);
        string[] files = [.. inputs.Select(i => Path.Combine(repository, i))
            .SelectMany(p => Directory.Exists(p) ? Directory.GetFiles(p, "*.cs", SearchOption.AllDirectories) : [p])
            .Order(StringComparer.Ordinal)];
        shared = Kept.Key([.. files.Where(f => !f.StartsWith(own)).Select(File.ReadAllText)]);
        // A program that is older than its sources makes other pieces than they say.
        var built = File.GetLastWriteTimeUtc(typeof(PieceSources).Assembly.Location);
        if (files.Any(f => File.GetLastWriteTimeUtc(f) > built))
            shared += built.Ticks;
        foreach (string file in Directory.GetFiles(own, "*.cs", SearchOption.AllDirectories))
        {
            string text = File.ReadAllText(file);
            foreach (Match type in ClassName().Matches(text))
                texts[type.Groups[1].Value] = text;
        }
        foreach (var (piece, type) in AvatarLibrary.Classes)
            classes.Add(piece, type.Name);
    }

    public string KeyOf(string piece)
    {
        var needed = new SortedSet<string>(StringComparer.Ordinal);
        if (classes.TryGetValue(piece, out string type))
            Add(type);
        return Kept.Key([shared, .. needed.Select(n => texts[n])]);

        void Add(string name)
        {
            if (texts.TryGetValue(name, out string text) && needed.Add(name))
                foreach (Match word in Word().Matches(text))
                    Add(word.Value);
        }
    }

    [GeneratedRegex(@"\bclass (\w+)")]
    private static partial Regex ClassName();

    [GeneratedRegex(@"\b[A-Z]\w+")]
    private static partial Regex Word();
}
