/*
 * Produces the assets of the surprise boxes and the JSON that describes them for the server. Run
 * writes each box through WriteBox, then the shared meshes and materials, then lets BoxScenes,
 * BoxEffects and BoxPictures write theirs through the stage, and ends with Describe. Files refer
 * to each other by path, built from the same Folder and names in several places, so a rename has
 * to be made wherever the path is put together. Meshes go through Save, and trees are written as
 * JSON text.
 */
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using Content.Avatar;
using Content.Avatar.Wardrobe;
using Content.Build;
using Content.Catalogue;
using Content.Modelling;
using Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using static Content.Boxes.Tree;

namespace Content.Boxes;

/// <summary>Surprise boxes: their models and scenes, and what the server knows of them ("server/boxes.json").</summary>
public sealed class BoxFiles : Step
{
    public const string Folder = "Assets/GameRes/Box/", Scenes = "Assets/GameRes/Prefab/Scene/BlindBox/", Server = "server/boxes/";

    /// <summary>Bits of somebody that a prize leaves as they are.</summary>
    static readonly string[] own = ["hair", "eyes", "brows", "glasses", "ears"];

    /// <summary>
    /// Each model's name becomes part of its file names and asset names, so the names must differ.
    /// </summary>
    static readonly BoxModel[] models = [new SweetBox(), new ForestBox(), new NightBox()];

    /// <summary>
    /// The same letters as in the table of BoxEffects; Effects builds paths from them that must
    /// match the files written there.
    /// </summary>
    static readonly string[] rarities = ["ss", "s", "a", "b"];

    static readonly string[] sounds = ["bgm0", "bgm1", "playbox", "getspecial", "getnormal", "slip", "teartape", "boxarrange", "openten", "button"];

    public override string Name => "boxes";

    /// <summary>
    /// Also names sources outside this folder that feed the result, such as ChatFiles, whose Card
    /// makes the quad.
    /// </summary>
    public override string[] Inputs => ["src/Content/Boxes", "src/Content/Modelling", "src/Content/Avatar/BoxPrize.cs", "src/Content/Avatar/Wardrobe/Boxes/BoxClothes.cs", "src/Content/Chat/ChatFiles.cs"];

    public override void Run(Stage stage)
    {
        foreach (var model in models)
            WriteBox(stage, model);
        // One square of 1 by 1 for all flat things: the grounds and the lamps of the strip use it
        // and set their own size.
        Save(stage, "quad", Chat.ChatFiles.Card(1, 1));
        Save(stage, "stand", BoxModel.Mesh("stand", 0, Stands.Small()));
        Save(stage, "table", BoxModel.Mesh("table", 0, Stands.Table()));
        Save(stage, "steps", BoxModel.Mesh("steps", 0, Stands.Steps()));
        // Properties are kept as JSON text in the table and parsed here, so a slip in that text
        // stops the step with an exception.
        foreach (var (name, shader, queue, properties) in Materials)
            stage.Write($"{Folder}{name}.mat", new JObject { ["shader"] = shader, ["queue"] = queue, ["properties"] = JObject.Parse(properties) }.ToString(Formatting.None));
        BoxScenes.Write((path, tree) => stage.Write(path, tree.ToString(Formatting.None)));
        BoxEffects.Write((path, tree) => stage.Write(path, tree.ToString(Formatting.None)));
        BoxPictures.Write(stage.Write, models);
        stage.Write("server/boxes.json", Describe().ToString(Formatting.None));
    }

    static readonly (string, string, int, string)[] Materials =
    [
        ("Soft", "Lit", -1, """{"_Smoothness": 0.35}"""),
        ("Goods", "UnlitTransparent", 3050, """{"_BaseColor": "#FFFFFF00"}"""),
        ("Glow", Folder + "Glow.shader", 3010, """{"_TintColor": "#FFFFFFFF"}"""),
        ("Shine", Folder + "Shine.shader", 3005, "{}"),
        ("Paper", "Unlit", -1, """{"_BaseColor": "#FFF1E6"}"""),
    ];

    static void Save(Stage stage, string name, MeshData mesh)
    {
        using var bytes = new MemoryStream();
        mesh.Write(bytes);
        stage.Write($"{Folder}{name}.mesh", bytes.ToArray());
    }

