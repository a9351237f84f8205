/*
 * Tests how SafePipe carries requests and replies as numbered JSON envelopes of limited size. A
 * test builds a pipe over the two lists below, feeds in envelope texts through Incomming as the
 * host would, and then reads what was sent and which requests were served. The cases cover cutting
 * and joining, bad input, repeats, heartbeats and recalls. The last two tests drive a whole
 * ServiceBus to bound the time and memory of calls.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using Newtonsoft.Json.Linq;
using Xunit;
using Xunit.Abstractions;

namespace Boot.Tests.Bridge;

public class PipeTests(ITestOutputHelper output) : FreshStart
{
    const int Most = SplitMessage.messageMaxSize;

    /// <summary>
    /// Both lists belong to the test and not to a pipe, so pipes made one after another share them;
    /// hence the sent.Clear() calls between phases. xUnit makes a new instance for each test, which
    /// starts them empty.
    /// </summary>
    readonly List<JObject> sent = [];
    readonly List<JToken> served = [];
    /// <summary>
    /// Looked up at each request, so a test can replace it after its pipe is built.
    /// </summary>
    SafePipe.Listener serve = (_, reply) => reply("ok");

    SafePipe Pipe() => new(text => sent.Add((JObject)Json.Parse(text)), (body, reply) =>
    {
        served.Add(body);
        serve(body, reply);
    });

    static string Request(object seq, string body, int count = 1, int index = 0) => FakeHost.Envelope("invokeService", seq, body, count, index);

    string[] Types() => sent.Select(e => $"{e["type"]} {e["seq"]}").ToArray();

    [Theory]
    [InlineData(Most, 1)]
    [InlineData(Most + 1, 2)]
    public void A_body_is_cut_at_its_limit(int length, int chunks)
    {
        // The two characters left out are the quotes JSON puts around the text: a body of exactly
        // Most fits one envelope, one character more needs a second.
        Pipe().Send(new string('a', length - 2), null);
        Assert.Equal(chunks, sent.Count);
        Assert.Equal(Enumerable.Range(0, chunks), sent.Select(e => (int)e["index"]));
        Assert.Equal(["ver", "type", "seq", "count", "index", "body"], sent[0].Properties().Select(p => p.Name));
        Assert.Equal(length, sent.Sum(e => ((string)e["body"]).Length));
    }

    [Fact]
    public void Long_messages_survive_disorder_repeats_and_a_cut_emoji()
    {
        // Each cut falls into the middle of a character pair.
        string text = new string('x', Most - 2) + "😀" + new string('y', Most - 2) + "😀 2024-01-01T00:00:00Z";
        var other = Pipe();
        other.Send(text, null);
        Assert.Equal(3, sent.Count);
        // The opening quote and Most - 2 letters fill Most - 1 places, so the emoji's first half
        // ends envelope 0 and its second half opens envelope 1. The next cut falls the same way.
        Assert.True(char.IsHighSurrogate(((string)sent[0]["body"])[^1]));
        var envelopes = sent.Select(e => Json.Write(e)).ToArray();
        sent.Clear();

        var pipe = Pipe();
        string reply = null;
        pipe.Send("call", body => reply = (string)body);
        // The last piece comes first and piece 0 comes twice, and none of this may complete the
        // text. Sending each piece as request and as reply shows that pieces are gathered by type
        // as well as by number.
        foreach (int i in new[] { 2, 0, 0 })
        {
            pipe.Incomming(envelopes[i]);
            // A long reply of the same number arrives meanwhile.
            pipe.Incomming(envelopes[i].Replace("invokeService", "invokeCallback"));
        }
        Assert.Empty(served);
        pipe.Incomming(envelopes[1]);
        pipe.Incomming(envelopes[1].Replace("invokeService", "invokeCallback"));
        Assert.Equal(text, (string)Assert.Single(served));
        Assert.Equal(text, reply);
        Assert.Empty(Errors);
    }

    [Fact]
    public void Broken_envelopes_are_dropped_and_the_pipe_works_on()
    {
        var pipe = Pipe();
        // Five faults with one error each: no JSON, missing fields, a broken body, an empty number
        // on a divided message, and index 2 where a count of 2 allows 0 and 1.
        pipe.Incomming("no json");
        pipe.Incomming("{\"type\":\"invokeService\"}");
        pipe.Incomming(Request(1, "{broken"));
        pipe.Incomming(Request("", "1", count: 2));
        pipe.Incomming(Request(2, "1", count: 2, index: 2));
        Assert.Equal(5, Errors.Count);
        pipe.Incomming(Request(3, "1", count: 0));
        Assert.Equal(5, Errors.Count);
        // None of these hundred messages gets its second half. The 36 errors fit a limit of 64
        // unfinished messages: 100 - 64 = 36.
        for (int i = 0; i < 100; i++)
            pipe.Incomming(Request(100 + i, "1", count: 2));
        Assert.Equal(5 + 36, Errors.Count);
        pipe.Incomming(Request(4, "1"));
        Assert.Single(served);
    }

    [Fact]
    public void A_request_is_served_once_and_always_answered()
    {
        Expect("Exception: SafePipeSystem Receiver Incomming : boom");
        var pipe = Pipe();
        serve = (_, reply) =>
        {
            reply(new { a = 1 });
            reply("again");
        };
        pipe.Incomming(Request(7, "{}"));
        pipe.Incomming(Request("7", "{}"));
        Assert.Single(served);
        Assert.Equal("{\"a\":1}", (string)Assert.Single(sent)["body"]);
        Assert.Contains(Debugs, d => d.Contains("Response duplicated!"));

        serve = (_, _) => throw new Exception("boom");
        pipe.Incomming(Request(8, "{}"));
        // A listener that throws still produces an answer, the JSON of an empty string, so the
        // host is not left waiting.
        Assert.Equal(("8", "\"\""), ((string)sent[1]["seq"], (string)sent[1]["body"]));
    }

    [Fact]
    public void Heartbeats_bring_back_what_was_lost()
    {
        var pipe = Pipe();
        SafePipe.SendResponse late = null;
        pipe.Incomming(Request(1, "{}"));
        serve = (_, reply) => late = reply;
        pipe.Incomming(Request(2, "{}"));
        sent.Clear();

        // The host lists the numbers it still waits for. 1 was answered, so its reply goes out
        // again; 2 is still being served, so nothing is sent; 9 never arrived, so the pipe asks
        // for it.
        pipe.Incomming(FakeHost.Envelope("invokeHeartbeat", 3, new object[] { 1, "2", "9" }));
        Assert.Equal(["invokeCallback 1", "invokeRecall 9"], Types());
        Assert.Equal((JTokenType.Null, "null"), (sent[1]["ver"].Type, (string)sent[1]["body"]));

        // With an empty list the host no longer waits for 2: the open session is dropped with an
        // error, and its late reply goes nowhere.
        pipe.Incomming(FakeHost.Envelope("invokeHeartbeat", 4, Array.Empty<int>()));
        Assert.Contains("Unexpect drop session!", Assert.Single(Errors));
        sent.Clear();
        late("too late");
        Assert.Empty(sent);
    }

    [Fact]
    public void A_recalled_request_is_sent_again_as_it_was()
    {
        var pipe = Pipe();
        var body = new Dictionary<string, int> { ["a"] = 1 };
        int replies = 0;
        pipe.Send(body, _ => replies++);
        // Changed after sending, to prove that a recall repeats the text as first sent.
        body["a"] = 2;
        pipe.Send("other", null);
        pipe.Incomming(FakeHost.Envelope("invokeRecall", 1, "null"));
        Assert.Equal(Json.Write(sent[0]), Json.Write(sent[2]));

        // The first reply settles call 1, so the second is ignored and the recall finds nothing to
        // repeat.
        pipe.Incomming(FakeHost.Envelope("invokeCallback", 1, "{}"));
        pipe.Incomming(FakeHost.Envelope("invokeCallback", 1, "{}"));
        pipe.Incomming(FakeHost.Envelope("invokeRecall", 1, "null"));
        Assert.Equal(1, replies);
        Assert.Equal(3, sent.Count);
    }

    [Fact]
    public void Small_calls_cost_little()
    {
        string reply = FakeHost.Envelope("invokeCallback", "SEQ", FakeHost.Success(new { id = 1 }));
        ServiceBus bus = null;
        string arrived = null;
        bus = new ServiceBus(text => arrived = text);
        int done = 0;
        void Call(int i)
        {
            bus.CallService("Service", "action", new { id = i }, "").AddCallback((JToken _) => done++);
            string seq = (string)Json.Parse(arrived)["seq"];
            bus.Incomming(reply.Replace("SEQ", seq));
        }
        // This round is not measured, which keeps JIT compilation and first-use setup out of the
        // timing.
        for (int i = 0; i < 2000; i++)
            Call(i);
        var watch = Stopwatch.StartNew();
        for (int i = 0; i < 2000; i++)
            Call(i);
        double each = watch.Elapsed.TotalMilliseconds / 2000;
        output.WriteLine($"{each:0.0000} ms a call and its reply");
        Assert.Equal(4000, done);
        // A hundredth of this on a free machine.
        Assert.True(each < 10, $"{each} ms a call");
    }

    sealed class Row
    {
        public string id, name;
        public float[] place;
    }

    [Fact]
    public void A_reply_of_five_megabytes_stays_affordable()
    {
        var rows = Enumerable.Range(0, 50_000).Select(i => new Row { id = "item" + i, name = "a \"name\" of some length, and then a little more", place = [i, 0.5f, i * 0.25f] });
        string body = Json.Write(new { code = 0, msg = "", tips = "", result = rows });
        var envelopes = new List<string>();
        SplitMessage.Write(new SendInvoker { ver = "2.0", type = "invokeCallback", seq = "1", body = body }, envelopes.Add);

        var bus = new ServiceBus(_ => { });
        Row[] got = null;
        bus.CallService("S", "a", null, null).AddCallback((JToken result) => got = Json.Read<Row[]>(result));
        // The counter covers the current thread only, which is enough as long as Incomming does
        // its work on the calling thread.
        long before = GC.GetAllocatedBytesForCurrentThread();
        foreach (string envelope in envelopes)
            bus.Incomming(envelope);
        double allocated = (GC.GetAllocatedBytesForCurrentThread() - before) / 1e6, megabytes = body.Length / 1e6;
        Assert.Equal(50_000, got.Length);
        output.WriteLine($"{megabytes:0.0} MB, {allocated:0} MB allocated");
        // Length counts characters, so the limit amounts to 60 allocated bytes for each character
        // of the body.
        Assert.InRange(allocated, 0, 60 * megabytes);
    }
}
