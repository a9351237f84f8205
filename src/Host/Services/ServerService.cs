using System;
using System.Threading.Tasks;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Host.Bridge;
using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>Carries the 3D part's requests to the server, and ends those that take too long.</summary>
sealed class ServerService : HostService
{
    const double UsualTimeout = 10;
    readonly PhoneServer server;
    readonly Account account;
    readonly HostLoop loop;

    public ServerService(PhoneServer server, Account account, HostLoop loop) : base("NAServerReq")
    {
        (this.server, this.account, this.loop) = (server, account, loop);
        On("request", async (p, options) =>
        {
            try { return await InTime(server.Request(account.UserId, options.Get("method", "GET"), p.Get("path", ""), Json.Object(p["parameters"])), p); }
            catch (ServerError e) { throw new ServiceError(e.Code, e.Message, e.Result); }
        });
    }

    async Task<T> InTime<T>(Task<T> request, JObject parameters)
    {
        if (request.IsCompleted) return await request;
        var seconds = parameters.Get<double>("timeout");
        var first = await Task.WhenAny(request, loop.Delay(seconds is > 0 and < 600 ? seconds : UsualTimeout));
        return first == request ? await request : throw new ServerError(ServerError.TimedOut, "the server didn't answer in time");
    }
}
