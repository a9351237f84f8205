using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Runtime.InteropServices;
using System.Threading;
using System.Threading.Tasks;
using Host.People.Meaning;

namespace Content.Talk;

/// <summary>Learns from the talks in content/talk/said which answers fit a message, and writes content/talk/learned.bin (<see cref="Listening"/>). Takes an hour or less.</summary>
sealed unsafe class LearnCommand
{
    const int Rounds = 3, Step = 64, AtOnce = 4, Size = SentenceModel.Size, Both = 2 * Size, Warm = 60, OneInMany = 8;

    /// <summary>A word that is left out now and then, so that it doesn't rely on single ones.</summary>
    const int Hidden = 103;

    const float Hide = 0.1f, StepOfMatrices = 0.0007f, StepOfHead = 0.003f, StepOfWords = 0.002f, Forget = 0.01f, Tiny = 1e-8f, GoingOn = 0.6f;

    /// <param name="Start">Where the message begins, after what was said before it.</param>
    /// <param name="Fits">The numbers of the answers that fit.</param>
    sealed record Message(int[] Pieces, int Start, int[] Fits);

    /// <summary>Steps by how steady their direction is.</summary>
    sealed class Steps(int size, float fade = 0.98f)
    {
        readonly float[] mean = new float[size], square = new float[size];
        int count;
        float start, startOfSquares;

        public void Next()
        {
            count++;
            (start, startOfSquares) = (1 / (1 - MathF.Pow(0.9f, count)), 1 / (1 - MathF.Pow(fade, count)));
        }

        public float Of(int i, float off)
        {
            mean[i] = 0.9f * mean[i] + 0.1f * off;
            square[i] = fade * square[i] + (1 - fade) * off * off;
            return mean[i] * start / (MathF.Sqrt(square[i] * startOfSquares) + Tiny);
        }
    }

    readonly LearningModel model;
    readonly Glossary glossary;
    readonly MessageReader reader;
    readonly Dictionary<string, int> ownWords = [];
    readonly Dictionary<string, string> chinese;
    readonly string[] names;

    /// <summary>Chinese words that it has learned before.</summary>
    readonly Dictionary<string, float[]> earlierWords = [];

    /// <summary>How fast it learns, and how often it reads everything.</summary>
    readonly float speed = 1;
    readonly int rounds = Rounds;
    readonly List<Message> learning = [], testing = [];
    readonly float[] head;

    public static int Run(string[] options)
    {
        var talk = Path.Combine(Build.ContentBuild.FindRepository(), "content", "talk");
        var command = new LearnCommand(talk, options.Contains("on") ? Path.Combine(talk, "learned.bin") : null);
        command.Learn(options.Contains("test"));
        command.Write(Path.Combine(talk, "learned.bin"));
        return 0;
    }

    /// <param name="learned">What it goes on from; null to begin anew.</param>
    LearnCommand(string folder, string learned)
    {
        string Read(string name) => File.ReadAllText(Path.Combine(folder, name + ".txt"));
        model = new LearningModel(ModelFile.Make(TalkFiles.Package));
        glossary = new Glossary(Read("glossary"), Read("short"));
        chinese = glossary.Chinese.ToDictionary(one => one.Word, one => one.English);
        reader = new MessageReader(model.Pieces, glossary, chinese.Keys.Max(word => word.Length), chinese.ContainsKey, OwnWord);
        var talks = new[] { "said/english", "said/chinese" }.SelectMany(name => Read(name).Split("\n\n")).Select(one => one.Split('\n').Where(line => line.Contains(" : ") && line[0] != '#').Select(line => (Text: line[..line.LastIndexOf(" : ")], Fits: line[(line.LastIndexOf(" : ") + 3)..].Split(' '))).ToList()).Where(one => one.Count > 0).ToList();
        names = [.. talks.SelectMany(one => one).SelectMany(line => line.Fits).Distinct().Order(StringComparer.Ordinal)];
        var earlier = learned == null ? null : new Numbers(learned);
        string[] earlierNames = [];
        if (earlier != null)
        {
            (speed, rounds) = (GoingOn, 1);
            earlierNames = earlier.Text().Trim().Split(' ');
            var words = earlier.Text().Trim().Split(' ');
            var table = earlier.Table(words.Length, Size);
            for (var i = 0; i < words.Length; i++) table.Read(i, earlierWords[words[i]] = new float[Size]);
        }
        for (var i = 0; i < talks.Count; i++)
        {
            var before = new List<List<int>>();
            foreach (var (text, fits) in talks[i])
            {
                var now = reader.Read(text);
                var (pieces, start) = MessageReader.Join(before, now);
                (i % OneInMany == 0 ? testing : learning).Add(new Message(pieces, start, [.. fits.Select(name => Array.IndexOf(names, name))]));
                before.Add(now);
            }
        }
        head = new float[(Both + 1) * names.Length];
        for (var i = 0; i < names.Length; i++)
        {
            var share = (learning.Count(one => one.Fits.Contains(i)) + 1f) / (learning.Count + 2);
            head[Both * names.Length + i] = MathF.Log(share / (1 - share));
        }
        if (earlier == null) return;
        foreach (var matrix in model.Layers.SelectMany(layer => layer)) matrix.GoOn(earlier.Plain(matrix.In, Listening.Narrow).Rows, earlier.Plain(Listening.Narrow, matrix.Out).Rows);
        var (rows, one, places) = (earlier.Table(earlierNames.Length, Both), new float[Both], earlierNames.Select(name => Array.IndexOf(names, name)).ToArray());
        for (var i = 0; i < places.Length; i++)
        {
            rows.Read(i, one);
            for (var k = 0; k < Both && places[i] >= 0; k++) head[k * names.Length + places[i]] = one[k];
        }
        var middles = earlier.Floats(places.Length);
        for (var i = 0; i < places.Length; i++)
            if (places[i] >= 0) head[Both * names.Length + places[i]] = middles[i];
        earlier.Dispose();
    }

