/*
 * Fills a feed with posts in the name of the bot users and keeps it going. Begin catches up the
 * diary, then backdates a round of plain tellings and scatters likes over them; the public Tell
 * instead weighs what suits one moment and lets one friend say it. These paths meet in the private
 * Tell, which sends the post as a request to the server with the clock set back. The dictionary
 * told mirrors the table of that name, and Recall must have loaded it before Choose reads it or a
 * friend's telling is written to it. GiveViews adds pictures to posts that exist already.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Pages;
using Host.People.Days;
using Host.Server;
using Host.Server.Posts;
using Host.Server.Voices;
using Newtonsoft.Json.Linq;

namespace Host.People;

/// <summary>What friends tell everybody (content/talk/posts.txt): who has something that fits the moment, and hasn't been heard for long.</summary>
sealed class Stories(PhoneServer server, ServerTools tools, Rounds rounds, int seed)
{
    const int LikesOne = 8, AtFirst = 24, DiaryDays = 134, DiaryHour = 18;
    const long Hour = 3_600_000, Day = 24 * Hour;

    /// <summary>The same words don't come back before; whoever told something leaves the word to others for a while.</summary>
    const long Again = 120 * Day, Sooner = 65 * Day, Silent = 18 * Hour;

    /// <summary>What goes on does so after a night, or not at all.</summary>
    const long Soonest = 16 * Hour, Latest = 6 * Day;

    static readonly TimeSpan between = TimeSpan.FromHours(2);

    /// <summary>Who speaks of a view shows it.</summary>
    static readonly string[] views = "stars saturn telescope sunrise sunset light cloud pier roof 陽光 山頂 日出 ท้องฟ้า แสง".Split(' ');

    internal static Profile Diarist => Profiles.Strangers[2];

    readonly Acting acting = new(tools.Catalogue);
    readonly Random random = new(seed);

    /// <summary>What was told, by whom and when last.</summary>
    Dictionary<string, (string Who, long At)> told;

    /// <summary>Before the first start friends have told something already: whatever is true at any hour, so that it can be moved in time.</summary>
    public void Begin()
    {
        // Can run before Recall because the diarist's lines never touch told.
        KeepDiary();
        Recall();
        // A store of an earlier version doesn't know everybody.
        var people = Profiles.All.Where(who => tools.Store.First($"select 1 from user where id = {who.Id}") != null).ToArray();
        if (people.Length == 0) return;
        random.Shuffle(people);
        tools.Store.Transaction(() =>
        {
            // Counts down so that the oldest post is made first and ids rise with time.
            for (var left = AtFirst; left > 0; left--)
            {
                var who = people[left % people.Length];
                var own = Telling.All.Where(one => one.Of == who.Name && one.IsPlain).ToList();
                // Each post falls at random inside its own two-hour slot, and slots never overlap:
                // left = 24 gives 46.2 to 47.8 hours ago, left = 1 gives 12 to 108 minutes ago.
                // The wait is synchronous so that the request ends within the transaction.
                Tell(who, own[random.Next(own.Count)], tools.NowMs - (long)(between * (left - 0.9 + 0.8 * random.NextDouble())).TotalMilliseconds).GetAwaiter().GetResult();
            }
            foreach (var post in tools.Store.Rows($"select id, user from post where user in (select id from user where bot = 1) order by id desc limit {AtFirst}").ToList())
                foreach (var other in people.Where(other => other.Id != post.Text(1) && random.Next(LikesOne) == 0))
                    tools.Store.Run($"insert into post_like(post, user, at) values({post.Number(0)}, {other.Id}, {tools.NowMs}) on conflict do nothing");
        });
    }

    /// <summary>Somebody says a few words every day, and has done so for months.</summary>
    public void KeepDiary()
    {
        var who = Diarist;
        var last = tools.Store.First($"select at, text from post where user = {who.Id} order by at desc limit 1");
        // Whole days since the last entry, so a second start within 24 hours gives 0 and adds
        // nothing; a long absence is capped at DiaryDays.
        var days = last == null ? DiaryDays : (int)Math.Min(DiaryDays, (tools.NowMs - last.Value.Number(0)) / Day);
        if (days == 0 || tools.Store.First($"select 1 from user where id = {who.Id}") == null) return;
        var lines = Telling.All.Where(one => one.Of == who.Name).ToList();
        // The last post's text marks the place in the diary, in whichever language it was written.
        // When no line matches, FindIndex gives -1 and the diary begins again at 0.
        var next = last == null ? 0 : lines.FindIndex(one => one.English == last.Value.Text(1) || one.Chinese == last.Value.Text(1)) + 1;
        tools.Store.Transaction(() =>
        {
            // Lines are told in their order and wrap round at the end. On a first run the newest
            // entry lies 0.4 days back; later ones go to the evenings missed.
            for (var ago = days; ago > 0; ago--) Tell(who, lines[next++ % lines.Count], last == null ? tools.NowMs - (long)((ago - 0.6) * Day) : Evening(ago)).GetAwaiter().GetResult();
        });
    }

    /// <summary>So many days ago, counted from the last one that has come.</summary>
    long Evening(int ago)
    {
        var now = Moment.Local(tools, tools.NowMs);
        // Shifts the hour alone and keeps the minutes. At 20:15 this is 18:15 today, so one day
        // ago means today; at 09:30 it is 18:30, still to come, so one day ago means yesterday.
        var today = now.AddHours(DiaryHour - now.Hour).ToUnixTimeMilliseconds();
        return today - (ago - (now.Hour >= DiaryHour ? 1 : 0)) * Day;
    }

    /// <summary>Somebody tells something as it was then; nothing happens when nobody has anything to say.</summary>
    public async Task Tell(long at)
    {
        Recall();
        // A line unheard for 120 days goes first; 65 days are enough when there is none.
        if ((Choose(at, Again) ?? Choose(at, Sooner)) is not var (who, what)) return;
        try { await Tell(who, what, at); }
        catch (ServerError e) { tools.Log.Write($"{who.Name} couldn't tell: {e.Message}"); }
    }

    void Recall()
    {
        // The table is read once; from then on the private Tell writes to both dictionary and
        // table.
        if (told != null) return;
        tools.Store.Run($"create table if not exists told(text text primary key, who text not null, at integer not null) without rowid");
        told = tools.Store.Rows($"select text, who, at from told").ToDictionary(row => row.Text(0), row => (row.Text(1), row.Number(2)));
    }

    (Profile, Telling)? Choose(long at, long again)
    {
        var there = Moment.Local(tools, at);
        var moment = Moment.Of(there);
        // Whoever spoke in the 18 hours up to this moment is left out of free below.
        var lately = told.Values.Where(one => one.At > at - Silent && one.At <= at).Select(one => one.Who).ToHashSet();
        var last = told.Values.GroupBy(one => one.Who).ToDictionary(own => own.Key, own => own.Max(one => one.At));
        var here = tools.Store.Rows($"select id from user where bot = 1 and status = 0").Select(row => row.Text(0)).ToHashSet();
        var free = Profiles.All.Where(who => here.Contains(who.Id) && !lately.Contains(who.Id)).ToList();
        var calls = rounds.Between(at - 10 * Hour, at).ToList();
        var chances = new List<(Profile Who, Telling What, double Weight)>();
        foreach (var one in Telling.All)
        {
            // Lines are known by their English wording, whatever language they were posted in.
            if (told.TryGetValue(one.English, out var former) && at - former.At < again || !one.When.All(moment.Contains)) continue;
            // A sequel needs its first part told more than 16 hours and less than 6 days before.
            if (one.Before != null && !(told.TryGetValue(one.Before.English, out var before) && at - before.At is > Soonest and < Latest)) continue;
            foreach (var who in Tellers(one, free, calls))
            {
                // Who has never told anything counts from 0, which the cap turns into 10 days.
                var days = Math.Min(10, (at - last.GetValueOrDefault(who.Id)) / (double)Day);
                var weight = one.IsOfHoliday ? 25 : one.Before != null ? 12 : one.IsOfYou ? 6 : one.When.Length > 0 ? 2 : 1.0;
                chances.Add((who, one, weight * days * days / (one.Of == "" ? free.Count : 1)));
            }
        }
        // Seeded by the moment, so the same second with the same chances gives the same choice.
        var chosen = new Random((int)(at / 1000 % int.MaxValue)).NextDouble() * chances.Sum(one => one.Weight);
        // Walks along the weights: with 9 and 225, a draw of 100 leaves 91, then falls below zero
        // at the second.
        foreach (var (who, what, weight) in chances)
            if ((chosen -= weight) <= 0) return (who, what);
        return null;
    }

    static IEnumerable<Profile> Tellers(Telling one, List<Profile> free, List<Call> calls)
    {
        // The order of these checks matters: a line about the player is settled by who visited a
        // host outside Profiles, before Of is looked at.
        if (one.IsOfYou) return free.Where(who => calls.Exists(call => call.Guest == who.Id && !Profiles.Has(call.Host)));
        if (one.Of == "") return free;
        if (Profiles.All.FirstOrDefault(who => who.Name == one.Of) is not { } of) return [];
        // The host tells of the guest; the next case is the reverse.
        if (one.IsOfGuest) return free.Where(who => calls.Exists(call => call.Guest == of.Id && call.Host == who.Id));
        if (one.IsOfHost) return free.Where(who => calls.Exists(call => call.Host == of.Id && call.Guest == who.Id));
        return free.Where(who => who == of);
    }

    /// <summary>Pictures take longer than a start should.</summary>
    public async void GiveViews()
    {
        // An empty acted becomes null, which json_extract is spared and the comparison rejects. A
        // post that got its picture no longer matches, so another run passes over it.
        var plain = tools.Store.Rows($"""
            select p.id, p.text, p.at from post p join user u on u.id = p.user
            where u.bot = 1 and p.at > {tools.NowMs - 3 * Day} and iif(p.acted = '', null, json_extract(p.acted, '$.show.voice_icon')) = '' and u.id <> {Diarist.Id} order by p.at desc
            """).ToList();
        foreach (var post in plain.Where(post => views.Any(word => post.Text(1).Contains(word, StringComparison.OrdinalIgnoreCase))))
        {
            var hour = Moment.Local(tools, post.Number(2)).Hour;
            var picture = tools.Files.Save(await Task.Run(() => Scenery.Photo(hour, 900, 675)), "png");
            tools.Store.Run($"update post set acted = json_set(acted, '$.show.voice_icon', {picture}) where id = {post.Number(0)}");
        }
    }

    /// <summary>
    /// Taken from the last character of the id, so somebody keeps the same voice without it being
    /// stored; the id must not be empty.
    /// </summary>
    internal static Timbre TimbreOf(string who) => Timbre.All[who[^1] % Timbre.All.Count];

    async Task Tell(Profile who, Telling what, long at)
    {
        var spot = Spot.All[random.Next(Spot.All.Count)];
        var you = what.IsOfYou ? tools.Store.First($"select u.nickname from user u join friend f on f.user = u.id and f.friend = {who.Id} where u.bot = 0 order by u.id")?.Text(0) ?? "" : "";
        var (text, words) = what.By(who, tools.Texts.Language, you);
        var activity = Activity.All.FirstOrDefault(one => one.IsIn(text));
        var mood = Mood.Of(text);
        // The diary repeats its lines in order and finds its place by the last post, so it stays
        // out of told.
        if (who != Diarist)
        {
            told[what.English] = (who.Id, at);
            tools.Store.Run($"insert into told values({what.English}, {who.Id}, {at}) on conflict do update set who = excluded.who, at = excluded.at");
        }
        var before = tools.Ago;
        // A moment still to come counts as now. The old value returns in the finally, so a failed
        // request doesn't leave the clock set back.
        tools.Ago = TimeSpan.FromMilliseconds(Math.Max(0, tools.NowMs - at));
        try
        {
            await server.Request(who.Id, "POST", "phone/post/act", new JObject
            {
                ["activity_id"] = activity?.Id ?? "",
                ["show_data"] = new JObject
                {
                    ["timbre_id"] = TimbreOf(who.Id).Id.ToString(),
                    ["final_text"] = text, ["voice_to_text"] = text, ["origin_voice_text"] = text,
                    ["translations"] = words,
                    ["voice_icon"] = "",
                    ["voice_emotion_color"] = mood.Colour,
                    ["is_show_location"] = true,
                    ["custom_location_osm_id"] = spot.Key,
                },
                ["action_data"] = acting.Of(mood),
                ["ext_data"] = new JObject { ["location_info"] = new JObject { ["lon"] = spot.Longitude, ["lat"] = spot.Latitude } },
            });
        }
        finally { tools.Ago = before; }
    }
}
