using System;
using System.Collections.Generic;
using System.Threading.Tasks;
using Google.Protobuf;
using Newtonsoft.Json.Linq;

namespace Host.Server;

/// <summary>
/// The table from path to handler. A handler that answers at once runs in a transaction: when it throws, it has changed nothing.
/// One that waits takes its own transactions. Before either, the room that the request names has let its sender in (<see cref="Doors"/>).
/// </summary>
public sealed class Routes
{
    readonly Dictionary<string, Handler> json = new(StringComparer.Ordinal), protobuf = new(StringComparer.Ordinal);

    /// <param name="AsksItself">It has to work for who may not come in, or names a room otherwise.</param>
    /// <param name="IsOnce">It pays, uses up, makes or takes away something: who tries it again, because the answer got lost, gets the first answer, and nothing happens twice.</param>
    public readonly record struct Handler(Func<ServerRequest, object> Now, Func<ServerRequest, Task<object>> Later, bool AsksItself = false, bool IsOnce = false);

    public void Json(string path, Func<ServerRequest, JToken> handler, bool asksItself = false, bool once = false) => json.Add(path, new(handler, null, asksItself, once));

    public void Json(string path, Func<ServerRequest, Task<JToken>> handler) => json.Add(path, new(null, async r => await handler(r)));

    public void Protobuf(string path, Func<ServerRequest, IMessage> handler, bool once = false) => protobuf.Add(path, new(handler, null, IsOnce: once));

    public void Protobuf(string path, Func<ServerRequest, Task<IMessage>> handler) => protobuf.Add(path, new(null, async r => await handler(r)));

    internal bool Find(ServerRequest request, out Handler handler) =>
        (request.Protobuf == null ? json : protobuf).TryGetValue(request.Path, out handler);
}
