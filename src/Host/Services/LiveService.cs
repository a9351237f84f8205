/*
 * Turns the 3D part's requests about the call into calls on the phone's one Conference, and
 * reports to the server when muteAudio or leaving changes the microphone. What the 3D part shows
 * of open microphones comes from the server's room: it is fetched anew after a start, a microphone
 * or silencing push, or a reconnect.
 */
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Server;
using Host.Server.Play;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>The voices of those who play together, and whose microphone is open.</summary>
sealed class LiveService : HostService
{
    readonly HostCore phone;

    public LiveService(HostCore phone) : base("LiveService")
    {
        this.phone = phone;
        var conference = phone.Conference;
        On("startConference", async p =>
        {
            conference.Enter(phone.Account.UserId);
            await conference.Speak(p.Get("startLocalAudio", false));
            ShowMicrophones();
            return null;
        });
        On("stopConference", Leave);
        On("destroy", Leave);
        On("muteAudio", async p =>
        {
            var isOpen = !p.Get("mute", false);
            // The server is told only after Speak has answered true; otherwise the request ends
            // here with error 1 and the room's record stays as it was.
            if (!await conference.Speak(isOpen)) throw new ServiceError(1, "no microphone");
            await Ask("phone/play/microphone", new JObject { ["open"] = isOpen ? 1 : 0 });
            return null;
        });
        On("muteRemoteAudio", p => conference.Mute(p.Get("uid", ""), p.Get("mute", false)));
        On("setVoiceChangerType", p => { conference.Changer = p.Get("type", 0); });
        // On a desktop there is one loudspeaker, and everybody is as loud as the calls are.
        Accept("setRemoteVolume", "setAudioRoute", "setVolumeInterval");
        phone.Pushed += push =>
        {
            if (push is Push.Play { What: RoomEvent.Microphone or RoomEvent.Silenced } or Push.Event { Name: HostCore.Reconnected }) ShowMicrophones();
        };
    }

    void Leave(JObject request)
    {
        // Read before Leave, while the conference still stands. Nobody waits for the answer, so a
        // slow server doesn't hold up leaving.
        if (phone.Conference.HasMicrophone) _ = Ask("phone/play/microphone", new JObject { ["open"] = 0 });
        phone.Conference.Leave();
    }

    /// <summary>Null without a network or a seat: then nobody sees one's microphone either.</summary>
    async Task<JToken> Ask(string path, JObject parameters)
    {
        try { return await phone.Server.Request(phone.Account.UserId, "POST", path, parameters); }
        catch (ServerError) { return null; }
    }

    async void ShowMicrophones()
    {
        // Ask gives null when the server fails, which is no JObject: then the 3D part keeps the
        // flags it was last sent.
        if (!phone.Conference.IsOpen || await Ask("phone/play/room", []) is not JObject room) return;
        // A member without a "microphone" entry reads as false and so is sent as muted.
        _ = phone.Guest.Call("LiveToUnityService", "onUserMuteStatus", new JObject
        {
            ["data"] = new JArray(room["members"]!.OfType<JObject>().Select(member => new JObject { ["uid"] = member["user"], ["mute"] = !member.Get("microphone", false) })),
        });
    }
}
