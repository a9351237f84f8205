/*
 * Turns JSON files into engine objects in two steps: Prepare parses the bytes, then Create looks
 * up a maker by the file's "type" and lets it build the object. The module initializer registers
 * the loader for its extension, and Add extends or replaces entries in the shared table of makers.
 * A font that isn't installed or a picture that doesn't load is logged and the rest is still read,
 * while an unknown type throws.
 */
using System;
using System.Collections.Generic;
using System.Runtime.CompilerServices;
using System.Text;
using Newtonsoft.Json.Linq;

namespace Engine;

/// <summary>
/// Reads "*.asset" files: JSON whose "type" says what it is. Fonts and text pictures are known from the start; see docs/text.md.
/// </summary>
public sealed class TextAssetFile : AssetLoader
{
    static readonly Dictionary<string, Func<AssetSource, JObject, EngineObject>> makers = new()
    {
        ["FontAsset"] = ReadFont,
        ["SpriteAsset"] = ReadSprites,
    };

#pragma warning disable CA2255
    [ModuleInitializer]
    internal static void Register() => Register(new TextAssetFile(), ".asset");

    /// <summary>Makes another type of file known.</summary>
    public static void Add(string type, Func<AssetSource, JObject, EngineObject> make) => makers[type] = make;

    public override object Prepare(string path, byte[] bytes) => JObject.Parse(Encoding.UTF8.GetString(bytes));

    public override EngineObject Create(AssetSource source, object prepared)
    {
        var file = (JObject)prepared;
        // TryGetValue throws on a null key, so a file without a type is looked up under an empty
        // name.
        return makers.TryGetValue((string)file["type"] ?? "", out var make)
            ? make(source, file)
            : throw new FormatException($"{source.Path}: what is a \"{file["type"]}\"?");
    }

    static FontAsset ReadFont(AssetSource source, JObject file)
    {
        string name = (string)file["family"];
        var family = FontFamily.Find(name);
        if (family == null)
            Log.Warning($"{source.Path}: the font {name} isn't installed, {FontAsset.Default.Family.Name} stands in");
        var font = new FontAsset(family ?? FontAsset.Default.Family, (int?)file["weight"] ?? 400) { Name = System.IO.Path.GetFileNameWithoutExtension(source.Path) };
        if ((bool?)file["scene"] == true)
            font.Material.Shader = TextMaterial.World;
        // The JSON type of each value picks the setter: text is parsed as a colour, true or false
        // switches a keyword, and the rest must convert to a number.
        foreach (var (property, value) in file["material"] as JObject ?? [])
            if (value.Type == JTokenType.String)
                font.Material.SetColor(property, Color.Parse((string)value));
            else if (value.Type == JTokenType.Boolean)
                font.Material.SetKeyword(property, (bool)value);
            else
                font.Material.SetFloat(property, (float)value);
        // Fallbacks are added in the order of the file, and those that load as null are left out.
        foreach (var path in file["fallbacks"] as JArray ?? [])
            if (source.Load<FontAsset>((string)path) is { } fallback)
                font.Fallbacks.Add(fallback);
        return font;
    }

    static SpriteAsset ReadSprites(AssetSource source, JObject file)
    {
        string name = System.IO.Path.GetFileNameWithoutExtension(source.Path);
        var sprites = (bool?)file["emoji"] == true ? SpriteAsset.FromSystem() ?? new SpriteAsset() : new SpriteAsset();
        sprites.Name = name;
        foreach (var (sprite, value) in file["sprites"] as JObject ?? [])
        {
            // An entry is either the picture's path itself or an object with "picture" and
            // "height". Without a path it becomes a blank whose width defaults to its height:
            // {"height": 2} gives 2 by 2, and a null entry gives 1.1 by 1.1.
            string path = (string)(value as JObject)?["picture"] ?? (value.Type == JTokenType.String ? (string)value : null);
            float height = (float?)(value as JObject)?["height"] ?? 1.1f;
            if (path == null)
                sprites.AddBlank(sprite, (float?)(value as JObject)?["width"] ?? height, height);
            else if (source.Load<Texture2D>(path) is { } picture)
                sprites.Add(sprite, picture, height);
            else
                Log.Error($"{source.Path}: no picture \"{path}\"");
        }
        return sprites;
    }
}
