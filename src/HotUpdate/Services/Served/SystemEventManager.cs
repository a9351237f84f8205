using System;
using System.Collections;
using System.Collections.Generic;
using Newtonsoft.Json.Linq;

/// <summary>The phone's back key: a sheet on top closes, else the newest handler that returns true has consumed it.</summary>
public class SystemEventManager : Singleton<SystemEventManager>
{
    SystemEventService service;

    public void Init()
    {
        service ??= new();
        service.AddService();
    }

    public void Exit() => service?.RemoveService();

    /// <summary>With a priority, it is asked before all others.</summary>
    [Obsolete("Life.Back takes the handler back by itself", DiagnosticId = "LIFE1")]
    public void AddAction(Func<bool> handler, int priority = 0)
    {
        service ??= new();
        (priority == 0 ? service.HandleActionList : service.HighPriorityHandleActionList).Add(handler);
    }

    public void LetSheetsClose(Func<bool> leave)
    {
        service ??= new();
        service.LeaveSheet = leave;
    }

    public void RemoveAction(Func<bool> handler)
    {
        service?.HandleActionList.Remove(handler);
        service?.HighPriorityHandleActionList.Remove(handler);
    }
}

public class SystemEventService
{
    public readonly List<Func<bool>> HandleActionList = [], HighPriorityHandleActionList = [];

    /// <summary>Closes what lies over a page.</summary>
    public Func<bool> LeaveSheet;

    public void AddService() => NativeManager.AddNativeService(ServiceConstant.SystemEventService, _OnHandle);

    public void RemoveService() => NativeManager.RemoveNativeService(ServiceConstant.SystemEventService);

    IEnumerator _OnHandle(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        _ = JObject.Parse(Json.TextOf(request.param));
        if (request.action == "keypressBack")
            result.Value = new Dictionary<string, bool> { ["handleBack"] = Ask(HighPriorityHandleActionList) || LeaveSheet?.Invoke() == true || Ask(HandleActionList) };
        yield return null;
    }

    // A handler may take any number of them away.
    static bool Ask(List<Func<bool>> handlers)
    {
        for (int i = handlers.Count - 1; i >= 0; i = Math.Min(i, handlers.Count) - 1)
            if (handlers[i]())
                return true;
        return false;
    }
}
