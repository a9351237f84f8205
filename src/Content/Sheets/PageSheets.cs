/*
 * Runs the built desktop program through scripted walks and gathers the pictures it takes on
 * sheets. Make first writes one walk for each language from pages.walk, with Steps turning its
 * short lines into full ones, then runs these and the ready-made walks through Walk. Languages
 * come first in the list of walks, and the later steps rely on that order. All working files lie
 * in a temporary folder that is deleted at the end, even after a failure.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Content.Sheets;

/// <summary>Every page of the program as somebody finds it on their first day, in both languages; then the first start and all games. The built program takes the pictures.</summary>
static class PageSheets
{
    /// <summary>
    /// Each running walk is a whole program, so only two run side by side.
    /// </summary>
    const int PerSheet = 18, AtOnce = 2;

    /// <summary>
    /// Before holds steps that are played ahead of the pages, just as they are; for Chinese they
    /// switch the language in the settings. Texts names the file in which the pages' "@" texts are
    /// looked up.
    /// </summary>
    static readonly (string Name, string Texts, string[] Before)[] languages =
    [
        ("English", "en-US", []),
        ("Chinese", "zh-Hans-SG",
        [
            """{"until": {"element": "Figure"}, "seconds": 60}""", """{"tap": "Settings"}""", """{"tap": "中文"}""", """{"until": {"element": "设置"}}""", """{"key": "Escape"}""",
            """{"until": {"element": "Home"}}""",
        ]),
    ];

    /// <summary>Walks that see more than can be opened at once.</summary>
    static readonly string[] others = ["new-here", "posts", "voice-room", "quiz", "karaoke", "board_game", "boats"];

    public static void Make(string repository, string folder)
    {
        string temporary = Directory.CreateTempSubdirectory("pages").FullName;
        try
        {
            var steps = File.ReadAllLines(Path.Combine(repository, "src", "Content", "Sheets", "pages.walk"));
            foreach (var (name, texts, before) in languages)
            {
                var words = JObject.Parse(File.ReadAllText(Path.Combine(repository, "build", "content", "texts", texts + ".json")));
                File.WriteAllLines(Path.Combine(temporary, name + ".walk"), before.Concat(steps.SelectMany(l => Steps(l, words))));
            }
            string[] walks = [.. languages.Select(l => Path.Combine(temporary, l.Name + ".walk")), .. others.Select(o => Path.Combine(repository, "walks", o + ".walk"))];
            var pictures = new FileInfo[walks.Length][];
            // Results are stored by index, so their order doesn't depend on which walk ends first.
            // The index also gives each walk a folder of its own, which keeps the data of programs
            // running together apart.
            Parallel.For(0, walks.Length, new() { MaxDegreeOfParallelism = AtOnce }, i => pictures[i] = Walk(repository, walks[i], Path.Combine(temporary, i.ToString())));
            for (int i = 0; i < languages.Length; i++)
                Save(languages[i].Name, pictures[i]);
            // Walks after the languages share their sheets, one walk's pictures after the other's.
            Save("on the way", [.. pictures[languages.Length..].SelectMany(p => p)]);
        }
        finally
        {
            Directory.Delete(temporary, true);
        }

        void Save(string name, FileInfo[] files)
        {
            // 18 pictures in 6 columns make three full rows.
            foreach (var (i, part) in files.Chunk(PerSheet).Index())
            {
                var board = new Board($"Pages, {name}, {i + 1}", 6, 390, 845);
                foreach (var file in part)
                    board.Add(Path.GetFileNameWithoutExtension(file.Name), File.ReadAllBytes(file.FullName));
                board.Save($"{folder}/pages {name.ToLowerInvariant()} {i + 1}.png");
            }
        }
    }

    /// <summary>The pictures of a walk in their order; when it fails, those until then.</summary>
    static FileInfo[] Walk(string repository, string walk, string folder)
    {
        var pictures = Directory.CreateDirectory(Path.Combine(folder, "pictures"));
        // A walk asks for a new start by having "--new" anywhere in its text.
        string[] start = File.ReadAllText(walk).Contains("--new") ? ["--new"] : [];
        var info = new ProcessStartInfo("dotnet",
        [
            Path.Combine(repository, "src", "Desktop", "bin", "Release", "net10.0", "Desktop.dll"), "--hidden", "--at", "2030-06-06T11:00Z", .. start,
            "--data", Path.Combine(folder, "data"), "--pictures", pictures.FullName, "--walk", walk,
        ]) { RedirectStandardOutput = true, RedirectStandardError = true };
        using var program = Process.Start(info);
        // Errors are read alongside the output. Read one after the other, a full error pipe would
        // block the program while this side waits for its output to end.
        var problems = program.StandardError.ReadToEndAsync();
        string said = program.StandardOutput.ReadToEnd() + problems.Result;
        program.WaitForExit();
        // A failed walk is only reported, with the last 400 characters of what it said; the
        // pictures taken until then are still used.
        if (program.ExitCode != 0)
            Console.Error.WriteLine($"{Path.GetFileName(walk)}: {said[Math.Max(0, said.Length - 400)..]}");
        // The time of writing gives the order of the walk, which the file names needn't follow.
        return [.. pictures.GetFiles("*.png").OrderBy(f => f.LastWriteTimeUtc)];
    }

    /// <summary>
    /// Turns one line of pages.walk into lines for the program. Blank lines and those starting with
    /// "#" give none, a line without "show" gives one, and a page gives six, or seven with "until".
    /// </summary>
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
        // With "page" the scene is wrapped in the container page's route, otherwise "route" is
        // opened directly. The casts to JToken give both branches the same anonymous type, which
        // the conditional needs.
        yield return Line(new { ask = "PageRouterService", action = "openPage", @params = step["page"] is { } scene
            ? new { routePath = (JToken)"unityContainerPage", @params = (JToken)new JObject { ["sceneName"] = scene, ["sceneData"] = parameters } }
            : new { routePath = step["route"], @params = parameters } });
        if (step["until"] is { } element)
            yield return Line(new { until = new { element }, seconds = 60 });
        // Gives the page time to settle before its picture; a step can set its own "wait" instead
        // of 1.2.
        yield return Line(new { wait = step["wait"] ?? 1.2 });
        yield return Line(new { picture = name + ".png" });
        yield return Line(new { key = "Escape" });
        // Closing must have led back to where "Figure" shows before the next page is opened.
        yield return Line(new { until = new { element = "Figure" }, seconds = 20 });
        yield return Line(new { wait = .5 });

        static string Line(object step) => JsonConvert.SerializeObject(step);
    }
}
