/*
 * Checks where flowers stand along the open edges of a room, how they change model, glow and
 * shake, and what an idle garden costs. Plant opens a room, writes the flowers with their details
 * and waits until the slots and the flower views are complete. The tests then change those
 * records, the slots or the spaces directly, or broadcast a message, and let frames pass until the
 * views have followed.
 */
using System;
using System.Diagnostics;
using System.Linq;

namespace HotUpdate.Tests;

/// <summary>Flowers find their places along a room of cubes.</summary>
public class GardenTests : FurnishedRoomTest
{
    CGardenSlot Garden => room.GetCGardenSlot(Home);

    static FlowersInfo Planted(string id, int cube, int place) => new() { object_id = id, asset_id = "daisy", spaceIndex = cube,
        posIndex = place };

    /// <summary>Four beds, and a detail for each flower.</summary>
    void Plant(params FlowersInfo[] flowers)
    {
        // Open comes first because it replaces the record that the flowers are written to. Records
        // and details must both be there before the spaces are set, and they meet by object id.
        Open();
        Info.Flowers = [.. flowers];
        DataManager.Instance.RoomDataModule.PersonalRoomData.FlowerInfos = new()
        {
            flower_slot_count = 4, flower_detail_new = flowers.ToDictionary(f => f.object_id,
                _ => new FlowerDetail { name = "flower_daisy", status = 1, stage = 1, Level = "B" }),
        };
        room.GetCRoomSpace(Home).SetRoomSpaceInfo();
        Until(() => Garden.IsComplete() && flowers.All(f => room.GetCFlowerView(f.object_id, Home)?.IsComplete() == true));
    }

    /// <summary>
    /// One text for a slot: x, z, cube:place and the flower, as in "16 8 0:2 a". An empty slot has
    /// no flower, and the space left behind is trimmed.
    /// </summary>
    string[] Places => [.. Garden.GardenSlots.Select(s =>
        $"{s.Position.x} {s.Position.z} {s.SpaceIndex}:{s.PosIndex} {s.FlowerObjectId}".TrimEnd())];

    [Fact]
    public void One_cube_has_four_places_on_each_open_edge()
    {
        Plant(Planted("a", 0, 2), Planted("b", 0, 7));
        // Places 0 to 3 run up the edge at x 16, and 4 to 7 run back along the edge at z 16, four
        // cells apart.
        Assert.Equal(["16 0 0:0", "16 4 0:1", "16 8 0:2 a", "16 12 0:3", "12 16 0:4", "8 16 0:5", "4 16 0:6", "0 16 0:7 b"], Places);
        Assert.Equal(["a", "b"], Garden.GetSortedFlowers());
    }

    [Fact]
    public void Flowers_go_to_the_edge_of_a_cube_that_comes_before_theirs()
    {
        Plant(Planted("a", 0, 1), Planted("b", 0, 5));
        Info.SpaceInfos.Add(new() { Index = 1, Position = new(16, 0, 0) });
        room.GetCRoomSpace(Home).SetRoomSpaceInfo();
        // The second cube covers the first one's edge at x 16. Left open are one edge of the first
        // cube and two of the second, with four places each: 12.
        Until(() => Garden.GardenSlots.Count == 12);
        Frame(2);
        // Flower a stood on the covered edge and moves on to the same place of the new cube, from
        // (16, 4) to (32, 4). Flower b stood on the other edge and stays.
        Assert.Equal((1, 1), (Info.Flowers[0].spaceIndex, Info.Flowers[0].posIndex));
        Assert.Equal((0, 5), (Info.Flowers[1].spaceIndex, Info.Flowers[1].posIndex));
        Assert.Equal(new Cells(32, 0, 4), Garden.GetSlotDataByFlowerObjectId("a")?.Position);
    }

