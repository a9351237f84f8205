/*
 * Dresses an avatar in a look and draws it with the engine. Draw makes a stage for one picture,
 * has Stand fill it and disposes of it; Stand can also put a person into a scene that a caller
 * owns. Both rely on a cache of built models that all callers share for as long as the program
 * runs.
 */
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Content.Avatar;
using Content.Modelling;
using Content.Modelling.Preview;

namespace Content.Sheets;

/// <summary>Avatars as the engine draws them.</summary>
static class Portrait
{
    /// <summary>
    /// Concurrent because Prepare fills it from several threads. Two threads may build the same
    /// model at once, but both get the one that was stored.
    /// </summary>
    static readonly ConcurrentDictionary<string, Model> models = [];

    /// <summary>Models many pieces at once; others are made when they are first worn.</summary>
    public static void Prepare(IEnumerable<string> names) => Parallel.ForEach(names.Distinct().ToArray(), n => Of(n));

    static Model Of(string name) => models.GetOrAdd(name, AvatarLibrary.Build);

    /// <param name="shape">Of the face; or none.</param>
    public static Picture Draw(Look look, string view, string pose, int width, int height, string shape = null)
    {
        var camera = View.Stage(view);
        // Eye and target move together, so the camera follows a pose that shifts the body without
        // changing its angle.
        var shift = Poses.All[pose].Shift * .9f;
        using var stage = new EngineStage(camera.Eye + shift, camera.Target + shift, camera.FieldOfView);
        Stand(stage, look, pose, shape);
        return stage.Draw(width, height);
    }

    /// <summary>Puts one into a scene.</summary>
    public static void Stand(EngineStage stage, Look look, string pose, string shape = null)
    {
        string[] names = [AvatarBody.BodyName, AvatarBody.HeadName, .. look.Wears];
        // Body and head are built here along with the clothes, so the Select below only reads the
        // cache.
        Prepare(names);
        Model[] worn = [.. names.Select(Of)];
        var colours = new Stage();
        look.Colour(colours);
        var shapes = new Dictionary<string, float>();
        // Any hat among the worn sets the head's hat shape to full weight.
        if (worn.Any(m => m.Facts.ContainsKey("IsHat")))
            shapes[FaceShapes.Name(FaceShapes.Hat, 0)] = 1;
        if (shape != null)
            shapes[FaceShapes.Name(shape, 0)] = 1;
        PreviewCommand.Dress(stage, colours, Poses.All[pose], worn, 0, shapes);
    }

    /// <summary>"top_heart_sweater" is a "Heart sweater".</summary>
    public static string Title(string name)
    {
        // Without an underscore IndexOf gives -1, so the slice starts at 0 and keeps the whole
        // name.
        string words = name[(name.IndexOf('_') + 1)..].Replace('_', ' ');
        return char.ToUpperInvariant(words[0]) + words[1..];
    }
}
