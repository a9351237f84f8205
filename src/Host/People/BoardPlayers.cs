/*
 * Plays the board game for the simulated people of a Town, by answering the pushes that reach each
 * of them with requests to the server. The public Hear gets a push with the user it reached,
 * unwraps protobuf messages and hands them to the private Hear, which keeps that user's Seat
 * current and starts the fitting action. Actions run through Do, wait as a person would, and
 * mostly look at the seat or room again before they post, since the game goes on meanwhile.
 * Several at one table hear the same news, so begun and over let one of them speak for all.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Com.Kivoro.Quorvel.Proto.Im;
using Google.Protobuf;
using Host.Bridge;
using Host.People.Boards;
using Host.Records;
using Host.Server;
using Host.Server.Play;
using Host.Server.Play.Boards;
using Kivoro.Ludogame.Protobuf.Common;
using Kivoro.Ludogame.Protobuf.GameEvent;
using Kivoro.Unity.Im.Ludo;
using Newtonsoft.Json.Linq;
using Api = Kivoro.Liveroom.Protobuf;
using Game = Kivoro.Ludogame.Protobuf;

namespace Host.People;

/// <summary>
/// Friends and neighbours at the board: they accept invitations, choose a pose, get ready, some when urged, and think before they throw. What they
/// say is <see cref="BoardCompany"/>'s. They see what the stage of their own phone would show, and know no more.
/// </summary>
public sealed class BoardPlayers(Town town) : Habit(town)
{
    /// <summary>
    /// Beginnings of the request paths: Rooms for what concerns the room (join, prepare, start),
    /// Rules for moves in the round and the likes after it.
    /// </summary>
    const string Rooms = "ludo/liveroom/api/v2/room/game/", Rules = "ludo/game/ludo/";
    /// <summary>
    /// Greeting and Urged are chances from 0 to 1; Thinking, Hurry and Aiming are seconds. Throw
    /// also compares with Hurry: who thinks no longer than that does not consider a prop.
    /// </summary>
    const double Greeting = 0.5, Urged = 0.35, Thinking = 3, Hurry = 0.2, Aiming = 1.4;

    /// <summary>What somebody knows of the round that they are in.</summary>
    sealed class Seat
    {
        /// <summary>
        /// Compared with the room of a push, so that news of another room doesn't touch this seat.
        /// </summary>
        public string Room = "";
        /// <summary>
        /// Null from joining until the first See. SeatOf then gives -1, which keeps Throw from
        /// reading it.
        /// </summary>
        public Game.GamePanoramic.PanoramicInfo Board;
        /// <summary>
        /// The seat number whose turn it is, not the user's own; they may throw when it equals
        /// SeatOf.
        /// </summary>
        public int Turn;

        /// <summary>The turn in which they have thrown last.</summary>
        public long Thrown;
    }

    /// <summary>
    /// By user id. Joining again puts a new Seat in place of the old one, by which Throw notices
    /// that a planned throw belongs to an earlier stay.
    /// </summary>
    readonly Dictionary<string, Seat> seats = [];
    /// <summary>
    /// By room id, made when first needed and dropped when the room closes. All at one table share
    /// the same company.
    /// </summary>
    readonly Dictionary<string, BoardCompany> companies = [];
    /// <summary>
    /// Ids of the rounds whose beginning and end somebody has already taken on. Both are set before
    /// the first wait, so that the next to hear the same news finds them set.
    /// </summary>
    string begun = "", over = "";

    Random Chance => Town.Tools.Random;

    /// <summary>
    /// Called once for each user whom a push reaches, so one event at a table comes here several
    /// times. Invitations and departures give false even though they are acted upon.
    /// </summary>
    public override bool Hear(string user, Push push)
    {
        // The order of the cases counts: a nudge is an IMMessage, too, and has to be caught before
        // the general case unwraps it.
        switch (push)
        {
            case Push.Play { What: RoomEvent.Invited } invited when invited.User == user:
                Come(user, invited.Room);
                return false;
            case Push.Play { What: RoomEvent.Left or RoomEvent.SentAway or RoomEvent.Closed } gone when seats.TryGetValue(user, out var left) && left.Room == gone.Room:
                // Closing ends the stay for everybody, while leaving or being sent away ends it
                // only for the one named. If that was somebody real, the others consider going
                // home.
                if (gone.User == user || gone.What == RoomEvent.Closed) seats.Remove(user);
                else if (!Town.Has(gone.User)) GoHome(user);
                // Remove succeeds only for the first who hears of the closing. HasEnded then
                // silences a Wait that is still running in the company.
                if (gone.What == RoomEvent.Closed && companies.Remove(gone.Room, out var company)) company.HasEnded = true;
                return false;
            case Push.Call { Parameters: JObject message } when seats.TryGetValue(user, out var here) && message.Get("targetId", "") == PlayRoom.GroupOf(here.Room):
                // Only text from real people is passed on; if the simulated ones heard each other,
                // they could go on answering for ever.
                if (message.Get("objectName", "") == MessageKind.Text && !Town.Has(message.Get("senderUserId", ""))) CompanyOf(here.Room).Hear(message);
                return true;
            case Push.Protobuf { Body: IMMessage { Type: (int)Com.Kivoro.Quorvel.Proto.Im.Type.ClientToClientGroup } nudge } when seats.ContainsKey(user):
                // With no busy time and Hurry as thinking time, the throw comes after 0.2 to 0.4
                // seconds. If it isn't their turn, Throw does nothing.
                if (BoardArea.Nudged(nudge) == user) Throw(user, 0, Hurry);
                return true;
            case Push.Protobuf { Body: IMMessage message }:
                // What cannot be unwrapped counts as not heard; anything else is judged by the
                // Hear below.
                return Wire.Pushes.Unwrap(message) is { } told && Hear(user, told);
        }
        return false;
    }

    /// <summary>
    /// Takes the unwrapped message. See has to come before Throw in each case, because Throw judges
    /// by the seat's board and turn.
    /// </summary>
    bool Hear(string user, IMessage told)
    {
        switch (told)
        {
            case Api.IMRoomGameSelfJoin.IMRoomGameSelfJoinMsg joined:
                seats[user] = new Seat { Room = joined.RoomInfo.RoomId };
                GetReady(user, Urged);
                return true;
            case Api.IMRoomGameUrgePrepare.IMRoomGameUrgePrepare:
                // NextDouble stays below 1, so with a likelihood of 1 nobody is slow.
                GetReady(user, 1);
                return true;
            case Api.IMRoomGameUserPrepare.IMRoomGameUserPrepare { IsPrepare: true }:
                Start(user);
                return true;
            case Game.IMNewRoundStart.Message round:
                // It comes once more when everybody has chosen what they take along: the board has long been seen then.
                var isOpen = seats.TryGetValue(user, out var before) && before.Board?.GameRoomTurnInfo.RoundId == round.PanoramicInfo.GameRoomTurnInfo.RoundId;
                // Must stay behind the test above, as it overwrites the board with which the round
                // is compared. When the message comes a second time, isOpen is true and Throw need
                // not wait for the opening.
                See(user, round.PanoramicInfo, round.TurnPlayerSeat);
                Begin(user, round);
                if (round.PanoramicInfo.GamePhase == (int)GamePhase.ChoseProp) ChooseProp(user, [.. round.CanChosePropIds]);
                else Throw(user, isOpen ? 0 : BoardArea.Opening);
                return true;
            case Game.IMGamePlayerEvent.Message played:
                // The event brings a whole new board, which replaces the old one instead of being
                // worked into it.
                See(user, played.PanoramicInfo, played.TurnPlayerSeat);
                var company = CompanyOf(played.PanoramicInfo.GameRoomTurnInfo.RoomId);
                company.StopWaiting();
                company.See(played);
                // Who has used a prop still has to throw, once it has been seen.
                if (played.Events.Any(one => one.EventId == (int)GameEventId.UseProp)) Throw(user, ShowTimes.Of(played.Events), hasUsedProp: true);
                return true;
            case Game.IMNewTurnStart.Message turn when seats.TryGetValue(user, out var seat) && seat.Board != null:
                (seat.Turn, seat.Board.GameRoomTurnInfo) = (turn.TurnPlayerSeat, turn.RoomTurnInfo);
                // If the board has nobody in that seat, the hearer stands in. Wait returns at once
                // for people of the Town, so then nobody is called slow.
                CompanyOf(seat.Room).Wait(turn.RoomTurnInfo.TurnId, seat.Board.PlayerInfos.FirstOrDefault(one => one.PlayerSeat == turn.TurnPlayerSeat)?.Uid ?? user);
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
        // Whoever has no seat yet gets one from the room id in the board, so play goes on even if
        // the news of joining was missed.
        if (!seats.TryGetValue(user, out var seat)) seats.Add(user, seat = new Seat { Room = board.GameRoomTurnInfo.RoomId });
        (seat.Board, seat.Turn) = (board, turn);
    }

    BoardCompany CompanyOf(string room)
    {
        if (!companies.TryGetValue(room, out var company)) companies.Add(room, company = new BoardCompany(Town, room));
        return company;
    }

    /// <summary>One of them has a word for the way.</summary>
    void Begin(string user, Game.IMNewRoundStart.Message round)
    {
        var turn = round.PanoramicInfo.GameRoomTurnInfo;
        if (begun == turn.RoundId) return;
        begun = turn.RoundId;
        Do(user, async me =>
        {
            // One second before the opening is over, so that the word comes ahead of the first
            // throw.
            await me.Wait(BoardArea.Opening - 1);
            // Two times in three. The name is that of the first real player; without one it stays
            // empty.
            if (Chance.Next(3) > 0) await CompanyOf(turn.RoomId).Speak("begins", round.UserInfo.FirstOrDefault(one => !one.IsBot && !Town.Has(one.Uid))?.Uid);
        });
    }

    /// <summary>
    /// -1 if the user has no seat, no board yet, or isn't among its players. No turn should ever be
    /// given as -1, or they would seem to be on.
    /// </summary>
    int SeatOf(string user) => seats.TryGetValue(user, out var seat) ? seat.Board?.PlayerInfos.FirstOrDefault(one => one.Uid == user)?.PlayerSeat ?? -1 : -1;

    /// <summary>
    /// Joining has to come before the greeting, since Speak lets only those speak who are among the
    /// members. Any failed test on the way ends it quietly, and they stay where they are.
    /// </summary>
    void Come(string user, string room) => Do(user, async me =>
    {
        // An invitation doesn't say what is played, so the room is asked; for anything but a board
        // game they don't come.
        if (await me.Get("phone/play/room", new JObject { ["room"] = room }) is not JObject found || found.Get("kind", 0) != (int)PlayKind.BoardGame) return;
        await me.Wait(2 + 5 * Chance.NextDouble());
        if (!await Town.Fetch(user, room)) return;
        await me.Post(Rooms + "join", new Api.ApiRoomGameJoin.Request { RoomId = room });
        await me.Post("phone/play/microphone", new JObject { ["open"] = 1 });
        await me.Wait(1 + Chance.NextDouble());
        // Half of them greet, with the owner's name. Speak leaves out whoever it is about, so an
        // owner wouldn't greet themselves.
        if (Chance.NextDouble() < Greeting) await CompanyOf(room).Speak("hello", found.Get("owner", ""), user);
        await me.Wait(1 + 2 * Chance.NextDouble());
        await Pose(me, room);
    });

    /// <summary>Everybody has a favourite, and now and then tries another one.</summary>
    async Task Pose(Visitor me, string room)
    {
        var poses = (Town.Tools.Catalogue.Read("boardgame")["gameAssetInfos"] as JArray ?? [])
            .OfType<JObject>().Where(one => one.Get("assetKey", "").StartsWith("anim_room_wait", StringComparison.Ordinal)).Select(one => one.Get("assetId", "")).ToList();
        if (poses.Count == 0) return;
        // The last character of the id decides, so the favourite stays the same as long as the
        // list does. An id ending in "7" (code 55) gets 55 % 4 = 3, the last of four poses. One
        // time in four a random step is added, which may be 0.
        var favourite = me.Profile.Id[^1] + (Chance.Next(4) == 0 ? Chance.Next(poses.Count) : 0);
        await me.Post(Rooms + "user/data/change", new Api.ApiRoomGameUserDataChange.Request { RoomId = room, UserData = Json.Text(new JObject { ["CurrentAnimAssetId"] = poses[favourite % poses.Count] }) });
    }

    /// <summary>Nobody waits for somebody who has gone.</summary>
    void GoHome(string user) => Do(user, async me =>
    {
        await me.Wait(2 + 4 * Chance.NextDouble());
        // The room is asked again after the wait: somebody real may still be there or have come
        // meanwhile, and then they stay.
        if (await me.Get("phone/play/room") is JObject here && here.Get("kind", 0) == (int)PlayKind.BoardGame && here["members"]!.OfType<JObject>().All(one => one.Get("robot", false) || Town.Has(one.Get("user", ""))))
            await me.Post("phone/play/leave");
    });

    /// <param name="likely">Not everybody is quick to press it.</param>
    void GetReady(string user, double likely)
    {
        // Slow, not unwilling: both get ready in the end. With Urged = 0.35, about 65 of 100 take
        // 6 to 11 seconds and the others 1 to 4.
        var isSlow = Chance.NextDouble() > likely;
        Do(user, async me =>
        {
            await me.Wait(isSlow ? 6 + Chance.Next(6) : 1 + 3 * Chance.NextDouble());
            // The seat is looked up only now, as they may have left during the wait or sit in
            // another room.
            if (seats.TryGetValue(user, out var seat)) await me.Post(Rooms + "prepare", new Api.ApiRoomGamePrepare.Request { RoomId = seat.Room, Action = 1 });
        });
    }

    /// <summary>Whose room it has become, because its host has gone, says when it begins.</summary>
    void Start(string user) => Do(user, async me =>
    {
        await me.Wait(2 + Chance.NextDouble());
        // Everybody hears that somebody is ready, but only the owner goes on, and only while no
        // round is running.
        if (await me.Get("phone/play/room") is not JObject here || here.Get("owner", "") != user || here.Get("phase", "") is not ("over" or "lonely" or "ready")) return;
        var others = here["members"]!.OfType<JObject>().Where(one => one.Get("user", "") != user).ToList();
        // Exists is false for an empty list, so nobody starts alone or among simulated people
        // only. One real guest who isn't ready holds it up.
        if (others.Exists(one => !Town.Has(one.Get("user", ""))) && others.TrueForAll(one => one.Get("ready", false)))
            await me.Post(Rooms + "start", new Api.ApiRoomGameStart.Request { RoomId = here.Get("room", "") });
    });

    void ChooseProp(string user, int[] offered) => Do(user, async me =>
    {
        // Adds whole seconds from 0 to ChooseTime - 4, so the choice falls at the latest at
        // Opening + ChooseTime - 3, before the time for choosing runs out. ChooseTime must stay
        // above 3 for this to vary.
        await me.Wait(BoardArea.Opening + 1 + Chance.Next(BoardArea.ChooseTime - 3));
        if (!seats.TryGetValue(user, out var seat) || offered.Length == 0) return;
        // Everybody has a favourite.
        await me.Post(Rules + "player/chose/prop", new Game.APIPlayerChoseProp.Request { RoomTurn = seat.Board.GameRoomTurnInfo, ChosePropIds = { offered[user[^1] % offered.Length] } });
    });

    /// <param name="busy">Seconds for which the stage still shows something.</param>
    /// <param name="thinks">Seconds at most that they dream before.</param>
    void Throw(string user, double busy = 0, double thinks = Thinking, bool hasUsedProp = false)
    {
        // Several calls may be made for one turn, by the turn itself and by nudges. The tests
        // after the wait let only one of them throw.
        if (!seats.TryGetValue(user, out var seat) || seat.Turn != SeatOf(user)) return;
        // A copy of the turn as it is now, to compare with after the wait and to send along.
        var turn = seat.Board.GameRoomTurnInfo.Clone();
        Do(user, async me =>
        {
            // By default 1 to 4 seconds on top of busy: the fixed part is at most 1, the rest is
            // chance.
            await me.Wait(busy + Math.Min(1, thinks) + thinks * Chance.NextDouble());
            // Gives up if they have left or joined anew, if the turn has passed, or if another
            // call has already thrown in it.
            if (!seats.TryGetValue(user, out var now) || now != seat || now.Board.GameRoomTurnInfo.TurnId != turn.TurnId || seat.Thrown == turn.TurnId) return;
            // Even with a good plan, a prop is used one time in three. Thrown stays unset here:
            // the event of the used prop calls Throw again with hasUsedProp, which then skips this
            // step.
            if (!hasUsedProp && thinks > Hurry && Plan(user, seat.Board) is { } plan && Chance.Next(3) == 0)
            {
                await Use(me, turn, plan.Prop, plan.Targets);
                return;
            }
            // Set before the next wait, so that a second call for this turn stops at the test
            // above while the dice are still shaken.
            seat.Thrown = turn.TurnId;
            var shakes = Chance.Next(4) == 0;
            if (shakes)
            {
                // One time in four the others see the dice shaken for 1 to 2.5 seconds;
                // RollDiceMode below has to match.
                await me.Post(BoardArea.ToPlayers, BoardArea.ForPlayers(turn.RoomId, new LudoStartKeepRollingDiceMsg { Uid = user }));
                await me.Wait(1 + 1.5 * Chance.NextDouble());
            }
            await me.Post(Rules + "player/roll/dice", new Game.APIPlayerRollDice.Request { RoomTurn = turn, Uid = user, RollDiceMode = shakes ? 1 : 0 });
        });
    }

    /// <summary>Everybody sees what they take, then whom they look at.</summary>
    async Task Use(Visitor me, Game.GamePanoramic.RoomTurnInfo turn, int prop, int[] targets)
    {
        // Two messages to the players, first without a target and then with them, each shown for
        // Aiming seconds. Only the request after the loop uses the prop.
        foreach (var chosen in new[] { [], targets })
        {
            await me.Post(BoardArea.ToPlayers, BoardArea.ForPlayers(turn.RoomId, new LudoUsingPropMsg { Uid = me.Profile.Id, PropId = prop, TargertPlayerSeats = { chosen } }));
            await me.Wait(Aiming);
        }
        await me.Post(Rules + "player/use/prop", new Game.APIPlayerUseProp.Request { RoomTurn = turn, Uid = me.Profile.Id, PropId = prop, TargetPlayerSeats = { targets } });
    }

    /// <summary>A prop in one's hand, and whom it would hurt most: seen on the board like by anybody.</summary>
    (int Prop, int[] Targets)? Plan(string user, Game.GamePanoramic.PanoramicInfo board)
    {
        // Spaces go by position and Held by seat number, so the players are sorted by seat to make
        // both agree.
        var round = new BoardRound { Turn = SeatOf(user), Spaces = [.. board.PlayerInfos.OrderBy(one => one.PlayerSeat).Select(one => one.PlayerSpaceId)] };
        // Held lists each piece singly: a prop with id 3 and a count of 2 becomes 3, 3.
        foreach (var one in board.PlayerInfos) round.Held[one.PlayerSeat].AddRange(one.PlayerPropInfos.SelectMany(prop => Enumerable.Repeat((int)prop.PropId, prop.PropCount)));
        return BoardArea.Plan(round);
    }

    void Part(string user, Game.IMGameRoundResult.Message result) => Do(user, async me =>
    {
        var (turn, results) = (result.RoomTurnInfo, result.GameRoundResultInfo.PlayerRoundResults);
        // The first result is taken for the winner's, so the list must not be empty.
        var winner = results[0].PlayerUid;
        // One speaks for all: whoever has won, else somebody who hasn't.
        var isFirst = over != turn.RoundId;
        over = turn.RoundId;
        await me.Wait(5 + 5 * Chance.NextDouble());
        var others = results.Where(one => one.PlayerUid != user).Select(one => one.PlayerUid).ToList();
        // Neither simulated nor a robot, so somebody real; null if none took part. The winner
        // remembers playing with them, or, if the guest has won, the one who speaks for all.
        var guest = others.Find(one => !Town.Has(one) && !one.StartsWith("robot", StringComparison.Ordinal));
        // One of them comes back to it another day.
        if (guest != null && (user == winner || isFirst && guest == winner)) Town.Minds.Of(user).Remember(guest, Fact.Played("board", guest == winner, Town.Minds.Memory.Now));
        // A guest gets the like two times in three. Otherwise it is drawn from all others, the
        // guest included.
        var liked = guest != null && Chance.Next(3) > 0 ? guest : others[Chance.Next(others.Count)];
        await me.Post(Rules + "result/player/like", new Game.APIGameRoundResultPlayerLike.Request { RoomTurn = turn, Uid = user, BeLikeUid = liked });
        // A simulated winner speaks for themselves. If somebody else has won, any simulated person
        // present says it with the winner's name.
        if (isFirst) await (Town.Has(winner) ? CompanyOf(turn.RoomId).Speak("won", null, winner) : CompanyOf(turn.RoomId).Speak("lost", winner));
        GetReady(user, 0.6);
        await me.Wait(8);
        if (isFirst) await CompanyOf(turn.RoomId).Speak("again", winner);
    });

    /// <summary>
    /// Hands the work to the user's own Visitor and returns without waiting for it, so callers must
    /// not count on its having been done.
    /// </summary>
    void Do(string user, Func<Visitor, Task> what)
    {
        var me = Town.VisitorOf(user);
        me.Act(() => what(me));
    }
}
