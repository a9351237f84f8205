/*
 * Tests the animation players on a model with a single joint. Every clip but the last holds that
 * joint at a fixed height, so the height read after a step is the weighted mean of the clips that
 * show and tells their weights. Play and Step wrap the layered player for most tests, with no real
 * frames passing in between. The last test releases it and drives the two smaller players on the
 * same joint.
 */
using System;
using Framework;

namespace HotUpdate.Tests.Skills;

/// <summary>Clips that hold a joint at a height show by its height what plays.</summary>
public class LayeredPlayerTests : FeatureTest
{
    readonly SceneObject model;
    readonly SkinPlayerAnimationLayer player;
    readonly Transform joint;
    /// <summary>
    /// Heights 1, 3 and 5 keep mixtures apart: halfway from a to b gives 2, halfway from b to c
    /// gives 4.
    /// </summary>
    readonly AnimationClip a = Clip(1), b = Clip(3), c = Clip(5);

    public LayeredPlayerTests()
    {
        model = new("model");
        joint = new SceneObject("joint", model.Transform).Transform;
        player = model.Add<SkinPlayerAnimationLayer>();
        player.Create();
    }

    static AnimationClip Clip(float height, float length = 1) =>
        new(length, false, new ClipTrack("joint", TrackKind.Position, "", 3, 30, [0, height, 0])) { Name = height.ToString() };

    /// <summary>
    /// An offset of -1 lets a clip that plays already go on where it is; 0 or more seeks to that
    /// time, and force starts it from 0.
    /// </summary>
    void Play(AnimationClip clip, int layer = 0, float blend = 0, float offset = -1, bool loop = true, bool force = false) =>
        player.PlayAnimation(layer, clip, null, loop, offset, blend, force, 1, false);

    float Step(float seconds)
    {
        // The true lifts the limit of one update per frame; without it a second Step in the same
        // frame would do nothing.
        player.DoUpdate(seconds, true);
        return MathF.Round(joint.LocalPosition.Y, 3);
    }

    [Fact]
    public void The_first_clip_shows_at_once_and_later_ones_fade_in()
    {
        Play(a, blend: .5f);
        Assert.Equal(1, Step(.1f));
        Play(b, blend: .5f);
        // A fifth of the fade passes with each step: 1 * .8 + 3 * .2 = 1.4, then 1.8, and so on up
        // to 3.
        Assert.Equal([1.4f, 1.8f, 2.2f, 2.6f, 3], [Step(.1f), Step(.1f), Step(.1f), Step(.1f), Step(.1f)]);
        // In the middle of a fade all that shows gives way in proportion.
        Play(a, blend: .2f);
        Step(.1f);
        Play(c, blend: 1);
        // Half of the short fade left the joint at 2. A quarter of the next one gives 2 * .75 + 5
        // * .25 = 2.75, so the fade starts from the mixture and not from a single clip.
        Assert.Equal(2.75f, Step(.25f));
    }

    [Fact]
    public void A_clip_that_plays_already_goes_on_seeks_or_starts_anew()
    {
        Play(a);
        Step(.4f);
        var tree = player.GetSkinAnimationBlendTree(0);
        double Time() => Math.Round(tree.animations[a].clipPlayable.Time, 3);
        Play(a);
        Assert.Equal(.4, Time());
        Play(a, offset: .3f);
        Assert.Equal(.3, Time());
        Play(a, force: true);
        Assert.Equal(0, Time());
    }

    [Fact]
    public void Clips_that_were_unloaded_make_room_for_others()
    {
        Play(a);
        for (int i = 0; i < 20; i++)
        {
            var passing = Clip(i + 10);
            Play(passing, blend: .1f);
            // The step is twice as long as the fade, so nothing of the clip before is left in the
            // height.
            Assert.Equal(i + 10, Step(.2f));
            Play(a, blend: .1f);
            Assert.Equal(1, Step(.2f));
            EngineObject.DestroyNow(passing);
        }
        // Twenty passing clips were played and destroyed, yet the tree holds two entries: it must
        // not grow with the clips that went through it.
        Assert.Equal(2, player.GetSkinAnimationBlendTree(0).animations.Count);
    }

