/*
 * Gives posts their sound: speaks a text in a chosen timbre, changes the voice of a recording,
 * offers ready-made posts and lists the timbres. Speak and ReadyMade save new sounds as wav
 * through tools.Files and answer with what Address makes of the path, while Mood and acting turn
 * the words into movements. The work on the sound itself runs in Task.Run, so that the request's
 * own thread is not held up.
 */
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Server.Posts;
using Host.Server.Voices;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>Gives a post its voice, and finds how the avatar moves to its words.</summary>
sealed class VoiceArea(ServerTools tools, Signs signs) : IServerArea
{
    readonly Acting acting = new(tools.Catalogue);

    public void Map(Routes routes)
    {
        routes.Json("api/proxy/moments/voice/ai/operation", Speak);
        // The leading slash goes first: "/a/b.wav" is looked up as "a/b.wav". Address then adds
        // "?v=1" unless there is a "?" already, and gives "" when the file server has no address.
        routes.Json("ossmanager/renewal/pub/change/url", r => new JObject { ["url"] = Address(tools.Files, r.Text("uri").TrimStart('/')) });
        routes.Json("api/proxy/content-core-server/showoff/conf", ReadyMade);
        // Posts keep their addresses: these must lead somewhere after a restart, too.
        foreach (var timbre in Timbre.All.Prepend(Timbre.Own)) _ = (signs.Of(timbre.Sign, Timbre.Quiet), signs.Of(timbre.Sign, timbre.Colour));
        // Own comes first and is preselected for voices, ForTexts for texts.
        routes.Json("api/proxy/moments/voice/timbre/list", _ => new JArray(Timbre.All.Prepend(Timbre.Own).Select(timbre => new JObject
        {
            ["timbre_id"] = timbre.Id,
            ["name"] = timbre.NameKey,
            ["icon"] = signs.Of(timbre.Sign, Timbre.Quiet),
            ["selected_icon"] = signs.Of(timbre.Sign, timbre.Colour),
            ["voice_is_selected"] = timbre == Timbre.Own ? 1 : 0,
            ["text_is_selected"] = timbre == Timbre.ForTexts ? 1 : 0,
        })));
    }

    /// <summary>Posts that need no words of one's own: a text key, its activity, and a voice.</summary>
    static readonly (string Key, string Activity, int Voice)[] readyMade =
        [("hello", "hello", 1), ("happy", "picnic", 3), ("dance", "karaoke", 6), ("tired", "rain", 5), ("miss", "stars", 2), ("won", "games", 4)];

    async Task<JToken> ReadyMade(ServerRequest request)
    {
        var texts = readyMade.Select(one => tools.Texts.Of("quick_post_" + one.Key)).ToArray();
        // WhenAll keeps the order of its tasks, so voices[i], texts[i] and readyMade[i] belong
        // together; the code below counts on that.
        var voices = await Task.WhenAll(readyMade.Zip(texts, (one, text) => Task.Run(() => Babble.Say(text, Timbre.Of(one.Voice)))));
        return new JObject
        {
            ["conf_list"] = new JArray(readyMade.Select((one, i) =>
            {
                // The mood is read from the translated words, the same that are spoken, while the
                // answer carries only their key.
                var action = acting.Of(Mood.Of(texts[i]));
                var activity = Activity.Of(one.Activity);
                return new JObject
                {
                    ["timbre_id"] = one.Voice.ToString(),
                    ["voice_uri_new"] = Address(tools.Files, tools.Files.Save(voices[i], "wav")),
                    ["text"] = "quick_post_" + one.Key,
                    ["content_language_key"] = "quick_post_" + one.Key,
                    ["activity_info"] = activity.Label(tools.Texts, _ => signs.Of(activity.Sign, activity.Colour)),
                    ["preceding_action"] = action["preceding_action"],
                    ["resident_actions"] = action["resident_actions"],
                };
            })),
        };
    }

    /// <summary>The 3D part takes a sound's name from what stands before the "?".</summary>
    public static string Address(FileServer files, string path) =>
        files.Absolute(path) is { Length: > 0 } address ? address.Contains('?') ? address : address + "?v=1" : "";

    async Task<JToken> Speak(ServerRequest request)
    {
        var (text, recording) = (request.TextOr("voice_text", ""), request.TextOr("voice_uri", ""));
        if (string.IsNullOrWhiteSpace(text) && recording == "") throw new ServerError(ServerError.Malformed, "nothing to say");
        var chosen = request.Number("timbre_id");
        // With a recording, 0 means that no timbre was chosen, and the voice stays as it is.
        // Without one, 0 goes to Timbre.Of like any other number.
        var timbre = chosen == 0 && recording != "" ? Timbre.Own : Timbre.Of(chosen);
        // A recording wins over the text: the text is then not spoken, but still sent back and
        // used for the mood.
        var voice = recording != ""
            ? await Changed(tools.Files.Relative(recording), timbre)
            : tools.Files.Save(await Task.Run(() => Babble.Say(text, timbre)), "wav");
        var answer = new JObject
        {
            ["text_language"] = request.TextOr("text_language", ""),
            ["voice_text"] = text,
            ["voice_uri"] = recording,
            ["voice_uri_new"] = Address(tools.Files, voice),
            ["action_text"] = "",
        };
        if (!request.Parameters.Get("is_get_action", false)) return answer;
        answer["action"] = acting.Of(Mood.Of(text));
        return answer;
    }

    async Task<string> Changed(string recording, Timbre timbre)
    {
        // The "?" part is cut for the lookup only, so "a.wav?v=1" finds "a.wav". With one's own
        // timbre, or when no file is found, the path comes back unchanged.
        if (timbre == Timbre.Own || tools.Files.Find(recording.Split('?')[0]) is not { } file) return recording;
        // When Disguise gives null, the post keeps the recording as it was.
        return await Task.Run(() => Disguise.Of(File.ReadAllBytes(file), timbre)) is { } changed ? tools.Files.Save(changed, "wav") : recording;
    }
}
