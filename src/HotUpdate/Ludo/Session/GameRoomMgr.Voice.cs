/*
 * Keeps a voice conference running in the host app for as long as people are in the room.
 * InitVoice registers the handlers, and every change of members leads to UpdateConference, which
 * stops, starts or leaves alone. A start asks for the microphone permission if needed, sends the
 * request, and on success sets volume and mute again and checks the members once more. OnVoice
 * turns the host's reports into signals and keeps the set of open microphones. StopConference
 * resets this state and counts the stop, by which MuteAudio recognises an answer that came too
 * late.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Kivoro.Liveroom.Protobuf;
using Newtonsoft.Json.Linq;

namespace KivoroGame;

// The voices of those who are in the room. They begin with oneself, and again with the first one who could listen.
public partial class GameRoomMgr
{
    const string LiveService = "LiveService", LiveToUnity = "LiveToUnityService", UserVoiceVolumeActionName = "onUserVoiceVolume", UserMuteStatusActionName = "onUserMuteStatus",
        ActionStartConference = "startConference", ActionStopConference = "stopConference", ActionSetRemoteVolume = "setRemoteVolume", ActionMuteAudio = "muteAudio",
        ActionMuteRemoteAudio = "muteRemoteAudio", ActionSetAudioRoute = "setAudioRoute", ActionDestroy = "destroy";

    /// <summary>Others whose microphone is open.</summary>
    readonly HashSet<string> speakers = [];

    /// <summary>
    /// The first two describe the conference that the host has confirmed, and whether it was begun
    /// with others there. isStarting is true from the decision to start, through the permission
    /// question, until the host answers.
    /// </summary>
    bool _isConference, _isEnterRoom, isStarting;

    /// <summary>
    /// How many running conferences have been stopped. MuteAudio compares it before and after its
    /// request.
    /// </summary>
    int stops;

    /// <summary>One hears the others from now on, or no more.</summary>
    public Signal<bool> ConferenceStateChange { get; } = new();

    /// <summary>Who speaks how loud, from 0 to 1.</summary>
    public Signal<IReadOnlyList<(string Uid, float Volume)>> OnUserVoiceVolume { get; } = new();

    /// <summary>Whose microphone is open, and whose isn't any more.</summary>
    public Signal<IReadOnlyList<(string Uid, bool IsMute)>> OnUserVoiceMute { get; } = new();

    /// <summary>One's own microphone. It stays so from the room into the round.</summary>
    public bool IsMute { get; private set; } = true;

    void InitVoice()
    {
        mdu.Life.Serve(LiveToUnity, OnVoice);
        mdu.Life.OnEnd(() =>
        {
            // The conference is stopped before the service under it is destroyed. Without a
            // running conference this does nothing, while destroy is still sent.
            StopConference();
            DestroyLive();
        });
        mdu.Life.Hear(OnRoomGameInfoSync, _ => UpdateConference());
        mdu.Life.Hear(OnUserJoinRoom, _ => UpdateConference());
        mdu.Life.Hear(OnUserQuitRoom, left =>
        {
            if (DataManager.IsMe(left.QuitUid))
                StopConference();
        });
    }

    IEnumerator OnVoice(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        // A report without a data array counts as an empty list, not as an error.
        var told = JObject.Parse(Json.TextOf(request.param))["data"] as JArray ?? [];
        // Blocked members are dropped from both kinds of report, so they don't reach the signals
        // or speakers.
        var heard = told.Where(one => !Blocks((string)one["uid"])).ToList();
        if (request.action == UserVoiceVolumeActionName)
            OnUserVoiceVolume.Invoke([.. heard.Select(one => ((string)one["uid"], (int)one["volume"] / 100f))]);
        else if (request.action == UserMuteStatusActionName)
        {
            (string Uid, bool IsMute)[] changed = [.. heard.Select(one => ((string)one["uid"], (bool)one["mute"]))];
            // speakers is brought up to date before the signal, so a listener that asks
            // HasOpenMicrophone gets the new state. Somebody listed both ways ends up as open,
            // because the additions come last.
            speakers.ExceptWith(changed.Where(one => one.IsMute).Select(one => one.Uid));
            speakers.UnionWith(changed.Where(one => !one.IsMute).Select(one => one.Uid));
            OnUserVoiceMute.Invoke(changed);
        }
        yield break;
    }

    /// <summary>
    /// One's own state comes from IsMute, which changes with the host's answer and not with the
    /// mute reports.
    /// </summary>
    public bool HasOpenMicrophone(string uid) => DataManager.IsMe(uid) ? !IsMute : speakers.Contains(uid);

    /// <summary>As soon as there is somebody to talk to.</summary>
    public void UpdateConference()
    {
        // Includes oneself but no bots: 1 is alone, from 2 on somebody can listen. Without RtcInfo
        // nothing starts, and a later change of members tries again.
        int people = Live.Members.Count(m => !m.UserInfo.IsBot);
        if (people < 1)
            StopConference();
        else if (Live.RtcInfo is { } channel)
            StartConference(channel, people > 1);
    }

    /// <param name="enterRoom">Somebody else can hear one.</param>
    void StartConference(RTCInfo channel, bool enterRoom)
    {
        // Also ends the repetition from the success callback: begun alone with 2 people now there,
        // it starts once more with enterRoom; after that _isEnterRoom is true and it returns.
        if (isStarting || _isConference && (_isEnterRoom || !enterRoom))
            return;
        isStarting = true;
        // Permission is asked only if the microphone is to be open. A refusal doesn't prevent the
        // conference; it starts without local audio.
        if (IsMute)
            StartConference(channel, enterRoom, false);
        else
            LudoAuthorizationHelper.QueryAuthorizationMicrophone(isGranted => StartConference(channel, enterRoom, isGranted));
    }

    void StartConference(RTCInfo channel, bool enterRoom, bool startLocalAudio)
    {
        // The channel's protobuf parameter is turned into a JSON object by way of its text; a
        // missing one becomes an empty object.
        var parameters = new Dictionary<string, object>
        {
            ["type"] = channel.Type, ["enterRoom"] = enterRoom, ["startLocalAudio"] = startLocalAudio, ["volumeInterval"] = LudoGameConst.VolumeInterval,
            ["parameters"] = channel.Parameter == null ? new JObject() : JObject.Parse(Google.Protobuf.JsonFormatter.Default.Format(channel.Parameter)),
        };
        NativeManager.SendNativeService(LiveService, ActionStartConference, parameters)?.AddCallback(
            _ =>
            {
                (isStarting, _isConference, _isEnterRoom) = (false, true, enterRoom);
                // Whoever has left meanwhile has no open microphone.
                if (mdu.Life.HasEnded || Live.RoomInfo == null)
                {
                    // This works only because _isConference has just been set: a stop that came
                    // during a first start found it false and did nothing.
                    StopConference();
                    return;
                }
                // The volume is given to the host in whole percent, the fraction cut off: .5
                // becomes 50.
                SetRemoteVolumeToNa((int)(mdu.CtrlGroup.SoundCtrl.MusicVolume * 100));
                // One may have thought better of it meanwhile.
                NativeManager.SendNativeService(LiveService, ActionMuteAudio, new Dictionary<string, bool> { ["mute"] = IsMute });
                ConferenceStateChange.Invoke(true);
                // Others came while it began.
                UpdateConference();
            },
            _ => isStarting = false);
    }

    public void StopConference()
    {
        if (!_isConference)
            return;
        _isConference = _isEnterRoom = false;
        // A later conference begins with the microphone closed, until MuteAudio opens it again.
        IsMute = true;
        stops++;
        speakers.Clear();
        // The flags change at once, but listeners hear of the end only when the host has confirmed
        // it.
        NativeManager.SendNativeService(LiveService, ActionStopConference, null)?.AddCallback(_ => ConferenceStateChange.Invoke(false), null);
    }

    static void DestroyLive() => NativeManager.SendNativeService(LiveService, ActionDestroy, null);

    /// <param name="isEarpiece">Else from the loudspeaker.</param>
    public static void SetAudioRoute(bool isEarpiece) => NativeManager.SendNativeService(LiveService, ActionSetAudioRoute, new Dictionary<string, int> { ["audioRouteFlag"] = isEarpiece ? 0 : 1 });

    static void SetRemoteVolumeToNa(int percent) => NativeManager.SendNativeService(LiveService, ActionSetRemoteVolume, new Dictionary<string, int> { ["volume"] = percent });

    public static void MuteRemoteAudio(string uid, bool isMute) => NativeManager.SendNativeService(LiveService, ActionMuteRemoteAudio, new Dictionary<string, object> { ["uid"] = uid, ["mute"] = isMute });

    /// <param name="then">Whether one is heard now.</param>
    public void MuteAudio(bool isMute, Action<bool> then)
    {
        if (!isMute && !MayTalk)
        {
            UIManager.Instance.ShowMessageWithKey("global_security_toast_mineaccout_muted");
            then(false);
            return;
        }
        // If it is 2 here and a stop makes it 3 before the answer, IsMute stays true although
        // opening succeeded.
        int before = stops;
        NativeManager.SendNativeService(LiveService, ActionMuteAudio, new Dictionary<string, bool> { ["mute"] = isMute })?.AddCallback(
            mdu.Life.Guard<JToken>(_ =>
            {
                // The next conference doesn't begin with a microphone that was opened for the last one.
                IsMute = isMute || before != stops;
                // Reports the state reached and not the one asked for, so a stop in between gives
                // false.
                then(!IsMute);
            }),
            mdu.Life.Guard<ServiceBusCaller.RemoteError>(_ =>
            {
                // After an error the microphone counts as closed, even if closing it was what
                // failed.
                IsMute = true;
                UIManager.Instance.ShowMessageWithKey("ludo_roompage_toast_nomicrophone");
                then(false);
            }));
    }
}
