using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Host.Server;
using Host.Server.Rooms;
using Newtonsoft.Json.Linq;

namespace Host.People.Days;

/// <summary>The town's life goes by the clock. Whatever was due since somebody last looked happens at a start, and then as it comes.</summary>
sealed class TownDays
{
    const long Minute = 60_000, Hour = 60 * Minute, Day = 24 * Hour;

    /// <summary>Of longer absences only the end is told.</summary>
    const long VisitsBack = 8 * Day, StoriesBack = 3 * Day;

    /// <summary>Nobody scrolls back so far.</summary>
    const long Kept = 200 * Day, VisitsKept = 40 * Day;

    const int Gap = 8, FewestMinutes = 9, MostMinutes = 25, MoreWhileOpen = 6, MostNotes = 2;

    /// <summary>When friends tell something, from and to in minutes of the day.</summary>
    static readonly (int From, int To)[] tellings = [(400, 500), (540, 640), (720, 800), (900, 990), (1060, 1130), (1180, 1260), (1290, 1380)];

    readonly PhoneServer server;
    readonly ServerTools tools;
    readonly Stories stories;
    readonly Reactions reactions;
    readonly Rounds rounds;
    bool going;

    public TownDays(PhoneServer server, ServerTools tools, int seed)
    {
        (this.server, this.tools) = (server, tools);
        rounds = new Rounds(tools);
        stories = new Stories(server, tools, rounds, seed);
        reactions = new Reactions(server, tools);
    }

    long? Lived
    {
        get => tools.Store.First($"select value from setting where key = 'lived'") is { } row ? long.Parse(row.Text(0)) : null;
        set => tools.Store.Run($"insert into setting values('lived', {value.ToString()}) on conflict do update set value = excluded.value");
    }

    /// <summary>What went before the first start.</summary>
    public void Begin()
    {
        if (Lived != null) return;
        // Stores from before the town kept time.
        var last = tools.Store.First($"select max(p.at) from post p join user u on u.id = p.user where u.bot = 1 and p.acted <> '' and p.user <> {Stories.Diarist.Id}")?.Number(0) ?? 0;
        if (last == 0) stories.Begin();
        Lived = last == 0 ? tools.NowMs : last;
    }

    /// <summary>
    /// The town has lived up to here. A clock that was put back by some hours lets nothing happen twice; one that was days ahead or behind once is
    /// believed again, and the town goes on after its last news.
    /// </summary>
    long Since(long now)
    {
        if (Lived is not { } lived) return now;
        if (lived > now && lived <= now + Day) return lived;
        var told = tools.Store.First($"select max(p.at) from post p join user u on u.id = p.user where u.bot = 1 and p.at <= {now}")?.Number(0) ?? 0;
        return Math.Max(told, lived > now ? 0 : lived);
    }

    /// <summary>What has happened since the last start, all of it or nothing, before anybody comes in.</summary>
    public void CatchUp() => tools.Store.Transaction(() =>
    {
        var now = tools.NowMs;
        var from = Since(now);
        if (tools.Store.First($"select 1 from room_visit limit 1") == null) VisitEachOther(now - VisitsBack, now);
        if (from >= now) return;
        Visit(Math.Max(from, now - VisitsBack), now);
        foreach (var at in Tellings(Math.Max(from, now - StoriesBack), now)) stories.Tell(at).GetAwaiter().GetResult();
        stories.KeepDiary();
        reactions.CatchUp(from, now);
        Forget(now);
        Lived = now;
    });

    IEnumerable<long> Tellings(long from, long to)
    {
        var day = Moment.Local(tools, from).Date;
        for (; day <= Moment.Local(tools, to).Date; day = day.AddDays(1))
        {
            var random = new Random((int)(day.Ticks / TimeSpan.TicksPerDay));
            foreach (var (first, last) in tellings)
            {
                var there = day.AddMinutes(random.Next(first, last)).AddSeconds(random.Next(60));
                var at = new DateTimeOffset(there, tools.Clock.LocalTimeZone.GetUtcOffset(there)).ToUnixTimeMilliseconds();
                if (at > from && at <= to) yield return at;
            }
        }
    }

