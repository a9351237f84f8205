using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Server.Voices;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>Gives a post its voice, and finds how the avatar moves to its words.</summary>
sealed class VoiceArea(ServerTools tools) : IServerArea
{
    public void Map(Routes routes)
    {
        routes.Json("api/proxy/moments/voice/ai/operation", Speak);
        routes.Json("api/proxy/moments/voice/timbre/list", _ => new JArray(Timbre.All.Select(timbre => new JObject
        {
            ["timbre_id"] = timbre.Id,
            ["name"] = timbre.NameKey,
            ["voice_is_selected"] = timbre == Timbre.ForRecordings ? 1 : 0,
            ["text_is_selected"] = timbre == Timbre.ForTexts ? 1 : 0,
        })));
    }

    /// <summary>The 3D part takes a sound's name from what stands before the "?".</summary>
    public static string Address(FileServer files, string path) =>
        files.Absolute(path) is { Length: > 0 } address ? address.Contains('?') ? address : address + "?v=1" : "";

    /// <summary>A recording stays as it is; words without one are babbled.</summary>
    async Task<JToken> Speak(ServerRequest request)
    {
        var (text, recording) = (request.TextOr("voice_text", ""), request.TextOr("voice_uri", ""));
        if (string.IsNullOrWhiteSpace(text) && recording == "") throw new ServerError(ServerError.Malformed, "nothing to say");
        var mood = Mood.Of(text);
        var voice = recording != ""
            ? tools.Files.Relative(recording)
            : tools.Files.Save(await Task.Run(() => Babble.Say(text, Timbre.Of(request.Number("timbre_id")))), "wav");
        var answer = new JObject
        {
            ["text_language"] = request.TextOr("text_language", ""),
            ["voice_text"] = text,
            ["voice_uri"] = recording,
            ["voice_uri_new"] = Address(tools.Files, voice),
            ["action_text"] = "",
        };
        if (!request.Parameters.Get("is_get_action", false)) return answer;
        answer["action"] = new JObject
        {
            ["new_version"] = true,
            ["voice_emotion_color"] = mood.Colour,
            ["preceding_action"] = Known(mood.First) ? Action(mood.First) : null,
            ["resident_actions"] = new JArray(new[] { mood.Then, Mood.Calm.Then }.Where(Known).Take(1).Select(Action)),
        };
        return answer;
    }

    /// <summary>An avatar refuses all of a post when one movement doesn't exist.</summary>
    bool Known(string asset) => tools.Catalogue.Read("menus").Properties()
        .Any(menu => Goods.AllThingsOf(menu.Value as JObject ?? []).Any(thing => thing.Id == asset));

    /// <summary>"0" is a movement's first node.</summary>
    static JObject Action(string asset) => new() { ["asset_id"] = asset, ["node_id"] = "0" };
}
