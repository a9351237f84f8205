/*
 * Answers attempts to arrange a meeting: the plan decides which topics fit what was said, and the
 * lines of those topics are filled with its details. Chinese and other talk take separate ways
 * with their own lines. A null result means that this has nothing to say.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Host.People.Meaning;

namespace Host.People;

sealed partial class SmallTalk
{
    /// <summary>
    /// Read once and shared. Each name a plan returns must exist as a topic here, because First
    /// throws otherwise.
    /// </summary>
    static readonly Talk arranging = Talk.Read("arranging"), arrangingInChinese = Talk.Read("arranging-chinese");

    /// <summary>After these somebody may name a day.</summary>
    static readonly string[] invitations = ["come along", "any time", "meeting up", "your plans"];

    /// <summary>
    /// If both fits stay below this, what was heard doesn't count as an invitation.
    /// </summary>
    const float Hardly = 0.3f;

    /// <summary>Arranges to meet; null for what has nothing to do with it.</summary>
    /// <param name="heard">What it means.</param>
    public Reply Arrange(Arrangement plan, string said, IReadOnlyList<string> mine, DateTime now, Heard heard = null)
    {
        // "We're going camping" invites nobody.
        if (!plan.IsOpen && heard != null && Math.Max(heard.Fits.Of("qcome"), heard.Fits.Of("qthere")) < Hardly && !IsInvited(mine)) return null;
        if (Speaking(new Message(said), mine) == chinese)
        {
            // Goes on only with exactly one topic. Without heard both comparisons are false.
            if (plan.HearChinese(Shortened(said), heard?.Fits.Of("qcome") > Sure, heard?.Fits.Of("deal") > Sure, now) is not [var name]) return null;
            var lines = Ordered(arrangingInChinese.Topics.First(topic => topic.Name == name).Lines).ConvertAll(line => new Line(null, Lengthened(plan.FillInChinese(line.Text, now)), line.Mood));
            // Takes the first line that Say accepts. If it turns down each of them, the first is
            // used anyway, so a found topic doesn't end in silence.
            return lines.Select(line => Say(line, null, null, mine)).FirstOrDefault(reply => reply != null) ?? new Reply([Spelled(lines[0].Text, lines[0].Mood)], lines[0].Mood);
        }
        // Letters beyond U+02FF, such as Thai or Cyrillic ones, are left alone; accented Latin
        // ones like é pass.
        if (said.Any(c => c > '\u02FF' && char.IsLetter(c))) return null;
        if (plan.Hear(said, IsInvited(mine), now) is not { } names) return null;
        var pieces = names.Select(name => Ordered(arranging.Topics.First(topic => topic.Name == name).Lines)).ToList();
        // Two topics are paired line by line, so 3 and 4 lines give 12 candidates, with the mood
        // of the second.
        var all = pieces[0].SelectMany(first => pieces.Count == 1 ? [first] : pieces[1].Select(then => new Line(null, $"{first.Text} {then.Text}", then.Mood))).Select(line => new Line(null, plan.Fill(line.Text, now), line.Mood)).ToList();
        return all.Select(line => Say(line, null, null, mine)).FirstOrDefault(reply => reply != null) ?? new Reply([Spelled(all[0].Text, all[0].Mood)], all[0].Mood);
    }

    /// <summary>
    /// Looks at the first entry of mine only, and an empty list invites nobody.
    /// </summary>
    bool IsInvited(IReadOnlyList<string> mine) => mine.Count > 0 && invitations.Contains(TopicOf(mine[0])?.Name);
}
