/*
 * Checks the waits that are built from others: a future that chains two, a queue that starts its
 * factories one after another, and a list that waits for its members. The tests complete the inner
 * waits by hand and look at the outer one between the steps, so the order of SetResult and
 * SetError calls matters.
 */
using System.Collections.Generic;
using KivoroFramework.TaskControl;
using Xunit;

namespace Boot.Tests.Waits;

public class ComposedWaitTests : FreshStart
{
    [Fact]
    public void A_future_starts_behind_the_first_and_ends_with_the_second()
    {
        var first = new CallbackWaitResult<int>();
        var second = new CallbackWaitResult<int>();
        // Without a follow-up there is nothing to chain, and the first wait itself comes back.
        Assert.Same(first, TaskSystem.Future(first, null));
        bool called = false, ended = false;
        var future = TaskSystem.Future(first, () =>
        {
            called = true;
            return second;
        });
        future.completed += () => ended = true;
        // A failed first wait still starts the second.
        first.SetError("counts as over");
        Assert.True(called && !ended && !future.IsDone);
        second.SetResult(1);
        Assert.True(ended && future.IsDone);
        // The first wait is over, so the factory runs at once; its exception is logged and the
        // future still ends.
        Assert.True(TaskSystem.Future(first, () => throw new System.Exception("boom")).IsDone);
        Assert.Single(Errors);
    }

    [Fact]
    public void A_queue_runs_in_order_and_stops_at_the_first_failure()
    {
        Expect("QueueCallbackWait");
        var queue = new QueueCallbackWait();
        var started = new List<int>();
        CallbackWaitResult<int>[] waits = [new(), new(), new()];
        for (int i = 0; i < waits.Length; i++)
        {
            // The factories for 1 and 2 run after the loop, when i is already 3, so each needs its
            // own copy.
            int n = i;
            queue.Enqueue(() =>
            {
                started.Add(n);
                return waits[n];
            });
        }
        int ended = 0;
        queue.completed += () => ended++;
        Assert.Equal([0], started);
        waits[0].SetResult(1);
        Assert.Equal([0, 1], started);
        waits[1].SetError("no");
        // After the failure neither the third factory nor this new one is called.
        queue.Enqueue(() => throw new System.Exception("never called"));
        Assert.Equal([0, 1], started);
        Assert.True(queue.IsDone && !queue.IsValid);
        Assert.Equal(1, ended);

        var quick = new QueueCallbackWait();
        quick.Enqueue(() => CallbackWaitPlaceholder.Succeed);
        Assert.True(quick.IsDone && quick.IsValid);
    }

    [Fact]
    public void A_list_is_done_when_all_its_members_are()
    {
        var done = new CallbackWaitResult<int>();
        done.SetResult(1);
        var pending = new CallbackWaitResult<int>();
        var list = new CallbackWaitList<ICallbackWait>();
        int ended = 0;
        Assert.True(list.IsDone && list.IsValid);
        list.Add(pending);
        list.completed += () => ended++;
        // A null member is accepted, and done members don't end the list while another is pending.
        list.AddItems([done, null, done]);
        Assert.False(list.IsDone);
        pending.SetResult(1);
        Assert.True(list.IsDone);
        Assert.Equal(1, ended);

        var other = new CallbackWaitResult<int>();
        list.Add(other);
        list.completed += () => ended++;
        Assert.True(list.Remove(other));
        Assert.True(list.IsDone);
        // Removing the last pending member makes the list done but runs no callback; the one added
        // above stays queued until Clear.
        Assert.Equal(1, ended);
        list[0] = other;
        Assert.False(list.IsDone);
        list.Clear();
        Assert.Equal(2, ended);
    }
}