    /// <summary>Who was at whose home. Those who came to the person at the window may leave a note.</summary>
    void Visit(long from, long to)
    {
        var calls = rounds.Between(from, to).OrderBy(call => call.At).ToList();
        foreach (var call in calls) Enter(call);
        var notes = 0;
        foreach (var call in calls.Where(call => !Profiles.Has(call.Host) && call.At > to - 2 * Day && call.Slot % 3 > 0).Reverse())
            if (notes < MostNotes) notes += LeaveNote(call, to);
    }

    void Enter(Call call) =>
        tools.Store.Run($"insert into room_visit(space, user, at, seen) values({call.Host}, {call.Guest}, {call.At}, {(Profiles.Has(call.Host) ? 1 : 0)})");

    int LeaveNote(Call call, long now)
    {
        var said = tools.Store.Rows($"select content from room_note where board = {call.Host}").Select(row => row.Text(0)).ToList();
        var who = Profiles.All.FirstOrDefault(one => one.Id == call.Guest);
        if (who == null || new SmallTalk(who, new Random((int)call.Slot), () => tools.Texts.Language).Answer("[note]", said).Texts is not [var text, ..]) return 0;
        tools.Ago = TimeSpan.FromMilliseconds(now - call.At);
        try
        {
            server.Request(call.Guest, "POST", "api/proxy/userspace/note_v2/add", new JObject
            {
                ["target_userid"] = call.Host, ["content"] = text, ["color"] = ChattyFriend.Papers[call.Slot % ChattyFriend.Papers.Length],
            }).GetAwaiter().GetResult();
            return 1;
        }
        catch (ServerError e)
        {
            tools.Log.Write($"{who.Name} left no note: {e.Message}");
            return 0;
        }
        finally { tools.Ago = TimeSpan.Zero; }
    }

    /// <summary>What simulated people told long ago goes, unless somebody real has liked, answered or featured it.</summary>
    void Forget(long now)
    {
        tools.Store.Run($"""
            delete from post where at < {now - Kept} and featured = 0 and user in (select id from user where bot > 0)
                and not exists(select 1 from post_like l join user u on u.id = l.user where l.post = post.id and u.bot = 0)
                and not exists(select 1 from echo e join user u on u.id = e.user where e.post = post.id and u.bot = 0)
            """);
        tools.Store.Run($"delete from room_visit where at < {now - VisitsKept} and space in (select id from user where bot > 0) and user in (select id from user where bot > 0)");
    }

    /// <summary>While the program is open.</summary>
    public async void Go()
    {
        if (going) return;
        going = true;
        await tools.Delay(2);
        stories.GiveViews();
        var (random, more, next) = (new Random((int)(tools.NowMs % int.MaxValue)), 0, 0L);
        next = tools.NowMs + random.Next(FewestMinutes, MostMinutes) * Minute;
        while (true)
        {
            await tools.Delay(Gap);
            var now = tools.NowMs;
            var from = Since(now);
            if (from >= now) continue;
            Lived = now;
            var due = Tellings(Math.Max(from, now - StoriesBack), now).ToList();
            // Who looks on for a while sees something come.
            if (now >= next)
            {
                next = now + random.Next(FewestMinutes, MostMinutes) * (1 + more) * Minute;
                if (due.Count == 0 && Moment.Local(tools, now).Hour is >= 7 and < 23 && ++more <= MoreWhileOpen) due.Add(now);
            }
            foreach (var at in due) await stories.Tell(at);
            if (due.Count > 0) stories.GiveViews();
            VisitEachOther(from, now);
            await reactions.Go(from, now);
        }
    }

    /// <summary>Whoever comes to the person at the window is seen there, and not counted twice.</summary>
    void VisitEachOther(long from, long now)
    {
        foreach (var call in rounds.Between(Math.Max(from, now - VisitsBack), now).OrderBy(call => call.At).ToList())
            if (Profiles.Has(call.Host) && tools.Store.First($"select 1 from room_guest where user = {call.Guest} or user = {call.Host}") == null)
                Enter(call);
    }
}
