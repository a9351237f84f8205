using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;

namespace Host.People;

/// <summary>What there is to say in Chinese to each kind of message, whatever it is about: content/talk/everyday-chinese.txt.</summary>
static partial class Everyday
{
    const string Any = "any", Perhaps = "perhaps", Still = "still", Annoyed = "annoyed by them";

    /// <summary>Of all that a message may be, within its family.</summary>
    const float Clear = 0.4f;

    const float Sure = 0.5f, Surely = 0.7f, Possible = 0.3f, Before = 0.3f, Fading = 0.6f, Doubt = 0.2f, NotAsked = 0.3f, Hardly = 0.1f, Lasting = 0.35f, Certainly = 0.8f, Heavy = 0.18f, Careful = 0.13f, Lightly = 0.25f, Mostly = 0.55f, Hurts = 0.45f, Angry = 0.4f;

    public const string Asked = "anything asked";
    const string Told = "anything told", Earnest = "told in earnest";

    /// <summary>Of these somebody isn't well, or somebody near to them.</summary>
    static readonly string[] serious = ["feeling low", "grave", "worried for others", "blames self", "self doubt"], unwell = ["unwell", "nervous", "sleepless", "worn out"];

    /// <summary>In the order of what Reactions knows, but for one.</summary>
    static readonly string[] told = ["any trouble", "any joy", "any fun", Told];

    /// <summary>What suits the thing suits them.</summary>
    static readonly string[] ofThings = ["eats", "watches and plays", "weather", "plans", "tells of self", "longs for"];

    static readonly Lazy<List<Topic>> topics = new(() => new Talk(Examples().Replace(Talk.Text("everyday-chinese"), "")).Topics);

    static readonly Lazy<Dictionary<string, string>> families = new(() =>
    {
        var family = "";
        return topics.Value.ToDictionary(topic => topic.Name, topic => topic.Name.StartsWith(Perhaps, StringComparison.Ordinal) || topic.Name.StartsWith(Still, StringComparison.Ordinal) ? $"{Any} {topic.Name.Split(' ')[1].Replace("anger", "trouble")}" : family = topic.Name.StartsWith(Any, StringComparison.Ordinal) ? topic.Name : family);
    });

    /// <summary>Which kind a topic of answers-chinese.txt is of.</summary>
    static readonly Lazy<Dictionary<string, string>> kinds = new(() => topics.Value.SelectMany(topic => topic.Alike.Select(name => (name, topic.Name))).ToDictionary(one => one.name, one => one.Name));

    public static IReadOnlyList<Topic> Topics => topics.Value;

    /// <summary>The topic that stands for all of its family.</summary>
    public static string FamilyOf(string kind) => families.Value[kind];

    public static Topic Of(string kind) => topics.Value.First(topic => topic.Name == kind);

