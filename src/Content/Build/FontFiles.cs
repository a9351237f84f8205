/*
 * Copies the .ttf files that lie directly in build/fonts to the stage, and makes nothing when that
 * folder is missing.
 */
using System.IO;

namespace Content.Build;

/// <summary>The app's own letters, where they have been fetched.</summary>
sealed class FontFiles : Step
{
    public override string Name => "fonts";

    /// <summary>
    /// The step's own source counts too, so a change here runs it again.
    /// </summary>
    public override string[] Inputs => ["build/fonts", "src/Content/Build/FontFiles.cs"];

    public override void Run(Stage stage)
    {
        string folder = stage.Input("build/fonts");
        if (Directory.Exists(folder))
            foreach (var file in Directory.GetFiles(folder, "*.ttf"))
                stage.Write("fonts/" + Path.GetFileName(file), File.ReadAllBytes(file));
    }
}
