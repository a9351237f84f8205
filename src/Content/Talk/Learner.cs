using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Runtime.Intrinsics;
using System.Threading;
using System.Threading.Tasks;
using Host.People.Meaning;

namespace Content.Talk;

/// <summary>Something to learn from.</summary>
/// <param name="Pieces">As <see cref="Learner.Reader"/> reads it.</param>
record Lesson(int[] Pieces);

/// <summary>One of several that read side by side, and what they have found that should have been otherwise.</summary>
sealed record Pupil(LearningReader Reader, float[] OffHead, Dictionary<int, float[]> OffWords);

/// <summary>Learns on top of the language model, step by step: narrow additions to its matrices, and Chinese words. What is made of them in the end may learn with them, as a head.</summary>
sealed unsafe class Learner
{
    const int Warm = 60, PartsEach = 2, Size = SentenceModel.Size;

    /// <summary>A word that is left out now and then, so that it doesn't rely on single ones.</summary>
    const int Hidden = 103;

    const float Hide = 0.1f, StepOfMatrices = 0.0007f, StepOfHead = 0.003f, StepOfWords = 0.002f, Forget = 0.01f, Tiny = 1e-8f;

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

    readonly LearningModel model = new(ModelFile.Make(TalkFiles.Package));
    readonly List<LearningReader> readers;
    readonly Steps ofMatrices;
    readonly Dictionary<int, Steps> ofWords = [];
    readonly Dictionary<string, int> words = [];
    readonly Dictionary<string, string> chinese;

    public MessageReader Reader { get; }

    /// <param name="folder">content/talk</param>
    /// <param name="earlier">What it goes on from; null to begin anew.</param>
    public Learner(string folder, Additions earlier)
    {
        var glossary = new Glossary(File.ReadAllText(Path.Combine(folder, "glossary.txt")), File.ReadAllText(Path.Combine(folder, "short.txt")));
        readers = [.. Enumerable.Range(0, Environment.ProcessorCount).Select(_ => new LearningReader(model))];
        ofMatrices = new Steps(model.Size);
        chinese = glossary.Chinese.ToDictionary(one => one.Word, one => one.English);
        Reader = new MessageReader(model.Pieces, glossary, chinese.Keys.Max(word => word.Length), chinese.ContainsKey, Word);
        if (earlier == null) return;
        model.GoOn(earlier);
        foreach (var word in earlier.Names) words.Add(word, model.Known + words.Count);
    }

    /// <summary>It begins as what it says in English, or as the words that it is in.</summary>
    int Word(string word)
    {
        if (words.TryGetValue(word, out var known)) return known;
        var english = chinese.TryGetValue(word, out var says) ? [says] : chinese.Where(one => one.Key.Contains(word)).Take(12).Select(one => one.Value).ToArray();
        var pieces = english.Where(one => one != null).SelectMany(one => model.Pieces.Of(one, SentenceModel.Positions)[1..^1]).DefaultIfEmpty(WordPieces.Unknown).ToList();
        var start = new float[Size];
        foreach (var piece in pieces)
            for (var k = 0; k < Size; k++) start[k] += model.Word(piece)[k] / pieces.Count;
        model.OwnWords.Add(start);
        return words[word] = model.Known + model.OwnWords.Count - 1;
    }

    /// <param name="step">After so many it gets better.</param>
    /// <param name="speed">How fast it learns.</param>
    /// <param name="follow">Looks at some that were just read, of so many in this step, and tells what should have been otherwise.</param>
    /// <param name="head">What learns, too.</param>
    /// <param name="lasting">So many numbers at its end may become as large as they like.</param>
    /// <param name="after">Each round.</param>
    public void Learn<T>(T[] lessons, int rounds, int step, float speed, Action<Pupil, T[], int> follow, float[] head = null, int lasting = 0, Action<int, LearningReader> after = null) where T : Lesson
    {
        head ??= [];
        var pupils = readers.Select(reader => new Pupil(reader, new float[head.Length], [])).ToArray();
        var (ofHead, random) = (new Steps(head.Length), new Random(1));
        var (all, done, watch) = (rounds * ((lessons.Length + step - 1) / step), 0, System.Diagnostics.Stopwatch.StartNew());
        for (var round = 1; round <= rounds; round++)
        {
            random.Shuffle(lessons);
            foreach (var some in lessons.Chunk(step))
            {
                var (parts, next, seed) = (Parts(some, some.Sum(one => one.Pieces.Length) / pupils.Length / PartsEach), -1, random.Next());
                // Whoever is quick takes more of them.
                Parallel.ForEach(pupils, pupil =>
                {
                    pupil.Reader.Begin();
                    Array.Clear(pupil.OffHead);
                    pupil.OffWords.Clear();
                    for (int part; (part = Interlocked.Increment(ref next)) < parts.Count;) Follow(pupil, parts[part], new Random(seed + part), () => follow(pupil, parts[part], some.Length));
                });
                var rate = speed * MathF.Min(1, ++done / (float)Warm) * (1 - done / (all + 1f));
                Gather(pupils);
                Step(pupils[0], rate);
                ofHead.Next();
                foreach (var pupil in pupils[1..]) Add(pupil.OffHead, pupils[0].OffHead);
                for (var i = 0; i < head.Length; i++) head[i] -= StepOfHead * rate * (ofHead.Of(i, pupils[0].OffHead[i]) + (i < head.Length - lasting ? Forget * head[i] : 0));
                if (done % 20 == 0) Console.Write($"\r{100f * done / all:F1} % after {watch.Elapsed.TotalMinutes:F1} minutes ");
            }
            after?.Invoke(round, pupils[0].Reader);
        }
        Console.WriteLine();
    }

