/*
 * Receives pushed messages, stores them in the model and then raises signals. Init parses each
 * envelope and passes players' messages to HearPlayer and unwrapped pushes to Take. Take drops
 * what belongs to another room, lets KeepRoom and KeepRound write to the model, and only then lets
 * TellRoom and TellRound raise the signals, so their handlers read a model that is already up to
 * date. A group acknowledgement can bring room and round at once and goes through TakeAll instead.
 * The list sinceStart is kept beside the model and replays the round for a stage that is built
 * late.
 */
using System;
using System.Collections.Generic;
using System.Text.RegularExpressions;
using Com.Kivoro.Quorvel.Proto.Im;
using Google.Protobuf;
using Kivoro.Base.Protobuf;
using Kivoro.Liveroom.Protobuf.IMRoomGameAiBotPadding;
using Kivoro.Liveroom.Protobuf.IMRoomGameInfoAllSync;
using Kivoro.Liveroom.Protobuf.IMRoomGameInfoSync;
using Kivoro.Liveroom.Protobuf.IMRoomGameSelfJoin;
using Kivoro.Liveroom.Protobuf.IMRoomGameSelfKickedOut;
using Kivoro.Liveroom.Protobuf.IMRoomGameSpeechWarning;
using Kivoro.Liveroom.Protobuf.IMRoomGameStartRemind;
using Kivoro.Liveroom.Protobuf.IMRoomGameStatusChange;
using Kivoro.Liveroom.Protobuf.IMRoomGameUrgePrepare;
using Kivoro.Liveroom.Protobuf.IMRoomGameUserBan;
using Kivoro.Liveroom.Protobuf.IMRoomGameUserDataChange;
using Kivoro.Liveroom.Protobuf.IMRoomGameUserPrepare;
using Kivoro.Liveroom.Protobuf.IMRoomGameUserQuit;
using Kivoro.Liveroom.Protobuf.IMRoomGroupInAck;
using Kivoro.Ludogame.Protobuf.GamePanoramic;
using Kivoro.Unity.Im.Ludo;
using Ludo = Kivoro.Ludogame.Protobuf;

namespace KivoroGame;

/// <summary>What the server and the other players tell of room and round. The model knows it first, then whoever listens.</summary>
public partial class LudoGameDataSyncCtrl(LudoMdu mdu) : LudoBaseCtrl(mdu)
{
    const string ServiceName = "IMPbService", ActionName = "receiveMessage";

    /// <summary>
    /// Counted in characters after the clothes are cut out; the prefix with the step's name comes
    /// on top.
    /// </summary>
    const int LongestLog = 2000;

    /// <summary>
    /// KeepRound adds turn starts, player events and the round result in order of arrival, and
    /// empties it on a new round or a full room state. SinceStart hands out this very list, so
    /// whoever holds on to it sees it grow and be cleared.
    /// </summary>
    readonly List<IMessage> sinceStart = [];

    /// <summary>
    /// This signal and those down to OnNewTurnStartAction are raised in TellRound, after KeepRound
    /// has stored the same message. When a round result is told the model's PanoramicInfo is
    /// already null, so a handler takes what it needs from the message.
    /// </summary>
    public Signal<Ludo.IMGamePlayerState.Message> OnGamePlayerStateChangeAction { get; } = new();
    public Signal<Ludo.IMGamePlayerEvent.Message> OnReceivedGameEventAction { get; } = new();
    public Signal<Ludo.IMGamePanoramic.Message> OnRecevieTestGamePanoramic { get; } = new();
    public Signal<Ludo.IMGameResultPlayerLike.Message> OnReceivedLikeEventAction { get; } = new();
    public Signal<Ludo.IMGameRoomInfo.Message> OnReceivedGameRoomInfoAction { get; } = new();
    public Signal<Ludo.IMGameRoundResult.Message> OnReceivedGameRoundResultAction { get; } = new();
    public Signal<Ludo.IMGameBotChooseProp.Message> OnReceivedGameBotChoosePropAction { get; } = new();
    public Signal<Ludo.IMGamePlayerChoseProp.Message> OnReceivePreparePropAction { get; } = new();
    public Signal<Ludo.IMNewRoundStart.Message> OnGameStartAction { get; } = new();
    public Signal<Ludo.IMNewTurnStart.Message> OnNewTurnStartAction { get; } = new();

