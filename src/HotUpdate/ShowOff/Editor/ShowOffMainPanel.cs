/*
 * Runs the page from opening to closing and hands the work to the class's other methods. OnAwake
 * subscribes to messages and binds buttons, SetData resets the page to an empty post in the Edit
 * state, and Update drives the running steps frame by frame until OnClose undoes it all. Two
 * states steer nearly everything: _curWorkFlowState says how far the post has come, _curState what
 * the input is doing. Server and phone answer through messages, so a handler has to check these
 * states before it acts.
 */
using System;
using App.Data.Models;

namespace KivoroFramework;

/// <summary>
/// Where a new post is made: somebody types or speaks a few words, their avatar acts them out, and the post goes to everybody.
/// </summary>
public partial class ShowOffMainPanel : UIPanelViewRef<APP.ShowOffMainPanelRef>
{
    const string ExitTitle = "map_showoff_exit_popup_title", Exit = "map_showoff_exit_popup_intro", Leave = "map_showoff_exit_popup_exist",
        Stay = "global_popupbutton_general_center_think";

    /// <summary>Which of the panels below is open.</summary>
    public enum PanelState { None, Voice, Prop, Suit }

    /// <summary>The menus of movements, as they arrive.</summary>
    public static Action<DecorationMenuMsg> CategoryListCallBack;
    /// <summary>
    /// Both callbacks are static and point into this page's _propPanel. OnAwake sets them and
    /// OnClose clears them, so that a closed panel is neither called nor kept alive.
    /// </summary>
    public static Action<bool, int, int> CategoryAssetListCallBack;

    /// <summary>
    /// Moves from Edit over Matching to MatchDone, then Saving and SaveDone. A restart leads back
    /// to editing.
    /// </summary>
    ShowOffWorkFlowState _curWorkFlowState;
    /// <summary>
    /// Has a meaning of its own during Edit: the handlers here ask for Initial, PopUpKeyboard or
    /// Recording together with that state.
    /// </summary>
    ShowOffInputStateEnum _curState = ShowOffInputStateEnum.None;
    PanelState _curPanelState;
    ShowOffOpenParam _openParam;

    /// <summary>The post as far as it is made.</summary>
    ShowOffInfos curInfo;

    /// <summary>1 was spoken, 0 typed.</summary>
    int _showOffType;

    /// <summary>
    /// _isClosePanel is a request that Update carries out in its next pass. _worldIsPause stops the
    /// counting of _stayTime.
    /// </summary>
    bool _isClosePanel, _worldIsPause;

    /// <summary>Seconds with the finished post in front.</summary>
    float _stayTime;

    ShowOffPropPanel _propPanel;
    ShowOffBubble _showOffBubble;

    /// <summary>
    /// Static fields survive the page, so tests need this to start without callbacks of an earlier
    /// one.
    /// </summary>
    static ShowOffMainPanel() => TestReset.Register(static () => (CategoryListCallBack, CategoryAssetListCallBack) = (null, null));

    static ShowOffWorld World => Game.ShowOffWorld;
    static ShowOffNet Net => NetManager.Instance.ShowOffNet;

    /// <summary>
    /// Answers and dialogs can come back after the page has been closed or has begun to leave;
    /// their handlers ask this first.
    /// </summary>
    bool IsGone => this == null || IsClosed() || IsLeaving;

    public override void OnAwake()
    {
        base.OnAwake();
        Life.Back(OnHandleBack);
        Listen();
        BindButtons();
        ShowOffMainPanelMod.Instance.SetEnable(true);
        // Has to exist before the two callbacks below are taken from it, and before Update runs.
        _propPanel = new(viewRef, this, SetRemoveTheContentItem);
        (CategoryListCallBack, CategoryAssetListCallBack) = (_propPanel.CategoryListCallBackMethod, _propPanel.CategoryAssetListCallBackMethod);
        SetActiveEventDesc(false);
    }

