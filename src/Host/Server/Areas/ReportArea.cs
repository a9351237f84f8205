using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>What people find wrong with others and with posts, and what of their own has to be reviewed.</summary>
sealed class ReportArea : IServerArea
{
    const int LongestRecord = 20_000;
    const string Review = "review";

    readonly ServerTools tools;

    public ReportArea(ServerTools tools)
    {
        this.tools = tools;
        tools.Store.Run($"create table if not exists report(id integer primary key, user text not null, about text not null, reason text not null, record text not null, at integer not null)");
    }

    public void Map(Routes routes)
    {
        routes.Json("phone/report", r => Keep(r, Json.Object(r.Parameters["request"]).Get("reportedUserId", ""), r.Id("reason"), r.Parameters["request"]));
        routes.Json("api/proxy/audit/business/panorama/ship/save", r => Keep(r, r.Id("businessId"), Review, r.Parameters));
        routes.Json("api/proxy/audit-outer/audit/add", r => Keep(r, r.Parameters.Get("businessId", ""), Review, r.Parameters));
    }

    JToken Keep(ServerRequest request, string about, string reason, JToken content)
    {
        var record = Json.Text(content);
        if (record.Length > LongestRecord) throw new ServerError(ServerError.Malformed, "the record is too long");
        tools.Store.Run($"insert into report(user, about, reason, record, at) values({request.User}, {about}, {reason}, {record}, {tools.NowMs})");
        return new JObject { ["reported"] = true, ["reason"] = reason };
    }
}
