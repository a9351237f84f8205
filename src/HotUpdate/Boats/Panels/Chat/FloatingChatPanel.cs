/*
 * Ties a chat panel to one talk: its room, its meeting, its buttons and its messages. OnAwake
 * prepares what needs no room; SetData then takes Room and Meeting from the current node, lets the
 * subclass add its own part through OnSetData, and brings the widgets, opening tags, identity
 * buttons and clock to their first state. AddMessageHandlers joins the events of the room to the
 * handlers and the buttons to the room, so Room has to be set before it runs. The message lists,
 * the countdown and the moving of the large elements all work on this same Room and Meeting.
 */
using System;
using App.KivoroFramework.Extension;
using static Boot.Module.Floating.MVC.Model.FloatingMsg;

namespace KivoroFramework;

/// <summary>The talk over the water: few things, so that one sees who sits there.</summary>
public abstract partial class FloatingChatPanel<TNode> : FloatingBasePanel<APP.FloatingChatPanelRef, TNode> where TNode : FloatingChatRoomSubNode
{
    protected const int Throttle = 300;
    const int BetweenQuestions = 5000;

    /// <summary>The talk that it was opened for, which may end before the panel has quite gone.</summary>
    protected TNode Room { get; private set; }

    /// <summary>
    /// Null until SetData, which is why the per-frame Update and OnEnable check it first.
    /// </summary>
    protected FloatingStateInfo Meeting { get; private set; }

    protected FloatingCtrlGroup Ctrls => FloatingMdu.FloatingCtrlGroup;

    /// <summary>The whole conversation, which only those who write can open, and its latest lines over the water.</summary>
    protected CustomLoopVerticalMultiTypeScrollRect MessagePanel => viewRef.MessagePanel;
    protected CustomLoopVerticalMultiTypeScrollRect MessageArea => viewRef.MessageArea;

    protected AnimationCurve Curve(string name) => viewRef.AnimationCurve[name];

    /// <summary>What is different for those who write and those who speak.</summary>
    protected abstract void OnSetData();

