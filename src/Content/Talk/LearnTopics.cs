using System;
using System.Buffers;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Host.People.Meaning;

namespace Content.Talk;

/// <summary>Learns from the examples in content/talk which sentences belong to one topic: they come to lie near each other, and those of others apart. Writes content/talk/topics.bin. Takes some ten minutes.</summary>
sealed unsafe class LearnTopics
{
    const int Rounds = 3, Step = 128, Size = SentenceModel.Size, OneInMany = 8, KeptOut = 3, Nearest = 8, Five = 5;

    /// <summary>What is nearer by this much is nearly three times as likely.</summary>
    const float Measure = 0.05f;

    const float Speed = 2, Unlikely = 0.0001f;

    static readonly string[] friends = ["mina", "theo", "aisyah", "ben"];

    /// <param name="Friend">Whose own topic it is; null for everybody's.</param>
    sealed record Sentence(int[] Pieces, string Text, string Topic, string Friend, bool IsChinese) : Lesson(Pieces)
    {
        /// <summary>Its place among all.</summary>
        public int Number { get; set; }

        /// <summary>The language, and who hears it.</summary>
        public int Heard { get; } = Hearing(IsChinese, Friend);
    }

    readonly Learner learner;
    readonly Sentence[] learning, testing;

    /// <summary>The numbers of the sentences of each topic.</summary>
    readonly Dictionary<string, int[]> topics;

    /// <summary>Which sentences another could be taken for, by how it is heard: where nobody has an answer there is no use in understanding.</summary>
    readonly bool[][] rivals;

    /// <summary>Which way each sentence pointed when it was read last.</summary>
    float[][] meanings;

    public static int Run(bool isTest)
    {
        var talk = Path.Combine(Build.ContentBuild.FindRepository(), "content", "talk");
        new LearnTopics(talk, isTest).Learn(Path.Combine(talk, "topics.bin"));
        return 0;
    }

    /// <param name="isTest">Keeps one sentence in eight out, only to tell how many of those find their topic.</param>
    LearnTopics(string folder, bool isTest)
    {
        using var answers = new Numbers(Path.Combine(folder, "learned.bin"));
        answers.Text();
        // Chinese words are known from many more messages than there are examples.
        learner = new Learner(folder, new Additions(answers), onlyWords: true);
        var all = (from file in TalkFiles.WithExamples(folder)
                   from topic in Examples.In(File.ReadAllText(Path.Combine(folder, file + ".txt")))
                   from one in topic.Sentences.Distinct().Select((text, i) => (Text: text, Pieces: learner.Reader.Alone(text), IsKeptOut: isTest && i % OneInMany == KeptOut))
                   where one.Pieces.Length > 2
                   select (one.IsKeptOut, Sentence: new Sentence(one.Pieces, one.Text, topic.Topic.Split('|')[0].Trim(), friends.FirstOrDefault(friend => file.StartsWith("friends/" + friend, StringComparison.Ordinal)), file.EndsWith("-chinese", StringComparison.Ordinal)))).ToList();
        learning = [.. all.Where(one => !one.IsKeptOut).Select(one => one.Sentence)];
        testing = [.. all.Where(one => one.IsKeptOut).Select(one => one.Sentence)];
        for (var i = 0; i < learning.Length; i++) learning[i].Number = i;
        topics = learning.GroupBy(one => one.Topic).ToDictionary(some => some.Key, some => some.Select(one => one.Number).ToArray());
        HashSet<(string, bool)> known = [.. learning.Select(one => (one.Topic, one.IsChinese))];
        rivals = [.. from friend in friends.Prepend(null) from isChinese in new[] { false, true } select learning.Select(one => known.Contains((one.Topic, isChinese)) && (friend == null || one.Friend == null || one.Friend == friend)).ToArray()];
    }

    static int Hearing(bool isChinese, string friend) => 2 * (Array.IndexOf(friends, friend) + 1) + (isChinese ? 1 : 0);

    void Learn(string path)
    {
        meanings = learner.Meanings(learning);
        learner.Learn(learning.ToArray(), Rounds, Step, Speed, Follow);
        if (testing.Length > 0)
        {
            Tell();
            return;
        }
        using var to = new BinaryWriter(File.Create(path));
        learner.Write(to);
    }

    /// <summary>Each sentence should be likely to be taken for one of its own topic, and for no other of all that there are.</summary>
    void Follow(Pupil pupil, Sentence[] sentences, int all)
    {
        var (reader, count) = (pupil.Reader, learning.Length);
        var (lengths, read, likely) = (new float[sentences.Length], new float[sentences.Length][], ArrayPool<float>.Shared.Rent(sentences.Length * count));
        for (var i = 0; i < sentences.Length; i++) read[i] = reader.Meaning(i, out lengths[i]);
        // There are too many for the processor to keep at hand, so each is compared with all of these.
        for (var other = 0; other < count; other++)
            for (var i = 0; i < sentences.Length; i++)
                likely[i * count + other] = other != sentences[i].Number && rivals[sentences[i].Heard][other] ? MathF.Exp((SentenceModel.Dot(read[i], meanings[other]) - 1) / Measure) : 0;
        for (var i = 0; i < sentences.Length; i++)
        {
            var (sentence, off, sum) = (sentences[i], new float[Size], 0f);
            var own = topics[sentence.Topic].Where(other => other != sentence.Number).ToArray();
            if (own.Length == 0) continue;
            for (var other = 0; other < count; other++) sum += likely[i * count + other];
            for (var other = 0; other < count; other++)
                if (likely[i * count + other] / sum is > Unlikely and var share) Add(meanings[other], share, off);
            foreach (var other in own) Add(meanings[other], -1f / own.Length, off);
            // Only its direction counts.
            Add(read[i], -SentenceModel.Dot(off, read[i]), off);
            var (at, pieces) = reader.PlaceOf(i);
            for (var k = at * Size; k < (at + pieces) * Size; k++) reader.Off[k] += off[k % Size] / (Measure * lengths[i] * all);
            meanings[sentence.Number] = read[i];
        }
        ArrayPool<float>.Shared.Return(likely);
    }

    static void Add(float[] from, float share, float[] to)
    {
        for (var k = 0; k < to.Length; k++) to[k] += share * from[k];
    }

    void Tell()
    {
        meanings = learner.Meanings(learning);
        var (read, places) = (learner.Meanings(testing), new int[testing.Length]);
        Parallel.For(0, testing.Length, i =>
        {
            var heard = rivals[Hearing(testing[i].IsChinese, testing[i].Friend ?? friends[i % friends.Length])];
            var own = Near(topics[testing[i].Topic]);
            places[i] = topics.Count(topic => heard[topic.Value[0]] && Near(topic.Value) > own);

            float Near(int[] sentences)
            {
                var near = sentences.Select(other => SentenceModel.Dot(read[i], meanings[other])).OrderDescending().Take(Nearest).ToList();
                return (near[0] + near.Average()) / 2;
            }
        });
        foreach (var (name, belongs) in new (string, Func<Sentence, bool>)[] { ("English", one => !one.IsChinese), ("Chinese", one => one.IsChinese), ("questions", one => one.Text[^1] is '?' or '？') })
        {
            var some = places.Where((_, i) => belongs(testing[i])).ToList();
            Console.WriteLine($"{name}: of 100 sentences that were kept out {100f * some.Count(place => place == 0) / some.Count:F1} found their topic first, {100f * some.Count(place => place < Five) / some.Count:F1} among the first five");
        }
    }
}
