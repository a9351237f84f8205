using Host.Bridge;
using Host.Server.Posts;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>What others answer to a post with posts of their own: nobody has done so yet.</summary>
sealed class EchoArea(ServerTools tools, ShowOffs showOffs, Echoes echoes) : IServerArea
{
    const string Echo = "api/proxy/content-core-server/echo/";

    public void Map(Routes routes)
    {
        routes.Json(Echo + "square", Square);
        routes.Json(Echo + "list", _ => Nobody());
        routes.Json(Echo + "get_num", r => new JObject
        {
            ["echo_num"] = echoes.Count(r.Number("show_off_id")), ["unread_num"] = echoes.Unread(r.Number("show_off_id"), r.User),
        });
    }

    static JObject Nobody() => new() { ["echo_list"] = new JArray(), ["echo_total"] = 0, ["latest_profile_list"] = new JArray(), ["next_id"] = "" };

    /// <summary>The post itself stands in the middle of its answers.</summary>
    JToken Square(ServerRequest request)
    {
        var answer = Nobody();
        answer["last_read_time"] = tools.NowMs.ToString();
        if (!showOffs.IsFor(request.User, request.Number("show_off_id"))) return answer;
        var post = showOffs.Write(request.Number("show_off_id"));
        (post["echo_show_off_id"], post["unread"], post["label_level"]) = (post["show_off_id"], false, 0);
        answer["echo_list"] = new JArray(post);
        return answer;
    }
}
