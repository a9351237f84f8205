/*
 * Loads what was chosen, finds it a place and puts it into the room. LoadManual and LoadCloth
 * share one loader, whereas LoadManual_Add gives each item its own. Once loaded, climates are set
 * on the room directly, and other items go through Place, which picks a handler by furniture type
 * or function. Handlers for things with a position search the grid and pass the result to Add,
 * which records the item, builds its entity and selects it. If no place is found, TellNoSpace
 * reports it and nothing is recorded.
 */
using System.Collections.Generic;
using AssetCfg;

// What is chosen from a menu finds a place in the room at once.
public partial class RoomResMgr
{
    /// <summary>
    /// One cube's width along x, so the search for a block begins in the cube next to the booth.
    /// </summary>
    static readonly Cells BesideTheBooth = new(CubeWidth, 0, 0);

    readonly HashSet<string> _loadingItems = [];
    /// <summary>
    /// Created at the first Load and used again after that.
    /// </summary>
    FurnitureResLoader _manualFurnitureResLoader;

    static RoomDataModule Store => DataManager.Instance.RoomDataModule;

    /// <summary>Side by side with others.</summary>
    public readonly List<FurnitureResLoader> FurnitureLoders = [];

    /// <summary>The one before that is still under way is dropped.</summary>
    public void LoadManual(string assetId, string objectId, bool isVip) => Load(assetId, objectId, isVip, OnManualResLoaded);

    public void LoadCloth(string assetId, string objectId) => Load(assetId, objectId, false, OnClothManualLoaded);

    void Load(string assetId, string objectId, bool isVip, System.Action<string, string, AbsEquipmentConfItem, bool> onLoaded)
    {
        var loader = _manualFurnitureResLoader ??= new();
        // Stopped before it gets new data, so the earlier item can't finish under the new ids.
        // OnComplete is set before Start, so that a load finishing at once is still heard.
        loader.Stop();
        loader.SetData(assetId, objectId, isVip);
        loader.OnComplete = onLoaded;
        // One item at a time is under way here, so the set is emptied and not merely added to.
        _loadingItems.Clear();
        _loadingItems.Add(assetId);
        TellLoading();
        loader.Start();
    }

    public void LoadManual_Add(string assetId, string _, string objectId, bool isVip)
    {
        // A loader of its own, so items load side by side without stopping one another. It isn't
        // entered in _loadingItems, and CancelLoad doesn't stop it.
        var loader = new FurnitureResLoader();
        FurnitureLoders.Add(loader);
        loader.SetData(assetId, objectId, isVip);
        loader.OnComplete = OnManualResAddLoaded;
        loader.Start();
    }

    void OnManualResAddLoaded(string assetId, string objectId, AbsEquipmentConfItem conf, bool _)
    {
        // Looked up by object id, since two loads may be of the same asset.
        if (FurnitureLoders.Find(l => l.ObjectId == objectId) is { } done)
            FurnitureLoders.Remove(done);
        OnManualResLoaded(assetId, objectId, conf, false);
        // Comes after the placing, so that the window state takes in the new item.
        RefreshWindows();
    }

    static void RefreshWindows()
    {
        var windows = World?.GetCWindowMgr(Store.SpaceId);
        windows?.SelectLightWindow();
        windows?.ResetEnvType();
    }

    public void CancelLoad()
    {
        // Emptied before the broadcast, so listeners see that nothing is loading any more.
        _loadingItems.Clear();
        _manualFurnitureResLoader?.Stop();
        TellLoading();
    }

    /// <summary>
    /// The set itself is passed along, and later loads change it, so a listener shouldn't treat it
    /// as a snapshot.
    /// </summary>
    void TellLoading() => Messenger.Broadcast(MsgType.LoadingItemChange, _loadingItems);

    void EndLoading(string assetId)
    {
        _loadingItems.Remove(assetId);
        TellLoading();
    }