    /// <summary>By other players, never by oneself.</summary>
    public Signal<LudoUsingPropMsg> OnReceivedUsingPropAction { get; } = new();

    /// <summary>Somebody who wasn't here before.</summary>
    public Signal<MemberProxy> OnOtherUserJoinRoom { get; } = new();

    /// <summary>Also oneself.</summary>
    public Signal<MemberProxy> OnOtherUserQuitRoom { get; } = new();

    public Signal<LudoStartKeepRollingDiceMsg> OnReceivedStartKeepRollingDiceAction { get; } = new();
    public Signal<LudoPokeMsg> OnReceivedPokeEventAction { get; } = new();

    /// <summary>What has happened since the round began or was last told whole: a stage that is built meanwhile shows it afterwards.</summary>
    public IReadOnlyList<IMessage> SinceStart => sinceStart;

    /// <summary>
    /// The model keeps one room object for its whole life. Leaving a room empties that object
    /// instead of replacing it, so a reference to it stays good.
    /// </summary>
    LudoLiveRoomInfo Room => LudoMdu.Model.LudoLiveRoomInfo;
    GameRoomMgr Events => LudoMdu.GameRoomMgr;

    /// <summary>
    /// The envelope's type is tested first, so a player's message never reaches Unwrap. What Unwrap
    /// doesn't recognise is logged only if it is a live room message of this game; anything else is
    /// passed over in silence.
    /// </summary>
    public override void Init() => Life.HearPb(ServiceName, ActionName, call =>
    {
        var envelope = IMMessage.Parser.ParseFrom(call.ByteString);
        if (envelope.Type == (int)Com.Kivoro.Quorvel.Proto.Im.Type.ClientToClientGroup)
            HearPlayer(envelope);
        else if (Wire.Pushes.Unwrap(envelope) is { } told)
            Take(told);
        else if (envelope.Type == (int)Com.Kivoro.Quorvel.Proto.Im.Type.LiveRoom && LiveRoomData.Parser.ParseFrom(envelope.Body) is { BizType: LiveRoomBizType.LiveroomBizLudoGame } unknown)
            YLog.Error($"unknow message type：{unknown.DataCode}");
    });

    /// <summary>
    /// The optional comma in front goes too, so the rest still reads as a list: "uid": "7",
    /// "dressDataGzip": "abc", "seat": 1 becomes "uid": "7", "seat": 1.
    /// </summary>
    [GeneratedRegex("(, )?\"dressDataGzip\": \"[^\"]*\"")]
    private static partial Regex Clothes();

    /// <summary>In the phone's log one reads how a round went.</summary>
    internal static void LogStep(string step, object told)
    {
        // The clothes go before the text is cut, otherwise they could use up the whole length and
        // hide the fields behind them.
        string text = Clothes().Replace(told.ToString(), "");
        NativeUtil.LogService($"[LudoGameProcess]-[{step}]:{(text.Length > LongestLog ? text[..LongestLog] : text)}");
    }

    /// <summary>
    /// Serves the log alone and steers nothing. A kind without a name here, such as
    /// IMRoomGameInfoSyncMsg, appears under its full protobuf name.
    /// </summary>
    static string StepOf(IMessage told) => told switch
    {
        Ludo.IMNewRoundStart.Message => "_OnGameStart",
        Ludo.IMNewTurnStart.Message => "_OnNewTurnStart",
        Ludo.IMGamePlayerEvent.Message => "_OnReceivedGameEvent",
        Ludo.IMGamePlayerState.Message => "_OnGamePlayerStateChange",
        Ludo.IMGameResultPlayerLike.Message => "_OnReceivedLikeEvent",
        Ludo.IMGameRoomInfo.Message => "_OnReceivedGameRoomInfo",
        Ludo.IMGameRoundResult.Message => "_OnReceivedGameRoundResult",
        Ludo.IMGameBotChooseProp.Message => "_OnReceivedBotChooseProp",
        Ludo.IMGamePlayerChoseProp.Message => "_OnReceivePrepareProp",
        Ludo.IMGamePanoramic.Message => "_OnRecevieTestGamePanoramic",
        IMRoomGroupInAckMsg => "_OnGroupInAck",
        IMRoomGameSelfJoinMsg => "_OnSelfJoinRoom",
        IMRoomGameUserJoinMsg => "_OnUserJoinRoom",
        IMRoomGameUserQuitMsg => "_OnUserQuitRoom",
        IMRoomGameUserPrepare => "_OnUserPrepare",
        IMRoomGameUserDataChange => "_OnUserDataChange",
        IMRoomGameStatusChangeMsg => "_OnRoomStatusChange",
        IMRoomGameUrgePrepare => "_OnRoomUrgePrepare",
        IMRoomGameSelfKickedOutMsg => "_OnRoomKickedOutSelf",
        IMRoomGameAiBotPaddingRemindMsg => "_OnRemindAddAiBot",
        IMRoomGameStartRemindMsg => "_OnRemindStartGame",
        IMRoomGameSpeechWarningMsg => "_OnWarningCivilizedSpeech",
        IMRoomGameUserBanMsg => "_OnWarningUserBan",
        _ => told.Descriptor.FullName,
    };

