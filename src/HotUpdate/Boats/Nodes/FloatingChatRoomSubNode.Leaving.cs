/*
 * Handles the end of a talk, whether by the close button, by the wish for somebody else or by the
 * server's settlement message. Both buttons ask through Ask and then send the request through
 * Interrupt, which sets isLeaving until the answer is there. After closing, the card is left to
 * OnFloatingSettlement, whereas a change of partner goes straight to ParentNode.Finish. The card's
 * own buttons lead to Part, which deletes the conversation and then finishes the room.
 */
using App.Common.Localization;
using Boot.Module.Floating.MVC.Model;
using KivoroFramework;

// Ways out of a talk: the server ends it, and both see the same card.
public abstract partial class FloatingChatRoomSubNode
{
    const int Satisfied = 1, MembershipBroughtNone = -1;

    /// <summary>
    /// Set by Interrupt and cleared by its answer, good or bad, so that a failed attempt can be
    /// repeated. Both exit buttons do nothing but count the tap meanwhile.
    /// </summary>
    bool isLeaving;

    /// <summary>
    /// Raised before the remaining count is updated and before the open dialogs make way for the
    /// card.
    /// </summary>
    public readonly Signal<MeetingChange> OnSettlement = new();

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    public void OnClickBtnMore()
    {
        Count("more");
        CloseKeyBoard();
        UIManager.Instance.ShowUI(UIType.CommonHandlePanel2, new ActionParam
        {
            Key = "global_sheetbutton_general_bottom_report", TextColor = new(242 / 255f, 103 / 255f, 34 / 255f),
            Action = Life.Guard(() =>
            {
                Count("report");
                Ctrls.FloatingChatCtrl.ReportUserAndContent(CurrentFloatingStateInfo.OtherInfo);
            }),
        });
    }

    public void OnClickBtnClose()
    {
        Count("end");
        if (isLeaving)
            return;
        // Taken before the question is shown, so that the tracking and the request name the same
        // meeting even if the state is renewed while the dialog is open.
        string id = CurrentFloatingStateInfo.FloatingId;
        FloatingBusinessTrackHelper.ViewDialogFloatingRoomExitDialog(id);
        Ask("world_floating_matching_leave_popup_title", Text("world_floating_matching_leave_popup_tips"), "world_floating_searching_leave_button_leave", isSure =>
        {
            FloatingBusinessTrackHelper.ClickDialogFloatingRoomExitDialog(isSure ? "ensure" : "cancle", Ctrls.FloatingDataCtrl.GetCurrentRouteCount(), id);
            // Nothing is left to do on success, because the settlement message brings the card.
            if (isSure)
                Interrupt(id, static () => { });
        });
    }

    /// <summary>
    /// The title and the button are given as keys, but the content as finished text, since callers
    /// may have filled in values. The callback hears a refusal, too.
    /// </summary>
    void Ask(string title, string content, string positive, System.Action<bool> then)
    {
        CloseKeyBoard();
        UIManager.Instance.CreateCommonDialog()
            .SetTitleKey(title).SetContent(content).SetPositiveTextKey(positive).SetNegativeTextKey("global_popupbutton_general_center_think").SetShowCancel(false)
            .SetNegativeCallBack(Life.Guard(() => then(false))).SetPositiveCallBack(Life.Guard(() => then(true))).Show();
    }

    void Interrupt(string id, System.Action then)
    {
        isLeaving = true;
        Net.InterruptFloating(Life, id, isDone =>
        {
            isLeaving = false;
            if (isDone)
                then();
        });
    }

    /// <summary>The next one is looked for where one began, which may be the other way of talking.</summary>
    public void OnClickBtnChangeUser()
    {
        Count("next_one");
        if (isLeaving)
            return;
        FloatingBusinessTrackHelper.ViewDialogFloatingNextOneDialog(CurrentFloatingStateInfo.FloatingId);
        int left = Ctrls.FloatingDataCtrl.GetRouteCount(Model.UserSelectedRouteType);
        var me = DataManager.GetMyModel();
        // Membership is offered only to those in its area who don't have it yet.
        bool couldJoin = me.GetIsInVipArea() && !me.GetUserIsVip(out _);
        string route = Text(Model.UserSelectedRouteType == FloatingConst.Voice ? "world_floating_homepage_unlock_type_voice" : "world_floating_homepage_unlock_type_message");
        // With 2 left the next search is offered. With 0 it is offered only to those who couldn't
        // join, and OfferNext refuses after they confirm; the others get the membership offer.
        // With -1 the message comes first, whether or not one could join.
        if (left > 0 || left == 0 && !couldJoin)
            OfferNext(route, left);
        else if (left == MembershipBroughtNone)
            UIManager.Instance.ShowMessageWithKey("web_pontix_kivoroplus_subscribe_success_page_tips");
        else if (couldJoin)
            OfferMembership(route);
    }

