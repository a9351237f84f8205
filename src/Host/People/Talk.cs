using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Host.People;

/// <summary>Something to say, and the mood in which one moves; without a text one only moves.</summary>
/// <param name="Label">The temper of those who say it, or what it is for; null for everyone.</param>
sealed record Line(string Label, string Text, string Mood)
{
    public string Text { get; } = Text;

    /// <summary>One message each.</summary>
    public string[] Parts { get; } = Text.Split('/', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Whether what was said ends with this; a * may have become anything.</summary>
    /// <param name="spelled">How somebody writes it, letter for letter.</param>
    public bool IsEndOf(string said, Func<string, string> spelled)
    {
        if (Parts is not [.., var end]) return false;
        if (!end.Contains('*')) return end.Length == said.Length && spelled(end) == said;
        var parts = spelled(end).Split('*');
        return said.StartsWith(parts[0], StringComparison.Ordinal) && said.EndsWith(parts[^1], StringComparison.Ordinal) && said.Length > end.Length - parts.Length;
    }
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

    /// <summary>Not a topic, but where the last one goes on: if its mood is one of these, or always.</summary>
    public string[] GoesOn;

    public readonly List<Line> Lines = [];
    public readonly List<(Phrase[] To, Line Line)> Next = [];
}

/// <summary>What friends say in one language, or what one friend says about themselves: content/talk, whose first lines explain the form.</summary>
sealed class Talk
{
    static readonly string[] labels = ["warm", "funny", "calm", "lively", "first", "now", "tell", "post"];

    public readonly List<Topic> Topics = [];

    public static Talk Read(string name)
    {
        using var stream = typeof(Talk).Assembly.GetManifestResourceStream("talk/" + name) ?? throw new FileNotFoundException(name);
        using var reader = new StreamReader(stream);
        return new Talk(reader.ReadToEnd());
    }

    public Talk(string text)
    {
        var longest = int.MaxValue;
        foreach (var raw in text.Split('\n'))
        {
            var line = raw.Trim();
            if (line == "" || line[0] == '#') continue;
            if (raw[0] == ' ') Add(Topics[^1], line);
            else if (line[0] == '(')
            {
                if (line.StartsWith("(go on")) Topics.Add(new Topic(null) { GoesOn = Split(line[6..^1].TrimStart(':')) });
                else longest = line.StartsWith("(up to ") ? int.Parse(line.Split(' ')[2]) : int.MaxValue;
            }
            else
            {
                var (words, mood) = Mood(line, null);
                var topic = new Topic(mood) { LongestMessage = longest, Opens = words[0] == '?' };
                if (topic.Opens) topic.Lines.Add(new Line(null, words[1..].Trim(), mood));
                else (topic.Name, topic.Words) = (words, Phrase.List(words));
                Topics.Add(topic);
            }
        }
    }

    static void Add(Topic topic, string line)
    {
        var (text, mood) = Mood(line, topic.Mood);
        if (text.StartsWith('~'))
        {
            var parts = text[1..].Split('>', 2);
            topic.Next.Add(parts.Length > 1 ? (Phrase.List(parts[0]), new Line(null, parts[1].Trim(), mood)) : ([], new Line(null, parts[0].Trim(), mood)));
            return;
        }
        var label = labels.FirstOrDefault(t => text.StartsWith(t + ":"));
        topic.Lines.Add(new Line(label, label == null ? text : text[(label.Length + 1)..].Trim(), mood));
    }

    static (string Text, string Mood) Mood(string line, string otherwise) =>
        line.LastIndexOf('|') is >= 0 and var bar ? (line[..bar].Trim(), line[(bar + 1)..].Trim()) : (line, otherwise);

    static string[] Split(string list) => list.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
}
