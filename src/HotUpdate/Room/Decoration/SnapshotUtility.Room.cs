public static partial class SnapshotUtility
{
    /// <summary>There is a room to take a picture of.</summary>
    public static bool IsRoomDataReady() => DataManager.Instance.RoomDataModule is { RoomInfo: not null } store
        && RoomMgr.Instance.ECSRoomWorld?.GetCRoom(store.SpaceId)?.FurnitureRoot is { } root && root != null;
}
