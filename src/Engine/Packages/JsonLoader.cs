/*
 * Splits loading in two: Prepare parses the stream into a JObject, and subclasses build the asset
 * from it.
 */
using System.IO;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Engine;

/// <summary>Loads one kind of file that is a JSON object.</summary>
abstract class JsonLoader : AssetLoader
{
    static readonly JsonLoadSettings plain = new() { LineInfoHandling = LineInfoHandling.Ignore };

    public sealed override object Prepare(string path, Stream file)
    {
        using var reader = new JsonTextReader(new StreamReader(file));
        // Throws when the root is not an object, so the cast in Create can rely on the type.
        return JObject.Load(reader, plain);
    }

    public sealed override EngineObject Create(AssetSource source, object prepared) => Create(source, (JObject)prepared);

    protected abstract EngineObject Create(AssetSource source, JObject file);
}