    /// <summary>A step with texts that are compared with each other, so all are read before anything is learned.</summary>
    /// <param name="compare">Is told which way each points, and tells how that should have been otherwise.</param>
    public void Compare(int[][] texts, float rate, float hide, Func<float[][], float[][]> compare)
    {
        var parts = Parts(texts.Select((text, i) => new Numbered(Hiding(text, hide, Random.Shared), i)), texts.Sum(text => text.Length) / Environment.ProcessorCount / PartsEach);
        while (readers.Count < parts.Count) readers.Add(new LearningReader(model));
        var (pupils, meanings, lengths) = (readers[..parts.Count].Select(reader => new Pupil(reader, [], [])).ToArray(), new float[texts.Length][], new float[texts.Length]);
        Parallel.For(0, parts.Count, part =>
        {
            var reader = pupils[part].Reader;
            reader.Begin();
            reader.Read([.. parts[part].Select(one => one.Pieces)]);
            for (var i = 0; i < parts[part].Length; i++) meanings[parts[part][i].Number] = reader.Meaning(i, out lengths[parts[part][i].Number]);
        });
        var off = compare(meanings);
        Parallel.For(0, parts.Count, part =>
        {
            for (var i = 0; i < parts[part].Length; i++)
            {
                var number = parts[part][i].Number;
                // Only the direction counts.
                var (along, (at, count)) = (SentenceModel.Dot(off[number], meanings[number]), pupils[part].Reader.PlaceOf(i));
                for (var k = 0; k < count * Size; k++) pupils[part].Reader.Off[at * Size + k] = (off[number][k % Size] - along * meanings[number][k % Size]) / lengths[number];
            }
            GoBack(pupils[part], parts[part]);
        });
        Step(pupils[0], rate, 1 / MathF.Max(1, Gather(pupils)));
    }

    /// <summary>Which way each points.</summary>
    public float[][] Meanings(IReadOnlyList<Lesson> lessons) => Each(lessons, (reader, place, _) => reader.Meaning(place, out var _));

    /// <summary>Reads them all.</summary>
    /// <param name="take">What is wanted of each: by its place in the reader, and its number among all.</param>
    public T[] Each<T>(IReadOnlyList<Lesson> lessons, Func<LearningReader, int, int, T> take)
    {
        var (parts, taken, next) = (Parts(lessons.Select((lesson, i) => new Numbered(lesson.Pieces, i)), LearningReader.Most), new T[lessons.Count], -1);
        Parallel.ForEach(readers, reader =>
        {
            for (int part; (part = Interlocked.Increment(ref next)) < parts.Count;)
            {
                reader.Read([.. parts[part].Select(one => one.Pieces)]);
                for (var i = 0; i < parts[part].Length; i++) taken[parts[part][i].Number] = take(reader, i, parts[part][i].Number);
            }
        });
        return taken;
    }

    sealed record Numbered(int[] Pieces, int Number) : Lesson(Pieces);

    /// <summary>As many at once as a reader takes, or fewer.</summary>
    /// <param name="pieces">About so many in each.</param>
    public static List<T[]> Parts<T>(IEnumerable<T> lessons, int pieces) where T : Lesson
    {
        var (parts, part, count) = (new List<T[]>(), new List<T>(), 0);
        foreach (var lesson in lessons)
        {
            if (part.Count > 0 && (count >= pieces || count + lesson.Pieces.Length > LearningReader.Most - Products.Rows))
            {
                parts.Add([.. part]);
                part.Clear();
                count = 0;
            }
            part.Add(lesson);
            count += lesson.Pieces.Length;
        }
        if (part.Count > 0) parts.Add([.. part]);
        return parts;
    }

