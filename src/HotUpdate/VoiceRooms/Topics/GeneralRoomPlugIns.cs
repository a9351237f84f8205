using System;
using System.Collections.Generic;
using Com.Kivoro.Quorvel.Proto.Im;
using Com.Kivoro.Quorvel.Proto.Voiceroom.VoiceRoomCommonService;
using Framework;
using Kivoro.Kivchat.Protobuf.Common;
using Kivoro.Liveroom.Protobuf;
using Kivoro.Liveroom.Protobuf.IMRoomLevelUP;
using Kivoro.Liveroom.Protobuf.IMRoomPropResult;
using LiveRooms;
using MicInfo = Kivoro.Liveroom.Protobuf.Api.Party.ApiRoomMultiMicInfo;
using Placard = Kivoro.Base.Protobuf.IMPlayerUpdatePlacardProp;
using RoomInfo = Kivoro.Kivchat.Protobuf.IMGameRoomInfo;
using SeatUpdate = Kivoro.Kivchat.Protobuf.IMPlayerSeatUpdate;
using Status = Kivoro.Base.Protobuf.IMPlayerChoseStatusProp;

namespace VoiceRooms;

/// <summary>What the server tells of the room.</summary>
public class GeneralRoomImpIMReceiver(GeneralRoomMdu mdu) : IVoiceRoomGameIMReceiver
{
    const string Tag_Log_GeneralRoomGameProcess = "[GeneralRoomGameProcess]";

    public event Action<RoomInfo.Message> GRReceivedGameReady;
    public event Action<SeatUpdate.Message> GRReceivedPlayerSeatUpdate;
    public event Action<Status.Message> GRReceivedPlayerChoseStatusProp;
    public event Action<Placard.Message> GRReceivedPlayerUpdatePlacardProp;
    public event Action<IMRoomPropResult> GRReceivedRoomPropUseResultAction;
    public event Action<IMRoomLevelUP> GRReceivedRoomLevelUp;

    public GeneralRoomMdu Mdu => mdu;

    public void OnReceiveGameIMMessage(LiveRoomData message)
    {
        var data = message.DataContent;
        switch ((GameIMMessageId)message.DataCode)
        {
            case GameIMMessageId.GameRoomInfo:
                var room = RoomInfo.Message.Parser.ParseFrom(data);
                NativeUtil.LogService($"{Tag_Log_GeneralRoomGameProcess}-[OnReceivedGameRoomInfo]:{room}");
                GRReceivedGameReady?.Invoke(room);
                break;
            case GameIMMessageId.GamePlayerSeat:
                GRReceivedPlayerSeatUpdate?.Invoke(SeatUpdate.Message.Parser.ParseFrom(data));
                break;
            case GameIMMessageId.PlayerChoseStatusProp:
                GRReceivedPlayerChoseStatusProp?.Invoke(Status.Message.Parser.ParseFrom(data));
                break;
            case GameIMMessageId.PlayerUpdatePlacardProp:
                GRReceivedPlayerUpdatePlacardProp?.Invoke(Placard.Message.Parser.ParseFrom(data));
                break;
        }
    }

    public void OnReceiveRoomIMMessage(LiveRoomData message)
    {
        switch ((PartyCommon)message.DataCode)
        {
            case PartyCommon.PropResult:
                GRReceivedRoomPropUseResultAction?.Invoke(IMRoomPropResult.Parser.ParseFrom(message.DataContent));
                break;
            case PartyCommon.RoomLevelUp:
                GRReceivedRoomLevelUp?.Invoke(IMRoomLevelUP.Parser.ParseFrom(message.DataContent));
                break;
        }
    }
}

/// <summary>What the phone app tells or asks.</summary>
public class GeneralRoomImpVoiceRoomCommonHandle(GeneralRoomMdu mdu) : IVoiceRoomCommonHandle
{
    public Action<RoomIntoInfo> VMGroupInSuccess;
    public Action<List<(string uid, float volume)>> VMVoiceVolumeChangeAction;
    public Action<MicInfo.Response> VMMicUpdateAction;
    public Action<bool> VMWarningUserBanAction;
    public Action<Kivoro.Liveroom.Protobuf.IMRoomMultiInfoUpdate.IMRoomMultiInfoUpdate> VMMultiMembersUpdateAction;
    public Action<ChatMessage> VMReceivedChatMessageAction;
    public Action<string, string, string> VMReceivedAnimMessageAction;
    public Action<string, string> VMFollowedBySomebodyAction;
    public Func<string, UnityWhetherCanMakeActionResponse> VMAskForWhetherCanMakeAction;
    public Func<int, bool> VMIsDoingGameAction;
    public Action<VoiceRoomManager.EVoiceRoomDialogStatus, int> VMBoardStatusAction;
    public Action<List<string>> VMUpdateBlockListAction, UpdateSelectedAvatarListAction;
    public Action<KivkaraInfo> VMUpdateKivchatInfoAction;
    public Action<VolumeData> VMUpdateVolumeVibrationAction;

    public GeneralRoomMdu Mdu => mdu;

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
    public void VMUpdateKivkaraInfo(KivkaraInfo kivkaraInfo) => VMUpdateKivchatInfoAction?.Invoke(kivkaraInfo);
    public void VMAccuracyScore(Kivoro.Kivkara.Protobuf.IMSongAccuracyScore.Message imSongAccuracyScore) { }
    public void UpdateVolumeVibration(VolumeData volumeData) => VMUpdateVolumeVibrationAction?.Invoke(volumeData);

    public void WarningUserBan(bool isBanned) => VMWarningUserBanAction?.Invoke(isBanned);
    public long QueryGameVersion(int gameId) => long.MinValue;
}

public class GeneralRoomImpVoiceRoomSound(GeneralRoomMdu mdu) : AbsVoiceRoomSound
{
    public GeneralRoomMdu Mdu => mdu;

    public override string GetSoundStateCacheKey() => "general_room";
}
