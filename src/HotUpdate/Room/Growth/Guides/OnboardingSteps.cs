/*
 * Shows what a guide's step needs on the screen and takes it away when the step ends. One kind
 * works with the shared CommonOnboardingPanel, which it may open as soon as the step is ready and
 * fills once the step begins; the other opens a panel named by its parameter. Both check the
 * parameter's type before calling the base method, so a wrong one leaves the step Ready.
 */
namespace KivoroFramework;

/// <summary>Darkens all but what is to be pressed.</summary>
/// <param name="holdUI">Nothing else can be tapped from when it is this step's turn, though it begins later.</param>
public class DefaultOnboardingProcessStep(BaseOnboardingProcess process, string name, bool holdUI)
    : BaseOnboardingProcessStep(process, name)
{
    const float Pause = 0.1f;
    readonly bool _holdUI = holdUI;
    CommonOnboardingPanel _commonOnboardingPanel;

    public override void OnReady()
    {
        base.OnReady();
        if (_holdUI)
            Hold();
    }

    void Hold()
    {
        // A holding step opened the panel in OnReady already, so OnStepEnter uses it again and
        // just sets the colour for the new status.
        if (_commonOnboardingPanel == null)
        {
            UIManager.Instance.ShowUI(UIType.CommonOnboardingPanel);
            _commonOnboardingPanel = UIManager.Instance.GetUI<CommonOnboardingPanel>(UIType.CommonOnboardingPanel);
        }
        _commonOnboardingPanel.SetBgColor(_stepStatus);
    }

    public override void OnStepEnter(OnboardingProcessStepParam param)
    {
        if (param is not DefaultOnboardingProcessStepParam wanted)
        {
            Refuse(nameof(DefaultOnboardingProcessStep));
            return;
        }
        base.OnStepEnter(param);
        // A handler that the caller has set is kept; otherwise "later" postpones the whole
        // process.
        wanted.OnLater ??= _Process.Postpone;
        Hold();
        // OnStepExit sets the field to null, so the delayed call needs a reference of its own.
        var panel = _commonOnboardingPanel;
        panel.Life.After(Pause, () => panel.InitOnboarding(wanted));
    }

    public override void OnStepExit()
    {
        base.OnStepExit();
        _commonOnboardingPanel = null;
        UIManager.Instance.CloseUI(UIType.CommonOnboardingPanel, null, true);
    }

    public override void PauseStep()
    {
        base.PauseStep();
        // A step that doesn't hold has no panel until it is begun.
        if (_commonOnboardingPanel == null)
            return;
        _commonOnboardingPanel.SceneObject.SetActive(false);
        _commonOnboardingPanel.Clear();
    }

    public override void ResumeStep()
    {
        base.ResumeStep();
        if (_commonOnboardingPanel != null)
            _commonOnboardingPanel.SceneObject.SetActive(true);
    }
}

/// <summary>Opens a panel of its own, which goes with the step.</summary>
public class DefaultCustomOnboardingProcessStep(BaseOnboardingProcess process, string name) : BaseOnboardingProcessStep(process, name)
{
    public override void OnStepEnter(OnboardingProcessStepParam param)
    {
        if (param is not DefaultCustomOnboardingProcessStepParam wanted)
        {
            Refuse(nameof(DefaultCustomOnboardingProcessStepParam));
            return;
        }
        base.OnStepEnter(param);
        UIManager.Instance.ShowUI(wanted.TargetUIType, wanted.Objs ?? []);
    }

    public override void OnStepExit()
    {
        base.OnStepExit();
        // A step that was ready but not begun has no parameter, so it closes nothing.
        if (_StepParam is DefaultCustomOnboardingProcessStepParam begun)
            UIManager.Instance.CloseUI(begun.TargetUIType);
    }
}
