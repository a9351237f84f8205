using System;
using System.Threading.Tasks;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Host.Bridge;
using Host.Server;
using Kivoro.Base.Protobuf;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>Carries the 3D part's requests to the server, and ends those that take too long.</summary>
sealed class ServerService : HostService
{
    const double UsualTimeout = 10;

    /// <summary>The servers speak protobuf in families, whose paths may be alike.</summary>
    static readonly string[] Families = ["", "ludo/", "median/", "ktv/"];

    readonly HostLoop loop;

    public ServerService(PhoneServer server, Account account, HostLoop loop) : base("NAServerReq")
    {
        this.loop = loop;
        On("request", (p, options) => InTime(server.Request(account.UserId, options.Get("method", "GET"), p.Get("path", ""), Json.Object(p["parameters"])), p));
        On("pbRequest", async p =>
        {
            var family = p.Get<int>("apiServiceType");
            if (family < 0 || family >= Families.Length) throw new ServerError(ServerError.Malformed, "no such server family");
            return new JObject { ["pbResult"] = Convert.ToBase64String((await Envelope(p, async message =>
                await InTime(server.Request(account.UserId, Families[family] + p.Get("path", "").Trim('/'), message), p))).ToByteArray()) };
        });
    }

    static async Task<Result> Envelope(JObject parameters, Func<byte[], Task<IMessage>> request)
    {
        try
        {
            var message = Convert.FromBase64String(Json.Object(parameters["parameters"]).Get("pbString", ""));
            var answer = await request(message);
            var result = new Result { Code = (int)Code.ScSuccess, Msg = "success" };
            if (answer != null) result.Data = Any.Pack(answer);
            return result;
        }
        catch (FormatException e) { return new Result { Code = (int)Code.ScParameterInvalid, Msg = e.Message }; }
        catch (ServerError e) { return new Result { Code = e.Code, Msg = e.Message, Reason = e.Reason }; }
    }

    async Task<T> InTime<T>(Task<T> request, JObject parameters)
    {
        if (request.IsCompleted) return await request;
        var seconds = parameters.Get<double>("timeout");
        var first = await Task.WhenAny(request, loop.Delay(seconds is > 0 and < 600 ? seconds : UsualTimeout));
        return first == request ? await request : throw new ServerError(ServerError.TimedOut, "the server didn't answer in time");
    }
}
