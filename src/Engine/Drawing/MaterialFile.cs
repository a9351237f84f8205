/*
 * Builds a material from a parsed JSON object: Create finds the shader, sets queue and keywords,
 * and passes each property to Set, which chooses the kind of value by its JSON type. Other assets
 * named in the file are loaded through the same source.
 */
using System.IO;
using System.Numerics;
using Newtonsoft.Json.Linq;

namespace Engine;

/// <summary>
/// Reads "*.mat" files: { "shader": "UI/Default" or the path of a shader, "queue": 3000, "keywords": ["A"],
/// "properties": { "_Color": "#FF8800", "_Width": 2, "_Offset": [0, 1], "_MainTex": "Assets/picture.png" } }.
/// </summary>
sealed class MaterialFile : JsonLoader
{
    protected override EngineObject Create(AssetSource source, JObject file)
    {
        string shader = (string)file["shader"];
        // Only a name ending in ".shader" is loaded as an asset; any other is looked up by the
        // shader's name.
        var material = new Material(shader.EndsWith(".shader") ? source.Load<Shader>(shader) : Shader.Find(shader)) { Name = Path.GetFileNameWithoutExtension(source.Path) };
        if (file["queue"] is { } queue)
            material.RenderQueue = (int)queue;
        // A missing list, or one that is no array, counts as empty.
        foreach (var keyword in file["keywords"] as JArray ?? [])
            material.SetKeyword((string)keyword, true);
        foreach (var (name, value) in file["properties"] as JObject ?? [])
            Set(material, name, value, source);
        return material;
    }

    static void Set(Material material, string name, JToken value, AssetSource source)
    {
        switch (value.Type)
        {
            // Must stand before the plain string case, or colours would be loaded as textures.
            case JTokenType.String when ((string)value).StartsWith('#'):
                material.SetColor(name, Color.Parse((string)value));
                break;
            case JTokenType.String:
                material.SetTexture(name, source.Load<Texture>((string)value));
                break;
            case JTokenType.Array:
                var v = value.ToObject<float[]>();
                // Missing numbers become zero, so [0, 1] gives (0, 1, 0, 0); at least one is
                // needed.
                material.SetVector(name, new Vector4(v[0], v.Length > 1 ? v[1] : 0, v.Length > 2 ? v[2] : 0, v.Length > 3 ? v[3] : 0));
                break;
            default:
                material.SetFloat(name, (float)value);
                break;
        }
    }
}
