/*
 * Seats two avatars on one piece of furniture, plays their shared animation, and then lets one of
 * them start a skill alone. The callbacks write into one list, whose order and content show who
 * was told what.
 */
using System.Collections.Generic;
using System.Linq;
using AssetCfg;
using Vector3 = System.Numerics.Vector3;

namespace HotUpdate.Tests.Avatar;

public class TwoOnFurnitureTests : AvatarTest
{
    const string Wave = "card_wave";

    [Fact]
    public void Two_act_together_until_one_of_them_gets_up()
    {
        Expect("get AssetItem:nobody_knows_it failed", "[ResourcesMgr] cant not find  in all package", "handle IS NULL Error");
        var (left, right) = (Dressed(Looks[1]), Dressed(Looks[2]));
        var both = World.CreateFurniture("together_highfive", default);
        Until(both.IsSkinComplete);
        string[] nodes = [.. AssetConfig<AssetConfArtItem>.Get("together_highfive").Seats.Select(s => s.AvatarAnim.DefaultNodeId)];
        var control = both.AddCom<CM_DoubleAvatarPlayControl>();
        var told = new List<string>();
        // One is wanted twice, one can't be had.
        control.InitDoubleAvatarFurniture(left, right, both, [Wave, Wave], [Wave, "nobody_knows_it"], () => told.Add("ready"));
        Until(() => told.Count > 0);
        // Leaves time for a second "ready", which the next line would catch.
        Frame(5);
        Assert.Equal(["ready"], told);

        control.PlayDoubleAvatarFurnitureSkill(nodes[0], nodes[1], () => told.Add("left " + (left.Transform.Parent == null)), () => told.Add("right"));
        Assert.Equal(("seat_L", "seat_R"), (left.Transform.Parent.Name, right.Transform.Parent.Name));
        float nearest = float.MaxValue;
        for (int i = 0; i < 24; i++)
        {
            Frame();
            // The hands meet only for a moment, so the smallest distance over all 24 frames
            // counts.
            nearest = System.MathF.Min(nearest, Vector3.Distance(Joint(left, "Wrist_L"), Joint(right, "Wrist_R")));
        }
        Assert.True(nearest < .15f, $"hands don't meet: {nearest:0.00}");

        // No frame runs before the checks below: the right one has to leave the seat within this
        // call, while the left one stays.
        control.PlaySingleAvatarSkill(right, right.RequireCom<CM_AvatarSkillPlayController>().GetFirstNodeId(Wave), false);
        Assert.Equal("seat_L", left.Transform.Parent.Name);
        Assert.Null(right.Transform.Parent);
        Assert.True(right.RequireCom<CM_AvatarSkillPlayController>().HasPlayingSkillTimeline(right.RequireCom<CM_AvatarSkillPlayController>().GetFirstNodeId(Wave)));
        Until(() => told.Count > 1);
        // The left one is already off the seat when its callback comes, and the right one, who
        // broke off, isn't told.
        Assert.Equal(["ready", "left True"], told);
    }

    static Vector3 Joint(ET_Avatar avatar, string name) => avatar.GetBodyObj().Transform.FindDeep(name).Position;
}
