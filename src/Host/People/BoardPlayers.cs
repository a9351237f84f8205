using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Com.Kivoro.Quorvel.Proto.Im;
using Google.Protobuf;
using Host.Bridge;
using Host.Server;
using Host.Server.Play;
using Host.Server.Play.Boards;
using Kivoro.Ludogame.Protobuf.Common;
using Kivoro.Ludogame.Protobuf.GameEvent;
using Newtonsoft.Json.Linq;
using Api = Kivoro.Liveroom.Protobuf;
using Game = Kivoro.Ludogame.Protobuf;

namespace Host.People;

/// <summary>
/// Friends and neighbours at the board: they accept invitations, get ready, some when urged, think before they throw, and say something when it
/// fits. They see what the stage of their own phone would show, and know no more.
/// </summary>
public sealed class BoardPlayers(Town town) : Habit(town)
{
    const string Rooms = "ludo/liveroom/api/v2/room/game/", Rules = "ludo/game/ludo/";
    const double Greeting = 0.3, Urged = 0.35;

    /// <summary>What somebody knows of the round that they are in.</summary>
    sealed class Seat
    {
        public string Room = "";
        public Game.GamePanoramic.PanoramicInfo Board;
        public int Turn;
    }

    readonly Dictionary<string, Seat> seats = [];

    Random Chance => Town.Tools.Random;

    public override bool Hear(string user, Push push)
    {
        switch (push)
        {
            case Push.Play { What: RoomEvent.Invited } invited when invited.User == user:
                Come(user, invited.Room);
                return false;
            case Push.Play { What: RoomEvent.Left or RoomEvent.SentAway or RoomEvent.Closed } gone when seats.TryGetValue(user, out var left) && left.Room == gone.Room:
                if (gone.User == user || gone.What == RoomEvent.Closed) seats.Remove(user);
                else if (!Town.Has(gone.User)) GoHome(user);
                return false;
            case Push.Protobuf { Body: IMMessage message }:
                return Wire.Pushes.Unwrap(message) is { } told && Hear(user, told);
        }
        return false;
    }

    bool Hear(string user, IMessage told)
    {
        switch (told)
        {
            case Api.IMRoomGameSelfJoin.IMRoomGameSelfJoinMsg joined:
                seats[user] = new Seat { Room = joined.RoomInfo.RoomId };
                GetReady(user, Urged);
                return true;
            case Api.IMRoomGameUrgePrepare.IMRoomGameUrgePrepare:
                GetReady(user, 1);
                return true;
            case Game.IMNewRoundStart.Message round:
                See(user, round.PanoramicInfo, round.TurnPlayerSeat);
                if (round.PanoramicInfo.GamePhase == (int)GamePhase.ChoseProp) ChooseProp(user, [.. round.CanChosePropIds]);
                else Throw(user);
                return true;
            case Game.IMGamePlayerEvent.Message played:
                See(user, played.PanoramicInfo, played.TurnPlayerSeat);
                Remark(user, played);
                // Who has used a prop still has to throw.
                if (played.Events.Any(one => one.EventId == (int)GameEventId.UseProp)) Throw(user);
                return true;
            case Game.IMNewTurnStart.Message turn when seats.TryGetValue(user, out var seat) && seat.Board != null:
                (seat.Turn, seat.Board.GameRoomTurnInfo) = (turn.TurnPlayerSeat, turn.RoomTurnInfo);
                Throw(user);
                return true;
            case Game.IMGameRoundResult.Message over:
                Part(user, over);
                return true;
        }
        return false;
    }

    void See(string user, Game.GamePanoramic.PanoramicInfo board, int turn)
    {
        if (!seats.TryGetValue(user, out var seat)) seats.Add(user, seat = new Seat { Room = board.GameRoomTurnInfo.RoomId });
        (seat.Board, seat.Turn) = (board, turn);
    }

    int SeatOf(string user) => seats.TryGetValue(user, out var seat) ? seat.Board?.PlayerInfos.FirstOrDefault(one => one.Uid == user)?.PlayerSeat ?? -1 : -1;

    void Come(string user, string room) => Do(user, async me =>
    {
        if (await me.Get("phone/play/room", new JObject { ["room"] = room }) is not JObject found || found.Get("kind", 0) != (int)PlayKind.BoardGame) return;
        await me.Wait(2 + 5 * Chance.NextDouble());
        // A friend's game comes before whatever they were listening to.
        if (await me.Get("phone/play/room") is JObject before)
        {
            if (before.Get("room", "") == room) return;
            await me.Post("phone/play/leave");
        }
        await me.Post(Rooms + "join", new Api.ApiRoomGameJoin.Request { RoomId = room });
        if (Chance.NextDouble() < Greeting) await Say(user, "[sits down]");
        await me.Wait(2 + 3 * Chance.NextDouble());
        await Pose(me, room);
    });

    /// <summary>Everybody has a favourite, and now and then tries another one.</summary>
    async Task Pose(Visitor me, string room)
    {
        var poses = (Town.Tools.Catalogue.Read("boardgame")["gameAssetInfos"] as JArray ?? [])
            .OfType<JObject>().Where(one => one.Get("assetKey", "").StartsWith("anim_room_wait", StringComparison.Ordinal)).Select(one => one.Get("assetId", "")).ToList();
        if (poses.Count == 0) return;
        var favourite = me.Profile.Id[^1] + (Chance.Next(4) == 0 ? Chance.Next(poses.Count) : 0);
        await me.Post(Rooms + "user/data/change", new Api.ApiRoomGameUserDataChange.Request { RoomId = room, UserData = Json.Text(new JObject { ["CurrentAnimAssetId"] = poses[favourite % poses.Count] }) });
    }

