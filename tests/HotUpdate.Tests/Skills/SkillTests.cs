/*
 * Runs a skill built by hand from scene objects and checks its clock, cycles, events, tracks and
 * trigger. The constructor puts the skill below a root and a unit below the skill; Track and Item
 * add the next two levels, and the skill finds them through this tree. Its callbacks and the test
 * events write into one list, so a single string shows what happened and in which order. Run moves
 * the loop in quarters of a second, which add up without rounding errors, so times can be compared
 * exactly.
 */
using System.Collections.Generic;
using Framework;
using TimelineTrack = Framework.TimelineTrack;

namespace HotUpdate.Tests.Skills;

public class SkillTests : FeatureTest
{
    /// <summary>
    /// Fires once per Play, even if the skill goes through several cycles.
    /// </summary>
    sealed class Sounding : TimelineEvent
    {
        [Runtime] public List<string> Heard;
        public override void Trigger() => Heard.Add($"{Name}@{Skill.RunningTime:0.##}");
    }

    /// <summary>
    /// Fires again in each cycle, unlike Sounding.
    /// </summary>
    sealed class Repeated : RepeatedEvent
    {
        [Runtime] public List<string> Heard;
        public override void Trigger() => Heard.Add($"{Name}@{Skill.RunningTime:0.##}");
    }

    sealed class PlainTrack : TimelineTrack;

    readonly List<string> heard = [];
    readonly Skill skill;
    readonly SkillUnit unit;

    public SkillTests()
    {
        // Three levels deep on purpose: tracks look up objects by path from the root, as the ball
        // in a later test shows.
        skill = new SceneObject("skill", new SceneObject("Timelines", new SceneObject("root").Transform).Transform).Add<Skill>();
        skill.duration = 1;
        unit = new SceneObject("unit", skill.Transform).Add<SkillUnitScene>();
        skill.OnComplete = () => heard.Add("complete");
        skill.OnSkillTimeLineComplete = count => heard.Add("cycle " + count);
    }

    T Track<T>(string name = "track") where T : TimelineTrack => new SceneObject(name, unit.Transform).Add<T>();

    static T Item<T>(TimelineTrack track, string name, float time) where T : TimelineItem
    {
        var item = new SceneObject(name, track.Transform).Add<T>();
        item.firetime = time;
        return item;
    }

    void Run(float seconds, float step = .25f)
    {
        // The small margin keeps a sum just short of the goal from adding a frame.
        for (float t = 0; t < seconds - .001f; t += step)
            Loop.Frame(step);
    }

    [Theory]
    [InlineData(1, "complete,cycle 1")]
    [InlineData(3, "cycle 1,cycle 2,complete,cycle 3")]
    [InlineData(0, "cycle 1,cycle 2,cycle 3,cycle 4")]
    public void It_plays_as_often_as_asked(int times, string expected)
    {
        skill.Play(times, false, 0, -1, 1);
        Run(4);
        // On the last cycle "complete" comes before its "cycle" message. Zero times means without
        // end, so four seconds give four cycles and the skill plays on.
        Assert.Equal(expected, string.Join(',', heard));
        Assert.Equal(times == 0 ? SkillState.Playing : SkillState.Inactive, skill.State);
        Assert.Equal(times != 0, skill.isPlayComplete);
    }

    [Fact]
    public void Events_fire_in_order_of_the_tree_and_some_once_only()
    {
        var track = Track<PlainTrack>();
        Item<Repeated>(track, "late", .6f).Heard = heard;
        Item<Repeated>(track, "early", .1f).Heard = heard;
        Item<Sounding>(track, "sound", 0).Heard = heard;
        Item<Repeated>(track, "never", 1.1f).Heard = heard;
        skill.Play(2, false, 0, -1, 1);
        Run(2);
        // An event fires in the first frame at or after its time, so .6 shows as .75. Within a
        // frame the tree decides, not the time: "early" at .1 comes before "sound" at 0. An event
        // at 1.1 lies beyond the duration of 1 and stays silent.
        Assert.Equal("early@0.25,sound@0.25,late@0.75,cycle 1,early@0.25,late@0.75,complete,cycle 2", string.Join(',', heard));
        heard.Clear();
        skill.Play(1, false, 0, -1, 1);
        Run(.25f);
        Assert.Equal("early@0.25,sound@0.25", string.Join(',', heard));
    }

