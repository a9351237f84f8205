/*
 * Carries out the commands of the host and of inner scenes: ExecuteCommand marks the queue busy,
 * notes the entry in front and passes both to Execute, which picks a handler. A handler that
 * changes pages alters Stack first, then starts a state machine from the old entry to the new one,
 * whose end is handled by SwitchSceneCallback. Commands that need no switch, or are refused, must
 * still end in Free, or _isProcessing stays set. Container ids wait in _containersNeedComplete
 * from the end of a switch until the entry is visible and the host has been told.
 */
using System;

namespace HotUpdate.Application.NAModuleManage;

// How each command is carried out.
public partial class NAModuleMgr
{
    struct SceneActive
    {
        public string containerId;
    }

    /// <summary>A failure reaches the caller, with the queue free again.</summary>
    public void ExecuteCommand(IModuleCommand command)
    {
        _isProcessing = true;
        try
        {
            // Current is read before any handler changes the stack, so from is the entry being
            // left.
            Execute(command, Current);
        }
        catch (Exception e)
        {
            Free();
            YLog.Error(e.ToString());
            throw;
        }
    }

    void Execute(IModuleCommand command, NABaseModuleEntry from)
    {
        switch (command)
        {
            case ContainerCreateMsg create:
                Open(create, from);
                break;
            // Moves no container; it only frees the queue.
            case ContainerPopToMainMsg:
                Free();
                break;
            case ContainerResumeMsg resume:
                Resume(resume, from);
                break;
            case ContainerPauseMsg pause:
                // Once B is in front, a pause for A that comes late must not hide B.
                if (IsCurrent(pause.ContainerId))
                    Stack.CurrentContainer.OnPause();
                Free();
                break;
            // Without a page to return to, the empty container takes its place.
            case ContainerCloseMsg { PreviousContainerId: null or "" } close:
                CloseToEmpty(close, from);
                break;
            case ContainerCloseMsg close:
                if (IsCurrent(close.ContainerId))
                    CloseTo(close.PreviousContainerId, close, from);
                else
                    Refuse("___ module stack on finish error: does not close current container");
                break;
            case ContainerPreResumeMsg preResume:
                PreResume(preResume, from);
                break;
            case InnerModulePushMsg push:
                Push(push, push.SceneName, push.Params, from, replaces: false);
                break;
            case InnerModuleReplaceMsg replace:
                Push(replace, replace.SceneName, replace.Params, from, replaces: true);
                break;
            case InnerModulePopMsg:
                Pop(command, from);
                break;
            default:
                Refuse("Unhandled command type: " + command.GetType().Name);
                break;
        }
    }

    bool IsCurrent(string containerId) => Stack.CurrentContainer?.ContainerId == containerId;

    void Free()
    {
        _stateMachine = null;
        _isProcessing = false;
    }

    /// <summary>
    /// Unlike with a throw, the caller of ExecuteCommand sees no failure.
    /// </summary>
    void Refuse(string error)
    {
        Free();
        YLog.Error(error);
    }

    void Switch(SwitchSceneType type, NABaseModuleEntry from, NABaseModuleEntry to, IModuleCommand command, Action callback)
    {
        // Kept before Start, so that a callback run within Start can clear the field for good.
        _stateMachine = new NASwitchModuleStateMachine(type, from, to, command, callback);
        _stateMachine.Start();
    }

    /// <summary>A switch has ended. The host is told of the container when it next resumes.</summary>
    public void SwitchSceneCallback(bool triggerByContainer, string containerId)
    {
        Free();
        // Inner switches pass false, as the host's page stays the same.
        if (triggerByContainer)
            _containersNeedComplete.Add(containerId);
    }

    public void ContainerResumeComplete(string containerId)
    {
        YLog.Debug("___ module stack container active: " + containerId);
        NativeManager.SendNativeService("NSceneLifecycleService", "onSceneActived", new SceneActive { containerId = containerId });
    }

    /// <summary>
    /// Remove answers true only for an id still waiting, so a resume with no switch before it tells
    /// the host nothing. A put-off entry leaves its id waiting until CaughtUp.
    /// </summary>
    void ReportResumed(string containerId)
    {
        // Of what is put off there is nothing to see yet.
        if (!Current.IsPutOff && _containersNeedComplete.Remove(containerId))
            ContainerResumeComplete(containerId);
    }

    /// <summary>An entry that was put off has begun.</summary>
    internal void CaughtUp(NABaseModuleEntry entry)
    {
        // An entry that caught up behind another page, or only as far as Resume, isn't on screen,
        // so nothing is reported.
        if (entry == Current && entry.State == ModuleEntryState.Visiable)
            ReportResumed(Stack.CurrentContainer.ContainerId);
    }

    void Open(ContainerCreateMsg command, NABaseModuleEntry from)
    {
        // The id is the key in the stack, and an empty one means no page in a close command.
        if (string.IsNullOrEmpty(command.ContainerId))
            throw new ArgumentException($"a page needs a ContainerId: {command.SceneName}");
        var entry = CreateModule(command.SceneName, command.Params, command.ContainerId);
        if (entry == null)
        {
            Free();
            return;
        }
        // Fetched before OpenContainer overwrites the id; its entries leave once the switch from
        // the old entry has been started.
        Stack.TryGetContainer(command.ContainerId, out var replaced);
        Stack.OpenContainer(new(command.ContainerId, entry, entry.SceneName()));
        Switch(SwitchSceneType.Push, from, entry, command, () => SwitchSceneCallback(true, command.ContainerId));
        replaced?.LeaveAll();
    }

