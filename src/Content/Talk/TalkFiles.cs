/*
 * Builds what the server needs to understand sentences: the packed model, its learned numbers, and
 * examples whose meanings are worked out beforehand. Run sorts the topics of the text files into
 * groups and reads a group's sentences only when the stage has nothing kept for its key. The
 * groups run in parallel and meet in one dictionary from sentence to meaning. After that the
 * topics are merged across files, put in order and written.
 */
using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Security.Cryptography;
using System.Threading;
using System.Threading.Tasks;
using Content.Build;
using Host.People.Meaning;

namespace Content.Talk;

/// <summary>How friends understand sentences: the language model, and what it makes of the examples in content/talk.</summary>
public sealed class TalkFiles : Step
{
    /// <summary>The library that carries the language model.</summary>
    public static string Package => typeof(TalkFiles).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().First(a => a.Key == "LanguageModel").Value;

    public override string Name => "talk";

    /// <summary>The code that changes how sentences are read.</summary>
    static readonly string[] reading = ["LearningModel", "LearningReader", "Products", "ModelFile", "Additions", "Examples", "Glossary", "MessageReader", "WordPieces"];

    /// <summary>Only what is compiled into this program, too: a change elsewhere leaves the program older than its sources, and each start would do all again.</summary>
    public override string[] Inputs => ["content/talk", "src/Content/Talk", "src/Host/People/Message.cs", .. new[] { "Additions", "Examples", "Glossary", "Listening", "Manner", "MessageReader", "Numbers", "SentenceModel", "WordPieces" }.Select(name => $"src/Host/People/Meaning/{name}.cs")];

