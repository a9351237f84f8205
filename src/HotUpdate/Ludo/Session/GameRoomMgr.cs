using System;
using System.Collections.Generic;
using Google.Protobuf;
using Kivoro.Ludogame.Protobuf.Common;
using Kivoro.Ludogame.Protobuf.GamePanoramic;
using Newtonsoft.Json.Linq;
using Code = Kivoro.Base.Protobuf.Code;
using Ludo = Kivoro.Ludogame.Protobuf;
using Match = Kivoro.Matching.Protobuf;
using Room = Kivoro.Liveroom.Protobuf;

namespace KivoroGame;

/// <summary>What one asks the server for, as a member of the room and as somebody who plays.</summary>
public partial class GameRoomMgr(LudoMdu mdu)
{
    const int Urge = 1, SendAway = 2, Yes = 1, No = 2;
    const string Rooms = "liveroom/api/v2/room/game/", Rules = "game/ludo/", NoNetwork = "global_networkerrorpage_network_popup_error";

    /// <summary>One was away for a while, and isn't a member any more.</summary>
    public Signal OnRoomOver { get; } = new();

    string RoomId => mdu.Model.LudoLiveRoomInfo.RoomId;

    void Ask<T>(string path, IMessage request, Action<Answer<T>> then = null, ServerFamily family = ServerFamily.BoardGame) where T : class, IMessage, new() =>
        mdu.Life.Ask<T>(path, request, answer =>
        {
            if (!answer.IsGood)
                UIManager.Instance.ShowReason(answer.Error.tips, answer.IsUnknown ? NoNetwork : WhyNot((Code)(int)answer.Error.code));
            then?.Invoke(answer);
        }, family);

    static string WhyNot(Code code) => code switch
    {
        Code.ApiRoomStatusNotExist => "ludo_message_game_toast_over",
        Code.ApiRoomStatusFull => "ludo_message_game_toast_full",
        Code.ApiRoomStatusMatching or Code.ApiRoomStatusGameStarted => "ludo_message_game_toast_ing",
        _ => "global_toast_server_popup_error",
    };

    /// <summary>Into a new room, to which others come.</summary>
    public void SinglePlayerStartMatch(string room, Action<bool> then) =>
        Ask<Match.ApiMatchGameStart.Response>("matching-game/api/v2/match/game/start", new Match.ApiMatchGameStart.Request { GameId = LudoMdu.LudoGameId, RoomId = room ?? "" }, a => then(a.IsGood), ServerFamily.Common);

    /// <summary>A room of one's own, for friends.</summary>
    public void CreateGameRoom(Action<bool> then) => Ask<Room.ApiRoomGameCreate.Response>(Rooms + "create", new Room.ApiRoomGameCreate.Request
    {
        GameId = LudoMdu.LudoGameId, GameResourceVersion = mdu.Model.LudoEnvironmentInfo.GameResourcesVersion, ReqId = TimeUtility.GetTimeStamp().ToString(),
    }, a => then(a.IsGood));

    public void JoinGameRoom(string room, Action<bool> then) => Ask<Room.ApiRoomGameJoin.Response>(Rooms + "join", new Room.ApiRoomGameJoin.Request { RoomId = room }, a => then(a.IsGood));

    public void FriendInvite(IEnumerable<string> friends, IEnumerable<string> groups) =>
        Ask<Room.ApiRoomGameFriendInvite.Response>(Rooms + "friend/invite", new Room.ApiRoomGameFriendInvite.Request { RoomId = RoomId, FriendUid = { friends }, GroupId = { groups } });

    public void GameRoomPrepare(bool isReady) => Ask<Room.ApiRoomGamePrepare.Response>(Rooms + "prepare", new Room.ApiRoomGamePrepare.Request { RoomId = RoomId, Action = isReady ? Yes : No });

    public void UrgePrepare(string uid) => GameRoomPermsUsage(uid, Urge);

    public void KickOut(string uid) => GameRoomPermsUsage(uid, SendAway);

    void GameRoomPermsUsage(string uid, int permission) =>
        Ask<Room.ApiRoomGamePermsUsage.Response>(Rooms + "perms/usage", new Room.ApiRoomGamePermsUsage.Request { RoomId = RoomId, Perms = permission, Puid = uid });

    /// <summary>From then on one neither reads nor hears that member, or does again.</summary>
    public void BlockUid(string uid, bool blocks, Action<bool> then) =>
        Ask<Room.ApiRoomGameMsgBlock.Response>(Rooms + "msg/block", new Room.ApiRoomGameMsgBlock.Request { RoomId = RoomId, Puid = uid, Action = blocks ? Yes : No }, a => then(a.IsGood));

    /// <summary>What the others shall know of oneself.</summary>
    public void SyncUserData(string data) => Ask<Room.ApiRoomGameUserDataChange.Response>(Rooms + "user/data/change", new Room.ApiRoomGameUserDataChange.Request { RoomId = RoomId, UserData = data });

