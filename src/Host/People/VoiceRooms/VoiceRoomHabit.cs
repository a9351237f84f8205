/*
 * Simulated people keep the scheduled voice evenings alive on the server and keep real people
 * company there. Begin runs an endless loop whose rounds, in Meet, compare VoiceEvenings.At with
 * the server's room list, then send people home, open rooms, fill them and let a VoiceCompany talk
 * wherever somebody real listens. Hear reacts to pushes between rounds and leaves notes for the
 * next one in arrived, isCalled and coming. Rooms are read anew each round; only companies,
 * curious, gone and the notes outlive it.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Records;
using Host.Server;
using Host.Server.Play;
using Newtonsoft.Json.Linq;

namespace Host.People.VoiceRooms;

/// <summary>Friends and neighbours who meet in voice rooms, and come to those of others when they are asked to, or curious.</summary>
sealed class VoiceRoomHabit(Town town) : Habit(town)
{
    /// <summary>
    /// Seconds. Often and Seldom are the pauses between rounds with and without a real listener.
    /// </summary>
    const double Soon = 6, Often = 5, Seldom = 20, BetweenGuests = 14;
    /// <summary>
    /// Seconds, so 20 minutes, counted from the entry in gone.
    /// </summary>
    const double Elsewhere = 1200;
    /// <summary>
    /// Visit stops once more than this many are in, so a room of 8 seats gets visitors up to the
    /// sixth person, and one of 4 until it holds four.
    /// </summary>
    const int MostCurious = 5;

    /// <summary>
    /// By room id. A room has an entry only while somebody real is in it; Meet adds and ends them.
    /// </summary>
    readonly Dictionary<string, VoiceCompany> companies = [];
    /// <summary>
    /// By room id: the time, on the scale of Now, before which no further visitor comes.
    /// </summary>
    readonly Dictionary<string, double> curious = [];
    /// <summary>
    /// Who is following an invitation. Meet sends nobody home who is in here, though their own
    /// evening is elsewhere.
    /// </summary>
    readonly HashSet<string> coming = [];

    /// <summary>Who has said goodbye, and when: they don't come back for a while.</summary>
    readonly Dictionary<string, double> gone = [];

    /// <summary>What somebody real has heard, in whatever room.</summary>
    readonly Told told = new();

    /// <summary>Who has come where, and who greets them.</summary>
    readonly Dictionary<string, (string Room, string By)> arrived = [];

    /// <summary>Somebody real has just come in.</summary>
    bool isCalled;

    ServerTools Tools => Town.Tools;

    double Now => Tools.NowMs / 1000.0;

    public override async void Begin()
    {
        // Nobody awaits this method, so both catches below must keep a failed round from ending
        // the loop.
        await Tools.Delay(Soon);
        while (true)
        {
            // Stays false when Meet throws, so a failed round is followed by the long pause.
            var isWatched = false;
            if (!Town.IsQuiet)
            {
                try { isWatched = await Meet(); }
                catch (ServerError e) { Tools.Log.Write("Nobody meets to talk: " + e.Message); }
                catch (Exception e) { Tools.Log.Error("People who meet to talk were interrupted: " + e); }
            }
            // Cleared before the pause, which goes in steps of one so that Hear can cut it short
            // when somebody real comes in.
            isCalled = false;
            for (var waited = 0; waited < (isWatched ? Often : Seldom) && !isCalled; waited++) await Tools.Delay(1);
        }
    }

    /// <summary>Everybody goes where they would be by now. True when somebody real is there to hear them.</summary>
    async Task<bool> Meet()
    {
        // The dictionary made from these below throws if a person is in two evenings. At prevents
        // it: each room draws from its own circle, and guests are distinct and exclude the host.
        var evenings = VoiceEvenings.At(Tools.NowMs, Tools.Clock.GetLocalNow().Offset).ToList();
        var (rooms, away) = (await Rooms(evenings[0].Host), Town.Out());
        // Whose evening is over goes home, and who is wanted elsewhere. Nobody leaves somebody real alone at once.
        var meeting = evenings.SelectMany(evening => evening.Guests.Append(evening.Host).Select(who => (who, evening))).ToDictionary(one => one.who, one => one.evening);
        foreach (var room in rooms)
        {
            // One of the town's people must leave when they are away, have no evening now, or sit
            // in a room that isn't their evening's.
            var others = room.People.Where(one => Town.Has(one) && !coming.Contains(one) && (away.Contains(one) || !meeting.TryGetValue(one, out var evening) || !IsOf(room, evening))).ToList();
            // With a real listener, a town room loses at most one person a round. In a real
            // person's room each visitor leaves with a chance of 1 in 240 a round: at some 5
            // seconds a round, after about 20 minutes on average. Without a listener all go at
            // once.
            if (room.HasGuest) others = room.IsOthers ? [.. others.Where(one => Tools.Random.Next(240) == 0)] : [.. others.Take(1)];
            foreach (var one in others) await Go(room, one);
        }
        // Asked after the leaving, and extended below with whoever is given a task, so that nobody
        // is sent to two rooms in one round.
        var busy = await Town.Busy();
        foreach (var evening in evenings)
        {
            var room = rooms.Find(one => IsOf(one, evening));
            // Somebody has changed the phone's language.
            if (room != null && room.Name != Name(evening)) await Town.VisitorOf(room.Owner).Post("phone/play/rename", new JObject { ["name"] = Name(evening) });
            // The host opens the room if free, otherwise the first free guest. Whoever fails stays
            // in busy and isn't tried again this round.
            if (room == null)
            {
                // Somebody who is still elsewhere keeps nobody else from meeting.
                if (evening.Guests.Prepend(evening.Host).FirstOrDefault(one => !busy.Contains(one)) is not { } host) continue;
                busy.Add(host);
                try { rooms.Add(room = await Open(evening, host)); }
                catch (ServerError e)
                {
                    Tools.Log.Write($"{Town.VisitorOf(host).Profile.Name} opens no voice room: {e.Message}");
                    continue;
                }
            }
            // Add is true only for those not yet busy, so it picks and marks in one step.
            foreach (var guest in evening.Guests.Prepend(evening.Host).Where(busy.Add).ToList()) await Come(room, guest);
        }
        foreach (var room in rooms.Where(room => room.HasGuest))
        {
            if (room.IsOthers) await Visit(room, busy);
            if (!companies.TryGetValue(room.Id, out var company)) companies.Add(room.Id, company = new VoiceCompany(Town, room.Id, room.Name, told));
            // Hear noted these arrivals. They wait until a round sees the room with its listener,
            // because only then is there a company to welcome them.
            foreach (var (guest, (_, greeter)) in arrived.Where(one => one.Value.Room == room.Id).ToList())
            {
                company.Welcome(greeter, guest);
                arrived.Remove(guest);
            }
            company.Talk();
        }
        // Covers both a room that has vanished and one that the last real person has left.
        foreach (var gone in companies.Keys.Where(id => !rooms.Exists(room => room.Id == id && room.HasGuest)).ToList())
        {
            companies[gone].End();
            companies.Remove(gone);
        }
        return companies.Count > 0;
    }

    async Task<Room> Open(VoiceEvening evening, string host)
    {
        var wishes = new JObject { ["kind"] = (int)PlayKind.Topics, ["name"] = Name(evening), ["place"] = evening.Place, ["seats"] = evening.Seats };
        var opened = Room.Read((JObject)await Town.VisitorOf(host).Post("phone/play/open", wishes));
        await Speak(host);
        return opened;
    }

    /// <summary>
    /// No ids are kept for evenings: a room is recognised by its subject's name. Both languages
    /// count, so a changed language leads to a new name and not to a second room.
    /// </summary>
    static bool IsOf(Room room, VoiceEvening evening) => !room.IsOthers && room.People.Count > 0 && (room.Name == evening.Subject.English || room.Name == evening.Subject.Chinese);

    string Name(VoiceEvening evening) => evening.Subject.In(Tools.Texts.Language);

    async Task<List<Room>> Rooms(string asking) => [.. ((JArray)await Town.VisitorOf(asking).Get("phone/play/rooms")).OfType<JObject>().Where(room => room.Get("kind", 0) == (int)PlayKind.Topics).Select(Room.Read).Select(Mark)];

    /// <summary>
    /// Read leaves both marks false; they depend on who belongs to the town, which the server's
    /// answer doesn't say.
    /// </summary>
    Room Mark(Room room)
    {
        (room.HasGuest, room.IsOthers) = (room.People.Exists(one => !Town.Has(one)), !Town.Has(room.Owner));
        return room;
    }

    /// <summary>Somebody's own room doesn't stay empty.</summary>
    async Task Visit(Room room, HashSet<string> busy)
    {
        if (room.People.Count > Math.Min(MostCurious, room.Seats - 1) || curious.GetValueOrDefault(room.Id) > Now) return;
        // The first look at a room only sets the time, so its owner has 14 to 28 seconds before
        // the first visitor.
        var isFirst = !curious.ContainsKey(room.Id);
        curious[room.Id] = Now + BetweenGuests * (1 + Tools.Random.NextDouble());
        if (isFirst) return;
        // The order matters, since only the first 16 are drawn from. Whoever never said goodbye
        // has minus infinity and passes.
        var free = Profiles.All.Select(who => who.Id).Concat(Neighbours.All.Select(one => one.Who.Id)).Where(one => !busy.Contains(one) && Now > gone.GetValueOrDefault(one, double.NegativeInfinity) + Elsewhere).ToList();
        if (free.Count == 0) return;
        // Friends come before strangers.
        var guest = free[Tools.Random.Next(Math.Min(free.Count, 16))];
        await Come(room, guest);
    }

    /// <summary>
    /// Joins, sits down, opens the microphone, then greets. A refusal is only logged, so that the
    /// others' visits go on.
    /// </summary>
    async Task Come(Room room, string guest)
    {
        var me = Town.VisitorOf(guest);
        try
        {
            var joined = Room.Read((JObject)await me.Post("phone/play/join", new JObject { ["room"] = room.Id }));
            room.People.Add(guest);
            // Without a free seat they stay as a listener, with no microphone and no greeting.
            if (joined.Free.Count == 0) return;
            await me.Post("phone/play/sit", new JObject { ["seat"] = joined.Free[Tools.Random.Next(joined.Free.Count)] });
            await Speak(guest);
            if (room.HasGuest && companies.GetValueOrDefault(room.Id) is { } company) await company.Greet(guest, room.Owner);
        }
        catch (ServerError e) { Tools.Log.Write($"{me.Profile.Name} doesn't get into a voice room: {e.Message}"); }
    }

    Task Speak(string user) => Town.VisitorOf(user).Post("phone/play/microphone", new JObject { ["open"] = 1 });

    /// <summary>Whom the host wants to hear again opens their microphone again. At karaoke and at the board it has its own time.</summary>
    void SpeakAgain(string user) => Town.VisitorOf(user).Act(async () =>
    {
        var me = Town.VisitorOf(user);
        await me.Wait(1);
        // Looks again after the wait: they may have left, lost the seat or still be silenced.
        if (await me.Get("phone/play/room") is not JObject here || (PlayKind)here.Get("kind", 0) is not (PlayKind.Topics or PlayKind.Quiz)) return;
        if (here["members"]!.OfType<JObject>().Any(one => one.Get("user", "") == user && one.Get("seat", -1) >= 0 && !one.Get("silenced", false))) await Speak(user);
    });

    async Task Go(Room room, string user)
    {
        // The goodbye comes before leaving, while they are still in the room. Only a goodbye that
        // somebody real could hear counts for gone.
        if (room.HasGuest && companies.GetValueOrDefault(room.Id) is { } company)
        {
            gone[user] = Now;
            await company.SayGoodbye(user);
        }
        await Town.VisitorOf(user).Post("phone/play/leave");
        room.People.Remove(user);
    }

    /// <summary>
    /// True only for a text message in the group of a room with a company; other pushes are acted
    /// on but answer false.
    /// </summary>
    public override bool Hear(string user, Push push)
    {
        switch (push)
        {
            case Push.Play { What: RoomEvent.Invited } invited when invited.User == user:
                Accept(user, invited.Room);
                break;
            case Push.Play { What: RoomEvent.SwapAsked } asked:
                companies.GetValueOrDefault(asked.Room)?.Swap(user);
                Town.VisitorOf(user).Act(async () =>
                {
                    await Town.VisitorOf(user).Wait(2.5);
                    await Town.VisitorOf(user).Post("phone/topic/swap", new JObject { ["user"] = asked.User, ["answer"] = 1 });
                });
                break;
            case Push.Play { What: RoomEvent.Silenced } heard when heard.User == user:
                SpeakAgain(user);
                break;
            case Push.Play { What: RoomEvent.Came } came when !Town.Has(came.User):
                isCalled = true;
                // The person who got this push becomes the greeter; a later push about the same
                // newcomer replaces them.
                arrived[came.User] = (came.Room, user);
                break;
            case Push.Call { Parameters: JObject message } when message.Get("objectName", "") == MessageKind.Text && message.Get("targetId", "") is var group:
                if (companies.Values.FirstOrDefault(one => PlayRoom.GroupOf(one.Room) == group) is not { } here) return false;
                // What the town's own people write isn't passed to the company.
                if (!Town.Has(message.Get("senderUserId", ""))) here.Hear(message);
                return true;
        }
        return false;
    }

    /// <summary>Whoever is asked comes at once, wherever they are.</summary>
    void Accept(string user, string id) => Town.VisitorOf(user).Act(async () =>
    {
        var me = Town.VisitorOf(user);
        // Set before the first wait and cleared however this ends. The last wait keeps them from
        // being sent home right after they have come.
        coming.Add(user);
        try
        {
            await me.Wait(3 + 4 * Tools.Random.NextDouble());
            if ((await Rooms(user)).Find(one => one.Id == id) is not { } room || !await Town.Fetch(user, id)) return;
            await Come(room, user);
            await me.Wait(600);
        }
        finally { coming.Remove(user); }
    });

    sealed record Room(string Id, string Owner, string Name, int Seats, List<string> People, List<int> Free)
    {
        /// <summary>Somebody whom nobody simulates.</summary>
        public bool HasGuest;

        /// <summary>It is theirs.</summary>
        public bool IsOthers;

        /// <summary>
        /// Free holds the seat numbers nobody has: with 4 seats, members on 0 and 2 and one without
        /// a seat (-1), it is 1 and 3.
        /// </summary>
        public static Room Read(JObject room)
        {
            var members = room["members"]!.OfType<JObject>().ToList();
            return new(room.Get("room", ""), room.Get("owner", ""), room.Get("name", ""), room.Get("seats", 0), [.. members.Select(one => one.Get("user", ""))],
                [.. Enumerable.Range(0, room.Get("seats", 0)).Except(members.Select(one => one.Get("seat", -1)))]);
        }
    }
}