    /// <summary>It begins as what it says in English, or as the words that it is in.</summary>
    int OwnWord(string word)
    {
        if (ownWords.TryGetValue(word, out var known)) return known;
        var english = chinese.TryGetValue(word, out var says) ? [says] : chinese.Where(one => one.Key.Contains(word)).Take(12).Select(one => one.Value).ToArray();
        var pieces = english.Where(one => one != null).SelectMany(one => model.Pieces.Of(one, SentenceModel.Positions)[1..^1]).DefaultIfEmpty(WordPieces.Unknown).ToList();
        var start = earlierWords.GetValueOrDefault(word)?.ToArray() ?? new float[Size];
        foreach (var piece in earlierWords.ContainsKey(word) ? [] : pieces)
            for (var k = 0; k < Size; k++) start[k] += model.Word(piece)[k] / pieces.Count;
        model.OwnWords.Add(start);
        return ownWords[word] = model.Known + model.OwnWords.Count - 1;
    }

    /// <param name="isTest">Keeps one talk in eight out, and tells how well those are understood.</param>
    void Learn(bool isTest)
    {
        var messages = isTest ? learning.ToArray() : [.. learning, .. testing];
        var threads = Math.Max(1, Environment.ProcessorCount);
        var readers = Enumerable.Range(0, threads).Select(_ => new LearningReader(model)).ToArray();
        var (offHeads, offWords) = (readers.Select(_ => new float[head.Length]).ToArray(), readers.Select(_ => new Dictionary<int, float[]>()).ToArray());
        var (ofMatrices, ofHead, ofWords, random) = (new Steps(model.Size), new Steps(head.Length), new Dictionary<int, Steps>(), new Random(1));
        var (all, done, watch) = (rounds * ((messages.Length + Step - 1) / Step), 0, System.Diagnostics.Stopwatch.StartNew());
        for (var round = 1; round <= rounds; round++)
        {
            random.Shuffle(messages);
            foreach (var some in messages.Chunk(Step))
            {
                var (parts, next, seed) = (some.Chunk(AtOnce).ToArray(), -1, random.Next());
                // Whoever is quick takes more of them.
                Parallel.For(0, threads, i =>
                {
                    readers[i].Begin();
                    Array.Clear(offHeads[i]);
                    offWords[i].Clear();
                    for (int part; (part = Interlocked.Increment(ref next)) < parts.Length;) Follow(readers[i], parts[part], some.Length, new Random(seed + part), offHeads[i], offWords[i]);
                });
                var rate = speed * MathF.Min(1, ++done / (float)Warm) * (1 - done / (all + 1f));
                ofMatrices.Next();
                ofHead.Next();
                Parallel.For(0, SentenceModel.Layers * Listening.Matrices.Length, i =>
                {
                    var matrix = model.Layers[i / Listening.Matrices.Length][i % Listening.Matrices.Length];
                    var start = (int)(matrix.Down - model.Learned);
                    for (var at = start; at < start + (matrix.In + matrix.Out) * Listening.Narrow; at++)
                    {
                        var off = 0f;
                        foreach (var one in readers) off += one.OffLearned[at];
                        model.Learned[at] -= StepOfMatrices * rate * (ofMatrices.Of(at, off) + Forget * model.Learned[at]);
                    }
                    matrix.Turn();
                });
                foreach (var other in offHeads[1..]) Add(other, offHeads[0]);
                for (var i = 0; i < head.Length; i++) head[i] -= StepOfHead * rate * (ofHead.Of(i, offHeads[0][i]) + (i < Both * names.Length ? Forget * head[i] : 0));
                foreach (var (word, off) in offWords[1..].SelectMany(one => one))
                    if (!offWords[0].TryAdd(word, off)) Add(off, offWords[0][word]);
                foreach (var word in offWords[0].Keys.Where(word => !ofWords.ContainsKey(word))) ofWords.Add(word, new Steps(Size));
                Parallel.ForEach(offWords[0], word =>
                {
                    var (steps, own) = (ofWords[word.Key], model.OwnWords[word.Key - model.Known]);
                    steps.Next();
                    for (var k = 0; k < Size; k++) own[k] -= StepOfWords * rate * steps.Of(k, word.Value[k]);
                });
                if (done % 20 == 0) Console.Write($"\r{100f * done / all:F1} % after {watch.Elapsed.TotalMinutes:F1} minutes ");
            }
            if (isTest) Console.WriteLine($"\nround {round}: {100 * Right(readers[0]):F1} in 100 answers were marked as fitting");
        }
        Console.WriteLine();
    }