    /// <summary>
    /// These messages are global and need no room; those of the room itself are joined in
    /// AddMessageHandlers.
    /// </summary>
    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.UserInfoDialog.SceneObject.SetActive(false);
        viewRef.UserInfoDialog.OnClick.Add(CloseUserInfoDialog);
        viewRef.DialogBtnPublic.OnClick.Add(OnDialogPublicBtnClick);
        Life.Hear(MsgType.FloatingShowPrivateUserInfoDialog, ShowUserInfoDialog);
        Life.Hear(MsgType.FloatingShowTheSweepEffect, ShowTheSweepEffect);
        Life.Hear(MsgType.FloatingExchangeAnswerHasPending, OnExchangeAnswerHasPending);
        Life.Hear(MsgType.FloatingExchangeAnswerNoPending, OnExchangeAnswerNoPending);
    }

    public override void SetData(params object[] args)
    {
        // Both come first, because the steps below read them.
        Room = CurrentNode;
        Meeting = Room.CurrentFloatingStateInfo;
        base.SetData(args);
        OnSetData();
        // Before SetUserTag, since it switches on the message area that the tags are put into and
        // measured in.
        InitUI();
        SetUserTag();
        SetIdentityByStage();
        // Called directly too, so that the clock does not depend on the timer for its first text.
        HandleTime();
        Life.Every(1, HandleTime);
    }

    /// <summary>
    /// Reads Room at once to subscribe, and so fails if it runs before SetData has assigned it.
    /// </summary>
    protected override void AddMessageHandlers()
    {
        base.AddMessageHandlers();
        Life.Hear(Room.OnRefreshFloatingState, OnRefreshFloatingState);
        Life.Hear(Room.OnPublicIdentity, OnPublicIdentity);
        Life.Hear(Room.OnInvitePublicIdentity, OnInvitePublicIdentity);
        Life.Hear(Room.OnStageChange, change => OnStageChange(change.Kind));
        // From here on HandleTime returns at once, and neither reminder nor popup can come from
        // it.
        Life.Hear(Room.OnSettlement, _ => isSettled = true);
        Life.Hear(Room.OnReceivedMessage, OnReceivedMessage);
        Life.Hear(Room.OnUnLockStateChanged, OnUnLockStateChanged);
        viewRef.BtnClose.OnClick.Add(Room.OnClickBtnClose);
        viewRef.TogBGM.OnValueChanged.Add(Room.OnTogBGM);
        viewRef.BtnReport.OnClick.Add(Room.OnClickBtnMore);
        viewRef.BtnPublicIdentity.OnClick.AddThrottleListener(OnClickBtnOpenIdentity, Throttle);
        viewRef.BtnInviteIdentity.OnClick.AddThrottleListener(Room.OnClickBtnInviteIdentity, Throttle);
        // The small buttons invoke the event of the large ones, so both sizes share one listener
        // and one throttle: a tap on each in quick succession counts as a repeat.
        viewRef.BtnLitPublicIdentity.OnClick.Add(viewRef.BtnPublicIdentity.OnClick.Invoke);
        viewRef.BtnLitInviteIdentity.OnClick.Add(viewRef.BtnInviteIdentity.OnClick.Invoke);
        // Has a much longer interval than the other buttons, and tells whoever taps too soon.
        viewRef.BtnExchangeAnswer.OnClick.AddThrottleListener(
            Room.OnClickBtnExchangeAnswer, BetweenQuestions, static () => UIManager.Instance.ShowMessageWithKey("global_toast_operate_frequent"));
        viewRef.BtnChangeUser.OnClick.Add(Room.OnClickBtnChangeUser);
        viewRef.BtnLitChangeUser.OnClick.Add(Room.OnClickBtnChangeUser);
        viewRef.BtnExchangeImage.OnClick.Add(Room.OnClickBtnExchangeCamera);
        viewRef.BtnAction.OnClick.Add(OnClickBtnActionPanel);
        // The menu is itself a button: a tap on it closes it.
        ActionMenu.Get<Button>().OnClick.Add(CloseActionPanel);
        Life.Hear<bool>(MsgType.FloatingCameraStatusChanged, OnFloatingCameraStatusChanged);
        Life.Hear<EnterSceneryData>(MsgType.FloatingEnterScenery, OnFloatingEnterScenery);
    }

    /// <summary>The menu and the keyboard turn the camera back, and hide the latest lines for themselves.</summary>
    void OnFloatingCameraStatusChanged(bool isTop) => MessageArea.SetIsShowByCanvasGroup(!isTop && !ActionMenu.ActiveSelf && !MessagePanel.SceneObject.ActiveSelf);

    /// <summary>
    /// Brings the widgets to the state in which the sky is free: large buttons shown, small ones
    /// hidden, menu closed.
    /// </summary>
    void InitUI()
    {
        HideBtnCircle();
        viewRef.ImgRedDot.SetActive(false);
        foreach (var shown in new Component[] { MessageArea, viewRef.BtnExchangeImage, viewRef.BtnExchangeAnswer, viewRef.BtnChangeUser })
            shown.SceneObject.SetActive(true);
        FloatingBusinessTrackHelper.ShowSwapAnswerBtn(true, Meeting.FloatingId);
        // Hidden by their canvas group and not switched off, because HandleBehaviourAnima and
        // ShowSmallNext bring them back the same way.
        foreach (var small in new[] { viewRef.BtnLitPublicIdentity, viewRef.BtnLitInviteIdentity, viewRef.BtnLitChangeUser })
            small.SetIsShowByCanvasGroup(false);
        ActionMenu.SetActive(false);
        SightTip.Alpha = 0;
        // Without notice, so that setting the first state does not run the listeners as a tap
        // would; for the music that would be Room.OnTogBGM.
        viewRef.TogIMMessage.SetWithoutNotice(false);
        viewRef.TogBGM.SetWithoutNotice(Ctrls.FloatingSoundCtrl.IsPlayMusic);
    }

    /// <summary>First what lies over the talk, then the way out.</summary>
    public override bool OnEscape()
    {
        // One layer for each press: with menu and user dialog both open, the first closes the
        // menu, the second the dialog, and the third goes to the base.
        if (ActionMenu.ActiveSelf)
            CloseActionPanel();
        else if (viewRef.UserInfoDialog.SceneObject.ActiveSelf)
            CloseUserInfoDialog();
        else
            return base.OnEscape();
        return true;
    }

    /// <summary>The prompter of a play, or the voice that one has borrowed, if there is one.</summary>
    protected static FloatingCampaignScriptPanel ScriptPanel => UIManager.Instance.GetUI<FloatingCampaignScriptPanel>(UIType.FloatingCampaignScriptPanel).Alive();

    protected void Count(string action) => FloatingBusinessTrackHelper.ClickWidgetFloatingRoomWidget(Meeting.RouteType, action, Meeting.OtherInfo.Uid, Meeting.FloatingId);
}