    public void LoadSound(string assetId, string objectId, string spaceId)
    {
        // Music takes up no cells, so the loading mark ends at once and the entity is made without
        // a search.
        EndLoading(assetId);
        RoomEntityFactory.CreateBackgroundMusicEntity(objectId, spaceId, assetId, false, true);
    }

    // What every room has.
    public void LoadDefaultFloorNew() => LoadManual(RoomConst.new_floor_mod().Item1, RoomConst.NewFloorObjectId, false);
    /// <summary>
    /// The defaults go through the one shared loader. Calling a second while the first is still
    /// loading drops the first.
    /// </summary>
    public void LoadDefaultWallLeft() => LoadManual(RoomConst.wall_left_mod().Item1, RoomConst.WallLeftObjectId, false);
    public void LoadDefaultWallRight() => LoadManual(RoomConst.wall_right_mod().Item1, RoomConst.WallRightObjectId, false);
    public void LoadDefaultBackGround() => LoadManual(RoomConst.background_mod().Item1, RoomConst.BackGroundObjectId, false);

    /// <summary>
    /// The owner is the current user. The position stays at its default until a place has been
    /// found.
    /// </summary>
    static T New<T>(string assetId, string objectId) where T : RoomObjInfo, new() =>
        new() { asset_id = assetId, object_id = objectId, owner_userid = DataManager.GetMyUid() };

    static T NewThing<T>(string assetId, string objectId, FurnitureConf conf) where T : FurnitureInfo, new()
    {
        var info = New<T>(assetId, objectId);
        info.Direction = (FaceDirection)conf.faceDirection;
        return info;
    }

    void OnManualResLoaded(string assetId, string objectId, AbsEquipmentConfItem baseConf, bool isVip)
    {
        // Ends the loading mark before anything can return early, so a card doesn't go on loading
        // when no place is found.
        EndLoading(assetId);
        string spaceId = Store.SpaceId;
        // Climate is sorted out first: it belongs to the room as a whole and needs no cells.
        if (baseConf is PrivateClimateItem)
            OnClimateManualLoaded(assetId, objectId, spaceId);
        else if ((baseConf as PrivateRoomItem).ConvertToFurniture() is { } conf)
            Place(assetId, objectId, spaceId, conf);
    }

