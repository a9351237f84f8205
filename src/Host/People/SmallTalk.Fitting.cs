using System;
using System.Collections.Generic;
using System.Linq;
using Host.People.Meaning;

namespace Host.People;

/// <summary>What friends answer to all that they have no answer of its own to: what surely fits.</summary>
sealed partial class SmallTalk
{
    const string Asks = "asks-";

    const float Fading = 0.6f, FadingTrouble = 0.4f, Lately = 0.8f, WorthAsking = 0.4f, Near = 1.03f, InTrouble = 0.6f, Sure = 0.5f, Unsure = 0.5f, SurelyOfThem = 0.7f, OfTheirTrade = 0.64f;

    /// <summary>Read when somebody talks.</summary>
    static class Replies
    {
        public static readonly Dictionary<string, Topic> English = Read("replies"), Chinese = Read("replies-chinese");

        static Dictionary<string, Topic> Read(string name) => Talk.Read(name).Topics.ToDictionary(topic => topic.Name);
    }

    /// <summary>What one says to somebody who isn't well, and to all who have some trouble.</summary>
    static readonly string[] forTheHurt = ["sorry", "here", "hopeok"], forTrouble = ["ohno", "annoying", "nerve", "worn", "getwell", "courage", "onestep", "gentle", "letdown"];

    /// <summary>How badly somebody has been lately, and how much trouble they had, from 0 to 1.</summary>
    float gravity, trouble;

    /// <summary>What they have answered last.</summary>
    readonly Queue<string> fitted = new();

    Reply Fit(Fits fits, Talk talk, Message message, IReadOnlyList<string> mine)
    {
        if (mine.Count == 0) (gravity, trouble) = (0, 0);
        (gravity, trouble) = (Math.Max(forTheHurt.Max(fits.Of), gravity * Fading), Math.Max(forTrouble.Max(fits.Of), trouble * FadingTrouble));
        // Who laughs at the wrong moment hurts, who doesn't laugh at a joke doesn't.
        var earnest = (1 - gravity) * (1 - InTrouble * trouble);
        var all = talk == chinese ? Replies.Chinese : Replies.English;
        var best = fits.Names.Zip(fits.Chances).Where(one => !one.First.StartsWith(Asks, StringComparison.Ordinal)).OrderByDescending(one => one.Second * (fitted.Contains(one.First) ? Lately : 1) * (IsMerry(all[one.First]) ? earnest : 1)
            * (one.Second < Sure && (IsMerry(all[one.First]) || message.IsQuestion && one.First[0] != 'q') ? Unsure : 1));
        foreach (var (name, _) in best)
        {
            if (Pick(all[name].Lines, null, message, mine) is not { } reply) continue;
            fitted.Enqueue(name);
            if (fitted.Count > 2) fitted.Dequeue();
            return AsksOn(reply) is { } question ? reply with { Texts = [.. reply.Texts, .. question.Texts] } : reply;
        }
        return null;

        Reply AsksOn(Reply reply)
        {
            if (reply.Texts.Length > 1 || reply.Texts.Concat(mine.Take(1)).Any(text => text.Contains('?') || text.Contains('？'))) return null;
            var (name, chance) = fits.Names.Zip(fits.Chances).Where(one => one.First.StartsWith(Asks, StringComparison.Ordinal)).MaxBy(one => one.Second);
            return chance < WorthAsking ? null : Pick(all[name].Lines, null, message, mine);
        }
    }

    static bool IsMerry(Topic topic) => topic.Mood is "laugh" or "cheer" or "happy" or "proud" or "love" or "wow";

    /// <summary>Whether what there is to say to a topic would fit, too. Who asks about them wants to know just that, and of their own trade they know all.</summary>
    bool Suits(Meant one, Fits fits, bool asks) => one.Nearness == 1 || one.Nearness + fits.Topics.GetValueOrDefault(one.Topic) / 2 >= Near
        || asks && one.Nearness >= SurelyOfThem && one.Topic.StartsWith("my ", StringComparison.Ordinal)
        || one.Nearness >= OfTheirTrade && one.Topic.StartsWith(me.Name + " ", StringComparison.OrdinalIgnoreCase);
}
