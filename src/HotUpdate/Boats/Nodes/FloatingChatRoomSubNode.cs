using System.Collections.Generic;
using System.Linq;
using Boot.Module.Floating.MVC.Model;
using HotUpdate.Application.Module.Floating.MVC.Model;
using static Boot.Module.Floating.MVC.Model.FloatingMsg;
using Card = App.Data.Models.BaseUIItemInfo<App.Data.Models.BaseItemInfo>;

/// <summary>Two boats side by side, and those in them talk.</summary>
public abstract partial class FloatingChatRoomSubNode : FloatingBaseBusinessSubNode
{
    const int MostInvitations = 3, Satisfied = 1;

    readonly HashSet<string> known = [];
    int _numberOfInvitations;
    double _lastInvitePublicIdentityTime = double.NegativeInfinity;
    bool isLeaving, isRevealing;

    public readonly Signal<FloatingChatModel> OnReceivedMessage = new();

    /// <summary>Somebody has revealed who they are, or the meeting has a new stage.</summary>
    public readonly Signal OnPublicIdentity = new();

    /// <summary>A question has come, or an answer to it.</summary>
    public readonly Signal<FloatingQuestionModel> OnQuestion = new();

    readonly Dictionary<string, FloatingQuestionModel> questions = [];

    protected abstract UIType Panel { get; }

    public FloatingStateInfo CurrentFloatingStateInfo => Model.CurrentFloatingStateInfo;

    /// <summary>In the order in which they came, each once.</summary>
    public List<FloatingChatModel> Messages { get; } = [];

    /// <summary>The other one's name may be shown.</summary>
    public bool IsOtherKnown => CurrentFloatingStateInfo is { } meeting && meeting.OtherInfo.IsPublic && (!meeting.MySelfInfo.DiscloseSelf || meeting.MySelfInfo.IsPublic);

    public override void OnResume()
    {
        base.OnResume();
        var told = Ctrls.FloatingMessageCtrl;
        ShowBindUI(Panel);
        Front.Hear(told.OnReceivedMessage, OnReceivedChatMessage);
        Front.Hear(told.OnFloatingPublicIdentity, () =>
        {
            CurrentFloatingStateInfo.OtherInfo.DisclosureStatus = 1;
            OnPublicIdentity.Invoke();
        });
        Front.Hear(told.OnFloatingInvitePublicIdentity, OnFloatingInvitePublicIdentity);
        Front.Hear(told.OnFloatingStageChange, OnFloatingStageChange);
        Front.Hear(told.OnFloatingSettlement, OnFloatingSettlement);
        Front.Hear(ParentNode.OnRefreshFloatingState, OnPublicIdentity.Invoke);
        Ctrls.FloatingCampaignCtrl.Begin(Front);
        Ctrls.FloatingInputCtrl.SetCallBack(Front, isSelf =>
        {
            if (!isSelf)
                OpenProfile();
        });
        Front.OnEnd(() =>
        {
            foreach (var type in new[] { UIType.FloatingSettlementDialog, UIType.FloatingInviteDialog, UIType.CommonHandlePanel2 })
                UIManager.Instance.CloseUI(type);
            UIManager.Instance.CancelAllDialog();
            NativeManager.SendNativeEvent("kHideProfileFloatCard");
        });
        ParentNode.Early.ForEach(OnReceivedChatMessage);
    }

    void OnReceivedChatMessage(FloatingChatModel message)
    {
        if (!known.Add(message.UId))
            return;
        Messages.Add(message);
        if (message.ImType == FloatingImType.Action)
            Ctrls.FloatingAvatarComponentCtrl.PlayAvatarAnima(message.IsMe, message.Content.AssetId, message.Content.NodeId ?? "");
        if (message.ImType == FloatingImType.Question)
            Take(message.Content);
        OnReceivedMessage.Invoke(message);
    }

    /// <summary>The same question comes again with each answer.</summary>
    void Take(FloatingQuestionModel question)
    {
        if (questions.TryGetValue(question.QuestionId, out var known))
            known.Answers = question.Answers;
        else
            questions.Add(question.QuestionId, known = question);
        OnQuestion.Invoke(known);
    }

    /// <summary>One that hasn't been asked yet. The other one sees it with the answer.</summary>
    public void OnClickBtnExchangeAnswer()
    {
        Count("exchange_answers");
        string id = CurrentFloatingStateInfo.FloatingId;
        Net.GetFloatingQuestion(Life, id, answer =>
        {
            FloatingNet.ShowWhy(answer);
            var all = answer.IsGood ? Json.Read<List<FloatingQuestionModel>>(answer.Value["questions"]) : null;
            if (all?.Find(q => !questions.ContainsKey(q.QuestionId)) is not { } next)
                return;
            next.FloatingId = id;
            Take(next);
            FloatingBusinessTrackHelper.ViewDialogFloatingExchangeAnswer(next);
        });
    }

