using System;
using System.Threading;

namespace HotUpdate.Application.NAModuleManage;

/// <summary>
/// Serves one page of the host: enter, resume, visible, invisible, pause, exit. Until the program and the host are ready the steps
/// are only remembered, and then caught up with.
/// </summary>
public abstract partial class NABaseModuleEntry
{
    static int _lastSceneNumber;
    static uint _uniqueIdGen;

    readonly uint _uniqueId = ++_uniqueIdGen;
    string _uniqueIdentifier;

    protected string _sceneId, _containerId, _sceneName, JsonParams;

    /// <summary>What it was lit with when another page came in front.</summary>
    (CurrentScene, RenderEnvironment)? light;

    /// <summary>For whom it was opened: what it has left to say when it leaves is theirs.</summary>
    ExecutionContext begun;

    /// <summary>The steps are put off; still true while they are caught up with.</summary>
    protected bool _needLoadTag;

    protected ModuleEntryState _moduleEntryState;

    protected NABaseModuleEntry(string sceneName, string jsonParams, string containerId)
    {
        (_sceneName, JsonParams, _containerId) = (sceneName, jsonParams, containerId);
        _sceneId = CreateSceneID(sceneName);
        LogStep("OnCreate", " params:" + jsonParams);
    }

    /// <summary>Names what the entry loads, so that it goes with it.</summary>
    public string UniqueIdentifier => _uniqueIdentifier ??= $"{_containerId}_{_uniqueId}";

    public ModuleEntryState State => _moduleEntryState;

    internal bool IsPutOff => _needLoadTag;

    /// <summary>It has left and must enter again before anything else.</summary>
    internal bool HasExited { get; private set; }

    /// <summary>From each entering until it has left.</summary>
    protected internal Lifetime Life { get; private set; } = new();

    public string CreateSceneID(string sceneName) => $"{sceneName}_{++_lastSceneNumber}";

    public string SceneName() => _sceneName;

    public string GetContainerId() => _containerId;

    public abstract void OnEnter();
    public abstract void OnResume();
    public abstract void OnPause();
    public abstract void OnExit();

    public virtual void OnVisible()
    {
        SkinEntityMgr.Instance.ResetRenderScale();
        LogStep("OnVisible");
        Messenger.Broadcast(MsgType.SceneVisible, _sceneName, true);
    }

    public virtual void OnInvisible()
    {
        LogStep("OnInvisible");
        Messenger.Broadcast(MsgType.SceneVisible, _sceneName, false);
    }

    /// <summary>The one way to move an entry. One that was put off catches up with the state instead of doing the single step.</summary>
    public void UpdateModuleState(bool needLoadTag, ModuleEntryState state, Action defaultAction)
    {
        _moduleEntryState = state;
        bool isPutOff = needLoadTag || !hasEntered && !HasTemplates();
        try
        {
            if (isPutOff)
                return;
            if (_needLoadTag)
                CatchUp();
            else
                AsBegun(defaultAction ?? (static () => { }));
        }
        finally
        {
            _needLoadTag = isPutOff;
        }
    }

    public void UpdateOnEngineReady()
    {
        if (!hasEntered && !HasTemplates())
            return;
        try
        {
            CatchUp();
        }
        finally
        {
            _needLoadTag = false;
            NAModuleMgr.Instance.CaughtUp(this);
        }
    }

    void CatchUp()
    {
        if (_moduleEntryState >= ModuleEntryState.Initialized)
            Enter();
        if (_moduleEntryState >= ModuleEntryState.Resume)
            Resume();
        if (_moduleEntryState >= ModuleEntryState.Visiable)
            OnVisible();
    }

    internal void Enter()
    {
        HasExited = false;
        hasEntered = true;
        begun = ExecutionContext.Capture();
        if (Life.HasEnded)
            Life = new();
        light = null;
        EnvSettingsLoader.Begin();
        OnEnter();
    }

    internal void Resume()
    {
        if (light is { } own)
            EnvSettingsLoader.Now = own;
        light = null;
        OnResume();
    }

    internal void Pause()
    {
        light = EnvSettingsLoader.Now;
        OnPause();
    }

    /// <summary>Once for every time it entered. What it loaded goes in any case.</summary>
    public void AllOnExitLogic()
    {
        if (HasExited)
            return;
        HasExited = true;
        AsBegun(Exit);
        begun = null;
    }

    void AsBegun(Action step)
    {
        if (begun == null)
            step();
        else
            ExecutionContext.Run(begun, static step => ((Action)step)(), step);
    }

    void Exit()
    {
        try
        {
            OnExit();
        }
        catch (Exception e)
        {
            YLog.Error($"OnExit Exception e: {e}");
        }
        Life.End();
        ResourcesMgr.OnModuleExist(UniqueIdentifier);
    }

    /// <summary>The last step, as far as the entry had really begun.</summary>
    internal void Leave()
    {
        bool isReal = GameNAMgr.RealExcuteFlag;
        _moduleEntryState = ModuleEntryState.None;
        hasEntered = false;
        if (isReal && !_needLoadTag)
            AllOnExitLogic();
        HasExited = true;
        Life.End();
        _needLoadTag = !isReal;
        LogStep("OnExit");
    }

    internal void LogStep(string step, string more = "") =>
        NativeUtil.LogService($"[ModuleEntry LifeCycle]-[{step}]:{GetType().Name}{more}");
}