    [Fact]
    public void Playing_again_goes_on_or_starts_over()
    {
        skill.Play(1, false, 0, -1, 1);
        Run(.5f);
        skill.Play(5, false, 0, -1, 2);
        // A start of -1 keeps the time and takes over the new speed, while 0 in the same place
        // starts over.
        Assert.Equal((.5f, 2), (skill.RunningTime, skill.speed));
        skill.Play(1, false, 0, 0, 1);
        Assert.Equal(0, skill.RunningTime);
        skill.Skip();
        Assert.Equal((SkillState.Inactive, false), (skill.State, skill.isPlayComplete));
        // Skipping ends the skill without telling: neither callback came, and it doesn't count as
        // complete.
        Assert.Empty(heard);
    }

    [Fact]
    public void A_paused_skill_stands_still_but_can_be_stepped()
    {
        skill.Play(1, false, 0, -1, 1);
        Run(.25f);
        skill.Pause();
        Run(1);
        Assert.Equal(.25f, skill.RunningTime);
        // The true moves a paused skill by hand. So .25 before the pause, .25 here and .25 after
        // resuming make .75, and the second spent in the pause adds nothing.
        skill.UpdateSkill(.25f, true);
        skill.Resume();
        Run(.25f);
        Assert.Equal(.75f, skill.RunningTime);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void One_that_was_paused_before_it_ever_played_plays(bool isResumed)
    {
        skill.SceneObject.SetActive(false);
        skill.Pause();
        if (isResumed)
            skill.Resume();
        // Play has to overrule both the earlier pause and the inactive object.
        skill.Play();
        Run(.5f);
        Assert.Equal(.5f, skill.RunningTime);
    }

    [Fact]
    public void Taking_turns_they_go_on_by_the_time_of_both_frames()
    {
        Skill.EnableSplitUpdate();
        skill.Play(0, false, 0, -1, 1);
        Run(1, .125f);
        // Eight frames make one second. A skill that takes turns may still owe its last frame of
        // .125, hence a lower limit just under .875. Finished cycles count one second each.
        Assert.InRange(skill.playedTimes * 1f + skill.RunningTime, .87f, 1.01f);
        skill.Stop(true);
        Assert.False(Skill.HasAddedToBuckets(skill));
    }

    [Fact]
    public void An_object_goes_to_the_avatar_and_comes_back()
    {
        var root = skill.Transform.Root;
        var ball = new SceneObject("ball", root).Transform;
        var hand = new SceneObject("hand", new SceneObject("body").Transform).Transform;
        var track = Track<SkillTrackTransform>();
        track.BodyTM = hand.Parent;
        // The child is looked up from the skill's root, the new parent from BodyTM, here the
        // object "body".
        Item<SkillEventPlayTransform>(track, "give", .5f).transformData = new() { childPath = "ball", parentPath = "hand", LocalPos = new(0, 1, 0), mirror = true };
        skill.Play(0, false, 0, -1, 1);
        Run(.25f);
        Assert.Equal(root, ball.Parent);
        Run(.25f);
        Assert.Equal((hand, 1), (ball.Parent, ball.LocalPosition.Y));
        skill.Stop(true);
        // Stopping has to undo the event: the ball gets back its old parent and its old local
        // position.
        Assert.Equal((root, 0), (ball.Parent, ball.LocalPosition.Y));
    }

    [Fact]
    public void An_object_shows_from_one_event_to_the_other()
    {
        var light = new SceneObject("light");
        var track = new SceneObject("track", unit.Transform);
        // Inactive while it is being set up, so that trackGameObj is in place when the track is
        // switched on.
        track.SetActive(false);
        var switches = track.Add<SkillTrackGameObject>();
        switches.trackGameObj = light;
        track.SetActive(true);
        Item<SkillEventActiveGameObject>(switches, "on", .5f);
        Item<SkillEventUnActiveGameObject>(switches, "off", .75f);
        skill.Play(0, false, 0, -1, 1);
        var seen = new List<bool>();
        for (int i = 0; i < 4; i++)
        {
            Run(.25f);
            seen.Add(light.ActiveSelf);
        }
        // Seen at .25, .5, .75 and 1: the light is off before its first event as well, though it
        // was on before playing. Stopping gives it that state back.
        Assert.Equal([false, true, false, false], seen);
        skill.Stop(true);
        Assert.True(light.ActiveSelf);
    }

    /// <summary>The joint's height is the clip's time.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_repeated_node_moves_in_every_cycle(bool clipLoops)
    {
        var model = new SceneObject("model");
        var joint = new SceneObject("joint", model.Transform).Transform;
        var track = Track<SkillTrackAnimation>("body");
        track.animatorObj = model;
        Item<SkillEventPlayAnimation>(track, "play", 0).clip = new(1, clipLoops, new ClipTrack("joint", TrackKind.Position, "", 3, 1, [0, 0, 0, 0, 1, 0]));
        skill.Play(3, false, 0, -1, 1);
        var heights = new List<float>();
        for (int i = 0; i < 12; i++)
        {
            Run(.25f);
            // At the end of a cycle the clip may stand at its end, 1, or at its start, 0. The
            // remainder makes both 0, so looping and plain clips share one expectation.
            heights.Add(joint.LocalPosition.Y % 1);
        }
        Assert.Equal([.25f, .5f, .75f, 0, .25f, .5f, .75f, 0, .25f, .5f, .75f, 0], heights);
    }

    [Fact]
    public void Any_moment_can_be_looked_at()
    {
        var track = Track<PlainTrack>();
        Item<Repeated>(track, "event", .6f).Heard = heard;
        skill.ScrubToTime(.7f);
        skill.ScrubToTime(.2f);
        skill.ScrubToTime(5);
        Run(1);
        // Going forward over .6 fires the event, going back to .2 doesn't, and 5 is cut to the
        // duration of 1, which passes .6 again. The second of frames after it changes nothing.
        Assert.Equal("event@0.7,event@1", string.Join(',', heard));
        skill.Refresh();
        Assert.Equal((SkillState.Paused, 1), (skill.State, skill.RunningTime));
        skill.ExitPreviewMode();
        Assert.Equal("event@0.7,event@1", string.Join(',', heard));
        skill.PreviewPlay();
        Run(1);
        // The preview starts from 0 and not from the moment last looked at, so the event comes
        // once more before the end.
        Assert.Equal("event@0.7,event@1,event@0.75,complete,cycle 1", string.Join(',', heard));
    }

    [Fact]
    public void A_skill_starts_when_the_right_one_steps_in_and_can_be_skipped()
    {
        var place = new SceneObject("place");
        place.Add<BoxCollider>().IsTrigger = true;
        var (guest, stranger) = (new SceneObject("guest"), new SceneObject("stranger"));
        foreach (var one in new[] { guest, stranger })
        {
            one.Transform.Position = new(9, 0, 0);
            one.Add<BoxCollider>();
        }
        var trigger = place.Add<SkillTrigger>();
        (trigger.StartMethod, trigger.Skill, trigger.TriggerObject) = (StartMethod.OnTrigger, skill, guest);
        Run(.5f);
        // The stranger goes first and stays there, which shows that the trigger looks at who comes
        // in and not just at whether something does.
        stranger.Transform.Position = default;
        Run(.5f);
        Assert.Equal(SkillState.Inactive, skill.State);
        guest.Transform.Position = default;
        Run(.5f);
        Assert.Equal(SkillState.Playing, skill.State);
        Input.FeedKey(Key.Space, true);
        // One frame with the key held is enough to skip. The skill has run for at most half of its
        // second by then, so it can't have ended by itself.
        Run(.25f);
        Input.FeedKey(Key.Space, false);
        Assert.Equal(SkillState.Inactive, skill.State);
        Assert.Empty(heard);
    }
}
