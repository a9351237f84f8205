/*
 * Creates the entity of a room's weather and hangs it on the main camera, so that it moves along
 * with the view.
 */
using System.Numerics;

/// <summary>Weather; it goes with the camera.</summary>
public class CClimateView(string assetId, string uid) : COtherObjView(assetId, uid)
{
    CRoomDataModuleData cRoomDataModuleData;

    public override void InitParam()
    {
        cRoomDataModuleData = World.GetCRoomDataModuleData(SpaceId);
        _entity = RoomMgr.Instance.CurRoomWord.CreateCommonEntity(_assetId, default);
        SetCameraParent();
    }

    public override bool IsComplete() => _entity != null;

    public void SetCameraParent()
    {
        if (Go is not { } shown)
            return;
        var center = cRoomDataModuleData?.RoomDataModule?.RoomInfo is RoomInfoNew info ? info.GetRoomsSpaceCenter() : default;
        shown.Transform.Place(center, Quaternion.Identity);
        // Without a camera it stays at the centre of the rooms, set above.
        if (Camera.Main is not { } camera || camera == null)
            return;
        shown.Transform.SetParent(camera.Transform, false);
        (shown.Transform.LocalPosition, shown.Transform.LocalRotation, shown.Transform.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
    }
}
