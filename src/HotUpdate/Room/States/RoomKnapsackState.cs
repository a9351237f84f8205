/*
 * Turns a choice from the bag into its use by the avatar. OnReceiveAsset refuses an empty asset id
 * and an object already in the room, lets EndLast finish what went before, and passes on to Use,
 * which picks a PLUseAssetBase by animation type and furniture type and hands it to Begin.
 * Subclasses can exchange the panel that Exit closes and the test for things in use.
 */
using AssetCfg;

/// <summary>The bag is open.</summary>
public partial class RoomKnapsackState(CRoomStateMachine machine) : BaseKnapsackState(machine)
{
    protected override int Chosen => MsgType.RoomKnapsackClick;

    protected virtual UIType Menu => UIType.KnapsackPanel;

    public override void Enter(params object[] args)
    {
        base.Enter(args);
        Messenger.AddListener(MsgType.ClearKnapsakProp, OnClearProp);
    }

    public override void Exit()
    {
        base.Exit();
        Messenger.RemoveListener(MsgType.ClearKnapsakProp, OnClearProp);
        Panels.CloseUI(Menu);
    }

    protected virtual bool CheckPropUsed(string assetId, string objectId)
    {
        // An empty object id can't be looked up and counts as unused.
        if (string.IsNullOrEmpty(objectId) || Store.RoomInfo?.FindFurnitureInfo(objectId) == null)
            return false;
        YLog.Error("objectID is used in room :" + objectId);
        PLUseAssetBase.BroadcastIsUsed(assetId);
        return true;
    }

    protected override void OnReceiveAsset(string assetId, string objectId)
    {
        if (string.IsNullOrEmpty(assetId))
            YLog.Error("empty asset id");
        else if (!CheckPropUsed(assetId, objectId) && EndLast(assetId))
            Use(assetId, objectId);
    }

    void Use(string assetId, string objectId)
    {
        // Null when the asset has no configuration; the furniture type alone decides then.
        var type = (AnimType?)RoomAnimHelper.GetAssetConf(assetId)?.AnimType;
        // Expressions and poses need no object of their own. AnimType.None with an empty id is
        // refused here, while null gets through.
        if (type is not (null or AnimType.Expression or AnimType.Pose) && string.IsNullOrEmpty(objectId))
        {
            YLog.Error("RoomKnapsackState empty objectID!");
            Messenger.Broadcast(MsgType.KnapsackCloseAssetLoadingAnim, assetId);
            return;
        }
        string kind = RoomNewDataUtil.GetConf(assetId)?.furnitureType;
        // The first match wins, so fireworks and the display board have to stand before the
        // general HeldItem. Fertilizer is matched for null alone, not for AnimType.None.
        PLUseAssetBase use = type switch
        {
            AnimType.Expression => new PLUsePersistentAnim(),
            AnimType.Pose => new PLUsePose(),
            AnimType.SitItem => new PLUseHasSpaceAssetOnKnapsackAvatar(),
            AnimType.HeldItem when kind == nameof(FURNITURETYPE.fireworks) => new PLUseFirework(),
            AnimType.HeldItem when kind == "dispayboard" => new PLUseDisplayBoard(),
            AnimType.HeldItem => new PLUseNoSpaceAssetOnAvatar(),
            AnimType.State => new PLUseStatus(),
            null or AnimType.None when kind == nameof(FURNITURETYPE.weatherstick) => new PLUseWeatherStick(),
            null or AnimType.None when kind == nameof(FURNITURETYPE.lullen) => new PLUseLullen(),
            null when kind == nameof(FURNITURETYPE.flowerFertilizer) => new PLUseFlowerFertilizer(),
            _ => null,
        };
        if (use == null)
            Refuse(assetId, type == null ? "RoomKnapsackState unknown conf " : "OnReceiveAsset unknown animType! ");
        else
            Begin(use, assetId, objectId);
    }
}
