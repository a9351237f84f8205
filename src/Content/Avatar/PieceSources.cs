/*
 * Computes a key for a wardrobe piece that changes when source text it depends on changes. The
 * constructor hashes the shared code once and maps each class in the wardrobe folder to its file's
 * text; KeyOf then gathers the files a piece reaches.
 */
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
    const string Clothes = "src/Content/Avatar/Wardrobe";

    readonly string shared;
    readonly Dictionary<string, string> texts = [], classes = [];

    /// <param name="inputs">Of the step that makes the pieces.</param>
    public PieceSources(string repository, string[] inputs)
    {
        string own = Path.Combine(repository, Clothes);
        shared = Kept.KeyOfCode(repository, inputs, f => !f.StartsWith(own));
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
        // Sorted by ordinal, so the key does not depend on the order in which names are found.
        var needed = new SortedSet<string>(StringComparer.Ordinal);
        if (classes.TryGetValue(piece, out string type))
            Add(type);
        return Kept.Key([shared, .. needed.Select(n => texts[n]), .. Wardrobe.BoxClothes.Pieces.TryGetValue(piece, out var won) ? [$"{won.Dye}"] : Array.Empty<string>()]);

        // Follows capitalised words that name wardrobe classes, from file to file. needed.Add is
        // false for a name already met, which ends cycles.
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
