/// <summary>Brings a changed record into the scene.</summary>
public static partial class RoomSyncFacade
{
    static ECSRoomWorld World => RoomMgr.Instance.ECSRoomWorld;

    /// <summary>
    /// Data and view are looked up apart, and either may be missing. The data gets the new record
    /// first, so that it is in place when the view moves.
    /// </summary>
    public static void RefreshOrnament(OrnamentInfo info, string spaceId, bool isCopyInfo)
    {
        if (World.GetCFurnitureData(info.object_id, spaceId) is { } data)
            data.RoomObjInfo = info;
        if (World.GetCOrnamentView(info.object_id, spaceId) is { } view)
            view.SyncPos(view.UID, false);
    }

    /// <summary>
    /// The view reads its space info again before it colours and builds anything, and places what
    /// hangs on it last. A type that is neither left nor right skips only the building of the side.
    /// </summary>
    public static void RefreshWall(string furnitureId, string spaceId, string furnitureType)
    {
        if (World.GetCWallView(furnitureId, spaceId) is not { } view)
            return;
        view.InitOwnSpaceInfo();
        view.UpdateMatColor();
        if (furnitureType == nameof(FURNITURETYPE.wallleft))
            view.InitLeftWall();
        else if (furnitureType == nameof(FURNITURETYPE.wallright))
            view.InitRightWall();
        view.PlaceWallObj();
    }

    public static void RefreshFloor(string furnitureId, string spaceId)
    {
        if (World.GetCFloorView(furnitureId, spaceId) is not { } view)
            return;
        view.InitOwnSpaceInfo();
        view.UpdateMatColor();
        view.InitFloor();
        view.PlaceWallObj();
    }
}
