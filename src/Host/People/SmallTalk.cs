using System;
using System.Collections.Generic;
using System.Linq;

namespace Host.People;

/// <summary>What one friend says. They never say the same again while it stands in the chat.</summary>
sealed class SmallTalk
{
    static readonly Talk english = Talk.Read("english"), chinese = Talk.Read("chinese"), thai = Talk.Read("thai"), people = Talk.Read("people");

    /// <summary>Long Chinese characters to short ones.</summary>
    static readonly Dictionary<char, char> shorter = Talk.Read("short").Topics[0].Lines.SelectMany(line => line.Text.Split(' ')).ToDictionary(pair => pair[0], pair => pair[1]);

    readonly Profile me;
    readonly Random random;
    readonly Topic own;
    readonly Dictionary<string, Talk> languages;
    readonly Func<string> first;

    /// <param name="first">In which language they begin, if they know it.</param>
    public SmallTalk(Profile me, Random random, Func<string> first = null)
    {
        (this.me, this.random, this.first) = (me, random, first ?? (() => "en"));
        own = Own(me);
        languages = new Dictionary<string, Talk> { ["en"] = english };
        if (me.Region is "TW" or "SG") languages["zh"] = chinese;
        if (me.Region == "TH") languages["th"] = thai;
    }

    static Topic Own(Profile who) => people.Topics.FirstOrDefault(topic => topic.Name == who.Name) ?? Neighbours.Own(who);

    /// <summary>With what they begin the first chat; null when they leave that to the other.</summary>
    public static string First(Profile who) => Own(who).Lines.Find(line => line.Label == "first")?.Text;

    /// <summary>What they tell everybody; what they are doing when there is nothing else.</summary>
    public static IEnumerable<string> Posts(Profile who) =>
        Own(who).Lines.Where(line => line.Label is "post" or "now").OrderBy(line => line.Label == "now").Select(line => line.Text.Replace(" / ", " "));

    /// <param name="said">All that the other has written since, or a [sign] of what they did.</param>
    /// <param name="mine">What this friend has written in the chat, the last first.</param>
    public Reply Answer(string said, IReadOnlyList<string> mine)
    {
        var message = new Message(said);
        if (message.Language is not ("" or "en") && !languages.ContainsKey(message.Language)) message.Signs.Add("[foreign]");
        var last = mine.Count > 0 ? TopicOf(mine[0]) : null;
        foreach (var (to, line) in last?.Next ?? [])
            if (to.Any(phrase => phrase.Fits(message, out _)) && Say(line, null, message, mine) is { } reply) return reply;
        foreach (var topic in Speaking(message, mine).Topics)
        {
            if (topic.GoesOn != null && GoesOn(topic.GoesOn, last, message, mine)
                && last.Next.Where(next => next.To.Length == 0).Select(next => Say(next.Line, null, message, mine)).FirstOrDefault(one => one != null) is { } more) return more;
            string echo = null;
            if (message.Length <= topic.LongestMessage && topic.Words.Any(phrase => phrase.Fits(message, out echo)) && Pick(topic.Lines, echo, message, mine) is { } answer) return answer;
        }
        return new Reply([], "nod");
    }

    /// <summary>Begins anew after a silence.</summary>
    public Reply Begin(IReadOnlyList<string> mine)
    {
        var tells = Of("tell", "show");
        var questions = Speaking(null, mine).Topics.Where(topic => topic.Opens).SelectMany(topic => topic.Lines);
        var isTelling = random.Next(2) == 0;
        return Pick(isTelling ? tells : questions, null, null, mine) ?? Pick(isTelling ? questions : tells, null, null, mine) ?? new Reply([], "look");
    }

    /// <summary>Emoji and signs don't change the language.</summary>
    Talk Speaking(Message message, IReadOnlyList<string> mine)
    {
        var language = message is { Language: not "" } ? message.Language : mine.Count > 0 ? new Message(mine[0]).Language : "";
        return languages.GetValueOrDefault(language == "" ? first().Split('-')[0] : language, english);
    }

    /// <summary>Whether what was said can belong to the last topic: not a question, and more than a word unless one was asked for.</summary>
    static bool GoesOn(string[] moods, Topic last, Message message, IReadOnlyList<string> mine) =>
        last != null && message.Spoken.Count > 0 && !message.IsQuestion && (moods.Length == 0 || moods.Contains(last.Mood)) && (last.Opens || message.Length > 2 || mine[0].EndsWith('?'));

    IEnumerable<Line> Of(string label, string mood) => own.Lines.Where(line => line.Label == label).Select(line => line with { Label = null, Mood = mood });

    /// <summary>Their own way of saying it comes first, mostly.</summary>
    Reply Pick(IEnumerable<Line> lines, string echo, Message message, IReadOnlyList<string> mine)
    {
        var all = lines.Where(line => line.Label == null || line.Label == me.Temper).OrderBy(_ => random.Next()).ToList();
        if (random.Next(3) > 0) all = [.. all.OrderBy(line => line.Label == null)];
        return all.Select(line => Say(line, echo, message, mine)).FirstOrDefault(reply => reply != null);
    }

    /// <summary>Null when it can't be said, or was said already.</summary>
    Reply Say(Line line, string echo, Message message, IReadOnlyList<string> mine)
    {
        if (line.Text is "{now}" or "{tell}") return Pick(Of(line.Text[1..^1], line.Mood), null, message, mine);
        if (line.Text.Contains('*') && string.IsNullOrEmpty(echo)) return null;
        var parts = line.Parts.Select(part => Spelled(part.Replace("*", echo).Replace("{sum}", message?.Sum))).ToArray();
        return parts.Any(mine.Contains) ? null : new Reply(parts, line.Mood);
    }

    string Spelled(string text) => me.Region == "SG" ? string.Concat(text.Select(c => shorter.GetValueOrDefault(c, c))) : text;

    Topic TopicOf(string text)
    {
        Func<string, string> spelled = Spelled;
        Predicate<Line> isEnd = line => line.IsEndOf(text, spelled);
        return languages.Values.SelectMany(talk => talk.Topics).Prepend(own).FirstOrDefault(topic => topic.Lines.Exists(isEnd) || topic.Next.Exists(next => isEnd(next.Line)));
    }
}
