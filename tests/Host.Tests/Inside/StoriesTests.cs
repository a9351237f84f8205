/*
 * Checks what friends tell the user in posts, chats and notes, and what moods and movements there
 * are. Feed reads the posts with the newest first and leaves out invitations. A test reads it,
 * lets time pass with phone.Run or by moving the clock during a restart, and compares it with a
 * second reading. The test of the avatar's menus needs its own content and so starts another
 * phone.
 */
using System;
using System.IO;
using System.Linq;
using Host.People.Days;
using Host.Records;
using Host.Server.Voices;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Host.Tests.Inside;

/// <summary>What friends tell everybody.</summary>
public sealed class StoriesTests : IDisposable
{
    readonly TestPhone phone = new();

    public void Dispose() => phone.Dispose();

    /// <summary>Without invitations, which say where and when each time.</summary>
    Post[] Feed() => [.. phone.Ask("phone/posts").OfType<JObject>().Select(Post.Read).Where(post => !post.IsInvitation)];

    [Fact]
    public void Friends_have_told_something_already_and_go_on_while_time_passes()
    {
        var before = Feed();
        // No two posts may have the same words.
        Assert.Equal(before.Length, before.Select(post => post.Text).Distinct().Count());
        // The colour of a post has to follow from the mood of its text.
        Assert.All(before, post => Assert.Equal(Mood.Of(post.Text).Colour, post.Colour));
        // Each round is one second for the phone, 2000 at most, and ends early once another post
        // heads the feed. The short sleep gives work on other threads some real time as well.
        for (var i = 0; i < 2000 && Feed()[0].Id == before[0].Id; i++)
        {
            phone.Run(1);
            System.Threading.Thread.Sleep(2);
        }
        var news = Feed()[0];
        Assert.NotEqual(before[0].Id, news.Id);
        Assert.EndsWith(".wav", news.Voice);
    }

    /// <summary>Whoever chooses their language first finds a town that speaks it; later nobody's words change.</summary>
    [Fact]
    public void Before_anybody_wrote_friends_have_spoken_the_chosen_language()
    {
        // One Chinese character anywhere is enough, so a mixed text counts as Chinese.
        static bool IsChinese(string text) => text.Any(letter => letter is >= '\u4e00' and < '\ua000');
        ChatMessage[] Chats() => [.. phone.Ask("phone/chats").Select(chat => ChatMessage.Read((JObject)chat))];
        string[] Notes() => [.. phone.Request("api/proxy/userspace/note_v2/list")["result"]["note_list"].Select(note => (string)note["content"])];
        // Some never write English.
        var few = Feed().Count(post => IsChinese(post.Text));
        // Before the language is chosen no note has a Chinese character, so those found below come
        // from the change.
        Assert.DoesNotContain(Notes(), IsChinese);
        phone.Core.SetLanguage("zh-Hans-SG");
        Assert.All(Chats(), chat => Assert.True(IsChinese(chat.Words), chat.Words));
        // Some posts were Chinese already, so there have to be more than before. It need not be
        // all of them.
        Assert.InRange(Feed().Count(post => IsChinese(post.Text)), few + 1, int.MaxValue);
        // The words have changed, so the colours have to fit the new ones.
        Assert.All(Feed(), post => Assert.Equal(Mood.Of(post.Text).Colour, post.Colour));
        Assert.Contains(Notes(), IsChinese);

        // The user's first message is the turning point: from here on posts and notes keep their
        // words when the language changes.
        phone.Ask("phone/chat/send", new() { ["targetId"] = "20000001", ["objectName"] = "RC:TxtMsg", ["content"] = "{\"content\":\"hi\"}" });
        var (posts, notes) = (Feed().Select(post => post.Text).ToArray(), Notes());
        phone.Core.SetLanguage("en-US");
        // Chats are different: those the user has not written in follow the language again, which
        // leaves just one that is Chinese or the user's own.
        Assert.Single(Chats(), chat => IsChinese(chat.Words) || chat.IsMine);
        Assert.Equal(posts, Feed().Select(post => post.Text));
        Assert.Equal(notes, Notes());
    }

    [Fact]
    public void What_happened_while_the_phone_was_off_is_there()
    {
        // Later posts have greater ids, so a greater id than this one means a post told
        // afterwards.
        var last = Feed()[0].Id;
        phone.Restart(() => phone.Clock.Advance(9 * 3600));
        var news = Feed().Count(post => post.Id > last);
        // Nine hours bring four or five posts, about one in two hours.
        Assert.InRange(news, 4, 5);
        // No time passes in this restart, so the hours already made up for may not be told again.
        phone.Restart();
        Assert.Equal(news, Feed().Count(post => post.Id > last));
    }

    [Fact]
    public void An_avatar_can_show_emotions_and_move_on_and_finds_again_what_it_did_last()
    {
        using var other = new TestPhone(content => File.WriteAllText(Path.Combine(Directory.CreateDirectory(Path.Combine(content, "server")).FullName, "menus.json"), """
            {"chat": {"menus": [{"id": 1, "items": [{"asset_id": "grin", "act": "emotion"}, {"asset_id": "sit", "act": "pose"}]}]},
             "show_off": {"menus": [{"id": 5, "items": [{"asset_id": "dance", "act": "state"}]}]}}
            """));
        JToken Ask(string action, JObject parameters) => other.Request("api/proxy/economy-go/asset/" + action, parameters)["result"]["list"];
        // The menus have numbers of their own, not the ids 1 and 5 from the file. Menu 23 is
        // listed only when it is asked for.
        Assert.Equal([24, 25], Ask("getanimationmenu", []).Select(menu => (int)menu["menu_type"]));
        Assert.Equal([23, 24, 25], Ask("getanimationmenu", new() { ["select_menu_type"] = 23 }).Select(menu => (int)menu["menu_type"]));
        // "sit" is in the same menu of the file but is a pose, and only the emotion may appear
        // here.
        Assert.Equal("grin 0", Ask("getanimationasset", new() { ["menu_id"] = 24 }).Select(card => $"{card["card_id"]} {card["item_list"][0]["node_id"]}").Single());
        // The cards come in the order asked for, from both menus, and the unknown "gone" is left
        // out.
        Assert.Equal(["dance", "grin"], Ask("getanimationcards", new() { ["menu_id"] = 23, ["card_ids"] = new JArray("dance", "gone", "grin") }).Select(card => (string)card["card_id"]));
    }

    [Fact]
    public void Every_mood_is_among_what_they_tell()
    {
        var moods = Telling.All.Select(one => Mood.Of(one.English)).ToList();
        // Calm is not counted, so the English texts have to show as many other moods as Mood.All
        // has entries. Whoever adds a mood there needs a text that shows it.
        Assert.Equal(Mood.All.Length, moods.Distinct().Count(mood => mood != Mood.Calm));
    }
}
