using System.Collections.Generic;
using System.Numerics;

/// <summary>What shows of a flower. Its model hangs below <see cref="Go"/>.</summary>
public class CFlowerView(string uid) : RoomBaseComponent(uid)
{
    static readonly List<FlowersInfo> none = [];

    readonly string _id = RoomEntityFactory.GetObjectIdByUID(uid);

    /// <summary>That the model was made for.</summary>
    public int Status, Stage, BloomStatus;
    public string AssetId;

    public string LvUpEffectAssetId;
    public bool IsShowLvUpEffect;
    public ET_CommonEntity FlowerEntity, FlowerEffectEntity, FlowerGroupEffectEntity;

    /// <summary>Which flower has the effect of its side.</summary>
    public string FlowerGroupEffectEntityId;
    public string FlowerGroupEffectAssetId;

    public SceneObject Go = new("Flower");

    /// <summary>Its model is there or on its way.</summary>
    public bool IsFlowerCreated;

    // The slot for which it was last placed; -1 before that.
    public int CachedPosIndex = -1, CachedSpaceIndex = -1;
    public Cells CachedSlotPosition;
    public bool CachedIsEdgePosition;

    /// <summary>Null for one that isn't in the room's records any more.</summary>
    public FlowersInfo FlowerInfo
    {
        get
        {
            // Asked several times a frame: allocates nothing.
            foreach (var flower in DataManager.Instance.RoomDataModule.GetRoomInfo<RoomInfoNew>()?.Flowers ?? none)
                if (flower.object_id == _id)
                    return flower;
            return null;
        }
    }

    public override void InitParam()
    {
        CachedIsEdgePosition = IsFlowerCreated = IsShowLvUpEffect = false;
        CachedPosIndex = CachedSpaceIndex = -1;
    }

    public override bool IsComplete() => FlowerEntity?.IsSkinComplete() == true;

    public override void Destroy()
    {
        InitParam();
        End(ref FlowerEntity);
        End(ref FlowerGroupEffectEntity);
        End(ref FlowerEffectEntity);
        SceneObject.Destroy(Go);
        Go = null;
    }

    public static void End(ref ET_CommonEntity entity)
    {
        if (entity != null)
            entity.data.isDestroy = true;
        entity = null;
    }

    /// <summary>Where signs stand above it.</summary>
    public Vector3 GetTopPosition() => Go == null ? default : Go.Transform.Position + Vector3.UnitY;
}
