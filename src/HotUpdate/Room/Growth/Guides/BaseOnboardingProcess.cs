/*
 * Runs a guide's steps one after another and tells callbacks when it begins and ends. A list keeps
 * the whole set for counting, while a queue holds the steps whose turn has not come. StartProcess
 * moves the status from None to InProgress and hands over to NextStep, which exits the current
 * step and makes the next one ready, or completes the process when the queue is empty. SkipProcess
 * also reports the end through AfterProcessEnd, whereas Postpone and Forget close the process
 * without it.
 */
using System;
using System.Collections.Generic;

namespace KivoroFramework;

public enum OnboardingProcessStatus { None, InProgress, Completed }

public interface IOnboardingProcess
{
    void BeforeProcessStart();
    void AfterProcessEnd(bool isCompleted);
    BaseOnboardingProcessStep StartProcess();
    void SkipProcess();
    BaseOnboardingProcessStep NextStep();
}

/// <summary>A guide: steps that follow each other. Panels of the feature lead on from one to the next.</summary>
public class BaseOnboardingProcess(string name) : IOnboardingProcess
{
    readonly string _logHead = $"<color=#FFEB04FF>[OnBoardingSystem]:[{name}]</color>========>";
    readonly List<BaseOnboardingProcessStep> _onboardingProcessStepsCache = [];
    Queue<BaseOnboardingProcessStep> _onboardingProcessSteps = [];
    OnboardingProcessStatus _processStatus;
    BaseOnboardingProcessStep _currentStep;

    public string ProcessName => name;

    public Action OnProcessStartCallback { get; set; }

    /// <summary>Told how many steps there are, and how many were begun.</summary>
    public Action<int, int> OnProcessEndCallback { get; set; }

    public void AddProcessStep(BaseOnboardingProcessStep step)
    {
        _onboardingProcessSteps.Enqueue(step);
        _onboardingProcessStepsCache.Add(step);
    }

    public void AddProcessSteps(List<BaseOnboardingProcessStep> steps) => steps.ForEach(AddProcessStep);

    /// <summary>
    /// A queue can't drop an item from its middle, so it is built anew from the list. That would
    /// bring back steps already taken out, hence the refusal once the process has started.
    /// </summary>
    public void RemoveStep(BaseOnboardingProcessStep step)
    {
        if (_processStatus != OnboardingProcessStatus.None)
            YLog.Error(_logHead + "Cannot remove steps after the process has started.");
        else if (_onboardingProcessSteps.Count > 0)
        {
            _onboardingProcessStepsCache.Remove(step);
            _onboardingProcessSteps = new(_onboardingProcessStepsCache);
        }
    }

    public virtual void BeforeProcessStart()
    {
        YLog.Debug(_logHead + "start");
        OnProcessStartCallback?.Invoke();
    }

    public virtual void AfterProcessEnd(bool isCompleted)
    {
        YLog.Debug(_logHead + (isCompleted ? "completed" : "skipped"));
        OnProcessEndCallback?.Invoke(GetStepCount(), GetCompletedStepCount());
    }

    public virtual BaseOnboardingProcessStep StartProcess()
    {
        if (_processStatus != OnboardingProcessStatus.None)
        {
            YLog.Error(_logHead + "Process has already started or completed.");
            return null;
        }
        BeforeProcessStart();
        // Set after BeforeProcessStart, so a start callback still sees None.
        _processStatus = OnboardingProcessStatus.InProgress;
        return NextStep();
    }

    /// <summary>Begins later than at the first step: those before count as done.</summary>
    public BaseOnboardingProcessStep StartProcessAt(int step)
    {
        // At least one step stays in the queue for NextStep to take. Of 9 steps, StartProcessAt(3)
        // drops 3 and begins the fourth, while StartProcessAt(20) drops 8 and begins the last.
        for (int i = 0; i < step && _onboardingProcessSteps.Count > 1; i++)
            _onboardingProcessSteps.Dequeue();
        return StartProcess();
    }

    /// <summary>Told whether it was for good.</summary>
    public Action<bool> OnPostponed { get; set; }

    /// <summary>"Later": the guide comes back at another visit, but only once.</summary>
    public void Postpone()
    {
        if (_processStatus != OnboardingProcessStatus.InProgress)
            return;
        Forget();
        string key = $"GuideLater_{name}_{DataManager.GetMyUid()}";
        // Read before it is set, so the callback learns whether this user had put off the same
        // guide before.
        bool isForGood = LocalStorage.GetBool(key);
        LocalStorage.SetBool(key, true);
        OnPostponed?.Invoke(isForGood);
    }

    /// <summary>Ends without a word, so that another one can take its place.</summary>
    public void Forget()
    {
        // A process that has not started, or has ended already, has no step to exit here. It is
        // just marked Completed, and StartProcess will refuse it afterwards.
        if (_processStatus == OnboardingProcessStatus.InProgress)
            _currentStep?.OnStepExit();
        _processStatus = OnboardingProcessStatus.Completed;
    }

    public virtual void SkipProcess()
    {
        // A process that hasn't started can be skipped too, and its end is still reported.
        if (_processStatus == OnboardingProcessStatus.Completed)
        {
            YLog.Error(_logHead + "Process has already completed.");
            return;
        }
        _currentStep?.OnStepExit();
        _processStatus = OnboardingProcessStatus.Completed;
        AfterProcessEnd(false);
    }

    public virtual BaseOnboardingProcessStep NextStep()
    {
        if (_processStatus == OnboardingProcessStatus.Completed)
            return null;
        _currentStep?.OnStepExit();
        // An empty queue sets _currentStep to null, so GetCurrentStep gives null after completion.
        if (_onboardingProcessSteps.TryDequeue(out _currentStep))
        {
            _currentStep.OnReady();
            return _currentStep;
        }
        _processStatus = OnboardingProcessStatus.Completed;
        AfterProcessEnd(true);
        return null;
    }

    public BaseOnboardingProcessStep GetCurrentStep() => _currentStep;
    public OnboardingProcessStatus GetProcessStatus() => _processStatus;
    public int GetStepCount() => _onboardingProcessStepsCache.Count;
    /// <summary>
    /// The step in progress counts as done, since it has left the queue: 9 steps with 5 still
    /// queued give 4.
    /// </summary>
    public int GetCompletedStepCount() => _onboardingProcessStepsCache.Count - _onboardingProcessSteps.Count;
}
