/*
 * Checks that whatever is registered through a Lifetime stops when it ends, both for a bare one
 * and for those owned by pages, worlds and components. Use registers listeners, a frame callback,
 * a timer and a host service under a given name. Happen then triggers these sources and returns
 * what was heard, a semicolon and who answered the host. The tests compare that string before and
 * after an end. The notes are static, so the constructor and Happen both clear them.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Threading;

namespace HotUpdate.Tests;

public class LifetimeTests : PageTest
{
    static readonly int Type = MsgType.InnerSceneLoadComplete;

    static readonly List<string> notes = [];

    public LifetimeTests() => notes.Clear();

    static IEnumerator Answer(string who, ServiceBusCaller.Result result)
    {
        result.Value = who;
        yield break;
    }

    /// <summary>Uses everything that a lifetime offers.</summary>
    static void Use(Lifetime life, string who)
    {
        life.Hear(Type, () => notes.Add(who + " heard"));
        life.Hear<int>(Type, value => notes.Add($"{who} heard {value}"));
        life.HearHost("Rain", _ => notes.Add(who + " heard the host"));
        life.EachFrame(() =>
        {
            // The callback comes on every frame, but one note is enough. This keeps the expected
            // string independent of the number of frames.
            if (!notes.Contains(who + " frame"))
                notes.Add(who + " frame");
        });
        life.After(0.5f, () => notes.Add(who + " timer"));
        life.Serve("Test", (_, result) => Answer(who, result));
    }

    string Happen()
    {
        notes.Clear();
        Messenger.Broadcast(Type);
        Messenger.Broadcast(Type, 5);
        Host.Event("Rain", new { });
        // The answer is produced by a coroutine, so it is read from Replies after the frames
        // below, not right here.
        string call = Host.Call("Test", "ask");
        Frame(2);
        return string.Join(", ", notes) + "; " + ((string)Host.Replies[call]["result"] ?? "nobody");
    }

    [Fact]
    public void All_that_belongs_to_a_lifetime_ends_with_it()
    {
        Begin();
        var life = new Lifetime();
        Use(life, "a");
        Action<int> late = life.Guard<int>(value => notes.Add("late " + value));
        var token = life.Token;
        // A callback that throws must not keep the rest from ending; it leaves one error behind.
        life.OnEnd(() => throw new InvalidOperationException("one that fails"));
        bool disposed = false;
        IEnumerator Steps()
        {
            try
            {
                while (true)
                    yield return null;
            }
            finally
            {
                // Runs when the enumerator is disposed, since the loop above has no end of its
                // own. It shows that the coroutine is disposed and not merely dropped.
                disposed = true;
            }
        }
        life.Run(Steps());
        Assert.Equal("a heard, a heard 5, a heard the host, a frame; a", Happen());

        life.End();
        // The guarded callback is called after the end and must add nothing to the notes.
        late(1);
        // Both the token taken earlier and one asked for after the end are cancelled.
        Assert.True(token.IsCancellationRequested && life.Token.IsCancellationRequested && disposed);
        Use(life, "too late");
        Assert.Equal("; nobody", Happen());
        // Enough frames for the half-second timers to fire if one were left.
        Frame(30);
        Assert.Empty(notes);
        Assert.Single(Errors, e => e.Contains("one that fails"));
        Errors.Clear();
    }

    [Fact]
    public void A_page_that_opens_before_its_forerunner_has_gone_serves_on()
    {
        Begin();
        Lifetime first = new(), second = new();
        Use(first, "a");
        Use(second, "b");
        // Both lifetimes serve the same name and the later one answers. Ending the first must not
        // take away the service of the second.
        first.End();
        Assert.EndsWith("; b", Happen());
        second.End();
        Assert.Equal("; nobody", Happen());
    }

    class Entry(string scene, string json, string container) : QuietModuleEntry(scene, json, container)
    {
        public override void OnEnter() => Use(Life, "page");
    }

    class World : LogicWorld
    {
        /// <summary>
        /// NewLife is asked for on each opening, which is what ends the things of the opening
        /// before.
        /// </summary>
        public override void OpenWorld() => Use(NewLife(), "world");
    }

    class Part : Behaviour
    {
        void Awake() => Use(this.Life, "part");
    }

    [Fact]
    public void Pages_worlds_and_components_end_theirs_and_begin_anew()
    {
        Begin();
        NAModuleMgr.Instance.RegisterModule("Entry", typeof(Entry));
        HoldComplete();
        // The second round uses a new page id, so the module has to serve again after its first
        // page has finished.
        for (int i = 0; i < 2; i++)
        {
            string page = "7" + i;
            Page("onCreate", page, "Entry");
            Page("onResume", page);
            Assert.EndsWith("page heard the host, page frame; page", Happen());
            Page("onFinish", page, previous: NAContainerStack.EmptyModuleContainerId);
            Assert.Equal("; nobody", Happen());
        }

        var world = Game.CreatWorld<World>();
        world.OpenWorld();
        // Opened twice without closing, yet each thing is heard once below, and the timer fires
        // once as well.
        world.OpenWorld();
        Assert.Equal("world heard, world heard 5, world heard the host, world frame; world", Happen());
        Frame(30);
        Assert.Single(notes, "world timer");
        world.CloseWorld();
        Assert.Equal("; nobody", Happen());

        var o = new SceneObject("o");
        o.Add<Part>();
        Assert.EndsWith("; part", Happen());
        EngineObject.DestroyNow(o);
        Assert.Equal("; nobody", Happen());
    }
}
