namespace HotUpdate.Application.NAModuleManage;

/// <summary>The page of a single post, event or thing.</summary>
public class BuzzSituationModuleEntry(string sceneName, string jsonParams, string containerId)
    : ShownPage<BuzzSituationModel>(sceneName, jsonParams, containerId)
{
    readonly BuzzSituationCtrl m_Ctrl = new();
    Lifetime asking;

    protected override void Show()
    {
        Front.Open(Game.BuzzWorld);
        Front.OnEnd(m_Ctrl.Dispose);
        Front.OnEnd(HideTrouble);
        GetMessage();
    }

    void GetMessage()
    {
        var life = Front.Instead(ref asking);
        var waiting = life.Part();
        int loading = NativeLoadingWidget.Instance.ShowLoading();
        waiting.OnEnd(() => NativeLoadingWidget.Instance.HideLoading(loading));
        NetManager.Instance.BuzzSituationNet.GetBuzzKivMessage(life, Opened.kivIndexType, Opened.kivIndexId, Opened.kivIndexUserId, (isGood, post) =>
        {
            waiting.End();
            if (!isGood)
            {
                UIManager.Instance.ShowUI(UIType.CommonNetErrorPanel, (System.Action)GetMessage, true);
                return;
            }
            HideTrouble();
            m_Ctrl.Init(Opened, post);
        });
    }

    static void HideTrouble() => UIManager.Instance.CloseUI(UIType.CommonNetErrorPanel);
}
