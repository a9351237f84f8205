using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;

namespace Host.People.Meaning;

/// <summary>A topic that a message may belong to.</summary>
/// <param name="IsRough">For what fits nowhere.</param>
sealed record Meant(string Topic, float Nearness, bool IsRough)
{
    public const float Surely = 0.6f;
}

/// <summary>What a sentence means: which topic of answers.txt has the examples that are nearest to it. Safe on any thread, and one for all minds.</summary>
sealed partial class Sense
{
    const int MostParts = 4, Recent = 60, Others = 8, Few = 5;

    /// <summary>What is near enough; what is, if nothing else comes close; and what is as near as another.</summary>
    const float Near = 0.6f, Far = 0.54f, Lead = 0.12f, Alike = 0.04f, Easier = 0.1f, InChinese = 0.03f;

    /// <summary>Who tells and then asks wants an answer.</summary>
    const float AsksLast = 0.06f;

    const float OtherFeeling = 0.4f, NotAsked = 0.2f, Certain = 0.8f, Half = 0.5f;

    static readonly ConcurrentDictionary<string, Lazy<Sense>> all = new();

    readonly SentenceModel model;
    readonly Feelings feelings;
    readonly List<(string Name, bool? IsGood, bool InEnglish, bool InChinese, bool IsAsked, List<(Manner Manner, float[] Meaning)> Examples)> topics;
    readonly Dictionary<string, float[]> read = [];
    readonly Queue<string> recent = [];

    Sense(string folder)
    {
        model = new SentenceModel(Path.Combine(folder, "model.bin"));
        var known = Examples.Read(Path.Combine(folder, "examples.bin"));
        var examples = Talk.Answers.Concat(Talk.ChineseAnswers).SelectMany(topic => topic.Examples.Select(Talk.Glossary.English).Distinct().Select(text => (Topic: topic, Manner: Manner.Of(text), Meaning: known.GetValueOrDefault(text) ?? model.Read(text))))
            .Where(example => example.Meaning != null).ToList();
        feelings = new Feelings(examples.Where(example => !example.Manner.Asks).Select(example => (example.Topic.Mood, example.Meaning)));
        HashSet<string> english = [.. Talk.Answers.Select(topic => topic.Name)], chinese = [.. Talk.ChineseAnswers.Select(topic => topic.Name)];
        topics = [.. examples.Where(example => !example.Topic.IsRough).GroupBy(example => example.Topic.Name).Select(topic => (topic.Key, Feelings.IsGood(topic.First().Topic.Mood),
            english.Contains(topic.Key), chinese.Contains(topic.Key), topic.Count(example => !example.Manner.Asks) * Few < topic.Count(), topic.Select(example => (example.Manner, example.Meaning)).ToList()))];
    }

    /// <summary>Null where the content lacks the language model: then friends go by words alone. To make it takes a moment.</summary>
    public static Lazy<Sense> Of(string contentFolder)
    {
        var folder = Path.Combine(Path.GetFullPath(contentFolder), "server");
        return File.Exists(Path.Combine(folder, "examples.bin")) ? all.GetOrAdd(folder, _ => new(() => new Sense(folder))) : null;
    }

