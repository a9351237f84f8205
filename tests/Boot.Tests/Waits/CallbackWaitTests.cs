/*
 * Checks how callback waits finish: the order in which queued callbacks run, what a throwing or
 * removed callback does to its neighbours, how results and errors pass to derived waits, and how
 * an await or an engine routine resumes. Callbacks and routines append to the shared list ran, and
 * the tests compare it, so the order of entries is the evidence. xUnit makes a new instance for
 * each test, so the list starts empty.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using KivoroFramework.TaskControl;
using Xunit;

namespace Boot.Tests.Waits;

public class CallbackWaitTests : FreshStart
{
    readonly List<string> ran = [];

    /// <summary>
    /// Gives a new delegate on each call, so a callback that is to be removed later must be kept in
    /// a variable, as twice is.
    /// </summary>
    Action Note(string text) => () => ran.Add(text);

    [Fact]
    public void Result_callbacks_run_where_the_first_of_them_was_queued()
    {
        var wait = new CallbackWaitResult<int>();
        wait.completed += Note("A");
        wait.completedResult += w => ran.Add($"R1 {w.IsDone} {w.Result}");
        wait.completed += Note("B");
        // R2 is added after B but runs before it: result callbacks share one place in the queue,
        // the one R1 took.
        wait.completedResult += _ => ran.Add("R2");
        Assert.True(wait.IsValid && !wait.IsDone);

        wait.SetResult(7);
        // The wait is already done, so this runs at once. The second SetResult then replaces the
        // value without running a callback again.
        wait.completed += Note("late");
        wait.SetResult(8);
        Assert.Equal(["A", "R1 True 7", "R2", "B", "late"], ran);
        Assert.Equal(8, wait.Result);
    }

    [Fact]
    public void A_callback_that_throws_is_logged_and_the_next_runs()
    {
        var wait = new CallbackWaitResult<int>();
        wait.completedResult += _ => throw new Exception("boom");
        // Both result callbacks form one entry, so the exception skips the second; "next" is an
        // entry of its own and still runs.
        wait.completedResult += _ => ran.Add("lost with the first");
        wait.completed += Note("next");
        wait.SetResult(1);
        Assert.Equal(["next"], ran);
        Assert.Contains("CallbackWait call all : boom", Assert.Single(Errors));
    }

    [Fact]
    public void Removing_takes_every_entry_of_that_callback()
    {
        var wait = new CallbackWaitResult<int>();
        var twice = Note("twice");
        wait.completed += twice;
        wait.completed += Note("A");
        wait.completed += twice;
        wait.completed += Note("B");
        // One removal takes out both entries of twice.
        wait.completed -= twice;
        wait.SetResult(1);
        Assert.Equal(["A", "B"], ran);

        var cancelled = new CallbackWaitResult<int>();
        cancelled.completedResult += _ => ran.Add("cancelled");
        cancelled.CancelCallback();
        // Adding after the cancel doesn't revive the wait's callbacks: neither runs, and ran keeps
        // the two entries from above.
        cancelled.completedResult += _ => ran.Add("after the cancel");
        cancelled.SetResult(1);
        Assert.Equal(2, ran.Count);
    }

    [Fact]
    public void Validity_follows_the_order_of_completions()
    {
        var text = new CallbackWaitResult<int>();
        text.SetError("x");
        // With a text error a later result doesn't make the wait valid again, while the typed wait
        // below does recover.
        text.SetResult(3);
        Assert.False(text.IsValid);

        var typed = new CallbackWaitResult<int, int>();
        typed.SetError();
        Assert.False(typed.IsValid);
        typed.SetResult(3);
        Assert.True(typed.IsValid);

        var absent = new CallbackWaitResult<int>();
        absent.SetError(null);
        Assert.True(absent.IsValid && absent.IsDone);
    }

    [Fact]
    public void A_derived_wait_maps_values_and_errors()
    {
        var source = new CallbackWaitResult<int, int>();
        var same = source.MapResult(v => v + 1);
        var text = source.MapResult(v => v.ToString(), (int e) => $"code {e}");
        // The cast picks the overload with an error mapper; a null mapper gives "no message".
        var plain = source.MapResult(v => v.ToString(), (Func<int, string>)null);
        source.SetError(5);
        Assert.Equal(5, same.Error);
        Assert.Equal("code 5", text.Error);
        Assert.Equal("no message", plain.Error);

        var good = new CallbackWaitResult<int, int>();
        good.SetResult(1);
        Assert.Equal(2, good.MapResult(v => v + 1).Result);
        // When the value mapper throws, the exception is logged and its message becomes the error;
        // the error mapper isn't asked.
        var thrown = good.MapResult<int, int, int>(_ => throw new Exception("boom"), _ => "unused");
        Assert.Equal("boom", thrown.Error);
        Assert.Single(Errors);
    }

    [Fact]
    public void A_text_error_is_seen_mapped_by_callbacks_and_plain_later()
    {
        Expect("Exception: first");
        var source = new CallbackWaitResult<int>();
        var derived = source.MapResult(v => v, _ => "second");
        derived.completed += () => ran.Add(derived.Error);
        source.SetError("first");
        Assert.Equal(["second"], ran);
        // The mapped text is there only while the callback runs; read afterwards, the error is the
        // source's own.
        Assert.Equal("first", derived.Error);
        Assert.False(derived.IsValid);
    }

    [Fact]
    public void Awaiting_gives_the_wait_itself_failed_or_not()
    {
        var wait = new CallbackWaitResult<int>();
        Follow(wait);
        Assert.Empty(ran);
        wait.SetError("no");
        Assert.Equal(["done no"], ran);
        // Awaiting a finished wait goes on without a pause, so the second entry is there when
        // Follow returns.
        Follow(wait);
        Assert.Equal(2, ran.Count);

        var barrier = new CallbackWaitDisposableBarrier();
        FollowAny(barrier);
        barrier.Dispose();
        barrier.Dispose();
        Assert.Equal("any", Assert.Single(ran.Skip(2)));

        // Await hands back the wait, so a failure is read from Error and not thrown.
        async void Follow(ICallbackWaitResult<int> w) => ran.Add("done " + (await w).Error);
        async void FollowAny(ICallbackWait w)
        {
            await w;
            ran.Add("any");
        }
    }

    [Fact]
    public void An_engine_routine_waits_for_it_without_disposing_it()
    {
        var done = new CallbackWaitResult<int>();
        done.SetResult(1);
        var barrier = new CallbackWaitDisposableBarrier();
        var host = new SceneObject("host").Add<Host>();
        host.StartRoutine(Steps());
        // StartRoutine runs up to the first pending wait and passes the done one without needing a
        // frame.
        Assert.Equal(["past the done one"], ran);
        Frame(3);
        Assert.Single(ran);
        barrier.Dispose();
        Frame();
        Assert.Equal("end", ran[^1]);

        var pending = new CallbackWaitDisposableBarrier();
        host.StartRoutine(Only(pending));
        host.StopAllRoutines();
        // Dispose is what completes a barrier, so this shows that a stopped routine leaves its
        // wait alone.
        Assert.False(pending.IsDone);

        System.Collections.IEnumerator Steps()
        {
            yield return done;
            ran.Add("past the done one");
            yield return barrier;
            ran.Add("end");
        }

        static System.Collections.IEnumerator Only(ICallbackWait wait)
        {
            yield return wait;
        }
    }

    sealed class Host : Behaviour;
}
