/// <summary>How far the room's data is.</summary>
public class CRoomData(string uid) : RoomBaseComponent(uid)
{
    CRoomDataModuleData cRoomDataModuleData;

    /// <summary>Asked for, or there. Cleared, it is asked for again.</summary>
    public bool IsRoomDataRequesting;
    public bool IsFlowerConfigLoaded, IsCoupleSpaceConfigLoaded;

    /// <summary>Whom the camera is near.</summary>
    public string SelectAvatarUserId;

    /// <summary>The data has arrived.</summary>
    public bool IsRequestSelfData;

    public bool RoomDataIsNull => cRoomDataModuleData?.RoomDataModule?.RoomData == null;

    public override void InitParam() => cRoomDataModuleData = World?.GetCRoomDataModuleData(SpaceId);
    public override bool IsRefresh() => !IsRoomDataRequesting;
    public override bool IsComplete() => !RoomDataIsNull && IsRequestSelfData;
}
