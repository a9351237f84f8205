/*
 * Finds a file in the resources folder by its short path, prepares and creates it in one go on the
 * calling thread, and keeps the result for later calls. References inside an asset come back
 * through Load, so they resolve in the same folder.
 */
using System;
using System.Collections.Generic;
using System.IO;

namespace Engine;

/// <summary>Resources that come with the program outside the packages, by short path without an extension.</summary>
public static class BuiltInAssets
{
    /// <summary>
    /// Keyed by the path as it was asked for; an entry whose asset has become null is loaded again.
    /// </summary>
    static readonly Dictionary<string, EngineObject> loaded = [];

    public static T Load<T>(string path) where T : EngineObject => (T)Load(path, typeof(T));

    /// <summary>With or without its ending. Null when there is none.</summary>
    public static EngineObject Load(string path, Type type)
    {
        if (!loaded.TryGetValue(path, out var asset) || asset == null)
        {
            string folder = Path.Combine(Runtime.PackagedFolder, "resources", Path.GetDirectoryName(path) ?? "");
            string name = Path.GetFileName(path);
            if (!Directory.Exists(folder))
                return null;
            // The pattern is too wide by itself: "icon*" also finds icon2.png, which the
            // comparison with the exact name drops.
            string file = Array.Find(Directory.GetFiles(folder, name + "*"), f => Path.GetFileNameWithoutExtension(f) == name || Path.GetFileName(f) == name);
            if (file == null)
                return null;
            var loader = AssetLoader.Of(file);
            using (var stream = File.OpenRead(file))
                asset = loader.Create(new AssetSource { Path = path, Find = Load }, loader.Prepare(file, stream));
            if (asset is not SceneObject)
                asset.Name = name;
            loaded[path] = asset;
        }
        return type.IsInstanceOfType(asset) ? asset : AssetLoader.View(asset, type);
    }
}
