/*
 * Runs a whole simulated phone and watches how friends visit, talk, answer and leave. Time passes
 * just when a test calls Run, whose argument is in seconds, so minutes of company are played
 * through in steps. The constructor listens to what the phone pushes, collecting senders and words
 * of text messages and counting fireworks, and then lets the user enter their own room. Tests
 * steer by requests in the name of the user or of a friend, and read the outcome from those lists
 * or from a fresh look at the room. Restart stands for closing and reopening the program.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Host.Bridge;
using Host.Records;
using Host.Server;
using Host.Server.Play;
using Host.Services;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Host.Tests.Inside;

/// <summary>Simulated friends in the room of the person at the window.</summary>
public sealed class DropInTests : IDisposable
{
    const string Me = Account.DemoUser, Mina = "20000001", Mile = "api/proxy/userspace/mile/";

    /// <summary>
    /// The callback furnishes the content folder and adds a menu with one emotion, heart, which the
    /// test about sending hearts puts on the user's own figure.
    /// </summary>
    readonly TestPhone phone = new(content =>
    {
        TestRooms.Furnish(content);
        File.WriteAllText(Path.Combine(content, "server", "menus.json"), """{"chat": {"menus": [{"id": 1, "items": [{"asset_id": "heart", "price": 0, "mood": "love", "act": "emotion"}]}]}}""");
    });
    /// <summary>
    /// The two lists grow together, one entry in each for a text message, but clearing said leaves
    /// words as it is.
    /// </summary>
    readonly List<string> said = [], words = [];
    int fireworks;

    public DropInTests()
    {
        // The listener is attached before the first Run, so that nothing pushed during it is
        // missed.
        phone.Core.Pushed += push =>
        {
            if (push is Push.Call { Action: "AllType" } call && (string)call.Parameters["objectName"] == MessageKind.Text)
            {
                said.Add((string)call.Parameters["senderUserId"]);
                // Letters alone are kept, in lower case, so that lines differing just in
                // punctuation count as the same: "Oh, hi!" and "oh hi" both become "ohhi". A line
                // without letters becomes an empty string.
                words.Add(string.Concat(Json.Object(call.Parameters["content"]).Get("content", "").Where(char.IsLetter)).ToLowerInvariant());
            }
            // This is tested apart from the text messages above, because it goes by the words
            // inside the content and not by the kind of message.
            if (push is Push.Call { Action: "AllType" } told && told.Parameters["content"]?["content"]?.ToString().Contains("\"ConsumeProps\"") == true) fireworks++;
        };
        phone.Run(0.1);
        // The user has to be at home first, since the tests count who else is in this room.
        Post("enter_out", new { event_type = "enter", space_id = Me, is_stare = 0, timeout_enter = 0, target_user_id = Me });
    }

    public void Dispose() => phone.Dispose();

    /// <summary>
    /// Acts as the user and waits for the answer, which must be a JSON object or the cast throws.
    /// </summary>
    JObject Post(string action, object parameters) =>
        (JObject)phone.Core.Server.Request(Me, "POST", Mile + action, JObject.FromObject(parameters)).GetAwaiter().GetResult();

    /// <summary>
    /// Asks the server anew at every call, so a result kept in a variable doesn't follow later
    /// changes in the room.
    /// </summary>
    List<JToken> Guests() => [.. Post("get_space_data", new { target_user_id = Me })["space_info"]["user_avatar_infos"].Where(p => (string)p["userid"] != Me)];

    [Fact]
    public void One_guest_after_the_other_says_something_of_their_own()
    {
        phone.Run(600);
        Assert.True(words.Count > 10);
        // Lines without letters are left out, as they would all look alike, and repetition is
        // forbidden just within the first forty that remain.
        Assert.Distinct(words.Where(line => line != "").Take(40));
    }

    [Fact]
    public void Somebody_comes_within_two_minutes_sits_down_talks_and_goes()
    {
        // Waits second by second, up to 120, and stops as soon as somebody is there, so that the
        // times below are counted from the arrival. If nobody came, Single fails on the next line.
        for (var passed = 0; passed < 120 && Guests().Count == 0; passed++) phone.Run(1);
        var guest = (string)Guests().Single()["userid"];
        phone.Run(20);
        // The guest is looked up again by id, as the state wanted is the one twenty seconds after
        // the arrival.
        Assert.NotEmpty(Guests().Single(g => (string)g["userid"] == guest)["interacted_by"]);
        Assert.Contains(guest, said);
        phone.Run(90);
        // Exactly one is expected over the whole visit, so a second one fails the test just as
        // none would.
        Assert.Equal(1, fireworks);

        // A program that was closed meanwhile finds nobody waiting.
        phone.Restart();
        phone.Run(1);
        Assert.Empty(Guests());
    }

    [Fact]
    public void Who_is_asked_to_come_comes_and_goes_after_some_minutes()
    {
        phone.Run(1);
        // This local hides the field words. The content is JSON written as text inside the JSON of
        // the request, as in the other chat messages here.
        var words = new JObject { ["targetId"] = Mina, ["objectName"] = MessageKind.Text, ["content"] = Json.Text(new JObject { ["content"] = "Do you want to come over?" }) };
        phone.Core.Server.Request(Me, "POST", "phone/chat/send", words).GetAwaiter().GetResult();
        phone.Run(30);
        Assert.True(IsHere());
        // Small steps matter twice: they let the check inside see every second of the visit, and
        // they end the loop soon after she has gone. She has up to seven minutes for it.
        for (var passed = 0; passed < 420 && IsHere(); passed++)
        {
            phone.Run(1);
            // Nobody waves with a cup in their hand.
            Assert.DoesNotContain(Guests(), guest => guest["hold_with"].Any() && guest["persistent_anim"].Any());
        }
        Assert.False(IsHere());

        bool IsHere() => Guests().Exists(g => (string)g["userid"] == Mina);
    }

    [Fact]
    public void Nobody_is_here_and_in_a_room_to_talk_at_once()
    {
        phone.Run(1);
        // Mina starts out in a room to talk, so coming over must also take her out of there.
        Ask(Mina, "phone/play/open", new { kind = (int)PlayKind.Topics });
        Ask(Me, "phone/chat/send", new { targetId = Mina, objectName = MessageKind.Text, content = Json.Text(new JObject { ["content"] = "Do you want to come over?" }) });
        phone.Run(30);
        Assert.Contains(Mina, Here());
        Assert.DoesNotContain(Mina, Talking());
        // Now the other way round: she is a guest and gets invited to talk, and must leave the
        // user's room for it.
        Ask(Me, "phone/play/open", new { kind = (int)PlayKind.Topics });
        Ask(Me, "phone/play/invite", new { user = Mina });
        phone.Run(10);
        Assert.DoesNotContain(Mina, Here());
        Assert.Contains(Mina, Talking());
        // The two checks above look at single moments. This goes on for 400 seconds to catch an
        // overlap that arises later by itself.
        for (var passed = 0; passed < 400; passed++)
        {
            phone.Run(1);
            Assert.Empty(Here().Intersect(Talking()));
        }

        IEnumerable<string> Here() => Guests().Select(guest => (string)guest["userid"]);
        List<string> Talking() => [.. Ask(Me, "phone/play/rooms", new { }).SelectMany(room => room["members"]).Select(one => (string)one["user"])];
    }

    [Fact]
    public void Of_several_guests_one_answers()
    {
        phone.Run(1);
        // Both are sent in by direct requests, so the test needn't wait for visits that happen by
        // chance.
        foreach (var guest in new[] { Mina, "20000002" })
            phone.Core.Server.Request(guest, "POST", Mile + "enter_out", new() { ["event_type"] = "enter", ["space_id"] = Me }).GetAwaiter().GetResult();
        phone.Core.Server.Request(Me, "POST", "phone/room/say", new() { ["space_id"] = Me, ["content"] = "Do you like it here?" }).GetAwaiter().GetResult();
        phone.Run(8);
        // Lines of the user don't count. Exactly one by the guests must be there after eight
        // seconds, neither silence nor a chorus.
        Assert.Single(said, sender => sender != Me);
    }

    [Fact]
    public void Who_comes_to_a_friend_is_greeted_and_has_company()
    {
        phone.Run(1);
        Post("enter_out", new { event_type = "enter", space_id = Mina });
        phone.Run(8);
        Assert.Contains(Mina, said);
        // Either an animation or a seat in use will do, as the host may choose how to keep
        // company.
        Assert.NotEmpty(Host()["persistent_anim"].Concat(Host()["interacted_by"]));
        Post("enter_out", new { event_type = "out", space_id = Mina });
        // Forty seconds pass before the list is cleared, so that a last word on parting isn't held
        // against her. After that she must stay silent for a minute.
        phone.Run(40);
        said.Clear();
        phone.Run(60);
        Assert.DoesNotContain(Mina, said);

        JToken Host() => Post("get_space_data", new { target_user_id = Mina })["space_info"]["user_avatar_infos"].Single(p => (string)p["userid"] == Mina);
    }

    [Fact]
    public void Whoever_closes_the_program_at_a_friends_has_gone_home()
    {
        Post("enter_out", new { event_type = "enter", space_id = Mina });
        // The user doesn't leave before the restart, so it is the new start that has to clear them
        // out of Mina's room.
        phone.Restart();
        phone.Run(0.1);
        Assert.DoesNotContain(Post("get_space_data", new { target_user_id = Mina })["space_info"]["user_avatar_infos"], p => (string)p["userid"] == Me);
    }

    [Fact]
    public void Two_who_belong_together_meet_in_their_room()
    {
        // A couple needs both sides: the user asks first and Mina answers with agree 1. In each
        // turn user_id names the other one.
        foreach (var (user, way) in new[] { (Me, "ask"), (Mina, "answer") })
            Ask(user, "phone/couple/" + way, new { user_id = user == Me ? Mina : Me, agree = 1 });
        var space = (string)Ask(Me, "phone/couple", new { })["space"];
        phone.Run(1);
        // What was said before the two meet is dropped, so the check below is about the shared
        // room alone.
        said.Clear();
        Post("enter_out", new { event_type = "enter", space_id = space });
        phone.Run(8);
        // Distinct allows Mina several lines, but a line by anybody else, the user included, would
        // fail.
        Assert.Equal([Mina], said.Distinct());
        Assert.NotEmpty(Partner()["persistent_anim"].Concat(Partner()["interacted_by"]));

        // The room of the two is reached through from_space_id, while target_user_id still names
        // the user.
        JToken Partner() => Post("get_space_data", new { target_user_id = Me, from_space_id = space })["space_info"]["user_avatar_infos"].Single(p => (string)p["userid"] == Mina);
    }

    const string Calm = "20000004", Mates = "api/proxy/userspace/roommate/";

    /// <summary>
    /// Unlike Post, this can speak for anybody and use any path, and it accepts answers that are
    /// lists.
    /// </summary>
    JToken Ask(string user, string path, object parameters) =>
        phone.Core.Server.Request(user, "POST", path, JObject.FromObject(parameters)).GetAwaiter().GetResult();

    /// <summary>What a friend has written to the person at the window, the last first.</summary>
    List<string> From(string friend) =>
        [.. Ask(Me, "phone/chat/history", new { targetId = friend, count = 20 }).OfType<JObject>().Select(ChatMessage.Read).Where(m => !m.IsMine && m.Words != "").Select(m => m.Words)];

    [Fact]
    public void Somebody_who_sees_one_send_hearts_does_something_of_the_kind()
    {
        phone.Run(1);
        Ask(Mina, Mile + "enter_out", new { event_type = "enter", space_id = Me });
        // The user's own figure is taken from the room and sent back with just its animation
        // changed, so the rest of it stays valid.
        var self = Post("get_space_data", new { target_user_id = Me })["space_info"]["user_avatar_infos"].Single(p => (string)p["userid"] == Me);
        self["persistent_anim"] = new JObject { ["heart"] = new JObject { ["anim_index"] = 0 } };
        Post("change_upload", new { space_id = Me, opt_userid = Me, opt_list = new[] { new { opt_type = 4, opt_data = self } } });
        phone.Run(3);
        Assert.NotEmpty(Guests().Single(g => (string)g["userid"] == Mina)["persistent_anim"]);
        // Three seconds after the hearts she must be doing something, and eight seconds later it
        // must be over: her reaction may not stick to her.
        phone.Run(8);
        Assert.Empty(Guests().Single(g => (string)g["userid"] == Mina)["persistent_anim"]);
    }

    [Fact]
    public void Asked_whether_one_may_move_in_some_agree_and_some_like_to_live_alone()
    {
        foreach (var friend in new[] { Mina, Calm }) Ask(Me, Mates + "apply", new { space_id = friend });
        phone.Run(20);
        var homes = Ask(Me, Mates + "pin_list_v2", new { last_id = 0 });
        // Both were asked, yet the list holds Mina alone, which shows that Calm declined.
        Assert.Equal([Mina], homes["space_list"].Select(home => (string)home["space_id"]));
        // A refusal is put into words as well, so both friends must have written.
        Assert.NotEmpty(From(Mina));
        Assert.NotEmpty(From(Calm));

        phone.Restart();
        var person = Ask(Me, Mile + "get_space_data", new { target_user_id = Mina })["space_info"]["user_avatar_infos"].Single(p => (string)p["userid"] == Me);
        // The agreement has to outlast the restart and show on the user's figure in Mina's room.
        Assert.Equal(1, (int)person["is_roommate"]);
    }

    [Fact]
    public void Who_is_asked_to_be_friends_says_yes_in_their_own_time()
    {
        const string neighbour = "20001001";
        bool IsFriend() => Ask(Me, "phone/friends", new { }).Any(friend => (string)friend["friends_userid"] == neighbour);
        Ask(Me, "phone/follow", new { user_id = neighbour });
        phone.Run(1);
        // One second is too soon for a yes, while 26 seconds in all must be enough.
        Assert.False(IsFriend());
        phone.Run(25);
        Assert.True(IsFriend());
    }

    [Fact]
    public void Who_is_seen_out_for_today_says_so_and_stands_before_a_closed_door()
    {
        phone.Run(1);
        Ask(Mina, Mile + "enter_out", new { event_type = "enter", space_id = Me });
        Post("kickout", new { space_id = Me, kickout_userid = Mina, is_black = 1 });
        // Counted right after she is sent out and before any time passes, so her remark about it
        // falls into the ten seconds that follow.
        int before = From(Mina).Count;
        phone.Run(10);
        Assert.Equal(before + 1, From(Mina).Count);
        Ask(Me, "phone/chat/send", new { targetId = Mina, objectName = MessageKind.Text, content = """{"content": "Do you want to come over?"}""" });
        phone.Run(30);
        Assert.DoesNotContain(Guests(), g => (string)g["userid"] == Mina);
        // From gives the newest message first, so index 0 is her answer to the invitation and not
        // the remark about being sent out.
        Assert.Matches("I stood at your door|you said I shouldn't come back today", From(Mina)[0]);
    }
}
