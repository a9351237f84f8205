/*
 * Plays the host that the program talks to in JSON envelopes. What the program sends comes through
 * HostEndpoint.Receiver into Take, which records it and queues a reply if it is a call. Replies
 * share one queue with the calls and events that a test makes, and Deliver empties that queue in
 * the Messages phase of a frame, so a test must run a frame before the program hears anything. The
 * endpoint's slots are static: dispose of one host before making the next, or the late Dispose
 * takes the Receiver from the new one.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Newtonsoft.Json.Linq;

namespace Boot.Tests;

/// <summary>The host's end of the pipe, speaking envelopes. It answers at the beginning of the next frame.</summary>
public sealed class FakeHost : IDisposable
{
    readonly Queue<string> leaving = new();
    readonly Dictionary<string, Func<JToken, object>> answers = [];
    /// <summary>
    /// Raised before use, so the first call has seq "1". The replies are found in Replies by that
    /// text.
    /// </summary>
    int lastSeq;

    public FakeHost()
    {
        HostEndpoint.Receiver = Take;
        HostEndpoint.Store = new FakeStore();
        Loop.Add(FramePhase.Messages, Deliver);
    }

    /// <summary>Everything that arrived, as envelopes.</summary>
    public readonly List<JObject> Arrived = [];

    /// <summary>"service/action" of the calls, and the names of the events, in order.</summary>
    public readonly List<string> Told = [];

    /// <summary>Replies to our own calls by their seq.</summary>
    public readonly Dictionary<string, JToken> Replies = [];

    /// <summary>Calls without an answer set here succeed with null; one that answers null itself never gets a reply.</summary>
    public FakeHost On(string call, Func<JToken, object> answer)
    {
        // A later answer for the same "service/action" replaces the earlier one, so a test can
        // change its mind between calls.
        answers[call] = answer;
        return this;
    }

    public FakeHost On(string call, object result) => On(call, _ => Success(result));

    public static object Success(object result) => new { code = 0, msg = "success", tips = "", result };

    /// <summary>
    /// The body travels as JSON text inside the JSON, which is why Take parses twice. A string is
    /// taken as ready JSON and isn't encoded again.
    /// </summary>
    public static string Envelope(string type, object seq, object body, int count = 1, int index = 0) =>
        Json.Write(new { ver = "2.0", type, seq, count, index, body = body as string ?? Json.Write(body) });

    public string Call(string service, string action, object parameters = null)
    {
        string seq = (++lastSeq).ToString();
        leaving.Enqueue(Envelope("invokeService", seq, new { name = service, @params = new { action, @params = parameters, options = (object)null } }));
        return seq;
    }

    public string Event(string name, object body) => Call("unityxevent", "any", new { name, body });

    public void Send(string envelope) => leaving.Enqueue(envelope);

    public void Dispose()
    {
        Loop.Remove(FramePhase.Messages, Deliver);
        HostEndpoint.Receiver = null;
    }

    void Deliver()
    {
        // The count is taken before the first delivery. If two envelopes wait and the first makes
        // the program call the host, the reply becomes the third and stays for the next frame;
        // looping until the queue is empty could go on for ever when both sides keep answering.
        for (int left = leaving.Count; left > 0; left--)
            HostEndpoint.Deliver(leaving.Dequeue());
    }

    void Take(string text)
    {
        var envelope = (JObject)Json.Parse(text);
        Arrived.Add(envelope);
        // A part of a longer message is kept in Arrived but neither joined nor answered, since its
        // body needn't be whole JSON.
        if ((int)envelope["count"] > 1)
            return;
        string seq = (string)envelope["seq"];
        var body = Json.Parse((string)envelope["body"]);
        if ((string)envelope["type"] == "invokeCallback")
            Replies[seq] = body;
        if ((string)envelope["type"] != "invokeService")
            return;
        string call = $"{body["name"]}/{body["params"]["action"]}";
        // Posted events all come through the same call, so the event's own name is noted instead.
        // The answer is still looked up under "xevent/postEvent".
        Told.Add(call == "xevent/postEvent" ? (string)body["params"]["params"]["name"] : call);
        object reply = answers.TryGetValue(call, out var answer) ? answer(body["params"]["params"]) : Success(null);
        if (reply != null)
            leaving.Enqueue(Envelope("invokeCallback", seq, reply));
    }

    public sealed class FakeStore : IHostStore
    {
        readonly Dictionary<string, object> values = [];

        /// <summary>
        /// The type must match exactly: an int saved under a key and read with GetLong gives the
        /// fallback, because a boxed int is not a long.
        /// </summary>
        T Get<T>(string key, T otherwise) => values.TryGetValue(key, out var value) && value is T t ? t : otherwise;

        public void SaveBoolean(string key, bool value) => values[key] = value;
        public void SaveString(string key, string value) => values[key] = value;
        public void SaveFloat(string key, float value) => values[key] = value;
        public void SaveInt(string key, int value) => values[key] = value;
        public void SaveLong(string key, long value) => values[key] = value;
        public bool GetBoolean(string key, bool otherwise) => Get(key, otherwise);
        public string GetString(string key, string otherwise) => Get(key, otherwise);
        public float GetFloat(string key, float otherwise) => Get(key, otherwise);
        public int GetInt(string key, int otherwise) => Get(key, otherwise);
        public long GetLong(string key, long otherwise) => Get(key, otherwise);
        public void DeleteValue(string key) => values.Remove(key);
        public void DeleteAll() => values.Clear();
    }
}
