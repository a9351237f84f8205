using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;

namespace Host.People.Meaning;

/// <summary>A topic that a message may belong to.</summary>
/// <param name="IsRough">For what fits nowhere.</param>
/// <param name="Feeling">From -1, surely bad news, to 1, surely good news.</param>
/// <param name="IsAdded">To something they have told before.</param>
/// <param name="IsKind">A topic of everyday-chinese.txt.</param>
/// <param name="Chances">How likely it is of each kind of <see cref="News"/>; null where that isn't asked.</param>
/// <param name="Act">The topic of going-on.txt that answers what they do by telling it; null where that isn't clear.</param>
sealed record Meant(string Topic, float Nearness, bool IsRough, float Feeling = 0, bool IsAdded = false, bool IsKind = false, float[] Chances = null, string Act = null)
{
    public const float Surely = 0.6f;
}

/// <summary>What a sentence means: which topic of answers.txt has the examples that are nearest to it. Safe on any thread, and one for all minds.</summary>
sealed partial class Sense
{
    const int FewExamples = 4, MostParts = 4, Recent = 60, Others = 8, Few = 5;

    /// <summary>What is near enough; what is, if nothing else comes close; and what is as near as another.</summary>
    const float Near = 0.62f, Far = 0.57f, Lead = 0.12f, Alike = 0.04f, Easier = 0.04f, EasierInChinese = 0.08f, Told = 0.05f, InStory = 0.1f, OneIsEnough = 0.12f;

    /// <summary>Who tells and then asks wants an answer.</summary>
    const float AsksLast = 0.06f;

    const float MostLost = 0.2f;

    /// <summary>What somebody ends with is what they want to say.</summary>
    const float Earlier = 0.08f;

    /// <summary>What was said before a turn no longer holds.</summary>
    const float BeforeTurn = 0.2f;

    /// <summary>Of what has nothing in common with any example in Chinese, the model is easily mistaken.</summary>
    const float LikenessCounts = 0.3f, LikenessMissing = 0.12f;

    const float OtherFeeling = 0.4f, NotAsked = 0.3f, NotTold = 0.08f, Certain = 0.8f, Half = 0.5f, Felt = 0.6f, Own = 0.4f, Chance = 0.07f, ChanceTold = 0.05f, OfAnything = 0.15f, OfStory = 0.15f, OtherWay = 0.07f, Narrow = 0.04f, Vague = 0.06f, SurelyInChinese = 0.6f;

    static readonly ConcurrentDictionary<string, Lazy<Sense>> all = new();

    readonly SentenceModel model;
    readonly Feelings feelings;
    readonly List<(string Name, bool? IsGood, bool InEnglish, bool InChinese, bool IsAsked, bool IsAdded, bool IsStory, List<(Manner Manner, bool Turns, sbyte[] Meaning)> Examples)> topics;
    readonly HashSet<string> troubles;
    readonly Colours colours;
    readonly Reactions reactions;
    readonly Acts acts;
    readonly Likeness likeness;
    readonly Lazy<Kinds> kinds;
    readonly Listening listening;
    readonly Dictionary<string, float[]> answered = [];
    readonly Dictionary<string, float[]> read = [];
    readonly Queue<string> recent = [];

    Sense(string folder)
    {
        Patterns.Prepare();
        model = new SentenceModel(Path.Combine(folder, "model.bin"));
        listening = new Listening(model, Talk.Glossary, Path.Combine(folder, "learned.bin"));
        var known = Examples.Read(Path.Combine(folder, "examples.bin"));
        var examples = Talk.Answers.Concat(Talk.ChineseAnswers).Concat(Talk.Added).SelectMany(topic => topic.Examples.Select(text => (Text: Talk.Glossary.English(text), Turns: End(text) != null)).DistinctBy(one => one.Text)
                .Select(one => (Topic: topic, Manner: Manner.Of(one.Text), one.Turns, Meaning: known.GetValueOrDefault(one.Text) ?? model.Read(one.Text))))
            .Where(example => example.Meaning != null).ToList();
        reactions = new Reactions(Path.Combine(folder, "reactions.bin"));
        using (var learned = File.OpenRead(Path.Combine(folder, "acts.bin"))) acts = new Acts(learned);
        kinds = new(() => new Kinds(Path.Combine(folder, "kinds.bin"), ChineseThings.Alike));
        feelings = new Feelings(examples.Where(example => !example.Manner.Asks).Select(example => (example.Topic.Mood, example.Meaning)));
        colours = new Colours(examples.Where(example => example.Topic.IsRough).Select(example => (example.Topic, example.Meaning)));
        likeness = new Likeness([.. Talk.ChineseAnswers.Where(topic => !topic.IsRough).SelectMany(topic => topic.Examples.Select(text => (topic.Name, SmallTalk.Shortened(text))))]);
        troubles = [.. examples.Where(example => Feelings.IsGood(example.Topic.Mood) == false).Select(example => example.Topic.Name)];
        HashSet<string> added = [.. Talk.Added.Select(topic => topic.Name)], english = [.. Talk.Answers.Select(topic => topic.Name), .. added], chinese = [.. Talk.ChineseAnswers.Select(topic => topic.Name)];
        topics = [.. examples.Where(example => !example.Topic.IsRough).GroupBy(example => example.Topic.Name).Select(topic => (topic.Key, Feelings.IsGood(topic.First().Topic.Mood),
            english.Contains(topic.Key), chinese.Contains(topic.Key), topic.Count(example => !example.Manner.Asks) * Few < topic.Count(), added.Contains(topic.Key), topic.First().Topic.IsStory, topic.Select(example => (example.Manner, example.Turns, Examples.Small(example.Meaning))).ToList()))];
    }

