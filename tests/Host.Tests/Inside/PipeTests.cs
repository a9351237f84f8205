/*
 * Tests the message pipe between the app and the host: calls in both directions, slicing of long
 * texts, lost replies, broken input and the recording of traffic. Most tests hand raw envelopes or
 * calls to the phone, turn a frame with Update or Run, and look at what was posted to the app or
 * shown on the screen. Nothing is answered until a frame has turned, so the order of sending,
 * updating and checking matters. The joiner and the recorder are also tried by themselves, without
 * a phone.
 */
using System;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Host.Tests.Inside;

public sealed class PipeTests : IDisposable
{
    readonly TestPhone phone = new();

    public void Dispose() => phone.Dispose();

    [Fact]
    public void Nothing_is_answered_before_the_next_frame()
    {
        // Send returns the sequence number under which the reply is found later. Reply gives null
        // as long as there is none.
        var seq = phone.Send("GlobalSettingService", "getServerMilliTime");
        Assert.Null(phone.Reply(seq));
        phone.Core.Update();
        var reply = phone.Reply(seq);
        Assert.Equal((0, "success", "success"), ((int)reply["code"], (string)reply["msg"], (string)reply["tips"]));
        // Equality to the millisecond works because the phone runs on the test's clock, which
        // doesn't move between the answer and the check.
        Assert.Equal(phone.Clock.GetUtcNow().ToUnixTimeMilliseconds(), (long)reply["result"]["serviceMilliTime"]);
    }

    [Theory]
    [InlineData("NoSuchService", "anything")]
    [InlineData("FriendService", "noSuchAction")]
    public void Unknown_calls_get_code_2_and_the_service_name(string service, string action)
    {
        var reply = phone.Call(service, action);
        Assert.Equal((2, service, JTokenType.Null), ((int)reply["code"], (string)reply["msg"], reply["result"].Type));
    }

    [Fact]
    public void A_long_message_arrives_whole_with_an_emoji_on_each_cut_shuffled_and_repeated()
    {
        const int slice = GuestPipe.SliceLength;
        var start = "{\"name\":\"WidgetService\",\"params\":{\"action\":\"toast_widget\",\"params\":{\"toast_content\":\"";
        // The padding puts the first half of an emoji at the last position of a slice. With the
        // start, the a's fill slice - 1 characters, so the high surrogate is at index slice - 1
        // and the low one at slice. The b's and c's are two shorter than a slice, because the rest
        // of one emoji and the first half of the next take two places.
        var text = new string('a', slice - start.Length - 1) + "😀" + new string('b', slice - 2) + "😀" + new string('c', slice - 2) + "😀";
        var body = start + text + "\"}}}";
        // Three full slices and a last one of five characters: the low surrogate and the four
        // closing signs.
        var slices = Enumerable.Range(0, 4).Select(i => body.Substring(i * slice, Math.Min(slice, body.Length - i * slice))).ToList();
        Assert.True(char.IsHighSurrogate(slices[0][^1]) && char.IsHighSurrogate(slices[1][^1]) && char.IsHighSurrogate(slices[2][^1]));
        // Slice 1 is held back while 2 and 0 come twice. Five arrivals for a count of four must
        // not pass for a complete message.
        foreach (var index in new[] { 2, 0, 2, 3, 0 }) phone.Core.Receive(TestPhone.Envelope("invokeService", "7", slices[index], 4, index));
        phone.Core.Update();
        Assert.Empty(phone.Ui.Toasts);
        phone.Core.Receive(TestPhone.Envelope("invokeService", "7", slices[1], 4, 1));
        phone.Core.Update();
        Assert.Equal(text, Assert.Single(phone.Ui.Toasts));
        // The same sequence number once more, this time in one piece: a call already carried out
        // must not show a second toast.
        phone.Core.Receive(TestPhone.Envelope("invokeService", "7", body));
        phone.Core.Update();
        Assert.Single(phone.Ui.Toasts);
    }

    [Fact]
    public void Messages_that_never_end_push_each_other_out()
    {
        var joiner = new ChunkJoiner();
        // Opens 100 two-part messages with their first part alone, so that the joiner has to drop
        // old ones.
        for (var seq = 0; seq < 100; seq++) joiner.Add("call", seq.ToString(), 2, 0, "a", out _);
        joiner.Add("call", "99", 2, 1, "b", out var newest);
        // The first part of message 0 is gone by now, so its second part completes nothing and the
        // result is null.
        joiner.Add("call", "0", 2, 1, "b", out var oldest);
        Assert.Equal(("ab", null), (newest, oldest));
    }

    [Fact]
    public void A_long_call_leaves_in_slices_that_join_to_the_same_text()
    {
        // The emoji takes two characters and the space one, so the text is three slices long. The
        // call wrapped around it pushes the total into a fourth.
        var text = string.Concat(Enumerable.Repeat("😀 ", GuestPipe.SliceLength));
        phone.Core.Guest.PostEvent("long", text);
        phone.Core.Update();
        var slices = phone.ToGuest.Where(e => (string)e["type"] == "invokeService").ToList();
        Assert.Equal(4, slices.Count);
        Assert.All(slices, s => Assert.True(((string)s["body"]).Length <= GuestPipe.SliceLength));
        // Slices may cut through the JSON or an emoji, so they are joined before parsing.
        var body = Json.Parse(string.Concat(slices.Select(s => (string)s["body"])));
        Assert.Equal(text, (string)body["params"]["params"]["body"]);
    }

