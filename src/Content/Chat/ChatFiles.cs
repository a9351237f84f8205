/*
 * Runs the build step for the chat: it writes the meshes, the material and the prefab of the
 * corner, then calls the other writers of the chat one after the other on the same stage. Drawn
 * and Card are helpers for a mesh node and a flat picture card, which Backgrounds uses too.
 */
using System.IO;
using System.Linq;
using System.Numerics;
using Content.Build;
using Content.Modelling;
using Engine;
using Newtonsoft.Json.Linq;

namespace Content.Chat;

/// <summary>What two friends need to chat in 3D: a place, pictures to hang behind them, and things to do.</summary>
public sealed class ChatFiles : Step
{
    public const string Folder = "Assets/GameRes/Chat";

    public override string Name => "chat";

    public override string[] Inputs => [.. Skills.Extras.Inputs, "content/chat", "content/animation", "src/Content/Chat", "src/Content/Avatar/Looks.cs"];

    public override void Run(Stage stage)
    {
        var corner = new JArray();
        // Each mesh is written and also noted as a child, so the prefab can only be written after
        // this loop.
        foreach (var (name, mesh) in CosyCorner.Build())
        {
            string path = $"{Folder}/Corner/{name}.mesh";
            using var bytes = new MemoryStream();
            mesh.Write(bytes);
            stage.Write(path, bytes.ToArray());
            corner.Add(Drawn(name, path, Folder + "/Corner/Soft.mat"));
        }
        stage.Write(Folder + "/Corner/Soft.mat", new JObject { ["shader"] = "Lit", ["properties"] = new JObject { ["_Smoothness"] = .12f } }.ToString());
        stage.Write(Folder + "/Corner.prefab", new JObject { ["name"] = "Corner", ["children"] = corner }.ToString());
        Hands.Write(stage);
        MatchMaker.Write(stage);
        Bubbles.Write(stage);
        new Backgrounds(stage).Write();
        // The key takes in all inputs of the step and the avatar sources, since the action cards
        // show avatars.
        new ChatActions(stage, Kept.KeyOfCode(stage.Repository, [.. Inputs, "src/Content/Avatar"])).Write();
    }

    public static JObject Drawn(string name, string mesh, string material) => new()
    {
        ["name"] = name,
        ["components"] = new JArray(new JObject { ["type"] = "MeshRenderer", ["Mesh"] = mesh, ["SharedMaterials"] = new JArray(material) }),
    };

    /// <summary>A standing rectangle around the origin that shows a whole picture to whoever looks along z.</summary>
    public static MeshData Card(float wide, float high)
    {
        var maker = new MeshMaker();
        // Each pair from 0 to 1 serves as place and as texture coordinate: (0, 0) becomes the
        // lower left corner at minus half the size. The normal points along -z, towards the
        // viewer.
        var corners = new[] { new Vector2(0, 0), new(0, 1), new(1, 1), new(1, 0) }
            .Select(c => maker.Corner(new((c.X - .5f) * wide, (c.Y - .5f) * high, 0), -Vector3.UnitZ, Vector4.One, c)).ToArray();
        // Two triangles share the diagonal from corner 0 to 2 and must go round the same way, or
        // one of them would face backwards.
        maker.Triangle(corners[0], corners[1], corners[2]);
        maker.Triangle(corners[0], corners[2], corners[3]);
        return maker.Finish("card", null, null, null);
    }
}
