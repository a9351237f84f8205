using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace HotUpdate.Tests.Avatar;

/// <summary>An avatar acts out a post.</summary>
public class ShowOffPlayingTests : AvatarTest
{
    const string Idle = "22092821120901010000015", IdleNode = "6060300210", Wave = "card_wave", Talk = "240910024103101000001210";

    readonly ET_Avatar avatar;
    readonly List<string> steps = [];

    CM_AvatarSequenceSkillPlayController Player => avatar.RequireCom<CM_AvatarSequenceSkillPlayController>();
    CM_AvatarSkillPlayController Skills => avatar.RequireCom<CM_AvatarSkillPlayController>();

    public ShowOffPlayingTests()
    {
        avatar = Dressed(Looks[1]);
        Player.OnVoiceStartCallback = () => Step("talks");
        Player.OnVoiceFinishCallback = () => Step("has spoken");
        Player.OnPrecedingStartCallback = () => Step("acts");
        Player.OnResidentCreateCallback = () => Step("stands");
    }

    void Step(string name)
    {
        if (steps.LastOrDefault() != name)
            steps.Add(name);
    }

    static ShowOffSequence Post(params ShowOffSkillData[] skills)
    {
        var sequence = new ShowOffSequence { isUseNewVoiceData = true };
        var voice = new ShowOffSkillData("0", "0", SequenceSkillType.Voice, 0, data: new VoiceIntensity(0.2f, 0.8f));
        voice.AddVoiceTimeData(new VoiceTimeData(Talk));
        sequence.AddSkillData(voice);
        foreach (var skill in skills)
            sequence.AddSkillData(skill);
        return sequence;
    }

    void Play(ShowOffSequence sequence, float wait = 0)
    {
        bool begun = false;
        Player.PreLoad(sequence, "", _ =>
        {
            begun = true;
            Player.PlayWithUrl(sequence, "", true, AudioSession.ShowOffPost);
        }, null, wait);
        Until(() => begun);
    }

    [Fact]
    public void Speaks_then_acts_over_the_post_s_pose()
    {
        Play(Post(new(Wave, "0", SequenceSkillType.Preceding), new(Idle, IdleNode, SequenceSkillType.Resident)));
        for (int i = 0; i < 24; i++)
        {
            for (int f = 0; f < 15; f++)
                Frame();
            Save(Picture(new(0, 1.1f, 0), 7), $"act{i:00}");
        }
        Assert.Equal(["talks", "has spoken"], steps[..2]);
        Assert.Contains("stands", steps);
        Assert.Equal("acts", steps[^1]);
        Assert.Empty(Errors);
    }

    [Fact]
    public void Resident_and_action_of_one_animation_both_play()
    {
        Play(Post(new(Idle, "6060300310", SequenceSkillType.Preceding), new(Idle, IdleNode, SequenceSkillType.Resident)));
        Player.SkipVoiceSequence();
        Until(() => steps.Contains("stands") && steps.Contains("acts"));
        Assert.Empty(Errors);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_poke_answers_and_hands_the_body_back(bool hasAction)
    {
        ShowOffSkillData resident = new(Idle, IdleNode, SequenceSkillType.Resident), action = new(Wave, "0", SequenceSkillType.Preceding);
        Play(hasAction ? Post(action, resident) : Post(resident));
        Assert.Equal(default, Player.PlayHandShake());
        Player.SkipVoiceSequence();
        Until(() => Skills.HasPlayingSkillTimeline(IdleNode));
        int answers = 0;
        for (int i = 1; i <= 3; i++)
        {
            Assert.Equal("6030080110", ShowOffAnimHelper.Poke(avatar, () => answers++).nodeId);
            Until(() => answers == i, 600);
            Until(() => Skills.HasPlayingSkillTimeline(IdleNode), 10);
            Assert.False(Skills.HasPlayingSkillTimeline("6030080110"));
        }
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_finish_callback_may_end_the_show_off()
    {
        var sequence = Post(new ShowOffSkillData(Wave, "0", SequenceSkillType.Resident));
        Play(sequence);
        Player.SkipVoiceSequence();
        int ends = 0;
        Player.OnResidentFinishCallback = () =>
        {
            ends++;
            Player.Clear(true, true, false, false);
        };
        Until(() => ends > 0, 600);
        Frame(200);
        Assert.Equal(1, ends);
        Assert.Empty(Skills.GetPlayingSkillGraphGroupAssetIDList());
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_partner_only_borrows_the_animation()
    {
        var partner = Dressed(Looks[2], new(1, 0, 0));
        var its = partner.RequireCom<CM_AvatarSkillPlayController>();
        for (int i = 0; i < 2; i++)
        {
            ShowOffUtility.PlayDoubleAni(avatar, partner, Idle, IdleNode, "6060300310", null, null);
            Until(() => its.HasPlayingSkillTimeline("6060300310"));
            partner.StopSequenceSkillTimeline();
            Frame(3);
            Assert.NotNull(Skills.data.GetDTSkillAnimGroup(Idle)?._entity);
            Assert.Null(its.data.GetDTSkillAnimGroup(Idle));
        }
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_failed_preload_may_be_tried_again()
    {
        var broken = new ShowOffSequence();
        broken.AddSkillData(new("gone", "n", SequenceSkillType.Resident));
        int failures = 0;
        for (int i = 0; i < 2; i++)
            Player.PreLoad(broken, "", null, () => failures++, 0);
        Assert.Equal(2, failures);
        Assert.NotEmpty(Errors);
    }

    [Theory, InlineData(0.29f, 0, 1), InlineData(0.3f, 1, 1), InlineData(1, 1, 2.5f)]
    public void Loud_voices_move_more(float volume, int node, float speed) =>
        Assert.Equal((node, speed), (ShowOffUtility.CalSkillNodeIndex(volume), ShowOffUtility.CalVoicePlaySpeed(volume)));

    [Fact]
    public void A_post_of_the_home_page_can_be_seen_again()
    {
        var post = new ShowOffAnim();
        int begun = 0;
        post.PreLoadAndPlay(avatar, new() { resident_id = Idle, resident_node_id = IdleNode, preceding_id = Wave }, "", true, null, () => begun++, null);
        Until(() => Skills.HasPlayingSkillTimeline(IdleNode), 600);
        Assert.Equal((1, false), (begun, post.CurrentIsVoiceSequence()));
        Assert.Matches(@"^Avatar#-?\d+: .*\d/\d.* on \d, .*Resident for \d+ s", AvatarReport.OfAll().Single());
        steps.Clear();
        post.Replay(true);
        Until(() => steps.Contains("acts"));
        post.PreLoadAndPlay(avatar, new(), "", true, new() { AssetId = "unknown" }, null, () => begun = -1);
        Assert.Equal(-1, begun);
    }
}