    /// <summary>
    /// The room is compared only for kinds in which TurnOf finds a turn, and only if both ids are
    /// non-empty. In room 12 a turn of room 11 is dropped before it is logged or stored; outside a
    /// room one's own id is empty and it passes.
    /// </summary>
    void Take(IMessage told)
    {
        // What belongs to a room that one has left comes late.
        if (TurnOf(told) is { RoomId: { Length: > 0 } room } && Room.RoomId is { Length: > 0 } own && room != own)
            return;
        LogStep(StepOf(told), told);
        if (told is IMRoomGroupInAckMsg ack)
        {
            TakeAll(ack);
            return;
        }
        // Both are stored before either is told, because a handler of a room signal may read the
        // round, and the other way round.
        KeepRoom(told);
        KeepRound(told);
        TellRoom(told);
        TellRound(told);
    }

    /// <summary>Room and round come together: both are known before anybody hears of either.</summary>
    void TakeAll(IMRoomGroupInAckMsg ack)
    {
        // A failed or empty acknowledgement turns into an empty message. Room and game are then
        // both null, nothing is stored, and only OnGroupInAck is raised.
        var all = ack.ErrorCode == (int)Code.ScSuccess && !ack.Data.IsEmpty ? IMRoomGameInfoAllSyncMsg.Parser.ParseFrom(ack.Data) : new();
        var room = all.RoomInfoData.IsEmpty ? null : IMRoomGameInfoSyncMsg.Parser.ParseFrom(all.RoomInfoData);
        var game = all.GameInfoData.IsEmpty ? null : Ludo.IMGameRoomInfo.Message.Parser.ParseFrom(all.GameInfoData);
        // The room goes first because it rebuilds the member list. KeepRound then gives those
        // members their PlayerInfo; in the other order the new members would be left without one.
        if (room != null)
            KeepRoom(room);
        if (game != null)
        {
            KeepRound(game);
            TellRound(game);
        }
        if (room != null)
            TellRoom(room);
        // Raised last and also after a failure, with null for whatever was missing, so that a
        // handler can tell the outcome from its arguments.
        Events.OnGroupInAck.Invoke(new(ack, room, game));
    }

    /// <summary>
    /// Replaces the whole value. LudoNet.SinglePlayerStartMatch reads the resource version from it
    /// and sends 0 as long as it is null.
    /// </summary>
    public void UpdateLudoEnvironmentInfo(Ludo.APIGameResourcesConfig.Response told) => LudoMdu.Model.LudoEnvironmentInfo = LudoEnvironmentInfo.Of(told);

    /// <summary>
    /// Null means that the message names no turn, either because its kind isn't listed or because
    /// its panoramic part is missing. Take then has no room to compare and lets it through.
    /// </summary>
    static RoomTurnInfo TurnOf(IMessage told) => told switch
    {
        Ludo.IMNewRoundStart.Message round => round.PanoramicInfo?.GameRoomTurnInfo,
        Ludo.IMNewTurnStart.Message turn => turn.RoomTurnInfo,
        Ludo.IMGamePlayerEvent.Message played => played.PanoramicInfo?.GameRoomTurnInfo,
        Ludo.IMGameRoomInfo.Message state => state.PanoramicInfo?.GameRoomTurnInfo,
        Ludo.IMGameRoundResult.Message result => result.RoomTurnInfo,
        _ => null,
    };

