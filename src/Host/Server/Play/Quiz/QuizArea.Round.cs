/*
 * Carries a quiz round from the host's start to the winners as a chain of timed phases: opening,
 * then answering, show, discussion and talking for each turn, and at last result. A step calls
 * rooms.Go, which sets the phase and starts its clock; when that runs out, PlayRooms calls Next
 * with the phase's name, and Next begins what follows. Requests from players come in between and
 * can begin a phase early, which makes the former clock void. The steps share the state that Table
 * gives for the room.
 */
using System.Collections.Generic;
using System.Linq;
using Google.Protobuf;
using Kivoro.Base.Protobuf;
using Kivoro.Kivshow.Protobuf.Common;
using Kivoro.Kivshow.Protobuf.GamePanoramic;
using Newtonsoft.Json.Linq;
using Show = Kivoro.Kivshow.Protobuf;

namespace Host.Server.Play.Quiz;

// A round, from the first question to who has won.
sealed partial class QuizArea
{
    void MapRound(Routes routes)
    {
        routes.Protobuf(Family + "host/start/game", r =>
        {
            var room = Mine(r);
            PlayRooms.CheckOwner(room, r.User);
            if (Table(room).IsPlaying) throw PlayRooms.Refused(Code.ApiRoomStatusGameStarted, "they are playing");
            // Only people on seats count here; those who watch don't help to reach the number.
            if (room.Seated.Count() < Fewest) throw PlayRooms.Refused(Code.ApiRoomUserNotReady, "too few are there");
            Start(room);
            return new Show.APIHostStartGame.Response();
        });
        // For whoever works on the result.
        routes.Json("test/host/settlement", r =>
        {
            var room = Mine(r);
            PlayRooms.CheckOwner(room, r.User);
            if (!Table(room).IsPlaying) throw PlayRooms.Refused(Code.ScParameterInvalid, "no round");
            // During the opening this leads back to gathering without a result, as End finds that
            // no turn has begun.
            End(room);
            return new JObject();
        });
        routes.Protobuf(Family + "player/answer/question", r =>
        {
            var asked = r.Message<Show.APIPlayerAnswerQuestion.Request>();
            // "closing" isn't accepted: once all have settled, an answer can't be changed any
            // more.
            var room = Now(r, asked.RoomRound, "answering");
            var round = Table(room).Round;
            // Who gives up needs no readable number.
            if (!asked.GiveUp && QuizAnswer.Read(asked.Score) == null) throw PlayRooms.Refused(Code.ScParameterInvalid, "no number");
            // BeginTurn enters those who sit there at that moment. Somebody who sat down later is
            // handed to the round here, before their answer; who watches has seat -1 and is passed
            // over.
            if (room.Of(r.User).Seat is >= 0 and var seat) round.Join(r.User, seat);
            if (asked.GiveUp ? round.GiveUp(r.User) : round.Answer(r.User, asked.Score, asked.Submit)) Answered(room, r.User);
            // An answer that settles nobody begins no phase and tells no event, so nothing else
            // would save it.
            rooms.Keep(room);
            return new Show.APIPlayerAnswerQuestion.Response();
        });
        routes.Protobuf(Family + "player/skip/discussion", r =>
        {
            var room = Now(r, r.Message<Show.APIPlayerSkipDiscussion.Request>().RoomRound, "discussion", "talking");
            var table = Table(room);
            // Skipping twice, or as somebody who isn't playing this turn, changes nothing and is
            // still answered normally.
            if (table.Round.Playing.Contains(r.User) && !table.Skipped.Contains(r.User))
            {
                // This comes before TellSkipped, which counts the list to see whether all have
                // skipped.
                table.Skipped.Add(r.User);
                TellSkipped(room);
                rooms.Keep(room);
            }
            return new Show.APIPlayerSkipDiscussion.Response();
        });
        routes.Protobuf(Family + "turn/player/like/dislike", r =>
        {
            var asked = r.Message<Show.APITurnPlayerLikeDislike.Request>();
            var room = Now(r, asked.RoomRound, "discussion", "talking");
            var (table, other) = (Table(room), asked.BeActionPlayerUid);
            if (other == r.User || !table.Round.Playing.Contains(r.User) || !table.Round.Playing.Contains(other)) throw PlayRooms.Refused(Code.ScParameterInvalid, "nobody of this turn");
            // Any mode other than LikePlayer counts as a dislike.
            var isLike = asked.TurnPlayerLikeMode == (int)TurnPlayerLikeMode.LikePlayer;
            // One vote for each: who has liked an answer can't dislike it, too.
            if ((isLike ? table.Dislikes : table.Likes).GetValueOrDefault(other)?.Contains(r.User) != true && QuizTable.Add(isLike ? table.Likes : table.Dislikes, other, r.User))
            {
                // The lists of who voted are emptied at each turn, so the player's own count is
                // raised beside them, and only when Add reports a new vote.
                if (isLike) table.Round.Players[other].Likes++;
                else table.Round.Players[other].Dislikes++;
                TellLikes(room, asked.TurnPlayerLikeMode, r.User, other);
                rooms.Keep(room);
            }
            return new Show.APITurnPlayerLikeDislike.Response();
        });
        routes.Protobuf(Family + "result/player/like", r =>
        {
            var asked = r.Message<Show.APIGameRoundResultPlayerLike.Request>();
            var room = Mine(r);
            var table = Table(room);
            // No phase is asked for, only a round in which that player took part. Without a round
            // the left side is null, which isn't true either, and the request is refused.
            if (table.Round?.Players.ContainsKey(asked.BeLikeUid) != true || asked.BeLikeUid == r.User) throw PlayRooms.Refused(Code.ScParameterInvalid, "nobody of this round");
            if (asked.LikeMode == (int)TurnPlayerLikeMode.LikePlayer && QuizTable.Add(table.Fans, asked.BeLikeUid, r.User))
                Tell(room, new Show.IMGameResultPlayerLike.Message { RoomRound = QuizRecords.Round(room), Uid = r.User, BeLikeUid = asked.BeLikeUid, LikeMode = asked.LikeMode });
            return new Show.APIGameRoundResultPlayerLike.Response();
        });
    }

