/*
 * Gives the flow's nodes their way to the module, its controllers and its model, logs their
 * life-cycle steps, and opens or closes the panels bound to them.
 */
using System;

public abstract class BlindBoxBaseBusinessNode : LoggedNode<BlindBoxBusinessNodeType>
{
    string _logHead;

    /// <summary>
    /// Null unless the manager is a BlindBoxBusinessNodeManager; Ctrl and Model read straight
    /// through it, so they need such a manager.
    /// </summary>
    public BlindBoxMdu BlindBoxMdu => (NodeManager as BlindBoxBusinessNodeManager)?.BlindBoxMdu;

    protected string LogHead => _logHead ??= $"<color=#FFEB04FF>[{NodeType}]</color>========>";

    protected BlindBoxCtrlGroup Ctrl => BlindBoxMdu.CtrlGroup;
    protected BlindBoxModel Model => BlindBoxMdu.Model;

    /// <summary>
    /// OnResume goes to the native log alone; other steps reach the debug log too, and OnDestroy
    /// adds the node's age there.
    /// </summary>
    protected override void LogStep(string step)
    {
        NativeUtil.LogService($"[BlindBoxNode LifeCycle]-[{step}]:{NodeType}");
        if (step != nameof(OnResume))
            YLog.Debug($"{LogHead}{step}({Time.Now})" + (step == nameof(OnDestroy) ? FormattableString.Invariant($"(stay time:{Age:0.0})") : ""));
    }

    protected void ShowBindUI(UIType uiType, params object[] objs) => UIManager.Instance.ShowBusinessNodeBindUI(uiType, BlindBoxMdu, objs);

    protected void CloseBindUI(UIType uiType, bool immediately = true, Action callback = null) => UIManager.Instance.CloseUI(uiType, callback, immediately);

    public void PopToRoot() => YLog.Debug($"{LogHead}PopToRoot({Time.Now})");
}
