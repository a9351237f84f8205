/*
 * Turns a board room and its table into the protobuf messages that phones receive, holding no game
 * state of its own. The layers build on each other: the room's info and the round's state are each
 * made from smaller parts, then both are serialized into one envelope for somebody who enters or
 * returns. Seat numbers tie it together, since the table's players, missed turns and choices and
 * the round's spaces and held props are indexed by the same seat. The room's game must be a board
 * table, and the panorama and result also need a round to exist.
 */
using System.Collections.Generic;
using System.Linq;
using Google.Protobuf;
using Kivoro.Base.Protobuf;
using Kivoro.Liveroom.Protobuf;
using Kivoro.Liveroom.Protobuf.IMRoomGameInfoSync;
using Kivoro.Ludogame.Protobuf.Common;
using Kivoro.Ludogame.Protobuf.GamePanoramic;
using Kivoro.Ludogame.Protobuf.GameRoundResult;
using Seat = Kivoro.Liveroom.Protobuf.Member;

namespace Host.Server.Play.Boards;

/// <summary>Room and round of the board game as its messages describe them, made anew from their one state each time.</summary>
sealed class BoardRecords(ServerTools tools, PlayCards cards, Robots robots)
{
    /// <summary>A prop of which one doesn't see what it is lies there as a box.</summary>
    public const int Box = 1005;

    public RoomInfo Room(PlayRoom room) => new() { RoomId = room.Id, Gid = room.Group, Status = ((BoardTable)room.Game).Status, ShareUrl = "kivoro://board/" + room.Id };

    public static RTCInfo Voice(PlayRoom room) => new() { Type = 1, Parameter = new RTCParameter { SdkRoomId = room.Id } };

    /// <summary>
    /// Yields lazily, so the seated members are read when the sequence is enumerated, as when a
    /// message's list is filled from it. The owner gets role 1, the others 0.
    /// </summary>
    public IEnumerable<Seat> Members(PlayRoom room) => room.Seated.Select(member => new Seat
    {
        Uid = member.User, Role = member.User == room.Owner ? 1 : 0, UserInfo = Card(member.User), IsBan = member.IsSilenced, MsgBlockedUid = { member.Deaf },
        Player = new Player { PlayerSeats = member.Seat, IsPrepare = member.IsReady, UserData = member.Data },
    });

    public UserInfo Card(string user)
    {
        var card = cards.Of(user);
        card.IsBot = robots.Has(user);
        return card;
    }

    public InfoData Info(PlayRoom room) => new() { RoomInfo = Room(room), RtcInfo = Voice(room), FirstPlayerSeat = 0, Member = { Members(room) } };

    public static RoomTurnInfo Turn(PlayRoom room) =>
        new() { GameId = (int)PlayKind.BoardGame, RoomId = room.Id, RoundId = ((BoardTable)room.Game).RoundId, TurnId = ((BoardTable)room.Game).TurnId };

    /// <summary>The end of a turn is being acted, after which comes another.</summary>
    public static bool IsShowing(PlayRoom room) => room.Phase == "show" && ((BoardTable)room.Game).Round.Winner < 0;

    /// <summary>The turn that whoever comes now finds: what is still being shown is over for them.</summary>
    public static RoomTurnInfo Next(PlayRoom room)
    {
        var turn = Turn(room);
        // Turn builds a new message on each call, so raising the number here leaves the table's
        // own TurnId alone. With TurnId 7 during the show phase this gives 8; once there is a
        // winner no turn follows, and it stays 7.
        if (IsShowing(room)) turn.TurnId++;
        return turn;
    }

    /// <summary>
    /// Reads the round without a null check, so callers must make sure that one has begun, as State
    /// does.
    /// </summary>
    public PanoramicInfo Panorama(PlayRoom room)
    {
        var table = (BoardTable)room.Game;
        var round = table.Round;
        var all = new PanoramicInfo
        {
            GameTurnState = (int)(round.Winner >= 0 ? GameTurnState.Finished : GameTurnState.PlayIng), GamePhase = (int)(table.IsChoosing ? GamePhase.ChoseProp : GamePhase.GamePlay), GameRoomTurnInfo = Turn(room),
        };
        for (var seat = 0; seat < Board.Players; seat++)
        {
            var user = table.Players[seat];
            all.PlayerInfos.Add(new PlayerInfo
            {
                PlayerSeat = seat, Uid = user, IsBot = robots.Has(user), PlayerSpaceId = round.Spaces[seat],
                Online = (int)(room.Of(user) != null ? PlayerOnLine.On : PlayerOnLine.Off), ControlMode = (int)(GoesAlone(room, seat) ? MoveControllMode.Automatic : MoveControllMode.Manual),
                FlyingState = (int)(Board.IsStart(round.Spaces[seat]) ? FlyingPlayerState.StateNoReady : FlyingPlayerState.StateFlying),
                PlayerPropInfos = { round.Held[seat].GroupBy(prop => prop).Select(prop => new PlayerPropInfo { PropId = prop.Key, PropCount = prop.Count() }) },
            });
        }
        // A hidden prop goes out under the box's id, so its real id isn't in this message; putting
        // the real one here would give it away to the phones.
        foreach (var (space, (prop, isHidden)) in round.Lies)
            all.PropInfos.Add(new PropInfo { PropId = isHidden ? Box : prop, SpaceId = space, CreateMode = (int)(isHidden ? PropCreateMode.Hide : PropCreateMode.Show) });
        return all;
    }

