using System.Collections.Generic;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>
/// Parameters that pages leave for a 3D page which asks for them once it stands: by container, under "Service#Action".
/// </summary>
public sealed class SceneShareStorage
{
    readonly Dictionary<(string Container, string Key), string> values = [];

    public void Put(string container, string key, JToken parameters) => values[(container, key)] = Json.Text(parameters);

    public void Forget(string container)
    {
        foreach (var (key, _) in values)
            if (key.Container == container) values.Remove(key);
    }

    internal sealed class Service : HostService
    {
        public Service(SceneShareStorage storage) : base("SceneShareStorage") => On("valueForKey", p =>
        {
            var key = p.Get("key", "");
            return storage.values.TryGetValue((p.Get("containerId", ""), key), out var text) ? new JObject { [key] = text } : new JObject();
        });
    }
}
