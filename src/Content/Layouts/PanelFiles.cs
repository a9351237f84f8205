/*
 * Writes a prefab for each template: first the drawn JSON files with their styles expanded, then a
 * made layout for each path that a binding list names and no file has drawn. Run reads the lists
 * before either, since BindingCheck holds both kinds against them. The set of drawn paths links
 * the two halves, so the files must come first.
 */
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Bindings;
using Content.Build;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Content.Layouts;

/// <summary>
/// The templates of panels and list items: content/panels/a/B.json is "a/B". Those that a binding list names and nobody has drawn get
/// a layout made from their elements. "parts/C" is for an item that only lies within others.
/// </summary>
public sealed class PanelFiles : Step
{
    public const string Root = "Assets/IncludeRes/ExportBundle/ui/ab_ui_panel/";

    /// <summary>Layouts for lists that have no path of their own.</summary>
    const string Parts = "parts/";

    public override string Name => "panels";

    public override string[] Inputs => ["content/panels", "content/styles", "content/bindings", "src/Content/Layouts", "src/Bindings/BindingFile.cs"];

    public override void Run(Stage stage)
    {
        var styles = new Styles(stage.Input("content/styles"));
        var icons = new Icons(stage.Input("content/styles/icons.txt"));
        icons.Write(stage);
        BubblePictures.Write(stage);
        var lists = ReadLists(stage);
        // A lookup, since several lists may name one path; a path in no list gives an empty
        // sequence.
        var byPath = lists.SelectMany(l => l.Template.Paths.Select(p => (Path: p, l.Template))).ToLookup(p => p.Path, p => p.Template);

        var drawn = new HashSet<string>();
        string folder = stage.Input("content/panels");
        foreach (var file in Directory.GetFiles(folder, "*.json", SearchOption.AllDirectories))
        {
            string path = Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/');
            // Noted before parsing, so a file with broken JSON is reported and no made layout
            // takes its place.
            drawn.Add(path);
            try
            {
                var source = JObject.Parse(File.ReadAllText(file));
                var panel = styles.Expand(source, (where, problem) => stage.Report(file, Line(where), problem));
                foreach (var list in path.StartsWith(Parts) ? lists.Select(l => l.Template).Where(t => t.View == path[Parts.Length..]) : byPath[path])
                    BindingCheck.Run(panel, list, problem => stage.Report(file, PropertiesLine(source), problem));
                stage.Write(Root + path + ".prefab", panel.ToString(Formatting.None));
            }
            catch (JsonReaderException e)
            {
                stage.Report(file, e.LineNumber, e.Message);
            }
        }

        var words = new Words(stage.Input("content/styles/words.txt"));
        // Each list answers to its View and to the last part of each path, so a/B is found as B.
        // Where two lists share a name, the first one read wins.
        var views = lists.SelectMany(l => l.Template.Paths.Select(p => p[(p.LastIndexOf('/') + 1)..]).Append(l.Template.View).Distinct().Select(v => (View: v, l.Template)))
            .GroupBy(v => v.View)
            .ToDictionary(g => g.Key, g => g.First().Template);
        // A drawn part comes before a list's own path. A list with several paths counts only by
        // one that ends in the view's name; null means that no file is known.
        string FileOf(string view) => drawn.Contains(Parts + view) ? Root + Parts + view + ".prefab" :
            views.TryGetValue(view, out var list) && list.Paths.FirstOrDefault(p => list.Paths.Length == 1 || p.EndsWith("/" + view)) is { } path ? Root + path + ".prefab" : null;

        // Add is false for a path already in the set, which passes over the drawn ones and makes a
        // path named twice only once, from the first list.
        foreach (var (file, list) in lists)
            foreach (var path in list.Paths.Where(drawn.Add))
            {
                string view = list.Paths.Length > 1 ? path[(path.LastIndexOf('/') + 1)..] : list.View;
                var panel = new LayoutMaker(styles, icons, words, views.GetValueOrDefault, FileOf).Make(list, view);
                BindingCheck.Run(panel, list, problem => stage.Report(file, list.Line, problem));
                stage.Write(Root + path + ".prefab", panel.ToString(Formatting.None));
            }
    }

    /// <summary>
    /// Sorted, because elsewhere the first of several lists wins.
    /// </summary>
    static List<(string File, BindingFile.Template Template)> ReadLists(Stage stage) =>
        [.. Directory.GetFiles(stage.Input("content/bindings"), "*.bind").Order().SelectMany(file =>
            BindingFile.Read(File.ReadAllText(file), (line, problem) => stage.Report(file, line, problem)).Select(t => (file, t)))];

    static int Line(JToken token) => token is IJsonLineInfo info && info.HasLineInfo() ? info.LineNumber : 0;

    static int PropertiesLine(JObject panel) =>
        panel["components"]?.OfType<JObject>().Select(c => c["mProperties"]).FirstOrDefault(p => p != null) is { } list ? Line(list) : 1;
}
