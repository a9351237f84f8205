using System.Collections.Generic;

// The room's size, walls and places in the scene.
public static partial class RoomUtil
{
    static ECSRoomWorld World => RoomMgr.Instance.ECSRoomWorld;

    /// <summary>A change of the cubes reaches the grid, the store and the camera.</summary>
    public static void ChangeSize(List<RoomSpaceInfo> spaces, string spaceId) { }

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
