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

    /// <param name="Asking">So many of them ask.</param>
    /// <param name="At">Where they begin in the file.</param>
    public sealed record Topic(string Name, int Count, int Asking, long At);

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
            for (var i = 0; i < topics.Length; i++, at += topics[i - 1].Count * Size) topics[i] = new(reader.ReadString(), reader.ReadInt32(), reader.ReadInt32(), at);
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

    /// <summary>The sentences of a talk file by topic: what follows "=", parted by ";".</summary>
    public static IEnumerable<(string Topic, List<string> Sentences)> In(string talk)
    {
        var topics = new List<(string, List<string>)>();
        foreach (var line in talk.Split('\n').Where(line => line.Length > 1))
            if (line.TrimStart().StartsWith("= ")) topics[^1].Item2.AddRange(Split(line.Trim()));
            else if (char.IsLetter(line[0])) topics.Add((line.Split('|')[0].Trim(), []));
        return topics.Where(topic => topic.Item2.Count > 0);
    }

    public static IEnumerable<string> Split(string line) => line[2..].Split(';').Select(sentence => sentence.Trim());

    /// <summary>Writes what the constructor reads.</summary>
    public static void Write(Stream to, IReadOnlyList<(string Topic, int Asking, IReadOnlyList<sbyte[]> Meanings)> all)
    {
        using var writer = new BinaryWriter(to);
        writer.Write(all.Count);
        var begin = to.Position;
        writer.Write(0L);
        foreach (var (topic, asking, meanings) in all)
        {
            writer.Write(topic);
            writer.Write(meanings.Count);
            writer.Write(asking);
        }
        var at = to.Position;
        foreach (var meaning in all.SelectMany(topic => topic.Meanings)) writer.Write(MemoryMarshal.AsBytes(meaning.AsSpan()));
        to.Position = begin;
        writer.Write(at);
    }
}
