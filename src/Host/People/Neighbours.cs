using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using Host.Bridge;
using Host.Records;
using Host.Server;
using Host.Server.Posts;
using Host.Server.Voices;
using Newtonsoft.Json.Linq;

namespace Host.People;

/// <summary>Those who live in town and whom nobody knows yet: content/talk/neighbours.txt. One meets them on the squares.</summary>
static class Neighbours
{
    public const int Bot = 2;
    const int FirstId = 20001001, MembersAmong = 5;
    const long Freshest = 20 * 3_600_000L, Stale = 36 * 3_600_000L;

    static readonly string[] tempers = ["warm", "funny", "calm", "lively"];

    public static readonly IReadOnlyList<(Profile Who, string Post)> All = [.. Lines().Select((line, i) =>
    {
        var parts = line.Split('|', StringSplitOptions.TrimEntries);
        var home = parts[1].Split(' ');
        var gender = home[1] switch { "m" => 1, "f" => 2, _ => 0 };
        return (new Profile((FirstId + i).ToString(CultureInfo.InvariantCulture), parts[0], gender, home[0], parts[2], tempers[i % tempers.Length]), parts[3]);
    })];

    /// <summary>What they say about themselves in a chat.</summary>
    public static Topic Own(Profile who)
    {
        var own = new Topic("show") { Name = who.Name };
        // What they told everybody in their own language answers nobody who speaks another one.
        if (All.FirstOrDefault(one => one.Who.Id == who.Id).Post is { Length: > 0 } post && new Message(post).Language is "" or "en") own.Lines.AddRange([new Line("tell", post, "show"), new Line("now", post, "show")]);
        return own;
    }

    static IEnumerable<string> Lines()
    {
        using var stream = typeof(Neighbours).Assembly.GetManifestResourceStream("talk/neighbours") ?? throw new FileNotFoundException("neighbours");
        using var reader = new StreamReader(stream);
        return [.. reader.ReadToEnd().Split('\n').Select(line => line.Trim()).Where(line => line != "" && line[0] != '#')];
    }

    /// <summary>They move in at the first start, and dress anew when there are other clothes. What they said is never older than a day or so.</summary>
    public static void Settle(PhoneServer server, ServerTools tools, int seed)
    {
        var stamp = $"{All.Count} {tools.Catalogue.Stamp("dress")}";
        if (tools.Store.First($"select value from setting where key = 'neighbours'")?.Text(0) != stamp) tools.Store.Transaction(() => MoveIn(server, tools, seed, stamp));
        tools.Store.Run($"""
            update post set at = {tools.NowMs} - (id * 7919 * 1000) % {Freshest}
            where at < {tools.NowMs - Stale} and user in (select id from user where bot = {Bot})
            """);
    }

    static void MoveIn(PhoneServer server, ServerTools tools, int seed, string stamp)
    {
        var outfits = new Outfits(tools.Catalogue, new Random(seed));
        outfits.Leave(tools.Store.Rows($"select outfit from user where bot < {Bot} and outfit <> ''").Select(row => Outfit.Read(Json.Object(row.Text(0)))));
        var acting = new Acting(tools.Catalogue);
        var actions = Mood.All.Append(Mood.Calm).ToDictionary(mood => mood, acting.Of);
        var talkative = tools.Store.Rows($"select distinct user from post").Select(row => row.Text(0)).ToHashSet();
        var worn = All.Select(one => outfits.Varied(one.Who.Gender)).ToList();
        foreach (var ((who, post), look) in All.Zip(worn))
        {
            var outfit = Json.Text(look.Outfit.Write());
            tools.Store.Run($"""
                insert into user(id, nickname, avatar, brief, gender, region, vip, bot, outfit)
                values({who.Id}, {who.Name}, {look.Face}, {who.Brief}, {who.Gender}, {who.Region}, {(int.Parse(who.Id) % MembersAmong == 0 ? 1 : -1)}, {Bot}, {outfit})
                on conflict do update set outfit = excluded.outfit, avatar = excluded.avatar, version = version + 1
                """);
            if (post != "" && !talkative.Contains(who.Id)) Tell(who, post);
        }
        tools.Store.Run($"insert into setting values('neighbours', {stamp}) on conflict do update set value = excluded.value");

        void Tell(Profile who, string text)
        {
            var mood = Mood.Of(text);
            tools.Ago = TimeSpan.FromMilliseconds(int.Parse(who.Id) * 7_919_000L % Freshest);
            server.Request(who.Id, "POST", "phone/post/act", new JObject
            {
                ["activity_id"] = Activity.All.FirstOrDefault(one => one.IsIn(text))?.Id ?? "",
                ["show_data"] = new JObject
                {
                    ["timbre_id"] = Stories.TimbreOf(who.Id).Id.ToString(CultureInfo.InvariantCulture),
                    ["final_text"] = text, ["voice_to_text"] = text, ["origin_voice_text"] = text,
                    ["voice_emotion_color"] = mood.Colour,
                },
                ["action_data"] = actions[mood],
            }).GetAwaiter().GetResult();
            tools.Ago = TimeSpan.Zero;
        }
    }
}
