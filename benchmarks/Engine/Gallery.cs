/*
 * Renders UI templates from their source files. Picture makes a canvas, places a copy of the
 * template from Load on it and steps frames before taking the picture. Load calls itself for the
 * assets that a template names and keeps the results in assets, so that a file used again is not
 * read again.
 */
using System;
using System.Collections.Generic;
using System.IO;
using Engine;
using Newtonsoft.Json.Linq;

namespace Benchmarks;

/// <summary>Pictures of UI templates.</summary>
static class Gallery
{
    static readonly Dictionary<string, EngineObject> assets = [];

    public static Canvas MakeCanvas()
    {
        var root = new SceneObject("Canvas", null, ui: true);
        root.Add<CanvasScaler>();
        new SceneObject("Events").Add<EventSystem>();
        return root.Add<Canvas>();
    }

    /// <summary>A template read from its source; other assets are looked for beside it.</summary>
    public static EngineObject Load(string path)
    {
        // The full path is the key, so a relative and an absolute path to one file find the same
        // entry.
        path = Path.GetFullPath(path);
        if (assets.TryGetValue(path, out var known))
            return known;
        if (!path.EndsWith(".prefab"))
            return assets[path] = new Sprite(TextureFile.Decode(File.ReadAllBytes(path)));
        var reader = new TemplateReader(path, (name, _) => Load(Path.Combine(Path.GetDirectoryName(path), name)));
        var template = reader.Read(JObject.Parse(File.ReadAllText(path)));
        foreach (var problem in reader.Problems)
            Console.Error.WriteLine(problem);
        return assets[path] = template;
    }

    /// <summary>As it opens, or while a finger drags it up by so many pixels.</summary>
    public static Texture2D Picture(string path, float drag = 0)
    {
        var canvas = MakeCanvas();
        EngineObject.Instantiate((SceneObject)Load(path), canvas.Transform);
        for (int i = 0; i < 20; i++)
            Loop.Frame(1 / 30.0);
        // Eleven steps from the middle of the screen: a drag of 300 moves the finger by 30 a
        // frame. It is still down when the picture is taken.
        for (int i = 0; drag != 0 && i <= 10; i++)
        {
            Input.FeedMouse(new(Screen.Width / 2f, Screen.Height / 2f + drag * i / 10), true);
            Loop.Frame(1 / 30.0);
        }
        return Drawing.TakePicture(null, null);
    }
}
