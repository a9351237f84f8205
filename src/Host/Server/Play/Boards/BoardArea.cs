/*
 * Runs the rooms of the board game from opening to the start of a round, and afterwards until
 * everybody has gone. Map takes the requests of the phones, which change the room through
 * PlayRooms; what happens there comes back through Hear, which tells the members and lets
 * LookReady see whether a round can begin. Next is called with the name of a phase when it is
 * over, and hands on to NextTurn whatever isn't about waiting for players. Everything about a game
 * in progress is in the BoardTable that Open gives the room.
 */
using System.Collections.Generic;
using System.Linq;
using Com.Kivoro.Quorvel.Proto.Im;
using Google.Protobuf;
using Kivoro.Base.Protobuf;
using Kivoro.Liveroom.Protobuf.IMRoomGameSelfJoin;
using Kivoro.Ludogame.Protobuf.GamePanoramic;
using Room = Kivoro.Liveroom.Protobuf;
using Game = Kivoro.Ludogame.Protobuf;

namespace Host.Server.Play.Boards;

/// <summary>The board game's referee: it seats people, begins rounds, throws for whoever forgets to, and lets the next turn wait for the show.</summary>
sealed partial class BoardArea : IServerArea, IPlay
{
    /// <summary>
    /// The first part of the paths; Map and MapRound add the rest.
    /// </summary>
    const string Rooms = "ludo/liveroom/api/v2/room/game/", Rules = "ludo/game/ludo/", Match = "matching-game/api/v2/match/game/";
    const int Ready = 1, Urge = 1, SendAway = 2, Block = 1, Like = 0;

    /// <summary>In seconds.</summary>
    public const int TurnTime = 20, Opening = 9, ChooseTime = 10;
    /// <summary>
    /// Seconds as well. Automatic, Aims and Drowsy pace a round, while LonelyFor, FewFor and
    /// ReadyFor say how long a waiting room goes on before its owner is told something. Drowsy has
    /// to stay below TurnTime, because Stir adds the difference to a turn.
    /// </summary>
    const double Automatic = 1.5, Aims = 1.3, Drowsy = 5, LonelyFor = 12, ReadyFor = 8, FewFor = 20;

    readonly ServerTools tools;
    readonly PlayRooms rooms;
    readonly BoardRecords records;
    readonly Robots robots;
    readonly Purse purse;

    public BoardArea(ServerTools tools, PlayRooms rooms, BoardRecords records, Robots robots, Purse purse)
    {
        (this.tools, this.rooms, this.records, this.robots, this.purse) = (tools, rooms, records, robots, purse);
        // The key is user and room, which KeepResult relies on to replace the result of an earlier
        // round instead of adding a second one.
        tools.Store.Run($"create table if not exists board_result(user text not null, room text not null, round text not null, at integer not null, record blob not null, primary key(user, room)) without rowid");
        tools.Store.Run($"create table if not exists board_played(user text primary key, rounds integer not null) without rowid");
        tools.Store.Run($"create table if not exists board_config(id integer primary key, stamp text not null, version integer not null)");
        // Last, when the fields and tables are there, as the rooms can call this play from now on.
        rooms.Add(this);
    }

    public PlayKind Kind => PlayKind.BoardGame;

    public int Seats => Board.Players;

    /// <summary>
    /// Has to be the type that Open puts into a room and that Table casts to.
    /// </summary>
    public System.Type Kept => typeof(BoardTable);

    /// <summary>
    /// Whoever is in front at the moment, as long as a round is being played; null before and
    /// after.
    /// </summary>
    public string First(PlayRoom room) => Table(room) is { Status: BoardTable.Playing, Round: { } round } table ? table.Players[round.Ranks()[0]] : null;

    /// <summary>
    /// The cast fails for a room of another game, so code that finds the room by its user asks for
    /// the kind first.
    /// </summary>
    static BoardTable Table(PlayRoom room) => (BoardTable)room.Game;

