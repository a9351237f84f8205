/*
 * Pins down in which frame scheduled actions, delayed calls and coroutines run, and what happens
 * to the others when one of them throws. Most tests register work, advance the loop with Frame and
 * compare the order or the frame numbers collected in ran. The safe coroutines are the exception,
 * as their manager is updated by hand. Starter exists to register waits from inside a frame, since
 * the frame they end in depends on where they begin.
 */
using System;
using System.Collections;
using System.Collections.Generic;

namespace HotUpdate.Tests;

/// <summary>When things run, against the real loop. Frame and step numbers count from the registration.</summary>
public class SchedulingTests : RunningTest
{
    readonly List<int> ran = [];

    /// <summary>
    /// Times 0 means without end. After a run, frame actions wait delta + 2 frames and fixed ones
    /// delta + 1 steps: delta 2 gives 4, 8, 12 in frames but 3, 6, 9, 12 in steps, and the last row
    /// goes from 2 to 2 + 11 = 13.
    /// </summary>
    [Theory]
    [InlineData(false, 3, 1, -1, new[] { 3 })]
    [InlineData(false, 0, 0, 2, new[] { 4, 8, 12 })]
    [InlineData(false, 0, 3, 0, new[] { 2, 4, 6 })]
    [InlineData(true, 0, 0, 2, new[] { 3, 6, 9, 12 })]
    [InlineData(true, 2, 0, 10, new[] { 2, 13 })]
    public void Scheduled_actions_run_in_their_ticks(bool isFixed, int delay, int times, int delta, int[] expected)
    {
        // Declared outside the loop so that the action reads the current tick when it runs.
        int tick = 0;
        FrameSchedule.Inst.RegisterDelayAction(eFrameActionPriority.Other, () => ran.Add(tick), delay, times, delta, isFixed);
        // Each frame lasts exactly one fixed step, so frames and steps share one count.
        for (tick = 1; tick <= 13; tick++)
            Frame(1, Time.FixedDelta);
        Assert.Equal(expected, ran);
    }

    [Fact]
    public void A_throwing_action_counts_and_holds_up_nobody()
    {
        var schedule = FrameSchedule.Inst;
        // Due once. If the throw didn't count as a run, the action would come again in the second
        // frame and leave a second error.
        schedule.RegisterDelayAction(eFrameActionPriority.P0, () => throw new InvalidOperationException("no"), 1, -1, false);
        schedule.RegisterAction(eFrameActionPriority.P0, () => ran.Add(1), -1, false);
        Frame(2);
        Assert.Equal([1, 1], ran);
        Assert.Single(Errors);
    }

    [Fact]
    public void What_an_action_registers_for_later_lists_runs_in_the_same_tick()
    {
        var schedule = FrameSchedule.Inst;
        // Has to exist before the lambda that captures it; it is assigned by the time the action
        // first runs.
        IFrameActionIndex self = null;
        self = schedule.RegisterAction(eFrameActionPriority.P1, () =>
        {
            ran.Add(1);
            self.Remove();
            schedule.RegisterDelayAction(eFrameActionPriority.Other, () => ran.Add(2), 0, -1, false);
            schedule.RegisterDelayAction(eFrameActionPriority.P0, () => ran.Add(3), 0, -1, false);
        }, -1, false);
        Frame();
        // The lists run by priority. Other comes after P1 and still gets its turn in this frame,
        // while P0 has already passed and waits for the next.
        Assert.Equal([1, 2], ran);
        Frame(2);
        Assert.Equal([1, 2, 3], ran);
    }

