using System.Linq;
using App;

public static partial class RoomUtil
{
    /// <summary>How a room is shown.</summary>
    public enum RoomType { Single, Attach }

    public static bool IsCoupleRoom => DataManager.Instance.RoomDataModule.RoomType == App.RoomType.CoupleRoom;

    /// <summary>Whether an avatar brought it.</summary>
    public static FurnitureSource CheckEntitySource(string objectId, string spaceId) =>
        RoomMgr.Instance.ECSRoomWorld?.GetCRoomDataModuleData(spaceId)?.RoomDataModule?.RoomInfo?.GetUserAvatarInfos()
            ?.Exists(a => a.OwnFurnitureID?.Contains(objectId) == true) == true ? FurnitureSource.FurnitureSourceFromBag : FurnitureSource.FurnitureSourceNormal;

    /// <summary>Under the room's furniture, when the room has a scene.</summary>
    public static void SetFurnitureToRoot(Transform model, string spaceId)
    {
        var root = RoomMgr.Instance.ECSRoomWorld?.GetCRoom(spaceId)?.FurnitureRoot;
        if (root != null && model != null)
            model.SetParent(root.Transform);
    }
}