    /// <summary>The pawns of robots, of who left, and of who slept through two turns.</summary>
    public bool GoesAlone(PlayRoom room, int seat)
    {
        var table = (BoardTable)room.Game;
        // Any one of the three reasons is enough. Missed is tested against 2, so a single missed
        // turn still leaves the pawn under manual control.
        return table.Missed[seat] >= 2 || room.Of(table.Players[seat]) == null || robots.Has(table.Players[seat]);
    }

    public IEnumerable<UserInfo> Cards(BoardTable table) => table.Players.Select(Card);

    /// <summary>
    /// The viewer only affects the follow flags; ranks, titles, likes and moments come out the same
    /// for everybody.
    /// </summary>
    public GameRoundResultInfo Result(PlayRoom room, string viewer)
    {
        var table = (BoardTable)room.Game;
        var (round, result) = (table.Round, new GameRoundResultInfo { RoundState = (long)GameTurnState.Finished, TimeSeconds = tools.NowMs / 1000 });
        var ranks = round.Ranks();
        // Ranks holds seats, best first, so the index is the place: if it starts with seat 2, that
        // player gets Rank 1 and the first entry in the list.
        for (var rank = 0; rank < ranks.Length; rank++)
        {
            var (seat, user) = (ranks[rank], table.Players[ranks[rank]]);
            // Viewers have no relation to themselves, so their own row skips the store and carries
            // 0 in both flags.
            var relation = viewer == user ? default : Rooms.Relation.Between(tools.Store, viewer, user);
            result.PlayerRoundResults.Add(new PlayerRoundResult
            {
                PlayerSeat = seat, Rank = rank + 1, PlayerUid = user, PlayerSpaceId = round.Spaces[seat], MovesToVictory = Board.Left(seat, round.Spaces[seat]),
                FollowStatus = relation.Follows ? 1 : 0, FollowedStatus = relation.IsFollowed ? 1 : 0, MatchEnter = table.IsMatched,
            });
            // The title's number picks both text keys, so 3 would give ludo_title_3 and
            // ludo_title_desc_3. A negative link means that no other player belongs to the title,
            // and must not be used as a seat index.
            var (title, link, score) = BoardTitles.Of(round, seat);
            result.PlayerGameStatsTitles.Add(new PlayerGameStatsTitle
            {
                Uid = user, StatsTitleKey = "ludo_title_" + (int)title, StatsTitleDescKey = "ludo_title_desc_" + (int)title, StatsTitleLinkUid = link < 0 ? "" : table.Players[link], TitleScore = score,
            });
        }
        foreach (var (user, liked) in table.Likes) result.PlayerLikeMap.Add(user, new PlayerLike { Uid = { liked } });
        // One of a kind, the best first.
        foreach (var (what, seats) in round.Moments.DistinctBy(moment => moment.What))
            result.EpicMoments.Add(new Kivoro.Ludogame.Protobuf.GameRoundResult.EpicMoment { Type = (int)what, Uids = { seats.Select(seat => table.Players[seat]) } });
        return result;
    }

    /// <summary>All that somebody needs who comes into the round, or is back.</summary>
    public Kivoro.Ludogame.Protobuf.IMGameRoomInfo.Message State(PlayRoom room, string viewer)
    {
        var table = (BoardTable)room.Game;
        // Before a round begins there is nothing to describe; Everything turns this null into
        // empty bytes.
        if (table.Round == null) return null;
        // PhaseEnds of 0 means no deadline and gives 0. Otherwise milliseconds become whole
        // seconds, rounded down: 4900 left gives 4, and a deadline already past gives 0 instead of
        // a negative number.
        var left = room.PhaseEnds == 0 ? 0 : (int)System.Math.Max(0, (room.PhaseEnds - tools.NowMs) / 1000);
        // The time left belongs to the current phase, so it counts for the turn only in the turn
        // phase; in others the full turn time is sent.
        var state = new Kivoro.Ludogame.Protobuf.IMGameRoomInfo.Message
        {
            PanoramicInfo = Panorama(room), TurnPlayerSeat = table.Round.Turn, CountdownSeconds = room.Phase == "turn" ? left : BoardArea.TurnTime, UserInfo = { Cards(table) }, ChosePropCountdownSeconds = table.IsChoosing ? left : 0, CanChosePropIds = { table.Offered },
        };
        // Replaces the turn that Panorama filled in, because a newcomer must join at the turn
        // after the one still being shown.
        state.PanoramicInfo.GameRoomTurnInfo = Next(room);
        // A seat without a choice holds 0 and is left out.
        for (var seat = 0; seat < Board.Players; seat++)
            if (table.Chosen[seat] > 0) state.PlayerChosePropInfos.Add(new PlayerChosePropInfo { PlayerSeat = seat, ChosePropIds = { table.Chosen[seat] }, ChosePropMode = (int)PlayeChosePropMode.Self });
        if (table.Round.Winner >= 0) state.GameRoundResultInfo = Result(room, viewer);
        return state;
    }

    /// <summary>
    /// Both halves are serialized separately and nested as bytes. Protobuf bytes fields refuse
    /// null, hence the empty string when there is no round.
    /// </summary>
    public ByteString Everything(PlayRoom room, string viewer) => new Kivoro.Liveroom.Protobuf.IMRoomGameInfoAllSync.IMRoomGameInfoAllSyncMsg
    {
        RoomInfoData = new IMRoomGameInfoSyncMsg { Code = (int)Code.ScSuccess, InfoData = Info(room) }.ToByteString(),
        GameInfoData = State(room, viewer)?.ToByteString() ?? ByteString.Empty,
    }.ToByteString();
}
