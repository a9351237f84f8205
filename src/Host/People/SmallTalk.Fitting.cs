using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;
using Host.People.Meaning;

namespace Host.People;

/// <summary>What friends answer to all that they have no answer of its own to: what surely fits.</summary>
sealed partial class SmallTalk
{
    const string Asks = "asks-", Detail = "detail", NoIdea = "qnoidea", StillNoIdea = "still no idea";

    const float Fading = 0.6f, FadingTrouble = 0.4f, Lately = 0.8f, WorthAsking = 0.4f, Near = 1.03f, InTrouble = 0.6f, Sure = 0.5f, Unsure = 0.5f, Dry = 0.7f, Laughable = 0.75f, Grave = 0.8f, Dim = 0.4f, Beside = 0.15f, Thin = 0.7f, Last = 100, Honest = 0.15f, Told = 0.85f, Hurt = 0.4f, OfTheirTrade = 0.75f, Helpful = 0.79f, Guess = 0.65f, Guessed = 0.7f, Alike = 0.3f;

    /// <summary>Read when somebody talks.</summary>
    static class Replies
    {
        public static readonly Dictionary<string, Topic> English = Read(""), Chinese = Read("-chinese");

        static Dictionary<string, Topic> Read(string language)
        {
            var all = Talk.Read("replies" + language).Topics.ToDictionary(topic => topic.Name);
            foreach (var own in Talk.OfFriends(language))
                if (own.Examples.Count == 0) all[own.Name].Lines.AddRange(own.Lines.Select(line => line with { Mood = line.Mood ?? all[own.Name].Mood }));
            return all;
        }
    }

    /// <summary>What one says to somebody who isn't well, and to all who have some trouble.</summary>
    static readonly string[] forTheHurt = ["sorry", "here", "hopeok", InNeed.Mark], forTheGlad = ["happy4u", "congrats", "nice", "proud", "sweet"], forTrouble = ["ohno", "annoying", "nerve", "worn", "getwell", "courage", "onestep", "gentle", "letdown"];

    /// <summary>What is news enough for a word before they answer a question.</summary>
    static readonly string[] worthAWord = ["sorry", "ohno", "annoying", "nerve", "getwell", "letdown", "congrats", "happy4u", "proud", "phew", "excited", "haha"];

    /// <summary>Plain information, and what no question is answered with.</summary>
    static readonly string[] plain = ["noted", "fair", Detail], nods = ["noted", Detail, "fair", "true", "same", "anytime", "deal"];

    /// <summary>Who isn't sure says so rather than yes.</summary>
    static readonly string[] guesses = ["qyes", "qno", "qthinkso"];

    /// <summary>What comes too easily to whoever is afraid or hurt: "is that normal?" wants no yes then.</summary>
    static readonly string[] easy = ["qyes", "qno", "qthinkso", "qnotweird", "qmesame", "gut", "true"];

    /// <summary>How badly somebody has been lately, and how much trouble they had, from 0 to 1.</summary>
    float gravity, trouble;

    /// <summary>What they have answered last.</summary>
    readonly Queue<string> fitted = new();

    /// <summary>Nobody is sad any more because of what was said days ago.</summary>
    public void BeginTalk() => (gravity, trouble) = (0, 0);

