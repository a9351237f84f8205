using System;
using System.Collections.Generic;
using AssetCfg;
using framework.common;

public enum PropUseType { Success, NoSpace, IsUsed, SynchronizationFailure, LoadAssetFailure }

/// <summary>One use of something that was chosen from a menu: fetches it, does it here, tells the server, and tells the menu how it went.</summary>
public abstract class PLUseAssetBase
{
    protected string assetId, objectId;
    protected bool canceled, loading = true;
    protected FurnitureConf conf;
    protected AssetConfArtItem artConf;

    /// <summary>It waits for the server.</summary>
    public event Action<ICallbackWait> Async;

    protected static ECSRoomWorld World => RoomMgr.Instance.ECSRoomWorld;
    protected static RoomDataModule Store => DataManager.Instance.RoomDataModule;
    protected static string Here => DataManager.Instance.CurRoomSpaceId;
    protected static string Me => DataManager.GetMyUid();

    /// <summary>The menu closes when it has ended.</summary>
    public virtual bool ExitState => false;

    /// <summary>Still at work after the asset has come.</summary>
    public virtual bool Processing => false;

    public bool Running => Processing || loading;

    public virtual bool OnCancel() => true;

    protected virtual void LoadAsset() => AssetUtility.InstanceByAssetId(assetId, _OnAssetItemComplete);

    // That it can be had is all that counts here.
    protected virtual void _OnAssetItemComplete(SceneObject loaded)
    {
        loading = false;
        EngineObject.Destroy(loaded);
        if (canceled)
            return;
        conf = RoomNewDataUtil.GetConf(assetId);
        artConf = RoomAnimHelper.GetAssetConf(assetId);
        if (loaded == null || conf == null || artConf == null)
        {
            OnLoadAssetFailed();
            return;
        }
        try
        {
            OnAssetLoad();
        }
        catch (Exception e)
        {
            YLog.Error(e, GetType().Name);
            OnLoadAssetFailed();
        }
    }

    protected virtual void OnLoadAssetFailed()
    {
        YLog.Error($"{GetType().Name}: {assetId} can't be had, for {objectId}");
        BroadcastLoadFailed(assetId);
    }

    protected virtual void OnStart() => LoadAsset();

    protected abstract void OnAssetLoad();

    public virtual void Update() { }

    public void SetID(string asset, string thing) => (assetId, objectId) = (asset, thing);

    public void Start() => OnStart();

    /// <returns>False when it has gone too far.</returns>
    public bool Cancel() => loading ? canceled = true : OnCancel();

    protected void OnAsync(ICallbackWait wait) => Async?.Invoke(wait);

    public static void BroadcastNoSpaceFailed(string assetId) => End(assetId, PropUseType.NoSpace);
    public static void BroadcastLoadFailed(string assetId) => End(assetId, PropUseType.LoadAssetFailure);
    public static void BroadcastIsUsed(string assetId) => End(assetId, PropUseType.IsUsed);

    /// <param name="returned">What went back into the bag: assets by entity.</param>
    protected static void End(string assetId, PropUseType result, Dictionary<string, string> returned = null)
    {
        Messenger.Broadcast(MsgType.KnapsackCloseAssetLoadingAnim, assetId);
        Messenger.Broadcast(MsgType.RoomKnapsackMutuallyExclusiveResult, result, returned ?? []);
    }
}
