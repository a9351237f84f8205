using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Host.People.Meaning;

/// <summary>
/// What one says to news that is near to no topic. Nobody can tell surely what a few words are like, so this weighs what fits best: "no way!" suits
/// what is annoying and what is funny, "oh no" suits neither good news nor jokes. The content build learns it from the examples (<see cref="Learn"/>).
/// </summary>
sealed class Reactions
{
    public const string Anything = "go on";

    const int Rounds = 25;
    const float First = 0.5f, Slower = 0.15f, Forget = 0.0002f, Enough = 0.0005f, Surely = 0.5f, Perhaps = 0.33f;

    /// <summary>Good, sad, annoying, funny or none of these: by topic, else by mood.</summary>
    static readonly string[][] kinds =
    [
        ["good", "feat", "sweet"], ["bad", "worry"], ["annoying", "complaint"], ["funny", "odd", "no regrets", "mocks self", "gross"], ["told", "thinks", "plan", "begins"],
    ], moods = [["cheer", "happy", "proud", "love"], ["hug", "sad"], ["facepalm", "angry"], ["laugh"], ["nod", "look", "think", "show", "thumb"]];

    /// <summary>How well each topic of going-on.txt suits these kinds.</summary>
    static readonly (string Topic, float[] Suits)[] all =
    [
        ("how nice", [1, -1.2f, -0.9f, 0.2f, 0]), ("oh no", [-1, 1, 0.7f, -0.1f, -0.3f]), ("how annoying", [-0.9f, 0.2f, 1, 0.4f, -0.2f]),
        ("no way", [0.2f, -0.1f, 0.6f, 0.8f, -0.4f]), ("how funny", [0.2f, -1.2f, 0, 1, 0]),
    ];

    readonly float[][] directions = [.. kinds.Select(_ => new float[SentenceModel.Shades])];
    readonly float[] middles = new float[kinds.Length];

    Reactions() { }

    public Reactions(string file)
    {
        using var reader = new BinaryReader(File.OpenRead(file));
        for (var i = 0; i < kinds.Length; i++)
        {
            middles[i] = reader.ReadSingle();
            for (var k = 0; k < SentenceModel.Shades; k++) directions[i][k] = reader.ReadSingle();
        }
    }

    /// <summary>What there is to learn from in these files of content/talk.</summary>
    public static List<(int Kind, string Text)> Examples(string reactions, string answers, string goingOn) =>
        [.. new[] { (Text: reactions, Names: kinds, Part: 0), (Text: answers[answers.IndexOf("(roughly)", StringComparison.Ordinal)..], Names: kinds, Part: 0), (Text: goingOn, Names: moods, Part: 1) }
            .SelectMany(file => Meaning.Examples.In(file.Text).Select(topic => (Kind: Array.FindIndex(file.Names, names => names.Contains(topic.Topic.Split('|').ElementAtOrDefault(file.Part)?.Trim())), topic.Sentences)))
            .Where(topic => topic.Kind >= 0).SelectMany(topic => topic.Sentences.Where(text => !text.Contains('?')).Select(text => (topic.Kind, text)))];

    /// <summary>The file that is read later.</summary>
    public static byte[] Learn(IEnumerable<(int Kind, float[] Shades)> examples)
    {
        var learned = new Reactions();
        var known = examples.ToArray();
        var weights = kinds.Select((_, kind) => MathF.Sqrt((float)known.Length / kinds.Length / Math.Max(1, known.Count(one => one.Kind == kind)))).ToArray();
        var random = new Random(1);
        for (var round = 0; round < Rounds; round++)
        {
            var step = First / (1 + round * Slower);
            random.Shuffle(known);
            foreach (var (kind, shades) in known)
            {
                var chances = learned.Chances(shades);
                for (var i = 0; i < chances.Length; i++)
                {
                    var off = (chances[i] - (i == kind ? 1 : 0)) * step * weights[kind];
                    if (MathF.Abs(off) < Enough) continue;
                    learned.middles[i] -= off / 10;
                    var direction = learned.directions[i];
                    for (var k = 0; k < direction.Length; k++) direction[k] -= off * shades[k] + step * Forget * direction[k];
                }
            }
        }
        var file = new MemoryStream();
        var to = new BinaryWriter(file);
        for (var i = 0; i < kinds.Length; i++)
        {
            to.Write(learned.middles[i]);
            foreach (var part in learned.directions[i]) to.Write(part);
        }
        return file.ToArray();
    }

    /// <summary>How likely it is of each kind, in the order of <see cref="News"/>.</summary>
    public float[] Chances(float[] shades)
    {
        float[] scores = [.. directions.Select((direction, i) => middles[i] + SentenceModel.Dot(direction, shades))];
        var most = scores.Max();
        for (var i = 0; i < scores.Length; i++) scores[i] = MathF.Exp(scores[i] - most);
        var sum = scores.Sum();
        for (var i = 0; i < scores.Length; i++) scores[i] /= sum;
        return scores;
    }

    /// <summary>Topics of going-on.txt. Where nobody can tell, first one that suits everything.</summary>
    public static string[] Of(float[] chances)
    {
        var (best, topic) = all.Select(one => (Suits: one.Suits.Zip(chances, (suits, chance) => suits * chance).Sum(), one.Topic)).Max();
        return best > Surely ? [topic] : best > Perhaps ? [Anything, topic] : [Anything];
    }
}
