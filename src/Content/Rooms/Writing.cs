using System.Numerics;
using Content.Build;
using Newtonsoft.Json.Linq;

namespace Content.Rooms;

/// <summary>Where people write on a thing: its middle, half its width and height. The colour they choose is the paper's.</summary>
public sealed record Writing(Vector3 Place, float Wide, float High)
{
    /// <summary>Whoever writes finds the paper by "text" in this name.</summary>
    const string Paper = FurnitureFiles.Folder + "/Shell/text_paper.mat";

    const float Margin = .05f;

    internal static void WriteMaterial(Stage stage) => stage.Write(Paper, new JObject
    {
        ["shader"] = "Lit", ["properties"] = new JObject { ["_Smoothness"] = .1f, ["_ReceiveShadows"] = 0 },
    }.ToString());

    /// <summary>A line that runs through when it is long.</summary>
    /// <param name="large">Its letters.</param>
    internal static void AddSign(JArray levels, Vector3 place, float large) => levels.Add(new JObject
    {
        ["name"] = "sign", ["position"] = new JArray(place.X, place.Y, place.Z), ["rotation"] = new JArray(0, 180, 0), ["rect"] = new JObject { ["size"] = new JArray(large, .2f) },
        ["components"] = new JArray(
            new JObject
            {
                ["type"] = "WorldLabel", ["Markup"] = false, ["Wrap"] = false, ["FontSize"] = large, ["Weight"] = 600, ["Color"] = "#FFF3D6", ["Align"] = "Center", ["Anchor"] = "Middle",
            },
            new JObject { ["type"] = "TMPScrollScreenCtrl" }),
    });

    // Paper and letters are seen from behind: both are turned round.
    internal void Write(JArray levels)
    {
        levels.Add(new JObject
        {
            ["name"] = "paper", ["position"] = new JArray(Place.X, Place.Y, Place.Z), ["rotation"] = new JArray(0, 180, 0), ["scale"] = new JArray(2 * Wide, 2 * High, 1),
            ["components"] = new JArray(new JObject
            {
                ["type"] = "MeshRenderer", ["Mesh"] = FurnitureFiles.Folder + "/Shell/quad.mesh", ["SharedMaterials"] = new JArray(Paper), ["CastsShadow"] = false,
            }),
        });
        levels.Add(new JObject
        {
            ["name"] = "words", ["position"] = new JArray(Place.X, Place.Y, Place.Z + .008f), ["rotation"] = new JArray(0, 180, 0),
            ["rect"] = new JObject { ["size"] = new JArray(2 * (Wide - Margin), 2 * (High - Margin)) },
            ["components"] = new JArray(new JObject
            {
                ["type"] = "WorldLabel", ["Markup"] = false, ["Wrap"] = true, ["AutoSize"] = true, ["SmallestSize"] = .6f, ["LargestSize"] = 1.9f, ["FontSize"] = 1.6f,
                ["Weight"] = 600, ["Color"] = "#0B0B0B", ["Align"] = "Center", ["Anchor"] = "Middle", ["Overflow"] = "Truncate",
            }),
        });
    }
}
