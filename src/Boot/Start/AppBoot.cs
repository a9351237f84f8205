/*
 * Sets up the process, starts the boot state machine and then keeps shared work moving each frame.
 * Awake leads to LogicOfOriginalAwake, which claims Instance and runs Init and then DoStart; the
 * order matters because DoStart reads the ApkConf that Init loads. Update drives tasks, native
 * messages and main-thread calls, watches the window size and announces the end of the start-up.
 * Static members hold what the start-up has read, for code that has no reference to the instance.
 */
using System;
using System.Collections;
using System.Globalization;
using Engine;
using framework.common;
using KivoroFramework.Task;
using KivoroFramework.TaskControl;

namespace AppBoot;

/// <summary>The first code of the system that runs. Starts everything, then drives what the start-up owns once a frame.</summary>
[UpdateOrder(-1000)]
public partial class AppBoot : Behaviour
{
    public const string UnityContainerMgrInitFinish = "UnityContainerMgrInitFinish";
    public const int LoadingThreadPriority = 4;
    public const string PrefixHotDllsGroup = "Assets/HybridCLRData/Dlls/";

    /// <summary>
    /// Static state outlives a single run in one process, so this puts it back. The exception
    /// handler is taken off because Init adds it each time and it would otherwise log twice.
    /// </summary>
    static AppBoot() => TestReset.Register(static () =>
    {
        Instance = null;
        EarlyHideNaLoading = true;
        ResourceVersionInfo = default;
        DownloadSuccessCallBack = DownloadFailCallBack = null;
        HotUpdateManifest = null;
        AppDomain.CurrentDomain.UnhandledException -= OnUnhandledException;
    });

    public static AppBoot Instance { get; private set; }

    /// <summary>The start-up itself starts the module container and hides the host's cover.</summary>
    public static bool EarlyHideNaLoading { get; set; } = true;

    public static AppConf HotUpdateConf;

    /// <summary>Addresses of the catalogues; empty until read.</summary>
    public static AppBootStateMachine.HotUpdateUrl ResourceVersionInfo;

    public static IEnumerator DownloadSuccessCallBack, DownloadFailCallBack;

    /// <summary>Code modules; null until read.</summary>
    public static DllManifest HotUpdateManifest;

    [Runtime] public AppBootstrapDebugConfig DebugConfig;
    [Runtime] public bool GameLaunchSMFinished;

    /// <summary>The loading picture.</summary>
    public SceneObject uiRoot;

    /// <summary>The window has another size.</summary>
    [Runtime] public Action ScreenResolutionChange;

    /// <summary>Once, in a frame after the start-up's last step; also for a listener that comes late.</summary>
    public event Action AppBootStateMachineFinishedCb;

    /// <summary>
    /// The priority found before DoStart changed it; ChangeBackgroundLoadingPriorityToDefault is of
    /// use only after that.
    /// </summary>
    int _defaultThreadPriority;
    (int Width, int Height) _curScreen;
    bool _updated, _isAppBootStateMachineFinishedCbCalled;

    public AppConf ApkConf { get; set; }

    /// <summary>
    /// Looks for an existing instance before making an object, so a second call logs and returns
    /// null instead of reaching the exception in LogicOfOriginalAwake.
    /// </summary>
    public static AppBoot CreateInstance()
    {
        if (Instance != null)
        {
            YLog.Error("Fatal error! AppBoot.Instance already exists.");
            return null;
        }
        return new SceneObject("AppBoot").Add<AppBoot>();
    }

    void Awake()
    {
        Log.Debug($"AppBoot.Awake {Time.Frame} {Time.SinceStart}");
        LogicOfOriginalAwake();
    }

    public IEnumerator AvoidInitialTwoFrames()
    {
        for (int i = 0; i < 5; i++)
            yield return null;
        LogicOfOriginalAwake();
    }

    void LogicOfOriginalAwake()
    {
        if (Instance != null)
        {
            const string message = "Fatal error! AppBoot.Instance already exists.";
            YLog.Error(message);
            throw new InvalidOperationException(message);
        }
        SceneObject.KeepAcrossLoads();
        // Set before Init and DoStart, because code they start, such as the package launcher,
        // reads Instance.
        Instance = this;
        Init();
        DoStart();
    }

    void Init()
    {
        // Comes first, since marks made before the stopwatch exists are lost.
        if (!APIEnvironmentUtility.IsOnlineEnvironment())
            Stopwatch_Start();
        Stopwatch_Mark_Log("AppBoot Start");
        Stopwatch_MarkSub($"Time.realtimeSinceStartup: {Time.SinceStart}");
        Log.Debug("Raw env is " + APIEnvironmentUtility.GetRawEnv());
        UseOneCulture();
        ApkConf = AppConf.Load();
        Stopwatch_MarkSub("Resources.Load<AppConf>(\"AppConf\") finish");
        if (ApkConf.viewEnable && !APIEnvironmentUtility.IsOnlineEnvironment())
            Others.Others.SetSink(static (key, value) => Log.Debug($"{key}: {value}"));
        // A named method and not a lambda, so that the test reset can remove the same handler.
        AppDomain.CurrentDomain.UnhandledException += OnUnhandledException;
    }

