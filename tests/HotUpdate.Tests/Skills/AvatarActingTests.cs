/*
 * Plays animations on one dressed avatar and judges them by the positions of seven joints. The
 * constructor loads the groups and waits for them; then the tests call Play and let Run advance
 * the loop in steps of a thirtieth of a second. Run notes the largest joint movement and the
 * longest standstill in shared fields, so a test sets these back before the stretch it wants to
 * measure. Where exact poses, the hips or allocated bytes count, Loop.Frame is called directly and
 * that record is bypassed.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using HotUpdate.Tests.Avatar;

namespace HotUpdate.Tests.Skills;

/// <summary>A dressed avatar that acts, frame by frame.</summary>
public class AvatarActingTests : AvatarTest
{
    const string Idle = "22092816275001010000012", Sit = "240702084831100400006710", Talk = "240910024103101000001210";
    const float Step = 1 / 30f;

    readonly ET_Avatar avatar;
    readonly CM_AvatarSkillPlayController player;
    readonly Transform[] joints;
    /// <summary>
    /// Joint positions after the last frame of Run, null until the first. They outlast the call, so
    /// a jump between two calls of Run is measured too.
    /// </summary>
    Vector3[] before;
    int still, pictures;

    /// <summary>The furthest that a joint went within a frame, and the longest time that nothing moved.</summary>
    float furthest;
    int longestStill;
    string picture;

    public AvatarActingTests()
    {
        avatar = Dressed(Looks[1]);
        player = avatar.RequireCom<CM_AvatarSkillPlayController>();
        var body = avatar.GetBodyObj().Transform;
        // Tests pick joints by index: 1 is the left wrist, 2 the right wrist, 3 the root, 6 the
        // right elbow. A new name belongs at the end.
        joints = [.. new[] { "Head_M", "Wrist_L", "Wrist_R", "Root_M", "Ankle_L", "Ankle_R", "Elbow_R" }.Select(body.FindDeep)];
        player.AddSkillGroup(Idle);
        foreach (string id in new[] { Sit, Talk, "card_wave", "card_dance", "card_laugh", "card_hug", "card_floor", "post_laugh" })
            player.AddSkillGroup(id);
        // With the groups loaded here, waiting for them can't be mistaken for a standstill later.
        Until(() => player.data.skillAnimGroup.Values.All(g => g._entity != null));
    }

    void Play(string asset, string node = "0", bool reset = false, float blend = .2f) => player.PlaySkillTimeline(asset, node, reset, blendTime: blend);

    void Run(float seconds)
    {
        // Rounding keeps a quotient just below a whole number from losing a frame: 4.5 seconds
        // make 135 frames.
        for (int frames = (int)MathF.Round(seconds / Step); frames > 0; frames--)
        {
            Loop.Frame(Step);
            var now = Array.ConvertAll(joints, j => j.Position);
            if (before != null)
            {
                // The joint that moved most decides, so one moving joint is enough to end a
                // standstill.
                float moved = now.Zip(before, Vector3.Distance).Max();
                furthest = MathF.Max(furthest, moved);
                longestStill = Math.Max(longestStill, still = moved < 1e-5f ? still + 1 : 0);
            }
            before = now;
            if (picture != null && frames % 6 == 0)
                Save(() => Picture(new(0, 1.1f, 0), 7, 15, 150, 290), $"{picture}{pictures++:000}");
        }
    }

    [Fact]
    public void A_minute_of_an_avatar_s_life_has_no_jump_and_no_standstill()
    {
        picture = Environment.GetEnvironmentVariable("AVATAR_PICTURES") == null ? null : "life";
        Play(Idle);
        Run(2);
        // Forgets the movement of the first two seconds, while longestStill keeps counting from
        // the start.
        furthest = 0;
        foreach (var (what, node, seconds) in new[]
        {
            ("card_wave", "0", 4), ("card_laugh", "0", 1), ("card_hug", "0", 4.5f), (Talk, "0", 3), (Talk, Talk + "_talk_lively", 3),
            (Sit, "0", 2), ("card_wave", "0", 4), (Idle, "0", 2), ("card_dance", "0", 7.8f), (Idle, "0", 2), ("card_floor", "0", 2), (Idle, "0", 2), ("post_laugh", "0", 6),
        })
        {
            Play(what, node, blend: 0);
            Run(seconds);
            // The value carries over from one entry to the next, but the first to reach .2 ends
            // the test, so the message names the right animation.
            Assert.True(furthest < .2f, $"{what} jumps by {furthest}");
        }
        Assert.Equal(0, longestStill);
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_moment_of_an_animation_is_always_the_same_pose()
    {
        Vector3[] PoseAt(float time)
        {
            player.StepUpdateSkillTimeline("card_dance_dance_disco", time);
            Loop.Frame(Step);
            return Array.ConvertAll(joints, j => j.Position);
        }
        var one = PoseAt(1.3f);
        Assert.NotEqual(one, PoseAt(1.7f));
        Play(Idle);
        Run(1);
        // Exact equality, although another moment and a second of idling came between: the pose
        // must follow from the time alone.
        Assert.Equal(one, PoseAt(1.3f));
    }

    [Fact]
    public void Whoever_is_changing_clothes_can_move()
    {
        var clothes = avatar.GetCom<CM_DressUp>();
        clothes.AddDressUpPart("hat_beanie");
        Loop.Frame(Step);
        Assert.False(clothes.isDressUpComplete);
        Play("card_dance");
        Until(() => clothes.isDressUpComplete);
        Assert.True(player.HasPlayingSkillTimeline(player.GetFirstNodeId("card_dance")));
        Assert.Empty(Errors);
    }

    [Fact]
    public void Stopping_one_of_two_animations_leaves_the_other_running()
    {
        Play(Idle);
        Run(1);
        Play("card_hug");
        Run(1.5f);
        furthest = 0;
        player.StopSkillTimeline("card_hug_hug");
        Run(1);
        Assert.InRange(furthest, .001f, .2f);
        Assert.Equal(0, longestStill);
        // A left wrist below this height shows that the hug has let go of the arm, while the
        // checks above show the idle going on without a jump.
        Assert.True(joints[1].Position.Y < 1.2f);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_paused_animation_goes_on_when_it_is_played_again(bool isPosed)
    {
        string node = player.GetFirstNodeId("card_dance");
        if (isPosed)
            player.StepUpdateSkillTimeline(node, 1);
        else
            Play("card_dance");
        Run(1);
        player.PauseSkillTimeline(node);
        Run(.1f);
        // Both counters must go back to 0. With the three frames just run, a pause of 30 frames
        // could otherwise count as 33 and miss the range.
        longestStill = still = 0;
        Run(1);
        Assert.InRange(longestStill, 29, 31);
        player.PlaySkillTimeline(node, loopCount: 0);
        Run(.1f);
        longestStill = still = 0;
        Run(player.GetSkillTimeline(node).GetDuration() * 2);
        Assert.InRange(longestStill, 0, 2);
    }

    [Fact]
    public void A_paused_gesture_leaves_the_rest_of_the_body_moving()
    {
        float Hips()
        {
            var at = new List<float>();
            for (int i = 0; i < 60; i++)
            {
                Loop.Frame(Step);
                at.Add(joints[3].Position.Y);
            }
            return at.Max() - at.Min();
        }
        Play(Idle);
        Run(1);
        Play("card_wave");
        Run(1);
        player.PauseSkillTimeline(player.GetFirstNodeId("card_wave"));
        // Taken relative to the elbow, so that an arm carried along by the moving body doesn't
        // count as a moving gesture.
        var wrist = joints[2].Position - joints[6].Position;
        Assert.True(Hips() > .001f);
        Assert.InRange(Vector3.Distance(wrist, joints[2].Position - joints[6].Position), 0, .1f);
        Play("card_laugh");
        Assert.True(Hips() > .001f);
    }

    [Fact]
    public void Steady_playing_leaves_no_garbage()
    {
        Play(Idle);
        Run(1);
        Play("card_hug");
        Run(1);
        long playing = Allocated();
        player.StopAllSkillTimeline(false);
        Run(.2f);
        // The second measurement runs with the animations stopped. Equal numbers mean that playing
        // adds nothing to what 30 frames of the loop allocate anyway.
        Assert.Equal(Allocated(), playing);
    }

    static long Allocated()
    {
        long start = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 30; i++)
            Loop.Frame(Step);
        return GC.GetAllocatedBytesForCurrentThread() - start;
    }
}
