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

    public void OnReceiveRoomIMMessage(LiveRoomData message) { }
}

/// <summary>What the phone app tells or asks.</summary>
public class KTVImpVoiceRoomCommonHandle : IVoiceRoomCommonHandle
{
    public Action<RoomIntoInfo> VMGroupInSuccess;
    public Action<List<(string uid, float volume)>> VMVoiceVolumeChangeAction;
    public Action<MicInfo.Response> VMMicUpdateAction;
    public Action<Kivoro.Liveroom.Protobuf.IMRoomMultiInfoUpdate.IMRoomMultiInfoUpdate> VMMultiMembersUpdateAction;
    public Action<ChatMessage> VMReceivedChatMessageAction;
    public Action<string, string, string> VMReceivedAnimMessageAction;
    public Action<string, string> VMFollowedBySomebodyAction;
    public Func<string, UnityWhetherCanMakeActionResponse> VMAskForWhetherCanMakeAction;
    public Func<int, bool> VMIsDoingGameAction;
    public Action<VoiceRoomManager.EVoiceRoomDialogStatus, int> VMBoardStatusAction;
    public Action<List<string>> VMUpdateBlockListAction, UpdateSelectedAvatarListAction;
    public Action<KivkaraInfo> VMUpdateKivkaraInfoAction;
    public Action<Kara.IMSongAccuracyScore.Message> VMAccuracyScoreAction;
    public Action<VolumeData> VMUpdateVolumeVibrationAction;

    public void GroupInSuccess(RoomIntoInfo apiRoomUserInto) => VMGroupInSuccess?.Invoke(apiRoomUserInto);
    public void VoiceVolumeChange(List<(string uid, float volume)> volumeList) => VMVoiceVolumeChangeAction?.Invoke(volumeList);
    public void MicUpdate(MicInfo.Response parseFrom) => VMMicUpdateAction?.Invoke(parseFrom);
    public void MultiMembersUpdate(Kivoro.Liveroom.Protobuf.IMRoomMultiInfoUpdate.IMRoomMultiInfoUpdate parseFrom) => VMMultiMembersUpdateAction?.Invoke(parseFrom);
    public void OnReceivedChatMessage(ChatMessage chatMessage) => VMReceivedChatMessageAction?.Invoke(chatMessage);
    public void OnReceivedAnimMessage(string SenderUserId, string assetId, string nodeId) => VMReceivedAnimMessageAction?.Invoke(SenderUserId, assetId, nodeId);
    public void FollowedBySomebody(string userId, string nickname) => VMFollowedBySomebodyAction?.Invoke(userId, nickname);
    public UnityWhetherCanMakeActionResponse AskForWhetherCanMakeAction(string assetId) => VMAskForWhetherCanMakeAction?.Invoke(assetId) ?? new() { CanMakeAction = true };
    public bool IsDoingGame(int gameId) => VMIsDoingGameAction?.Invoke(gameId) == true;
    public void VMBoardStatus(VoiceRoomManager.EVoiceRoomDialogStatus type, int dialogHeight) => VMBoardStatusAction?.Invoke(type, dialogHeight);
    public void VMUpdateBlockList(List<string> userIdList) => VMUpdateBlockListAction?.Invoke(userIdList);
    public void UpdateSelectedAvatarList(List<string> userIdList) => UpdateSelectedAvatarListAction?.Invoke(userIdList);
    public void VMUpdateKivkaraInfo(KivkaraInfo kivkaraInfo) => VMUpdateKivkaraInfoAction?.Invoke(kivkaraInfo);
    public void VMAccuracyScore(Kara.IMSongAccuracyScore.Message imSongAccuracyScore) => VMAccuracyScoreAction?.Invoke(imSongAccuracyScore);
    public void UpdateVolumeVibration(VolumeData volumeData) => VMUpdateVolumeVibrationAction?.Invoke(volumeData);
}

public class KTVImpVoiceRoomSound : AbsVoiceRoomSound
{
    public override string GetSoundStateCacheKey() => "ktv";
}
