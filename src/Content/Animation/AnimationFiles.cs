/*
 * Builds the avatar's animation assets as one step of the content build. Run first reads all
 * drafts and reports mistakes on the way, then writes a body clip and a face clip for each
 * distinct name in parallel. The masks and the JSON list of lengths, loops, parts and speeds
 * follow one after the other.
 */
using System.Linq;
using System.Threading.Tasks;
using Content.Build;
using Engine;
using Newtonsoft.Json.Linq;

namespace Content.Animation;

/// <summary>The avatar's clips and body masks, and a list of the clips with their lengths.</summary>
public sealed class AnimationFiles : Step
{
    public const string List = AvatarClips.Folder + "/clips.json";

    public override string Name => "animation";

    public override string[] Inputs =>
        [AvatarClips.Source, "src/Content/Animation", "src/Content/Avatar/AvatarRig.cs", "src/Content/Avatar/FaceShapes.cs", "src/Engine/Animation/ClipFile.cs"];

    public override void Run(Stage stage)
    {
        var drafts = AvatarClips.Read(stage.Repository, stage.Report);
        foreach (var twin in drafts.GroupBy(d => d.Name).Where(g => g.Count() > 1))
            stage.Report(stage.Input(AvatarClips.Source), 0, $"{twin.Key} stands twice");
        // DistinctBy keeps the first draft of a name, so no two parallel turns write to the same
        // path.
        Parallel.ForEach(drafts.DistinctBy(d => d.Name), draft =>
        {
            var (body, face) = AvatarClips.Make(draft);
            stage.Write(AvatarClips.BodyPath(draft.Name), s => ClipFile.Write(body, s));
            stage.Write(AvatarClips.FacePath(draft.Name), s => ClipFile.Write(face, s));
        });
        foreach (var (name, text) in BodyMasks.All())
            stage.Write($"{BodyMasks.Folder}/{name}.mask", text);
        var list = new JObject();
        foreach (var draft in drafts)
            list[draft.Name] = new JObject { ["length"] = draft.Length, ["loop"] = draft.Loop, ["parts"] = draft.Parts, ["speed"] = draft.Speed };
        stage.Write(List, list.ToString());
    }
}
