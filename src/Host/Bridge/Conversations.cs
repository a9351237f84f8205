using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.Bridge;

/// <summary>The group conversations that this phone is in. What it misses while it is out of reach comes later, in order and once.</summary>
sealed class Conversations(Func<string, JObject, Task<JToken>> ask, Action<JObject> deliver, Action<string> log)
{
    /// <summary>The last line heard of each.</summary>
    readonly Dictionary<string, long> heard = new(StringComparer.Ordinal);
    readonly List<JObject> waiting = [];
    bool isCatchingUp;

    public void Enter(string group) => heard.TryAdd(group, 0);

    public void Leave(string group) => heard.Remove(group);

    public void Hear(JObject message)
    {
        var (group, version) = (message.Get("targetId", ""), message.Get("msgVersion", 0L));
        if (isCatchingUp)
        {
            waiting.Add(message);
            return;
        }
        if (heard.GetValueOrDefault(group) >= version) return;
        heard[group] = version;
        deliver(message);
    }

    public async void CatchUp()
    {
        if (isCatchingUp) return;
        isCatchingUp = true;
        var missed = new List<JObject>();
        foreach (var (group, version) in heard.ToList())
        {
            try { missed.AddRange(((JArray)await ask("phone/group/missed", new JObject { ["group"] = group, ["version"] = version })).OfType<JObject>()); }
            catch (ServerError e)
            {
                // Offline again, or no longer there.
                if (e.Code == ServerError.NotFound) heard.Remove(group);
                else log("Missed lines can't be had: " + e.Message);
            }
        }
        isCatchingUp = false;
        List<JObject> all = [.. missed, .. waiting];
        waiting.Clear();
        foreach (var message in all) Hear(message);
    }
}
