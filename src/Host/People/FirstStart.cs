/*
 * Builds and maintains the simulated past of a server. Fill registers people in an empty store and
 * lets them write through the server's own requests, with tools.Ago saying how long ago each
 * happened. Later, Retell rewrites what they said when the language changes, Dress renews clothes
 * and pictures when the catalogue's stamp changes, and Postpone moves the stored times forward.
 * Rows in the setting table remember the language, the clothes and the time of the echoes;
 * Postpone needs the last of these, so EchoLines.Seed must have run before it.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Records;
using Host.Server;
using Host.Server.Posts;
using Host.Server.Rooms;
using Host.Server.Voices;
using Host.Services;
using Newtonsoft.Json.Linq;

namespace Host.People;

/// <summary>Fills an empty server: the demo user, their friends with looks and pictures, and what happened in the last days.</summary>
static class FirstStart
{
    /// <summary>
    /// The status of the last stranger. EchoLines.Seed takes people with status 0, so this one
    /// isn't among those who answer there.
    /// </summary>
    const int Closed = 500;

    /// <summary>So many notes apart the same words may come again.</summary>
    const int NotesApart = 5;

    /// <summary>All of it or nothing: a start that is killed half-way begins anew.</summary>
    public static void Fill(PhoneServer server, ServerTools tools, int seed)
    {
        // A single user is proof enough of a complete fill, because the transaction below leaves
        // either all of them or none.
        if (tools.Store.First($"select 1 from user limit 1") != null) return;
        // Register and LeaveNotes draw from this one sequence, so an added or removed draw changes
        // whatever is drawn after it, even with the same seed.
        var random = new Random(seed);
        tools.Store.Transaction(() =>
        {
            Register(new Profile(Account.DemoUser, "Sunny", 0, "SG", "new here, say hi!", ""), 0);
            foreach (var person in Profiles.All)
            {
                Register(person, 1);
                Friendship.Make(tools, Account.DemoUser, person.Id);
            }
            Do(Account.DemoUser, "phone/friends/bff", new JObject { ["user_id"] = Profiles.All[0].Id, ["is_bff"] = 1 });

            // Runs backwards so that the oldest message is written first and ids rise with time:
            // the friend at 2 wrote 159 minutes ago, the one at 1 84 minutes ago, the one at 0 9
            // minutes ago.
            for (var i = Profiles.All.Count - 1; i >= 0; i--)
            {
                if (SmallTalk.First(Profiles.All[i]) is not { } words) continue;
                tools.Ago = TimeSpan.FromMinutes(9 + i * 75);
                Do(Profiles.All[i].Id, "phone/chat/send", new JObject
                {
                    ["targetId"] = Account.DemoUser, ["objectName"] = MessageKind.Text, ["content"] = Json.Text(new JObject { ["content"] = words }),
                });
            }
            LeaveNotes();
            // The notes have left this at some hours ago; what follows, beginning with Invite,
            // happens now.
            tools.Ago = TimeSpan.Zero;
            Invite(tools);
        });

        // Everybody has been at some friends' lately.
        void LeaveNotes()
        {
            // Shared by all boards and newest first, so the entry at NotesApart is the oldest and
            // drops out when a sixth is added.
            var said = new List<string>();
            // The demo user's board is number 0. A board gets two to four attempts, fewer notes if
            // one is skipped. Counting k down puts the older first: board 4 has k = 2, 1, 0 and so
            // notes from 49, 28 and 7 hours ago.
            foreach (var (i, board) in Profiles.All.Select(p => p.Id).Prepend(Account.DemoUser).Index())
                for (var k = 1 + i % 3; k >= 0; k--)
                {
                    var writer = Profiles.All[(i * 7 + k * 5 + 1) % Profiles.All.Count];
                    if (writer.Id == board || new SmallTalk(writer, random).Answer("[note]", said).Texts is not [var text, ..]) continue;
                    said.Insert(0, text);
                    if (said.Count > NotesApart) said.RemoveAt(NotesApart);
                    tools.Ago = TimeSpan.FromHours(3 + i % 5 + k * 21);
                    Do(writer.Id, "api/proxy/userspace/note_v2/add", new JObject
                    {
                        ["target_userid"] = board, ["content"] = text, ["color"] = ChattyFriend.Papers[random.Next(ChattyFriend.Papers.Length)],
                    });
                }
        }

        void Register(Profile person, int bot)
        {
            // Days are drawn from 1 to 28, so the date exists in any month.
            Do(person.Id, "phone/account/register", new JObject
            {
                ["nickname"] = person.Name,
                ["gender"] = person.Gender,
                ["region"] = person.Region,
                ["birthday"] = $"{random.Next(1990, 2007)}-{random.Next(1, 13):00}-{random.Next(1, 29):00}",
                ["brief_describe"] = person.Brief,
            });
            // The draw comes before the test for bot, so it is used up for the demo user too, who
            // gets vip 1 regardless. Of the others about one in four gets 1, the rest -1.
            tools.Store.Run($"update user set bot = {bot}, vip = {(random.Next(4) == 0 || bot == 0 ? 1 : -1)} where id = {person.Id}");
        }

        // Waits for the answer, so that requests take effect in the order written here and before
        // the surrounding transaction ends.
        void Do(string user, string path, JObject parameters) => server.Request(user, "POST", path, parameters).GetAwaiter().GetResult();
    }

    /// <summary>Adds those whom the demo user doesn't know, also to a server that has been there before them.</summary>
    public static void Invite(ServerTools tools)
    {
        // Roles go by place in the list: the first stranger is private, the second has blocked the
        // demo user, the last is closed. Reordering Profiles.Strangers changes who is what.
        var (shy, cross) = (Profiles.Strangers[0], Profiles.Strangers[1]);
        // The last stranger is inserted last and in one transaction with the others, so finding
        // that one means that all have been added.
        if (tools.Store.First($"select 1 from user where id = {Profiles.Strangers[^1].Id}") != null) return;
        tools.Store.Transaction(() =>
        {
            foreach (var person in Profiles.Strangers)
                tools.Store.Run($"""
                    insert into user(id, nickname, brief, gender, region, bot, outfit, is_private, status)
                    values({person.Id}, {person.Name}, {person.Brief}, {person.Gender}, {person.Region}, 1, {Json.Text(Outfit.Default.Write())},
                        {(person == shy ? 1 : 0)}, {(person == Profiles.Strangers[^1] ? Closed : 0)})
                    on conflict do nothing
                    """);
            tools.Store.Run($"insert into friend(user, friend, blocked, since) values({cross.Id}, {Account.DemoUser}, 1, {tools.NowMs}) on conflict do nothing");
        });
    }

    /// <summary>Until somebody real has written anything, friends have said all they said in the language that is chosen.</summary>
    public static void Retell(ServerTools tools)
    {
        var (store, language) = (tools.Store, tools.Texts.Language);
        var isChinese = language.StartsWith("zh", StringComparison.Ordinal);
        // A missing row counts as en-US, so a server that starts in that language leaves here
        // without writing anything.
        if ((store.First($"select value from setting where key = 'language'")?.Text(0) ?? "en-US") == language) return;
        store.Transaction(() =>
        {
            store.Run($"insert into setting values('language', {language}) on conflict do update set value = excluded.value");
            BeginChatsAnew(tools);
            // The return leaves only the lambda: the new language and the chats begun anew are
            // still kept. Those chats may change even after somebody real has written, since
            // BeginChatsAnew touches none that has a second message.
            if (store.First($"""
                select 1 from message m join user u on u.id = m.sender where u.bot = 0
                union all select 1 from post p join user u on u.id = p.user where u.bot = 0
                union all select 1 from echo e join user u on u.id = e.user where u.bot = 0 limit 1
                """) != null) return;
            // ToList ends the reading before the loop updates the same table.
            foreach (var post in store.Rows($"select id, user, text, json_extract(acted, '$.show.translations') from post where acted <> ''").ToList())
            {
                var words = Json.Object(Json.Parse(post.Text(3) is { Length: > 0 } both ? both : "{}"));
                // Even when Chinese is chosen, only friends from SG or TW switch to it; the
                // others, and writers not in Profiles.All, go by the English text.
                var speaksChinese = isChinese && Profiles.All.FirstOrDefault(one => one.Id == post.Text(1))?.Region is "SG" or "TW";
                // Changes a post only if its text is exactly the translation in the other
                // language. With en "Hi" and zh "你好", a post "Hi" by a friend from SG becomes
                // "你好"; a text that matches neither stays as it is.
                if (words.Get(speaksChinese ? "zh" : "en", "") is not { Length: > 0 } text || text == post.Text(2) || words.Get(speaksChinese ? "en" : "zh", "") != post.Text(2)) continue;
                store.Run($"""
                    update post set text = {text}, acted = json_set(acted, '$.show.final_text', {text}, '$.show.voice_to_text', {text}, '$.show.origin_voice_text', {text},
                        '$.show.voice_emotion_color', {Mood.Of(text).Colour}) where id = {post.Number(0)}
                    """);
                var said = new HashSet<string>();
                foreach (var echo in store.Rows($"select id, user from echo where post = {post.Number(0)} and kind = {Echo.Words} order by id").ToList())
                {
                    // Seeding with the echo's id gives the same choice whenever the same post is
                    // retold in the same language, provided the earlier answers are the same.
                    var answer = EchoLines.Answer(text, said, new Random((int)echo.Number(0)));
                    said.Add(answer);
                    // The inner json() makes SQLite store an object; without it the text would end
                    // up as a quoted string. Only $.show is replaced, so the rest of acted stays.
                    store.Run($"update echo set acted = json_set(acted, '$.show', json({Json.Text(EchoLines.Show(echo.Text(1), answer))})) where id = {echo.Number(0)}");
                }
            }
            var notes = new List<string>();
            foreach (var note in store.Rows($"select id, writer from room_note where content <> {RoomStore.WelcomeNote} order by id").ToList())
            {
                var writer = Profiles.All.FirstOrDefault(one => one.Id == note.Text(1));
                if (writer == null || new SmallTalk(writer, new Random((int)note.Number(0)), () => language).Answer("[note]", notes).Texts is not [var text, ..]) continue;
                notes.Insert(0, text);
                if (notes.Count > NotesApart) notes.RemoveAt(NotesApart);
                store.Run($"update room_note set content = {text} where id = {note.Number(0)}");
            }
        });
    }

    /// <summary>Where a friend has written once and nobody has answered, they have done so in the language that is chosen.</summary>
    static void BeginChatsAnew(ServerTools tools)
    {
        var people = Profiles.All.Select(one => one.Id).ToList();
        // Finds chats whose one and only message is a text from somebody else to a reader who
        // isn't a bot. Any second message, from either side, rules the chat out.
        foreach (var first in tools.Store.Rows($"""
            select m.id, m.sender, reader.id, reader.nickname from message m join user reader on reader.id in (m.one, m.other) and reader.bot = 0
            where m.name = {MessageKind.Text} and m.sender <> reader.id and not exists(select 1 from message o where o.one = m.one and o.other = m.other and o.id <> m.id)
            """).ToList())
        {
            if (people.IndexOf(first.Text(1)) is var friend && friend < 0) continue;
            var who = Profiles.All[friend];
            // The demo user gets the same first words in English as Fill sends; other readers get
            // a greeting made with their nickname. Whatever yields null here falls to
            // SmallTalk.Begin below, and if that has nothing either, the old message stays.
            var words = first.Text(2) != Account.DemoUser ? Town.Greeting(tools, friend, first.Text(3)) : tools.Texts.Language.StartsWith("en", StringComparison.Ordinal) ? SmallTalk.First(who) : null;
            words ??= new SmallTalk(who, new Random((int)first.Number(0)), () => tools.Texts.Language).Begin([]).Texts.FirstOrDefault();
            if (words != null) tools.Store.Run($"update message set content = {Json.Text(new JObject { ["content"] = words })} where id = {first.Number(0)}");
        }
    }

    /// <summary>In a store that was filled some time ago, all becomes as long ago as if it were filled now.</summary>
    public static void Postpone(ServerTools tools) => tools.Store.Transaction(() =>
    {
        var (store, now) = (tools.Store, tools.NowMs);
        // If the echoes were made at 1,000,000 and now is 87,400,000, everything moves by
        // 86,400,000 ms, one day, and the distances between events stay the same.
        var passed = now - long.Parse(store.First($"select value from setting where key = 'echoes'")!.Value.Text(0));
        store.Run($"update owned set at = at + {passed}");
        store.Run($"update message set at = at + {passed}");
        store.Run($"update echo set at = at + {passed}");
        store.Run($"update friend set since = since + {passed}");
        store.Run($"update post set at = at + {passed}");
        store.Run($"update post_like set at = at + {passed}");
        store.Run($"update told set at = at + {passed}");
        store.Run($"update room_visit set at = at + {passed}");
        // Notes keep their time in seconds, unlike the tables above, hence the division, which
        // drops the fraction.
        store.Run($"update room_note set at = at + {passed / 1000}");
        // Makes now the new starting point; otherwise the next call would add the same span once
        // more.
        store.Run($"update setting set value = {now.ToString()} where key in ('echoes', 'lived')");
    });

    /// <summary>Gives everyone simulated new clothes, and a picture in them, when there are others than the last time; the demo user only while they never changed.</summary>
    public static void Dress(PhoneServer server, ServerTools tools, int seed)
    {
        tools.Store.Run($"create table if not exists setting(key text primary key, value text not null) without rowid");
        var clothes = tools.Catalogue.Stamp("dress");
        if (tools.Store.First($"select value from setting where key = 'clothes'")?.Text(0) == clothes) return;
        var outfits = new Outfits(tools.Catalogue, new Random(seed));
        var people = tools.Store.Rows($"select id, gender, avatar from user where bot = 1 or version = 1 order by id")
            .Select(row => (Id: row.Text(0), Gender: (int)row.Number(1), HasFace: row.Text(2) != "")).ToList();
        // Who can wear everything comes after the others, and who is never seen last.
        var dealt = people.OrderBy(p => p.Id == Profiles.Strangers[^1].Id).ThenBy(p => p.Gender == 0)
            .Select(p => (p.Id, Look: p.Id == Account.DemoUser ? outfits.Newcomer : outfits.Next(p.Gender))).ToDictionary(one => one.Id, one => one.Look);
        // Dealing went in another order, so this goes back to that of people: worn, faces and
        // people must share one index in the loop below.
        var worn = people.Select(p => dealt[p.Id]).ToList();
        // A look's own face comes first; null means that the present avatar stays; only somebody
        // without one gets a drawn portrait, whose seed differs by index.
        var faces = people.Select((p, i) => worn[i].Face != "" ? worn[i].Face
            : p.HasFace ? null
            : tools.Files.Save(Portrait.Draw(seed * 1000 + i, p.Gender), "png")).ToList();
        tools.Store.Transaction(() =>
        {
            var priced = Goods.AllThingsOf(tools.Catalogue.Read("dress")).Where(thing => thing.Price > 0).Select(thing => thing.Id).ToHashSet();
            for (var i = 0; i < people.Count; i++)
            {
                // Priced things in the outfit are entered as owned, and only if they aren't yet,
                // so dressing again adds no second row.
                foreach (var present in worn[i].Outfit.Assets.Where(priced.Contains))
                    tools.Store.Run($"insert into owned(user, asset, at) select {people[i].Id}, {present}, {tools.NowMs} where not exists (select 1 from owned where user = {people[i].Id} and asset = {present})");
                server.Request(people[i].Id, "POST", "user/user/info/saveprofile", new JObject
                {
                    ["user_profile"] = new JObject { ["profile"] = Json.Text(new JObject { ["user_profile"] = worn[i].Outfit.Write() }) },
                }).GetAwaiter().GetResult();
                var standing = "content/" + worn[i].Figure;
                if (worn[i].Figure != "" && people[i].Id != Account.DemoUser)
                    tools.Store.Run($"update user set pictures = {Json.Text(new JObject { ["apose"] = standing, ["entirety"] = standing })} where id = {people[i].Id}");
                if (faces[i] is { } face) tools.Store.Run($"update user set avatar = {face} where id = {people[i].Id}");
            }
            // Saving the profile above counts as a change for the demo user as well. Back at 1,
            // they are still found by the query for version = 1 the next time the clothes change.
            tools.Store.Run($"update user set version = 1 where id = {Account.DemoUser} and version = 2");
            // Kept in the same transaction as the outfits, so dressing that was broken off is
            // repeated at the next call.
            tools.Store.Run($"insert into setting values('clothes', {clothes}) on conflict do update set value = excluded.value");
        });
    }
}
