using System.Linq;
using System.Numerics;

namespace KivoroFramework;

// All that creatures of this kind have heard; one of it can be said again.
public partial class PlimmoDetailPanel
{
    Lifetime asking;

    void OnActionShowList()
    {
        Track("moreplimmo", shown.AssetID);
        viewRef.NameTxt.Text = $"{Text(shown.OwnDetailURLMsg.name)} x{shown.OwnDetailURLMsg.total_count}";
        var life = Life.Instead(ref asking);
        UIManager.Instance.ShowLoading();
        // Also when the card is closed meanwhile.
        life.OnEnd(UIManager.Instance.HideLoading);
        life.Fetch<PlimmoNet.RequestGetShowoffListMsg>(PlimmoNet.Creatures + "showoff_list", new { asset_id = shown.AssetID }, answer =>
        {
            life.End();
            if (answer.IsGood)
                Fill(answer.Value);
            else
                UIManager.Instance.ShowMessageWithKey("global_networkerrorpage_network_popup_error");
        }, byPost: true);
    }

    void Fill(PlimmoNet.RequestGetShowoffListMsg heard)
    {
        viewRef.PlimmoShowOffListPanel.SetActive(true);
        var rows = viewRef.ListScrollView.Content;
        while (rows.ChildCount > 0)
            DestroyNow(rows.GetChild(0).SceneObject);
        foreach (var one in heard.List ?? [])
        {
            var row = Instantiate(viewRef.PlimmoShowoffCell.SceneObject, rows);
            row.SetActive(true);
            row.Get<PlimmoShowoffCell>().SetData(one.show_off_detail, () => Choose(one.show_off_detail));
        }
    }

    void Choose(OwnDetailURLMsg.ShowOffDetail post)
    {
        CloseShowOffList();
        if (post.IsGone)
        {
            UIManager.Instance.ShowMessageWithKey("global_showoff_others_deleted_toast");
            return;
        }
        shown.OwnDetailURLMsg.show_off_detail = post;
        viewRef.BtnFlip.SceneObject.SetActive(true);
        ShowHeard(post);
        if (!isTurned)
            OnBtnFlip();
    }

    void CloseShowOffList() => viewRef.PlimmoShowOffListPanel.SetActive(false);
}