    void Place(string assetId, string objectId, string spaceId, FurnitureConf conf)
    {
        // Cases are tried from the top, so the order matters: the types listed before the photo
        // wall win over its function test, while a window with that function counts as a photo
        // wall. The type strings must match the enum names letter for letter.
        switch (conf.furnitureType)
        {
            case nameof(FURNITURETYPE.floor):
                LayFloor(assetId, objectId, spaceId);
                break;
            case nameof(FURNITURETYPE.wallleft):
                // 0 is the left wall and 1 the right, the same numbering as wallIndex on
                // ornaments.
                UseWall(assetId, objectId, spaceId, 0);
                break;
            case nameof(FURNITURETYPE.wallright):
                UseWall(assetId, objectId, spaceId, 1);
                break;
            case nameof(FURNITURETYPE.background):
                OnBackgroundManualLoaded(assetId, objectId, spaceId);
                break;
            case nameof(FURNITURETYPE.cube):
                var cube = New<CubeFurnitureInfo>(assetId, objectId);
                cube.colorParam = new(RoomConst.GetCubeColor());
                OnCubeManualLoaded(spaceId, conf, cube);
                break;
            case nameof(FURNITURETYPE.ornament):
                var ornament = New<OrnamentInfo>(assetId, objectId);
                ornament.Direction = FaceDirection.FaceY;
                OnOrnamentResManualLoaded(spaceId, conf, ornament);
                break;
            case nameof(FURNITURETYPE.messageboard):
                // Applies to the user's own personal room, and there only if the extra data exists
                // and the flag is false; missing data compares as null and skips the call.
                if (Store.RoomType == App.RoomType.Personale && Store.IsMeRoom && Store.RoomExtraData?.NoNeedNoteTips == false)
                    Store.SetNoNeedNoteTips();
                OnNoteBoardManualLoaded(spaceId, conf, NewThing<FurnitureInfo>(assetId, objectId, conf));
                break;
            case var _ when conf.functionType == (int)FunctionType.PhotoWall:
                Track("photowall_card");
                OnPhotoWallManualLoaded(spaceId, conf, NewThing<FurnitureInfo>(assetId, objectId, conf));
                break;
            case nameof(FURNITURETYPE.windows) or nameof(FURNITURETYPE.lightwindows):
                var window = NewThing<WindowFurnitureInfo>(assetId, objectId, conf);
                // Both window types share this case, and the flag keeps them apart afterwards.
                window.IsLightWindow = conf.furnitureType == nameof(FURNITURETYPE.lightwindows);
                RefreshWindows();
                OnNormalFurnitureManualLoaded(spaceId, conf, window, false);
                break;
            case var _ when conf.functionType == (int)FunctionType.Block:
                Track("dunzi_card");
                var pier = NewThing<FurnitureInfoOutRoom>(assetId, objectId, conf);
                (pier.ShowWith, pier.ShowBy) = ([], []);
                // With a booth the search starts beside it; without one it starts from the default
                // position. Passing true below makes the search begin from this position and not
                // from the middle of the room.
                if (Store.GetBoothSpaceInfo() is { } booth)
                    pier.Position = booth.Position + BesideTheBooth;
                OnNormalFurnitureManualLoaded(spaceId, conf, pier, true);
                Messenger.Broadcast(MsgType.LoadDunZiDone);
                break;
            default:
                OnNormalFurnitureManualLoaded(spaceId, conf, NewThing<FurnitureInfo>(assetId, objectId, conf), false);
                break;
        }
    }