    /// <summary>The topics that a message may belong to, the nearest first; at the end what takes the rest, except for questions.</summary>
    public List<Meant> Topics(string text)
    {
        text = Tag().Replace(text, "");
        lock (read)
        {
            var found = new Dictionary<string, float>();
            var (news, isPlan, asks, isChinese) = ((Good: 0f, Bad: 0f, Kind: News.Neither), false, false, text.Any(Glossary.IsChinese));
            foreach (var part in Parts(text))
            {
                var english = Talk.Glossary.English(part);
                if (Meaning(english) is not { } meaning) continue;
                var manner = Manner.Of(english);
                var feeling = manner.Asks ? (Good: 0, Bad: 0, Kind: News.Neither) : feelings.Of(meaning, text);
                foreach (var (name, isGood, inEnglish, inChinese, isAsked, examples) in topics)
                {
                    // Where nobody has an answer there is no use in understanding.
                    if (!(isChinese ? inChinese : inEnglish)) continue;
                    var near = examples.Select(example => SentenceModel.Dot(meaning, example.Meaning) + manner.Towards(example.Manner)).OrderDescending().Take(Others).ToList();
                    // One example may be near by chance.
                    found[name] = Math.Max((near[0] + near.Average()) / 2 + (manner.Asks && part != text ? AsksLast : 0)
                        // Who tells of themselves asks nobody.
                        - (isAsked && !manner.Asks && manner.About <= 0 ? NotAsked : 0)
                        // Nobody congratulates on bad news.
                        - (near[0] > Certain || isGood == null ? 0 : OtherFeeling * MathF.Max(0, isGood == true ? feeling.Bad - feeling.Good : feeling.Good - feeling.Bad)), found.GetValueOrDefault(name, -1));
                }
                asks |= manner.Asks;
                isPlan |= Ahead().IsMatch(english);
                if (MathF.Max(feeling.Good, feeling.Bad) > MathF.Max(news.Good, news.Bad)) news = feeling;
            }
            var best = found.OrderByDescending(one => one.Value).Take(2).ToList();
            if (best.Count == 0) return [];
            // Who can't tell whether to be glad asks on.
            var whole = Talk.Glossary.English(text);
            var isOfTheFriend = OfTheFriend().IsMatch(whole);
            var rough = Form.Of(whole, text) ?? (isOfTheFriend ? news.Bad > Meant.Surely ? "insult" : news.Good > Half ? "compliment" : "said of me"
                : news.Kind switch { News.Good => "good", News.Sad => "bad", News.Annoying => "annoying", News.Funny => "funny", News.PerhapsBad when !isPlan => "perhaps bad", _ => isPlan ? "plan" : "told" });
            // To news that is near to nothing there is always something to say, to a question less so.
            var least = asks ? Easier : isChinese ? InChinese : 0;
            var isClear = best[0].Value >= Near - least || best[0].Value >= Far - least && best[0].Value > best[1].Value + Lead;
            return [.. best.Where(one => isClear && one.Value > best[0].Value - Alike).Select(one => new Meant(one.Key, one.Value, false)), .. asks && rough != "come along" ? [] : new[] { new Meant(rough, 0, !asks) }];
        }
    }

    /// <summary>The whole, and each sentence of it.</summary>
    static List<string> Parts(string text)
    {
        var sentences = Sentence().Matches(text).Select(sentence => sentence.Value.Trim()).Where(sentence => sentence.Length > 8 || sentence.Any(Glossary.IsChinese)).ToList();
        return sentences.Count < 2 ? [text] : [text, .. sentences.TakeLast(MostParts)];
    }

    float[] Meaning(string english)
    {
        if (read.TryGetValue(english, out var meaning)) return meaning;
        read.Add(english, meaning = model.Read(english));
        recent.Enqueue(english);
        if (recent.Count > Recent) read.Remove(recent.Dequeue());
        return meaning;
    }

    /// <summary>With its mark, which tells whether somebody asks.</summary>
    [GeneratedRegex(@"[^.!?\n。！？…]+[.!?。！？…]*")]
    private static partial Regex Sentence();

    /// <summary>Asks nothing.</summary>
    [GeneratedRegex(@",? (?:you know that|you know|huh|eh|innit)\?+$", RegexOptions.IgnoreCase)]
    private static partial Regex Tag();

    [GeneratedRegex(@"^(?:(?:haha|hahaha|lol|ok|well|oh|wow|but|and|hey)[,!. ]+)*(?:you|you're|youre|u|your)\b", RegexOptions.IgnoreCase)]
    private static partial Regex OfTheFriend();

    [GeneratedRegex(@"\b(?:will|going to|gonna|tomorrow|tonight|next week|next month|later|about to|i'll|plan to)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Ahead();
}