    /// <summary>Numbers and dates look the same on every device.</summary>
    static void UseOneCulture()
    {
        var culture = CultureInfo.GetCultureInfo("en-US");
        // The defaults serve other threads and the next line serves the current one; both are
        // needed. On a device set to German, 1.5 is still written "1.5" and not "1,5".
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.DefaultThreadCurrentUICulture = culture;
        CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = culture;
    }

    void DoStart()
    {
        Stopwatch_Mark("AppBoot DoStart(). Caching.compressionEnabled: False");
        // Has to be read before the next line, or the value to return to would be
        // LoadingThreadPriority itself.
        _defaultThreadPriority = Runtime.LoadingPriority;
        ChangeBackgroundLoadingPriority(LoadingThreadPriority);
        Stopwatch_Mark("AppBootTasks start");
        AppBootTasks.AppBootTasks.Start();
        Stopwatch_Mark($"AppBootStateMachine create, enableHybridClR is {ApkConf.enableHybridClR}");
        new AppBootStateMachine.AppBootStateMachine().Start();
    }

    public void ChangeBackgroundLoadingPriorityToDefault() => ChangeBackgroundLoadingPriority(_defaultThreadPriority);

    void ChangeBackgroundLoadingPriority(int priority)
    {
        int old = Runtime.LoadingPriority;
        Runtime.LoadingPriority = priority;
        Stopwatch_MarkSub_Log($"Change Application.backgroundLoadingPriority from {old} to {priority}");
    }

    void Update()
    {
        if (!_updated)
        {
            _updated = true;
            Stopwatch_MarkSub("AppBoot first Update");
        }
        GlobalTask.Update();
        NativeManager.Update();
        MainThreadCaller.Update();
        WatchSize();
        TaskManager.Instance.Update();
        // Last, so listeners run after this frame's tasks and calls have been handled.
        TellFinished();
    }

    // In a wide window the height decides how large the phone app's things are.
    void WatchSize()
    {
        if (_curScreen == (Screen.Width, Screen.Height))
            return;
        // The stored size is (0, 0) before the first frame, so the first real size is only noted.
        // A later change from 1080 x 1920 to 1920 x 1080 raises the event once.
        bool first = _curScreen == default;
        _curScreen = (Screen.Width, Screen.Height);
        if (!first)
            ScreenResolutionChange?.Invoke();
    }

    void TellFinished()
    {
        // While nobody listens the flag stays unset, so the check is repeated each frame until a
        // listener arrives.
        if (_isAppBootStateMachineFinishedCbCalled || !AppBootStateMachine.AppBootStateMachine.HasFinished || AppBootStateMachineFinishedCb == null)
            return;
        // Set before the call, so a listener that throws is not called again in the next frame.
        // The exception is logged and the rest of Update's work goes on.
        _isAppBootStateMachineFinishedCbCalled = true;
        try
        {
            AppBootStateMachineFinishedCb();
        }
        catch (Exception e)
        {
            YLog.Error(e.ToString());
        }
    }

    void LateUpdate() => GlobalTask.LateUpdate();

    void OnDestroy() => Stopwatch_Mark_Log("AppBoot.OnDestroy");

    /// <summary>Starts the features' module container and tells the host to take its cover away.</summary>
    public static void InitUnityContainerMgr()
    {
        Instance.Stopwatch_MarkSub_Log("GameNAMgr.InitByReflection begin");
        // Class and method are found by these texts, so renaming either one breaks the call
        // without a compile error.
        MainModule.Call(MainModule.Find(), "HotUpdate.Application.NAModuleManage.GameNAMgr", "InitByReflection");
        Instance.Stopwatch_MarkSub_Log("GameNAMgr.InitByReflection end");
        // The host is told only after the container has been initialised, so its cover isn't taken
        // away too early.
        NativeManager.SendNativeEvent(UnityContainerMgrInitFinish);
        NativeManager.SendNativeEvent("FirstScreenLoadingCompleted");
        // Without a service bus this call is skipped, while the two events above are still sent.
        // Progress 1 is sent as 100.
        UnityNABridge.Instance.ServiceBus?.CallService("WidgetService", "loading_widget", new LoadingParam("", 1, LoadingType.hide), "");
    }

    public void ShowUI() => uiRoot.SetActive(true);

    public void HideUI() => uiRoot.SetActive(false);

    /// <summary>
    /// Only logs; it does nothing to keep the process alive.
    /// </summary>
    public static void OnUnhandledException(object sender, UnhandledExceptionEventArgs args) =>
        YLog.Error("AppXboot OnUnhandledException\n" + args.ExceptionObject);

    /// <summary>Nothing needs it where code is compiled ahead.</summary>
    public static void LoadMetadataForAOTAssembly(byte[] bytes) { }
}
