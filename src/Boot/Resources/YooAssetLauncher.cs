/*
 * Initialises the asset packages and looks after their cache. InitAllPackage starts one package or
 * two, depending on playMode; CreatePackage finds the address and version, and Initialize passes
 * them to the mode class that does the work and answers through a callback. Awake has to come
 * first, because it sets instance and initialises AssetSystem. InitReport and InitClear connect
 * static handlers once for the whole process. Two coroutines, apart from that path, clear cached
 * files and fetch a manifest ahead of time.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.IO;
using System.Threading.Tasks;
using AppBoot;
using Engine;
using framework.common;

namespace framework.resourcemgr;

public class YooAssetResult
{
    public bool sucess;
    public string message;
}

/// <summary>Makes the asset packages usable while the program starts.</summary>
public class YooAssetLauncher : Behaviour
{
    const int MaxReportCount = 10;

    public static YooAssetLauncher instance;

    /// <summary>Tags of the normal, lite and super-lite quality levels.</summary>
    public static readonly List<string> TagGroupOf3Level = ["LevelAsset", "LowAsset", "SuperLowAsset"];

    static bool _isClearInitialized, _isDirty, _isReportInitialized;
    /// <summary>
    /// Counts up to MaxReportCount and is never set back, so the limit holds for the process and
    /// not for one launcher.
    /// </summary>
    static int _reportCount;

    public PlayMode playMode = PlayMode.Host;
    public string buildPipeline = "";
    public bool setCustomIP;

    /// <summary>Of the resource package, where the boot configuration names none.</summary>
    public string hostServerIP = "http://127.0.0.1:8000";
    public string appVersion = "";

    /// <summary>
    /// Stays false until InitAllPackage has finished; in Host mode both packages have to succeed.
    /// </summary>
    [Runtime] public bool isSuccess;

    /// <summary>
    /// Either the last value given to Cover or older versions in the resource package make this
    /// true; a missing package counts as having none.
    /// </summary>
    public static bool IsDirty => _isDirty || ResourcesMgr.ResPackage is { HasFormerVersions: true };

    void Awake()
    {
        isSuccess = false;
        instance = this;
        _ = ResourcesMgr.Instance;
        AssetSystem.Initialize();
        // Overwrites whatever was set before Awake, so another play mode has to be chosen after it
        // and before InitAllPackage.
        playMode = PlayMode.Host;
        setCustomIP = false;
    }

    public async Task InitAllPackage()
    {
        AssetSystem.PostToMainThread = MainThreadCaller.Put;
        AssetHandleWrapper.MainThreadCallerPut = MainThreadCaller.Put;
        // Outside Host mode only the main package is loaded, since CreatePackage refuses the
        // resource package there.
        if (playMode != PlayMode.Host)
        {
            var only = await instance.CreatePackage(E_YooAssetPackage.ProPackage);
            if (only.sucess)
                Log.Info("initial all package ok");
            else
                Log.Error($"loading{E_YooAssetPackage.ProPackage}fail： {only.message}");
            isSuccess = only.sucess;
            return;
        }

        // The handlers are connected before a package is created, so failures during its
        // initialisation are reported too.
        InitReport();
        InitClear();
        if (AppBoot.AppBoot.Instance != null)
        {
            // The mode classes and AssetSystem write their times through these delegates; without
            // an AppBoot they are not set here and the modes' marks do nothing.
            AssetSystem.Mark = AppBoot.AppBoot.Instance.Stopwatch_Mark;
            AssetSystem.SubMark = AppBoot.AppBoot.Instance.Stopwatch_MarkSub;
        }
        Mark("InitResPackage begin");
        // Both packages are started before either is awaited, so their work can overlap. The
        // results are taken in a fixed order: if the main package finishes first, its end mark
        // still comes after that of the resource package.
        var resource = CreatePackage(E_YooAssetPackage.ResPackage);
        Mark("InitProPackage begin");
        var main = CreatePackage(E_YooAssetPackage.ProPackage);
        var resourceResult = await resource;
        Mark("InitResPackage end");
        var mainResult = await main;
        Mark("InitProPackage end");
        if (!resourceResult.sucess)
            Log.Error($"loading {E_YooAssetPackage.ResPackage} fail： {resourceResult.message}");
        if (!mainResult.sucess)
            Log.Error($"loading {E_YooAssetPackage.ProPackage} fail： {mainResult.message}");
        isSuccess = resourceResult.sucess && mainResult.sucess;
        if (isSuccess)
            Log.Info("initial all package ok");
    }

    static void Mark(string key)
    {
        if (AppBoot.AppBoot.Instance != null)
            AppBoot.AppBoot.Instance.Stopwatch_Mark(key, "");
    }

    /// <summary>
    /// Turns the callback form into a task. The task ends only when the callback is called, so each
    /// path below has to call it or the start-up waits for ever. TrySetResult keeps the first
    /// answer and ignores a later one.
    /// </summary>
    public Task<YooAssetResult> CreatePackage(E_YooAssetPackage package)
    {
        var source = new TaskCompletionSource<YooAssetResult>();
        CreatePackage(package, (sucess, message) => source.TrySetResult(new YooAssetResult { sucess = sucess, message = message }));
        return source.Task;
    }

    /// <summary>
    /// Nobody can await an async void method or catch what it throws, so the try block turns an
    /// exception into a failed callback.
    /// </summary>
    public async void CreatePackage(E_YooAssetPackage package, Action<bool, string> callback)
    {
        if (package == E_YooAssetPackage.ResPackage && playMode != PlayMode.Host)
        {
            callback(false, "Not Host Play Mode!  ResPackage Dont load!");
            return;
        }
        try
        {
            string url = hostServerIP, version = appVersion;
            var materials = AppBoot.AppBoot.ResourceVersionInfo.target_material_list;
            // The first catalogue address replaces the configured server unless a custom one is
            // set. The folder is what stands before the last slash: "a/b/list.json" gives "a/b".
            // An address without a slash throws, and the catch reports it as a failure.
            if (package == E_YooAssetPackage.ResPackage && !setCustomIP && materials is { Count: > 0 })
            {
                string first = materials[0];
                url = first[..first.LastIndexOf('/')];
                version = AppBoot.AppBootStateMachine.HotUpdateUrl.VersionOf(first);
            }
            await Initialize(package, url, version, false, callback);
        }
        catch (Exception e)
        {
            callback(false, $"YooAssetLauncher.CreatePackage fail {e}");
        }
    }

    public Task Initialize(E_YooAssetPackage package, string url, string version, bool customIp, Action<bool, string> callback)
    {
        AssetSystem.PlayMode = playMode;
        string name = package.ToString();
        switch (playMode)
        {
            // The guard sends the main package to the next case even in Host mode: ResPackage uses
            // YooHostMode with url and version, while ProPackage uses YooOffineMode and needs
            // neither.
            case PlayMode.Host when package != E_YooAssetPackage.ProPackage:
                return new YooHostMode().TaskExcute(new HostModeData { PackageName = name, HostServerIp = url, AppVersion = version }, callback);
            case PlayMode.Host or PlayMode.Offline:
                return new YooOffineMode().TaskExcute(new OffineModeData { PackageName = name }, callback);
            case PlayMode.Simulated:
                return new YooEditorSimulateMode().TaskExcute(new SimulateModeData { PackageName = name, BuildPipeline = buildPipeline }, callback);
            default:
                // Even an unknown mode answers, because CreatePackage's task waits for the
                // callback.
                callback(false, "The selected network mode is not implemented  Please check the code");
                return Task.CompletedTask;
        }
    }

    /// <summary>Code modules come from the main package.</summary>
    public Task InitHybridCLR(string url) => Task.CompletedTask;

    /// <summary>
    /// Packages are registered under the text of the enum value, the same name that Initialize
    /// passes on. The result can be null.
    /// </summary>
    public AssetPackage GetPackage(E_YooAssetPackage package) => AssetSystem.TryGet(package.ToString());

    public void Release() => AssetSystem.Shutdown();

    public static void InitReport()
    {
        // Subscribing again would send each failure twice. The flag is static, so a second
        // launcher doesn't subscribe either.
        if (_isReportInitialized)
            return;
        _isReportInitialized = true;
        AssetSystem.ProviderFailed += OnProviderFailed;
        AssetSystem.FileLost += static file => MainThreadCaller.Put(() => BootFailure.Show(new IOException($"{file} is damaged or lost")));
    }

    public static void OnProviderFailed(string error)
    {
        // At most ten failures are sent to the host; the eleventh and later ones are dropped, so a
        // broken package can't flood its log.
        if (_reportCount >= MaxReportCount)
            return;
        _reportCount++;
        NativeManager.SendNativeService("LogService", "log", new Dictionary<string, object> { ["logLevel"] = 4, ["info"] = error, ["tag"] = "OnProviderFailed" });
    }

    public static void InitClear()
    {
        if (_isClearInitialized)
            return;
        _isClearInitialized = true;
        AssetSystem.CacheChanged += Cover;
    }

    /// <summary>
    /// The last value wins: false takes back an earlier true.
    /// </summary>
    public static void Cover(bool isDirty) => _isDirty = isDirty;

    /// <summary>Deletes the cached files of the quality levels that the device doesn't use.</summary>
    public IEnumerator ClearUnusedCache(string preserveTag)
    {
        // An unknown tag would protect none of the three levels from the clean-up, so it stops
        // here.
        if (!TagGroupOf3Level.Contains(preserveTag))
        {
            YLog.Error("ClearUnusedCache preserveTag is " + preserveTag);
            yield break;
        }
        if (GetPackage(E_YooAssetPackage.ResPackage) is not { } package)
            yield break;
        // Names all three levels for clearing and then the tags to spare. With "LowAsset", the
        // second list is LowAsset and preload. The first list is a copy, so TagGroupOf3Level
        // itself is not handed out.
        var byTags = package.ClearCache([.. TagGroupOf3Level], [preserveTag, "preload"]);
        while (!byTags.IsDone)
            yield return null;
        // A failure is only logged; clearing the unlisted files is still tried.
        if (!byTags.Succeeded)
            YLog.Error("ClearUnusedCacheFilesByTagsAsync failed. " + byTags.Error);
        var unlisted = package.ClearUnlisted();
        while (!unlisted.IsDone)
            yield return null;
        if (!unlisted.Succeeded)
            YLog.Error("ClearUnusedCacheFilesAsync failed. " + unlisted.Error);
    }

    /// <summary>Fetches a version's manifest for the next start.</summary>
    public IEnumerator PreLoadPacakgeVersion(string url, string version, Action<bool> callBack, E_YooAssetPackage type)
    {
        // A package object of its own, separate from the one GetPackage returns, so the running
        // package is not the one initialised here.
        var package = new AssetPackage(type.ToString());
        var begun = package.Initialize(new PackageParameters { RemoteFolder = url });
        while (!begun.IsDone)
            yield return null;
        var fetched = package.PreDownload(version, 3);
        while (!fetched.IsDone)
            yield return null;
        // callBack may be null; it gets the result of PreDownload.
        callBack?.Invoke(fetched.Succeeded);
    }
}