    /// <summary>The room of who asks, if what they answer to is still going on.</summary>
    PlayRoom Now(ServerRequest request, RoomRoundInfo turn, params string[] phases)
    {
        var room = Mine(request);
        // The phase alone isn't enough, because its name returns every turn: an answer meant for
        // turn 2 that arrives while turn 3 is "answering" is refused. A request without turn info
        // gives null, which differs from the running turn's number, and is refused, too.
        if (!phases.Contains(room.Phase) || turn?.TurnId != Table(room).Round?.Turn) throw PlayRooms.Refused(Code.ScParameterInvalid, "too late");
        return room;
    }

    void Start(PlayRoom room)
    {
        var table = Table(room);
        (table.IsPlaying, table.Round, table.Verdict, table.Fans) = (true, new QuizRound(), null, []);
        table.Rounds++;
        // The list is fixed here for the whole round. Questions puts what people gave first, so
        // the program's own fill only the places left.
        table.Questions = [.. Questions(room).Take(QuizRound.Turns)];
        Tell(room, new Show.IMNewRoundStart.Message { PanoramicInfo = quiz.Panorama(room) });
        rooms.Go(room, "opening", QuizTimes.Opening);
    }

    /// <summary>What people gave comes first; the list has enough for the rest. Nobody is asked the same again for a long time.</summary>
    IEnumerable<string> Questions(PlayRoom room)
    {
        var (table, language) = (Table(room), Tools.Texts.Language);
        var given = table.Source switch
        {
            QuizSource.Own => table.Own.Values.SelectMany(questions => questions).Distinct().OrderBy(_ => Tools.Random.Next()),
            QuizSource.Words when QuizRecords.WordsIn(room) > 0 => QuizBank.About([.. table.Words.Values.SelectMany(words => words)], language, Tools.Random),
            _ => Enumerable.Empty<string>(),
        };
        // For each question, the latest time at which anybody here was asked it: 100 for one
        // member and 300 for another gives 300.
        var asked = room.Members.SelectMany(member => Tools.Store.Rows($"select question, at from quiz_asked where user = {member.User}").Select(row => (Id: (int)row.Number(0), At: row.Number(1))))
            .GroupBy(one => one.Id).ToDictionary(one => one.Key, one => one.Max(last => last.At));
        // The list is made at once because it is walked again for each person below and once more
        // in the result; all of them must see the same choice.
        var ours = QuizBank.Choose(table.Subjects, table.Daring, asked, Tools.Random).Take(QuizRound.Turns).ToList();
        foreach (var user in room.Members.Select(member => member.User).Where(rooms.IsReal))
            foreach (var question in ours)
                Tools.Store.Run($"insert into quiz_asked values({user}, {question.Id}, {Tools.NowMs}) on conflict do update set at = excluded.at");
        // IndexOf gives -1 for what was never asked, so that comes first, and then what was asked
        // longest ago. With A, B in Asked, the given C, B, A become C, A, B. Equal places keep
        // their shuffled order.
        return given.OrderBy(table.Asked.IndexOf).Concat(ours.Select(question => question.In(language)));
    }

