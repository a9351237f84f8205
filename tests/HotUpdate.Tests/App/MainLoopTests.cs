/*
 * Checks the two loops that drive the game each frame: the worlds of Game and the callbacks of
 * AppEntry. What throws in either must be reported without stopping the rest, changes to the
 * callbacks must wait for the next run, and a run must not allocate.
 */
using System;
using System.Collections.Generic;

namespace HotUpdate.Tests;

public class MainLoopTests : RunningTest
{
    readonly List<string> ran = [];

    class QuietWorld : LogicWorld
    {
        public int Updates;

        public override void OpenWorld() { }

        public override void DoUpdate(float deltaTime) => Updates++;
    }

    class ThrowingWorld : LogicWorld
    {
        public override void OpenWorld() { }

        public override void DoUpdate(float deltaTime) => throw new InvalidOperationException("world");
    }

    [Fact]
    public void What_throws_stops_nothing_else()
    {
        new SceneObject("[Game]").Add<Game>();
        // The throwing world and callback come before the quiet ones, so these are reached only if
        // the loop goes on.
        Game.CreatWorld<ThrowingWorld>();
        var quiet = Game.CreatWorld<QuietWorld>();
        AppEntry.RegisterUpdate(() => throw new InvalidOperationException("callback"));
        AppEntry.RegisterUpdate(() => ran.Add("after"));
        // Leaves out errors of the set-up, so the two counted below are one from each loop.
        Errors.Clear();
        Game.DoUpdateWorld(0.03f);
        AppEntry.Update(0.03f);
        Assert.Equal(1, quiet.Updates);
        Assert.Equal(["after"], ran);
        Assert.Equal(2, Errors.Count);
        Assert.Equal("[QuietWorld]", quiet.Root.Name);
    }

    [Fact]
    public void Changes_during_a_run_count_from_the_next()
    {
        void Later() => ran.Add("later");
        void Once()
        {
            ran.Add("once");
            AppEntry.UnRegisterUpdate(Once);
            AppEntry.RegisterUpdate(Later);
        }
        AppEntry.RegisterUpdate(Once);
        AppEntry.Update(0);
        AppEntry.Update(0);
        // Had Later joined the run that added it, it would stand here twice.
        Assert.Equal(["once", "later"], ran);
    }

    [Fact]
    public void A_run_of_500_callbacks_allocates_nothing()
    {
        int calls = 0;
        for (int i = 0; i < 500; i++)
            AppEntry.RegisterUpdate(() => calls++);
        // A first run takes the one-time allocations before measuring, which is why 1001 runs are
        // counted below.
        AppEntry.Update(0);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 1000; i++)
            AppEntry.Update(0);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.Equal(500 * 1001, calls);
    }
}
