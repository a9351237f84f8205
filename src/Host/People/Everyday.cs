using System;
using System.Collections.Generic;
using System.Linq;

namespace Host.People;

/// <summary>What there is to say in Chinese to each kind of message, whatever it is about: content/talk/everyday-chinese.txt.</summary>
static class Everyday
{
    const string Any = "any", Perhaps = "perhaps";

    /// <summary>Of all that a message may be, within its family.</summary>
    const float Clear = 0.4f;

    const float Sure = 0.5f, Surely = 0.7f, Possible = 0.3f, Before = 0.2f, Doubt = 0.2f, NotAsked = 0.3f, Hardly = 0.1f;

    const string Told = "anything told", Asked = "anything asked";

    /// <summary>Milder, where nobody can be sure.</summary>
    static readonly string[] perhaps = [Perhaps + " trouble", Perhaps + " joy", Perhaps + " fun"];

    /// <summary>In the order of what Reactions knows, but for one.</summary>
    static readonly string[] told = ["any trouble", "any joy", "any fun", Told];

    static readonly Lazy<List<Topic>> topics = new(() => Talk.Read("everyday-chinese").Topics);

    static readonly Lazy<Dictionary<string, string>> families = new(() =>
    {
        var family = "";
        return topics.Value.ToDictionary(topic => topic.Name, topic => topic.Name.StartsWith(Perhaps, StringComparison.Ordinal) ? topic.Name.Replace(Perhaps, Any) : family = topic.Name.StartsWith(Any, StringComparison.Ordinal) ? topic.Name : family);
    });

    /// <summary>Which kind a topic of answers-chinese.txt is of.</summary>
    static readonly Lazy<Dictionary<string, string>> kinds = new(() => topics.Value.SelectMany(topic => topic.Alike.Select(name => (name, topic.Name))).ToDictionary(one => one.name, one => one.Name));

    public static IReadOnlyList<Topic> Topics => topics.Value;

    /// <summary>The topic that stands for all of its family.</summary>
    public static string FamilyOf(string kind) => families.Value[kind];

    public static Topic Of(string kind) => topics.Value.First(topic => topic.Name == kind);

    /// <summary>What to answer, the best first: the likeliest kind of the likeliest family, or what suits the whole family where nobody can tell.</summary>
    /// <param name="chances">The likeliest first.</param>
    /// <param name="before">Those of what was said just before, which colours what is unclear.</param>
    /// <param name="news">How likely it is good, sad, annoying, funny or none of these, by all examples in English, too.</param>
    public static IEnumerable<(string Kind, float Chance)> Fitting(List<(string Kind, float Chance)> chances, List<(string Kind, float Chance)> before, float[] news, bool asks)
    {
        if (chances.Count == 0) return [];
        var sums = Sums(chances);
        asks = asks && sums[Asked] > Hardly;
        // Two opinions are better than one.
        float[] second = [news[1] + news[2], news[0], news[3], news[4]];
        var (own, both) = (told.Sum(name => sums[name]), told.Select((name, i) => MathF.Sqrt(sums[name] * (second[i] + Doubt))).Sum());
        for (var i = 0; i < told.Length; i++) sums[told[i]] = own * (sums[told[i]] + MathF.Sqrt(sums[told[i]] * (second[i] + Doubt)) / both) / 2;
        if (before.Count > 0)
            foreach (var (name, sum) in Sums(before).Where(one => one.Key != Told && told.Contains(one.Key))) sums[name] += Before * own * sum;
        if (asks) foreach (var name in told) sums[name] *= NotAsked;
        else sums[Asked] *= NotAsked;
        var (family, all) = sums.MaxBy(one => one.Value);
        all /= sums.Values.Sum();
        // To console somebody who isn't sad is worse than to ask on.
        if (all < Sure || family == Asked && !asks) return [(asks ? Asked : Told, all)];
        if (all < Surely && Array.IndexOf(told, family) is >= 0 and < 3 and var colour) return [(perhaps[colour], all), (Told, all)];
        var (kind, chance) = chances.First(one => families.Value[one.Kind] == family);
        return chance > Clear * chances.Where(one => families.Value[one.Kind] == family).Sum(one => one.Chance) ? [(kind, all), (family, all)] : [(family, all)];
    }

    static Dictionary<string, float> Sums(List<(string Kind, float Chance)> of) => of.GroupBy(one => families.Value[one.Kind]).ToDictionary(family => family.Key, family => family.Sum(one => one.Chance));

    /// <summary>Says nothing about what was told.</summary>
    public static bool IsPlain(string kind) => kind is Told or "small news" or "goes on about them" || perhaps.Contains(kind);

    /// <summary>Whether a topic of answers-chinese.txt may be what somebody means.</summary>
    public static bool Suits(string topic, List<(string Kind, float Chance)> chances) =>
        !kinds.Value.TryGetValue(topic, out var kind) || chances.Find(one => one.Kind == kind).Chance is var chance && (chance > Possible || chance >= chances[0].Chance);
}
