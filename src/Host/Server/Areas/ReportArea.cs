/*
 * Files reports and review requests as rows of one table, all through Keep, which stores the JSON
 * as text next to who sent it and what it is about. A report from the phone also hides the post
 * concerned from the one who reported it.
 */
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>What people find wrong with others and with posts, and what of their own has to be reviewed.</summary>
sealed class ReportArea : IServerArea
{
    const int LongestRecord = 20_000;
    /// <summary>
    /// Stands in the reason column for the two audit routes, which sets their rows apart from those
    /// with a reason given by a user.
    /// </summary>
    const string Review = "review";

    readonly ServerTools tools;

    public ReportArea(ServerTools tools)
    {
        this.tools = tools;
        tools.Store.Run($"create table if not exists report(id integer primary key, user text not null, about text not null, reason text not null, record text not null, at integer not null)");
    }

    public void Map(Routes routes)
    {
        routes.Json("phone/report", r =>
        {
            var request = Json.Object(r.Parameters["request"]);
            // Keep comes first: a record that is too long throws here, and then nothing is hidden
            // either.
            var kept = Keep(r, request.Get("reportedUserId", ""), r.Id("reason"), r.Parameters["request"]);
            // Nobody hides their own post this way, and reporting the same post twice changes
            // nothing.
            tools.Store.Run($"insert into post_hidden select id, {r.User} from post where id = {PostOf(request)} and user <> {r.User} on conflict do nothing");
            return kept;
        });
        routes.Json("api/proxy/audit/business/panorama/ship/save", r => Keep(r, r.Id("businessId"), Review, r.Parameters));
        routes.Json("api/proxy/audit-outer/audit/add", r => Keep(r, r.Parameters.Get("businessId", ""), Review, r.Parameters));
    }

    /// <summary>What somebody has reported they see no more. 0 when it is no post.</summary>
    static long PostOf(JObject request)
    {
        // Where the id stands depends on processKey: without one it is content_id of the request
        // itself, otherwise a field of this inner object.
        var content = Json.Object(request["reportedContent"]);
        return request.Get("processKey", "") switch
        {
            "" => request.Get("content_id", 0L),
            "ShowOff_Report" or "Dynamics_Report_Multielement" => content.Get("contentId", 0L),
            "Report_ShowoffPlace" or "Report_Poi_Container_Brand" => content.Get("showOffId", 0L),
            _ => 0,
        };
    }

    JToken Keep(ServerRequest request, string about, string reason, JToken content)
    {
        var record = Json.Text(content);
        if (record.Length > LongestRecord) throw new ServerError(ServerError.Malformed, "the record is too long");
        tools.Store.Run($"insert into report(user, about, reason, record, at) values({request.User}, {about}, {reason}, {record}, {tools.NowMs})");
        return new JObject { ["reported"] = true, ["reason"] = reason };
    }
}
