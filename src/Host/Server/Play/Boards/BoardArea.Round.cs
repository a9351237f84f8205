/*
 * Plays a round as a chain of named phases, each set with rooms.Go and carried on by NextTurn.
 * Begin starts "opening", Await gives the turn to a seat, Roll leads through "show" to the next
 * turn or to End, and Use leads through "prop" back to the same turn. A robot may first pass
 * through "takes", "aims" and "uses". Requests from phones come in through MapRound and do the
 * same steps earlier than the clock would. The state lives in the room's BoardTable, whose arrays
 * are indexed by seat; results go to the store, where they can be read and liked after the round.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Com.Kivoro.Quorvel.Proto.Im;
using Google.Protobuf;
using Kivoro.Base.Protobuf;
using Kivoro.Ludogame.Protobuf.Common;
using Kivoro.Ludogame.Protobuf.GamePanoramic;
using Kivoro.Ludogame.Protobuf.GameRoundResult;
using Game = Kivoro.Ludogame.Protobuf;

namespace Host.Server.Play.Boards;

// A round, from who begins to who has won.
sealed partial class BoardArea
{
    const int Throws = 6;

    void MapRound(Routes routes)
    {
        routes.Protobuf(Rules + "resources/config", _ => BoardConfig.Read(tools));
        routes.Protobuf(Rules + "playing/game/room", r =>
            rooms.Of(r.User) is { Kind: PlayKind.BoardGame } room && Table(room).Status == BoardTable.Playing
                ? new Game.APIPlayingGameRoom.Response { RoomTurn = BoardRecords.Turn(room) }
                : new Game.APIPlayingGameRoom.Response());
        routes.Protobuf(Rules + "player/roll/dice", r =>
        {
            var asked = r.Message<Game.APIPlayerRollDice.Request>();
            // OnTurn checks, Act ends a show that still runs, and only then is the dice thrown:
            // the other way round, the throw would fall into the turn before.
            var (room, seat) = OnTurn(r, asked.RoomTurn);
            Act(room, seat);
            Roll(room, asked.RollDiceMode == (int)RollDiceMode.LongPress);
            return new Game.APIPlayerRollDice.Response();
        });
        routes.Protobuf(Rules + "player/use/prop", r =>
        {
            var asked = r.Message<Game.APIPlayerUseProp.Request>();
            var (room, seat) = OnTurn(r, asked.RoomTurn);
            // Checked before Act, so that a refused prop neither cuts a show short nor counts as a
            // sign of life.
            if (!Table(room).Round.CanUse(asked.PropId, asked.TargetPlayerSeats)) throw PlayRooms.Refused(Code.ScParameterInvalid, "that can't be done with it");
            Act(room, seat);
            Use(room, asked.PropId, [.. asked.TargetPlayerSeats]);
            return new Game.APIPlayerUseProp.Response();
        });
        routes.Protobuf(Rules + "player/chose/prop", r =>
        {
            var asked = r.Message<Game.APIPlayerChoseProp.Request>();
            var room = In(r, asked.RoomTurn?.RoomId);
            var table = Table(room);
            if (!table.IsChoosing || asked.ChosePropIds.Count != 1 || !table.Offered.Contains(asked.ChosePropIds[0])) throw PlayRooms.Refused(Code.ScParameterInvalid, "there is nothing to choose");
            // A user without a seat, or one who has chosen already, passes the check above and is
            // quietly ignored by Choose.
            Choose(room, table.SeatOf(r.User), asked.ChosePropIds[0], PlayeChosePropMode.Self);
            return new Game.APIPlayerChoseProp.Response();
        });
        routes.Protobuf(Rules + "result/player/like", r =>
        {
            var asked = r.Message<Game.APIGameRoundResultPlayerLike.Request>();
            SetLike(r.User, asked.RoomTurn ?? new(), asked.BeLikeUid, asked.LikeMode);
            return new Game.APIGameRoundResultPlayerLike.Response();
        });
        routes.Protobuf(Rules + "game/round/result", r =>
        {
            var asked = r.Message<Game.APIGameRoundResult.Request>();
            // The table holds one row per user and room, so a later round in the same room
            // replaces the earlier one and only the last can be asked for.
            var kept = tools.Store.First($"select record from board_result where user = {r.User} and room = {asked.RoomId} and (round = {asked.RoundId} or {asked.RoundId} = '')");
            return kept is { } row ? Game.APIGameRoundResult.Response.Parser.ParseFrom(row.Bytes(0)) : new Game.APIGameRoundResult.Response();
        });
    }

    /// <summary>The one on turn, for exactly this turn: a second throw for it changes nothing.</summary>
    (PlayRoom Room, int Seat) OnTurn(ServerRequest request, RoomTurnInfo turn)
    {
        var room = In(request, turn?.RoomId);
        var table = Table(room);
        // The turn id must be the one BoardRecords.Next expects, which ties a request to a single
        // turn. Outside the early phases only "turn" and "prop" let the player act.
        if (table.Status != BoardTable.Playing || !IsEarly(room) && room.Phase is not ("turn" or "prop") || turn.TurnId != BoardRecords.Next(room).TurnId || table.SeatOf(request.User) is var seat && seat != table.Round.Turn)
            throw PlayRooms.Refused(Code.ScParameterInvalid, "not your turn");
        return (room, table.Round.Turn);
    }

    /// <summary>A quick stage is ready before the referee reckons with it, and whoever is back in the middle of a show finds the board as it is afterwards.</summary>
    static bool IsEarly(PlayRoom room) => BoardRecords.IsShowing(room) || room.Phase == "opening" && !Table(room).IsChoosing;

    /// <summary>The one on turn does something.</summary>
    void Act(PlayRoom room, int seat)
    {
        // Does at once what the end of the phase would have done, so the turn is counted on and
        // the others hear of it before the throw.
        if (IsEarly(room)) NextTurn(room, room.Phase);
        Awake(room, seat);
    }

    void Begin(PlayRoom room)
    {
        var table = Table(room);
        // From here on the place in this list is the seat, also for those who leave later. Start
        // and LookReady come here only when no seat is free, so there is a name for each seat.
        table.Players = [.. room.Seated.Select(member => member.User)];
        table.Rounds++;
        // Who hasn't come by now holds up no later round.
        rooms.ForgetInvited(room);
        (table.RoundId, table.TurnId) = ($"{room.Id}-{table.Rounds}", 1);
        table.Round = BoardRound.Begin(tools.Random.Next(Board.Players), tools.Random);
        (table.Missed, table.Chosen, table.Likes) = (new int[Board.Players], new int[Board.Players], []);
        // IsFirst looks for the owner's row in board_played, so it must be asked before the loop
        // below writes that row; afterwards no round would count as the first.
        table.Offered = IsFirst(room) ? [] : [BoardRound.Back, BoardRound.Steal, BoardRound.Bomb, BoardRound.Swap];
        foreach (var user in table.Players.Where(user => !robots.Has(user)))
            tools.Store.Run($"insert into board_played values({user}, 1) on conflict do update set rounds = rounds + 1");
        SetStatus(room, BoardTable.Playing);
        TellRound(room);
        // With a choice of props this is 9 + 10 = 19 seconds. If the last one chooses after 4,
        // Choose takes ten off the 15 that are left, and the opening lasts 9 in all. It must be
        // set before the robots choose, because Choose reads the running phase.
        rooms.Go(room, "opening", Opening + (table.IsChoosing ? ChooseTime : 0));
        if (!table.IsChoosing) return;
        for (var seat = 0; seat < Board.Players; seat++)
            if (robots.Has(table.Players[seat])) ChooseFor(room, seat);
    }

    void TellRound(PlayRoom room)
    {
        // Sent at the beginning, and again by NextTurn after a choice of props; the list of props
        // is empty that second time, since nobody is choosing any more.
        var table = Table(room);
        Tell(room, LiveRoomBizType.LiveroomBizLudoGame, new Game.IMNewRoundStart.Message
        {
            PanoramicInfo = records.Panorama(room), TurnPlayerSeat = table.Round.Turn, UserInfo = { records.Cards(table) }, CanChosePropIds = { table.IsChoosing ? table.Offered : [] },
        });
    }

    /// <summary>Who doesn't choose, or has gone, gets something all the same.</summary>
    void ChooseFor(PlayRoom room, int seat) => Choose(room, seat, Table(room).Offered[tools.Random.Next(Table(room).Offered.Length)], PlayeChosePropMode.System);

    void Choose(PlayRoom room, int seat, int prop, PlayeChosePropMode mode)
    {
        var table = Table(room);
        // Makes a second choice harmless: NextTurn can run over all the seats and only those still
        // without a prop get one.
        if (seat < 0 || table.Chosen[seat] > 0) return;
        // Noted before the message is built, as IsChoosing has to be false already when the last
        // player's choice is told.
        table.Chosen[seat] = prop;
        table.Round.Take(seat, prop);
        Tell(room, LiveRoomBizType.LiveroomBizLudoGame, new Game.IMGamePlayerChoseProp.Message
        {
            PanoramicInfo = records.Panorama(room), PlayerChosePropInfo = new PlayerChosePropInfo { PlayerSeat = seat, ChosePropIds = { prop }, ChosePropMode = (int)mode }, IsAllPlayerChoseProp = !table.IsChoosing,
        });
        // Nobody is waited for any more.
        if (!table.IsChoosing && room.Phase == "opening" && room.PhaseEnds > 0) rooms.Go(room, "opening", Math.Max((room.PhaseEnds - tools.NowMs) / 1000.0 - ChooseTime, 0.1));
    }

    void NextTurn(PlayRoom room, string phase)
    {
        // What follows when a phase is over. A phase without a matching case, such as "over",
        // leads nowhere and leaves the room as it is.
        var table = Table(room);
        switch (phase)
        {
            case "opening":
                var chose = table.Offered.Length > 0;
                for (var seat = 0; seat < Board.Players && chose; seat++) ChooseFor(room, seat);
                // The same round once more, in its second phase, begins the first turn.
                if (chose) TellRound(room);
                // Comes after the choices, because the last Choose may set "opening" once more,
                // and this replaces it with the first turn.
                Await(room);
                break;
            case "turn":
                var late = table.Round.Turn;
                // Only turns missed in a row count, as Awake sets the number back to 0. At the
                // second one the others are told that the seat goes by itself; the dice is thrown
                // for it in either case.
                if (!records.GoesAlone(room, late) && ++table.Missed[late] == 2) TellMode(room, late);
                Roll(room, false);
                break;
            // Must stand before the plain "show" below, or a round that is won would go on with
            // another turn.
            case "show" when table.Round.Winner >= 0:
                End(room);
                break;
            case "show":
                // Only the number goes up here: whose turn it is has been settled by the round
                // itself during the throw. After a prop the number stays, since the same turn goes
                // on.
                table.TurnId++;
                Tell(room, LiveRoomBizType.LiveroomBizLudoGame, new Game.IMNewTurnStart.Message { RoomTurnInfo = BoardRecords.Turn(room), TurnPlayerSeat = table.Round.Turn });
                Await(room);
                break;
            case "prop":
                Await(room);
                break;
            // Everybody sees what a robot thinks of.
            case "takes" when Plan(table.Round) is { } plan:
                // Plan is asked again in each of the three steps instead of being remembered. It
                // uses no chance, so it gives the same answer as long as the round doesn't change.
                // Were it to find nothing, no case would match and the room would stand still.
                TellRobot(room, table.Round.Turn, plan.Prop, 1, []);
                rooms.Go(room, "aims", Aims);
                break;
            case "aims" when Plan(table.Round) is { } plan:
                TellRobot(room, table.Round.Turn, plan.Prop, 2, plan.Targets);
                rooms.Go(room, "uses", Aims);
                break;
            case "uses" when Plan(table.Round) is { } plan:
                Use(room, plan.Prop, plan.Targets);
                break;
        }
    }

    void Await(PlayRoom room)
    {
        var (table, seat) = (Table(room), Table(room).Round.Turn);
        var isRobot = robots.Has(table.Players[seat]);
        // One time in three, once per turn at most, and only with a prop that has somebody to hit,
        // so that "takes" always begins with a plan.
        if (isRobot && !table.Round.HasUsedProp && tools.Random.Next(3) == 0 && Plan(table.Round) != null)
        {
            rooms.Go(room, "takes", Aims);
            return;
        }
        // Who only slept has a moment to take over again.
        var isHere = !isRobot && room.Of(table.Players[seat]) != null;
        // 20 seconds for whoever plays themselves, 5 for a person who is in the room but goes
        // alone, and between 1.5 and 2.5 for a seat that goes alone with a robot or with nobody
        // there.
        rooms.Go(room, "turn", !records.GoesAlone(room, seat) ? TurnTime : isHere ? Drowsy : Automatic + tools.Random.NextDouble());
    }

    /// <summary>The one furthest ahead suffers.</summary>
    public static (int Prop, int[] Targets)? Plan(BoardRound round)
    {
        // The first prop held that is of use wins; a second one of the same kind would give the
        // same answer and is passed over.
        foreach (var prop in round.Held[round.Turn].Distinct())
        {
            // Fewest spaces to go comes first. With 30, 12, 25 and 40 left for seats 0 to 3, all
            // open, the order is 1, 2, 0, 3: seat 0 would swap with seat 1, while seat 1 would
            // keep its swap, being ahead already.
            var open = Enumerable.Range(0, Board.Players).Where(seat => round.CanHit(prop, seat)).OrderBy(seat => Board.Left(seat, round.Spaces[seat])).ToArray();
            // Changing places only helps who is behind.
            if (prop == BoardRound.Swap ? open.Length > 1 && open[0] != round.Turn && open.Contains(round.Turn) : open.Length > 0)
                return (prop, prop == BoardRound.Swap ? [round.Turn, open[0]] : [open[0]]);
        }
        return null;
    }

    void TellRobot(PlayRoom room, int seat, int prop, int step, IEnumerable<int> targets) => Tell(room, LiveRoomBizType.LiveroomBizLudoGame,
        new Game.IMGameBotChooseProp.Message { RoomTurnInfo = BoardRecords.Turn(room), Uid = Table(room).Players[seat], PropId = prop, BizType = step, TargetPlayerSeats = { targets } });

    void Awake(PlayRoom room, int seat)
    {
        // Read before the count is set back, since the others need to hear of it only when the
        // seat went by itself until now.
        var was = records.GoesAlone(room, seat);
        Table(room).Missed[seat] = 0;
        if (was) TellMode(room, seat);
    }

    void TellMode(PlayRoom room, int seat) => Tell(room, LiveRoomBizType.LiveroomBizLudoGame, new Game.IMGamePlayerState.Message
    {
        RoomTurnInfo = BoardRecords.Turn(room), PlayerSeat = seat, ControlMode = (int)(records.GoesAlone(room, seat) ? MoveControllMode.Automatic : MoveControllMode.Manual),
    });

    void Roll(PlayRoom room, bool isHeld)
    {
        // Kept before the throw, because the round may pass the turn on while it reckons, and the
        // show belongs to the one who threw.
        var seat = Table(room).Round.Turn;
        Show(room, seat, "show", Table(room).Round.Roll(1 + tools.Random.Next(Throws), isHeld, tools.Random));
    }

    void Use(PlayRoom room, int prop, int[] targets)
    {
        var seat = Table(room).Round.Turn;
        Show(room, seat, "prop", Table(room).Round.Use(prop, targets, tools.Random));
    }

    void Show(PlayRoom room, int seat, string phase, List<Happening> happened)
    {
        // The board is already as it will be afterwards, and the events tell how it got there. The
        // phase lasts as long as they take to show, so the next turn doesn't begin over a running
        // show.
        Tell(room, LiveRoomBizType.LiveroomBizLudoGame, new Game.IMGamePlayerEvent.Message { PanoramicInfo = records.Panorama(room), TurnPlayerSeat = seat, Events = { happened.Select(one => one.Write()) } });
        rooms.Go(room, phase, ShowTimes.Of(happened));
    }

    void End(PlayRoom room)
    {
        var table = Table(room);
        var winner = table.Players[table.Round.Winner];
        if (!robots.Has(winner)) purse.ForWinning(winner);
        foreach (var user in table.Players.Where(user => !robots.Has(user)))
        {
            // Kept for every person who began the round, also for those who have left; only those
            // still in the room are told now, the others can ask for it later.
            var result = records.Result(room, user);
            KeepResult(room, user, result);
            if (room.Of(user) != null)
                TellOne(user, LiveRoomBizType.LiveroomBizLudoGame, new Game.IMGameRoundResult.Message { RoomTurnInfo = BoardRecords.Turn(room), GameRoundResultInfo = result, UserInfo = { records.Cards(table) } });
        }
        // Whoever stays has found each other: from now on the owner says when it begins.
        table.IsMatched = false;
        rooms.Go(room, "over");
        // Before the robots go: with the status still on Playing, Hear would treat each of them as
        // somebody leaving in the middle of a round and play on for them.
        SetStatus(room, BoardTable.Preparing);
        // A copy, because leaving changes the list that is being walked through.
        foreach (var member in room.Seated.ToList())
        {
            if (robots.Has(member.User)) rooms.Leave(room, member.User);
            else if (member.IsReady) rooms.SetReady(room, member.User, false);
        }
    }

    /// <summary>
    /// Stores the whole answer of "game/round/result", so that route can send it back unchanged and
    /// SetLike can read it again.
    /// </summary>
    void KeepResult(PlayRoom room, string user, GameRoundResultInfo result) =>
        KeepResult(user, new() { RoomTurnInfo = BoardRecords.Turn(room), GameRoundResultInfo = result, UserInfo = { records.Cards(Table(room)) } });

    void KeepResult(string user, Game.APIGameRoundResult.Response result)
    {
        var turn = result.RoomTurnInfo;
        tools.Store.Run($"insert into board_result values({user}, {turn.RoomId}, {turn.RoundId}, {tools.NowMs}, {result.ToByteArray()}) on conflict do update set round = excluded.round, at = excluded.at, record = excluded.record");
    }

    /// <summary>Also by whoever has left the room, and only hears later how it ended.</summary>
    void SetLike(string user, RoomTurnInfo turn, string other, int mode)
    {
        var results = tools.Store.Rows($"select user, record from board_result where room = {turn.RoomId} and round = {turn.RoundId}")
            .ToDictionary(row => row.Text(0), row => Game.APIGameRoundResult.Response.Parser.ParseFrom(row.Bytes(1)));
        // The one who likes needs a result of their own from this round, and the other has to
        // appear in it; nobody can like themselves.
        if (user == other || !results.TryGetValue(user, out var own) || own.GameRoundResultInfo.PlayerRoundResults.All(one => one.PlayerUid != other))
            throw PlayRooms.Refused(Code.ScParameterInvalid, "nobody of this round");
        // The other is taken out first and put back only for a like. So a second like doesn't
        // count twice, and any other mode takes it away.
        var liked = own.GameRoundResultInfo.PlayerLikeMap.TryGetValue(user, out var before) ? before.Uid.Where(one => one != other).ToList() : [];
        if (mode == Like) liked.Add(other);
        // Each player has a copy of the result, so the like is written into all of them that still
        // belong to this round.
        foreach (var (player, result) in results)
        {
            result.GameRoundResultInfo.PlayerLikeMap[user] = new PlayerLike { Uid = { liked } };
            KeepResult(player, result);
        }
        // If the room is gone or plays a later round already, the like stays in the store and
        // nobody is told.
        if (rooms.All.FirstOrDefault(one => one.Id == turn.RoomId) is not { } room || Table(room).RoundId != turn.RoundId) return;
        Table(room).Likes[user] = liked;
        Tell(room, LiveRoomBizType.LiveroomBizLudoGame, new Game.IMGameResultPlayerLike.Message { RoomTurnInfo = turn, Uid = user, BeLikeUid = other, LikeMode = mode });
    }

    /// <summary>As far as they came, that is the result.</summary>
    public void Expire(PlayRoom room)
    {
        // For a round that is cut off without a winner. The one in front is made the winner and
        // the results are kept, but nothing is paid out and nobody is told.
        if (Table(room) is not { Status: BoardTable.Playing, Round: { Winner: < 0 } round } table) return;
        round.Winner = round.Ranks()[0];
        foreach (var user in table.Players.Where(user => !robots.Has(user))) KeepResult(room, user, records.Result(room, user));
    }
}
