/*
 * Brings what comes from outside into the room: server messages, calls from the phone app and the
 * key for the sound state. The receiver picks a protobuf parser by the message's DataCode and
 * raises the matching event; codes without a case are dropped silently. The handle passes app
 * calls on to delegates that others set. Nothing here changes the room itself, so an event or
 * delegate without a listener has no effect.
 */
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

    /// <summary>
    /// As events these can only be added to or removed from outside this class, so whoever
    /// subscribes has to unsubscribe too.
    /// </summary>
    public event Action<RoomInfo.Message> GRReceivedGameReady;
    public event Action<SeatUpdate.Message> GRReceivedPlayerSeatUpdate;
    public event Action<Status.Message> GRReceivedPlayerChoseStatusProp;
    public event Action<Placard.Message> GRReceivedPlayerUpdatePlacardProp;
    public event Action<IMRoomPropResult> GRReceivedRoomPropUseResultAction;
    public event Action<IMRoomLevelUP> GRReceivedRoomLevelUp;

    public GeneralRoomMdu Mdu => mdu;

    /// <summary>
    /// DataCode is read as a GameIMMessageId here and as a PartyCommon in OnReceiveRoomIMMessage.
    /// The same number can thus stand for different messages, and a new case must go into the
    /// method that fits its enum.
    /// </summary>
    public void OnReceiveGameIMMessage(LiveRoomData message)
    {
        var data = message.DataContent;
        switch ((GameIMMessageId)message.DataCode)
        {
            case GameIMMessageId.GameRoomInfo:
                // Parsed before the event is raised because the log line needs it, so this message
                // is read even when nobody listens.
                var room = RoomInfo.Message.Parser.ParseFrom(data);
                NativeUtil.LogService($"{Tag_Log_GeneralRoomGameProcess}-[OnReceivedGameRoomInfo]:{room}");
                GRReceivedGameReady?.Invoke(room);
                break;
            case GameIMMessageId.GamePlayerSeat:
                // With ?. the argument is not evaluated when the event has no listener, so the
                // bytes are then not parsed at all. The same holds for the other one-line cases.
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
public class GeneralRoomImpVoiceRoomCommonHandle(GeneralRoomMdu mdu) : VoiceRoomCommonHandle
{
    /// <summary>
    /// Plain delegate fields, not events: other classes may assign them outright, and an assignment
    /// with = drops the listeners set before.
    /// </summary>
    public Action<bool> VMWarningUserBanAction;
    public Action<KivkaraInfo> VMUpdateKivchatInfoAction;

    public GeneralRoomMdu Mdu => mdu;

    public override void VMUpdateKivkaraInfo(KivkaraInfo kivkaraInfo) => VMUpdateKivchatInfoAction?.Invoke(kivkaraInfo);

    public void WarningUserBan(bool isBanned) => VMWarningUserBanAction?.Invoke(isBanned);
    /// <summary>
    /// Gives the lowest long whatever the id, so the answer is smaller than any other version
    /// number it is compared with.
    /// </summary>
    public long QueryGameVersion(int gameId) => long.MinValue;
}

public class GeneralRoomImpVoiceRoomSound(GeneralRoomMdu mdu) : AbsVoiceRoomSound
{
    public GeneralRoomMdu Mdu => mdu;

    /// <summary>
    /// The key holds no room id, so general rooms share one cached sound state.
    /// </summary>
    public override string GetSoundStateCacheKey() => "general_room";
}
