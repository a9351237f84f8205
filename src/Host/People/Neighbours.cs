/*
 * Turns a text resource of townspeople into profiles with posts, stores them as users whose bot
 * column is 2, and keeps them posting. Settle is the way in: it runs MoveIn in a transaction when
 * the stored stamp differs, then SpeakAgain for those whose latest post has grown old. Both speak
 * through Tell, which sends the post to the server as an ordinary request. The list All is built
 * once, when the type initialises, and building it also fills the translations that Tell attaches
 * later.
 */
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
    /// <summary>
    /// The id is FirstId plus the position in the list, so a person inserted in the middle shifts
    /// the ids of those after them. MostAnswers is an exclusive bound: random.Next(4) gives 0 to 3
    /// answers.
    /// </summary>
    const int FirstId = 20001001, MembersAmong = 5, MostAnswers = 4;
    const long Freshest = 20 * 3_600_000L, Stale = 36 * 3_600_000L;

    static readonly string[] tempers = ["warm", "funny", "calm", "lively"];

    /// <summary>What they tell, in other languages: "en", "zh".</summary>
    static readonly Dictionary<string, JObject> translations = [];

    /// <summary>
    /// Has to stay below tempers and translations: static fields initialise in textual order, and
    /// this one reads the first and fills the second through Keep.
    /// </summary>
    public static readonly IReadOnlyList<(Profile Who, string[] Posts)> All = [.. Lines().Select((line, i) =>
    {
        // Fields are split at "|": name, two words, brief, then any number of posts. The second of
        // the two words is m for 1 or f for 2, and anything else gives 0. Fewer than three fields,
        // or a single word in the second, throws while the type initialises.
        var parts = line.Split('|', StringSplitOptions.TrimEntries);
        var home = parts[1].Split(' ');
        var gender = home[1] switch { "m" => 1, "f" => 2, _ => 0 };
        return (new Profile((FirstId + i).ToString(CultureInfo.InvariantCulture), parts[0], gender, home[0], parts[2], tempers[i % tempers.Length]), parts.Skip(3).Where(post => post != "").Select(Keep).ToArray());
    })];

    /// <summary>
    /// Splits off translations and returns the bare text, which is also their key: "Hello = 你好"
    /// gives "Hello" and stores zh: 你好. One Chinese character makes a translation "zh", otherwise
    /// it is "en". Two in the same language would throw, because a JObject refuses a property name
    /// twice.
    /// </summary>
    static string Keep(string post)
    {
        var parts = post.Split(" = ");
        translations[parts[0]] = new JObject(parts.Skip(1).Select(words => new JProperty(words.Any(letter => letter is >= '\u4e00' and < '\ua000') ? "zh" : "en", words)));
        return parts[0];
    }

    /// <summary>What they say about themselves in a chat.</summary>
    public static Topic Own(Profile who)
    {
        // Each post that passes is added under two kinds, "tell" and "now". For an id outside the
        // list FirstOrDefault gives a tuple whose Posts is null, so the loop falls back to an
        // empty array.
        var own = new Topic("show") { Name = who.Name };
        // What they told everybody in their own language answers nobody who speaks another one.
        foreach (var post in All.FirstOrDefault(one => one.Who.Id == who.Id).Posts ?? [])
            if (new Message(post).Language is "" or "en") own.Lines.AddRange([new Line("tell", post, "show"), new Line("now", post, "show")]);
        return own;
    }

    /// <summary>
    /// Trimming also removes the carriage return of Windows line ends. Blank lines and those
    /// starting with # drop out before positions are counted, so adding a remark moves nobody's id.
    /// </summary>
    static IEnumerable<string> Lines()
    {
        using var stream = typeof(Neighbours).Assembly.GetManifestResourceStream("talk/neighbours") ?? throw new FileNotFoundException("neighbours");
        using var reader = new StreamReader(stream);
        return [.. reader.ReadToEnd().Split('\n').Select(line => line.Trim()).Where(line => line != "" && line[0] != '#')];
    }

    /// <summary>They move in at the first start, and dress anew when there are other clothes. After a day or so they say something else.</summary>
    public static void Settle(PhoneServer server, ServerTools tools, int seed)
    {
        // Only the number of people and the catalogue's stamp count here. Rewording a line while
        // both stay the same doesn't start a new move-in.
        var stamp = $"{All.Count} {tools.Catalogue.Stamp("dress")}";
        if (tools.Store.First($"select value from setting where key = 'neighbours'")?.Text(0) != stamp) tools.Store.Transaction(() => MoveIn(server, tools, seed, stamp));
        SpeakAgain(server, tools);
    }

    static void SpeakAgain(PhoneServer server, ServerTools tools)
    {
        // The subquery keeps only the latest post of each person, so there is at most one row per
        // neighbour, and only when that post is over 36 hours old.
        var stale = tools.Store.Rows($"""
            select p.id, p.user, p.text from post p join user u on u.id = p.user
            where u.bot = {Bot} and p.at < {tools.NowMs - Stale} and p.id = (select max(id) from post where user = p.user)
            """).ToList();
        if (stale.Count == 0) return;
        // The remainder keeps the seconds within an int, so the cast can't overflow.
        var (all, random, acting, echoes) = (All.ToDictionary(one => one.Who.Id, one => one), new Random((int)(tools.NowMs / 1000 % int.MaxValue)), new Acting(tools.Catalogue), new Echoes(tools));
        var people = tools.Store.Rows($"select id from user where bot > 0 and is_private = 0 and status = 0 and outfit <> ''").Select(row => row.Text(0)).ToArray();
        tools.Store.Transaction(() =>
        {
            foreach (var last in stale)
            {
                // The table may still hold somebody who is no longer in the list, or who has
                // nothing to tell.
                if (!all.TryGetValue(last.Text(1), out var one) || one.Posts.Length == 0) continue;
                // What somebody real liked or answered can be found again.
                tools.Store.Run($"""
                    delete from post where id = {last.Number(0)} and featured = 0
                        and not exists(select 1 from post_like l join user u on u.id = l.user where l.post = post.id and u.bot = 0)
                        and not exists(select 1 from echo e join user u on u.id = e.user where e.post = post.id and u.bot = 0)
                    """);
                // Goes round in a circle: after the last of three posts comes (2 + 1) % 3 = 0. A
                // text that is no longer listed gives -1 and so starts again at the first.
                var next = one.Posts[(Array.IndexOf(one.Posts, last.Text(2)) + 1) % one.Posts.Length];
                var told = Tell(server, tools, one.Who, next, acting.Of(Mood.Of(next)));
                random.Shuffle(people);
                EchoLines.Gather(echoes, tools.Store.First($"select id, user, text, at from post where id = {told}")!.Value,
                    people.Where(other => other != one.Who.Id).Take(random.Next(MostAnswers)), acting.Of, tools.NowMs, random);
            }
        });
    }

    static void MoveIn(PhoneServer server, ServerTools tools, int seed, string stamp)
    {
        var outfits = new Outfits(tools.Catalogue, new Random(seed));
        // Must come before the first Varied: it marks the clothes of everybody with a lower bot
        // value as worn, so that neighbours are dressed differently where they can be.
        outfits.Leave(tools.Store.Rows($"select outfit from user where bot < {Bot} and outfit <> ''").Select(row => Outfit.Read(Json.Object(row.Text(0)))));
        var acting = new Acting(tools.Catalogue);
        // Worked out once per mood and shared by the posts; Json.NET clones a token that already
        // has a parent when it is added elsewhere. Mood.All must not contain Calm itself, since
        // ToDictionary throws on a repeated key.
        var actions = Mood.All.Append(Mood.Calm).ToDictionary(mood => mood, acting.Of);
        var talkative = tools.Store.Rows($"select distinct user from post").Select(row => row.Text(0)).ToHashSet();
        var worn = All.Select(one => outfits.Varied(one.Who.Gender)).ToList();
        foreach (var ((who, posts), look) in All.Zip(worn))
        {
            var outfit = Json.Text(look.Outfit.Write());
            // For an id that exists already only outfit, avatar and version change, so a new name
            // or brief in the text doesn't reach that row. Every fifth id gets vip 1, the others
            // -1.
            tools.Store.Run($"""
                insert into user(id, nickname, avatar, brief, gender, region, vip, bot, outfit)
                values({who.Id}, {who.Name}, {look.Face}, {who.Brief}, {who.Gender}, {who.Region}, {(int.Parse(who.Id) % MembersAmong == 0 ? 1 : -1)}, {Bot}, {outfit})
                on conflict do update set outfit = excluded.outfit, avatar = excluded.avatar, version = version + 1
                """);
            // Whoever has a post from an earlier move-in is dressed anew but doesn't repeat the
            // first one.
            if (posts.Length > 0 && !talkative.Contains(who.Id)) Tell(server, tools, who, posts[0], actions[Mood.Of(posts[0])]);
        }
        tools.Store.Run($"insert into setting values('neighbours', {stamp}) on conflict do update set value = excluded.value");
    }

    static long Tell(PhoneServer server, ServerTools tools, Profile who, string text, JObject action)
    {
        // Spreads the posts over 20 hours by id, the same way each time: 20001001 gives 22,919,000
        // ms, about 6 h 22 min, and the next id 2 h 12 min more. The L keeps the product from
        // overflowing an int.
        tools.Ago = TimeSpan.FromMilliseconds(int.Parse(who.Id) * 7_919_000L % Freshest);
        // Waits for the answer in place, because the callers run inside the plain callback of a
        // transaction.
        var told = server.Request(who.Id, "POST", "phone/post/act", new JObject
        {
            ["activity_id"] = Activity.All.FirstOrDefault(one => one.IsIn(text))?.Id ?? "",
            ["show_data"] = new JObject
            {
                ["timbre_id"] = Stories.TimbreOf(who.Id).Id.ToString(CultureInfo.InvariantCulture),
                ["final_text"] = text, ["voice_to_text"] = text, ["origin_voice_text"] = text,
                ["translations"] = translations.GetValueOrDefault(text)?.DeepClone(),
                ["voice_emotion_color"] = Mood.Of(text).Colour,
            },
            ["action_data"] = action,
        }).GetAwaiter().GetResult();
        tools.Ago = TimeSpan.Zero;
        return (long)told["id"];
    }
}
