/*
 * Moves a friend through rooms: visiting, receiving guests, talking, gesturing, and using
 * furniture and things from the bag. Visit, Welcome, Overhear and See each start an action through
 * me.Act. A visit runs through Stay, whose Pause calls throw once hasToGo is set, so that its
 * finally block leads out. The flags IsOut and guestAtHome keep a second visit or welcome from
 * starting beside the first. Company decides who greets, who answers and when the next one may
 * speak.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Server;
using Host.Server.Posts;
using Host.Server.Rooms;
using Newtonsoft.Json.Linq;

namespace Host.People;

// In rooms: they come by, make themselves comfortable, talk and go again.
sealed partial class ChattyFriend
{
    const string Mile = "api/proxy/userspace/mile/";
    internal static readonly string[] Papers = ["#FFF793", "#ACFFD4", "#FDCDF9", "#8CDDFA", "#F8B390", "#CCB4FD"];

    /// <summary>
    /// What they do to pass the time. Each is a mood that Feel looks up among the gestures; one
    /// without an "emotion" gesture does nothing.
    /// </summary>
    static readonly string[] pastimes = ["laugh", "love", "thumb", "shy", "cheer", "hello"];

    int overheard;
    bool guestAtHome;
    /// <summary>
    /// The room of the present visit, null before and after it, so that ComeBack knows where to
    /// walk out.
    /// </summary>
    string visited;

    /// <summary>On a visit, or on the way.</summary>
    public bool IsOut { get; private set; }

    public bool IsWithSomebody => IsOut || guestAtHome || isWithGuest;

    /// <summary>Answers what was said in a room, as loud.</summary>
    public void Overhear(JObject message) => me.Act(async () =>
    {
        // Counts what was heard, so that after the wait only the newest message is answered.
        var number = ++overheard;
        var words = Json.Object(message["content"]).Get("content", "");
        // The count has gone up already, so words meant for others also call off an answer still
        // waiting.
        if (minds.IsForOthers(words, me.Profile.Id)) return;
        // Who cares most is quickest.
        await me.Wait(mind.Loves(words) ? 1.2 : 1.6 + 1.6 * random.NextDouble());
        // Asked last, because Answers claims the message: who has been overtaken must not take it
        // from the others.
        if (number == overheard && company.Answers(message.Get("messageId", ""))) await SayAloud(message.Get("spaceId", ""), words);
    });

    /// <param name="after">In seconds: how long the way is. Who comes unasked doesn't mind a closed door.</param>
    public void Visit(string space, double after)
    {
        // IsOut is set before the action starts, so a second call is turned away even while this
        // one is still waiting to leave.
        if (IsOut) return;
        (IsOut, hasToGo) = (true, false);
        me.Act(async () =>
        {
            try
            {
                await me.Wait(after);
                while (guestAtHome && !hasToGo) await me.Wait(2);
                // When called back on the way, they stay in their room, and Stay returns before
                // entering.
                if (!hasToGo) await me.LeaveRoom();
                await Stay(space);
            }
            catch (ServerError e) when (e.Code == ServerError.ShownOutToday)
            {
                if (after > 0) await React(space, "[closed door]");
            }
            catch (OperationCanceledException) { }
            finally { IsOut = false; }
        });
    }

    /// <summary>Somebody has come to see them: they say hello, and do this and that until their guest has gone.</summary>
    public void Welcome(string guest, string home)
    {
        if (guestAtHome) return;
        guestAtHome = true;
        me.Act(async () =>
        {
            try
            {
                // Ends a visit of their own first; otherwise they would be out while somebody
                // stands in their home.
                await ComeBack();
                await me.LeaveRoom();
                await me.Wait(1.5 + random.NextDouble());
                // The guest may have gone during the wait, and then nobody is greeted.
                if (!await IsHere()) return;
                await SayAloud(home, home == me.Profile.Id ? "[welcome]" : "[home]");
                await Feel(home, "hello");
                // They sit down in the first round only. After that they do something every 10 to
                // 21 seconds, looking before each round whether the guest is still there.
                for (var isFirst = true; await IsHere(); isFirst = false)
                {
                    if (isFirst) await SitDown(home);
                    else await PassTime(home);
                    await me.Wait(10 + random.Next(12));
                }
            }
            finally { guestAtHome = false; }

            async Task<bool> IsHere() => (await Look(home)).People.Exists(person => person.Get("userid", "") == guest);
        });
    }

    /// <summary>Who finds a note on their board leaves one on the other's.</summary>
    public void AnswerNote(string writer) => me.Act(async () =>
    {
        await me.Wait(8 + random.Next(20));
        await LeaveNote(writer, "[note back]");
    });

    async Task LeaveNote(string board, string about)
    {
        // Takes the first text alone, and leaves no note when there is nothing to say.
        if (mind.Remark(new(Place.Room), about).Texts is not [var text, ..]) return;
        await me.Post("api/proxy/userspace/note_v2/add", new JObject
        {
            ["target_userid"] = board, ["content"] = text, ["color"] = Papers[random.Next(Papers.Length)], ["anonumous"] = 0,
        });
    }

    /// <summary>Somebody here does something: one of those who see it answers in kind, and may say so.</summary>
    public void See(string space, string asset, string number) => me.Act(async () =>
    {
        await me.Wait(1.2 + random.NextDouble());
        // Answers comes last because it claims the gesture: who doesn't know it, or finds no mood
        // in it, leaves it to another.
        if (gestures.Known(asset) is not { Mood: { } mood } || !company.Answers(number)) return;
        await Feel(space, mood);
        if (random.Next(3) == 0) await SayAloud(space, $"[{mood}]");
    });

    /// <summary>Poked.</summary>
    async Task Start(string space)
    {
        await me.Wait(1.6);
        await SayAloud(space, "[poke]");
    }

    /// <summary>For a moment; who is seen standing or sitting goes on with that. It takes free hands.</summary>
    async Task Feel(string space, string mood)
    {
        // Only passing gestures are used, one at random; without any for this mood nothing is
        // sent.
        if (gestures.For(mood).Where(g => g.Act == "emotion").OrderBy(_ => random.Next()).FirstOrDefault() is not { } gesture) return;
        await Play(new JObject { [gesture.Id] = new JObject { ["anim_index"] = 0 } });
        await me.Wait(4);
        // An empty set of motions ends the gesture, as the first call wrote it as lasting.
        await Play([]);

        async Task Play(JObject motions)
        {
            // Looks anew for each of the two changes, since the whole person is sent back and old
            // data would undo what happened in those four seconds. Who is no longer in the room
            // sends nothing.
            var (_, people) = await Look(space);
            if (people.Find(p => p.Get("userid", "") == me.Profile.Id) is not { } self) return;
            // Puts back each held thing by a change of its own, before the person is sent with
            // empty hands.
            foreach (var held in RoomPerson.ReadHolds(self["hold_with"]).Keys)
                await Send(space, new RoomChange(RoomChange.PutBack, new() { ["furn_data"] = new JObject { ["object_id"] = held } }));
            self["hold_with"] = new JObject();
            self["persistent_anim"] = motions;
            await Send(space, new RoomChange(RoomChange.Person, self));
        }
    }

    /// <summary>Who is wanted elsewhere, or has a guest at home, leaves whom they visit.</summary>
    public async Task ComeBack()
    {
        if (!IsOut) return;
        // The visit itself notices this at its next Pause, so IsOut may stay true for a while
        // after this method has returned.
        hasToGo = true;
        // Walks out at once instead of waiting for that pause. Who is still on the way has no room
        // to leave, and the flag alone stops them.
        if (visited != null) await Walk(visited, "out");
    }

    public void GoHome(string space) => me.Act(() => Walk(space, "out"));

    async Task Stay(string space)
    {
        if (hasToGo) return;
        // The room is noted before the call is awaited, so ComeBack can lead out even while they
        // are entering.
        var arrived = await Walk(visited = space, "enter");
        try
        {
            // Who didn't get on stage does nothing here, but the finally block still signs them
            // out.
            if (arrived.Get("on_stage", 0) == 0) return;
            // The town's places have their own course, without notes, photos or fireworks.
            if (Spot.OfRoom(space) != null)
            {
                await HangOut(space);
                return;
            }
            await Pause(2);
            await SayAloud(space, "[visit]");
            await Feel(space, "hello");
            await Pause(3);
            await SitDown(space);
            await Pause(8);
            await Admire(space);
            if (random.Next(3) == 0) await me.Get("api/proxy/userspace/like/publish", new JObject { ["target_userid"] = space });
            await Pause(4);
            await TakePhoto(space);
            await Pause(16);
            await TakeUp(space);
            await Pause(15);
            await LaunchFirework(space);
            // With these six rounds the pauses of a visit add up to 117 seconds at least and stay
            // below 234, not counting the one for a cup.
            for (var i = 0; i < 6; i++)
            {
                await Pause(11);
                await PassTime(space);
            }
            // Rooms of two have no board of their own.
            if (random.Next(2) == 0 && SharedRooms.IsHome(space, space)) await LeaveNote(space, "[note]");
            else await Murmur(space);
            await SayAloud(space, "[going]");
            await Pause(3);
        }
        finally
        {
            // Cleared before walking out, so a ComeBack from now on doesn't send them out of this
            // room again.
            visited = null;
            await Walk(space, "out");
        }
    }

    /// <summary>Nobody sits still for minutes.</summary>
    Task PassTime(string space) => random.Next(6) switch
    {
        0 => Admire(space),
        1 => SitDown(space, elsewhere: true),
        _ => Feel(space, pastimes[random.Next(pastimes.Length)]),
    };

    async Task Pause(double seconds)
    {
        // Takes between one and two times the seconds given: 16 becomes 16 to 32.
        await me.Wait(seconds * (1 + random.NextDouble()));
        // Checked after the wait, so nothing more is said or done once they have to go. Visit
        // catches this as an ordinary end.
        if (hasToGo) throw new OperationCanceledException();
    }

    async Task<JObject> Walk(string space, string way) => Json.Object(await me.Post(Mile + "enter_out", new JObject
    {
        ["event_type"] = way, ["space_id"] = space, ["target_user_id"] = space, ["is_stare"] = 0, ["timeout_enter"] = 0,
    }));

    async Task<(List<JObject> Things, List<JObject> People)> Look(string space)
    {
        var room = Json.Object(Json.Object(await me.Post(Mile + "get_space_data", new JObject { ["target_user_id"] = space, ["from_space_id"] = space }))["space_info"]);
        // Both lists must be in the reply, though they may be empty; a missing one throws.
        return ([.. room["all_furniture_infos"]!.OfType<JObject>()], [.. room["user_avatar_infos"]!.OfType<JObject>()]);
    }

    /// <summary>Beds are left to those who live there.</summary>
    async Task SitDown(string space, bool elsewhere = false)
    {
        var (things, people) = await Look(space);
        // Pairs of thing and seat number, so a sofa with one person on it still has its other
        // seats free.
        var taken = people.SelectMany(p => RoomPerson.ReadUses(p["interacted_by"])).Select(use => (use.Key, use.Value.Index)).ToHashSet();
        // Who already uses something stays there, unless they are to change places. Their own seat
        // then counts as taken, so they can't pick it again.
        if (!elsewhere && people.Exists(p => p.Get("userid", "") == me.Profile.Id && p["interacted_by"]!.Any())) return;
        // Lists each seat by itself: a piece with three seats gives 0, 1 and 2, and if 1 is taken,
        // 0 and 2 are left. Seats are thereby equally likely, not pieces.
        var free = things.Where(t => PieceOf(t)?.Category == "seat")
            .SelectMany(t => Enumerable.Range(0, PieceOf(t).Seats).Select(seat => (Thing: t.Get("object_id", ""), Seat: seat)))
            .Where(seat => !taken.Contains(seat)).ToList();
        if (free.Count == 0) return;
        var (thing, index) = free[random.Next(free.Count)];
        await Do(space, 1, "interacted_by", thing, new Seat(index, 0).Write());
    }

    /// <summary>With everybody who is there, for whoever lives there. Nobody waits until it is done.</summary>
    Task TakePhoto(string space)
    {
        // An action of its own, so the words are said and the visit goes on while the photo is
        // made.
        me.Act(async () =>
        {
            // Somebody else may have got their place meanwhile.
            try { await me.Post("phone/room/photo", new JObject { ["space_id"] = space }); }
            catch (ServerError e) when (e.Message == "room_conflict_outside") { }
        });
        return SayAloud(space, "[takes a photo]");
    }

    /// <summary>A cup that nobody holds.</summary>
    async Task TakeUp(string space)
    {
        var (things, _) = await Look(space);
        // Things that can be held count as free when nobody is entered as using them.
        var thing = things.Find(t => PieceOf(t) is { IsHeld: true } && !t["interacted_by"]!.Any());
        if (thing == null) return;
        await Do(space, 2, "hold_with", thing.Get("object_id", ""), new JObject { ["hold_furniture_anim_index"] = 0 });
        await Pause(2);
        await SayAloud(space, "[cup]");
    }

    /// <summary>As long as there is one in the bag.</summary>
    async Task LaunchFirework(string space)
    {
        if (await FromBag("fireworks") is { } found)
            await me.Post("api/proxy/userspace/prop/consume", new JObject { ["space_id"] = space, ["asset_id"] = found["id"], ["object_id"] = found["object_list"]![0]!["object_id"] });
    }

    /// <summary>Floats on when they have gone.</summary>
    async Task Murmur(string space)
    {
        // The shell is looked for first, so no words are made up when there is nothing to put them
        // in.
        if (await FromBag("murmur") is { } shell && mind.Remark(new(Place.Room), "[murmur]").Texts is [var words, ..])
            await me.Post("api/proxy/userspace/mutter/add", new JObject { ["space_id"] = space, ["object_id"] = shell["object_list"]![0]!["object_id"], ["content"] = words });
    }

    /// <summary>The first thing under a tab of the bag; null without any.</summary>
    async Task<JObject> FromBag(string tab)
    {
        const string bag = "api/proxy/economy-go/asset/space/interact-menu/";
        var tabs = Json.Object(await me.Post(bag + "consumables", []))["list"]!.OfType<JObject>();
        // The tab is found by its name, and its menu id then leads to the cards. Without the tab
        // or a card the result is null, and the callers do nothing.
        if (tabs.FirstOrDefault(found => found.Get("name_key", "") == "room_goods_" + tab) is not { } menu) return null;
        var cards = Json.Object(await me.Post(bag + "assets", new JObject { ["menu_id"] = menu["menu_id"] }))["list"]!;
        return cards.FirstOrDefault()?["item_list"]?[0]?["content_list"]?[0] as JObject;
    }

    /// <summary>Somebody else may have been faster.</summary>
    async Task Do(string space, int kind, string how, string thing, JObject with)
    {
        // The kind and the field belong together: 1 goes with "interacted_by" for sitting, 2 with
        // "hold_with" for holding.
        var change = new RoomChange(RoomChange.Use, new() { ["userid"] = me.Profile.Id, ["interact_type"] = kind, [how] = new JObject { [thing] = with } });
        await Send(space, change);
    }

    async Task Send(string space, RoomChange change)
    {
        // A conflict in the room is dropped, so callers don't learn whether the change was made;
        // any other error goes on to them.
        try { await me.Post(Mile + "change_upload", new JObject { ["space_id"] = space, ["opt_userid"] = me.Profile.Id, ["opt_list"] = new JArray(change.Write()) }); }
        catch (ServerError e) when (e.Message.StartsWith("room_conflict_", StringComparison.Ordinal)) { }
    }

    async Task Admire(string space)
    {
        var (things, _) = await Look(space);
        // Each kind counts once, so ten lamps are no likelier to be admired than one plant.
        var kinds = things.Select(t => PieceOf(t)?.Category).Where(kind => kind is "plant" or "lamp" or "picture" or "rug" or "toy" or "shelf" or "window").Distinct().ToList();
        await SayAloud(space, kinds.Count == 0 ? "[room]" : $"[room {kinds[random.Next(kinds.Count)]}]");
    }

    Piece PieceOf(JObject thing) => pieces[thing.Get("asset_id", "")];

    async Task SayAloud(string space, string heard)
    {
        var reply = await mind.Answer(new(Place.Room), heard);
        // Asks up to six times more while a text was said lately or, at a town place, sounds too
        // familiar. After that the last reply is taken as it is.
        for (var i = 0; i < Tries && reply.Texts.Any(text => company.WasSaid(text) || Spot.OfRoom(space) != null && StrangeTalk.IsFamiliar(text)); i++)
            reply = await mind.Answer(new(Place.Room), heard);
        foreach (var text in reply.Texts)
        {
            while (company.Speaks(me.Now)) await me.Wait(0.5 + random.NextDouble());
            company.Hear(text);
            // Leaves the others time to read: 3 seconds and 0.05 for each character, so 40
            // characters keep the room silent for 5. It is set before the text is sent, so whoever
            // checks meanwhile already waits.
            company.Silence = me.Now + 3 + text.Length * 0.05;
            await me.Post("phone/room/say", new JObject { ["space_id"] = space, ["content"] = text });
        }
        if (reply.Mood == MoveIn) await AskToMoveIn(space);
    }
}

/// <summary>Lets one speak after the other in a room, and only one answer. Nobody says what another one has just said.</summary>
sealed class Company
{
    const double Together = 20;
    const int Remembered = 60;

    readonly Queue<string> said = [];

    /// <summary>
    /// Only the latest message and the latest guest are kept; another one in between makes the
    /// earlier one count as new.
    /// </summary>
    string answered = "", greeted = "";
    double greetedAt;

    /// <summary>When the last words have been read.</summary>
    public double Silence { get; set; }

    public bool Speaks(double now) => now < Silence;

    /// <summary>Whether nobody else says hello to who has just come.</summary>
    public bool Greets(string guest, double now)
    {
        // A refusal doesn't renew the time: after a greeting at 0 the same guest is refused at 15
        // and greeted again at 20.
        if (greeted == guest && now - greetedAt < Together) return false;
        (greeted, greetedAt) = (guest, now);
        return true;
    }

    /// <summary>
    /// Text without letters, such as "?!", never counts as said, so it can be repeated.
    /// </summary>
    public bool WasSaid(string text) => Plain(text) is { Length: > 0 } plain && said.Contains(plain);

    public void Hear(string text)
    {
        said.Enqueue(Plain(text));
        // Keeps the last 60 texts; what is older may be said again.
        if (said.Count > Remembered) said.Dequeue();
    }

    /// <summary>However each of them writes it.</summary>
    static string Plain(string text) => string.Concat(text.Where(char.IsLetter)).ToLowerInvariant();

    /// <summary>Whether nobody else has answered this message.</summary>
    public bool Answers(string message)
    {
        if (answered == message) return false;
        answered = message;
        return true;
    }
}
