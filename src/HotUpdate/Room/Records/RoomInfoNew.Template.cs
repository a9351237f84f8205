/*
 * Fits a design to the objects in a table of assets, changing the room in place. The lists come
 * first, then the climate, then the walls and floor of each cube; all go through CheckObjExist,
 * which may rewrite the object id and mark an object as taken. What fails is removed from the
 * lists, while walls and floors fall back to defaults because a cube needs them. The marks stay on
 * the assets, so the order of the calls decides which item gets which object.
 */
using System.Collections.Generic;
using System.Linq;

namespace App.Data.Models;

// Another person's design keeps only what its new owner may show.
public partial class RoomInfoNew
{
    const int Anywhere = -1, InRoom = 1;

    /// <summary>A suit is on sale: what isn't owned stays, to be bought.</summary>
    public void FilterRoomIbjs(Dictionary<string, AssetInfo> assets, bool isSuit)
    {
        if (assets == null)
            return;
        Keep(AllFurnitureInfos);
        Keep(AllOrnamentInfos);
        Keep(AllCubeFurnitureInfos);
        Keep(AllWindowFurnitureInfos);
        Keep(BackgroundMusic);
        Keep(Light);
        Keep(AllFurnitureOffRoom);
        FilterClimate(assets, isSuit);
        foreach (var space in SpaceInfos ?? [])
            FilterSpace(assets, isSuit, space, "_" + space.Index);

        // The test has side effects: it writes the id into the item and claims objects in list
        // order, so it must run once per item.
        void Keep<T>(List<T> list) where T : RoomObjInfo =>
            list?.RemoveAll(info => !CheckObjExist(assets, info.asset_id, ref info.object_id, isSuit, Anywhere, false));
    }

    void FilterClimate(Dictionary<string, AssetInfo> assets, bool isSuit)
    {
        if (Climate is not { object_id: "", asset_id: not null } || !assets.TryGetValue(Climate.asset_id, out var asset))
            return;
        Climate.object_id = asset.AssetObjectList?.Find(o => !string.IsNullOrEmpty(o.ObjectId))?.ObjectId ?? "";
        // The result is ignored on purpose: the call is there for the id it may write, and the
        // climate is kept either way.
        if (string.IsNullOrWhiteSpace(Climate.object_id))
            CheckObjExist(assets, Climate.asset_id, ref Climate.object_id, isSuit, Anywhere, false);
    }

    static void FilterSpace(Dictionary<string, AssetInfo> assets, bool isSuit, RoomSpaceInfo space, string suffix)
    {
        // Asks about the real id, since the part's own id carries the cube's suffix and would
        // match no owned object.
        if (space.WallLeft is { } left && !Check(left, ref space.RealWallLeftObjectId, false))
        {
            space.WallLeft = RoomConst.GetDefaultWallLeftInfo();
            // The default takes over the colour of the part it replaces, which is why the old part
            // was kept in a variable.
            space.WallLeft.colorParam = left.colorParam;
            space.WallLeft.object_id += suffix;
        }
        if (space.WallRight is { } right && !Check(right, ref space.RealWallRightObjectId, false))
        {
            space.WallRight = RoomConst.GetDefaultWallRightFurnitureInfo();
            space.WallRight.colorParam = right.colorParam;
            space.WallRight.object_id += suffix;
        }
        if (space.Floor is { } floor && !Check(floor, ref space.RealFloorObjectId, true))
        {
            space.Floor = RoomConst.GetDefaultNewFloorFurnitureInfo();
            space.Floor.colorParam = floor.colorParam;
            space.Floor.object_id += suffix;
        }

        bool Check(RoomObjInfo part, ref string realId, bool isFloor)
        {
            if (!CheckObjExist(assets, part.asset_id, ref realId, isSuit, space.Index, isFloor))
                return false;
            // Makes the part's id differ between cubes that share one object: "w7" in cube 2
            // becomes "w7_2".
            part.object_id = realId + suffix;
            return true;
        }
    }

    /// <summary>Whether the user may show it, and by which of their objects.</summary>
    public static bool CheckObjExist(Dictionary<string, AssetInfo> assets, string assetId, ref string objectId, bool isSuit, int wallIndex, bool isFloor)
    {
        if (assetId == null || !assets.TryGetValue(assetId, out var asset))
            return false;
        string id = objectId;
        // The exact object is good if it is free or already in the room; its id stays.
        if (asset.AssetObjectList?.Find(o => o.ObjectId == id) is { } owned && (!owned.IsUsed || owned.SceneType == InRoom))
            return true;
        if (!isSuit)
            return false;
        if (asset.AssetObjectList == null)
            (asset.TempAssetObjectList ??= []).Add(MakeUnbought(assetId));
        // Two chairs of one asset with a single owned object "x": the first gets "x" and marks it,
        // the second finds none free and gets a new id below.
        var taken = (asset.AssetObjectList ?? asset.TempAssetObjectList).Find(o => !o.IsUsedInTemp);
        if (taken == null)
        {
            taken = MakeUnbought(assetId);
            taken.SceneType = -1;
            asset.TempAssetObjectList?.Add(taken);
        }
        objectId = taken.ObjectId;
        (taken.IsUsed, taken.SceneType) = (true, InRoom);
        // Walls and floors may share one.
        taken.IsUsedInTemp = wallIndex == Anywhere && !isFloor;
        return true;
    }

    static AssetObject MakeUnbought(string assetId) => new() { ObjectId = RoomResMgr.Instance.GetRandomObjectId(assetId) };
}