    void Resume(ContainerResumeMsg command, NABaseModuleEntry from)
    {
        string id = command.ContainerId;
        if (IsCurrent(id))
        {
            // OnResume settles IsPutOff, which ReportResumed reads, so it has to come first.
            Stack.CurrentContainer.OnResume();
            ReportResumed(id);
        }
        else if (Stack.TryGetContainer(id, out var container))
        {
            Stack.SwitchToContainer(id);
            Switch(SwitchSceneType.Switch, from, container.CurrentModule(), command, () =>
            {
                // The id has to be waiting before ReportResumed can remove it, and the entry is
                // made visible in between.
                SwitchSceneCallback(true, id);
                container.OnResume();
                ReportResumed(id);
            });
            YLog.Debug($"___ module stack on Resume: from{from.SceneName()}to{container.CurrentModule().SceneName()}");
        }
        Free();
        YLog.Debug("___ module stack on resume:" + from.SceneName());
    }

    void CloseToEmpty(ContainerCloseMsg command, NABaseModuleEntry from)
    {
        if (from.SceneName() == "Empty")
        {
            Free();
            YLog.Debug("___ module stack on finish: fromEmptytoEmpty");
        }
        else if (IsCurrent(command.ContainerId))
        {
            CloseTo(NAContainerStack.EmptyModuleContainerId, command, from);
        }
        else
        {
            // A page behind: its entries leave, and enter anew should the page come back.
            Free();
            if (Stack.TryGetContainer(command.ContainerId, out var container))
                container.LeaveAll();
        }
    }

    void CloseTo(string containerId, IModuleCommand command, NABaseModuleEntry from)
    {
        // Kept because CloseToContainer changes CurrentContainer. Closing B with A as previous
        // drops B, switches to A's top entry and lets B's entries leave; A then waits for its
        // onResume to become visible and be reported.
        var closed = Stack.CurrentContainer;
        var container = Stack.CloseToContainer(containerId);
        if (container == null)
        {
            Free();
            return;
        }
        Switch(SwitchSceneType.Pop, from, container.CurrentModule(), command, () => SwitchSceneCallback(true, containerId));
        // The empty container stays in the map, so its entry stays too.
        if (closed.ContainerId != NAContainerStack.EmptyModuleContainerId)
        {
            closed.LeaveAll();
            // A closed page is no longer in the map to be resumed, so its pending report is
            // dropped.
            _containersNeedComplete.Remove(closed.ContainerId);
        }
        YLog.Debug($"___ module stack on finish: from{from.SceneName()}to{container.CurrentModule().SceneName()}");
    }

    void PreResume(ContainerPreResumeMsg command, NABaseModuleEntry from)
    {
        string id = command.ContainerId;
        if (IsCurrent(id))
        {
            // Already in front, it needs no switch, only the mark that lets the next resume report
            // it.
            SwitchSceneCallback(true, id);
            YLog.Debug("___ module stack on preResume: The container to be restored has already been active");
        }
        else if (Stack.TryGetContainer(id, out var container))
        {
            Stack.SwitchToContainer(id);
            // Unlike in Resume, the callback doesn't make the entry visible; that is left to an
            // onResume.
            Switch(SwitchSceneType.Switch, from, container.CurrentModule(), command, () => SwitchSceneCallback(true, id));
            YLog.Debug($"___ module stack on preResume: from{from.SceneName()}to{container.CurrentModule().SceneName()}");
        }
        else
        {
            Refuse("___ module stack on preResume error: The container to be restored does not exist");
        }
    }

    void Push(IModuleCommand command, string sceneName, string parameters, NABaseModuleEntry from, bool replaces)
    {
        var entry = CreateModule(sceneName, parameters, null);
        if (entry == null || !Stack.CanPushModule())
        {
            Refuse($"___ module stack on {(replaces ? "replace" : "push")} error: {from.SceneName()}to{entry?.SceneName()}");
            return;
        }
        // The only entry of a page stays below its replacement.
        bool takesPlace = replaces && Stack.CanPopModule();
        // From A, B a replace by C gives A, C as InnerReplace; from A alone it gives A, C as Push.
        // B must go before C is added, or the pop would take C.
        if (takesPlace)
            Stack.PopModule();
        Stack.PushModule(entry);
        Switch(takesPlace ? SwitchSceneType.InnerReplace : SwitchSceneType.Push, from, entry, command, () => SwitchSceneCallback(false, null));
        YLog.Debug($"___ module stack on push: from{from.SceneName()}to{entry.SceneName()}");
    }

    void Pop(IModuleCommand command, NABaseModuleEntry from)
    {
        if (!Stack.CanPopModule())
        {
            Refuse("___ module stack on pop error: " + from.SceneName());
            return;
        }
        Stack.PopModule();
        // Read after the pop, so it is the entry below from.
        var to = Current;
        Switch(SwitchSceneType.Pop, from, to, command, () => SwitchSceneCallback(false, null));
        YLog.Debug($"___ module stack on pop: from{from.SceneName()}to{to.SceneName()}");
    }
}
