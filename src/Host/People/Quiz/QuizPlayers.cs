/*
 * Lets simulated people take part in quiz rounds by turning what each of them hears into delayed
 * requests. Hear sorts room events, group texts and quiz messages; the handlers then run as work
 * of one visitor, which waits, checks again whether the step still makes sense, and posts. A turn
 * leads from thinking and answering to the shared talk of the room, likes and skipping, and a
 * round ends with remarks and perhaps the next start. Dictionaries of turn keys keep a person from
 * doing a step twice when the same news arrives by two ways.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Com.Kivoro.Quorvel.Proto.Im;
using Google.Protobuf;
using Host.Bridge;
using Host.Records;
using Host.Server;
using Host.Server.Play;
using Host.Server.Play.Quiz;
using Kivoro.Kivshow.Protobuf.Common;
using Kivoro.Kivshow.Protobuf.GamePanoramic;
using Newtonsoft.Json.Linq;
using Show = Kivoro.Kivshow.Protobuf;

namespace Host.People.Quiz;

/// <summary>Friends and neighbours at the quiz: they come when asked, think, answer as they are, talk about it, like and skip, and go home when nobody real is left.</summary>
sealed class QuizPlayers(Town town) : Habit(town)
{
    const string Family = "median/";
    /// <summary>
    /// One answer in this many is a refusal.
    /// </summary>
    const int Shy = 25;
    /// <summary>
    /// The least time to read a question, the wait before a new round when a room is found idle,
    /// and the time left after the ceremony to look at results.
    /// </summary>
    const double Reading = 3.5, BetweenRounds = 25, Looking = 40;

    /// <summary>
    /// One company for each room id, shared by its simulated people, so that they take turns
    /// speaking. It is made on first use and removed when the room closes.
    /// </summary>
    readonly Dictionary<string, QuizCompany> companies = [];

    /// <summary>Who knows how their room stands.</summary>
    readonly HashSet<string> informed = [];

    /// <summary>For which turn somebody has answered or heard enough.</summary>
    readonly Dictionary<string, string> answered = [], skipped = [];

    Random Chance => Town.Tools.Random;

    /// <summary>
    /// Room events return false even when they are acted on; true is for texts in a known quiz
    /// group and for quiz messages.
    /// </summary>
    public override bool Hear(string user, Push push)
    {
        switch (push)
        {
            case Push.Play { What: RoomEvent.Invited } invited when invited.User == user:
                Come(user, invited.Room);
                return false;
            case Push.Play { What: RoomEvent.Closed } closed:
                // Each person in the room hears of the closing. The first removes the company and
                // marks it ended, and the others find nothing to remove.
                if (companies.Remove(closed.Room, out var company)) company.HasEnded = true;
                informed.Remove(user);
                return false;
            case Push.Play { What: RoomEvent.Left or RoomEvent.SentAway } left:
                // Leaving oneself only forgets the room. When somebody real leaves, each of the
                // others considers going home; a simulated person leaving starts nothing.
                if (left.User == user) informed.Remove(user);
                else if (!Town.Has(left.User)) GoHome(user);
                return false;
            // A phase for someone who isn't informed means that this process hasn't seen them
            // enter, so they return to the room first.
            case Push.Play { What: RoomEvent.Phase } phase when !informed.Contains(user):
                Return(user, phase.Room);
                return false;
            case Push.Call { Parameters: JObject message } when message.Get("objectName", "") == MessageKind.Text && message.Get("targetId", "") is { Length: > 0 } group:
                // The lookup compares the group name of each known room. No match gives a null
                // company, and the text is left alone.
                if (companies.FirstOrDefault(one => PlayRoom.GroupOf(one.Key) == group).Value is not { } here) return false;
                // Only words of real people are passed on, so the simulated ones don't answer each
                // other without end.
                if (!Town.Has(message.Get("senderUserId", ""))) here.Hear(message);
                return true;
            case Push.Protobuf { Body: IMMessage message }:
                return Wire.Pushes.Unwrap(message) is { } told && Hear(user, told);
        }
        return false;
    }

    bool Hear(string user, IMessage told)
    {
        switch (told)
        {
            case Show.IMGameRoomInfo.Message state:
                // Marked here too, so the next phase event doesn't set off another return.
                informed.Add(user);
                // What to do depends on where the round stands: an open question is answered in
                // the time left, shown answers or a chat are taken up, and a round that isn't
                // running may be started after a pause. Other phases need nothing.
                if (state.PanoramicInfo is { GameRoundState: (int)GameRoundState.PlayIng, GamePhase: (int)GamePhase.GameTurnAnsweringQuestion }) Think(user, state.PanoramicInfo.RoomRound, state.TurnQuestion.QuestionContent, state.TurnAnsweringCountDown);
                else if (state.PanoramicInfo is { GameRoundState: (int)GameRoundState.PlayIng, GamePhase: (int)GamePhase.GameTurnShowPlayerAnswers or (int)GamePhase.GameTurnChat }) TakeUp(user, state);
                else if (state.PanoramicInfo.GameRoundState != (int)GameRoundState.PlayIng) Lead(user, state.PanoramicInfo.RoomRound, BetweenRounds);
                return true;
            case Show.IMTurnStart.Message turn:
                // Ends the old talk before the new question, so that no one goes on about the last
                // answers.
                CompanyOf(turn.PanoramicInfo).EndTalk();
                Think(user, turn.PanoramicInfo.RoomRound, turn.TurnQuestion.QuestionContent, QuizTimes.Answering);
                return true;
            case Show.IMTurnShowPlayerAnswers.Message shown:
                CompanyOf(shown.PanoramicInfo).See(shown);
                return true;
            case Show.IMTurnChat.Message chat:
                // Everybody's message gets here, but the company talks only once for a turn.
                // Listen, in contrast, is meant for each person.
                CompanyOf(chat.PanoramicInfo).Talk(chat.PanoramicInfo.RoomRound);
                Listen(user, chat);
                return true;
            case Show.IMTurnPlayerSkipDiscussion.Message skip:
                // Nobody keeps a guest waiting for long.
                if (skip.TurnSkipDiscussion.SkipDiscussionPlayerSeats.Any(seat => skip.PanoramicInfo.PlayerInfos.Any(one => one.PlayerSeat == seat && !Town.Has(one.PlayerUid)))) Skip(user, skip.PanoramicInfo.RoomRound, 1 + 4 * Chance.NextDouble());
                return true;
            case Show.IMGameRoundResult.Message over:
                Part(user, over);
                return true;
        }
        // Other messages of the quiz package count as dealt with although nothing is done;
        // anything else is reported as not handled.
        return told.Descriptor.File.Package.StartsWith("kivoro.kivshow", StringComparison.Ordinal);
    }

    QuizCompany CompanyOf(PanoramicInfo info) => CompanyOf(info.RoomRound.RoomId);

    QuizCompany CompanyOf(string room)
    {
        if (!companies.TryGetValue(room, out var company)) companies.Add(room, company = new QuizCompany(Town, room));
        return company;
    }

    /// <summary>
    /// The order matters: the kind of room is checked before anything is done, and free seats are
    /// known only from the answer to joining.
    /// </summary>
    void Come(string user, string room) => Do(user, async me =>
    {
        if (await me.Get("phone/play/room", new JObject { ["room"] = room }) is not JObject found || found.Get("kind", 0) != (int)PlayKind.Quiz) return;
        await me.Wait(1 + 2 * Chance.NextDouble());
        if (!await Town.Fetch(user, room)) return;
        var joined = (JObject)await me.Post("phone/play/join", new JObject { ["room"] = room });
        // Added before sitting down, since phase events may arrive meanwhile and would otherwise
        // start a return.
        informed.Add(user);
        // With 6 seats and people on 0 and 2, this leaves 1, 3, 4 and 5. Those standing have -1
        // and take nothing away.
        var free = Enumerable.Range(0, joined.Get("seats", 0)).Except(joined["members"]!.OfType<JObject>().Select(one => one.Get("seat", -1))).ToList();
        // Real people still without a seat. A place is taken only if more are free than these
        // need: with 2 standing, 3 must be free.
        var standing = joined["members"]!.OfType<JObject>().Count(one => one.Get("seat", -1) < 0 && !Town.Has(one.Get("user", "")));
        // Whoever asked may have left meanwhile, or want the last place themselves.
        if (free.Count <= standing || joined["members"]!.OfType<JObject>().All(one => Town.Has(one.Get("user", ""))))
        {
            await me.Post("phone/play/leave");
            return;
        }
        // The check above leaves at least one free seat, so the random index is in range.
        await me.Post("phone/play/sit", new JObject { ["seat"] = free[Chance.Next(free.Count)] });
        await me.Post("phone/play/microphone", new JObject { ["open"] = 1 });
        await me.Wait(1);
        if (Chance.Next(2) == 0) await CompanyOf(room).Remark(user, "hello");
    });

    /// <summary>The program was closed meanwhile.</summary>
    void Return(string user, string room)
    {
        // Marked outside the delayed work, so further phase events in the meantime don't ask for
        // the same return again.
        informed.Add(user);
        Do(user, async me =>
        {
            // Asks where the person is now, because they may have left or be in another room.
            if (await me.Get("phone/play/room") is JObject here && here.Get("room", "") == room && here.Get("kind", 0) == (int)PlayKind.Quiz) await me.Post("phone/play/return", new JObject { ["room"] = room });
        });
    }

    void GoHome(string user) => Do(user, async me =>
    {
        // Waits before looking, so that a real person who comes back in this time, or another who
        // is still there, keeps them in the room.
        await me.Wait(2 + 5 * Chance.NextDouble());
        if (await me.Get("phone/play/room") is JObject here && here.Get("kind", 0) == (int)PlayKind.Quiz && here["members"]!.OfType<JObject>().All(one => Town.Has(one.Get("user", "")))) await me.Post("phone/play/leave");
    });

    void Think(string user, RoomRoundInfo turn, string question, double left)
    {
        var key = Key(turn);
        // The same turn can be told by its start and by the state of the room. The key is stored
        // before the wait, so only the first leads to an answer.
        if (answered.GetValueOrDefault(user) == key) return;
        answered[user] = key;
        Do(user, async me =>
        {
            var slow = me.Profile.Temper == "calm" ? 8 : 5;
            // Calm people take 5.5 to 21.5, others 5.5 to 15.5, with middle values most frequent
            // as two random numbers are added. The answer must arrive in time, so the wait is cut
            // to 3 less than what is left, but not below 0.5: with 10 left at most 7, with 2 left
            // 0.5.
            await me.Wait(Math.Min(Reading + 2 + slow * (Chance.NextDouble() + Chance.NextDouble()), Math.Max(0.5, left - 3)));
            var answer = new Show.APIPlayerAnswerQuestion.Request { RoomRound = turn, Submit = true };
            if (Chance.Next(Shy) == 0) answer.GiveUp = true;
            else answer.Score = Character.Answer(me.Profile, question, Town.Tools.Texts.Language);
            await me.Post(Family + "player/answer/question", answer);
        });
    }

    /// <summary>
    /// The round is part of it, so turn 1 of the next round isn't taken for turn 1 of this one.
    /// </summary>
    static string Key(RoomRoundInfo turn) => $"{turn.RoundId} {turn.TurnId}";

    /// <summary>They have answered before the program was closed, and know no more of it than what the room says.</summary>
    void TakeUp(string user, Show.IMGameRoomInfo.Message state)
    {
        var (now, company) = (state.PanoramicInfo, CompanyOf(state.PanoramicInfo));
        // Whoever answered this turn in this process has followed it already and needs no catching
        // up.
        if (answered.GetValueOrDefault(user) == Key(now.RoomRound)) return;
        // Skip refuses anyone whose answered turn is another, so without this they would not skip
        // the discussion.
        answered[user] = Key(now.RoomRound);
        // See expects the message that shows answers, so one is put together from the state of the
        // room.
        company.See(new Show.IMTurnShowPlayerAnswers.Message { PanoramicInfo = now, TurnQuestion = state.TurnQuestion, PlayerAnswers = { state.TurnPlayerAnswers } });
        // While answers are still being shown, recording them is enough; talking and liking belong
        // to the chat.
        if (now.GamePhase != (int)GamePhase.GameTurnChat) return;
        company.Talk(now.RoomRound);
        Listen(user, new Show.IMTurnChat.Message { PanoramicInfo = now, TurnQuestion = state.TurnQuestion, PlayerAnswers = { state.TurnPlayerAnswers } });
    }

    void Listen(string user, Show.IMTurnChat.Message chat)
    {
        var turn = chat.PanoramicInfo.RoomRound;
        // Planned for 24 to 33 later, even for those who give no like. A real person's skip can
        // bring it forward.
        Skip(user, turn, 24 + 9 * Chance.NextDouble());
        if (Chance.Next(3) == 0) return;
        Do(user, async me =>
        {
            await me.Wait(5 + 14 * Chance.NextDouble());
            // Someone who has skipped meanwhile is done with this turn and likes nobody.
            if (skipped.GetValueOrDefault(user) == Key(turn)) return;
            var others = chat.PanoramicInfo.PlayerInfos.Where(one => one.PlayerUid != user).ToList();
            // Found through the seat, null without an answer. Each candidate below gets a random
            // part under 1, plus 0.4 if real, plus 1 for the same non-empty score. The same answer
            // thus beats a simulated person with another one, while a real person can still come
            // out ahead.
            var mine = chat.PlayerAnswers.FirstOrDefault(answer => chat.PanoramicInfo.PlayerInfos.Any(one => one.PlayerUid == user && one.PlayerSeat == answer.PlayerSeat))?.Score;
            // One likes who thinks alike, and real guests a little more.
            var liked = others.MaxBy(one => Chance.NextDouble() + (Town.Has(one.PlayerUid) ? 0 : 0.4) + (chat.PlayerAnswers.Any(answer => answer.PlayerSeat == one.PlayerSeat && answer.Score != "" && answer.Score == mine) ? 1 : 0));
            if (liked == null) return;
            // A simulated person is disliked one time in seven, a real one never.
            var isLike = Chance.Next(7) > 0 || !Town.Has(liked.PlayerUid);
            await me.Post(Family + "turn/player/like/dislike", new Show.APITurnPlayerLikeDislike.Request { RoomRound = turn, TurnPlayerLikeMode = (int)(isLike ? TurnPlayerLikeMode.LikePlayer : TurnPlayerLikeMode.DislikePlayer), BeActionPlayerUid = liked.PlayerUid });
        });
    }

    void Skip(string user, RoomRoundInfo turn, double after) => Do(user, async me =>
    {
        await me.Wait(after);
        // Several skips may be waiting for one turn, and the first to get here wins. The second
        // test drops those that come too late, when the person is already at another turn.
        if (skipped.GetValueOrDefault(user) == Key(turn) || answered.GetValueOrDefault(user) != Key(turn)) return;
        skipped[user] = Key(turn);
        await me.Post(Family + "player/skip/discussion", new Show.APIPlayerSkipDiscussion.Request { RoomRound = turn });
    });

    void Part(string user, Show.IMGameRoundResult.Message over) => Do(user, async me =>
    {
        var (turn, results) = (over.RoomRound, over.GameRoundResultInfo.PlayerResultInfos);
        // Planned before the waits below; it has its own delay, counted from the end of the round.
        Lead(user, turn, QuizTimes.Ceremony + Looking);
        // Below, the first real person who stayed is remembered by just one of the simulated: each
        // of them runs this, and only the first whose outcome differs from the guest's finds their
        // own id. If all fared alike, nobody does.
        var isWinner = results.Any(one => one.PlayerUid == user && one.Winner);
        // One of them comes back to it another day.
        if (results.FirstOrDefault(one => !Town.Has(one.PlayerUid) && !one.QuitMidway) is { } guest
            && results.Where(one => Town.Has(one.PlayerUid) && one.Winner != guest.Winner).Select(one => one.PlayerUid).FirstOrDefault() == user)
            Town.Minds.Of(user).Remember(guest.PlayerUid, Fact.Played("quiz", guest.Winner, Town.Minds.Memory.Now));
        await me.Wait(QuizTimes.Ceremony + 2 + 9 * Chance.NextDouble());
        // Winners speak up each time, the others one time in three.
        if (isWinner || Chance.Next(3) == 0) await CompanyOf(turn.RoomId).Remark(user, isWinner ? "won" : "over");
        // Those who quit midway get no like, and with nobody left none is sent.
        var others = results.Where(one => one.PlayerUid != user && !one.QuitMidway).ToList();
        if (others.Count > 0) await me.Post(Family + "result/player/like", new Show.APIGameRoundResultPlayerLike.Request { RoomRound = turn, BeLikeUid = others[Chance.Next(others.Count)].PlayerUid });
    });

    /// <summary>Whose room it has become begins the next round.</summary>
    void Lead(string user, RoomRoundInfo last, double after) => Do(user, async me =>
    {
        // Each simulated person plans this. Ownership is checked only after the wait, so that one
        // of them starts the round even if the room has changed hands.
        await me.Wait(after);
        if (await me.Get("phone/play/room") is not JObject here || here.Get("owner", "") != user || here["members"]!.OfType<JObject>().Count(one => one.Get("seat", -1) >= 0) < QuizArea.Fewest) return;
        // Somebody else may have begun the round during the wait, and a second start must not
        // follow.
        if (((JObject)await me.Get("phone/quiz")).Get("playing", false)) return;
        await me.Post(Family + "host/start/game", new Show.APIHostStartGame.Request { RoomRound = last });
    });

    /// <summary>
    /// Hands the work to the visitor's Act and returns without waiting, so Hear isn't held up by
    /// the pauses.
    /// </summary>
    void Do(string user, Func<Visitor, Task> what)
    {
        var me = Town.VisitorOf(user);
        me.Act(() => what(me));
    }
}
