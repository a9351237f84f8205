/*
 * Sorts a message into kinds of news by its sentence vector, then by telling words and signs in
 * its text. The constructor does the learning: it trains a direction and an offset for each mood
 * group by softmax regression and keeps a small copy of the examples. Of takes half of its chances
 * from these directions and half from the nearest examples, lets Weighed shift them by the text,
 * and holds the shares against fixed thresholds.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Text.RegularExpressions;

namespace Host.People.Meaning;

/// <summary>What kind of news something is.</summary>
enum News { Good, Sad, Annoying, Funny, Neither, PerhapsBad }

/// <summary>Tells good news from bad, also where no topic is near: learned from the examples, by how their topics move.</summary>
sealed partial class Feelings
{
    const int Rounds = 40, Nearest = 15;

    /// <summary>How much more a nearer example counts.</summary>
    const float Steep = 12;

    const float First = 0.5f, Slower = 0.1f, Forget = 0.0001f, Marked = 4.5f, Gloom = 3, SurelyBad = 0.62f, SurelyGood = 0.52f, SurelyFunny = 0.5f, PerhapsBad = 0.42f;

    /// <summary>
    /// The place of a group is its News value: KindOf casts it, and Weighed indexes by it.
    /// PerhapsBad has no group, as it comes only from a threshold in Of.
    /// </summary>
    static readonly string[][] moods = [["cheer", "happy", "proud", "love"], ["hug", "sad"], ["facepalm", "angry"], ["laugh"], ["nod", "look", "think", "show", "thumb"]];

    readonly float[][] directions = [.. moods.Select(_ => new float[SentenceModel.Size])];
    readonly float[] middles = new float[moods.Length];
    readonly (int Kind, sbyte[] Meaning)[] known;

    public Feelings(IEnumerable<(string Mood, float[] Meaning)> examples)
    {
        // A mood in none of the groups gets -1 and teaches nothing, though KindOf takes it for
        // Neither.
        var known = examples.Select(one => (Kind: Array.FindIndex(moods, mood => mood.Contains(one.Mood)), one.Meaning)).Where(one => one.Kind >= 0).ToArray();
        // What is told seldom counts more.
        var weights = moods.Select((_, kind) => MathF.Sqrt((float)known.Length / moods.Length / Math.Max(1, known.Count(one => one.Kind == kind)))).ToArray();
        // The fixed seed gives the same order, and so the same directions, for the same examples.
        var random = new Random(1);
        for (var round = 0; round < Rounds; round++)
        {
            // Big steps first, then smaller ones: 0.5 in round 0, 0.25 in round 10, about 0.1 in
            // the last.
            var step = First / (1 + round * Slower);
            random.Shuffle(known);
            foreach (var (kind, meaning) in known)
            {
                var chances = Scores(meaning);
                var most = chances.Max();
                // Less the greatest score, no exponent is above 0, so the exponential can't
                // overflow; the shares stay the same.
                for (var i = 0; i < chances.Length; i++) chances[i] = MathF.Exp(chances[i] - most);
                var sum = chances.Sum();
                // The right kind at a chance of 0.7 is off by -0.3 and turns towards the meaning;
                // a wrong one at 0.2 is off by 0.2 and turns away. A kind with 50 of 1000 examples
                // weighs sqrt(1000 / 5 / 50) = 2.
                for (var i = 0; i < chances.Length; i++) Turn(i, meaning, (chances[i] / sum - (i == kind ? 1 : 0)) * step * weights[kind], step * Forget);
            }
        }
        this.known = [.. known.Select(one => (one.Kind, Examples.Small(one.Meaning)))];
    }

    void Turn(int kind, float[] meaning, float off, float forget)
    {
        middles[kind] -= off / 10;
        var direction = directions[kind];
        // Goes by whole vectors, so the size of a meaning must be a multiple of their width, or
        // the last one can't be loaded.
        for (var i = 0; i < direction.Length; i += Vector<float>.Count)
        {
            var part = new Vector<float>(direction, i);
            (part - off * new Vector<float>(meaning, i) - forget * part).CopyTo(direction, i);
        }
    }

    float[] Scores(float[] meaning) => [.. directions.Select((direction, i) => middles[i] + SentenceModel.Dot(direction, meaning))];

    /// <summary>Half by the directions, half by the examples that are nearest.</summary>
    float[] Chances(float[] meaning)
    {
        var scores = Scores(meaning);
        var most = scores.Max();
        float[] chances = [.. scores.Select(score => MathF.Exp(score - most))], near = new float[moods.Length];
        Span<(float Near, int Kind)> nearest = stackalloc (float, int)[Nearest];
        var small = Examples.Small(meaning);
        foreach (var (kind, example) in known)
        {
            var one = (Near: Examples.Dot(small, example), kind);
            // The list stays sorted, the nearest first, so an example has to beat the last one;
            // the loop below moves the farther ones down.
            if (one.Near <= nearest[^1].Near) continue;
            var at = Nearest - 1;
            for (; at > 0 && nearest[at - 1].Near < one.Near; at--) nearest[at] = nearest[at - 1];
            nearest[at] = one;
        }
        // A nearness of 0.7 counts exp(12 * 0.1), about 3.3 times as much as 0.6, so a few close
        // examples outvote many distant ones.
        foreach (var (nearness, kind) in nearest) near[kind] += MathF.Exp(nearness * Steep);
        var (all, allNear) = (chances.Sum(), near.Sum());
        return [.. chances.Select((chance, i) => (chance / all + near[i] / allNear) / 2)];
    }

    /// <param name="text">As it was written: a "phew" or a tear says a lot.</param>
    /// <returns>How likely it is good or bad news, and what it is like; who isn't sure takes it for neither.</returns>
    public (float Good, float Bad, News Kind) Of(float[] meaning, string text)
    {
        // Weighed changes the array it gets and leaves a sum other than 1, hence the division
        // below. From 0.3, 0.2, 0.1, 0.1, 0.3 a tear makes sad 0.9 and annoying 0.45 of 2.05,
        // together 0.66: Sad.
        var chances = Weighed(Chances(meaning), text);
        var all = chances.Sum();
        var (good, sad, annoying, funny) = (chances[0] / all, chances[1] / all, chances[2] / all, chances[3] / all);
        // The order matters: good at 0.53 and bad at 0.43 pass both their thresholds, and good
        // wins.
        return (good, sad + annoying, sad + annoying > SurelyBad ? sad > annoying ? News.Sad : News.Annoying : good > SurelyGood ? News.Good : funny > SurelyFunny ? News.Funny : sad + annoying > PerhapsBad ? News.PerhapsBad : News.Neither);
    }

    /// <summary>A "phew" or a tear in the text says more than the rest.</summary>
    public static float[] Weighed(float[] chances, string text)
    {
        if (Bright().IsMatch(text)) chances[(int)News.Good] *= Marked;
        if (Dark().IsMatch(text))
        {
            chances[(int)News.Sad] *= Marked;
            chances[(int)News.Annoying] *= Marked;
        }
        // Divides instead of ruling out: a text both bright and gloomy still ends at 4.5 / 3 = 1.5
        // times its chance of good.
        if (Gloomy().IsMatch(text)) chances[(int)News.Good] /= Gloom;
        if (Laughing().IsMatch(text)) chances[(int)News.Funny] *= Marked;
        return chances;
    }

    /// <summary>What kind of news has answers in this mood.</summary>
    public static News KindOf(string mood) => Array.FindIndex(moods, group => group.Contains(mood)) is >= 0 and var kind ? (News)kind : News.Neither;

    /// <summary>Null for what is neither.</summary>
    public static bool? IsGood(string mood) => mood switch { "hug" or "angry" or "facepalm" or "sad" => false, "cheer" or "happy" or "proud" => true, _ => null };

    [GeneratedRegex(@"\b(?:ya+y+|woo+(?:hoo+)?|phew|hooray|yess+|finally|made my (?:day|morning|week))\b|:\)|:D|🎉|🥳|😊|😄|😁|🥰|😍|❤|终于|終於|太好了|耶", RegexOptions.IgnoreCase)]
    private static partial Regex Bright();

    /// <summary>
    /// "Not sad" doesn't count, nor does 哭 after 没, 沒 or 笑, the last being tears of laughter.
    /// </summary>
    [GeneratedRegex(@"\b(?:u+gh+|a+r+gh+|(?<!not )(?:sad|lonely|miserable|heartbroken)|(?:caught|on) fire|accident|crashed|ambulance|emergency|bleeding|sadly|unfortunately|damn|sigh)\b|:'?\(|😢|😔|😞|😩|😫|😤|😡|💔|🥺|唉|烦死|煩死|气死|氣死|呜呜|嗚嗚|崩溃|崩潰|(?<![没沒笑])哭", RegexOptions.IgnoreCase)]
    private static partial Regex Dark();

    /// <summary>Seldom good news, whatever stands around them.</summary>
    [GeneratedRegex(@"\b(?:destroyed|crushed|ruined|worst|terrible|awful|horrible|disaster|failed|rejected|cancell?ed|stolen|robbed|missed the|hurts?|crying|cried|scared|worried|exhausted|regret|disappointed|embarrassing|painful)\b|救命|后悔|後悔|难受|難受|输了|輸了|坏了|壞了", RegexOptions.IgnoreCase)]
    private static partial Regex Gloomy();

    [GeneratedRegex(@"\b(?:lo+l|lmao|rofl|(?:ha){2,}h?)\b|😂|🤣|😆|哈哈|笑死", RegexOptions.IgnoreCase)]
    private static partial Regex Laughing();
}
