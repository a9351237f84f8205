using System.Collections.Concurrent;
using System.Linq;
using System.Threading.Tasks;
using Content.Build;
using Content.Catalogue;
using Content.Modelling;

namespace Content.Avatar;

/// <summary>All avatar pieces as templates, "Assets/GameRes/Avatar/NAME.prefab", and the wardrobe that offers them.</summary>
public sealed class AvatarFiles : Step
{
    public const string Folder = "Assets/GameRes/Avatar";

    public override string Name => "avatar";

    public override string[] Inputs => ["src/Content/Avatar", "src/Content/Modelling", "src/Content/Catalogue/WardrobeRows.cs"];

    public override void Run(Stage stage)
    {
        var models = new ConcurrentDictionary<string, Model>();
        Parallel.ForEach(AvatarLibrary.Names.ToArray(), name =>
        {
            models[name] = AvatarLibrary.Build(name);
            ModelFiles.Write(stage.Write, models[name], Folder);
        });
        new WardrobeCatalogue(models, stage.Write).Write();
        WardrobeRows.Add(stage, models);
    }
}
