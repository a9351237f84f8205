/*
 * Checks the blocking queue, the throttle and debounce wrappers, and that a test can end while an
 * async method it started is still pending. The timing checks use real delays.
 */
using System;
using System.Collections.Generic;
using System.Threading.Tasks;
using App.KivoroFramework.Extension;
using Xunit;

namespace Boot.Tests.Foundation;

public class ThreadTests
{
    [Fact]
    public async Task A_bounded_queue_makes_its_producers_wait()
    {
        var queue = new KivoroFramework.Base.ConcurrentQueue<string>(2);
        queue.Enqueue("a");
        // A null is an ordinary item: it takes the second of the two places and comes out in its
        // turn.
        queue.Enqueue(null);
        Assert.True(queue.Full && !queue.TryEnqueue("c"));
        var producer = Task.Run(() => queue.Enqueue("c"));
        // The delay has to finish first, which shows that the producer is still blocked until
        // Dequeue frees a place.
        Assert.NotSame(producer, await Task.WhenAny(producer, Task.Delay(30)));
        Assert.Equal("a", queue.Dequeue());
        await producer.WaitAsync(TimeSpan.FromSeconds(5));
        Assert.Equal([null, "c"], new[] { queue.Dequeue(), queue.Dequeue() });
    }

    [Fact]
    public async Task Rapid_calls_run_first_or_last()
    {
        var ran = new List<int>();
        Action<int> add = ran.Add;
        var throttled = add.Throttle(200);
        throttled(1);
        throttled(2);
        // The wait is well past the 200 ms window, so a dropped 2 that was merely postponed would
        // show up in the list.
        await Task.Delay(600);
        throttled(3);
        Assert.Equal([1, 3], ran);

        var last = new TaskCompletionSource<int>();
        Action<int> set = last.SetResult;
        var debounced = set.Debounce(100);
        debounced(1);
        debounced(2);
        // A completion source takes one result, so if the first call had run as well, the task
        // would hold 1.
        Assert.Equal(2, await last.Task.WaitAsync(TimeSpan.FromSeconds(5)));
    }
}

public class LeftOpenTests : FreshStart
{
    [Fact]
    public void A_test_ends_though_what_it_began_never_does()
    {
        Begin();

        static async void Begin() => await new TaskCompletionSource().Task;
    }
}
