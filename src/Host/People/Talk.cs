using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Host.People.Meaning;

namespace Host.People;

/// <summary>Something to say, and the mood in which one moves; without a text one only moves.</summary>
/// <param name="Label">The temper of those who say it, or what it is for; null for everyone.</param>
sealed record Line(string Label, string Text, string Mood)
{
    const int BeginsWith = 8, LongestMark = 8;

    public string Text { get; } = Text;

    /// <summary>One message each.</summary>
    public string[] Parts { get; } = Text.Split('/', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Whether what was said ends with this; a * may have become anything.</summary>
    /// <param name="spelled">How somebody writes it: with capitals of their own, and marks or little words at the end.</param>
    public bool IsEndOf(string said, Func<string, string> spelled)
    {
        if (Parts is not [.., var end]) return false;
        if (end == said) return true;
        if (!end.Contains('*')) return IsNear(end, said) && spelled(end) == said;
        var parts = spelled(end).Split('*');
        return said.StartsWith(parts[0], StringComparison.Ordinal) && said.EndsWith(parts[^1], StringComparison.Ordinal) && said.Length > end.Length - parts.Length;
    }

    /// <summary>Spelling takes time. Chinese characters may be written otherwise, but not many more of them.</summary>
    static bool IsNear(string line, string said) => char.IsAscii(line[0])
        ? string.Compare(line, 0, said, 0, Math.Min(BeginsWith, line.Length - 1), StringComparison.OrdinalIgnoreCase) == 0
        : said.Length - line.Length is >= -1 and <= LongestMark;
}

/// <summary>What was said, or what the friend begins with, and what there is to say to it.</summary>
sealed class Topic(string mood)
{
    public readonly string Mood = mood;
    public string Name = "";
    public Phrase[] Words = [];

    /// <summary>Asked after a silence.</summary>
    public bool Opens;

    /// <summary>Only for messages of so many words.</summary>
    public int LongestMessage = int.MaxValue;

    /// <summary>Only for short questions about the friend's last words: whether those asked something. Null for all else.</summary>
    public bool? AfterQuestion;

    /// <summary>Not a topic, but where the last one goes on ("go on"), or what fits the meaning has its turn ("fits").</summary>
    public string Step;

    /// <summary>What people say that means this.</summary>
    public readonly List<string> Examples = [];

    /// <summary>Narrower topics about the same thing. Whoever asks nearly, but not quite, what one of them answers gets an answer of this one, which serves all of them.</summary>
    public readonly List<string> Narrower = [];

    /// <summary>Its lines presume what it is about, so what could be about anything doesn't belong to it.</summary>
    public bool IsStory;

    public readonly List<Line> Lines = [];
    public readonly List<(Phrase[] To, Line Line)> Next = [];

    /// <summary>What somebody says who is asked after a thing of theirs.</summary>
    public readonly List<(Phrase[] About, Line Line)> Asked = [];
}

/// <summary>What friends say in one language, or what one friend says about themselves: content/talk, whose first lines explain the form.</summary>
sealed class Talk
{
    const int LongestBack = 3;

    /// <summary>Those who have a file of their own in content/talk/friends.</summary>
    public static readonly string[] Friends = ["Mina", "Theo", "Aisyah", "Ben"];

    static readonly string[] labels = ["warm", "funny", "calm", "lively", "first", "now", "tell", "writes", "job", "family", "pet", "food", "film", "music", "colour", "book", "season", "fear", "dream", "travels", "skills", "love life", "hobby", "game", "sport", "drink", "animal", "back", .. Friends];
    static readonly string[] steps = ["go on", "fits"];

    /// <summary>First, since all phrases are spelled by it.</summary>
    public static readonly Glossary Glossary = new(Text("glossary"), Text("short"));

    /// <summary>Thousands of lines, read when somebody talks in that language: at a start the glossary is enough.</summary>
    static readonly Lazy<IReadOnlyList<Topic>> answers = new(() => [.. Read("answers").Topics, .. Read("everyday").Topics, .. Read("asked").Topics, .. Read("subjects").Topics, .. OfFriends("").Where(topic => topic.Examples.Count > 0)]),
        chineseAnswers = new(() => [.. Read("answers-chinese").Topics, .. Read("asked-chinese").Topics, .. Read("subjects-chinese").Topics, .. OfFriends("-chinese").Where(topic => topic.Examples.Count > 0)]);

