/*
 * Follows the answers to a post, here called echoes, through publishing, paging, reading and
 * deleting. Ask and Answer speak for the user of the phone, while answers by others are sent
 * straight to the server under another id. Opening the square also marks its answers as read, so
 * the order of looks and answers matters in the tests about what is new. Several tests delete or
 * restart in between, to show that numbers and texts are really kept or really gone.
 */
using System;
using System.Linq;
using Host.Bridge;
using Host.Services;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Host.Tests.Inside;

/// <summary>Who answered a post, as the 3D part asks for them.</summary>
public sealed class EchoSquareTests : IDisposable
{
    const string Echo = "api/proxy/content-core-server/echo/";

    readonly TestPhone phone = new();

    public void Dispose() => phone.Dispose();

    /// <summary>
    /// Takes the result out of its envelope. Tests that need the code beside it call phone.Request
    /// themselves.
    /// </summary>
    JToken Ask(string what, object parameters) => phone.Request(Echo + what, JObject.FromObject(parameters), "POST")["result"];

    /// <summary>
    /// Gives back what publish returns, from which a caller can read the echo_id of the new answer.
    /// </summary>
    JToken Answer(string post, string words) => Ask("publish", new { echo_type = 3, show_off_id = post, show_data = new { final_text = words }, action_data = new { } });

    /// <summary>The one in the feed that most have answered.</summary>
    (string Id, string Writer, int Echoes) Known()
    {
        // The post with the most answers is chosen because paging needs a good number of them. The
        // count is read before the test adds its own.
        var post = phone.Ask("phone/posts").MaxBy(one => (int)one["echoes"]);
        return ((string)post["id"], (string)post["user"], (int)post["echoes"]);
    }

    [Fact]
    public void Pages_bring_everybody_once_around_the_writer_and_the_user_comes_first_after_an_answer()
    {
        var (id, writer, count) = Known();
        // A condition for the test rather than its aim: with too few answers the paging below
        // would show little.
        Assert.InRange(count, 5, 60);
        var seen = new System.Collections.Generic.List<string>();
        // An empty next_id asks for the first page, and an empty one coming back ends the loop.
        // The read time is handed on from page to page as well.
        var (next, since) = ("", "");
        do
        {
            var page = Ask("square", new { show_off_id = id, content_user_id = writer, next_id = next, last_read_time = since });
            // The writer heads every page at index 0, which is why the lines below skip one entry
            // before they look at those who answered.
            Assert.Equal((writer, 0), ((string)page["echo_list"][0]["userid"], (int)page["echo_list"][0]["index"]));
            Assert.All(page["echo_list"], one => Assert.NotEmpty((string)one["dress_data"]));
            // The show_data is JSON written as text, so it has to be parsed before the voice can
            // be found in it.
            Assert.All(page["echo_list"].Skip(1), one => Assert.Contains(".wav", (string)Json.Object(one["show_data"])["voice_uri_new"]));
            seen.AddRange(page["echo_list"].Skip(1).Select(one => (string)one["userid"]));
            (next, since) = ((string)page["next_id"], (string)page["last_read_time"]);
        }
        while (next != "");
        // Somebody who came on two pages would stand twice on the right but once on the left, and
        // the lengths would differ. Sorting takes the order of the pages out of it.
        Assert.Equal(seen.Distinct().Order(), seen.Order());
        Answer(id, "me too");
        phone.Restart();
        var after = Ask("square", new { show_off_id = id, content_user_id = writer, next_id = "" });
        // Index 1 is the first place behind the writer. The restart before shows that the answer
        // was stored and not just remembered.
        Assert.Equal(Account.DemoUser, (string)after["echo_list"][1]["userid"]);
        Assert.Equal(count + 1, (int)after["echo_total"]);

        // What is taken back is gone, under either of its names.
        string mine = (string)after["echo_list"][1]["echo_show_off_id"];
        Assert.Equal(0, (int)phone.Request("api/proxy/moments/showoff/del", new JObject { ["show_off_id"] = mine }, "POST")["code"]);
        Assert.Equal(count, (int)Ask("get_num", new { show_off_id = id })["echo_num"]);
        // The answer was already deleted under its first name, so the second path, with the post
        // and echo_id, has to report something other than success.
        Assert.NotEqual(0, (int)phone.Request("api/proxy//content-core-server/echo/del", new JObject { ["show_off_id"] = id, ["echo_id"] = mine }, "POST")["code"]);
    }

