// What lies around the room.
public partial class RoomTool
{
    /// <summary>Words over the room have to be light.</summary>
    public static bool IsDark() => DataManager.Instance.RoomDataModule.GetRoomInfo<RoomInfoNew>()?.BackGround is { } around
        && around.object_id?.Contains("default_") == true && RoomUtil.IsColorDark("#" + around.colorParam.ToUnityColor().ColorToHex());
}
