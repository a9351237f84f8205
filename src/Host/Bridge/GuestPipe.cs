/*
 * Carries calls both ways between the phone app and the 3D part as numbered JSON envelopes, cut
 * into slices when they are long. Receive only stores a text; Read joins the slices and then
 * serves a request, completes a waiting call or repeats a recalled one. Queue lays out envelopes,
 * and Write sends them. Apart from arrived, the collections have no locking, so Call, Read, Write
 * and the continuation after an answer belong on one thread.
 */
using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Threading.Tasks;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Host.Bridge;

/// <summary>Answers one call of the 3D part with {code, msg, tips, result}.</summary>
/// <param name="user">For whom it was begun; null for what concerns nobody.</param>
public delegate Task<JObject> AnswerGuest(string service, string action, JToken parameters, JToken options, string user);

/// <summary>
/// The phone app's end of the message pipe. Texts wait on both sides until the frame asks for them with
/// <see cref="Read"/> and <see cref="Write"/>, so nothing is answered inside the sending call.
/// </summary>
public sealed class GuestPipe(Action<string> send, AnswerGuest answer, Action<string> log, PipeRecorder recorder = null) : IGuest
{
    public const int SliceLength = 0x100000;
    const string Request = "invokeService", Reply = "invokeCallback", Heartbeat = "invokeHeartbeat", Recall = "invokeRecall";
    static readonly TimeSpan BetweenHeartbeats = TimeSpan.FromSeconds(3);

    readonly ConcurrentQueue<string> arrived = new();
    readonly Queue<string> leaving = new();
    /// <summary>
    /// Calls without a reply yet, sorted so that the heartbeat lists the lowest number first.
    /// </summary>
    readonly SortedDictionary<long, Awaited> awaited = [];
    readonly ChunkJoiner joiner = new();
    readonly SeenNumbers served = new();
    /// <summary>
    /// Calls and heartbeats draw from the same count; replies and recalls carry the number of the
    /// message they concern.
    /// </summary>
    long lastSeq;
    TimeSpan lastHeartbeat;

    /// <summary>
    /// Body is kept so that a recalled call can be sent again unchanged.
    /// </summary>
    sealed record Awaited(string Body, TaskCompletionSource<JObject> Done);

    /// <summary>Any thread may bring a text.</summary>
    public void Receive(string text)
    {
        recorder?.Add("host", text);
        arrived.Enqueue(text);
    }

    public Task<JObject> Call(string service, string action, JToken parameters = null, JToken options = null)
    {
        var body = Json.Text(new JObject
        {
            ["name"] = service,
            ["params"] = new JObject { ["action"] = action, ["params"] = parameters, ["options"] = options },
        });
        // Continuations may run right inside SetResult, and so in the middle of Read.
        var call = new Awaited(body, new TaskCompletionSource<JObject>());
        awaited.Add(++lastSeq, call);
        Queue(Request, lastSeq.ToString(CultureInfo.InvariantCulture), body);
        return call.Done.Task;
    }

    /// <summary>
    /// An event is a call whose answer nobody looks at; it still waits in awaited until a reply
    /// comes.
    /// </summary>
    public void PostEvent(string name, JToken body = null) =>
        _ = Call("unityxevent", "postEvent", new JObject { ["name"] = name, ["body"] = body });

    /// <summary>Takes in everything that has arrived.</summary>
    public void Read()
    {
        // The count is taken once, so texts that arrive during the loop wait for the next Read and
        // can't keep this one going.
        for (var left = arrived.Count; left > 0 && arrived.TryDequeue(out var text); left--)
        {
            // One bad text is logged and the rest are still read.
            try { Take(text); }
            catch (Exception e) { log("Unreadable message from the 3D part: " + e.Message); }
        }
    }

    /// <summary>Hands over everything that is to leave, and now and then the list of calls that still wait.</summary>
    public void Write(TimeSpan now)
    {
        if (now - lastHeartbeat >= BetweenHeartbeats)
        {
            lastHeartbeat = now;
            var waiting = new JArray();
            foreach (var seq in awaited.Keys) waiting.Add(seq.ToString(CultureInfo.InvariantCulture));
            Queue(Heartbeat, (++lastSeq).ToString(CultureInfo.InvariantCulture), Json.Text(waiting));
            // The joiner counts its patience in sweeps, so sweeping belongs to the heartbeat: a
            // message without new slices is recalled from the second sweep on and dropped at the
            // sixth, after roughly 18 seconds. Doing this on every Write would drop it within a
            // few frames.
            foreach (var (type, seq) in joiner.Sweep())
                if (type == Request) Queue(Recall, seq, "null");
        }
        // Comes last, so that a heartbeat and recalls queued above leave in the same call.
        while (leaving.TryDequeue(out var text))
        {
            recorder?.Add("app", text);
            send(text);
        }
    }

