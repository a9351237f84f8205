/*
 * Writes the meshes and the prefab of the boat scene and registers the ids by which its things are
 * asked for. Run is the whole path: Rowboat, Distance and Weather fill meshes or return them, Sea
 * and Water make the flat surfaces here, and Sights and Guide get the stage to write for
 * themselves. Save uses one name for the file and for the mesh, so that name must match the paths
 * in prefabs, such as boat.mesh in Template.
 */
using System;
using System.IO;
using System.Numerics;
using AssetCfg;
using Content.Build;
using Content.Modelling;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Stage = Content.Build.Stage;
using Vector3 = System.Numerics.Vector3;

namespace Content.Boats;

/// <summary>The boat, the sea around it and what lies on the horizon.</summary>
public sealed class BoatFiles : Step
{
    /// <summary>
    /// Boat serves both as the id that Run registers and as the name of the prefab's root.
    /// </summary>
    const string Folder = "Assets/GameRes/Boats/", Boat = "QV_pf_boat01_ani";

    /// <summary>Ids by which the boat scene asks for templates of content/assets.</summary>
    static readonly (string Id, string Template)[] assets =
    [
        ("vfx_floating_boat_01", "Wake"), ("000_event_campath", "CameraPath"), ("000_event_topcampath", "CameraPathAbove"), ("FloatingGroupAnims", "Meetings"),
        ("250102095236101900012510", "Hello"), ("250102095250101900007010", "Hello"),
    ];

    public override string Name => "boats";

    public override string[] Inputs => ["src/Content/Boats", "src/Content/Squares/Plant.cs", "src/Content/Modelling"];

    public override void Run(Stage stage)
    {
        var boat = new MeshMaker();
        Rowboat.Build(boat);
        Save(stage, "boat", boat);
        stage.Write(Folder + "Boat.prefab", Template().ToString(Formatting.None));
        stage.Add(Boat, new() { Type = EquipmentConfType.FloatingObj, Model = Folder + "Boat.prefab" });
        // Nothing is written for these here: each id is bound to a prefab path in the same folder.
        // Two ids may share one template, as with Hello.
        foreach (var (id, template) in assets)
            stage.Add(id, new() { Type = EquipmentConfType.FloatingObj, Model = $"{Folder}{template}.prefab" });

        // Each side of the horizon gets a mesh for its scenery and one for its deck, both with the
        // number of the side in their names.
        for (int i = 0; i < Distance.Parts; i++)
        {
            var part = new MeshMaker();
            Distance.Build(part, i);
            Save(stage, "distance" + i, part);
            var deck = new MeshMaker();
            Weather.Deck(deck, i);
            Save(stage, "deck" + i, deck);
        }
        Save(stage, "falling", Weather.Squares(1400));
        Save(stage, "rings", Weather.Squares(240));
        Save(stage, "aurora", Weather.Aurora());
        Sights.Write(stage);
        Guide.Write(stage);
        var stars = new MeshMaker();
        Distance.Stars(stars);
        Save(stage, "stars", stars);
        Save(stage, "sea", Sea());
        // Both pieces have cells close to the finest of the sea, .42: the wake 3.8 / 10 = .38 by
        // 8.8 / 22 = .4, the mirror 9 / 20 = .45.
        Save(stage, "wake", Water(-1.9f, 1.9f, -6.2f, 2.6f, 10, 22));
        Save(stage, "mirror", Water(-4.5f, 4.5f, -4.5f, 4.5f, 20, 20));
    }

    static void Save(Stage stage, string name, MeshMaker mesh) => stage.Write($"{Folder}{name}.mesh", mesh.Finish(name, null, null, null).Write);

