/*
 * Tests how the skill player hands out layers to graphs and how it loads animation groups. The
 * first tests build small graphs by hand and add them directly, so body parts and layers can be
 * checked without assets. The later ones ask for groups by name, wait frame by frame for the
 * answer and check that callbacks come as often as they should. The constructor waits for the
 * player to be initialised, which both kinds need.
 */
using System.Collections.Generic;
using System.Linq;
using Framework;
using HotUpdate.Tests.Avatar;

namespace HotUpdate.Tests.Skills;

public class SkillGraphTests : AvatarTest
{
    readonly ET_Avatar avatar;
    readonly CM_AvatarSkillPlayController player;

    public SkillGraphTests()
    {
        avatar = Dressed(Looks[1]);
        player = avatar.RequireCom<CM_AvatarSkillPlayController>();
        Until(() => player.isDoInit);
    }

    static SkillGraph Graph(int parts)
    {
        // The number serves twice, as the set of body parts in bits and as the group's name. That
        // lets RemoveGraph find the graph by the same number, and two graphs of equal parts share
        // a name.
        var graph = new SkillGraph { GroupId = parts.ToString() };
        graph.SetAvatarMaskSlots(SlotBites.FromLong(parts));
        graph.AddTimeline(new() { nodeId = "node", SkillGraph = graph, skill = new SceneObject("skill").Add<Skill>() });
        return graph;
    }

    /// <summary>Body parts of graphs that come one after the other (below 0 one that goes), and who is there at the end, on which layer.</summary>
    [Theory]
    [InlineData("16 32", "16:0 32:1")]
    [InlineData("0 32", "32:0")]
    [InlineData("7 248 7", "7:0 248:1")]
    [InlineData("7 16 32 248", "7:0 248:1 32:2")]
    [InlineData("7 248 -7 7", "248:1 7:0")]
    [InlineData("7 248 -7 7 248", "248:1 7:0")]
    [InlineData("0 0 32", "0:0 0:1 32:2", false)]
    [InlineData("1 2 4 8 16 32 64 3 5", "5:0 2:1 4:2 8:3 16:4 32:5 64:6", false)]
    public void A_graph_takes_its_part_of_the_body_from_others(string steps, string expected, bool conflicts = true)
    {
        // A newcomer takes the place and layer of a graph it overlaps: in "7 16 32 248" the 248
        // gets layer 1 from 16, while 32 stays on 2. A layer set free is used again, but its graph
        // joins the end of the list, hence "248:1 7:0". Without conflicts graphs pile up until
        // layers 0 to 6 are taken; then 3 takes layer 0 from 1, and 5 takes it from 3.
        player.isUseGraphConflict = conflicts;
        foreach (int step in steps.Split(' ').Select(int.Parse))
            if (step < 0)
                player.RemoveGraph((-step).ToString());
            else
                player.AddGraph(Graph(step));
        Assert.Equal(expected, string.Join(' ', player.skillGraphs.Select(g => $"{g.GroupId}:{g.Layer}")));
    }

    [Fact]
    public void Whoever_hears_of_a_replacement_may_change_the_list()
    {
        SkillGraph first = Graph(16), second = Graph(32), whole = Graph(0);
        // The handler removes the graph while AddGraph is still at work, so the list shrinks under
        // the code that goes through it.
        first.OnReplace = second.OnReplace = graph => player.RemoveGraph(graph);
        player.AddGraph(first);
        player.AddGraph(second);
        player.AddGraph(whole);
        Assert.Equal([whole], player.skillGraphs);
    }

    [Fact]
    public void Masks_join_once_and_know_the_face_apart()
    {
        var graph = Graph(16 | 128);
        // The 128 is the face: it leaves the body's slots, which keep 16, and gets a mask of its
        // own.
        Assert.Equal(SlotBites.FromLong(16), graph.AvatarSlotBites);
        Assert.NotNull(graph.OriginFaceMask);
        var arms = SkillGraphUtility.GetCombineMask(SlotBites.FromLong(48));
        Assert.Same(arms, SkillGraphUtility.GetCombineMask(SlotBites.FromLong(48)));
        // Despite the name, true means that the masks share a part: 48 contains the 16 of the
        // graph. 48 and 7 have no bit in common and give false.
        Assert.True(SkillGraphUtility.AvatarMasksExclusive(arms, graph.OriginAvatarMask));
        Assert.False(SkillGraphUtility.AvatarMasksExclusive(arms, SkillGraphUtility.GetCombineMask(SlotBites.FromLong(7))));
    }

    [Fact]
    public void Two_animations_at_once_leave_the_clothes_on()
    {
        player.PlaySkillTimeline("22092816275001010000012", "0");
        player.PlaySkillTimeline("card_wave", "0");
        // Neither group was added beforehand; playing loads them, so the graphs appear some frames
        // later.
        Until(() => player.skillGraphs.Count == 2);
        Assert.All(avatar.GetCom<CM_DressUp>().data.DressProperties, p => Assert.True(p.Model.SceneObject.ActiveSelf));
    }

    [Fact]
    public void A_failed_load_is_told_and_can_be_tried_again()
    {
        Expect("get AssetItem:nothing failed", "[ResourcesMgr] cant not find  in all package", "handle IS NULL Error");
        int failures = 0;
        for (int i = 1; i < 3; i++)
        {
            // A model would add 100 and the wait below could not end well, so just one null answer
            // per try lets the test go on. The second pass shows that the failure isn't kept.
            player.AddSkillGroup("nothing", model => failures += model == null ? 1 : 100);
            Until(() => failures == i);
        }
    }

    /// <summary>Two ask for one animation, the first fails over the answer, and some remove it meanwhile.</summary>
    [Theory, InlineData("card_wave", false, true), InlineData("card_wave", true, false), InlineData("nothing", false, false)]
    public void All_who_ask_for_an_animation_are_told(string asset, bool isRemoved, bool comes)
    {
        var heard = new List<bool>();
        // The exception must reach the error log and still not keep the second caller from its
        // answer.
        player.AddSkillGroup(asset, _ => throw new System.InvalidOperationException("mine"));
        player.AddSkillGroup(asset, model => heard.Add(model != null));
        player.PlaySkillTimeline(asset, "0");
        if (isRemoved)
            player.RemoveAllSkillGraphGroup();
        Until(() => heard.Count > 0);
        // Three more frames give a surplus answer time to show up, since heard must hold exactly
        // one.
        Frame(3);
        Assert.Equal([comes], heard);
        Assert.Equal(comes, player.skillGraphs.Count == 1);
        Assert.Contains(Errors, e => e.Contains("mine"));
    }

    [Fact]
    public void What_a_callback_loads_is_told_too()
    {
        var heard = new List<string>();
        // The inner request comes while the answers for the same group are being given, so it must
        // neither get lost nor upset the round.
        player.AddSkillGroup("card_wave", _ => player.AddSkillGroup("card_wave", _ => heard.Add("again")));
        Until(() => heard.Count == 1);
    }

    [Fact]
    public void An_animation_that_comes_too_late_is_given_back()
    {
        int before = SkinEntityMgr.Instance.Count;
        player.AddSkillGroup("card_wave");
        // Removed before the load is done. The entity that arrives later has no owner, and the
        // count must come back to where it was.
        player.RemoveSkillGraphGroup("card_wave");
        for (int i = 0; i < 20; i++)
            Frame();
        Assert.Equal(before, SkinEntityMgr.Instance.Count);
    }
}
