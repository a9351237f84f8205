using Node = SquareBusinessNodeType;

/// <summary>Looks at all who answered a post, with its writer in the middle.</summary>
public class EchoSquareWaitInputNode : SquareBusinessNode
{
    const int WarmFrames = 2;

    Lifetime life = new();

    public override Node NodeType => Node.EchoSquareWaitInputNode;

    public SquareControllerGroup ControllerGroup => SquareMdu.ControllerGroup;
    public SquareModel SquareModel => SquareMdu.Model;
    public SquareDataCtr SquareDataCtrl => ControllerGroup.SquareDataCtr;

    public override void OnCreate()
    {
        base.OnCreate();
        SquareModel.FirstOpenEchoSquareMainPanel = true;
    }

    public override void OnResume()
    {
        base.OnResume();
        life.End();
        life = new();
        ShowSquareUI(UIType.EchoSquareMainPanel);
        if (SquareModel.WaitInputNodeEnterPersonalHomePageFromEchoDetailPanel)
        {
            SquareModel.WaitInputNodeEnterPersonalHomePageFromEchoDetailPanel = false;
            ShowEchoSquareDetailPanel();
        }
        ControllerGroup.SquareInputCtr.SetCallBack(OnSingleClick, null, null);
        life.Back(OnHandleBack);
        SquareDataCtrl.HearNewEchoes(life);
        // Perhaps the user has just answered, too.
        if (SquareModel.GetEchoSquareDataFinish)
            SquareDataCtrl.LetNewEchoesCome();
    }

    public override void OnPause()
    {
        base.OnPause();
        life.End();
        CloseSquareUI(UIType.EchoSquareMainPanel, true);
        CloseSquareUI(UIType.EchoSquareDetailPanel, true);
        ControllerGroup.SquareInputCtr.SetCallBack(null, null, null);
    }

    /// <summary>The page tells after the square has begun which post it is about.</summary>
    public override void Update()
    {
        if (SquareModel.FirstLoadFinish || SquareModel.EnterEchoSquareParameters == null)
            return;
        SquareModel.FirstLoadFinish = true;
        Load(false);
        WarmUp();
    }

    /// <summary>Draws the panel of whoever is looked at first, unseen, while the page is opening: the first tap doesn't stutter then.</summary>
    void WarmUp()
    {
        var panel = ResourcesMgr.InstantiateSync(UITypeConst.Folder + UITypeConst.UIUrl[UIType.EchoSquareFocusPanel] + ".prefab");
        if (panel == null)
            return;
        var group = panel.Get<CanvasGroup>();
        (group.Alpha, group.BlocksRaycasts) = (0, false);
        panel.Transform.SetParent(UIManager.Instance.CommonLayer, false);
        void End() => Behaviour.Destroy(panel);
        life.OnEnd(End);
        life.AfterFrames(WarmFrames, End);
    }

    void Load(bool isRefresh)
    {
        var entered = SquareModel.EnterEchoSquareParameters;
        // Those who are there stay until others come.
        if (!isRefresh)
            SquareDataCtrl.CreateEchoHost(false);
        SquareDataCtrl.LoadNewEchoSquareData(entered.ShowOffId, entered.UserId, SquareModel.NextId, SquareModel.LastReadTime, isRefresh);
    }

    void OnSingleClick(Transform touched, ISquareView view, ISquareItemBase item)
    {
        if (touched != null && view != null)
            EchoFocus.TryPush(SquareMdu.BusinessNodeManager, item, GestureType.click);
    }

    public void OnClickReturnBtn() => SquareMdu.BusinessNodeManager.Push(Node.EchoSquareQuitNode, null);

    bool OnHandleBack()
    {
        OnClickReturnBtn();
        return true;
    }

    /// <summary>The next ones who answered; after the last ones the first ones come again.</summary>
    public void OnClickRefreshBtn()
    {
        if (SquareDataCtrl.IsEchoSquareDataLoading)
            return;
        if (!SquareModel.GetEchoSquareDataFinish && SquareModel.EnterEchoSquareParameters != null)
        {
            // Nobody has come yet.
            Load(false);
            return;
        }
        if (string.IsNullOrEmpty(SquareModel.NextId))
            UIManager.Instance.ShowMessageWithKey("map_echo_echolistpage_toast_nomoreecho");
        if (SquareModel.EnterEchoSquareParameters != null)
            Load(true);
    }

    public void ShowEchoSquareDetailPanel() => EchoSquareDetail.Show(SquareMdu);
}

public static class EchoSquareDetail
{
    const string Source = "show_off_avatar_echo";

    /// <summary>The list of all who answered the square's post, once they are known.</summary>
    public static void Show(SquareMdu square)
    {
        if (square.Model is { EchoShowOffList: not null, EnterEchoSquareParameters: { } entered } && UIManager.Instance.GetUI(UIType.EchoSquareDetailPanel) == null)
            UIManager.Instance.ShowUI(UIType.EchoSquareDetailPanel, entered.ShowOffId, entered.UserId, Source);
    }
}