    /// <summary>
    /// The collider sits on the root, while the mesh, PlayerRoot and the lantern belong to Afloat,
    /// so a motion of Afloat does not carry the collider along. "#lamp:Light" points to the Light
    /// on the child whose id is lamp, and the two must be renamed together. That light starts with
    /// intensity 0.
    /// </summary>
    static JObject Template()
    {
        static JArray Place(Vector3 p) => new(p.X, p.Y, p.Z);
        return new()
        {
            ["name"] = Boat,
            ["components"] = new JArray(new JObject { ["type"] = "BoxCollider", ["Center"] = new JArray(0, .25, 0), ["Size"] = new JArray(1.4, .8, 3.4) }),
            ["children"] = new JArray(new JObject
            {
                ["name"] = "Afloat",
                ["components"] = new JArray(
                    new JObject { ["type"] = "BoatOnWaves", ["lamp"] = "#lamp:Light" },
                    new JObject { ["type"] = "MeshRenderer", ["Mesh"] = Folder + "boat.mesh", ["SharedMaterials"] = new JArray(Folder + "Boat.mat", Folder + "Lantern.mat") }),
                ["children"] = new JArray(
                    new JObject { ["name"] = "PlayerRoot", ["position"] = Place(Rowboat.Feet) },
                    new JObject
                    {
                        ["name"] = "Lantern", ["position"] = Place(Rowboat.Lantern),
                        ["components"] = new JArray(new JObject
                        {
                            ["type"] = "MeshRenderer", ["Mesh"] = "Assets/GameRes/Room/Shell/quad.mesh", ["SharedMaterials"] = new JArray(Folder + "LanternGlow.mat"), ["CastsShadow"] = false,
                        }),
                        ["children"] = new JArray(new JObject
                        {
                            ["name"] = "Lamp", ["id"] = "lamp", ["position"] = new JArray(-.1, .05, .35),
                            ["components"] = new JArray(new JObject { ["type"] = "Light", ["Kind"] = "Point", ["Range"] = 4, ["Color"] = "#FFB876", ["Intensity"] = 0, ["CastsShadow"] = false }),
                        }),
                    }),
            }),
        };
    }

    /// <summary>Fine where the boats are, and wider and wider away from them.</summary>
    static MeshMaker Sea()
    {
        const int around = 60;
        const float fine = .42f, end = 170;
        var mesh = new MeshMaker();
        int Corner(float radius, int i)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / around);
            return mesh.Corner(new(cos * radius, 0, sin * radius), Vector3.UnitY, Vector4.One);
        }
        int middle = Corner(0, 0);
        var last = new int[around];
        // The first ring has no ring inside it, so the middle stands in for all 60 inner corners.
        // Half of its triangles then have no area, and the loop needs no special case.
        Array.Fill(last, middle);
        // Steps stay at .42 until the radius is 4.2; from there each ring is a tenth wider than
        // the last. The ring that passes 170 is drawn at 170 and ends the loop, here the 49th.
        for (float radius = fine; ; radius += MathF.Max(fine, radius * .1f))
        {
            var next = new int[around];
            for (int i = 0; i < around; i++)
                next[i] = Corner(MathF.Min(radius, end), i);
            for (int i = 0; i < around; i++)
            {
                // After the last corner comes the first again, which closes the ring without
                // doubled corners.
                int k = (i + 1) % around;
                // Seen from above, both triangles run in the same sense as those of Water; turned
                // round, they would face down, against their normals.
                mesh.Triangle(last[i], next[k], next[i]);
                mesh.Triangle(last[i], last[k], next[k]);
            }
            last = next;
            if (radius >= end)
                return mesh;
        }
    }

    /// <summary>A piece of it around a boat.</summary>
    static MeshMaker Water(float left, float right, float back, float front, int across, int along)
    {
        var mesh = new MeshMaker();
        // One more corner than cells each way, as both edges count: the wake has 11 by 23. All are
        // filled before a triangle refers to them.
        var corners = new int[across + 1, along + 1];
        for (int i = 0; i <= across; i++)
            for (int j = 0; j <= along; j++)
                corners[i, j] = mesh.Corner(new(left + (right - left) * i / across, 0, back + (front - back) * j / along), Vector3.UnitY, Vector4.One);
        for (int i = 0; i < across; i++)
            for (int j = 0; j < along; j++)
            {
                mesh.Triangle(corners[i, j], corners[i, j + 1], corners[i + 1, j + 1]);
                mesh.Triangle(corners[i, j], corners[i + 1, j + 1], corners[i + 1, j]);
            }
        return mesh;
    }
}
