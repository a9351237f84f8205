/*
 * Runs the whole PhoneApp without a window and checks the order of its messages to the 3D part and
 * a chat from the first tap to the friend's answer. The constructor starts the app in a temporary
 * folder and notes in heard what it tells the 3D part. Nothing moves by itself: Exchange and
 * Update have to be called in turn, which Until does until a condition holds. Tap builds on Until,
 * so it also waits for things that are still to appear.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading;
using Host.Bridge;
using Host.Pages;
using Host.Shell;
using Host.Tests.Inside;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Host.Tests.Shell;

/// <summary>The whole phone app, with a 3D part that only listens.</summary>
public sealed class PhoneAppTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("phone").FullName;
    readonly List<string> heard = [];
    readonly PhoneApp phone;

    public PhoneAppTests()
    {
        phone = new PhoneApp(new PhoneOptions { DataFolder = Path.Combine(folder, "data"), ContentFolder = folder, WorldFolder = Worlds.Folder });
        phone.Resize(390, 844);
        phone.Start(text =>
        {
            var envelope = JObject.Parse(text);
            // Other kinds of messages are of no interest here. The body of a call is again JSON
            // within a string, hence the second Parse.
            if ((string)envelope["type"] != "invokeService") return;
            var call = JObject.Parse((string)envelope["body"]);
            // An event is noted by its own name, such as EventUnityHoldMsgComplete, and other
            // calls by their action.
            heard.Add((string)call["params"]["action"] == "postEvent" ? (string)call["params"]["params"]["name"] : (string)call["params"]["action"]);
        });
    }

    public void Dispose()
    {
        // The app goes first, as it works in the folder that is deleted next.
        phone.Dispose();
        Directory.Delete(folder, true);
    }

    void Until(Func<bool> done)
    {
        // At most 1500 turns, which are 25 seconds for the app but may be little more than 3 on
        // the clock, as each sleeps 2 ms. The condition is asked once more at the end and so must
        // bear being repeated.
        for (var i = 0; i < 1500 && !done(); i++)
        {
            phone.Exchange();
            phone.Update(1 / 60.0);
            Thread.Sleep(2);
        }
        Assert.True(done());
    }

    void Tap(string name)
    {
        Until(() => phone.TryFind(name, out _));
        phone.TryFind(name, out var box);
        phone.Touch(new Touch(1, TouchKind.Down, box.MidX, box.MidY));
        phone.Touch(new Touch(1, TouchKind.Up, box.MidX, box.MidY));
    }

    [Fact]
    public void Page_calls_wait_for_the_3D_part_and_come_before_the_word_that_all_are_there()
    {
        phone.Screen.Push(new ScenePage("Room", "PersonalSpaceScene"));
        phone.Exchange();
        phone.Update(1);
        // The page is open, but the 3D part hasn't reported yet, so the call has to be held back.
        Assert.DoesNotContain("onCreate", heard);
        // The report comes twice, and the list below must still hold each word once.
        for (var seq = 1; seq <= 2; seq++)
            phone.Receive(TestPhone.Envelope("invokeService", seq.ToString(),
                "{\"name\":\"xevent\",\"params\":{\"action\":\"postEvent\",\"params\":{\"name\":\"UnityContainerMgrInitFinish\"}}}"));
        Until(() => heard.Contains("EventUnityHoldMsgComplete"));
        // One more turn, so that a late repetition would be noted, too.
        phone.Exchange();
        phone.Update(1);
        Assert.Equal(["onCreate", "onResume", "EventUnityHoldMsgComplete"], heard.Where(h => h.StartsWith("on") || h.StartsWith("Event")));
    }

    [Fact]
    public void A_person_finds_a_friend_writes_and_is_answered()
    {
        Tap("Chats");
        // The friends arrive some time after the page, and the next line needs the first of them.
        Until(() => phone.Screen.Friends.Count > 0);
        Tap(phone.Screen.Friends[0].Name);
        Tap("ChatText");
        // Type names no field; the words go where the tap before has put the focus.
        Assert.True(phone.Type("How are you? 👋"));
        phone.Key("Return");
        Until(() => phone.TryFind("How are you? 👋", out _));
        Until(() => phone.TryFind("is writing…", out _));
        // Three times back have to lead from the chat to the home page.
        phone.Key("Escape");
        phone.Key("Escape");
        phone.Key("Escape");
        Assert.IsType<HomePage>(phone.Screen.Top);
    }
}
