using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Content.Sheets;

/// <summary>Every page of the program in both languages, as somebody finds it on their first day. The built program takes the pictures.</summary>
static class PageSheets
{
    const int PerSheet = 18;

    static readonly (string Name, string Texts, string[] Before)[] languages =
    [
        ("English", "en-US", []),
        ("Chinese", "zh-Hans-SG", ["""{"until": {"element": "Figure"}, "seconds": 60}""", """{"tap": "Settings"}""", """{"tap": "中文"}""", """{"until": {"element": "设置"}}""", """{"key": "Escape"}""", """{"until": {"element": "Home"}}"""]),
    ];

    public static void Make(string repository, string folder) => Parallel.ForEach(languages, language =>
    {
        string temporary = Directory.CreateTempSubdirectory("pages").FullName, pictures = Path.Combine(temporary, "pictures"), walk = Path.Combine(temporary, "pages.walk");
        try
        {
            var texts = JObject.Parse(File.ReadAllText(Path.Combine(repository, "build", "content", "texts", language.Texts + ".json")));
            File.WriteAllLines(walk, language.Before.Concat(File.ReadLines(Path.Combine(repository, "src", "Content", "Sheets", "pages.walk")).SelectMany(l => Steps(l, texts))));
            var start = new ProcessStartInfo("dotnet",
            [
                Path.Combine(repository, "src", "Desktop", "bin", "Release", "net10.0", "Desktop.dll"), "--hidden", "--at", "2030-06-06T11:00Z",
                "--data", Path.Combine(temporary, "data"), "--pictures", pictures, "--walk", walk,
            ]) { RedirectStandardOutput = true, RedirectStandardError = true };
            using var program = Process.Start(start);
            var problems = program.StandardError.ReadToEndAsync();
            string said = program.StandardOutput.ReadToEnd() + problems.Result;
            program.WaitForExit();
            // What was seen until then is worth looking at, too.
            if (program.ExitCode != 0)
                Console.Error.WriteLine($"{language.Name}: {said}");
            var files = Directory.Exists(pictures) ? new DirectoryInfo(pictures).GetFiles("*.png").OrderBy(f => f.LastWriteTimeUtc).ToArray() : [];
            foreach (var (i, part) in files.Chunk(PerSheet).Index())
            {
                var board = new Board($"Pages {i + 1}, {language.Name}", 6, 390, 845);
                foreach (var file in part)
                    board.Add(Path.GetFileNameWithoutExtension(file.Name), File.ReadAllBytes(file.FullName));
                board.Save($"{folder}/pages {language.Name.ToLowerInvariant()} {i + 1}.png");
            }
        }
        finally
        {
            Directory.Delete(temporary, true);
        }
    });

    static IEnumerable<string> Steps(string line, JObject texts)
    {
        if (line.StartsWith('#') || line.Trim() == "")
            yield break;
        var step = JObject.Parse(line);
        foreach (var text in step.Properties().Where(p => p.Value.Type == JTokenType.String && ((string)p.Value).StartsWith('@')).ToArray())
            text.Value = texts[((string)text.Value)[1..]] ?? throw new FormatException("no such text: " + text.Value);
        if (step["show"] is not { } name)
        {
            yield return step.ToString(Formatting.None);
            yield break;
        }
        var parameters = step["params"] ?? new JObject();
        yield return Line(new { ask = "PageRouterService", action = "openPage", @params = step["page"] is { } scene
            ? new { routePath = (JToken)"unityContainerPage", @params = (JToken)new JObject { ["sceneName"] = scene, ["sceneData"] = parameters } }
            : new { routePath = step["route"], @params = parameters } });
        if (step["until"] is { } element)
            yield return Line(new { until = new { element }, seconds = 60 });
        yield return Line(new { wait = step["wait"] ?? 1.2 });
        yield return Line(new { picture = name + ".png" });
        yield return Line(new { key = "Escape" });
        yield return Line(new { until = new { element = "Figure" }, seconds = 20 });
        yield return Line(new { wait = .5 });

        static string Line(object step) => JsonConvert.SerializeObject(step);
    }
}
