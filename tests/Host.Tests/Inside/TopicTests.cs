/*
 * Tests the rooms for talk through the server inside a TestPhone, with requests made in the name
 * of the phone's user and of other people. A request is answered before the call returns, but what
 * others do of their own accord needs phone.Run, so most tests go from requests to a stretch of
 * Run and then to assertions. Pushes are either collected in told by a handler on Pushed or looked
 * up later through phone.Calls. Where people must understand words, a second phone with the
 * catalogue of TalkTests is used and the test also waits in real time. The schedule of evenings
 * and the stock of talks are checked directly, without a request.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Google.Protobuf;
using Host.People.VoiceRooms;
using Host.Server;
using Host.Server.Play;
using Newtonsoft.Json.Linq;
using Xunit;
using SeatUpdate = Kivoro.Kivchat.Protobuf.IMPlayerSeatUpdate.Message;

namespace Host.Tests.Inside;

/// <summary>Rooms to talk in: what everybody is told, and who is there at what time.</summary>
public sealed class TopicTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so phone and told are never
    /// shared between tests.
    /// </summary>
    readonly TestPhone phone = new();
    readonly List<IMessage> told = [];

    public void Dispose() => phone.Dispose();

    /// <summary>
    /// Friend(2) is "20000002".
    /// </summary>
    static string Friend(int number) => (20000000 + number).ToString();

    /// <summary>
    /// Without parameters an empty object is posted. GetResult passes on the server's own
    /// exception, which is what lets Assert.Throws see a ServerError.
    /// </summary>
    JToken As(string user, string path, object parameters = null) =>
        phone.Core.Server.Request(user, "POST", path, parameters == null ? [] : JObject.FromObject(parameters)).GetAwaiter().GetResult();

    /// <summary>
    /// A protobuf message picks this overload over the one taking an object, so it travels as bytes
    /// and not as JSON. The answer is dropped.
    /// </summary>
    void As(string user, string path, IMessage message) => phone.Core.Server.Request(user, path, message.ToByteArray()).GetAwaiter().GetResult();

    [Fact]
    public void Everybody_is_told_who_sits_where_and_what_they_show()
    {
        // Only protobuf pushes that carry an IMMessage are unwrapped into told, and others are
        // ignored. It has to be attached before the first seat is taken, or the list below would
        // lack its beginning.
        phone.Core.Pushed += push =>
        {
            if (push is Push.Protobuf { Body: Com.Kivoro.Quorvel.Proto.Im.IMMessage message }) told.Add(Wire.Pushes.Unwrap(message));
        };
        phone.Send("xevent", "postEvent", new JObject { ["name"] = "UnityContainerMgrInitFinish" });
        var room = (string)As(Friend(1), "phone/play/open", new { kind = (int)PlayKind.Topics, seats = 3 })["room"];
        As(phone.Core.Account.UserId, "phone/play/join", new { room });
        As(Friend(2), "phone/play/join", new { room });
        As(Friend(2), "phone/play/sit", new { seat = 1 });
        // Three seats are numbered 0 to 2, so 3 is refused, and Friend(2) stays on seat 1.
        Assert.Throws<ServerError>(() => As(Friend(2), "phone/play/sit", new { seat = 3 }));
        As(Friend(2), "phone/play/sit", new { seat = 2 });
        As(Friend(1), "phone/topic/swap", new { user = Friend(2) });
        // Asked by the guest and not by who opened the room, this neither throws nor moves
        // anybody: the list below has no entry for it.
        As(Friend(2), "phone/topic/swap", new { user = Friend(1) });
        As(Friend(2), "phone/play/stand");
        phone.Run(0.3);
        // Each entry is type, user, old seat, new seat. Friend(2) sits down on 1 (type 0), moves
        // to 2, is swapped to 0 (both type 2) and stands up from 0 (type 1). The refused seat
        // leaves no entry.
        Assert.Equal([(0, Friend(2), 1, 1), (2, Friend(2), 1, 2), (2, Friend(2), 2, 0), (1, Friend(2), 0, 0)],
            told.OfType<SeatUpdate>().Select(one => (one.PlayerSeatUpdateType, one.PlayerUid, one.PlayerSeatFrom, one.PlayerSeat)));

        // Only pictures of this phone are fetched by others, and only who sits shows any.
        Assert.Throws<ServerError>(() => As(Friend(1), "phone/topic/placard", new { url = "http://elsewhere.example/x.png" }));
        Assert.Throws<ServerError>(() => As(Friend(2), "phone/topic/dice"));
        var side = (int)As(Friend(1), "phone/topic/dice")["side"];
        phone.Run(0.3);
        // The side that the thrower gets as an answer must be the one that is pushed, and pushed
        // just once.
        Assert.Equal(side.ToString(), Assert.Single(told.OfType<Kivoro.Liveroom.Protobuf.IMRoomPropResult.IMRoomPropResult>()).Results);
    }

    [Fact]
    public void The_others_wait_for_who_closed_the_program_but_not_for_ever()
    {
        var me = phone.Core.Account.UserId;
        As(me, "phone/play/open", new { kind = (int)PlayKind.Topics, name = "Mine", seats = 4 });
        var room = (string)As(me, "phone/play/room")["room"];
        As(Friend(2), "phone/play/join", new { room });
        As(Friend(2), "phone/play/sit", new { seat = 2 });
        // The address is that of the phone's own file server, so this picture is accepted.
        As(Friend(2), "phone/topic/placard", new { url = phone.Core.Files.Address + "content/server/photos/cat.png" });
        phone.Run(1);
        // The action runs while the program is closed, so to the server 500 seconds have passed
        // between closing and starting.
        phone.Restart(() => phone.Clock.Advance(500));
        phone.Run(0.5);
        // A seat below 0 means none, so the two counted are the phone's user and Friend(2). Asking
        // twice shows that a waiting room is not used up by the question.
        Assert.Equal((room, 2), ((string)phone.Ask("phone/play/unfinished")["room"], phone.Ask("phone/play/unfinished")["members"].Count(one => (int)one["seat"] >= 0)));
        // Attached only after the restart, so told holds nothing from before it.
        phone.Core.Pushed += push =>
        {
            if (push is Push.Protobuf { Body: Com.Kivoro.Quorvel.Proto.Im.IMMessage message }) told.Add(Wire.Pushes.Unwrap(message));
        };
        phone.Ask("phone/play/return", new JObject { ["room"] = room });
        phone.Run(0.3);
        // The room's state may be pushed more than once, and the last one is what the user sees
        // after returning. It must still have the placard shown before the restart.
        var state = told.OfType<Kivoro.Kivchat.Protobuf.IMGameRoomInfo.Message>().Last().PanoramicInfo;
        Assert.Equal(phone.Core.Files.Address + "content/server/photos/cat.png", state.PlayerInfos.Single(one => one.PlayerUid == Friend(2)).PlacardProp.PlacardImgUrl);
        Assert.Equal(JTokenType.Null, phone.Ask("phone/play/unfinished").Type);
        phone.Ask("phone/play/leave");

        // A round that nobody came back to has its result.
        As(me, "matching-game/api/v2/match/game/start", new Kivoro.Matching.Protobuf.ApiMatchGameStart.Request());
        phone.Run(15);
        phone.Restart(() => phone.Clock.Advance(700));
        phone.Run(0.5);
        // Kept in a variable because this answer is given only once: the same question two lines
        // on gets null, unlike that for a room still waiting.
        var over = phone.Ask("phone/play/unfinished");
        Assert.Equal(((int)PlayKind.BoardGame, true), ((int)over["kind"], (string)over["name"] != ""));
        Assert.Equal(JTokenType.Null, phone.Ask("phone/play/unfinished").Type);
        Assert.Equal(JTokenType.Null, phone.Ask("phone/play/room").Type);
    }

    [Fact]
    public void An_hour_later_others_talk_about_something_else()
    {
        const long hour = 3_600_000;
        for (var time = 1_900_000_000_000; time < 1_900_000_000_000 + 48 * hour; time += hour)
        {
            // Compares each of 48 hours with the one after it. Times are Unix milliseconds, hence
            // 3,600,000 to the hour.
            var (now, later) = (VoiceEvenings.At(time).ToList(), VoiceEvenings.At(time + hour).ToList());
            var people = now.SelectMany(one => one.Guests.Append(one.Host)).ToList();
            // Hosts and guests are counted together, so nobody may be in two rooms or be host and
            // guest at once.
            Assert.Equal(people.Count, people.Distinct().Count());
            Assert.True(now.Sum(one => one.Guests.Count) > 8);
            Assert.Equal(now.Count, now.Select(one => one.Subject).Distinct().Count());
            // Zip pairs the rooms by their place in the list. A subject may turn up again in
            // another place, but not in the same one.
            Assert.All(now.Zip(later), pair => Assert.NotEqual(pair.First.Subject, pair.Second.Subject));
            // The half is rounded down: of 15 people 15 / 2 is 7, so at most 6 may still be about
            // an hour later.
            Assert.True(people.Intersect(later.SelectMany(one => one.Guests.Append(one.Host))).Count() < people.Count / 2);
        }
    }

    /// <summary>People there understand what one says.</summary>
    static TestPhone Understanding() => new(content => System.IO.Directory.CreateSymbolicLink(System.IO.Path.Combine(content, "server"), System.IO.Path.Combine(TalkTests.Content, "server")));

    /// <summary>Understanding takes real time.</summary>
    static void AwaitAnswer(TestPhone phone, Func<bool> hasCome)
    {
        // At most 1000 waits of 5 ms and 1000 of 60 ms, about 65 seconds of real time, while the
        // phone moves on by only 20 seconds. If nothing comes it returns without a word, and the
        // caller's next assertion has to notice.
        for (var i = 0; i < 2000 && !hasCome(); i++)
        {
            // A busy computer takes long, and the others mustn't talk about something else meanwhile.
            System.Threading.Thread.Sleep(i < 1000 ? 5 : 60);
            phone.Run(0.01);
        }
    }

    [Fact]
    public void What_one_says_is_answered_by_whom_it_concerns_and_not_at_once()
    {
        // Hides the field of the same name, so everything below, including the local As, speaks to
        // the phone that understands.
        using var phone = Understanding();
        var me = phone.Core.Account.UserId;
        JToken As(string path, object parameters) => phone.Core.Server.Request(me, "POST", path, JObject.FromObject(parameters)).GetAwaiter().GetResult();
        phone.Send("xevent", "postEvent", new JObject { ["name"] = "UnityContainerMgrInitFinish" });
        As("phone/play/open", new { kind = (int)PlayKind.Topics, name = "Mine", seats = 4 });
        string mina = Friend(1), theo = Friend(2), kenji = Friend(4);
        foreach (var user in new[] { mina, theo, kenji }) As("phone/play/invite", new { user });
        // Gives the three invited time to arrive. With the user that makes the four members
        // asserted next.
        phone.Run(40);
        Assert.Equal(4, As("phone/play/room", new { })["members"].Count());
        // Null means that anybody may answer, but still only one person. Leo is none of the three
        // invited.
        foreach (var (words, whom) in new[] { ("Theo, do you like pizza?", theo), ("my plants are growing so fast", mina), ("I had such a long day", null), ("Leo, are you there?", null) })
        {
            // Without this the speakers of the round before would count again.
            phone.ToGuest.Clear();
            As("phone/play/say", new { content = words });
            // An answer within the first 0.9 seconds would be too quick to be believed.
            phone.Run(0.9);
            Assert.Empty(Speakers());
            AwaitAnswer(phone, () => Speakers().Any());
            // Leaves time for a second person to join in, which would fail the test. Distinct
            // allows the same person several lines.
            phone.Run(5);
            var speaker = Assert.Single(Speakers().Distinct());
            if (whom != null) Assert.Equal(whom, speaker);
        }

        IEnumerable<string> Speakers() => phone.Calls().Where(call => call.Action == "AllType" && (string)call.Parameters["objectName"] == "RC:TxtMsg").Select(call => (string)call.Parameters["senderUserId"]).Where(user => user != me);
    }

    [Theory, InlineData("en"), InlineData("zh-Hans-SG")]
    public void Ten_minutes_of_talk_are_lively_and_nobody_repeats_anything(string language)
    {
        using var phone = Understanding();
        JToken As(string user, string path, object parameters = null) => phone.Core.Server.Request(user, "POST", path, parameters == null ? [] : JObject.FromObject(parameters)).GetAwaiter().GetResult();
        phone.Core.Account.Language = language;
        phone.Send("xevent", "postEvent", new JObject { ["name"] = "UnityContainerMgrInitFinish" });
        var me = phone.Core.Account.UserId;
        As(me, "phone/play/open", new { kind = (int)PlayKind.Topics, name = "Mine", seats = 5 });
        string[] mine = language == "en"
            ? ["hi! how are you all?", "I had such a long day", "what do you think about cats?", "my bike got stolen", "Theo, do you like pizza?", "lol", "good night everybody"]
            : ["大家好！最近怎么样？", "今天好累啊", "你们喜欢猫吗？", "我的自行车被偷了", "有人会做饭吗？", "哈哈哈", "大家晚安"];
        for (var minute = 0; minute < 12; minute++)
        {
            phone.Run(60);
            // In minutes 0 and 1 the others talk among themselves, minutes 2 to 8 bring the seven
            // lines in turn, and from 9 on the user is silent again.
            if (minute < 2 || minute - 2 >= mine.Length) continue;
            As(me, "phone/play/say", new { content = mine[minute - 2] });
            phone.Run(0.1);
            // Counted only after the user's own line has gone out, since Said includes it.
            // Otherwise that line would end the wait in place of an answer.
            var before = Said().Count;
            AwaitAnswer(phone, () => Said().Count > before);
        }
        var said = Said();
        // With TALK set to a folder, the whole talk is written there for somebody to read.
        if (Environment.GetEnvironmentVariable("TALK") is { } folder) System.IO.File.WriteAllLines(System.IO.Path.Combine(folder, language + ".txt"), said.Select(one => $"{one.Who}: {one.Words}"));
        Assert.InRange(said.Count, 60, 200);
        // Counts what goes beyond the first time: a line said three times adds 2. At most two such
        // repeats are let through.
        Assert.True(said.GroupBy(one => one.Words).Where(one => one.Count() > 1).Sum(one => one.Count() - 1) < 3);

        // Only group conversations count, so private messages to the user are not mixed in.
        List<(string Who, string Words)> Said() => [.. phone.Calls()
            .Where(call => (call.Service, call.Action) == ("UnityIM", "AllType") && (string)call.Parameters["objectName"] == "RC:TxtMsg" && (string)call.Parameters["conversationType"] == "group")
            .Select(call => ((string)call.Parameters["content"]["userInfo"]["name"], (string)call.Parameters["content"]["content"]))];
    }

    [Fact]
    public void Whose_evening_is_over_moves_on()
    {
        phone.Send("xevent", "postEvent", new JObject { ["name"] = "UnityContainerMgrInitFinish" });
        for (var hour = 0; hour < 4; hour++)
        {
            // The clock jumps an hour at the end of each round, and this stretch lets people leave
            // and arrive before the rooms are looked at.
            phone.Run(90);
            var rooms = As(phone.Core.Account.UserId, "phone/play/rooms");
            Assert.InRange(rooms.Count(), 3, 4);
            Assert.All(rooms, room => Assert.True(room["members"].Count() > 1, $"{room["name"]} after {hour} hours"));
            phone.Clock.Advance(3600);
        }
    }

    [Fact]
    public void Whom_the_host_wants_to_hear_again_has_an_open_microphone()
    {
        phone.Send("xevent", "postEvent", new JObject { ["name"] = "UnityContainerMgrInitFinish" });
        var (me, mina) = (phone.Core.Account.UserId, Friend(1));
        As(me, "phone/play/open", new { kind = (int)PlayKind.Topics, seats = 4 });
        As(me, "phone/play/invite", new { user = mina });
        // She has to be in the room before IsHeard is asked, as Single throws if she is not a
        // member.
        phone.Run(20);
        Assert.True(IsHeard());
        As(me, "phone/play/silence", new { user = mina, silent = 1 });
        phone.Run(5);
        Assert.False(IsHeard());
        As(me, "phone/play/silence", new { user = mina, silent = 0 });
        phone.Run(5);
        Assert.True(IsHeard());

        bool IsHeard() => (bool)As(me, "phone/play/room")["members"].Single(one => (string)one["user"] == mina)["microphone"];
    }

    [Fact]
    public void A_host_who_still_plays_elsewhere_keeps_nobody_else_from_meeting()
    {
        phone.Send("xevent", "postEvent", new JObject { ["name"] = "UnityContainerMgrInitFinish" });
        // Takes a host from the schedule for the present time and the local offset, then keeps
        // that person busy with a karaoke room. At least three rooms for talk must open all the
        // same.
        var evening = VoiceEvenings.At(phone.Clock.GetUtcNow().ToUnixTimeMilliseconds(), phone.Clock.GetLocalNow().Offset).First();
        As(evening.Host, "phone/play/open", new { kind = (int)PlayKind.Karaoke });
        phone.Run(12);
        Assert.True(As(phone.Core.Account.UserId, "phone/play/rooms").Count(one => (int)one["kind"] == (int)PlayKind.Topics) >= 3);
    }

    [Fact]
    public void Talks_are_for_four_at_most()
    {
        Assert.All(VoiceTalk.All, talk => Assert.InRange(talk.People, 2, 4));
        // Each subject needs at least four talks, so that a room doesn't run out of things to say
        // at once.
        Assert.All(VoiceTalk.Subjects, subject => Assert.True(VoiceTalk.All.Count(talk => talk.About == subject) >= 4));
    }
}
