/*
 * Reads the .bind files of a folder into templates with their named elements. An unindented line
 * opens a template and the indented lines after it add elements, so the order of lines matters.
 * Templates are yielded while reading, and a missing folder gives none.
 */
using System.Collections.Generic;
using System.IO;
using System.Text.RegularExpressions;

namespace Content.Build;

/// <summary>A template's named elements, as the lists in content/bindings give them.</summary>
public sealed record BoundTemplate(string Path, List<(string Name, string Kind)> Elements);

static partial class BindingLists
{
    /// <summary>Those of the folder that say which template they are for.</summary>
    public static IEnumerable<BoundTemplate> Read(string folder)
    {
        foreach (var file in Directory.Exists(folder) ? Directory.GetFiles(folder, "*.bind", SearchOption.AllDirectories) : [])
        {
            BoundTemplate template = null;
            foreach (string line in File.ReadLines(file))
            {
                // The test for a blank line comes first, because line[0] throws on an empty one.
                if (line.Trim() == "" || line[0] == '#')
                    continue;
                if (!char.IsWhiteSpace(line[0]))
                {
                    // Only now is the previous template complete; the last one of a file is handed
                    // out after the loop.
                    if (template != null)
                        yield return template;
                    // The path is all that follows the first space. A heading without one sets the
                    // template to null, and its elements are skipped.
                    string path = line.Contains(' ') ? line[line.IndexOf(' ')..].Trim() : "";
                    template = path == "" ? null : new(path, []);
                }
                else if (template != null && Element().Match(line) is { Success: true } element)
                {
                    template.Elements.Add((element.Groups["name"].Value, element.Groups["kind"].Value));
                }
            }
            if (template != null)
                yield return template;
        }
    }

    /// <summary>
    /// Quotes allow spaces in a name, and anything from " = " on is dropped: an indented "Big
    /// Title" Text = x gives the name Big Title and the kind Text.
    /// </summary>
    [GeneratedRegex("""^\s+(?:"(?<name>[^"]+)"|(?<name>\S+))\s+(?<kind>.+?)(?:\s=\s.*)?$""")]
    private static partial Regex Element();
}
