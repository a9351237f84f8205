using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>On a desktop, whoever asks to be the one that is heard may be.</summary>
sealed class AudioFocusService : HostService
{
    public AudioFocusService() : base("AudioFocusService")
    {
        On("requestAudioFocus", p => new JObject { ["audioFocusId"] = p.Get("audioFocusId", "") });
        Accept("abandonAudioFocus");
    }
}
