/*
 * Translates a quiz room and its QuizTable into the messages the stage understands, without
 * changing either. Small static methods each describe one part, such as round, topic or events,
 * and State puts them together for somebody who comes in. Result and Titles describe a finished
 * round and need table.Round to be set; both place people through Ended, so their seats agree.
 * What may be seen depends on table.Verdict: before it is there, answers are held back or bare and
 * there are no events.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Host.Server.Rooms;
using Kivoro.Base.Protobuf;
using Kivoro.Kivshow.Protobuf.Common;
using Kivoro.Kivshow.Protobuf.GameEvent;
using Kivoro.Kivshow.Protobuf.GamePanoramic;
using Kivoro.Kivshow.Protobuf.GameRoundResult;
using Kivoro.Kivshow.Protobuf.GameTurn;
using PlacardProp = Kivoro.Base.Protobuf.GameCommon.PlacardProp;
using Show = Kivoro.Kivshow.Protobuf;
using StatusProp = Kivoro.Base.Protobuf.GameCommon.StatusProp;

namespace Host.Server.Play.Quiz;

/// <summary>Room and round of the quiz as its messages describe them, made anew from their one state each time.</summary>
sealed class QuizRecords(ServerTools tools, PlayCards cards)
{
    /// <summary>
    /// Expects QuizArea to have made the table already; without one, the methods here fail on null.
    /// </summary>
    static QuizTable Table(PlayRoom room) => (QuizTable)room.Game;

    /// <summary>
    /// The RoundId is empty until a first round has been counted, then for instance the room's Show
    /// followed by "-2". The stage sends it back to ask for a result, and QuizArea compares it with
    /// the one made here, so both must come from this method.
    /// </summary>
    public static RoomRoundInfo Round(PlayRoom room) => new()
    {
        GameId = (int)PlayKind.Quiz, RoomId = room.Id, RoundId = Table(room).Rounds == 0 ? "" : $"{room.Show}-{Table(room).Rounds}", TurnId = Table(room).Round?.Turn ?? 0, MaxTurnId = QuizRound.Turns,
    };

    public static RoomTopicInfo Topic(PlayRoom room) => new() { TopicTemplateTypes = (int)Table(room).Subjects, LevelOffen = Table(room).Daring };

    public static QuestionCreateModeInfo Source(PlayRoom room) => new() { QuestionCreateMode = (int)Table(room).Source };

    public static int WordsIn(PlayRoom room) => Table(room).Words.Values.Sum(words => words.Count);

    public static int OwnIn(PlayRoom room) => Table(room).Own.Values.Sum(questions => questions.Count);

    public static TurnQuestionInfo Question(PlayRoom room) => new() { TurnId = Table(room).Round?.Turn ?? 0, QuestionContent = Table(room).Question };

    /// <summary>
    /// Several of the room's phases are one to the stage: "closing" is still answering and
    /// "talking" is still chat. All others, before and after a round too, count as GameStart.
    /// </summary>
    static GamePhase Phase(PlayRoom room) => room.Phase switch
    {
        "answering" or "closing" => GamePhase.GameTurnAnsweringQuestion,
        "show" => GamePhase.GameTurnShowPlayerAnswers,
        "discussion" or "talking" => GamePhase.GameTurnChat,
        _ => GamePhase.GameStart,
    };

    public PanoramicInfo Panorama(PlayRoom room)
    {
        var table = Table(room);
        // IsPlaying is asked first because Round stays on the table after the end: without play it
        // means Finished, and no Round at all means NoStart.
        var all = new PanoramicInfo
        {
            GameRoundState = (int)(table.IsPlaying ? GameRoundState.PlayIng : table.Round != null ? GameRoundState.Finished : GameRoundState.NoStart), GamePhase = (int)Phase(room),
            RoomRound = Round(room), RoomBaseInfo = new RoomBaseInfo { HostUid = room.Owner, Language = tools.Texts.Language },
        };
        foreach (var member in room.Seated)
        {
            var player = new PlayerInfo { PlayerSeat = member.Seat, PlayerUid = member.User, PlayerOnLine = (int)PlayerOnLine.On };
            all.PlayerInfos.Add(player);
        }
        return all;
    }

    public IEnumerable<TurnPlayerAnswer> Answers(PlayRoom room)
    {
        var table = Table(room);
        foreach (var member in room.Seated)
        {
            // Skips those who sit but don't take part; without a round nobody is left.
            if (table.Round?.Playing.Contains(member.User) != true) continue;
            var answer = table.Round.Answers.GetValueOrDefault(member.User);
            // While all answer, what somebody only types is nobody's business.
            if (table.Verdict == null && answer?.IsFinal != true) answer = null;
            // Before the verdict a missing answer is not GiveUp, just an empty Score, for the
            // person may still answer. After it a missing answer is GiveUp. An answer with an
            // empty Score is GiveUp in both cases, as somebody passed.
            yield return new TurnPlayerAnswer
            {
                PlayerSeat = member.Seat, GiveUp = answer == null ? table.Verdict != null : answer.Score == "", Score = answer?.Score ?? "", Median = table.Verdict?.Hit.Contains(member.User) == true,
            };
        }
    }

    /// <summary>Where the middle is told always: without it no answer is shown.</summary>
    public static IEnumerable<EventInfo> Events(PlayRoom room)
    {
        if (Table(room).Verdict is not { } verdict) yield break;
        yield return Event(GameEventId.EventGetMedian, new PlayerGetMedian { PlayerSeats = { Seats(verdict.Hit) } });
        if (verdict.AreAllAlike) yield return Event(GameEventId.EventAllPlayerSameAnswer, new AllPlayerSameAnswer());
        if (verdict.Missed.Count > 0)
        {
            var missed = new PlayerLoseMedian { PlayerSeats = { Seats(verdict.Missed) } };
            foreach (var member in room.Seated.Where(member => verdict.Missed.Contains(member.User)))
            {
                var player = Table(room).Round.Players[member.User];
                missed.PlayerLoseMedianCountMap.Add(member.Seat, player.Misses);
                // The count of misses goes out in full, but how far somebody is behind is capped
                // at 3.
                missed.PlayerLoseMedianLeaveMap.Add(member.Seat, Math.Min(3, player.Behind));
            }
            yield return Event(GameEventId.EventLoseMedian, missed);
        }
        foreach (var pair in verdict.Alike)
        {
            // Three levels have event numbers in a row, hence the cap: alike 2 times gives level 2
            // and Lev1 + 1, alike 5 times gives level 3, while InSyncCount still says 5.
            var (seats, level) = (Seats([pair.One, pair.Other]).ToList(), Math.Min(3, pair.Times));
            // If one of the two has no seat any more, there is no pair to show.
            if (seats.Count == 2) yield return Event(GameEventId.EventPlayerInSyncLev1 + level - 1, new PlayerInSyncLevel { PlayerSeats = { seats }, InSyncCount = pair.Times, InSyncLevel = level });
        }

        // Who has left the room or stands is dropped, since the stage knows people by seat here.
        IEnumerable<int> Seats(IEnumerable<string> users) => users.Select(room.Of).Where(member => member?.Seat >= 0).Select(member => member.Seat);
    }

    /// <summary>
    /// Any carries the body's type along with it, so bodies of different kinds fit into one list.
    /// </summary>
    static EventInfo Event(GameEventId id, IMessage body) => new() { EventId = (int)id, EventBody = Any.Pack(body) };

    public static IEnumerable<KeyValuePair<int, int>> Hits(PlayRoom room) => room.Seated.Select(member => KeyValuePair.Create(member.Seat, HitsOf(room, member.User)));

    /// <summary>
    /// Who isn't in the round, or when there is none, counts as 0 hits.
    /// </summary>
    static int HitsOf(PlayRoom room, string user) => Table(room).Round?.Players.GetValueOrDefault(user)?.Hits ?? 0;

    /// <summary>Who is there, and who has played.</summary>
    public IEnumerable<UserInfo> Cards(PlayRoom room) => room.Seated.Select(member => member.User).Union(Table(room).Round?.Players.Keys.AsEnumerable() ?? []).Select(cards.Of);

    /// <summary>On which seat somebody ended the round; who left has theirs until another takes it.</summary>
    static IEnumerable<(string User, QuizPlayer Player, int Seat)> Ended(PlayRoom room) => Table(room).Round.Players
        .Select(one => (one.Key, one.Value, Seat: room.Of(one.Key) is { Seat: >= 0 and var seat } ? seat : room.At(one.Value.Seat) == null ? one.Value.Seat : -1))
        .Where(one => one.Seat >= 0).OrderBy(one => one.Value.HasLeft).DistinctBy(one => one.Seat).OrderBy(one => one.Seat);

    public GameRoundResultInfo Result(PlayRoom room)
    {
        var (table, result) = (Table(room), new GameRoundResultInfo());
        // Ended is made a list because it is walked once and then searched for each pair.
        var (winners, ended) = (table.Round.Winners(), Ended(room).ToList());
        foreach (var (user, player, seat) in ended)
        {
            var one = new PlayerResultInfo { PlayerSeat = seat, PlayerUid = user, MedianAnwerCount = player.Hits, Winner = winners.Contains(user), QuitMidway = player.HasLeft };
            // Goes through all members of the room, those without a seat too, and leaves out the
            // player themselves.
            foreach (var other in room.Members.Where(member => member.User != user))
            {
                var relation = Relation.Between(tools.Store, other.User, user);
                one.FollowStatusMap.Add(other.User, relation.IsFollowed ? 1 : 0);
                one.FollowedStatusMap.Add(other.User, relation.Follows ? 1 : 0);
            }
            result.PlayerResultInfos.Add(one);
        }
        foreach (var pair in table.Round.Pairs.OrderByDescending(pair => pair.Times))
        {
            var (first, second) = (ended.Find(one => one.User == pair.One), ended.Find(one => one.User == pair.Other));
            // Find gives an empty tuple when nobody matches, so a null User means that this half
            // of the pair has no seat in the result. Such a pair is left out of both lists.
            if (first.User == null || second.User == null) continue;
            result.RoundInSyncPlayerInfos.Add(new RoundInSyncPlayerInfo { PlayerSeats = { first.Seat, second.Seat }, InSyncCount = pair.Times });
            // The table's own pairs outlast the round's; Has is asked for both names, so their
            // order doesn't matter. If the table has no such pair, the round's count stands in.
            var always = table.Pairs.Find(one => one.Has(pair.One) && one.Has(pair.Other));
            result.RoomInSyncPlayerInfos.Add(new RoomInSyncPlayerInfo { PlayerUids = { pair.One, pair.Other }, InSyncCount = always?.Times ?? pair.Times });
        }
        foreach (var (user, fans) in table.Fans) result.PlayerLikeMap.Add(user, new PlayerLike { Uid = { fans } });
        return result;
    }

    public IEnumerable<PlayerResultAITag> Titles(PlayRoom room)
    {
        // Must yield a title for each player of the round, because the next line looks them up by
        // user and a missing one would throw.
        var titles = QuizTitles.Of(Table(room).Round, tools.Texts.Language, user => cards.Of(user).NickName);
        return Ended(room).Select(one => new PlayerResultAITag { PlayerSeat = one.Seat, TagContent = titles[one.User].Name, TagDescription = titles[one.User].Why });
    }

    /// <summary>All that somebody needs who comes in, or is back.</summary>
    /// <param name="write">What somebody shows, as the stage wants it.</param>
    public Show.IMGameRoomInfo.Message State(PlayRoom room, string viewer, Func<Showing, (StatusProp Status, PlacardProp Placard)> write)
    {
        // The viewer matters only for PlayGetMedianCount; the rest is the same for everybody.
        var table = Table(room);
        var state = new Show.IMGameRoomInfo.Message
        {
            PanoramicInfo = Panorama(room), RoomTopic = Topic(room), QuestionCreateMode = Source(room), QuestionKeyWordsSum = WordsIn(room), SelfCreateQuestionsSum = OwnIn(room),
            UserInfo = { Cards(room) }, PlayGetMedianCount = HitsOf(room, viewer),
        };
        // Fills in what Panorama leaves open. Who shows nothing keeps both fields unset.
        foreach (var player in state.PanoramicInfo.PlayerInfos)
            if (table.Shown.TryGetValue(player.PlayerUid, out var showing)) (player.StatusProp, player.PlacardProp) = write(showing);
        if (table.IsPlaying)
        {
            // Seconds until the phase ends: 0 if no end is set, and not below 0 if it is past.
            var left = room.PhaseEnds == 0 ? 0 : Math.Max(0, (room.PhaseEnds - tools.NowMs) / 1000.0);
            (state.TurnQuestion, state.TipsContent) = (Question(room), table.Hint);
            state.TurnPlayerAnswers.Add(Answers(room));
            state.Events.Add(Events(room));
            switch (Phase(room))
            {
                // The grace is taken off, so the stage's clock runs out before the phase does.
                // Fractions are cut, and 1 is the least that is sent.
                case GamePhase.GameTurnAnsweringQuestion: state.TurnAnsweringCountDown = (int)Math.Max(1, room.Phase == "closing" ? 1 : left - QuizTimes.Grace); break;
                // "discussion" lasts only until the hint, so the time that follows it is added; in
                // "talking" what is left is already all. With 4.6 seconds left there, 4 is sent.
                case GamePhase.GameTurnChat: state.TurnShowAnswersCountDown = (int)Math.Max(1, left + (room.Phase == "discussion" ? QuizTimes.Discussion - QuizTimes.UntilHint : 0)); break;
            }
            state.TurnSkipDiscussion = Skipped(room);
            // The union also brings in those who have only likes or only dislikes; the other list
            // is then empty.
            foreach (var user in table.Likes.Keys.Union(table.Dislikes.Keys))
                state.TurnPlayerLike.Add(new TurnPlayerLikeInfo { PlayerUid = user, LikeUids = { table.Likes.GetValueOrDefault(user) ?? [] }, DisLikeUids = { table.Dislikes.GetValueOrDefault(user) ?? [] } });
        }
        else if (table.Round != null)
        {
            state.LastTurnPlayerAnswers.Add(Answers(room));
            state.GameRoundResultInfo = Result(room);
            // Left out in the phase "result"; the route for the round's result in QuizArea gives
            // the titles as well.
            if (room.Phase != "result") state.PlayerResultAITags.Add(Titles(room));
        }
        return state;
    }

    /// <summary>
    /// AllPlayerCount counts those who play in the round, while the seats are only of skippers who
    /// still sit.
    /// </summary>
    public static TurnSkipDiscussion Skipped(PlayRoom room) => new()
    {
        SkipDiscussionPlayerSeats = { Table(room).Skipped.Select(room.Of).Where(member => member?.Seat >= 0).Select(member => member.Seat) }, AllPlayerCount = Table(room).Round?.Playing.Count ?? 0,
    };
}