    void OfferNext(string route, int left)
    {
        string id = CurrentFloatingStateInfo.FloatingId, count = left.ToString(System.Globalization.CultureInfo.InvariantCulture);
        // Translations may use either form of placeholder, so both are replaced: with 2 left,
        // "%2$s" and "%2$@" both become "2".
        string content = Text("world_floating_matching_change_popup_explain").Replace("%1$s", route).Replace("%1$@", route).Replace("%2$s", count).Replace("%2$@", count);
        Ask("world_floating_matching_change_popup_title", content, "world_floating_matching_change_popup_button_rematch", isSure =>
        {
            // Read again, as the count may have changed while the dialog was open. This one
            // decides: 1 goes on, 0 only shows the message.
            int now = Ctrls.FloatingDataCtrl.GetRouteCount(Model.UserSelectedRouteType);
            FloatingBusinessTrackHelper.ClickDialogFloatingNextOneDialog(isSure ? "rematch" : "cancle", now, id);
            if (!isSure)
                return;
            if (now < 1)
                UIManager.Instance.ShowMessageWithKey("world_floating_homepage_frequency_toast_none");
            else
                Interrupt(id, () => ParentNode.Finish(true, Model.UserSelectedRouteType));
        });
    }

    void OfferMembership(string route)
    {
        FloatingBusinessTrackHelper.ViewDialogEnableVipDialogInMatchRoom();
        CloseKeyBoard();
        UIManager.Instance.CreateCommonDialog()
            .SetTitle(Text("world_floating_matching_change_popup_notimes_title").Replace("%s", route)).SetContentKey("world_floating_matching_change_popup_notimes_content")
            .SetPositiveTextKey("world_floating_homepage_frequency_button").SetNegativeTextKey("global_popupbutton_general_center_think").SetShowCancel(false)
            .SetNegativeCallBack(static () => FloatingBusinessTrackHelper.ClickDialogEnableVipDialogInMatchRoom("cancel"))
            .SetPositiveCallBack(Life.Guard(() =>
            {
                UIManager.Instance.ShowUI(UIType.EnableVipDialog, Model.FloatingEnvironmentInfo, (System.Action)(static () =>
                {
                    NativeUtil.OpenVipPage("floatingChance", "popup", "PageFloatingMatchRoom");
                    FloatingBusinessTrackHelper.ClickDialogEnableVipDialogInHomePage("ensure");
                }));
                FloatingBusinessTrackHelper.ClickDialogEnableVipDialogInMatchRoom("ensure");
            }))
            .Show();
    }

    void OnFloatingSettlement(MeetingChange end)
    {
        NativeManager.SendNativeEvent("kHideProfileFloatCard");
        CloseKeyBoard();
        // Stops a request for questions that is still running, so that its answer doesn't open the
        // panel over the card.
        asking?.End();
        OnSettlement.Invoke(end);
        Boats.CameraController.OnKeyboardStateChanged(false, -1);
        // Kept for the card's actions, so that a report or feedback given later still concerns
        // this meeting.
        var meeting = CurrentFloatingStateInfo;
        // The count belongs to the route of this meeting, which may differ from the one selected
        // for the search.
        Ctrls.FloatingDataCtrl.UpdateRouteCount(meeting.RouteType, end.RouteLeftNum);
        foreach (var type in new[] { UIType.CommonHandlePanel2, UIType.FloatingExchangeAnswerPanel, UIType.FloatingInviteDialog, UIType.EnableVipDialog, UIType.FloatingPublicWarningDialog })
            UIManager.Instance.CloseUI(type);
        // An open question about leaving has no meaning any more. This has to come before the card
        // is shown, which should stay.
        UIManager.Instance.CancelAllDialog();
        UIManager.Instance.ShowBusinessNodeBindUI(UIType.FloatingSettlementDialog, FloatingMdu, new FloatingSettlementDialog.DialogFloatingSettlementParam
        {
            FloatingStateInfo = meeting, DescKey = "world_floating_matching_end_popup_time", Duration = (uint)end.CostTime,
            Action = Life.Guard(() => Part(true)),
            BackAction = Life.Guard(() => Part(false)),
            ReportAction = Life.Guard(() => Ctrls.FloatingChatCtrl.ReportUserAndContent(meeting.OtherInfo)),
            PositiveFeedbackAction = Life.Guard(() => Net.FloatingFeedback(Life, meeting.FloatingId, Satisfied)),
        });
    }

    void Part(bool searchesOn)
    {
        Ctrls.FloatingChatCtrl.DeleteConversation();
        // From the card the search goes on with the home page's route, whereas the button for the
        // next one uses the selected route. Without a search the route is 0.
        ParentNode.Finish(searchesOn, searchesOn ? Model.HomePageRouteType : 0);
    }
}
