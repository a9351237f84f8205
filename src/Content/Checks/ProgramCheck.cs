/*
 * Compares the names in the built program with what the content build has made, and gathers a line
 * for each that is missing. Run sends one instance through four passes: the program's texts, the
 * templates, the menus, and the names shared with the phone app. All of them add to the same set
 * of problems and ask the list of exceptions before they report. RunIfNew puts a stamp file around
 * this to spare needless checks, and Tell prints the result.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Content.Checks;

/// <summary>
/// Whether all that the built program asks for by name is there: assets, catalogue ids, texts, shaders, bones and face shapes;
/// whether templates refer only to assets, texts and components that exist; and whether 3D part and phone app know each other's names.
/// </summary>
public sealed partial class ProgramCheck
{
    readonly string repository;
    readonly string[] assemblies;
    readonly Made made;
    readonly Unanswered unanswered;
    /// <summary>
    /// A set, so that the same problem at the same place is told once, and sorted, so that the
    /// order doesn't depend on the passes.
    /// </summary>
    readonly SortedSet<string> problems = new(StringComparer.Ordinal);

    ProgramCheck(string repository, string output, string[] assemblies)
    {
        (this.repository, this.assemblies) = (repository, assemblies);
        made = new(repository, output);
        unanswered = new(repository);
    }

    /// <summary>Says on one line each what is missing, with the place that asks for it.</summary>
    public static IReadOnlyCollection<string> Run(string repository, string output)
    {
        // Gives a problem rather than an empty list, so that an unbuilt program isn't taken for
        // one that fits.
        if (ProgramFiles.Find(repository) is not { } assemblies)
            return ["The program has to be built first: it is asked for what it needs."];
        // The order of the four passes is free, but unused exceptions may be asked for only after
        // all of them.
        var check = new ProgramCheck(repository, output, assemblies);
        check.Program();
        check.Templates();
        check.Menus();
        check.Names();
        check.problems.UnionWith(check.unanswered.Unused());
        return check.problems;
    }

    /// <summary>
    /// After a build: only when program or content are others than those that were found to fit. False when something is missing.
    /// </summary>
    public static bool RunIfNew(string repository, string output)
    {
        // Unlike in Run, an unbuilt program is no failure here, so content can be built before it.
        if (ProgramFiles.Find(repository) is not { } assemblies)
            return true;
        string stamp = Path.Combine(output, "checked.stamp");
        // Any other time counts as a change, an older one too. A file that doesn't exist yields a
        // fixed time instead of an exception, so its coming or going is noticed as well.
        string[] files = [.. assemblies, .. ProgramFiles.FindPhone(repository), Path.Combine(output, "packed.stamp"), Path.Combine(repository, Unanswered.Source)];
        string state = string.Join(' ', files.Select(f => File.GetLastWriteTimeUtc(f).Ticks));
        if (File.Exists(stamp) && File.ReadAllText(stamp) == state)
            return true;
        // No stamp is written after a failure, so the next build checks again and repeats what is
        // missing.
        if (Tell(Run(repository, output)) > 0)
            return false;
        File.WriteAllText(stamp, state);
        return true;
    }

    /// <summary>
    /// Prints to the error stream and returns the number of problems, which callers use as their
    /// sign of success.
    /// </summary>
    public static int Tell(IReadOnlyCollection<string> problems)
    {
        foreach (string problem in problems)
            Console.Error.WriteLine(problem);
        if (problems.Count > 0)
            Console.Error.WriteLine($"The program asks for {problems.Count} things that aren't there. Names that shall lead nowhere belong into {Unanswered.Source}, with the reason.");
        return problems.Count;
    }

    void Program()
    {
        var texts = assemblies.Concat(ProgramFiles.FindPhone(repository)).SelectMany(ProgramTexts.Read).ToArray();
        // Constants count as keys even when no text was built for them; that is how a constant
        // without a text gets reported.
        var keys = assemblies.SelectMany(a => ProgramTexts.Constants(a, "LanguageKeyConstants")).Concat(made.TextKeys).ToHashSet();
        // With "global_toast" known as a family, a misspelt "global_toast_network_eror" is
        // reported although it equals no key.
        var families = keys.Select(Family).Where(f => f != null).ToHashSet();
        foreach (var (text, takenBy, file, line) in texts)
        {
            // The first kind that fits decides alone, and a text that fits none is taken for no
            // name at all. "Assets/" by itself is passed over, being only a beginning.
            string missing = null;
            if (text.StartsWith("Assets/") && text != "Assets/")
                missing = made.HasAsset(text) ? null : "asset";
            else if (takenBy == "Shader.Find")
                missing = made.HasShader(text) ? null : "shader";
            else if (Shape().IsMatch(text))
                missing = made.HasShape(text) ? null : "face shape";
            else if (Bone().IsMatch(text))
                missing = text.Split('/').All(made.HasBone) ? null : "bone";
            else if (Id().IsMatch(text))
                missing = made.HasId(text) ? null : "catalogue id";
            else if (takenBy is "LanguageManager.GetStringForKey" or "UIManager.ShowMessageWithKey" || keys.Contains(text) || Family(text) is { } family && families.Contains(family))
                missing = made.HasText(text) ? null : "text";
            // Exceptions are looked up only for names that are missing, so an entry whose name has
            // turned up isn't asked for here.
            if (missing != null && !unanswered.Has(text))
                Report(file, line, $"there is no {missing} \"{text}\"");
        }
    }

    /// <summary>"global_toast_network_popup_error" is one of the "global_toast" texts.</summary>
    static string Family(string key) => TextKey().Match(key) is { Success: true } match ? match.Groups[1].Value : null;

    void Templates()
    {
        // Component names are compared with the types of the 3D part only, not with those of the
        // phone app.
        var types = assemblies.SelectMany(ProgramTexts.Types).ToHashSet();
        // Layouts that were made from a list may hold classes that nobody wrote.
        string ByHand(string panel) => Path.Combine(repository, "content", "panels", Path.ChangeExtension(panel, ".json"));
        foreach (var (path, file) in made.Templates)
        {
            var template = JToken.Parse(File.ReadAllText(file));
            // True for templates outside the panel folder and for panels with a source in
            // content/panels. For other panels component names are skipped, while assets and texts
            // are still checked.
            bool isDrawn = !path.StartsWith(Layouts.PanelFiles.Root) || File.Exists(ByHand(path[Layouts.PanelFiles.Root.Length..]));
            foreach (var value in (template as JContainer)?.DescendantsAndSelf().OfType<JValue>().Where(v => v.Type == JTokenType.String) ?? [])
            {
                string text = (string)value;
                // Null when the text stands directly in an array; IsComponent tells its two forms
                // apart by that.
                var property = value.Parent as JProperty;
                string missing =
                    text.StartsWith("Assets/") ? made.HasAsset(text) ? null : "asset" :
                    property?.Name == "LanguageKey" ? text == "" || made.HasText(text) ? null : "text" :
                    isDrawn && IsComponent(value, property) ? types.Contains(text) ? null : "component" : null;
                if (missing != null && !unanswered.Has(text))
                    ReportIn(path, text, $"there is no {missing} \"{text}\"");
            }
        }
    }

    void Menus()
    {
        // Finds name_key at any depth of a menu, so nested entries are checked too.
        foreach (var (name, menu) in made.Menus)
            foreach (var key in menu.SelectTokens("$..name_key").Select(k => (string)k).Where(k => !made.HasText(k) && !unanswered.Has(k)))
                problems.Add($"menu {name}: there is no text \"{key}\"");
    }

    void Names()
    {
        // Exceptions are written here with their kind in front, such as "event name", since one
        // name may serve as several kinds.
        foreach (var word in new Contract(assemblies, ProgramFiles.FindPhone(repository)).Words)
            if (!word.IsKnown && !unanswered.Has($"{word.Kind} {word.Name}"))
                Report(word.File, word.Line, $"the {word.Other} has no {word.Kind} \"{word.Name}\"");
    }

    /// <summary>
    /// Accepts "components": ["Name"] and "components": [{ "type": "Name" }]. A "type" deeper
    /// inside a component, such as that of a timeline's action, isn't taken for a component.
    /// </summary>
    static bool IsComponent(JValue value, JProperty property) =>
        property == null && value.Parent?.Parent is JProperty { Name: "components" }
        || property?.Name == "type" && property.Parent?.Parent?.Parent is JProperty { Name: "components" };

    /// <summary>
    /// Full paths are shortened to the repository, and a line of 0 is left out.
    /// </summary>
    void Report(string file, int line, string problem) =>
        problems.Add($"{(Path.IsPathRooted(file) ? Path.GetRelativePath(repository, file) : file)}{(line > 0 ? ":" + line : "")}: {problem}");

    /// <summary>Names the source's line when the template has one of its own.</summary>
    void ReportIn(string template, string text, string problem)
    {
        // Outside the panel folder this stays null; the second candidate is then a mere folder,
        // which File.Exists turns down.
        string panel = template.StartsWith(Layouts.PanelFiles.Root) ? Path.ChangeExtension(template[Layouts.PanelFiles.Root.Length..], ".json") : null;
        foreach (string source in new[] { "content/assets/" + template, "content/panels/" + panel })
        {
            string file = Path.Combine(repository, source);
            if (File.Exists(file))
            {
                // Looks for the text with its quotes and escapes, so that part of a longer string
                // doesn't match. If no line has it, FindIndex gives -1 and the sum 0, which Report
                // leaves out.
                Report(source, Array.FindIndex(File.ReadAllLines(file), l => l.Contains(JsonConvert.ToString(text))) + 1, problem);
                return;
            }
        }
        Report(template, 0, problem);
    }

    /// <summary>
    /// Needs at least four words, the first two being the family; a key of three words has none.
    /// </summary>
    [GeneratedRegex("^([a-z]+_[a-z]+)_[a-z0-9]+(_[a-z0-9]+)+$")]
    private static partial Regex TextKey();

    /// <summary>
    /// The look-ahead keeps names with "QV_mod_" out; Shape takes those that continue with
    /// "BS.QV_".
    /// </summary>
    [GeneratedRegex(@"^(\d{20,24}|\d{3}_[a-z]{2}_\w+|QV_(?!mod_)[a-z]{2,}_\w+)$")]
    private static partial Regex Id();

    [GeneratedRegex(@"^QV_mod_BS\.QV_\w+$")]
    private static partial Regex Shape();

    /// <summary>
    /// Also fits a path of bones, such as "Arm_L/Hand_L", whose parts Program looks up one by one.
    /// </summary>
    [GeneratedRegex(@"^([A-Z][a-z]+\d?_[LRM](_point)?/?)+$")]
    private static partial Regex Bone();
}