    public void Map(Routes routes)
    {
        routes.Protobuf(Rooms + "create", r =>
        {
            // Opened before anybody is invited, and described only at the end, so that the answer
            // shows the room as it is by then.
            var room = Open(r.User);
            foreach (var friend in r.Message<Room.ApiRoomGameCreate.Request>().FriendUid) rooms.Invite(room, r.User, friend);
            var info = records.Info(room);
            return new Room.ApiRoomGameCreate.Response { RoomInfo = info.RoomInfo, RtcInfo = info.RtcInfo, Member = { info.Member } };
        });
        routes.Protobuf(Rooms + "join", r =>
        {
            var room = rooms[r.Message<Room.ApiRoomGameJoin.Request>().RoomId];
            // The one request about a given room that doesn't go through In, since whoever joins
            // isn't inside yet; Enter has checks of its own.
            Enter(room, r.User);
            var info = records.Info(room);
            return new Room.ApiRoomGameJoin.Response { RoomInfo = info.RoomInfo, RtcInfo = info.RtcInfo, Member = { info.Member } };
        });
        routes.Protobuf(Rooms + "info", r =>
        {
            var info = records.Info(In(r, r.Message<Room.ApiRoomGameInfoGet.Request>().RoomId));
            return new Room.ApiRoomGameInfoGet.Response { RoomInfo = info.RoomInfo, RtcInfo = info.RtcInfo, Member = { info.Member } };
        });
        routes.Protobuf(Rooms + "quit", r =>
        {
            rooms.Leave(In(r, r.Message<Room.ApiRoomGameQuit.Request>().RoomId), r.User);
            return new Room.ApiRoomGameQuit.Response();
        });
        routes.Protobuf(Rooms + "prepare", r =>
        {
            var asked = r.Message<Room.ApiRoomGamePrepare.Request>();
            // Any other action takes the readiness back.
            rooms.SetReady(In(r, asked.RoomId), r.User, asked.Action == Ready);
            return new Room.ApiRoomGamePrepare.Response();
        });
        routes.Protobuf(Rooms + "start", r =>
        {
            Start(Own(r, r.Message<Room.ApiRoomGameStart.Request>().RoomId));
            return new Room.ApiRoomGameStart.Response();
        });
        routes.Protobuf(Rooms + "perms/usage", r =>
        {
            var asked = r.Message<Room.ApiRoomGamePermsUsage.Request>();
            var room = Own(r, asked.RoomId);
            // Besides the owner who asks, the one it is about must be in the room too. An unknown
            // kind of request changes nothing and is still answered.
            PlayRooms.Inside(room, asked.Puid);
            if (asked.Perms == Urge) TellOne(asked.Puid, LiveRoomBizType.LiveroomBizDefault, new Room.IMRoomGameUrgePrepare.IMRoomGameUrgePrepare());
            else if (asked.Perms == SendAway) rooms.SendAway(room, r.User, asked.Puid);
            return new Room.ApiRoomGamePermsUsage.Response();
        });
        routes.Protobuf(Rooms + "user/data/change", r =>
        {
            var asked = r.Message<Room.ApiRoomGameUserDataChange.Request>();
            // Whatever is accepted here goes out to all members through Hear, so its length is
            // limited first.
            if (asked.UserData.Length > 2000) throw PlayRooms.Refused(Code.ScParameterInvalid, "too long");
            rooms.SetData(In(r, asked.RoomId), r.User, asked.UserData);
            return new Room.ApiRoomGameUserDataChange.Response();
        });
        routes.Protobuf(Rooms + "friend/invite", r =>
        {
            var asked = r.Message<Room.ApiRoomGameFriendInvite.Request>();
            foreach (var friend in asked.FriendUid) rooms.Invite(In(r, asked.RoomId), r.User, friend);
            return new Room.ApiRoomGameFriendInvite.Response();
        });
        routes.Protobuf(Rooms + "msg/block", r =>
        {
            var asked = r.Message<Room.ApiRoomGameMsgBlock.Request>();
            rooms.SetDeaf(In(r, asked.RoomId), r.User, asked.Puid, asked.Action == Block);
            return new Room.ApiRoomGameMsgBlock.Response();
        });

        routes.Protobuf(Match + "start", r =>
        {
            var asked = r.Message<Kivoro.Matching.Protobuf.ApiMatchGameStart.Request>();
            var room = asked.RoomId == "" ? Open(r.User) : Own(r, asked.RoomId);
            // A room just opened can't be playing; this is for the owner of an older one, whose
            // running round would otherwise be set back to Matching.
            if (Table(room).Status == BoardTable.Playing) throw PlayRooms.Refused(Code.ApiRoomStatusGameStarted, "they are playing");
            Seek(room);
            return new Kivoro.Matching.Protobuf.ApiMatchGameStart.Response { RoomId = room.Id };
        });
        routes.Protobuf(Match + "accept_robot", r =>
        {
            // Does nothing when no seat is free. If one came free during a round, Enter refuses
            // the robot.
            FillWithRobots(Own(r, r.Message<Kivoro.Matching.Protobuf.ApiMatchGameAcceptRobot.Request>().RoomId));
            return new Kivoro.Matching.Protobuf.ApiMatchGameAcceptRobot.Response();
        });
        routes.Protobuf(Match + "accept_global", r =>
        {
            var room = Own(r, r.Message<Kivoro.Matching.Protobuf.ApiMatchGameAcceptGlobal.Request>().RoomId);
            // No more are asked than there are free seats. They only get an invitation, and sit
            // down when they accept it.
            foreach (var stranger in Strangers(room).Take(room.FreeSeats.Count())) rooms.Invite(room, r.User, stranger);
            return new Kivoro.Matching.Protobuf.ApiMatchGameAcceptGlobal.Response();
        });
        routes.Protobuf(Match + "cancel", r =>
        {
            // Only a search is called off. If the round has begun in the meantime, or nobody was
            // searching, the answer is the same and nothing changes.
            if (rooms.Of(r.User) is { Kind: PlayKind.BoardGame } room && Table(room).Status == BoardTable.Matching) SetStatus(room, BoardTable.Preparing);
            return new Kivoro.Matching.Protobuf.ApiMatchGameCancel.Response();
        });
        MapRound(routes);
        MapPlayers(routes);
    }

