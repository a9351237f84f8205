/*
 * Files asset handles under the module that was current when they were asked for, so that all of
 * them can be released when the module ends. The InCurrentModule methods find the package and go
 * through LoadAssetAndCacheHandle, which stores the handle while the load may still be running.
 * The cache keeps ownership, so callers get the asset and don't release it. The release methods
 * also serve other classes; they log exceptions instead of throwing them, and release nothing once
 * the application is quitting.
 */
using System;
using System.Collections.Generic;
using System.Threading.Tasks;
using Engine;

namespace framework.resourcemgr;

public partial class ResourcesMgr
{
    /// <summary>
    /// The fallback, not the module of the moment. Handles filed under it stay until
    /// ClearCachedAssetHandles is called with this very name.
    /// </summary>
    const string _currentModule = "NoneModule";

    static readonly Dictionary<string, List<AssetHandleWrapper>> CachedAssetHandles = [];
    static Func<string> _getCurrentModuleEntryCb;

    public static void SetGetCurrentModuleEntryCb(Func<string> callback) => _getCurrentModuleEntryCb = callback;

    /// <summary>
    /// Never returns null or an empty text: a callback that is missing, returns nothing or throws
    /// leads to the fallback. The result can therefore serve as a dictionary key.
    /// </summary>
    public static string GetCurrentModule()
    {
        if (_getCurrentModuleEntryCb == null)
            return _currentModule;
        try
        {
            string module = _getCurrentModuleEntryCb();
            if (!string.IsNullOrEmpty(module))
                return module;
            LogError("_getCurrentModuleEntryCb() return NullOrEmpty");
        }
        catch (Exception e)
        {
            LogError($"_getCurrentModuleEntryCb() throw, e: {e}");
        }
        return _currentModule;
    }

    public static void LoadAssetInCurrentModule<T>(string path, Action<T> callback, E_ResLoadType loadType = E_ResLoadType.Async, uint priority = 0) where T : EngineObject
    {
        var package = GetPackage(path);
        if (package == null)
        {
            LogError("Can not find " + path + " in all package");
            callback?.Invoke(null);
            return;
        }
        LoadAssetAndCacheHandle<T>(package, path, loadType, priority).Completed += handle => callback?.Invoke(AssetOf<T>(handle, path));
    }

    /// <summary>
    /// Turns an invalid handle into a logged error and null, so that the caller's callback still
    /// runs.
    /// </summary>
    static T AssetOf<T>(AssetHandleWrapper handle, string path) where T : EngineObject
    {
        if (handle.IsValid)
            return handle.GetAssetObject<T>();
        LogError("handle.IsValid is false. path: " + path);
        return null;
    }

    /// <summary>
    /// Relies on a Sync load completing before the call returns; otherwise the asset would still be
    /// null here.
    /// </summary>
    public static T LoadAssetSyncInCurrentModule<T>(string path) where T : EngineObject
    {
        T asset = null;
        LoadAssetInCurrentModule<T>(path, a => asset = a, E_ResLoadType.Sync);
        return asset;
    }

    public static async Task<T> LoadUniAssetInCurrentModule<T>(string path, E_ResLoadType loadType = E_ResLoadType.Async, uint priority = 0) where T : EngineObject
    {
        var package = GetPackage(path);
        if (package == null)
        {
            LogError("Can not find " + path + " in all package");
            return null;
        }
        var handle = LoadAssetAndCacheHandle<T>(package, path, loadType, priority);
        await handle.Awaitable;
        // Checked after the wait, because the module may have been cleared meanwhile and its
        // handle released.
        return handle.IsValid ? handle.GetAssetObject<T>() : null;
    }

    public static AssetHandleWrapper LoadAssetAndCacheHandle<T>(AssetPackage package, string path, E_ResLoadType loadType, uint priority) where T : EngineObject
    {
        // Asked once, at the start: a load that outlasts a change of module stays with the one
        // that began it.
        string module = GetCurrentModule();
        TryCacheModule(module);
        var handle = LoadAssetInternalFromPackage<T>(package, path, loadType, priority);
        CachedAssetHandles[module].Add(handle);
        return handle;
    }

    /// <summary>
    /// Leaves a list that is already there untouched, so it may be called before each use.
    /// </summary>
    public static void TryCacheModule(string module) => CachedAssetHandles.TryAdd(module, []);

    public static bool DoesModuleCached(string module) => CachedAssetHandles.ContainsKey(module);

    /// <summary>
    /// Hands a handle loaded elsewhere to the module, which releases it from then on.
    /// </summary>
    public static void CacheAssetHandle(AssetHandleWrapper handle, string module)
    {
        TryCacheModule(module);
        CachedAssetHandles[module].Add(handle);
    }

    /// <summary>
    /// Ends the module, in spite of its name. The handles go first, so that SpareMemory is asked
    /// only when they no longer hold anything.
    /// </summary>
    public static void OnModuleExist(string module)
    {
        ClearCachedAssetHandles(module);
        SpareMemory.Ask();
    }

    public static void ClearCachedAssetHandles(string module)
    {
        // Taken out before the releases, so that a load for the same module set off by one of them
        // starts a new list and doesn't change the one being walked.
        if (!CachedAssetHandles.Remove(module, out var handles))
            return;
        foreach (var handle in handles)
            ReleaseAssetHandle(handle, "ResourcesMgr.ClearCachedAssetHandles");
    }

    public static void ReleaseAssetHandle(AssetHandleWrapper handle, string context)
    {
        if (handle == null || _applicationQuitting)
            return;
        try
        {
            handle.Release();
        }
        catch (Exception e)
        {
            LogException(e, context);
        }
    }

    /// <summary>
    /// A negative delay leaves the handle as it is; a delay of 0 releases it at once, without
    /// waiting for a frame.
    /// </summary>
    public static async Task ReleaseAfterSeconds(AssetHandleWrapper handle, double delay)
    {
        if (handle == null || delay < 0)
            return;
        await GameSeconds(delay);
        ReleaseAssetHandle(handle, "");
    }

    public static async Task ReleaseAfterAndTryUnloadBundle(AssetHandleWrapper handle, string context)
    {
        if (handle == null)
            return;
        await GameSeconds(5);
        // Needed here because this way doesn't pass through ReleaseAssetHandle, which has its own
        // check.
        if (_applicationQuitting)
            return;
        try
        {
            handle.ReleaseAndTryUnloadBundle();
        }
        catch (Exception e)
        {
            LogException(e, context);
        }
    }

    /// <summary>
    /// Looks at the game clock once a frame: 5 seconds asked for at 12.0 end with the first frame
    /// at 17.0 or later. Quitting ends the wait early, so callers have to test for that before they
    /// act.
    /// </summary>
    static async Task GameSeconds(double seconds)
    {
        double due = Time.Now + seconds;
        while (Time.Now < due && !_applicationQuitting)
            await Loop.NextFrame();
    }
}
