/*
 * Makes the rain's meshes and the umbrella prefab and writes them to the stage. Write saves the
 * meshes for what falls, the puddles and the lightning, then one umbrella for each pair of
 * colours, and collects the paths of those for the prefab. The prefab comes last because it lists
 * them. Umbrella, Upright and Puddles each fill a new mesh and share no state, so they can be
 * changed one at a time.
 */
using System;
using System.Numerics;
using Content.Avatar;
using Content.Build;
using Content.Modelling;
using Newtonsoft.Json.Linq;

namespace Content.Squares;

/// <summary>What a square needs when it rains: umbrellas and puddles. What falls are loose squares, which shaders place.</summary>
static class RainyDay
{
    const string Folder = "Assets/GameRes/Square/Weather/";

    static readonly (int One, int Other)[] umbrellas =
        [(0xF2776B, 0xFFF3E0), (0xFFC94D, 0xFFF7EC), (0x5DC4A4, 0xFFF3E0), (0x6BAEEB, 0xFFF7EC), (0xB596EC, 0xFFEFC4), (0xF58FAE, 0xFFF3E0)];

    public static void Write(Stage stage)
    {
        void Save(string name, MeshMaker mesh) => stage.Write($"{Folder}{name}.mesh", mesh.Finish(name, null, null, null).Write);

        Save("falling", Boats.Weather.Squares(420));
        Save("puddles", Puddles());
        Save("lightning", Upright(3.2f, 1.7f));
        var kinds = new JArray();
        foreach (var (one, other) in umbrellas)
        {
            // The count serves as the number in the file's name and in the listed path, so the
            // mesh must be saved before its path is added. The six pairs give umbrella0 to
            // umbrella5.
            Save("umbrella" + kinds.Count, Umbrella(one, other));
            kinds.Add($"{Folder}umbrella{kinds.Count}.mesh");
        }
        stage.Write(Folder + "Umbrella.prefab", new JObject
        {
            ["name"] = "Umbrella",
            ["components"] = new JArray(
                new JObject { ["type"] = "MeshRenderer", ["SharedMaterials"] = new JArray(Folder + "Umbrella.mat"), ["CastsShadow"] = false },
                new JObject { ["type"] = "Umbrella", ["hold"] = HandPoses.Text("hand_umbrella"), ["kinds"] = kinds }),
        }.ToString());
    }

    /// <summary>Stands on the hand that holds it. There are many, and none is looked at from near.</summary>
    static MeshMaker Umbrella(int one, int other)
    {
        const int panels = 8, across = 2;
        (float Radius, float Height)[] profile = [(.001f, 1.37f), (.29f, 1.335f), (.57f, 1.215f), (.78f, 1.01f)];
        var mesh = new MeshMaker();
        void Net(Vector3[,] points, int colour, bool turn, bool closed = false) => mesh.Net(points, closed, (_, _) => Colour.Of(colour, .3f), turn);

        // Each panel has a net of its own, so colours change sharply at the ribs. Its last column
        // falls on the first of the next panel, which leaves no gap.
        for (int panel = 0; panel < panels; panel++)
        {
            var points = new Vector3[across + 1, profile.Length];
            for (int i = 0; i <= across; i++)
                for (int j = 0; j < profile.Length; j++)
                {
                    var (sin, cos) = MathF.SinCos((panel + i / (float)across) / panels * MathF.Tau);
                    // between two ribs the cloth is a little shorter
                    float slack = i == 1 ? j / 3f : 0, radius = profile[j].Radius * (1 - .05f * slack);
                    // Only the middle column has slack, from 0 at the top to 1 at the rim, where
                    // the radius shrinks from .78 to .741 and the height rises from 1.01 to 1.045.
                    // The 3 that j is divided by is the last index of the profile and must change
                    // with it.
                    points[i, j] = new(cos * radius, profile[j].Height + .035f * slack, sin * radius);
                }
            int colour = panel % 2 == 0 ? one : other;
            Net(points, colour, false);
            // The same points again, turned over and darker, for whoever looks up from below.
            Net(points, Colour.Mix(colour, 0x6B3E4A, .22f), true);
        }
        // A tube of five sides through the given points. Its rings stay level even where the
        // handle bends.
        void Rod(int colour, params (Vector3 At, float Radius)[] along)
        {
            const int around = 5;
            var points = new Vector3[around, along.Length];
            for (int i = 0; i < around; i++)
                for (int j = 0; j < along.Length; j++)
                {
                    var (sin, cos) = MathF.SinCos(i * MathF.Tau / around);
                    points[i, j] = along[j].At + new Vector3(cos, 0, sin) * along[j].Radius;
                }
            Net(points, colour, false, true);
        }
        Rod(0xFFF7EC, (new(0, 1.48f, 0), .004f), (new(0, 1.38f, 0), .02f), (new(0, -.04f, 0), .016f));
        // Starts .01 above the end of the stick, so the two overlap without a gap.
        Rod(0x9A6443, (new(0, -.03f, 0), .024f), (new(0, -.14f, 0), .026f), (new(.03f, -.20f, 0), .024f), (new(.08f, -.19f, 0), .02f));
        return mesh;
    }