    public override void Run(Stage stage)
    {
        var model = ModelFile.Make(Package);
        stage.Write("server/model.bin", model);
        foreach (var name in new[] { "learned.bin", "need.bin", "topics.bin" }) stage.Write("server/" + name, File.ReadAllBytes(stage.Input("content/talk/" + name)));
        using var numbers = new Numbers(stage.Input("content/talk/topics.bin"));
        var (learned, glossary) = (new Additions(numbers), new Glossary(Read("glossary"), Read("short")));
        var meanings = new ConcurrentDictionary<string, sbyte[]>();
        // Part of each group's key, so a change here has all sentences read again. Skip(1) leaves
        // out content/talk, whose sentences enter the keys group by group; of the sources only
        // those named in reading count. topics.bin is hashed too, since the additions are built on
        // its numbers.
        var code = Kept.KeyOfCode(stage.Repository, Inputs.Skip(1), path => reading.Contains(Path.GetFileNameWithoutExtension(path))) + Convert.ToHexString(SHA256.HashData(File.ReadAllBytes(stage.Input("content/talk/topics.bin"))));
        // The group comes from file and topic, not from the sentences, so a topic stays in its
        // group when its lines change.
        var topics = WithExamples(stage.Input("content/talk"))
            // In 256 groups, so that a changed line costs only a few sentences.
            .SelectMany(name => Examples.In(Read(name)).Select(topic => (Group: Kept.Key($"{name} {topic.Topic}")[..2], IsChinese: IsChinese(name), topic.Topic, topic.Sentences, topic.Narrower))).ToList();
        // Made only when some group has to be read; if all are kept, no LearningModel is built.
        // Lazy lets one thread make it while the others wait.
        var language = new Lazy<(LearningModel Model, MessageReader Reader)>(() =>
        {
            var made = new LearningModel(model);
            made.GoOn(learned);
            return (made, learned.Reader(made.Pieces, made.Known, glossary));
        });
        using var readers = new ThreadLocal<LearningReader>(() => new LearningReader(language.Value.Model));
        Parallel.ForEach(topics.GroupBy(topic => topic.Group), new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount }, some =>
        {
            string[] sentences = [.. some.SelectMany(topic => topic.Sentences).Distinct()];
            // The glossary changes how they are read.
            var kept = stage.Kept.Get(Kept.Key("sentences " + some.Key), Kept.Key([code, .. sentences, .. sentences.Select(glossary.English)]), () =>
            {
                var made = Meanings(readers.Value, sentences.Select(text => new Sentence(text, language.Value.Reader.Alone(text))));
                return [.. sentences.SelectMany(text => made[text]).Select(part => (byte)part)];
            });
            // Sentences are told apart by place alone: number 2 starts at 2 * Size. The casts keep
            // the bits, so -3 is kept as 253 and comes back as -3. A sentence that stands in two
            // groups is set twice.
            for (var i = 0; i < sentences.Length; i++) meanings[sentences[i]] = [.. kept.Skip(i * SentenceModel.Size).Take(SentenceModel.Size).Select(part => (sbyte)part)];
        });
        Host.People.Talk.Glossary = glossary;
        // A topic found in several files becomes one, but the same name in Chinese and not in
        // Chinese stays two.
        var all = topics.GroupBy(topic => (topic.IsChinese, Topic: topic.Topic)).ToDictionary(some => some.Key, some => (Sentences: some.SelectMany(one => one.Sentences).Distinct().ToArray(), Narrower: some.SelectMany(one => one.Narrower.Select(name => (one.IsChinese, Topic: name))).ToArray()));
        var left = all.Keys.ToHashSet();
        // Wider topics go first and take their narrower ones out of left. If A has B and C, this
        // gives (A, 2), (B, 0), (C, 0), and B and C are passed over when their own turn comes.
        // left changes while the query runs, so it must run in order on one thread: hence ToList
        // before AsParallel.
        var examples = all.OrderByDescending(topic => topic.Value.Narrower.Length > 0).Where(topic => left.Remove(topic.Key)).SelectMany(topic =>
        {
            // A name without examples of its own is not in left and drops out, so the lookup in
            // all below finds each name. The list is made at once because a second pass would find
            // nothing left to remove.
            var narrower = topic.Value.Narrower.Where(left.Remove).ToList();
            return narrower.Select(name => (Name: name, Narrower: 0)).Prepend((Name: topic.Key, Narrower: narrower.Count));
        }).ToList().AsParallel().AsOrdered().Select(topic =>
        {
            var sentences = all[topic.Name].Sentences;
            var manners = sentences.Select(text => Manner.Of(glossary.English(text))).ToList();
            return (topic.Name.Topic, topic.Name.IsChinese, manners.Count(manner => manner.Asks), manners.Count(manner => manner is { Asks: true, About: 1 }), (IReadOnlyList<sbyte[]>)[.. sentences.Select(text => meanings[text])], topic.Narrower);
        }).ToList();
        stage.Write("server/examples.bin", to => Examples.Write(to, examples));

        string Read(string name) => File.ReadAllText(stage.Input($"content/talk/{name}.txt"));
    }

    /// <summary>The files of content/talk whose topics have examples.</summary>
    public static IEnumerable<string> WithExamples(string folder) =>
        ["answers", "everyday", "asked", "subjects", "answers-chinese", "asked-chinese", "subjects-chinese", .. Directory.GetFiles(Path.Combine(folder, "friends")).Order(StringComparer.Ordinal).Select(path => "friends/" + Path.GetFileNameWithoutExtension(path))];

    public static bool IsChinese(string file) => file.EndsWith("-chinese", StringComparison.Ordinal);

    sealed record Sentence(string Text, int[] Pieces) : Lesson(Pieces);

    /// <summary>As <see cref="SentenceModel.Read"/>, but many at once, which takes a third of the time.</summary>
    static Dictionary<string, sbyte[]> Meanings(LearningReader reader, IEnumerable<Sentence> sentences)
    {
        var all = new Dictionary<string, sbyte[]>();
        foreach (var some in Learner.Parts(sentences, LearningReader.Most))
        {
            reader.Read([.. some.Select(one => one.Pieces)]);
            // The index counts within the part just read, so its meanings are taken out before the
            // next Read. With the text as key, the order of the parts does not matter.
            for (var i = 0; i < some.Length; i++) all[some[i].Text] = Examples.Small(reader.Meaning(i, out _));
        }
        return all;
    }
}
