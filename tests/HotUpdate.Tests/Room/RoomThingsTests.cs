/*
 * Places furniture records in a room and checks what is made of them: where things stand, which
 * way they face, what takes their place while a prefab is late, and that an idle room allocates no
 * memory. The usual path is to open the room with records, wait until loading has ended, run some
 * frames and then read the transforms through View. Records count positions in cells, transforms
 * in world units, at .25 units to a cell.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using AssetCfg;
using HotUpdate.Tests.Avatar;
using Vector3 = System.Numerics.Vector3;

namespace HotUpdate.Tests;

/// <summary>Furniture of a room, from its records to what is seen.</summary>
public class RoomThingsTests : FurnishedRoomTest
{
    [Fact]
    public void Things_stand_in_their_cells_and_follow_their_records()
    {
        Open(Thing("rug_round", 3, 3), Thing("table_round", 6, 4), Thing("chair_soft", 1, 5, ObjRotation.Turn1), Thing("plant_leaves", 12, 0), Thing("lamp_mushroom", 7, 5, y: 3));
        UntilLoaded();
        Frame(10);
        Look("room things");
        (Vector3 Place, float Turn) Of(string id) => (View(id).Go.Transform.LocalPosition, MathF.Round(View(id).Go.Transform.LocalEuler.Y));
        // A transform stands at the middle of its footprint. The chair at cell 1, 5 covers 4 by 4
        // cells, so x is 1 × .25 + .5 = .75 and z is 5 × .25 + .5 = 1.75. The lamp's height of 3
        // cells gives .75.
        Assert.Equal((new(.75f, 0, 1.75f), 90), Of("chair_soft"));
        Assert.Equal((new(2.125f, 0, 1.625f), 0), Of("table_round"));
        Assert.Equal((new(2, .75f, 1.5f), 0), Of("lamp_mushroom"));
        Assert.All(new[] { "rug_round", "chair_soft" }, id => Assert.Equal(id + "1", View(id).Go.GetInChildren<Furniture>().furnitureInsId));

        // The record is changed in place and nobody is told; the room's own update has to notice
        // within two frames. Cell 12 then becomes 3 + .5 = 3.5.
        var chair = (FurnitureInfo)Info.FindFurnitureInfo("chair_soft1");
        (chair.Position, chair.Rotation) = (new(12, 0, 11), ObjRotation.Turn2);
        Frame(2);
        Assert.Equal((new(3.5f, 0, 3.25f), 180), Of("chair_soft"));
    }

    [Fact]
    public void Clothes_lie_on_stands_a_pier_takes_the_floors_colour_and_the_chosen_thing_has_a_line()
    {
        string top = PiecesOf("Tops")[0], hat = PiecesOf("Hats")[0];
        var pier = new FurnitureInfoOutRoom { object_id = "pier_garden1", asset_id = "pier_garden", Position = new(16, 0, 4), Direction = FaceDirection.FaceY, ShowBy = [], ShowWith = [] };
        Open(Thing(top, 2, 2), Thing(hat, 6, 2), Thing("chair_soft", 8, 8), pier);
        UntilLoaded();
        room.GetCFurnitureHighlight("chair_soft1", Home).AddOutline(false, false);
        // Looked up anew at each try. A point that isn't there yet gives null, which compares as
        // false, so the wait simply goes on.
        Transform Place() => View("pier_garden").Go.Transform.FindDeep("floortable_point");
        Until(() => Place()?.ChildCount > 0);
        Frame(20);
        Look("room odd things");
        Assert.All(new[] { top, hat }, id => Assert.True(View(id).IsComplete(), id));
        // The record above sets a direction but no rotation; the turn is the program's own doing.
        Assert.Equal(ObjRotation.Turn3, pier.Rotation);
        Assert.NotNull(View("chair_soft").Go.Transform.FindDeep("outlineMeshRenderer"));
    }

    [Fact]
    public void What_hangs_has_its_back_at_its_wall()
    {
        FurnitureInfo Hung(string id, Cells at, FaceDirection wall) => new() { object_id = id + "1", asset_id = id, Position = at, Direction = wall };
        Open(Hung("picture_hills", new(3, 7, 0), FaceDirection.FaceZ), Hung("shelf_wall", new(0, 7, 4), FaceDirection.FaceX), Hung("window_sunny", new(9, 6, 0), FaceDirection.FaceZ));
        UntilLoaded();
        Frame(10);
        Look("room hangings");
        // These models face along their local right axis, so that axis has to point away from the
        // wall they hang on.
        Vector3 Front(string id) => View(id).Go.Transform.Right;
        Assert.True(Vector3.Distance(Vector3.UnitZ, Front("picture_hills")) < .01f && Vector3.Distance(Vector3.UnitX, Front("shelf_wall")) < .01f);
        Assert.Equal((0, 0), (View("picture_hills").Go.Transform.LocalPosition.Z, View("shelf_wall").Go.Transform.LocalPosition.X));
    }

    [Fact]
    public void What_this_program_is_too_old_for_is_a_box_of_its_size_with_a_sign()
    {
        Open(Thing("chair_soft", 4, 4));
        string uid = RoomEntityFactory.GetEntityUid(Home, "chair_soft1");
        // The same entity id is built again with a box view among its components, so looking up
        // chair_soft1 now finds the box. Place is called by hand here.
        room.DestroyEntity(uid);
        room.CreateEntity(uid, [nameof(CFurniture), nameof(CFurnitureData), nameof(CDefaultBoxView), nameof(CFurnitureTransform)]);
        room.GetCFurnitureTransform("chair_soft1", Home).Place();
        var box = room.GetFurnitureComponent<CDefaultBoxView>("chair_soft1", Home, nameof(CDefaultBoxView));
        Until(() => box.IsComplete() && box.Go.Transform.FindDeep("Outline") != null);
        Frame(5);
        Look("room box");
        Assert.Equal(new Vector3(2, 2.5f, 2), box.GetBoxScale());
        // Cell 4 × .25 plus half of the chair's 4 cells: 1 + .5 = 1.5, the same sum as for a real
        // chair.
        Assert.Equal(new Vector3(1.5f, 0, 1.5f), box.Go.Transform.LocalPosition);
        UntilLoaded();
    }

    [Fact]
    public void An_unchanged_room_allocates_nothing()
    {
        // Four columns and three rows, 4 cells apart, so the chairs touch without overlapping. The
        // index is appended because equal object ids would clash.
        Open([.. Enumerable.Range(0, 12).Select(i => Thing("chair_soft", i % 4 * 4, i / 4 * 4)).Select((t, i) => { t.object_id += i; return t; })]);
        UntilLoaded();
        // What is allocated only once, such as caches filled on first use, has to be over before
        // counting begins.
        for (int i = 0; i < 50; i++)
            room.Update();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
            room.Update();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, true)]
    public void A_parcel_stands_for_what_is_late_and_opens(bool isHere, bool neverComes)
    {
        const string chair = "Assets/GameRes/Room/chair_soft.prefab";
        if (!isHere)
            Forget(chair);
        PackageFaults.Add(chair, neverComes ? 0 : 2, neverComes);
        Open(Thing("table_round", 6, 4), Thing("chair_soft", 1, 5, ObjRotation.Turn1));
        CTempObjView Parcel() => room.GetFurnitureComponent<CTempObjView>("chair_soft1", Home, nameof(CTempObjView));
        Until(() => Parcel()?.IsComplete() == true);
        Frame(10);
        Look("room parcel");
        Assert.Equal("chair_soft1", Parcel().BoxGameObject.GetInChildren<Furniture>().furnitureInsId);
        UntilLoaded();
        Assert.Equal(!neverComes, View("chair_soft").IsComplete());
        if (neverComes)
        {
            // Errors recorded by the load that was made to fail are expected in this case.
            Errors.Clear();
            return;
        }
        Frame(12);
        Look("room parcel opens");
        // The parcel component goes away once it has opened, and its box must not stay behind
        // under the chair.
        Until(() => Parcel() == null);
        Assert.Null(View("chair_soft").Go.Transform.FindDeep("defaultbox_body"));
    }
}