    /// <summary>
    /// Runs inside a transaction of the store, with the phase whose time is over. A phase that was
    /// replaced early never arrives here.
    /// </summary>
    public override void Next(PlayRoom room, string phase)
    {
        switch (phase)
        {
            case "gathering":
                Gather(room);
                break;
            case "opening":
                BeginTurn(room);
                break;
            // "closing" is the short phase after everybody has settled; "answering" arrives here
            // when its time ran out first.
            case "answering" or "closing":
                Reveal(room);
                break;
            case "show":
                Tell(room, new Show.IMTurnChat.Message { PanoramicInfo = quiz.Panorama(room), TurnQuestion = QuizRecords.Question(room), PlayerAnswers = { quiz.Answers(room) } });
                rooms.Go(room, "discussion", QuizTimes.UntilHint);
                break;
            case "discussion":
                Table(room).Hint = Hint(room);
                Tell(room, new Show.IMTurnChatTips.Message { PanoramicInfo = quiz.Panorama(room), TipsContent = Table(room).Hint });
                // The talk is cut in two around the hint: this is what remains of it, so both
                // phases together last QuizTimes.Discussion.
                rooms.Go(room, "talking", QuizTimes.Discussion - QuizTimes.UntilHint);
                break;
            // While turns are left the next one begins; after the last, the case below ends the
            // round.
            case "talking" when Table(room).Round.Turn < QuizRound.Turns:
                BeginTurn(room);
                break;
            case "talking":
                End(room);
                break;
            case "result":
                Tell(room, new Show.IMGameRoundResultAITag.Message { RoomRound = QuizRecords.Round(room), PlayerResultAITags = { quiz.Titles(room) } });
                Gather(room);
                break;
        }
    }

    void BeginTurn(PlayRoom room)
    {
        var table = Table(room);
        table.Round.Begin(room.Seated.Select(member => (member.User, member.Seat)));
        (table.Verdict, table.Likes, table.Dislikes, table.Skipped, table.Hint) = (null, [], [], [], "");
        // Removing and adding moves the question to the end of the list, without a second entry.
        // Questions sorts by this place, so the latest asked comes back last.
        table.Asked.Remove(table.Question);
        table.Asked.Add(table.Question);
        // The phase is begun before the message is built, so the room already has its new phase
        // and end time by then.
        rooms.Go(room, "answering", QuizTimes.Answering + QuizTimes.Grace);
        var turn = new Show.IMTurnStart.Message { PanoramicInfo = quiz.Panorama(room), TurnQuestion = QuizRecords.Question(room) };
        foreach (var (seat, hits) in QuizRecords.Hits(room)) turn.PlayGetMedianCount.Add(seat, hits);
        Tell(room, turn);
    }