    Reply Fit(Fits fits, Talk talk, Message message, IReadOnlyList<string> mine)
    {
        (gravity, trouble) = (Math.Max(forTheHurt.Max(fits.Of), gravity * Fading), Math.Max(forTrouble.Max(fits.Of), trouble * FadingTrouble));
        // Who laughs at the wrong moment hurts, who doesn't laugh at a joke doesn't. But good news may sound like trouble, too.
        var joy = forTheGlad.Max(fits.Of);
        var earnest = Laughter().Replace(message.Text, "").Length * 2 < message.Text.Length ? 1 : (1 - gravity * (1 - joy / 3)) * (1 - InTrouble * trouble * (1 - joy));
        // Among people one hardly knows, laughing at what was no joke puzzles.
        var wantsToKnow = message.IsQuestion && Form.WantsToKnow(message.Text);
        // "Is one enough, or do I need two?" wants no yes.
        var isWhich = wantsToKnow && Form.IsWhich(message.Text);
        var isLeaving = !message.IsQuestion && Leaves().IsMatch(message.Text) && fits.Of("night") < Sure;
        var isGoingToBed = !message.IsQuestion && SaysGoodNight().IsMatch(message.Text);
        var isDry = IsOut && !Laughter().IsMatch(message.Text);
        var all = talk == chinese ? Replies.Chinese : Replies.English;
        var best = fits.Names.Zip(fits.Chances).Where(one => one.First != InNeed.Mark && !one.First.StartsWith(Asks, StringComparison.Ordinal) && !(one.First == "emergency" && StrangeTalk.IsHarmless(message.Text))).OrderByDescending(one => one.Second * Weight(one.First, one.Second) * (IsOut ? WeightOut(one.First, one.Second) : 1)).ToList();
        // Who isn't sure what it means shows no more than that they listen.
        var isUnclear = IsOut && (best.TrueForAll(one => one.Second < Dim) || message.IsQuestion && nods.Contains(best[0].First) || isDry && best[0] is ("haha", < Laughable));
        if (isUnclear && Pick(Own(message.IsQuestion ? "any question" : "anything"), null, message, mine) is { } careful) return careful;
        // "It's 2 kilos", after a question that they couldn't answer.
        if (!message.IsQuestion && plain.Contains(best[0].First) && mine.Count > 0 && all[NoIdea].Lines.Exists(line => line.IsEndOf(mine[0], part => Spelled(part, line.Mood))) && Pick(Lines(StillNoIdea), null, message, mine) is { } open) return open;
        foreach (var (name, _) in best)
        {
            if (Pick(Own(name), null, message, mine) is not { } reply && (reply = Pick(Lines(name), null, message, mine)) == null) continue;
            fitted.Enqueue(name);
            if (fitted.Count > 2) fitted.Dequeue();
            // Nobody who gets no answer wants to be asked back.
            return !IsToQuestion(name) && AsksOn(reply) is { } question ? reply with { Texts = [.. reply.Texts, .. question.Texts] } : reply;
        }
        return null;

        // Whoever is hard on themselves doesn't want to hear that it's true, who asks why or how long wants no laugh, and a nod is thin where something else fits as well.
        float Weight(string name, float chance)
        {
            var isMerry = IsMerry(all[name]);
            return name == "bye" && isLeaving || name == "night" && isGoingToBed ? Last : (fitted.Contains(name) ? Lately : 1) * (plain.Contains(name) ? Thin : 1) * (isMerry ? earnest : 1) * (name == "true" ? earnest * (1 - fits.Of("gentle")) : 1) * (message.IsQuestion && guesses.Contains(name) ? isWhich ? Beside : chance < Guess ? Guessed : 1 : 1) * (message.IsQuestion && gravity > Hurt && easy.Contains(name) ? Unsure * Unsure : 1) * (chance < Sure && (isMerry || message.IsQuestion && !IsToQuestion(name)) ? Unsure : wantsToKnow && !IsToQuestion(name) ? Beside : wantsToKnow && name == NoIdea ? Math.Max(1, Honest / chance) : 1);
        }

        // Nobody says grave things lightly in the middle of a game, nor nods at a question.
        float WeightOut(string name, float chance) => (name == "true" ? earnest : 1) * (name == "haha" && isDry ? Dry : 1)
            * (!IsAmongStrangers && chance < Grave && forTheHurt.Contains(name) || chance >= Sure && message.IsQuestion && (nods.Contains(name) || IsMerry(all[name])) ? Unsure : 1);

        IEnumerable<Line> Own(string name) => IsOut ? StrangeTalk.ToFit(name, Place, talk == chinese) : [];

        // Only what anybody would say: the rest is for friends.
        IEnumerable<Line> Lines(string name) => all[name].Lines.Where(line => (!IsOut || line.Label == null) && (message.IsQuestion || name != "true" || !Wonders().IsMatch(line.Text)));

        Reply AsksOn(Reply reply)
        {
            if (IsOut || reply.Texts.Length > 1 || reply.Texts.Concat(mine.Take(1)).Any(text => text.Contains('?') || text.Contains('？'))) return null;
            var (name, chance) = fits.Names.Zip(fits.Chances).Where(one => one.First.StartsWith(Asks, StringComparison.Ordinal)).MaxBy(one => one.Second);
            return chance < WorthAsking ? null : Pick(all[name].Lines, null, message, [.. reply.Texts, .. mine]);
        }
    }

