/*
 * Plays whole evenings of a quiz in which the phone's user sits with simulated players and a
 * referee leads through the turns. Game requests go to the server as protobuf messages, room
 * requests as JSON, and the referee's progress comes back as pushes that are gathered in lists.
 * The tests wait for a certain message to appear in them while phone time runs, then answer, chat
 * or leave. Opening a room comes first, since it supplies the round that later requests refer to,
 * and starting a round empties the gathered messages. Covered as well are restarts, players
 * leaving, and questions and photos of one's own.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Com.Kivoro.Quorvel.Proto.Im;
using Google.Protobuf;
using Host.Bridge;
using Host.People;
using Host.Server;
using Host.Server.Play;
using Host.Server.Play.Quiz;
using Kivoro.Kivshow.Protobuf.Common;
using Kivoro.Kivshow.Protobuf.GamePanoramic;
using Newtonsoft.Json.Linq;
using Xunit;
using Show = Kivoro.Kivshow.Protobuf;

namespace Host.Tests.Inside;

/// <summary>Evenings at the quiz with its referee and simulated players.</summary>
public sealed class QuizGameTests : IDisposable
{
    readonly TestPhone phone = new();
    /// <summary>
    /// Unwrapped game messages in order of arrival. Start empties the list, so what is needed from
    /// one round must be taken out before the next.
    /// </summary>
    readonly List<IMessage> told = [];
    /// <summary>
    /// Chat lines with their speakers. Starting a round doesn't empty this list, so repeats can be
    /// found across a whole evening.
    /// </summary>
    readonly List<(string User, string Words)> said = [];
    /// <summary>
    /// The round that goes along with each game request. Tests that follow the turns replace it
    /// from the newest IMTurnStart.
    /// </summary>
    RoomRoundInfo turn;

    string Me => phone.Core.Account.UserId;

    public QuizGameTests() => Listen();

    /// <summary>
    /// Attaches to the current core's pushes. A test that restarts the phone calls it again to go
    /// on hearing them.
    /// </summary>
    void Listen() => phone.Core.Pushed += push =>
    {
        if (push is Push.Protobuf { Body: IMMessage message } && Wire.Pushes.Unwrap(message) is { } one) told.Add(one);
        // Takes text messages alone. Missing fields become empty strings, so an odd line doesn't
        // break the handler.
        if (push is Push.Call { Parameters: JObject line } && line.Get("objectName", "") == Host.Records.MessageKind.Text) said.Add((line.Get("senderUserId", ""), Json.Object(line["content"]).Get("content", "")));
    };

    public void Dispose() => phone.Dispose();

    IMessage Ask(string path, IMessage message) => phone.Core.Server.Request(Me, "median/" + path, message.ToByteArray()).GetAwaiter().GetResult();

    /// <summary>
    /// Gives null if no such message has come, which is why waiting conditions use "?." on it.
    /// </summary>
    T Last<T>() where T : class => told.OfType<T>().LastOrDefault();

    void Until(Func<bool> done, double seconds)
    {
        // Checks before the first step, then moves on half a second at a time. With 20 seconds
        // that makes 40 steps, after which the test fails and names the last message that came.
        for (var passed = 0.0; !done(); passed += 0.5)
        {
            Assert.True(passed < seconds, "nothing happens any more after " + told.LastOrDefault()?.Descriptor.FullName);
            phone.Run(0.5);
        }
    }

    /// <summary>
    /// Asks the server at each use, so two readings in a row may differ once time has passed.
    /// </summary>
    JObject Room => (JObject)phone.Ask("phone/play/room");

    int Seated => Room["members"]!.Count(one => (int)one["seat"] >= 0);

    void Open()
    {
        phone.Ask("phone/play/open", new JObject { ["kind"] = (int)PlayKind.Quiz });
        phone.Ask("phone/play/return", new JObject { ["room"] = Room["room"] });
        // The phone's user and four guests fill the table. Waiting for all five lets the tests
        // count on a full round.
        Until(() => Seated == 5, 20);
        turn = Last<Show.IMGameRoomInfo.Message>().PanoramicInfo.RoomRound;
    }

    void Start()
    {
        // Emptied before the request, so that Last can't find a message from the round before.
        told.Clear();
        Assert.IsType<Show.APIHostStartGame.Response>(Ask("host/start/game", new Show.APIHostStartGame.Request { RoomRound = turn }));
    }

    /// <summary>
    /// An empty score means giving up. With isFinal false the number is a draft that can still be
    /// replaced.
    /// </summary>
    void Answer(string score, bool isFinal = true) => Ask("player/answer/question", new Show.APIPlayerAnswerQuestion.Request { RoomRound = turn, Score = score, Submit = isFinal, GiveUp = score == "" });

    [Fact]
    public void Three_rounds_with_friends_who_know_what_they_think()
    {
        Open();
        // Kept to check at the end that the same people stayed for all three rounds.
        var people = Room["members"]!.Select(one => (string)one["user"]).ToHashSet();
        phone.Ask("phone/quiz/topic", new JObject { ["subjects"] = (int)(QuizSubject.Love | QuizSubject.Self), ["daring"] = 3 });
        phone.Run(0.2);
        // The choice comes back as a push to the room, with the two subjects as the number 24 and
        // the daring as 3.
        Assert.Equal((24, 3), (Last<Show.IMRoomTopic.Message>().RoomTopic.TopicTemplateTypes, Last<Show.IMRoomTopic.Message>().RoomTopic.LevelOffen));
        var (questions, winners, toMe) = (new List<string>(), new HashSet<string>(), 0);
        for (var round = 0; round < 3; round++)
        {
            Start();
            for (var number = 1; number <= QuizRound.Turns; number++)
            {
                // Waits for the number of the turn, because the start of the turn before is still
                // in the list.
                Until(() => Last<Show.IMTurnStart.Message>()?.TurnQuestion.TurnId == number, 60);
                var start = Last<Show.IMTurnStart.Message>();
                // Answers and skips refer to the current turn, so the round is renewed at the
                // start of each.
                turn = start.PanoramicInfo.RoomRound;
                questions.Add(start.TurnQuestion.QuestionContent);
                // The question must be one that the bank can recognise from its text, and it must
                // fit one of the chosen subjects.
                var question = QuizBank.Understand(start.TurnQuestion.QuestionContent);
                Assert.Equal(start.TurnQuestion.QuestionContent, question.English);
                Assert.True((question.Subject & (QuizSubject.Love | QuizSubject.Self)) != 0);
                // Marks where this turn begins in both lists, for the checks on order and chat
                // below.
                var before = (told.Count, Said: said.Count);
                Answer("4", false);
                // Replaces the draft of 4. In turn 3 the final answer is 21, and that is the one
                // to be shown.
                Answer((number * 7).ToString());
                Until(() => Last<Show.IMTurnShowPlayerAnswers.Message>()?.TurnQuestion.TurnId == number, 35);
                var shown = Last<Show.IMTurnShowPlayerAnswers.Message>();
                Assert.Contains(shown.PlayerAnswers, one => one.Score == (number * 7).ToString());
                Assert.Single(shown.Events, one => one.EventId == (int)GameEventId.EventGetMedian);
                // Friends must answer sensibly, within a fifth beyond the question's range: for 10
                // to 50 that is 8 to 60. Those who gave up are left out, and so is one's own
                // number, which ignores the question.
                Assert.All(shown.PlayerAnswers.Where(one => one.Score != "" && one.Score != (number * 7).ToString()), one => Assert.InRange(double.Parse(one.Score), question.Low * 0.8, question.High * 1.2));
                Until(() => Last<Show.IMTurnChat.Message>()?.TurnQuestion.TurnId == number, 40);
                Until(() => said.Count >= before.Said + 3, 30);
                if (number == 1)
                {
                    // A question about the numbers is for whoever has said most, and isn't put off.
                    var most = shown.PlayerAnswers.Where(one => one.Score != "" && shown.PanoramicInfo.PlayerInfos.Any(player => player.PlayerSeat == one.PlayerSeat && player.PlayerUid != Me)).MaxBy(one => double.Parse(one.Score));
                    phone.Ask("phone/play/say", new JObject { ["content"] = "Why so many?" });
                    // Eight seconds is the longest the answer may take.
                    phone.Run(8);
                    var answer = said.SkipWhile(line => line.User != Me || line.Words != "Why so many?").Skip(1).First();
                    // Goes from the speaker to their seat and from there to their score. Comparing
                    // scores and not people lets either one answer when two share the highest
                    // number.
                    Assert.Equal(most.Score, shown.PlayerAnswers.First(one => shown.PanoramicInfo.PlayerInfos.First(player => player.PlayerUid == answer.User).PlayerSeat == one.PlayerSeat).Score);
                    // The same question is put in each of the three rounds and would fail the
                    // check for repeated lines at the end. It came after the mark, so before.Said
                    // still points to the right place.
                    said.RemoveAll(line => line.User == Me);
                }
                var mine = (string)Room["members"]!.First(one => (string)one["user"] == Me)["name"];
                // Counts a turn once, however many of its lines mention the name.
                toMe += said.Skip(before.Said).Any(line => line.Words.Contains(mine, StringComparison.OrdinalIgnoreCase)) ? 1 : 0;
                Ask("player/skip/discussion", new Show.APIPlayerSkipDiscussion.Request { RoomRound = turn });
                // Asking to skip shortens the discussion to a countdown of 5.
                Until(() => Last<Show.IMTurnPlayerSkipDiscussion.Message>()?.ChangeCountDown == 5, 8);
                // Starts one before the mark to take in the IMTurnStart, the newest message when
                // the mark was set. Distinct keeps the first of each kind, so this checks the
                // order of the phases and not how often a message came.
                Assert.Equal(["IMTurnStart", "IMTurnPlayerAnswer", "IMTurnShowPlayerAnswers", "IMTurnChat"],
                    told.Skip(before.Count - 1).Select(one => one.Descriptor.File.Package.Split('.')[^1]).Where(one => one is "IMTurnStart" or "IMTurnPlayerAnswer" or "IMTurnShowPlayerAnswers" or "IMTurnChat").Distinct());
            }
            // The tags follow the result, so once they are there the result can be read as well.
            Until(() => Last<Show.IMGameRoundResultAITag.Message>() != null, 20);
            var over = Last<Show.IMGameRoundResult.Message>();
            Assert.Equal(5, over.GameRoundResultInfo.PlayerResultInfos.Count);
            Assert.Equal(5, Last<Show.IMGameRoundResultAITag.Message>().PlayerResultAITags.Select(tag => tag.TagContent).Distinct().Count());
            winners.UnionWith(over.GameRoundResultInfo.PlayerResultInfos.Where(one => one.Winner).Select(one => one.PlayerUid));
            var other = people.First(one => one != Me);
            // Likes the same player twice in one round. A single like must be told to the room.
            foreach (var _ in new[] { 1, 2 }) Ask("result/player/like", new Show.APIGameRoundResultPlayerLike.Request { RoomRound = over.RoomRound, BeLikeUid = other });
            phone.Run(20);
            Assert.Single(told.OfType<Show.IMGameResultPlayerLike.Message>(), like => like.Uid == Me);
        }
        Assert.Equal(people, Room["members"]!.Select(one => (string)one["user"]).ToHashSet());
        // Covers all three rounds: no question may come twice, and no two chat lines may have the
        // same words.
        Assert.Equal(questions.Count, questions.Distinct().Count());
        Assert.Equal(said.Count, said.Select(line => line.Words).Distinct().Count());
        // Chance plays a part, so the limits are loose: at least two different winners, and more
        // than 10 turns in which somebody used one's name.
        Assert.True(winners.Count > 1 && toMe > 10, $"{winners.Count} winners, {toMe} turns with words for me");
        // One of them comes back to it another day.
        using var store = new Store(System.IO.Path.Combine(phone.Folder, "data", "server.db"));
        // The game has to leave a trace in the memory of somebody else, as a fact about the
        // phone's user.
        Assert.Equal("quiz", store.First($"select about from mind_fact where other = {Me} and kind = 'game'")?.Text(0));
    }

    [Fact]
    public void A_round_goes_on_where_it_stood_and_ends_with_who_is_left()
    {
        Open();
        Start();
        Until(() => Last<Show.IMTurnStart.Message>() != null, 5);
        turn = Last<Show.IMTurnStart.Message>().PanoramicInfo.RoomRound;
        phone.Run(1);
        // Whoever stands up and sits down again has a part in it once they answer.
        var seat = Room["members"]!.First(one => (string)one["user"] == Me)["seat"];
        // Standing up in the middle of a turn must not shut one out: the answer given after
        // sitting down again is accepted.
        phone.Ask("phone/play/stand");
        phone.Ask("phone/play/sit", new JObject { ["seat"] = seat });
        Answer("12.50");
        // Text that is no number is refused and leaves the answer of 12.50 in place, as the check
        // after the restart shows.
        Assert.Throws<ServerError>(() => Answer("many"));
        // The clock moves on 120 seconds while the phone is off, longer than a turn has for
        // answering.
        phone.Restart(() => phone.Clock.Advance(120));
        Listen();
        // Emptied so that the state read below can only have come after the restart.
        told.Clear();
        phone.Run(0.5);
        phone.Ask("phone/play/return", new JObject { ["room"] = turn.RoomId });
        phone.Run(0.5);
        var state = Last<Show.IMGameRoomInfo.Message>();
        Assert.Equal(((int)GameRoundState.PlayIng, (int)GamePhase.GameTurnAnsweringQuestion), (state.PanoramicInfo.GameRoundState, state.PanoramicInfo.GamePhase));
        // 20 to 30 seconds are left, so the two minutes away were not taken off the time for
        // answering.
        Assert.InRange(state.TurnAnsweringCountDown, 20, 30);
        // The answer outlived the restart, with "12.50" now written as "12.5".
        Assert.Contains(state.TurnPlayerAnswers, one => one.Score == "12.5");
        Until(() => Last<Show.IMTurnShowPlayerAnswers.Message>() != null, 35);
        Assert.True(Last<Show.IMTurnShowPlayerAnswers.Message>().PlayerAnswers.Count(one => one.Score != "") >= 3);

        // All others leave: one alone has nobody to agree with.
        foreach (var other in Room["members"]!.Select(one => (string)one["user"]).Where(one => one != Me).ToList()) phone.Core.Server.Request(other, "POST", "phone/play/leave", []).GetAwaiter().GetResult();
        phone.Run(0.5);
        var over = Last<Show.IMGameRoundResult.Message>().GameRoundResultInfo.PlayerResultInfos;
        // The result still lists all five, with the four who left marked as having quit midway.
        Assert.Equal((5, 4), (over.Count, over.Count(one => one.QuitMidway)));
        Assert.All(over, one => Assert.False(one.Winner && one.QuitMidway));
        // Alone at the table, one can't start another round.
        Assert.Throws<ServerError>(() => Ask("host/start/game", new Show.APIHostStartGame.Request { RoomRound = turn }));

        // New ones come, and go home after the last real one.
        Until(() => Seated >= 3, 20);
        phone.Ask("phone/play/leave");
        phone.Run(10);
        // The room has to disappear from the list although guests were sitting in it: without a
        // real person they don't stay.
        Assert.DoesNotContain(turn.RoomId, phone.Ask("phone/play/rooms").Select(room => (string)room["room"]));
    }

    [Fact]
    public void A_round_that_nobody_stays_for_has_no_result()
    {
        Open();
        Start();
        // ToList fixes the names before anybody leaves. The others go right after the start,
        // before any answer has been given.
        foreach (var other in Room["members"]!.Select(one => (string)one["user"]).Where(one => one != Me).ToList()) phone.Core.Server.Request(other, "POST", "phone/play/leave", []).GetAwaiter().GetResult();
        phone.Run(3);
        Assert.Null(Last<Show.IMGameRoundResult.Message>());
        // The room falls back to the state before a round, so the same turn value can be used to
        // start again once new guests sit.
        Assert.Equal((int)GameRoundState.NoStart, Last<Show.IMGameRoomInfo.Message>().PanoramicInfo.GameRoundState);
        Until(() => Seated >= 3, 20);
        Start();
        Until(() => Last<Show.IMTurnStart.Message>() != null, 5);
    }

    [Fact]
    public void Guests_leave_a_place_for_whoever_has_stood_up()
    {
        Open();
        phone.Ask("phone/play/stand");
        // Gives the guests 15 seconds in which they could take the free seat but must not.
        phone.Run(15);
        var taken = Room["members"]!.Select(one => (int)one["seat"]).Where(seat => seat >= 0).ToList();
        Assert.Equal(4, taken.Count);
        // The one seat out of 0 to 4 that is missing: with 0, 1, 3 and 4 taken it is 2. Single
        // fails if there is more than one.
        phone.Ask("phone/play/sit", new JObject { ["seat"] = Enumerable.Range(0, 5).Except(taken).Single() });
        Assert.Equal(5, Seated);
    }

    [Fact]
    public void Whoever_comes_to_somebody_who_is_left_alone_brings_the_others()
    {
        const string alone = "20000021";
        var room = phone.Core.Server.Request(alone, "POST", "phone/play/open", new JObject { ["kind"] = (int)PlayKind.Quiz }).GetAwaiter().GetResult()["room"];
        // The room stays with its lonely owner for a while, so the guests that come afterwards are
        // due to the phone's user joining.
        phone.Run(6);
        phone.Ask("phone/play/join", new JObject { ["room"] = room });
        Until(() => Seated >= QuizArea.Fewest, 20);
    }

    [Fact]
    public void Photos_and_questions_of_ones_own_are_for_everybody()
    {
        Open();
        // A photo from the phone's own file server is accepted. The address on another host below
        // is refused.
        var photo = phone.Core.Files.Address + "content/server/photos/cat.png";
        phone.Ask("phone/topic/placard", new JObject { ["url"] = photo });
        Assert.Throws<ServerError>(() => phone.Ask("phone/topic/placard", new JObject { ["url"] = "http://elsewhere.example/x.png" }));
        // Returning to the room has its state sent again, so the photo can be checked in the room
        // info as well as in the message about the change.
        phone.Ask("phone/play/return", new JObject { ["room"] = Room["room"] });
        phone.Run(0.5);
        Assert.Equal(photo, Last<Kivoro.Base.Protobuf.IMPlayerUpdatePlacardProp.Message>().PlacardProp.PlacardImgUrl);
        Assert.Equal(photo, Last<Show.IMGameRoomInfo.Message>().PanoramicInfo.PlayerInfos.Single(one => one.PlayerUid == Me).PlacardProp.PlacardImgUrl);

        const string mine = "How many cups of tea do you drink on a rainy day?";
        // Turns the quiz to questions written by the players, so the one written here is the first
        // to be asked.
        phone.Ask("phone/quiz/source", new JObject { ["source"] = (int)QuizSource.Own });
        Assert.Equal(mine, (string)phone.Ask("phone/quiz/questions", new JObject { ["questions"] = new JArray(mine) })["mine"]!["questions"]![0]);
        Start();
        Until(() => Last<Show.IMTurnStart.Message>() != null, 5);
        Assert.Equal(mine, Last<Show.IMTurnStart.Message>().TurnQuestion.QuestionContent);
    }

    [Fact]
    public void What_people_ask_themselves_comes_again_only_after_all_the_rest()
    {
        Open();
        phone.Ask("phone/quiz/source", new JObject { ["source"] = (int)QuizSource.Own });
        var others = Room["members"]!.Select(one => (string)one["user"]).ToList();
        // Two members write five questions each, "How many a1?" to "How many a5?" and the same
        // with b, which makes ten different ones.
        for (var i = 0; i < 2; i++)
            phone.Core.Server.Request(others[i], "POST", "phone/quiz/questions", new JObject { ["questions"] = new JArray(Enumerable.Range(1, 5).Select(number => $"How many {"ab"[i]}{number}?")) }).GetAwaiter().GetResult();
        var asked = new List<string>();
        for (var round = 0; round < 2; round++)
        {
            Start();
            // The phone's user never answers here, so the turns run on by themselves. Hence the
            // long limit of 900 seconds.
            Until(() => Last<Show.IMGameRoundResultAITag.Message>() != null, 900);
            // Gathered before the next Start empties the list.
            asked.AddRange(told.OfType<Show.IMTurnStart.Message>().Select(turn => turn.TurnQuestion.QuestionContent));
        }
        // Two rounds use up all ten questions without a repeat, although either round could have
        // been filled from one person's five.
        Assert.Equal((10, 10), (asked.Count, asked.Distinct().Count()));
    }
}