    [Fact]
    public async Task A_lost_reply_comes_again_after_the_heartbeat_lists_the_call()
    {
        var call = phone.Core.Guest.Call("systemEventService", "keypressBack", new JObject());
        var other = phone.Core.Guest.Call("Other", "answered");
        phone.Core.Update();
        var requests = phone.ToGuest.Where(e => (string)e["type"] == "invokeService").ToList();
        // Answers the second call and leaves the first open, so the heartbeat has exactly one
        // sequence number to list.
        phone.Core.Receive(TestPhone.Envelope("invokeCallback", (string)requests[1]["seq"], """{"code":0,"msg":"","tips":"","result":1}"""));
        phone.Run(4);
        var heartbeat = phone.ToGuest.Last(e => (string)e["type"] == "invokeHeartbeat");
        Assert.Equal([(string)requests[0]["seq"]], JArray.Parse((string)heartbeat["body"]).Select(s => (string)s));
        Assert.True(other.IsCompleted);

        // Cleared so that Single below finds the repeated request and not the first sending.
        phone.ToGuest.Clear();
        phone.Core.Receive("""{"ver":null,"type":"invokeRecall","seq":"SEQ","count":1,"index":0,"body":"null"}""".Replace("SEQ", (string)requests[0]["seq"]));
        phone.Core.Update();
        // The repeat has to equal the first request as text, including its sequence number, or the
        // reply couldn't be matched to the waiting call.
        Assert.Equal(requests[0].ToString(), phone.ToGuest.Single(e => (string)e["type"] == "invokeService").ToString());

        phone.Core.Receive(TestPhone.Envelope("invokeCallback", (string)requests[0]["seq"], """{"code":0,"msg":"","tips":"","result":{"handleBack":true}}"""));
        phone.Core.Update();
        Assert.True((bool)(await call)["result"]["handleBack"]);
    }

    [Fact]
    public void Malformed_messages_harm_nothing()
    {
        // Covers empty and unfinished JSON, wrong root types, missing fields, a sequence that is
        // no number, a reply to no call, a huge slice count, index 3 where 0 to 2 are valid, an
        // unknown type and nesting 100,000 deep.
        foreach (var text in new[]
        {
            "", "{", "[]", "null", "{}", """{"ver":"2.0","type":"invokeService"}""", TestPhone.Envelope("invokeService", "5", "{"), TestPhone.Envelope("invokeService", "6", "[]"),
            TestPhone.Envelope("invokeService", "x", "{}"), TestPhone.Envelope("invokeCallback", "99", "{}"), TestPhone.Envelope("invokeService", "8", "", int.MaxValue, 5),
            TestPhone.Envelope("invokeService", "9", "", 3, 3), TestPhone.Envelope("strange", "9", "{}"), new string('[', 100_000),
        }) phone.Core.Receive(text);
        phone.Core.Update();
        // Calls 5 and 6 have a readable envelope with a bad body, so they get an answer. The
        // others pass without one.
        Assert.Equal(["5", "6"], phone.ToGuest.Where(e => (string)e["type"] == "invokeCallback").Select(e => (string)e["seq"]));
        Assert.Equal(1, (int)phone.Reply("5")["code"]);
        // A lone half of an emoji can't be encoded as UTF-8, yet the call carrying it must
        // succeed, and so must the next one.
        Assert.Equal(0, (int)phone.Call("LogService", "log", new JObject { ["logLevel"] = 4, ["info"] = "half of a 😀: \ud83d" })["code"]);
        Assert.Equal(0, (int)phone.Call("AppConfig", "getAppInfo")["code"]);
    }

    [Fact]
    public void The_record_keeps_every_message_on_a_line_of_its_own()
    {
        var lines = new StringWriter();
        // The recorder is disposed before the text is read, so anything it still holds has been
        // written.
        using (var recorder = new PipeRecorder(lines) { Frame = 3 })
        {
            recorder.Add("app", TestPhone.Envelope("invokeService", "1", "half \ud83d and\nwhole 😀"));
            recorder.Add("host", "{ broken\n");
        }
        var records = lines.ToString().TrimEnd().Split(Environment.NewLine).Select(line => (JObject)Json.Parse(line)).ToList();
        Assert.Equal((3, "app"), ((int)records[0]["frame"], (string)records[0]["to"]));
        // What can't be parsed is kept as a string, while a valid envelope is stored as an object
        // whose body can be read directly.
        Assert.Equal("{ broken\n", (string)records[1]["message"]);
        Assert.EndsWith("and\nwhole 😀", (string)records[0]["message"]["body"]);
        Assert.Contains("half \\ud83d and", lines.ToString());
    }

    [Fact]
    public void An_open_dialog_answers_when_the_person_has_chosen()
    {
        var seq = phone.Send("WidgetService", "dialog_widget", new JObject { ["title"] = "Sure?" });
        phone.Run(1);
        Assert.Null(phone.Reply(seq));
        // Choosing completes the pending dialog, but the reply still waits for the next Update.
        phone.Ui.DialogAnswer.SetResult("positive");
        phone.Core.Update();
        Assert.Equal("positive", (string)phone.Reply(seq)["result"]);
    }
}
