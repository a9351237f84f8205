/*
 * Pairs each request about a room with its path on the server and hands it on. An ordinary request
 * goes through mdu.Net; a join whose refusal the caller handles itself goes through mdu.Life, and
 * a farewell through a lifetime that the caller passes in, so that it doesn't hang on the page.
 * GameRoomMgr builds the requests and turns several of the answers into a plain bool.
 */
using System;
using Room = Kivoro.Liveroom.Protobuf;

namespace KivoroGame;

/// <summary>What one asks the server about the room. Whoever is refused reads why, unless it says otherwise.</summary>
public class GameRoomNet(LudoMdu mdu)
{
    /// <summary>
    /// Both ways to join share one path, and so do QuitGameRoom and Leave: changing either address
    /// changes both callers.
    /// </summary>
    const string Rooms = "liveroom/api/v2/room/game/", CreateGameRoomUrl = Rooms + "create", JoinGameRoomUrl = Rooms + "join", GameRoomPermsUsageUrl = Rooms + "perms/usage",
        GameRoomPrepareUrl = Rooms + "prepare", QuitGameRoomUrl = Rooms + "quit", GameRoomStartUrl = Rooms + "start", GetGameRoomInfoUrl = Rooms + "info", SyncUserDataUrl = Rooms + "user/data/change",
        FriendInviteUrl = Rooms + "friend/invite", MsgBlockUrl = Rooms + "msg/block";

    public void CreateGameRoom(Room.ApiRoomGameCreate.Request request, Action<Answer<Room.ApiRoomGameCreate.Response>> then) => mdu.Net.Ask(CreateGameRoomUrl, request, then);

    public void JoinGameRoom(Room.ApiRoomGameJoin.Request request, Action<Answer<Room.ApiRoomGameJoin.Response>> then) => mdu.Net.Ask(JoinGameRoomUrl, request, then);

    /// <summary>Without a word about a refusal.</summary>
    public void JoinGameRoomWithError(Room.ApiRoomGameJoin.Request request, Action<Answer<Room.ApiRoomGameJoin.Response>> then) => mdu.Life.Ask(JoinGameRoomUrl, request, then, ServerFamily.BoardGame);

    public void GetGameRoomInfo(Room.ApiRoomGameInfoGet.Request request, Action<Answer<Room.ApiRoomGameInfoGet.Response>> then) => mdu.Net.Ask(GetGameRoomInfoUrl, request, then);

    /// <summary>
    /// The caller clears what it knows of the room only after a good answer, whereas with Leave it
    /// clears that before asking.
    /// </summary>
    public void QuitGameRoom(Room.ApiRoomGameQuit.Request request, Action<Answer<Room.ApiRoomGameQuit.Response>> then) => mdu.Net.Ask(QuitGameRoomUrl, request, then);

    /// <summary>Until the server knows.</summary>
    public static void Leave(Lifetime life, Room.ApiRoomGameQuit.Request request, Action<Answer<Room.ApiRoomGameQuit.Response>> then) => life.Fetch(QuitGameRoomUrl, request, then, ServerFamily.BoardGame);

    /// <summary>
    /// Without a callback nothing in the arguments tells the compiler the response type, so it has
    /// to be named. The caller doesn't learn how it went.
    /// </summary>
    public void GameRoomPrepare(Room.ApiRoomGamePrepare.Request request) => mdu.Net.Ask<Room.ApiRoomGamePrepare.Response>(GameRoomPrepareUrl, request);
    public void GameRoomPermsUsage(Room.ApiRoomGamePermsUsage.Request request) => mdu.Net.Ask<Room.ApiRoomGamePermsUsage.Response>(GameRoomPermsUsageUrl, request);
    public void GameRoomStart(Room.ApiRoomGameStart.Request request, Action<Answer<Room.ApiRoomGameStart.Response>> then) => mdu.Net.Ask(GameRoomStartUrl, request, then);
    public void SyncUserData(Room.ApiRoomGameUserDataChange.Request request) => mdu.Net.Ask<Room.ApiRoomGameUserDataChange.Response>(SyncUserDataUrl, request);
    public void FriendInvite(Room.ApiRoomGameFriendInvite.Request request) => mdu.Net.Ask<Room.ApiRoomGameFriendInvite.Response>(FriendInviteUrl, request);
    public void MsgBlock(Room.ApiRoomGameMsgBlock.Request request, Action<Answer<Room.ApiRoomGameMsgBlock.Response>> then) => mdu.Net.Ask(MsgBlockUrl, request, then);
}