    [Fact]
    public void Frame_and_time_waits_end_in_their_frame()
    {
        new SceneObject("starter").Add<Starter>().Action = () =>
        {
            int now = Time.Frame;
            // Packs the call and its wait into one number: 603 is call 6, three frames after the
            // start.
            void At(int code) => ran.Add(code * 100 + Time.Frame - now);
            CoroutineUtility.YieldFrameAction(0, () => At(1));
            CoroutineUtility.YieldFrameAction(1, () => At(2));
            CoroutineUtility.YieldNullAction(() => At(3));
            MonoManager.Instance.DelayCall(1, () => At(4));
            MonoManager.Instance.DelayCall(2, () => At(5));
            CoroutineUtility.YieldTimeAction(0.1f, () => At(6));
            // The routines run one after another, and the null between them takes a frame: 2 + 1 +
            // 1 = 4, hence 704.
            CoroutineUtility.StartCoroutine(() => At(7), Frames(2), null, Frames(1));
            MonoManager.Instance.DelaySecondsCall(0, () => At(8));
        };
        Frame(8);
        // Callbacks arrive by frame and not by code, so the list is sorted before comparing.
        ran.Sort();
        Assert.Equal([100, 201, 301, 400, 501, 603, 704, 800], ran);
    }

    [Fact]
    public void Stopped_game_time_stops_game_waits_only()
    {
        Time.Scale = 0;
        CoroutineUtility.YieldTimeAction(0.1f, () => ran.Add(1));
        CoroutineUtility.WaitForSeconds(0.1f, () => ran.Add(2));
        Frame(10);
        // YieldTimeAction follows the scaled game time and never comes due at scale 0, while
        // WaitForSeconds goes on regardless.
        Assert.Equal([2], ran);
    }

    [Fact]
    public void A_keyed_start_ends_the_earlier_one_when_asked()
    {
        var owner = new SceneObject("owner");
        CoroutineUtility.StartCoroutine(owner, "k", CoroutineUtility.YieldFrameIEnumerator(2, () => ran.Add(1)));
        CoroutineUtility.StartCoroutine(owner, "k", CoroutineUtility.YieldFrameIEnumerator(2, () => ran.Add(2)));
        // The flag ends only the latest routine under the key. The second is stopped, but the
        // first, already replaced there, runs to its end.
        CoroutineUtility.StartCoroutine(owner, "k", CoroutineUtility.YieldFrameIEnumerator(2, () => ran.Add(3)), true);
        Frame(4);
        Assert.Equal([1, 3], ran);
    }

    [Fact]
    public void A_safe_routine_reports_its_end_once()
    {
        var routines = CoroutineManager.Instance;
        routines.Init();
        var ends = new List<string>();
        routines.StartSafeCoroutine(Nested(), e => ends.Add(e?.Message ?? "fine"));
        routines.StartSafeCoroutine(Frames(1), e =>
        {
            ends.Add("other");
            throw new InvalidOperationException("callback");
        });
        // More updates than either routine needs, so a callback that came twice would show in
        // ends.
        for (int i = 0; i < 10; i++)
            routines.Update();
        // Frames(1) has one yield and ends before Nested, which has two. The exception from the
        // inner routine reaches the outer one's callback.
        Assert.Equal(["other", "inner"], ends);
        // One error for the failing routine and one for the callback that throws.
        Assert.Equal(2, Errors.Count);

        IEnumerator Nested()
        {
            yield return null;
            yield return Failing();
        }

        IEnumerator Failing()
        {
            yield return null;
            throw new InvalidOperationException("inner");
        }
    }

    [Fact]
    public void A_failing_step_of_the_features_is_one_line()
    {
        var set = new TaskSystem.TaskSet();
        set.Add(() =>
        {
            // Throws, so the step never gets to return false; the set still reports true from Run.
            new InstantResult<int>(1, null).SetResult(2);
            return false;
        });
        Assert.True(set.Run());
        // The (?s) lets the dot match line breaks, as the stack trace between the two ends spans
        // several lines.
        Assert.Matches(@"(?s)^System\.NotImplementedException: .*,Task error$", Assert.Single(Errors));
    }

    static IEnumerator Frames(int count)
    {
        for (int i = 0; i < count; i++)
            yield return null;
    }

    class Starter : Behaviour
    {
        [Runtime] public Action Action;

        void Update()
        {
            Action?.Invoke();
            // Cleared after the call so that the action runs in one frame only.
            Action = null;
        }
    }
}
