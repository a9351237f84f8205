/*
 * Builds the meadow's pictures and meshes and hands them to the Stage as files. Run goes from the
 * ground pictures to floor, plants and lanterns, and then builds the places side by side. Ground
 * and the mesh methods both ask MeadowPlan where things are, so light lies around its lantern and
 * plants keep off the path. Ground's coordinates run from 0 to 24 and those of the plants from -12
 * to 12, which agree because the plan repeats after 24.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Numerics;
using System.Threading.Tasks;
using Content.Build;
using Content.Modelling;
using Content.Squares.Places;
using Engine;
using SkiaSharp;

namespace Content.Squares;

/// <summary>The ground on which people of the neighbourhood meet: a meadow with paths, flowers and lanterns.</summary>
public sealed class Meadow : Step
{
    const string Folder = "Assets/GameRes/Square/";
    const int Pixels = 1024;

    /// <summary>In each direction. Small ones, of which few are in a picture: flowers are a third of a square's triangles.</summary>
    const int Pieces = 4;

    public override string Name => "meadow";

    public override string[] Inputs => ["src/Content/Squares", "src/Content/Modelling", "src/Content/Rooms/Board.cs", "src/Content/Boats/Weather.cs", "src/Content/Avatar/HandPoses.cs"];

    public override void Run(Stage stage)
    {
        // The weights add up to 1 and each part stays within 0 to 1, so the tone does too.
        Ground(stage, "ground", MeadowPlan.Paved, p => .5f * MeadowPlan.Noise(p, 7, 1) + .3f * MeadowPlan.Noise(p, 19, 2) + .2f * MeadowPlan.Blades(p, 72, 5));
        Ground(stage, "Places/planks", _ => 1, MeadowPlan.Planks);
        Ground(stage, "Places/sand", _ => 1, MeadowPlan.Ripples);
        // A tuple always matches this pattern, which only names its parts, so the 0 at the end is
        // not reached.
        Ground(stage, "Places/cobbles", MeadowPlan.Paved, p => MeadowPlan.Stones(p, 76) is var (near, next, own) ? Math.Clamp((next - near) * 4 - .1f, 0, 1) * (.5f + .3f * own) : 0);
        Save(stage, "floor", Floor());
        const float piece = MeadowPlan.Size / Pieces;
        for (int x = 0; x < Pieces; x++)
            for (int y = 0; y < Pieces; y++)
            {
                var low = new Vector2(x, y) * piece - new Vector2(MeadowPlan.Size / 2);
                // The upper edges are left out, or a plant on a border would stand in two pieces.
                bool IsIn(Vector2 at) => at.X >= low.X && at.Y >= low.Y && at.X < low.X + piece && at.Y < low.Y + piece;
                Save(stage, $"plants{x}{y}", Plants(IsIn, low + new Vector2(piece / 2)));
            }
        Save(stage, "lanterns", Lanterns());
        // Places are built on several threads, so Make and Strewn of one must not change what
        // another uses, and Stage.Write can be called by more than one thread at a time.
        Parallel.ForEach(Place.All, place =>
        {
            var mesh = place.Build();
            Save(stage, "Places/" + place.Key, mesh, place.Shade);
            if (place.Strewn is not { } strew)
                return;
            strew(mesh = new());
            Save(stage, "Places/strewn_" + place.Key, mesh);
        });
        RainyDay.Write(stage);
        // Around somebody whose place nobody sees.
        stage.Add("250106024847101900004810", new() { Type = AssetCfg.EquipmentConfType.FloatingObj, Model = Folder + "Hidden.prefab" });
    }

    static void Save(Stage stage, string name, MeshMaker mesh, Field shade = null)
    {
        using var bytes = new MemoryStream();
        mesh.Finish(Path.GetFileName(name), null, null, shade).Write(bytes);
        stage.Write($"{Folder}{name}.mesh", bytes.ToArray());
    }

    /// <summary>Red: how far from the path, green: what tone, blue: light of the lanterns. Numbers, though a picture.</summary>
    static void Ground(Stage stage, string name, Func<Vector2, float> pavedAt, Func<Vector2, float> toneAt)
    {
        var pixels = new uint[Pixels * Pixels];
        Parallel.For(0, Pixels, row =>
        {
            for (int column = 0; column < Pixels; column++)
            {
                // The first row of a picture is its top, so Y is turned round; the half takes the
                // middle of a pixel.
                var p = (new Vector2(column, Pixels - 1 - row) + new Vector2(.5f)) / Pixels * MeadowPlan.Size;
                float paved = pavedAt(p);
                float glow = 0;
                foreach (var lantern in MeadowPlan.Lanterns)
                    glow += MathF.Exp(-MathF.Pow(MeadowPlan.Around(p, lantern) / 1.9f, 2));
                float tone = toneAt(p);
                if (paved < 0)
                {
                    // stones: their own tone, dark between them
                    var (near, next, own) = MeadowPlan.Stones(p, 34);
                    tone = Math.Clamp((next - near) * 5 - .15f, 0, 1) * (.62f + .38f * own);
                }
                // Paved from -1 to 1 becomes red from 0 to 1, with .5 at the path's edge.
                pixels[row * Pixels + column] = Colour.Pack(Colour.ToSrgb(new(Math.Clamp(.5f + paved / 2, 0, 1), tone, Math.Min(glow, 1), 1)));
            }
        });
        using var bitmap = new SKBitmap(new SKImageInfo(Pixels, Pixels, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        // Marshal.Copy takes no uint[]; the way over object lets the runtime see the same array as
        // int[], without a copy.
        System.Runtime.InteropServices.Marshal.Copy((int[])(object)pixels, 0, bitmap.GetPixels(), pixels.Length);
        using var data = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        stage.Write($"{Folder}{name}.png", data.ToArray());
    }

    static MeshMaker Floor()
    {
        var mesh = new MeshMaker();
        int Corner(float x, float z) => mesh.Corner(new(x, 0, z), Vector3.UnitY, Vector4.One);
        int a = Corner(-.5f, -.5f), b = Corner(-.5f, .5f), c = Corner(.5f, .5f), d = Corner(.5f, -.5f);
        mesh.Triangle(a, b, c);
        mesh.Triangle(a, c, d);
        return mesh;
    }

    static MeshMaker Plants(Func<Vector2, bool> isIn, Vector2 middle)
    {
        var mesh = new MeshMaker();
        // Each piece runs through the same seeded list and keeps its own part, so the pieces fit
        // together; 1500 are tries, not tufts.
        foreach (var (at, turn, size, kind) in MeadowPlan.Plants(11, 1500, .12f, .6f))
            if (isIn(at))
                Plant.Tuft(new(mesh, at - middle, turn, size), kind);
        foreach (var (at, turn, size, kind) in MeadowPlan.Plants(23, 900, .16f, .7f))
            if (isIn(at))
                Plant.Flower(new(mesh, at - middle, turn, size), kind);
        // A bush at Y = 5 is left out, being 1 before the row at 6.
        foreach (var (at, turn, size, kind) in MeadowPlan.Plants(41, 90, .5f, .8f))
            if (isIn(at) && !MeadowPlan.IsInRow(at))
                Plant.Bush(new(mesh, at - middle, turn, size), kind);
        return mesh;
    }

    static MeshMaker Lanterns()
    {
        var mesh = new MeshMaker();
        foreach (var at in MeadowPlan.Lanterns)
            Plant.Lantern(new(mesh, at, 0, 1));
        return mesh;
    }
}
