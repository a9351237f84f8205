/*
 * Builds the meshes and materials of the post stage and writes them below Folder. Shapes are
 * distance fields, negative inside, which Around puts into a box as a Solid; Ground alone is a net
 * of points. Run makes the steps and things first, because the ground and the steps are saved with
 * a field that measures the distance to all of them. Save then turns each group of parts into one
 * mesh file. The landscape's meshes go the same way, through Drawn.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using Content.Build;
using Content.Modelling;
using Engine;
using Newtonsoft.Json.Linq;
using F = Content.Modelling.Field;

namespace Content.Posts;

/// <summary>
/// The little stage on which new posts are made: a round step before a rainbow of felt, clouds, a string of lights. It is looked at against z.
/// Posts themselves stand on the same step, in a landscape that takes its colour from what is behind it.
/// </summary>
public sealed partial class PostStage : Step
{
    const string Folder = "Assets/GameRes/ShowOff/Stage/";
    /// <summary>
    /// The paper lies this far below the avatar's feet, at y = -.16. Inside this class the name
    /// means this height, not the base type.
    /// </summary>
    const float ArchAt = -1.15f, Step = .16f;
    const int Paper = 0xFFF1E6, Blush = 0xFBDCCB, Cream = 0xFFFAF4, Coral = 0xF2776B, Sun = 0xFFC94D, Mint = 0x7CCDB2, Sky = 0x8DC2EE, Lilac = 0xB79CE8;

    public override string Name => "post stage";

    public override string[] Inputs => ["src/Content/Posts"];

    public override void Run(Stage stage)
    {
        // Steps and Things are iterators: without the arrays, each call of near would make all the
        // solids anew.
        var (steps, things) = (Steps().ToArray(), Things().ToArray());
        F near = p =>
        {
            // Starts with the height above the flat paper; the least of all distances is the
            // distance to everything together. The paper's rise at the back is not counted.
            float least = p.Y + Step;
            foreach (var thing in steps.Concat(things))
                least = MathF.Min(least, thing.Field(p));
            return least;
        };
        Save(stage, "ground", near, new Ground());
        Save(stage, "steps", near, steps);
        Save(stage, "things", null, things);
        // The same four places as at the rainbow's feet in Things, without the cloud that floats.
        // A cloud moved in one list has to be moved in the other to keep them alike.
        Save(stage, "clouds", null, Clouds((-1.5f, -.02f, -.82f, 1), (1.55f, -.04f, -.86f, 1.1f), (-1.02f, -.08f, -.86f, .62f), (.98f, -.1f, -.9f, .6f)).ToArray());
        Save(stage, "ring", null, Around(Fields.Torus(default, Vector3.UnitY, 1, .035f), 0xFFFFFF, default, new(1.1f, .08f, 1.1f), .02f, 2400));
        // Eight digits end in the alpha: B0 after Coral's F2776B is 176 / 255, about .69.
        foreach (var (name, shader, colour) in new[]
        {
            ("Soft", "Lit", "#FFFFFF"), ("Bulb", "Unlit", "#FFF0C2"), ("Quiet", "UnlitTransparent", "#FFFFFF70"), ("Loud", "UnlitTransparent", "#F2776BB0"),
            ("Thinking", "UnlitTransparent", "#FFC94DB0"),
        })
            stage.Write($"{Folder}{name}.mat", new JObject
            {
                ["shader"] = shader, ["properties"] = new JObject { ["_BaseColor"] = colour, ["_Smoothness"] = .1f },
            }.ToString());
        foreach (var (name, draw) in new (string, Action<MeshMaker>)[] { ("hills", Hills), ("sun", Disc), ("stars", Stars), ("feet", Feet) })
            Save(stage, name, null, new Drawn(draw));
        foreach (var (name, colour) in new[]
        {
            ("Day", "#8FD3B9"), ("Dusk", "#D98D94"), ("Night", "#8F7CC2"), ("Sunlight", "#FFDB7A"), ("Evening", "#FFC46B"), ("Moonlight", "#FFF8E4"),
        })
            stage.Write($"{Folder}Land/{name}.mat", new JObject
            {
                ["shader"] = "UnlitTransparent", ["properties"] = new JObject { ["_BaseColor"] = colour },
            }.ToString());
    }

    /// <summary>
    /// All parts go into one maker, in the order given and at level 0, so a file holds a single
    /// mesh. A null near leaves out the distance field.
    /// </summary>
    static void Save(Stage stage, string name, F near, params IPart[] parts)
    {
        var maker = new MeshMaker();
        foreach (var part in parts)
            part.Build(maker, 0);
        using var bytes = new MemoryStream();
        maker.Finish(name, null, null, near).Write(bytes);
        stage.Write($"{Folder}{name}.mesh", bytes.ToArray());
    }

    /// <summary>
    /// The box must hold the whole shape with some room around it. The budget is halved twice:
    /// 1600, 800, 400.
    /// </summary>
    static Solid Around(F field, int colour, Vector3 centre, Vector3 half, float cell = .025f, int budget = 1600) =>
        new(field, colour, centre - half, centre + half) { Cell = cell, Shine = .1f, Budget = [budget, budget / 2, budget / 4] };

    /// <summary>Two round ones; the upper lies level with the avatar's feet.</summary>
    static IEnumerable<Solid> Steps()
    {
        // A cylinder shrunk by .05 and grown again, which rounds its edge. On the flat top the
        // height term is half - half + .05, so the length is .05 and growing brings it to 0: the
        // surface. Deep inside it stays at -.05, which is no true distance.
        F Disc(float radius, float top, float half) => Fields.Both(
            Fields.Grow(p => new Vector2(MathF.Max(new Vector2(p.X, p.Z).Length() - radius + .05f, 0), MathF.Max(MathF.Abs(p.Y - top + half) - half + .05f, 0)).Length(), .05f),
            Fields.Below(top));
        // The paint's field is negative between .825 and .895 from the middle, which gives a thin
        // ring near the edge.
        yield return Around(Disc(1.02f, 0, .09f), Cream, new(0, -.08f, 0), new(1.1f, .14f, 1.1f), .03f, 3600)
            .Paint(0xFCD9CF, p => MathF.Abs(new Vector2(p.X, p.Z).Length() - .86f) - .035f, 0);
        // Reaches from -.21 to -.09: its foot is sunk into the paper at -.16, so no gap shows, and
        // the upper step's foot at -.18 is hidden in it.
        yield return Around(Disc(1.32f, -.09f, .06f), 0xF7B9AC, new(0, -.14f, 0), new(1.4f, .1f, 1.4f), .03f, 3000);
    }

    static IEnumerable<Solid> Clouds(params (float X, float Y, float Z, float Size)[] places)
    {
        foreach (var (x, y, z, size) in places)
        {
            var at = new Vector3(x, y, z);
            // Offsets and radii grow with size but the blend of .07 does not, so small clouds melt
            // together more.
            F puff = Fields.Blend(.07f, Fields.Sphere(at + new Vector3(-.30f, .10f, 0) * size, .2f * size), Fields.Sphere(at + new Vector3(0, .2f, 0) * size, .27f * size),
                Fields.Sphere(at + new Vector3(.3f, .1f, 0) * size, .21f * size), Fields.Sphere(at + new Vector3(.05f, .05f, .16f) * size, .17f * size));
            yield return Around(puff, 0xFFFFFF, at + new Vector3(0, .12f * size, 0), new Vector3(.62f, .45f, .42f) * size, .03f, 1500);
        }
    }

    static IEnumerable<Solid> Things()
    {
        // a rainbow of felt
        const float middle = 1.55f, half = .4f;
        // Distance from the arch's axis: round the point at height .95 above it, plain |x| below,
        // which makes straight legs. Both give |x| at .95, so there is no kink.
        static float Away(Vector3 p) => p.Y > .95f ? new Vector2(p.X, p.Y - .95f).Length() : MathF.Abs(p.X);
        // Rounding adds .05, so the bow reaches from 1.10 to 2.00 from its axis and .08 to either
        // side of ArchAt.
        F bow = p => new Vector2(MathF.Max(MathF.Abs(Away(p) - middle) - half, 0), MathF.Max(MathF.Abs(p.Z - ArchAt) - .03f, 0)).Length() - .05f;
        var rainbow = Around(Fields.Both(bow, Fields.Above(-.2f)), 0xF9B4A9, new(0, 1.3f, ArchAt), new(2.1f, 1.8f, .16f), .03f, 14000);
        int[] bands = [0xFFE0A0, 0xC2E8D8, 0xC4E0F6, 0xDCCEF5];
        for (int i = 0; i < bands.Length; i++)
        {
            // Edges are 1.82, 1.65, 1.48 and 1.31. Each paint covers all within its edge, so they
            // must go from the outside in; the reverse order would leave only the widest. Edge is
            // declared in the loop, so each lambda keeps its own.
            float edge = middle + half - .13f - i * .17f;
            rainbow.Paint(bands[i], p => Away(p) - edge, 0);
        }
        yield return rainbow;

        // clouds at its feet, and one that floats
        foreach (var cloud in Clouds((-1.5f, -.02f, -.82f, 1), (1.55f, -.04f, -.86f, 1.1f), (-1.02f, -.08f, -.86f, .62f), (.98f, -.1f, -.9f, .6f), (.72f, 3.18f, -.9f, .55f)))
            yield return cloud;

        // little flags on a string
        int[] colours = [Coral, Sun, Mint, Sky, Lilac];
        // A parabola from 3.42 at the ends down to 3.42 - 1.5 * .25 = 3.045 in the middle.
        Vector3 Hang(float t) => new(-1.9f + 3.8f * t, 3.42f - 1.5f * t * (1 - t), -.75f);
        var cord = Enumerable.Range(0, 12).Select(i => Fields.Capsule(Hang(i / 12f), Hang((i + 1) / 12f), .009f, .009f)).ToArray();
        yield return Around(Fields.Union(cord), 0xD9A58C, new(0, 3.2f, -.75f), new(2, .35f, .05f), .02f, 900);
        for (int i = 0; i < 11; i++)
        {
            // The middle of each eleventh of the string: the sixth flag hangs at t = 5.5 / 11 =
            // .5.
            var at = Hang((i + .5f) / 11);
            F flag = p =>
            {
                var d = p - at;
                // Half the width is .1 at the string and shrinks to 0 at .24 below, a triangle
                // with its tip down. The last .008 is added on all sides, so the tip ends near
                // -.26, still inside the box, which goes down to -.29.
                return MathF.Max(MathF.Max(MathF.Abs(d.X) - .1f * (1 + d.Y / .24f), d.Y - .005f), MathF.Abs(d.Z) - .008f) - .008f;
            };
            yield return Around(flag, colours[i % 5], at - new Vector3(0, .12f, 0), new(.13f, .17f, .04f), .014f, 160);
        }
    }

    /// <summary>Paper that rises behind the stage without an edge.</summary>
    sealed class Ground : IPart
    {
        const int Wide = 100, Deep = 90;

        public void Build(MeshMaker mesh, int level)
        {
            var points = new Vector3[Wide + 1, Deep + 1];
            for (int i = 0; i <= Wide; i++)
                for (int j = 0; j <= Deep; j++)
                {
                    float u = 2f * i / Wide - 1, along = 1 - j / (float)Deep;
                    // Columns are dense in the middle and wide apart outside: u = .5 gives 2.31, u
                    // = 1 gives 14.
                    points[i, j] = Place(4 * u + 10 * u * u * u * u * u, along);
                }
            mesh.Net(points, false, (i, j) => Colour.Of(Colour.Mix(Paper, Blush, Math.Clamp((points[i, j].Y + .2f) / 4.2f, 0, 1)), .02f));
        }

        /// <summary>From far before the stage to high behind it.</summary>
        static Vector3 Place(float x, float t)
        {
            // Lengths along the sheet: 10.6 flat, about 2.2 in the bend, 9 up the wall. Way walks
            // them at even speed, so the rows are evenly spaced through all three.
            const float start = 9, bend = -1.6f, radius = 1.4f, flat = start - bend, round = radius * MathF.PI / 2, wall = 9;
            float way = t * (flat + round + wall);
            if (way < flat)
                return new(x, -Step, start - way);
            if (way < flat + round)
            {
                // Arc length over radius. It runs from 0 to a quarter turn, where the paper stands
                // upright at z = -3, just where the wall goes on.
                float angle = (way - flat) / radius;
                return new(x, -Step + radius * (1 - MathF.Cos(angle)), bend - radius * MathF.Sin(angle));
            }
            return new(x, -Step + radius + way - flat - round, bend - radius);
        }
    }
}