    void Answered(PlayRoom room, string user)
    {
        var round = Table(room).Round;
        // The others hear nothing of an answer that isn't settled yet.
        if (!round.IsSettled(user)) return;
        Tell(room, new Show.IMTurnPlayerAnswer.Message
        {
            PanoramicInfo = quiz.Panorama(room),
            TurnPlayerAnswerInfos = { new Show.GameTurn.TurnPlayerAnswerInfo { PlayerSeat = room.Of(user).Seat, PlayerAnswerType = (int)(round.Answers[user].Score == "" ? TurnPlayerAnswerType.GiveupAnswer : TurnPlayerAnswerType.ConfirmAnswer) } },
        });
        // The new phase voids the clock of "answering", so Reveal doesn't follow twice.
        if (round.AreAllSettled) rooms.Go(room, "closing", QuizTimes.Closing);
    }

    void Reveal(PlayRoom room)
    {
        var table = Table(room);
        // The verdict has to be there first: the pairs, the length of the show and the hint are
        // all taken from it.
        table.Verdict = table.Round.Judge();
        foreach (var pair in table.Verdict.Alike)
        {
            // A pair is the same in either order: if One and Other come the other way round next
            // time, the known entry goes from 1 to 2 instead of a second one being added.
            var known = table.Pairs.Find(one => one.Has(pair.One) && one.Has(pair.Other));
            if (known == null) table.Pairs.Add(known = new QuizPair { One = pair.One, Other = pair.Other });
            known.Times++;
        }
        rooms.Go(room, "show", QuizTimes.Show(table.Verdict));
        Tell(room, new Show.IMTurnShowPlayerAnswers.Message { PanoramicInfo = quiz.Panorama(room), TurnQuestion = QuizRecords.Question(room), PlayerAnswers = { quiz.Answers(room) }, Events = { QuizRecords.Events(room) } });
    }

    /// <summary>What the host of the show would like to hear more about.</summary>
    string Hint(PlayRoom room)
    {
        var verdict = Table(room).Verdict;
        // The hint may name somebody, so it has to be a person who answered and is still in the
        // room; the pair below needs both of its people here.
        var alone = verdict.Missed.Find(user => Table(room).Round.Answers.ContainsKey(user) && room.Of(user) != null);
        var pair = verdict.Alike.Find(one => room.Of(one.One) != null && room.Of(one.Other) != null);
        // The first that fits wins. With both a pair and a loner there, "pair" has a chance of
        // 1/2, "far" 1/2 of 2/3, which is 1/3, and "any" the remaining 1/6. A sign that names
        // people is only chosen when they were found.
        var sign = verdict.AreAllAlike ? "all alike" : verdict.Middle == null ? "nobody" : pair != null && Tools.Random.Next(2) == 0 ? "pair" : alone != null && Tools.Random.Next(3) > 0 ? "far" : "any";
        // What was said lately comes last.
        var hinted = Table(room).Hinted;
        // Lines never said have index -1 and come first, in random order among themselves; after
        // them comes the one said longest ago. The English text is the key, whatever language is
        // shown.
        var line = QuizWords.Host["hint " + sign].OrderBy(one => hinted.IndexOf(one.English)).ThenBy(_ => Tools.Random.Next()).First();
        hinted.Remove(line.English);
        hinted.Add(line.English);
        var hint = line.In(Tools.Texts.Language);
        return sign switch
        {
            "pair" => hint.Replace("{name}", cards.Of(pair.One).NickName).Replace("{other}", cards.Of(pair.Other).NickName),
            "far" => hint.Replace("{name}", cards.Of(alone).NickName),
            _ => hint,
        };
    }

