using System.IO;
using System.Linq;
using Content.Build;
using Content.Modelling;
using Engine;
using Newtonsoft.Json.Linq;
using Vector3 = System.Numerics.Vector3;

namespace Content.Rooms;

/// <summary>Rigid models as templates.</summary>
static class Models
{
    public const string Soft = FurnitureFiles.Folder + "/Shell/Soft.mat";

    const string Shining = FurnitureFiles.Folder + "/Shell/Shining.mat", Glow = FurnitureFiles.Folder + "/Shell/Glow.mat";

    /// <summary>Of the ground, on which the shadows of what hangs on the walls would lie far behind the room.</summary>
    public const string Shadowless = FurnitureFiles.Folder + "/Shell/Ground.mat";

    /// <summary>Whoever shows pictures on things finds the place by this name.</summary>
    public const string Picture = FurnitureFiles.Folder + "/Shell/Picture.mat";

    /// <summary>Dark until somebody puts in a video.</summary>
    public const string ScreenPicture = FurnitureFiles.Folder + "/Shell/ScreenPicture.mat";

    /// <summary>Turns from one picture to the next.</summary>
    public const string PhotoWall = FurnitureFiles.Folder + "/Shell/PhotoWall.mat";

    public static void WriteMaterials(Stage stage)
    {
        Writing.WriteMaterial(stage);
        stage.Write(Soft, new JObject { ["shader"] = "Lit", ["properties"] = new JObject { ["_Smoothness"] = .12f, ["_ReceiveShadows"] = 1 } }.ToString());
        // The ground fills the window: it is drawn last, where nothing stands before it.
        stage.Write(Shadowless, new JObject
        {
            ["shader"] = "Lit", ["queue"] = 2400, ["properties"] = new JObject { ["_Smoothness"] = .12f, ["_ReceiveShadows"] = 0 },
        }.ToString());
        stage.Write(Shining, new JObject
        {
            ["shader"] = "Lit", ["properties"] = new JObject { ["_Smoothness"] = .12f, ["_EmissionColor"] = "#6E5230" },
        }.ToString());
        stage.Write(ScreenPicture, new JObject
        {
            ["shader"] = "Lit", ["properties"] = new JObject { ["_Smoothness"] = .7f, ["_ReceiveShadows"] = 0, ["_BaseMap"] = FurnitureFiles.Folder + "/screen_off.png" },
        }.ToString());
        stage.Write(Picture, new JObject
        {
            ["shader"] = "Lit", ["properties"] = new JObject { ["_Smoothness"] = .3f, ["_ReceiveShadows"] = 0, ["_BaseMap"] = Opening.Empty },
        }.ToString());
    }

    /// <summary>It shines until somebody switches it off. Each level has its own materials; the light is shared.</summary>
    public static void AddLamp(JArray levels, System.Numerics.Vector3 place)
    {
        foreach (var level in levels)
        {
            var parts = (JArray)level["components"];
            parts[0]["SharedMaterials"] = new JArray(Shining, Soft);
            parts.Add(new JObject { ["type"] = "SpacePropLightSwitch", ["lightPlane"] = "#glow", ["startsLit"] = true });
        }
        levels.Add(new JObject
        {
            ["name"] = "glow", ["id"] = "glow", ["position"] = new JArray(place.X, place.Y, place.Z),
            ["components"] = new JArray(new JObject
            {
                ["type"] = "Light", ["Kind"] = "Point", ["Color"] = "#FFC480", ["Intensity"] = .8f, ["Range"] = 3.4f, ["CastsShadow"] = false,
            }),
            ["children"] = new JArray(new JObject
            {
                ["name"] = "air", ["position"] = new JArray(0, 0, -place.Z),
                ["components"] = new JArray(new JObject
                {
                    ["type"] = "MeshRenderer", ["Mesh"] = FurnitureFiles.Folder + "/Shell/quad.mesh", ["SharedMaterials"] = new JArray(Glow),
                    ["CastsShadow"] = false,
                }),
            }),
        });
    }

