/*
 * Drives the features each frame and frees unused assets in turn. GameLoader adds this to a scene
 * object; Awake sets the instance and the state machine, and Update then steps the worlds,
 * AppEntry, the audio and the unload timer in that order. OnPoolOverflowRecovery, subscribed in
 * the manager list, shortens that timer. OnDestroy unsubscribes before it releases the worlds.
 */
using System;

/// <summary>The features' main loop: worlds, then the callbacks of <see cref="AppEntry"/>, then unloading every 20 seconds.</summary>
public partial class Game : Behaviour
{
    const float UnloadInterval = 20, SoonUnload = 0.1f;

    public static Fsm<Game> gameFsm;

    /// <summary>
    /// Seconds left until the next unload. It starts at 0, so the first Update already unloads.
    /// </summary>
    float unloadAssetTime;
    bool forceUnloadFlag;

    /// <summary>
    /// Static state outlives a Game, so it is cleared here between tests.
    /// </summary>
    static Game() => TestReset.Register(static () =>
    {
        instance = null;
        gameFsm = null;
        ForgetWorlds();
    });

    public static Game instance { get; private set; }

    /// <summary>Seconds that pooled user objects stay.</summary>
    public static float UserPoolCacheTime => DynamicPerformanceUtility.GetCurrentDeviceLevel() == DeviceLevel.Low ? 3 : 10;

    void Awake()
    {
        instance = this;
        gameFsm = Fsm<Game>.Create(this);
        FsmGameState.CreateState(gameFsm);
        if (!APIEnvironmentUtility.IsOnlineEnvironment())
            SceneObject.Add<UIDebug>();
    }

    void Update()
    {
        DoUpdateWorld(Time.Delta);
        AppEntry.Update(Time.Delta);
        ShowOffAudioManager.Instance.OnUpdate(Time.Delta);
        UnloadInTurn(Time.Delta);
    }

    void FixedUpdate() => AppEntry.FixedUpdate();

    void LateUpdate() => AppEntry.LateUpdate();

    void OnPause(bool pause) => AppEntry.OnApplicationPause(pause);

    void OnFocus(bool focus) => AppEntry.OnApplicationFocus(focus);

    void OnQuit()
    {
        AppEntry.OnApplicationQuit();
        if (YooAssetLauncher.instance != null)
            YooAssetLauncher.instance.Release();
    }

    void OnDestroy()
    {
        try
        {
            // The pools' event would otherwise keep this object alive and go on calling it.
            if (UObjectPools.Instance is { } pools)
                pools.OnPoolOverflowRecovery -= OnPoolOverflowRecovery;
            ReleaseWorlds();
            AppEntry.Destroy();
        }
        catch (Exception e)
        {
            YLog.Error("OnDestroy Error:" + e.Message);
        }
    }

    void UnloadInTurn(float deltaTime)
    {
        unloadAssetTime -= deltaTime;
        if (unloadAssetTime > 0)
            return;
        // Set afresh, not added to, so a long frame doesn't bring the next unload closer.
        unloadAssetTime = UnloadInterval;
        if (forceUnloadFlag)
        {
            // After an overflow this one turn does the fuller unload; later turns go back to
            // bundles only.
            ResourcesMgr.UnloadUnusedAndGc(false);
            forceUnloadFlag = false;
        }
        else
        {
            ResourcesMgr.YooAssetUnloadUnusedBundle();
        }
    }

    /// <summary>The pools have dropped objects: what they held can leave memory soon.</summary>
    public void OnPoolOverflowRecovery()
    {
        forceUnloadFlag = true;
        // Min only ever shortens the wait: 12 seconds become 0.1, but 0.05 stays, so repeated
        // overflows can't put the unload off.
        unloadAssetTime = Math.Min(unloadAssetTime, SoonUnload);
    }

    /// <summary>Pooled user objects go by their own time.</summary>
    public static void ForceUnLoadAssetForUserPool() { }
}
