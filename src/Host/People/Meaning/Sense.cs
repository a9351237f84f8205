using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;

namespace Host.People.Meaning;

/// <summary>A topic that a message may belong to.</summary>
/// <param name="Nearness">Up to 1.</param>
sealed record Meant(string Topic, float Nearness)
{
    public const float Surely = 0.6f, Likely = 0.55f;
}

/// <summary>What somebody has said: the topics it may belong to, the nearest first, and what would fit as an answer.</summary>
sealed record Heard(string Text, IReadOnlyList<Meant> Meant, Fits Fits);

/// <summary>What a sentence means: which topic of answers.txt has the examples that are nearest to it, and what fits as an answer. Safe on any thread, and one for all minds.</summary>
sealed partial class Sense
{
    const int FewExamples = 4, MostParts = 4, Recent = 60, Others = 8, Few = 5;

    /// <summary>What is near enough; what is, if nothing else comes close; and what is as near as another.</summary>
    const float Near = 0.62f, Far = 0.57f, Lead = 0.12f, Alike = 0.04f, OneIsEnough = 0.12f;

    /// <summary>So alike are even sentences that have nothing in common; from there on nearness is counted.</summary>
    const float Apart = 0.702f, Measure = 3.2f;

    /// <summary>Questions may be further off: who asks wants an answer.</summary>
    const float Asked = 0.1f;

    /// <summary>Who tells and then asks wants an answer.</summary>
    const float AsksLast = 0.06f;

    const float MostLost = 0.2f;

    /// <summary>What somebody ends with is what they want to say.</summary>
    const float Earlier = 0.08f;

    /// <summary>"What could that be?" is about what stands before it.</summary>
    const float Pointed = 0.15f;

    /// <summary>In Chinese, how much of the same characters counts.</summary>
    const float LikenessCounts = 0.2f;

    const float NotAsked = 0.3f, NotTold = 0.08f, OfAnything = 0.15f, Narrow = 0.04f, Vague = 0.06f;

    static readonly ConcurrentDictionary<string, Lazy<Sense>> all = new();

    /// <param name="Of">Whose own topic it is; null for everybody's.</param>
    /// <param name="IsAsked">Nearly all who mean it ask.</param>
    sealed record Known(string Name, string Of, bool? IsGood, bool InEnglish, bool InChinese, bool IsAsked, bool MayAsk, bool IsStory, List<sbyte[]> Examples);

    readonly SentenceModel model;
    readonly Additions learned;
    readonly MessageReader reader;
    readonly List<Known> topics = [];
    readonly Likeness likeness;
    readonly Listening listening, need;
    readonly Dictionary<string, float[]> answered = [];
    readonly Dictionary<string, sbyte[]> read = [];
    readonly Queue<string> recent = [];

    Sense(string folder)
    {
        model = new SentenceModel(Path.Combine(folder, "model.bin"));
        listening = new Listening(model, Talk.Glossary, Path.Combine(folder, "learned.bin"));
        need = new Listening(model, Talk.Glossary, Path.Combine(folder, "need.bin"));
        learned = new Additions(new Numbers(Path.Combine(folder, "topics.bin")));
        reader = learned.Reader(model.Words, model.Known, Talk.Glossary);
        var known = Examples.Read(Path.Combine(folder, "examples.bin"));
        likeness = new Likeness([.. Talk.ChineseAnswers.SelectMany(topic => topic.Examples.Select(text => (topic.Name, SmallTalk.Shortened(text))))]);
        HashSet<string> english = [.. Talk.Answers.Select(topic => topic.Name)], chinese = [.. Talk.ChineseAnswers.Select(topic => topic.Name)];
        foreach (var topic in Talk.Answers.Concat(Talk.ChineseAnswers).Where(topic => topic.Examples.Count > 0).GroupBy(topic => topic.Name))
        {
            var examples = topic.SelectMany(one => one.Examples).Distinct().Where(known.ContainsKey).ToList();
            if (examples.Count == 0) continue;
            var asking = examples.Count(example => Manner.Of(Talk.Glossary.English(example)).Asks);
            topics.Add(new(topic.Key, Talk.Friends.FirstOrDefault(friend => topic.Key.StartsWith(friend + " ", StringComparison.OrdinalIgnoreCase)), IsGood(topic.First().Mood), english.Contains(topic.Key), chinese.Contains(topic.Key), (examples.Count - asking) * Few < examples.Count, asking > 0, topic.First().IsStory, examples.ConvertAll(example => known[example])));
        }
    }

