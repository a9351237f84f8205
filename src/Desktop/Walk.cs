/*
 * Plays a script of JSON lines against the running program, to act as its user and check what
 * comes of it. Each call of Update moves the current step on by one frame; when the step ends,
 * Begin turns the next line into a new one. Steps are iterators that yield while they wait, and
 * measure with time, which starts at 0 for each line. Events, calls and errors gather in lists
 * between frames, for Until and FailOnErrors to look through. A failure stops Update, and Finish
 * turns it into the exit code.
 */
using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using System.Threading.Tasks;
using Engine;
using Host;
using Host.Bridge;
using Host.Pages;
using Host.Services.Speaking;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Desktop;

/// <summary>
/// A person's way through the program, written down: one JSON line after the other. Ends at the last line or at the first that fails.
/// See docs/walks.md.
/// </summary>
sealed partial class Walk
{
    /// <summary>
    /// The most that one frame takes from a line's limit: a frame of 2 seconds counts as 0.1.
    /// </summary>
    const double LongestFrame = 0.1;

    readonly string file;
    readonly string[] lines;
    readonly PhoneApp phone;
    readonly PhoneWindow window;
    /// <summary>
    /// Texts in heard have the form that Until builds, "event name" or "call service/action", and
    /// have to match it exactly.
    /// </summary>
    readonly List<string> heard = [], expectedErrors = [];
    readonly ConcurrentQueue<string> errors = new();
    readonly Dictionary<string, JToken> kept = [];
    /// <summary>
    /// line counts from 0, so messages add 1. listened is the first entry of heard that no "until"
    /// has used up.
    /// </summary>
    int line = -1, listened, marked;
    List<double> rounds = [];
    Task<JObject> asked;
    /// <summary>
    /// Null before the first line and after a blank line or one that begins with #.
    /// </summary>
    IEnumerator<bool> step;
    double time, spent, limit;
    string failure;

    public Walk(string file, PhoneApp phone, PhoneWindow window)
    {
        this.file = file;
        this.phone = phone;
        this.window = window;
        lines = File.ReadAllLines(file);
        phone.Core.GuestEvent += (name, _) => heard.Add("event " + name);
        phone.Core.Logged += Hear;
        Log.Received += (text, _, kind) => Hear(text, kind >= LogKind.Error);
        phone.Core.GuestCalled += (service, action, _) => heard.Add($"call {service}/{action}");
    }

    void Hear(string text, bool isError)
    {
        if (isError)
            errors.Enqueue(text);
    }

    void FailOnErrors()
    {
        // An expected text need only be part of the error. It stays valid for the rest of the
        // walk, but has to be added before the error is checked.
        while (errors.TryDequeue(out string error))
            if (!expectedErrors.Exists(error.Contains))
                throw new WalkFailure($"the program logged an error that no line expects: {error}");
    }

    /// <summary>False when the walk is over.</summary>
    public bool Update(double seconds)
    {
        // As the 3D part's time does; and nobody gives up on a busy computer, which has fewer frames in the same time.
        time += Math.Min(seconds, Loop.LongestDelta);
        spent += Math.Min(seconds, LongestFrame);
        try
        {
            // A step that has ended makes room for the next line within the same frame, and lines
            // without a step are passed over at once.
            while (step == null || !step.MoveNext())
            {
                // What the last step logged is checked before the walk counts as done.
                if (line + 1 == lines.Length)
                    FailOnErrors();
                if (++line >= lines.Length)
                    return false;
                if (lines[line].Trim() is not ("" or ['#', ..]) and var text)
                    Begin(text);
                else
                    step = null;
            }
            FailOnErrors();
            // Looked at only after the step has moved, so a step that ends in a late frame still
            // succeeds.
            if (spent > limit)
                throw new WalkFailure("nothing came of it in time");
            return true;
        }
        catch (Exception e) when (e is WalkFailure or JsonException or InvalidCastException or FormatException or ArgumentException or IOException)
        {
            // Only failures a script can cause are caught here; others go on to the caller. Names
            // the file and line as an editor counts them, with the line's text.
            failure = $"{file}:{line + 1}: {e.Message}\n  {lines[line].Trim()}";
            return false;
        }
    }

