using System;
using System.Collections.Generic;
using Kivoro.Liveroom.Protobuf.IMRoomGameAiBotPadding;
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
using Newtonsoft.Json.Linq;
using Ludo = Kivoro.Ludogame.Protobuf;
using Room = Kivoro.Liveroom.Protobuf;

namespace KivoroGame;

/// <summary>What the server says when the phone has entered the room's conversation, with how room and round stand.</summary>
/// <param name="Room">Null when there is none.</param>
/// <param name="Game">Null without a round.</param>
public readonly record struct GroupInAck(IMRoomGroupInAckMsg Ack, IMRoomGameInfoSyncMsg Room, Ludo.IMGameRoomInfo.Message Game);

/// <summary>The room that one plays in: what one asks of it, and what it tells.</summary>
public partial class GameRoomMgr(LudoMdu mdu)
{
    public const int Urge = 1, SendAway = 2;
    const int Yes = 1, No = 2;

    /// <summary>Rooms that one has left while the server couldn't hear of it, also from an earlier visit.</summary>
    static readonly Dictionary<string, Lifetime> leaving = [];

    readonly GameRoomNet _net = new(mdu);

    public Signal<IMRoomGameSelfJoinMsg> OnSelfJoinRoom { get; } = new();
    public Signal<IMRoomGameUserJoinMsg> OnUserJoinRoom { get; } = new();
    public Signal<IMRoomGameUserQuitMsg> OnUserQuitRoom { get; } = new();
    public Signal<IMRoomGameUserPrepare> OnUserPrepare { get; } = new();
    public Signal<IMRoomGameUserDataChange> OnUserDataChange { get; } = new();
    public Signal<IMRoomGameStatusChangeMsg> OnRoomStatusChange { get; } = new();
    public Signal<IMRoomGameUrgePrepare> OnRoomUrgePrepare { get; } = new();
    public Signal<IMRoomGameSelfKickedOutMsg> OnRoomKickedOutSelf { get; } = new();
    public Signal<IMRoomGameInfoSyncMsg> OnRoomGameInfoSync { get; } = new();
    public Signal<GroupInAck> OnGroupInAck { get; } = new();
    public Signal<IMRoomGameAiBotPaddingRemindMsg> OnRemindAddAiBot { get; } = new();
    public Signal<IMRoomGameStartRemindMsg> OnRemindStartGame { get; } = new();
    public Signal<IMRoomGameSpeechWarningMsg> OnWarningCivilizedSpeech { get; } = new();
    public Signal<IMRoomGameUserBanMsg> OnWarningUserBan { get; } = new();

    /// <summary>Who is here, or what one knows of them, is another now: for whatever shows it all.</summary>
    public Signal OnRoomChanged { get; } = new();

    /// <summary>One was away for a while, and isn't a member any more.</summary>
    public Signal OnRoomOver { get; } = new();

    LudoLiveRoomInfo Live => mdu.Model.LudoLiveRoomInfo;

    /// <summary>A room of one's own, for friends.</summary>
    public void CreateGameRoom(Action<bool> then) => _net.CreateGameRoom(new()
    {
        GameId = LudoGameConst.LudoGameId, GameResourceVersion = mdu.Model.LudoEnvironmentInfo.GameResourcesVersion, ReqId = TimeUtility.GetTimeStamp().ToString(),
    }, a => then(a.IsGood));

    public void JoinGameRoom(string room, Action<bool> then)
    {
        EndFarewell(room);
        _net.JoinGameRoom(new() { RoomId = room, GameResourceVersion = mdu.Model.LudoEnvironmentInfo.GameResourcesVersion }, a => then(a.IsGood));
    }

    /// <summary>Whoever is refused isn't told here why.</summary>
    public void JoinGameRoomWithError(string room, Action<Answer<Room.ApiRoomGameJoin.Response>> then)
    {
        EndFarewell(room);
        _net.JoinGameRoomWithError(new() { RoomId = room, GameResourceVersion = mdu.Model.LudoEnvironmentInfo.GameResourcesVersion }, then);
    }

    /// <summary>A farewell that the server hasn't heard yet would take whoever is back out again.</summary>
    static void EndFarewell(string room)
    {
        if (leaving.Remove(room, out var untold))
            untold.End();
    }

    public void FriendInvite(IEnumerable<string> friends, IEnumerable<string> groups) =>
        _net.FriendInvite(new() { RoomId = Live.RoomId, FriendUid = { friends }, GroupId = { groups } });

    public void GameRoomPrepare(bool isReady) =>
        _net.GameRoomPrepare(new() { RoomId = Live.RoomId, Action = isReady ? Yes : No });

    /// <param name="permission"><see cref="Urge"/> or <see cref="SendAway"/>.</param>
    public void GameRoomPermsUsage(string uid, int permission) =>
        _net.GameRoomPermsUsage(new() { RoomId = Live.RoomId, Perms = permission, Puid = uid });

    /// <summary>From then on one neither reads nor hears that member, or does again.</summary>
    public void BlockUid(string uid, bool blocks, Action<bool> then) =>
        _net.MsgBlock(new() { RoomId = Live.RoomId, Puid = uid, Action = blocks ? Yes : No }, a => then(a.IsGood));

    /// <summary>What the others shall know of oneself.</summary>
    public void SyncUserData(string data) =>
        _net.SyncUserData(new() { RoomId = Live.RoomId, UserData = data });

    public void GameRoomStart(Action<bool> then) => _net.GameRoomStart(new() { RoomId = Live.RoomId }, a => then(a.IsGood));

    public void QuitGameRoom(Action<bool> then) => _net.QuitGameRoom(new() { RoomId = Live.RoomId }, a =>
    {
        if (a.IsGood)
            Live.Dispose();
        then(a.IsGood);
    });

    /// <summary>For good. Without a network the server hears of it as soon as there is one, also after the page: nobody waits for who has gone.</summary>
    public void LeaveGameRoom() => LeaveGameRoom(Live.RoomId);

    public void LeaveGameRoom(string room)
    {
        var untold = new Lifetime();
        Live.Dispose();
        EndFarewell(room);
        leaving.Add(room, untold);
        GameRoomNet.Leave(untold, new() { RoomId = room }, answer =>
        {
            if (!answer.IsUnknown)
                EndFarewell(room);
        });
    }

    /// <summary>How the room is by now.</summary>
    public void GetGameRoomInfo(string room, Action<Answer<Room.ApiRoomGameInfoGet.Response>> then) => _net.GetGameRoomInfo(new() { RoomId = room }, then);

    public void FollowUser(string uid, Action<bool> then)
    {
        const int fromBoardGame = 11;
        NativeManager.SendNativeService("FriendService", "followFriend", new Dictionary<string, object> { ["toUserId"] = uid, ["source"] = fromBoardGame })?.AddCallback(
            mdu.Life.Guard<JToken>(_ => then(true)), mdu.Life.Guard<ServiceBusCaller.RemoteError>(_ => then(false)));
    }
}
