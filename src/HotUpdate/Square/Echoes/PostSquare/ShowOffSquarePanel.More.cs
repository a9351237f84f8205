/*
 * Builds the menu behind the more button and carries out what is chosen there. OnClickMore picks
 * the entries from who wrote the shown item, who wrote the host post and the kind of square; when
 * none fits, it goes straight to reporting. Deleting and changing the range finish in callbacks,
 * so they work on locals taken at the start. Successful deletions are broadcast as
 * ShowOffDeleteCompleted.
 */
using System;
using System.Collections.Generic;

namespace KivoroFramework;

// What can be done with it: one's own is hidden or deleted, the writer of a post may delete its answers, others' are reported.
public partial class ShowOffSquarePanel
{
    const string DeleteEchoUrl = "api/proxy//content-core-server/echo/del", DeleteKey = "global_share_popup_operation_delete", MoreCard = "more_card";
    const int OfHost = 1, OfAnswer = 3;
    const float Timeout = 10;

    /// <summary>
    /// The kind alone isn't enough: the second post made from the post list has kind 3 too, but no
    /// echo_id.
    /// </summary>
    bool IsAnswer => _showOffInfo.echo_type == OfAnswer && !string.IsNullOrEmpty(_showOffInfo.echo_id);

    void OnClickMore()
    {
        if (Game.EchoRecordWorld.IsOpen)
            return;
        List<CommonHandlePanel.ActionItem> items = [];
        // For one's own item the entries depend on the square. A visitor on their own answer gets
        // only delete; the host on their own post in an echo list gets delete and range.
        if (DataManager.IsMe(_showOffInfo.UserId))
        {
            bool isAnswer = IsEchoes && !IsHostMe && _showOffInfo.echo_type == OfAnswer;
            if (isAnswer)
                items.Add(DeleteEcho);
            else if (Shown.echo_type == EchoType.echolist && IsHostMe || IsEchoes && _showOffInfo.echo_type == OfHost)
                items.Add(new() { BtnKey = DeleteKey, isNormalColor = false, Action = () => EchoDialogs.AskDelete("map_showoff_popup_title_delet", DeletePost) });
            if (!isAnswer)
                items.Add(new() { BtnKey = "space_showoff_option_changerange", Action = ChangeRange });
        }
        else if (IsAnswer && IsHostMe && Shown.echo_type == EchoType.echolist)
            items.Add(DeleteEcho);
        // Empty for someone else's item, except where the host looks at an answer in their echo
        // list.
        if (items.Count == 0)
            SquareFocusHead.AskReport(Report, Life.Guard(Cancelled));
        else
            UIManager.Instance.ShowUI(
                UIType.CommonHandlePanel, CommonHandlePanel.HandleType.NewMod, items,
                DataManager.IsMe(_showOffInfo.UserId) ? new CommonHandlePanel.CancelActionItem { CancelAction = Cancelled } : null);
    }

    void Cancelled() => Track(MoreCard, "cancel");

    CommonHandlePanel.ActionItem DeleteEcho =>
        new() { BtnKey = DeleteKey, isNormalColor = false, Action = () => EchoDialogs.AskDelete("map_showoff_popup_title_deletecho", DeleteAnswer) };

    void ChangeRange()
    {
        // Locals, because the choice comes later, when the panel's fields may hold another post.
        var (square, post) = (mdu, _showOffInfo);
        UIManager.Instance.ShowUI(UIType.VisibleRangePanel, post.ShowOffId, post.PrivacyStatus == 0, (Action<bool>)(isPublic =>
        {
            // Status 0 is public and 1 is not, the same reading as in the value passed to the
            // panel above. The view is updated only if the square still has one for this post.
            post.PrivacyStatus = isPublic ? 0 : 1;
            if (square.SquareDisplayGroup?.SquareShowOffDisplay.TryGetSquareShowOffView(post.UniqueId, out var view) == true)
                view.OnUpdatePrivate();
        }));
        Track(MoreCard, "permission");
    }

    static void TellDeleted(bool success) =>
        UIManager.Instance.ShowMessageWithKey(success ? "global_toast_content_deleted" : "backend_toast_public_unknown_error");