    static void Track(string card) => BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage("PageMySpace").SetCard(card));

    void OnClothManualLoaded(string assetId, string objectId, AbsEquipmentConfItem baseConf, bool isVip)
    {
        EndLoading(assetId);
        // Cloth takes this route and not Place, because it has its own series of searches in
        // SetClothManual.
        if (FurnitureHelper.GetFurnitureConfByBaseConf(baseConf) is { } conf)
            SetClothManual(Store.SpaceId, conf, New<FurnitureInfo>(assetId, objectId));
    }

    /// <summary>
    /// A null info and an empty object id count alike. It guards new items and also tells whether
    /// the room has a background or climate to replace.
    /// </summary>
    static bool IsNothing(RoomObjInfo info) => string.IsNullOrEmpty(info?.object_id);

    /// <summary>
    /// Searches outward from near with the given facing. When it returns false, found must not be
    /// used.
    /// </summary>
    static bool Find(string spaceId, FurnitureConf conf, FurniturePlacement near, FaceDirection facing, bool nearest, bool onlyGround, out FurniturePlacement found) =>
        RoomUtil.TryRandomPosition(near.Position, conf.size, conf.StackType, near, facing, nearest, spaceId, out found, onlyGround, default);

    /// <param name="isNest">It has a place already, and goes as near to it as it can.</param>
    public void OnNormalFurnitureManualLoaded(string spaceId, FurnitureConf conf, FurnitureInfo info, bool isNest)
    {
        if (IsNothing(info))
            return;
        var facing = (FaceDirection)conf.faceDirection;
        // A nest keeps its own position, direction and rotation as the starting point; everything
        // else starts from the middle of the chosen cube.
        var near = isNest ? new FurniturePlacement { Position = info.Position, Direction = info.Direction, Rotation = info.Rotation }
            : Middle(spaceId, conf.size, facing);
        FurniturePlacement found;
        // Flat means no height and facing up, such as 4 by 0 by 6. If the floor search below
        // succeeds, isFound stays false, so the turning and the SyncPos call are skipped for it.
        bool isFlat = conf.size.y == 0 && facing == FaceDirection.FaceY, isFound = false;
        if (isFlat)
            near.Direction = FaceDirection.FaceY;
        // What lies on the floor wants free floor around it.
        if (!isFlat || !RoomUtil.TryRandomPositionRecursive(conf.size, conf.StackType, near, facing, false, spaceId, out found, true))
        {
            // Tables are tried first, then walls, then the nearest free place. A nest, or a thing
            // that doesn't face up, goes straight to the last. The first success ends the search
            // and fills found.
            isFound = !isNest && facing == FaceDirection.FaceY && (FindOnTable(spaceId, conf, out found) || FindAtWall(spaceId, conf, out found))
                || Find(spaceId, conf, near, facing, true, false, out found);
            // Blocks get a fixed Turn3, which TowardsViewer would turn into Turn1. Other things
            // are turned so that Turn2 becomes Zero, and Turn3 becomes Turn1.
            if (isFound && conf.functionType == (int)FunctionType.Block)
                found.Rotation = ObjRotation.Turn3;
            else if (isFound)
                found.Rotation = TowardsViewer(found.Rotation);
            // Nothing has been stored yet, so it is enough to report, to drop the cached object id
            // and to leave without moving the focus.
            if (!isFound)
            {
                TellNoSpace(spaceId, info);
                CleanCacheObjectId(info.asset_id, info.object_id);
                return;
            }
        }
        Add(spaceId, conf, info, found);
        // Has to follow Add, which creates the entity whose view is synchronised here. A missing
        // world or view is passed over.
        if (isFound)
            World?.GetCFurnitureView(info.object_id, spaceId)?.SyncPos(RoomEntityFactory.GetEntityUid(spaceId, info.object_id), false);
        Messenger.Broadcast(MsgType.FocusOnFurniture, true);
    }

    // Turned round, a thing takes the same cells.
    static ObjRotation TowardsViewer(ObjRotation found) => found switch
    {
        ObjRotation.Turn2 => ObjRotation.Zero, ObjRotation.Turn3 => ObjRotation.Turn1, _ => found,
    };

    // Where people put small things.
    static bool FindOnTable(string spaceId, FurnitureConf conf, out FurniturePlacement found)
    {
        // Heights in cells, both ends included: a surface 2 to 5 high counts as a table, 1 or 6
        // does not.
        const int Lowest = 2, Highest = 5;
        found = default;
        // Items that can't stand on others, or a space without a grid, end the search before the
        // furniture is gone through.
        if (!GridHelper.Test(conf.StackType, StackType.CanStackUpper) || World?.GetCRoomGrid(spaceId) is not { } grid)
            return false;
        foreach (var thing in Store.RoomInfo?.GetAllFurnitureInfos() ?? [])
        {
            // A table has to stand upright, have a fitting height and allow things on top of it.
            if (thing.Direction != FaceDirection.FaceY || RoomNewDataUtil.GetConf(thing.asset_id) is not { size.y: >= Lowest and <= Highest } table
                || !GridHelper.Test(table.StackType, StackType.CanStackBelow))
                continue;
            // The last offsets that keep the item on the table. A table of 6 by 4 with an item of
            // 2 by 2 gives x from 0 to 4 and z from 0 to 2, so 15 spots. A larger item gives a
            // negative limit and no loop.
            var top = GridHelper.GetGlobalSize(FaceDirection.FaceY, table.size, thing.Rotation) - conf.size;
            for (int x = 0; x <= top.x; x++)
                for (int z = 0; z <= top.z; z++)
                {
                    // Raised by the table's height, so the item rests on top. The rotation stays
                    // at its default.
                    found = new() { Position = thing.Position + new Cells(x, table.size.y, z), Direction = FaceDirection.FaceY };
                    if (grid.Check(found, conf.size, conf.StackType) && grid.CheckSpace(conf.size, found, conf.StackType))
                        return true;
                }
        }
        // After a failed search found may still hold the last spot tried, so the return value has
        // to be checked first.
        return false;
    }

    // With its back to a wall, from the corner on: the middle stays free.
    static bool FindAtWall(string spaceId, FurnitureConf conf, out FurniturePlacement found)
    {
        const int Large = 110, Flat = 3;
        var size = conf.size;
        found = default;
        // Either wider than deep and more than 3 high, or above 110 in volume. 4 by 4 by 2 passes
        // by shape and 5 by 5 by 5, with 125, by volume; 3 by 3 by 3 fails both.
        bool hasBack = size.x > size.z && size.y > Flat || size.x * size.y * size.z > Large;
        if (!hasBack || World?.GetCRoomGrid(spaceId) is not { } grid)
            return false;
        var corner = RoomNewDataUtil.GetSpacePosByIndex(Store.SelectOneRoom(), spaceId);
        // First the wall along x, then, turned by Turn1, the one along z.
        foreach (var rotation in new[] { ObjRotation.Zero, ObjRotation.Turn1 })
            for (int along = 0; along <= CubeWidth - size.x; along++)
            {
                // The width runs along the wall under both rotations, so size.x limits both. A
                // piece 3 cells narrower than the cube has the offsets 0 to 3, four spots for each
                // wall.
                var place = corner + (rotation == ObjRotation.Zero ? new Cells(along, 0, 0) : new Cells(0, 0, along));
                found = new() { Position = place, Direction = FaceDirection.FaceY, Rotation = rotation };
                if (grid.CheckSpace(size, found, conf.StackType))
                    return true;
            }
        return false;
    }

    // Of the room that is chosen: where people look first.
    static FurniturePlacement Middle(string spaceId, Cells size, FaceDirection facing)
    {
        const int Half = RoomCell.CGridPerCell / 2;
        // The space's own data decides which cube is chosen; the shared store stands in when the
        // world doesn't have it.
        var store = World?.GetCRoomDataModuleData(spaceId)?.RoomDataModule ?? Store;
        var corner = RoomNewDataUtil.GetSpacePosByIndex(store.SelectOneRoom(), spaceId);
        // Standing things start on the floor at height 0. Others are centred in height as well and
        // start out facing X. Halves are whole numbers, so sizes 4 and 5 both move back by 2.
        bool isStanding = facing == FaceDirection.FaceY;
        return new()
        {
            Position = corner + new Cells(Half - size.x / 2, isStanding ? 0 : Half - size.y / 2, Half - size.z / 2),
            Direction = isStanding ? facing : FaceDirection.FaceX,
        };
    }

    void OnCubeManualLoaded(string spaceId, FurnitureConf conf, FurnitureInfo info)
    {
        if (IsNothing(info))
            return;
        FurniturePlacement ground = default;
        // Asked first and kept in reserve: a place on the ground for real cubes. Other shapes skip
        // this search.
        bool isOnGround = conf.IsCube && Find(spaceId, conf, default, FaceDirection.FaceY, false, true, out ground);
        // The wider search runs in either case, and the item is refused only if both came to
        // nothing.
        if (!Find(spaceId, conf, default, FaceDirection.FaceY, false, false, out var found) && !isOnGround)
        {
            TellNoSpace(spaceId, info);
            Store.BroadcastSelectedIds();
            return;
        }
        // A result without a direction isn't usable, so the ground place is taken.
        if (found.Direction == FaceDirection.None)
            found = ground;
        // Must come after the check above, because it sets the direction to None on purpose for
        // shapes that aren't cubes.
        if (!conf.IsCube)
            (found.Rotation, found.Direction) = (ObjRotation.Zero, FaceDirection.None);
        Add(spaceId, conf, info, found);
        Messenger.Broadcast(MsgType.FocusOnFurniture, true);
    }

    void SetClothManual(string spaceId, FurnitureConf conf, FurnitureInfo info)
    {
        if (IsNothing(info))
            return;
        // Three searches from strict to loose: on the ground, then anywhere facing up, then with
        // the facing from its configuration. The first success stops the chain, and found holds
        // its result.
        if (!Find(spaceId, conf, default, FaceDirection.FaceY, false, true, out var found)
            && !Find(spaceId, conf, default, FaceDirection.FaceY, false, false, out found)
            && !Find(spaceId, conf, default, (FaceDirection)conf.faceDirection, false, false, out found))
        {
            TellNoSpace(spaceId, info);
            Store.BroadcastSelectedIds();
            return;
        }
        Add(spaceId, conf, info, found);
        Messenger.Broadcast(MsgType.FocusOnFurniture, true);
    }

    void OnOrnamentResManualLoaded(string spaceId, FurnitureConf conf, OrnamentInfo info)
    {
        if (IsNothing(info))
            return;
        // Ornaments hang by cube and wall instead of by cells, so this search returns a cube index
        // and a side.
        if (!RoomUtil.TryRandomOrnamentPosition(RoomEntityFactory.GetEntityUid(spaceId, info.object_id), out int cube, out bool isLeft))
        {
            TellNoSpace(spaceId, info);
            Store.BroadcastSelectedIds();
            return;
        }
        (info.SpaceIndex, info.wallIndex) = (cube, isLeft ? 0 : 1);
        // Add copies the whole placement, so position and rotation become defaults here;
        // SpaceIndex and wallIndex say where it hangs.
        Add(spaceId, conf, info, new() { Direction = info.Direction });
    }

    static void TellNoSpace(string spaceId, RoomObjInfo info)
    {
        // The panel answers this message with a toast. The entity under the item's id is then
        // removed, so nothing is left standing without a record.
        Messenger.Broadcast(MsgType.UseItemNoSpace);
        World?.DestroyEntity(RoomEntityFactory.GetEntityUid(spaceId, info.object_id));
    }

    static void Add(string spaceId, FurnitureConf conf, FurnitureInfo info, FurniturePlacement place)
    {
        (info.Position, info.Rotation, info.Direction) = (place.Position, place.Rotation, place.Direction);
        // The order counts: the factory receives ids and no placement, so the info must be filled
        // in and stored before the entity is made. The click that selects the item comes last,
        // when both exist.
        Store.AddFurnitureInfos(conf, info);
        RoomEntityFactory.CreateFurnitureEntity(info.object_id, spaceId, info.asset_id, false);
        Store.BroadcastSelectedIds();
        FurnitureHelper.OnClickFurniture(info.object_id);
    }

    void OnBackgroundManualLoaded(string assetId, string objectId, string spaceId)
    {
        if (Store.GetRoomInfo<RoomInfoNew>() is not { } room)
            return;
        // A room has one background. The old entity is destroyed before the field is overwritten,
        // because its id is lost after that.
        if (!IsNothing(room.BackGround))
            World?.DestroyEntity(RoomEntityFactory.GetEntityUid(spaceId, room.BackGround.object_id));
        room.BackGround = New<BackGroundInfo>(assetId, objectId);
        // Created after the new info is in the room, since the factory is given just the ids.
        RoomEntityFactory.CreateBackgroundEntity(objectId, spaceId, false);
        Store.BroadcastSelectedIds();
    }

    void OnClimateManualLoaded(string assetId, string objectId, string spaceId)
    {
        if (Store.GetRoomInfo<RoomInfoNew>() is not { } room)
            return;
        if (!IsNothing(room.Climate))
        {
            // Needs the old climate, so it has to run before the field is replaced below. A room
            // without a climate skips both the tip and the removal.
            RoomTool.ShowReturnFurnitureTips(room.Climate);
            World?.DestroyEntity(RoomEntityFactory.GetEntityUid(spaceId, room.Climate.object_id));
        }
        room.Climate = New<RoomClimateInfo>(assetId, objectId);
        RoomEntityFactory.CreateFurnitureEntity(objectId, spaceId, assetId, false);
        Store.BroadcastSelectedIds();
    }
}
