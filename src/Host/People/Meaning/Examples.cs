using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

namespace Host.People.Meaning;

/// <summary>
/// Which way the example sentences of content/talk point, topic by topic, worked out by the content build. They stay on the disk: to read through all of them
/// takes a few milliseconds, to keep them a lot of memory. Not safe for two threads at once.
/// </summary>
sealed class Examples
{
    const int Size = SentenceModel.Size, AtOnce = 1 << 18;
    const float Measure = 400;

    /// <param name="Count">With those of narrower topics, which stand behind its own.</param>
    /// <param name="Asking">So many of them ask.</param>
    /// <param name="OfYou">So many of them ask something about whom they ask.</param>
    /// <param name="At">Where they begin in the file.</param>
    public sealed record Topic(string Name, bool IsChinese, int Count, int Asking, int OfYou, long At);

    readonly SafeFileHandle file;

    /// <summary>A piece of the file, and where it begins there.</summary>
    byte[] read = new byte[AtOnce];
    long from = long.MaxValue;

    public Examples(string path)
    {
        using (var reader = new BinaryReader(File.OpenRead(path)))
        {
            var topics = new Topic[reader.ReadInt32()];
            var at = reader.ReadInt64();
            for (var i = 0; i < topics.Length; i++)
            {
                var own = reader.ReadInt32();
                topics[i] = new(reader.ReadString(), reader.ReadBoolean(), reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32(), at);
                at += own * Size;
            }
            Topics = topics;
        }
        file = File.OpenHandle(path);
    }

    /// <summary>In the order of the file, in which they are read best.</summary>
    public IReadOnlyList<Topic> Topics { get; }

    /// <summary>How near the nearest examples of a topic lie, up to 1, the nearest first.</summary>
    /// <param name="most">So many of them.</param>
    public float[] Nearest(Topic topic, sbyte[] meaning, int most)
    {
        var length = topic.Count * Size;
        if (topic.At < from || topic.At + length > from + read.Length)
        {
            if (read.Length < length) read = new byte[length];
            if (RandomAccess.Read(file, read, from = topic.At) < length) throw new EndOfStreamException();
        }
        var examples = MemoryMarshal.Cast<byte, sbyte>(read.AsSpan((int)(topic.At - from), length));
        var nearest = new float[Math.Min(most, topic.Count)];
        Array.Fill(nearest, float.MinValue);
        for (var i = 0; i < length; i += Size)
        {
            var near = Dot(meaning, examples.Slice(i, Size));
            var place = nearest.Length;
            for (; place > 0 && nearest[place - 1] < near; place--)
                if (place < nearest.Length) nearest[place] = nearest[place - 1];
            if (place < nearest.Length) nearest[place] = near;
        }
        return nearest;
    }

    /// <summary>How alike two directions are, up to 1.</summary>
    static float Dot(ReadOnlySpan<sbyte> one, ReadOnlySpan<sbyte> other)
    {
        var left = MemoryMarshal.Cast<sbyte, Vector<sbyte>>(one);
        var right = MemoryMarshal.Cast<sbyte, Vector<sbyte>>(other);
        var sum = Vector<int>.Zero;
        for (var i = 0; i < left.Length; i++)
        {
            Vector.Widen(left[i], out var a, out var b);
            Vector.Widen(right[i], out var c, out var d);
            // Two products of such small numbers still have room in 16 bits.
            Vector.Widen(a * c + b * d, out var first, out var second);
            sum += first + second;
        }
        return Vector.Sum(sum) / (Measure * Measure);
    }

    /// <summary>In a quarter of the space; there are many.</summary>
    public static sbyte[] Small(float[] meaning) => [.. meaning.Select(part => (sbyte)Math.Clamp(MathF.Round(part * Measure), -127, 127))];

    /// <summary>The sentences of a talk file by topic: what follows "=", parted by ";". With the names of narrower topics, behind "&lt;".</summary>
    public static IEnumerable<(string Topic, List<string> Sentences, List<string> Narrower)> In(string talk)
    {
        var topics = new List<(string, List<string> Sentences, List<string> Narrower)>();
        foreach (var line in talk.Split('\n').Where(line => line.Length > 1))
            if (line.TrimStart() is ['=' or '<', ' ', ..] more) (more[0] == '=' ? topics[^1].Sentences : topics[^1].Narrower).AddRange(Split(more.TrimEnd()));
            else if (char.IsLetter(line[0])) topics.Add((line.Split('|')[0].Trim(), [], []));
        return topics.Where(topic => topic.Sentences.Count > 0);
    }

    public static IEnumerable<string> Split(string line) => line[2..].Split(';').Select(sentence => sentence.Trim());

    /// <summary>Writes what the constructor reads.</summary>
    /// <param name="all">Each with those that ask, and how many of the next ones are narrower.</param>
    public static void Write(Stream to, IReadOnlyList<(string Topic, bool IsChinese, int Asking, int OfYou, IReadOnlyList<sbyte[]> Meanings, int Narrower)> all)
    {
        using var writer = new BinaryWriter(to);
        writer.Write(all.Count);
        var begin = to.Position;
        writer.Write(0L);
        for (var i = 0; i < all.Count; i++)
        {
            var whole = all.Skip(i).Take(1 + all[i].Narrower).ToList();
            writer.Write(all[i].Meanings.Count);
            writer.Write(all[i].Topic);
            writer.Write(all[i].IsChinese);
            writer.Write(whole.Sum(topic => topic.Meanings.Count));
            writer.Write(whole.Sum(topic => topic.Asking));
            writer.Write(whole.Sum(topic => topic.OfYou));
        }
        var at = to.Position;
        foreach (var meaning in all.SelectMany(topic => topic.Meanings)) writer.Write(MemoryMarshal.AsBytes(meaning.AsSpan()));
        to.Position = begin;
        writer.Write(at);
    }
}