    public void Answer(FloatingQuestionModel question, string value)
    {
        if (question.MySelfAnswer != null)
            return;
        var mine = new FloatingQuestionModel.Answer(DataManager.GetMyUid(), [value]);
        (question.Answers ??= []).Add(mine);
        OnQuestion.Invoke(question);
        FloatingBusinessTrackHelper.ClickDialogFloatingExchangeAnswer(question, "choices" + value);
        Net.SubmitFloatingQuestion(Life, question, answer =>
        {
            if (answer.IsGood)
                return;
            FloatingNet.ShowWhy(answer);
            question.Answers.Remove(mine);
            OnQuestion.Invoke(question);
        });
    }

    void OnFloatingStageChange(MeetingChange change)
    {
        var meeting = CurrentFloatingStateInfo;
        meeting.Stage = change.Kind;
        if (change.Kind == FloatingStateInfo.Public)
            meeting.MySelfInfo.DisclosureStatus = meeting.OtherInfo.DisclosureStatus = 1;
        OnPublicIdentity.Invoke();
    }

    public void OnClickBtnInput() => Ctrls.FloatingChatCtrl.OpenKeyBoard();

    /// <summary>It shows in the boat when the message comes back.</summary>
    public void OnClickBtnActionPanel(Card card, int index)
    {
        string asset = card.GetFirstAssetId();
        Ctrls.FloatingChatCtrl.CallNativePlayAnim(new() { assetId = asset, nodeId = card.itemList.ElementAtOrDefault(index)?.nodeId ?? "", actionIcon = card.thumbPath });
        FloatingBusinessTrackHelper.ClickWidgetFloatingAction(CurrentFloatingStateInfo.FloatingId, asset);
    }

    public bool IsUnLock => Ctrls.FloatingChatCtrl.IsUnLock;

    /// <summary>One of one's own: the other's are covered until then.</summary>
    public void OnClickBtnExchangeCamera()
    {
        Count("photo");
        CloseKeyBoard();
        if (!IsUnLock && Messages.FindLast(m => m.ImType == FloatingImType.Image && !m.IsMe) is { } covered)
            Ctrls.FloatingChatCtrl.ExchangeMoment(covered);
        else
            Ctrls.FloatingChatCtrl.KivExchangeNowCameraPage();
    }

    /// <summary>A tap on a photo: the covered ones are answered, the others looked at.</summary>
    public void OnClickBtnReply(FloatingChatModel photo)
    {
        Count("photo_bubble_chatting");
        CloseKeyBoard();
        Ctrls.FloatingChatCtrl.ExchangeMoment(photo);
    }

    public void CloseKeyBoard() => Ctrls.FloatingChatCtrl.CloseKeyBoard();

    /// <summary>Only one's own name; the other one decides for themselves.</summary>
    public void OnClickBtnOpenIdentity()
    {
        var meeting = CurrentFloatingStateInfo;
        if (isRevealing || meeting == null)
            return;
        Count("open_id");
        isRevealing = true;
        Net.DiscloseSelfInfo(Life, meeting.FloatingId, answer =>
        {
            isRevealing = false;
            if (answer.IsGood && CurrentFloatingStateInfo == meeting)
            {
                meeting.MySelfInfo.DisclosureStatus = 1;
                // A late answer takes back nothing that is known by now.
                meeting.OtherInfo.DisclosureStatus |= answer.Value.DisclosureStatus;
            }
            OnPublicIdentity.Invoke();
        });
    }

    public void OnClickBtnInviteIdentity()
    {
        var meeting = CurrentFloatingStateInfo;
        Count("invate_open");
        if (meeting.InviteDiscloseResponse.RemainingTimes < 1)
        {
            Confirm();
            return;
        }
        Net.InviteDiscloseInfo(Life, meeting.FloatingId, answer =>
        {
            FloatingNet.ShowWhy(answer);
            if (!answer.IsGood)
                return;
            meeting.InviteDiscloseResponse = answer.Value;
            Confirm();
        });

        static void Confirm() => UIManager.Instance.ShowMessageWithKey("world_floating_matching_toast_invite");
    }

    void OnFloatingInvitePublicIdentity()
    {
        if (_numberOfInvitations >= MostInvitations || Time.UnscaledNow - _lastInvitePublicIdentityTime < FloatingConst.InvitedStatusInterval || CurrentFloatingStateInfo.MySelfInfo.IsPublic)
            return;
        _numberOfInvitations++;
        _lastInvitePublicIdentityTime = Time.UnscaledNow;
        UIManager.Instance.CancelAllDialog();
        CloseKeyBoard();
        string id = CurrentFloatingStateInfo.FloatingId;
        UIManager.Instance.ShowBusinessNodeBindUI(UIType.FloatingInviteDialog, FloatingMdu, new FloatingInviteDialog.DialogFloatingInviteDialogParam
        {
            FloatingStateInfo = CurrentFloatingStateInfo,
            Action = Life.Guard(() =>
            {
                if (CurrentFloatingStateInfo?.FloatingId == id)
                    OnClickBtnOpenIdentity();
            }),
        });
    }

