/*
 * Handles what a viewer can do with the current post and its writer: delete it, change who sees
 * it, report it, feature it, poke the avatar, or open a chat or profile. ActionsOnAwake wires the
 * buttons. The more menu hides the bar, and its cancel paths, a range change, a report and a
 * failed deletion bring it back. Server replies may arrive after the panel has ended or another
 * post is current, so handlers hold on to the post they began with and check Life.HasEnded before
 * they touch the view.
 */
using System.Collections.Generic;
using System.Linq;
using App.Data.Models;
using EntryStyle = PersonalHomePageDataModule.EntryStyleEnum;
using ShowOffItem = ShowOffListURLMsg.ShowOffItem;

namespace KivoroFramework;

// What one can do with a post and its writer.
public partial class PersonalHomePagePreviewPanel
{
    /// <summary>
    /// Sent to the server as the operation, where 0 features a post and 1 takes that back.
    /// </summary>
    const int Feature = 0, CancelFeature = 1;

    void ActionsOnAwake()
    {
        viewRef.MoreBtnSelf.OnClick.Add(InnerMoreBtn);
        viewRef.MoreBtnFriend.OnClick.Add(InnerMoreBtn);
        viewRef.Avatar.OnClick.Add(OnClickBgName);
        viewRef.BtnChat.OnClick.Add(OnClickBtnChat);
        viewRef.FeatureShowOffBtn.OnClick.Add(OnClickFeatureShowOffBtn);
        viewRef.CancelFeatureShowOffBtn.OnClick.Add(OnClickCancelFeatureShowOffBtn);
    }

    void OnClickFeatureShowOffBtn() => OnClickFeature(true);
    void OnClickCancelFeatureShowOffBtn() => OnClickFeature(false);

    static void Count(string action) => PersonalHomePageUIBuryPoint.BuryPointClickShowOffDetails(action);

    static void SetBarActive(bool active) => PersonalHomePageNet.Instance.SetBarActive(active, false);

    void InnerMoreBtn()
    {
        // Counted before the check, so a click on a panel that isn't ready is recorded though no
        // menu opens.
        Count("more");
        if (!Data.InitPanelDone)
            return;
        // It would lie over the menu, and comes again with the next post.
        UIManager.Instance.CloseUI(UIType.SayHiGuidePanel);
        OnClickMoreBtn();
        SetBarActive(false);
    }

    void OnClickMoreBtn()
    {
        // The viewer's own posts can be deleted or given another range; those of others can only
        // be reported.
        List<CommonHandlePanel.ActionItem> entries = IsMe
            ?
            [
                new() { BtnKey = "global_share_popup_operation_delete", isNormalColor = false, Action = OnClickDeleteAction },
                new() { BtnKey = "space_showoff_option_changerange", Action = OnClickVisibleRangeAction },
            ]
            : [new() { BtnKey = "global_sheetbutton_general_bottom_report", isNormalColor = false, Action = OnClickReportAction }];
        UIManager.Instance.ShowUI(UIType.CommonHandlePanel,
            CommonHandlePanel.HandleType.NewMod, entries,
                new CommonHandlePanel.CancelActionItem { CancelAction = () => SetBarActive(true) });
    }

    void OnClickDeleteAction()
    {
        // Held from the click on, so that the confirmation and the reply concern this post even if
        // CurrentShowOff changes meanwhile.
        var post = CurrentShowOff;
        Count("delete");
        UIManager.Instance.ShowUI(UIType.CommonConfirmPanel, Text("map_showoff_popup_title_delet"), (System.Action)Delete,
            (System.Action)(() => SetBarActive(true)),
            "global_share_popup_operation_delete", "global_popupbutton_general_center_think", false);

        void Delete()
        {
            if (post == null)
                return;
            var hide = PersonalHomePageMgr.Instance.ShowWaiting();
            NetManager.Instance.ShowOffNet.DeleteShowOff(post.ShowOffID, success =>
            {
                // Comes first, so that the waiting sign goes away after success and failure alike.
                hide();
                if (!success)
                {
                    SetBarActive(true);
                    UIManager.Instance.ShowMessageWithKey("global_toast_server_popup_error");
                    return;
                }
                // The phone's lists follow also when the page has been left meanwhile.
                PersonalHomePageNet.Instance.ShowOffListOpera("delete", 1, post.ShowOffID);
                Messenger.Broadcast(MsgType.ShowOffDeleteCompleted, post.ShowOffID);
                if (!Life.HasEnded)
                    OnDeleted(post);
            });
        }
    }

