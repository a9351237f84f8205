/*
 * Leads a karaoke room through its phases: waiting, loading, loaded, ready, singing, result, and
 * then the next song or waiting again. Phones change the list, report loading and score, and vote
 * through the routes set in Map; PlayRooms calls Hear when something happens in the room and Next
 * when a phase has run out. What belongs to the round is in the room's KaraokeTable, whose turn
 * number tells answers to the current song from late ones. CallNext begins a turn and End finishes
 * it, whether the song is over, stopped or its singer gone.
 */
using System;
using System.Globalization;
using System.Linq;
using Host.Songs;
using Kivoro.Base.Protobuf;
using Kivoro.Kivkara.Protobuf.Common;
using Kivoro.Kivkara.Protobuf.GamePanoramic;
using Newtonsoft.Json.Linq;
using Kara = Kivoro.Kivkara.Protobuf;

namespace Host.Server.Play.Karaoke;

/// <summary>
/// The karaoke's host: keeps the list of who sings what, calls one after the other to the stage, and tells everybody how it goes. Each singer's own
/// phone says how well they sing.
/// </summary>
sealed class KaraokeArea : PartyGame
{
    const string Family = "ktv/";
    /// <summary>
    /// Guests are asked in while fewer than this many are in the room, so some of the eight seats
    /// stay free for others.
    /// </summary>
    const int Comfortable = 5;

    readonly PlayRooms rooms;
    readonly KaraokeRecords karaoke;
    readonly PlayCards cards;
    readonly Guests guests;

    public KaraokeArea(ServerTools tools, PartyRecords records, KaraokeRecords karaoke, PlayCards cards, Guests guests, PlayRooms rooms) : base(tools, records)
    {
        (this.karaoke, this.cards, this.guests, this.rooms) = (karaoke, cards, guests, rooms);
        // Stands last because the rooms call Hear and Next from then on, and these need the fields
        // above.
        rooms.Add(this);
    }

    public override PlayKind Kind => PlayKind.Karaoke;

    public override int Seats => 8;

    /// <summary>
    /// Naming the class lets a room outlast a closing of the program; null would end it.
    /// </summary>
    public override Type Kept => typeof(KaraokeTable);

    static KaraokeTable Table(PlayRoom room) => KaraokeRecords.Table(room);

    public override void Map(Routes routes)
    {
        routes.Json("phone/karaoke", r => karaoke.Describe(Mine(r), r.User));
        routes.Json("phone/karaoke/choose", r => Change(r, room => Choose(room, r)));
        routes.Json("phone/karaoke/take", r => Change(r, room =>
        {
            var choice = Find(room, r);
            // Two may reach for the same wish; the first gets it, and the second is refused
            // instead of replacing them.
            if (choice.Singer != null) throw PlayRooms.Refused(Code.ScParameterInvalid, "somebody sings it already");
            Take(room, choice, r);
        }));
        routes.Json("phone/karaoke/remove", r => Change(r, room =>
        {
            var choice = Find(room, r);
            // Whoever wished for the song and whoever is to sing it may remove it; anybody else
            // has to pass the owner's check.
            if (r.User != choice.By && r.User != choice.Singer) PlayRooms.CheckOwner(room, r.User);
            Table(room).Queue.Remove(choice);
            rooms.Announce(room, r.User);
        }));
        routes.Json("phone/karaoke/loaded", r => Change(r, room =>
        {
            // The turn is checked first, so a late phone isn't noted as loaded for the next song.
            // A phone that reports twice is counted once.
            if (IsNow(room, r, "loading") && Table(room).Loaded.Add(r.User)) GoOnWhenLoaded(room);
        }));
        routes.Json("phone/karaoke/pass", r => Change(r, room =>
        {
            // Only the singer can pass, and only while phones are loading; once the phase is
            // "loaded" the song goes ahead.
            if (!IsNow(room, r, "loading") || r.User != Table(room).Now.Singer) return;
            Table(room).Pass();
            CallNext(room);
        }));
        routes.Json("phone/karaoke/score", r => Change(r, room =>
        {
            // Now is null before the first song. The score is taken from the singer's own phone
            // alone, and only while this turn is sung.
            if (Table(room).Now?.Singer != r.User || !IsNow(room, r, "singing")) return;
            // One report stands for ten seconds at most: 25 counts as 10.
            Table(room).Hear((int)r.Number("score"), Math.Clamp(r.Number("seconds"), 0, 10));
            TellHeat(room);
        }));
        // Works from loading to singing. A request that names no turn means the current one.
        routes.Json("phone/karaoke/stop", r => Change(r, room =>
        {
            // Whoever answers late doesn't mean the next singer.
            if (room.Phase is "waiting" or "result" or "" || r.Number("turn", Table(room).Turn) != Table(room).Turn) return;
            if (r.User != Table(room).Now.Singer) PlayRooms.CheckOwner(room, r.User);
            End(room, isCutShort: true);
        }));
        routes.Protobuf(Family + "game/kivkara/game/resources/config", _ => karaoke.Config());
        routes.Protobuf(Family + "song/chorus/id", r =>
        {
            var asked = r.Message<Kara.APISongChorusId.Request>();
            var room = Now(r, asked.RoomRound);
            // Choruses count from 0: with three of them, 0 to 2 are taken. Another id, or somebody
            // who isn't singing, changes nothing and gets the same answer.
            if (Table(room).Now.Singer == r.User && asked.ChorusId < Table(room).Now.Song.Choruses.Count) Table(room).Chorus = (int)asked.ChorusId;
            return new Kara.APISongChorusId.Response();
        });
        routes.Protobuf(Family + "turn/result/like/dislike", r =>
        {
            var asked = r.Message<Kara.APITurnResultLikeDislike.Request>();
            var room = Now(r, asked.RoomRound);
            // Has to be checked here, because Like takes every mode other than LikePlayer for a
            // dislike.
            if ((TurnPlayerLikeMode)asked.TurnPlayerLikeMode is not (TurnPlayerLikeMode.LikePlayer or TurnPlayerLikeMode.DislikePlayer)) throw PlayRooms.Refused(Code.ScParameterInvalid, "neither liked nor disliked");
            Like(room, r.User, asked.TurnPlayerLikeMode);
            return new Kara.APITurnResultLikeDislike.Response();
        });
    }

