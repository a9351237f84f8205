/*
 * Carries out uses that cost an item, and the murmur, which only opens an editor. For the
 * consumables the asset is fetched first, then OnAssetLoad acts and Consume tells the server.
 * Firework and fertilizer show their effect before the answer and take it back on refusal, while
 * the weather stick changes nothing until the server agrees. Loading is cleared by each kind
 * itself, and decides whether the use still counts as running and how Cancel behaves.
 */
using System;
using System.Collections.Generic;

/// <summary>Something that is used up: it has no place in the room and nothing to do with the avatar.</summary>
public abstract class PLUseConsumable : PLUseAssetBase
{
    /// <summary>
    /// Sent to the server by its name as the furniture type.
    /// </summary>
    protected abstract FURNITURETYPE Kind { get; }

    /// <summary>
    /// Unlike the base it needs no art configuration, and on success it leaves loading set: each
    /// OnAssetLoad has to clear it, or the use stays Running.
    /// </summary>
    protected override void _OnAssetItemComplete(SceneObject loaded)
    {
        EngineObject.Destroy(loaded);
        if (canceled)
            return;
        conf = RoomNewDataUtil.GetConf(assetId);
        if (loaded == null || conf == null)
        {
            loading = false;
            OnLoadAssetFailed();
            return;
        }
        OnAssetLoad();
    }

    protected void Consume(Action<bool, int, string> answer) => NetManager.Instance.RoomNet.ConsumeInteractiveProps(Here, objectId, assetId, new()
    {
        SpaceId = Here, FurnitureType = Kind.ToString(), AssetId = assetId, ObjectId = objectId, AvatarId = Me, Direction = FaceDirection.FaceX,
    }, (isUsed, hours, nameKey) =>
    {
        // The message is shown here for every kind; the callback is called either way and has to
        // deal with the refusal itself.
        if (!isUsed)
            UIManager.Instance.ShowMessageWithKey("backend_toast_public_unknown_error");
        answer(isUsed, hours, nameKey);
    });
}

/// <summary>It goes up at once, for the user here and for everybody else when the server tells them.</summary>
public class PLUseFirework : PLUseConsumable
{
    public override bool ExitState => true;

    protected override FURNITURETYPE Kind => FURNITURETYPE.fireworks;

    /// <returns>False when there is nothing to play it.</returns>
    protected virtual bool Play()
    {
        // The entity must exist first, as the component asked for next belongs to it.
        RoomEntityFactory.CreateFireworkEntity(objectId, Here, false);
        if (World.GetFurnitureComponent<CFireworkAnim>(objectId, Here, nameof(CFireworkAnim)) is not { } firework)
            return false;
        firework.FireWorkAssetID = assetId;
        return true;
    }

    protected override void OnAssetLoad()
    {
        // Cleared before the server is asked, so the use no longer counts as running while the
        // answer is on its way.
        loading = false;
        // Kept now because the answer comes later, when the current room or this object's ids may
        // have changed.
        var (asset, entity) = (assetId, RoomEntityFactory.GetEntityUid(Here, objectId));
        if (!Play())
        {
            OnLoadAssetFailed();
            return;
        }
        Consume((isUsed, _, _) =>
        {
            // It was never theirs to use.
            if (!isUsed)
                World?.DestroyEntity(entity);
            End(asset, isUsed ? PropUseType.Success : PropUseType.SynchronizationFailure);
        });
    }
}

/// <summary>The room's weather changes once the server has agreed.</summary>
public class PLUseWeatherStick : PLUseConsumable
{
    /// <summary>
    /// Turns the server's hours into milliseconds: 2 hours add 7,200,000 to ServerNow as the expiry
    /// time.
    /// </summary>
    const long HourMs = 3600000;

    /// <summary>
    /// Stays false after a refusal, so the menu isn't closed by a use that failed.
    /// </summary>
    bool _canExit;

    public override bool ExitState => _canExit;

    protected override FURNITURETYPE Kind => FURNITURETYPE.weatherstick;

    protected override void OnAssetLoad()
    {
        // Taken before asking, so that the answer changes the room where the stick was used and
        // not the one the user is in by then.
        var (space, store) = (Here, World.GetCRoomDataModuleData(Here)?.RoomDataModule);
        var here = NetManager.Instance.RoomNet.Visit;
        Consume((isUsed, hours, nameKey) =>
        {
            // Comes first so that the use stops running on every outcome, even when the visit has
            // ended.
            loading = false;
            // The weather there shows when one comes back.
            if (here.HasEnded)
                return;
            if (!isUsed)
            {
                // The bag answers this by clearing its loading mark; the weather is left as it
                // was.
                Messenger.Broadcast(MsgType.KnapsackLoadingAssetItemChange, new List<string>());
                return;
            }
            _canExit = true;
            if (store?.PersonalRoomData is { RoomInfo: { } room } data)
            {
                // The old weather is called off before its record is replaced, since its object id
                // is read from there.
                if (room.weather_stick is { } old)
                    Messenger.Broadcast(MsgType.CancleCurWeatherStick, old.object_id, space);
                room.weather_stick = new()
                {
                    asset_id = assetId, object_id = objectId, asset_name_key = nameKey, owner_userid = Me, expire_time = data.ServerNow + hours * HourMs,
                };
            }
            RoomEntityFactory.CreateWeatherStickEntity(objectId, space, false);
            Messenger.Broadcast(MsgType.CreateWeatherStick);
        });
    }
}

/// <summary>Good for all flowers of the room.</summary>
public class PLUseFlowerFertilizer : PLUseFirework
{
    protected override FURNITURETYPE Kind => FURNITURETYPE.flowerFertilizer;

    /// <summary>
    /// All that differs from the firework is the entity and its component; the order of showing,
    /// asking and taking back is inherited.
    /// </summary>
    protected override bool Play()
    {
        RoomEntityFactory.CreateFlowerFertilizerEntity(objectId, Here, false);
        if (World.GetFurnitureComponent<CFlowerFertilizer>(objectId, Here, nameof(CFlowerFertilizer)) is not { } fertilizer)
            return false;
        fertilizer.FlowerFertilizerAssetID = assetId;
        return true;
    }
}

/// <summary>Leads to where a murmur is written; the shell is used up only with that.</summary>
public class PLUseLullen : PLUseAssetBase
{
    public override bool ExitState => true;

    /// <summary>
    /// The use lasts as long as the editor is open.
    /// </summary>
    public override bool Processing => UIManager.Instance.GetUI(UIType.LullenEditPanel) != null;

    /// <summary>
    /// Loading ends as soon as this use starts, so from then on Cancel comes here and is refused.
    /// </summary>
    public override bool OnCancel() => false;

    /// <summary>
    /// Nothing has to be fetched, so it goes straight on to opening the editor.
    /// </summary>
    protected override void LoadAsset()
    {
        loading = false;
        OnAssetLoad();
    }

    protected override void OnAssetLoad()
    {
        // Only the loading mark is cleared. No result is sent, so the bag doesn't count the shell
        // as used.
        Messenger.Broadcast(MsgType.KnapsackCloseAssetLoadingAnim, assetId);
        UIManager.Instance.ShowUI(UIType.LullenEditPanel, objectId, assetId);
    }
}
