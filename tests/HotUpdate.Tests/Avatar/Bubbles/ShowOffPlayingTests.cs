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
}
