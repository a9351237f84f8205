using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;

namespace Host.People;

/// <summary>Chinese words have no endings, so a pattern of a few of them tells well what a sentence is about: content/talk/patterns-chinese.txt, whose first lines explain the form.</summary>
static partial class Patterns
{
    const string Asks = "asks ", Also = "also ", After = "after ", Among = "among ", Whatever = "whatever ", AnyWords = "(?<any>[^。！？]{0,14}?)", Echo = "(?<echo>[^，。！？!? ]{1,9}?)", Start = "(?<=^|[，。！？!? ])", End = "(?=[了的啊呀啦吧呢哈嘛诶~～]*(?:[，。！？!?…]|$))";

    /// <summary>A word in passing isn't what a sentence is about.</summary>
    const float Least = 0.45f;

    /// <summary>What the talk is about tells as much as some more words.</summary>
    const int Known = 8;

    /// <param name="IsLast">Says something about anything.</param>
    sealed record Entry(Regex Pattern, bool? IsQuestion, string[] Moods, Regex Among, bool IsLast, Topic Topic);

    public static readonly IReadOnlyList<Topic> Topics = [.. Talk.Read("patterns-chinese").Topics.Where(topic => topic.Step == null)];

    static readonly Lazy<List<Entry>> all = new(() => [.. Topics.Select(Read)]);

    /// <summary>Takes a moment: better aside.</summary>
    public static void Prepare() => _ = all.Value;

    static Entry Read(Topic topic)
    {
        var (name, moods) = (topic.Name, Array.Empty<string>());
        if (name.StartsWith(After, StringComparison.Ordinal)) (moods, name) = (name[After.Length..name.IndexOf(':')].Split(' '), name[(name.IndexOf(':') + 1)..].Trim());
        Regex among = null;
        if (name.StartsWith(Among, StringComparison.Ordinal)) (among, name) = (new(name[Among.Length..name.IndexOf("): ", StringComparison.Ordinal)] + ")", RegexOptions.ExplicitCapture | RegexOptions.CultureInvariant), name[(name.IndexOf("): ", StringComparison.Ordinal) + 3)..]);
        var isLast = moods.Length > 0 || name == "." || name.StartsWith(Whatever, StringComparison.Ordinal);
        if (name.StartsWith(Whatever, StringComparison.Ordinal)) name = name[Whatever.Length..];
        bool? asks = name.StartsWith(Also, StringComparison.Ordinal) ? null : name.StartsWith(Asks, StringComparison.Ordinal);
        if (asks != false) name = name[name.IndexOf(' ')..].Trim();
        return new(new(string.Concat(name.Select((sign, i) => sign switch { '…' => AnyWords, '*' => Echo, '^' when i == 0 || name[i - 1] != '[' => Start, '$' => End, _ => sign.ToString() })), RegexOptions.ExplicitCapture | RegexOptions.CultureInvariant), asks, moods, among, isLast, topic);
    }

    /// <summary>What there is to answer, the best first, each with what its * stands for.</summary>
    /// <param name="said">In short characters.</param>
    /// <param name="mood">In which the talk is.</param>
    /// <param name="before">What they have said before that, likewise.</param>
    /// <param name="isRough">What fits when nothing else does.</param>
    public static IEnumerable<(Topic Topic, string Echo)> In(string said, bool isQuestion, string mood, string before, bool isRough)
    {
        said = Gap().Replace(said.Trim(), "，");
        var found = new List<(Topic Topic, string Echo, int Told)>();
        foreach (var (pattern, asks, moods, among, isLast, topic) in all.Value)
        {
            if (topic.IsRough != isRough || asks == !isQuestion || moods.Length > 0 && !moods.Contains(mood) || among?.IsMatch($"{before} {said}") == false || pattern.Match(said) is not { Success: true } match) continue;
            // Some things aren't for patterns.
            if (topic.Lines.Count == 0) return [];
            var told = isLast ? 0 : match.Length - match.Groups["any"].Captures.Sum(any => any.Length);
            if (isLast || told >= Least * said.Length) found.Add((topic, match.Groups["echo"] is { Success: true } echo ? Turned(echo.Value) : null, among == null || isLast ? told : told + Known));
        }
        // The more words a pattern knows, the surer it is.
        return found.OrderByDescending(one => one.Told).Select(one => (one.Topic, one.Echo));
    }

    /// <summary>From the other side; null where that is hard to tell.</summary>
    static string Turned(string words) => words.IndexOfAny(['你', '您', '咱']) >= 0 ? null : words.Replace('我', '你');

    [GeneratedRegex(@"(?<=[\u4e00-\u9fff])\s+(?=\S)|(?<=\S)\s+(?=[\u4e00-\u9fff])")]
    private static partial Regex Gap();
}