    /// <summary>Null for what is neither good nor bad.</summary>
    static bool? IsGood(string mood) => mood switch { "hug" or "angry" or "facepalm" or "sad" => false, "cheer" or "happy" or "proud" => true, _ => null };

    /// <summary>Null where the content lacks the language model: then friends go by words alone. To make it takes a moment.</summary>
    public static Lazy<Sense> Of(string contentFolder)
    {
        var folder = Path.Combine(Path.GetFullPath(contentFolder), "server");
        return File.Exists(Path.Combine(folder, "examples.bin")) ? all.GetOrAdd(folder, _ => new(() => new Sense(folder))) : null;
    }

    /// <param name="story">What they have said before, the last first.</param>
    /// <param name="listener">To whom they say it.</param>
    public Heard Hear(string text, IReadOnlyList<string> story, string listener = null)
    {
        lock (read)
        {
            var (meant, chances) = (Topics(text, listener), listening.Chances(text, story));
            // Two have heard it, and are seldom mistaken in the same way.
            ref var isMeant = ref chances[Array.IndexOf(listening.Names, InNeed.Mark)];
            isMeant = (isMeant + need.Chances(text, story)[0]) / 2;
            return new(text, meant, new Fits(listening.Names, chances, meant.ToDictionary(one => one.Topic, one => Alikeness(chances, AnsweredAs(one.Topic, text.Any(Glossary.IsChinese))))));
        }
    }

    /// <summary>What fits as an answer to that which belongs to a topic.</summary>
    float[] AnsweredAs(string topic, bool inChinese)
    {
        if (answered.TryGetValue(topic + inChinese, out var known)) return known;
        var examples = (inChinese ? Talk.ChineseAnswers : Talk.Answers).FirstOrDefault(one => one.Name == topic)?.Examples ?? [];
        var all = examples.Where((_, i) => i % Math.Max(1, examples.Count / FewExamples) == 0).Take(FewExamples).Select(example => listening.Chances(example, [])).ToList();
        return answered[topic + inChinese] = all.Count == 0 ? null : [.. listening.Names.Select((_, i) => all.Average(chances => chances[i]))];
    }

    /// <summary>From 0, where nothing fits both, to 1.</summary>
    static float Alikeness(float[] one, float[] other)
    {
        if (other == null) return 0;
        var (both, own, others) = (0f, 0f, 0f);
        for (var i = 0; i < one.Length; i++) (both, own, others) = (both + one[i] * other[i], own + one[i] * one[i], others + other[i] * other[i]);
        return both / MathF.Sqrt(own * others);
    }

    /// <summary>The topics that a message may belong to, the nearest first.</summary>
    List<Meant> Topics(string text, string listener)
    {
        var best = Nearest(text, listener);
        if (best.Count == 0) return [];
        // Another topic that is answered in the same spirit is no rival.
        var rival = best.Find(one => one.Key.IsGood == false != (best[0].Key.IsGood == false)).Value;
        return best[0].Value < Near && (best[0].Value < Far || best[0].Value <= rival + Lead) ? [] : [.. best.Take(2).Where(one => one.Value > best[0].Value - Alike).Select(one => new Meant(one.Key.Name, one.Value))];
    }

