using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Host.People.Meaning;

/// <summary>Which way the example sentences of content/talk point, worked out by the content build. Its own file, so that a start reads them in a moment.</summary>
static class Examples
{
    const float Measure = 400;

    /// <summary>The sentences of a talk file by topic: what follows "=", parted by ";".</summary>
    public static IEnumerable<(string Topic, List<string> Sentences)> In(string talk)
    {
        var topics = new List<(string, List<string>)>();
        foreach (var line in talk.Split('\n').Where(line => line.Length > 1))
            if (line.TrimStart().StartsWith("= ")) topics[^1].Item2.AddRange(Split(line.Trim()));
            else if (char.IsLetter(line[0])) topics.Add((line, []));
        return topics.Where(topic => topic.Item2.Count > 0);
    }

    public static IEnumerable<string> Split(string line) => line[2..].Split(';').Select(sentence => sentence.Trim());

    /// <summary>In a quarter of the memory; there are many.</summary>
    public static sbyte[] Small(float[] meaning) => [.. meaning.Select(part => (sbyte)Math.Clamp(MathF.Round(part * Measure), -127, 127))];

    /// <summary>How alike two directions are, up to 1.</summary>
    public static float Dot(sbyte[] one, sbyte[] other)
    {
        var sum = Vector<int>.Zero;
        for (var i = 0; i <= one.Length - Vector<sbyte>.Count; i += Vector<sbyte>.Count)
        {
            Vector.Widen(new Vector<sbyte>(one, i), out var a, out var b);
            Vector.Widen(new Vector<sbyte>(other, i), out var c, out var d);
            Vector.Widen(a * c, out var first, out var second);
            Vector.Widen(b * d, out var third, out var fourth);
            sum += first + second + third + fourth;
        }
        return Vector.Sum(sum) / (Measure * Measure);
    }

    public static void Write(Stream to, IReadOnlyDictionary<string, sbyte[]> all)
    {
        using var writer = new BinaryWriter(to);
        writer.Write(all.Count);
        foreach (var (text, meaning) in all)
        {
            writer.Write(text);
            writer.Write(MemoryMarshal.AsBytes(meaning.AsSpan()));
        }
    }

    public static Dictionary<string, sbyte[]> Read(string file)
    {
        using var stream = File.OpenRead(file);
        return Read(stream);
    }

    public static Dictionary<string, sbyte[]> Read(Stream stream)
    {
        using var reader = new BinaryReader(stream);
        var all = new Dictionary<string, sbyte[]>();
        for (var left = reader.ReadInt32(); left > 0; left--)
        {
            var meaning = all[reader.ReadString()] = new sbyte[SentenceModel.Size];
            stream.ReadExactly(MemoryMarshal.AsBytes(meaning.AsSpan()));
        }
        return all;
    }
}
