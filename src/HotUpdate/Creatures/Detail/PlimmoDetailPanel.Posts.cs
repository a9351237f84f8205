/*
 * Fetches the posts of a kind and lays them over the card as a list that slides in from below.
 * OnActionShowList asks, CreateCell builds the rows, and a tap on a row runs RefreshShowOff, which
 * closes the list and hands the post to the back of the card. InitShowOffList has to run before
 * the first slide, because it reads the open position from the layout.
 */
using System.Linq;
using System.Numerics;

namespace KivoroFramework;

// All that creatures of this kind have heard; one of it can be said again.
public partial class PlimmoDetailPanel
{
    const float ListBelow = -1080, ListSeconds = 0.5f;

    /// <summary>
    /// Slot for the lifetime of the request for the list.
    /// </summary>
    Lifetime asking;
    RectTransform transShowOffList;

    /// <summary>Where the list stands when it is open.</summary>
    float listTop;

    /// <summary>Not while it slides away.</summary>
    bool isListOpen;

    void InitShowOffList()
    {
        // The sliding part is the second child of the panel, so the order of the children matters.
        transShowOffList = (RectTransform)viewRef.PlimmoShowOffListPanel.Transform.GetChild(1);
        listTop = transShowOffList.AnchoredPosition.Y;
        viewRef.ShowoffPanelBgClose.OnClick.Add(OnBtnCloseShowOffList);
        UIDraggablePanel.Watch(viewRef.PlimmoShowOffListPanel, OnBtnCloseShowOffList);
    }

    /// <summary>
    /// Stops a running slide first, so that opening and closing don't pull against each other. The
    /// caller adds easing and what follows.
    /// </summary>
    Tween SlideList(float to)
    {
        transShowOffList.KillTweens();
        return transShowOffList.TweenAnchoredY(to, ListSeconds);
    }

    void OnActionShowList()
    {
        Track("moreplimmo", shown.AssetID);
        viewRef.NameTxt.Text = $"{Text(shown.OwnDetailURLMsg.name)} x{shown.OwnDetailURLMsg.total_count}";
        var life = Life.Instead(ref asking);
        UIManager.Instance.ShowLoading();
        // Also when the card is closed meanwhile.
        life.OnEnd(UIManager.Instance.HideLoading);
        PlimmoNet.Instance.RequestGetShowoffList(life, shown.AssetID, answer =>
        {
            // Ended before the answer is looked at, so the loading sign goes away in all three
            // cases.
            life.End();
            if (!answer.IsGood)
                UIManager.Instance.ShowMessageWithKey("global_networkerrorpage_network_popup_error");
            else if (answer.Value.List is { Count: > 0 })
                CreateCell(answer.Value);
            else
                // Those that nobody had to find have heard nothing.
                UIManager.Instance.ShowMessageWithKey("global_page_content_nocontent");
        });
    }

    void CreateCell(PlimmoNet.RequestGetShowoffListMsg heard)
    {
        // The parameter hides the field of the same name, hence this.
        this.heard?.SetBubbleActive(false);
        viewRef.PlimmoShowOffListPanel.SetActive(isListOpen = true);
        transShowOffList.AnchoredPosition = new(0, ListBelow);
        SlideList(listTop).SetEase(Ease.OutCubic);
        var rows = viewRef.ListScrollView.Content;
        // The rows must go at once: a delayed destroy would leave ChildCount unchanged and the
        // loop would not end.
        while (rows.ChildCount > 0)
            DestroyNow(rows.GetChild(0).SceneObject);
        foreach (var one in heard.List)
        {
            var row = Instantiate(viewRef.PlimmoShowoffCell.SceneObject, rows);
            row.SetActive(true);
            row.Get<PlimmoShowoffCell>().SetData(one.show_off_detail, () => RefreshShowOff(one.show_off_detail));
        }
    }

    void RefreshShowOff(OwnDetailURLMsg.ShowOffDetail post)
    {
        OnBtnCloseShowOffList();
        if (post.IsGone)
        {
            UIManager.Instance.ShowMessageWithKey("global_showoff_others_deleted_toast");
            return;
        }
        // Comes before ShowHeard, because a back made there for the first time reads its post from
        // here once its stage is ready. The check in OnBtnFlip reads it too.
        shown.OwnDetailURLMsg.show_off_detail = post;
        viewRef.BtnFlip.SceneObject.SetActive(true);
        ShowHeard(post);
        // If the back is already in view, ShowHeard alone changes the post.
        if (!isTurned)
            OnBtnFlip();
    }

    void OnBtnCloseShowOffList()
    {
        isListOpen = false;
        SlideList(ListBelow).SetEase(Ease.InQuad).OnComplete(() =>
        {
            viewRef.PlimmoShowOffListPanel.SetActive(false);
            heard?.SetBubbleActive(true);
        });
    }
}
