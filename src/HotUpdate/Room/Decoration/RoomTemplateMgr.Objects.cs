/*
 * Turns a kept look into a room that can go into the store. Copy builds fresh lists and cubes,
 * leaves out note boards and entries without an asset id, and fills in a default light and
 * background. If the look carries a map from asset ids to object ids, GiveObjects then goes
 * through furniture, ornaments, music, lights, cube parts, background and climate in turn. They
 * share one set of known ids and one queue of free ids per asset, so whoever comes first is served
 * first.
 */
using System.Collections.Generic;
using System.Linq;

// A look names things by ids of its time. Each gets one that its user has now.
public partial class RoomTemplateMgr
{
    /// <summary>A new room with the look's own records.</summary>
    public static RoomInfoNew GenerateRoomInfo(MatchRoomInfo look)
    {
        var room = Copy(look.SpaceInfo);
        if (look.AssetObjectIdMap is { Count: > 0 })
            GiveObjects(room, look);
        return room;
    }

    static bool Exists(RoomObjInfo info) => info != null && info.asset_id != null;

    static RoomInfoNew Copy(RoomInfoNew look)
    {
        // The lists of things are new and not null, so GiveObjects can remove entries without
        // touching the look's lists. The entries themselves are shared: an object_id written later
        // shows in the look as well.
        var room = new RoomInfoNew
        {
            AllFurnitureInfos = [.. (look.AllFurnitureInfos ?? []).Where(f => Exists(f) && !IsNoteBoard(f))],
            AllFurnitureOffRoom = [.. (look.AllFurnitureOffRoom ?? []).Where(f => Exists(f) && !IsNoteBoard(f))],
            AllOrnamentInfos = All(look.AllOrnamentInfos), AllCubeFurnitureInfos = All(look.AllCubeFurnitureInfos),
            AllWindowFurnitureInfos = All(look.AllWindowFurnitureInfos), BackgroundMusic = All(look.BackgroundMusic), Light = All(look.Light),
            BackGround = Exists(look.BackGround) ? look.BackGround : RoomConst.GetBackGroundInfo(), Climate = Exists(look.Climate) ? look.Climate : null,
            DataVersion = look.DataVersion, MinCodeVersion = look.MinCodeVersion, UserAvatarInfos = look.UserAvatarInfos ?? [],
            SpaceInfos = [.. (look.SpaceInfos ?? []).Select(Copy)],
        };
        if (room.Light.Count == 0)
            room.Light.Add(RoomConst.GetDefaultLight());
        return room;

        static List<T> All<T>(List<T> list) where T : RoomObjInfo => [.. (list ?? []).Where(Exists)];
    }

    // Everybody hangs up their own.
    static bool IsNoteBoard(FurnitureInfo info) => RoomNewDataUtil.GetConf(info.asset_id)?.furnitureType == nameof(FURNITURETYPE.messageboard);

    static RoomSpaceInfo Copy(RoomSpaceInfo cube) => new()
    {
        Index = cube.Index, Position = cube.Position, WallLeft = cube.WallLeft, WallRight = cube.WallRight, Floor = cube.Floor,
        RealWallLeftObjectId = cube.RealWallLeftObjectId, RealWallRightObjectId = cube.RealWallRightObjectId, RealFloorObjectId = cube.RealFloorObjectId,
    };

    static void GiveObjects(RoomInfoNew room, MatchRoomInfo look)
    {
        var known = look.AssetObjectIdMap.Values.SelectMany(ids => ids ?? []).ToHashSet();
        // These built-in ids count as known even if the map doesn't list them.
        known.UnionWith([RoomConst.WallLeftObjectId, RoomConst.WallRightObjectId, RoomConst.NewFloorObjectId, RoomConst.BackGroundObjectId,
            RoomConst.GetDefaultLight().object_id]);
        // What a thing keeps, no other one gets.
        var kept = Things().Select(t => t.object_id).Where(id => id != null && known.Contains(id)).ToHashSet();
        // Has to follow kept and come before anything is taken. With the map A: [a1, a2] and three
        // ornaments of asset A whose ids are a1, x and y, a1 is kept and the queue holds only a2.
        // Then x becomes a2, and y finds nothing and is removed.
        var free = look.AssetObjectIdMap.ToDictionary(p => p.Key, p => new Queue<string>((p.Value ?? []).Where(id => !kept.Contains(id))));

        Give(room.AllFurnitureInfos);
        Give(room.AllFurnitureOffRoom);
        Give(room.AllOrnamentInfos);
        Give(room.AllCubeFurnitureInfos);
        Give(room.AllWindowFurnitureInfos);
        Give(room.BackgroundMusic);
        Give(room.Light);
        foreach (var cube in room.SpaceInfos)
        {
            Wear(cube.WallLeft, cube.RealWallLeftObjectId);
            Wear(cube.WallRight, cube.RealWallRightObjectId);
            Wear(cube.Floor, cube.RealFloorObjectId);

            void Wear(RoomObjInfo part, string realId)
            {
                // A part whose real id is known stays as it is. One that finds no free id stays
                // too, with its old id, whereas furniture would be removed.
                if (part != null && !known.Contains(realId ?? "") && Take(part.asset_id) is { } id)
                    part.object_id = FurnitureHelper.GetNewObjectId(id, cube.Index);
            }
        }
        if (room.BackGround != null && !HasOwn(room.BackGround))
            room.BackGround = null;
        if (room.Climate != null && !HasOwn(room.Climate))
            room.Climate = null;

        IEnumerable<RoomObjInfo> Things() => new IEnumerable<RoomObjInfo>[]
        {
            room.AllFurnitureInfos, room.AllFurnitureOffRoom, room.AllOrnamentInfos, room.AllCubeFurnitureInfos, room.AllWindowFurnitureInfos,
            room.BackgroundMusic, room.Light,
        }.SelectMany(list => list);

        void Give<T>(List<T> list) where T : RoomObjInfo
        {
            var given = new HashSet<string>();
            // HasOwn goes first, because it may write the object_id that is then checked for
            // duplicates. Of two entries in this list with the same id, the first stays.
            list.RemoveAll(info => !HasOwn(info) || !given.Add(info.object_id));
        }

        // More than a test: it may take an id from the queue and write it into the record. A
        // second call for the same thing finds that id known and takes no other.
        bool HasOwn(RoomObjInfo info)
        {
            if (info.object_id != null && known.Contains(info.object_id))
                return true;
            if (Take(info.asset_id) is not { } id)
                return false;
            info.object_id = id;
            return true;
        }

        string Take(string assetId) => assetId != null && free.TryGetValue(assetId, out var ids) && ids.TryDequeue(out string id) ? id : null;
    }
}
