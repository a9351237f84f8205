/*
 * Takes a person through meetings with simulated strangers in a boat: searching, talking, playing
 * roles, revealing names and parting. The constructor sorts the pushes into notices, which tell
 * how the meeting stands, and lines, which are said in the boat. Meet starts a search and returns
 * the first notice; from there a test acts with Ask for the person or As for the other one, and
 * waits with Until. Meet empties notices but not lines, so a test that waits for an answer first
 * counts the lines already there.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Host.Bridge;
using Host.Server;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Host.Tests.Inside;

/// <summary>Company found on the water: a whole meeting through the server's doors.</summary>
public sealed class BoatTests : IDisposable
{
    const string Floating = "matching/api/v1/floating/";

    /// <summary>
    /// Writes a small file of texts with questions 1 to 5 into the content folder, so that the
    /// meeting has something to ask.
    /// </summary>
    readonly TestPhone phone = new(content =>
    {
        var texts = new JObject();
        for (var i = 1; i < 6; i++) texts["floating_question_" + i] = "Question " + i;
        File.WriteAllText(Path.Combine(Directory.CreateDirectory(Path.Combine(content, "texts")).FullName, "en-US.json"), texts.ToString());
    });
    /// <summary>
    /// The tests read code 1 as somebody met, 4 as both having revealed themselves, 5 as the end,
    /// and 11 as the answer to an invitation to a play.
    /// </summary>
    readonly List<(string Code, JObject Data)> notices = [];
    readonly List<(string From, string Kind, JObject Content)> lines = [];

    string Me => phone.Core.Account.UserId;

    /// <summary>
    /// The object name decides first, then the target: only groups whose id begins with boat- count
    /// as talk in the boat, and other pushes are ignored.
    /// </summary>
    public BoatTests() => phone.Core.Pushed += push =>
    {
        if (push is not Push.Call { Parameters: JObject message }) return;
        var content = Json.Object(message["content"]);
        if (message.Get("objectName", "") == "QV:Floating") notices.Add((content.Get("code", ""), Json.Object(content["data"])));
        else if (message.Get("targetId", "").StartsWith("boat-", StringComparison.Ordinal)) lines.Add((message.Get("senderUserId", ""), message.Get("objectName", ""), content));
    };

    public void Dispose() => phone.Dispose();

    /// <summary>
    /// A path that begins with phone or matching is used as it stands, others get the prefix: start
    /// becomes matching/api/v1/floating/start. The answer must be an object, as a list would fail
    /// at the cast.
    /// </summary>
    JObject Ask(string path, object parameters = null) => (JObject)phone.Core.Server.Request(Me, "POST", path.StartsWith("phone") || path.StartsWith("matching") ? path : Floating + path, JObject.FromObject(parameters ?? new object())).GetAwaiter().GetResult();

    /// <summary>
    /// Gives the data of the newest notice with this code, or null when there is none, since the
    /// default of the tuple has no data.
    /// </summary>
    JObject Notice(string code) => notices.LastOrDefault(one => one.Code == code).Data;

    /// <summary>
    /// Simulated time moves half a second at a step, and the condition is asked before the first
    /// one. What is waited for goes into the message of a failure.
    /// </summary>
    void Until(Func<bool> done, double seconds, string what)
    {
        for (var passed = 0.0; !done(); passed += 0.5)
        {
            Assert.True(passed < seconds, "waits for " + what);
            phone.Run(0.5);
            // Understanding takes real milliseconds.
            System.Threading.Thread.Sleep(2);
        }
    }

    /// <summary>
    /// Empties notices first, so the meeting returned is the new one. Notices of an earlier meeting
    /// are lost with that, and tests that count codes count from here.
    /// </summary>
    JObject Meet(int route = 2)
    {
        notices.Clear();
        Ask("start", new { routeType = route });
        Until(() => Notice("1") != null, 41, "somebody who comes rowing");
        return Notice("1");
    }

    /// <summary>
    /// One meeting from greeting to parting. Whether the names are revealed is left open, and the
    /// checks fit both outcomes.
    /// </summary>
    [Fact]
    public void Two_meet_talk_and_reveal_who_they_are_and_the_stranger_comes_back_to_what_was_said()
    {
        var meeting = Meet();
        var (id, group, other) = (meeting["floatingId"], (string)meeting["roomInfo"]["gid"], (string)meeting["user2"]["uid"]);
        Assert.Equal((Me, 3), ((string)meeting["user1"]["uid"], meeting["user2"]["tagNames"].Count()));
        Until(() => lines.Exists(line => line.From == other), 30, "a greeting");

        foreach (var said in new[] { "my sister moved to Oslo last week", "i lost my keys in the park", "our teacher sings in a band", "it's so quiet here" })
        {
            // Counted before speaking, so only a line that comes after these words passes as the
            // answer.
            var heard = lines.Count;
            Ask("phone/group/send", new { group, kind = "RC:TxtMsg", content = new { content = said } });
            Until(() => lines.Skip(heard).Any(line => line.From == other), 20, "an answer to " + said);
        }
        // What was said must return seen from the other side: "i lost my keys" becomes "you lost
        // your keys". One of the three facts is enough; the fourth sentence holds nothing to come
        // back to.
        Until(() => lines.Exists(line => line.From == other && line.Content.Get("content", "") is var text && (text.Contains("your sister moved") || text.Contains("you lost your keys") || text.Contains("your teacher sings"))), 90, "coming back to what was said");

        Assert.Equal(0, (int)notices.Count(one => one.Code == "4"));
        Ask("disclosure", new { floatingId = id });
        Ask("disclosure", new { floatingId = id });
        // The stranger gets up to three invitations, with 31 seconds after each to make up their
        // mind. The loop stops early once both have revealed themselves.
        for (var i = 0; i < 3 && Notice("4") == null; i++)
        {
            Ask("disclosure/invite", new { floatingId = id });
            phone.Run(31);
        }
        if (Notice("4") != null) Assert.Equal(3, (int)Ask("info")["stage"]);
        // Stage 0 means that the meeting is over already, because the stranger may have gone
        // first. Either way there must be one notice of the end, and no more.
        if ((int)Ask("info")["stage"] > 0) Ask("interrupt", new { floatingId = id });
        phone.Run(0.5);
        Assert.Equal((0, 1), ((int)Ask("info")["stage"], notices.Count(one => one.Code == "5")));
        Assert.Throws<ServerError>(() => Ask("disclosure", new { floatingId = id }));
    }

    /// <summary>
    /// The person speaks every ten seconds without waiting for an answer: four facts first, then
    /// thirteen sentences about a lake.
    /// </summary>
    [Fact]
    public void Who_never_stops_talking_is_listened_to_as_well()
    {
        var group = Meet()["roomInfo"]["gid"];
        string[] told = ["my brother plays the drums", "i painted my kitchen blue", "our dog can open the fridge", "my neighbour built a boat"];
        for (var i = 0; i < 17; i++)
        {
            Ask("phone/group/send", new { group, kind = "RC:TxtMsg", content = new { content = i < told.Length ? told[i] : "we drove to the lake " + i } });
            phone.Run(10);
        }
        // Exactly two of the four facts have to be taken up again. The first ten lines are left
        // out, so what is said right at the beginning doesn't count, and case is ignored because a
        // fact may open a sentence.
        Assert.Equal(2, new[] { "your brother plays the drums", "you painted your kitchen blue", "your dog can open the fridge", "your neighbour built a boat" }
            .Count(turned => lines.Skip(10).Any(line => line.From != Me && line.Content.Get("content", "").Contains(turned, StringComparison.OrdinalIgnoreCase))));
    }

    /// <summary>
    /// The first two sentences contain words of parting, "see you" and "take care", but don't say
    /// goodbye; only the third one may end the meeting within 40 seconds.
    /// </summary>
    [Theory]
    [InlineData("so nice to see you!", false)]
    [InlineData("i take care of my grandmother", false)]
    [InlineData("ok, take care!", true)]
    public void Who_says_goodbye_is_left_alone_and_nobody_else(string said, bool leaves)
    {
        var group = Meet()["roomInfo"]["gid"];
        Ask("phone/group/send", new { group, kind = "RC:TxtMsg", content = new { content = said } });
        phone.Run(40);
        Assert.Equal(leaves, Notice("5") != null);
    }

    [Fact]
    public void Nobody_is_met_twice_and_after_the_day_s_number_none_is_left()
    {
        var met = new List<string>();
        // The server's own count of what is left today ends the loop, so the number ten is checked
        // afterwards and not assumed here.
        while ((int)Ask("prepare")["routeInfo"].First(way => (int)way["routeType"] == 2)["routeCount"] > 0)
        {
            met.Add((string)Meet()["user2"]["uid"]);
            // The meeting must be ended before the next search starts.
            Ask("interrupt", new { floatingId = Notice("1")["floatingId"] });
        }
        Assert.Equal((10, 10), (met.Count, met.Distinct().Count()));
        Assert.Throws<ServerError>(() => Ask("start", new { routeType = 2 }));
        // The other way of talking has its own number; who stops looking meets nobody.
        notices.Clear();
        Ask("start", new { routeType = 1 });
        // Breaks the search off before anybody has come. The 45 seconds after it are longer than
        // Meet would wait for somebody.
        Ask("interrupt", new { floatingId = "" });
        phone.Run(45);
        Assert.Null(Notice("1"));
    }

    [Fact]
    public void Who_has_met_everybody_meets_the_one_again_whom_it_was_longest_ago()
    {
        // Reporting takes people out of the choice. With all but two reported, four meetings have
        // to repeat themselves.
        foreach (var (who, _) in Host.People.Neighbours.All.SkipLast(2)) Ask("phone/report", new { reason = "rude", request = new { reportedUserId = who.Id, processKey = "User_Report" } });
        var met = new List<string>();
        for (var i = 0; i < 4; i++)
        {
            met.Add((string)Meet()["user2"]["uid"]);
            Ask("interrupt", new { floatingId = Notice("1")["floatingId"] });
            phone.Run(1);
        }
        Assert.NotEqual(met[0], met[1]);
        // With two people the order must be A, B, A, B: the one met longest ago comes first.
        Assert.Equal(met[..2], met[2..]);
    }

    /// <summary>
    /// Does what Ask does, but in the name of any user, so a test can decide for the stranger
    /// instead of waiting for them.
    /// </summary>
    JObject As(string user, string path, object parameters) => (JObject)phone.Core.Server.Request(user, "POST", Floating + path, JObject.FromObject(parameters)).GetAwaiter().GetResult();

    /// <summary>
    /// Runs once with the person first and once with the other first, since the outcome may not
    /// depend on whose request comes in earlier.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Both_do_the_same_at_the_same_moment(bool amFirst)
    {
        var meeting = Meet();
        var (floatingId, other) = (meeting["floatingId"], (string)meeting["user2"]["uid"]);
        void Both(string path, object parameters)
        {
            // No time passes between the two requests, so the second arrives before the simulated
            // stranger could react to the first.
            foreach (var user in amFirst ? new[] { Me, other } : [other, Me]) As(user, path, parameters);
            phone.Run(0.2);
        }

        Both("campaign/script/role/invite", new { floatingId, campaignId = "campaign:1:script" });
        // Two invitations that cross count as one agreement, and it is announced once.
        Assert.Equal(1, notices.Count(one => one.Code == "11" && (bool)one.Data["agree"]));
        Both("campaign/script/role/draw", new { floatingId });
        // Both draw a second time; after that the roles must still differ and look the same from
        // both sides.
        Both("campaign/script/role/draw", new { floatingId });
        var (mine, theirs) = (Ask("campaign/script/info", new { floatingId }), As(other, "campaign/script/info", new { floatingId }));
        Assert.Equal(mine["ownInfo"], theirs["oppositeInfo"]);
        Assert.NotEqual((string)mine["ownInfo"]["roleInfo"]["roleId"], (string)mine["oppositeInfo"]["roleInfo"]["roleId"]);
        // Whoever asked first remains the one who proposed the play, although both did.
        Assert.Equal(amFirst ? Me : other, (string)mine["initiatorUid"]);

        Both("disclosure", new { floatingId });
        Assert.Equal((1, 3), (notices.Count(one => one.Code == "4"), (int)Ask("info")["stage"]));
        Both("interrupt", new { floatingId });
        // The second interrupt finds the meeting already ended. It is accepted without an error
        // and brings no second notice.
        Assert.Equal((1, 0), (notices.Count(one => one.Code == "5"), (int)Ask("info")["stage"]));
    }

    [Fact]
    public void Who_proposes_a_play_is_who_they_chose_to_be()
    {
        var meeting = Meet();
        var (floatingId, other) = (meeting["floatingId"], (string)meeting["user2"]["uid"]);
        // Two choices one after the other: the later one, bear, replaces star.
        foreach (var roleId in new[] { "star", "bear" }) Ask("campaign/script/role/submit", new { floatingId, roleId });
        // A role that the person holds can't be taken by the other, who must still end up with a
        // different one below.
        Assert.Throws<ServerError>(() => As(other, "campaign/script/role/submit", new { floatingId, roleId = "bear" }));
        Ask("campaign/script/role/invite", new { floatingId, campaignId = "campaign:1:script" });
        As(other, "campaign/script/role/reply", new { floatingId, agree = true });
        var script = Ask("campaign/script/info", new { floatingId });
        Assert.Equal("bear", (string)script["ownInfo"]["roleInfo"]["roleId"]);
        Assert.NotEqual("bear", (string)script["oppositeInfo"]["roleInfo"]["roleId"]);
    }

    [Fact]
    public void Who_forgets_their_lines_in_a_play_still_has_company()
    {
        var meeting = Meet();
        var (floatingId, other) = (meeting["floatingId"], (string)meeting["user2"]["uid"]);
        Ask("campaign/script/role/invite", new { floatingId, campaignId = "campaign:1:script" });
        As(other, "campaign/script/role/reply", new { floatingId, agree = true });
        // Only the person draws here, and then says nothing more.
        Ask("campaign/script/role/draw", new { floatingId });
        phone.Run(30);
        // Counted after 30 seconds of silence, so the line waited for comes out of the pause and
        // isn't the opening of the play.
        var heard = lines.Count;
        Until(() => lines.Count > heard, 100, "a word after a long pause");
    }

    [Fact]
    public void A_machine_that_one_takes_for_company_talks_too()
    {
        Ask("start", new { routeType = 2 });
        // Accepts a machine while the search is still running; the notice of the meeting then
        // names it in place of a neighbour.
        Ask("robot/accept");
        phone.Run(0.5);
        var machine = (string)Notice("1")["user2"]["uid"];
        Assert.StartsWith("robot-", machine);
        Until(() => lines.Exists(line => line.From == machine), 30, "a greeting");
        var heard = lines.Count;
        Ask("phone/group/send", new { group = Notice("1")["roomInfo"]["gid"], kind = "RC:TxtMsg", content = new { content = "do you like tea?" } });
        Until(() => lines.Skip(heard).Any(line => line.From == machine), 20, "an answer");
    }

    /// <summary>
    /// Nobody reveals anything here, so the meeting has to end by itself.
    /// </summary>
    [Fact]
    public void Without_names_it_ends_when_the_time_is_over()
    {
        Meet();
        Until(() => Notice("5") != null, 320, "the end");
        // The stranger may go before the time is up, hence the wide range; 302 leaves little room
        // above five minutes.
        Assert.InRange((int)Notice("5")["result"]["costTime"], 100, 302);
    }

    [Fact]
    public void Who_was_reported_never_comes_again()
    {
        var all = Host.People.Neighbours.All;
        // With all but the last neighbour reported, only one person is left who could come.
        foreach (var (who, _) in all.SkipLast(1)) Ask("phone/report", new { reason = "rude", request = new { reportedUserId = who.Id, processKey = "User_Report" } });
        Assert.Equal(all[^1].Who.Id, (string)Meet()["user2"]["uid"]);
    }

    [Fact]
    public void Whoever_becomes_a_friend_writes_and_remembers_the_boat()
    {
        var letters = new List<string>();
        // Letters arrive as another kind of push than talk in the boat, so they need a listener of
        // their own. The person's own messages are left out.
        phone.Core.Pushed += push =>
        {
            if (push is Push.Message { Sent: { Kind: "RC:TxtMsg" } sent } && sent.Sender != Me) letters.Add(sent.Words);
        };
        var meeting = Meet();
        var (floatingId, group, other) = (meeting["floatingId"], meeting["roomInfo"]["gid"], (string)meeting["user2"]["uid"]);
        Ask("phone/group/send", new { group, kind = "RC:TxtMsg", content = new { content = "my sister gave me this boat" } });
        Until(() => lines.Exists(line => line.From == other), 20, "an answer");
        Ask("phone/follow", new { user_id = other });
        phone.Run(10);
        // Not while they still sit beside each other.
        Assert.Empty(letters);
        // Parting is what opens the way for the letter; in the ten seconds before, none may come
        // although the two are friends already.
        Ask("interrupt", new { floatingId });
        // Both words for the speaker must be turned round: "gave me" becomes "gave you" and "my
        // sister" becomes "your sister".
        Until(() => letters.Exists(words => words.Contains("your sister gave you this boat")), 40, "a letter about the boat");
    }

    [Fact]
    public void Who_is_blocked_leaves()
    {
        var other = (string)Meet()["user2"]["uid"];
        Ask("phone/friends/block", new { user_id = other, block = 1 });
        phone.Run(0.5);
        Assert.Equal((1, 0), (notices.Count(one => one.Code == "5"), (int)Ask("info")["stage"]));
        // Asks the server directly, because this answer is a list and Ask would fail at its cast.
        bool IsListed() => phone.Core.Server.Request(Me, "POST", "phone/friends", []).GetAwaiter().GetResult().Any(friend => (string)friend["friends_userid"] == other);
        // Blocking ends the meeting and also puts the other on the list of friends; lifting the
        // block takes them off again.
        Assert.True(IsListed());
        Ask("phone/friends/block", new { user_id = other, block = 0 });
        Assert.False(IsListed());
    }

    [Fact]
    public void A_photo_is_answered_by_a_photo()
    {
        var meeting = Meet();
        var (group, other) = (meeting["roomInfo"]["gid"], (string)meeting["user2"]["uid"]);
        Ask("phone/group/send", new { group, kind = "RC:ImgMsg", content = new { imageUri = "http://somewhere/mine.png" } });
        // Sender and kind are both checked, so neither the person's own photo nor a written answer
        // will do.
        Until(() => lines.Exists(line => line.From == other && line.Kind == "RC:ImgMsg"), 20, "a photo in return");
        Assert.StartsWith("http", lines.First(line => line.From == other && line.Kind == "RC:ImgMsg").Content.Get("imageUri", ""));
    }

    [Fact]
    public void Who_speaks_is_heard_and_answered_aloud()
    {
        var voices = new List<int>();
        // The number of the voice stands beside the content and isn't kept in lines, so it is
        // collected here, with 0 where none is given.
        phone.Core.Pushed += push =>
        {
            if (push is Push.Call { Parameters: JObject message } && message.Get("targetId", "").StartsWith("boat-", StringComparison.Ordinal)) voices.Add(message.Get("voice", 0));
        };
        Meet(route: 1);
        Until(() => lines.Count > 0, 30, "a greeting");
        var before = lines.Count;
        // Tells the server only that the person spoke, without any words, and an answer must
        // follow within five seconds.
        Ask("phone/boats/spoke");
        Until(() => lines.Count > before, 5, "an answer to a voice");
        Assert.All(voices, voice => Assert.InRange(voice, 1, 6));
        // In writing nobody makes a sound.
        voices.Clear();
        Ask("interrupt", new { floatingId = Notice("1")["floatingId"] });
        Meet();
        // At least one line has to come first, because Assert.All also passes on an empty list.
        Until(() => voices.Count > 0, 30, "a greeting in writing");
        Assert.All(voices, voice => Assert.Equal(0, voice));
    }

    [Fact]
    public void Who_looks_on_both_sides_may_meet_somebody_who_talks_the_other_way()
    {
        // Uses up the first two searches, so that the next one is the third and leaves time to
        // look on the other side.
        for (var i = 0; i < 2; i++) Ask("interrupt", new { floatingId = Meet()["floatingId"] });
        notices.Clear();
        // Every third search takes long.
        Ask("start", new { routeType = 2 });
        phone.Run(12);
        Assert.Null(Notice("1"));
        // Begins with matching, so Ask sends this path unchanged, with its double slash.
        Ask("matching//api/v1/floating/start/another");
        Until(() => Notice("1") != null, 9, "somebody who speaks");
        // The one who comes talks the way of route 1, and the meeting is counted there: 9 are
        // left.
        Assert.Equal((1, 9), ((int)Notice("1")["routeType"], (int)Ask("prepare")["routeInfo"].First(way => (int)way["routeType"] == 1)["routeCount"]));
        phone.Run(40);
        // The first search must have ended with the second, or somebody else would turn up during
        // these 40 seconds.
        Assert.Single(notices, one => one.Code == "1");
    }

    [Fact]
    public void A_question_is_answered_by_both_and_counted_once()
    {
        var id = (string)Meet()["floatingId"];
        var question = Ask("question/get", new { floatingId = id })["questions"][0];
        var answer = new { floatingId = id, questionId = question["questionId"], answers = new[] { new { uid = Me, values = new[] { "A" } } } };
        Ask("question/exchange", answer);
        // The same answer goes out twice, and the person may still appear only once beside the
        // other.
        Ask("question/exchange", answer);
        // A line with two answers appears only when the stranger has replied too; the check after
        // it makes sure that they come from two people.
        Until(() => lines.Exists(line => line.Kind == "QV:MsgQuestion" && line.Content["answers"].Count() == 2), 40, "the other's answer");
        Assert.Equal(2, lines.Last(line => line.Kind == "QV:MsgQuestion").Content["answers"].Select(one => (string)one["uid"]).Distinct().Count());
    }
}