    PlayRoom In(ServerRequest request, string id)
    {
        // The way into a room for requests that name one: it gives the room only to somebody who
        // is inside.
        var room = rooms[id];
        PlayRooms.Inside(room, request.User);
        return room;
    }

    PlayRoom Own(ServerRequest request, string id)
    {
        // Asks first whether they are inside at all, then whether the room is theirs.
        var room = In(request, id);
        PlayRooms.CheckOwner(room, request.User);
        return room;
    }

    PlayRoom Open(string user)
    {
        // Who only waits somewhere else comes from there.
        if (rooms.Of(user) is { Kind: PlayKind.BoardGame } before && Table(before).Status != BoardTable.Playing) rooms.Leave(before, user);
        // A fresh table, so nothing of an earlier room's rounds or readiness comes along. The
        // owner takes seat 0, and Enter gives the others the first free one.
        var room = rooms.Open(PlayKind.BoardGame, user, "", new BoardTable());
        rooms.Sit(room, user, 0);
        return room;
    }

    void Enter(PlayRoom room, string user)
    {
        // Comes before the refusals below, so that a player can join again in the middle of a
        // round or when all seats are taken.
        if (room.Of(user) != null)
        {
            // Their phone was away, and asks for the rest once it is back in the conversation.
            TellJoined(room, user);
            return;
        }
        if (Table(room).Status == BoardTable.Playing) throw PlayRooms.Refused(Code.ApiRoomStatusGameStarted, "they are playing");
        if (!room.FreeSeats.Any()) throw PlayRooms.Refused(Code.ApiRoomStatusFull, "no seat is left");
        rooms.Join(room, user);
        rooms.Sit(room, user, room.FreeSeats.First());
    }

