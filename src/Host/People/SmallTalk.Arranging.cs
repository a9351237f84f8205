using System;
using System.Collections.Generic;
using System.Linq;
using Host.People.Meaning;

namespace Host.People;

sealed partial class SmallTalk
{
    static readonly Talk arranging = Talk.Read("arranging"), arrangingInChinese = Talk.Read("arranging-chinese");

    /// <summary>After these somebody may name a day.</summary>
    static readonly string[] invitations = ["come along", "any time", "meeting up", "your plans"];

    /// <summary>Arranges to meet; null for what has nothing to do with it.</summary>
    /// <param name="known">What it means, the likeliest first.</param>
    public Reply Arrange(Arrangement plan, string said, IReadOnlyList<string> mine, DateTime now, IReadOnlyList<Meant> known = null)
    {
        if (Speaking(new Message(said), mine) == chinese)
        {
            var kind = known?.FirstOrDefault(one => one.IsKind)?.Topic;
            if (plan.HearChinese(Shortened(said), kind == "invites", kind == "names time or place", now) is not [var name]) return null;
            var lines = Ordered(arrangingInChinese.Topics.First(topic => topic.Name == name).Lines).ConvertAll(line => new Line(null, Lengthened(plan.FillInChinese(line.Text, now)), line.Mood));
            return lines.Select(line => Say(line, null, null, mine)).FirstOrDefault(reply => reply != null) ?? Said(new Reply([Spelled(lines[0].Text, lines[0].Mood)], lines[0].Mood));
        }
        if (said.Any(c => c > '\u02FF' && char.IsLetter(c))) return null;
        if (plan.Hear(said, mine.Count > 0 && invitations.Contains(TopicOf(mine[0])?.Name), now) is not { } names) return null;
        var pieces = names.Select(name => Ordered(arranging.Topics.First(topic => topic.Name == name).Lines)).ToList();
        var all = pieces[0].SelectMany(first => pieces.Count == 1 ? [first] : pieces[1].Select(then => new Line(null, $"{first.Text} {then.Text}", then.Mood))).Select(line => new Line(null, plan.Fill(line.Text, now), line.Mood)).ToList();
        return all.Select(line => Say(line, null, null, mine)).FirstOrDefault(reply => reply != null) ?? Said(new Reply([Spelled(all[0].Text, all[0].Mood)], all[0].Mood));
    }
}