    static void WriteBox(Stage stage, BoxModel model)
    {
        // Hides the field of the same name within this method; here it is a prefix such as
        // "sweets_".
        string own = model.Name + "_";
        // Saves the meshes as well as describing them, so building the tree below is also what
        // writes the files. Level 0 is the mesh shown in full and 1 and 2 are listed as plainer
        // ones: "down" of the sweets box gives sweets_down0, sweets_down1 and sweets_down2.
        JObject Piece(string name, IPart[] parts)
        {
            for (int level = 0; level < 3; level++)
                Save(stage, own + name + level, BoxModel.Mesh(name, level, parts));
            return new()
            {
                ["type"] = "MeshRenderer", ["Mesh"] = $"{Folder}{own}{name}0.mesh", ["Plainer"] = new JArray($"{Folder}{own}{name}1.mesh", $"{Folder}{own}{name}2.mesh"),
                ["SharedMaterials"] = new JArray(Folder + "Soft.mat"),
            };
        }
        // The tape is a single mesh without plainer levels, and it is skinned where the other
        // pieces are rigid.
        Save(stage, own + "tape", Strip.Make(model.Tape));
        var tape = new JObject { ["type"] = "SkinnedRenderer", ["Mesh"] = $"{Folder}{own}tape.mesh", ["SharedMaterials"] = new JArray(Folder + "Soft.mat"), ["CastsShadow"] = false };
        // Set nodes count from 1 but their meshes from 0, followed by the level:
        // BlindboxRandomSet2 uses sweets_set10, sweets_set11 and sweets_set12. The tape stands
        // .002 in front of the face so that the two surfaces do not coincide.
        var root = Node("box_" + model.Name, ["BlindboxRandomizer"],
        [
            Node("down_mod", [Piece("down", [.. model.Down()])]),
            Node("top_mod", [Piece("top", [.. model.Up()])]),
            Node("teartape_mod", [tape]).At(0, BoxModel.Seam, -BoxModel.Half - .002f).Turned(0, 180, 0),
            .. model.Sets().Select((set, i) => Node("BlindboxRandomSet" + (i + 1), [Piece("set" + i, set)])),
        ]);
        string path = $"{Folder}{model.Name}.prefab", ground = $"{Folder}{model.Name}_ground.prefab";
        stage.Write(path, root.ToString(Formatting.None));
        stage.Add("box_" + model.Name, new() { Type = AssetCfg.EquipmentConfType.Unknown, Model = path });
        // The count of four and the material names must agree with the layers of the tree below.
        // Queues rise from 2510 to 2513, so a later layer is drawn over an earlier one.
        for (int layer = 0; layer < 4; layer++)
            stage.Write($"{Folder}{model.Name}_ground{layer}.mat", new JObject
            {
                ["shader"] = "UnlitTransparent", ["queue"] = 2510 + layer, ["properties"] = new JObject { ["_BaseMap"] = $"{Folder}{model.Name}_ground{layer}.png" },
            }.ToString());
        // Each layer lies .02 further towards negative z, the side the box faces, which matches
        // the drawing order. The height is nine sixteenths of the width.
        stage.Write(ground, Node(model.Name + "_ground", [],
        [
            Node("Ani", [], [.. Enumerable.Range(0, 4).Select(i =>
                Node("layer" + i, [Mesh("quad", $"{model.Name}_ground{i}")]).At(0, 0, -.02f * i).Sized(BoxPictures.GroundWide, BoxPictures.GroundWide * 9 / 16, 1))]),
        ]).ToString(Formatting.None));
        stage.Add("box_ground_" + model.Name, new() { Type = AssetCfg.EquipmentConfType.Unknown, Model = ground });
    }

    /// <summary>
    /// A prize's id is its series times 100 plus its place from 1, so the first of series 3 is
    /// "301". Putting a prize in the middle renumbers those after it, and a 101st would take the
    /// first id of the next series. "kept" maps asset ids to the word before the first underscore,
    /// for the words in own only. Two equal keys in kept, effects or sounds would throw.
    /// </summary>
    static JObject Describe() => new()
    {
        ["series"] = new JArray(BoxClothes.All.Select(s => new JObject
        {
            ["id"] = s.Id, ["category"] = s.Category, ["name"] = s.Name, ["colour"] = s.Colour.ToString("X6"),
            ["prizes"] = new JArray(s.Prizes.Select((p, i) => new JObject
            {
                ["id"] = (s.Id * 100 + i + 1).ToString(), ["name"] = p.Name, ["rarity"] = p.Rarity, ["picture"] = PrizePictures.PathOf(p), ["also_in"] = new JArray(p.AlsoIn),
                ["pieces"] = new JArray(p.Wears.Select(w => BoxClothes.NameOf(p, w))),
            })),
        })),
        ["kept"] = new JObject(AvatarLibrary.Names.Where(n => own.Contains(n.Split('_')[0])).Select(n => new JProperty(AvatarLibrary.AssetId(n), n.Split('_')[0]))),
        ["effects"] = new JObject(Effects().Select(e => new JProperty(e.Key, e.Path))),
        ["sounds"] = new JObject(sounds.Select(s => new JProperty("sound_blindbox_" + s, $"{Folder}Sounds/{s}.wav"))),
    };

    /// <summary>
    /// Four kinds for each of four rarities, then three bursts for panels, where "ab" is a single
    /// entry, and two special ones: 21 keys in all.
    /// </summary>
    static IEnumerable<(string Key, string Path)> Effects() =>
    [
        .. new[] { "boom", "huode", "turnon", "star" }.SelectMany(kind => rarities.Select(r => ($"vfx_{kind}_{r}_001", $"{Folder}Effects/{kind}_{r}.prefab"))),
        .. new[] { "ab", "ss", "s" }.Select(r => ($"vfx_ui_huode_{r}_001", $"{Folder}Effects/ui_{r}.prefab")),
        ("vfx_caidan_01", Folder + "Effects/luck.prefab"), ("vfx_open_special", Folder + "Effects/special.prefab"),
    ];
}