    /// <summary>Strangers may come, too.</summary>
    public void AcceptGlobal() =>
        Ask<Match.ApiMatchGameAcceptGlobal.Response>("matching-game/api/v2/match/game/accept_global", new Match.ApiMatchGameAcceptGlobal.Request { GameId = LudoMdu.LudoGameId, RoomId = RoomId }, null, ServerFamily.Common);

    public void AcceptRobot() =>
        Ask<Match.ApiMatchGameAcceptRobot.Response>("matching-game/api/v2/match/game/accept_robot", new Match.ApiMatchGameAcceptRobot.Request { GameId = LudoMdu.LudoGameId, RoomId = RoomId }, null, ServerFamily.Common);

    public void GameRoomStart(Action<bool> then) => Ask<Room.ApiRoomGameStart.Response>(Rooms + "start", new Room.ApiRoomGameStart.Request { RoomId = RoomId }, a => then(a.IsGood));

    public void QuitGameRoom(Action<bool> then) => Ask<Room.ApiRoomGameQuit.Response>(Rooms + "quit", new Room.ApiRoomGameQuit.Request { RoomId = RoomId }, a =>
    {
        if (a.IsGood)
            mdu.Model.LudoLiveRoomInfo.Dispose();
        then(a.IsGood);
    });

    public void Roll(bool isLong, Action refused) => mdu.Life.Ask<Ludo.APIPlayerRollDice.Response>(
        Rules + "player/roll/dice", new Ludo.APIPlayerRollDice.Request { RoomTurn = mdu.Model.Turn, Uid = DataManager.GetMyUid(), RollDiceMode = isLong ? 1 : 0 }, a =>
        {
            // A refusal only says that the time has just run out: one sees the dice fly.
            if (a.IsUnknown)
                UIManager.Instance.ShowMessageWithKey(NoNetwork);
            if (!a.IsGood)
                refused();
        }, ServerFamily.BoardGame);

    /// <param name="turn">The round's last one.</param>
    public void Like(RoomTurnInfo turn, string uid, bool isLike, Action<bool> then) => Ask<Ludo.APIGameRoundResultPlayerLike.Response>(
        Rules + "result/player/like", new Ludo.APIGameRoundResultPlayerLike.Request { RoomTurn = turn, Uid = DataManager.GetMyUid(), BeLikeUid = uid, LikeMode = (int)(isLike ? LikeMode.Like : LikeMode.Cancel) }, a => then(a.IsGood));

    public void FollowUser(string uid, Action<bool> then)
    {
        const int fromBoardGame = 11;
        NativeManager.SendNativeService("FriendService", "followFriend", new Dictionary<string, object> { ["toUserId"] = uid, ["source"] = fromBoardGame })?.AddCallback(
            mdu.Life.Guard<JToken>(_ => then(true)), mdu.Life.Guard<ServiceBusCaller.RemoteError>(_ => then(false)));
    }

    public void UseProp(int prop, IReadOnlyList<int> seats, Action refused) => Ask<Ludo.APIPlayerUseProp.Response>(
        Rules + "player/use/prop", new Ludo.APIPlayerUseProp.Request { RoomTurn = mdu.Model.Turn, PropId = prop, TargetPlayerSeats = { seats } }, a =>
        {
            if (!a.IsGood)
                refused();
        });

    public void RequestPrepareProp(int prop, Action<bool> then) =>
        Ask<Ludo.APIPlayerChoseProp.Response>(Rules + "player/chose/prop", new Ludo.APIPlayerChoseProp.Request { RoomTurn = mdu.Model.Turn, ChosePropIds = { prop } }, a => then(a.IsGood));

    /// <summary>The host enters the room's conversation; then the server tells how all stands.</summary>
    public void StartGroupConversation()
    {
        var room = mdu.Model.LudoLiveRoomInfo.RoomInfo;
        if (room == null)
            return;
        var parameters = new Dictionary<string, object>
        {
            ["gid"] = room.Gid, ["targetId"] = room.Gid, ["roomId"] = room.RoomId, ["extendGid"] = room.RoomId, ["extendGroupType"] = 3, ["scene"] = "Ludo",
            ["roundId"] = mdu.Model.Turn?.RoundId, ["heartBeat"] = true, ["startGroupInTimer"] = true,
        };
        NativeManager.SendNativeService("IMConversationService", "startGroupConversation", parameters)?.AddCallback(null, mdu.Life.Guard<ServiceBusCaller.RemoteError>(error =>
        {
            bool isOver = (int)error.code == 2;
            UIManager.Instance.ShowMessageWithKey(isOver ? "ludo_message_game_toast_over" : NoNetwork);
            if (isOver && mdu.Model.LudoLiveRoomInfo.RoomInfo == room)
                OnRoomOver.Invoke();
        }));
    }
}
