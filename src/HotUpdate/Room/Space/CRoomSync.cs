using App;

/// <summary>Keeps a room in step with the others inside.</summary>
public class CRoomSync(string uid) : RoomBaseComponent(uid)
{
    RoomSyncBase _RoomSyncBase;

    /// <summary>Null until the room has a kind.</summary>
    public RoomSyncBase RoomSyncModuel => _RoomSyncBase ??=
        World?.GetCRoomDataModuleData(SpaceId)?.RoomDataModule is { RoomType: not RoomType.None } store ? new PersonalRoomSync(store) : null;

    public override bool IsComplete() => RoomSyncModuel != null;
    public override void Destroy() => _RoomSyncBase = null;
}
