using Host.Bridge;
using Host.Server.Areas;
using Host.Server.Voices;
using Newtonsoft.Json.Linq;

namespace Host.Server.Posts;

/// <summary>Posts that avatars act out, as others get to see them.</summary>
sealed class ShowOffs(ServerTools tools, Signs signs)
{
    public static readonly string[] Voices = ["voice_uri", "voice_uri_new"], Pictures = ["voice_icon", "state_image"];

    /// <summary>As the 3D part reads it, in the language of the phone.</summary>
    public JObject Write(long id)
    {
        var row = tools.Store.First($"""
            select p.user, u.nickname, u.avatar, p.acted, p.picture, p.at, p.privacy, p.text, u.bot
            from post p join user u on u.id = p.user where p.id = {id}
            """)!.Value;
        var acted = Json.Object(row.Text(3));
        var (show, place) = (Json.Object(acted["show"]), Json.Object(acted["place"]));
        Spot.Name(show, tools.Texts);
        if (Activity.Of(acted.Get("activity", "")) is { } activity) show["activity_info"] = activity.Label(tools.Texts, one => signs.Of(one.Sign, one.Colour));
        foreach (var key in Pictures) show[key] = tools.Files.Absolute(show.Get(key, ""));
        foreach (var key in Voices) show[key] = VoiceArea.Address(tools.Files, show.Get(key, ""));
        if (row.Number(8) > 0 && row.Text(7) != "" && show.Get("voice_uri_new", "") == "") show["voice_uri_new"] = Spoken(row.Text(7), show);
        return new()
        {
            ["userid"] = row.Text(0),
            ["nickname"] = row.Text(1),
            ["nick_name"] = row.Text(1),
            ["profile"] = tools.Files.Absolute(row.Text(2)),
            ["dress_data"] = Json.Packed(acted["outfit"]),
            ["action_data"] = Json.Text(acted["action"]),
            ["show_data"] = Json.Text(show),
            ["show_off_image"] = tools.Files.Absolute(row.Text(4)),
            ["create_time"] = row.Number(5).ToString(),
            ["privacy_status"] = row.Number(6),
            ["show_off_id"] = id.ToString(),
            ["uniquely_id"] = id.ToString(),
            ["lon"] = place.Get("lon", 0d),
            ["lat"] = place.Get("lat", 0d),
        };
    }

    /// <summary>What simulated people say is only babbled when somebody listens.</summary>
    string Spoken(string text, JObject show)
    {
        var timbre = Timbre.Of(show.Get("timbre_id", 0L));
        return VoiceArea.Address(tools.Files, tools.Files.Promise($"{timbre.Id} {text}", "wav", () => Babble.Say(text, timbre)));
    }
}
