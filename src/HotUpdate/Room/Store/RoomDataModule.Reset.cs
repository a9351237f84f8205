/*
 * Empties the loaded room in place and gives it default surroundings and cubes again. RoomRefresh
 * gathers what must outlive the clearing, clears the lists, cuts the avatars' links to what is
 * gone, refills the cubes and tells the world last. In a couple room FindPartnersThings picks the
 * partner's things out of the old room, and PlaceAnew finds them walls in the new cubes.
 */
using System.Collections.Generic;
using System.Linq;
using App;

// Back to an empty room.
public partial class RoomDataModule
{
    /// <summary>Keeps what avatars brought, and a partner's photo walls and note board: they are handed back to be placed anew.</summary>
    public void RoomRefresh(out List<FurnitureInfo> delBagInfos, string spaceId)
    {
        delBagInfos = [];
        if (RoomInfo is not { } info)
            return;
        bool isCouple = RoomType == RoomType.CoupleRoom;
        string me = DataManager.GetMyUid();
        // Looked up before anything is cleared, as the search goes through the room's own
        // furniture.
        var kept = isCouple ? FindPartnersThings(info, me) : [];
        bool takesBack = false;
        if (info.GetAllFurnitureInfos() is { } furniture)
        {
            // AddRange runs the query at once; left lazy, it would find nothing after the Clear
            // below.
            delBagInfos.AddRange(furniture.Where(f => RoomUtil.CheckEntitySource(f.object_id, spaceId) == FurnitureSource.FurnitureSourceFromBag));
            takesBack = furniture.Exists(f => f.owner_userid != me && !kept.Contains(f));
            furniture.Clear();
        }
        info.GetAllOrnamentInfos()?.Clear();
        info.GetAllCubeFurnitureInfos()?.Clear();
        info.GetAllWindowFurnitureInfos()?.Clear();
        foreach (var avatar in info.GetUserAvatarInfos() ?? [])
        {
            KeepOwn(avatar.interacted_by, avatar.OwnFurnitureID);
            KeepOwn(avatar.hold_with, avatar.OwnFurnitureID);
        }
        if (info is RoomInfoNew room)
        {
            room.BackGround = RoomConst.GetBackGroundInfo();
            room.Light = [RoomConst.GetDefaultLight()];
            room.Climate = RoomConst.GetDefaultWeather();
            room.BackgroundMusic = null;
            room.AllFurnitureOffRoom?.Clear();
            room.PlimmoInfos?.Clear();
        }
        if (info.GetSpaceInfos() is { } spaces)
        {
            // The list is refilled, not replaced: two cubes for a couple room, one for a personal
            // room, none for other types.
            spaces.Clear();
            spaces.AddRange(isCouple ? CoupleSpaces() : RoomType == RoomType.Personale ? [DefaultSpace(0)] : []);
            // PlaceAnew is lazy: it changes things and cubes while AddRange walks through it, thus
            // before the world is told.
            if (isCouple)
                delBagInfos.AddRange(PlaceAnew(kept, spaces));
        }
        RoomMgr.Instance.ECSRoomWorld?.GetCRoomSpace(SpaceId)?.SetRoomSpaceInfo();
        Messenger.Broadcast(MsgType.SpaceCountChange);
        if (isCouple && takesBack)
            UIManager.Instance.ShowMessageWithKey("mine_kzone_toast_takeback");
    }

    static List<FurnitureInfo> FindPartnersThings(IRoomInfo info, string me)
    {
        var kept = new List<FurnitureInfo>();
        foreach (var wall in RoomTool.GetCurrentPhotoWallIndex())
            if (wall.ownerId != me && info.FindFurnitureInfo<FurnitureInfo>(wall.objectId) is { } photoWall)
                kept.Add(photoWall);
        foreach (string owner in info.GetRoomOwnerUserIds() ?? [])
            if (owner != me && DataManager.Instance.RoomDataModule.GetNoteBoardFurnitureInfo(owner) is { } board)
                kept.Add(board);
        return kept;
    }

    static void KeepOwn<T>(Dictionary<string, T> links, List<string> own)
    {
        // The keys are copied because links shrinks inside the loop. If own is null, no link
        // stays.
        foreach (string id in links?.Keys.ToList() ?? [])
            if (own?.Contains(id) != true)
                links.Remove(id);
    }

    static RoomSpaceInfo DefaultSpace(int index)
    {
        var space = new RoomSpaceInfo
        {
            Index = index, Position = new(index * CubeWidth, 0, 0), Floor = RoomConst.GetDefaultNewFloorFurnitureInfo(),
            WallLeft = RoomConst.GetDefaultWallLeftInfo(), WallRight = RoomConst.GetDefaultWallRightFurnitureInfo(),
        };
        // The Real ids are taken from the parts as they are now. CoupleSpaces later lengthens only
        // the parts' own ids: the floor of cube 1 gets "_1" added to its object_id,
        // RealFloorObjectId doesn't.
        space.RealFloorObjectId = space.Floor.object_id;
        space.RealWallLeftObjectId = space.WallLeft.object_id;
        space.RealWallRightObjectId = space.WallRight.object_id;
        return space;
    }

    static List<RoomSpaceInfo> CoupleSpaces()
    {
        List<RoomSpaceInfo> spaces = [DefaultSpace(0), DefaultSpace(1)];
        foreach (var space in spaces)
            foreach (var part in new RoomObjInfo[] { space.Floor, space.WallLeft, space.WallRight })
                part.object_id += "_" + space.Index;
        return spaces;
    }

    /// <summary>Each photo wall takes the left wall of a cube of its own, a note board hangs on the right one. What finds no wall goes back to its owner.</summary>
    static IEnumerable<FurnitureInfo> PlaceAnew(List<FurnitureInfo> things, List<RoomSpaceInfo> cubes)
    {
        int photoWalls = 0;
        foreach (var thing in things)
        {
            thing.Rotation = ObjRotation.Zero;
            // extra alone tells the two kinds apart: null means a note board, anything else a
            // photo wall.
            if (thing.extra == null)
            {
                (thing.Position, thing.Direction) = (new(0, 4, 4), FaceDirection.FaceX);
                yield return thing;
            }
            else if (photoWalls < cubes.Count)
            {
                // With two cubes, the first photo wall gets cube 0, the second gets cube 1 and the
                // extra {"SpaceIndex":1,"WallIndex":0}, and a third is not returned. The cube's
                // own left wall is emptied to make place.
                var cube = cubes[photoWalls++];
                (cube.WallLeft, cube.RealWallLeftObjectId) = (null, null);
                (thing.Position, thing.Direction, thing.extra) = (cube.Position, FaceDirection.FaceZ, $$"""{"SpaceIndex":{{cube.Index}},"WallIndex":0}""");
                yield return thing;
            }
        }
    }
}
