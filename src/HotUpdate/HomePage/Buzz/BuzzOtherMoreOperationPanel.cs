/*
 * Offers what a viewer can do with somebody else's post: report it or stop following its owner.
 * SetData stores the post and shows the unfollow button only to a follower. Unfollowing goes
 * through a confirmation and then a request, whose answer changes the post itself. Report picks a
 * report model by the kind of post and content and passes it to Reports.
 */
using System;
using System.Collections.Generic;
using App.Data.Models;
using HotUpdate.Application.NAModuleManage;

namespace KivoroFramework;

/// <summary>What can be done with something of somebody else: report it, or follow its owner no longer.</summary>
public class BuzzOtherMoreOperationPanel : UIPanelViewRef<APP.BuzzOtherMoreOperationPanelRef>
{
    /// <summary>
    /// Popup is only the start of a text key; with "title" it becomes
    /// mine_otherprofile_management_unfollow_popup_title.
    /// </summary>
    const string Unfollow = "api/proxy/relation/relation/follow/cancel", Popup = "mine_otherprofile_management_unfollow_popup_";
    const double Timeout = 10;

    BuzzKivPostModel m_Post;

    static UIManager Panels => UIManager.Instance;
    static ReportCtrl Reports => ReportExamineMdu.Instance.MReportCtrl;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.Report.OnClick.RemoveAll();
        viewRef.Report.OnClick.Add(Report);
        viewRef.Delete.OnClick.RemoveAll();
        viewRef.Delete.OnClick.Add(AskToUnfollow);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // The post is required: a missing argument or another type throws here.
        m_Post = (BuzzKivPostModel)args[0];
        // The Delete button is the one that unfollows, so it is hidden from a viewer who doesn't
        // follow the owner.
        viewRef.Delete.SceneObject.SetActive(m_Post.RelationStatus == (int)BuzzSituationCtrl.RelationStatusType.Attention);
    }

    void AskToUnfollow()
    {
        Panels.ShowUI(UIType.CommonConfirmPanel2, CommonConfirmPanel2.PanelType.OK_CANCEL_CLOSE, Popup + "title", Popup + "explain",
            (Action)RequestDeleteUser, null, Popup + "button", "global_popupbutton_general_center_think");
        // The confirmation outlives this panel: RequestDeleteUser runs after the close and still
        // needs m_Post.
        Close();
    }

    void RequestDeleteUser()
    {
        // Shown before the request starts. Each way out has to hide it again: no call at all,
        // success and failure.
        Panels.ShowLoading();
        var call = HttpRequest.HttpPostRequest(Unfollow, new Dictionary<string, object> { ["to_userid"] = m_Post.UserId }, Timeout);
        // Without a call there is no completed event, so the loading sign has to go here.
        if (call == null)
        {
            Panels.HideLoading();
            return;
        }
        call.completed += () =>
        {
            Panels.HideLoading();
            // The button isn't touched, as the panel has closed by now; the next SetData with this
            // post reads the new status and hides it.
            if (call.IsValid)
                m_Post.RelationStatus = (int)BuzzSituationCtrl.RelationStatusType.UnAttention;
            else
                Panels.ShowReason(call.Error.msg);
        };
    }

    void Report()
    {
        var (user, id, type) = (m_Post.UserId, m_Post.KivIndexId, m_Post.ContentType);
        // The index type comes first, and the content type matters only for content. A pair that
        // fits no case reports nothing, and the panel just closes.
        switch ((PostKivIndexType)m_Post.KivIndexType, m_Post.GetContentType())
        {
            // A range over the enum's order: each content type numbered from Photo to MultiPhoto
            // lands here, so a member put between them is reported this way too.
            case (PostKivIndexType.Content, >= PostDataType.Photo and <= PostDataType.MultiPhoto):
                // May be null; the report then goes out with no buzz id and a kivIndexType of 0.
                var buzz = m_Post.GetBuzzInfo();
                Reports.Report(ReportProcessKey.Dynamics_Report_Multielement, new ReportPostThink
                {
                    userId = user, contentId = id, associatedContentId = id, contentType = type, buzzId = buzz?.BuzzId,
                    kivIndexType = buzz?.Model?.KivIndexType ?? 0,
                }, user);
                break;
            case (PostKivIndexType.Content, PostDataType.Team):
                Reports.Report(ReportProcessKey.CreateTeam_Report_Text,
                    new ReportPostGroup { userId = user, contentId = id, associatedContentId = id, contentType = type }, user);
                break;
            // The vote id isn't on the post but inside the JSON of ContentData. Empty content
            // gives a null id, and the report is still sent.
            case (PostKivIndexType.Content, PostDataType.Vote):
                Reports.Report(ReportProcessKey.Vote_Report_Text, new ReportVoteContentModel
                {
                    userId = user, contentId = id, associatedContentId = id, contentType = type,
                    voteId = string.IsNullOrEmpty(m_Post.ContentData) ? null : Json.Read<PostVoteModel>(m_Post.ContentData)?.VoteId,
                }, user);
                break;
            // The underscore takes any content type; an event is known by its EventId alone.
            case (PostKivIndexType.Event, _):
                Reports.Report(ReportProcessKey.Offline_Event_Report, new ReportEvent { eventId = m_Post.GetEventInfo()?.EventId }, user);
                break;
            case (PostKivIndexType.ObjectKiv, _):
                var thing = m_Post.GetRealSpaceModel();
                BuzzKivBurialPoint.ClickKivItemReportBurialPoint(
                    thing?.FirstContent?.assetId, thing?.FirstContent?.objectType, thing?.creatorUserId);
                break;
        }
        Close();
    }

    public override void OnClose()
    {
        viewRef.Report.OnClick.RemoveAll();
        viewRef.Delete.OnClick.RemoveAll();
        base.OnClose();
    }
}
