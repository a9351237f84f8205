/*
 * Draws built prefabs of stages, effects, rooms and props, sorted into kinds with up to 60 on a
 * sheet. Make opens the assets, reads from the effects' texts which of them belong at the head,
 * and then calls Draw for each path. Draw makes a stage of its own for each picture and frames
 * effects and solid models in different ways: an effect is shown around a person with a fixed
 * camera, while a model's bounds decide where the camera goes.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using Content.Avatar;
using Content.Effects;
using Content.Modelling.Preview;
using Engine;
using SkiaSharp;

namespace Content.Sheets;

/// <summary>Models and effects that aren't worn.</summary>
static class ThingSheets
{
    const int Size = 380, PerSheet = 60;

    static readonly string[] folders = ["Assets/GameRes/Chat/Corner.prefab", "Assets/GameRes/Chat/Backgrounds/", "Assets/GameRes/Effect/", "Assets/GameRes/Room/", "Assets/GameRes/Prop/"];

    /// <summary>
    /// Names of effects to be lifted to the head. Make fills it before the first Draw, which looks
    /// an instance up without its "(Clone)".
    /// </summary>
    static HashSet<string> atHead;

    public static void Make(string repository, string folder)
    {
        // This stage draws nothing; it is there only while the assets are opened.
        using (new EngineStage(default, Vector3.UnitZ, 20))
            BuiltAssets.Open(repository);
        var reader = new EffectReader((_, _) => { });
        foreach (string file in Directory.GetFiles(Path.Combine(repository, "content", "effects"), "*.txt"))
            reader.Read(File.ReadLines(file));
        atHead = [.. reader.Effects.Where(e => e.IsAtHead).Select(e => e.Name)];
        var paths = BuiltAssets.Paths.Where(p => p.EndsWith(".prefab") && !p.Contains("/Skills/") && folders.Any(p.StartsWith)).Order(StringComparer.Ordinal);
        foreach (var (kind, those) in paths.GroupBy(Kind).Select(g => (g.Key, g)))
            foreach (var (sheet, part) in those.Chunk(PerSheet).Index())
            {
                var board = new Board(kind, 10, Size, Size) { Ground = SKColor.Parse("#D6E8F5") };
                foreach (string path in part)
                    board.Add(Path.GetFileNameWithoutExtension(path).Replace('_', ' '), Draw(path));
                // The first sheet has no number: 130 things of a kind give one without, then 2 and
                // 3.
                board.Save($"{folder}/things {kind.ToLowerInvariant()}{(sheet == 0 ? "" : " " + (sheet + 1))}.png");
            }
    }

    /// <summary>
    /// The first test that fits decides, so the narrower ones come first: a path with both
    /// "/Shell/" and "/Room/" counts as walls and floors.
    /// </summary>
    static string Kind(string path) =>
        path.Contains("/Effect/") ? "Effects" : path.Contains("/Flowers/") || path.Contains("/Garden/") ? "Potted flowers" : path.Contains("/Shell/") ? "Walls and floors" : path.Contains("/Room/") ? "Furniture" : "Stages";

    static Picture Draw(string path)
    {
        using var stage = new EngineStage(default, Vector3.UnitZ, 24);
        var made = (SceneObject)EngineObject.Instantiate(BuiltAssets.Load<SceneObject>(path));
        var particles = made.GetAllInChildren<ParticleSystem>();
        if (particles.Count > 0)
        {
            // Effects go with people.
            if (atHead.Contains(made.Name.Replace("(Clone)", "")))
                made.Transform.Position = new(0, 1.9f, 0);
            // A loop is shown 1.6 s in, when it has had time to fill; a single burst at .35 s.
            foreach (var effect in particles)
                effect.Simulate(effect.Loop ? 1.6f : .35f, true);
            Portrait.Stand(stage, Looks.All["mia"], "wave");
            stage.Look(new(0, 1.6f, 6.2f), new(0, 1.3f, 0), 25);
        }
        else
        {
            // Starts inside out, so the first renderer's bounds replace both corners.
            Vector3 low = new(float.MaxValue), high = new(float.MinValue);
            foreach (var renderer in made.GetAllInChildren<Renderer>())
                (low, high) = (Vector3.Min(low, renderer.Bounds.Min), Vector3.Max(high, renderer.Bounds.Max));
            var (middle, size) = ((low + high) / 2, high - low);
            // More than 8 wide and 4 deep is taken for a room and framed by a fixed cube of 4.6
            // instead of its bounds.
            if (size.X > 8 && size.Z > 4)
                (middle, size) = (new(0, 1.7f, 0), new(4.6f)); // a room: what stands in its middle counts
            // Less deep than a twentieth of its height, such as 2 high and under .1 deep: seen
            // straight on, as a slanted view would only foreshorten it.
            bool isFlat = size.Z < .05f * size.Y;
            var from = isFlat ? -Vector3.UnitZ : Vector3.Normalize(new(.4f, .35f, path.Contains("/Room/") ? 1 : -1)); // furniture looks along +z
            // Half of what must be visible. A solid of 1 by 2 by 2 has a diagonal of 3, which
            // gives 1.26.
            float half = isFlat ? Math.Max(size.X, size.Y) / 2 : size.Length() * .42f;
            // Six halves away, with an angle to match, shows one half on either side of the
            // middle, as in RoomSheets but with stronger perspective.
            stage.Look(middle + from * 6 * half, middle, 2 * MathF.Atan(1 / 6f) * 180 / MathF.PI);
        }
        Loop.Frame(1 / 30.0);
        var picture = stage.Draw(Size, Size);
        EngineObject.DestroyNow(made);
        return picture;
    }
}
