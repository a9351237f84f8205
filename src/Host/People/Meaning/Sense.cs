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
/// <param name="IsAdvice">A quarter of those who mean it ask.</param>
sealed record Meant(string Topic, float Nearness, bool IsAdvice = false)
{
    public const float Surely = 0.6f, Likely = 0.55f;
}

/// <summary>What somebody has said: the topics it may belong to, the nearest first, and what would fit as an answer.</summary>
/// <param name="Whole">With what stands before it, where it is about that; else null.</param>
sealed record Heard(string Text, IReadOnlyList<Meant> Meant, Fits Fits, string Whole = null);

/// <summary>What a sentence means: which topic of answers.txt has the examples that are nearest to it, and what fits as an answer. Safe on any thread, and one for all minds.</summary>
sealed partial class Sense
{
    const int FewExamples = 4, MostParts = 4, Before = 2, Recent = 60, Others = 8, Few = 5, Rivals = 30;

    /// <summary>What is near enough; what is, if nothing else comes close; and what is as near as another.</summary>
    const float Near = 0.62f, Far = 0.57f, Lead = 0.12f, Alike = 0.04f, OneIsEnough = 0.12f;

    /// <summary>What is asked in nearly the same words gets the answer to just that.</summary>
    const float Exactly = 0.7f;

    /// <summary>Who asks would rather hear that nobody knows than the answer to something else: of what is just so near, seven in ten answer it.</summary>
    const float Enough = 0.73f;

    /// <summary>What they only add a detail to must be surer, or they hear something else.</summary>
    const float More = 0.77f;

    /// <summary>What makes it likelier that a question is about a topic: a lead before the next one, the friend's own trade, what was said before; and less likely, that the topic serves whatever one asks about a thing.</summary>
    const float LeadCounts = 0.27f, MostLead = 0.3f, Theirs = 0.03f, Together = 0.11f, Wide = 0.1f;

    /// <summary>So alike are even sentences that have nothing in common; from there on nearness is counted.</summary>
    const float Apart = 0.41f, Measure = 1.66f;

    /// <summary>Questions may be further off: who asks wants an answer.</summary>
    const float Asks = 0.1f;

    /// <summary>Who tells and then asks wants an answer.</summary>
    const float AsksLast = 0.06f;

    /// <summary>What a question with words of its own must be at least to belong to a topic that was talked about before it.</summary>
    const float Related = 0.3f;

    /// <summary>So near, it is about just that, whatever was said before.</summary>
    const float ByItself = 0.95f;

