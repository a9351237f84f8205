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
    public override string Name => "talk";

    public override string[] Inputs => ["content/talk", "src/Content/Talk", "src/Host/People/Meaning"];

    public override void Run(Stage stage)
    {
        var package = typeof(TalkFiles).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().First(a => a.Key == "LanguageModel").Value;
        var model = ModelFile.Make(package);
        stage.Write("server/model.bin", model);
        var file = Path.Combine(stage.Input("build"), $"model {Guid.NewGuid():N}.bin");
        File.WriteAllBytes(file, model);
        try
        {
            var glossary = new Glossary(Read("glossary"), Read("short"));
            var meanings = new ConcurrentDictionary<string, float[]>();
            var sentences = new[] { "answers", "answers-chinese" }.SelectMany(name => Examples.In(Read(name))).Select(glossary.English).Where(text => text != "").Distinct();
            Parallel.ForEach(sentences, () => new SentenceModel(file), (text, _, reader) =>
            {
                if (reader.Read(text) is { } meaning) meanings[text] = meaning;
                return reader;
            }, reader => reader.Dispose());
            stage.Write("server/examples.bin", to => Examples.Write(to, new SortedDictionary<string, float[]>(meanings, StringComparer.Ordinal)));
        }
        finally { File.Delete(file); }

        string Read(string name) => File.ReadAllText(stage.Input($"content/talk/{name}.txt"));
    }
}
