/*
 * Brings a user who looks for company together with somebody from the store, and leads their
 * meeting to its end. Look notes a numbered search and, after the commit, starts Find, which
 * waits, lets Choose pick a partner and calls Begin, or tells the user that nobody came. Begin
 * registers one Meeting under both users, opens their conversation in GroupTalk and starts Pass,
 * which goes along second by second. End takes both entries out again, and by that Pass, asking
 * IsOn after each wait, knows to stop. Searches and meetings live in memory only; daily counts,
 * wishes and past encounters are in the store.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Host.Bridge;
using Host.Server.Rooms;
using Newtonsoft.Json.Linq;

namespace Host.Server.Play.Boats;

/// <summary>
/// Who looks for company, and who has found it. Nothing happens in the boats that isn't said here: each change is a notice to those
/// whom it concerns.
/// </summary>
sealed partial class Meetings
{
    /// <summary>In seconds: how long two have to reveal who they are, when the first sight passes by, and how often the next.</summary>
    public const int TimeToReveal = 300, FirstSight = 180, NextSight = 120;

    /// <summary>How many a day.</summary>
    public const int Usual = 3, ForMembers = 10;

    /// <summary>An evening on which nobody comes at once lets one meet what else there is.</summary>
    const int SlowEach = 3;

    readonly ServerTools tools;
    readonly GroupTalk talk;
    readonly Dictionary<string, Search> searches = [];
    /// <summary>
    /// Both users of a meeting point to the same object: Begin sets the two entries and End removes
    /// them together.
    /// </summary>
    readonly Dictionary<string, Meeting> meetings = [];
    /// <summary>
    /// How many searches each user has started. An entry must outlive its search: Find and Call
    /// wait for seconds and compare their number with it or with the search, so counting from 1
    /// again would let an old one pass for a new one.
    /// </summary>
    readonly Dictionary<string, int> begun = [];

    public Meetings(ServerTools tools, GroupTalk talk)
    {
        (this.tools, this.talk) = (tools, talk);
        // The day is part of the key, so a new day starts at nothing without anybody clearing the
        // table.
        tools.Store.Run($"create table if not exists boat_count(user text not null, day text not null, route integer not null, count integer not null, primary key(user, day, route)) without rowid");
        tools.Store.Run($"create table if not exists boat_wish(user text primary key, gender integer not null) without rowid");
        // One row for each direction, holding only the latest time. HasReported puts "boat-"
        // before that time to find reports about what was said there.
        tools.Store.Run($"create table if not exists boat_met(user text not null, other text not null, at integer not null, primary key(user, other)) without rowid");
    }

    /// <summary>Set by tests and by the person who tries things out: who comes next, and after how many seconds.</summary>
    public (string User, double After)? Next { get; set; }

    public Meeting Of(string user) => meetings.GetValueOrDefault(user);

    public Search SearchOf(string user) => searches.GetValueOrDefault(user);

    /// <summary>
    /// An empty id accepts whatever meeting the user is in; any other must be that of the running
    /// one, so a phone that still speaks of an earlier meeting is refused.
    /// </summary>
    public Meeting Checked(string user, string id) => Of(user) is { } meeting && (id == "" || meeting.Id == id) ? meeting : throw new ServerError(ServerError.NotFound, "no such meeting");

    /// <summary>
    /// The day of the local clock, so the counts start anew at local midnight. The invariant
    /// culture keeps the key the same under any calendar setting.
    /// </summary>
    string Today => tools.Clock.GetLocalNow().ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    public bool IsMember(string user) => tools.Store.First($"select 1 from user where id = {user} and vip > 0") != null;

    /// <summary>
    /// Each route has its own count. With 2 used today, 1 is left to others and 8 to a member; who
    /// used 5 as a member and is none any more gets 0, not -2.
    /// </summary>
    public int Left(string user, Route route) =>
        Math.Max(0, (IsMember(user) ? ForMembers : Usual) - (int)(tools.Store.First($"select count from boat_count where user = {user} and day = {Today} and route = {(int)route}")?.Number(0) ?? 0));

    /// <summary>Whom somebody would like to meet: 0 for anybody, 1 for men, 2 for women.</summary>
    public int WishOf(string user) => (int)(tools.Store.First($"select gender from boat_wish where user = {user}")?.Number(0) ?? 0);

    public void Wish(string user, int gender) => tools.Store.Run($"insert into boat_wish values({user}, {gender}) on conflict do update set gender = excluded.gender");

    /// <param name="isCalled">Somebody waits already.</param>
    public void Look(string user, Route route, int gender = 0, bool isCalled = false)
    {
        // One meeting at a time: the one left behind hears of it through End, as endType 3.
        if (Of(user) != null) End(Of(user), user);
        // Only Begin counts a meeting, so a search that finds nobody costs nothing. A refusal here
        // leaves number and search as they were.
        if (Left(user, route) == 0) throw new ServerError(ServerError.Malformed, "world_floating_homepage_frequency_toast_none");
        // The new number makes every earlier wait of this user stale: a Find started for search 4
        // gives up once search 5 is there.
        var number = begun[user] = begun.GetValueOrDefault(user) + 1;
        // A gender named for this search goes before the stored wish; 0 falls back on it.
        searches[user] = new Search { Route = route, Gender = gender > 0 ? gender : WishOf(user), Number = number, Since = tools.NowMs };
        // Searches 3, 6, 9 and so on are slow, unless somebody waits already.
        var isSlow = number % SlowEach == 0 && !isCalled;
        // A slow search takes 25 to 39 seconds, any other from 4 to just under 11.
        var after = Next?.After ?? (isSlow ? 25 + tools.Random.Next(15) : 4 + 7 * tools.Random.NextDouble());
        tools.Store.AfterCommit(() => tools.Loop.Within(() => Find(user, number, after, route)));
    }

    /// <summary>Those who talk the other way are there as well: somebody comes sooner.</summary>
    public void LookOnBothSides(string user)
    {
        if (SearchOf(user) is not { } search) throw new ServerError(ServerError.NotFound, "nobody is being looked for");
        var other = search.Route == Route.Voice ? Route.Text : Route.Voice;
        // Asking twice, or with nothing left on the other route, changes nothing and is no error.
        if (search.TakesOther || Left(user, other) == 0) return;
        search.TakesOther = true;
        var after = Next?.After ?? 4 + 4 * tools.Random.NextDouble();
        // This second Find bears the number of the first, so both are valid and the earlier one
        // wins: Begin removes the search, and the later one finds none. It brings its own route,
        // as the search keeps the one first asked for.
        tools.Store.AfterCommit(() => tools.Loop.Within(() => Find(user, search.Number, after, other)));
    }

    async void Find(string user, int number, double after, Route route)
    {
        await tools.Delay(after);
        // During the wait the search may have been stopped, fulfilled or replaced.
        if (SearchOf(user) is not { } search || search.Number != number) return;
        try
        {
            // The rows of both users are stored together or not at all.
            tools.Store.Transaction(() =>
            {
                // When nobody is found, the search stays registered, so a Find for the other route
                // can still succeed.
                if (Choose(user, search) is { } other) Begin(user, other, route);
                else Notice(user, "QV:FloatingFailed", null, []);
            });
        }
        catch (ServerError e) { tools.Log.Write("Nobody comes rowing: " + e.Message); }
    }

    /// <summary>Somebody whom one doesn't know; of those whom one has met, the one whom it was longest ago.</summary>
    string Choose(string user, Search search)
    {
        // A preset person is taken once and passes by all the conditions below; the next search
        // chooses by itself again.
        if (Next is { } wanted)
        {
            Next = null;
            return wanted.User;
        }
        // Friends are left out whichever of the two holds the entry. Who was never met gets 0 and
        // so comes first, then the longest ago. Those in a meeting are known only in memory and
        // are sifted out afterwards.
        var people = tools.Store.Rows($"""
            select id, coalesce((select at from boat_met where user = {user} and other = id), 0) as met from user
            where bot = {People.Neighbours.Bot} and status = 0 and id <> {user} and ({search.Gender} = 0 or gender = {search.Gender})
                and id not in (select friend from friend where user = {user}) and id not in (select user from friend where friend = {user})
            order by met
            """).Select(row => (Id: row.Text(0), Met: row.Number(1))).Where(one => !meetings.ContainsKey(one.Id) && !HasReported(tools.Store, user, one.Id)).ToList();
        var strangers = people.Where(one => one.Met == 0).ToList();
        // Any stranger goes before any acquaintance. With times 0, 0 and 500 chance decides
        // between the first two; with 500 and 900 it is 500. An empty list gives a null id, which
        // Find takes for nobody.
        return strangers.Count > 0 ? strangers[tools.Random.Next(strangers.Count)].Id : people.FirstOrDefault().Id;
    }

    /// <summary>The person, or what was said in a boat with them.</summary>
    public static bool HasReported(Store store, string user, string other) => store.First($"""
        select 1 from report where user = {user} and (about = {other}
            or about in (select 'boat-' || m.at from boat_met m where m.user = {user} and m.other = {other}))
        """) != null;

    /// <summary>
    /// Counts against the day of both users, not only of the one who looked. Find calls it inside a
    /// transaction.
    /// </summary>
    public Meeting Begin(string user, string other, Route route)
    {
        searches.Remove(user);
        searches.Remove(other);
        var now = tools.NowMs;
        // The start in milliseconds is the id as well, and the same number goes into boat_met.
        var meeting = new Meeting { Id = now.ToString(CultureInfo.InvariantCulture), Route = route, Users = [user, other], Start = now };
        foreach (var one in meeting.Users)
        {
            meetings[one] = meeting;
            tools.Store.Run($"insert into boat_count values({one}, {Today}, {(int)route}, 1) on conflict do update set count = count + 1");
            tools.Store.Run($"insert into boat_met values({one}, {meeting.Other(one)}, {now}) on conflict do update set at = excluded.at");
        }
        // Lines of somebody whom the listener blocks don't reach them. Without a voice function,
        // as on the text route, messages carry no timbre.
        talk.Open(meeting.Group, () => meeting.Users, (listener, speaker) => !Relation.Between(tools.Store, listener, speaker).Blocks, route == Route.Voice ? meeting.VoiceOf : null);
        foreach (var one in meeting.Users) Notice(one, "QV:Floating", "1", new BoatRecords(tools, this).State(meeting, one));
        // Comes after the rows and entries are written, so the counts are lowered already and name
        // this meeting.
        foreach (var one in meeting.Users) TellCounts(one);
        tools.Store.AfterCommit(() => tools.Loop.Within(() => Pass(meeting)));
        return meeting;
    }

    /// <summary>What comes by itself: the two learn what they have in common, sights pass by, and without names it ends.</summary>
    async void Pass(Meeting meeting)
    {
        var began = tools.NowMs;
        await tools.Delay(10);
        if (!IsOn(meeting)) return;
        var records = new BoatRecords(tools, this);
        // The reasons are the same for both, but each sees the likings of the other.
        foreach (var one in meeting.Users)
            Tell(one, meeting, "12", new JObject { ["uid"] = one, ["matchReasons"] = new JArray(records.InCommon(meeting)), ["displayTags"] = new JArray(records.LikingsOf(meeting.Other(one))) });
        // Ten seconds are gone already, so counting starts there. Sights fall on 180, 300, 420 and
        // so on; at 300 a meeting that is still hidden ends instead. The count rises by one each
        // round and skips none, so comparing for equality is enough.
        for (var (passed, sight) = (10, FirstSight); IsOn(meeting); passed++)
        {
            // Late seconds would add up, and both see when it ends.
            await tools.Delay(Math.Max(0, began / 1000.0 + passed + 1 - tools.NowMs / 1000.0));
            if (!IsOn(meeting)) return;
            if (passed == TimeToReveal && meeting.Stage == Meeting.Hidden) End(meeting, null);
            else if (passed == sight)
            {
                // Moves on before it is known whether there is a sight: if it stayed, no later
                // second would equal it and no more would come.
                sight += NextSight;
                if (records.Sight(meeting) is { } seen)
                    foreach (var one in meeting.Users) Tell(one, meeting, "6", seen);
            }
        }
    }

    /// <summary>
    /// Asking for the first user is enough, as both entries come and go together. It is false, too,
    /// once that user is in another meeting.
    /// </summary>
    public bool IsOn(Meeting meeting) => Of(meeting.Users[0]) == meeting;

    public void Reveal(Meeting meeting, string user)
    {
        // Whoever reveals themselves again causes no second notice.
        if (!meeting.Revealed.Add(user)) return;
        if (meeting.Revealed.Count < 2)
        {
            Tell(meeting.Other(user), meeting, "2", []);
            return;
        }
        // From here on Pass no longer ends the meeting for want of names.
        meeting.Stage = Meeting.Open;
        foreach (var one in meeting.Users) Tell(one, meeting, "4", Ended(meeting, one, new JObject { ["stage"] = Meeting.Open }));
    }

    /// <summary>Answers how many are left.</summary>
    public int Invite(Meeting meeting, string user)
    {
        var sent = meeting.Invitations.GetValueOrDefault(user);
        // A refused invitation is neither counted nor told; the answer is what was left before.
        // Who never invited has 0 as their last time, so the first one goes through.
        if (sent >= Meeting.MostInvitations || tools.NowMs - meeting.LastInvitation.GetValueOrDefault(user) < 30_000) return Meeting.MostInvitations - sent;
        (meeting.Invitations[user], meeting.LastInvitation[user]) = (sent + 1, tools.NowMs);
        Tell(meeting.Other(user), meeting, "3", []);
        return Meeting.MostInvitations - sent - 1;
    }

    /// <param name="by">Who leaves; null when the time is over. Both hear of it.</param>
    public void End(Meeting meeting, string by)
    {
        // Leaving and the end of the time may both come here; the second finds nothing to do, and
        // nobody is told twice.
        if (!IsOn(meeting)) return;
        // endType is 1 when the time is over, 2 for whoever left and 3 for the one who was left.
        foreach (var one in meeting.Users) Tell(one, meeting, "5", Ended(meeting, one, new JObject { ["endType"] = by == null ? 1 : by == one ? 2 : 3 }));
        foreach (var one in meeting.Users) meetings.Remove(one);
        meeting.Stage = Meeting.Over;
        talk.Close(meeting.Group);
    }

    /// <summary>
    /// Adds to the notice it is given and returns the same object. Reveal uses it, too, while the
    /// meeting goes on.
    /// </summary>
    JObject Ended(Meeting meeting, string user, JObject notice)
    {
        notice["result"] = new JObject { ["routeLeftNum"] = Left(user, meeting.Route), ["costTime"] = (tools.NowMs - meeting.Start) / 1000 };
        return notice;
    }

    /// <summary>
    /// With no voice meetings left but two by text, the voice entry has routeCount 0 and
    /// canJoinOther 1, the text entry 2 and 0.
    /// </summary>
    public JArray Counts(string user) => new(new[] { Route.Voice, Route.Text }.Select(route => new JObject
    {
        ["routeType"] = (int)route, ["routeCount"] = Left(user, route), ["canJoinOther"] = Left(user, route == Route.Voice ? Route.Text : Route.Voice) > 0 ? 1 : 0,
        ["defaultRouteCount"] = Usual, ["vipRouteCount"] = ForMembers,
    }));

    /// <summary>Without a meeting it names none: an empty one would be another than none.</summary>
    public void TellCounts(string user)
    {
        var counts = new JObject { ["uid"] = user, ["routeInfo"] = Counts(user) };
        if (Of(user) is { } meeting) counts["floatingId"] = meeting.Id;
        Notice(user, "QV:Floating", "7", counts);
    }

    public void Tell(string user, Meeting meeting, string code, JObject data)
    {
        // Callers hand the same data to both users, so the id is written into a copy.
        var told = (JObject)data.DeepClone();
        told["floatingId"] = meeting.Id;
        Notice(user, "QV:Floating", code, told);
    }

    /// <summary>
    /// The data travels as JSON text inside the content, not as an object, so a reader has to parse
    /// it separately.
    /// </summary>
    void Notice(string user, string kind, string code, JObject data) => tools.Push(user, new Push.Call("UnityIM", "AllType", new JObject
    {
        ["messageId"] = "0", ["objectName"] = kind, ["conversationType"] = "system", ["targetId"] = user, ["senderUserId"] = "", ["sentStatus"] = "SENT", ["sentTime"] = tools.NowMs,
        ["content"] = new JObject { ["code"] = code, ["data"] = Json.Text(data) },
    }));
}
