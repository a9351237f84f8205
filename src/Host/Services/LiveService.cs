using System.Threading.Tasks;
using Host.Bridge;
using Host.Services.Voices;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>The voices of those who play together.</summary>
sealed class LiveService : HostService
{
    public LiveService(HostCore phone) : base("LiveService")
    {
        var conference = phone.Conference;
        On("startConference", async p =>
        {
            conference.Enter(phone.Account.UserId);
            await conference.Speak(p.Get("startLocalAudio", false));
            return null;
        });
        On("stopConference", _ => conference.Leave());
        On("destroy", _ => conference.Leave());
        On("muteAudio", async p =>
        {
            if (!await conference.Speak(!p.Get("mute", false))) throw new ServiceError(1, "no microphone");
            return null;
        });
        On("muteRemoteAudio", p => conference.Mute(p.Get("uid", ""), p.Get("mute", false)));
        On("setVoiceChangerType", p => { conference.Changer = p.Get("type", 0); });
        // On a desktop there is one loudspeaker, and everybody is as loud as the calls are.
        Accept("setRemoteVolume", "setAudioRoute", "setVolumeInterval");
    }
}
