/*
 * Learns and applies a linear classifier over two inputs: hashed pieces of the Chinese text, and
 * the sentence vector of its English meaning. The static Learn trains one with the private
 * constructor and returns the bytes that the public constructor reads from a file; after that, Of
 * gives the chances. The two stages fill different fields: parts, meaning and width serve the
 * learning, known, weights, measures and rarities the loaded model. Parts has to work the same way
 * in both, with the same lines in Alike, or the numbers in the file no longer match.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Host.People.Meaning;

/// <summary>
/// What kind of message a Chinese one is: bad luck, a plan, a question about the friend. The content build learns it from the examples in
/// content/talk/everyday-chinese.txt, by characters that stand together and by what the sentence means word by word in English.
/// </summary>
sealed class Kinds
{
    const int Rounds = 7, LongestPart = 3, Least = 3;
    /// <summary>
    /// First is where each sum of squared changes begins, which keeps the earliest steps from being
    /// huge. Written and Meant set how strongly the text and the meaning count against each other,
    /// and hold for learning and use alike.
    /// </summary>
    const float First = 0.05f, Step = 0.3f, StepOfMeaning = 0.12f, Slow = 0.02f, Forget = 1e-5f, Enough = 0.002f, Written = 1.5f, Meant = 2;

    static readonly int lane = Vector<float>.Count;

    /// <summary>One number for each kind, and some nobody needs.</summary>
    sealed class Row(int width)
    {
        public readonly float[] Weights = new float[width];
        /// <summary>
        /// The sum of squared changes for each weight; Learn fills it before the first round.
        /// </summary>
        public float[] Steps;
        /// <summary>
        /// Of 1000 examples, a part found in 10 gets ln 101 / ln 1001 = 0.67, one found in 500 only
        /// 0.16. Rows of meaning keep 1.
        /// </summary>
        public float Rarity = 1;
    }

    /// <summary>While it learns.</summary>
    readonly Dictionary<uint, Row> parts;
    readonly Row[] meaning;
    readonly float[] middle;
    readonly int width;
    readonly Alike alike;

    /// <summary>What it has learned, in a quarter of the memory: a row for each of these parts, and then for each direction of meaning.</summary>
    readonly uint[] known;
    /// <summary>
    /// Row after row, each with one number for each name.
    /// </summary>
    readonly sbyte[] weights;
    /// <summary>
    /// The measure of a row turns its bytes back into weights.
    /// </summary>
    readonly float[] measures, rarities;

    public string[] Names { get; }

    Kinds(string[] names, Alike alike)
    {
        (Names, this.alike, parts) = (names, alike, []);
        // Rounded up to whole vectors, since Lanes leaves out a remainder: 10 names with 8 to a
        // vector give 16.
        width = (names.Length + lane - 1) / lane * lane;
        middle = new float[width];
        meaning = [.. Enumerable.Range(0, SentenceModel.Size).Select(_ => new Row(width))];
    }

    /// <summary>A character, and two and three in a row, with where a message begins and ends; and what it mentions, whatever the word.</summary>
    /// <param name="text">In short characters.</param>
    HashSet<uint> Parts(string text)
    {
        var plain = new System.Text.StringBuilder("^");
        foreach (var c in text.ToLowerInvariant())
        {
            // Letters, digits, question marks and halves of surrogate pairs stay; the rest becomes
            // a space, and several in a row become one.
            var sign = c switch { '？' => '?', _ when char.IsLetterOrDigit(c) || c == '?' || char.IsSurrogate(c) => c, _ => ' ' };
            if (sign != ' ' || plain[^1] != ' ') plain.Append(sign);
        }
        var all = plain.ToString().TrimEnd() + "$";
        var found = new HashSet<uint>();
        // Only Chinese characters count alone. "^你好$" gives seven parts: ^你, ^你好, 你, 你好, 你好$, 好
        // and 好$.
        for (var i = 0; i < all.Length; i++)
            for (var length = Glossary.IsChinese(all[i]) ? 1 : 2; length <= LongestPart && i + length <= all.Length; length++)
            {
                // Hashed by hand because the numbers go into a file, and string.GetHashCode
                // differs from one process to the next. The product may overflow and wraps.
                var number = 2166136261u;
                foreach (var c in all.AsSpan(i, length)) number = (number ^ c) * 16777619u;
                found.Add(number);
            }
        // The line numbers share one set with the hashes, so a message with another word of the
        // same line still has this part in common.
        foreach (var (line, _) in alike.In(all)) found.Add((uint)line);
        return found;
    }

    /// <summary>What there is to learn from: the sentences of each kind, and those of the topics it names after "&amp;".</summary>
    public static List<(string Kind, string Text)> Known(string kinds, string topics)
    {
        // A lookup gives nothing for a name it doesn't have, so an unknown topic after "&" adds no
        // sentences.
        var others = Examples.In(topics).ToLookup(topic => topic.Topic.Split('|')[0].Trim(), topic => topic.Sentences);
        var known = new Dictionary<string, string>();
        var kind = "";
        // A sentence has one kind only. Those after "=" overwrite, so the last such line wins;
        // those after "&" are added only where the sentence is still free and never displace one.
        foreach (var line in kinds.Split('\n').Where(line => line.Length > 1))
            if (char.IsLetter(line[0])) kind = line.Split('|')[0].Trim();
            else if (line.StartsWith("    = ", StringComparison.Ordinal)) foreach (var text in Examples.Split(line.Trim())) known[text] = kind;
            else if (line.StartsWith("    & ", StringComparison.Ordinal)) foreach (var text in Examples.Split(line.Trim()).SelectMany(name => others[name]).SelectMany(all => all)) known.TryAdd(text, kind);
        return [.. known.Select(one => (one.Value, one.Key))];
    }

    /// <summary>The file that is read later.</summary>
    public static byte[] Learn(IReadOnlyList<(string Kind, string Text, float[] Meaning)> examples, Alike alike)
    {
        var learned = new Kinds([.. examples.Select(one => one.Kind).Distinct()], alike);
        // Parts are sets, so counting a part below counts the examples that have it, not how often
        // it occurs.
        var read = examples.Select(one => (Kind: Array.IndexOf(learned.Names, one.Kind), Parts: learned.Parts(one.Text), one.Meaning)).ToArray();
        // What stands in one example only tells nothing.
        foreach (var part in read.SelectMany(one => one.Parts).GroupBy(part => part).Where(part => part.Count() >= Least))
            learned.parts.Add(part.Key, new Row(learned.width) { Rarity = MathF.Log(1 + (float)read.Length / part.Count()) / MathF.Log(1 + read.Length) });
        foreach (var row in learned.parts.Values.Concat(learned.meaning)) row.Steps = [.. Enumerable.Repeat(First, learned.width)];
        var random = new Random(1);
        for (var round = 0; round < Rounds; round++)
        {
            random.Shuffle(read);
            foreach (var (kind, parts, meaning) in read)
            {
                var rows = learned.Rows(parts, out var measure);
                var off = learned.Chances(rows, measure, meaning);
                // Now the chances are errors: 0.7 for the right kind becomes -0.3, the others stay
                // as they are.
                off[kind]--;
                for (var i = 0; i < off.Length; i++)
                {
                    // What is nearly right already moves nothing but the slow forgetting.
                    if (MathF.Abs(off[i]) < Enough) off[i] = 0;
                    learned.middle[i] -= Slow * off[i];
                }
                // Each row learns by the same factor that it had in Chances; if one of them
                // changes, the other has to follow.
                foreach (var row in rows) Learn(row, off, row.Rarity * measure, Step);
                for (var i = 0; i < meaning.Length; i++) Learn(learned.meaning[i], off, meaning[i] * Meant, StepOfMeaning);
            }
        }
        var file = new MemoryStream();
        var to = new BinaryWriter(file);
        to.Write(learned.Names.Length);
        foreach (var name in learned.Names) to.Write(name);
        to.Write(learned.parts.Count);
        // Sorted by number, because Of finds them by binary search.
        foreach (var (part, row) in learned.parts.OrderBy(part => part.Key))
        {
            to.Write(part);
            Write(row);
        }
        // These have no number of their own: their place after the parts tells which direction
        // they belong to.
        foreach (var row in learned.meaning) Write(row);
        foreach (var one in learned.middle.Take(learned.Names.Length)) to.Write(one);
        return file.ToArray();

        void Write(Row row)
        {
            // The greatest weight becomes 127: with 0.635 the measure is 0.005, and a weight of
            // 0.2 is kept as 40. The lower bound avoids a division by zero for a row of zeros.
            var most = MathF.Max(1e-9f, row.Weights.Max(MathF.Abs)) / 127;
            to.Write(row.Rarity);
            to.Write(most);
            foreach (var weight in row.Weights.Take(learned.Names.Length)) to.Write((sbyte)MathF.Round(weight / most));
        }
    }

    /// <summary>
    /// A view, not a copy: what is written to it lands in the array.
    /// </summary>
    static Span<Vector<float>> Lanes(float[] numbers) => MemoryMarshal.Cast<float, Vector<float>>(numbers.AsSpan());

    /// <summary>
    /// Adagrad: the more a weight has changed so far, the smaller its steps. A first change of 0.1
    /// raises the sum from 0.05 to 0.06 and with a step of 0.3 moves the weight by 0.03 / 0.245 =
    /// 0.12.
    /// </summary>
    static void Learn(Row row, float[] off, float by, float step)
    {
        Span<Vector<float>> weights = Lanes(row.Weights), steps = Lanes(row.Steps), all = Lanes(off);
        for (var i = 0; i < weights.Length; i++)
        {
            var change = all[i] * by + weights[i] * Forget;
            steps[i] += change * change;
            weights[i] -= step * change / Vector.SquareRoot(steps[i]);
        }
    }

    public Kinds(string file, Alike alike)
    {
        using var reader = new BinaryReader(File.OpenRead(file));
        (Names, this.alike) = ([.. Enumerable.Range(0, reader.ReadInt32()).Select(_ => reader.ReadString())], alike);
        known = new uint[reader.ReadInt32()];
        var rows = known.Length + SentenceModel.Size;
        (weights, measures, rarities) = (new sbyte[rows * Names.Length], new float[rows], new float[rows]);
        // The parts come first, each with its number, then the directions of meaning without one,
        // in the order in which Learn wrote them.
        for (var i = 0; i < rows; i++)
        {
            if (i < known.Length) known[i] = reader.ReadUInt32();
            (rarities[i], measures[i]) = (reader.ReadSingle(), reader.ReadSingle());
            // Reads past the BinaryReader, which takes no more from the stream than it is asked
            // for; a file that is too short throws.
            reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(weights.AsSpan(i * Names.Length, Names.Length)));
        }
        middle = [.. Names.Select(_ => reader.ReadSingle())];
    }

    List<Row> Rows(HashSet<uint> of, out float measure)
    {
        var rows = of.Select(part => parts.GetValueOrDefault(part)).Where(row => row != null).ToList();
        // Gives long and short messages the same weight in all: rarities of 0.6 and 0.8 have
        // length 1, so the measure is 1.5. The lower bound is for a message without known parts.
        measure = Written / MathF.Sqrt(MathF.Max(1e-6f, rows.Sum(row => row.Rarity * row.Rarity)));
        return rows;
    }

    float[] Chances(List<Row> rows, float measure, float[] means)
    {
        // A copy, since the scores are added up in it.
        float[] chances = [.. middle];
        foreach (var row in rows) Add(row, row.Rarity * measure);
        for (var i = 0; i < means.Length; i++) Add(meaning[i], means[i] * Meant);
        Share(chances);
        return chances;

        void Add(Row row, float by)
        {
            Span<Vector<float>> from = Lanes(row.Weights), to = Lanes(chances);
            for (var i = 0; i < to.Length; i++) to[i] += from[i] * by;
        }
    }

    /// <summary>Makes chances of them that are one together.</summary>
    void Share(float[] chances)
    {
        // The numbers that only fill up the last vector are left out here and set to 0 below, so
        // they take no share and teach nothing.
        var most = chances.Take(Names.Length).Max();
        for (var i = 0; i < chances.Length; i++) chances[i] = i < Names.Length ? MathF.Exp(chances[i] - most) : 0;
        var sum = chances.Sum();
        for (var i = 0; i < chances.Length; i++) chances[i] /= sum;
    }

    /// <summary>How likely it is of each kind, the likeliest first.</summary>
    /// <param name="text">In short characters.</param>
    public List<(string Kind, float Chance)> Of(string text, float[] means)
    {
        float[] chances = [.. middle];
        // The place in known is also the row in weights; a part that wasn't learned gives a
        // negative number and is dropped.
        var rows = Parts(text).Select(part => Array.BinarySearch(known, part)).Where(row => row >= 0).ToList();
        var measure = Written / MathF.Sqrt(MathF.Max(1e-6f, rows.Sum(row => rarities[row] * rarities[row])));
        foreach (var row in rows) Add(row, rarities[row] * measure);
        // The rows of meaning begin right behind those of the parts.
        for (var i = 0; i < means.Length; i++) Add(known.Length + i, means[i] * Meant);
        Share(chances);
        return [.. Names.Select((name, i) => (name, chances[i])).OrderByDescending(one => one.Item2)];

        void Add(int row, float by)
        {
            by *= measures[row];
            // Here chances has no filling, so its length is the number of names and the width of a
            // row.
            var from = weights.AsSpan(row * chances.Length, chances.Length);
            for (var i = 0; i < from.Length; i++) chances[i] += from[i] * by;
        }
    }
}