    /// <summary>Opens once both may know each other; before that it says what is missing.</summary>
    public void OpenProfile()
    {
        if (IsOtherKnown)
        {
            Count("matched_user_avatar");
            ParentNode.OpenProfilePage();
        }
        else if (CurrentFloatingStateInfo is { } meeting)
        {
            UIManager.Instance.ShowMessageWithKey(meeting.OtherInfo.IsPublic ? "world_floating_matching_reveal_first" : "world_floating_matching_still_hidden");
        }
    }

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

    /// <summary>The server ends it, and both see the same card.</summary>
    public void OnClickBtnClose() => AskToLeave("end", "world_floating_matching_leave_popup_title", "world_floating_matching_leave_popup_tips", "world_floating_searching_leave_button_leave", static _ => { });

    public void OnClickBtnChangeUser()
    {
        // The next one is looked for where one began, which may be the other way of talking.
        if (Ctrls.FloatingDataCtrl.GetRouteCount(Model.UserSelectedRouteType) < 1)
        {
            UIManager.Instance.ShowMessageWithKey("world_floating_homepage_frequency_toast_none");
            return;
        }
        AskToLeave("next_one", "world_floating_matching_change_popup_title", "world_floating_matching_change_popup_text", "world_floating_matching_change_popup_button_rematch", isDone =>
        {
            if (isDone)
                ParentNode.Finish(true, Model.UserSelectedRouteType);
        });
    }

    void AskToLeave(string action, string title, string content, string leave, System.Action<bool> then)
    {
        if (isLeaving)
            return;
        Count(action);
        CloseKeyBoard();
        string id = CurrentFloatingStateInfo.FloatingId;
        bool isForAnother = action == "next_one";
        if (isForAnother)
            FloatingBusinessTrackHelper.ViewDialogFloatingNextOneDialog(id);
        else
            FloatingBusinessTrackHelper.ViewDialogFloatingRoomExitDialog(id);
        UIManager.Instance.CreateCommonDialog()
            .SetTitleKey(title).SetContentKey(content).SetPositiveTextKey(leave).SetNegativeTextKey("global_popupbutton_general_center_think").SetShowCancel(false)
            .SetNegativeCallBack(Life.Guard(() => CountChoice("cancle")))
            .SetPositiveCallBack(Life.Guard(() =>
            {
                CountChoice(isForAnother ? "rematch" : "ensure");
                isLeaving = true;
                Net.InterruptFloating(Life, id, isDone =>
                {
                    isLeaving = false;
                    then(isDone);
                });
            }))
            .Show();

        void CountChoice(string choice)
        {
            int left = Ctrls.FloatingDataCtrl.GetCurrentRouteCount();
            if (isForAnother)
                FloatingBusinessTrackHelper.ClickDialogFloatingNextOneDialog(choice, left, id);
            else
                FloatingBusinessTrackHelper.ClickDialogFloatingRoomExitDialog(choice, left, id);
        }
    }

    void OnFloatingSettlement(MeetingChange end)
    {
        NativeManager.SendNativeEvent("kHideProfileFloatCard");
        CloseKeyBoard();
        Boats.CameraController.OnKeyboardStateChanged(false, -1);
        var meeting = CurrentFloatingStateInfo;
        Ctrls.FloatingDataCtrl.UpdateRouteCount(meeting.RouteType, end.RouteLeftNum);
        foreach (var type in new[] { UIType.CommonHandlePanel2, UIType.FloatingInviteDialog })
            UIManager.Instance.CloseUI(type);
        UIManager.Instance.CancelAllDialog();
        UIManager.Instance.ShowBusinessNodeBindUI(UIType.FloatingSettlementDialog, FloatingMdu, new FloatingSettlementDialog.DialogFloatingSettlementParam
        {
            FloatingStateInfo = meeting, IsKnown = IsOtherKnown, Duration = end.CostTime,
            Action = Life.Guard(() => ParentNode.Finish(true, Model.HomePageRouteType)),
            BackAction = Life.Guard(() => ParentNode.Finish(false)),
            ReportAction = Life.Guard(() => Ctrls.FloatingChatCtrl.ReportUserAndContent(meeting.OtherInfo)),
            AskIfFriends = then => Net.AreFriends(Life, meeting.OtherInfo.Uid, then),
            Greet = (words, then) => Ctrls.FloatingChatCtrl.SendGreeting(meeting.OtherInfo.Uid, words, Life.Guard(then)),
            PositiveFeedbackAction = Life.Guard(() => Net.FloatingFeedback(Life, meeting.FloatingId, Satisfied)),
        });
    }

    protected static void Count(string action) => FloatingBusinessTrackHelper.ClickWidgetFloatingRoomWidget(action);
}