    void OnDeleted(ShowOffItem post)
    {
        Count("delete");
        // The post has to be out of the player's list before the times are compared below. Were it
        // still there, its own time would keep it from being later than the latest.
        OnDeleteShowOff(post.ShowOffID);
        if (Data.EntryStyle != EntryStyle.RecommendDetail || !long.TryParse(post.CreateTime, out long at))
            return;
        // Times that can't be parsed count as 0, and so does an empty list. After deleting 300
        // from 100, 200 and 300 the latest is 200, so the message goes out; with another post at
        // 300 it doesn't.
        long latest = (Data.PersonalHomePagePlayer?.GetShowOffList() ?? []).Select(other => long.TryParse(other.CreateTime,
            out long time) ? time : 0).DefaultIfEmpty().Max();
        if (at > latest)
            Messenger.Broadcast(MsgType.DeleteTheLatestShowOff);
    }

    void OnDeleteShowOff(string showOffId)
    {
        if (Data.EntryStyle == EntryStyle.ShowOffHistoryDetail)
        {
            // The history keeps its posts in Data as well, so they are removed there before the
            // views follow. The timeline isn't touched in this style.
            Data.DeleteShowOffShowOffHistoryDetail(showOffId);
            Views.DeleteShowOffShowOffHistoryDetail(showOffId, AfterDeletion);
            return;
        }
        Views.DeleteShowOff(showOffId, AfterDeletion);
        // Asked again after the deletion, before the timeline is shown or hidden by the number of
        // posts left.
        if (!Life.HasEnded)
            SetActiveTimeLine(Data.GetShowOffListCount() > 0);
    }

    void OnClickVisibleRangeAction()
    {
        if (CurrentShowOff is not { } post)
            return;
        Count("change_open_type");
        UIManager.Instance.ShowUI(UIType.VisibleRangePanel, post.ShowOffID, post.PrivacyStatus == 0, (System.Action<bool>)Changed,
            new VisibleRangePanel.CancelActionItem { CancelAction = () => SetBarActive(true) });

        void Changed(bool isPublic)
        {
            // The two numbers run opposite ways: public is 0 in PrivacyStatus, but 1 in the
            // "visible" operation sent below.
            post.PrivacyStatus = isPublic ? 0 : 1;
            Count(isPublic ? "open_to_all" : "open_to_friend");
            PersonalHomePageNet.Instance.ShowOffListOpera("visible", isPublic ? 1 : 0, post.ShowOffID);
            // The list and the post are updated in any case, but the friends mark belongs to the
            // current post and changes only if that is still the same one.
            if (!Life.HasEnded && post == CurrentShowOff)
                SetActiveFriendCanSee(!isPublic);
            SetBarActive(true);
        }
    }

    void OnClickReportAction()
    {
        // Restored before the null check, so the bar comes back even when there is no post to
        // report.
        SetBarActive(true);
        if (CurrentShowOff is not { } post)
        {
            YLog.Error("OnClickReportAction ShowOffInfo is null");
            return;
        }
        string place = post.IsShowLocation() ? post.ShowData.custom_location_alias_id : null;
        // A place can be reported on its own only if it is shown, has an id and isn't just the
        // activity's. With alias "a1" and activity "a1" only the content is offered; with alias
        // "p7" both choices are.
        bool hasPlace = !string.IsNullOrEmpty(place) && place != post.ShowData.activity_info?.activityId;
        var choices = new List<MultiReportDataClassParams>
        {
            Choice("global_sheetbutton_general_select_showoffcontent", "ShowOff_Report",
                new ShowOff_Report_ContainerModel { userId = post.Userid, contentId = post.ShowOffID,
                    pushPosition = post.GetPushPosition() }),
        };
        if (hasPlace)
            choices.Add(Choice("global_sheetbutton_general_select_showoffposition", "Report_ShowoffPlace",
                new ReportShowoffPlaceModel { showOffId = post.ShowOffID, pushPosition = post.GetPushPosition() }));
        ReportExamineMdu.Instance.MReportCtrl.DoReportMulti(new() { multi_report_items = choices });
        Count("report");

        MultiReportDataClassParams Choice(string title, string process, BaseReportContentModel content) => new()
        {
            report_title = Text(title),
            report_params = new()
            {
                processKey = process, reportedUserId = post.Userid, reportedContent = Json.Write(content), reportedScene = "",
                businessCode = "",
                reportedReasonCode = "", reportedReasonContent = "", region = "", previousPage = "",
            },
        };
    }

    void OnClickFeature(bool isFeature)
    {
        if (Data.EntryStyle != EntryStyle.RecommendDetail || CurrentShowOff is not { } post)
            return;
        // In the list of all posts the operation is marked and the response count starts from 0
        // before the request goes out, so the reply finds both already set.
        if (Data.RecommendDetailEntryMsg.open_type == RecommendDetailEntryMsg.All)
            (Data.IsOperationFeature, netResponseCount) = (true, 0);
        PersonalHomePageNet.Instance.RecommendDetail.FeatureShowOff(post.ShowOffID, isFeature ? Feature : CancelFeature, (success, code) =>
        {
            if (Life.HasEnded)
                return;
            if (success)
                OnFeatured(post, isFeature);
            else
                OnNotFeatured(isFeature, (int)code);
        });
    }

