using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Pages;
using Host.Server;
using Host.Server.Posts;
using Host.Server.Voices;
using Newtonsoft.Json.Linq;

namespace Host.People;

/// <summary>What friends tell everybody: some days' worth at the first start, then something new every few minutes.</summary>
sealed class Stories(PhoneServer server, ServerTools tools, int seed)
{
    const int LikesOne = 9, AtFirst = 24, MostAtOnce = 6, Shortest = 100, Longest = 260;
    const double Second = 2, First = 25;
    const int DiaryDays = 134;
    static readonly TimeSpan between = TimeSpan.FromHours(2), day = TimeSpan.FromDays(1);

    /// <summary>Who speaks of a view shows it, at its hour.</summary>
    static readonly (int Hour, string Words)[] views = [(22, "stars saturn telescope"), (9, "morning 早晨 早上 ตอนเช้า"), (18, "sky light cloud pier 陽光 山頂 ท้องฟ้า แสง")];

    static Profile Diarist => Profiles.Strangers[2];

    readonly Acting acting = new(tools.Catalogue);
    /// <summary>All first starts are alike.</summary>
    readonly Random random = new(tools.Store.First($"select 1 from post") == null ? seed : (int)(tools.NowMs % int.MaxValue));
    bool going;

    /// <summary>What happened before this start; nothing when the last story is fresh.</summary>
    public void CatchUp()
    {
        KeepDiary();
        var last = tools.Store.First($"select max(p.at) from post p join user u on u.id = p.user where u.bot = 1 and p.acted <> '' and u.id <> {Diarist.Id}")?.Number(0) ?? 0;
        var passed = TimeSpan.FromMilliseconds(tools.NowMs - last);
        var missing = last == 0 ? AtFirst : Math.Min(MostAtOnce, (int)(passed / between));
        if (missing == 0) return;
        var step = last == 0 ? between : passed / (missing + 1);
        var left = missing;
        // A store of an earlier version doesn't know everybody.
        var readers = Profiles.All.Where(one => tools.Store.First($"select 1 from user where id = {one.Id}") != null).ToList();
        tools.Store.Transaction(() => Choose(missing).ForEach(one =>
        {
            var published = Tell(one.Who, one.Text, "", step * (--left + 0.1 + 0.8 * random.NextDouble())).GetAwaiter().GetResult();
            var liked = new JObject { ["id"] = published["id"] };
            foreach (var other in readers.Where(other => other != one.Who && random.Next(LikesOne) == 0))
                server.Request(other.Id, "POST", "phone/post/like", liked).GetAwaiter().GetResult();
        }));
    }

    /// <summary>Somebody says a few words every day, and has done so for months.</summary>
    void KeepDiary()
    {
        var who = Diarist;
        var last = tools.Store.First($"select max(at) from post where user = {who.Id}")?.Number(0) ?? 0;
        var days = last == 0 ? DiaryDays : (int)Math.Min(DiaryDays, (tools.NowMs - last) / day.TotalMilliseconds);
        if (days == 0 || tools.Store.First($"select 1 from user where id = {who.Id}") == null) return;
        var lines = SmallTalk.Posts(who).ToList();
        var told = (int)tools.Store.First($"select count(*) from post where user = {who.Id}")!.Value.Number(0);
        tools.Store.Transaction(() =>
        {
            for (var ago = days; ago > 0; ago--, told++)
                Tell(who, lines[told % lines.Count], "", day * (ago - 0.6)).GetAwaiter().GetResult();
        });
    }

    /// <summary>Somebody always has something to tell.</summary>
    public async void Go()
    {
        if (going) return;
        going = true;
        await tools.Delay(Second);
        GiveViews();
        await tools.Delay(First);
        while (true)
        {
            foreach (var (who, text) in Choose(1))
            {
                try { await Tell(who, text, await Picture(text), TimeSpan.Zero); }
                catch (ServerError e) { tools.Log.Write($"{who.Name} couldn't tell: {e.Message}"); }
            }
            await tools.Delay(random.Next(Shortest, Longest));
        }
    }

    /// <summary>Pictures take longer than a start should.</summary>
    async void GiveViews()
    {
        var plain = tools.Store.Rows($"""
            select p.id, p.text from post p join user u on u.id = p.user
            where u.bot = 1 and iif(p.acted = '', null, json_extract(p.acted, '$.show.voice_icon')) = '' and u.id <> {Diarist.Id} order by p.at desc
            """).ToList();
        foreach (var post in plain)
            if (await Picture(post.Text(1)) is { Length: > 0 } picture)
                tools.Store.Run($"update post set acted = json_set(acted, '$.show.voice_icon', {picture}) where id = {post.Number(0)}");
    }

    /// <summary>Those who were silent longest, with what doesn't stand in the feed yet.</summary>
    List<(Profile Who, string Text)> Choose(int count)
    {
        var told = tools.Store.Rows($"select user, text, at from post order by at").ToList();
        var texts = told.Select(row => row.Text(1)).ToHashSet();
        var last = told.GroupBy(row => row.Text(0)).ToDictionary(own => own.Key, own => own.Max(row => row.Number(2)));
        var here = tools.Store.Rows($"select id from user where bot = 1").Select(row => row.Text(0)).ToHashSet();
        return [.. Profiles.All.Where(who => here.Contains(who.Id))
            .Select(who => (Who: who, Text: SmallTalk.Posts(who).FirstOrDefault(text => !texts.Contains(text))))
            .Where(one => one.Text != null)
            .OrderBy(one => last.GetValueOrDefault(one.Who.Id)).ThenBy(_ => random.Next())
            .Take(count)];
    }

    async Task<string> Picture(string text)
    {
        var hour = views.FirstOrDefault(view => view.Words.Split(' ').Any(word => text.Contains(word, StringComparison.OrdinalIgnoreCase))).Hour;
        return hour == 0 ? "" : tools.Files.Save(await Task.Run(() => Scenery.Photo(hour, 900, 675)), "png");
    }

    internal static Timbre TimbreOf(string who) => Timbre.All[who[^1] % Timbre.All.Count];

    Task<JToken> Tell(Profile who, string text, string picture, TimeSpan ago)
    {
        var spot = Spot.All[random.Next(Spot.All.Count)];
        var activity = Activity.All.FirstOrDefault(one => one.IsIn(text));
        var mood = Mood.Of(text);
        tools.Ago = ago;
        var published = server.Request(who.Id, "POST", "phone/post/act", new JObject
        {
            ["activity_id"] = activity?.Id ?? "",
            ["show_data"] = new JObject
            {
                ["timbre_id"] = TimbreOf(who.Id).Id.ToString(),
                ["final_text"] = text, ["voice_to_text"] = text, ["origin_voice_text"] = text,
                ["voice_icon"] = picture,
                ["voice_emotion_color"] = mood.Colour,
                ["is_show_location"] = true,
                ["custom_location_osm_id"] = spot.Key,
            },
            ["action_data"] = acting.Of(mood),
            ["ext_data"] = new JObject { ["location_info"] = new JObject { ["lon"] = spot.Longitude, ["lat"] = spot.Latitude } },
        });
        tools.Ago = TimeSpan.Zero;
        return published;
    }
}
