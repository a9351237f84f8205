using System.Linq;
using System.Threading.Tasks;
using Content.Build;
using Content.Modelling;

namespace Content.Avatar;

/// <summary>All avatar pieces as templates: "Assets/GameRes/Avatar/NAME.prefab".</summary>
public sealed class AvatarFiles : Step
{
    public const string Folder = "Assets/GameRes/Avatar";

    public override string Name => "avatar";

    public override string[] Inputs => ["src/Content/Avatar", "src/Content/Modelling"];

    public override void Run(Stage stage) =>
        Parallel.ForEach(AvatarLibrary.Names.ToArray(), name => ModelFiles.Write(stage.Write, AvatarLibrary.Build(name), Folder));
}
