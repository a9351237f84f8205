/*
 * Brings simulated people into karaoke rooms and makes them sing, listen and leave. Begin runs a
 * timed loop whose Meet opens or ends an evening among themselves, while Hear takes the pushes for
 * a user and starts the rest: Come, Return, GoHome, Sing and Listen, which run through Do. Each
 * karaoke they know has a KaraokeCompany in companies; Hear makes it look again on room events,
 * sets its Singer and drops it when the room closes. A room missing there is looked up once
 * through Return.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Com.Kivoro.Quorvel.Proto.Im;
using Google.Protobuf;
using Host.Bridge;
using Host.People.VoiceRooms;
using Host.Records;
using Host.Server;
using Host.Server.Play;
using Host.Songs;
using Kivoro.Kivkara.Protobuf.Common;
using Kivoro.Kivkara.Protobuf.GamePanoramic;
using Newtonsoft.Json.Linq;
using Kara = Kivoro.Kivkara.Protobuf;

namespace Host.People.Karaoke;

/// <summary>Friends and neighbours at karaoke: they come when asked, sing in turn or what others wish for, like each other's songs, and go home when nobody real is left.</summary>
sealed class KaraokePlayers(Town town) : Habit(town)
{
    const string Like = "ktv/turn/result/like/dislike";
    const int Often = 5, Evening = 18, Singers = 4;
    const double Seldom = 20;

    readonly Dictionary<string, KaraokeCompany> companies = [];

    /// <summary>Where friends sing of their own accord, whoever listens.</summary>
    readonly HashSet<string> evenings = [];

    /// <summary>Rooms of whatever game, once their people know what is played there.</summary>
    readonly HashSet<string> asked = [];

    Random Chance => Town.Tools.Random;

    public override async void Begin()
    {
        while (true)
        {
            await Town.Tools.Delay(Seldom);
            if (Town.IsQuiet) continue;
            try { await Meet(); }
            catch (ServerError e) { Town.Tools.Log.Write("Nobody meets to sing: " + e.Message); }
        }
    }

    /// <summary>Every evening some friends sing who are nowhere else.</summary>
    async Task Meet()
    {
        var (tools, now) = (Town.Tools, Town.Tools.Clock.GetLocalNow());
        var rooms = ((JArray)await Town.VisitorOf(Profiles.All[0].Id).Get("phone/play/rooms")).OfType<JObject>().ToList();
        if (rooms.Find(room => evenings.Contains(room.Get("room", ""))) is { } open)
        {
            var people = People(open).ToList();
            // Hours start again at midnight, so an evening runs from 18 to 24 and then ends at the
            // first look that finds nobody real inside. While one is open no other is started.
            if (now.Hour < Evening && people.TrueForAll(Town.Has))
                foreach (var one in people) await Town.VisitorOf(one).Post("phone/play/leave");
            return;
        }
        if (now.Hour < Evening) return;
        var busy = (await Town.Busy()).Concat(VoiceEvenings.At(tools.NowMs, now.Offset).SelectMany(evening => evening.Guests.Append(evening.Host))).ToHashSet();
        // The key joins the id with the day of the year, as "12" and 40 to "1240", so another day
        // can bring other friends.
        var free = Profiles.All.Select(who => who.Id).Where(one => !busy.Contains(one)).OrderBy(one => Hand.Number(one + now.DayOfYear)).Take(Singers).ToList();
        if (free.Count < Singers) return;
        var host = Town.VisitorOf(free[0]);
        var room = ((JObject)await host.Post("phone/play/open", new JObject { ["kind"] = (int)PlayKind.Karaoke })).Get("room", "");
        // Remembered so that a real guest who leaves does not send the singers home; Hear checks
        // this for Left.
        evenings.Add(room);
        foreach (var guest in free.Skip(1)) await Town.VisitorOf(guest).Post("phone/play/join", new JObject { ["room"] = room });
        CompanyOf(room).Look();
    }

    static IEnumerable<string> People(JObject room) => (room["members"] as JArray ?? []).OfType<JObject>().Select(one => one.Get("user", ""));

    KaraokeCompany CompanyOf(string room)
    {
        // One company per room, so its lists of songs and singers last until the room closes.
        if (!companies.TryGetValue(room, out var company)) companies.Add(room, company = new KaraokeCompany(Town, room));
        return company;
    }

    /// <summary>
    /// True comes back only for a text in a known company's group and for messages of the karaoke
    /// package; room events give false. The special cases of Push.Play must stay above the general
    /// one, which would take them too.
    /// </summary>
    public override bool Hear(string user, Push push)
    {
        switch (push)
        {
            case Push.Play { What: RoomEvent.Invited } invited when invited.User == user:
                Come(user, invited.Room);
                return false;
            case Push.Play { What: RoomEvent.Closed } closed:
                evenings.Remove(closed.Room);
                asked.Remove(closed.Room);
                // Several people may hear of the closing, but only the first still finds the
                // company. HasEnded stops its loop.
                if (companies.Remove(closed.Room, out var company)) company.HasEnded = true;
                return false;
            case Push.Play { What: RoomEvent.Left or RoomEvent.SentAway } left when left.User != user && !Town.Has(left.User) && !evenings.Contains(left.Room):
                GoHome(user);
                return false;
            case Push.Play play:
                // Events in a known room make its company look again. For an unknown room
                // asked.Add is true only once, so a single person finds out what is played there,
                // even if it is another game.
                if (companies.TryGetValue(play.Room, out var known)) known.Look();
                else if (play.What == RoomEvent.Phase && asked.Add(play.Room)) Return(user, play.Room);
                return false;
            case Push.Call { Parameters: JObject message } when message.Get("objectName", "") == MessageKind.Text && message.Get("targetId", "") is { Length: > 0 } group:
                if (companies.FirstOrDefault(one => PlayRoom.GroupOf(one.Key) == group).Value is not { } here) return false;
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
            case Kara.IMTurnStart.Message start when start.PanoramicInfo.CurSingerInfo.SingerUid == user:
                // From here until the result IsBusy holds back the singer's remarks.
                if (companies.TryGetValue(start.PanoramicInfo.RoomRound.RoomId, out var company)) company.Singer = user;
                Sing(user);
                break;
            case Kara.IMTurnStart.Message start:
                Listen(user, start.PanoramicInfo);
                break;
            case Kara.IMTurnResult.Message over:
                if (!companies.TryGetValue(over.PanoramicInfo.RoomRound.RoomId, out var listeners)) break;
                // Cleared before Talk, or the singer would still count as busy when it is time for
                // a "phew".
                listeners.Singer = null;
                listeners.Talk(over);
                break;
        }
        return told.Descriptor.File.Package.StartsWith("kivoro.kivkara", StringComparison.Ordinal);
    }

    void Come(string user, string room) => Do(user, async me =>
    {
        if (await me.Get("phone/play/room", new JObject { ["room"] = room }) is not JObject found || found.Get("kind", 0) != (int)PlayKind.Karaoke) return;
        await me.Wait(1 + 2 * Chance.NextDouble());
        if (!await Town.Fetch(user, room)) return;
        var joined = (JObject)await me.Post("phone/play/join", new JObject { ["room"] = room });
        // Whoever asked may have left meanwhile.
        if (joined["members"]!.OfType<JObject>().All(one => Town.Has(one.Get("user", ""))))
        {
            await me.Post("phone/play/leave");
            return;
        }
        CompanyOf(room).Look();
        await me.Wait(1);
        if (Chance.Next(2) == 0) await CompanyOf(room).Remark(user, "hello");
    });

    /// <summary>The program was closed, and the evening goes on.</summary>
    void Return(string user, string room) => Do(user, async me =>
    {
        if (await me.Get("phone/play/room", new JObject { ["room"] = room }) is not JObject found || found.Get("kind", 0) != (int)PlayKind.Karaoke) return;
        // Creates the company, so later events in this room find it.
        CompanyOf(room).Look();
        if (await me.Get("phone/karaoke") is not JObject state || state.Get("phase", "") != "singing" || state["now"] is not JObject now || !Town.Has(now.Get("singer", ""))) return;
        // The start of this turn was not noted here, so Singer and the score reports are taken up
        // now, for whoever sings and not for the user who asked.
        CompanyOf(room).Singer = now.Get("singer", "");
        Sing(now.Get("singer", ""));
    });

    void GoHome(string user) => Do(user, async me =>
    {
        await me.Wait(2 + 5 * Chance.NextDouble());
        // Looked up only after the wait of 2 to 7, since somebody real may have come back by then.
        if (await me.Get("phone/play/room") is JObject here && here.Get("kind", 0) == (int)PlayKind.Karaoke && here["members"]!.OfType<JObject>().All(one => Town.Has(one.Get("user", "")))) await me.Post("phone/play/leave");
    });

    /// <summary>Their phone listens and tells how well it goes, from wherever the song is.</summary>
    void Sing(string user) => Do(user, async me =>
    {
        if (await me.Get("phone/karaoke") is not JObject state || state["now"] is not JObject now || now.Get("singer", "") != user) return;
        var song = SongBook.Of(now.Get("id", ""));
        var judge = Singer.Read(now).Judge(song);
        // Starts where the song stands and goes one step past its end to cover the rest: at 60 in
        // a song of 72 the reports are for 65, 70 and 75, while 80 is no longer below 77.
        for (var at = state.Get("since", 0.0) + Often; at < song.Seconds + Often; at += Often)
        {
            await me.Wait(Often);
            await me.Post("phone/karaoke/score", new JObject { ["turn"] = state["turn"], ["score"] = judge.Score(at), ["seconds"] = Often });
        }
    });

    /// <summary>Most like what they hear. Somebody real who sings has all on their side.</summary>
    void Listen(string user, PanoramicInfo info) => Do(user, async me =>
    {
        var (song, isReal) = (info.CurSingerInfo.Song, !Town.Has(info.CurSingerInfo.SingerUid));
        // For a song of 200 the wait falls between 12 and 192, so the likes are spread over the
        // song.
        await me.Wait(12 + (song.Duration - 20) * Chance.NextDouble());
        // The song may have ended or another turn begun during the wait.
        if (await me.Get("phone/karaoke") is not JObject state || state.Get("turn", 0L) != info.RoomRound.TurnId || state.Get("phase", "") != "singing") return;
        var (score, mode) = (state.Get("score", 0), TurnPlayerLikeMode.LikePlayer);
        // For a simulated singer below 35, of 9 listeners about 6 do nothing, 2 like and 1
        // dislikes. Otherwise four in five like it, and a real singer gets no dislike at any
        // score.
        if (!isReal && score < 35)
        {
            if (Chance.Next(3) > 0) return;
            if (Chance.Next(3) == 0) mode = TurnPlayerLikeMode.DislikePlayer;
        }
        else if (Chance.Next(5) == 0) return;
        await me.Post(Like, new Kara.APITurnResultLikeDislike.Request { RoomRound = info.RoomRound, TurnPlayerLikeMode = (int)mode });
    });

    void Do(string user, Func<Visitor, Task> what)
    {
        // Nothing is returned, so callers such as Hear neither wait for the action nor learn how
        // it ended.
        var me = Town.VisitorOf(user);
        me.Act(() => what(me));
    }
}
