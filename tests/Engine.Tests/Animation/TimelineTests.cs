/*
 * Plays timelines frame by frame and checks binding, wrapping at the end, action callbacks and
 * activation. The constructor prepares a player with one animation track lasting from 0.5 to 2.5
 * s; tests add tracks before calling Play, then advance with Loop.Frame. The first frame after
 * Play shows time 0, so frame n stands at (n - 1) * 0.1 s.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Xunit;
using static Engine.Tests.AnimationTestScene;

namespace Engine.Tests;

public class TimelineTests
{
    [Serializable]
    class Note : TimelineAction
    {
        /// <summary>
        /// Static, so whichever Note instance the player runs writes to the same list. It outlives
        /// a test and has to be cleared in the constructor.
        /// </summary>
        public static readonly List<string> Log = [];

        public override void OnCreated(in TimelineMoment m) => Log.Add("created");
        public override void OnGraphStart(in TimelineMoment m) => Log.Add("start");
        public override void OnFrame(in TimelineMoment m) => Log.Add($"{m.Bound?.Name} {m.LocalTime:0.0}");
        public override void OnInactive(in TimelineMoment m) => Log.Add("inactive");
        public override void OnGraphStop(in TimelineMoment m) => Log.Add("stop");
        public override void OnDestroyed() => Log.Add("destroyed");
    }

    readonly AnimationTestScene scene = new();
    readonly TimelinePlayer player;

    public TimelineTests()
    {
        Note.Log.Clear();
        var o = new SceneObject("timeline");
        // Switched off while the component is added, so it wakes with PlayOnAwake and its track
        // already set.
        o.SetActive(false);
        player = o.Add<TimelinePlayer>();
        player.PlayOnAwake = false;
        player.Timeline.Tracks.Add(new AnimationTrack
        {
            Name = "Self",
            Clips = { new() { Start = 0.5f, Length = 2, Action = new PlayAnimation { Clip = At(2, moving: true), Repeat = true } } },
        });
        o.SetActive(true);
    }

    [Fact]
    public void Outputs_are_bound_by_name_and_a_moment_can_be_shown_without_playing()
    {
        Assert.True(player.Bind("Self", scene.Root.Add<Animator>()));
        Assert.False(player.Bind("Nobody", scene.Root));
        // 1.75 s is 1.25 s into the timeline clip. The animation repeats each second, leaving 0.25
        // s at 2 units per second: 0.5.
        player.Time = 1.75;
        player.Evaluate();
        Assert.Equal(0.5f, scene.Places.Item1, 1e-3f);
        Assert.Equal(2.5, player.Duration);
    }

    [Theory]
    [InlineData(TimelineWrap.Hold, true, 2.5)]
    [InlineData(TimelineWrap.Loop, true, 0.5)]
    [InlineData(TimelineWrap.None, false, 0)]
    public void The_end_holds_starts_over_or_stops(TimelineWrap wrap, bool playing, double time)
    {
        int stopped = 0;
        player.Stopped += _ => stopped++;
        player.Play(wrap: wrap);
        // 31 frames reach 3.0 s, half a second past the end: Loop shows 0.5, Hold stays at 2.5,
        // and None stops once and returns to 0.
        for (int i = 0; i < 31; i++)
            Loop.Frame(0.1);
        Assert.Equal((playing, playing ? 0 : 1), (player.IsPlaying, stopped));
        Assert.Equal(time, player.Time, 1e-3);
    }

    [Fact]
    public void Own_actions_hear_of_every_moment_on_a_copy_of_their_own()
    {
        var template = new Note();
        player.Timeline.Tracks.Add(new() { Target = scene.Arm, Clips = { new() { Start = 0.1f, Length = 0.15f, Action = template } } });
        player.Play();
        // The frames stand at 0, 0.1, 0.2 and 0.3 s. The clip covers 0.1 to 0.25, so two frames
        // fall inside it and the fourth reports inactive; Stop then adds the last two entries.
        for (int i = 0; i < 4; i++)
            Loop.Frame(0.1);
        player.Stop();
        Assert.Equal(["created", "start", "arm 0.0", "arm 0.1", "inactive", "stop", "destroyed"], Note.Log);
    }

    [Fact]
    public void Objects_show_while_their_clip_lasts()
    {
        // Off beforehand, so the two true entries can come from nothing but the track.
        scene.Arm.SceneObject.SetActive(false);
        player.Timeline.Tracks.Add(new ActivationTrack { Target = scene.Arm, Clips = { new() { Start = 0.1f, Length = 0.15f } } });
        player.Play();
        var seen = new List<bool>();
        for (int i = 0; i < 4; i++)
        {
            Loop.Frame(0.1);
            seen.Add(scene.Arm.SceneObject.ActiveSelf);
        }
        Assert.Equal([false, true, true, false], seen);
    }
}
