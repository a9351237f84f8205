using System;
using System.Collections.Generic;
using System.Threading.Tasks;
using Newtonsoft.Json.Linq;

namespace Host.Server;

/// <summary>The table from path to handler.</summary>
public sealed class Routes
{
    readonly Dictionary<string, Func<ServerRequest, Task<JToken>>> json = new(StringComparer.Ordinal);
    readonly Dictionary<string, Func<ServerRequest, Task<Google.Protobuf.IMessage>>> protobuf = new(StringComparer.Ordinal);

    public void Json(string path, Func<ServerRequest, Task<JToken>> handler) => json.Add(path, handler);

    public void Json(string path, Func<ServerRequest, JToken> handler) => json.Add(path, r => Task.FromResult(handler(r)));

    public void Protobuf(string path, Func<ServerRequest, Task<Google.Protobuf.IMessage>> handler) => protobuf.Add(path, handler);

    public bool TryJson(string path, out Func<ServerRequest, Task<JToken>> handler) => json.TryGetValue(path, out handler);

    public bool TryProtobuf(string path, out Func<ServerRequest, Task<Google.Protobuf.IMessage>> handler) => protobuf.TryGetValue(path, out handler);
}
