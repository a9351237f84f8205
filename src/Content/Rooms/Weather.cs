using System.IO;
using System.Linq;
using Content.Build;
using Content.Modelling;
using Newtonsoft.Json.Linq;
using Vector3 = System.Numerics.Vector3;

namespace Content.Rooms;

/// <summary>What a weather stick brings: light, ground, what is in the air and what stands about, in place of the room's own surroundings.</summary>
/// <param name="Light">One of the room's lights.</param>
/// <param name="Ground">Its colour.</param>
/// <param name="Shade">The colour of the ground beside the room.</param>
/// <param name="Air">An effect over the whole room.</param>
public sealed record Weather(string Light, string Ground, string Shade, string Air)
{
    /// <summary>The program puts the model by whole metres; this is the middle of a room of one cube.</summary>
    static readonly Vector3 middle = new(1, 0, 1);

    public Solid[] About { get; init; } = [];

    /// <summary>The stick itself becomes what shops show, and the program hides.</summary>
    internal void Write(Stage stage, string id, JObject template)
    {
        string folder = $"{FurnitureFiles.Folder}/{id}", ground = $"{folder}/ground.mat";
        stage.Write(ground, new JObject
        {
            ["shader"] = "Lit", ["queue"] = 2400, ["properties"] = new JObject { ["_Smoothness"] = .12f, ["_ReceiveShadows"] = 0, ["_BaseColor"] = Ground },
        }.ToString());
        string shade = $"{folder}/shade.mat";
        stage.Write(shade, new JObject
        {
            ["shader"] = "Assets/GameRes/Room/Shell/Shade.shader", ["properties"] = new JObject { ["_Color"] = Shade },
        }.ToString());
        var children = (JArray)template["children"];
        var stick = children.First(c => (string)c["name"] == "Statics");
        stick.Remove();
        children.Add(new JObject { ["name"] = "preview", ["children"] = new JArray(stick) });
        // Below the pier. The program makes that of the floors itself.
        children.Add(new JObject
        {
            ["name"] = "shadow_clumntable", ["active"] = false, ["scale"] = new JArray(2.2f, 4, 1),
            ["components"] = new JArray("LookAtCamera", new JObject
            {
                ["type"] = "MeshRenderer", ["Mesh"] = FurnitureFiles.Folder + "/Shell/quad.mesh", ["SharedMaterials"] = new JArray(shade), ["CastsShadow"] = false,
            }),
        });
        var around = new JArray();
        children.Add(new JObject { ["name"] = "around", ["active"] = false, ["children"] = around });
        around.Add(new JObject
        {
            ["name"] = "ground", ["position"] = new JArray(-1, -.5f, -1), ["scale"] = 40,
            ["components"] = new JArray(new JObject
            {
                ["type"] = "MeshRenderer", ["Mesh"] = FurnitureFiles.Folder + "/Shell/bare_ground.mesh", ["SharedMaterials"] = new JArray(ground), ["CastsShadow"] = false,
                ["FillsPicture"] = true,
            }),
        });
        around.Add(new JObject { ["name"] = "air", ["template"] = $"Assets/GameRes/Effect/{Air}.prefab", ["position"] = new JArray(middle.X, middle.Y, middle.Z) });
        if (About.Length == 0)
            return;
        var maker = new MeshMaker();
        foreach (var part in About)
            part.Build(maker, 0);
        var about = Models.Drawn(stage, folder, maker.Finish(id + "_about", null, null, null));
        about["position"] = new JArray(middle.X, -.5f, middle.Z);
        around.Add(about);
    }
}
