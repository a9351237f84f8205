/*
 * Checks where tweens, sequences, paths and timers stand after a known number of frames. Make
 * starts a linear tween from 0 to 1 that writes its progress into values under its own name, and
 * Run pushes the engine on in frames of 0.05 seconds. A test therefore reads a value as the
 * seconds that tween has played. Other tests tween a scene object and read its properties instead.
 * The order of creating, running and asserting is the timetable of a test, so moving a Run changes
 * the expected numbers.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Xunit;

namespace Engine.Tests;

public class TweenTests
{
    /// <summary>
    /// xUnit builds a new instance for each test, so this starts out empty and names may repeat
    /// between tests, but not within one: two tweens of the same name would overwrite each other. A
    /// missing key means that the tween has not written yet.
    /// </summary>
    readonly Dictionary<string, float> values = [];

    public TweenTests() => MainThread.Adopt();

    Tween Make(string name, float delay = 0, float seconds = 1) =>
        Tween.Between(0f, 1f, seconds, v => values[name] = v).SetEase(Ease.Linear).SetDelay(delay);

    static void Run(float seconds)
    {
        // Rounded, because a quotient such as 1.1f / 0.05f may fall just short of 22, and cutting
        // it off would lose a frame.
        for (int i = (int)MathF.Round(seconds / 0.05f); i > 0; i--)
            Loop.Frame(0.05);
    }

    /// <summary>
    /// With delays of 0.1 and 0.2 the second tween starts at 0.1 + 0.2 = 0.3, counted from the
    /// start of the one before and not from its end.
    /// </summary>
    [Theory]
    [InlineData(new[] { 0.1f, 0.2f }, new[] { 0.1f, 0.3f })]
    [InlineData(new[] { 0f, 0.5f, 0.5f }, new[] { 0f, 0.5f, 1f })]
    public void A_joined_tween_starts_at_the_one_before_plus_its_delay(float[] delays, float[] starts)
    {
        var sequence = new Sequence();
        for (int i = 0; i < delays.Length; i++)
        {
            var tween = Make("t" + i, delays[i]);
            // A member paused on its own must still move with its sequence, which the values below
            // prove.
            tween.Pause();
            sequence.Join(tween);
        }
        // The last member starts latest and lasts one second, so it sets the length: 0.3 + 1 = 1.3
        // in the first case.
        Assert.Equal(starts[^1] + 1, sequence.Duration, 4);
        Run(1.1f);
        for (int i = 0; i < starts.Length; i++)
            Assert.Equal(Math.Clamp(1.1f - starts[i], 0, 1), values["t" + i], 3);
    }

    [Fact]
    public void Appended_and_inserted_members_and_pauses_have_their_places()
    {
        var calls = new List<string>();
        // On the time line a runs from 0 to 0.5 and the interval from 0.5 to 1. Since b joins the
        // interval, it starts at 0.5. The delay of c counts from the end of the interval, so c
        // runs from 1.1 to 1.6.
        var sequence = new Sequence().Append(Make("a", 0, 0.5f)).AppendInterval(0.5f).Join(Make("b", 0, 0.2f)).Append(Make("c", 0.1f, 0.5f));
        // Inserting d at 0 puts it from 0.2 to 0.3 and leaves the end at 1.6, which is where the
        // callback lands.
        sequence.Insert(0, Make("d", 0.2f, 0.1f)).AppendCallback(() => calls.Add("end"));
        sequence.OnComplete(() => calls.Add("done"));
        Assert.Equal(1.6f, sequence.Duration, 4);
        // At 0.6 b has played 0.1 of its 0.2 seconds, hence a half, and c is still to come.
        Run(0.6f);
        Assert.Equal(0.5f, values["b"], 3);
        Assert.False(values.ContainsKey("c"));
        Run(1);
        Assert.Equal(["end", "done"], calls);
        Run(1);
        Assert.Equal(2, calls.Count);

        // A value no tween would write, so that the 0 below can only come from Restart, which puts
        // the members back within the call.
        values["a"] = 7;
        sequence.Restart();
        Assert.Equal(0, values["a"]);
        Assert.Equal(0, values["c"]);
        Run(1.6f);
        Assert.Equal(4, calls.Count);
    }

    [Fact]
    public void An_empty_sequence_ends_at_the_next_step_not_in_the_call()
    {
        int done = 0;
        var sequence = new Sequence();
        sequence.OnComplete(() => done++);
        sequence.Play();
        Assert.Equal(0, done);
        Loop.Frame(0.05);
        Assert.Equal(1, done);
    }

    [Fact]
    public void Kill_leaves_or_completes()
    {
        int done = 0;
        var left = Make("left").OnComplete(() => done++);
        var finished = Make("finished").OnComplete(() => done++);
        var endless = Make("endless").SetLoops(-1).OnComplete(() => done++);
        Run(0.5f);
        left.Kill();
        finished.Kill(complete: true);
        // A tween without an end has no last value to jump to: even with complete it stays at 0.5
        // and its OnComplete is not called, which leaves done at 1.
        endless.Kill(complete: true);
        Run(1);
        Assert.Equal(1, done);
        Assert.Equal(0.5f, values["left"], 3);
        Assert.Equal(1, values["finished"]);
        Assert.Equal(0.5f, values["endless"], 3);
        Assert.False(left.IsPlaying);
    }

    /// <summary>
    /// After 1.25 rounds the second round is a quarter done: 0.25 from the start again, 1 - 0.25 =
    /// 0.75 on the way back, or 1 + 0.25 when rounds add up.
    /// </summary>
    [Theory]
    [InlineData(LoopKind.Restart, 0.25f)]
    [InlineData(LoopKind.BackAndForth, 0.75f)]
    [InlineData(LoopKind.Incremental, 1.25f)]
    public void Rounds_repeat_as_asked_alone_and_in_a_sequence(LoopKind kind, float expected)
    {
        Make("alone").SetLoops(3, kind);
        new Sequence().Append(Make("member").SetLoops(3, kind));
        new Sequence().Append(Make("whole")).SetLoops(3, kind);
        new Sequence().Append(Make("endless").SetLoops(-1, kind));
        Run(1.25f);
        foreach (var name in (string[])["alone", "member", "whole", "endless"])
            Assert.Equal(expected, values[name], 3);
    }

    [Fact]
    public void A_dead_target_ends_its_tween_in_silence()
    {
        var errors = new List<string>();
        // Takes in whatever is logged, so one message of any kind fails the test. It is a named
        // function because the same handler has to be removed again.
        void Hear(string text, string trace, LogKind kind) => errors.Add(text);
        Log.Received += Hear;
        var o = new SceneObject("o", null, ui: true);
        bool done = false;
        o.Rect.TweenAnchoredPosition(new(100, 0), 1).OnComplete(() => done = true);
        new Sequence().Append(o.Transform.TweenScale(2, 1)).Join(Make("other"));
        Run(0.5f);
        // No ease is set here, and the default one has covered three quarters of the way at half
        // time.
        Assert.Equal(75, o.Rect.AnchoredPosition.X, 0.01);
        EngineObject.DestroyNow(o);
        Run(1);
        Log.Received -= Hear;
        Assert.Empty(errors);
        Assert.False(done);
        Assert.Equal(1, values["other"]);
    }

    [Fact]
    public void All_tweens_of_an_object_can_be_killed()
    {
        var o = new SceneObject("o", null, ui: true);
        var group = o.Add<CanvasGroup>();
        group.TweenAlpha(0, 1);
        o.Rect.TweenAnchoredX(100, 1);
        new Sequence().Append(o.Transform.TweenScale(3, 1));
        // Asked of the component, this counts and ends just its own tween. Asked of the object
        // further down, it reaches the tweens of its rect and transform, even the one inside a
        // sequence.
        Assert.Equal(1, group.KillTweens());
        Run(0.5f);
        Assert.Equal(1, group.Alpha);
        Assert.Equal(2, o.KillTweens(complete: true));
        Assert.Equal(100, o.Rect.AnchoredPosition.X);
        Assert.Equal(3, o.Transform.LocalScale.X);
        EngineObject.DestroyNow(o);
    }

    [Fact]
    public void Rotations_go_the_short_way_unless_a_whole_turn_is_asked_for()
    {
        var t = new SceneObject("t").Transform;
        t.LocalEuler = new(0, 0, 350);
        // From 350 to 10 the short way is 20 degrees upwards, so half time is at 360, the same as
        // 0.
        t.TweenLocalEuler(new(0, 0, 10), 1).SetEase(Ease.Linear);
        Run(0.5f);
        Assert.Equal(0, Angles.Delta(0, t.LocalEuler.Z), 0.01);
        Run(0.5f);
        // Starts at 10 and adds -360 a round: after 1.25 rounds that is 10 - 450 = -440, the same
        // direction as -80.
        t.TweenLocalEuler(new(0, 0, -360), 1).SetRelative().SetLoops(-1, LoopKind.Incremental).SetEase(Ease.Linear);
        Run(1.25f);
        Assert.Equal(-80, Angles.Delta(0, t.LocalEuler.Z), 0.1);
        EngineObject.DestroyNow(t.SceneObject);
    }

    [Fact]
    public void A_path_goes_through_its_points_at_even_speed()
    {
        var path = new SmoothPath([new(0, 0, 0), new(50, 100, 0), new(100, 0, 0)]);
        Assert.Equal(new Vector3(0), path.At(0));
        Assert.True(Vector3.Distance(new(50, 100, 0), path.At(0.5f)) < 0.01f);
        Assert.Equal(new Vector3(100, 0, 0), path.At(1));
        Assert.Equal(Vector3.Distance(path.At(0.1f), path.At(0.15f)), Vector3.Distance(path.At(0.3f), path.At(0.35f)), 0.5);
    }

    [Fact]
    public void Timers_come_once_and_can_be_cancelled_by_their_call()
    {
        int calls = 0;
        // Kept in a variable so that both timers and Cancel get the same delegate.
        Action count = () => calls++;
        Timers.After(0.1f, count);
        Timers.After(0.3f, count);
        Run(0.2f);
        Assert.Equal(1, calls);
        Timers.Cancel(count);
        Run(0.5f);
        Assert.Equal(1, calls);
    }

    [Fact]
    public void Punches_and_shakes_leave_everything_exactly_as_it_was()
    {
        var thing = new SceneObject("thing").Transform;
        (thing.LocalScale, thing.LocalPosition) = (new(1.1f, 0.7f, 1.3f), new(3.3f, 0.1f, 7));
        var before = (thing.LocalScale, thing.LocalPosition);
        float largest = 0, smallest = 9, furthest = 0;
        for (int round = 0; round < 5; round++)
        {
            // The next one comes before the last has ended.
            thing.TweenPunchScale(new(0.1f), 1, 2, 0.5f);
            thing.TweenShake(new(5, -5, 0), 1, 20);
            // Seven frames are 0.35 of a second, so four rounds are cut short by the next. The
            // last gets 22 frames, 1.1 seconds, to run out. A punch that took the moved scale as
            // its resting place would drift from round to round.
            for (int i = 0; i < (round == 4 ? 22 : 7); i++)
            {
                Loop.Frame(0.05);
                largest = MathF.Max(largest, thing.LocalScale.X);
                smallest = MathF.Min(smallest, thing.LocalScale.X);
                furthest = MathF.Max(furthest, MathF.Abs(thing.LocalPosition.X - 3.3f));
                Assert.Equal(7, thing.LocalPosition.Z);
            }
        }
        Assert.Equal(before, (thing.LocalScale, thing.LocalPosition));
        // The scale rests at 1.1 and is punched by 0.1, so the peak is near 1.2 in spite of the
        // overlaps. The swing back goes below 1.1 by 0.02 to 0.03.
        Assert.InRange(largest, 1.19f, 1.2001f);
        Assert.InRange(smallest, 1.07f, 1.08f);
        Assert.InRange(furthest, 1, 5);
        thing.TweenShake(new(5), 1);
        Run(0.3f);
        thing.KillTweens();
        Assert.Equal(before.LocalPosition, thing.LocalPosition);
    }
}
