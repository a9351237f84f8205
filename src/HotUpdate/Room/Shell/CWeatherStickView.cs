/// <summary>The weather that a stick brought: it takes the place of the room's surroundings and light.</summary>
public class CWeatherStickView(string uid, string assetId) : RoomBaseComponent(uid)
{
    public string AssetId { get; } = assetId;

    public ET_CommonEntity Entity { get; set; }
    public bool IsLoadComplete { get; set; }

    /// <summary>Its model can't be had: the room keeps its own surroundings.</summary>
    public bool HasFailed { get; set; }

    /// <summary>The record that it shows, once its model is there.</summary>
    public WeatherStickInfo WeatherStickInfo { get; set; }

    /// <summary>The pier's shade.</summary>
    public LookAtCamera FloorShadowDunZi { get; set; }

    public FurnitureConf FurnitureConf => RoomNewDataUtil.GetConf(AssetId);

    /// <summary>Null until there is a model.</summary>
    public SceneObject Go => Entity is { SceneObject: { } shown } && shown != null ? shown : null;

    public override void InitParam() => (Entity, IsLoadComplete, HasFailed) = (null, false, false);

    public override bool IsRefresh() => Entity == null;

    public override bool IsComplete() => IsLoadComplete;

    public override void Destroy()
    {
        World?.GetCRoomLoadingData(SpaceId)?.Forget(UID);
        if (Entity?.GetCom<CM_CommonSkin>() is { } model)
            model.onSkinComplete = model.onSkinFailed = null;
        Entity?.SetDestroy(true);
        IsLoadComplete = false;
        Messenger.Broadcast(MsgType.DeleteFurnitureEntity, UID, SpaceId);
    }
}
