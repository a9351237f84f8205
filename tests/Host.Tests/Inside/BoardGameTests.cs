/*
 * Plays whole rounds of the board game against the server inside a simulated phone and checks what
 * the players are told. The constructor listens to the pushes and keeps them in told, unwrapped,
 * and in heard, with their envelope. A test sends requests with Ask, lets simulated time pass with
 * Until or phone.Run, and then reads the newest message of a type with Last. Both lists only grow
 * until a test clears told, so one that waits for something new has to clear it first, or an old
 * message ends the wait at once.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Com.Kivoro.Quorvel.Proto.Im;
using Google.Protobuf;
using Host.People;
using Host.Records;
using Host.Server;
using Host.Server.Play.Boards;
using Kivoro.Ludogame.Protobuf.Common;
using Kivoro.Unity.Im.Ludo;
using Newtonsoft.Json.Linq;
using Xunit;
using Api = Kivoro.Liveroom.Protobuf;
using Game = Kivoro.Ludogame.Protobuf;

namespace Host.Tests.Inside;

/// <summary>A table of the board game with its referee and simulated players.</summary>
public sealed class BoardGameTests : IDisposable
{
    const string Rooms = "ludo/liveroom/api/v2/room/game/", Rules = "ludo/game/ludo/";

    readonly TestPhone phone = new();
    /// <summary>
    /// Order matters here: several tests look at the very last entry to learn at which moment of a
    /// turn the table stands.
    /// </summary>
    readonly List<IMessage> told = [];
    /// <summary>
    /// Kept beside told because sender and group stand on the envelope and are gone after
    /// unwrapping.
    /// </summary>
    readonly List<IMMessage> heard = [];

    string Me => phone.Core.Account.UserId;

    /// <summary>
    /// Only pushes whose body is an IMMessage count; the rest is dropped. A test that restarts the
    /// phone and still wants to listen subscribes again itself.
    /// </summary>
    public BoardGameTests() => phone.Core.Pushed += push =>
    {
        if (push is not Push.Protobuf { Body: IMMessage message }) return;
        heard.Add(message);
        told.Add(Wire.Pushes.Unwrap(message));
    };

    public void Dispose() => phone.Dispose();

    /// <summary>
    /// Blocks until the answer is there. GetAwaiter().GetResult() throws the server's own exception
    /// instead of an AggregateException, which the checks for ServerError rely on. Where the answer
    /// doesn't matter, T is plain IMessage, so the cast fits whatever message comes back.
    /// </summary>
    T Ask<T>(string path, IMessage message) where T : IMessage => (T)phone.Core.Server.Request(Me, path, message.ToByteArray()).GetAwaiter().GetResult();

    /// <summary>
    /// Gives null when no such message has come since told was last cleared, so a test can also use
    /// it to show that something did not happen.
    /// </summary>
    T Last<T>() where T : class => told.OfType<T>().LastOrDefault();

    /// <summary>
    /// Runs the simulated clock in steps of half a second until the condition holds. It is asked
    /// before the first step, so what is already true costs no time. With a limit of 1 it is asked
    /// at 0, 0.5 and 1.0 seconds, and the test fails if it is still false then.
    /// </summary>
    void Until(Func<bool> done, double seconds)
    {
        for (var passed = 0.0; !done(); passed += 0.5)
        {
            // Names the type of the last message, which shows how far the round had come when it
            // got stuck.
            Assert.True(passed < seconds, "nothing happens any more after " + told.LastOrDefault()?.Descriptor.FullName);
            phone.Run(0.5);
        }
    }

    /// <summary>A whole round in which the person throws when it is their turn, or forgets to.</summary>
    void Play(bool isAwake)
    {
        // Without this, the result of an earlier round would end the loop below before the new
        // round is played.
        told.Clear();
        // Highest turn for which a throw was tried. It is set before the request, so a turn that
        // belongs to somebody else is refused once and not tried again at the next step.
        long thrown = 0;
        int own = 0;
        Until(() =>
        {
            var state = Last<Game.IMNewTurnStart.Message>();
            if (isAwake && state != null && state.RoomTurnInfo.TurnId > thrown)
            {
                thrown = state.RoomTurnInfo.TurnId;
                var roll = new Game.APIPlayerRollDice.Request { RoomTurn = state.RoomTurnInfo, Uid = Me };
                // Only ServerError is swallowed. If the second throw were accepted, Assert.Throws
                // would raise an exception of its own kind, which passes through this catch and
                // fails the test.
                try
                {
                    Ask<IMessage>(Rules + "player/roll/dice", roll);
                    // Reached only when the server took the throw, so own counts the person's real
                    // turns and not the tries.
                    own++;
                    // Twice for the same turn is once.
                    Assert.Throws<ServerError>(() => Ask<IMessage>(Rules + "player/roll/dice", roll));
                }
                catch (ServerError) { } // Somebody else's turn.
            }
            return Last<Game.IMGameRoundResult.Message>() != null;
        }, 3000);
        // Awake, the person must have had at least three throws accepted; asleep, own stays 0
        // because no request is sent.
        Assert.Equal(isAwake, own > 2);
    }

    /// <summary>
    /// A friend in the room shakes the dice and the person is told; a user who isn't in the room is
    /// refused.
    /// </summary>
    [Fact]
    public void Players_see_each_others_hands_and_nobody_speaks_for_somebody_else()
    {
        const string friend = "20000001", stranger = "20000005";
        var room = Ask<Api.ApiRoomGameCreate.Response>(Rooms + "create", new Api.ApiRoomGameCreate.Request { FriendUid = { friend } }).RoomInfo;
        Until(() => Last<Api.IMRoomGameSelfJoin.IMRoomGameUserJoinMsg>() is { Member.Count: 2 }, 30);
        var shakes = BoardArea.ForPlayers(room.RoomId, new LudoStartKeepRollingDiceMsg { Uid = Me });
        // Puts the person's id into the message although the friend sends it. The check below
        // expects the friend as sender, so the user of the request counts and not what the message
        // says about itself.
        shakes.Sid = Me;
        void Send(string user) => phone.Core.Server.Request(user, BoardArea.ToPlayers, shakes.ToByteArray()).GetAwaiter().GetResult();
        Send(friend);
        phone.Run(0.3);
        // Looks at the newest envelope, so nothing else may be pushed to the person in the 0.3
        // seconds before.
        Assert.Equal((friend, room.Gid), (heard[^1].Sid, heard[^1].Gid));
        Assert.Throws<ServerError>(() => Send(stranger));
    }

    [Fact]
    public void Whoever_is_rude_at_the_board_is_asked_to_be_kind_and_nobody_else()
    {
        var room = Ask<Api.ApiRoomGameCreate.Response>(Rooms + "create", new Api.ApiRoomGameCreate.Request()).RoomInfo;
        // Clears told first, so a warning for one sentence can't count for the next one.
        bool IsWarned(string words)
        {
            told.Clear();
            phone.Ask("phone/group/send", new JObject { ["group"] = room.Gid, ["kind"] = "RC:TxtMsg", ["content"] = new JObject { ["content"] = words } });
            phone.Run(0.3);
            return Last<Api.IMRoomGameSpeechWarning.IMRoomGameSpeechWarningMsg>() != null;
        }
        // Words aimed at another player, in two languages and with a curly apostrophe in the
        // first.
        Assert.All(["You’re such an idiot!", "shut up", "你这个笨蛋"], words => Assert.True(IsWarned(words), words));
        // Much the same words, but aimed at the dice or at the speaker, or only teasing, must pass
        // without a warning.
        Assert.All(["What a stupid dice", "Will you lose again? Haha", "我真笨"], words => Assert.False(IsWarned(words), words));
    }

    /// <summary>
    /// Follows one absence from start to end: the person sleeps, the phone is closed for two
    /// minutes, and room, round and control of the pawn come back step by step.
    /// </summary>
    [Fact]
    public void Who_closed_the_program_gets_back_into_the_round()
    {
        Ask<IMessage>("matching-game/api/v2/match/game/start", new Kivoro.Matching.Protobuf.ApiMatchGameStart.Request());
        Until(() => Last<Game.IMNewTurnStart.Message>() != null, 60);
        var room = Last<Game.IMNewTurnStart.Message>().RoomTurnInfo.RoomId;
        // Nobody has thrown for a while: the pawn goes by itself.
        Until(() => Last<Game.IMGamePlayerState.Message>() is { ControlMode: (int)MoveControllMode.Automatic }, 400);
        // Two simulated minutes go by around the restart, while the round has to remain open for
        // the person.
        phone.Restart(() => phone.Clock.Advance(120));
        told.Clear();
        // The constructor subscribed before the restart, so listening starts anew on phone.Core as
        // it is now. Only told is filled from here on.
        phone.Core.Pushed += push =>
        {
            if (push is Push.Protobuf { Body: IMMessage message }) told.Add(Wire.Pushes.Unwrap(message));
        };
        phone.Run(5);
        // A restart alone brings no turns; they come only after the person has joined the room
        // again.
        Assert.Null(Last<Game.IMNewTurnStart.Message>());
        Ask<IMessage>(Rooms + "join", new Api.ApiRoomGameJoin.Request { RoomId = room });
        phone.Run(0.3);
        Assert.Equal(room, Last<Api.IMRoomGameSelfJoin.IMRoomGameSelfJoinMsg>().RoomInfo.RoomId);
        // Joining gives back the room, and this request gives back the round: the acknowledgement
        // must carry data, and control changes from automatic to manual.
        phone.Ask("phone/play/return", new JObject { ["room"] = room });
        phone.Run(0.3);
        Assert.False(Last<Api.IMRoomGroupInAck.IMRoomGroupInAckMsg>().Data.IsEmpty);
        // Whoever is back throws again.
        Assert.Equal((int)MoveControllMode.Manual, Last<Game.IMGamePlayerState.Message>().ControlMode);
        // No turn had come before the join, so this one proves that the person is following the
        // round again.
        Until(() => Last<Game.IMNewTurnStart.Message>() != null, 60);
    }

    /// <summary>
    /// Covers the short time in which the server has already passed the turn on, while the phones
    /// still show the throw before it.
    /// </summary>
    [Fact]
    public void Whoever_is_back_while_the_throw_before_theirs_is_shown_may_throw_at_once_but_only_once()
    {
        // The turn goes round by seat, so the one before seat 0 is the last seat, which is 3 with
        // four at the board.
        const int mine = 0, before = Board.Players - 1;
        var room = Ask<Kivoro.Matching.Protobuf.ApiMatchGameStart.Response>("matching-game/api/v2/match/game/start", new Kivoro.Matching.Protobuf.ApiMatchGameStart.Request()).RoomId;
        // The newest of the two kinds must be an event of the seat before, so the person's own
        // turn hasn't been announced yet. Events with a prop or a second throw are passed over,
        // because after them the same seat goes on.
        Until(() => told.LastOrDefault(one => one is Game.IMGamePlayerEvent.Message or Game.IMNewTurnStart.Message) is Game.IMGamePlayerEvent.Message { TurnPlayerSeat: before } shown
            && !shown.Events.Any(one => one.EventId is (int)GameEventId.UseProp or (int)GameEventId.RollAgain), 600);
        phone.Ask("phone/play/return", new JObject { ["room"] = room });
        // Kept very short, so that the throw before is still being shown when the person throws.
        phone.Run(0.1);
        // Two messages lie inside each other: the data of the acknowledgement is a sync message,
        // and its GameInfoData is in turn the state of the game.
        var found = Game.IMGameRoomInfo.Message.Parser.ParseFrom(Api.IMRoomGameInfoAllSync.IMRoomGameInfoAllSyncMsg.Parser.ParseFrom(Last<Api.IMRoomGroupInAck.IMRoomGroupInAckMsg>().Data).GameInfoData);
        Assert.Equal(mine, found.TurnPlayerSeat);
        // The turn has to come from the state just fetched, as no turn message has named it so
        // far.
        var roll = new Game.APIPlayerRollDice.Request { RoomTurn = found.PanoramicInfo.GameRoomTurnInfo, Uid = Me };
        Ask<IMessage>(Rules + "player/roll/dice", roll);
        Assert.Throws<ServerError>(() => Ask<IMessage>(Rules + "player/roll/dice", roll));
        phone.Run(0.1);
        // The throw was taken early, yet the turn must still be announced: the newest turn message
        // has to name the same turn as the request.
        Assert.Equal((mine, roll.RoomTurn), (Last<Game.IMGamePlayerEvent.Message>().TurnPlayerSeat, Last<Game.IMNewTurnStart.Message>().RoomTurnInfo));
    }

    /// <summary>
    /// Plays two rounds in one room, first with robots and an awake person, then with three friends
    /// and a person who sleeps.
    /// </summary>
    [Fact]
    public void A_first_round_begins_with_robots_at_once_and_friends_come_to_the_next()
    {
        var room = Ask<Kivoro.Matching.Protobuf.ApiMatchGameStart.Response>("matching-game/api/v2/match/game/start", new Kivoro.Matching.Protobuf.ApiMatchGameStart.Request()).RoomId;
        Until(() => Last<Game.IMNewRoundStart.Message>() != null, 5);
        var begun = Last<Game.IMNewRoundStart.Message>();
        // Four at the table, three of them robots, and the phase is already play, so nobody had to
        // get ready or choose.
        Assert.Equal((4, 3, (int)GamePhase.GamePlay), (begun.UserInfo.Count, begun.UserInfo.Count(one => one.IsBot), begun.PanoramicInfo.GamePhase));
        Play(isAwake: true);
        // The results have to come sorted by rank, with no rank shared or left out.
        Assert.Equal([1, 2, 3, 4], Last<Game.IMGameRoundResult.Message>().GameRoundResultInfo.PlayerRoundResults.Select(one => one.Rank));
        Assert.Equal(room, Ask<Game.APIGameRoundResult.Response>(Rules + "game/round/result", new Game.APIGameRoundResult.Request { RoomId = room }).RoomTurnInfo.RoomId);

        // Friends are invited into the same room, get ready, and the owner starts; this time one chooses a prop, and then falls asleep.
        Ask<IMessage>(Rooms + "friend/invite", new Api.ApiRoomGameFriendInvite.Request { RoomId = room, FriendUid = { "20000001", "20000002", "20000003" } });
        Until(() => Last<Api.IMRoomGameSelfJoin.IMRoomGameUserJoinMsg>() is { Member.Count: 4 }, 30);
        Until(() => Last<Api.IMRoomGameStartRemind.IMRoomGameStartRemindMsg>() != null, 60);
        Ask<IMessage>(Rooms + "start", new Api.ApiRoomGameStart.Request { RoomId = room });
        // Four props on offer mark the start of the round with friends. The start of the first
        // round is gone from told, because Play cleared it.
        Until(() => Last<Game.IMNewRoundStart.Message>() is { CanChosePropIds.Count: 4 }, 5);
        Play(isAwake: false);
        Assert.Contains(told.OfType<Game.IMGamePlayerState.Message>(), mode => mode.ControlMode == (int)MoveControllMode.Automatic);
        // Friends are awake: they throw also after they have used a prop.
        var own = Last<Game.IMGamePlayerEvent.Message>().PanoramicInfo.PlayerInfos.Single(one => one.Uid == Me).PlayerSeat;
        // Play cleared told before this round, so these messages speak of it alone. Only the
        // sleeping person's seat may have gone over to automatic.
        Assert.DoesNotContain(told.OfType<Game.IMGamePlayerState.Message>(), mode => mode.ControlMode == (int)MoveControllMode.Automatic && mode.PlayerSeat != own);
        // All would also hold for no events at all, but the seat was read from such an event
        // above, so there is at least one.
        Assert.True(told.OfType<Game.IMGamePlayerEvent.Message>().All(one => one.PanoramicInfo.PlayerInfos.Count == 4));
    }

    /// <summary>
    /// The friend leaves in the middle of their own turn, the moment at which the others would have
    /// to wait for them.
    /// </summary>
    [Fact]
    public void Whoever_leaves_a_round_is_seen_to_have_left_and_holds_up_nobody()
    {
        const string friend = "20000001";
        var room = Ask<Api.ApiRoomGameCreate.Response>(Rooms + "create", new Api.ApiRoomGameCreate.Request { FriendUid = { friend } }).RoomInfo.RoomId;
        Until(() => Last<Api.IMRoomGameUserPrepare.IMRoomGameUserPrepare>() is { IsPrepare: true }, 60);
        Ask<IMessage>(Rooms + "start", new Api.ApiRoomGameStart.Request { RoomId = room });
        Until(() => Last<Game.IMNewTurnStart.Message>() != null, 60);
        var seat = Last<Game.IMNewRoundStart.Message>().PanoramicInfo.PlayerInfos.Single(one => one.Uid == friend).PlayerSeat;
        // Waits until the start of the friend's turn is the newest message, so they have not
        // thrown when they leave.
        Until(() => told.LastOrDefault() is Game.IMNewTurnStart.Message turn && turn.TurnPlayerSeat == seat, 200);
        phone.Core.Server.Request(friend, "POST", "phone/play/leave").GetAwaiter().GetResult();
        // The others must learn of it within a second, and the throw made for the friend must
        // follow within four.
        Until(() => Last<Game.IMGamePlayerState.Message>() is { ControlMode: (int)MoveControllMode.Automatic } mode && mode.PlayerSeat == seat, 1);
        Until(() => told.LastOrDefault() is Game.IMGamePlayerEvent.Message, 4);
    }

    /// <summary>
    /// The round goes on without the person and ends during the hour in which the phone is closed.
    /// </summary>
    [Fact]
    public void Whoever_only_hears_later_how_a_round_ended_can_still_like_somebody_for_it()
    {
        Ask<IMessage>("matching-game/api/v2/match/game/start", new Kivoro.Matching.Protobuf.ApiMatchGameStart.Request());
        Until(() => Last<Game.IMNewTurnStart.Message>() != null, 60);
        var turn = Last<Game.IMNewTurnStart.Message>().RoomTurnInfo;
        phone.Restart(() => phone.Clock.Advance(3600));
        phone.Run(1);
        // Asks the server anew at each call, so the second call can show the like that was given
        // after the first.
        Game.GameRoundResult.GameRoundResultInfo Result() =>
            Ask<Game.APIGameRoundResult.Response>(Rules + "game/round/result", new Game.APIGameRoundResult.Request { RoomId = turn.RoomId, RoundId = turn.RoundId }).GameRoundResultInfo;
        var other = Result().PlayerRoundResults.First(one => one.PlayerUid != Me).PlayerUid;
        // Uses the turn noted before the restart, which still has to name the round an hour later.
        var like = new Game.APIGameRoundResultPlayerLike.Request { RoomTurn = turn, BeLikeUid = other };
        Ask<IMessage>(Rules + "result/player/like", like);
        Assert.Equal([other], Result().PlayerLikeMap[Me].Uid);
        // Who didn't play has no say.
        Assert.Throws<ServerError>(() => phone.Core.Server.Request("20000002", Rules + "result/player/like", like.ToByteArray()).GetAwaiter().GetResult());
    }

    [Fact]
    public void Whoever_was_sent_away_comes_back_when_the_owner_asks_them_again()
    {
        const string friend = "20000001";
        var room = Ask<Api.ApiRoomGameCreate.Response>(Rooms + "create", new Api.ApiRoomGameCreate.Request { FriendUid = { friend } }).RoomInfo.RoomId;
        Until(() => Last<Api.IMRoomGameSelfJoin.IMRoomGameUserJoinMsg>() is { Member.Count: 2 }, 30);
        Ask<IMessage>(Rooms + "perms/usage", new Api.ApiRoomGamePermsUsage.Request { RoomId = room, Perms = 2, Puid = friend });
        phone.Run(20);
        // The earlier message with two members is still in told and would end the wait below
        // without the friend coming back.
        told.Clear();
        Ask<IMessage>(Rooms + "friend/invite", new Api.ApiRoomGameFriendInvite.Request { RoomId = room, FriendUid = { friend } });
        Until(() => Last<Api.IMRoomGameSelfJoin.IMRoomGameUserJoinMsg>() is { Member.Count: 2 }, 30);
    }

    /// <summary>
    /// The person chooses a prop, the friend hasn't yet, and the friend's leaving must complete the
    /// choice.
    /// </summary>
    [Fact]
    public void Nobody_waits_for_the_choice_of_somebody_who_has_left()
    {
        const string friend = "20000001";
        // The first round has nothing to choose.
        Ask<IMessage>("matching-game/api/v2/match/game/start", new Kivoro.Matching.Protobuf.ApiMatchGameStart.Request());
        Until(() => Last<Game.IMNewRoundStart.Message>() != null, 5);
        phone.Ask("phone/play/leave");
        // Drops the start of the matched round, so that the one read further down belongs to the
        // room with the friend.
        told.Clear();
        var room = Ask<Api.ApiRoomGameCreate.Response>(Rooms + "create", new Api.ApiRoomGameCreate.Request { FriendUid = { friend } }).RoomInfo.RoomId;
        Until(() => Last<Api.IMRoomGameUserPrepare.IMRoomGameUserPrepare>() is { IsPrepare: true }, 60);
        Ask<IMessage>(Rooms + "start", new Api.ApiRoomGameStart.Request { RoomId = room });
        Until(() => Last<Game.IMNewRoundStart.Message>() is { CanChosePropIds.Count: 4 }, 5);
        Ask<IMessage>(Rules + "player/chose/prop", new Game.APIPlayerChoseProp.Request { RoomTurn = Last<Game.IMNewRoundStart.Message>().PanoramicInfo.GameRoomTurnInfo, ChosePropIds = { BoardRound.Back } });
        phone.Run(0.5);
        // Half a second after the person's choice the friend's must still be open, or their
        // leaving would prove nothing.
        Assert.False(Last<Game.IMGamePlayerChoseProp.Message>().IsAllPlayerChoseProp);
        phone.Core.Server.Request(friend, "POST", "phone/play/leave").GetAwaiter().GetResult();
        phone.Run(0.5);
        Assert.True(Last<Game.IMGamePlayerChoseProp.Message>().IsAllPlayerChoseProp);
    }

    [Fact]
    public void Who_slept_and_thinks_of_something_has_time_for_it()
    {
        Ask<IMessage>("matching-game/api/v2/match/game/start", new Kivoro.Matching.Protobuf.ApiMatchGameStart.Request());
        Until(() => Last<Game.IMNewRoundStart.Message>() != null, 5);
        var own = Last<Game.IMNewRoundStart.Message>().PanoramicInfo.PlayerInfos.Single(one => one.Uid == Me).PlayerSeat;
        // The person doesn't throw at all, until the server takes over their pawn.
        Until(() => Last<Game.IMGamePlayerState.Message>() is { } mode && mode.PlayerSeat == own && mode.ControlMode == (int)MoveControllMode.Automatic, 600);
        told.Clear();
        Until(() => told.LastOrDefault() is Game.IMNewTurnStart.Message turn && turn.TurnPlayerSeat == own, 120);
        var thinks = BoardArea.ForPlayers(Last<Game.IMNewTurnStart.Message>().RoomTurnInfo.RoomId, new LudoUsingPropMsg { Uid = Me, PropId = BoardRound.Swap });
        // Cleared only after the room was read from the turn message. What stands in told
        // afterwards is the answer to the thinking alone.
        told.Clear();
        phone.Core.Server.Request(Me, BoardArea.ToPlayers, thinks.ToByteArray()).GetAwaiter().GetResult();
        // Ten seconds without any event show that the pawn no longer goes by itself while the
        // person thinks.
        phone.Run(10);
        Assert.Equal((int)MoveControllMode.Manual, Last<Game.IMGamePlayerState.Message>().ControlMode);
        Assert.Null(Last<Game.IMGamePlayerEvent.Message>());
    }

    [Fact]
    public void Friends_ask_whoever_has_played_before_and_begin_when_they_come()
    {
        Ask<IMessage>("matching-game/api/v2/match/game/start", new Kivoro.Matching.Protobuf.ApiMatchGameStart.Request());
        Until(() => Last<Game.IMNewRoundStart.Message>() != null, 5);
        // The person has played once and then leaves, so that a friend can find them free and
        // invite them.
        phone.Ask("phone/play/leave");
        ChatMessage asked = null;
        // Reads the chats anew at each step and keeps the invitation in asked, because room and
        // sender are needed below.
        Until(() => (asked = ((JArray)phone.Ask("phone/chats")).OfType<JObject>().Select(ChatMessage.Read).FirstOrDefault(one => one.Kind == MessageKind.RoomInvite)) != null, 600);
        told.Clear();
        Ask<IMessage>(Rooms + "join", new Api.ApiRoomGameJoin.Request { RoomId = (string)asked.Content["roomId"] });
        Until(() => Last<Api.IMRoomGameUrgePrepare.IMRoomGameUrgePrepare>() != null, 40);
        Ask<IMessage>(Rooms + "prepare", new Api.ApiRoomGamePrepare.Request { RoomId = (string)asked.Content["roomId"], Action = 1 });
        Until(() => Last<Game.IMNewRoundStart.Message>() != null, 40);
        // Whoever wrote the invitation must really sit at the table when the round begins.
        Assert.Contains(Last<Game.IMNewRoundStart.Message>().UserInfo, one => one.Uid == asked.Partner);
    }
}
