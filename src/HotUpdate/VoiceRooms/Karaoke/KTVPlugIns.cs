/*
 * Connects the karaoke to the voice room's interfaces. KTVImpIMReceiver unpacks a server message,
 * notes its code in KTVDataManager, logs it and raises the event for its type.
 * KTVImpVoiceRoomCommonHandle passes calls from the phone app to delegates, and
 * KTVImpVoiceRoomSound gives the room's sound its karaoke key. KTVNetManager subscribes to the
 * events and fills the delegates in its Init.
 */
using System;
using System.Collections.Generic;
using Com.Kivoro.Quorvel.Proto.Im;
using Com.Kivoro.Quorvel.Proto.Voiceroom.VoiceRoomCommonService;
using Framework;
using Google.Protobuf;
using Kivoro.Liveroom.Protobuf;
using LiveRooms;
using Kara = Kivoro.Kivkara.Protobuf;
using MicInfo = Kivoro.Liveroom.Protobuf.Api.Party.ApiRoomMultiMicInfo;

namespace VoiceRooms;

/// <summary>What the server tells of the karaoke.</summary>
public class KTVImpIMReceiver(KTVDataManager data) : IVoiceRoomGameIMReceiver
{
    const string Tag_Log_KTVGameProcess = "[KTVGameProcess]";

    public event Action<Kara.IMGameRoomInfo.Message> KTVReceivedGameReadyAction;
    public event Action<Kara.IMTurnStartLoading.Message> KTVOnTurnStartLoading;
    public event Action<Kara.IMTurnReady.Message> KTVOnTurnReady;
    public event Action<Kara.IMTurnStart.Message> KTVTurnStartAction;
    public event Action<Kara.IMTurnResult.Message> KTVOnTurnResult;
    public event Action<Kara.IMTurnPlayerLikeDisLike.Message> KTVOnTurnPlayerLikeOrTrampleAction;
    public event Action<Kara.IMGameReset.Message> KTVOnTurnGameReset;
    public event Action<Kara.IMTurnHotUpdate.Message> KTVOnTurnHotUpdate;

    public void OnReceiveGameIMMessage(LiveRoomData message)
    {
        data.CurrentIMMessageDataCode = message.DataCode;
        // Codes that nobody knows carry nothing.
        var told = Wire.Pushes.Unwrap(new IMMessage { Type = (int)Com.Kivoro.Quorvel.Proto.Im.Type.LiveRoom, Body = message.ToByteString() });
        // Only names the step for the log. Heat updates and messages of unknown type give null, so
        // they write no line, though heat is still passed on below.
        string step = told switch
        {
            Kara.IMGameRoomInfo.Message => "_OnReceivedGameRoomInfo",
            Kara.IMTurnStartLoading.Message => "_OnTurnStartLoading",
            Kara.IMTurnReady.Message => "_OnTurnReady",
            Kara.IMTurnStart.Message => "_OnTurnStart",
            Kara.IMTurnResult.Message => "_OnTurnResult",
            Kara.IMTurnPlayerLikeDisLike.Message => "_OnTurnPlayerLikeDislike",
            Kara.IMGameReset.Message => "_OnTurnGameReset",
            _ => null,
        };
        if (step != null)
            NativeUtil.LogService($"{Tag_Log_KTVGameProcess}-[{step}]:{told}");
        // An event without subscribers is skipped and the message is lost; nothing is kept for
        // later. That is why KTVLoadingNode keeps asking for the room's state once the stage is
        // there.
        switch (told)
        {
            case Kara.IMGameRoomInfo.Message room: KTVReceivedGameReadyAction?.Invoke(room); break;
            case Kara.IMTurnStartLoading.Message loading: KTVOnTurnStartLoading?.Invoke(loading); break;
            case Kara.IMTurnReady.Message ready: KTVOnTurnReady?.Invoke(ready); break;
            case Kara.IMTurnStart.Message start: KTVTurnStartAction?.Invoke(start); break;
            case Kara.IMTurnResult.Message result: KTVOnTurnResult?.Invoke(result); break;
            case Kara.IMTurnPlayerLikeDisLike.Message like: KTVOnTurnPlayerLikeOrTrampleAction?.Invoke(like); break;
            case Kara.IMGameReset.Message reset: KTVOnTurnGameReset?.Invoke(reset); break;
            case Kara.IMTurnHotUpdate.Message heat: KTVOnTurnHotUpdate?.Invoke(heat); break;
        }
    }

    /// <summary>
    /// The karaoke takes nothing from general room messages; the method is there because the
    /// interface asks for it.
    /// </summary>
    public void OnReceiveRoomIMMessage(LiveRoomData message) { }
}

/// <summary>What the phone app tells or asks.</summary>
public class KTVImpVoiceRoomCommonHandle : VoiceRoomCommonHandle
{
    /// <summary>
    /// Filled by KTVNetManager.Init and emptied by its Destroy. Calls from the phone outside that
    /// time find null and are dropped.
    /// </summary>
    public Action<KivkaraInfo> VMUpdateKivkaraInfoAction;
    public Action<Kara.IMSongAccuracyScore.Message> VMAccuracyScoreAction;

    public override void VMUpdateKivkaraInfo(KivkaraInfo kivkaraInfo) => VMUpdateKivkaraInfoAction?.Invoke(kivkaraInfo);
    public override void VMAccuracyScore(Kara.IMSongAccuracyScore.Message imSongAccuracyScore) => VMAccuracyScoreAction?.Invoke(imSongAccuracyScore);
}

/// <summary>
/// KTVNetManager sets the music's volume and switch on this through inherited members; only the key
/// is the karaoke's own.
/// </summary>
public class KTVImpVoiceRoomSound : AbsVoiceRoomSound
{
    public override string GetSoundStateCacheKey() => "ktv";
}
