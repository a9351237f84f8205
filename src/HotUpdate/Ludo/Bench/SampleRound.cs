/*
 * Plays the server's part for the board: it holds the state of the round and makes the events that
 * go with each change. Throw, GoOn, Place and Use change State at once, and all but Place also
 * record events through Happen. Told then packs a copy of the state and the collected events into
 * one push and empties the list. NextTurn hands the turn on and comes after Told, because the push
 * names the seat that acted.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Kivoro.Base.Protobuf;
using Kivoro.Ludogame.Protobuf.APIGameResourcesConfig;
using Kivoro.Ludogame.Protobuf.Common;
using Kivoro.Ludogame.Protobuf.GameEvent;
using Kivoro.Ludogame.Protobuf.GamePanoramic;
using Kivoro.Ludogame.Protobuf.GameResourcesConfig;
using Newtonsoft.Json.Linq;

namespace KivoroGame;

/// <summary>Makes up what the server would tell the stage, so that it can be looked at without one. It knows no rules but how far a way goes.</summary>
class SampleRound
{
    const string List = "Assets/GameRes/Ludo/boardgame.json";
    /// <summary>
    /// Use counts the ring's spaces from 1 to 36. End is the goal shared by all seats, and the
    /// numbers above it are where each seat waits: End + 1 + seat, so 10003 for seat 2.
    /// </summary>
    const int Ring = 36, End = 10000;

    public readonly LudoEnvironmentInfo Environment = ReadEnvironment();
    public readonly List<UserInfo> Users = [.. Enumerable.Range(0, LdCore.Seats).Select(User)];

    readonly List<EventInfo> events = [];

    public PanoramicInfo State { get; } = new() { GameTurnState = (int)GameTurnState.PlayIng, GameRoomTurnInfo = new() { RoomId = "bench", RoundId = "1", TurnId = 1 } };
    public int Turn { get; private set; }

    public SampleRound()
    {
        for (int seat = 0; seat < LdCore.Seats; seat++)
            State.PlayerInfos.Add(new PlayerInfo { PlayerSeat = seat, Uid = Users[seat].Uid, PlayerSpaceId = End + 1 + seat, IsBot = seat > 0 });
        State.PropInfos.Add([new() { PropId = 1001, SpaceId = 3 }, new() { PropId = 1002, SpaceId = 12 }, new() { PropId = 1003, SpaceId = 21 }, new() { PropId = 1004, SpaceId = 30 }, new() { PropId = 1005, SpaceId = 33 }]);
    }

    static UserInfo User(int seat)
    {
        // Each seat wears its own entry of the test data, so that array needs at least as many
        // entries as there are seats.
        var worn = JObject.Parse(HotUpdate.FrameWork.TestAvatarData.avatarDataArray[seat])["dressProperties"];
        var outfit = new JObject { ["dress"] = new JObject { ["normal"] = new JObject { ["item"] = worn } } };
        // Seat 0 takes the viewer's own uid if there is one, so that the stage can match it to the
        // viewer; the others are named bench1, bench2 and so on.
        return new() { Uid = seat == 0 && DataManager.GetMyUid() is { Length: > 0 } me ? me : "bench" + seat, NickName = "Player " + (seat + 1), IsBot = seat > 0, DressDataGzip = CompressUtility.GZipCompressStr(outfit.ToString()) };
    }

    static LudoEnvironmentInfo ReadEnvironment()
    {
        var handle = ResourcesMgr.LoadAssetSyncByHandle<TextAsset>(List);
        // The parser throws on fields it doesn't know unless told to ignore them. The text is read
        // before the handle is released below.
        var told = new JsonParser(JsonParser.Settings.Default.WithIgnoreUnknownFields(true)).Parse<Response>(handle.GetAssetObject<TextAsset>().Text);
        handle.Release();
        told.Logic = new() { TurnCountDown = 20 };
        return LudoEnvironmentInfo.Of(told);
    }

    PlayerInfo Player(int seat) => State.PlayerInfos[seat];

    /// <summary>The one on turn throws; beyond the end it goes back.</summary>
    public void Throw(int number, LdMap map)
    {
        var player = Player(Turn);
        Happen(GameEventId.RollDiceClick, new RollDiceClick { DiceNumber = number });
        // A piece still waiting sets out with any number; the Ready event comes before the walk,
        // so that the stage sees it leave first.
        if (player.FlyingState == 0)
            Happen(GameEventId.Ready, new PlayerReady());
        // The list begins with the space it stands on, so a throw of 4 gives five spaces.
        var walk = new PlayerWalk { Moves = number, SpaceIds = { player.PlayerSpaceId } };
        var way = new Stack<int>();
        for (bool isBack = false; number > 0; number--)
        {
            // Once the end is reached, the remaining steps retrace the way from the stack. From s,
            // with t and then the end ahead, a 4 pushes s and t on the way, then pops t and s: the
            // walk is s, t, End, t, s.
            isBack |= player.PlayerSpaceId == End;
            if (!isBack)
                way.Push(player.PlayerSpaceId);
            // The seat's number serves as its colour, which decides where the map leads next.
            player.PlayerSpaceId = isBack ? way.Pop() : map.GetNext((FlyingColor)Turn, map.GetTile(player.PlayerSpaceId)).id;
            walk.SpaceIds.Add(player.PlayerSpaceId);
        }
        player.FlyingState = (int)FlyingPlayerState.flying;
        Happen(GameEventId.Walk, walk);
        Arrive();
    }

    public void GoOn(int steps, LdMap map)
    {
        var player = Player(Turn);
        int from = player.PlayerSpaceId;
        // Settled before the loop, which counts steps down. More than 4 is told as a flight,
        // otherwise as a jump; unlike a throw, both stop at the end instead of turning back.
        bool flies = steps > 4;
        for (; steps > 0 && player.PlayerSpaceId != End; steps--)
            player.PlayerSpaceId = map.GetNext((FlyingColor)Turn, map.GetTile(player.PlayerSpaceId)).id;
        if (flies)
            Happen(GameEventId.Fly, new PlayerFly { PlayerSeat = Turn, SpaceIds = { from, player.PlayerSpaceId } });
        else
            Happen(GameEventId.Jump, new PlayerJump { PlayerSeat = Turn, SpaceIds = { from, player.PlayerSpaceId } });
        Arrive();
    }

    /// <summary>
    /// Settles what the reached space brings, after State already holds the new place: the finish,
    /// then knocks, then a prop.
    /// </summary>
    void Arrive()
    {
        int space = Player(Turn).PlayerSpaceId;
        if (space == End)
            Happen(GameEventId.PlayerFinish, new PlayerFinish { WinnerSeat = Turn });
        // The end is left out because pieces may share it. Elsewhere whoever stands on the space
        // is sent back to wait, seat 1 to 10002 for example; the event is made first, as it names
        // the space where the knock happened.
        foreach (var other in State.PlayerInfos)
            if (other.PlayerSeat != Turn && other.PlayerSpaceId == space && space != End)
            {
                Happen(GameEventId.KillByWalk, new PlayerKillByWalk { PlayerSeat = Turn, BeKillPlayerSeat = other.PlayerSeat, BeKillPlayerSpaceId = space });
                Send(other, End + 1 + other.PlayerSeat);
            }
        if (State.PropInfos.FirstOrDefault(p => p.SpaceId == space) is not { } prop)
            return;
        // Taken off the board, so that the next one to arrive doesn't get it again.
        State.PropInfos.Remove(prop);
        Happen(GameEventId.GetPropShow, new GetShowProp { PlayerSeat = Turn, PropId = (int)prop.PropId, PropSpaceId = space });
    }

    /// <summary>
    /// Keeps place and state in step: above End the piece waits with state 0, anywhere else it is
    /// flying.
    /// </summary>
    static void Send(PlayerInfo player, int space) => (player.PlayerSpaceId, player.FlyingState) = (space, space > End ? 0 : (int)FlyingPlayerState.flying);

    /// <summary>Puts somebody just ahead, so that something can happen to them.</summary>
    public void Place(int seat, int space) => Send(Player(seat), space);

    /// <summary>
    /// Acts on the seat after the one on turn, with the last seat wrapping round to 0. Arrive isn't
    /// called, so a move made here neither knocks anybody out nor picks up a prop.
    /// </summary>
    public void Use(int prop, LdMap map)
    {
        int target = (Turn + 1) % LdCore.Seats;
        var (user, other) = (Player(Turn), Player(target));
        switch (prop)
        {
            case 1001:
                var back = new RollBack { PlayerSeat = target, Moves = 3, SpaceIds = { other.PlayerSpaceId } };
                // Goes back three spaces on the ring and notes each: from 16 to 15, 14 and 13.
                // From 1 it gives (1 + 34) % 36 + 1 = 36, so it never falls to 0.
                for (int i = 0; i < 3; i++)
                    back.SpaceIds.Add(other.PlayerSpaceId = (other.PlayerSpaceId + Ring - 2) % Ring + 1);
                Happen(GameEventId.Rollback, back);
                break;
            case 1002:
                // Only the event is made; State holds nothing about who owns a prop.
                Happen(GameEventId.StealProp, new PlayerStealProp { TargertPlayerSeat = target, PropId = 1003 });
                break;
            case 1003:
                // The event has to be made before Send, which overwrites the space it names.
                Happen(GameEventId.KillByProp, new PlayerKillByProp { BeKillPlayerSeat = target, BeKillPlayerSpaceId = other.PlayerSpaceId });
                Send(other, End + 1 + target);
                break;
            case 1004:
                (user.PlayerSpaceId, other.PlayerSpaceId) = (other.PlayerSpaceId, user.PlayerSpaceId);
                // Made after the exchange, so the map holds the new places: with 10 and 16 before,
                // the one on turn now has 16 and the other 10.
                Happen(GameEventId.SwapPlayer, new SwapPlayerSeat { PlayerSeats = { Turn, target }, PlayerSpaceIdMapAfter = { [Turn] = user.PlayerSpaceId, [target] = other.PlayerSpaceId } });
                break;
        }
    }

    /// <summary>
    /// Packing turns the body into bytes at once, so a body has to be complete when it is handed
    /// in; Throw therefore fills its walk first.
    /// </summary>
    void Happen(GameEventId kind, IMessage body) => events.Add(new() { EventId = (int)kind, EventBody = Any.Pack(body) });

    /// <summary>All that has happened since, as one push.</summary>
    public Kivoro.Ludogame.Protobuf.IMGamePlayerEvent.Message Told()
    {
        // The state is cloned and the events are copied into the push, so neither emptying the
        // list nor a later move changes what has been handed out.
        var push = new Kivoro.Ludogame.Protobuf.IMGamePlayerEvent.Message { PanoramicInfo = State.Clone(), TurnPlayerSeat = Turn, Events = { events } };
        events.Clear();
        return push;
    }

    public Kivoro.Ludogame.Protobuf.IMNewTurnStart.Message NextTurn(int seat)
    {
        Turn = seat;
        // Counts up even when the same seat goes again, so each turn has its own number.
        State.GameRoomTurnInfo.TurnId++;
        return new Kivoro.Ludogame.Protobuf.IMNewTurnStart.Message { RoomTurnInfo = State.GameRoomTurnInfo.Clone(), TurnPlayerSeat = seat };
    }
}