    /// <summary>A word to news behind which comes a question; null where the answer is enough.</summary>
    Reply React(Heard told, IReadOnlyList<string> mine)
    {
        var (name, chance) = told.Fits.Names.Zip(told.Fits.Chances).Where(one => worthAWord.Contains(one.First)).MaxBy(one => one.Second);
        if (chance < WorthAWord) return null;
        var message = new Message(told.Text);
        return Pick((Speaking(message, mine) == chinese ? Replies.Chinese : Replies.English)[name].Lines.Where(line => line.Parts.Length == 1 && !line.Text.Contains('?') && !line.Text.Contains('？')), null, message, mine);
    }

    /// <summary>All else wants an answer to itself.</summary>
    static bool IsPlain(Fits fits) => fits.Names.Zip(fits.Chances).MaxBy(one => one.Second) is var (name, chance) && (chance < Sure || plain.Contains(name));

    /// <summary>At the end of a message, whatever it has told before.</summary>
    [GeneratedRegex(@"(?:\b(?:(?:speak|talk|chat|write|text|catch (?:you|u|ya)|see (?:you|u|ya)|cya|cu)(?: (?:to|with) (?:you|u))? (?:later|soon|tomorrow|tmrw?|then|tonight|l8r)|ttyl|gtg|g2g|(?:i )?(?:gotta|got to|have to|better|must) (?:go|run|dash)(?: now)?|i go \w+ first|have a (?:good|nice|lovely|great) (?:one|day|evening|weekend))|(?:晚[点點]|回[头頭]|[待等一]?[会會]儿?|等下|改天|明天|有空|下次)再?聊|拜拜|掰掰|[先要该該]走[啦了囉])\W*x*\W*$", RegexOptions.IgnoreCase)]
    private static partial Regex Leaves();

    [GeneratedRegex(@"(?:^|[.,!] *|\b(?:again|bed|sleep|now|anyway|x+|good|g|k|ok|love|mate)[.,!]* )(?:good ?|g'?)?ni(?:ght|te)(?: night| all| hun| love| mate| \p{L}+)?\W*x*\W*$|晚安\W*$", RegexOptions.IgnoreCase)]
    private static partial Regex SaysGoodNight();

    /// <summary>What only a question makes one say.</summary>
    [GeneratedRegex("wonder|question", RegexOptions.IgnoreCase)]
    private static partial Regex Wonders();

    static bool IsToQuestion(string name) => name[0] == 'q' || name == "gut";

    static float Trouble(Fits fits) => Math.Max(forTheHurt.Max(fits.Of), forTrouble.Max(fits.Of));

    static bool IsMerry(Topic topic) => topic.Mood is "laugh" or "cheer" or "happy" or "proud" or "love" or "wow";

    /// <summary>Whether what there is to say to a topic would fit, too. A detail of what somebody has asked or told is no news by itself.</summary>
    bool Suits(Meant one, Fits fits, bool asks) => one.Nearness == 1 || asks || Helps(one, fits) || one.Nearness >= Told && fits.Of(Detail) < Sure && (one.Nearness + fits.Topics.GetValueOrDefault(one.Topic) / 2 >= Near || one.Nearness >= OfTheirTrade && IsMine(one) && fits.Topics.GetValueOrDefault(one.Topic) >= Alike);

    /// <summary>Whoever tells that their handlebar is loose wants to hear what to do.</summary>
    static bool Helps(Meant one, Fits fits) => one.IsAdvice && one.Nearness >= Helpful && forTrouble.Max(fits.Of) >= Sure && forTheHurt.Max(fits.Of) < Sure && fits.Of(Detail) < Sure;

    bool IsMine(Meant one) => one.Topic.StartsWith(me.Name + " ", StringComparison.OrdinalIgnoreCase);
}
