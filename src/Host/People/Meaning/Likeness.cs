using System;
using System.Collections.Generic;
using System.Linq;

namespace Host.People.Meaning;

/// <summary>How much Chinese sentences have in common with the examples of a topic: characters and pairs of them, the rare ones most.</summary>
sealed class Likeness
{
    /// <summary>They stand anywhere.</summary>
    const string Common = "的了吗嗎呢吧啊呀啦嘛我你是";

    readonly Dictionary<string, List<(int Example, float Weight)>> parts = [];
    readonly Dictionary<string, float> weights;
    readonly string[] topics;

    /// <param name="examples">In short characters.</param>
    public Likeness(IReadOnlyList<(string Topic, string Text)> examples)
    {
        topics = [.. examples.Select(one => one.Topic)];
        var all = examples.Select(one => Parts(one.Text)).ToList();
        weights = all.SelectMany(one => one).GroupBy(part => part).ToDictionary(part => part.Key, part => MathF.Log(1 + (float)all.Count / part.Count()));
        for (var i = 0; i < all.Count; i++)
        {
            var length = Length(all[i]);
            foreach (var part in all[i])
            {
                if (!parts.TryGetValue(part, out var there)) parts.Add(part, there = []);
                there.Add((i, weights[part] / length));
            }
        }
    }

    static HashSet<string> Parts(string text)
    {
        var parts = new HashSet<string>();
        for (var i = 0; i < text.Length; i++)
        {
            if (!Glossary.IsChinese(text[i])) continue;
            if (!Common.Contains(text[i])) parts.Add(text[i..(i + 1)]);
            if (i > 0 && Glossary.IsChinese(text[i - 1])) parts.Add(text[(i - 1)..(i + 1)]);
        }
        return parts;
    }

    float Length(HashSet<string> of) => MathF.Max(0.001f, MathF.Sqrt(of.Sum(part => Weight(part) * Weight(part))));

    float Weight(string part) => weights.TryGetValue(part, out var weight) ? weight : MathF.Log(1 + topics.Length);

    /// <summary>From 0 to 1 for each topic that has anything in common.</summary>
    public Dictionary<string, float> Of(string text)
    {
        var said = Parts(text);
        var length = Length(said);
        var like = new Dictionary<int, float>();
        foreach (var part in said)
            if (parts.TryGetValue(part, out var there))
                foreach (var (example, weight) in there) like[example] = like.GetValueOrDefault(example) + weight * Weight(part) / length;
        var best = new Dictionary<string, float>();
        foreach (var (example, likeness) in like) best[topics[example]] = MathF.Max(likeness, best.GetValueOrDefault(topics[example]));
        return best;
    }
}
