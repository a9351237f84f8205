/*
 * Measures the bytes that room.Update allocates on this thread in a room of sixty resting cups.
 */
using System;
using System.Linq;

namespace HotUpdate.Tests;

/// <summary>What a full room costs while nothing happens in it.</summary>
public class RoomSpeedTests : FurnishedRoomTest
{
    const int Things = 60;

    /// <summary>
    /// Rows of eight, two apart: cup 9 stands at 2,0,2.
    /// </summary>
    static FurnitureInfo Cup(int i) => new()
    {
        object_id = "cup" + i, asset_id = "cup_cocoa", Position = new(i % 8 * 2, 0, i / 8 * 2), Direction = FaceDirection.FaceY,
    };

    [Fact]
    public void Sixty_things_that_nobody_touches_allocate_nothing()
    {
        Open([.. Enumerable.Range(0, Things).Select(Cup)]);
        UntilLoaded();
        // Lets work that follows loading die down first.
        Frame(40);
        long least = long.MaxValue;
        for (int i = 0; i < 60; i++)
        {
            Frame();
            long before = GC.GetAllocatedBytesForCurrentThread();
            room.Update();
            // Keeps the smallest value, so a stray allocation in some frames doesn't count, but
            // one in each update does.
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        Assert.Equal(0, least);
    }
}
