/*
 * Wraps one engine load handle and tells callbacks and awaiting code when it ends. The constructor
 * subscribes to the handle, and OnCompleted then runs the callbacks before it ends the awaited
 * task. Both ways of releasing go through LetGo, which gives the handle out once and turns off the
 * finalizer. A wrapper dropped without release reaches the finalizer, which has the main thread
 * release the handle.
 */
using System;
using System.Threading.Tasks;
using Engine;
using framework.common;

namespace framework.resourcemgr;

/// <summary>One load. Whoever keeps the asset releases it; a leaked one is released late and reported.</summary>
public class AssetHandleWrapper
{
    /// <summary>Posts an action to the main thread; set by the launcher.</summary>
    public static Action<Action> MainThreadCallerPut;

    /// <summary>
    /// Lets the finalizer skip a wrapper that was made in an earlier test run.
    /// </summary>
    readonly int run = TestReset.Run;
    AssetHandle _handle;
    bool _isDone;
    Action<AssetHandleWrapper> _callback;
    TaskCompletionSource _awaited;

    public AssetHandleWrapper(AssetHandle handle)
    {
        _handle = handle;
        if (handle == null)
            return;
        AssetPath = handle.Path;
        handle.Completed += OnCompleted;
    }

    ~AssetHandleWrapper()
    {
        if (run != TestReset.Run || MainThreadCallerPut is not { } put)
            return;
        // Copied to locals so that the posted action does not hold the dying wrapper itself. The
        // finalizer has its own thread, hence the detour through the main one.
        string path = AssetPath;
        var handle = _handle;
        put(() =>
        {
            YLog.Error("~AssetHandleWrapper: " + path);
            handle?.Release();
        });
    }

    public string AssetPath { get; } = "";

    public virtual bool IsValid => _handle is { IsValid: true };

    /// <summary>Ends with the load, or when the handle is released before.</summary>
    public virtual Task Awaitable => _handle == null || _isDone ? Task.CompletedTask : (_awaited ??= new()).Task;

    public virtual event Action<AssetHandleWrapper> Completed
    {
        add
        {
            if (_handle == null)
                YLog.Error("AssetHandleWrapper.Completed.add _handle is null!");
            // Nothing more will be reported in these cases, so a late subscriber is called at once
            // and does not wait forever.
            if (_handle == null || _isDone)
                value(this);
            else
                _callback += value;
        }
        remove
        {
            if (_handle == null)
                YLog.Error("AssetHandleWrapper.Completed.remove _handle is null!");
            else
                _callback -= value;
        }
    }

    public virtual EngineObject AssetObject => _handle?.Asset;

    public virtual T GetAssetObject<T>() where T : EngineObject => _handle?.Asset as T;

    void OnCompleted(AssetHandle handle)
    {
        // Set before the callbacks run, so that one subscribing again from inside is called at
        // once and not stored.
        _isDone = true;
        // The handle's event would otherwise keep the wrapper reachable, and a leaked one would
        // not be finalized while the handle lives.
        handle.Completed -= OnCompleted;
        var callbacks = _callback;
        _callback = null;
        callbacks?.Invoke(this);
        // A callback may have released the wrapper and so ended the task already, which is why
        // this only tries.
        _awaited?.TrySetResult();
    }

    public virtual void Release() => LetGo()?.Release();

    public void ReleaseAndTryUnloadBundle() => LetGo()?.ReleaseAndUnload();

    AssetHandle LetGo()
    {
        GC.SuppressFinalize(this);
        var handle = _handle;
        // Cleared so that a second release finds null and does nothing.
        _handle = null;
        _callback = null;
        if (handle != null)
            handle.Completed -= OnCompleted;
        // Ends the wait on an unfinished load too, whereas pending callbacks are dropped uncalled.
        _awaited?.TrySetResult();
        return handle;
    }

    /// <summary>
    /// Drops the callbacks only; the handle stays held and awaiting code still gets its end.
    /// </summary>
    public void ReleaseCallbacks() => _callback = null;
}
