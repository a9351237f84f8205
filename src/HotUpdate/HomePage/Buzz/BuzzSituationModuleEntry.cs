/*
 * Opens the world of a single post, asks the server for that post and hands the answer to the
 * controller. A failed answer brings up the common error panel instead, which gets GetMessage as
 * its action, so the same request can be made again from there.
 */
namespace HotUpdate.Application.NAModuleManage;

/// <summary>The page of a single post, event or thing.</summary>
public class BuzzSituationModuleEntry(string sceneName, string jsonParams, string containerId)
    : ShownPage<BuzzSituationModel>(sceneName, jsonParams, containerId)
{
    const float BeforeSign = 0.4f;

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
        // On the page's own ground; what is there at once needs no sign.
        waiting.After(BeforeSign, () =>
        {
            int loading = NativeLoadingWidget.Instance.ShowLoading(false, "#FFFFFF", 0);
            waiting.OnEnd(() => NativeLoadingWidget.Instance.HideLoading(loading));
        });
        NetManager.Instance.BuzzSituationNet.GetBuzzKivMessage(life, Opened.kivIndexType, Opened.kivIndexId, Opened.kivIndexUserId, (isGood, post) =>
        {
            // Ended before the result is looked at, so a good and a failed answer both stop the
            // sign, whether it is showing or its 0.4 seconds are still running.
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
