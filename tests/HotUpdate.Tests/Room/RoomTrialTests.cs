/*
 * Tries wallpapers, photo walls, piers and furniture in a room and checks what counts as unpaid,
 * what happens to ids once something is paid, and how cubes that come or go affect whatever hangs
 * or stands there. A thing on trial carries an object id made by the resource manager, and a tag
 * at the start of that id marks it in the cubes' records. Paying swaps the trial id for a real one
 * wherever it was used. The managers are singletons, so the constructor sets their state and
 * clears cached ids before a test begins, and Dispose takes the configuration back.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests;

/// <summary>Whatever the room has on trial is paid for, and nothing else; afterwards it stands as it stood.</summary>
public class RoomTrialTests : FurnishedRoomTest
{
    const string Stripes = "wall_stripes_left", Dusk = "wall_dusk_left", Pier = "pier_garden", Chair = "chair_soft";

    static RoomResMgr Resources => RoomResMgr.Instance;
    static RoomDataModule Store => DataManager.Instance.RoomDataModule;
    CRoomSpace Cubes => room.GetCRoomSpace(Home);

    /// <summary>
    /// The limit of four cubes lets tests add up to three to the first one. Trial ids cached by an
    /// earlier test would otherwise count as things to buy here, so they are cleaned last.
    /// </summary>
    public RoomTrialTests()
    {
        DataManager.SetMe(Home);
        RoomMgr.Instance.DynamicConfig = new() { Global = new() { SpaceCount = new() { Max = 4 } } };
        room.RemoveRoomComponent(Home, nameof(CRoomSpaceGrid));
        ResourcesMgr.InstantiateSync(UITypeConst.Folder + "UIManager.prefab");
        Resources.CleanAllCacheObjectId();
    }

    /// <summary>
    /// The configuration hangs on a singleton that outlives this test, so it is removed before the
    /// base class tears down the room.
    /// </summary>
    public override void Dispose()
    {
        RoomMgr.Instance.DynamicConfig = null;
        base.Dispose();
    }

    /// <summary>
    /// Leaves a loaded room of two cubes, at index 0 and 1. Loading is awaited twice: the first
    /// cube's walls must be there before they are refreshed, and the added cube brings views of its
    /// own.
    /// </summary>
    void OpenTwoCubes()
    {
        Open();
        Cubes.SetRoomSpaceInfo();
        UntilLoaded();
        Cubes.RefreshAllWalls();
        Cubes.AddSpace(out _);
        Store.SetCubeInfoDefault();
        UntilLoaded();
    }

    /// <summary>
    /// Puts a wallpaper on one cube. The cube is chosen through CurSelectSpaceIndex, as the call
    /// below doesn't name it. Without a given id, the trial id already cached for this wallpaper is
    /// used again, so two cubes wearing it share one id; only the first wearing makes a new one.
    /// </summary>
    static void Wear(int cube, string wallpaper, string id = null)
    {
        Store.CurSelectSpaceIndex = cube;
        Resources.LoadManual_Add(wallpaper, "", id ?? Resources.GetCacheSkuObjectIds(wallpaper).FirstOrDefault() ?? Resources.GetRandomObjectId(wallpaper), false);
    }

    /// <summary>
    /// Looks at both walls and the floor of each cube. A missing id counts as not on trial.
    /// </summary>
    static bool IsOnTrial => Info.SpaceInfos.Exists(cube => new[] { cube.RealWallLeftObjectId, cube.RealWallRightObjectId, cube.RealFloorObjectId }
        .Any(id => id?.StartsWith(RoomConst.TagString) == true));

    /// <summary>
    /// The text drives the test: its beginning says how the wallpaper is put on, its end what
    /// happens to the first cube afterwards. The flag tells whether it must still be paid for. In
    /// "in both, then this cube goes" the second cube still wears it, so yes; in "here, then
    /// photos" nobody does, so no.
    /// </summary>
    public static TheoryData<string, bool> Steps => new()
    {
        { "for all, then another one here", true }, { "in both, then another one here", true }, { "in both, then this cube goes", true },
        { "in both, then photos here", true }, { "here, then another one", false }, { "here, then photos", false }, { "chosen, but declined", false },
    };

    [Theory, MemberData(nameof(Steps))]
    public void Wallpaper_is_paid_for_as_long_as_any_cube_wears_it(string steps, bool isPaid)
    {
        OpenTwoCubes();
        // Making an id without wearing it is what choosing and declining comes to. It must not end
        // up among the things to buy.
        if (steps.StartsWith("chosen"))
            Resources.GetRandomObjectId(Stripes);
        else
            Wear(0, Stripes);
        if (steps.StartsWith("for all"))
            Resources.Apply2Global((int)RoomEditorMenuType.LeftWall);
        else if (steps.StartsWith("in both"))
            Wear(1, Stripes);
        if (steps.EndsWith("another one here") || steps.EndsWith("another one"))
            Wear(0, Dusk, "bought");
        else if (steps.EndsWith("goes"))
            Cubes.RemoveSpace(Info.SpaceInfos[0], out _, out _);
        else if (steps.EndsWith("photos here") || steps.EndsWith("photos"))
            RoomTool.UsePhotoWall(0, 0, Home, new() { object_id = "photos", asset_id = "wall_photos", owner_userid = Home }, RoomNewDataUtil.GetConf("wall_photos"));
        // Brings the cached ids in line with what is really worn, before both views of the matter
        // are compared: the cubes' records and the list of things to buy.
        Store.BroadcastSelectedIds();
        Assert.Equal((isPaid, isPaid), (IsOnTrial, Resources.IsHaveItemNeedToBuy()));
    }

    [Fact]
    public void Paid_wallpaper_hangs_in_all_cubes_that_wore_it()
    {
        OpenTwoCubes();
        Wear(0, Stripes);
        Resources.Apply2Global((int)RoomEditorMenuType.LeftWall);
        Resources.RefreshIdsWithRealObjectIds(Stripes, ["77"]);
        Assert.All(Info.SpaceInfos, cube => Assert.Equal("77", cube.RealWallLeftObjectId));
        // One paid id serves two cubes. Both keep 77 as the real id, but the walls are entities of
        // their own and need different ids, hence the suffix on the second.
        Assert.Equal(["77", "77_1"], Info.SpaceInfos.Select(cube => cube.WallLeft.object_id));
        Assert.All(Info.SpaceInfos, cube => Assert.NotNull(room.GetCWallView(cube.WallLeft.object_id, Home)));
        Assert.False(Resources.IsHaveItemNeedToBuy());
    }

    [Fact]
    public void What_stands_on_a_pier_stays_there_when_the_pier_is_paid()
    {
        // The trial id has to be known before the room opens, because the chair's record refers to
        // the pier by it.
        string pier = Resources.GetRandomObjectId(Pier);
        Open(
            new FurnitureInfoOutRoom { object_id = pier, asset_id = Pier, Position = new(20, 0, 0), Direction = FaceDirection.FaceY, ShowWith = new() { ["9"] = null }, ShowBy = [] },
            new FurnitureInfoOutRoom { object_id = "9", asset_id = Chair, Direction = FaceDirection.FaceY, ShowWith = [], ShowBy = new() { [pier] = null } });
        UntilLoaded();
        Until(IsOnPier);
        // The new id must replace the old one in the pier's own record and also in the chair's
        // ShowBy. With a stale key there, the chair would lose its pier.
        Resources.RefreshIdsWithRealObjectIds(Pier, ["77"]);
        Assert.Equal(["77"], Info.GetOffRoomFurnitureIdByObjectId("9").ShowBy.Keys);
        Assert.Equal(["9"], Info.GetOffRoomFurnitureIdByObjectId("77").ShowWith.Keys);
        Until(IsOnPier);

        // Any missing link, from the view to the parent, counts as not yet.
        bool IsOnPier() => room.GetCFurnitureView("9", Home)?.Go?.Transform.Parent?.Name == "props_point";
    }

    [Fact]
    public void Ivy_of_a_cube_that_goes_finds_another_wall()
    {
        OpenTwoCubes();
        var gone = Info.SpaceInfos[1];
        Info.AllOrnamentInfos = [new() { object_id = "ivy", asset_id = "trim_ivy", Direction = FaceDirection.FaceY, SpaceIndex = gone.Index }];
        // The record was added after the room had opened, so its entity has to be made by hand.
        RoomEntityFactory.CreateFurnitureEntity("ivy", Home, "trim_ivy", true);
        UntilLoaded();
        Cubes.RemoveSpace(gone, out _, out _);
        Frame(3);
        var ivy = Info.AllOrnamentInfos.Single();
        // The cube at index 1 is gone, and the ivy must not keep pointing at it. It moves to the
        // cube at index 0 and its view goes along.
        Assert.Equal(0, ivy.SpaceIndex);
        Assert.Equal(default, room.GetCOrnamentView("ivy", Home).Go.Transform.Position);
    }

    [Fact]
    public void A_new_cube_hides_no_photos_and_the_poster_behind_it_hangs_elsewhere()
    {
        // The free place in the corner lies behind the right wall of the third.
        OpenTwoCubes();
        Cubes.AddSpace(out var third);
        // With cubes at 16, 0 and 16, 16 the corner at 0, 16 is what is left, a cube being 16
        // cells wide.
        Info.SpaceInfos[1].Position = new(16, 0, 0);
        third.Position = new(16, 0, 16);
        var photos = new FurnitureInfo
        {
            object_id = "photos", asset_id = "wall_photos", owner_userid = Home, extra = Json.TextOf(new JObject { ["SpaceIndex"] = third.Index, ["WallIndex"] = 1 }),
        };
        Assert.Equal(new(0, 0, 16), Store.GetNewSpacePos(Info.SpaceInfos));
        Info.AllFurnitureInfos.Add(photos);
        // As long as photos hang on wall 1 of the third cube, a cube in that corner would hide
        // them, so another place must be offered.
        Assert.NotEqual(new(0, 0, 16), Store.GetNewSpacePos(Info.SpaceInfos));
        Info.AllFurnitureInfos.Remove(photos);

        room.GetCRoomGrid(Home).ChangeSize(Info.SpaceInfos);
        // The clock hangs at x = 16 between z = 16 and 32, on the very wall behind which the
        // fourth cube will come. Unlike photos it doesn't keep the cube away; it must still be in
        // the records afterwards and have a wall behind it.
        var clock = new FurnitureInfo { object_id = "clock", asset_id = "clock_cat", Position = new(16, 8, 21), Direction = FaceDirection.FaceX };
        Info.AllFurnitureInfos.Add(clock);
        RoomEntityFactory.CreateFurnitureEntity("clock", Home, "clock_cat", true);
        UntilLoaded();
        Cubes.AddSpace(out var fourth);
        Assert.Equal(new(0, 0, 16), fourth.Position);
        Assert.Contains(clock, Info.AllFurnitureInfos);
        Assert.True(room.GetCRoomGrid(Home).GetBehindWall(RoomEntityFactory.GetEntityUid(Home, "clock")).Walls.Count > 0);
    }

    [Fact]
    public void A_wall_of_photos_takes_no_other_ones_place_and_all_that_hung_there_goes()
    {
        const string Photos = "wall_photos", Frame = "frame_wood";
        string tried = Resources.GetRandomObjectId(Frame);
        // One owned frame and one on trial, at x = 2 and x = 9 of the same wall. Clearing that
        // wall must take both.
        Open([.. new[] { "owned", tried }.Select((id, i) => new FurnitureInfo
        {
            object_id = id, asset_id = Frame, owner_userid = Home, Position = new(2 + 7 * i, 7, 0), Direction = FaceDirection.FaceZ,
        })]);
        Cubes.SetRoomSpaceInfo();
        UntilLoaded();
        Cubes.RefreshAllWalls();
        RoomTool.RemoveWallHang(0, Home, 0);
        Assert.Empty(Info.AllFurnitureInfos);
        // Three tries, but only two photo walls may remain, each with an extra of its own, which
        // is where a photo wall keeps its cube and wall. After the broadcast the cached ids are
        // down to those two as well, so the surplus one isn't charged.
        for (int i = 0; i < 3; i++)
            Resources.LoadManual_Add(Photos, "", Resources.GetRandomObjectId(Photos), false);
        Assert.Equal(2, Info.AllFurnitureInfos.Select(f => f.extra).Distinct().Count());
        Assert.Equal(2, Info.AllFurnitureInfos.Count);
        Store.BroadcastSelectedIds();
        Assert.Equal(2, Resources.GetCacheSkuObjectIds(Photos).Count);
    }

    [Fact]
    public void Visitors_stay_when_the_room_cannot_be_saved()
    {
        Open();
        Info.UserIdsList = [Home];
        Info.AllFurnitureInfos.Add(new() { object_id = "brought", asset_id = Chair });
        // The visitor has touched two things, but only "brought" has a record. Coming back, the
        // visitor regains that thing, while the entry for "gone" is dropped because nothing
        // answers to it.
        Info.UserAvatarInfos = [new() { userid = Home }, new() { userid = "7", OwnFurnitureID = ["brought"], interacted_by = new() { ["gone"] = new(), ["brought"] = new() } }];
        Store.ClearFriendRoomDynamicData();
        Assert.Equal((1, 0), (Info.UserAvatarInfos.Count, Info.AllFurnitureInfos.Count));
        Store.BringFriendsBack();
        Assert.Equal(["brought"], Store.GetGuestInfoByUid("7").interacted_by.Keys);
        Assert.Single(Info.AllFurnitureInfos);
    }

    [Fact]
    public void An_emptied_room_for_two_has_all_its_walls()
    {
        Open();
        // The type must be set first, since the refresh makes as many cubes as the type asks for:
        // two here.
        Store.RoomType = App.RoomType.CoupleRoom;
        Store.RoomRefresh(out _, Home);
        Assert.Equal(2, Info.SpaceInfos.Count);
        Assert.All(Info.SpaceInfos, cube => Assert.NotNull(cube.WallLeft));
    }

    [Fact]
    public void Windows_keep_their_place_when_a_cube_comes()
    {
        OpenTwoCubes();
        var window = new WindowFurnitureInfo { object_id = "window", asset_id = "window_sunny", Position = new(4, 6, 0), Direction = FaceDirection.FaceZ };
        Info.AllWindowFurnitureInfos.Add(window);
        RoomEntityFactory.CreateFurnitureEntity("window", Home, window.asset_id, true);
        UntilLoaded();
        Cubes.AddSpace(out _);
        UntilLoaded();
        // Adding a cube lays out the grid again, so the place is read from the grid and not from
        // the record.
        Assert.Equal(window.Position, room.GetCRoomGrid(Home).GetInfo(RoomEntityFactory.GetEntityUid(Home, "window")).Placement.Position);
    }

    [Fact]
    public void What_shows_below_a_cube_when_its_neighbour_goes_has_the_colour_of_the_surroundings()
    {
        OpenTwoCubes();
        Info.BackGround.colorParam = new() { r = 90, g = 80, b = 200, a = 255 };
        Info.SpaceInfos.ForEach(c => (c.RealFloorObjectId, c.RealWallLeftObjectId, c.RealWallRightObjectId) = ("floor", "left", "right"));
        Cubes.AddSpace(out var cube);
        UntilLoaded();
        var below = room.GetFurnitureComponent<CDownFloorView>(cube.Floor.object_id, Home, nameof(CDownFloorView));
        Until(below.IsComplete);
        Frame(3);
        // Inactive parts are included, because a part hidden now can show later, when the
        // neighbour goes. Whatever its state, it must have the same colour as the others.
        var parts = below.FloorPart.GetAllInChildren<MeshRenderer>(true);
        Assert.Contains(parts, part => !part.SceneObject.IsActive);
        Assert.Single(parts.Select(part => part.Materials[0].GetColor("_BaseColor")).Distinct());
    }

    [Fact]
    public void Only_who_has_moved_something_has_changes_to_lose()
    {
        var bed = new FurnitureInfo { object_id = "bed", asset_id = "bed_cloud", Direction = FaceDirection.FaceY, hold_plimmo_with = new() { ["13"] = new() } };
        Open(bed);
        Store.DeepClone();
        // Whoever napped there gets up when decorating begins.
        bed.hold_plimmo_with.Clear();
        // Mind the sense of RoomInfoIsChanged: it returns true while the room still matches the
        // clone and false once something differs. Clearing hold_plimmo_with leaves it true, so
        // that field doesn't count; moving the bed by one cell turns it to false.
        Assert.True(RoomTool.RoomInfoIsChanged());
        bed.Position = new(1, 0, 0);
        Assert.False(RoomTool.RoomInfoIsChanged());
    }

    [Fact]
    public void Large_things_stand_at_the_walls_with_their_backs_to_them_and_small_ones_on_a_table()
    {
        Open();
        UntilLoaded();
        Cubes.SetRoomSpaceInfo();
        Cubes.RefreshAllWalls();
        // The order matters, as each thing takes the first fitting place the earlier ones left.
        // The sofa gets the corner, the bed follows 4 cells on and turned, and the table must be
        // there before the vase and the cup. Those stand 3 cells up, the cup 2 cells behind the
        // vase.
        foreach (string id in new[] { "sofa_cloud", "bed_cloud", "table_round", "vase_tulips", "cup_cocoa" })
            Resources.LoadManual_Add(id, "", id, false);
        Assert.Equal([(new(0, 0, 0), ObjRotation.Zero), (new(0, 0, 4), ObjRotation.Turn1)], Info.AllFurnitureInfos.Take(2).Select(f => (f.Position, f.Rotation)));
        var table = Info.AllFurnitureInfos[2].Position;
        Assert.Equal([table + new Cells(0, 3, 0), table + new Cells(0, 3, 2)], Info.AllFurnitureInfos.Skip(3).Select(f => f.Position));
    }
}
