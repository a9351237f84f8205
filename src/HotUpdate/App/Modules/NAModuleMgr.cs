using System;
using System.Collections.Generic;
using System.Reflection;

namespace HotUpdate.Application.NAModuleManage;

/// <summary>
/// Keeps the pages: which entry serves which scene, the containers, and a queue of commands from the host and the features
/// that run one at a time.
/// </summary>
public partial class NAModuleMgr : Singleton<NAModuleMgr>
{
    readonly HashSet<string> _containersNeedComplete = [];
    readonly Queue<IModuleCommand> _commandQueue = [];
    readonly Dictionary<string, Type> _moduleTypeDic = [];
    NASwitchModuleStateMachine _stateMachine;
    bool _start, _isProcessing;

    public GameNAReceiver Service { get; private set; }

    public NAContainerStack Stack { get; private set; }

    NABaseModuleEntry Current => Stack?.CurrentContainer?.CurrentModule();

    protected override void InitInstance()
    {
        AppEntry.RegisterUpdate(OnUpdate);
        Service = new GameNAReceiver();
        Stack = new NAContainerStack();
        ResourcesMgr.SetGetCurrentModuleEntryCb(GetCurrentModuleUniqueIdentifier);
    }

    public void Start() => _start = true;

    public void RegisterModule(string sceneName, Type moduleType) => _moduleTypeDic[sceneName] = moduleType;

    /// <summary>An unknown name gives the fault page. Null when the entry can't be made.</summary>
    public NABaseModuleEntry CreateModule(string sceneName, string jsonParams, string containerId)
    {
        if (!_moduleTypeDic.TryGetValue(sceneName ?? "", out var type))
        {
            YLog.Error(sceneName + " is not registered.");
            RegisterModule(sceneName ?? "", type = typeof(DefaultFaultModuleEntry));
        }
        try
        {
            return Activator.CreateInstance(type, sceneName, jsonParams, containerId) as NABaseModuleEntry;
        }
        catch (Exception e)
        {
            YLog.Error($"moduleType : {type}");
            YLog.Error($"{(e as TargetInvocationException)?.InnerException ?? e}   \n sceneName:{sceneName} \n  jsonParams : {jsonParams}");
            return null;
        }
    }

    public void EnqueueCommand(IModuleCommand command)
    {
        _commandQueue.Enqueue(command);
        TryExecuteCommand();
    }

    public void TryExecuteCommand()
    {
        if (_start && !_isProcessing && _commandQueue.TryDequeue(out var command))
            ExecuteCommand(command);
    }

    /// <summary>What waited behind a command begins here, one a frame.</summary>
    public void OnUpdate()
    {
        TryExecuteCommand();
        _stateMachine?.Update();
    }

    /// <summary>The current entry, when it is a T.</summary>
    public T CurrentModule<T>() where T : class => Current as T;

    public string GetCurrentModuleUniqueIdentifier() => Current?.UniqueIdentifier;

    /// <summary>Steps are no longer put off: the entry in front catches up.</summary>
    public void OnUnityEngineReady() => Current?.UpdateOnEngineReady();
}
