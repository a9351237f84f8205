/*
 * Passes two kinds of request on to the server, plain JSON and protobuf in Base64, both under the
 * user that Account.Within supplies and both through InTime. InTime numbers each attempt, limits
 * the wait and remembers the number when the server fails, so that a repeat carries the same one.
 * Protobuf requests also run inside Envelope, which turns server errors into a Result, while plain
 * requests let them through as exceptions.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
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
    /// <summary>
    /// In seconds, for requests whose own timeout isn't above 0 and below 600.
    /// </summary>
    const double UsualTimeout = 10;

    /// <summary>The servers speak protobuf in families, whose paths may be alike.</summary>
    static readonly string[] Families = ["", "ludo/", "median/", "ktv/"];

    /// <summary>Whoever hasn't tried the same again by then has given it up.</summary>
    static readonly TimeSpan patience = TimeSpan.FromMinutes(5);

    readonly HostLoop loop;

    /// <summary>Attempts whose answer got lost. By them the server knows what it has done already.</summary>
    readonly Dictionary<(string User, string Wish), (string Attempt, TimeSpan At)> lost = [];

    long attempts;

    public ServerService(PhoneServer server, Account account, HostLoop loop) : base("NAServerReq")
    {
        this.loop = loop;
        On("request", (p, options) => account.Within(user => InTime(user, p, attempt => server.Request(user, options.Get("method", "GET"), p.Get("path", ""), Json.Object(p["parameters"]), attempt))));
        On("pbRequest", async p =>
        {
            // An index into Families: 1 with the path "/room/enter/" asks for "ludo/room/enter". A
            // number out of range throws before Envelope begins, so it doesn't come back as a
            // Result.
            var family = p.Get<int>("apiServiceType");
            if (family < 0 || family >= Families.Length) throw new ServerError(ServerError.Malformed, "no such server family");
            return new JObject { ["pbResult"] = Convert.ToBase64String((await Envelope(p, async message =>
                await account.Within(user => InTime(user, p, attempt => server.Request(user, Families[family] + p.Get("path", "").Trim('/'), message, attempt))))).ToByteArray()) };
        });
    }

    static async Task<Result> Envelope(JObject parameters, Func<byte[], Task<IMessage>> request)
    {
        try
        {
            var message = Convert.FromBase64String(Json.Object(parameters["parameters"]).Get("pbString", ""));
            var answer = await request(message);
            var result = new Result { Code = (int)Code.ScSuccess, Msg = "success" };
            // Without an answer Data stays unset, and the code still says success.
            if (answer != null) result.Data = Any.Pack(answer);
            return result;
        }
        catch (FormatException e) { return new Result { Code = (int)Code.ScParameterInvalid, Msg = e.Message }; }
        catch (ServerError e) { return new Result { Code = e.Code, Msg = e.Message, Reason = e.Reason }; }
    }

    /// <summary>
    /// The same user, path and parameters make the same wish. If attempt "7" ends with a 503, the
    /// same wish within five minutes goes out as "7" again; later it gets a fresh number.
    /// </summary>
    async Task<T> InTime<T>(string user, JObject parameters, Func<string, Task<T>> ask)
    {
        (string, string) Wish() => (user, parameters.Get("path", "") + Json.Text(parameters["parameters"]));
        // With nothing lost the parameters needn't be written out as text. Remove takes the entry
        // out, so it comes back only if this attempt fails too.
        var attempt = lost.Count > 0 && lost.Remove(Wish(), out var before) && loop.Now - before.At < patience
            ? before.Attempt : (++attempts).ToString(CultureInfo.InvariantCulture);
        try
        {
            var request = ask(attempt);
            if (request.IsCompleted) return await request;
            var seconds = parameters.Get<double>("timeout");
            var first = await Task.WhenAny(request, loop.Delay(seconds is > 0 and < 600 ? seconds : UsualTimeout));
            // Only the waiting ends here: the request isn't cancelled, and an answer that comes
            // later is dropped.
            return first == request ? await request : throw new ServerError(ServerError.TimedOut, "the server didn't answer in time");
        }
        catch (ServerError e) when (e.Code is >= 500 and < 600)
        {
            lost[Wish()] = (attempt, loop.Now);
            throw;
        }
    }
}
