/*
 * Checks in which order tasks, lists and queues tell of their start, update, end and stop. Jobs
 * write each step into one shared list, and the tests move them on by updating the TaskManager by
 * hand, so the list shows the exact sequence.
 */
using System.Collections.Generic;
using System.Linq;
using KivoroFramework.Task;
using Xunit;

namespace Boot.Tests.Tasks;

public class BaseTaskTests : FreshStart
{
    readonly List<string> ran = [];

    /// <summary>
    /// The job ends in its update number "updates", by failing if "fails" is set. Its listeners
    /// write to the same list as its own methods, which shows their order against each other.
    /// </summary>
    Job Make(string name, int updates, bool fails = false)
    {
        var job = new Job { Ran = ran, Name = name, Left = updates, Fails = fails };
        job.AddListener((_, _) => ran.Add(name + " finish"), (_, _) => ran.Add(name + " fail"));
        return job;
    }

    static void Update(int count)
    {
        for (int i = 0; i < count; i++)
            TaskManager.Instance.Update();
    }

    [Fact]
    public void A_list_ends_with_its_slowest_child()
    {
        var list = new TaskList { Make("quick", 1), Make("slow", 3) };
        list.AddListener((_, _) => ran.Add("list"));
        list.Start();
        Update(2);
        Assert.DoesNotContain("list", ran);
        Update(3);
        Assert.Single(ran, "list");
        // One update of "quick" and three of "slow": a child that has ended is not updated again
        // while the list waits for the other.
        Assert.Equal(4, ran.Count(r => r.EndsWith("update")));
    }

    [Fact]
    public void A_failing_child_ends_the_queue_before_the_next_starts()
    {
        var queue = new TaskQueue<Dictionary<string, int>>();
        // Ends at its first update and writes nothing, so it leaves no trace in the expected list.
        // It is there to show that the queue hands its children its own ShareData object, not a
        // copy.
        var sharing = new Sharing();
        queue.Add(sharing);
        queue.Add(Make("bad", 1, fails: true));
        queue.Add(Make("never", 1));
        queue.AddListener((_, _) => ran.Add("queue finish"), (_, _) => ran.Add("queue fail"));
        queue.Start();
        Update(10);
        Assert.Same(queue.ShareData, sharing.ShareData);
        // The child's listener hears of the failure before OnStop, and the queue fails after both.
        // Nothing of "never" appears.
        Assert.Equal(["bad start", "bad update", "bad fail", "bad stop", "queue fail"], ran);
        Assert.True(queue.IsFail);
    }

    [Fact]
    public void Stop_tells_and_cancel_does_not()
    {
        Make("a", 9).Start();
        var stopped = Make("b", 9);
        stopped.Start();
        stopped.Stop();
        var cancelled = Make("c", 9);
        cancelled.Start();
        cancelled.Cancel();
        // A child that belongs to a queue doesn't start by its own Start: no "d start" is
        // expected, and the one update reaches "a" alone.
        var child = Make("d", 9);
        new SingleTaskQueue().Add(child);
        child.Start();
        Update(1);
        Assert.Equal(["a start", "b start", "b finish", "b stop", "c start", "c stop", "a update"], ran);
    }

    sealed class Job : BaseTask
    {
        public List<string> Ran;
        public string Name;
        public int Left;
        public bool Fails;

        public override void OnStart() => Ran.Add(Name + " start");
        public override void OnStop() => Ran.Add(Name + " stop");

        public override void Update()
        {
            Ran.Add(Name + " update");
            // With Left at 3 the first two updates return here and the third ends the job.
            if (--Left > 0)
                return;
            if (Fails)
                Fail();
            else
                Finish();
        }
    }

    sealed class Sharing : BaseTaskShareData<Dictionary<string, int>>
    {
        public override void OnStart() { }
        public override void OnStop() { }
        public override void Update() => Finish();
    }
}
