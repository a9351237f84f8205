/*
 * Turns JSON into sprites for two loaders, which share Read and Numbers. SpriteLoader makes one
 * sprite named after its file; AtlasLoader makes one for each entry under "sprites", named by its
 * key, and gathers them in a SpriteAtlas.
 */
using System.Collections.Generic;
using System.Numerics;
using Newtonsoft.Json.Linq;

namespace Engine;

/// <summary>
/// Sprites from files. Any picture can be asked for as a sprite; a ".sprite" names a part of one:
/// <c>{"texture": "ui/bubble.png", "rect": [0, 0, 64, 64], "border": [20, 20, 20, 20], "pivot": [0.5, 0.5], "pixelsPerUnit": 100}</c>.
/// An ".atlas" holds several by name: <c>{"texture": "ui/icons.png", "sprites": {"heart": {"rect": [0, 0, 48, 48]}}}</c>.
/// </summary>
static class SpriteFiles
{
    static Sprite Read(AssetSource source, JObject json, string texturePath, string name)
    {
        // A sprite's own "texture" goes before the atlas's, so one entry can use another picture.
        // A texture that isn't found stops the load.
        var texture = source.Load<Texture2D>((string)json["texture"] ?? texturePath)
            ?? throw new System.IO.FileNotFoundException($"{source.Path}: no texture for {name}");
        // Without a "rect" the sprite covers the whole texture.
        var rect = Numbers(json["rect"], 0, 0, texture.Width, texture.Height);
        var pivot = Numbers(json["pivot"], 0.5f, 0.5f, 0, 0);
        return new Sprite(
            texture,
            new(rect.X, rect.Y, rect.Z, rect.W),
            new(pivot.X, pivot.Y),
            (float?)json["pixelsPerUnit"] ?? 100,
            Numbers(json["border"], 0, 0, 0, 0))
        {
            Name = name,
            Padding = Numbers(json["padding"], 0, 0, 0, 0),
        };
    }

    /// <summary>
    /// Missing numbers keep their defaults and those past the fourth are ignored: a border of [8]
    /// becomes 8, 0, 0, 0.
    /// </summary>
    static Vector4 Numbers(JToken list, float x, float y, float z, float w)
    {
        var result = new Vector4(x, y, z, w);
        if (list is JArray array)
            for (int i = 0; i < array.Count && i < 4; i++)
                result[i] = (float)array[i];
        return result;
    }

    internal sealed class SpriteLoader : JsonLoader
    {
        protected override EngineObject Create(AssetSource source, JObject file) =>
            Read(source, file, null, System.IO.Path.GetFileNameWithoutExtension(source.Path));
    }

    internal sealed class AtlasLoader : JsonLoader
    {
        protected override EngineObject Create(AssetSource source, JObject file)
        {
            var sprites = new List<Sprite>();
            // The key must reach the sprite as its name, since SpriteAtlas files sprites by Name
            // and a later equal name replaces the earlier.
            foreach (var (name, value) in (JObject)file["sprites"])
                sprites.Add(Read(source, (JObject)value, (string)file["texture"], name));
            return new SpriteAtlas(sprites) { Name = System.IO.Path.GetFileNameWithoutExtension(source.Path) };
        }
    }
}