    static void Add(float[] from, float[] to)
    {
        for (var i = 0; i < to.Length; i++) to[i] += from[i];
    }

    /// <summary>How a message is read as a whole: what its pieces mean, and what those before it do.</summary>
    static float[] Together(LearningReader reader, int number, Message message)
    {
        var (whole, (at, count)) = (new float[Both], reader.PlaceOf(number));
        for (var i = 0; i < count; i++)
        {
            var (side, share) = i >= message.Start ? (0, 1f / (count - message.Start)) : (Size, 1f / message.Start);
            for (var k = 0; k < Size; k++) whole[side + k] += reader.Result[(at + i) * Size + k] * share;
        }
        return whole;
    }

    float[] Chances(float[] whole)
    {
        var chances = head.AsSpan(Both * names.Length).ToArray();
        for (var k = 0; k < Both; k++)
            if (whole[k] != 0)
                for (var i = 0; i < chances.Length; i++) chances[i] += whole[k] * head[k * chances.Length + i];
        for (var i = 0; i < chances.Length; i++) chances[i] = 1 / (1 + MathF.Exp(-chances[i]));
        return chances;
    }

    void Follow(LearningReader reader, Message[] messages, int all, Random random, float[] offHead, Dictionary<int, float[]> offWords)
    {
        var texts = messages.Select(one => one.Pieces.Select(piece => piece >= Hidden && random.NextSingle() < Hide ? Hidden : piece).ToArray()).ToArray();
        reader.Read(texts);
        for (var number = 0; number < messages.Length; number++)
        {
            var (message, whole) = (messages[number], Together(reader, number, messages[number]));
            var off = Chances(whole);
            foreach (var fits in message.Fits) off[fits]--;
            for (var i = 0; i < off.Length; i++) offHead[Both * off.Length + i] += off[i] /= all;
            var (at, count) = reader.PlaceOf(number);
            for (var k = 0; k < Both; k++)
            {
                var sum = 0f;
                for (var i = 0; i < off.Length; i++)
                {
                    offHead[k * off.Length + i] += whole[k] * off[i];
                    sum += head[k * off.Length + i] * off[i];
                }
                var (from, to) = k < Size ? (message.Start, count) : (0, message.Start);
                for (var i = from; i < to; i++) reader.Off[(at + i) * Size + k % Size] += sum / (to - from);
            }
        }
        reader.GoBack();
        for (var number = 0; number < messages.Length; number++)
            for (var i = 0; i < texts[number].Length; i++)
            {
                if (texts[number][i] is var piece && piece < model.Known) continue;
                if (!offWords.TryGetValue(piece, out var off)) offWords.Add(piece, off = new float[Size]);
                for (var k = 0; k < Size; k++) off[k] += reader.Off[(reader.PlaceOf(number).At + i) * Size + k];
            }
    }

    float Right(LearningReader reader)
    {
        var right = 0;
        foreach (var some in testing.Chunk(AtOnce))
        {
            reader.Read([.. some.Select(one => one.Pieces)]);
            for (var i = 0; i < some.Length; i++)
            {
                var chances = Chances(Together(reader, i, some[i]));
                if (some[i].Fits.Contains(Enumerable.Range(0, names.Length).Where(name => !names[name].StartsWith("asks-", StringComparison.Ordinal)).MaxBy(name => chances[name]))) right++;
            }
        }
        return (float)right / testing.Count;
    }

    void Write(string path)
    {
        using var to = new BinaryWriter(File.Create(path));
        Numbers.Write(to, string.Join(' ', names));
        Numbers.Write(to, string.Join(' ', ownWords.Keys));
        Numbers.Write(to, model.OwnWords.SelectMany(word => word).ToArray(), Size);
        foreach (var matrix in model.Layers.SelectMany(layer => layer))
        {
            var down = new float[matrix.In * Listening.Narrow];
            for (var i = 0; i < down.Length; i++) down[i] = matrix.Down[i % matrix.In * Listening.Narrow + i / matrix.In];
            Numbers.Write(to, down, matrix.In);
            Numbers.Write(to, new ReadOnlySpan<float>(matrix.UpTurned, matrix.Out * Listening.Narrow), Listening.Narrow);
        }
        var turned = new float[Both * names.Length];
        for (var i = 0; i < turned.Length; i++) turned[i] = head[i % Both * names.Length + i / Both];
        Numbers.Write(to, turned, Both);
        to.Write(MemoryMarshal.AsBytes(head.AsSpan(Both * names.Length)));
    }
}