    void Follow(Pupil pupil, Lesson[] lessons, Random random, Action look)
    {
        Lesson[] texts = [.. lessons.Select(one => new Lesson(Hiding(one.Pieces, Hide, random)))];
        pupil.Reader.Read([.. texts.Select(one => one.Pieces)]);
        look();
        GoBack(pupil, texts);
    }

    static int[] Hiding(int[] pieces, float share, Random random) => [.. pieces.Select(piece => piece >= Hidden && random.NextSingle() < share ? Hidden : piece)];

    void GoBack(Pupil pupil, Lesson[] texts)
    {
        pupil.Reader.GoBack();
        for (var number = 0; number < texts.Length; number++)
            for (var i = 0; i < texts[number].Pieces.Length; i++)
            {
                if (texts[number].Pieces[i] is var piece && piece < model.Known) continue;
                if (!pupil.OffWords.TryGetValue(piece, out var off)) pupil.OffWords.Add(piece, off = new float[Size]);
                for (var k = 0; k < Size; k++) off[k] += pupil.Reader.Off[(pupil.Reader.PlaceOf(number).At + i) * Size + k];
            }
    }

    /// <summary>Adds what all have found to what the first has.</summary>
    /// <returns>How much it is.</returns>
    float Gather(Pupil[] pupils)
    {
        var words = pupils[0].OffWords;
        foreach (var (word, off) in pupils[1..].SelectMany(one => one.OffWords))
            if (!words.TryAdd(word, off)) Add(off, words[word]);
        return MathF.Sqrt(words.Values.Sum(off => SentenceModel.Dot(off, off)) + model.Layers.SelectMany(layer => layer).AsParallel().Sum(matrix =>
        {
            var (start, squares) = (matrix.Down - model.Learned, Vector512<float>.Zero);
            for (var at = start; at < start + (matrix.In + matrix.Out) * Additions.Narrow; at += Vector512<float>.Count)
            {
                var sum = Vector512<float>.Zero;
                foreach (var pupil in pupils) sum += Vector512.Load(pupil.Reader.OffLearned + at);
                sum.Store(pupils[0].Reader.OffLearned + at);
                squares += sum * sum;
            }
            return Vector512.Sum(squares);
        }));
    }

    /// <param name="all">What was gathered.</param>
    /// <param name="share">So much of it counts.</param>
    void Step(Pupil all, float rate, float share = 1)
    {
        ofMatrices.Next();
        Parallel.ForEach(model.Layers.SelectMany(layer => layer), matrix =>
        {
            var start = (int)(matrix.Down - model.Learned);
            for (var at = start; at < start + (matrix.In + matrix.Out) * Additions.Narrow; at++)
                model.Learned[at] -= StepOfMatrices * rate * (ofMatrices.Of(at, share * all.Reader.OffLearned[at]) + Forget * model.Learned[at]);
            matrix.Turn();
        });
        foreach (var word in all.OffWords.Keys) ofWords.TryAdd(word, new Steps(Size));
        Parallel.ForEach(all.OffWords, word =>
        {
            var (ofWord, own) = (ofWords[word.Key], model.OwnWords[word.Key - model.Known]);
            ofWord.Next();
            for (var k = 0; k < Size; k++) own[k] -= StepOfWords * rate * ofWord.Of(k, share * word.Value[k]);
        });
    }

    static void Add(float[] from, float[] to)
    {
        for (var i = 0; i < to.Length; i++) to[i] += from[i];
    }

    /// <summary>Writes what <see cref="Additions"/> reads.</summary>
    public void Write(BinaryWriter to)
    {
        Numbers.Write(to, string.Join(' ', words.Keys));
        Numbers.Write(to, model.OwnWords.SelectMany(word => word).ToArray(), Size);
        foreach (var matrix in model.Layers.SelectMany(layer => layer))
        {
            var down = new float[matrix.In * Additions.Narrow];
            for (var i = 0; i < down.Length; i++) down[i] = matrix.Down[i % matrix.In * Additions.Narrow + i / matrix.In];
            Numbers.Write(to, down, matrix.In);
            Numbers.Write(to, new ReadOnlySpan<float>(matrix.UpTurned, matrix.Out * Additions.Narrow), Additions.Narrow);
        }
    }
}
