/*
 * Leads a quiz room through what surrounds the turns: the owner's settings, the players' words and
 * questions, the seats and the filling of empty ones with guests. The state lives in one QuizTable
 * per room, held in room.Game and made by Table on first use. Requests that change settings find
 * their room through Mine and go on through Set, which checks, changes, tells the room and keeps
 * it, in that order. Room events reach Hear, which moves the room between "waiting" and
 * "gathering" and lets Seat announce moves. QuizRecords turns the same table into messages.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Google.Protobuf;
using Host.Bridge;
using Kivoro.Base.Protobuf;
using Kivoro.Base.Protobuf.GameCommon;
using Kivoro.Kivshow.Protobuf.Common;
using Newtonsoft.Json.Linq;
using Join = Kivoro.Liveroom.Protobuf.Api.Party.ApiRoomMultiJoin;
using Placard = Kivoro.Base.Protobuf;
using Show = Kivoro.Kivshow.Protobuf;

namespace Host.Server.Play.Quiz;

/// <summary>The quiz's referee: it asks people in, seats them, lets the owner choose what it is about, and leads through the round.</summary>
sealed partial class QuizArea : PartyGame
{
    const string Family = "median/", Common = Family + "game/kivshow/";
    public const int Fewest = 3;
    const int Middle = 4, LongestWord = 20, LongestQuestion = 120, MostDaring = 3;
    const double UntilGuests = 1.5, BetweenGuests = 3;

    readonly PlayRooms rooms;
    readonly QuizRecords quiz;
    readonly PlayCards cards;
    readonly Purse purse;
    readonly Guests guests;

    public QuizArea(ServerTools tools, PartyRecords records, QuizRecords quiz, PlayCards cards, Purse purse, Guests guests, PlayRooms rooms) : base(tools, records)
    {
        (this.quiz, this.cards, this.purse, this.guests, this.rooms) = (quiz, cards, purse, guests, rooms);
        // One row for each pair of user and question, so the same question asked again can only
        // renew its row, not add a second.
        tools.Store.Run($"create table if not exists quiz_asked(user text not null, question integer not null, at integer not null, primary key(user, question)) without rowid");
        rooms.Add(this);
    }

    public override PlayKind Kind => PlayKind.Quiz;

    public override int Seats => 5;

    public override Type Kept => typeof(QuizTable);

    /// <summary>
    /// Null unless a round is being played; of several winners the one listed first counts.
    /// </summary>
    public override string First(PlayRoom room) => Table(room) is { IsPlaying: true, Round: { } round } ? round.Winners().FirstOrDefault() : null;

    /// <summary>
    /// Has to run before QuizRecords reads a room, because the Table there only casts room.Game and
    /// makes nothing.
    /// </summary>
    static QuizTable Table(PlayRoom room) => (QuizTable)(room.Game ??= new QuizTable());

    public override void Map(Routes routes)
    {
        routes.Json("phone/quiz", r => Settings(Mine(r), r.User));
        routes.Json("phone/quiz/topic", r => Set(r, true, table =>
        {
            // 31 keeps the five flags of QuizSubject (1 + 2 + 4 + 8 + 16): a sent 35 becomes 3,
            // Daily and School. 0 stays None, which QuizBank.Choose takes as any subject.
            table.Subjects = (QuizSubject)r.Number("subjects", (long)table.Subjects) & (QuizSubject)31;
            table.Daring = Math.Clamp((int)r.Number("daring", table.Daring), 1, MostDaring);
            // Choosing a topic also ends the use of somebody's own words or questions.
            table.Source = QuizSource.Ours;
        }, room => Tell(room, new Show.IMRoomTopic.Message { RoomRound = QuizRecords.Round(room), RoomTopic = QuizRecords.Topic(room), QuestionCreateMode = QuizRecords.Source(room) })));
        routes.Json("phone/quiz/source", r => Set(r, true, table => table.Source = (QuizSource)Math.Clamp(r.Number("source"), 0, (long)QuizSource.Own), room => TellSource(room, r.User)));
        // The user's whole list is replaced, so an empty one takes back all they had given. If
        // Texts refuses the list, the old one stays.
        routes.Json("phone/quiz/words", r => Set(r, false, table => table.Words[r.User] = Texts(r, "words", LongestWord, QuizConfig.MostWords), room => TellSource(room, r.User)));
        routes.Json("phone/quiz/questions", r => Set(r, false, table => table.Own[r.User] = Texts(r, "questions", LongestQuestion, QuizConfig.MostOwn), room => TellSource(room, r.User)));
        routes.Protobuf(Common + "game/resources/config", _ => QuizConfig.Read(Tools));
        routes.Protobuf(Common + "game/round/result", r =>
        {
            var asked = r.Message<Show.APIGameRoundResult.Request>();
            // The result goes only to somebody in this very quiz room, for its latest round and
            // once that has ended; otherwise the answer is empty, not an error. The test for a
            // Round also guards quiz.Result, which reads it unchecked.
            if (rooms.Of(r.User) is not { Kind: PlayKind.Quiz } room || asked.RoomId != room.Id || asked.RoundId != QuizRecords.Round(room).RoundId || Table(room) is not { IsPlaying: false, Round: not null }) return new Show.APIGameRoundResult.Response();
            return new Show.APIGameRoundResult.Response { LastTurnPlayerAnswers = { quiz.Answers(room) }, GameRoundResultInfo = quiz.Result(room), PlayerResultAITags = { quiz.Titles(room) }, UserInfo = { quiz.Cards(room) } };
        });
        routes.Protobuf(Family + "game/kivchat/update/placard/prop", r =>
        {
            var shown = r.Message<Placard.APIPlayerUpdatePlacardProp.Request>().PlacardProp;
            // A missing placard and one without a picture both end as an empty string, and Picture
            // isn't called for them.
            Show(Mine(r), r.User, new Showing("", shown is { PlacardImgUrl.Length: > 0 } ? Picture(shown.PlacardImgUrl) : ""));
            rooms.Keep(Mine(r));
            return new Placard.APIPlayerUpdatePlacardProp.Response();
        });
        routes.Protobuf(Family + "liveroom/api/v2/room/robot/join", r =>
        {
            var room = Mine(r);
            PlayRooms.CheckOwner(room, r.User);
            guests.Ask(room, room.FreeSeats.Count());
            return new Join.Response();
        });
        MapRound(routes);
    }

    /// <summary>
    /// Goes by the user alone, not by a room named in the request; a room with another game is
    /// refused like no room.
    /// </summary>
    PlayRoom Mine(ServerRequest request) => rooms.Of(request.User) is { Kind: PlayKind.Quiz } room ? room : throw PlayRooms.Refused(Code.ApiRoomUserNotInRoom, "in no quiz");

    static JObject Settings(PlayRoom room, string user)
    {
        var table = Table(room);
        // The outer "words" and "questions" join the lists of all players without names; "mine"
        // holds just the asker's, empty if they gave none.
        return new JObject
        {
            ["subjects"] = (int)table.Subjects, ["daring"] = table.Daring, ["source"] = (int)table.Source, ["playing"] = table.IsPlaying, ["owner"] = room.Owner,
            ["words"] = new JArray(table.Words.Values.SelectMany(words => words)), ["questions"] = new JArray(table.Own.Values.SelectMany(questions => questions)),
            ["mine"] = new JObject { ["words"] = new JArray(table.Words.GetValueOrDefault(user) ?? []), ["questions"] = new JArray(table.Own.GetValueOrDefault(user) ?? []) },
        };
    }

    /// <summary>
    /// All checks come before the change, and an exception in what leaves the room untold and
    /// unkept. The reply is read from the table afterwards, so it shows the values as they were
    /// clamped or trimmed.
    /// </summary>
    JToken Set(ServerRequest request, bool isForOwner, Action<QuizTable> what, Action<PlayRoom> tell)
    {
        var room = Mine(request);
        if (isForOwner) PlayRooms.CheckOwner(room, request.User);
        else if (PlayRooms.Inside(room, request.User).Seat < 0) throw PlayRooms.Refused(Code.ApiRoomSeatNobady, "not on a seat");
        // Settings stand still during a round, since the messages of a running round read them
        // from this same table.
        if (Table(room).IsPlaying) throw PlayRooms.Refused(Code.ApiRoomStatusGameStarted, "they are playing");
        what(Table(room));
        tell(room);
        rooms.Keep(room);
        return Settings(room, request.User);
    }

    static List<string> Texts(ServerRequest request, string key, int longest, int most)
    {
        // A missing key or something other than an array counts as an empty list. Blanks and
        // repeats go before the counting, so six words of which two are the same still pass a
        // limit of five.
        var texts = (request.Parameters[key] as JArray ?? []).Select(text => ((string)text ?? "").Trim()).Where(text => text != "").Distinct().ToList();
        return texts.Count <= most && texts.TrueForAll(text => text.Length <= longest) ? texts : throw new ServerError(ServerError.Malformed, "too many " + key + ", or too long");
    }

    /// <summary>
    /// Tells how many words and questions there are, not what they say.
    /// </summary>
    void TellSource(PlayRoom room, string by) => Tell(room, new Show.IMRoomQuestionCreateMode.Message
    {
        RoomRound = QuizRecords.Round(room), QuestionCreateMode = QuizRecords.Source(room), QuestionKeyWordsSum = QuizRecords.WordsIn(room), SelfCreateQuestionsSum = QuizRecords.OwnIn(room), BizUid = by,
    });

    protected override Dictionary<string, Showing> Shown(PlayRoom room) => Table(room).Shown;

    protected override void TellState(PlayRoom room, string user) => Tell(room, quiz.State(room, user, Write), user);

    public override void Hear(PlayRoom room, RoomEvent what, string user)
    {
        var table = Table(room);
        switch (what)
        {
            case RoomEvent.Opened:
                // An owner without a seat gets number 4 if it is free, otherwise the first free
                // one.
                if (room.Of(user) is { Seat: < 0 } owner) rooms.Sit(room, owner.User, room.At(Middle) == null ? Middle : room.FreeSeats.First());
                rooms.Go(room, "gathering", UntilGuests);
                break;
            // Only a real person wakes a waiting room; a guest who comes changes nothing here.
            case RoomEvent.Came when room.Phase == "waiting" && rooms.IsReal(user):
                // Those who were left alone have asked nobody in.
                rooms.Go(room, "gathering", BetweenGuests);
                break;
            case RoomEvent.Seated:
                Seat(room, user);
                break;
            // Remove is test and action in one: it yields the seat last told and forgets it.
            // Somebody who stands up and then leaves is therefore announced once, and somebody who
            // never sat not at all.
            case RoomEvent.StoodUp or RoomEvent.Left or RoomEvent.SentAway when table.Told.Remove(user, out var left):
                table.Shown.Remove(user);
                Tell(room, Update(room, PlayerSeatUpdateType.LeaveSeat, user, left, left));
                if (table.IsPlaying) GoOnWithout(room, user);
                else if (room.Phase == "waiting") rooms.Go(room, "gathering", BetweenGuests);
                break;
            case RoomEvent.Owner:
                // The state names the host and the viewer's own hits, so each member gets their
                // own anew.
                foreach (var member in room.Members) TellState(room, member.User);
                break;
        }
        base.Hear(room, what, user);
    }

    /// <summary>
    /// Compares the seat with the one last told, and so sends nothing twice. If A (told 1) swaps
    /// with B (told 2), A's event sends the change from 1 to 2 and notes B on 1; B's own event then
    /// finds nothing new.
    /// </summary>
    void Seat(PlayRoom room, string user)
    {
        var (told, seat) = (Table(room).Told, room.Of(user).Seat);
        if (!told.TryGetValue(user, out var before)) Tell(room, Update(room, PlayerSeatUpdateType.EnterSeat, user, seat, seat));
        else if (before != seat)
        {
            // Whoever sat there is on the other's seat now.
            if (told.FirstOrDefault(one => one.Value == seat).Key is { } other) told[other] = before;
            Tell(room, Update(room, PlayerSeatUpdateType.ChangeSeat, user, before, seat));
        }
        // Only now, after the search for the other: noted earlier, the user could be found as the
        // one who sat there.
        told[user] = seat;
    }

    Show.IMPlayerSeatUpdate.Message Update(PlayRoom room, PlayerSeatUpdateType type, string user, int from, int to) => new()
    {
        RoomRound = QuizRecords.Round(room), PlayerSeatUpdateType = (int)type, PlayerUid = user, PlayerSeat = to, PlayerSeatFrom = from, UserInfo = cards.Of(user),
        PlayerRole = (int)(user == room.Owner ? PlayerRole.Host : PlayerRole.Player),
    };

    /// <summary>One after the other, until all seats are taken: friends of whoever is there first, then others who live in town. Somebody real who has stood up finds a place again.</summary>
    void Gather(PlayRoom room)
    {
        // Real people who stand each have a free seat held for them. With two seats free and one
        // such person a guest is still asked; with one seat free the room goes to "waiting".
        var kept = room.Members.Count(member => member.Seat < 0 && rooms.IsReal(member.User));
        if (room.FreeSeats.Count() <= kept || !room.Members.Exists(member => rooms.IsReal(member.User)))
        {
            rooms.Go(room, "waiting");
            return;
        }
        // With just one person seated two guests are asked at once, after that one at a time.
        guests.Ask(room, room.Seated.Count() == 1 ? 2 : 1);
        // Enters the phase again instead of looping, so that seats are counted afresh before the
        // next guest is asked.
        rooms.Go(room, "gathering", BetweenGuests);
    }
}
