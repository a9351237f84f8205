/*
 * Tracks one step of a guide through Ready, InProgress and Completed, and logs each change. The
 * process calls OnReady and OnStepExit, while StartStep, called with what to show, goes on to
 * OnStepEnter. Subclasses override these hooks and call the base version to change the status.
 */
namespace KivoroFramework;

public interface IOnboardingProcessStep
{
    void OnReady();
    void OnStepEnter(OnboardingProcessStepParam param);
    void OnStepExit();
    void StartStep(OnboardingProcessStepParam param);
    void PauseStep();
    void ResumeStep();
}

/// <summary>One step of a guide: ready when it is its turn, in progress once a panel has begun it with what it shall show.</summary>
public class BaseOnboardingProcessStep(BaseOnboardingProcess process, string name) : IOnboardingProcessStep
{
    readonly string _logHead = $"<color=#FF00FFFF>[OnBoardingSystem]:[{process.ProcessName}][{name}]</color>========>";
    protected readonly BaseOnboardingProcess _Process = process;
    protected OnboardingStepStatus _stepStatus;
    /// <summary>
    /// Kept by StartStep before OnStepEnter runs, so that a subclass can still see at exit what it
    /// was begun with.
    /// </summary>
    protected OnboardingProcessStepParam _StepParam;

    public string ProcessStepName => name;

    public OnboardingStepStatus Status => _stepStatus;

    public virtual void OnReady() => Become(OnboardingStepStatus.Ready);

    public virtual void OnStepEnter(OnboardingProcessStepParam param) => Become(OnboardingStepStatus.InProgress);

    public virtual void OnStepExit() => Become(OnboardingStepStatus.Completed);

    void Become(OnboardingStepStatus status)
    {
        _stepStatus = status;
        YLog.Debug(_logHead + status);
    }

    public virtual void StartStep(OnboardingProcessStepParam param)
    {
        // A step must be Ready to begin, so a second call is refused and the first parameter
        // stays.
        if (_stepStatus != OnboardingStepStatus.Ready)
        {
            YLog.Error($"{_logHead}Cannot start step that is already {_stepStatus}");
            return;
        }
        _StepParam = param;
        OnStepEnter(param);
    }

    public virtual void PauseStep() => YLog.Debug(_logHead + "pause");
    public virtual void ResumeStep() => YLog.Debug(_logHead + "resume");

    /// <summary>
    /// Logs and leaves the status alone, so a step that refuses before calling base.OnStepEnter
    /// stays Ready and can be started again with the right type.
    /// </summary>
    protected void Refuse(string kind) =>
        YLog.Error($"[OnBoardingSystem]:[{_Process.ProcessName}][{name}]========>Invalid param type for {kind}");
}