    /// <summary>What to answer, the best first: the likeliest kind of the likeliest family, or what suits the whole family where nobody can tell.</summary>
    /// <param name="chances">The likeliest first.</param>
    /// <param name="story">Those of what was told before, the last first: it colours what is unclear.</param>
    /// <param name="news">How likely it is good, sad, annoying, funny or none of these, by all examples in English, too.</param>
    public static IEnumerable<(string Kind, float Chance)> Fitting(List<(string Kind, float Chance)> chances, IEnumerable<List<(string Kind, float Chance)>> story, float[] news, bool asks)
    {
        if (chances.Count == 0) return [];
        var sums = Sums(chances);
        asks = asks && sums[Asked] > Hardly || sums[Asked] > Certainly;
        // Two opinions are better than one.
        float[] second = [news[1] + news[2], news[0], news[3], news[4]];
        var (own, both) = (told.Sum(name => sums[name]), told.Select((name, i) => MathF.Sqrt(sums[name] * (second[i] + Doubt))).Sum());
        for (var i = 0; i < told.Length; i++) sums[told[i]] = own * (sums[told[i]] + MathF.Sqrt(sums[told[i]] * (second[i] + Doubt)) / both) / 2;
        var (past, weight, all) = (new float[told.Length], 1f, 1f);
        var (anger, gravity) = (chances.Find(one => one.Kind == Annoyed).Chance, Serious(chances));
        foreach (var earlier in story.Where(earlier => earlier.Count > 0))
        {
            var then = Sums(earlier);
            for (var i = 0; i < told.Length - 1; i++) past[i] += weight * then[told[i]];
            anger += weight * earlier.Find(one => one.Kind == Annoyed).Chance;
            weight *= Fading;
            gravity += weight * Serious(earlier);
            all += weight;
        }
        // In a merry story hardly anything is sad.
        gravity = gravity / all - Lightly * (past[1] + past[2]) / all;
        for (var i = 0; i < told.Length - 1; i++) sums[told[i]] += Before * own * past[i];
        if (asks) foreach (var name in told) sums[name] *= NotAsked;
        else sums[Asked] *= NotAsked;
        var (family, most) = sums.MaxBy(one => one.Value);
        var share = most / sums.Values.Sum();
        if (asks && (family == Asked || share < Sure)) return family == Asked && share >= Sure ? Closely() : [(Asked, share)];
        var (colour, kin) = (Array.IndexOf(told, family), chances.Where(one => families.Value[one.Kind] == family).Sum(one => one.Chance));
        // Nobody laughs at what may be sad.
        var isOff = colour is 1 or 2 && gravity > (colour == 1 ? Heavy : Careful);
        if (share >= Surely && kin >= Sure && !isOff && family != Asked) return Closely();
        var isOn = past.Sum() > Lasting;
        // What is unclear goes on as it began.
        var mood = Array.IndexOf(past, past.Max());
        if ((share < Sure || colour is < 0 or 3) && past[mood] > Lasting && past[mood] > Mostly * past.Sum()) (colour, share) = (mood, Sure);
        var isHurt = gravity > Heavy || chances.Where(one => unwell.Contains(one.Kind)).Sum(one => one.Chance) > Hurts;
        var isBad = colour == 0 && share >= Sure;
        var kind = isHurt ? $"{(isOn ? Still : Perhaps)} trouble"
            : gravity > Careful ? isBad ? $"{Perhaps} trouble" : Earnest
            : anger > Angry * all ? $"{(isOn ? Still : Perhaps)} anger"
            : isBad ? $"{Perhaps} trouble"
            : colour is 1 or 2 && share >= Sure ? $"{(past[colour] > Lasting ? Still : Perhaps)} {told[colour].Split(' ')[1]}" : Told;
        return [(kind, share), (Told, share)];

        List<(string, float)> Closely()
        {
            var (closest, chance) = chances.First(one => families.Value[one.Kind] == family);
            return chance > Clear * chances.Where(one => families.Value[one.Kind] == family).Sum(one => one.Chance) ? [(closest, share), (family, share)] : [(family, share)];
        }
    }

    /// <summary>How likely it is that somebody isn't well.</summary>
    static float Serious(List<(string Kind, float Chance)> chances) => chances.Where(one => serious.Contains(one.Kind)).Sum(one => one.Chance);

    static Dictionary<string, float> Sums(List<(string Kind, float Chance)> of) => of.GroupBy(one => families.Value[one.Kind]).ToDictionary(family => family.Key, family => family.Sum(one => one.Chance));

    /// <summary>Says nothing about what was told.</summary>
    public static bool IsPlain(string kind) => kind is Told or Earnest or "small news" or "goes on about them" || IsMild(kind);

    /// <summary>What isn't sure enough for more than its mood.</summary>
    static bool IsMild(string kind) => kind.StartsWith(Perhaps, StringComparison.Ordinal) || kind.StartsWith(Still, StringComparison.Ordinal);

    /// <summary>Whether what they mention may be the answer.</summary>
    public static bool IsOfThings(string kind) => kind != Earnest && IsPlain(kind) || kind != "grave" && FamilyOf(kind) is not Told && told.Contains(FamilyOf(kind)) || ofThings.Contains(kind);

    /// <summary>In which moods one answers such news.</summary>
    public static string[] MoodsOf(string kind) => FamilyOf(kind) switch
    {
        "any trouble" => kind == Annoyed || kind.EndsWith("anger", StringComparison.Ordinal) ? ["angry"] : kind == "bad luck" ? ["facepalm", "hug"] : ["hug"],
        "any joy" => ["happy", "cheer", "proud", "love"],
        "any fun" => ["laugh"],
        _ => kind == Earnest ? ["hug"] : [],
    };

    /// <summary>Whether a topic of answers-chinese.txt may be what somebody means.</summary>
    public static bool Suits(string topic, List<(string Kind, float Chance)> chances) =>
        !kinds.Value.TryGetValue(topic, out var kind) || chances.Find(one => one.Kind == kind).Chance is var chance && (chance > Possible || chance >= chances[0].Chance);

    /// <summary>Only the content build learns from them.</summary>
    [GeneratedRegex("^    = .*\n", RegexOptions.Multiline)]
    private static partial Regex Examples();
}
