/*
 * Lays the sign-up out as a chain of steps in which each one pushes its successor. The manager
 * ties a class to each value of the enum and carries the sign-up object, from which the steps read
 * what they need. The base step opens its panel when it is created, closes it when it is
 * destroyed, and logs the changes of its life with the time. A panel gets the sign-up through
 * SetModule and finds the running step through CurrentNode, so that it can tell the step to go on.
 */
using System;

namespace KivoroFramework;

/// <summary>
/// Each step names its successor itself, so the order of these values doesn't steer the flow.
/// </summary>
public enum NewUserBusinessNodeType
{
    InitNode, BasicInfoNode, BasicInfoEndNode, UnCompleteMyImageNode, GenerateAvatarNode, ChooseSkinColor, ExitNode,
}

/// <summary>Each step takes the place of the one before: there is no way back.</summary>
public class NewUserNodeConfig : IBusinessNodeConfig
{
    public NodeStartupMode StartupMode => NodeStartupMode.Standard;
    public bool JoinStack => false;
}

public class NewUserBusinessNodeManager : BusinessNodeManager<NewUserBusinessNodeType>
{
    /// <summary>
    /// The steps reach it through their manager, so it has to be set before the first step is
    /// pushed.
    /// </summary>
    public readonly NewUserOnboardingMdu SquareMdu;

    public NewUserBusinessNodeManager(NewUserOnboardingMdu mdu)
    {
        SquareMdu = mdu;
        var config = new NewUserNodeConfig();
        // A new step needs a value in the enum and a line here before anything pushes it.
        RegisterNode<NewUserInitNode>(NewUserBusinessNodeType.InitNode, config);
        RegisterNode<NewUserBasicInfoNode>(NewUserBusinessNodeType.BasicInfoNode, config);
        RegisterNode<NewUserBasicInfoEndNode>(NewUserBusinessNodeType.BasicInfoEndNode, config);
        RegisterNode<NewUserMyImageNode>(NewUserBusinessNodeType.UnCompleteMyImageNode, config);
        RegisterNode<NewUserGenerateAvatarNode>(NewUserBusinessNodeType.GenerateAvatarNode, config);
        RegisterNode<NewUserChooseSkinColorNode>(NewUserBusinessNodeType.ChooseSkinColor, config);
        RegisterNode<NewUserExitNode>(NewUserBusinessNodeType.ExitNode, config);
    }
}

public abstract class NewUserBaseBusinessNode : BusinessNode<NewUserBusinessNodeType>
{
    string _logHead;
    double _timerFlag;

    /// <summary>
    /// Null for a step whose manager isn't set or is of another type.
    /// </summary>
    public NewUserOnboardingMdu NewUserMdu => (NodeManager as NewUserBusinessNodeManager)?.SquareMdu;

    /// <summary>The panel that shows as long as the step lasts.</summary>
    protected virtual UIType? Panel => null;

    /// <summary>
    /// A step that overrides this calls the base first: that starts the clock for the stay time and
    /// opens the panel. Only then may it push the next step, as NewUserInitNode does from within
    /// its own OnCreate.
    /// </summary>
    public override void OnCreate()
    {
        base.OnCreate();
        _timerFlag = Time.Now;
        LogStep("OnCreate");
        if (Panel is { } panel)
            ShowNewUserUI(panel);
    }

    public override void OnResume()
    {
        base.OnResume();
        SkinEntityMgr.Instance.ResetRenderScale();
        LogStep("OnResume");
    }

    public override void OnForeground() => LogStep("OnForeground");

    public override void OnBackground() => LogStep("OnBackground");

    public override void OnPause()
    {
        base.OnPause();
        LogStep("OnPause");
    }

    /// <summary>
    /// The logged stay runs from creation, and OnPause doesn't stop the clock: made at 10 and gone
    /// at 25.5 gives 15.5.
    /// </summary>
    public override void OnDestroy()
    {
        if (Panel is { } panel)
            CloseNewUserUI(panel);
        base.OnDestroy();
        LogStep($"OnDestroy(stay time:{Time.Now - _timerFlag})");
    }

    public override void Update() { }

    /// <summary>
    /// Hands over the sign-up and not the step, so a panel has to look up the step through
    /// CurrentNode.
    /// </summary>
    public void ShowNewUserUI(UIType panel, params object[] args) => UIManager.Instance.ShowBusinessNodeBindUI(panel, NewUserMdu, args);

    public void CloseNewUserUI(UIType panel, bool immediately = false, Action onClosed = null) =>
        UIManager.Instance.CloseUI(panel, onClosed, immediately);

    /// <summary>
    /// Passes no data along; the next step reads what it needs from NewUserMdu.
    /// </summary>
    protected void Next(NewUserBusinessNodeType type) => Push(type, null);

    void LogStep(string step) => YLog.Debug($"{_logHead ??= $"<color=#FFEB04>[{NodeType}]</color>========>"}{step}({Time.Now})");
}

/// <summary>A panel of the sign-up.</summary>
public interface INewUserBasePanel : IModulePanel
{
    NewUserOnboardingMdu NewUserMdu { get; set; }

    /// <summary>
    /// The cast throws when the module is of another type, while null passes.
    /// </summary>
    void IModulePanel.SetModule(object module) => NewUserMdu = (NewUserOnboardingMdu)module;
}

public class NewUserBasePanel<TRef, TNode> : UIPanelViewRef<TRef>, INewUserBasePanel
    where TRef : IPrefabRef where TNode : NewUserBaseBusinessNode
{
    public virtual NewUserOnboardingMdu NewUserMdu { get; set; }

    /// <summary>Null when the flow has gone on.</summary>
    public TNode CurrentNode
    {
        get
        {
            // A step of another type is logged as an error and gives null instead of throwing, so
            // a late click or callback needs a null check. Before SetModule has run the result is
            // null as well.
            var node = NewUserMdu?.BusinessNodeManager?.GetCurrentNode();
            if (node is not TNode)
                YLog.Error($"You cant use CurrentBusinessNode when the current node is {node?.NodeType} not a {typeof(TNode).Name}.");
            return node as TNode;
        }
    }
}