    /// <summary>How few of a topic's questions want to know the same, and what that takes from its nearness.</summary>
    const float Hardly = 0.1f, Seldom = 0.3f, WantsElse = 0.12f, MayWantElse = 0.05f;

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
    /// <param name="IsNarrow">Another topic serves whoever asks nearly the same.</param>
    sealed record Known(string Name, string Of, bool? IsGood, bool IsAsked, bool MayAsk, bool IsStory, bool IsNarrow, IReadOnlyList<string> Narrower, IReadOnlyCollection<string> Asked, Examples.Topic Examples);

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
                   select new Known(topic.Name, Talk.Friends.FirstOrDefault(friend => topic.Name.StartsWith(friend + " ", StringComparison.OrdinalIgnoreCase)), IsGood(first[topic.Name].Mood), (topic.Count - topic.Asking) * Few < topic.Count, topic.Asking > 0, first[topic.Name].IsStory, narrow.Contains(topic.Name), first[topic.Name].Narrower, first[topic.Name].Examples, topic)];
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
            var (meant, whole, chances, needs) = (new List<Meant>(), (string)null, Array.Empty<float>(), Array.Empty<float>());
            Parallel.Invoke(() => (meant, whole) = Topics(text, story, listener), () => chances = listening.Chances(text, story), () => needs = need.Chances(text, story));
            // "It's quite a thick one", after "how do I cook a steak?", wants to hear more of that.
            if (whole == null && story.Count > 0 && meant is not [{ Nearness: >= ByItself }, ..] && IsDetail(chances) && !new Message(text).IsQuestion && new Message(story[0]).IsQuestion && Asked(Nearest(Whole(text, story), listener, true), story[0], Together) is [{ Nearness: >= More }, ..] more) (meant, whole) = (more, Whole(text, story));
            // Two have heard it, and are seldom mistaken in the same way.
            ref var isMeant = ref chances[Array.IndexOf(listening.Names, InNeed.Mark)];
            isMeant = MathF.Min(isMeant, needs[0]) < Inkling ? 0 : (isMeant + needs[0]) / 2;
            return new(text, meant, new Fits(listening.Names, chances, meant.ToDictionary(one => one.Topic, one => Alikeness(chances, AnsweredAs(one.Topic, text.Any(Glossary.IsChinese))))), whole);
        }
    }

    bool IsDetail(float[] chances) => listening.Names.Zip(chances).Where(one => !one.First.StartsWith("asks-", StringComparison.Ordinal)).MaxBy(one => one.Second).First is "detail" or "noted" or "fair";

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

    /// <summary>The topics that a message may belong to, the nearest first, and the whole where it is about what stands before it.</summary>
    (List<Meant> Meant, string Whole) Topics(string text, IReadOnlyList<string> story, string listener)
    {
        // "Something cosy" goes on asking what to watch.
        var goesOn = story.Count > 0 && Wishes().IsMatch(text) && new Message(story[0]).IsQuestion;
        if (!goesOn && !Manner.Of(Talk.Glossary.English(text)).Asks) return (Told(Nearest(text, listener, false)), null);
        var alone = goesOn ? [] : Asked(Nearest(text, listener, false), text, 0);
        // "What time is it?" is about just that, whatever was said before; "is that dangerous?" isn't.
        var saysNothing = Why().IsMatch(text) || SaysNothing(text);
        if (story.Count == 0 || alone is [{ Nearness: >= ByItself }, ..] && !(saysNothing && (Why().IsMatch(text) || Judging().IsMatch(text)))) return (alone, null);
        var whole = Whole(text, story);
        if (Asked(Nearest(whole, listener, true), goesOn ? story[0] : text, Together) is not [var nearest, ..] about || !saysNothing && alone.Count > 0 && nearest.Nearness <= alone[0].Nearness) return (alone, null);
        // "Can you take a pan on a plane?", after a talk about tea, isn't about tea.
        return goesOn || saysNothing || Pointing().IsMatch(text) || Nearest(text, listener, false).Exists(one => one.Topic.Name == nearest.Topic && one.Near >= Related) ? (about, whole) : (alone, null);
    }

    /// <summary>With what stands before it.</summary>
    static string Whole(string text, IReadOnlyList<string> story) => string.Join(text.Any(Glossary.IsChinese) ? "，" : ", ", story.Take(Before).Reverse().Select(one => one.TrimEnd('.', '!', '?', ' ', '。', '！', '？')).Append(text));

    static bool SaysNothing(string text) => Talk.Glossary.English(text) is var english && !OfYou().IsMatch(english) && Plain.IsAll(Judging().Replace(english, ""));

    static List<Meant> Told(List<(Known Topic, float Near)> all)
    {
        var exact = all.Where(one => one.Topic.IsNarrow && one.Near >= Exactly).Select(one => one.Topic.Name).ToHashSet();
        var best = all.FindAll(one => one.Topic.IsNarrow ? exact.Contains(one.Topic.Name) : !one.Topic.Narrower.Any(exact.Contains));
        if (best.Count == 0) return [];
        // Another topic that is answered in the same spirit is no rival.
        var rival = best.Find(one => one.Topic.IsGood == false != (best[0].Topic.IsGood == false)).Near;
        return best[0].Near >= Near || best[0].Near >= Far && best[0].Near > rival + Lead ? Nearest(best) : [];
    }

    /// <summary>Who asks how long isn't told how hot.</summary>
    static List<Meant> Asked(List<(Known Topic, float Near)> all, string text, float more)
    {
        var form = Form.Of(Sentence().Matches(text).Select(one => one.Value).LastOrDefault(one => one[^1] is '?' or '？') ?? text);
        var best = all.Take(Rivals).Select(one => (one.Topic, Near: one.Near + more + (one.Topic.Of != null ? Theirs : 0) - (one.Topic.Narrower.Count > 0 ? Wide : more == 0 && one.Near >= ByItself ? 0 : Form.Share(one.Topic.Asked, form) switch { < Hardly => WantsElse, < Seldom => MayWantElse, _ => 0 }))).OrderByDescending(one => one.Near).ToList();
        if (best.Count > 1) best[0] = (best[0].Topic, best[0].Near + MathF.Min(best[0].Near - best[1].Near, MostLead) * LeadCounts);
        return Nearest(best.FindAll(one => one.Near >= Enough));
    }

    static List<Meant> Nearest(List<(Known Topic, float Near)> best) => [.. best.Take(2).Where(one => one.Near > best[0].Near - Alike).Select(one => new Meant(one.Topic.Name, one.Near, one.Topic.Examples.Asking * 4 >= one.Topic.Examples.Count))];

    /// <summary>All topics, the nearest first.</summary>
    /// <param name="isWhole">Its parts mean nothing by themselves.</param>
    List<(Known Topic, float Near)> Nearest(string text, string listener, bool isWhole)
    {
        text = Gap().Replace(Tag().Replace(text, ""), "，");
        if (Laughs().Replace(text, "") is { Length: > 3 } plain) text = plain;
        text = Calls().Replace(text, "");
        var isChinese = text.Any(Glossary.IsChinese);
        var parts = isWhole ? [text] : Parts(text, isChinese);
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
        var doubt = MathF.Max(0, lost - MostLost) + (isChinese && !isAll && !isLast ? Earlier : 0) - (!manner.Asks ? 0 : isAll ? Asks : Pointing().IsMatch(part) ? -Pointed : Asks + AsksLast);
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

    [GeneratedRegex(@"^\W*(?:but )?(?:why|how come)\W*$|^(?:为什么|為什麼|为啥|怎么会|怎麼會)[呢啊?？]*$", RegexOptions.IgnoreCase)]
    private static partial Regex Why();

    [GeneratedRegex(@"^(?=.{5,60}$)(?:(?:maybe|but|preferably|ideally) )?(?:something|nothing|not too|no [a-z]+(?: pls| please)?$|(?:i|he|she|they|we) only (?:likes?|eats?|drinks?|wants?|ha(?:s|ve))\b|(?:i|he|she|they) (?:hates?|cant stand|can't stand|doesnt like|dont like|don't like)\b)|^(?=.{3,14}$)(?:不要|别太|別太|不想要|最好|只喜欢|只喜歡|想要)", RegexOptions.IgnoreCase)]
    private static partial Regex Wishes();

    /// <summary>What anything can be.</summary>
    [GeneratedRegex(@"\b(?:dangerous|safe|normal|serious|possible|expensive|allowed|legal|healthy|rude|important|necessary|ok|too)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Judging();

    [GeneratedRegex(@"\b(?:you|your|yours|yourself|u|ur)\b", RegexOptions.IgnoreCase)]
    private static partial Regex OfYou();

    /// <summary>With its mark, which tells whether somebody asks.</summary>
    [GeneratedRegex(@"[^.!?\n。！？…]+[.!?。！？…]*")]
    private static partial Regex Sentence();

    [GeneratedRegex(@"[^.!?\n。！？…,，]+[.!?。！？…]*")]
    private static partial Regex Clause();

    [GeneratedRegex(@"(?:[ ,]+(?:lo+l|lmao|(?:ha){2,}h?|tbh|ngl|omg|xd)|(?<=[?.!])[ ]*x{1,4}|[ ,，]*(?>哈{2,}))+[ .!~]*$", RegexOptions.IgnoreCase)]
    private static partial Regex Laughs();

    /// <summary>To get somebody's attention; it means nothing by itself.</summary>
    [GeneratedRegex(@"^(?:(?:a+yy+|ayo|aye|yo|bro|bruh|dude|man|girl|omg|ok|okay|so|well|hey|lol|anyway|also|wait|oh|hm+|hi+|hiya|hello|haha|honestly|listen|btw|(?:love|mate|hun)(?=,)|ahh?|aight|alright)\b[,.! ]+)+(?=\S+ \S+)", RegexOptions.IgnoreCase)]
    private static partial Regex Calls();

    /// <summary>Thumbs write it instead of a comma.</summary>
    [GeneratedRegex(@"(?<=[\u4e00-\u9fff]) +(?=[\u4e00-\u9fff])")]
    private static partial Regex Gap();

    /// <summary>Asks nothing.</summary>
    [GeneratedRegex(@",? (?:you know that|you know|huh|eh|innit)\?+$", RegexOptions.IgnoreCase)]
    private static partial Regex Tag();
}
