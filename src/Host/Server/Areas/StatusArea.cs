using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>What people are up to: their current status.</summary>
sealed class StatusArea(ServerTools tools) : IServerArea
{
    const string StandingAround = "22092821120901010000015";

    public void Map(Routes routes)
    {
        routes.Json("api/proxy/content-core-server/state/operate", r => new JObject { ["type"] = r.Number("type"), ["state_id"] = "", ["show_off_id"] = "" });
        routes.Json("phone/status", Set);

        // Nobody drifts off yet.
        routes.Json("matching/api/v1/floating/status", _ => new JObject { ["stage"] = 0, ["floatingId"] = "" });
    }

    public static JObject DefaultState(string user) => State(user, "0", StandingAround, "", "", 1);

    JToken Set(ServerRequest request)
    {
        var state = State(request.User, tools.NowMs.ToString(), request.Id("asset_id"), request.TextOr("show_name_key", ""), request.TextOr("thumb_path", ""), 0);
        var text = Json.Text(state);
        tools.Store.Run($"insert into user_state values({request.User}, {text}) on conflict(user) do update set record = excluded.record");
        return state;
    }

    static JObject State(string user, string time, string asset, string nameKey, string thumb, int isDefault) => new()
    {
        ["userid"] = user,
        ["is_bff"] = 0,
        ["content_id"] = "",
        ["show_type"] = 0,
        ["content_type"] = 3,
        ["from_type"] = 0,
        ["content_state_type"] = 0,
        ["state_data"] = Json.Text(new JObject
        {
            ["state_image_url"] = "",
            ["show_name_key"] = nameKey,
            ["thumb_path"] = thumb,
            ["anim_info"] = new JArray(new JObject { ["AssetId"] = asset, ["Index"] = 0, ["inner_content"] = new JObject(), ["object_id"] = "", ["object_type"] = 0 }),
        }),
        ["content_data"] = "",
        ["ext_data"] = "",
        ["create_time"] = time,
        ["buzz_id"] = "",
        ["buzz_info"] = "",
        ["reward_info"] = "",
        ["is_default"] = isDefault,
        ["kiv_index_type"] = 101,
        ["kiv_index_id"] = "",
        ["privacy_status"] = 0,
        ["docid"] = "",
    };
}