    /// <summary>A long lamp: light comes from the whole tube.</summary>
    public static void AddTube(Stage stage, string id, JArray levels, Vector3 foot, Vector3 top)
    {
        const float thick = .045f;
        var maker = new MeshMaker();
        new Solid(Fields.Capsule(foot, top, thick, thick), 0xFFF0C8, Vector3.Min(foot, top) - new Vector3(thick * 2), Vector3.Max(foot, top) + new Vector3(thick * 2)) { Cell = .02f, Budget = [260, 130, 60] }.Build(maker, 0);
        var shine = Drawn(stage, $"{FurnitureFiles.Folder}/{id}", maker.Finish(id + "_tube", null, null, null), material: Shining);
        shine["id"] = "shine";
        var middle = (foot + top) / 2;
        shine["children"] = new JArray(new JObject
        {
            ["name"] = "air", ["position"] = new JArray(middle.X, middle.Y, middle.Z), ["scale"] = new JArray(1, 1.6f, 1),
            ["components"] = new JArray(new JObject
            {
                ["type"] = "MeshRenderer", ["Mesh"] = FurnitureFiles.Folder + "/Shell/quad.mesh", ["SharedMaterials"] = new JArray(Glow), ["CastsShadow"] = false,
            }),
        });
        levels.Add(new JObject
        {
            ["name"] = "tube",
            ["components"] = new JArray(new JObject
            {
                ["type"] = "SetLineLight", ["topObj"] = "#top", ["rootObj"] = "#foot", ["shine"] = "#shine", ["topColor"] = "#FFB98A", ["rootColor"] = "#FF9FB5",
            }),
            ["children"] = new JArray(End("top", top), End("foot", foot), shine),
        });

        // A little in front, so that the light falls on the lamp, too.
        static JObject End(string name, Vector3 place) => new() { ["name"] = name, ["id"] = name, ["position"] = new JArray(place.X, place.Y, place.Z + .4f) };
    }

    /// <summary>One object, which is drawn as fine as it has to be.</summary>
    public static JArray Levels(Stage stage, Model model, string folder = FurnitureFiles.Folder)
    {
        folder += "/" + model.Name;
        var levels = model.Root.Children;
        var drawn = Drawn(stage, folder, levels[0].Mesh);
        drawn["components"][0]["Plainer"] = new JArray(levels.Skip(1).Select(level => Write(stage, folder, level.Mesh)));
        return [drawn];
    }

    static string Write(Stage stage, string folder, MeshData mesh)
    {
        string path = $"{folder}/{mesh.Name}.mesh";
        using var bytes = new MemoryStream();
        mesh.Write(bytes);
        stage.Write(path, bytes.ToArray());
        return path;
    }

    public static JObject Drawn(Stage stage, string folder, MeshData mesh, string material = Soft)
    {
        string path = Write(stage, folder, mesh);
        return new()
        {
            ["name"] = mesh.Name,
            ["components"] = new JArray(new JObject
            {
                ["type"] = "MeshRenderer", ["Mesh"] = path, ["SharedMaterials"] = new JArray(material), ["CastsShadow"] = material != Shadowless,
            }),
        };
    }

    /// <summary>What fingers hit: the cells that the piece takes; of a photo before somebody's chest only the photo.</summary>
    public static JObject Box(Furniture piece)
    {
        // Thicker than the arms and the chest behind it, which can be touched, too.
        const float border = .1f, thick = .4f;
        if (piece is { Shown: not null, Opening: { } photo })
            return new()
            {
                ["type"] = "BoxCollider", ["Center"] = new JArray(photo.Place.X, photo.Place.Y, photo.Place.Z),
                ["Size"] = new JArray(photo.Wide + border, photo.High + border, thick),
            };
        if (piece.Kind == "ornament")
            return new() { ["type"] = "BoxCollider", ["Center"] = new JArray(2, 3.85f, .05f), ["Size"] = new JArray(4, .5f, .3f) };
        var (x, y, z) = piece.Size;
        float high = System.MathF.Max(y * Furniture.Cell, .04f), deep = System.MathF.Max(z * Furniture.Cell, .04f);
        return new()
        {
            ["type"] = "BoxCollider",
            ["Center"] = piece.Hangs ? new JArray(deep / 2, 0, 0) : new JArray(0, high / 2, 0),
            ["Size"] = piece.Hangs ? new JArray(deep, high, x * Furniture.Cell) : new JArray(x * Furniture.Cell, high, deep),
        };
    }
}
