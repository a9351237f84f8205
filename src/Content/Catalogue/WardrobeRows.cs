/*
 * Adds an asset to the stage for each model, face paint, set of gems, facial shape and colour, and
 * table rows for blend shapes and poses. A model's slot selects a Kind, from which Worn fills the
 * clothing row together with the model's own facts. Slots are given by name here; CatalogueFiles
 * turns them into masks when it gathers the assets.
 */
using System.Collections.Generic;
using System.Linq;
using AssetCfg;
using Cfg;
using Content.Avatar;
using Content.Build;
using Content.Modelling;
using Newtonsoft.Json.Linq;

namespace Content.Catalogue;

/// <summary>Everything that an avatar can wear, as assets; and the tables that name its shapes and poses.</summary>
static class WardrobeRows
{
    /// <summary>Statuses that have an outfit of their own, by their bits; DressTypeData lists them.</summary>
    const int Everyday = 1, Always = 15;

    /// <summary>
    /// Statuses is a set of bits: 15 sets the lowest four, while 1 sets only the lowest. Head
    /// decides both MainType and NeedHeadBs in Worn.
    /// </summary>
    sealed record Kind(string Slots, int SlotsId, bool Head, int Statuses = Always);

    static readonly Dictionary<string, Kind> kinds = new()
    {
        ["hair"] = new("hair", 1017, true),
        ["eyes"] = new("eyes", 1003, true),
        ["brows"] = new("brows", 1002, true),
        ["hat"] = new("hat", 1018, true, Everyday),
        ["glasses"] = new("glasses", 1019, true, Everyday),
        ["ears"] = new("ears", 1020, true, Everyday),
        ["held"] = new("rightHand", 1021, false, Everyday),
        ["back"] = new("back", 1014, false, Everyday),
        ["top"] = new("upper", 1010, false),
        ["bottom"] = new("lower", 1011, false),
        ["suit"] = new("upper lower", 1012, false),
        ["shoes"] = new("shoes socks", 1013, false, Everyday),
    };

    public static void Add(Stage stage, IReadOnlyDictionary<string, Model> models)
    {
        // Comes before the loop, since Worn asks it about each piece; it needs the model names to
        // check those in the suits file.
        var suits = new SpecialSuits(stage, models.Keys);
        foreach (var model in models.Values)
        {
            string path = AvatarFiles.Folder + "/" + model.Name + ".prefab", id = AvatarLibrary.AssetId(model.Name);
            // A model whose slot isn't among the kinds can still be loaded by its id, but gets no
            // clothing row.
            stage.Add(id, kinds.TryGetValue(model.Slot, out var kind)
                ? new() { Type = EquipmentConfType.Clothing, Model = path, ClothArtItem = Worn(model, kind, suits) }
                : new() { Type = EquipmentConfType.Unknown, Model = path });
        }
        // The id drops "_new", while the path keeps it.
        foreach (string name in new[] { AvatarBody.BodyName, AvatarBody.HeadName })
            stage.Add(name.Replace("_new", ""), new() { Type = EquipmentConfType.Unknown, Model = AvatarFiles.Folder + "/" + name + ".prefab" });

        foreach (var paint in FacePaint.All)
            stage.Add(paint.Name, new() { Type = EquipmentConfType.Sticker, Model = $"{AvatarFiles.Folder}/Paint/{paint.Name}.png", FacePasteArtItem = paint.Row });
        // Models and MultiUv both follow the order of gems.Places, so the same index means the
        // same place on the face.
        foreach (var gems in FaceGems.All)
            stage.Add(gems.Name, new()
            {
                Type = EquipmentConfType.FaceOrnament, Models = [.. gems.Places.Select(place => $"{AvatarFiles.Folder}/{gems.PieceAt(place)}.prefab")],
                MultiMountArtItem = new() { Slots = "ornament", SlotsId = 1022, MainType = 1, MultiUv = [.. gems.Places.Select(place => new uv_item { UvID = place, UvList = [] })] },
            });

        foreach (var (name, shapes) in Faces.Shapes)
            stage.Add(name, new()
            {
                Type = EquipmentConfType.Facial,
                BlendShapeArtItem = new()
                {
                    Slots = name.StartsWith("mouth") ? "mouth" : "face",
                    BsLists = [.. shapes.Select(s => new bs_base { BsName = s.Shape, Value = s.Weight })],
                },
            });

        // These have neither a model nor a row of their own; the catalogue gives them just an id,
        // a number and a type.
        foreach (string id in WardrobeCatalogue.ColourIds)
            stage.Add(id, new() { Type = EquipmentConfType.PartColor });

        int row = 0;
        // The head and the hair models can share shapes, hence Distinct. Ids are given after
        // sorting, from 1, so a new shape shifts the ids of those sorted after it.
        foreach (string shape in models[AvatarBody.HeadName].Root.All().Concat(models.Values.Where(m => m.Slot == "hair").SelectMany(m => m.Root.All()))
            .Where(n => n.Mesh != null).SelectMany(n => n.Mesh.Shapes.Select(s => s.Name)).Where(n => n.StartsWith("QV_mod_BS.")).Distinct().Order(System.StringComparer.Ordinal))
        {
            // Lod0 keeps the full name, while the lower levels are named from the rest:
            // "QV_mod_BS.smile" leaves "smile".
            string plain = shape["QV_mod_BS.".Length..];
            stage.Add(new BSKeyData { Id = ++row, Lod0 = shape, Lod1 = FaceShapes.Name(plain, 1), Lod2 = FaceShapes.Name(plain, 2) });
        }
        // Hands and feet go to separate tables, each counted from 1: with the keys fist, footA,
        // open, the hands get 1 and 2 and the foot gets 1. The order of HandPoses.All therefore
        // fixes the ids that clothing rows refer to.
        foreach (string pose in HandPoses.All.Keys)
            stage.Add(IsFoot(pose) ? new FootTypeData { Id = PoseId(pose), BoneData = HandPoses.Text(pose) } : new HandTypeData { Id = PoseId(pose), BoneData = HandPoses.Text(pose) });
    }

    static bool IsFoot(string pose) => pose.StartsWith("foot");

    /// <summary>Numbers from 1, for hands and feet apart.</summary>
    static int PoseId(string pose) => HandPoses.All.Keys.Where(p => IsFoot(p) == IsFoot(pose)).TakeWhile(p => p != pose).Count() + 1;

    /// <summary>A model's facts are fields of the row by their names; poses are named.</summary>
    static ClothArtItem Worn(Model model, Kind kind, SpecialSuits suits)
    {
        // Facts that aren't public fields of the row are left out, as the strict reader would fail
        // on them. A value that is a pose's name becomes its number, the same one that Add gives
        // to the pose's table row.
        var facts = new JObject();
        foreach (var (name, value) in model.Facts)
            if (typeof(ClothArtItem).GetField(name) != null)
                facts[name] = HandPoses.All.ContainsKey(value) ? PoseId(value).ToString() : value;
        var row = Source.Read<ClothArtItem>(facts);
        // A model's own Slots fact wins over the kind's; the fields set below replace whatever a
        // fact said.
        row.Slots ??= kind.Slots;
        row.SlotsId = kind.SlotsId;
        row.MainType = kind.Head ? 1 : 2;
        row.ClothState = kind.Statuses;
        row.IsHair = model.Slot == "hair";
        row.NeedHeadBs = kind.Head;
        // Stands after the reading, so that a suit's id and effect replace those from the facts.
        suits.Complete(model.Name, row);
        return row;
    }
}
