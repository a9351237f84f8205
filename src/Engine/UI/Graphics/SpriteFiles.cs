using System.Collections.Generic;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Text;
using Newtonsoft.Json.Linq;

namespace Engine;

/// <summary>
/// Sprites from files. Any picture can be asked for as a sprite; a ".sprite" names a part of one:
/// <c>{"texture": "ui/bubble.png", "rect": [0, 0, 64, 64], "border": [20, 20, 20, 20], "pivot": [0.5, 0.5], "pixelsPerUnit": 100}</c>.
/// An ".atlas" holds several by name: <c>{"texture": "ui/icons.png", "sprites": {"heart": {"rect": [0, 0, 48, 48]}}}</c>.
/// </summary>
static class SpriteFiles
{
#pragma warning disable CA2255
    [ModuleInitializer]
    internal static void Register()
    {
        AssetLoader.RegisterView<Texture2D, Sprite>(static texture => new Sprite(texture));
        AssetLoader.Register(new SpriteLoader(), ".sprite");
        AssetLoader.Register(new AtlasLoader(), ".atlas");
    }

    static Sprite Read(AssetSource source, JObject json, string texturePath, string name)
    {
        var texture = source.Load<Texture2D>((string)json["texture"] ?? texturePath)
            ?? throw new System.IO.FileNotFoundException($"{source.Path}: no texture for {name}");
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

    static Vector4 Numbers(JToken list, float x, float y, float z, float w)
    {
        var result = new Vector4(x, y, z, w);
        if (list is JArray array)
            for (int i = 0; i < array.Count && i < 4; i++)
                result[i] = (float)array[i];
        return result;
    }

    abstract class JsonLoader : AssetLoader
    {
        public override object Prepare(string path, byte[] bytes) => JObject.Parse(Encoding.UTF8.GetString(bytes));
    }

    sealed class SpriteLoader : JsonLoader
    {
        public override EngineObject Create(AssetSource source, object prepared) =>
            Read(source, (JObject)prepared, null, System.IO.Path.GetFileNameWithoutExtension(source.Path));
    }

    sealed class AtlasLoader : JsonLoader
    {
        public override EngineObject Create(AssetSource source, object prepared)
        {
            var json = (JObject)prepared;
            var sprites = new List<Sprite>();
            foreach (var (name, value) in (JObject)json["sprites"])
                sprites.Add(Read(source, (JObject)value, (string)json["texture"], name));
            return new SpriteAtlas(sprites) { Name = System.IO.Path.GetFileNameWithoutExtension(source.Path) };
        }
    }
}
