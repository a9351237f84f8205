using System.IO;

namespace Content.Build;

/// <summary>Files of content/assets, as they are: what lies there under "Assets/..." is the asset of that path.</summary>
sealed class AssetFiles : Step
{
    public override string Name => "files";

    public override string[] Inputs => ["content/assets", "src/Content/Build/AssetFiles.cs"];

    public override void Run(Stage stage)
    {
        string folder = stage.Input("content/assets");
        if (Directory.Exists(folder))
            foreach (var file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories))
                stage.Write(Path.GetRelativePath(folder, file), File.ReadAllBytes(file));
    }
}
