using System;
using System.IO;
using System.Linq;
using System.Numerics;
using Content.Modelling.Preview;
using Engine;
using Stage = Content.Modelling.Preview.Stage;

namespace Content.Sheets;

/// <summary>Models and effects that aren't worn.</summary>
static class ThingSheets
{
    static readonly string[] folders = ["Assets/GameRes/Chat/", "Assets/GameRes/Effect/", "Assets/GameRes/Room/", "Assets/GameRes/Prop/"];

    public static void Make(string repository, string folder)
    {
        using (new EngineStage(default, Vector3.UnitZ, 20))
            BuiltAssets.Open(repository);
        var board = new Board("Things and effects", 5, 380, 380);
        foreach (string path in BuiltAssets.Paths.Where(p => p.EndsWith(".prefab") && !p.Contains("/Skills/") && folders.Any(p.StartsWith)).Order(StringComparer.Ordinal))
            board.Add(Path.GetFileNameWithoutExtension(path).Replace('_', ' '), Draw(path));
        board.Save($"{folder}/things.png");
    }

    static Picture Draw(string path)
    {
        var view = new Vector3(.5f, .4f, -1);
        using var stage = new EngineStage(view, default, 24);
        var made = (SceneObject)EngineObject.Instantiate(BuiltAssets.Load<SceneObject>(path));
        foreach (var effect in made.GetAllInChildren<ParticleSystem>())
            effect.Simulate(1.2f, true);
        Loop.Frame(1 / 30.0);
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var renderer in made.GetAllInChildren<Renderer>())
        {
            var bounds = renderer.Bounds;
            (low, high) = (Vector3.Min(low, bounds.Min), Vector3.Max(high, bounds.Max));
        }
        var middle = (low + high) / 2;
        float far = Math.Max(.3f, (high - low).Length()) * 2.2f;
        stage.Look(middle + Vector3.Normalize(view) * far, middle, 26);
        var picture = stage.Draw(380, 380);
        EngineObject.DestroyNow(made);
        return picture;
    }
}
