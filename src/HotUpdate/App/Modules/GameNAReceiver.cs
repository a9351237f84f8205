/*
 * Stands between the host's messages and NAModuleMgr. Init starts the manager and registers the
 * handlers; after that a service call is parsed by Read and queued, and for three actions the
 * coroutine stays open until InnerSceneLoadComplete reports that very command or the checks run
 * out. The two sides meet in _finishedCommand, which the Messenger listener writes and the
 * coroutine polls. Application state events take a shorter way: they are broadcast under a message
 * number, without their body.
 */
using System;
using System.Collections;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Application.NAModuleManage;

/// <summary>Turns the host's page calls into commands. Calls that switch pages are answered when the new page is up.</summary>
public partial class GameNAReceiver : Singleton<GameNAReceiver>
{
    public const string ModuleServiceName = "UnitySceneStackService";
    public const string OnActionCreate = "onCreate";
    public const string OnActionResume = "onResume";
    public const string OnActionPause = "onPause";
    public const string OnActionFinish = "onFinish";
    public const string OnPopToMain = "onPopToMain";
    public const string OnActionPreResume = "onPreResume";
    /// <summary>
    /// ContainerResumeComplete in NAModuleMgr writes this text and the next out itself, so a change
    /// has to be made in both places.
    /// </summary>
    public const string NativeSceneLifecycleService = "NSceneLifecycleService";
    public const string NativeServiceActionSceneActive = "onSceneActived";

    /// <summary>
    /// The loop counts from 1 while below this, so a call waits at most nine yields, not ten.
    /// </summary>
    const int MostChecks = 10;

    IModuleCommand _finishedCommand;

    public void Init()
    {
        // Started first, so that a command arriving once the service is registered finds the
        // manager running.
        NAModuleMgr.Instance.Start();
        Messenger.AddListener<IModuleCommand>(MsgType.InnerSceneLoadComplete, InnerSceneLoadComplete);
        NativeManager.AddNativeService(ModuleServiceName, OnReceiveNativeContainerMessage);
        NativeManager.AddNativeEvent("TLApplicationWillResignActive", OnApplicationWillResignActive);
        NativeManager.AddNativeEvent("TLApplicationDidBecomeActive", OnApplicationDidBecomeActive);
        NativeManager.AddNativeEvent("TLApplicationDidEnterBackground", OnApplicationDidEnterBackGround);
    }

    public void InnerSceneLoadComplete(IModuleCommand command)
    {
        YLog.Debug("___ module stack load complete: " + command?.GetType().Name);
        // Holds just the latest one; null matches no waiting command.
        _finishedCommand = command;
    }

    public IEnumerator OnReceiveNativeContainerMessage(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        // JSON null arrives as a token, not as a C# null, so both are replaced before the
        // parameters are read.
        if (request.param is null or { Type: JTokenType.Null })
            request.param = new JObject();
        YLog.Debug($"___ module stack {request.action} {request.param}");
        SafeFindBgCamera.TryFindAndActivate(out _);
        SkinEntityMgr.Instance.ResetRenderScaleCancelInvoke();
        var command = Read(request);
        if (command == null)
            yield break;
        command.Request = request;
        NAModuleMgr.Instance.EnqueueCommand(command);
        if (request.action is not (OnActionCreate or OnActionFinish or OnActionPreResume))
            yield break;
        // Compared by reference, as two commands with equal fields are still two calls. One
        // finished during enqueuing needs no yield; one never reported is answered after the
        // ninth.
        for (int check = 1; !ReferenceEquals(_finishedCommand, command) && check < MostChecks; check++)
            yield return null;
    }

    static IModuleCommand Read(in ServiceBusCaller.Request request)
    {
        try
        {
            return request.action switch
            {
                OnActionCreate => Json.Read<ContainerCreateMsg>(request.param),
                OnActionResume => Json.Read<ContainerResumeMsg>(request.param),
                OnActionPause => Json.Read<ContainerPauseMsg>(request.param),
                OnActionFinish => Json.Read<ContainerCloseMsg>(request.param),
                OnActionPreResume => Json.Read<ContainerPreResumeMsg>(request.param),
                OnPopToMain => new ContainerPopToMainMsg { JsonStr = Json.Write(request.param) },
                _ => null,
            };
        }
        catch (Exception e)
        {
            // Thrown on after logging, so the coroutine stops before anything is queued.
            YLog.Error(e.ToString());
            throw;
        }
    }

    public void OnApplicationWillResignActive(JToken body) => Tell(MsgType.ApplicationWillResignActive, "will resign active");

    public void OnApplicationDidBecomeActive(JToken body) => Tell(MsgType.ApplicationDidBecomeActive, "did become active");

    public void OnApplicationDidEnterBackGround(JToken body) => Tell(MsgType.ApplicationDidEnterBackGround, "did enter background");

    static void Tell(int message, string what)
    {
        YLog.Debug("Application " + what);
        Messenger.Broadcast(message);
    }
}