    public void Hear(PlayRoom room, RoomEvent what, string user)
    {
        // Without a table there is nothing to tell, and the cases below would fail on it.
        if (room.Game == null) return;
        switch (what)
        {
            case RoomEvent.Returned:
                // Before the whole state is sent, so that it already holds the longer time for the
                // turn and the seat back in the player's own hands.
                if (Table(room).Status == BoardTable.Playing) Stir(room, user);
                TellOne(user, LiveRoomBizType.LiveroomBizDefault, new Room.IMRoomGroupInAck.IMRoomGroupInAckMsg { ErrorCode = (int)Code.ScSuccess, Data = records.Everything(room, user), RoomJoinTime = tools.NowMs });
                break;
            case RoomEvent.Seated:
                // The newcomer gets the room first, then everybody the new list of members.
                // LookReady comes last because it may begin the round at once.
                TellJoined(room, user);
                Tell(room, LiveRoomBizType.LiveroomBizDefault, new IMRoomGameUserJoinMsg { Member = { records.Members(room) } });
                LookReady(room);
                break;
            case RoomEvent.Left or RoomEvent.SentAway:
                if (what == RoomEvent.SentAway) TellOne(user, LiveRoomBizType.LiveroomBizDefault, new Room.IMRoomGameSelfKickedOut.IMRoomGameSelfKickedOutMsg());
                // Made when they are out, so the list has only those who stay. Tell reaches
                // members only, which is why the one who left gets it separately below.
                var left = new Room.IMRoomGameUserQuit.IMRoomGameUserQuitMsg { QuitUid = user, Member = { records.Members(room) } };
                Tell(room, LiveRoomBizType.LiveroomBizDefault, left);
                TellOne(user, LiveRoomBizType.LiveroomBizDefault, left);
                // While the room is still there: the round needs its next step before it is
                // decided whether only robots are left and the room is closed.
                PlayFor(room, user);
                // Robots among themselves play nothing.
                if (room.Members.Count > 0 && room.Members.All(member => robots.Has(member.User))) rooms.Close(room);
                else if (Table(room).IsAgain && room.Members.Exists(member => rooms.IsReal(member.User))) LookReady(room);
                break;
            case RoomEvent.Ready:
                Tell(room, LiveRoomBizType.LiveroomBizDefault, new Room.IMRoomGameUserPrepare.IMRoomGameUserPrepare { Uid = user, IsPrepare = room.Of(user).IsReady });
                LookReady(room);
                break;
            case RoomEvent.Data:
                Tell(room, LiveRoomBizType.LiveroomBizDefault, new Room.IMRoomGameUserDataChange.IMRoomGameUserDataChange { Uid = user, UserData = room.Of(user).Data });
                break;
            case RoomEvent.Silenced:
                TellOne(user, LiveRoomBizType.LiveroomBizDefault, new Room.IMRoomGameUserBan.IMRoomGameUserBanMsg { BanState = room.Of(user).IsSilenced });
                break;
            case RoomEvent.Rude:
                TellOne(user, LiveRoomBizType.LiveroomBizDefault, new Room.IMRoomGameSpeechWarning.IMRoomGameSpeechWarningMsg());
                break;
            case RoomEvent.Owner:
                // The status itself hasn't changed, but its message also carries the owner.
                TellStatus(room);
                break;
        }
    }

    /// <summary>They have left in the middle of a round: all see it, and nobody waits for them.</summary>
    void PlayFor(PlayRoom room, string user)
    {
        // They are no longer a member, but their name stays in the table's list of players, which
        // is how the seat is found. Without a round or a seat there is nothing to do.
        if (Table(room) is not { Status: BoardTable.Playing } table || table.SeatOf(user) is not (>= 0 and var seat)) return;
        TellMode(room, seat);
        if (table.IsChoosing) ChooseFor(room, seat);
        // Sets the turn anew, so the others wait about two seconds instead of the rest of twenty.
        if (room.Phase == "turn" && table.Round.Turn == seat) Await(room);
    }

    void TellJoined(PlayRoom room, string user) => TellOne(user, LiveRoomBizType.LiveroomBizDefault, new IMRoomGameSelfJoinMsg { RoomInfo = records.Room(room), RtcInfo = BoardRecords.Voice(room) });

    void SetStatus(PlayRoom room, int status)
    {
        Table(room).Status = status;
        TellStatus(room);
    }

    void TellStatus(PlayRoom room) => Tell(room, LiveRoomBizType.LiveroomBizDefault, new Room.IMRoomGameStatusChange.IMRoomGameStatusChangeMsg { RoomStatus = Table(room).Status, RoomOwnerUid = room.Owner });

    /// <summary>Robots take the seats that are free, at once unless somebody is alone with invitations: then they are offered after a while.</summary>
    void Seek(PlayRoom room)
    {
        // Both before the seats are filled: the last robot to be ready can set off LookReady,
        // which begins the round at once only if IsMatched is set. A status set later would
        // overwrite Playing.
        Table(room).IsMatched = true;
        SetStatus(room, BoardTable.Matching);
        if (room.Invited.Count == 0 || room.Members.Count > 1) FillWithRobots(room);
        else rooms.Go(room, "lonely", LonelyFor);
    }

    /// <summary>People of the town who aren't playing anything.</summary>
    IEnumerable<string> Strangers(PlayRoom room) => tools.Store
        .Rows($"select id from user where bot = 1 and not exists(select 1 from friend where friend.user = {room.Owner} and friend.friend = user.id)").Select(row => row.Text(0)).ToList()
        .Where(user => rooms.Of(user) == null && !room.Banned.Contains(user)).OrderBy(_ => tools.Random.Next());

