using System.Text;
using Newtonsoft.Json.Linq;

namespace Engine;

/// <summary>Loads one kind of file that is a JSON object.</summary>
abstract class JsonLoader : AssetLoader
{
    static readonly JsonLoadSettings plain = new() { LineInfoHandling = LineInfoHandling.Ignore };

    public sealed override object Prepare(string path, byte[] bytes) => JObject.Parse(Encoding.UTF8.GetString(bytes), plain);

    public sealed override EngineObject Create(AssetSource source, object prepared) => Create(source, (JObject)prepared);

    protected abstract EngineObject Create(AssetSource source, JObject file);
}
