using System;
using System.Collections.Generic;
using System.Linq;

namespace Host.People;

sealed partial class SmallTalk
{
    static readonly Talk arranging = Talk.Read("arranging");

    /// <summary>After these somebody may name a day.</summary>
    static readonly string[] invitations = ["come along", "any time", "meeting up", "your plans"];

    /// <summary>Arranges to meet; null for what has nothing to do with it. In English only.</summary>
    public Reply Arrange(Arrangement plan, string said, IReadOnlyList<string> mine, DateTime now)
    {
        if (said.Any(c => c > '\u02FF' && char.IsLetter(c))) return null;
        if (plan.Hear(said, mine.Count > 0 && invitations.Contains(TopicOf(mine[0])?.Name), now) is not { } names) return null;
        var pieces = names.Select(name => Ordered(arranging.Topics.First(topic => topic.Name == name).Lines)).ToList();
        var all = pieces[0].SelectMany(first => pieces.Count == 1 ? [first] : pieces[1].Select(then => new Line(null, $"{first.Text} {then.Text}", then.Mood))).Select(line => new Line(null, plan.Fill(line.Text, now), line.Mood)).ToList();
        return all.Select(line => Say(line, null, null, mine)).FirstOrDefault(reply => reply != null) ?? Said(new Reply([Spelled(all[0].Text, all[0].Mood)], all[0].Mood));
    }
}