    [Fact]
    public void A_chat_finds_just_its_answer_and_nobody_is_new_twice()
    {
        var (id, writer, _) = Known();
        string first = (string)Answer(id, "first")["echo_id"];
        Answer(id, "second");
        // Given an echo_id, the list starts with that answer even though a later one by the same
        // user exists, and it shows the user once.
        var beside = Ask("list", new { show_off_id = id, content_user_id = writer, echo_id = first })["echo_list"];
        Assert.Equal("first", (string)Json.Object(beside[0]["show_data"])["final_text"]);
        Assert.Single(beside, one => (string)one["user_id"] == Account.DemoUser);
        // To a visitor only what comes from now on is new.
        int News() => Ask("square", new { show_off_id = id, content_user_id = writer })["echo_list"].Count(one => (bool)one["unread"]);
        // This first look finds nothing new and sets the mark against which later answers are
        // measured.
        Assert.Equal(0, News());
        // The clock moves on so that the next answer is later than the look just taken.
        phone.Clock.Advance(1);
        // Somebody other than the writer of the post has to answer, so the id depends on who wrote
        // it.
        phone.Core.Server.Request(writer == "20000001" ? "20000002" : "20000001", "POST", Echo + "publish", JObject.FromObject(new
        {
            echo_type = 3, show_off_id = id, show_data = new { final_text = "thank you" }, action_data = new { },
        })).GetAwaiter().GetResult();
        // The two calls run from left to right: the first finds the one new answer and marks it as
        // read, the second then finds none.
        Assert.Equal((1, 0), (News(), News()));
    }

    [Fact]
    public void What_is_deleted_leaves_its_number_to_nobody()
    {
        // Every call brings a fresh uniq_key, so the second post isn't taken for a repetition of
        // the first, though the words are the same.
        string Publish() => (string)phone.Request("api/proxy/moments/showoff/publish", JObject.FromObject(new
        {
            show_data = new { final_text = "hello" }, action_data = new { }, uniq_key = Guid.NewGuid().ToString(),
        }), "POST")["result"]["show_off_list"][0]["show_off_id"];
        // Answers as somebody else, directly at the server, whose reply has the echo_id without
        // the envelope that phone.Request brings.
        string Hear(string post) => (string)((JToken)phone.Core.Server.Request("20000001", "POST", Echo + "publish", JObject.FromObject(new
        {
            echo_type = 3, show_off_id = post, show_data = new { final_text = "first" }, action_data = new { },
        })).GetAwaiter().GetResult())["echo_id"];
        string id = Publish(), answer = Hear(id);
        Assert.Equal(1, (int)Ask("get_num", new { show_off_id = id })["echo_num"]);
        phone.Request("api/proxy/moments/showoff/del", new JObject { ["show_off_id"] = id }, "POST");
        string next = Publish();
        Assert.Equal(0, (int)Ask("get_num", new { show_off_id = next })["echo_num"]);
        // Neither the post nor the answer may get an id that was used before, or the new post
        // would inherit what belonged to the deleted one.
        Assert.True(id != next && answer != Hear(next));
    }

    [Fact]
    public void A_photo_taken_away_is_gone_from_its_post()
    {
        var made = phone.Request("api/proxy/moments/showoff/publish", JObject.FromObject(new
        {
            show_data = new { final_text = "look", props_id = "frame", props_data = new { image_url = "files/a.jpg" } }, action_data = new { },
        }), "POST")["result"]["show_off_list"][0];
        string id = (string)made["show_off_id"];
        // The post is found by its words, wherever show_data stands in the reply, and is fetched
        // anew at each call, so the same function serves before and after the cleaning.
        string Photo() => (string)phone.Request("api/proxy/moments/showoff/recent", new JObject { ["content_userid"] = Account.DemoUser })["result"]
            .SelectTokens("$..show_data").First(show => (string)show["final_text"] == "look")["props_data"]["image_url"];
        Assert.NotEqual("", Photo());
        // Here space_id carries the id of the post and object_id the props_id it was published
        // with, not a room and its furniture.
        phone.Request("api/proxy/order-api/orvane/merrow/assets/props_content_clean", new JObject { ["space_id"] = id, ["object_id"] = "frame" }, "POST");
        Assert.Equal("", Photo());
    }

    [Fact]
    public void Others_with_the_same_mood_answer_a_new_post_and_are_new_until_the_writer_looks()
    {
        var made = phone.Request("api/proxy/moments/showoff/publish", JObject.FromObject(new
        {
            show_data = new { final_text = "so happy today" }, action_data = new { },
        }), "POST")["result"]["show_off_list"][0];
        string id = (string)made["show_off_id"];
        // The request isn't awaited, because it needs time to pass while it runs. The loop gives
        // it up to 100 steps of 0.1 seconds, ten seconds in all.
        var asking = phone.Core.Ask(Echo + "matching", new JObject { ["show_off_id"] = id });
        for (var step = 0; step < 100 && !asking.IsCompleted; step++)
        {
            phone.Clock.Advance(0.1);
            phone.Core.Update();
        }
        var match = asking.Result;
        Assert.InRange((int)match["echo_total"], 1, 12);
        Assert.NotEqual("", (string)Ask("matching_v2", new { show_off_id = id })["echo_id"]);
        // Asking for the number doesn't count as looking: the square opened next still shows the
        // answers as unread.
        Assert.True((int)Ask("get_num", new { show_off_id = id })["unread_num"] > 0);
        var first = Ask("square", new { show_off_id = id, content_user_id = Account.DemoUser, next_id = "" });
        Assert.All(first["echo_list"].Skip(1), one => Assert.True((bool)one["unread"]));
        // Opening the square was the look, so the number of unread ones has dropped to zero.
        Assert.Equal(0, (int)Ask("get_num", new { show_off_id = id })["unread_num"]);
    }
}