    public static IReadOnlyList<Topic> Answers => answers.Value;
    public static IReadOnlyList<Topic> ChineseAnswers => chineseAnswers.Value;

    /// <summary>Those in the language of a text.</summary>
    public static IReadOnlyList<Topic> AnswersLike(string text) => text.Any(Glossary.IsChinese) ? ChineseAnswers : Answers;

    /// <summary>What only they say. Where a topic has no examples, it is one of replies.txt.</summary>
    public static IEnumerable<Topic> OfFriends(string language)
    {
        foreach (var friend in Friends)
            foreach (var topic in Read($"friends/{friend.ToLowerInvariant()}{language}").Topics)
            {
                for (var i = 0; i < topic.Lines.Count; i++) topic.Lines[i] = topic.Lines[i] with { Label = friend };
                yield return topic;
            }
    }

    public readonly List<Topic> Topics = [];

    public static Talk Read(string name) => new(Text(name));

    public static string Text(string name)
    {
        using var stream = typeof(Talk).Assembly.GetManifestResourceStream("talk/" + name) ?? throw new FileNotFoundException(name);
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }

    public Talk(string text)
    {
        var longest = int.MaxValue;
        var isStory = false;
        bool? afterQuestion = null;
        foreach (var range in text.AsSpan().Split('\n'))
        {
            var raw = text.AsSpan(range);
            if (raw.Trim() is [] or ['#', ..]) continue;
            var line = raw.Trim().ToString();
            if (raw[0] == ' ') Add(Topics[^1], line);
            else if (line is ['(', .., ')'])
            {
                isStory = line == "(stories)";
                if (Known(steps, line.AsSpan(1)) is { } known)
                    Topics.Add(new Topic(null) { Step = known });
                else
                {
                    afterQuestion = line switch { "(back)" => false, "(back: asked)" => true, _ => null };
                    longest = afterQuestion != null ? LongestBack : line.StartsWith("(up to ") ? int.Parse(line.Split(' ')[2]) : int.MaxValue;
                }
            }
            else
            {
                var (words, mood) = Mood(line, null);
                var topic = new Topic(mood) { LongestMessage = longest, IsStory = isStory, AfterQuestion = afterQuestion, Opens = words[0] == '?' };
                if (topic.Opens) topic.Lines.Add(new Line(null, words[1..].Trim(), mood));
                else (topic.Name, topic.Words) = (words, Phrase.List(words));
                Topics.Add(topic);
            }
        }
    }

    static void Add(Topic topic, string line)
    {
        if (line[0] == '=')
        {
            topic.Examples.AddRange(Examples.Split(line));
            return;
        }
        if (line[0] == '<')
        {
            topic.Narrower.AddRange(Examples.Split(line));
            return;
        }
        var (text, mood) = Mood(line, topic.Mood);
        if (text.StartsWith('~'))
        {
            var parts = text[1..].Split('>', 2);
            topic.Next.Add(parts.Length > 1 ? (Phrase.List(parts[0]), new Line(null, parts[1].Trim(), mood)) : ([], new Line(null, parts[0].Trim(), mood)));
            return;
        }
        if (text.StartsWith('?'))
        {
            var parts = text[1..].Split('>', 2);
            topic.Asked.Add((Phrase.List(parts[0]), new Line(null, parts[1].Trim(), "show")));
            return;
        }
        var label = text.IndexOf(':') is > 0 and var end ? Known(labels, text.AsSpan(0, end), isWhole: true) : null;
        topic.Lines.Add(new Line(label, label == null ? text : text[(label.Length + 1)..].Trim(), mood));
    }

    /// <summary>Without a function for each of the many thousand lines.</summary>
    static string Known(string[] names, ReadOnlySpan<char> text, bool isWhole = false)
    {
        foreach (var name in names)
            if (text.StartsWith(name) && (!isWhole || text.Length == name.Length)) return name;
        return null;
    }

    static (string Text, string Mood) Mood(string line, string otherwise) =>
        line.LastIndexOf('|') is >= 0 and var bar ? (line[..bar].Trim(), line[(bar + 1)..].Trim()) : (line, otherwise);
}
