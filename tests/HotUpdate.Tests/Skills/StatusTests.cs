/*
 * Checks how clips are picked from a status's weighted group and that the fallback status asset
 * loads. Groups built in memory use a clip's index as its node id, so an expected id names a
 * position. The second test gets its group from AvatarAnimGraphResource instead.
 */
using System;
using System.Linq;
using HotUpdate.Tests.Avatar;

namespace HotUpdate.Tests.Skills;

public class StatusTests : AvatarTest
{
    static AvatarStatusAnimGroupData Group(params (int Weight, bool Moves)[] clips) =>
        new() { Anims = [.. clips.Select((c, i) => new AvatarStatusAnimClipData { NodeId = i.ToString(), Weight = c.Weight, IsMovable = c.Moves })] };

    [Fact]
    public void Clips_are_drawn_by_weight_and_kind()
    {
        // One standing and one moving clip have weight, so twenty random draws must agree; the
        // preview has to give 1, not the movable 3.
        var group = Group((0, false), (5, false), (0, false), (3, true));
        for (int i = 0; i < 20; i++)
            Assert.Equal(("1", "3", "1"), (group.RandomStayStateAnim()?.NodeId, group.RandomMoveStateAnim()?.NodeId, group.RandomPreviewStateAnim().NodeId));
        Assert.Null(Group((1, true)).RandomStayStateAnim());
        Assert.Null(Group((0, false)).RandomStateAnim());
        Assert.Throws<InvalidOperationException>(() => Group().RandomPreviewStateAnim());
        // Index 7 exceeds the four clips and still gives id 3; an unknown id gives the first clip.
        Assert.Equal(("3", "0"), (group.GetStateAnimAtIndex(7)?.NodeId, group.GetStateAnimOrDefault("no")?.NodeId));
    }

    [Fact]
    public void The_usual_status_can_stand_and_walk()
    {
        var status = new AvatarAnimGraphResource(AvatarStatusConstants.cUnknownStatusAssetId);
        var group = status.AnimData.GetOrRandomStateGroup();
        Assert.NotNull(group.RandomStayStateAnim());
        Assert.NotNull(group.RandomMoveStateAnim());
        Assert.Equal((1, "normal", 1), (status.AnimData.DressUpFlag, status.GroupAnimInfo.DressUpType, status.GroupAnimInfo.ColliderRadius));
        Assert.Null(new AvatarAnimGraphResource("nothing").AnimData);
    }
}
