/*
 * Finds, places and removes what hangs on the walls of cubes. Wall index 0 is the left wall,
 * facing z, and 1 the right one, facing x. A photo wall replaces a usual wall: UsePhotoWall lets
 * SetPhotoWall clear the old one, then stores and shows the new. TakePhotosDown removes photos
 * without closing the gap, which is left to PutWallBack. For note boards, GetAllNoteBoardWallIndex
 * works out a fresh list from the store at each call, and the two methods after it filter that
 * list.
 */
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json.Linq;

// Walls of photos, and note boards, which may reach across into the next cube.
public partial class RoomTool
{
    /// <summary>
    /// A cube's edge in cells, along x and z, and so the distance from one cube's position to the
    /// next.
    /// </summary>
    const int CubeWidth = 16;

    /// <summary>Whether another cube stands behind that wall.</summary>
    public static bool IsNeedRemoveMyPhotoWall(Cells position, int spaceIndex, int wallIndex, string spaceId) =>
        World?.GetCRoomDataModuleData(spaceId)?.RoomDataModule?.IsHasSpace(
            position - (wallIndex == 0 ? new Cells(0, 0, CubeWidth) : new Cells(CubeWidth, 0, 0)), spaceIndex) == true;

    /// <summary>Adds one's own photo walls that a cube would cover there.</summary>
    public static bool IsNeedRemoveMyPhotoWall(Cells position, string spaceId, List<FurnitureWallIndex> walls)
    {
        if (World?.GetCRoomDataModuleData(spaceId)?.RoomDataModule is not { } store)
            return false;
        // Just the neighbour's wall that faces the new cube matters. For a cube at (0, 0, 0) that
        // is wall 1 of the cube at (16, 0, 0), and wall 0 of the cube at (0, 0, 16).
        Add(position + new Cells(CubeWidth, 0, 0), 1);
        Add(position + new Cells(0, 0, CubeWidth), 0);
        return walls.Count > 0;

        void Add(Cells neighbour, int wall)
        {
            List<FurnitureWallIndex> there = [];
            if (store.GetSpaceIndex(neighbour) is var index and not -1 && IsHaveMyPhotoWall(index, spaceId, there))
                walls.AddRange(there.Where(w => w.wallIndex == wall));
        }
    }

    /// <summary>In place of the wall that was there.</summary>
    public static void SetPhotoWall(int spaceIndex, int wallType, string spaceId, FurnitureInfo info, FurnitureConf conf)
    {
        if (World?.GetCRoomDataModuleData(spaceId)?.RoomDataModule?.GetSpaceInfoByIndex(spaceIndex) is not { } cube)
            return;
        // Kept aside because the cube's fields are emptied next, while the object_id is still
        // needed to destroy the entity.
        var old = wallType == 0 ? cube.WallLeft : cube.WallRight;
        var view = World.GetCRoomSpace(spaceId)?.GetRoomSpaceItem(spaceIndex);
        if (wallType == 0)
            (cube.WallLeft, cube.RealWallLeftObjectId) = (null, null);
        else
            (cube.WallRight, cube.RealWallRightObjectId) = (null, null);
        view?.RemoveWallView(wallType == 0 ? ItemCategory.LeftWall : ItemCategory.RightWall);
        (info.Direction, info.Position, info.Rotation) = (wallType == 0 ? FaceDirection.FaceZ : FaceDirection.FaceX, cube.Position, ObjRotation.Zero);
        if (!string.IsNullOrEmpty(old?.object_id))
            World.DestroyEntity(RoomEntityFactory.GetEntityUid(spaceId, old.object_id));
        // The furniture carries its place with it: SpaceIndex 2 and WallIndex 0 stand for the left
        // wall of cube 2.
        info.extra = Json.TextOf(new JObject { ["SpaceIndex"] = spaceIndex, ["WallIndex"] = wallType });
    }

    /// <summary>Their walls are needed. Where more photos hang on trial, fewer have to be paid then.</summary>
    public static void TakePhotosDown(IEnumerable<string> objectIds, string spaceId)
    {
        // The records are looked up before anything is removed, since GiveBack needs them
        // afterwards. Ids that the room doesn't know are dropped.
        List<RoomObjInfo> gone = [.. objectIds.Select(id => Store.RoomInfo?.FindFurnitureInfo(id)).Where(info => info != null)];
        foreach (var photos in gone)
        {
            Store.Remove(photos.object_id);
            World?.DestroyEntity(RoomEntityFactory.GetEntityUid(spaceId, photos.object_id));
        }
        var freed = GiveBack(gone);
        if (freed.Count > 0)
            Messenger.Broadcast(MsgType.RecoveryItemIdsChanged, freed);
    }

