using Boot.Module.Floating.MVC.Model;

/// <summary>The start page: one's own boat on the water.</summary>
public class FloatingHomeNode : FloatingBaseBusinessNode
{
    const int Searching = 2;

    public override FloatingBusinessNodeType NodeType => FloatingBusinessNodeType.HomeNode;

    public override void OnCreate()
    {
        base.OnCreate();
        if (Model.EnterFloatingParams is { EnterType: Searching, RouteType: { } route })
            Push(FloatingBusinessNodeType.MatchingNode, FloatingMatchingNode.On(Model, route));
    }

    public override void OnResume()
    {
        base.OnResume();
        Front.HearHost(FloatingConst.XEventUserInformationCompletionResult, body =>
        {
            if ((bool?)body?["completed"] != true)
                return;
            RefreshEnvironment();
            UIManager.Instance.ShowMessageWithKey("world_floating_homepage_lock_toast_succeed");
        });
        RefreshEnvironment();
        ShowBindUI(UIType.FloatingHomePanel);
        Boats.EnterStartState();
    }

    void RefreshEnvironment() => Net.GetFloatingEnvironmentInfo(Front, answer =>
    {
        if (!answer.IsGood)
        {
            FloatingNet.ShowWhy(answer);
            Pop();
            return;
        }
        Model.FloatingEnvironmentInfo = answer.Value;
        UIManager.Instance.GetUI<FloatingHomePanel>(UIType.FloatingHomePanel).Alive()?.UpdateUI();
    });

    public void StartMatching(int routeType)
    {
        Go(FloatingBusinessNodeType.MatchingNode, FloatingMatchingNode.On(Model, routeType));
        NativeManager.SendNativeEvent(FloatingConst.KUserStartFloatingMatch, new { routeType });
    }

    public void ShowIntroducePanel() => ShowBindUI(UIType.FloatingIntroducePanel);

    public void ShowUserInfoCompletionPanel() => NativeUtil.OpenUserInfoCompletaionPage();
}