    public int Finish()
    {
        // After a full walk line equals lines.Length; anything less means that the window closed
        // while steps were left.
        if (failure == null && line < lines.Length)
            failure = $"{file}:{line + 1}: the program ended before the walk";
        if (failure == null)
            return 0;
        Console.Error.WriteLine(failure);
        try
        {
            Save("failure.png", true);
        }
        catch (IOException e)
        {
            // The walk has failed already, so a picture that can't be saved only adds a message.
            Console.Error.WriteLine(e.Message);
        }
        return 1;
    }

    /// <summary>"$room.owner": what an answer said that was kept as "room".</summary>
    [GeneratedRegex(@"\$(\w+)\.([\w.[\]]+)")]
    private static partial Regex Kept();

    void Begin(string text)
    {
        window.Note(text);
        // Replaced in the raw text before it is parsed: with {"owner":"u1"} kept as "room",
        // "$room.owner" becomes "u1" within its quotes. Dots and brackets right behind the name
        // count as part of the path.
        var what = JObject.Parse(Kept().Replace(text, name => (string)kept[name.Groups[1].Value].SelectToken(name.Groups[2].Value)));
        // The first property decides the step, so it has to come before settings such as "seconds"
        // or "hold".
        string kind = what.Properties().First().Name;
        time = spent = 0;
        // For most steps "seconds" is the time allowed; for "drag" and "pinch" it is how long the
        // movement takes.
        limit = (double?)what["seconds"] ?? (kind == "until" ? 20 : 10);
        // The arguments are read here, but an iterator's body first runs at the next MoveNext in
        // Update, still in this frame and with time at 0.
        step = (kind switch
        {
            "page" => Page((string)what["page"], what["params"]),
            "close" => Close(),
            "tap" => Tap(what["tap"], (double?)what["hold"] ?? 0.08),
            "reveal" => Reveal((string)what["reveal"]),
            "drag" => Drag((JArray)what["drag"], (double?)what["seconds"] ?? 0.3, (double?)what["hold"] ?? 0, (string)what["picture"]),
            "wheel" => Turn((double)what["wheel"], (JArray)what["at"]),
            "pinch" => Pinch((float)what["pinch"], (double?)what["seconds"] ?? 0.4),
            "type" => Do(() => window.Take(new WindowEvent(WindowEventKind.Text) { Text = (string)what["type"] })),
            "key" => Press((string)what["key"]),
            "call" => Call(what),
            "command" => Command((string)what["command"]),
            "ask" => Do(() => asked = phone.Core.Serve((string)what["ask"], (string)what["action"], what["params"])),
            "answer" => Answer(what["answer"]),
            "as" => As(what),
            "microphone" => Do(() => phone.Options.Microphone = Hearing((string)what["microphone"])),
            "error" => Do(() => expectedErrors.Add((string)what["error"])),
            "guests" => Do(() => phone.Core.HasGuests = (bool)what["guests"]),
            "clock" => Do(() => window.Pass((double)what["clock"])),
            "speed" => Do(() => window.Speed = (double)what["speed"]),
            "size" => Do(() => window.Resize((int)what["size"][0], (int)what["size"][1])),
            "measure" => Do(window.MeasureFromHere),
            "event" => Do(() => phone.Core.Guest.PostEvent((string)what["event"], what["body"])),
            "until" => Until((JObject)what["until"]),
            "wait" => Wait((double)what["wait"]),
            "picture" => Do(() => Save((string)what["picture"], (bool?)what["asShown"] != true)),
            "fault" => Do(() => Fault((JObject)what["fault"])),
            "mark" => Do(() => (marked, rounds) = (line, [])),
            "repeat" => Do(() => Repeat((int)what["repeat"], (int?)what["grows"])),
            _ => throw new WalkFailure($"there is no step \"{kind}\""),
        }).GetEnumerator();
        // These last as long as their line says, which may be longer than the usual limit.
        if (kind is "wait" or "drag" or "pinch")
            limit = double.MaxValue;
    }