    /// <summary>
    /// Raises two signals itself, OnOtherUserJoinRoom and OnOtherUserQuitRoom, since who came or
    /// went can be seen only against the old member list, which is replaced here.
    /// </summary>
    void KeepRoom(IMessage told)
    {
        switch (told)
        {
            case IMRoomGameSelfJoinMsg joined:
                // A round that one has left belongs to another room.
                if (LudoMdu.Model.Turn?.RoomId != joined.RoomInfo?.RoomId)
                    LudoMdu.Model.PanoramicInfo = null;
                (Room.RoomInfo, Room.RtcInfo) = (joined.RoomInfo, joined.RtcInfo);
                break;
            case IMRoomGameUserJoinMsg others:
                // The uids are noted before the list is replaced. With A and B here and A, B and C
                // told, only C is announced; a repeated message announces nobody.
                var here = Room.Members.ConvertAll(m => m.Uid);
                Room.UpdateMemberByPbMember(others.Member);
                Room.Members.FindAll(m => !here.Contains(m.Uid)).ForEach(OnOtherUserJoinRoom.Invoke);
                break;
            // The member is looked up while still in the list, so the signal can carry it after
            // the list is replaced. For an unknown uid neither the list nor this signal is
            // touched, though TellRoom still raises OnUserQuitRoom.
            case IMRoomGameUserQuitMsg left when Room.TryGetMemberByUid(left.QuitUid, out var gone):
                // If it is oneself who quits, the list stays as it was.
                if (!gone.IsMe)
                    Room.UpdateMemberByPbMember(left.Member);
                OnOtherUserQuitRoom.Invoke(gone);
                break;
            // An answer with an error code or without InfoData leaves the room untouched, yet
            // TellRoom still passes it on.
            case IMRoomGameInfoSyncMsg { Code: (int)Code.ScSuccess, InfoData: { } info }:
                (Room.RoomInfo, Room.RtcInfo, Room.FirstPlayerSeat) = (info.RoomInfo, info.RtcInfo, info.FirstPlayerSeat);
                Room.UpdateMemberByPbMember(info.Member);
                break;
            case IMRoomGameSelfKickedOutMsg:
                // This empties RoomId as well, so TellRoom raises OnRoomKickedOutSelf but no
                // OnRoomChanged afterwards.
                Room.Dispose();
                LudoMdu.Model.PanoramicInfo = null;
                break;
            case IMRoomGameStatusChangeMsg status when Room.RoomInfo != null:
                Room.RoomInfo.Status = status.RoomStatus;
                // Roles change only if the named owner is among the members. Otherwise all would
                // get 0 and HomeOwnerMember would find nobody.
                if (Room.TryGetMemberByUid(status.RoomOwnerUid, out _))
                    foreach (var member in Room.Members)
                        member.Role = member.Uid == status.RoomOwnerUid ? 1 : 0;
                break;
            case IMRoomGameUserPrepare ready:
                if (Room.TryGetMemberByUid(ready.Uid, out var prepared))
                    prepared.IsPrepare = ready.IsPrepare;
                break;
            case IMRoomGameUserDataChange changed:
                if (Room.TryGetMemberByUid(changed.Uid, out var posed))
                    posed.Player.UserData = changed.UserData;
                break;
            case IMRoomGameUserBanMsg ban:
                // Does nothing if one isn't in the member list.
                Room.SelfMember?.IsBan = ban.BanState;
                break;
        }
    }