    /// <summary>A first round begins at once, and without the choice of props.</summary>
    bool IsFirst(PlayRoom room) => tools.Store.First($"select rounds from board_played where user = {room.Owner}") == null;

    void FillWithRobots(PlayRoom room)
    {
        while (room.FreeSeats.Any())
        {
            // A robot that sits in some room is busy, so each one that enters here is passed over
            // in the next search.
            var robot = robots.Free(user => rooms.Of(user) != null);
            Enter(room, robot);
            // Only when it is seated. With the last seat taken and everybody ready, this call can
            // already begin the round.
            rooms.SetReady(room, robot, true);
        }
    }

    /// <summary>All there: it begins as soon as they are ready. Who sleeps is reminded, then it begins all the same.</summary>
    void LookReady(PlayRoom room)
    {
        // The owner needn't be ready, as starting is up to them.
        if (Table(room).Status == BoardTable.Playing || !room.Seated.All(member => member.IsReady || member.User == room.Owner)) return;
        if (Table(room).IsAgain)
        {
            // Start finds nobody late this time, so it clears IsAgain and either begins or looks
            // for players to fill the seats.
            Start(room);
            return;
        }
        if (room.FreeSeats.Any())
        {
            // An owner and one friend who is ready wait 20 seconds, then the owner is offered
            // robots. A wait that is already running isn't begun again when something else
            // changes.
            if (room.Members.Count > 1 && room.Phase != "lonely") rooms.Go(room, "lonely", FewFor);
        }
        else if (Table(room).IsMatched) Begin(room);
        else if (room.Phase != "ready") rooms.Go(room, "ready", ReadyFor);
    }

    void Start(PlayRoom room)
    {
        if (Table(room).Status == BoardTable.Playing) throw PlayRooms.Refused(Code.ApiRoomStatusGameStarted, "they are playing");
        var late = room.Seated.Where(member => !member.IsReady && member.User != room.Owner).ToList();
        // Who has just played together is asked, and need not wait for it.
        if (late.Count > 0 && Table(room).Round is { Winner: >= 0 })
        {
            Table(room).IsAgain = true;
            foreach (var member in late) TellOne(member.User, LiveRoomBizType.LiveroomBizDefault, new Room.IMRoomGameUrgePrepare.IMRoomGameUrgePrepare());
            return;
        }
        if (late.Count > 0) throw new ServerError((int)Code.ApiRoomUserNotReady, "not everybody is ready") { Reason = "ludo_roompage_toast_notready" };
        // Must be cleared before Seek: robots getting ready call LookReady, which would otherwise
        // come back here and start the search again.
        Table(room).IsAgain = false;
        if (room.FreeSeats.Any()) Seek(room);
        else Begin(room);
    }

    public void Next(PlayRoom room, string phase)
    {
        switch (phase)
        {
            // If the seats have been filled in the meantime, this falls through to NextTurn, which
            // has no case for it, and nothing happens.
            case "lonely" when room.FreeSeats.Any():
                TellOne(room.Owner, LiveRoomBizType.LiveroomBizDefault, new Room.IMRoomGameAiBotPadding.IMRoomGameAiBotPaddingRemindMsg());
                // Whoever only waits for friends is asked once.
                rooms.Go(room, "lonely", Table(room).Status == BoardTable.Matching ? 2 * LonelyFor : 0);
                break;
            case "ready":
                // A reminder only: the round still waits for the owner's start.
                TellOne(room.Owner, LiveRoomBizType.LiveroomBizDefault, new Room.IMRoomGameStartRemind.IMRoomGameStartRemindMsg());
                break;
            default:
                NextTurn(room, phase);
                break;
        }
    }

    void Tell(PlayRoom room, LiveRoomBizType kind, IMessage message)
    {
        // Wrapped once and pushed to every member, the one who caused it included.
        var push = new Push.Protobuf("IMPbService", "receiveMessage", Wire.Pushes.Wrap(kind, message));
        foreach (var member in room.Members) tools.Push(member.User, push);
    }

    void TellOne(string user, LiveRoomBizType kind, IMessage message) => tools.Push(user, new Push.Protobuf("IMPbService", "receiveMessage", Wire.Pushes.Wrap(kind, message)));
}
