using Host.Bridge;
using Host.Server.Posts;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>What people are up to: their current status.</summary>
sealed class StatusArea(ServerTools tools, ShowOffs showOffs) : IServerArea
{
    const string StandingAround = "22092821120901010000015";

    public void Map(Routes routes)
    {
        routes.Json("api/proxy/content-core-server/state/operate", r => new JObject { ["type"] = r.Number("type"), ["state_id"] = "", ["show_off_id"] = "" });
        routes.Json("phone/status", Set);

        routes.Json("api/proxy/content-core-server/state/info", r => Present(r.User));

        // Nobody drifts off yet, no creature invites, and nobody asks newcomers anything.
        routes.Json("matching/api/v1/floating/status", _ => new JObject { ["stage"] = 0, ["floatingId"] = "" });
        routes.Json("matching/api/v1/floating/user/info", _ => new JObject { ["newUser4Floating"] = false });
        routes.Json("matching/api/v1/floating/entry/display/info", _ => new JObject { ["badgeIcon"] = "", ["displayTexts"] = new JArray() });
        routes.Json("api/proxy/economy-go/mall/plimmo_exchange_physical", _ => new JObject { ["cdn_domain"] = tools.Files.Address, ["last_id"] = 0 });
        routes.Json("api/proxy/activity-internal/bubble/index/info/qa", _ => new JObject { ["bubble_id"] = "", ["bubble_title"] = "", ["bubble_content"] = "" });
    }

    public static JObject DefaultState(string user) => State(user, "0", StandingAround, "", "", 1);

    /// <summary>What the user's avatar does on their own page: their status, else what they said last.</summary>
    JObject Present(string user)
    {
        var me = tools.Store.First($"""
            select u.nickname, u.gender, u.outfit, s.record, (select max(id) from post where user = u.id and acted <> '') from user u left join user_state s on s.user = u.id where u.id = {user}
            """) ?? throw new ServerError(ServerError.NotFound, "no user " + user);
        var state = Json.Object(me.Text(3));
        var post = me.Number(4) == 0 ? [] : showOffs.Write(me.Number(4));
        var show = Json.Object(post["show_data"]);
        var asset = Json.Object(state["state_data"])["anim_info"] is JArray { Count: > 0 } acts ? Json.Object(acts[0]).Get("AssetId", "") : "";
        return new()
        {
            ["is_featured"] = false,
            ["create_at"] = state.Get("create_time", post.Get("create_time", "0")),
            ["userid"] = user,
            ["show_off_id"] = post.Get("show_off_id", ""),
            ["nickname"] = me.Text(0),
            ["dress_data"] = Json.Packed(new JRaw(me.Text(2))),
            ["effect_stack"] = new JArray(),
            ["random_action"] = new JObject { ["AssetId"] = StandingAround, ["IsCouple"] = false },
            ["voice_emotion_color"] = show.Get("voice_emotion_color", ""),
            ["voice_emotion_color_sec"] = show.Get("voice_emotion_color_sec", ""),
            ["final_text"] = show.Get("final_text", ""),
            ["voice_icon"] = show.Get("voice_icon", ""),
            ["resident_id"] = asset,
            ["have_state"] = asset != "",
            ["gender"] = me.Number(1),
            ["have_couple"] = false,
            ["greet_info"] = new JArray(),
        };
    }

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