    PlayRoom Mine(ServerRequest request) => rooms.Of(request.User) is { Kind: PlayKind.Karaoke } room ? room : throw PlayRooms.Refused(Code.ApiRoomUserNotInRoom, "in no karaoke");

    /// <summary>The room of who asks, while what they mean goes on.</summary>
    PlayRoom Now(ServerRequest request, RoomRoundInfo turn)
    {
        var room = Mine(request);
        // A request without a turn is refused as well, since null equals no turn. Result is
        // allowed because votes still come in then.
        if (room.Phase is not ("singing" or "result") || turn?.TurnId != Table(room).Turn) throw PlayRooms.Refused(Code.ScParameterInvalid, "too late");
        return room;
    }

    /// <summary>
    /// The phase alone wouldn't do: the next song goes through the same phases, and only the turn
    /// tells them apart.
    /// </summary>
    static bool IsNow(PlayRoom room, ServerRequest request, string phase) => room.Phase == phase && request.Number("turn") == Table(room).Turn;

    /// <summary>
    /// Answers with the room as it is afterwards, even if nothing was changed, so a phone that came
    /// too late learns how things stand.
    /// </summary>
    JToken Change(ServerRequest request, Action<PlayRoom> what)
    {
        var room = Mine(request);
        what(room);
        return karaoke.Describe(room, request.User);
    }

    /// <summary>
    /// Fails for a choice that was on the list when the phone looked but has been removed since.
    /// </summary>
    static SongChoice Find(PlayRoom room, ServerRequest request) =>
        Table(room).Queue.Find(choice => choice.Id == request.Number("choice")) ?? throw PlayRooms.Refused(Code.ScParameterInvalid, "no such choice");

    /// <summary>Who doesn't sing themselves wishes for a song, and whoever likes sings it.</summary>
    void Choose(PlayRoom room, ServerRequest request)
    {
        var (table, song) = (Table(room), SongBook.Of(request.Text("song", 64)) ?? throw PlayRooms.Refused(Code.ScParameterInvalid, "no such song"));
        // The limit for one person goes by who wished, so singing what others wished for doesn't
        // use it up.
        if (table.Queue.Count >= KaraokeTable.MostInAll || table.Queue.Count(choice => choice.By == request.User) >= KaraokeTable.MostOfOne) throw PlayRooms.Refused(Code.ApiRoomNoPermission, "enough songs for now");
        // Without a word about it, whoever chooses also sings.
        var sings = request.Number("sing", 1) == 1;
        // What is refused leaves nothing on the list.
        if (sings) CheckSeat(room, request.User);
        var choice = table.Choose(song, request.User, rooms.IsReal(request.User));
        // Take announces the change itself, so only a mere wish is announced here.
        if (sings) Take(room, choice, request);
        else rooms.Announce(room, request.User);
    }

