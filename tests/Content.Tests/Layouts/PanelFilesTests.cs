/*
 * Runs PanelFiles over a small content tree in a temporary folder and checks its two outcomes: a
 * panel with a drawn JSON file is held against its binding list, and a panel with nothing but a
 * list still gets a prefab. The constructor fills the tree with the repository's own style files
 * and the list before the test adds the one drawn panel. Dispose deletes the tree, with the made
 * output inside it.
 */
using System;
using System.IO;
using Content.Build;
using Content.Layouts;
using Engine;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Content.Tests;

public sealed class PanelFilesTests : IDisposable
{
    const string Lists = """
        SharePanelRef room/SharePanel
          CloseBtn button
          Title text
          Loud slider
        LeaveDialogRef room/LeaveDialog
          backBtn button
          SaveBtn button
          SaveText text
          on toggle
          list scroll view
        """;

    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public PanelFilesTests()
    {
        // The styles are copied because the stage works on the temporary folder, while the drawn
        // panel names the style "Title" from the real content.
        string styles = Path.Combine(ContentBuild.FindRepository(), "content", "styles");
        Directory.CreateDirectory(Path.Combine(folder, "content", "styles"));
        foreach (string file in Directory.GetFiles(styles))
            File.Copy(file, Path.Combine(folder, "content", "styles", Path.GetFileName(file)));
        Write("content/bindings/room.bind", Lists);
    }

    public void Dispose() => Directory.Delete(folder, true);

    void Write(string path, string text)
    {
        string file = Path.Combine(folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file));
        File.WriteAllText(file, text);
    }

    [Fact]
    public void A_drawn_panel_must_have_what_its_list_names_and_others_are_made()
    {
        Write("content/panels/room/SharePanel.json", """
            {
              "name": "SharePanel", "rect": { "stretch": [0, 0, 0, 0] },
              "components": [{ "type": "KivoroFramework.PrefabReference",
                "mProperties": [{ "Name": "CloseBtn", "Value": "#title:Button" }, { "Name": "Title", "Value": "#title:Label" }] }],
              "children": [{ "name": "Title", "id": "title", "style": "Title" }]
            }
            """);
        var stage = new Stage(folder, Path.Combine(folder, "made"));
        new PanelFiles().Run(stage);
        // CloseBtn points at the node "title", which serves as a Label but has no Button, and Loud
        // is not bound at all. The 4 is the JSON line holding mProperties, so a line added above
        // it changes the expected text.
        Assert.Equal(
            ["content/panels/room/SharePanel.json:4: \"CloseBtn\" (button): Title has no Button", "content/panels/room/SharePanel.json:4: SharePanelRef wants \"Loud\" (slider)"],
            stage.Problems);

        var made = JObject.Parse(File.ReadAllText(Path.Combine(folder, "made", PanelFiles.Root + "room/LeaveDialog.prefab")));
        // This lookup finds no asset whatsoever, so complaints about missing assets are expected
        // and filtered out below, as are those naming KivoroFramework types.
        var reader = new TemplateReader("LeaveDialog", (_, _) => null);
        Assert.NotNull(reader.Read(made));
        Assert.DoesNotContain(reader.Problems, p => !p.Contains("KivoroFramework.") && !p.Contains("no asset"));
    }
}