    void Save(string name, bool inFullLight)
    {
        Directory.CreateDirectory(window.PictureFolder);
        // Only the last part of the name is used, so "a/b.png" is saved as b.png in the picture
        // folder.
        File.WriteAllBytes(Path.Combine(window.PictureFolder, Path.GetFileName(name)), window.TakePicture(inFullLight));
    }

    /// <summary>A microphone that hears a sound file instead of the room; null for none.</summary>
    IMicrophone Hearing(string sound)
    {
        if (sound == null)
            return null;
        // The sound's path is taken from the folder of the walk's file, not from the current one.
        var (samples, channels, rate) = SoundFile.Read(File.ReadAllBytes(Path.Combine(Path.GetDirectoryName(Path.GetFullPath(file)), sound)));
        // Frames times the wanted rate over the file's rate, so one second of sound gives Rate
        // samples. It is reckoned in long, as the product may be too large for an int.
        var heard = new float[(long)samples.Length / channels * IMicrophone.Rate / rate];
        // Takes the frame at or just before each moment, without blending, and of that frame only
        // the first channel.
        for (int i = 0; i < heard.Length; i++)
            heard[i] = samples[(long)i * rate / IMicrophone.Rate * channels];
        return new SpokenSound(heard, phone.Options.Clock);
    }

    static IEnumerable<bool> Do(Action action)
    {
        // The step lasts until the next frame, so the program can respond to the action before the
        // next line begins.
        action();
        yield return true;
    }

    IEnumerable<bool> Page(string scene, JToken parameters)
    {
        while (!phone.Core.GuestReady)
            yield return true;
        phone.Screen.Push(new ScenePage("", scene, parameters ?? new JObject()));
        yield return true;
    }

    /// <summary>The next line may open another page: the 3D part has to have said what it makes of this.</summary>
    IEnumerable<bool> Close()
    {
        phone.Screen.Back();
        while (phone.Screen.IsAskingBack)
            yield return true;
    }

    IEnumerable<bool> Tap(JToken where, double hold)
    {
        float x = 0, y = 0;
        if (where is JArray place)
            (x, y) = ((float)place[0] * window.Width, (float)place[1] * window.Height);
        else
            // What slides in is waited for, what walks about isn't.
            for (double seen = -1; ;)
            {
                // The finger goes down once the place has moved less than one pixel in sum since
                // the last frame, or 0.5 seconds after it was first found. When it vanishes in
                // between, seen goes back to -1 and the wait starts anew.
                var (oldX, oldY) = (x, y);
                if (!TryFind((string)where, out x, out y))
                    seen = -1;
                else if (seen < 0)
                    seen = time;
                else if (MathF.Abs(x - oldX) + MathF.Abs(y - oldY) < 1 || time > seen + 0.5)
                    break;
                yield return true;
            }
        Finger(WindowEventKind.FingerDown, x, y);
        // Even with a hold of 0 at least one frame lies between down and up.
        double until = time + hold;
        do
            yield return true;
        while (time < until);
        Finger(WindowEventKind.FingerUp, x, y);
        yield return true;
    }

    IEnumerable<bool> Reveal(string nameOrText)
    {
        // Asked again each frame until the element can also be found, then followed by 0.4 seconds
        // of waiting before the next line.
        while (!phone.Reveal(nameOrText) || !phone.TryFind(nameOrText, out _))
            yield return true;
        for (double until = time + 0.4; time < until;)
            yield return true;
    }