    void Listen()
    {
        Life.Hear<ShowOffInfos>(MsgType.ShowOffLoading, StartToCallServerToShow);
        Life.Hear<AIMatchResult>(MsgType.ShowOffAIMatchSucces, AIMatchSucces);
        Life.Hear<NAChangeVoiceId>(MsgType.ShowOffAudioIdChange, ClickToChangeVoice);
        Life.Hear(MsgType.ShowOffReStart, OnShowOffReStart);
        Life.Hear(MsgType.ShowOffBubbleClick, SetChangeTxtState);
        Life.Hear<bool, AIMatchResult>(MsgType.ShowOffVoiceChange, ChangeVoiceFinish);
        Life.Hear<bool, ShowOffSuitListMsg>(MsgType.ShowOffSuitListResult, OnReviceShowOffSuitMsg);
        Life.Hear<System.Collections.Generic.List<ShowOffVoiceInfoMsg>>(MsgType.ShowOffVoiceListResult, OnReviceShowOffVoiceListMsg);
        Life.Hear<System.Collections.Generic.List<ShowOffActivityInfo>>(MsgType.ShowOffActivityListResult, OnReviceShowOffActivityListMsg);
        Life.Hear<bool, string>(MsgType.ShowOffPublishResult, ShowOffPublishResult);
        Life.Hear<KeyBoardInputSyncInfo>(MsgType.OnKeyBoardInputSync, OnShowOffKeyBoardInputChange);
        Life.Hear<KeyBoardCloseSyncInfo>(MsgType.OnKeyBoardCloseSyncInfo, OnKeyBoardClosed);
        Life.Hear<SpeechInputSyncInfo>(MsgType.OnSpeechInputSync, OnSpeechInputSyncInfo);
        Life.Hear<VolumeIntensitySyncInfo>(MsgType.OnVolumeIntensitySync, OnVolumeIntensitySync);
        Life.Hear<OSMMsg, bool, bool>(MsgType.ShowOffOSMResult, OnShowOffOSMResult);
        Life.Hear<SelectOSMLocationInfo, bool>(MsgType.ShowoffRefreshLocationInfo, OnRrefreshLocationInfo);
        Life.Hear(MsgType.ShowOffBubblePicDelect, OnShowOffBubblePicDelect);
        // The lambda looks up _propPanel when the message arrives. A method group would be bound
        // here, where OnAwake has not created the panel yet.
        Life.Hear<AnimIdsInfo, string>(MsgType.ShowOffPhotoUpLoadCallBack, (ids, picture) => _propPanel.ShowOffPhotoUpLoadCallBack(ids, picture));
        Life.Hear(MsgType.ShowOffWorldPause, OnShowOffWorldPause);
        Life.Hear(MsgType.ShowOffWorldResume, OnShowOffWorldResume);
        Life.Hear<string, float>(MsgType.ShowOffAudioPlay, OnShowOffAudioPlay);
        Life.Hear<string, bool>(MsgType.ShowOffAudioStop, OnShowOffAudioStop);
    }

    void BindButtons()
    {
        viewRef.DownBtn.OnClick.Add(OnClickShowoffDown);
        viewRef.AddItemBtn.OnClick.Add(OnClickOpenBag);
        viewRef.ClothItemBtn.OnClick.Add(OnClickOpenChangeSuit);
        viewRef.BtnSuitRefresh.OnClick.Add(OnBtnSuitRefreshClick);
        viewRef.BtnSuitClear.OnClick.Add(OnBtnSuitClearClick);
        viewRef.BtnPropClear.OnClick.Add(OnClickClearBtn);
        viewRef.VoiceBtn.OnClick.Add(OnBtnVoiceClick);
        viewRef.BtnPanelCancel.OnClick.Add(OnBtnPanelCancelClick);
        viewRef.BtnPanelComplete.OnClick.Add(OnBtnPanelCompleteClick);
        viewRef.BtnMore.OnClick.Add(OnClickMoreBtn);
        viewRef.LateBtnClose.OnClick.Add(OnLateBtnCloseClick);
        viewRef.BtnKeyBoard.OnClick.Add(OnClickKeyBoard);
        viewRef.BtnQuicklyShowOff.OnClick.Add(EnterQuicklyShowOff);
        viewRef.LocationBtn.OnClick.Add(OnClickLocationBtn);
        viewRef.LocationBtn2.OnClick.Add(OnClickLocationBtn);
        viewRef.LocationRemoveBtn.OnClick.Add(OnClickRemoveLocationBtn);
        viewRef.LocationRemoveBtn2.OnClick.Add(OnClickRemoveLocationBtn);
        (viewRef.BtnSpeech.OnSpeechDown, viewRef.BtnSpeech.OnSpeechUp) = (OnSpeechDown, OnSpeechUp);
        (viewRef.BtnSpeechCancel.OnSpeechEnter, viewRef.BtnSpeechCancel.OnSpeechExit) = (OnSpeechCancelEnter, OnSpeechCancelExit);
    }

