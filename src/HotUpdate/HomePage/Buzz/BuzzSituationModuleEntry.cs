using System.Collections.Generic;

namespace HotUpdate.Application.NAModuleManage;

/// <summary>The page of a single post, event or thing.</summary>
public class BuzzSituationModuleEntry(string sceneName, string jsonParams, string containerId)
    : ShownPage<BuzzSituationModel>(sceneName, jsonParams, containerId)
{
    Lifetime asking;

    protected override void Show()
    {
        Front.Open(Game.BuzzWorld);
        Front.OnEnd(() => UIManager.Instance.CloseUI(UIType.BuzzSituationMainPanel));
        Front.OnEnd(HideTrouble);
        Ask();
    }

    void Ask()
    {
        var life = Front.Instead(ref asking);
        var waiting = life.Part();
        int loading = NativeLoadingWidget.Instance.ShowLoading();
        waiting.OnEnd(() => NativeLoadingWidget.Instance.HideLoading(loading));
        life.Fetch<BuzzKivPostModel>("api/proxy/moments/buzzkiv/detail", new Dictionary<string, object>
        {
            ["kiv_index_type"] = Opened.kivIndexType, ["kiv_index_id"] = Opened.kivIndexId, ["kiv_index_userid"] = Opened.kivIndexUserId,
        }, answer =>
        {
            waiting.End();
            if (answer.IsGood)
            {
                HideTrouble();
                UIManager.Instance.ShowUI(UIType.BuzzSituationMainPanel, answer.Value, Opened);
                return;
            }
            if (!answer.IsUnknown)
                UIManager.Instance.ShowReason(answer.Error.msg);
            UIManager.Instance.ShowUI(UIType.CommonNetErrorPanel, (System.Action)Ask, true);
        }, byPost: true);
    }

    static void HideTrouble() => UIManager.Instance.CloseUI(UIType.CommonNetErrorPanel);
}