    /// <summary>The phone's own views lie on top, so they are asked first.</summary>
    bool TryFind(string nameOrText, out float x, out float y, bool leaving = false)
    {
        if (phone.TryFind(nameOrText, out var box))
        {
            (x, y) = (box.MidX, box.MidY);
            return true;
        }
        // The scene counts from the lower left and the window from the top, so y is turned over:
        // 100 in a window 800 high becomes 700.
        bool isThere = SceneElements.TryFind(nameOrText, out var place, leaving) || SceneThings.TryFind(nameOrText, out place);
        (x, y) = (place.X, window.Height - place.Y);
        // What lies behind the phone's views counts as not found, as a finger there would press
        // those instead.
        return isThere && !phone.Covers(x, y);
    }

    void Finger(WindowEventKind kind, float x, float y, int finger = 0) => window.Take(new WindowEvent(kind) { Finger = finger, X = x, Y = y, Seconds = time });

    /// <summary>Between places or things; the finger may rest on the first one before it moves.</summary>
    IEnumerable<bool> Drag(JArray points, double seconds, double hold, string picture)
    {
        var places = new (float X, float Y)[points.Count];
        // All places are settled before the finger goes down. The wait for named ones has its own
        // end at 10 seconds, shared by them all, because Begin lifts the limit for a drag.
        for (int p = 0; p < places.Length; p++)
            if (points[p] is JArray place)
                places[p] = ((float)place[0] * window.Width, (float)place[1] * window.Height);
            else
                while (!TryFind((string)points[p], out places[p].X, out places[p].Y))
                    yield return time < 10 ? true : throw new WalkFailure($"there is no {points[p]}");
        double begin = time + hold;
        Finger(WindowEventKind.FingerDown, places[0].X, places[0].Y);
        while (time < begin + seconds)
        {
            yield return true;
            if (time < begin)
                continue;
            // The way is split evenly by places, not by distance. With three places, half the time
            // gives at = 1, the second place. At the end at = 2, and Min keeps i at 1 with part =
            // 1, so that i + 1 stays within the array. At least two places are needed.
            double at = Math.Clamp((time - begin) / seconds, 0, 1) * (places.Length - 1);
            int i = Math.Min((int)at, places.Length - 2);
            float part = (float)(at - i);
            Finger(WindowEventKind.FingerMove, places[i].X + (places[i + 1].X - places[i].X) * part, places[i].Y + (places[i + 1].Y - places[i].Y) * part);
        }
        // Taken while the finger is still down, so it shows the drag in progress.
        if (picture != null)
            Save(picture, true);
        Finger(WindowEventKind.FingerUp, places[^1].X, places[^1].Y);
        yield return true;
    }

    /// <summary>By notches, one a frame; those above 0 lead back up.</summary>
    IEnumerable<bool> Turn(double notches, JArray at)
    {
        var (x, y) = at == null ? (0.5f, 0.8f) : ((float)at[0], (float)at[1]);
        // 2.5 notches become 1, 1 and 0.5 over three frames, each with the sign of the whole.
        for (double left = Math.Abs(notches); left > 0; left--)
        {
            window.Take(new WindowEvent(WindowEventKind.Wheel)
            {
                X = x * window.Width, Y = y * window.Height, Amount = (float)(Math.Min(left, 1) * Math.Sign(notches)),
            });
            yield return true;
        }
    }

