/*
 * Passes the 3D part's sound calls on to the phone's player, each under the session that the
 * caller names, and has its base class take uploads of sound files. Without a player the calls are
 * still answered, but nothing is heard.
 */
using System.Linq;
using Host.Bridge;
using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>Sounds that play outside the 3D part, by session.</summary>
sealed class AudioService : UploadService
{
    public AudioService(FileServer files, IPhoneSound sound) : base("AudioService", files, ["uploadAudio"], ["mp3", "wav", "ogg", "m4a", "aac"])
    {
        On("play", p =>
        {
            var extra = Json.Object(p["extra"]);
            // Entries that are no objects or have no address are dropped, so the list can be
            // empty.
            var sources = (extra["sourceList"] as JArray ?? []).OfType<JObject>().Select(s => s.Get("music_url", "")).Where(url => url != "").ToArray();
            // The start comes in milliseconds and goes on in seconds: 1500 becomes 1.5.
            sound?.Play(Session(p), sources, extra.Get<double>("startTime") / 1000, Json.Object(extra["playControl"]).Get<bool>("isMute"));
        });
        On("stop", p => sound?.Stop(Session(p)));
        On("pause", p => sound?.Pause(Session(p)));
        On("resume", p => sound?.Resume(Session(p)));
        On("mute", p => sound?.Mute(Session(p), true));
        On("unmute", p => sound?.Mute(Session(p), false));
        On("duration", p => (JToken)(sound?.Duration(p.Get("localPath", "")) ?? 0));
    }

    static string Session(JObject parameters) => parameters.Get("session", "");
}