    void OnFeatured(ShowOffItem post, bool isFeature)
    {
        UIManager.Instance.ShowMessageWithKey(isFeature ? "mine_profile_boop_toast_picked" : "mine_profile_boop_toast_unpicked");
        PersonalHomePageNet.Instance.SendFeatureShowOffOperation(post.ShowOffID, isFeature);
        // Must precede ContentDetailSetData, which reads this flag to choose between the two
        // buttons.
        post.IsFeatured = isFeature;
        ContentDetailSetData();
        LoadNeighbours(post);
        PersonalHomePageUIBuryPoint.BuryPointClickWidgetBoopDetail(isFeature ? "set_featured" : "cancel_featured");
    }

    static void OnNotFeatured(bool isFeature, int code)
    {
        const int limit = 20011;
        // Runs for every failure, before the code decides which message is shown.
        EndFeaturing();
        // Only featuring can run into the limit. The same code while taking a feature back gets
        // the general message and a log entry.
        if (isFeature && code == limit)
        {
            UIManager.Instance.ShowMessageWithKey("mine_settings_setting_editprofile_toast_limited");
            return;
        }
        UIManager.Instance.ShowMessageWithKey("global_toast_server_popup_error");
        YLog.Error(isFeature ? "FeatureShowOff Failed" : "CancelFeatureShowOff Failed");
    }

    void ContentDetailSetData()
    {
        // Includes the null check for CurrentShowOff, so the lines below can read it once isMine
        // is true. Otherwise both buttons are hidden.
        bool isMine = Data.EntryStyle == EntryStyle.RecommendDetail && IsMe && CurrentShowOff != null;
        viewRef.FeatureShowOffBtn.SceneObject.SetActive(isMine && !CurrentShowOff.IsFeatured);
        viewRef.CancelFeatureShowOffBtn.SceneObject.SetActive(isMine && CurrentShowOff.IsFeatured);
    }

    /// <summary>A poke: the avatar answers, and turns back afterwards.</summary>
    void OnDoubleClickCallback(SceneObject obj)
    {
        if (obj == null || CurrentShowOff is not { } post || IsUnknownStatus
            || PersonalHomePageResRetainPlayerMgr.Instance.EtPlayer.etAvatar is not { } avatar || !ShowOffAnimHelper.PokeEnable(avatar))
            return;
        // Counted before the next check, so a poke on a status post is recorded although nothing
        // is played for it.
        Count("poke");
        if (post.IsStatus)
            return;
        // Reading stops while the avatar answers. The callback allows it again and then reads, so
        // it must be blocked before Poke starts.
        Views.CanReadExcel = false;
        var (answer, _) = ShowOffAnimHelper.Poke(avatar, Views.Loading.Guard(() =>
        {
            Views.CanReadExcel = true;
            Views.ReadExcel();
        }));
        // Before its post plays, the avatar doesn't answer.
        Views.CanReadExcel |= answer == null;
        SquareAudioPlayHelper.PlayPoke();
        SquareVibrateHelper.PlayVibrate();
        if (Views.Independent3DCameraComponent != null)
            Views.Independent3DCameraComponent.SetRotate(Views.SrcFaceDirection.Y);
    }

    void OnClickBtnChat()
    {
        // Only this entry style counts the click, with empty text in place of a missing post's
        // ids. The conversation opens in every style.
        if (Data.EntryStyle == EntryStyle.RecommendDetail)
            PersonalHomePageUIBuryPoint.ClickChatBtn(Data.RecommendDetailEntryMsg.from_page, CurrentShowOff?.ShowOffID ?? "",
                CurrentShowOff?.Userid ?? "");
        NativeUtil.OpenPrivateConversation(UserId, ShowOffMsg?.GetNickName(), ShowOffMsg?.GetProfile(), "RecommendDetailScene");
    }

    void OnClickBgName()
    {
        if (Data.EntryStyle == EntryStyle.RecommendDetail)
            PersonalHomePageUIBuryPoint.ClickAvatarBtn(Data.RecommendDetailEntryMsg.from_page, CurrentShowOff?.ShowOffID ?? "",
                CurrentShowOff?.Userid ?? "");
        NativeUtil.OpenProfilePage(UserId, true, null);
    }

    /// <summary>Over the page, not instead of it.</summary>
    public void OnClickHeadPortrait()
    {
        NativeUtil.OpenProfilePage(UserId, false, null);
        Count("head");
    }

    /// <summary>What others wrote shows, or hides.</summary>
    public void OnClickHistoryCommentBtn()
    {
        bool isShown = !Views.HistoryCommentShow;
        // SetBarActive runs with the flag true in both directions, and the new value is stored
        // only afterwards. When hiding, the flag stays true, the bar is switched off, and then the
        // flag becomes false.
        Views.HistoryCommentShow = true;
        SetBarActive(isShown);
        Views.HistoryCommentShow = isShown;
        PersonalHomePageUIBuryPoint.BuryPointClickWidgetBoopDetail("history_like_comment");
    }
}
