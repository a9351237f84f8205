/*
 * Tests the service bus end to end against a fake host that records what arrives and gives
 * scripted replies. Calls come in through Host.Call and Host.Event or go out through NativeManager
 * and the HTTP helpers. Frame() lets queued work and coroutines advance, so assertions before and
 * after it pin down when something happens. The cases cover services, events, instant messages,
 * server requests, another thread, shutdown and the debug relay.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using Engine;
using KivoroFramework.TaskControl;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Boot.Tests.Bridge;

public class ServiceBusTests : HostedTest
{
    /// <summary>
    /// Handlers note their runs here, so the order of entries is the order of execution.
    /// </summary>
    readonly List<string> ran = [];

    public ServiceBusTests() => AddBridge();

    static ServiceBus Bus => UnityNABridge.Instance.ServiceBus;

    [Fact]
    public void The_host_is_answered_by_every_kind_of_service()
    {
        Expect("Service register duplicated : value", "ServiceException: ToTry ToFinally : busy");
        Expect("Service exception msg: ToTry ToFinally : busy");
        Bus.Register("value", new ServiceBusCaller.Service(r => new { echo = r.param["a"] }));
        // The second registration only causes the expected error; the echo of 5 below shows that
        // the first one still serves.
        Bus.Register("value", new ServiceBusCaller.Service(_ => "second"));
        Bus.Register("event", new ServiceBusCaller.Event(_ => { }));
        NativeManager.AddNativeService("slow", Slow);
        NativeManager.AddNativeService("refuses", Refuses);
        string value = Host.Call("value", "x", new { a = 5 }), @event = Host.Call("event", "x");
        string slow = Host.Call("slow", "x"), refuses = Host.Call("refuses", "x"), nobody = Host.Call("nobody", "x");
        Frame();
        Assert.Equal("""{"code":0,"msg":"success","tips":"success","result":{"echo":5}}""", Json.Write(Host.Replies[value]));
        Assert.Equal("""{"code":0,"msg":"success","tips":"success","result":null}""", Json.Write(Host.Replies[@event]));
        Assert.Equal("""{"code":20014,"msg":"busy","tips":"later","result":null}""", Json.Write(Host.Replies[refuses]));
        Assert.Equal("""{"code":2,"msg":"nobody","tips":"","result":null}""", Json.Write(Host.Replies[nobody]));
        // Slow yields twice, so after one frame its reply is still missing while the others have
        // theirs.
        Assert.False(Host.Replies.ContainsKey(slow));
        Frame(2);
        Assert.Equal("done", (string)Host.Replies[slow]["result"]);

        static IEnumerator Slow(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
        {
            yield return null;
            yield return null;
            result.Value = "done";
        }

        // Without a yield this is no iterator: it throws as soon as it is called, not at the first
        // step of a coroutine.
        static IEnumerator Refuses(ServiceBusCaller.Request request, ServiceBusCaller.Result result) =>
            throw new ServiceBusCaller.ServiceException(20014, "busy", "later");
    }

    [Fact]
    public void What_is_filled_in_too_late_reaches_no_other_call()
    {
        ServiceBusCaller.Result first = null;
        // The first call keeps its result holder and ends; the second writes into that old holder
        // and leaves its own empty. A holder shared between calls would carry "late" into the
        // second reply.
        IEnumerator Serve(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
        {
            if (first == null)
            {
                first = result;
                yield break;
            }
            first.Value = "late";
            yield return null;
        }
        NativeManager.AddNativeService("late", Serve);
        Host.Call("late", "x");
        Frame();
        string second = Host.Call("late", "x");
        Frame(3);
        Assert.Null((string)Host.Replies[second]["result"]);
    }

    [Fact]
    public void Replies_become_results_or_errors()
    {
        Expect("a reply without \"msg\"", "Send to Native, service or action IsNullOrEmpty, service: S, action:");
        Expect("ServiceException: ToTry ToFinally : no", "Service exception msg: ToTry ToFinally : no");
        // A plain text, a reply lacking msg, which becomes a PaseError, and a reply with an error
        // code, whose msg reaches the caller while Result stays null.
        Host.On("S/text", "plain").On("S/missing", _ => new { code = 0, result = 1 }).On("S/poor", _ => new { code = 30102, msg = "m", tips = "t", result = "null" });
        string text = null;
        Dictionary<string, int> record = null;
        NativeManager.SendNativeService("S", "text").AddCallback((string t) => text = t);
        NativeManager.SendNativeService("S", "nothing").AddCallback((Dictionary<string, int> r) => record = r);
        var missing = NativeManager.SendNativeService("S", "missing");
        var poor = NativeManager.SendNativeService("S", "poor");
        // The request has already reached the host, but the callback waits for the next frame.
        Assert.Null(text);
        Assert.Equal("""{"name":"S","params":{"action":"text","params":"","options":""}}""", (string)Host.Arrived[0]["body"]);
        Frame();
        Assert.Equal("plain", text);
        Assert.Empty(record);
        Assert.Equal(ServiceBusCaller.ErrorCode.PaseError, missing.Error.code);
        Assert.Equal((ServiceBusCaller.ErrorCode.AssetInsufficient, "m", null), (poor.Error.code, poor.Error.msg, poor.Result));
        // An empty action gives null instead of a task, so there is nothing to add a callback to.
        Assert.Null(NativeManager.SendNativeService("S", ""));

        Bus.Register("here", new ServiceBusCaller.Service(_ => throw new ServiceBusCaller.ServiceException(5, "no", "way")));
        int before = Host.Arrived.Count;
        // A service registered in the program is served at once, without a frame and without the
        // host. Error.msg joins the two texts of the exception.
        Assert.Equal("no way", Bus.CallService("here", "x", null, null).Error.msg);
        Assert.Equal(before, Host.Arrived.Count);
    }

    [Fact]
    public void Events_reach_their_handlers_in_order()
    {
        // Kept in a variable because removal needs the same delegate; a second lambda with the
        // same text would not compare equal.
        EventBus.EventHandler second = b => ran.Add("second " + b["n"]);
        NativeManager.AddNativeEvent("E", b => ran.Add("first " + b["n"]));
        NativeManager.AddNativeEvent("E", second);
        string seq = Host.Event("E", new { n = 1 });
        Host.Event("unheard", null);
        Frame();
        NativeManager.RemoveNativeEvent("E", second);
        Host.Event("E", new { n = 2 });
        Frame();
        Assert.Equal(["first 1", "second 1", "first 2"], ran);
        Assert.Equal(0, (int)Host.Replies[seq]["code"]);

        NativeManager.SendNativeEvent("out");
        Assert.Contains("\"params\":{\"name\":\"out\",\"body\":null}", (string)Host.Arrived[^1]["body"]);
    }

    [Fact]
    public void Instant_messages_pass_their_receivers_one_after_the_other()
    {
        Expect("Exception: ToTry ToFinally : boom", "Service exception msg: ToTry ToFinally : boom");
        var im = NativeIMManager.Instance;
        im.Init();
        // Added first yet run second, so the order of registration does not decide.
        im.AddIMReceive(ImType.PersonalSpaceContentMessage, (_, _, _) => Note("thirteenth", 0));
        // Its two extra frames hold back the next receiver, which shows that receivers run in
        // sequence and not side by side.
        im.AddIMReceive(ImType.Room, (_, p, _) => Note("tenth " + p["objectName"], 2));
        string seq = Host.Call("UnityIM", "AllType", new { objectName = "QV:X" });
        string other = Host.Call("UnityIM", "Other");
        Frame();
        Assert.Equal(["tenth QV:X"], ran);
        // The other action is answered while the chain of receivers is still running.
        Assert.True(Host.Replies.ContainsKey(other));
        Frame(2);
        Assert.Equal(["tenth QV:X", "thirteenth"], ran);

        // This receiver runs ahead of the other two. Its exception ends the chain with code 1, so
        // ran keeps its two entries.
        im.AddIMReceive(ImType.DovSpace, (_, _, _) => throw new Exception("boom"));
        seq = Host.Call("UnityIM", "AllType", new { objectName = "QV:Y" });
        Frame();
        Assert.Equal(1, (int)Host.Replies[seq]["code"]);
        Assert.Equal(2, ran.Count);

        IEnumerator Note(string text, int frames)
        {
            ran.Add(text);
            while (frames-- > 0)
                yield return null;
        }
    }

    [Fact]
    public void Server_requests_carry_what_the_host_needs()
    {
        Host.On("NAServerReq/request", new { n = 3 });
        HttpRequest.HttpGetRequest("a/b", new { x = 1 }, 10);
        AppBoot.HttpRequest.HttpPostRequest("a/b", null);
        HttpRequest.HttpServicePbRequest("POST", "p", 1, 0, null);
        var typed = HttpRequest.HttpGetRequest<Dictionary<string, int>>("t", null);
        // The exact texts matter: a timeout not given leaves its key out, a given 10 is written as
        // 10.0, and the pb form turns 1 and 0 into apiServiceType and requestMethod. Take(3)
        // leaves out the fourth request, which is there for the typed result below.
        Assert.Equal(
            [
                """{"action":"request","params":{"path":"a/b","parameters":{"x":1},"timeout":10.0},"options":{"method":"GET"}}""",
                """{"action":"request","params":{"path":"a/b","parameters":null},"options":{"method":"POST"}}""",
                """{"action":"pbRequest","params":{"apiServiceType":1,"path":"p","parameters":null,"requestMethod":0},"options":{"method":"POST"}}""",
            ],
            Host.Arrived.Take(3).Select(e => Json.Write(Json.Parse((string)e["body"])["params"])));
        Frame();
        Assert.Equal(3, typed.Result["n"]);
    }

    [Fact]
    public void Another_thread_is_reported_and_its_text_still_arrives()
    {
        Bus.Register("event", new ServiceBusCaller.Event(_ => ran.Add("main " + MainThread.IsCurrent)));
        var worker = new Thread(() => UnityNABridge.Instance.NativeCallUnity(
            FakeHost.Envelope("invokeService", 50, new { name = "event", @params = new { action = "x" } })));
        worker.Start();
        worker.Join();
        // The worker has finished by now, so an empty list proves that the handler was postponed
        // instead of running on that thread. The next frame runs it on the main one.
        Assert.Empty(ran);
        Assert.Contains("[EnsureMainThreadOrLogException][UnityNABridge.NativeCallUnity]", Assert.Single(Errors));
        Frame();
        Assert.Equal(["main True"], ran);
    }

    [Fact]
    public void Nothing_leaves_once_the_program_quits()
    {
        PontixPipe.Initialize();
        AppBoot.MainThreadCaller.Initialize();
        NativeManager.SendNativeEvent("before");
        // From here on everything is discarded: the event is not told, the service call returns
        // null, and the queued action does not run although Update is called.
        Runtime.End();
        NativeManager.SendNativeEvent("after");
        AppBoot.MainThreadCaller.Put(() => ran.Add("never"));
        AppBoot.MainThreadCaller.Update();
        Assert.Equal(["before"], Host.Told);
        Assert.Null(NativeManager.SendNativeService("S", "a"));
        Assert.Empty(ran);
    }

    [Fact]
    public void The_development_relay_gets_the_texts_instead_of_the_host()
    {
        UnityNABridge.isDebug = true;
        NativeManager.SendNativeEvent("E");
        Assert.Empty(Host.Arrived);
        Assert.Single(UnityNABridge.Instance.GetMessages);

        UnityNABridge.isDebug = false;
        var relay = new SceneObject("relay");
        // Inactive while the flag is set, so the component is activated with isDebug already true;
        // reading false afterwards shows that the flag does not survive activation.
        relay.SetActive(false);
        relay.Add<EditorDebugController>().isDebug = true;
        relay.SetActive(true);
        Assert.False(EditorDebugController.Instance.isDebug);
    }
}
