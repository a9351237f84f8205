/*
 * Finds the package that holds a path and loads the asset from it. There are two families: the
 * ByHandle methods return an AssetHandleWrapper, while LoadAsset and LoadUniAsset give an
 * AssetResult with the bare handle. Both start the load in Begin, and in both the receiver of a
 * successful load has to see to the release of its handle. They differ in failure: the first
 * family logs an error and may return a wrapper around no handle, the second gives null. The
 * packages are looked up again when they are missing or closed.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Text.RegularExpressions;
using System.Threading.Tasks;
using Engine;
using framework.common;

namespace framework.resourcemgr;

public enum E_ResLoadType { Sync, Async }

public class AssetResult
{
    /// <summary>
    /// Null when the loaded asset isn't of the type asked for. The handle is held even then and has
    /// to be released.
    /// </summary>
    public EngineObject asset;
    public AssetHandle assetHandle;
}

/// <summary>Every asset of the system is loaded by its path here. All state is static; the component only brings the frame.</summary>
public partial class ResourcesMgr : SingletonBehaviour<ResourcesMgr>
{
    const string LogHead = "[ResourcesMgr-ByHandle]";

    static bool _applicationQuitting;
    /// <summary>
    /// To be read through the properties below, since these fields may hold a closed package.
    /// </summary>
    static AssetPackage resPackage, proPackage;

    public static List<string> LiteCounrties = [];

    /// <summary>The device should use lite assets.</summary>
    public static bool IsLowPrefabArea = true;

    /// <summary>The full high-quality set is on the device.</summary>
    public static bool IsFullDownload;

    public static bool IsUseSuperLowPrefab;

    /// <summary>
    /// The full set outweighs the area: the starting values true and false give true, and after a
    /// full download it is false everywhere.
    /// </summary>
    public static bool IsUseLowPrefab => IsLowPrefabArea && !IsFullDownload;

    /// <summary>
    /// Puts back the starting values of the flags and the callback, so a changed default above has
    /// to be changed here too. Packages and cached handles are not touched.
    /// </summary>
    static ResourcesMgr() => TestReset.Register(static () =>
    {
        (IsLowPrefabArea, IsFullDownload, IsUseSuperLowPrefab) = (true, false, false);
        _getCurrentModuleEntryCb = null;
    });

    public static AssetPackage ProPackage => Kept(ref proPackage, "ProPackage");

    public static AssetPackage ResPackage => Kept(ref resPackage, "ResPackage");

    /// <summary>A package that was made anew takes the place of the one kept.</summary>
    static AssetPackage Kept(ref AssetPackage package, string name)
    {
        // A null result isn't final: the next access asks again, so a package created later is
        // found without any notice. Callers have to expect null until then.
        if (package == null || package.IsClosed)
            package = AssetSystem.TryGet(name);
        return package;
    }

    /// <summary>
    /// The flag makes the release methods do nothing during shutdown.
    /// </summary>
    [StartHook(StartPhase.AfterScene)]
    static void Initialize() => Runtime.Quitting += () => _applicationQuitting = true;

    /// <summary>
    /// ProPackage wins when both hold the path. Null means that neither has it or that the game
    /// isn't playing.
    /// </summary>
    public static AssetPackage GetPackage(string path)
    {
        if (!Runtime.IsPlaying)
            return null;
        if (ProPackage is { } pro && pro.Contains(path))
            return pro;
        return ResPackage is { } res && res.Contains(path) ? res : null;
    }

    /// <summary>
    /// Doesn't ask whether the game is playing, so it can be true where GetPackage gives null.
    /// </summary>
    public static bool HasAsset(string path) => ProPackage?.Contains(path) == true || ResPackage?.Contains(path) == true;

    public static bool HasLocalCache(string path) => ProPackage?.IsCached(path) == true || ResPackage?.IsCached(path) == true;

    /// <summary>
    /// Outside play the path is taken as a file on disk; during play the answer is always false.
    /// </summary>
    public static bool HasAssetInResDir(string path) => !Runtime.IsPlaying && File.Exists(path);

    public static AssetHandleWrapper LoadAssetSyncByHandle<T>(string path) where T : EngineObject =>
        LoadByHandle<T>(path, E_ResLoadType.Sync, 0);

    public static AssetHandleWrapper LoadAssetAsyncByHandle<T>(string path, uint priority = 0) where T : EngineObject =>
        LoadByHandle<T>(path, E_ResLoadType.Async, priority);

    public static async Task<AssetHandleWrapper> LoadUniAssetByHandle<T>(string path, E_ResLoadType loadType = E_ResLoadType.Async, uint priority = 0) where T : EngineObject
    {
        var wrapper = LoadByHandle<T>(path, loadType, priority);
        await wrapper.Awaitable;
        return wrapper;
    }

    /// <summary>
    /// A path that isn't found gives a wrapper around null and not null itself, so callers can
    /// subscribe or wait without a test of their own.
    /// </summary>
    static AssetHandleWrapper LoadByHandle<T>(string path, E_ResLoadType loadType, uint priority) where T : EngineObject
    {
        var package = GetPackage(path);
        if (package == null)
        {
            LogError("Can not find " + path + " in all package");
            return new AssetHandleWrapper(null);
        }
        return LoadAssetInternalFromPackage<T>(package, path, loadType, priority);
    }

    public static AssetHandleWrapper LoadAssetInternalFromPackage<T>(AssetPackage package, string path, E_ResLoadType loadType, uint priority) where T : EngineObject
    {
        // Only a missing package gives null. A handle that is missing or invalid is logged and
        // still wrapped, which leaves the caller to look at IsValid.
        if (package == null)
            return null;
        var handle = Begin<T>(package, path, loadType == E_ResLoadType.Sync, priority);
        if (handle is not { IsValid: true })
            LogError($"[LoadAssetInternalFromPackage<T>] Fatal error! {package.Name} {path} {loadType} {priority}");
        return new AssetHandleWrapper(handle);
    }

    /// <summary>Null when the package lacks the path.</summary>
    static AssetHandle Begin<T>(AssetPackage package, string path, bool sync, uint priority) where T : EngineObject
    {
        if (!package.Contains(path))
            return null;
        // The priority counts only for the later load; a synchronous one ignores it.
        return sync ? package.Load(path, typeof(T)) : package.LoadLater(path, typeof(T), priority);
    }

    public static void LoadAsset<T>(AssetPackage package, string path, Action<AssetResult> callback, E_ResLoadType loadType, uint priority) where T : EngineObject
    {
        if (package == null)
        {
            callback?.Invoke(null);
            return;
        }
        if (loadType is not (E_ResLoadType.Sync or E_ResLoadType.Async))
            return;
        var handle = Begin<T>(package, path, loadType == E_ResLoadType.Sync, priority);
        // Begin returns null when the package lacks the path, so the callback is answered right
        // here.
        if (handle == null)
            callback?.Invoke(null);
        else
            handle.Completed += h => callback?.Invoke(ResultOf<T>(h));
    }

    public static async Task<AssetResult> LoadUniAsset<T>(AssetPackage package, string path, E_ResLoadType loadType, uint priority) where T : EngineObject
    {
        // Each value but Async loads synchronously here, whereas LoadAssetInternalFromPackage
        // takes each value but Sync as asynchronous.
        if (package == null || Begin<T>(package, path, loadType != E_ResLoadType.Async, priority) is not { } handle)
            return null;
        await handle;
        return ResultOf<T>(handle);
    }

    /// <summary>
    /// Settles who owns the handle: after a success it goes along with the result, after a failure
    /// it is released here and the receiver has nothing to give back.
    /// </summary>
    static AssetResult ResultOf<T>(AssetHandle handle) where T : EngineObject
    {
        if (handle.Status == LoadStatus.Succeeded)
            return new AssetResult { asset = handle.Asset as T, assetHandle = handle };
        handle.Release();
        return null;
    }

    /// <summary>
    /// Loads synchronously, from ProPackage when HybridCLRPackage isn't there. Unlike LoadByHandle
    /// it returns null for a path that isn't found, so the result has to be tested.
    /// </summary>
    public static AssetHandleWrapper LoadHybridCLR(string path)
    {
        var package = AssetSystem.TryGet("HybridCLRPackage");
        if (package == null)
        {
            Engine.Log.Warning("[ResourcesMgr] HybridCLRPackage is not init");
            package = ProPackage;
        }
        return package?.Contains(path) == true ? LoadAssetInternalFromPackage<TextAsset>(package, path, E_ResLoadType.Sync, 0) : null;
    }

    /// <summary>
    /// Strips the prefix, then one letter that stands directly before a digit: "Default_a1_hat"
    /// becomes "a1_hat" and then "1_hat", while "ab1" stays as it is. Null and empty ids come back
    /// unchanged.
    /// </summary>
    public static string CheckAssetId(string assetId)
    {
        if (string.IsNullOrEmpty(assetId))
            return assetId;
        if (assetId.StartsWith("Default_", StringComparison.Ordinal))
            assetId = assetId[8..];
        // Has to follow the removal of the prefix, since the pattern looks only at the first two
        // characters.
        return AllChar().IsMatch(assetId) ? assetId[1..] : assetId;
    }

    /// <summary>
    /// Takes the first guid of each line, in the order of the file and with duplicates kept. Group
    /// 1 is the digits without the label. A file that can't be read makes it throw.
    /// </summary>
    public static List<string> ExtractGuidsFromFile(string path)
    {
        var found = new List<string>();
        foreach (var line in File.ReadLines(path))
            if (Guids().Match(line) is { Success: true } match)
                found.Add(match.Groups[1].Value);
        return found;
    }

    public static void LogError(string text) => YLog.Error(LogHead + text);

    /// <summary>
    /// The first bracket shows whether the application was quitting when the exception came.
    /// </summary>
    public static void LogException(Exception exception, string context) =>
        YLog.Error(exception, $"{LogHead}[{_applicationQuitting}][{context}]");

    public static void Log(string text) => YLog.Debug(LogHead + text);

    public static void LogAlways(string text) => Engine.Log.Info(LogHead + text);

    [GeneratedRegex("^[a-zA-Z][0-9]")]
    private static partial Regex AllChar();

    /// <summary>
    /// Only lowercase digits match, and of a longer run the first 32 are taken.
    /// </summary>
    [GeneratedRegex(@"guid:\s*([a-f0-9]{32})")]
    private static partial Regex Guids();
}
