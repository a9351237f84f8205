/*
 * Passes calls on to RoomResMgr with the same arguments and hands back its results, so that
 * callers can stay with RoomTool. No state is kept here: the ids and the loading are the manager's
 * business.
 */
using System.Collections.Generic;

// Short ways to what stands on trial.
public partial class RoomTool
{
    /// <summary>
    /// Inside RoomTool the plain name Resources means this property, so Unity's class of that name
    /// needs its namespace in front.
    /// </summary>
    static RoomResMgr Resources => RoomResMgr.Instance;

    public static void CleanAllCacheObjectId() => Resources.CleanAllCacheObjectId();
    public static void CleanCacheObjectId(string assetId, string objectId) => Resources.CleanCacheObjectId(assetId, objectId);
    public static void RefreshIdsWithRealObjectIds(string assetId, List<string> objectIds) => Resources.RefreshIdsWithRealObjectIds(assetId, objectIds);
    public static List<string> GetCacheSkuObjectIds(string assetId) => Resources.GetCacheSkuObjectIds(assetId);
    public static string GetRandomObjectId(string assetId) => Resources.GetRandomObjectId(assetId);
    public static bool IsHaveItemNeedToBuy() => Resources.IsHaveItemNeedToBuy();

    public static void LoadManual(string assetId, string objectId, bool isVip) => Resources.LoadManual(assetId, objectId, isVip);
    public static void LoadDefaultFloorNew() => Resources.LoadDefaultFloorNew();
    public static void LoadDefaultWallLeft() => Resources.LoadDefaultWallLeft();
    public static void LoadDefaultWallRight() => Resources.LoadDefaultWallRight();
    public static void LoadDefaultBackGround() => Resources.LoadDefaultBackGround();
}
