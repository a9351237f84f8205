/*
 * Gives the screen tests a phone to operate and a 3D part to listen in on. Hand owns a
 * PhoneScreen, finds things by name, sends touches and moves the display's time on by hand, so
 * nothing changes with time unless a test runs it. ListeningGuest is connected by the test and
 * logs calls and events in one list, in the order they come, with answers, refusals and delays set
 * beforehand.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Pages;
using Host.Shell;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Host.Tests.Shell;

/// <summary>A phone screen with a hand that taps what it sees.</summary>
sealed class Hand
{
    public readonly PhoneScreen Screen = new(new PhoneOptions { ContentFolder = "none" });

    public Hand()
    {
        Screen.Display.Resize(390, 844);
        Run(0.1);
    }

    /// <summary>
    /// Simulated time in frames of a sixtieth of a second, without real waiting. Any positive time
    /// gives at least one frame, zero gives none.
    /// </summary>
    public void Run(double seconds)
    {
        for (var left = seconds; left > 0; left -= 1 / 60.0) Screen.Display.Update(1 / 60f);
    }

    public bool Sees(string name) => Screen.Display.TryFind(name, out _);

    public void Tap(string name)
    {
        // Fails here when the name isn't found, so a tap also checks that its target is there.
        if (!Screen.Display.TryFind(name, out var box)) throw new InvalidOperationException("nothing to tap: " + name);
        Tap(box.MidX, box.MidY);
    }

    public void Tap(float x, float y)
    {
        Screen.Display.Touch(new Touch(1, TouchKind.Down, x, y));
        Run(0.05);
        Screen.Display.Touch(new Touch(1, TouchKind.Up, x, y));
        // Each tap moves time on by about 0.65 seconds in all, which matters to tests that count
        // on something being still under way.
        Run(0.6);
    }

    public void Drag(float x, float y, float toX, float toY)
    {
        Screen.Display.Touch(new Touch(1, TouchKind.Down, x, y));
        for (var i = 1; i <= 10; i++)
        {
            Screen.Display.Touch(new Touch(1, TouchKind.Move, x + (toX - x) * i / 10, y + (toY - y) * i / 10));
            // Less than a frame, so each of the ten moves gets exactly one. No time runs after the
            // release, unlike after a tap.
            Run(0.016);
        }
        Screen.Display.Touch(new Touch(1, TouchKind.Up, toX, toY));
    }
}

/// <summary>A 3D part that writes down what it hears and answers at once.</summary>
sealed class ListeningGuest : IGuest
{
    public readonly List<string> Heard = [];
    public readonly Dictionary<string, JToken> Answers = [];

    /// <summary>Codes of actions that fail.</summary>
    public readonly Dictionary<string, int> Refusals = [];
    /// <summary>
    /// Parameters of the latest call without a ContainerId; events leave it alone.
    /// </summary>
    public JToken Last;
    (string Action, Task Until)? held;

    /// <summary>The next call of this action is answered when the task ends.</summary>
    public TaskCompletionSource Hold(string action)
    {
        var until = new TaskCompletionSource();
        held = (action, until.Task);
        return until;
    }

    public async Task<JObject> Call(string service, string action, JToken parameters = null, JToken options = null)
    {
        var of = parameters?["ContainerId"];
        // Pages that open and close beside what is looked at.
        if (of == null) Last = parameters;
        var previous = (string)parameters?["PreviousContainerId"];
        // Gives "onPause page1" without a previous page, "onFinish page1 -" when it is empty and
        // "onFinish page2 page1" when it is named.
        Heard.Add(of == null ? action : $"{action} {of}{(previous is null ? "" : previous == "" ? " -" : " " + previous)}");
        if (held is { } one && one.Action == action)
        {
            // Let go before waiting, so a second call of the same action is answered at once.
            held = null;
            await one.Until;
        }
        // Looked up after the wait, so an answer set meanwhile still counts. The code is 0 unless
        // a refusal was set.
        return new JObject { ["code"] = Refusals.GetValueOrDefault(action), ["result"] = Answers.GetValueOrDefault(action) };
    }

    public void PostEvent(string name, JToken body = null) => Heard.Add(body == null ? name : $"{name} {body.ToString(Formatting.None)}");

    /// <summary>
    /// Empties the log, so the next check sees only what came after this one.
    /// </summary>
    public string[] Take()
    {
        var all = Heard.ToArray();
        Heard.Clear();
        return all;
    }
}
