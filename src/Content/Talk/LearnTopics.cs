using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Host.People.Meaning;

namespace Content.Talk;

/// <summary>Learns from the examples in content/talk which sentences belong to one topic: two wordings of it have to find each other among many, of which some are about nearly the same. Writes content/talk/topics.bin.</summary>
sealed class LearnTopics
{
    const int Groups = 32, InGroup = 6, Nearest = 30, Typical = 4, Warm = 40, OneInMany = 8, Fewest = 5, Asked = 1500, Five = 5;

    /// <summary>As long as it learns if nobody says otherwise, besides the moments in which it looks how far it is.</summary>
    const float Minutes = 5;

    /// <summary>What is nearer by this much is nearly three times as likely.</summary>
    const float Measure = 0.05f;

    const float Speed = 1.7f, Slowest = 0.03f, Hide = 0.08f, English = 0.6f, LookAgain = 0.35f, Lately = 0.03f;

    static readonly string[] friends = ["mina", "theo", "aisyah", "ben"];

    /// <param name="Friend">Whose own it is; null for everybody's.</param>
    /// <param name="KeptOut">Examples that it doesn't learn from.</param>
    sealed record Topic(string Name, string Friend, bool IsChinese, int[][] Examples, int[][] KeptOut)
    {
        /// <summary>Which way some of its examples point, and all of those together.</summary>
        public float[][] Meanings { get; set; }
        public float[] Middle { get; set; }

        /// <summary>Whether somebody could mean one and be taken to mean the other.</summary>
        public bool IsNextTo(Topic other) => IsChinese == other.IsChinese && (Friend == null || other.Friend == null || Friend == other.Friend);
    }

    readonly Learner learner;
    readonly Topic[] topics;
    readonly Random random = new(1);

    /// <summary>Which part of the wordings has found the other one of late.</summary>
    float found;

    public static int Run(string[] options)
    {
        var talk = Path.Combine(Build.ContentBuild.FindRepository(), "content", "talk");
        var isTest = options.Contains("test");
        var topics = new LearnTopics(talk, isTest);
        topics.Learn(options.Select(one => float.TryParse(one, CultureInfo.InvariantCulture, out var minutes) ? minutes : 0).FirstOrDefault(minutes => minutes > 0, Minutes), isTest);
        if (isTest) return 0;
        using var to = new BinaryWriter(File.Create(Path.Combine(talk, "topics.bin")));
        topics.learner.Write(to);
        return 0;
    }

    /// <param name="isTest">Keeps one sentence in eight out, only to tell how many of those find their topic.</param>
    LearnTopics(string folder, bool isTest)
    {
        using var answers = new Numbers(Path.Combine(folder, "learned.bin"));
        answers.Text();
        learner = new Learner(folder, new Additions(answers));
        var all = TalkFiles.WithExamples(folder).SelectMany(file => Examples.In(File.ReadAllText(Path.Combine(folder, file + ".txt"))).Select(topic => (File: file, Name: topic.Topic, topic.Sentences, topic.Narrower))).ToList();
        // What is answered alike is one.
        var wider = all.SelectMany(topic => topic.Narrower.Select(name => (Name: (TalkFiles.IsChinese(topic.File), name), Wider: topic.Name))).DistinctBy(one => one.Name).ToDictionary(one => one.Name, one => one.Wider);
        topics = [.. from topic in all
                     from text in topic.Sentences
                     group text by (Name: wider.GetValueOrDefault((TalkFiles.IsChinese(topic.File), topic.Name), topic.Name), Friend: friends.FirstOrDefault(friend => topic.File.StartsWith("friends/" + friend, StringComparison.Ordinal)), IsChinese: TalkFiles.IsChinese(topic.File)) into topic
                     select Made(topic.Key.Name, topic.Key.Friend, topic.Key.IsChinese, topic.Distinct()) into topic
                     where topic.Examples.Length > 0
                     select topic];

        Topic Made(string name, string friend, bool isChinese, IEnumerable<string> sentences)
        {
            var examples = sentences.Select(learner.Reader.Alone).Where(pieces => pieces.Length > 2).ToArray();
            random.Shuffle(examples);
            var keptOut = isTest && examples.Length >= Fewest ? Math.Max(1, examples.Length / OneInMany) : 0;
            return new Topic(name, friend, isChinese, examples[keptOut..], examples[..keptOut]);
        }
    }