    /// <summary>Nobody waits for somebody who has gone.</summary>
    void GoHome(string user) => Do(user, async me =>
    {
        await me.Wait(2 + 4 * Chance.NextDouble());
        if (await me.Get("phone/play/room") is JObject here && here.Get("kind", 0) == (int)PlayKind.BoardGame && here["members"]!.OfType<JObject>().All(one => one.Get("robot", false) || Town.Has(one.Get("user", ""))))
            await me.Post("phone/play/leave");
    });

    /// <param name="likely">Not everybody is quick to press it.</param>
    void GetReady(string user, double likely)
    {
        var isSlow = Chance.NextDouble() > likely;
        Do(user, async me =>
        {
            await me.Wait(isSlow ? 6 + Chance.Next(6) : 1 + 3 * Chance.NextDouble());
            if (seats.TryGetValue(user, out var seat)) await me.Post(Rooms + "prepare", new Api.ApiRoomGamePrepare.Request { RoomId = seat.Room, Action = 1 });
        });
    }

    void ChooseProp(string user, int[] offered) => Do(user, async me =>
    {
        await me.Wait(BoardArea.Opening + 1 + Chance.Next(BoardArea.ChooseTime - 3));
        if (!seats.TryGetValue(user, out var seat) || offered.Length == 0) return;
        // Everybody has a favourite.
        await me.Post(Rules + "player/chose/prop", new Game.APIPlayerChoseProp.Request { RoomTurn = seat.Board.GameRoomTurnInfo, ChosePropIds = { offered[user[^1] % offered.Length] } });
    });

    void Throw(string user)
    {
        if (!seats.TryGetValue(user, out var seat) || seat.Turn != SeatOf(user)) return;
        var turn = seat.Board.GameRoomTurnInfo.Clone();
        Do(user, async me =>
        {
            // The stage shows the opening first.
            await me.Wait((turn.TurnId <= 1 ? BoardArea.Opening : 0) + 1 + 3 * Chance.NextDouble());
            if (!seats.TryGetValue(user, out var now) || now != seat || !now.Board.GameRoomTurnInfo.TurnId.Equals(turn.TurnId)) return;
            if (Plan(user, seat.Board) is { } plan && Chance.Next(3) == 0)
            {
                await me.Wait(2);
                await me.Post(Rules + "player/use/prop", new Game.APIPlayerUseProp.Request { RoomTurn = turn, Uid = user, PropId = plan.Prop, TargetPlayerSeats = { plan.Targets } });
                return;
            }
            await me.Post(Rules + "player/roll/dice", new Game.APIPlayerRollDice.Request { RoomTurn = turn, Uid = user, RollDiceMode = Chance.Next(4) == 0 ? 1 : 0 });
        });
    }

    /// <summary>A prop in one's hand, and whom it would hurt most: seen on the board like by anybody.</summary>
    (int Prop, int[] Targets)? Plan(string user, Game.GamePanoramic.PanoramicInfo board)
    {
        var round = new BoardRound { Turn = SeatOf(user), Spaces = [.. board.PlayerInfos.OrderBy(one => one.PlayerSeat).Select(one => one.PlayerSpaceId)] };
        foreach (var one in board.PlayerInfos) round.Held[one.PlayerSeat].AddRange(one.PlayerPropInfos.SelectMany(prop => Enumerable.Repeat((int)prop.PropId, prop.PropCount)));
        return BoardArea.Plan(round);
    }

    /// <summary>Only what concerns oneself is worth a word, and not each time.</summary>
    void Remark(string user, Game.IMGamePlayerEvent.Message played)
    {
        var mine = SeatOf(user);
        foreach (var one in played.Events)
        {
            var sign = (GameEventId)one.EventId switch
            {
                GameEventId.KillByWalk when one.EventBody.Unpack<PlayerKillByWalk>() is var hit => hit.BeKillPlayerSeat == mine ? "[bad luck]" : hit.PlayerSeat == mine ? "[my good move]" : null,
                GameEventId.KillByProp when one.EventBody.Unpack<PlayerKillByProp>().BeKillPlayerSeat == mine => "[bad luck]",
                GameEventId.StealProp when one.EventBody.Unpack<PlayerStealProp>().TargertPlayerSeat == mine => "[bad luck]",
                _ => null,
            };
            if (sign == null || Chance.Next(3) == 0) continue;
            Do(user, async me =>
            {
                await me.Wait(4 + 3 * Chance.NextDouble());
                await Say(user, sign);
            });
            return;
        }
    }

    void Part(string user, Game.IMGameRoundResult.Message over) => Do(user, async me =>
    {
        var results = over.GameRoundResultInfo.PlayerRoundResults;
        await me.Wait(6 + Chance.Next(5));
        var others = results.Where(one => one.PlayerUid != user).ToList();
        await me.Post(Rules + "result/player/like", new Game.APIGameRoundResultPlayerLike.Request { RoomTurn = over.RoomTurnInfo, Uid = user, BeLikeUid = others[Chance.Next(others.Count)].PlayerUid });
        if (Chance.Next(2) == 0) await Say(user, results[0].PlayerUid == user ? "[won]" : "[good game]");
        GetReady(user, 0.6);
    });

    async Task Say(string user, string sign)
    {
        foreach (var words in Town.Minds.Of(user).Remark(new Situation(Place.Board), sign)?.Texts ?? [])
            await Town.VisitorOf(user).Post("phone/play/say", new JObject { ["content"] = words });
    }

    void Do(string user, Func<Visitor, Task> what)
    {
        var me = Town.VisitorOf(user);
        me.Act(() => what(me));
    }
}
