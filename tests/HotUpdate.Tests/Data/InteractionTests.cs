/*
 * Checks the tables that tie animation nodes to slots, and the rules furniture takes from its own
 * fields and from the props table. Rows are written with Table and packed before
 * InteractTableModel is created, because its constructor already loads the tables. Several rows
 * share a pid, graph or node on purpose, so the assertions show which of them wins.
 */
using System;
using System.Diagnostics;
using System.Linq;
using AssetCfg;
using Cfg;

namespace HotUpdate.Tests.Data;

public class InteractionTests : DataTest
{
    [Fact]
    public void A_later_table_hides_more_or_nothing_else()
    {
        // Node "more" occurs twice and pid 5 four times, which makes the first and the last match
        // different rows. The fifth row has a pid but no graph.
        Table(new TbEmotionData
        {
            DataList =
            {
                new EmotionData { Id = 1, PId = 5, GraphId = "A", NodeId = "more", SlotId = "1", Time = 3 },
                new EmotionData { Id = 2, PId = 5, GraphId = "B", NodeId = "less", SlotId = "2", Time = 3 },
                new EmotionData { Id = 3, PId = 5, GraphId = "A", NodeId = "none", Time = 3 },
                new EmotionData { Id = 4, PId = 5, GraphId = "A", NodeId = "more", SlotId = "f" },
                new EmotionData { Id = 5, PId = 6 },
            },
        });
        Table(new TbPostureData
        {
            DataList =
            {
                new PostureData { Id = 1, PId = 9, GraphId = "P", NodeId = "more", SlotId = "3" },
                new PostureData { Id = 2, PId = 9, GraphId = "P", NodeId = "less", SlotId = "4" },
                new PostureData { Id = 3, PId = 9, GraphId = "P", NodeId = "none", SlotId = "8" },
            },
        });
        Pack();
        var model = new InteractTableModel();

        (string, int) Of(string node) => model.TryGetNodeSlotBite(node, out var found) ? (found.slotString, found.loopCount) : default;
        // For "more" the posture slot "3" replaces "1", and the count drops from the emotion's
        // Time of 3 to 0. For "less" the emotion's "2" stays although "4" is the larger number.
        // For "none" the emotion has no slot, so "8" is taken. The "f" of the fourth emotion row
        // is not used.
        Assert.Equal([("3", 0), ("2", 3), ("8", 0), default], new[] { "more", "less", "none", "unknown" }.Select(Of));
        var emotions = model.GetInteractTableHandler<EmotionData>();
        Assert.True(emotions.GetByPid(5, out var graphs) && emotions.GetByGraphId("A", out _));
        // Pid 5 names graph "A" three times, but each graph is listed once, in order of first
        // appearance.
        Assert.Equal(["A", "B"], graphs);
        Assert.True(emotions.GetByNodeId("more", out var row) && row.Id == 1);
        // A lookup by pid gives the last matching row, 4, whereas the lookup by node above gives
        // the first, 1.
        Assert.True(model.GetDataByPid(5, out row) && row.Id == 4);
        Assert.True(model.GetDataByPid(6, out row) && !emotions.GetByPid(6, out _));
        // A type the model has no table for is a caller's mistake and throws, unlike an unknown
        // pid, which gives false.
        Assert.Throws<NotSupportedException>(() => model.GetDataByPid<StateTypeData>(1, out _));
    }

    [Fact]
    public void A_missing_table_takes_only_the_later_ones_with_it()
    {
        Table(new TbEmotionData { DataList = { new EmotionData { Id = 1, PId = 5 } } });
        // The base class puts an empty file in place for each table, so the entry has to be
        // removed for the table to be missing.
        Files.Remove(TablePath(typeof(TbPostureData)));
        Pack();
        var model = new InteractTableModel();
        Assert.EndsWith("InteractTableModel Init 4", Errors[^1]);
        Assert.True(model.GetDataByPid<EmotionData>(5, out _) && !model.GetDataByPid<SentimentData>(5, out _));
        // Reset drops the rows and does not load them again, although the emotion table is still
        // in the package.
        model.Reset();
        Assert.False(model.GetDataByPid<EmotionData>(5, out _));
    }

