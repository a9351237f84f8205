/*
 * Parses descriptions line by line into skills. Read strips comments, remembers the menu and
 * reports a line that is wrong, then goes on with the next. ReadLine takes a line apart into head,
 * chains of nodes and card, and throws a FormatException for what it can't accept. The skills of
 * all files read by one reader gather in one list, and the menu stays set from one file to the
 * next.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;

namespace Content.Skills;

/// <summary>
/// Reads content/skills: "KIND ID: NODE, NODE". A node is a clip; "as ID" names it, "called NAME" is for features that look for a name, "x3" says how often it plays (x0 for ever), and
/// "a > b" goes from one to the next, "a > b >" round and round. Below a line "menu NAME" stand those that people pick, with "| MOOD MOMENT LOOK" behind.
/// </summary>
public sealed partial class SkillReader(Action<string, int, string> report)
{
    readonly List<SkillDraft> skills = [];
    string menu;

    public IReadOnlyList<SkillDraft> Skills => skills;

    public void Read(string file)
    {
        int line = 0;
        foreach (string raw in File.ReadLines(file))
        {
            line++;
            // A # begins a comment anywhere in the line, not only at its start.
            string text = raw.Split('#')[0].Trim();
            if (text == "")
                continue;
            try
            {
                if (text.StartsWith("menu "))
                    menu = text[5..];
                else
                    skills.Add(ReadLine(text, line));
            }
            catch (FormatException e)
            {
                report(file, line, e.Message);
            }
        }
    }

    SkillDraft ReadLine(string text, int line)
    {
        if (Head().Match(text) is not { Success: true } head)
            throw new FormatException("expected \"KIND ID: CLIP\"");
        string id = head.Groups["id"].Value;
        if (!SkillKind.All.TryGetValue(head.Groups["kind"].Value, out var kind))
            throw new FormatException($"there is no kind \"{head.Groups["kind"].Value}\"; known: {string.Join(' ', SkillKind.All.Keys)}");
        // Just one bar parts nodes from card. With two, the whole rest is taken for nodes, and the
        // node pattern refuses it.
        var (all, card) = text[head.Length..].Split('|') is [var before, var after] ? (before, Card(after)) : (text[head.Length..], null);
        var nodes = new List<NodeDraft>();
        foreach (string chain in all.Split(','))
        {
            var steps = chain.Split('>').ToList();
            // "a > b >" begins again after b.
            bool isRound = steps.RemoveAll(step => step.Trim() == "") > 0;
            // In a round the last node needs the id of the first, which is therefore read ahead.
            string next = isRound ? Read(steps[0], true).Id : null;
            // Backwards, since a node has to know the id of the one after it. For "a > b" b comes
            // first with no next, then a with b's id.
            foreach (string step in Enumerable.Reverse(steps))
            {
                nodes.Add(Read(step, next != null) with { Next = next ?? "" });
                next = nodes[^1].Id;
            }
            // Puts this chain back in the order it was written; earlier chains stay as they are.
            nodes.Reverse(nodes.Count - steps.Count, steps.Count);

            NodeDraft Read(string step, bool goesOn)
            {
                if (Node().Match(step.Trim()) is not { Success: true } node)
                    throw new FormatException($"\"{step.Trim()}\" is no node");
                string clip = node.Groups["clip"].Value;
                // A count in the text wins. Otherwise a node plays once if another follows or the
                // kind doesn't loop, else for ever: in a pose "a > b" a gets 1 and b gets 0.
                int times = node.Groups["times"].Success ? int.Parse(node.Groups["times"].Value) : goesOn || !kind.Loops ? 1 : 0;
                return new(node.Groups["as"].Success ? node.Groups["as"].Value : $"{id}_{clip}", clip, times, "") { Name = node.Groups["called"].Success ? node.Groups["called"].Value : clip };
            }
        }
        // Ids default to skill and clip, so a clip used twice in one skill needs "as" for one of
        // them. Later dictionaries by node id rely on this.
        if (nodes.GroupBy(n => n.Id).FirstOrDefault(g => g.Count() > 1) is { } twins)
            throw new FormatException($"two nodes are called {twins.Key}");
        return new(id, kind, nodes, line) { Number = head.Groups["number"].Success ? long.Parse(head.Groups["number"].Value) : 0, Card = card };
    }

    /// <summary>
    /// A card needs a menu line somewhere above it, as well as exactly three words.
    /// </summary>
    CardDraft Card(string text) =>
        menu != null && text.Trim().Split(' ') is [var mood, var moment, var look] && float.TryParse(moment, CultureInfo.InvariantCulture, out float seconds)
            ? new(menu, mood, seconds, look)
            : throw new FormatException("expected \"| MOOD MOMENT LOOK\" below a menu");

    [GeneratedRegex(@"^(?<kind>\w+)\s+(?<id>\w+)(\s+(?<number>\d+))?\s*:\s*")]
    private static partial Regex Head();

    /// <summary>
    /// The options are free to be left out but not to change places: "wave as hi x3" fits, "wave x3
    /// as hi" doesn't.
    /// </summary>
    [GeneratedRegex(@"^(?<clip>\w+)(\s+as\s+(?<as>\w+))?(\s+called\s+(?<called>\w+))?(\s+x(?<times>\d+))?$")]
    private static partial Regex Node();
}
