/*
 * Starts the app-wide managers one after another, then hands over the host's init data and later
 * reads ahead what is slow to open. Game.Start waits for InitMgrs, which walks the Managers list
 * and runs each entry through Guard, so a failed start is logged and the next one still runs.
 * TakeInitData follows, because it fills a model of DataManager. MakeReady is not part of this
 * walk: Game.Start schedules it for after the first page.
 */
using System;
using System.Collections;
using System.Threading;

public partial class Game
{
    /// <summary>
    /// Folder of the templates that AddRoot loads; it ends with a slash because the file name is
    /// simply appended.
    /// </summary>
    const string Panels = "Assets/IncludeRes/ExportBundle/ui/ab_ui_panel/";

    /// <summary>Every app-wide manager in the order of its start. One that throws is logged and holds up nobody.</summary>
    (string Name, Action Start)[] Managers =>
    [
        ("UIManager", () => AddRoot("UIManager.prefab")),
        ("AvatarInfosRequestTasks", AvatarInfosRequestTasks.Init),
        ("DataManager", DataManager.Instance.Init),
        ("CoroutineManager", CoroutineManager.Instance.Init),
        ("MainThreadDispatcher", () => { _ = MainThread.IsCurrent; }),
        ("OnboardingManager", OnboardingManager.Instance.Init),
        ("InnerSnapshotMgr", InnerSnapshotMgr.Instance.Init),
        ("SystemEventManager", SystemEventManager.Instance.Init),
        ("ResourceDataService", ResourceDataService.Instance.Init),
        ("ShowOffAudioManager", ShowOffAudioManager.Instance.Init),
        ("UnityGlobalConfigManager", UnityGlobalConfigManager.Instance.Init),
        ("QualitySettingMgr", Script.Benchmark.QualitySettingMgr.Instance.Init),
        ("EnvSettingsLoader", () => AddRoot("EnvSettingsLoader.prefab")),
        ("AudioPlay", AudioPlay.Instance.Init),
        ("UnityRedBadgeManager", UnityRedBadgeManager.Instance.Init),
        ("UnityInAppBannerManager", UnityInAppBannerManager.Instance.Init),
        ("UnityGpsLocationManager", UnityGpsLocationManager.Instance.Init),
        ("UnityNetworkStateManager", UnityNetworkStateManager.Instance.Init),
        ("SnapshotService", SnapshotService.Instance.Init),
        ("UnityPbBridgeService", UnityPbBridgeService.Instance.Init),
        ("UnityDeeplinkCheckService", UnityDeeplinkCheckService.Instance.Init),
        ("UnityCommonService", UnityCommonService.Instance.Init),
        ("PrivateChatMgr", PrivateChatMgr.Initialize),
        ("BaiscService", BaiscService.Init),
        ("NetworkStatus", NetworkStatus.Init),
        ("NativeIMManager", NativeIMManager.Instance.Init),
        ("ComputerPerformance", Kivoro.DynamicPerformance.ComputerPerformance.Offer),
        ("DynamicPerformanceManager", static () =>
        {
            // Set before Init so that the answer is there if Init asks for it. It counts the
            // active map squares anew at each call.
            DynamicPerformance.DynamicPerformanceManager.Instance.IsSquareOpen = static () => SquareClusterMgr.Instance.GetActiveCount(SquareMduType.MapSquare) > 0;
            DynamicPerformance.DynamicPerformanceManager.Instance.Init();
        }),
        ("EnvironmentUrl", EnvironmentUrl.LoadGlobalWebImageUrl),
        ("FirebaseMgr", FirebaseMgr.Instance.Init),
        ("BusinessFirebaseTrackHelper", BusinessFirebaseTrackHelper.LoadFbaListFromPrefs),
        ("FloatingOnlineNumManager", FloatingOnlineNumManager.Instance.Init),
        ("DownloaderManager", DownloaderManager.Instance.Init),
        ("DynamicPerformanceService", DynamicPerformanceService.Instance.Init),
        ("LocalBuddyManager", LocalBuddyManager.Instance.Init),
        ("MapSquareService", MapSquareService.Instance.Init),
        ("NewPostService", NewPostService.Instance.Init),
        ("InitResourcesConfig", () => CoroutineUtility.YieldNullAction(InitResourcesConfig)),
        ("UIGMTools", UIGMTools.Listen),
        ("UObjectPools", () => UObjectPools.Instance.OnPoolOverflowRecovery += OnPoolOverflowRecovery),
    ];

    /// <summary>What would hold up a frame when it is first needed, and can be made ready beside them.</summary>
    static void MakeReady()
    {
        // These have a UIType; the two scenes below have none and are named by their path, such as
        // Assets/GameRes/Prefab/Scene/sc_showoff.prefab.
        Array.ForEach(soonNeeded, UIManager.Instance.ReadAhead);
        foreach (string scene in (string[])["sc_room_RoomStart", "sc_showoff"])
            UIManager.Instance.ReadAhead($"Assets/GameRes/Prefab/Scene/{scene}.prefab");
        // On a pool thread, so the frame doesn't wait for the fonts; it must not touch anything
        // bound to the main thread.
        ThreadPool.QueueUserWorkItem(static _ => FontAsset.OpenLastResorts());
        Json.Learn<App.Data.Models.RoomInfoReceiveMsg>();
    }

    /// <summary>
    /// Has no pause between managers: all of them start in one step of the coroutine. The yield
    /// break only makes this an iterator, which does nothing until it is stepped.
    /// </summary>
    public IEnumerator InitMgrs()
    {
        // Reading Managers builds the whole list first, so an Instance named outside a lambda is
        // fetched before the first start runs. One inside a lambda, such as UObjectPools.Instance,
        // is fetched in its turn.
        foreach (var (name, start) in Managers)
            Guard(name, start);
        TakeInitData();
        yield break;
    }

    public static void InitResourcesConfig()
    {
        // ClearUnusedCache reads IsUseSuperLowPrefab to choose which assets to keep.
        ResourcesMgr.IsLowPrefabArea = DynamicPerformanceUtility.GetIsNeedUseLite(out _);
        ResourcesMgr.IsUseSuperLowPrefab = DynamicPerformanceUtility.GetCurrentDeviceLevelIsUseSuperLite();
    }

    // The host's init data came to the start-up, before the features ran.
    static void TakeInitData()
    {
        // Without data from the host no event is broadcast either.
        if (!AppBoot.AppBootTasks.GetNaInitDataTask.UnityInitData_Received)
            return;
        Guard("UnityInitData", () =>
        {
            // The model is filled before the broadcast, so listeners find the new values. If the
            // update throws, Guard logs it and the event isn't sent.
            DataManager.Instance.UnityInitModel.UpdateInitData(AppBoot.AppBootTasks.GetNaInitDataTask.UnityInitData_Consume());
            Messenger.Broadcast(MsgType.UnityInitDataFinishEvent);
        });
    }

    /// <summary>
    /// Loads at once, so the root exists before the next manager starts. A missing template is
    /// shown as a boot failure but not thrown, and the list goes on.
    /// </summary>
    static void AddRoot(string template)
    {
        var root = ResourcesMgr.InstantiateSync(Panels + template);
        if (root == null)
            BootFailure.Show(new InvalidOperationException("there is no " + Panels + template));
        else
            root.KeepAcrossLoads();
    }

    /// <summary>
    /// Covers only the call itself, not work that the action leaves for later. The caller isn't
    /// told of a failure.
    /// </summary>
    static void Guard(string name, Action action)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            YLog.Error(e, name);
        }
    }
}
