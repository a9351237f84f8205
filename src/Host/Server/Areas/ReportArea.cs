using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>What people find wrong with others and with posts.</summary>
sealed class ReportArea : IServerArea
{
    const int LongestRecord = 20_000;
    readonly ServerTools tools;

    public ReportArea(ServerTools tools)
    {
        this.tools = tools;
        tools.Store.Run($"create table if not exists report(id integer primary key, user text not null, about text not null, reason text not null, record text not null, at integer not null)");
    }

    public void Map(Routes routes) => routes.Json("phone/report", Report);

    JToken Report(ServerRequest request)
    {
        var record = Json.Text(request.Parameters["request"]);
        if (record.Length > LongestRecord) throw new ServerError(ServerError.Malformed, "the record is too long");
        var about = Json.Object(request.Parameters["request"]).Get("reportedUserId", "");
        tools.Store.Run($"insert into report(user, about, reason, record, at) values({request.User}, {about}, {request.Id("reason")}, {record}, {tools.NowMs})");
        return new JObject { ["reported"] = true, ["reason"] = request.Id("reason") };
    }
}