    /// <summary>Two fingers about the middle; above 1 they part.</summary>
    IEnumerable<bool> Pinch(float factor, double seconds)
    {
        // Each finger starts a fifth of the window's width from the middle.
        float middleX = window.Width / 2f, middleY = window.Height * 0.4f, from = window.Width * 0.2f;
        void Both(WindowEventKind kind, float apart)
        {
            Finger(kind, middleX - apart, middleY, 1);
            Finger(kind, middleX + apart, middleY, 2);
        }
        // To pinch together the fingers have to start further out: a factor of 0.5 begins at 0.4
        // of the width and ends at 0.2. The lower bound of 0.2 keeps the start from growing
        // without end.
        if (factor < 1)
            from /= Math.Max(factor, 0.2f);
        Both(WindowEventKind.FingerDown, from);
        while (time < seconds)
        {
            yield return true;
            // The distance goes evenly from 1 to factor times the start; at half the time a factor
            // of 2 gives 1.5.
            Both(WindowEventKind.FingerMove, from * (1 + (factor - 1) * (float)Math.Min(1, time / seconds)));
        }
        Both(WindowEventKind.FingerUp, from * factor);
        yield return true;
    }

    IEnumerable<bool> Press(string key)
    {
        // Down and up come in different frames, so the key is seen as held for one.
        window.Take(new WindowEvent(WindowEventKind.KeyDown) { Text = key });
        yield return true;
        window.Take(new WindowEvent(WindowEventKind.KeyUp) { Text = key });
        yield return true;
    }

    IEnumerable<bool> Call(JObject what)
    {
        while (!phone.Core.GuestReady)
            yield return true;
        var reply = phone.Core.Guest.Call((string)what["call"], (string)what["action"], what["params"], what["options"]);
        while (!reply.IsCompleted)
            yield return true;
        // Without "expect" the step only waits for the reply.
        Expect(reply, what["expect"]);
    }

    /// <summary>As typed into the developers' window.</summary>
    IEnumerable<bool> Command(string typed)
    {
        while (!phone.Core.GuestReady)
            yield return true;
        if (FindCommandHelper.InvokeCommandByName(typed) is { } trouble)
            throw new WalkFailure(trouble);
    }

    /// <summary>What somebody else asks of the server.</summary>
    IEnumerable<bool> As(JObject what)
    {
        Task<JToken> reply;
        // Asks anew each time an answer doesn't hold what "until" names; only the line's time
        // limit ends this.
        do
        {
            reply = phone.Core.Server.Request((string)what["as"], (string)what["method"] ?? "POST", (string)what["path"], (JObject)what["params"]);
            do
                yield return true;
            while (!reply.IsCompleted);
            // Looked at before Result, which would throw an AggregateException that Update doesn't
            // catch.
            if (reply.Exception is { InnerException: var refused })
                throw new WalkFailure($"the server refused: {refused.Message}");
        }
        while (what["until"] is { } awaited && !Holds(reply.Result, awaited));
        // Kept before "expect" is checked, and under a name that a later line may use again with a
        // new value.
        if ((string)what["keep"] is { } name)
            kept[name] = reply.Result;
        if (what["expect"] is { } expected && !Holds(reply.Result, expected))
            throw new WalkFailure($"the answer was {reply.Result.ToString(Formatting.None)}");
    }

    IEnumerable<bool> Answer(JToken expected)
    {
        // The request of "ask" runs on while other lines are played, and several "answer" lines
        // may check the same reply.
        if (asked == null)
            throw new WalkFailure("nothing was asked");
        while (!asked.IsCompleted)
            yield return true;
        Expect(asked, expected);
    }

    static void Expect(Task<JObject> reply, JToken expected)
    {
        // By Holds, {"a":1} is found in {"a":1,"b":2}, but [1] isn't in [1,2], as arrays need the
        // same length and order. Plain values also match by their text, so 5 equals "5".
        if (expected != null && !Holds(reply.Result, expected))
            throw new WalkFailure($"the answer was {reply.Result.ToString(Formatting.None)}");
    }

    /// <summary>Whether everything expected is in there; objects may hold more.</summary>
    static bool Holds(JToken found, JToken expected) => expected switch
    {
        JObject o => found is JObject f && o.Properties().All(p => f.TryGetValue(p.Name, out var value) && Holds(value, p.Value)),
        JArray a => found is JArray f && f.Count == a.Count && a.Zip(f).All(pair => Holds(pair.Second, pair.First)),
        _ => JToken.DeepEquals(found, expected) || found is JValue && found.ToString() == expected.ToString(),
    };

