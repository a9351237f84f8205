using System;
using System.Collections.Generic;
using System.Linq;
using Host.People.Meaning;

namespace Host.People;

/// <summary>What there is to say in Chinese to what somebody mentions: a cat, a boss, the middle of the night. content/talk/things-chinese.txt.</summary>
static class ChineseThings
{
    static readonly Lazy<(Topic[] Topics, Alike Alike)> all = new(() => Talk.Text("things-chinese") is var text ? ([.. new Talk(text).Topics.Where(topic => topic.Step == null)], new Alike(text)) : default);

    public static IReadOnlyList<Topic> Topics => all.Value.Topics;
    public static Alike Alike => all.Value.Alike;

    /// <summary>What suits such news, the best first.</summary>
    /// <param name="said">In short characters.</param>
    /// <param name="moods">Of the news.</param>
    /// <param name="onlyThese">Nothing that would suit all else, too.</param>
    /// <param name="isUnsure">Whether it may be other news, too.</param>
    public static IEnumerable<(Topic Topic, List<Line> Lines)> In(string said, string[] moods, bool onlyThese, bool isUnsure)
    {
        var found = Alike.In(said).Select(one => (Topic: Topics[one.Line], one.IsFirst)).OrderBy(one => one.Topic.IsRough).ToList();
        // Who is only mentioned isn't asked about.
        return found.Where(one => !isUnsure || !one.Topic.IsRough).Select(one => (one.Topic, one.Topic.Lines.FindAll(line => moods.Contains(line.Mood))))
            .Concat(onlyThese ? [] : found.Where(one => one.IsFirst || !one.Topic.IsRough).Select(one => (one.Topic, one.Topic.Lines.FindAll(line => line.Mood == one.Topic.Mood)))).Where(one => one.Item2.Count > 0);
    }
}
