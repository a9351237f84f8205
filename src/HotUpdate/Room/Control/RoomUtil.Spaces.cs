using System.Collections.Generic;

// The room's size, walls and places in the scene.
public static partial class RoomUtil
{
    static ECSRoomWorld World => RoomMgr.Instance.ECSRoomWorld;

    /// <summary>A change of the cubes reaches the grid, the store and the camera.</summary>
    public static void ChangeSize(List<RoomSpaceInfo> spaces, string spaceId)
    {
        if (spaces is not { Count: > 0 })
            return;
        World?.GetCRoomSpace(spaceId)?.SetRoomSpaceInfo();
        if (SetRoomSize(spaces, spaceId) is { } grid && World.GetCRoomDataModuleData(spaceId)?.RoomDataModule is { } store)
            (store.RoomSize, store.RoomRange) = (grid.RoomMax - grid.RoomMin, grid.RoomRange);
        Messenger.Broadcast(MsgType.OnRoomSpaceChange);
    }

    /// <summary>Null when the room has no grid.</summary>
    public static CRoomGrid SetRoomSize(List<RoomSpaceInfo> spaces, string spaceId)
    {
        var grid = World?.GetCRoomGrid(spaceId);
        grid?.SetRoomSize(spaces);
        return grid;
    }

    public static void RefreshAllWalls(string spaceId) => World?.GetCRoomSpace(spaceId)?.RefreshAllWalls();

    public static void SetFurnitureToRoomSLotRoot(Transform model, string spaceId) => SetParent(model, World?.GetCRoom(spaceId)?.RoomSlotRoot);
    public static void Set3DUIToUI_3D_Root(Transform model, string spaceId) => SetParent(model, World?.GetCRoom(spaceId)?.UI_3D_Root);

    // It stays where it is.
    static void SetParent(Transform model, SceneObject root)
    {
        if (root != null && model != null)
            model.SetParent(root.Transform);
    }
}
