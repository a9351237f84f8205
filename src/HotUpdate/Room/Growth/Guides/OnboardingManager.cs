/*
 * Keeps guides by name, builds their steps and starts them. The Begin methods drop an older guide
 * of the same name, make and register a fresh one, put it in CurrentProcess and start it. Panels
 * then find a running guide through getters that give null unless it is in progress. Callbacks
 * note in the room data that a guide isn't needed any more, when it ends or is postponed. A logout
 * empties the registry.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace KivoroFramework;

/// <summary>The guides that lead somebody through a new feature. Panels ask for theirs, and lead on while it is in progress.</summary>
public class OnboardingManager : Singleton<OnboardingManager>
{
    public const string RoomSpaceKZoneLevelProcessName = "RoomSpaceKZoneLevelProcessName";
    public const string RoomFlowerOnboardingProcessName = "RoomFlowerOnboardingProcess";
    public const string RoomSpaceInteractionOnboardingProcessName = "RoomSpaceInteractionOnboardingProcess";

    readonly Dictionary<string, BaseOnboardingProcess> _registeredProcesses = [];

    public BaseOnboardingProcess CurrentProcess { get; private set; }

    static RoomDataModule Room => DataManager.Instance.RoomDataModule;

    /// <summary>
    /// Has to run before a logout, so that the next user doesn't meet guides registered for the
    /// last one.
    /// </summary>
    public void Init() => Messenger.AddListener(MsgType.UserLogOutEvent, Forget);

    /// <summary>
    /// Steps are not exited and callbacks not told here; the references are simply let go.
    /// </summary>
    void Forget()
    {
        _registeredProcesses.Clear();
        CurrentProcess = null;
    }

    public void RegisterProcess(string name, BaseOnboardingProcess process) => _registeredProcesses[name] = process;

    public BaseOnboardingProcess GetProcess(string name) => _registeredProcesses.GetValueOrDefault(name);

    public BaseOnboardingProcessStep StartProcess(string name)
    {
        if (GetProcess(name) is not { } process)
        {
            YLog.Error($"Onboarding process '{name}' not found.");
            return null;
        }
        // Set before the start, so code called while the first step becomes ready already finds
        // this process as the current one.
        CurrentProcess = process;
        return process.StartProcess();
    }

    public BaseOnboardingProcess GetCurrentProcess() => CurrentProcess;

    public BaseOnboardingProcessStep GetCurrentProcessStep() => CurrentProcess?.GetCurrentStep();

    public bool InOnboardingProcess() => _registeredProcesses.Values.Any(p => p.GetProcessStatus() == OnboardingProcessStatus.InProgress);

    BaseOnboardingProcess Running(string name) =>
        GetProcess(name) is { } process && process.GetProcessStatus() == OnboardingProcessStatus.InProgress ? process : null;

    public BaseOnboardingProcess GetRoomSpaceGiftOnboardingProcess() => Running(RoomSpaceKZoneLevelProcessName);
    public BaseOnboardingProcess GetRoomFLowerOnboardingProcess() => Running(RoomFlowerOnboardingProcessName);
    public BaseOnboardingProcess GetRoomSpaceInteractionOnboardingProcess() => Running(RoomSpaceInteractionOnboardingProcessName);

    /// <summary>The back key is a guide's "Later". False when none is on the screen.</summary>
    public bool Postpone()
    {
        // The panel must be open and a guide in progress. With several in progress, the first one
        // found is put off.
        if (!UIManager.Instance.GetUIIsOpenning(UIType.CommonOnboardingPanel)
            || _registeredProcesses.Values.FirstOrDefault(p => p.GetProcessStatus() == OnboardingProcessStatus.InProgress) is not { } process)
            return false;
        process.Postpone();
        return true;
    }

    // Null when there is one already.
    public BaseOnboardingProcess InitSpaceGiftOnboarding() => Make(RoomSpaceKZoneLevelProcessName, custom: 0, holding: 2, others: 1, null);

    /// <summary>
    /// Nine steps: 0 and 1 open panels of their own, 2 to 8 hold the screen. The counts are
    /// ignored, so both completing and skipping note that the tips aren't needed.
    /// </summary>
    public BaseOnboardingProcess InitRoomFlowerOnboarding() => Make(RoomFlowerOnboardingProcessName, custom: 2, holding: 7, others: 0,
        (_, _) => Room.SetNoNeedNoNeedFlowerTips510(true));

    public BaseOnboardingProcess InitSpaceInteractionOnboarding() =>
        Make(RoomSpaceInteractionOnboardingProcessName, custom: 1, holding: 3, others: 0,
        (all, done) =>
        {
            // Of 4 steps, skipping during the second gives done 2 and notes nothing. Completion
            // gives 4 of 4, as does skipping during the last.
            if (done == all)
                Room.SetNoNeedInteraction510(true);
        });

    /// <summary>Anew, and from a later step on: what shows a step goes with its page, so a guide that was left can't just go on.</summary>
    public BaseOnboardingProcessStep BeginFlowerGuide(int step)
    {
        // Without this, Make would find the old guide and return null.
        Drop(RoomFlowerOnboardingProcessName);
        CurrentProcess = InitRoomFlowerOnboarding();
        // Until the room is read again.
        CurrentProcess.OnPostponed = isForGood =>
        {
            // A repeated postponement goes through the same setter as the guide's end. A first one
            // merely marks the data held in memory, if there is some.
            if (isForGood)
                Room.SetNoNeedNoNeedFlowerTips510(true);
            else if (Room.RoomExtraData is { } seen)
                seen.NoNeedFlowerTips510 = true;
        };
        return CurrentProcess.StartProcessAt(step);
    }

    /// <summary>
    /// Gives back the process rather than its first step, and sets no callback for postponing, so
    /// putting it off notes nothing in the room data.
    /// </summary>
    public BaseOnboardingProcess BeginSpaceGiftGuide()
    {
        Drop(RoomSpaceKZoneLevelProcessName);
        CurrentProcess = InitSpaceGiftOnboarding();
        CurrentProcess.StartProcess();
        return CurrentProcess;
    }

    public BaseOnboardingProcess BeginSpaceInteractionGuide()
    {
        Drop(RoomSpaceInteractionOnboardingProcessName);
        CurrentProcess = InitSpaceInteractionOnboarding();
        // Set before StartProcess, so it is in place by the time a step can be put off.
        CurrentProcess.OnPostponed = isForGood =>
        {
            if (isForGood)
                Room.SetNoNeedInteraction510(true);
            else if (Room.RoomExtraData is { } seen)
                seen.NoNeedInteraction510 = true;
        };
        CurrentProcess.StartProcess();
        return CurrentProcess;
    }

    void Drop(string name)
    {
        // Forget exits a running step, which takes its panel away, and leaves out the end
        // callback, so replacing a guide doesn't count as finishing it.
        if (_registeredProcesses.Remove(name, out var process))
            process.Forget();
    }

    BaseOnboardingProcess Make(string name, int custom, int holding, int others, Action<int, int> ended)
    {
        if (_registeredProcesses.ContainsKey(name))
            return null;
        var process = new BaseOnboardingProcess(name) { OnProcessEndCallback = ended };
        // Custom steps come first, then those that hold the screen, then the rest. With custom 1,
        // holding 3 and others 0, index 0 is custom and 1 to 3 get holdUI true.
        for (int i = 0; i < custom + holding + others; i++)
            process.AddProcessStep(i < custom
                ? new DefaultCustomOnboardingProcessStep(process, name + i)
                : new DefaultOnboardingProcessStep(process, name + i, holdUI: i < custom + holding));
        RegisterProcess(name, process);
        return process;
    }
}