    /// <summary>Where photos stood, the room has a usual wall again, in the colour of its others.</summary>
    /// <param name="like">Else it looks for one itself.</param>
    public static void PutWallBack(FurnitureWallIndex place, string spaceId, WallInfo like = null)
    {
        if (World?.GetCRoomDataModuleData(spaceId)?.RoomDataModule is not { } store || store.GetSpaceInfoByIndex(place.spaceIndex) is not { } cube)
            return;
        bool isLeft = place.wallIndex == 0;
        // A wall that stands there stays, so a second call changes nothing.
        if ((isLeft ? cube.WallLeft : cube.WallRight) != null)
            return;
        var wall = isLeft ? RoomConst.GetDefaultWallLeftInfo() : RoomConst.GetDefaultWallRightFurnitureInfo();
        string id = wall.object_id;
        // The wall's own id is made from the built-in one and the cube's index, while the cube's
        // Real field keeps the built-in one.
        wall.object_id = FurnitureHelper.GetNewObjectId(id, cube.Index);
        // Goes cube by cube and tries the same side first. For a left wall that means the first
        // cube's left, its right, then the second cube's left. If no cube has a wall, the default
        // colour stays.
        like ??= store.RoomInfo.GetSpaceInfos().SelectMany(s => isLeft ? new[] { s.WallLeft, s.WallRight } : [s.WallRight, s.WallLeft]).FirstOrDefault(w => w != null);
        if (like != null)
            wall.colorParam = like.colorParam;
        if (isLeft)
            (cube.WallLeft, cube.RealWallLeftObjectId) = (wall, id);
        else
            (cube.WallRight, cube.RealWallRightObjectId) = (wall, id);
    }

    public static void UsePhotoWall(int spaceIndex, int wallType, string spaceId, FurnitureInfo info, FurnitureConf conf)
    {
        // Has to come first, as it fills in the place and the extra text before the record goes
        // into the store. The entity and the messages after that are given its id, not the record.
        SetPhotoWall(spaceIndex, wallType, spaceId, info, conf);
        Store.AddFurnitureInfos(conf, info);
        RoomEntityFactory.CreateFurnitureEntity(info.object_id, spaceId, info.asset_id, false);
        Messenger.Broadcast(MsgType.UsePhotoWall, spaceId, info.object_id);
        Store.BroadcastSelectedIds();
        FurnitureHelper.OnClickFurniture(info.object_id);
        Messenger.Broadcast(MsgType.FocusOnFurniture, true);
    }

    /// <summary>Of all owners. A board that reaches into the next cube counts there, too.</summary>
    public static List<FurnitureWallIndex> GetAllNoteBoardWallIndex()
    {
        List<FurnitureWallIndex> walls = [];
        List<(string Owner, FurnitureInfo Board)> boards = [];
        foreach (string owner in Store.RoomInfo?.GetRoomOwnerUserIds() ?? [])
            if (Store.GetNoteBoardFurnitureInfo(owner) is { } board)
                boards.Add((owner, board));
        // One length, taken from the first board, serves for all of them. Without a configuration
        // it is 0, and a board then counts just where it starts.
        int length = boards.Count == 0 ? 0 : RoomNewDataUtil.GetConf(boards[0].Board.asset_id)?.size.z ?? 0;
        foreach (var (owner, board) in boards)
        {
            var cube = FurnitureHelper.GetSpacePosByCoord(board.Position);
            bool isLeft = board.Direction == FaceDirection.FaceZ;
            AddAt(cube);
            // A left board runs along x, a right one along z. In a cube from 0 to 16, a board of
            // length 8 at 10 ends at 18 and is listed for the next cube, too; at 8 it ends at
            // exactly 16 and isn't.
            if (isLeft && board.Position.x + length > cube.x + CubeWidth)
                AddAt(cube + new Cells(CubeWidth, 0, 0));
            else if (!isLeft && board.Position.z + length > cube.z + CubeWidth)
                AddAt(cube + new Cells(0, 0, CubeWidth));

            void AddAt(Cells place)
            {
                // An index of -1 means that no cube is there, so a board's end that reaches into
                // nothing isn't listed.
                if (Store.GetSpaceIndex(place) is var index and not -1)
                    walls.Add(new() { spaceIndex = index, wallIndex = isLeft ? 0 : 1, ownerId = owner, objectId = board.object_id });
            }
        }
        return walls;
    }

    public static bool IsHaveNoteBoard(int spaceIndex, string spaceId, List<FurnitureWallIndex> walls)
    {
        // Adds to the caller's list, and the answer covers whatever was in it before.
        walls.AddRange(GetAllNoteBoardWallIndex().Where(w => w.spaceIndex == spaceIndex));
        return walls.Count > 0;
    }

    /// <param name="isMine">Whether one's own board counts, or those of others.</param>
    public static bool IsNoteBoardInTwoSpace(int spaceIndex, bool isMine)
    {
        string me = DataManager.GetMyUid();
        // The first comparison tells whether a board is one's own, the second holds that against
        // isMine. A board across cubes 2 and 3 has two entries with one objectId, so the answer is
        // yes for 2 and 3, but no for 4.
        return GetAllNoteBoardWallIndex().Where(w => w.ownerId == me == isMine).GroupBy(w => w.objectId)
            .Any(board => board.Count() > 1 && board.Any(w => w.spaceIndex == spaceIndex));
    }
}
