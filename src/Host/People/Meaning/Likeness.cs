using System;
using System.Collections.Generic;
using System.Linq;

namespace Host.People.Meaning;

/// <summary>How much Chinese sentences have in common with the examples of a topic: characters and pairs of them, the rare ones most.</summary>
sealed class Likeness
{
    /// <summary>They stand anywhere.</summary>
    const string Common = "的了吗嗎呢吧啊呀啦嘛我你是";

    /// <summary>In order, each character and pair with the number of an example that has it: there are some hundred thousand.</summary>
    readonly ulong[] parts;
    readonly float[] lengths;
    readonly string[] topics;

    /// <param name="examples">In short characters.</param>
    public Likeness(IReadOnlyList<(string Topic, string Text)> examples)
    {
        topics = [.. examples.Select(one => one.Topic)];
        parts = [.. examples.SelectMany((one, i) => Parts(one.Text).Select(part => (ulong)part << 32 | (uint)i))];
        Array.Sort(parts);
        lengths = new float[topics.Length];
        for (var at = 0; at < parts.Length;)
        {
            var those = Having((uint)(parts[at] >> 32));
            foreach (var one in those) lengths[(uint)one] += Weight(those) * Weight(those);
            at += those.Length;
        }
        for (var i = 0; i < lengths.Length; i++) lengths[i] = Length(lengths[i]);
    }

    /// <summary>A number for each character, and for each pair.</summary>
    static HashSet<uint> Parts(string text)
    {
        var parts = new HashSet<uint>();
        for (var i = 0; i < text.Length; i++)
        {
            if (!Glossary.IsChinese(text[i])) continue;
            if (!Common.Contains(text[i])) parts.Add(text[i]);
            if (i > 0 && Glossary.IsChinese(text[i - 1])) parts.Add((uint)text[i - 1] << 16 | text[i]);
        }
        return parts;
    }

    /// <summary>The entries of one part.</summary>
    ReadOnlySpan<ulong> Having(uint part)
    {
        var (from, to) = (Place((ulong)part << 32), Place((ulong)(part + 1) << 32));
        return parts.AsSpan(from, to - from);
    }

    int Place(ulong entry) => Array.BinarySearch(parts, entry) is var at && at < 0 ? ~at : at;

    float Weight(ReadOnlySpan<ulong> having) => MathF.Log(1 + (float)topics.Length / Math.Max(1, having.Length));

    static float Length(float squares) => MathF.Max(0.001f, MathF.Sqrt(squares));

    /// <summary>From 0 to 1 for each topic that has anything in common.</summary>
    public Dictionary<string, float> Of(string text)
    {
        var (like, squares) = (new Dictionary<uint, float>(), 0f);
        foreach (var part in Parts(text))
        {
            var those = Having(part);
            var square = Weight(those) * Weight(those);
            squares += square;
            foreach (var one in those) like[(uint)one] = like.GetValueOrDefault((uint)one) + square / lengths[(uint)one];
        }
        var best = new Dictionary<string, float>();
        foreach (var (example, likeness) in like) best[topics[example]] = MathF.Max(likeness / Length(squares), best.GetValueOrDefault(topics[example]));
        return best;
    }
}
