/*
 * Runs a real HostCore in a temporary folder and plays the 3D part, the clock and the screen
 * around it, so that tests can talk to it as the app would. Send wraps a call in an envelope, Call
 * runs frames until Reply finds the answer among the messages in ToGuest, and Run lets time pass.
 * TestClock moves only when told to, and TestUi records or answers what would be shown. Restart
 * replaces the core but keeps the folder, which shows what survives.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Tests.Inside;

/// <summary>A phone app with an empty store, and a 3D part that speaks envelopes.</summary>
sealed class TestPhone : IDisposable
{
    /// <summary>
    /// Replaced by Restart, so a test should read it anew afterwards and not keep the old one.
    /// </summary>
    public HostCore Core { get; private set; }
    public PhoneOptions Options { get; private set; }
    public readonly TestClock Clock = new();
    public readonly TestUi Ui = new();
    /// <summary>
    /// All that the core has sent since the last start, already parsed. Reply and Calls search it
    /// without removing anything.
    /// </summary>
    public readonly List<JObject> ToGuest = [];
    readonly string folder = Directory.CreateTempSubdirectory("phone").FullName;
    int lastSeq;

    public TestPhone(Action<string> prepareContent = null)
    {
        var content = Directory.CreateDirectory(Path.Combine(folder, "content")).FullName;
        // Has to happen before Start, because the core is given this folder when it is made.
        prepareContent?.Invoke(content);
        Start();
    }

    void Start() =>
        Core = new HostCore(Options = new PhoneOptions { DataFolder = Path.Combine(folder, "data"), ContentFolder = Path.Combine(folder, "content"), Clock = Clock, WorldFolder = Worlds.Folder }, Ui,
            text => ToGuest.Add((JObject)Json.Parse(text)));

    /// <param name="meanwhile">Happens while the phone is off.</param>
    public void Restart(Action meanwhile = null)
    {
        // The core is closed first, so that "meanwhile" can change files that are no longer in
        // use.
        Core.Dispose();
        meanwhile?.Invoke();
        ToGuest.Clear();
        // Numbers begin again at 1, so the old messages had to go as well; otherwise an old reply
        // "1" would be taken for the new one.
        lastSeq = 0;
        Start();
    }

    public string Folder => folder;

    /// <param name="user">For whom the 3D part began it.</param>
    public string Send(string service, string action, JToken parameters = null, JToken options = null, string user = null)
    {
        var seq = (++lastSeq).ToString();
        // The body is itself JSON, put into the envelope as text, so it is written out twice.
        var body = new JObject { ["name"] = service, ["params"] = new JObject { ["action"] = action, ["params"] = parameters, ["options"] = options, ["user"] = user } };
        Core.Receive(Envelope("invokeService", seq, Json.Text(body)));
        return seq;
    }

    /// <summary>Calls and runs frames until the reply is there.</summary>
    public JObject Call(string service, string action, JToken parameters = null, JToken options = null, string user = null)
    {
        var seq = Send(service, action, parameters, options, user);
        var since = System.Diagnostics.Stopwatch.StartNew();
        // Goes on while either limit is unmet: at least 200 frames and at least ten real seconds.
        // The Clock stands still meanwhile.
        for (var frame = 0; frame < 200 || since.Elapsed.TotalSeconds < 10; frame++)
        {
            Core.Update();
            if (Reply(seq) is { } reply) return reply;
            // The first 20 frames only yield; after that 5 ms each leave time for work on other
            // threads.
            System.Threading.Thread.Sleep(frame < 20 ? 0 : 5);
        }
        throw new TimeoutException($"{service}.{action} was not answered.");
    }

    public JToken Request(string path, JObject parameters = null, string method = "GET") =>
        Call("NAServerReq", "request", new JObject { ["path"] = path, ["parameters"] = parameters, ["timeout"] = 10 }, new JObject { ["method"] = method });

    /// <summary>What the phone's own pages ask.</summary>
    public JToken Ask(string path, JObject parameters = null) => Core.Ask(path, parameters).GetAwaiter().GetResult();

    public JObject Reply(string seq)
    {
        // A long reply comes in slices that are no valid JSON by themselves. They are put in order
        // by index and joined before parsing. Null means that nothing has come yet.
        var slices = ToGuest.Where(e => (string)e["type"] == "invokeCallback" && (string)e["seq"] == seq).OrderBy(e => (int)e["index"]).ToList();
        return slices.Count == 0 ? null : (JObject)Json.Parse(string.Concat(slices.Select(e => (string)e["body"])));
    }

    /// <summary>Calls of the phone app to the 3D part, as service, action and parameters.</summary>
    public List<(string Service, string Action, JToken Parameters)> Calls() => ToGuest
        .Where(e => (string)e["type"] == "invokeService")
        .Select(e => (JObject)Json.Parse((string)e["body"]))
        .Select(b => ((string)b["name"], (string)b["params"]["action"], b["params"]["params"])).ToList();

    public void Run(double seconds)
    {
        for (var passed = 0.0; passed < seconds; passed += 0.1)
        {
            // Time moves before the update, so the frame already sees it. Steps of 0.1 let things
            // fall due one after another and not in one leap.
            Clock.Advance(0.1);
            Core.Update();
        }
    }

    public static string Envelope(string type, string seq, string body, int count = 1, int index = 0) =>
        Json.Text(new JObject { ["ver"] = "2.0", ["type"] = type, ["seq"] = seq, ["count"] = count, ["index"] = index, ["body"] = body });

    public void Dispose()
    {
        // The core goes first, as it may still hold files in the folder.
        Core.Dispose();
        Directory.Delete(folder, true);
    }
}

sealed class TestClock : TimeProvider
{
    long ticks = new DateTime(2026, 6, 1, 12, 0, 0, DateTimeKind.Utc).Ticks;

    /// <summary>
    /// Must fit GetTimestamp, which counts in the same ticks; elapsed times would come out wrong
    /// otherwise.
    /// </summary>
    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp() => ticks;

    public override DateTimeOffset GetUtcNow() => new(ticks, TimeSpan.Zero);

    public void Advance(double seconds) => ticks += TimeSpan.FromSeconds(seconds).Ticks;
}

sealed class TestUi : IPhoneUi
{
    public readonly List<string> Toasts = [];
    /// <summary>
    /// Dialogs wait until a test sets this. It can be set only once, and later dialogs then get the
    /// same answer at once.
    /// </summary>
    public readonly TaskCompletionSource<string> DialogAnswer = new();

    public void Toast(string text) => Toasts.Add(text);

    public Task<string> Dialog(JObject request) => DialogAnswer.Task;

    public Task<JToken> Widget(string action, JObject request) => Task.FromResult<JToken>(new JObject { ["shown"] = action });

    public Task<JToken> OpenPage(string route, JObject parameters) => Task.FromResult<JToken>(route);

    public Task Pop() => Task.CompletedTask;
}
