using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using System.Threading.Tasks;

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
    const int FewExamples = 4, MostParts = 4, Before = 2, Recent = 60, Others = 8, Few = 5;

    /// <summary>What is near enough; what is, if nothing else comes close; and what is as near as another.</summary>
    const float Near = 0.62f, Far = 0.57f, Lead = 0.12f, Alike = 0.04f, OneIsEnough = 0.12f;

    /// <summary>What is asked in nearly the same words gets the answer to just that.</summary>
    const float Exactly = 0.7f;

    /// <summary>Who asks would rather hear that nobody knows than the answer to something else.</summary>
    const float NearAsked = 0.72f;

    /// <summary>Of their own trade they know something that helps, and people ask them about that rather than about anything else.</summary>
    const float NearTheirs = 0.62f, Likelier = 0.06f;


    /// <summary>So alike are even sentences that have nothing in common; from there on nearness is counted.</summary>
    const float Apart = 0.41f, Measure = 1.66f;

    /// <summary>Questions may be further off: who asks wants an answer.</summary>
    const float Asked = 0.1f;

    /// <summary>Who tells and then asks wants an answer.</summary>
    const float AsksLast = 0.06f;

    const float MostLost = 0.2f;

    /// <summary>One ear alone hears too much.</summary>
    const float Inkling = 0.2f;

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
    /// <param name="IsOfThem">About whom one asks.</param>
    /// <param name="IsNarrow">Another topic serves whoever asks nearly the same.</param>
    sealed record Known(string Name, string Of, bool? IsGood, bool IsAsked, bool MayAsk, bool IsStory, bool IsOfThem, bool IsNarrow, IReadOnlyList<string> Narrower, Examples.Topic Examples);

    readonly SentenceModel model;
    readonly Additions learned;
    readonly MessageReader reader;
    readonly Examples examples;

    /// <summary>Who writes one language needs nothing of the other.</summary>
    readonly Lazy<List<Known>> english, chinese;
    readonly Lazy<Likeness> likeness;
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
        examples = new Examples(Path.Combine(folder, "examples.bin"));
        (english, chinese) = (new(() => Topics(Talk.Answers, false)), new(() => Topics(Talk.ChineseAnswers, true)));
        likeness = new(() => new Likeness([.. Talk.ChineseAnswers.SelectMany(topic => topic.Examples.Select(text => (topic.Name, SmallTalk.Shortened(text))))]));
    }

    /// <summary>Where nobody has an answer there is no use in understanding.</summary>
    List<Known> Topics(IReadOnlyList<Topic> answers, bool isChinese)
    {
        var first = answers.DistinctBy(topic => topic.Name).ToDictionary(topic => topic.Name);
        var narrow = answers.SelectMany(topic => topic.Narrower).ToHashSet();
        return [.. from topic in examples.Topics
                   where topic.IsChinese == isChinese && first.ContainsKey(topic.Name)
                   select new Known(topic.Name, Talk.Friends.FirstOrDefault(friend => topic.Name.StartsWith(friend + " ", StringComparison.OrdinalIgnoreCase)), IsGood(first[topic.Name].Mood), (topic.Count - topic.Asking) * Few < topic.Count, topic.Asking > 0, first[topic.Name].IsStory, topic.OfYou * 2 > topic.Count, narrow.Contains(topic.Name), first[topic.Name].Narrower, topic)];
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
            var (meant, chances, needs) = (new List<Meant>(), Array.Empty<float>(), Array.Empty<float>());
            Parallel.Invoke(() => meant = Topics(text, story, listener), () => chances = listening.Chances(text, story), () => needs = need.Chances(text, story));
            // Two have heard it, and are seldom mistaken in the same way.
            ref var isMeant = ref chances[Array.IndexOf(listening.Names, InNeed.Mark)];
            isMeant = MathF.Min(isMeant, needs[0]) < Inkling ? 0 : (isMeant + needs[0]) / 2;
            return new(text, meant, new Fits(listening.Names, chances, meant.ToDictionary(one => one.Topic, one => Alikeness(chances, AnsweredAs(one.Topic, text.Any(Glossary.IsChinese))))));
        }
    }

    /// <summary>What fits as an answer to that which belongs to a topic.</summary>
    float[] AnsweredAs(string topic, bool inChinese)
    {
        if (answered.TryGetValue(topic + inChinese, out var known)) return known;
        var examples = (inChinese ? Talk.ChineseAnswers : Talk.Answers).FirstOrDefault(one => one.Name == topic)?.Examples ?? [];
        var all = examples.Where((_, i) => i % Math.Max(1, examples.Count / FewExamples) == 0).Take(FewExamples).AsParallel().AsOrdered().Select(example => listening.Chances(example, [])).ToList();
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
    List<Meant> Topics(string text, IReadOnlyList<string> story, string listener)
    {
        var found = Topics(text, listener);
        // "Any tips?" is about what stands before it.
        return found.Count > 0 || story.Count == 0 || !new Message(text).IsQuestion || !Leans().IsMatch(text) ? found : Topics(string.Join(text.Any(Glossary.IsChinese) ? "，" : ", ", story.Take(Before).Reverse().Select(one => one.TrimEnd('.', '!', '?', ' ', '。', '！', '？')).Append(text)), listener);
    }

    List<Meant> Topics(string text, string listener)
    {
        var all = Nearest(text, listener);
        var exact = all.Where(one => one.Topic.IsNarrow && one.Near >= Exactly).Select(one => one.Topic.Name).ToHashSet();
        var best = all.FindAll(one => one.Topic.IsNarrow ? exact.Contains(one.Topic.Name) : !one.Topic.Narrower.Any(exact.Contains));
        var manner = Manner.Of(Talk.Glossary.English(text));
        if (manner.Asks) best = [.. best.Where(one => one.Near >= (one.Topic.Of != null || manner.About == 1 && one.Topic.IsOfThem ? NearTheirs : NearAsked)).OrderByDescending(one => one.Near + (one.Topic.Of != null ? Likelier : 0))];
        if (best.Count == 0) return [];
        // Another topic that is answered in the same spirit is no rival.
        var rival = best.Find(one => one.Topic.IsGood == false != (best[0].Topic.IsGood == false)).Near;
        var isNear = manner.Asks || best[0].Near >= Near || best[0].Near >= Far && best[0].Near > rival + Lead;
        return isNear ? [.. best.Take(2).Where(one => one.Near > best[0].Near - Alike).Select(one => new Meant(one.Topic.Name, one.Near))] : [];
    }

    /// <summary>All topics, the nearest first.</summary>
    List<(Known Topic, float Near)> Nearest(string text, string listener)
    {
        text = Gap().Replace(Tag().Replace(text, ""), "，");
        if (Laughs().Replace(text, "") is { Length: > 3 } plain) text = plain;
        text = Calls().Replace(text, "");
        var isChinese = text.Any(Glossary.IsChinese);
        var parts = Parts(text, isChinese);
        var said = parts.Select(part => Read(part, part == text, part == parts[^1], isChinese)).Where(part => part.Meaning != null).ToList();
        if (said.Count == 0) return [];
        var alike = isChinese ? likeness.Value.Of(SmallTalk.Shortened(text)) : [];
        return [.. (isChinese ? chinese : english).Value.Where(topic => topic.Of == null || topic.Of == listener)
            .Select(topic => (Topic: topic, Near: MathF.Max(-1, said.Max(part => Nearness(part, topic))) + alike.GetValueOrDefault(topic.Name) * LikenessCounts)).OrderByDescending(one => one.Near)];
    }

    /// <summary>A message, or a sentence of it.</summary>
    /// <param name="Meaning">Null for what has no words.</param>
    /// <param name="IsFull">What it says, it says by itself.</param>
    /// <param name="IsOfAnything">It could be about anything.</param>
    readonly record struct Part(sbyte[] Meaning, Manner Manner, bool IsFull, bool IsOfAnything, float Doubt);

    Part Read(string part, bool isAll, bool isLast, bool isChinese)
    {
        var english = Talk.Glossary.English(part, out var lost);
        var manner = Manner.Of(english);
        // Of half a sentence nobody knows the meaning.
        var doubt = MathF.Max(0, lost - MostLost) + (isChinese && !isAll && !isLast ? Earlier : 0) - (!manner.Asks ? 0 : isAll ? Asked : Pointing().IsMatch(part) ? -Pointed : Asked + AsksLast);
        return new(Meaning(part), manner, !isChinese && !manner.Asks && english.Count(c => c == ' ') >= 2, !isChinese && Plain.IsAll(english), doubt);
    }

    float Nearness(Part part, Known topic)
    {
        var near = examples.Nearest(topic.Examples, part.Meaning, Others);
        var (nearest, average) = ((near[0] - Apart) * Measure, (near.Average() - Apart) * Measure);
        // One example may be near by chance.
        return MathF.Max((nearest + average) / 2, !part.IsFull || topic.IsStory ? -1 : nearest - OneIsEnough) - part.Doubt
            - (topic.IsStory ? part.IsOfAnything ? OfAnything : Narrow : part.IsOfAnything && !part.Manner.Asks ? Vague : 0)
            // Who tells of themselves asks nobody; thanks and news are no questions.
            - (topic.IsAsked && !part.Manner.Asks && part.Manner.About <= 0 ? NotAsked : 0) - (part.Manner.Asks && !topic.MayAsk ? NotTold : 0);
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

    [GeneratedRegex(@"^(?=(?:\W*\w+){1,7}\W*$).*\b(?:it|its|that|this|they|them|one|i do(?:ing)? wrong|do i do|help|tips?|advice|ideas?|suggestions?|thoughts)\b|^(?=.{1,8}$).*(?:[这這那它]|[怎咋][么麼]?[办辦整样樣])", RegexOptions.IgnoreCase)]
    private static partial Regex Pointing();

    /// <summary>Short, or about somebody or something without a name.</summary>
    [GeneratedRegex(@"^(?=(?:\W*[\w'’]+){1,7}\W*$)|\b(?:it|its|that|this|they|them|one|ones|he|him|his|she|her)\b|^.{1,8}$|[这這那它他她]", RegexOptions.IgnoreCase)]
    private static partial Regex Leans();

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