    IEnumerable<bool> Until(JObject what)
    {
        if (what["element"] is { } element)
        {
            while (!TryFind((string)element, out _, out _))
                yield return true;
        }
        else if (what["gone"] is { } gone)
        {
            // A thing that is still sliding out counts as there until it has really gone.
            while (TryFind((string)gone, out _, out _, leaving: true))
                yield return true;
        }
        else
        {
            string message = what["event"] is { } name ? "event " + name : what["call"] is { } service ? $"call {service}/{what["action"]}" : throw new WalkFailure("until what?");
            int at;
            // Searches from listened, not from now, so an event that came during an earlier line
            // still counts.
            while ((at = heard.FindIndex(listened, m => m == message)) < 0)
                yield return true;
            // Uses up the match and all before it: after "until" has found the third entry, an
            // earlier one can't be found any more.
            listened = at + 1;
        }
    }

    IEnumerable<bool> Wait(double seconds)
    {
        while (time < seconds)
            yield return true;
    }

    /// <summary>From the marked line again. After the last ten rounds there may be so many MB more than after the first ten.</summary>
    void Repeat(int times, int? grows)
    {
        const int compared = 10;
        // One reading a round, taken before the jump back; "mark" empties the list.
        rounds.Add(OwnMemory());
        Console.WriteLine($"round {rounds.Count}: {rounds[^1]:0} MB");
        if (rounds.Count < times)
        {
            // Update adds 1 before it reads, so the walk goes on with the line after "mark" and
            // the rounds aren't emptied.
            line = marked;
            return;
        }
        // With fewer than 20 rounds the first ten and the last ten would overlap, so nothing is
        // compared.
        if (grows is not { } most || times < 2 * compared)
            return;
        // Each is the mean of three readings: rounds 8 to 10, and with 30 rounds also 28 to 30.
        double first = Around(compared), last = Around(times);
        Console.WriteLine($"memory: {first:0} MB after the first {compared} rounds, {last:0} MB after the last");
        if (last - first > most)
            throw new WalkFailure($"memory has grown by {last - first:0} MB");

        // A single reading falls before or after a collection by chance.
        double Around(int round) => rounds.Take(round).TakeLast(3).Average();
    }

    /// <summary>In MB; without mapped files where the system tells them apart, as it can drop those at any time.</summary>
    static double OwnMemory()
    {
        const string status = "/proc/self/status", own = "RssAnon:";
        // The status file counts in kB, so "204800 kB" gives 200 MB. Where there is no such line,
        // the whole working set is used, which is in bytes.
        return File.Exists(status) && File.ReadLines(status).FirstOrDefault(l => l.StartsWith(own)) is { } found
            ? double.Parse(found[own.Length..].Replace("kB", ""), System.Globalization.CultureInfo.InvariantCulture) / 1024
            : Environment.WorkingSet / 1048576.0;
    }

    void Fault(JObject fault)
    {
        // An empty object takes back all faults. Otherwise one line sets one kind: "offline" goes
        // before "asset", and anything else is left to the server's faults.
        if (fault.Count == 0)
        {
            phone.Core.Server.Faults.Set([]);
            phone.Core.IsOnline = true;
            PackageFaults.Clear();
        }
        else if ((bool?)fault["offline"] is { } offline)
        {
            phone.Core.IsOnline = !offline;
        }
        else if ((string)fault["asset"] is { } asset)
        {
            PackageFaults.Add(asset, (double?)fault["delay"] ?? 0, (bool?)fault["fail"] ?? false);
        }
        else
        {
            phone.Core.Server.Faults.Set(fault);
        }
    }
}

/// <summary>
/// Thrown by a step to end the walk; Update turns its message into the failure that Finish prints.
/// </summary>
sealed class WalkFailure(string message) : Exception(message);
