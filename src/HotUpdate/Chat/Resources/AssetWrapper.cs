/*
 * Wraps one asynchronous asset load from its start to a result or a cancellation. Start turns the
 * id into a path and asks ResourcesMgr for a handle; the reply goes through Finish, which fills
 * Result and tells the Completed listeners. The wrapper holds the handle until Cancel gives it
 * back, so Result is usable only up to then.
 */
using System;

/// <summary>Loads one asset by its id, and can be given up.</summary>
public class AssetWrapper<T> where T : EngineObject
{
    AssetHandleWrapper _handle;
    Action<T> _completed;

    public bool IsStarted { get; private set; }
    public bool IsDone { get; private set; }
    public bool IsCancelled { get; private set; }
    public bool IsValid => !IsCancelled;
    public T Result { get; private set; }
    public string AssetId { get; private set; }

    /// <summary>Told at once when it is there already.</summary>
    public event Action<T> Completed
    {
        // A late listener is called inside the subscription itself, with null if the id had no
        // path. After Cancel, subscribing throws.
        add
        {
            CheckValid();
            if (IsDone)
                value(Result);
            else
                _completed += value;
        }
        remove
        {
            CheckValid();
            _completed -= value;
        }
    }

    public static AssetWrapper<T> StartLoadAsset(string assetId)
    {
        var wrapper = new AssetWrapper<T>();
        wrapper.Start(assetId);
        return wrapper;
    }

    public void Start(string assetId)
    {
        if (IsStarted)
        {
            PrivateChatUtilities.LogError("Already Started");
            return;
        }
        (AssetId, IsStarted) = (assetId, true);
        string path = AssetUtility.LoadAssetItemResourcePath(assetId, 0);
        if (path == "")
        {
            Finish(null);
            return;
        }
        _handle = ResourcesMgr.LoadAssetAsyncByHandle<T>(path, 0);
        _handle.Completed += handle => Finish(handle.GetAssetObject<T>());
    }

    void Finish(T result)
    {
        IsDone = true;
        // Cancel has usually released the handle already, and then this does nothing; it matters
        // when Cancel came before Start.
        if (IsCancelled)
        {
            Release();
            return;
        }
        Result = result;
        _completed?.Invoke(result);
    }

    public void Cancel()
    {
        if (IsCancelled)
            return;
        Result = null;
        Release();
        IsCancelled = true;
    }

    void Release()
    {
        if (_handle != null)
            ResourcesMgr.ReleaseAssetHandle(_handle, "");
        _handle = null;
    }

    void CheckValid()
    {
        if (IsCancelled)
            throw new InvalidOperationException("Invalid");
    }
}