    public override void SetData(params object[] args)
    {
        base.SetData();
        // Opened without a ShowOffOpenParam as first argument, the page behaves as an ordinary
        // one: no quick post and no activity chosen beforehand.
        _openParam = args is [ShowOffOpenParam given, ..] ? given : new(0, false, null);
        InitShowOffActivityList();
        ShowOffEditExposeBusinessTrack();
        ShowTitle();
        // Out of sight until a place is known.
        viewRef.LocationRoot.SceneObject.Rect.AnchoredPosition = new(0, 999);
        MakeStage();
        _entityInputChecker.Initial(World.Config.camera, ClickTheContentPreview);
        ShowOffAudioManager.Instance.SetSessionLogicMuteFlag(AudioSession.ShowOffPost, true);
        // A fresh object for each opening, since publishing writes into this one and leaves some
        // fields untouched when it has no value for them.
        World.curShowData = new();
        viewRef.KeyBoardRoot.SetActive(false);
        viewRef.Loading.SetActive(false);
        ShowPublishing(false);
        SetPanelState(PanelState.None, true);
        CurSelectActivityId = _openParam.activityId;
        OnShowOffInputStateChange(ShowOffInputStateEnum.Initial);
        OnShowOffWorkFlowChange(ShowOffWorkFlowState.Edit);
        SetWaitingPoseState();
        InitTheIdleAvatar();
        // The page fades in over half a second, and quick posts open when that is done.
        var group = SceneObject.GetOrAdd<CanvasGroup>();
        group.Alpha = 0;
        group.TweenAlpha(1, 0.5f).OnComplete(() =>
        {
            // The user may have opened the quick posts during the fade; they must not be entered
            // twice.
            if (_openParam.isQuick && !ChoosesQuickPost)
                EnterQuicklyShowOff();
        });
    }

    public override void OnClose()
    {
        base.OnClose();
        DestroyQuicklyShowOff();
        // The time spent is reported if a finished post was in front at the end; leaving from Edit
        // or Matching reports none.
        if (_curWorkFlowState is ShowOffWorkFlowState.SaveDone or ShowOffWorkFlowState.MatchDone)
            ShowOffConfirmStayDurationBusinessTrack();
        (CategoryListCallBack, CategoryAssetListCallBack) = (null, null);
        ShowOffMainPanelMod.Instance.SetEnable(false);
        _propPanel.OnDispose();
        _showOffBubble?.Dispose();
        ClearStage();
        curCacheUrl.Clear();
        World.SetTheShowTxtTipFlag();
        EndRecording();
        // The keyboard belongs to the phone app and would stay open over the next page.
        NativeServiceUtil.HideInput(new() { businessId = ShowOffWorld.BussinessId });
        InitShowOffActivityList();
    }

