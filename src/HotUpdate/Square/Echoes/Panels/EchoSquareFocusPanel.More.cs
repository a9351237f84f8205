/*
 * Runs the menu behind the more button and what its entries do. OnClickMoreBtn sends others' posts
 * to Report and opens a list of actions for the user's own. ChangeRange and AskDelete finish in
 * callbacks, so they keep the post they began with in a local variable instead of reading the
 * panel's field again. After a deletion the focus node is left first, and only then is the message
 * broadcast that lets others drop the post.
 */
using System.Collections.Generic;

namespace KivoroFramework;

// What can be done with a post: one's own is hidden or deleted, others' are reported.
public partial class EchoSquareFocusPanel
{
    const string Delete = "global_share_popup_operation_delete";

    /// <summary>
    /// True when the post in view is the one the square was entered for, not one of its answers. It
    /// is worked out anew at each call.
    /// </summary>
    bool IsEntered => _showOffInfo.ShowOffId == Model.EnterEchoSquareParameters?.ShowOffId;

    void OnClickMoreBtn()
    {
        if (!DataManager.IsMe(_showOffInfo.UserId))
        {
            SquareFocusHead.AskReport(Report);
            return;
        }
        List<CommonHandlePanel.ActionItem> items = [new() { BtnKey = Delete, isNormalColor = false, Action = AskDelete }];
        // Deleting is offered for each post of the user's own, but the range can be changed only
        // for the post the square was entered for, and only by its host.
        if (IsHost && IsEntered)
            items.Add(new() { BtnKey = "space_showoff_option_changerange", Action = ChangeRange });
        UIManager.Instance.ShowUI(UIType.CommonHandlePanel, CommonHandlePanel.HandleType.NewMod, items);
    }

    void ChangeRange()
    {
        var post = _showOffInfo;
        // PrivacyStatus 0 means public. The panel gets the current state as a bool, and its answer
        // is turned back into 0 or 1.
        UIManager.Instance.ShowUI(UIType.VisibleRangePanel, post.ShowOffId, post.PrivacyStatus == 0, (System.Action<bool>)(isPublic =>
        {
            post.PrivacyStatus = isPublic ? 0 : 1;
            // The post may have no view on the square now; then only its data changes.
            if (SquareMdu.SquareDisplayGroup?.SquareShowOffDisplay.TryGetSquareShowOffView(post.UniqueId, out var view) == true)
                view.OnUpdatePrivate();
        }));
    }

    void AskDelete() => EchoDialogs.AskDelete("map_showoff_popup_title_delet", () =>
    {
        // Taken when the user confirms, before the request, because the node and the entered post
        // may have changed by the time the server answers.
        var (post, square, isEntered) = (_showOffInfo, SquareMdu, IsEntered);
        UIManager.Instance.showWaiting(true, true);
        EchoSquareBusinessTrackHelper.ClickDeleteBtn(IsHost, Model.EnterEchoSquareParameters?.UserId);
        NetManager.Instance.ShowOffNet.DeleteShowOff(post.ShowOffId, success =>
        {
            UIManager.Instance.hideWaiting();
            UIManager.Instance.ShowMessageWithKey(success ? "global_toast_content_deleted" : "backend_toast_public_unknown_error");
            if (!success)
                return;
            // Whoever shows it lets it go; the screen on top has to leave it first.
            if (square.BusinessNodeManager?.GetCurrentNode() is EchoSquareFocusNode node && node.CurShowOffInfo == post)
                if (isEntered)
                    square.BusinessNodeManager.Push(SquareBusinessNodeType.EchoSquareQuitNode, new BusinessNodeIntent().PutExtra(EchoSquareQuitNode.IsImmediately, true));
                else
                    node.PopToEchoSquareWaitInputNode();
            // Reached only on success, since a failure returns after its toast. Deleting the
            // entered post pushes the quit node at once; deleting another goes back to the
            // overview, if that post is still the one in focus.
            Messenger.Broadcast(MsgType.ShowOffDeleteCompleted, post.ShowOffId);
        });
    });

    void Report()
    {
        var post = _showOffInfo;
        // For the entered post the place comes from the host's info in the model, for an answer
        // from the answer itself. Without a place the position stays empty.
        var from = (IsEntered ? Model.EchoHostShowOffInfo : post)?.LocationInfo;
        var content = new EchoShowOff_Report_ContainerModel { contentId = post.ShowOffId, pushPosition = from == null ? "" : $"{from.Lon},{from.Lat}" };
        // The place can be reported only if the post shows one; otherwise null is passed, which
        // Ask leaves out.
        EchoReports.Ask(
            EchoReports.OfContent(ReportProcessKey.Report_SimilarShowoff, content, post.UserId),
            post.ShowData is { is_show_location: true } ? EchoReports.OfPlace(ReportProcessKey.Report_SimilarShowoff, content, post.UserId) : null);
        EchoSquareBusinessTrackHelper.ClickReportBtn(IsHost, Model.EnterEchoSquareParameters?.UserId);
    }
}

static class EchoDialogs
{
    public static void AskDelete(string title, System.Action confirmed) => UIManager.Instance.ShowUI(UIType.CommonDialogPanel1, new DialogActionParam2
    {
        TitleKey = title,
        RightBlackBtn = new() { Key = "global_share_popup_operation_delete", TextColor = Color.White, Action = confirmed },
        LeftWhiteBtn = new() { Key = "global_popupbutton_general_center_think", TextColor = new(11 / 255f, 11 / 255f, 11 / 255f, 0.8f), Action = () => { } },
        NoNeedCloseBtn = true,
    });
}
