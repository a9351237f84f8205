using App;

/// <summary>Keeps a room of people in step with the others inside.</summary>
public class CRoomSync(string uid) : RoomBaseComponent(uid)
{
    RoomSyncBase _RoomSyncBase;

    /// <summary>Null in rooms of other kinds.</summary>
    public RoomSyncBase RoomSyncModuel => _RoomSyncBase ??=
        World?.GetCRoomDataModuleData(SpaceId)?.RoomDataModule is { RoomType: RoomType.Personale or RoomType.CoupleRoom } store ? new PersonalRoomSync(store) : null;

    public override bool IsComplete() => RoomSyncModuel != null;
    public override void Destroy() => _RoomSyncBase = null;
}
