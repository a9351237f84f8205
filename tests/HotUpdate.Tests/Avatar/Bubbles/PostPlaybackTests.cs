/*
 * Tests ShowOffPlayHelper, through which posts are played on avatars in a square. It checks that a
 * repeated request leaves a running post alone, that a single pass reports its end once, and that
 * the animation decides the direction an avatar faces. The playing tests dress an avatar and watch
 * its sequence controller or the callbacks; the last one calls the helper's lookups without an
 * avatar.
 */
using System.Collections.Generic;
using System.Numerics;

namespace HotUpdate.Tests.Avatar;

/// <summary>Posts as squares play them on their avatars.</summary>
public class PostPlaybackTests : AvatarTest
{
    const string Bounce = "post_bounce", Voice = "http://x/a.wav?v=1";

    /// <summary>
    /// Each access makes a new object, so a repeated request is recognised by its content and not
    /// by its reference.
    /// </summary>
    static AIMatchResult_Action Action => new() { new_version = true, ResActionList = [new(Bounce, "0", SequenceSkillType.Resident)] };

    [Fact]
    public void A_post_that_plays_already_goes_on()
    {
        var avatar = Dressed(Looks[1]);
        void Play() => ShowOffPlayHelper.PlayShowoffMoveOrStayAnim(avatar, Action, new() { voice_uri = Voice }, null, AudioSession.MapSquare);
        Play();
        var begun = avatar.GetCom<CM_AvatarSequenceSkillPlayController>().showOffSequence;
        Assert.Contains(begun.GetSkillDataList(), s => s.assetId == Bounce);
        // The post has a voice address, yet no voice may be enabled in the sequence at this point.
        Assert.DoesNotContain(begun.GetSkillDataList(), s => s.type == SequenceSkillType.Voice && s.enablePlay);
        Frame();
        Play();
        // The same instance is still set, so the second request didn't start the post over.
        Assert.Same(begun, avatar.GetCom<CM_AvatarSequenceSkillPlayController>().showOffSequence);
    }

    [Fact]
    public void One_pass_tells_its_end_once()
    {
        var avatar = Dressed(Looks[1]);
        var told = new List<string>();
        ShowOffPlayHelper.PlayShowOffOnceNew(avatar, Action, AudioSession.MapSquare, "", false, null, () => told.Add("end"), null, () => told.Add("voice"), true);
        Until(() => told.Count > 0, 900);
        // The extra frames would reveal a second report. The list must hold the end alone, so the
        // voice callback may not have run either.
        for (int i = 0; i < 200; i++)
            Frame();
        Assert.Equal(["end"], told);
    }

    [Fact]
    public void The_pose_decides_where_a_post_faces()
    {
        Assert.Equal("", ShowOffPlayHelper.GetShowOffEffectiveAnimAssetId("", "", ""));
        Assert.Equal(Bounce, ShowOffPlayHelper.GetShowOffEffectiveAnimAssetId("", Bounce, ""));
        var now = new Vector3(1, 2, 3);
        // Without an animation the current direction is handed back unchanged. With a known one
        // the X of 1 gives way to 0.
        Assert.Equal(now, ShowOffPlayHelper.GetAnimDefaultDirection("", "0", true, now));
        Assert.Equal(now, ShowOffPlayHelper.GetPokeAnimDefaultDirection(null, "0", now));
        Assert.Equal(0, ShowOffPlayHelper.GetAnimDefaultDirection(Bounce, "0", true, now).X);
    }
}