    void Update()
    {
        TurnByDragging();
        // Time in a paused world does not count as looking at the post.
        if (_curWorkFlowState == ShowOffWorkFlowState.MatchDone && !_worldIsPause)
            _stayTime += Time.Delta;
        _propPanel.OnUpdate();
        CheckAvatarLoadTimeOut();
        OnSpeechUpdate();
        UpdateAvatarRotateStates();
        UpdateRecordingAnim();
        UpdateSpeechBtnScale();
        UpdateIdleAvatarScale();
        UpdateFitting();
        _entityInputChecker.Update();
        UpdateLongTap();
        UpdateWaitRecordingResult();
        UpdateRecordRequestList();
        if (_isClosePanel)
            ClosePanelReturnNormal();
        // The user asked to go on while another voice was still being fetched. The click is
        // repeated here once that question is answered or given up.
        if (waitsForVoice && !Net.IsVoiceChanging)
            OnClickShowoffDown();
        // Decided anew each frame, so no state change has to think of the button. && binds first:
        // a finished post shows it, and so does an Edit page at rest, but not one that is
        // recording or has the keyboard open.
        ShowHideLocationBtn(_curWorkFlowState == ShowOffWorkFlowState.MatchDone
            || _curWorkFlowState == ShowOffWorkFlowState.Edit && _curState == ShowOffInputStateEnum.Initial);
    }

    void LateUpdate() => _propPanel.OnLateUpdate();

    void OnShowOffWorldPause()
    {
        // Set before the check below, because _stayTime depends on it in MatchDone, where this
        // method returns early.
        _worldIsPause = true;
        if (_curWorkFlowState != ShowOffWorkFlowState.Edit)
            return;
        if (_curState == ShowOffInputStateEnum.Recording)
            OnSpeechUpDeal(null, true);
        // Not an else: if ending the recording has brought the input back to Initial, the ambience
        // recording has to stop as well.
        if (_curState == ShowOffInputStateEnum.Initial)
            StopAmbienceRecording();
    }

    void OnShowOffWorldResume()
    {
        _worldIsPause = false;
        // The counterpart of the pause. A speech recording that was cut off is not taken up again.
        if (_curWorkFlowState == ShowOffWorkFlowState.Edit && _curState == ShowOffInputStateEnum.Initial)
            StartAmbienceRecording();
    }

    /// <summary>What lies over the editor goes first.</summary>
    bool OnHandleBack()
    {
        UIManager.Instance.BackGesture();
        return true;
    }

    /// <summary>The phone's back key does what the close button does; a post on its way out is let go.</summary>
    public override bool OnEscape()
    {
        // From the topmost layer down, one per key press: action list, quick posts, open panel,
        // waiting for a voice, and last the page itself.
        if (viewRef.ActionListItem.SceneObject.IsActive)
            viewRef.ActionListItem.OnActionListBgClick();
        else if (ChoosesQuickPost)
            LeaveQuickPosts();
        else if (_curPanelState != PanelState.None)
            OnBtnPanelCancelClick();
        else if (waitsForVoice)
            StopWaitingForVoice();
        else if (_curWorkFlowState is not (ShowOffWorkFlowState.Saving or ShowOffWorkFlowState.SaveDone))
            OnLateBtnCloseClick();
        // The key counts as handled even while saving, when nothing happens.
        return true;
    }

    public void OnLateBtnCloseClick()
    {
        if (IsGone)
            return;
        // Three cases. While matching, the question is given up and the page returns to editing.
        // With nothing typed, the page is left at once. Otherwise there is something to lose, and
        // the user is asked.
        if (_curWorkFlowState == ShowOffWorkFlowState.Matching)
            Net.OnClickAgain();
        else if (_curWorkFlowState == ShowOffWorkFlowState.Edit && string.IsNullOrEmpty(_curKeyBoardInput))
            World.NoticeNALeaveShowoff(false, null);
        else
            AskWhetherToLeave(() =>
            {
                // Tracked after the user has confirmed, so a dialog answered with staying is not
                // counted as an exit.
                ExitConfirmBusinessTrack();
                World.NoticeNALeaveShowoff(false, null);
            });
    }

    /// <summary>
    /// Staying needs no action, hence the null beside the guarded callback.
    /// </summary>
    void AskWhetherToLeave(Action leave) => UIManager.Instance.ShowUI(
        UIType.CommonConfirmPanel2, CommonConfirmPanel2.PanelType.OK_CANCEL, ExitTitle, Exit, Life.Guard(leave), null, Leave, Stay);
}