    [Fact]
    public void A_flower_that_blooms_changes_its_model_and_never_goes_without_one()
    {
        Plant(Planted("a", 0, 1));
        var view = room.GetCFlowerView("a", Home);
        Assert.Equal("daisy_sprout", view.AssetId);
        DataManager.Instance.RoomDataModule.PersonalRoomData.FlowerInfos.flower_detail_new["a"] =
            new() { status = 2, bloom_status = 1, Level = "B" };
        bool wasBare = false;
        Until(() =>
        {
            // Looked at on each pass of the wait, so a gap between the old model and the new one
            // is noticed even if it closes again.
            wasBare |= !view.Go.GetAllInChildren<MeshRenderer>().Exists(r => r.Enabled);
            return view.AssetId == "daisy" && view.IsComplete();
        });
        Assert.False(wasBare);
    }

    /// <summary>Whichever of them leaves.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(3)]
    public void A_side_that_a_flower_leaves_no_longer_glows(int leaving)
    {
        // Four flowers fill places 0 to 3, one whole side. Once all bloom, a single one of them
        // carries the glow for the side.
        Plant([.. Enumerable.Range(0, 4).Select(i => Planted("f" + i, 0, i))]);
        foreach (var flower in Info.Flowers)
            DataManager.Instance.RoomDataModule.PersonalRoomData.FlowerInfos.flower_detail_new[flower.object_id] =
                new() { status = 2, bloom_status = 1, Level = "B" };
        Until(() => Glowing == 1);
        // More frames, to see that no second glow joins the first.
        Frame(10);
        Assert.Equal(1, Glowing);

        var (old, to) = (Garden.GetSlotDataByFlowerObjectId("f" + leaving).Value, Garden.GetSlotDataByIndex(0, 6).Value);
        // Moves the flower by hand to place 6 on the other side: the old slot is emptied, the new
        // one filled, and the record's place brought into line with them.
        Garden.SetSlotDataByRoomPosIndex(old.RoomPosIndex, old with { FlowerObjectId = "" });
        Garden.SetSlotDataByRoomPosIndex(to.RoomPosIndex, to with { FlowerObjectId = "f" + leaving });
        Info.Flowers[leaving].posIndex = to.PosIndex;
        Frame(10);
        Assert.Equal(0, Glowing);
    }

    int Glowing => Info.Flowers.Count(f => room.GetCFlowerView(f.object_id, Home).FlowerGroupEffectEntity != null);

    [Fact]
    public void A_flower_that_changes_while_it_shakes_keeps_its_size()
    {
        Plant(Planted("a", 0, 1));
        var flower = room.GetCFlowerView("a", Home).Go.Transform;
        var anim = room.GetFurnitureComponent<CFlowerAnim>("a", Home, nameof(CFlowerAnim));
        // Planting may still be playing the growth animation, and a size taken during it would be
        // wrong.
        Until(() => !anim.IsPlayingGrowthAnim);
        var size = flower.LocalScale;
        Messenger.Broadcast(MsgType.FlowerPlayShakeAnim);
        // Waits until the shake has made the flower over 2% larger, so that growth begins from a
        // size that isn't its own.
        Until(() => flower.LocalScale.X > size.X * 1.02f);
        Messenger.Broadcast(MsgType.FlowerPlayGrowthAnim, "a");
        Assert.True(anim.IsPlayingGrowthAnim);
        Until(() => !anim.IsPlayingGrowthAnim);
        Assert.Equal(size, flower.LocalScale);
    }

    /// <summary>What a garden costs while nothing happens in it.</summary>
    [Fact]
    public void Eight_flowers_that_nobody_touches_allocate_nothing()
    {
        Plant([.. Enumerable.Range(0, 8).Select(i => Planted("f" + i, 0, i))]);
        Frame(40);
        (long least, double fastest) = (long.MaxValue, double.MaxValue);
        for (int i = 0; i < 60; i++)
        {
            Frame();
            long before = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
            room.Update();
            fastest = Math.Min(fastest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        Assert.Equal(0, least);
        Assert.InRange(fastest, 0, .3);
    }
}
