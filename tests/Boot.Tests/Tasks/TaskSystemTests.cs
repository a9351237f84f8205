/*
 * Pins down when the task system calls its tasks and how many runs they cost. A DoTask is called
 * once per run until it returns true; the packs, sequences and routines here are built from such
 * delegates. The tests make the runs themselves and note each call in one list, so both the order
 * and the frame of a step can be compared.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Threading;
using KivoroFramework.TaskControl;
using Xunit;

namespace Boot.Tests.Tasks;

public class TaskSystemTests : FreshStart
{
    readonly List<string> ran = [];

    /// <summary>
    /// Notes the name with the runs still left, then counts down: Takes(2, "w") writes "w2" and
    /// "w1" and returns true at the second call. The count must begin at 1 or more, since the end
    /// is met at exactly zero.
    /// </summary>
    TaskSystem.DoTask Takes(int runs, string name) => () =>
    {
        ran.Add(name + runs);
        return --runs == 0;
    };

    [Fact]
    public void What_a_routine_yields_costs_frames_only_when_it_must()
    {
        var wait = new CallbackWaitResult<int>();
        var done = new CallbackWaitResult<int>();
        done.SetResult(1);
        int run = 0;
        var task = TaskSystem.ToTask(Steps());
        while (true)
        {
            run++;
            // Set before the task is called, so the waiting routine goes on within run 6 itself.
            if (run == 6)
                wait.SetResult(1);
            if (task())
                break;
        }
        // What is already over costs nothing, so the first three yields stay in run 1. Nested(2)
        // yields twice and ends in run 3, and an unknown object costs one frame, giving 4. The
        // slow task is first called in run 6, straight after the wait, so its third call falls in
        // run 8, where the routine ends too.
        Assert.Equal(["1 start", "1 done wait and quick task", "3 nested", "4 other kind", "6 wait", "8 slow task"], ran);
        Assert.Equal(8, run);

        IEnumerator Steps()
        {
            ran.Add(run + " start");
            yield return done;
            yield return TaskSystem.Nothing;
            yield return Nested(0);
            ran.Add(run + " done wait and quick task");
            yield return Nested(2);
            ran.Add(run + " nested");
            yield return new object();
            ran.Add(run + " other kind");
            yield return wait;
            ran.Add(run + " wait");
            int calls = 0;
            yield return new TaskSystem.DoTask(() => ++calls == 3);
            ran.Add(run + " slow task");
        }

        static IEnumerator Nested(int frames)
        {
            while (frames-- > 0)
                yield return null;
        }
    }

    [Fact]
    public void The_end_of_a_routine_is_told_once()
    {
        Expect("Exception: WrapFinally : boom");
        var ends = new List<Exception>();
        var set = new TaskSystem.TaskSet();
        set.Add(TaskSystem.ToTask(TaskSystem.WrapFinally(Steps(false), ends.Add)));
        set.Add(TaskSystem.ToTask(TaskSystem.WrapFinally(Steps(true), ends.Add)));
        set.Run();
        // Both routines yield once and so end in the second run, one normally and one by throwing.
        // The set is over all the same, because WrapFinally passes the exception to its callback
        // and the log.
        Assert.True(set.Run());
        Assert.Null(ends[0]);
        Assert.Equal("WrapFinally : boom", ends[1].Message);

        static IEnumerator Steps(bool fail)
        {
            yield return null;
            if (fail)
                throw new Exception("boom");
        }
    }

    [Fact]
    public void Packs_call_their_tasks_by_their_own_rules()
    {
        var set = new TaskSystem.TaskSet();
        set.Add(() =>
        {
            set.Add(Takes(1, "added"));
            return true;
        });
        set.Add(() => throw new Exception("boom"));
        // One run is enough: the task added meanwhile is still called in it, and the one that
        // throws is logged and dropped rather than tried again.
        Assert.True(set.Run());
        Assert.Equal(["added1"], ran);
        Assert.Contains("Task error : boom", Assert.Single(Errors));

        ran.Clear();
        var queue = new TaskSystem.TaskQueue();
        queue.Add(Takes(1, "a"));
        queue.Add(Takes(1, "b"));
        // A queue goes on to the next task in the next run, even if the one before ended at its
        // first call.
        Assert.False(queue.Run());
        Assert.True(queue.Run());

        var ranked = new TaskSystem.TaskPioritySet();
        // The lower number goes first, whatever the order of adding, and "one" has to wait until
        // "minus" has ended.
        ranked.Add(Takes(1, "one"), 1);
        ranked.Add(Takes(2, "minus"), -1);
        while (!ranked.Run()) { }
        Assert.Equal(["a1", "b1", "minus2", "minus1", "one1"], ran);
    }

    [Fact]
    public void Sequences_run_through_what_ends_at_once()
    {
        // The sequence reads this very list as it goes, so a task appended by a running one is
        // still called, and within the same call.
        List<TaskSystem.DoTask> list = [Takes(1, "a")];
        list.Add(() =>
        {
            list.Add(Takes(1, "appended"));
            return true;
        });
        Assert.True(TaskSystem.ToQueue(list)());
        Assert.Equal(["a1", "appended1"], ran);

        // Null entries are passed over. The first call ends at "w2"; the second ends "w" and goes
        // straight on to "x", so two calls do for the whole list.
        var waits = TaskSystem.WaitList(null, Takes(2, "w"), null, Takes(1, "x"));
        Assert.False(waits());
        Assert.True(waits());
        Assert.Equal(["w2", "w1", "x1"], ran[2..]);
    }

    [Fact]
    public void Changes_to_named_tasks_wait_for_the_end_of_their_run()
    {
        var map = new TaskSystem.TaskMap();
        map.Set("self", () =>
        {
            ran.Add("self");
            // Setting null removes the task, though it returns false and would otherwise be called
            // again. Contains knows of the new name at once, but its first call comes in the next
            // run.
            map.Set("self", null);
            map.Set("new", Takes(1, "new"));
            Assert.True(map.Contains("new"));
            return false;
        });
        map.Run();
        Assert.Equal(["self"], ran);
        map.Run();
        Assert.Equal(["self", "new1"], ran);
        Assert.True(map.Empty);
    }

    [Fact]
    public void Work_of_other_threads_comes_behind_the_named_tasks()
    {
        var worker = new Thread(() => GlobalTask.ConcurrentAddTask(() =>
        {
            ran.Add("worker " + Engine.MainThread.IsCurrent);
            GlobalTask.ConcurrentAddTask(() => ran.Add("its own"));
        }));
        worker.Start();
        // Waits until the work has been handed over, so that the one Update below is sure to find
        // it.
        worker.Join();
        GlobalTask.AddTask("name", Takes(1, "named"));
        GlobalTask.StartCoroutine(Start());
        GlobalTask.Update();
        // The order of adding doesn't count: the routine's inner task comes before the named one,
        // which was added earlier. The worker's action runs on the main thread, and what it adds
        // in turn is still done in the same Update.
        Assert.Equal(["routine", "inner1", "named1", "worker True", "its own"], ran);

        IEnumerator Start()
        {
            ran.Add("routine");
            GlobalTask.AddTask(Takes(1, "inner"));
            yield break;
        }
    }

    [Fact]
    public void Idle_tasks_allocate_nothing()
    {
        for (int i = 0; i < 500; i++)
        {
            GlobalTask.AddTask(() => false);
            GlobalTask.StartCoroutine(Idle());
        }
        // Lets lists grow to their size and first calls do their setting up before the measuring
        // starts.
        for (int i = 0; i < 50; i++)
            GlobalTask.Update();
        // Counts this thread's allocations alone, so background work can't disturb the result.
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
            GlobalTask.Update();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        static IEnumerator Idle()
        {
            while (true)
                yield return null;
        }
    }
}