    /// <summary>Null where the content lacks the language model: then friends go by words alone. To make it takes a moment.</summary>
    public static Lazy<Sense> Of(string contentFolder)
    {
        var folder = Path.Combine(Path.GetFullPath(contentFolder), "server");
        return File.Exists(Path.Combine(folder, "examples.bin")) ? all.GetOrAdd(folder, _ => new(() => new Sense(folder))) : null;
    }

    /// <summary>What would fit as an answer to a message of a friend.</summary>
    /// <param name="story">What they have said before, the last first.</param>
    /// <param name="meant">The topics that it may belong to.</param>
    public Fits Fitting(string text, IReadOnlyList<string> story, IEnumerable<Meant> meant)
    {
        lock (read)
        {
            var chances = listening.Chances(text, story);
            return new Fits(listening.Names, chances, meant.Where(one => !one.IsRough && !one.IsAdded && !one.IsKind).Select(one => one.Topic).Distinct().ToDictionary(topic => topic, topic => Alikeness(chances, AnsweredAs(topic, text.Any(Glossary.IsChinese)))));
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

    /// <summary>The topics that a message may belong to, the nearest first; at the end what takes the rest, except for questions.</summary>
    /// <param name="before">What they said just before; null when they only begin.</param>
    /// <param name="story">All that they have told lately, the last first.</param>
    public List<Meant> Topics(string text, string before = null, IReadOnlyList<string> story = null)
    {
        var written = text;
        text = Gap().Replace(Tag().Replace(text, ""), "，");
        if (Laughs().Replace(text, "") is { Length: > 3 } plain) text = plain;
        text = Calls().Replace(text, "");
        lock (read)
        {
            var found = new Dictionary<string, float>();
            var (news, isPlan, asks, isChinese) = ((Good: 0f, Bad: 0f, Kind: News.Neither), false, false, text.Any(Glossary.IsChinese));
            var colour = Array.Empty<float>();
            var end = End(text);
            var isContrary = end != null && Contrary().IsMatch(text);
            var atEnd = default((float Good, float Bad, News Kind)?);
            if (end != null && AfterTurn(text, end, isContrary) is var (feelingThere, meaningThere)) (atEnd, news, colour) = (feelingThere, feelingThere, meaningThere);
            List<string> parts = end == null ? Parts(text, isChinese) : [text, .. Parts(end, isChinese)];
            foreach (var part in parts)
            {
                var english = Talk.Glossary.English(part, out var lost);
                if (Meaning(english) is not { } meaning) continue;
                var (manner, small) = (Manner.Of(english), Examples.Small(meaning));
                var isShort = english.Count(c => c == ' ') < 2;
                var isOfAnything = !isChinese && Plain.IsAll(english);
                var isPiece = before != null && Piece().IsMatch(english);
                // Of half a sentence nobody knows the meaning.
                var doubt = MathF.Max(0, lost - MostLost);
                var feeling = manner.Asks || doubt > 0 ? (Good: 0, Bad: 0, Kind: News.Neither) : atEnd ?? feelings.Of(meaning, written);
                foreach (var (name, isGood, inEnglish, inChinese, isAsked, isAdded, isStory, examples) in topics)
                {
                    // Short questions about anything are alike.
                    var chance = !isAdded ? 0 : manner.Asks ? Chance : ChanceTold;
                    // Where nobody has an answer there is no use in understanding.
                    if (!(isChinese ? inChinese : inEnglish) || isAdded && before == null) continue;
                    var near = examples.Select(example => Examples.Dot(small, example.Meaning) + manner.Towards(example.Manner) - (!isChinese && !manner.Asks && manner.Denies != example.Manner.Denies ? OtherWay : 0) - (isContrary && part == text && !example.Turns ? BeforeTurn : 0)).OrderDescending().Take(Others).ToList();
                    // One example may be near by chance.
                    found[name] = Math.Max(MathF.Max((near[0] + near.Average()) / 2, isChinese || manner.Asks || isShort || isStory ? -1 : near[0] - OneIsEnough) + (manner.Asks && part != text ? AsksLast : 0) - doubt - chance - (isPiece && !isAdded ? OfStory : 0) - (isStory ? isOfAnything ? OfAnything : Narrow : isOfAnything && !isAdded && !manner.Asks ? Vague : 0) - (isChinese && part != text && part != parts[^1] ? Earlier : 0)
                        // Who tells of themselves asks nobody.
                        - (isAsked && !manner.Asks && manner.About <= 0 ? NotAsked : 0)
                        // Thanks and news are no questions.
                        - (manner.Asks && !examples.Exists(example => example.Manner.Asks) ? NotTold : 0)
                        // Nobody congratulates on bad news.
                        - (near[0] > Certain && atEnd == null || isGood == null ? 0 : OtherFeeling * MathF.Max(0, isGood == true ? feeling.Bad - feeling.Good : feeling.Good - feeling.Bad)), found.GetValueOrDefault(name, -1));
                }
                asks |= manner.Asks;
                isPlan |= Ahead().IsMatch(english);
                if (colour.Length > 0 && MathF.Max(feeling.Good, feeling.Bad) <= MathF.Max(news.Good, news.Bad)) continue;
                (news, colour) = (feeling, meaning);
            }
            if (isChinese)
            {
                var alike = likeness.Of(SmallTalk.Shortened(text));
                foreach (var name in found.Keys) found[name] += alike.GetValueOrDefault(name) * LikenessCounts - LikenessMissing;
            }
            var best = found.OrderByDescending(one => one.Value).ToList();
            if (best.Count == 0) return [];
            // Another topic that is answered in the same spirit is no rival.
            var rival = best.Find(one => troubles.Contains(one.Key) != troubles.Contains(best[0].Key)).Value;
            // Who can't tell whether to be glad asks on.
            var whole = Talk.Glossary.English(text);
            var isOfTheFriend = OfTheFriend().IsMatch(whole);
            var form = Form.Of(whole, text);
            string[] rough = form != null ? [form]
                : isOfTheFriend ? [news.Bad > Certain && !text.Contains(" said ", StringComparison.OrdinalIgnoreCase) ? "insult" : news.Good > Half ? "compliment" : "said of me"]
                : isPlan && news.Kind is (News.Neither or News.PerhapsBad) && !StrangeTalk.IsOfOthers(text) && (isChinese || OwnPlan().IsMatch(whole)) ? ["plan"]
                : [colours.Of(colour, news) is var like && (!isChinese && like == "plan" && !isPlan || isChinese && like is "good" or "feat" && news.Good - news.Bad < SurelyInChinese) ? Colours.Unclear : like, Colours.Unclear];
            var everyday = isChinese ? KindsOf(written) : [];
            var (act, chances) = asks || form != null || rough[0] is "plan" || isOfTheFriend ? default : Reaction(text, before, written);
            string[] reaction = chances == null ? [] : Reactions.Of(chances);
            if (asks && rough[0] is not ("come along" or "guess" or "is it normal" or "request")) rough = [];
            // To news that is near to nothing there is always something to say, to a question less so.
            var least = isChinese ? asks ? EasierInChinese : 0 : asks ? Easier : before == null ? -Told : -InStory;
            var isClear = best[0].Value >= Near - least || best[0].Value >= Far - least && best[0].Value > rival + Lead;
            return [.. best.Take(2).Where(one => isClear && one.Value > best[0].Value - Alike && (everyday.Count == 0 || Everyday.Suits(one.Key, everyday))).Select(one => new Meant(one.Key, one.Value, false, 0, topics.Exists(topic => topic.IsAdded && topic.Name == one.Key))), .. rough.Distinct().Select(name => new Meant(name, 0, !asks, form != null ? 0 : news.Good - news.Bad)), .. reaction.Select(name => new Meant(name, 0, true, news.Good - news.Bad, true, false, chances, act)), .. Everyday.Fitting(everyday, isChinese ? (story ?? []).Select(KindsOf) : [], isChinese ? Chances(text, null, written) : [], asks || new Message(written).IsQuestion).Select(one => new Meant(one.Kind, one.Chance, true, 0, false, true))];
        }
    }

    /// <summary>How likely it is of each kind of <see cref="News"/>, and what they do by telling it, where that is clear. What somebody adds takes its colour from what it is added to.</summary>
    (string Act, float[] Chances) Reaction(string text, string before, string written)
    {
        var (alone, within) = (new float[SentenceModel.Shades], new float[SentenceModel.Shades]);
        if (model.Read(Talk.Glossary.English(text), alone) == null) return (null, [0, 0, 0, 0, 1]);
        var chances = reactions.Chances(alone);
        if (before == null || model.Read(Talk.Glossary.English($"{before}. {text}"), within) == null) within = alone;
        else chances = [.. chances.Zip(reactions.Chances(within), (own, joint) => Own * own + (1 - Own) * joint)];
        chances = Feelings.Weighed(chances, written);
        return (written.Any(Glossary.IsChinese) ? null : acts.Of(alone, within, chances), chances);
    }

    float[] Chances(string text, string before, string written) => Reaction(text, before, written).Chances;

    /// <summary>Whether one would be glad of it or sorry; null for neither, and for what isn't sure.</summary>
    public bool? IsGood(string told)
    {
        var meant = Topics(told);
        foreach (var one in meant.Where(one => !one.IsRough))
            if (one.Topic == "tired") return false;
            else if (topics.Find(topic => topic.Name == one.Topic) is { IsAsked: false } known) return known.IsGood;
        return meant.Find(one => one.IsRough)?.Feeling switch { > Felt => true, < -Felt => false, _ => null };
    }

    /// <summary>What somebody ends with after a turn; null without one.</summary>
    static string End(string text) => Turn().Matches(text) is { Count: > 0 } turns && text[(turns[^1].Index + turns[^1].Length)..].Trim() is { Length: > 2 } end ? end : null;

    /// <summary>"I lost it, but somebody brought it back" is good news; "I baked bread, and it's hard as a rock" isn't.</summary>
    ((float Good, float Bad, News Kind) Feeling, float[] Meaning)? AfterTurn(string text, string end, bool isContrary)
    {
        if (Meaning(Talk.Glossary.English(end)) is not { } last || Meaning(Talk.Glossary.English(text)) is not { } all) return null;
        var (ending, whole) = (feelings.Of(last, end), feelings.Of(all, text));
        // A short end tells little by itself.
        if (isContrary) return (MathF.Max(ending.Good, ending.Bad) < Certain ? (0, 0, News.Neither) : ending, last);
        return (ending.Bad > whole.Bad ? ending : whole, all);
    }

    /// <summary>The whole, and each sentence of it; in Chinese a comma parts them, too.</summary>
    static List<string> Parts(string text, bool isChinese)
    {
        var sentences = (isChinese ? Clause() : Sentence()).Matches(text).Select(sentence => sentence.Value.Trim()).Where(sentence => sentence.Length > 8 || sentence.Count(Glossary.IsChinese) > 2).ToList();
        return sentences.Count < 2 ? [text] : [text, .. sentences.TakeLast(MostParts)];
    }

    /// <summary>How likely a Chinese message is of each kind.</summary>
    List<(string Kind, float Chance)> KindsOf(string message) => Denied().Replace(message, "") is var meant && Meaning(Talk.Glossary.English(meant)) is { } means ? kinds.Value.Of(SmallTalk.Shortened(meant), means) : [];

    float[] Meaning(string english)
    {
        if (read.TryGetValue(english, out var meaning)) return meaning;
        read.Add(english, meaning = model.Read(english));
        recent.Enqueue(english);
        if (recent.Count > Recent) read.Remove(recent.Dequeue());
        return meaning;
    }

    /// <summary>"It's not fear, it's joy".</summary>
    [GeneratedRegex("^(?:也)?不是[^ ，,]{1,6}[ ，,]+(?=(?:是|而是|就是).)")]
    private static partial Regex Denied();

    /// <summary>With its mark, which tells whether somebody asks.</summary>
    [GeneratedRegex(@"[^.!?\n。！？…]+[.!?。！？…]*")]
    private static partial Regex Sentence();

    [GeneratedRegex(@"[^.!?\n。！？…,，]+[.!?。！？…]*")]
    private static partial Regex Clause();

    [GeneratedRegex(@",? (?:but|though|however),? (?=\S+ \S)|,? and (?=(?:it|now|nobody|they|he|she|everyone|everybody)(?:['’]|\b)|(?:the|my|his|her) \S+ (?:is|are|was|were|still)\b|i['’]?m (?:\w+ ){0,2}(?:sad|happy|scared|crying|proud|lonely|angry|nervous|worried|excited)\b)|, (?=(?:he|she|it|they)['’])|但是?|可是|不过|不過|结果|結果|(?!^)(?<![也都就挺])(?=还好|還好|幸好)", RegexOptions.IgnoreCase)]
    private static partial Regex Turn();

    /// <summary>What comes last takes back what was before.</summary>
    [GeneratedRegex(@"\b(?:but|though|however)\b|\band\b.*(?:\b(?:is|are)|['’](?:s|re))(?: all| still| now)? (?:fine|ok|okay|safe|better|back|home)\b|但|可是|不过|不過|结果|結果|(?<![也都就挺])(?:还好|還好)|幸好", RegexOptions.IgnoreCase)]
    private static partial Regex Contrary();

    [GeneratedRegex(@"(?:[ ,]+(?:lo+l|lmao|(?:ha){2,}h?|tbh|ngl|omg|xd)|[ ,，]*哈{2,})+[ .!~]*$", RegexOptions.IgnoreCase)]
    private static partial Regex Laughs();

    /// <summary>To get somebody's attention; it means nothing by itself.</summary>
    [GeneratedRegex(@"^(?:(?:a+yy+|ayo|aye|yo|bro|bruh|dude|man|girl|omg|ok|okay|so|well|hey|lol|anyway|also|wait|oh|hm+|haha|honestly|listen|btw|ahh?|aight|alright)\b[,.! ]+)+(?=\S+ \S+)", RegexOptions.IgnoreCase)]
    private static partial Regex Calls();

    /// <summary>"On the bus" begins nothing new where somebody has just told what happened.</summary>
    [GeneratedRegex(@"^(?!.*\b(?:i|i'm|im|we|he|she|they|you|my way|now)\b)(?:(?:and|but|like|well|plus|ok),? )*(?:on|in|at|to|for|from|with|without|by|under|over|behind|next to|of|into|about|after|before|during|right)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Piece();

    /// <summary>Thumbs write it instead of a comma.</summary>
    [GeneratedRegex(@"(?<=[\u4e00-\u9fff]) +(?=[\u4e00-\u9fff])")]
    private static partial Regex Gap();

    /// <summary>Asks nothing.</summary>
    [GeneratedRegex(@",? (?:you know that|you know|huh|eh|innit)\?+$", RegexOptions.IgnoreCase)]
    private static partial Regex Tag();

    /// <summary>"You bring one and take one home" is about the rules of something.</summary>
    [GeneratedRegex(@"^(?:(?:haha|hahaha|lol|ok|well|oh|wow|but|and|hey)[,!. ]+)*(?:you|you're|youre|u|ur)\b(?! (?:won['’]?t|wont|will not|will never|never) (?:believe|guess)|['’]d|['’]ll| would| should| will| must| have to| need to| (?:bring|take|put|get|pay|press|go|choose|start|turn|just|only get|pick|roll|throw|stand|sit|wait|write down)\b)", RegexOptions.IgnoreCase)]
    private static partial Regex OfTheFriend();

    /// <summary>What others will do, or what won't happen, is no plan of theirs.</summary>
    [GeneratedRegex(@"^(?!.*(?:\bnot\b|n't\b|\bnever\b|\b(?:gonna|going to|will|i'll) (?:miss|cry|die|hurt|lose|regret)\b))(?:(?:yeah|yes|and|but|so|then|maybe|tomorrow|later|tonight|next week|on \w+day|one day),? )*(?:i|i'm|i'll|i'd|we|we're|we'll|going|gonna|about to|starting|trying)\b", RegexOptions.IgnoreCase)]
    private static partial Regex OwnPlan();

    [GeneratedRegex(@"\b(?:will|(?<!was |were )going to|gonna|tomorrow|(?<=\b(?:i'm|we're)\b.*)tonight|next week|next month|later|about to|i'll|plan to)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Ahead();
}
