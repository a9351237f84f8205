using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Services;

sealed class AudioFocusService : HostService
{
    public AudioFocusService() : base("AudioFocusService")
    {
        On("requestAudioFocus", p => new JObject { ["audioFocusId"] = p.Get("audioFocusId", "") });
        Accept("abandonAudioFocus");
    }
}
