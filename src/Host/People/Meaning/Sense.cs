using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Host.People.Meaning;

/// <summary>A topic that a message may belong to.</summary>
/// <param name="IsRough">For what fits nowhere.</param>
sealed record Meant(string Topic, float Nearness, bool IsRough)
{
    public const float Surely = 0.62f;
}

/// <summary>What a sentence means: which topic of answers.txt has the example that is nearest to it. Safe on any thread, and one for all minds.</summary>
sealed class Sense
{
    const float Near = 0.56f, Far = 0.47f, Lead = 0.07f, Alike = 0.05f, Clearly = 8, WordCounts = 25, Share = 0.6f;
    const int MostParts = 4, Recent = 60, Voters = 6;

    /// <summary>What a message loses that asks where the example tells, or speaks of the other one of the two.</summary>
    const float AsksInstead = 0.1f, AboutTheOther = 0.12f;

    static readonly HashSet<string> glad = [.. "love great nice good won win finally happy yay haha best lovely beautiful free amazing wonderful perfect fun funny proud excited delicious cute better".Split(' ')],
        sorry = [.. "lost broke broken hurt hurts cant not didnt doesnt wont forgot sick late bad worst terrible awful never hate fail failed failing stupid ugh alone wrong worried afraid scared cry crying tired annoying ruined missed sad dead noisy rude".Split(' ')];

    static readonly ConcurrentDictionary<string, Lazy<Sense>> all = new();

    readonly SentenceModel model;
    readonly List<(string Topic, string Kind, bool IsRough, Manner Manner, float[] Meaning)> examples = [];
    readonly Dictionary<string, float[]> read = [];
    readonly Queue<string> recent = [];

    /// <summary>Whether somebody asks, and about whom.</summary>
    readonly record struct Manner(bool Asks, int About)
    {
        static readonly string[] you = ["you", "your", "youre", "u", "ur", "yours", "yourself"], me = ["i", "im", "ive", "my", "me", "ill", "id", "we", "our", "were", "mine"];

        public static Manner Of(string text)
        {
            var message = new Message(text);
            return new(message.IsQuestion, message.Spoken.Any(you.Contains) ? 1 : message.Spoken.Any(me.Contains) ? -1 : 0);
        }
    }

    Sense(string folder)
    {
        model = new SentenceModel(Path.Combine(folder, "model.bin"));
        var known = Examples.Read(Path.Combine(folder, "examples.bin"));
        foreach (var topic in Talk.Answers.Concat(Talk.ChineseAnswers))
            foreach (var text in topic.Examples.Select(Talk.Glossary.English).Where(text => text != ""))
                if ((known.GetValueOrDefault(text) ?? model.Read(text)) is { } meaning) examples.Add((topic.Name, topic.IsRough ? topic.Name : KindOf(topic.Mood), topic.IsRough, Manner.Of(text), meaning));
    }

    /// <summary>News that moves somebody this way is good or bad.</summary>
    static string KindOf(string mood) => mood switch { "hug" or "angry" or "facepalm" or "sad" => "bad", "cheer" or "happy" => "good", _ => null };

    /// <summary>Null where the content lacks the language model: then friends go by words alone. To make it takes a moment.</summary>
    public static Lazy<Sense> Of(string contentFolder)
    {
        var folder = Path.Combine(Path.GetFullPath(contentFolder), "server");
        return File.Exists(Path.Combine(folder, "examples.bin")) ? all.GetOrAdd(folder, _ => new(() => new Sense(folder))) : null;
    }

    /// <summary>The topics that a message may belong to, the nearest first, and what takes the rest at the end.</summary>
    public List<Meant> Topics(string text)
    {
        lock (read)
        {
            var found = new Dictionary<string, float>();
            var votes = new Dictionary<string, float>();
            foreach (var part in Parts(text))
            {
                if (Meaning(part) is not { } meaning) continue;
                var manner = Manner.Of(Talk.Glossary.English(part));
                var near = examples.Select(example => (Example: example, Nearness: SentenceModel.Dot(meaning, example.Meaning)
                    - (manner.Asks == example.Manner.Asks ? 0 : AsksInstead) - (manner.About * example.Manner.About < 0 ? AboutTheOther : 0))).ToList();
                foreach (var (example, nearness) in near.Where(one => !one.Example.IsRough)) found[example.Topic] = Math.Max(nearness, found.GetValueOrDefault(example.Topic, -1));
                // Of questions only those that take any; news is good or bad like the news it is near to.
                foreach (var (example, nearness) in near.Where(one => one.Example.Kind != null && one.Example.Manner.Asks == manner.Asks && (one.Example.IsRough || !manner.Asks))
                    .OrderByDescending(one => one.Nearness).Take(Voters)) Vote(example.Kind, MathF.Exp(nearness * Clearly));
                foreach (var word in manner.Asks ? [] : Message.Words(Talk.Glossary.English(part)))
                {
                    if (glad.Contains(word)) Vote("good", WordCounts);
                    if (sorry.Contains(word)) Vote("bad", WordCounts);
                }
            }
            var best = found.OrderByDescending(one => one.Value).Take(2).ToList();
            var rough = votes.OrderByDescending(one => one.Value).FirstOrDefault();
            // Who can't tell whether to be glad asks on.
            if (rough.Key is "good" or "bad" && rough.Value < votes.Values.Sum() * Share) rough = new("told", 0);
            return [.. best.Where((one, i) => one.Value >= Near && (i == 0 || one.Value > best[0].Value - Alike) || i == 0 && one.Value >= Far && one.Value > best[1].Value + Lead)
                .Select(one => new Meant(one.Key, one.Value, false)), .. rough.Key == null ? [] : new[] { new Meant(rough.Key, 0, true) }];

            void Vote(string kind, float weight) => votes[kind] = votes.GetValueOrDefault(kind) + weight;
        }
    }

    /// <summary>The whole, and each sentence of it.</summary>
    static List<string> Parts(string text)
    {
        var sentences = text.Split(['.', '!', '?', '\n', '。', '！', '？', '…'], StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        if (sentences.Length < 2) return [text];
        var at = 0;
        // With its mark: it tells whether somebody asks.
        var marked = sentences.Select(sentence => text.Substring(at = text.IndexOf(sentence, at, StringComparison.Ordinal), Math.Min(sentence.Length + 1, text.Length - at)));
        return [text, .. marked.Where(sentence => sentence.Length > 8 || sentence.Any(Glossary.IsChinese)).TakeLast(MostParts)];
    }

    float[] Meaning(string text)
    {
        text = Talk.Glossary.English(text);
        if (read.TryGetValue(text, out var meaning)) return meaning;
        read.Add(text, meaning = model.Read(text));
        recent.Enqueue(text);
        if (recent.Count > Recent) read.Remove(recent.Dequeue());
        return meaning;
    }
}
