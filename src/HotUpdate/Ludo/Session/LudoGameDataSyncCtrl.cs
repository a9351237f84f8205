using System;
using System.Collections.Generic;
using Com.Kivoro.Quorvel.Proto.Im;
using Google.Protobuf;
using Kivoro.Base.Protobuf;
using Kivoro.Liveroom.Protobuf.IMRoomGameInfoAllSync;
using Kivoro.Liveroom.Protobuf.IMRoomGameInfoSync;
using Kivoro.Liveroom.Protobuf.IMRoomGameSelfJoin;
using Kivoro.Liveroom.Protobuf.IMRoomGroupInAck;
using Kivoro.Liveroom.Protobuf.IMRoomGameStatusChange;
using Kivoro.Liveroom.Protobuf.IMRoomGameUserBan;
using Kivoro.Liveroom.Protobuf.IMRoomGameUserDataChange;
using Kivoro.Liveroom.Protobuf.IMRoomGameUserPrepare;
using Kivoro.Liveroom.Protobuf.IMRoomGameUserQuit;
using Kivoro.Ludogame.Protobuf.GamePanoramic;
using Ludo = Kivoro.Ludogame.Protobuf;

namespace KivoroGame;

/// <summary>What the server tells of the room and its round. The model knows it first, then whoever listens.</summary>
public class LudoGameDataSyncCtrl
{
    readonly LudoMdu mdu;
    readonly List<Action<IMessage>> listeners = [];
    readonly List<IMessage> sinceStart = [];

    public LudoGameDataSyncCtrl(LudoMdu mdu)
    {
        this.mdu = mdu;
        mdu.Life.HearPb("IMPbService", "receiveMessage", call =>
        {
            if (Wire.Pushes.Unwrap(IMMessage.Parser.ParseFrom(call.ByteString)) is { } told)
                Take(told);
        });
    }

    /// <summary>What has happened since the round began or was last told whole: a stage that is built meanwhile shows it afterwards.</summary>
    public IReadOnlyList<IMessage> SinceStart => sinceStart;

    public void Hear(Lifetime life, Action<IMessage> listener) => life.Pair(() => listeners.Add(listener), () => listeners.Remove(listener));

    void Take(IMessage told)
    {
        // What belongs to a room that one has left comes late.
        if (TurnOf(told) is { RoomId: { Length: > 0 } room } && mdu.Model.LudoLiveRoomInfo.RoomId is { Length: > 0 } own && room != own)
            return;
        Keep(told);
        foreach (var listener in listeners.ToArray())
            listener(told);
        if (told is not IMRoomGroupInAckMsg { ErrorCode: (int)Code.ScSuccess, Data.IsEmpty: false } ack)
            return;
        var all = IMRoomGameInfoAllSyncMsg.Parser.ParseFrom(ack.Data);
        if (!all.RoomInfoData.IsEmpty)
            Take(IMRoomGameInfoSyncMsg.Parser.ParseFrom(all.RoomInfoData));
        if (!all.GameInfoData.IsEmpty)
            Take(Ludo.IMGameRoomInfo.Message.Parser.ParseFrom(all.GameInfoData));
    }

    static RoomTurnInfo TurnOf(IMessage told) => told switch
    {
        Ludo.IMNewRoundStart.Message round => round.PanoramicInfo?.GameRoomTurnInfo,
        Ludo.IMNewTurnStart.Message turn => turn.RoomTurnInfo,
        Ludo.IMGamePlayerEvent.Message played => played.PanoramicInfo?.GameRoomTurnInfo,
        Ludo.IMGameRoomInfo.Message state => state.PanoramicInfo?.GameRoomTurnInfo,
        Ludo.IMGameRoundResult.Message result => result.RoomTurnInfo,
        _ => null,
    };

    void Keep(IMessage told)
    {
        var room = mdu.Model.LudoLiveRoomInfo;
        switch (told)
        {
            case IMRoomGameSelfJoinMsg joined:
                room.RoomInfo = joined.RoomInfo;
                break;
            case IMRoomGameUserJoinMsg others:
                room.UpdateMemberByPbMember(others.Member);
                break;
            case IMRoomGameUserQuitMsg left when left.QuitUid != DataManager.GetMyUid():
                room.UpdateMemberByPbMember(left.Member);
                break;
            case IMRoomGameInfoSyncMsg { Code: (int)Code.ScSuccess, InfoData: { } info }:
                room.RoomInfo = info.RoomInfo;
                room.UpdateMemberByPbMember(info.Member);
                break;
            case IMRoomGameStatusChangeMsg status when room.RoomInfo != null:
                room.RoomInfo.Status = status.RoomStatus;
                foreach (var member in room.Members)
                    member.Role = member.Uid == status.RoomOwnerUid ? 1 : 0;
                break;
            case IMRoomGameUserPrepare ready when room.Members.Find(m => m.Uid == ready.Uid) is { } member:
                member.IsPrepare = ready.IsPrepare;
                break;
            case IMRoomGameUserDataChange changed when room.Members.Find(m => m.Uid == changed.Uid) is { } member:
                member.Player.UserData = changed.UserData;
                break;
            case IMRoomGameUserBanMsg ban when room.SelfMember is { } me:
                me.IsBan = ban.BanState;
                break;
            case Ludo.IMNewRoundStart.Message or Ludo.IMGameRoomInfo.Message:
                sinceStart.Clear();
                mdu.Model.Turn = TurnOf(told);
                break;
            case Ludo.IMNewTurnStart.Message or Ludo.IMGamePlayerEvent.Message:
                sinceStart.Add(told);
                mdu.Model.Turn = TurnOf(told);
                break;
            case Ludo.IMGameRoundResult.Message:
                sinceStart.Add(told);
                break;
        }
    }
}