    /// <summary>All topics, the nearest first.</summary>
    List<KeyValuePair<Known, float>> Nearest(string text, string listener)
    {
        text = Gap().Replace(Tag().Replace(text, ""), "，");
        if (Laughs().Replace(text, "") is { Length: > 3 } plain) text = plain;
        text = Calls().Replace(text, "");
        var (found, isChinese) = (new Dictionary<Known, float>(), text.Any(Glossary.IsChinese));
        var parts = Parts(text, isChinese);
        foreach (var part in parts)
        {
            var english = Talk.Glossary.English(part, out var lost);
            if (Meaning(part) is not { } meaning) continue;
            var manner = Manner.Of(english);
            var isShort = english.Count(c => c == ' ') < 2;
            var isOfAnything = !isChinese && Plain.IsAll(english);
            // Of half a sentence nobody knows the meaning.
            var doubt = MathF.Max(0, lost - MostLost) + (isChinese && part != text && part != parts[^1] ? Earlier : 0) - (!manner.Asks ? 0 : part == text ? Asked : Pointing().IsMatch(part) ? -Pointed : Asked + AsksLast);
            foreach (var topic in topics)
            {
                // Where nobody has an answer there is no use in understanding.
                if (!(isChinese ? topic.InChinese : topic.InEnglish) || topic.Of != null && topic.Of != listener) continue;
                var near = topic.Examples.Select(example => (Examples.Dot(meaning, example) - Apart) * Measure).OrderDescending().Take(Others).ToList();
                // One example may be near by chance.
                found[topic] = MathF.Max(found.GetValueOrDefault(topic, -1), MathF.Max((near[0] + near.Average()) / 2, isChinese || manner.Asks || isShort || topic.IsStory ? -1 : near[0] - OneIsEnough) - doubt
                    - (topic.IsStory ? isOfAnything ? OfAnything : Narrow : isOfAnything && !manner.Asks ? Vague : 0)
                    // Who tells of themselves asks nobody; thanks and news are no questions.
                    - (topic.IsAsked && !manner.Asks && manner.About <= 0 ? NotAsked : 0) - (manner.Asks && !topic.MayAsk ? NotTold : 0));
            }
        }
        if (isChinese)
        {
            var alike = likeness.Of(SmallTalk.Shortened(text));
            foreach (var topic in found.Keys) found[topic] += alike.GetValueOrDefault(topic.Name) * LikenessCounts;
        }
        return [.. found.OrderByDescending(one => one.Value)];
    }

    /// <summary>The whole, and each sentence of it; in Chinese a comma parts them, too.</summary>
    static List<string> Parts(string text, bool isChinese)
    {
        var sentences = (isChinese ? Clause() : Sentence()).Matches(text).Select(sentence => sentence.Value.Trim()).Where(sentence => sentence.Length > 8 || sentence.Count(Glossary.IsChinese) > 2).ToList();
        return sentences.Count < 2 ? [text] : [text, .. sentences.TakeLast(MostParts)];
    }

    /// <summary>Null for what has no words.</summary>
    sbyte[] Meaning(string text)
    {
        if (read.TryGetValue(text, out var meaning)) return meaning;
        read.Add(text, meaning = reader.Alone(text) is { Length: > 2 } pieces ? Examples.Small(model.Read(pieces, learned)) : null);
        recent.Enqueue(text);
        if (recent.Count > Recent) read.Remove(recent.Dequeue());
        return meaning;
    }

    [GeneratedRegex(@"^(?=(?:\W*\w+){1,7}\W*$).*\b(?:it|its|that|this|they|them|one|i do(?:ing)? wrong|do i do|help)\b|^(?=.{1,8}$).*(?:[这這那它]|[怎咋][么麼]?[办辦整样樣])", RegexOptions.IgnoreCase)]
    private static partial Regex Pointing();

    /// <summary>With its mark, which tells whether somebody asks.</summary>
    [GeneratedRegex(@"[^.!?\n。！？…]+[.!?。！？…]*")]
    private static partial Regex Sentence();

    [GeneratedRegex(@"[^.!?\n。！？…,，]+[.!?。！？…]*")]
    private static partial Regex Clause();

    [GeneratedRegex(@"(?:[ ,]+(?:lo+l|lmao|(?:ha){2,}h?|tbh|ngl|omg|xd)|[ ,，]*(?>哈{2,}))+[ .!~]*$", RegexOptions.IgnoreCase)]
    private static partial Regex Laughs();

    /// <summary>To get somebody's attention; it means nothing by itself.</summary>
    [GeneratedRegex(@"^(?:(?:a+yy+|ayo|aye|yo|bro|bruh|dude|man|girl|omg|ok|okay|so|well|hey|lol|anyway|also|wait|oh|hm+|haha|honestly|listen|btw|ahh?|aight|alright)\b[,.! ]+)+(?=\S+ \S+)", RegexOptions.IgnoreCase)]
    private static partial Regex Calls();

    /// <summary>Thumbs write it instead of a comma.</summary>
    [GeneratedRegex(@"(?<=[\u4e00-\u9fff]) +(?=[\u4e00-\u9fff])")]
    private static partial Regex Gap();

    /// <summary>Asks nothing.</summary>
    [GeneratedRegex(@",? (?:you know that|you know|huh|eh|innit)\?+$", RegexOptions.IgnoreCase)]
    private static partial Regex Tag();
}