    void DeletePost()
    {
        // Taken before the request, as the answer may come when the panel's fields have changed.
        var (square, post, isPage) = (mdu, _showOffInfo, Shown.type == 1);
        Track(MoreCard, "delete");
        UIManager.Instance.showWaiting(true, true);
        NetManager.Instance.ShowOffNet.DeleteShowOff(post.ShowOffId, success =>
        {
            UIManager.Instance.hideWaiting();
            TellDeleted(success);
            if (!success)
                return;
            // Sent only after success, and before the page or square is left.
            Messenger.Broadcast(MsgType.ShowOffDeleteCompleted, post.ShowOffId);
            Game.EchoRecordWorld.CloseWorld();
            if (isPage)
                EchoPage.CacheEchoPageForRecord?.Pop();
            else
                square.BusinessNodeManager?.Push(SquareBusinessNodeType.ShowOffSquareQuitNode, null);
        });
    }

    void DeleteAnswer()
    {
        // The host is kept as well, since the request must name the post the answer belongs to.
        var (post, host) = (_showOffInfo, HostPost);
        Track(MoreCard, "delete");
        UIManager.Instance.showWaiting(true, true);
        // An item made from the post list has no echo_id, so its ShowOffId is sent instead.
        var call = HttpRequest.HttpPostRequest(DeleteEchoUrl, new Dictionary<string, object>
        {
            ["show_off_id"] = host?.show_off_id, ["echo_id"] = string.IsNullOrEmpty(post.echo_id) ? post.ShowOffId : post.echo_id,
        }, Timeout);
        // Leaves at once without waiting for the answer; Done therefore uses only captured locals
        // and global managers.
        Return();
        void Done(bool success)
        {
            UIManager.Instance.hideWaiting();
            TellDeleted(success);
            if (success)
                Messenger.Broadcast(MsgType.ShowOffDeleteCompleted, post.UniqueId);
        }
        // No call counts as a failure, so the waiting sign raised above is still taken down.
        if (call == null)
            Done(false);
        else
            call.completed += () => Done(call.IsValid);
    }

    void Report()
    {
        // Longitude goes first here, then latitude.
        var (post, place) = (_showOffInfo, EchoReports.Position(_showOffInfo.Lon, _showOffInfo.Lat));
        // Decides whether the place can be reported as well; missing ShowData counts as not
        // telling it.
        bool tellsPlace = post.ShowData is { is_show_location: true };
        // Three cases: something by the host, an answer, and anything else. An answer is reported
        // with its own id and the host post's, and has no report for its place.
        if (IsEchoes && IsHostPost)
            EchoReports.Ask(
                EchoReports.OfContent(ReportProcessKey.ShowOff_Report, new EchoShowOff_Report_ContainerModel { contentId = post.ShowOffId, pushPosition = place }, post.UserId),
                tellsPlace ? EchoReports.OfPlace(ReportProcessKey.Report_ShowoffPlace,
                    new Echo_Masteer_ShowoffPlace_Report_ContainerModel { showOffId = post.ShowOffId, pushPosition = place }, post.UserId) : null);
        else if (IsEchoes && post.echo_type != OfHost)
            EchoReports.Ask(EchoReports.OfContent(ReportProcessKey.Report_Echo,
                new Echo_Report_ContainerModel { contentId = post.echo_id, showOffId = HostPost?.show_off_id, pushPosition = place }, post.UserId));
        else
        {
            // In an echo square ShowOffId holds the id of the answer, so the post's id is taken
            // from echo_show_off_id; elsewhere ShowOffId is already the post's.
            var content = new EchoShowOff_Report_ContainerModel { contentId = IsEchoes ? post.echo_show_off_id : post.ShowOffId, pushPosition = place };
            EchoReports.Ask(
                EchoReports.OfContent(ReportProcessKey.Report_SimilarShowoff, content, post.UserId),
                tellsPlace ? EchoReports.OfPlace(ReportProcessKey.Report_SimilarShowoff, content, post.UserId) : null);
        }
        Track(MoreCard, "report");
    }
}
