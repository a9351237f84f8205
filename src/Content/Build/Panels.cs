/*
 * Stages a prefab for each panel: first default layouts for the binding lists without a drawn
 * file, then the drawn files themselves, rewritten as compact JSON.
 */
using System.IO;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Content.Build;

/// <summary>Hand-made layouts: content/panels/a/B.json is the panel template "a/B". Those that nobody has drawn get a default one.</summary>
sealed class Panels : Step
{
    public const string Root = "Assets/IncludeRes/ExportBundle/ui/ab_ui_panel/";

    public override string Name => "panels";

    public override string[] Inputs => ["content/panels", "content/bindings", "src/Content/Build/Panels.cs", "src/Content/Build/DefaultLayout.cs", "src/Content/Build/BindingLists.cs"];

    public override void Run(Stage stage)
    {
        string folder = stage.Input("content/panels");
        // The same relative path links both loops: a binding list "a/B" gets a default only while
        // content/panels/a/B.json doesn't exist, so the two don't write the same prefab.
        foreach (var template in BindingLists.Read(stage.Input("content/bindings")))
            if (!File.Exists(Path.Combine(folder, template.Path + ".json")))
                stage.Write(Root + template.Path + ".prefab", DefaultLayout.Of(template).ToString(Formatting.None));
        foreach (var file in Directory.GetFiles(folder, "*.json", SearchOption.AllDirectories))
        {
            // A syntax error is reported with its line and the loop goes on, so one run names the
            // broken files together.
            try
            {
                var panel = JObject.Parse(File.ReadAllText(file));
                stage.Write(Root + Path.ChangeExtension(Path.GetRelativePath(folder, file), ".prefab"), panel.ToString(Formatting.None));
            }
            catch (JsonReaderException e)
            {
                stage.Report(file, e.LineNumber, e.Message);
            }
        }
    }
}