    /// <summary>Whoever stood up, or came when all was full, gets a seat again if there is one.</summary>
    void CheckSeat(PlayRoom room, string user)
    {
        // A seat below 0 means standing. GiveSeat does nothing when all is full, hence the second
        // look before refusing.
        if (PlayRooms.Inside(room, user).Seat < 0) GiveSeat(room, user);
        if (PlayRooms.Inside(room, user).Seat < 0) throw PlayRooms.Refused(Code.ApiRoomSeatNobady, "not on a seat");
    }

    void Take(PlayRoom room, SongChoice choice, ServerRequest request)
    {
        // Choose has checked this before; for those who take a wish from the list it is the first
        // check.
        CheckSeat(room, request.User);
        choice.Singer = request.User;
        // Only singers whom the program plays bring their skill along, in percent: 85 becomes
        // 0.85, and 140 becomes 1.
        if (!rooms.IsReal(request.User)) choice.Skill = Math.Clamp(request.Number("skill"), 0, 100) / 100.0;
        rooms.Announce(room, request.User);
        // While a song is on, the end of its result calls the next. Waiting has no end of its own,
        // so the first singer has to be called from here.
        if (room.Phase == "waiting") CallNext(room);
    }

    void Like(PlayRoom room, string user, int mode)
    {
        var table = Table(room);
        // A vote that the table doesn't accept is told to nobody.
        if (!table.Like(user, mode == (int)TurnPlayerLikeMode.LikePlayer)) return;
        Tell(room, new Kara.IMTurnPlayerLikeDisLike.Message
        {
            PanoramicInfo = karaoke.Panorama(room), TurnPlayerLikeMode = mode, ActionPlayerUid = user, ActionPlayerNickname = cards.Of(user).NickName, BeLikeCount = table.Likes.Count, BeDisLikeCount = table.Dislikes.Count,
        });
        // Votes still count during the result, but the heat is no longer shown then.
        if (room.Phase == "singing") TellHeat(room);
    }

    void TellHeat(PlayRoom room) => Tell(room, new Kara.IMTurnHotUpdate.Message { HotInfo = karaoke.Heat(room) });

    protected override void TellState(PlayRoom room, string user) => Tell(room, karaoke.State(room), user);

    public override void Hear(PlayRoom room, RoomEvent what, string user)
    {
        switch (what)
        {
            case RoomEvent.Opened:
                // Who stands is listed before anybody is seated, so that seating can't disturb the
                // walk through the members.
                foreach (var member in room.Members.Where(member => member.Seat < 0).ToList()) GiveSeat(room, member.User);
                rooms.Go(room, "waiting");
                Gather(room);
                break;
            case RoomEvent.Returned when rooms.IsReal(user):
                // The program may have been closed meanwhile, and nobody asks people in any more.
                Gather(room);
                break;
            case RoomEvent.Came:
                GiveSeat(room, user);
                break;
            case RoomEvent.Owner:
                foreach (var member in room.Members) TellState(room, member.User);
                break;
            // Somebody who only stood up is still in the room, somebody who left is not; End copes
            // with both. While waiting or at the result there is no turn to cut short.
            case RoomEvent.Left or RoomEvent.SentAway or RoomEvent.StoodUp:
                Table(room).Forget(user);
                if (Table(room).Now?.Singer == user && room.Phase is not ("waiting" or "result")) End(room, isCutShort: true);
                break;
        }
        // Runs for every event, also those without a case above, so no case may return early.
        base.Hear(room, what, user);
    }

    /// <summary>
    /// May be called again at any time: Guests keeps one round of asking for each room and ignores
    /// a second.
    /// </summary>
    void Gather(PlayRoom room) => guests.Gather(room, Comfortable, KaraokeTimes.UntilGuests, KaraokeTimes.BetweenGuests);

