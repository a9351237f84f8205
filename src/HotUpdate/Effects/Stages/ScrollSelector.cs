/*
 * Plays a timed run of indices and reports them through callbacks. PlayLocal stores the settings,
 * lets ForOne or ForTwo lay out the indices of three stages, gives the steps their seconds and
 * callback, and hands the list to Roll, which plays it as a routine. The two Play methods are
 * presets of PlayLocal. The layout methods read the fields, so these must be set before they are
 * called.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

/// <summary>
/// Lets a light run over candidates, quicker, then slower, until it stops on whoever was chosen before. It only tells where the light is.
/// </summary>
public class ScrollSelector : SingletonBehaviour<ScrollSelector>
{
    const int MostSteps = 100;

    [Runtime] public int targetIndex, targetIndex2, totalCount = -1, totalRounds = 1, steps_Stage1 = 5, steps_Stage3 = 5, steps_Total;

    /// <summary>Seconds of a step: the first, those at full speed, the last.</summary>
    [Runtime] public Vector3 duration = new(0.1f);

    /// <summary>The first one slows down, the other speeds up.</summary>
    [Runtime] public Ease ease_Step1, ease_Step3;

    readonly record struct Step(int Index, float Seconds, Action<int> Tell);

    public void Play_Spotlight(int targetIndex, int totalCount, Action<int> onSelection, Action<int> onComplete) =>
        PlayLocal(targetIndex, totalCount, 8, 7, 6, new(0.75f, 0.06f, 1), Ease.InCubic, Ease.OutCubic, onSelection, onComplete);

    public void Play_Result(int targetIndex, int targetIndex2, int totalCount, Action<int> onSelection, Action<int> onLastOne, Action<int> TwoTargetAction) =>
        PlayLocal(targetIndex, totalCount, 8, 8, 6, new(0.75f, 0.06f, 1), Ease.InCubic, Ease.OutCubic, onSelection, onLastOne, true, targetIndex2, TwoTargetAction);

    public void PlayLocal(
        int targetIndex, int totalCount, int stepsStage1, int stepsStage3, int totalRounds, Vector3? duration, Ease ease_Step1, Ease ease_Step3,
        Action<int> selectionAction, Action<int> onLastOne, bool twoTarget = false, int targetIndex2 = 0, Action<int> TwoTargetAction = null)
    {
        // A refused call returns before StopAllRoutines, so a run already under way goes on, and
        // none of the new callbacks is called.
        if (totalCount < 2)
        {
            Log.Warning($"a light can't run over {totalCount}");
            return;
        }
        (steps_Stage1, steps_Stage3, this.duration) = (Math.Max(stepsStage1, 0), Math.Max(stepsStage3, 0), duration ?? new(0.1f));
        (this.targetIndex, this.targetIndex2, this.totalCount, this.totalRounds) = (targetIndex, targetIndex2, totalCount, totalRounds);
        (this.ease_Step1, this.ease_Step3) = (ease_Step1, ease_Step3);
        // The extra 1 makes the last index the target: target 2 of 5 with 6 rounds gives 33 steps,
        // 0 to 32, and 32 % 5 is 2.
        steps_Total = Math.Max(targetIndex + totalRounds * totalCount + 1, 0);
        // A new run replaces the old one, whose remaining callbacks are then not called.
        StopAllRoutines();
        var (first, middle, last) = twoTarget ? ForTwo() : ForOne();
        StartRoutine(Roll(
        [
            .. first.Select((index, i) => new Step(index, Pace(i, first.Length, this.duration.X, this.duration.Y, ease_Step3), selectionAction)),
            .. middle.Select((index, i) => new Step(index, this.duration.Y,
                twoTarget && index == targetIndex2 && Array.LastIndexOf(middle, index) == i ? TwoTargetAction : selectionAction)),
            .. last.Select((index, i) => new Step(index, Pace(i, last.Length, this.duration.Y, this.duration.Z, ease_Step1),
                i == last.Length - 1 ? selectionAction + onLastOne : selectionAction)),
        ]));
    }

    /// <summary>
    /// Progress goes from 0 at the first step to 1 at the last, so with 8 steps the eighth takes
    /// the full value of "to". A single step has progress 0, which also avoids a division by zero.
    /// The clamp keeps easings that overshoot between the two durations.
    /// </summary>
    static float Pace(int step, int count, float from, float to, Ease ease) =>
        from + Math.Clamp(Easing.Evaluate(ease, count > 1 ? step / (count - 1f) : 0), 0, 1) * (to - from);

    /// <summary>Reckoned from the start: frames that come late don't make it longer.</summary>
    static IEnumerator Roll(List<Step> steps)
    {
        double due = Time.Now;
        foreach (var step in steps)
        {
            // The due time grows by the planned seconds, not by the frame's, so after a long frame
            // several overdue steps are told at once.
            while (Time.Now < due - 1e-6)
                yield return null;
            step.Tell?.Invoke(step.Index);
            due += step.Seconds;
        }
    }

    (int[], int[], int[]) ForOne()
    {
        int[] all = [.. Enumerable.Range(0, steps_Total).Select(i => i % totalCount)];
        // When the run is too short for all stages the middle goes first, then the end: of 10
        // steps with stages of 8 and 7, the first gets 8, the middle 0 and the last 2.
        int first = Math.Min(steps_Stage1, all.Length), middle = Math.Max(all.Length - steps_Stage1 - steps_Stage3, 0);
        return (all[..first], all[first..(first + middle)], all[(first + middle)..Math.Min(first + middle + steps_Stage3, all.Length)]);
    }

    /// <summary>The second target is chosen half-way, and then passed over.</summary>
    (int[], int[], int[]) ForTwo()
    {
        int[] first = [.. Enumerable.Range(0, steps_Stage1).Select(i => i % totalCount)];
        // Goes on after the first stage: 8 steps over 5 candidates end on 2, so this is 3. It may
        // equal totalCount, which the modulo below wraps to 0.
        int next = steps_Stage1 == 0 ? 1 : (steps_Stage1 - 1) % totalCount + 1;
        var middle = new int[Math.Max(steps_Total - steps_Stage1 - steps_Stage3, 0)];
        for (int i = 0, skipped = 0; i < middle.Length; i++)
        {
            int at = next + skipped + i;
            // The first half may land on the second target; from the half on it is jumped. The
            // count of jumps is kept, so later steps stay shifted and no index comes twice
            // running.
            if (i >= middle.Length / 2 && at % totalCount == targetIndex2)
            {
                skipped++;
                at++;
            }
            middle[i] = at % totalCount;
        }
        var last = new List<int>();
        int start = middle.Length == 0 ? 0 : middle[^1];
        // Runs at least steps_Stage3 + 1 steps, then on until it stands on the target. With 5
        // candidates, targets 2 and 1, and a middle ending on 2, a stage of 8 becomes 12 steps.
        for (int i = 0, skipped = 0; last.Count <= steps_Stage3 || last[^1] != targetIndex; i++)
        {
            // A target that is never met, such as one equal to the second target, would keep the
            // loop going forever.
            if (last.Count == MostSteps)
            {
                YLog.Med("CreateQueue(): Could not find targetIndex in reasonable time.");
                break;
            }
            int at = start + i + skipped + 1;
            if (at % totalCount == targetIndex2)
            {
                skipped++;
                at++;
            }
            last.Add(at % totalCount);
        }
        return (first, middle, [.. last]);
    }
}
