/*
 * Groups asset handles so that they can be released together, either by an explicit Destroy of the
 * pool or when the scene object that carries an AssetHandlesReference goes away. The pool's load
 * methods take a wrapper from ResourcesMgr, keep it in the list and give the caller only the
 * asset. Destroy closes the pool until Activate gives it a new list, so a load that was under way
 * has to look at _isDestroyed again when it ends.
 */
using System;
using System.Collections.Generic;
using System.Threading.Tasks;
using Engine;

namespace framework.resourcemgr;

/// <summary>The handles of one owner, released together.</summary>
public class AssetHandleWrapperPool
{
    public static readonly AssetHandleWrapperPool AssetHandleWrappersStaticCache = new();

    /// <summary>
    /// Null from Destroy until Activate, so every use has to follow a check of _isDestroyed.
    /// </summary>
    List<AssetHandleWrapper> _list = [];
    bool _isDestroyed;

    public bool CheckValid(bool logErrorWhenNotValid)
    {
        if (_isDestroyed && logErrorWhenNotValid)
            framework.common.YLog.Error("[AssetHandleWrapperPool]" + "Already destroyed!");
        return !_isDestroyed;
    }

    public void Add(AssetHandleWrapper handle)
    {
        if (CheckValid(true))
            _list.Add(handle);
    }

    public void LoadAssetAsync<T>(string path, Action<T> callback) where T : EngineObject
    {
        if (!CheckValid(true))
        {
            callback?.Invoke(null);
            return;
        }
        var handle = ResourcesMgr.LoadAssetAsyncByHandle<T>(path, 0);
        // Listed before the load has ended, so a Destroy in the meantime covers this handle too.
        _list.Add(handle);
        handle.Completed += h =>
        {
            if (_isDestroyed)
                h.Release();
            else
                callback?.Invoke(h.GetAssetObject<T>());
        };
    }

    public T LoadAssetSync<T>(string path) where T : EngineObject
    {
        if (!CheckValid(true))
            return null;
        var handle = ResourcesMgr.LoadAssetSyncByHandle<T>(path);
        _list.Add(handle);
        return handle.GetAssetObject<T>();
    }

    public async Task<T> LoadUniAsset<T>(string path, E_ResLoadType loadType = E_ResLoadType.Async) where T : EngineObject
    {
        if (!CheckValid(true))
            return null;
        var handle = await ResourcesMgr.LoadUniAssetByHandle<T>(path, loadType, 0);
        // The handle joins the list only after the wait, so a Destroy during it could not have
        // released this one. If Activate has run as well by now, the handle simply joins the new
        // list.
        if (_isDestroyed)
        {
            handle.Release();
            return null;
        }
        _list.Add(handle);
        return handle.GetAssetObject<T>();
    }

    public void Destroy()
    {
        if (!CheckValid(true))
            return;
        // Whoever awaits one of them goes on at once, and may want more.
        var handles = _list;
        (_list, _isDestroyed) = (null, true);
        // ReleaseAssetHandle logs an exception instead of throwing it, so one failing handle
        // doesn't keep the others from their release.
        foreach (var handle in handles)
            ResourcesMgr.ReleaseAssetHandle(handle, "AssetHandleWrapperPool.Destroy");
    }

    public void Activate()
    {
        if (!_isDestroyed)
            return;
        _list = [];
        _isDestroyed = false;
    }
}

/// <summary>Releases its handles when its scene object is destroyed.</summary>
[AlwaysNotifyDestroy]
public class AssetHandlesReference : Behaviour
{
    List<AssetHandleWrapper> _handles;

    public void Add(AssetHandleWrapper handle)
    {
        if (handle == null || this == null)
            return;
        (_handles ??= []).Add(handle);
    }

    void OnDestroy()
    {
        if (_handles == null)
            return;
        foreach (var handle in _handles)
            ResourcesMgr.ReleaseAssetHandle(handle, "");
        _handles = null;
    }
}
