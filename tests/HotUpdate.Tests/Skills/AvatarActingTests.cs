using System.Collections.Generic;
using System.Numerics;

using HotUpdate.Tests.Avatar;

namespace HotUpdate.Tests.Skills;

public class AvatarActingTests : AvatarTest
{
    readonly ET_Avatar avatar;

    CM_AvatarSkillPlayController Player => avatar.RequireCom<CM_AvatarSkillPlayController>();

    public AvatarActingTests() => avatar = Dressed(Looks[1]);

    void Play(string asset, string node = "0", float blend = .2f)
    {
        Player.PlaySkillTimeline(asset, node, blendTime: blend);
        Until(() => Player.GetPlayingSkillGraphGroupNodeId(asset) != "");
    }

    [Fact]
    public void Strip()
    {
        Play("22092816275001010000012");
        for (int i = 0; i < 8; i++)
        {
            for (int f = 0; f < 15; f++)
                Frame();
            Save(Picture(new(0, 1.1f, 0), 7), "idle" + i);
        }
        Play("card_wave");
        for (int i = 0; i < 12; i++)
        {
            for (int f = 0; f < 8; f++)
                Frame();
            Save(Picture(new(0, 1.1f, 0), 7), "wave" + i);
        }
        Assert.Empty(Errors);
    }
}