    /// <summary>Everybody may sing as long as there is room for them.</summary>
    void GiveSeat(PlayRoom room, string user)
    {
        // Without a free seat the person stays standing, and CheckSeat tries again when they want
        // to sing.
        if (room.FreeSeats.Any()) rooms.Sit(room, user, room.FreeSeats.First());
    }

    public override void Next(PlayRoom room, string phase)
    {
        var table = Table(room);
        switch (phase)
        {
            // "loading" runs out when some phone never answered, "loaded" when all have; the song
            // goes on either way.
            case "loading" or "loaded":
                rooms.Go(room, "ready", KaraokeTimes.Ready);
                Tell(room, new Kara.IMTurnReady.Message { PanoramicInfo = karaoke.Panorama(room), SingerReadyCountDown = (int)KaraokeTimes.Ready });
                break;
            case "ready":
                // Remembered before the microphone is switched on, so that End switches off only
                // what was off before.
                table.WasHeard = room.Of(table.Now.Singer).HasMicrophone;
                // Whoever has been silenced doesn't get their voice back by singing. The singer is
                // surely here, as Hear ends the turn of one who leaves.
                if (!room.Of(table.Now.Singer).IsSilenced) rooms.SetMicrophone(room, table.Now.Singer, true);
                rooms.Go(room, "singing", table.Now.Song.Seconds + KaraokeTimes.Fading);
                Tell(room, new Kara.IMTurnStart.Message { PanoramicInfo = karaoke.Panorama(room), EffectSeed = table.Seed.ToString(CultureInfo.InvariantCulture), CurSongInfo = karaoke.Song(table.Now) });
                break;
            case "singing":
                End(room, isCutShort: false);
                break;
            case "result":
                CallNext(room);
                break;
        }
    }

    /// <summary>
    /// Comes from a first choice, a pass or the end of a result. If no song can begin, the room
    /// goes back to waiting, where the next Take starts it again.
    /// </summary>
    void CallNext(PlayRoom room)
    {
        // Has to be read before Go changes the phase. Out of waiting there is no earlier turn to
        // clear away, so no reset is told.
        var isFirst = room.Phase == "waiting";
        if (Table(room).Begin(user => room.Of(user) != null, Tools.Random.Next()) is not { } next)
        {
            rooms.Go(room, "waiting");
            if (!isFirst) Tell(room, new Kara.IMGameReset.Message { PanoramicInfo = karaoke.Panorama(room) });
            return;
        }
        rooms.Go(room, "loading", KaraokeTimes.LongestLoading);
        Tell(room, new Kara.IMTurnStartLoading.Message { PanoramicInfo = karaoke.Panorama(room), UserInfo = cards.Of(next.Singer) });
        // With nobody real in the room no phone would ever report, so this asks at once.
        GoOnWhenLoaded(room);
    }

    /// <summary>Nobody waits for phones that this program plays.</summary>
    void GoOnWhenLoaded(PlayRoom room)
    {
        // One missing phone is enough to wait on; the limit set by CallNext keeps running
        // meanwhile.
        if (room.Members.Exists(member => rooms.IsReal(member.User) && !Table(room).Loaded.Contains(member.User))) return;
        // Works out how long loading has lasted from what remains of it, and must do so before Go
        // sets a new end. If the limit were 20 seconds with 14 left, 6 have passed; were Loading
        // 8, two more would follow. So a quick room still sees the loading for its full time, and
        // a slow one goes on after 0.1 seconds.
        var passed = KaraokeTimes.LongestLoading - (room.PhaseEnds - Tools.NowMs) / 1000.0;
        rooms.Go(room, "loaded", Math.Max(0.1, KaraokeTimes.Loading - passed));
    }

    void End(PlayRoom room, bool isCutShort)
    {
        var table = Table(room);
        table.IsCutShort = isCutShort;
        // WasHeard is set only when singing begins, so in an earlier phase it says nothing about
        // this turn. The phase must be asked before Go changes it, and the singer may be gone.
        if (room.Phase == "singing" && !table.WasHeard && room.Of(table.Now.Singer) != null) rooms.SetMicrophone(room, table.Now.Singer, false);
        // When this time is over, Next calls the next singer, also after a song that was cut
        // short.
        rooms.Go(room, "result", KaraokeTimes.Result);
        Tell(room, new Kara.IMTurnResult.Message { PanoramicInfo = karaoke.Panorama(room), TurnResult = karaoke.Result(room), NextSongWaitingCountDown = (int)KaraokeTimes.Result });
    }
}