    [Fact]
    public void An_ended_clip_holds_its_last_pose_or_leaves_to_the_layer_below()
    {
        Play(a);
        Play(b, 1, loop: false);
        // The clip lasts one second, but b still shows its 3 after 2.5 seconds. Then c follows on
        // the same layer, and 1.1 seconds after its start the 1 of the layer below shows.
        Assert.Equal(3, Step(1.5f));
        Assert.Equal(3, Step(1));
        Play(c, 1, loop: false);
        Step(1);
        Assert.Equal(1, Step(.1f));
    }

    [Theory]
    [InlineData(true, 1, 1)]
    [InlineData(false, 2, 1)]
    public void A_layer_leaves_at_once_or_gently(bool atOnce, float soon, float later)
    {
        Play(a);
        Play(b, 1);
        Step(.1f);
        player.GetSkinAnimationBlendTree(1).RemoveFromLayer(atOnce);
        // The gentle way takes two steps: 2 is halfway between the 3 of this layer and the 1 below
        // it.
        Assert.Equal(soon, Step(.1f));
        Assert.Equal(later, Step(.1f));
    }

    [Fact]
    public void Several_owners_move_it_on_once_a_frame()
    {
        Play(a);
        player.DoUpdate(.1f);
        player.DoUpdate(.1f);
        var clip = player.GetSkinAnimationBlendTree(0).animations[a];
        // Two calls of DoUpdate in one frame count once. StepUpdate moves the clip on regardless,
        // and after it even the DoUpdate of the next frame leaves the time at .2.
        Assert.Equal(.1f, clip.curTime);
        player.StepUpdate(.1f);
        Assert.Equal(.2f, clip.curTime);
        Frame();
        player.DoUpdate(.1f);
        Assert.Equal(.2f, clip.curTime);
    }

    [Fact]
    public void Many_clips_one_after_the_other_all_show()
    {
        for (int i = 1; i < 50; i++)
        {
            Play(Clip(i), blend: .05f);
            Assert.Equal(i, Step(.1f));
        }
    }

    [Fact]
    public void What_was_taken_off_gives_way_smoothly()
    {
        Play(a);
        Step(.1f);
        player.Clear();
        // Clear leaves the joint where it stood, and the next clip fades in from there: 2 is
        // halfway from 1 to 3. Reset puts it back to its height before playing.
        Assert.Equal(1, joint.LocalPosition.Y);
        Play(b, blend: .2f);
        Assert.Equal([2, 3], [Step(.1f), Step(.1f)]);
        player.Reset();
        Assert.Equal(0, joint.LocalPosition.Y);
    }

    [Fact]
    public void What_can_not_play_says_why_and_changes_nothing()
    {
        Play(a);
        Play(null);
        Play(a, 7);
        // The null third argument together with nullNotPlay makes this call do nothing, and
        // without a message: the list below has just the two errors of the calls before.
        player.PlayAnimation(2, b, null, true, -1, 0, false, 1, nullNotPlay: true);
        Assert.Equal(1, Step(.1f));
        Assert.Equal(["clip is null in SkinPlayable::PlayAnimation", "PlayAnimation error layer:7 is out of range"], Errors);
    }

    [Fact]
    public void The_small_players_fade_and_hold()
    {
        player.Release();
        var blend = model.Add<SkinPlayerAnimationBlend>();
        blend.Create();
        int ended = 0;
        blend.PlayAnimation(a, true, null, 0, 0);
        blend.DoUpdate(.1f);
        blend.PlayAnimation(b, false, () => ended++, 0, .5f);
        blend.DoUpdate(.25f);
        // Half of the fade has passed, hence 2. The next update takes b beyond its one second, so
        // it holds 3 and its callback has come once.
        Assert.Equal(2, joint.LocalPosition.Y, 3);
        blend.DoUpdate(1);
        Assert.Equal((3, 1), (MathF.Round(joint.LocalPosition.Y, 3), ended));
        blend.Release();

        var simple = model.Add<SkinPlayerAnimationSimple>();
        simple.Create();
        simple.PlayAnimation(new(1, false, new ClipTrack("joint", TrackKind.Position, "", 3, 1, [0, 0, 0, 0, 1, 0])));
        simple.Evaluate(.75f);
        Assert.Equal(.75f, joint.LocalPosition.Y, 3);
        simple.DoUpdate(.25f);
        // This clip climbs from 0 to 1 in a second, so height equals time. Evaluate shows .75
        // without moving the clock, and the update therefore starts from 0.
        Assert.Equal(.25f, joint.LocalPosition.Y, 3);
    }
}
