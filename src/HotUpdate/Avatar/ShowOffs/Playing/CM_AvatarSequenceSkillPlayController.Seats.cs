using System.Numerics;
using AssetCfg;
using Vector3 = System.Numerics.Vector3;

// Animations with seats carry the avatar's model along.
public partial class CM_AvatarSequenceSkillPlayController
{
    const int Seated = 1;

    public SceneObject bindSeat;
    Transform backupParent;
    bool _resetRotateUnbind;

    Transform Model => owner is ET_Avatar { } avatar && avatar.GetModelObj() is var model && model != null ? model.Transform : null;

    public bool IsSeat() => bindSeat != null;

    public void BindResidentAction(string assetId, bool isProp, int seatIndex, ET_Avatar partner)
    {
        if (AssetConfig<AssetConfArtItem>.Get(assetId) is not { AnimType: Seated, Seats.Count: > 0 } row)
            return;
        string name = seatIndex >= 0 && seatIndex < row.Seats.Count ? row.Seats[seatIndex].SeatName : "";
        if (string.IsNullOrEmpty(name))
            name = RoomAnimHelper.GetFirstSeatName(row);
        var root = isProp && showOffProp.entity != null ? showOffProp.entity : partner ?? owner;
        var seat = root.Transform.FindDeep(name);
        if (seat == null)
        {
            YLog.Error("Warning!!!,cant not find seatTrans:" + name);
            return;
        }
        if (bindSeat == seat.SceneObject)
            return;
        RevertPosition();
        bindSeat = seat.SceneObject;
        if (Model is not { } model)
            return;
        backupParent = model.Parent;
        PutAt(model, seat);
    }

    static void PutAt(Transform model, Transform parent)
    {
        model.SetParent(parent, keepWorld: false);
        model.LocalPosition = Vector3.Zero;
        model.LocalRotation = Quaternion.Identity;
    }

    public void RevertPosition()
    {
        if (bindSeat != null && backupParent != null && Model is { } model)
            PutAt(model, backupParent);
        backupParent = null;
        bindSeat = null;
    }

    public void UnBindResidentAction()
    {
        if (!owner.data.isDestroy && (IsSeat() || _resetRotateUnbind) && Model != null)
            RevertPosition();
    }
}