    void TellSkipped(PlayRoom room)
    {
        var table = Table(room);
        // TrueForAll is true for an empty list, so without the count a turn with no players would
        // pass as skipped by all.
        var isEnough = table.Round.Playing.Count > 0 && table.Round.Playing.TrueForAll(table.Skipped.Contains);
        // The last seconds are as short already.
        var isShorter = isEnough && (room.Phase == "discussion" || room.PhaseEnds - Tools.NowMs > QuizTimes.Hurry * 1000);
        // 0 goes out when the clock stays as it is.
        Tell(room, new Show.IMTurnPlayerSkipDiscussion.Message { PanoramicInfo = quiz.Panorama(room), TurnSkipDiscussion = QuizRecords.Skipped(room), ChangeCountDown = isShorter ? (int)QuizTimes.Hurry : 0 });
        // From "discussion" this jumps over the hint, as only the end of that phase gives one.
        if (isShorter) rooms.Go(room, "talking", QuizTimes.Hurry);
    }

    void TellLikes(PlayRoom room, int mode, string by, string about)
    {
        var table = Table(room);
        // Each member gets a message of their own, because it lists their own votes; the counts by
        // seat are the same for all.
        foreach (var member in room.Members)
        {
            var told = new Show.IMTurnPlayerLikeDisLike.Message
            {
                PanoramicInfo = quiz.Panorama(room), TurnPlayerLikeMode = mode, ActionPlayerUid = by, BeActionPlayerUid = about,
                MyLikeUids = { table.Likes.Where(one => one.Value.Contains(member.User)).Select(one => one.Key) }, MyDisLikeUids = { table.Dislikes.Where(one => one.Value.Contains(member.User)).Select(one => one.Key) },
            };
            foreach (var player in room.Seated)
            {
                // Players without an entry are left out instead of being sent as 0.
                if (table.Likes.TryGetValue(player.User, out var likes)) told.BeLikeCount.Add(player.Seat, likes.Count);
                if (table.Dislikes.TryGetValue(player.User, out var dislikes)) told.BeDisLikeCount.Add(player.Seat, dislikes.Count);
            }
            Tell(room, told, member.User);
        }
    }

    /// <summary>Nobody waits for who has gone; one alone has nobody to agree with.</summary>
    void GoOnWithout(PlayRoom room, string user)
    {
        var table = Table(room);
        // They are taken out of the round and the skips first, since the checks below ask whether
        // all who remain are done.
        table.Round.Leave(user);
        table.Skipped.Remove(user);
        // After the last one has left, PlayRooms closes the room itself, so no phase is begun
        // here.
        if (room.Members.Count == 0) return;
        if (room.Seated.Count() < 2) End(room);
        else if (room.Phase == "answering" && table.Round.AreAllSettled) rooms.Go(room, "closing", QuizTimes.Closing);
        else if (room.Phase is "discussion" or "talking") TellSkipped(room);
    }

    void End(PlayRoom room)
    {
        var table = Table(room);
        // From here on the host may start another round, even while the result is still shown.
        table.IsPlaying = false;
        // Turn is still 0 during the opening, before BeginTurn has run.
        if (table.Round.Turn == 0)
        {
            // Nobody has been asked anything: there is no result.
            table.Round = null;
            foreach (var member in room.Members) TellState(room, member.User);
            Gather(room);
            return;
        }
        foreach (var winner in table.Round.Winners()) purse.ForWinning(winner);
        // When this time is over, Next sends the titles and gathers the people again.
        rooms.Go(room, "result", QuizTimes.UntilTitles);
        Tell(room, new Show.IMGameRoundResult.Message { RoomRound = QuizRecords.Round(room), LastTurnPlayerAnswers = { quiz.Answers(room) }, GameRoundResultInfo = quiz.Result(room), UserInfo = { quiz.Cards(room) } });
    }
}