    void Take(string text)
    {
        var envelope = (JObject)Json.Parse(text);
        var type = (string)envelope["type"];
        var seq = (string)envelope["seq"];
        if (!joiner.Add(type, seq, (int)envelope["count"], (int)envelope["index"], (string)envelope["body"], out var body))
        {
            log($"Refused a slice of message {type} {seq}");
            return;
        }
        // Slices are still missing.
        if (body == null) return;
        switch (type)
        {
            case Request: Serve(seq, body); break;
            case Reply: Complete(seq, body); break;
            case Recall:
                // Sends the whole call again under its old number; a call that has been answered
                // is no longer in awaited and is passed over.
                if (long.TryParse(seq, out var number) && awaited.TryGetValue(number, out var call)) Queue(Request, seq, call.Body);
                break;
            default: log("Unknown kind of message: " + type); break;
        }
    }

    async void Serve(string seq, string body)
    {
        if (!long.TryParse(seq, out var number) || number < 1)
        {
            log("A call without a number: " + seq);
            return;
        }
        // A recalled call can arrive twice. The number is noted before the answer is awaited, so a
        // repeat that comes meanwhile isn't carried out again either.
        if (!served.Add(number)) return;
        JObject reply;
        try
        {
            var call = (JObject)Json.Parse(body);
            var parameters = (JObject)call["params"];
            reply = await answer((string)call["name"], (string)parameters["action"], parameters["params"], parameters["options"], (string)parameters["user"]);
        }
        catch (Exception e)
        {
            log($"Call {seq} failed: {e}");
            // The caller gets a failure as a reply with code 1, instead of waiting for one that
            // doesn't come.
            reply = new JObject { ["code"] = 1, ["msg"] = e.Message, ["tips"] = "", ["result"] = null };
        }
        Queue(Reply, seq, Json.Text(reply));
    }

    void Complete(string seq, string body)
    {
        // Removing the entry first means that a second reply to the same call finds nothing and is
        // ignored.
        if (!long.TryParse(seq, out var number) || !awaited.Remove(number, out var call)) return;
        JObject reply = null;
        try { reply = Json.Parse(body) as JObject; }
        catch (JsonException e) { log($"Unreadable reply to call {seq}: {e.Message}"); }
        // A reply that isn't a JSON object also ends the call, with code 1, so the awaiting code
        // sees a failed answer and not an exception.
        call.Done.SetResult(reply ?? new JObject { ["code"] = 1, ["msg"] = "unreadable reply", ["tips"] = "", ["result"] = null });
    }

    void Queue(string type, string seq, string body)
    {
        // Rounds up: 1,048,576 characters make one slice, 1,048,577 make two. An empty body still
        // makes one, or nothing would be sent.
        var count = Math.Max(1, (body.Length + SliceLength - 1) / SliceLength);
        for (var index = 0; index < count; index++)
        {
            var from = index * SliceLength;
            // The last slice takes only what is left.
            var length = Math.Min(SliceLength, body.Length - from);
            // Room for the slice, a quarter more for escaped characters and 100 for the envelope;
            // the builder grows if that is too little.
            var text = new StringWriter(new System.Text.StringBuilder(length + length / 4 + 100), CultureInfo.InvariantCulture);
            using var json = new JsonTextWriter(text);
            json.WriteStartObject();
            json.WritePropertyName("ver");
            json.WriteValue("2.0");
            json.WritePropertyName("type");
            json.WriteValue(type);
            json.WritePropertyName("seq");
            json.WriteValue(seq);
            json.WritePropertyName("count");
            json.WriteValue(count);
            json.WritePropertyName("index");
            json.WriteValue(index);
            json.WritePropertyName("body");
            json.WriteValue(count == 1 ? body : body.Substring(from, length));
            json.WriteEndObject();
            leaving.Enqueue(text.ToString());
        }
    }
}
