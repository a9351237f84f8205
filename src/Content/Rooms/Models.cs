using System.IO;
using System.Linq;
using Content.Build;
using Content.Modelling;
using Engine;
using Newtonsoft.Json.Linq;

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
                ["type"] = "Light", ["Kind"] = "Point", ["Color"] = "#FFC480", ["Intensity"] = .62f, ["Range"] = 3.2f, ["CastsShadow"] = false,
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

    /// <summary>An object for each level of detail, the finest shown.</summary>
    public static JArray Levels(Stage stage, Model model, string folder = FurnitureFiles.Folder) =>
        new(model.Root.Children.Select((level, i) => Drawn(stage, $"{folder}/{model.Name}", level.Mesh, i == 0)));

    public static JObject Drawn(Stage stage, string folder, MeshData mesh, bool shown = true, string material = Soft)
    {
        string path = $"{folder}/{mesh.Name}.mesh";
        using var bytes = new MemoryStream();
        mesh.Write(bytes);
        stage.Write(path, bytes.ToArray());
        return new()
        {
            ["name"] = mesh.Name,
            ["components"] = new JArray(new JObject
            {
                ["type"] = "MeshRenderer", ["Mesh"] = path, ["SharedMaterials"] = new JArray(material), ["Enabled"] = shown, ["CastsShadow"] = material != Shadowless,
            }),
        };
    }

    /// <summary>What fingers hit: the cells that the piece takes.</summary>
    public static JObject Box(Furniture piece)
    {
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