    static MeshMaker Upright(float half, float high)
    {
        var mesh = new MeshMaker();
        // The corners run from -1 to 1, so the plate is twice half wide and twice high tall, here
        // 6.4 by 3.4, around the origin. The texture spans it once, from 0 to 1.
        int Corner(float x, float y) => mesh.Corner(new(x * half, y * high, 0), -Vector3.UnitZ, Vector4.One, new((x + 1) / 2, (y + 1) / 2));
        int a = Corner(-1, -1), b = Corner(-1, 1), c = Corner(1, 1), d = Corner(1, -1);
        mesh.Triangle(a, b, c);
        mesh.Triangle(a, c, d);
        return mesh;
    }

    /// <summary>On a piece of meadow, before what stands behind the people.</summary>
    static MeshMaker Puddles()
    {
        var mesh = new MeshMaker();
        var random = new Random(5);
        float From(float low, float high) => low + (high - low) * random.NextSingle();
        foreach (var (x, z, size) in new[] { (1.9f, -1.5f, .62f), (-2.3f, 1.2f, .5f), (-1.1f, -4.6f, .55f), (4.6f, 1.6f, .58f), (-5.6f, -2.2f, .6f), (3.4f, -7.4f, .64f), (-8.8f, 3.4f, .55f), (8.9f, -3.6f, .6f), (-4.2f, -9.3f, .55f), (7.2f, 4.4f, .45f) })
        {
            // Drawn once per puddle, so its three layers share one outline. The numbers are taken
            // in the order of the list: a puddle put in the middle changes the shape of those
            // after it.
            float two = From(0, 6), three = From(0, 6);
            void Layer(float share, float height, int colour, Vector2 shift = default)
            {
                const int around = 22;
                // Corners are numbered through the whole mesh, so the fan starts from how many
                // there are already.
                int first = mesh.Positions.Count;
                for (int i = 0; i < around; i++)
                {
                    // The two waves keep the radius between .72 and 1.28 of the layer's size.
                    float angle = i * MathF.Tau / around, radius = size * share * (1 + .16f * MathF.Sin(2 * angle + two) + .12f * MathF.Sin(3 * angle + three));
                    mesh.Corner(new(x + shift.X + MathF.Cos(angle) * radius * 1.25f, height, z + shift.Y + MathF.Sin(angle) * radius), Vector3.UnitY, Colour.Of(colour, .5f));
                }
                for (int i = 2; i < around; i++)
                    mesh.Triangle(first, first + i, first + i - 1);
            }
            // Rim, water and an off-centre gleam lie .004 above one another, so they don't flicker
            // through each other.
            Layer(1, .010f, 0xE3EEF2);
            Layer(.9f, .014f, 0xB0D2EA);
            Layer(.62f, .018f, 0xC6E0F1, new(-.06f * size, .12f * size));
        }
        return mesh;
    }
}
