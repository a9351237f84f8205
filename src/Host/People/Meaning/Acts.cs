/*
 * Sorts a message into one of the acts by a linear model over two vectors, the message alone and
 * the message after what came before it. Examples turns the talks into training pairs and Learn
 * fits the weights and writes them as bytes, which the constructor reads back in exactly that
 * order. For a new message, Chances gives each act its share, and Of weighs these with the kinds
 * of news and names a topic if one act clearly leads. The position in Names ties an act to its
 * middle and its direction throughout.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;

namespace Host.People.Meaning;

/// <summary>What somebody does by telling something: complains, is proud, waits, makes a plan. The content build learns it from content/talk/acts.txt.</summary>
sealed class Acts
{
    /// <summary>
    /// HalfSentence counts spaces: a text of five words or more stands by itself.
    /// </summary>
    const int Rounds = 30, HalfSentence = 4;
    /// <summary>
    /// The step of a round is First / (1 + round * Slower), so it falls from 0.5 to about 0.09 in
    /// the last one. Forget draws weights towards zero, and corrections below Enough are skipped.
    /// </summary>
    const float First = 0.5f, Slower = 0.15f, Forget = 0.0006f, Enough = 0.0005f;

    /// <summary>By itself, and after what was said before it.</summary>
    const int Sides = 2 * SentenceModel.Shades;

    /// <summary>Each kind of <see cref="News"/> and what people do by telling it.</summary>
    static readonly string[][] kinds =
    [
        ["good", "relief", "like", "sweet"], ["sad", "doubt", "longing", "worry"], ["trouble", "cheek", "dislike", "worn"], ["funny", "oops", "odd"],
        ["detail", "plan", "did", "agrees", "leaves it", "waiting", "soon", "hook", "teases", "kind", "denies"],
    ];

    /// <summary>
    /// Clear is the share of the whole that the best act must exceed. Even keeps a kind possible
    /// that the story gives nothing.
    /// </summary>
    const float Clear = 0.5f, Even = 0.3f;

    public readonly string[] Names;
    readonly float[] middles;
    /// <summary>
    /// For each act the weights for the message alone, then as many for the message in its context.
    /// </summary>
    readonly Half[][] directions;

    public Acts(Stream stream)
    {
        // Names, then all middles, then all directions: whoever changes this changes the end of
        // Learn with it, and files learned before no longer fit.
        using var reader = new BinaryReader(stream);
        Names = reader.ReadString().Split('|');
        middles = [.. Names.Select(_ => reader.ReadSingle())];
        directions = [.. Names.Select(_ =>
        {
            var direction = new Half[Sides];
            for (var i = 0; i < Sides; i++) direction[i] = reader.ReadHalf();
            return direction;
        })];
    }

    /// <summary>Each message with its act and with what it is read after; null for nothing.</summary>
    public static List<(string Act, string Text, string Before)> Examples(string talks)
    {
        var all = new List<(string, string, string)>();
        foreach (var talk in talks.Split('\n').Where(line => line.Length > 0 && line[0] != '#'))
        {
            // Starts anew with each line, so one talk is never the context of another.
            string before = null;
            foreach (var (act, text) in talk.Split(" | ").Select(one => one.Split(':', 2)).Select(one => (one[0].Trim(), one[1].Trim())))
            {
                if (act != "") all.Add((act, text, before));
                // After "My cat is ill", "since Monday" makes "My cat is ill. since Monday";
                // another short piece replaces the second half, so the context doesn't grow.
                before = Joined(before, text);
            }
        }
        return all;
    }

    /// <summary>What a message is like, as part of a story that has been so.</summary>
    public static float[] Within(float[] story, float[] chances)
    {
        // Both arrays need the same order of kinds. Chances of 0.5 and 0.5 with a story of 0.7 and
        // 0 weigh 0.5 and 0.15, which makes 0.77 and 0.23.
        float[] weighed = [.. chances.Select((chance, kind) => chance * (Even + story[kind]))];
        var sum = weighed.Sum();
        return [.. weighed.Select(chance => chance / sum)];
    }

    /// <summary>
    /// Gives -1 for an act in no kind, and Of uses the result as an index: a new act in the talks
    /// needs its place in kinds, too.
    /// </summary>
    public static int KindOf(string act) => Array.FindIndex(kinds, names => names.Contains(act));

    /// <summary>The topic of going-on.txt that answers what they do; null where that isn't clear.</summary>
    /// <param name="news">How likely it is of each kind.</param>
    public string Of(float[] alone, float[] within, float[] news)
    {
        var chances = Chances(alone, within);
        // Afterwards the chances no longer add up to one, which is why the best is measured
        // against their sum. 0.6 and 0.4 with news of 0.2 and 0.7 become 0.12 and 0.28, and the
        // second wins with 0.28 of 0.4.
        for (var i = 0; i < chances.Length; i++) chances[i] *= news[KindOf(Names[i])];
        var best = Array.IndexOf(chances, chances.Max());
        return chances[best] > Clear * chances.Sum() ? Names[best] switch { "good" => "how nice", "sad" => "oh no", "trouble" => "how annoying", "funny" => "how funny", var name => $"act {name}" } : null;
    }

    /// <summary>Half a sentence stays with what it began with.</summary>
    public static string Joined(string before, string text) => before != null && text.Count(c => c == ' ') < HalfSentence ? $"{before.Split(". ")[0]}. {text}" : text;

    /// <summary>The file that is read later.</summary>
    public static byte[] Learn(IReadOnlyList<(string Act, float[] Alone, float[] Within)> examples)
    {
        string[] names = [.. examples.Select(one => one.Act).Distinct().Order(StringComparer.Ordinal)];
        var known = examples.Select(one => (Act: Array.IndexOf(names, one.Act), one.Alone, one.Within)).ToArray();
        // Rare acts pull harder, or the frequent ones would drown them: with 100 examples and 4
        // acts, one with 25 examples weighs 1 and one with 4 weighs 2.5.
        var weights = names.Select((_, act) => MathF.Sqrt((float)known.Length / names.Length / known.Count(one => one.Act == act))).ToArray();
        var (alone, within, middles) = (names.Select(_ => new float[SentenceModel.Shades]).ToArray(), names.Select(_ => new float[SentenceModel.Shades]).ToArray(), new float[names.Length]);
        // A fixed seed shuffles the same examples the same way in each build.
        var random = new Random(1);
        for (var round = 0; round < Rounds; round++)
        {
            var step = First / (1 + round * Slower);
            random.Shuffle(known);
            foreach (var one in known)
            {
                var chances = Shares([.. names.Select((_, i) => middles[i] + SentenceModel.Dot(alone[i], one.Alone) + SentenceModel.Dot(within[i], one.Within))]);
                for (var i = 0; i < names.Length; i++)
                {
                    // Below zero for the act that was right, above zero for the others. A right
                    // act at 0.7 with step 0.5 and weight 1 gives -0.15, and subtracting that
                    // raises its score.
                    var off = (chances[i] - (i == one.Act ? 1 : 0)) * step * weights[one.Act];
                    if (MathF.Abs(off) < Enough) continue;
                    // The middle learns at a tenth of the pace and forgets nothing.
                    middles[i] -= off / 10;
                    Turn(alone[i], one.Alone, off, step * Forget);
                    Turn(within[i], one.Within, off, step * Forget);
                }
            }
        }
        var file = new MemoryStream();
        var to = new BinaryWriter(file);
        to.Write(string.Join('|', names));
        foreach (var middle in middles) to.Write(middle);
        for (var i = 0; i < names.Length; i++)
            foreach (var part in alone[i].Concat(within[i])) to.Write((Half)part);
        return file.ToArray();
    }

    static void Turn(float[] direction, float[] shades, float off, float forget)
    {
        // Takes a whole vector at a time, so the length must be a multiple of Vector<float>.Count;
        // a shorter rest would throw.
        for (var i = 0; i < direction.Length; i += Vector<float>.Count)
        {
            var part = new Vector<float>(direction, i);
            (part - off * new Vector<float>(shades, i) - forget * part).CopyTo(direction, i);
        }
    }

    /// <summary>How likely each act is, in the order of their names.</summary>
    public float[] Chances(float[] alone, float[] within) => Shares([.. directions.Select((direction, i) =>
    {
        var score = middles[i];
        for (var k = 0; k < SentenceModel.Shades; k++) score += (float)direction[k] * alone[k] + (float)direction[SentenceModel.Shades + k] * within[k];
        return score;
    })]);

    static float[] Shares(float[] scores)
    {
        // With the highest score taken off, no exponent is above zero and nothing overflows: 101
        // and 100 become 1 and 0.37, then 0.73 and 0.27. The array passed in is itself
        // overwritten.
        var most = scores.Max();
        for (var i = 0; i < scores.Length; i++) scores[i] = MathF.Exp(scores[i] - most);
        var sum = scores.Sum();
        for (var i = 0; i < scores.Length; i++) scores[i] /= sum;
        return scores;
    }
}
