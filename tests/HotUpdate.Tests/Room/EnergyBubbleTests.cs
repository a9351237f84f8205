/*
 * Checks the energy bubbles that float over a room's cubes: when they are ready, what their
 * countdown shows and what they cost per update. Grow writes flowers and their details into the
 * room's data, broadcasts the refresh and waits for the views, so a room has to be opened and its
 * spaces set first.
 */
using System;
using System.Linq;
using App.Data.Models;

namespace HotUpdate.Tests;

public class EnergyBubbleTests : FurnishedRoomTest
{
    CRoomEnergyBubbleView Shown => room.GetCRoomEnergyBubbleView(Home);

    /// <summary>
    /// The ids f0, f1 and so on tie a flower's record to its detail, so both are built from the
    /// same index. With no bubbles left the wait is over at once, as All holds for an empty set.
    /// </summary>
    void Grow(params (int Cube, FlowerDetail Flower)[] flowers)
    {
        Info.Flowers = [.. flowers.Select((f, i) => new FlowersInfo { object_id = "f" + i, spaceIndex = f.Cube, asset_id = "daisy" })];
        DataManager.Instance.RoomDataModule.PersonalRoomData.FlowerInfos = new() { flower_detail_new = flowers.Select((f, i) =>
            (f.Flower, i)).ToDictionary(f => "f" + f.i, f => f.Flower) };
        Messenger.Broadcast(MsgType.RefreshRoomEnergyBubble);
        Until(() => Shown.Bubbles.Values.All(bubble => bubble.View != null));
    }

    static FlowerDetail In(long milliseconds) => new() { count_down_to_next_energy = milliseconds, pre_next_energy = 5 };

    [Theory]
    [InlineData(999, "00:00"), InlineData(1_000, "00:01"), InlineData(60_000, "00:01"), InlineData(61_000, "00:02"),
        InlineData(3_600_000, "01:00")]
    public void Begun_minutes_count(long left, string text) => Assert.Equal(text, SRoomEnergyBubble.FormatTimeToHHMM(left));

    [Fact]
    public void A_bubble_is_full_when_one_flower_gives_and_goes_with_the_last()
    {
        Open();
        UntilLoaded();
        room.GetCRoomSpace(Home).SetRoomSpaceInfo();
        Grow((0, In(0)), (0, In(10_000)), (0, In(-1)));
        var bubble = Shown.GetFirstReadyBubble();
        // All three flowers carry 5, but only the one at 0 is ready, so the text is +5 and not
        // +15.
        Assert.Equal(("+5", true, false), (bubble.EnergyTxt.Text, bubble.NormalObj.ActiveSelf, bubble.GrayObj.ActiveSelf));
        Frame(5);
        // The time comes from the flower that still counts; the one at -1 has no countdown and is
        // passed over.
        Assert.Equal(10_000, bubble.Data.CollectEnergyTime, 100.0);

        Grow((0, In(90_500)));
        Assert.Same(bubble, Shown.GetFirstCountdownBubble());
        Assert.Equal(("00:02", false), (bubble.NextTimeTxt.Text, bubble.NormalObj.ActiveSelf));
        long before = bubble.Data.CollectEnergyTime;
        Frame(30);
        Assert.True(bubble.Data.CollectEnergyTime < before);

        Grow((0, In(-1)));
        Assert.Empty(Shown.Bubbles);
    }

    [Fact]
    public void Ten_bubbles_that_count_allocate_nothing()
    {
        Open();
        UntilLoaded();
        room.GetCRoomSpace(Home).SetRoomSpaceInfo();
        var cubes = room.GetCRoomSpace(Home).RoomSpaces;
        // Cube 0 comes from Open; nine more go straight into the list, so that ten flowers get a
        // bubble each.
        for (int i = 1; i < 10; i++)
            cubes.Add(new(new RoomSpaceInfo { Index = i, Position = new(16 * i, 0, 0) }, Home));
        Grow([.. Enumerable.Range(0, 10).Select(i => (i, In(3_600_000 + i)))]);
        Assert.Equal(10, Shown.Bubbles.Count);
        // Warms up first, so that what is allocated once isn't counted.
        for (int i = 0; i < 50; i++)
            room.Update();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
            room.Update();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