    [Fact]
    public void Animation_nodes_are_found_by_all_their_names()
    {
        // "b" is the PokeNodeId of row 1 and the NodeId of row 2; the lookup has to give row 2.
        Table(new TbStateTypeData { DataList = { new StateTypeData { Id = 1, GraphId = "g", NodeId = "a", PokeNodeId = "b" }, new StateTypeData { Id = 2, GraphId = "g", NodeId = "b" } } });
        Table(new TbSlotType { DataList = { new SlotType { Id = 7, SlotId = "6", HideHair = 2, MainType = 1 } } });
        Table(new TbDressTypeData { DataList = { new DressTypeData { Id = 3, Flag = 2, Key = "sleep" } } });
        Pack();
        var slots = new AnimDressupSlots();
        Assert.True(slots.TryGetStateNodeData("b", out var row) && row.Id == 2);
        Assert.True(slots.TryGetStateGraphData("g", out var rows) && rows.Count == 2);
        // HideHair = 2 comes out as false, and the text "6" as the number 6.
        Assert.True(slots.TryGetSlotBites(7, out var slot) && slot == (new SlotBites(6, 0), false, 1));
        Assert.True(!slots.TryGetSlotBites(8, out slot) && slot == default);
        // The key is found by Flag, which is 2, and not by Id, which is 3.
        Assert.True(slots.TryGetDressUpType(2, out string key) && key == "sleep");
    }

    /// <summary>
    /// Both stacking switches are on in all rows, so the results differ only through the listed
    /// values. Width 3 instead of 0 takes 0x40 from the frame (0x54 to 0x14), and an extra size of
    /// 1 leaves the sofa 0x2 out of 0x1B.
    /// </summary>
    [Theory]
    [InlineData("cube", 0, 0, 0, 0, 0x3B)]
    [InlineData("clothing", 0, 0, 0, 1, 0x22)]
    [InlineData("note", 1, 0, 0, 0, 0x244)]
    [InlineData("frame", 1, 0, 1, 0, 0x54)]
    [InlineData("frame", 1, 3, 1, 0, 0x14)]
    [InlineData("sofa", 2, 3, 1, 0, 0x1B)]
    [InlineData("sofa", 2, 3, 1, 1, 0x2)]
    [InlineData("sofa", 0, 3, 1, 0, 0x4000)]
    public void Furniture_stands_hangs_or_carries(string type, int face, int width, int tip, int extra, int expected) =>
        Assert.Equal(expected, (int)new FurnitureConf { furnitureType = type, faceDirection = face, xSize = width, tip = tip, yAddSize = extra, canStackBelow = true, canStackUpper = true }.StackType);

    [Fact]
    public void Furniture_takes_its_rules_from_the_first_row_of_the_props_table()
    {
        Table(new TbRoomPropsData
        {
            DataList = { new RoomPropsData { Id = 1, PId = 5, Overlap = 3, FunctionType = 9, FunctionParams = """{"FontSize":{"x":20,"y":1},"margins":{"x":1,"y":2,"z":3,"w":4}}""" }, new RoomPropsData { Id = 2, PId = 5, Overlap = 4 } },
        });
        Catalogue(new[] { "sofa" }.ToDictionary(i => i, _ => new AssetConfArtItem { AnimType = 2 }));
        Pack();
        var sofa = new PrivateRoomItem { ID = "sofa", PropertyId = 5, CanInteraction = true, CanStackBelow = true, ContenTexture = "t" };

        var conf = sofa.ConvertToFurniture();

        // The item itself asks for CanStackBelow and CanInteraction, yet both end up false, while
        // stacking above is allowed without being asked for. Function type 9 is set only in the
        // first of the two rows with PId 5.
        Assert.Equal((false, true, false, 9, "t"), (conf.canStackBelow, conf.canStackUpper, conf.canInteraction, sofa.GetFunctionType(), conf.contentTexture));
        Assert.Equal((20, 4), (conf.GetMutterBubbleConfig().FontSize.X, conf.GetMutterBubbleConfig().margins.W));
        // There is no props row for 6, so the item's own CanStackBelow stands.
        Assert.True(new PrivateRoomItem { ID = "x", PropertyId = 6, CanStackBelow = true }.ConvertToFurniture().canStackBelow);
        Assert.Null(((PrivateRoomItem)null).ConvertToFurniture());
        var clock = Stopwatch.StartNew();
        for (int i = 0; i < 100000; i++)
            sofa.ConvertToFurniture();
        // Allows 50 microseconds per conversion on average.
        Assert.InRange(clock.ElapsedMilliseconds, 0, 5000);
    }
}
