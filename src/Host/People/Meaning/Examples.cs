using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Host.People.Meaning;

/// <summary>Which way the example sentences of content/talk point, worked out by the content build. Its own file, so that a start reads them in a moment.</summary>
static class Examples
{
    const float Measure = 400;

    /// <summary>The sentences of a talk file: what follows "=", parted by ";".</summary>
    public static IEnumerable<string> In(string talk) =>
        talk.Split('\n').Select(line => line.Trim()).Where(line => line.StartsWith("= ")).SelectMany(Split);

    public static IEnumerable<string> Split(string line) => line[2..].Split(';').Select(sentence => sentence.Trim());

    public static void Write(Stream to, IReadOnlyDictionary<string, float[]> all)
    {
        using var writer = new BinaryWriter(to);
        writer.Write(all.Count);
        foreach (var (text, meaning) in all)
        {
            writer.Write(text);
            foreach (var part in meaning) writer.Write((sbyte)System.Math.Clamp(System.MathF.Round(part * Measure), -127, 127));
        }
    }

    public static Dictionary<string, float[]> Read(string file)
    {
        using var reader = new BinaryReader(File.OpenRead(file));
        var all = new Dictionary<string, float[]>();
        for (var left = reader.ReadInt32(); left > 0; left--)
            all[reader.ReadString()] = [.. reader.ReadBytes(SentenceModel.Size).Select(part => (sbyte)part / Measure)];
        return all;
    }
}
