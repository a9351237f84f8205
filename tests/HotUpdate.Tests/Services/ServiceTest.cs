using System;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests;

/// <summary>Looks at what leaves for the host, as it stands on the pipe.</summary>
public abstract class ServiceTest : FeatureTest
{
    /// <summary>Parameters of every call of "Service/action" so far, as text.</summary>
    protected string[] Sent(string call) => Calls(call).Select(c => Json.Write(c["params"])).ToArray();

    protected string SentBy(Action action, string call)
    {
        int before = Sent(call).Length;
        action();
        return Assert.Single(Sent(call)[before..]);
    }

    protected JToken OptionsOf(string call) => Calls(call).Last()["options"];

    JToken[] Calls(string call) => Host.Arrived
        .Where(e => (string)e["type"] == "invokeService")
        .Select(e => Json.Parse((string)e["body"]))
        .Where(b => $"{b["name"]}/{b["params"]["action"]}" == call)
        .Select(b => b["params"])
        .ToArray();

    /// <summary>What the host gets for a call of a served service.</summary>
    protected JToken Answer(string service, string action, object parameters = null)
    {
        string seq = Host.Call(service, action, parameters);
        Until(() => Host.Replies.ContainsKey(seq));
        return Host.Replies[seq];
    }
}
