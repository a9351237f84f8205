using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Threading.Tasks;
using Content.Build;
using Host.People.Meaning;

namespace Content.Talk;

/// <summary>How friends understand sentences: the language model, and what it makes of the examples in content/talk.</summary>
public sealed class TalkFiles : Step
{
    const string EverydayChinese = "everyday-chinese";

    /// <summary>A changed line costs only so many sentences.</summary>
    const int AtOnce = 40;

    /// <summary>The library that carries the language model.</summary>
    public static string Package => typeof(TalkFiles).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().First(a => a.Key == "LanguageModel").Value;

    public override string Name => "talk";

    public override string[] Inputs => ["content/talk", "src/Content/Talk", "src/Host/People/Meaning"];

    public override void Run(Stage stage)
    {
        var model = ModelFile.Make(Package);
        stage.Write("server/model.bin", model);
        stage.Write("server/learned.bin", File.ReadAllBytes(stage.Input("content/talk/learned.bin")));
        var file = Path.Combine(stage.Input("build"), $"model {Guid.NewGuid():N}.bin");
        File.WriteAllBytes(file, model);
        try
        {
            var glossary = new Glossary(Read("glossary"), Read("short"));
            var meanings = new ConcurrentDictionary<string, float[]>();
            var code = Kept.KeyOfCode(stage.Repository, Inputs.Skip(1), path => path.EndsWith("SentenceModel.cs") || path.EndsWith("WordPieces.cs") || path.EndsWith("Examples.cs") || path.EndsWith("ModelFile.cs") || path.EndsWith("Reactions.cs"));
            var topics = new[] { "answers", "everyday", "trades", "answers-chinese", "trades-chinese", "going-on", EverydayChinese }.SelectMany(name => Examples.In(Read(name)).SelectMany(topic => topic.Sentences.Select(glossary.English).Where(text => text != "").Distinct().Chunk(AtOnce).Select((some, i) => (Name: $"{name} {topic.Topic} {i}", Sentences: some)))).ToList();
            Parallel.ForEach(topics, () => new SentenceModel(file), (topic, _, reader) =>
            {
                var kept = stage.Kept.Get(Kept.Key(topic.Name), Kept.Key([code, .. topic.Sentences]), () =>
                {
                    var made = new MemoryStream();
                    Examples.Write(made, topic.Sentences.Select(text => (text, Meaning: reader.Read(text))).Where(one => one.Meaning != null).ToDictionary(one => one.text, one => one.Meaning));
                    return made.ToArray();
                });
                foreach (var (text, meaning) in Examples.Read(new MemoryStream(kept))) meanings[text] = meaning;
                return reader;
            }, reader => reader.Dispose());
            var kinds = Reactions.Examples(Read("reactions"), Read("answers"), Read("going-on"));
            var acts = Acts.Examples(Read("acts"));
            var learned = new Lazy<(byte[] Reactions, byte[] Acts)>(() =>
            {
                string[] texts = [.. kinds.Select(one => one.Text), .. acts.Select(one => one.Text), .. acts.Select(one => one.Before == null ? one.Text : $"{one.Before}. {one.Text}")];
                var shades = new float[texts.Length][];
                Parallel.For(0, texts.Length, () => new SentenceModel(file), (i, _, reader) =>
                {
                    var one = new float[SentenceModel.Shades];
                    shades[i] = reader.Read(glossary.English(texts[i]), one) == null ? null : one;
                    return reader;
                }, reader => reader.Dispose());
                var told = acts.Select((one, i) => (one.Act, Alone: shades[kinds.Count + i], Within: shades[kinds.Count + acts.Count + i])).Where(one => one.Alone != null && one.Within != null).ToList();
                return (Reactions.Learn([.. kinds.Select((one, i) => (one.Kind, shades[i])).Where(one => one.Item2 != null), .. told.SelectMany(one => new[] { (Acts.KindOf(one.Act), one.Alone), (Acts.KindOf(one.Act), one.Within) })]), Acts.Learn(told));
            });
            var key = Kept.Key([code, Kept.KeyOfCode(stage.Repository, Inputs.Skip(1), path => path.EndsWith("Acts.cs")), .. kinds.Select(one => one.Kind + glossary.English(one.Text)), .. acts.Select(one => $"{one.Act} {one.Before} {one.Text}")]);
            stage.Write("server/reactions.bin", stage.Kept.Get("reactions", key, () => learned.Value.Reactions));
            stage.Write("server/acts.bin", stage.Kept.Get("acts", key, () => learned.Value.Acts));
            var shorter = Glossary.Pairs(Read("short"));
            var messages = Kinds.Known(Read(EverydayChinese), Read("answers-chinese")).ConvertAll(one => (one.Kind, Text: string.Concat(one.Text.Select(c => shorter.GetValueOrDefault(c, c))), English: glossary.English(one.Text))).FindAll(one => one.English != "");
            var things = Read("things-chinese");
            var learning = Kept.KeyOfCode(stage.Repository, Inputs.Skip(1), path => path.EndsWith("Kinds.cs") || path.EndsWith("Alike.cs"));
            stage.Write("server/kinds.bin", stage.Kept.Get("kinds", Kept.Key([code, learning, .. things.Split('\n').Where(line => !line.StartsWith(' ')), .. messages.Select(one => one.Kind + one.Text + one.English)]), () =>
                Kinds.Learn([.. messages.Where(one => meanings.ContainsKey(one.English)).Select(one => (one.Kind, one.Text, meanings[one.English]))], new Alike(things))));
            // What only these teach is learned by now.
            foreach (var text in topics.Where(topic => topic.Name.StartsWith(EverydayChinese, StringComparison.Ordinal)).SelectMany(topic => topic.Sentences).Except(topics.Where(topic => !topic.Name.StartsWith(EverydayChinese, StringComparison.Ordinal)).SelectMany(topic => topic.Sentences))) meanings.Remove(text, out _);
            stage.Write("server/examples.bin", to => Examples.Write(to, new SortedDictionary<string, float[]>(meanings, StringComparer.Ordinal)));
        }
        finally { File.Delete(file); }

        string Read(string name) => File.ReadAllText(stage.Input($"content/talk/{name}.txt"));
    }
}
