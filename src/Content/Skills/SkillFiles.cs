using System.IO;
using System.Linq;
using AssetCfg;
using Content.Animation;
using Content.Build;
using Content.Catalogue;
using Newtonsoft.Json.Linq;

namespace Content.Skills;

/// <summary>The avatar's animations as features know them: a template for each, its row in the art catalogue, and the tables that say what its nodes are for.</summary>
public sealed class SkillFiles : Step
{
    const string Source = "content/skills", Folder = "Assets/GameRes/Animation/Skills";

    public override string Name => "skills";

    public override string[] Inputs => [Source, AvatarClips.Source, "src/Content/Skills", "src/Content/Animation/ClipReader.cs"];

    public override void Run(Stage stage)
    {
        var clips = AvatarClips.Read(stage.Repository, (_, _, _) => { }).DistinctBy(c => c.Name).ToDictionary(c => c.Name);
        foreach (string file in Directory.GetFiles(stage.Input(Source), "*.txt").Order(System.StringComparer.Ordinal))
        {
            var reader = new SkillReader(stage.Report);
            reader.Read(file);
            foreach (var skill in reader.Skills)
                if (skill.Nodes.FirstOrDefault(n => !clips.ContainsKey(n.Clip)) is { } unknown)
                    stage.Report(file, skill.Line, $"there is no clip \"{unknown.Clip}\"");
                else
                    Add(stage, skill, n => clips[n.Clip].Length);
        }
    }

    static void Add(Stage stage, SkillDraft skill, System.Func<NodeDraft, float> length)
    {
        string path = $"{Folder}/{skill.Id}.prefab";
        stage.Write(path, SkillTemplate.Of(skill, length).ToString(Newtonsoft.Json.Formatting.None));
        stage.Add(skill.Id, new()
        {
            Type = EquipmentConfType.Animation,
            Model = path,
            AssetConfArtItem = new()
            {
                AnimType = skill.Kind.Type,
                Graphs =
                [
                    new()
                    {
                        GraphName = skill.Id,
                        GroupId = skill.Id + "_graph",
                        AvatarMaskPart = (int)skill.Kind.Parts,
                        AvatarShowOffMaskPart = (int)skill.Kind.ShowOffParts,
                        NewAvatarMaskPart = (int)skill.Kind.Claims,
                        Nodes = [.. skill.Nodes.Select(n => new NodeData { NodeName = n.Clip, NodeId = n.Id, NextNode = n.Next, LoopCount = n.Times, Timeline = n.Id })],
                    },
                ],
                NodeDurations = skill.Nodes.ToDictionary(n => n.Id, length),
            },
        });
    }
}