    void KeepRound(IMessage told)
    {
        var model = LudoMdu.Model;
        switch (told)
        {
            case Ludo.IMNewRoundStart.Message round:
                // What came before belongs to the last round; a stage built now must not replay
                // it.
                sinceStart.Clear();
                LudoPlayingDataManager.StartTimeOfIMNewRound = Time.Now;
                model.PanoramicInfo = round.PanoramicInfo;
                GameRoomMgr.UpdateRoundId(model.Turn?.RoundId);
                break;
            case Ludo.IMGameRoomInfo.Message state:
                // The full state already contains what had happened, so replaying the older
                // messages on top would show it twice.
                sinceStart.Clear();
                Keep(state.PanoramicInfo);
                // A state that carries a round result leaves the round id alone.
                if (state.GameRoundResultInfo == null)
                    GameRoomMgr.UpdateRoundId(model.Turn?.RoundId);
                break;
            case Ludo.IMNewTurnStart.Message turn:
                // Only the turn is exchanged and the rest of the panoramic info stays. If none is
                // known yet, an empty one is made to hold the turn.
                sinceStart.Add(told);
                (model.PanoramicInfo ??= new()).GameRoomTurnInfo = turn.RoomTurnInfo;
                break;
            case Ludo.IMGamePlayerEvent.Message played:
                sinceStart.Add(told);
                Keep(played.PanoramicInfo);
                break;
            case Ludo.IMGameRoundResult.Message:
                // The result is added although the round is over, so a stage that is built late
                // can still show the end. The list stays filled until the next clearing.
                sinceStart.Add(told);
                model.PanoramicInfo = null;
                break;
        }

        // Replaces the snapshot and hands each player's part to the member with the same uid. Null
        // clears the snapshot and leaves the members' PlayerInfo as it was.
        void Keep(PanoramicInfo info)
        {
            model.PanoramicInfo = info;
            Room.UpdatePlayInfos(info?.PlayerInfos ?? []);
        }
    }

    void TellRoom(IMessage told)
    {
        switch (told)
        {
            case IMRoomGameSelfJoinMsg one: Events.OnSelfJoinRoom.Invoke(one); break;
            case IMRoomGameUserJoinMsg one: Events.OnUserJoinRoom.Invoke(one); break;
            case IMRoomGameUserQuitMsg one: Events.OnUserQuitRoom.Invoke(one); break;
            case IMRoomGameUserPrepare one: Events.OnUserPrepare.Invoke(one); break;
            case IMRoomGameUserDataChange one: Events.OnUserDataChange.Invoke(one); break;
            case IMRoomGameStatusChangeMsg one: Events.OnRoomStatusChange.Invoke(one); break;
            case IMRoomGameUrgePrepare one: Events.OnRoomUrgePrepare.Invoke(one); break;
            case IMRoomGameSelfKickedOutMsg one: Events.OnRoomKickedOutSelf.Invoke(one); break;
            case IMRoomGameInfoSyncMsg one: Events.OnRoomGameInfoSync.Invoke(one); break;
            case IMRoomGameAiBotPaddingRemindMsg one: Events.OnRemindAddAiBot.Invoke(one); break;
            case IMRoomGameStartRemindMsg one: Events.OnRemindStartGame.Invoke(one); break;
            case IMRoomGameSpeechWarningMsg one: Events.OnWarningCivilizedSpeech.Invoke(one); break;
            case IMRoomGameUserBanMsg one: Events.OnWarningUserBan.Invoke(one); break;
            // Messages that don't concern the room end here, so OnRoomChanged stays quiet for
            // them.
            default: return;
        }
        // Comes after the particular signal, and only while there is a room to draw.
        if (Room.RoomInfo != null)
            Events.OnRoomChanged.Invoke();
    }

    void TellRound(IMessage told)
    {
        switch (told)
        {
            case Ludo.IMNewRoundStart.Message one: OnGameStartAction.Invoke(one); break;
            case Ludo.IMNewTurnStart.Message one: OnNewTurnStartAction.Invoke(one); break;
            case Ludo.IMGamePlayerEvent.Message one: OnReceivedGameEventAction.Invoke(one); break;
            case Ludo.IMGamePlayerState.Message one: OnGamePlayerStateChangeAction.Invoke(one); break;
            case Ludo.IMGameResultPlayerLike.Message one: OnReceivedLikeEventAction.Invoke(one); break;
            case Ludo.IMGameRoomInfo.Message one: OnReceivedGameRoomInfoAction.Invoke(one); break;
            case Ludo.IMGameRoundResult.Message one: OnReceivedGameRoundResultAction.Invoke(one); break;
            case Ludo.IMGameBotChooseProp.Message one: OnReceivedGameBotChoosePropAction.Invoke(one); break;
            case Ludo.IMGamePlayerChoseProp.Message one: OnReceivePreparePropAction.Invoke(one); break;
            case Ludo.IMGamePanoramic.Message one: OnRecevieTestGamePanoramic.Invoke(one); break;
        }
    }
}
