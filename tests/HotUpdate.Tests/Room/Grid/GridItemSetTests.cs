/*
 * Checks a GridItemSet, which holds a root item, the children that move with it and the affected
 * items that don't. Setting a placement carries the children along, even from one wall to another;
 * ids are listed root first, then children, then affected.
 */
using System;
using Xunit;
using static App.Data.Models.FaceDirection;

namespace HotUpdate.Tests;

public class GridItemSetTests
{
    static GridItemInfo Item(string id, int x, int y, int z, FaceDirection facing, Cells size) => new()
    {
        Id = id, Placement = new() { Position = new(x, y, z), Direction = facing }, Conf = new() { Size = size },
    };

    [Fact]
    public void A_shelf_changes_walls_with_what_hangs_on_it()
    {
        var set = new GridItemSet(Item("shelf", 4, 5, 0, FaceZ, new(2, 3, 8)));
        set.ChildrenInfo.Add(Item("note", 4, 6, 2, FaceZ, new(1, 1, 3)));
        set.AffectedInfo.Add(Item("lamp", 9, 9, 9, FaceZ, new(1, 1, 1)));
        // The shelf is 8 wide and the note 3. Along the other wall the order is mirrored, so the
        // note goes from offset 0 to 8 - 0 - 3 = 5, which is z 4 + 5 = 9. The rotation asked for
        // is dropped on a wall.
        set.SetPlacement(new() { Position = new(0, 5, 4), Direction = FaceX, Rotation = ObjRotation.Turn1 });
        var note = set.ChildrenInfo[0].Placement;
        // Its far end is flush with the shelf's, as deep as before.
        Assert.Equal((new Cells(2, 6, 9), FaceX, ObjRotation.Zero), (note.Position, note.Direction, set.RootInfo.Placement.Rotation));
        set.SetPlacement(new() { Position = new(4, 5, 0), Direction = FaceZ });
        Assert.Equal(new(4, 6, 2), set.ChildrenInfo[0].Placement.Position);
        Assert.Equal(new(9, 9, 9), set.AffectedInfo[0].Placement.Position);
        // A set that hangs can't be put on the floor.
        Assert.Throws<NotImplementedException>(() => set.SetPlacement(new() { Direction = FaceY }));
    }

    [Fact]
    public void An_empty_set_holds_nothing_and_its_lists_count_alone()
    {
        var set = new GridItemSet();
        Assert.Empty(set.All());
        set.ChildrenInfo.Add(Item("a", 1, 0, 1, FaceY, default));
        set.AffectedInfo.Add(Item("b", 1, 0, 1, FaceY, default));
        Assert.Equal(["a", "b"], set.All());
        Assert.Equal(["a"], set.RootAndChildren());
        Assert.Equal(2, set.Count);
    }
}
