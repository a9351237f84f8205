/*
 * Lists the types declared under src/HotUpdate whose names occur nowhere else in the sources,
 * content, tests and walks. Run first gathers the declared names and the words of all files, and
 * compares only then, since a use may be read before its declaration. The check is by word, so a
 * namesake or a mention in a text file counts as a use.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Content.Build;

namespace Content.Checks;

/// <summary>Types of the features that nothing names but their own declaration. Many wait for their feature.</summary>
static partial class UnnamedTypes
{
    public static int Run(string[] args)
    {
        string repository = ContentBuild.FindRepository();
        var named = new HashSet<string>();
        var declared = new SortedDictionary<string, string>(StringComparer.Ordinal);
        foreach (string folder in new[] { "src", "content", "tests", "walks" })
            foreach (string file in Directory.EnumerateFiles(Path.Combine(repository, folder), "*", SearchOption.AllDirectories))
            {
                string path = Path.GetRelativePath(repository, file).Replace('\\', '/');
                if (path.Contains("/obj/") || path.Contains("/bin/")
                    || Path.GetExtension(path) is not (".cs" or ".txt" or ".json" or ".bind" or ".walk"))
                    continue;
                string text = File.ReadAllText(file);
                if (path.EndsWith(".cs"))
                {
                    if (path.StartsWith("src/HotUpdate/"))
                        foreach (Match match in Declaration().Matches(text))
                            declared[match.Groups["name"].Value] = path;
                    // Takes out what would make a type name itself: comments first, then "class
                    // Foo", then "public Foo(". In "class Foo : Bar" the word Bar stays, and so
                    // does "new Foo(".
                    text = Constructor().Replace(Declaration().Replace(Remark().Replace(text, ""), ""), "");
                }
                foreach (var word in Word().EnumerateMatches(text))
                    named.Add(text.Substring(word.Index, word.Length));
            }
        var unnamed = declared.Where(d => !named.Contains(d.Key)).ToArray();
        foreach (var (name, path) in unnamed.OrderBy(u => u.Value, StringComparer.Ordinal))
            Console.WriteLine($"{path}: {name}");
        Console.WriteLine($"{unnamed.Length} types are named nowhere");
        return 0;
    }

    [GeneratedRegex(@"\b(class|struct|record|enum|interface)\s+(?<name>[A-Z_]\w*)")]
    private static partial Regex Declaration();

    /// <summary>
    /// Allows a single word between the modifier and the parenthesis, so "public void Foo(" is not
    /// taken for a constructor.
    /// </summary>
    [GeneratedRegex(@"\b(public|internal|protected|private)\s+[A-Z_]\w*\s*\(")]
    private static partial Regex Constructor();

    [GeneratedRegex("//.*")]
    private static partial Regex Remark();

    [GeneratedRegex(@"[A-Za-z_]\w*")]
    private static partial Regex Word();
}
