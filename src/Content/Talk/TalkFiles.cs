using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;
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

    public override string[] Inputs => ["content/talk", "src/Content/Talk", "src/Host/People/Meaning"];

    public override void Run(Stage stage)
    {
        var model = ModelFile.Make(Package);
        stage.Write("server/model.bin", model);
        stage.Write("server/learned.bin", File.ReadAllBytes(stage.Input("content/talk/learned.bin")));
        var glossary = new Glossary(Read("glossary"), Read("short"));
        var meanings = new ConcurrentDictionary<string, float[]>();
        var code = Kept.KeyOfCode(stage.Repository, Inputs.Skip(1), path => path.EndsWith("LearningModel.cs") || path.EndsWith("LearningReader.cs") || path.EndsWith("Products.cs") || path.EndsWith("WordPieces.cs") || path.EndsWith("Examples.cs") || path.EndsWith("ModelFile.cs"));
        var topics = new[] { "answers", "everyday", "asked", "answers-chinese", "asked-chinese" }.Concat(Directory.GetFiles(stage.Input("content/talk/friends")).Order(StringComparer.Ordinal).Select(path => "friends/" + Path.GetFileNameWithoutExtension(path)))
            // In 256 groups, so that a changed line costs only a few sentences.
            .SelectMany(name => Examples.In(Read(name)).Select(topic => (Group: Kept.Key($"{name} {topic.Topic}")[..2], topic.Sentences)))
            .GroupBy(topic => topic.Group, (group, some) => (Name: "sentences " + group, Sentences: some.SelectMany(one => one.Sentences).Select(glossary.English).Where(text => text != "").Distinct().ToArray())).ToList();
        var language = new Lazy<LearningModel>(() => new LearningModel(model));
        using var readers = new ThreadLocal<LearningReader>(() => new LearningReader(language.Value));
        Parallel.ForEach(topics, new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount }, topic =>
        {
            var kept = stage.Kept.Get(Kept.Key(topic.Name), Kept.Key([code, .. topic.Sentences]), () =>
            {
                var made = new MemoryStream();
                Examples.Write(made, Meanings(readers.Value, language.Value.Pieces, topic.Sentences));
                return made.ToArray();
            });
            foreach (var (text, meaning) in Examples.Read(new MemoryStream(kept))) meanings[text] = meaning;
        });
        stage.Write("server/examples.bin", to => Examples.Write(to, new SortedDictionary<string, float[]>(meanings, StringComparer.Ordinal)));

        string Read(string name) => File.ReadAllText(stage.Input($"content/talk/{name}.txt"));
    }

    /// <summary>As <see cref="SentenceModel.Read"/>, but many at once, which takes a third of the time.</summary>
    static unsafe Dictionary<string, float[]> Meanings(LearningReader reader, WordPieces words, IEnumerable<string> sentences)
    {
        var (all, some, count) = (new Dictionary<string, float[]>(), new List<(string Text, int[] Pieces)>(), 0);
        foreach (var text in sentences)
        {
            if (words.Of(text, SentenceModel.Positions) is not { Count: > 2 } pieces) continue;
            if (count + pieces.Count > LearningReader.Most - Products.Rows) Take();
            some.Add((text, [.. pieces]));
            count += pieces.Count;
        }
        Take();
        return all;

        void Take()
        {
            if (some.Count == 0) return;
            reader.Read(some.ConvertAll(one => one.Pieces));
            for (var i = 0; i < some.Count; i++)
            {
                var (meaning, (at, length)) = (new float[SentenceModel.Size], reader.PlaceOf(i));
                for (var k = 0; k < length * SentenceModel.Size; k++) meaning[k % SentenceModel.Size] += reader.Result[at * SentenceModel.Size + k];
                var measure = 1 / MathF.Sqrt(SentenceModel.Dot(meaning, meaning));
                for (var k = 0; k < meaning.Length; k++) meaning[k] *= measure;
                all[some[i].Text] = meaning;
            }
            some.Clear();
            count = 0;
        }
    }
}
