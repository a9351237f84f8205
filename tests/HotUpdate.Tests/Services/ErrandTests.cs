/*
 * Tests that work begun under one account can't send a request in the name of the account that
 * signs in next. After starts one kind of wait and runs an action when it is over. The theory goes
 * through each kind twice, first with the same person staying and then with a change to 1002
 * during the wait. The action posts a new nickname, and the test checks whether that request was
 * valid and which names the accounts have in the end.
 */
using System;
using System.Collections;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using KivoroFramework;
using KivoroFramework.TaskControl;

namespace HotUpdate.Tests;

/// <summary>Somebody begins something that takes a while, signs out, and somebody else goes on at the same computer.</summary>
public class ErrandTests : JoinedTest
{
    const string Name = "user/user/info/updateuserinfo", Waits = "ErrandTests";

    /// <summary>
    /// Gives each turn of the asset case a picture of its own, so the second turn doesn't ask for
    /// the one loaded in the first.
    /// </summary>
    int asked;

    /// <summary>Every way in which the features wait before they go on.</summary>
    void After(string way, Action goOn)
    {
        switch (way)
        {
            case "answer":
                HttpRequest.HttpGetRequest("phone/account", new { }).completed += goOn;
                break;
            case "await":
                Await();
                break;
            case "routine":
                CoroutineUtility.StartCoroutine(Steps());
                break;
            case "safe routine":
                CoroutineManager.Instance.StartSafeCoroutine(Steps());
                break;
            case "timer":
                Timers.After(0.1f, goOn);
                break;
            case "tween":
                // The tween changes nothing and is there for its end after 0.1 seconds.
                Tween.To(static () => 0f, static _ => { }, 1f, 0.1f).OnComplete(goOn);
                break;
            case "frames":
                FrameSchedule.Inst.RegisterDelayAction(eFrameActionPriority.Other, goOn, 5, -1, false);
                break;
            case "asset":
                string path = ResourcesMgr.ProPackage.FindPaths(static p => p.EndsWith(".png")).ElementAt(asked++);
                PackageFaults.Add(path, 0.5, false);
                ResourcesMgr.LoadAssetAsyncByHandle<Texture2D>(path).Completed += _ => goOn();
                break;
            case "picture":
                Allow("there is no room");
                InnerSnapshotMgr.Instance.SnapshotWithMainCamera(InnerSnapshotMgr.SnapshotType.RoomSave, ImageRequest.RoomSaveTemplate, _ => goOn());
                break;
            case "thread":
                Task.Run(() =>
                {
                    // Sleeps away from the main thread and then posts back to it, so the action
                    // runs where the features run.
                    Thread.Sleep(50);
                    MainThread.Post(goOn);
                });
                break;
            case "call of the phone":
                NativeManager.AddNativeService(Waits, (_, _) => Steps());
                // The call isn't awaited. The action runs from the routine that the service
                // returns.
                _ = Phone.Guest.Call(Waits, "");
                break;
        }

        async void Await()
        {
            // Two waits of different kinds in a row: the work must still belong to its beginner
            // after the second.
            await Loop.NextFrame();
            await HttpRequest.HttpGetRequest("phone/account", new { });
            goOn();
        }

        // Waits five frames, which is longer than the single frame before the change of account.
        IEnumerator Steps()
        {
            for (int i = 0; i < 5; i++)
                yield return null;
            goOn();
        }
    }

    [Theory]
    [InlineData("answer"), InlineData("await"), InlineData("routine"), InlineData("safe routine"), InlineData("timer"), InlineData("tween"), InlineData("thread"), InlineData("call of the phone")]
    [InlineData("frames"), InlineData("asset"), InlineData("picture")]
    public void What_somebody_began_isnt_done_in_the_next_ones_name(string way)
    {
        // The second account has to exist, with a known name, before anyone signs in to it.
        As("1002", "phone/account/register", new { nickname = "Ben" });
        new SceneObject("features").Add<Driver>();
        CoroutineManager.Instance.Init();
        InnerSnapshotMgr.Instance.Init();
        // The turn without leaving comes first and shows that this way does reach its end and can
        // post. The refusal in the second turn then means something.
        foreach (bool leaves in new[] { false, true })
        {
            bool isDone = false;
            ServiceBusCaller.AsyncService sent = null;
            After(way, () =>
            {
                sent = HttpRequest.HttpPostRequest(Name, new { nickname = leaves ? "Not me" : "Mona" });
                sent.completed += () => isDone = true;
            });
            if (leaves)
            {
                // Lets the work get under way before the account changes.
                Frame();
                // The phone and the app's own data each hold who is signed in, so both are
                // changed.
                Phone.SignIn("1002");
                DataManager.SetMe("1002");
            }
            // A refused request must raise completed as well, or the second turn would never get
            // past this line.
            Until(() => isDone);
            Assert.Equal(!leaves, sent.IsValid);
            // The name is used again in the next turn, so the service is taken away after each.
            NativeManager.RemoveNativeService(Waits);
        }
        // Mona comes from the first turn. Ben is unchanged, so "Not me" has reached neither
        // account.
        Assert.Equal(["Mona", "Ben"], [NameOf(Me), NameOf("1002")]);

        // What they begin themselves is theirs.
        Frame();
        var own = HttpRequest.HttpPostRequest(Name, new { nickname = "Benny" });
        Until(() => own.IsDone);
        Assert.Equal("Benny", NameOf("1002"));
    }

    public override void Dispose()
    {
        // The faults added by the asset case are static and would otherwise reach later tests.
        PackageFaults.Clear();
        base.Dispose();
    }

    /// <summary>
    /// Asks as the given user, whoever is signed in at the moment, so both names can be read after
    /// the change.
    /// </summary>
    string NameOf(string user) => (string)As(user, "phone/account")["nickname"];

    /// <summary>
    /// Hands each frame's time to the app's update, as the test has no running app to do it.
    /// </summary>
    sealed class Driver : Behaviour
    {
        void Update() => AppEntry.Update(Time.Delta);
    }
}