    void Learn(float minutes, bool isTest)
    {
        var (watch, steps, looked) = (Stopwatch.StartNew(), 0, -1f);
        for (float done; (done = (float)watch.Elapsed.TotalMinutes / minutes) < 1;)
        {
            if (done - looked > LookAgain)
            {
                looked = done;
                watch.Stop();
                Look();
                if (isTest) Tell();
                watch.Start();
            }
            var some = Choose();
            foreach (var topic in some) random.Shuffle(topic.Examples);
            learner.Compare([.. some.Select(topic => topic.Examples[0]), .. some.Select(topic => topic.Examples[1])], Speed * MathF.Min(1, ++steps / (float)Warm) * MathF.Max(Slowest, 1 - done), Hide, Compare);
            if (steps % 10 == 0) Console.Write($"\r{100 * done:F1} % after {watch.Elapsed.TotalMinutes:F1} minutes and {steps} steps; {100 * found:F1} in 100 wordings found the other ");
        }
        Console.WriteLine();
        if (!isTest) return;
        Look();
        Tell();
    }

    /// <summary>Reads some examples of each topic again.</summary>
    void Look()
    {
        var read = learner.Meanings([.. topics.SelectMany(topic => topic.Examples.Take(Typical)).Select(pieces => new Lesson(pieces))]);
        var at = 0;
        foreach (var topic in topics)
        {
            topic.Meanings = read[at..(at += Math.Min(Typical, topic.Examples.Length))];
            topic.Middle = new float[SentenceModel.Size];
            foreach (var meaning in topic.Meanings) Add(meaning, 1, topic.Middle);
            var length = MathF.Sqrt(SentenceModel.Dot(topic.Middle, topic.Middle));
            for (var k = 0; k < topic.Middle.Length; k++) topic.Middle[k] /= length;
        }
    }

    /// <summary>Topics of one language, each with some that are hard to tell from it.</summary>
    Topic[] Choose()
    {
        var isChinese = random.NextSingle() > English;
        var all = topics.Where(topic => topic.IsChinese == isChinese && topic.Examples.Length > 1).ToArray();
        var near = random.GetItems(all, Groups).AsParallel().Select(one => all.Where(one.IsNextTo).OrderByDescending(other => SentenceModel.Dot(one.Middle, other.Middle)).Take(Nearest).Prepend(one).ToArray()).ToArray();
        foreach (var some in near) random.Shuffle(some.AsSpan(1));
        return [.. near.SelectMany(some => some.Take(InGroup)).Distinct()];
    }

    /// <summary>Each should be likely to be taken for the other wording of its topic, which stands in the other half.</summary>
    float[][] Compare(float[][] read)
    {
        var half = read.Length / 2;
        var (likely, sums, off) = (new float[read.Length][], new float[read.Length], new float[read.Length][]);
        Parallel.For(0, read.Length, i =>
        {
            likely[i] = [.. Enumerable.Range(i < half ? half : 0, half).Select(other => MathF.Exp((SentenceModel.Dot(read[i], read[other]) - 1) / Measure))];
            sums[i] = likely[i].Sum();
        });
        Parallel.For(0, read.Length, i =>
        {
            off[i] = new float[SentenceModel.Size];
            for (var k = 0; k < half; k++)
            {
                var other = i < half ? half + k : k;
                Add(read[other], (likely[i][k] * (1 / sums[i] + 1 / sums[other]) / 2 - (k == i % half ? 1 : 0)) / (half * Measure), off[i]);
            }
        });
        found += Lately * ((float)likely.Where((one, i) => one.Max() == one[i % half]).Count() / read.Length - found);
        return off;
    }

    static void Add(float[] from, float share, float[] to)
    {
        for (var k = 0; k < to.Length; k++) to[k] += share * from[k];
    }

    void Tell()
    {
        var asked = topics.SelectMany(topic => topic.KeptOut.Select(pieces => (Topic: topic, Lesson: new Lesson(pieces)))).ToArray();
        new Random(1).Shuffle(asked);
        asked = asked[..Math.Min(Asked, asked.Length)];
        var (read, places) = (learner.Meanings([.. asked.Select(one => one.Lesson)]), new int[asked.Length]);
        Parallel.For(0, asked.Length, i =>
        {
            var own = Near(asked[i].Topic);
            places[i] = topics.Count(topic => topic.IsNextTo(asked[i].Topic) && Near(topic) > own);

            float Near(Topic topic) => topic.Meanings.Max(meaning => SentenceModel.Dot(read[i], meaning));
        });
        Console.WriteLine();
        foreach (var (name, belongs) in new (string, Func<Topic, bool>)[] { ("English", topic => !topic.IsChinese), ("Chinese", topic => topic.IsChinese), ("friends' own", topic => topic.Friend != null) })
        {
            var some = places.Where((_, i) => belongs(asked[i].Topic)).ToList();
            Console.WriteLine($"{name}: of 100 sentences that were kept out {100f * some.Count(place => place == 0) / some.Count:F1} found their topic first, {100f * some.Count(place => place < Five) / some.Count:F1} among the first five");
        }
    }
}
