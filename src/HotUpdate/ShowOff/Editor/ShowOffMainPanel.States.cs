/*
 * Switches the panel's interface, camera and bubble between three kinds of state: what the user is
 * entering, how far the post has come, and which panel below is open. Each has a setter that
 * ignores a repeated state, except for SetPanelState when forced. Opening a panel below keeps a
 * copy of voice, clothes and movements, from which ClosePanelReturnNormal restores on cancelling.
 * LeavePanel is the way out shared by finishing and cancelling. OnShowOffReStart brings all of it
 * back to editing.
 */
using System.Globalization;
using App.Common.Localization;
using App.Data.Models;

namespace KivoroFramework;

// What each state shows.
public partial class ShowOffMainPanel
{
    const float CameraSeconds = 0.5f;
    static readonly AnimationCurve slide = new(
        new CurveKey(0, 0) { Weighted = WeightedMode.Out, OutWeight = 0.32f, OutTangent = 2.25f }, new CurveKey(1, 1) { Weighted = WeightedMode.In, InWeight = 1 });

    /// <summary>
    /// They differ only in height. A higher camera shows the avatar lower: two lines of description
    /// lift camera_PrePos from 9.8 by 0.5 to 10.3.
    /// </summary>
    static readonly System.Numerics.Vector3 camera_InitPos = new(0, 10.3f, 24), camera_BagPos = new(0, 9, 24), camera_PrePos = new(0, 9.8f, 24),
        camera_LastPos = new(0, 9.52f, 24);

    /// <summary>Voice, clothes and movements before the panel below was opened.</summary>
    string _last_audio_cdn_change, lastSuit;
    int _lastTimbreId;
    Movements lastMovements;
    ShowData lastShown;

    /// <summary>Where the panel below rests when it is open; it hides as far below the edge.</summary>
    float? openHeight;

    /// <summary>
    /// Stops the move under way first, so that two don't pull at the camera. Zero seconds means a
    /// jump, and without a camera nothing happens.
    /// </summary>
    void MoveCamera(System.Numerics.Vector3 to, float seconds = CameraSeconds)
    {
        if (World.Config == null || World.Config.camera == null)
            return;
        var place = World.Config.camera.Transform;
        place.KillTweens();
        if (seconds == 0)
            place.LocalPosition = to;
        else
            place.TweenLocalPosition(to, seconds).SetEase(Ease.InOutCubic);
    }

    /// <summary>
    /// _curState keeps the old value until the end, so the methods called on the way still see the
    /// state that is being left.
    /// </summary>
    public void OnShowOffInputStateChange(ShowOffInputStateEnum state)
    {
        if (state == _curState)
            return;
        var before = _curState;
        bool isInitial = state == ShowOffInputStateEnum.Initial, types = state == ShowOffInputStateEnum.PopUpKeyboard;
        QsShowOrHideEntry(isInitial && _curSelectActivityInfo == null);
        // Hidden on every change; ShowInitial brings it back if it is wanted.
        if (viewRef.ActivityList != null)
            viewRef.ActivityList.Active = false;
        if (isInitial)
            ShowInitial();
        else
        {
            if (types || state == ShowOffInputStateEnum.Recording)
                HideActivitySelectDetail();
            // Undone by ShowInitial, which turns the avatar and listens to the surroundings again.
            _isIdleAvatarRotate = false;
            StopAmbienceRecording();
        }
        // Typing had moved the camera. If matching has already begun it jumps back, which needs
        // the work flow to change before the input state.
        if (before == ShowOffInputStateEnum.PopUpKeyboard)
            MoveCamera(camera_InitPos, _curWorkFlowState == ShowOffWorkFlowState.Matching ? 0 : CameraSeconds);
        viewRef.KeyBoardRoot.SetActive(false);
        if (types)
        {
            viewRef.RootDown.SetActive(false);
            TweenAvatarPosByLineNumber();
        }
        else
        {
            viewRef.RootDown.SetActive(state != ShowOffInputStateEnum.None);
            viewRef.Root.SetActive(true);
        }
        World.SetTypeWriterShow(state == ShowOffInputStateEnum.Recording, _curSelectActivityInfo != null);
        _curState = state;
        if (isInitial)
            PlaySampleAni();
    }

    void ShowInitial()
    {
        // Offered only while no activity is chosen and there are some to choose from.
        if (viewRef.ActivityList != null)
            viewRef.ActivityList.Active = string.IsNullOrEmpty(CurSelectActivityId) && HasActivities;
        SetActiveEventDesc(false);
        ResumeHideActivitySelectDetail();
        ShowSpeechCancel(SpeechCancelLook.Hidden);
        viewRef.SpeechPressTip.SetActive(false);
        viewRef.SpeechCountDownTip.SceneObject.SetActive(false);
        // Otherwise the mouth would keep the shape of the last spoken sound.
        _etIdlePlayer?.etAvatar?.GetCom<CM_VoiceRecordPlayController>()?.ClearMouthAndToothBlend();
        _isIdleAvatarRotate = true;
        StartAmbienceRecording();
    }

    /// <summary>
    /// Sets first what depends on the new state alone, then what belongs to one state. Saving has
    /// no case of its own, so it gets only the common part.
    /// </summary>
    public void OnShowOffWorkFlowChange(ShowOffWorkFlowState state)
    {
        if (state == _curWorkFlowState)
            return;
        var before = _curWorkFlowState;
        _curWorkFlowState = state;
        SetDownRootActive(state == ShowOffWorkFlowState.Edit);
        World.SetShowOffWaveObjShow(state == ShowOffWorkFlowState.Edit);
        // The side buttons change a finished proposal, so they stay hidden while there is none.
        viewRef.RightGrid.SetActive(state is not (ShowOffWorkFlowState.Edit or ShowOffWorkFlowState.Matching));
        viewRef.RootChild.SetActive(true);
        switch (state)
        {
            case ShowOffWorkFlowState.Matching:
                SetActiveEventDesc(false);
                break;
            case ShowOffWorkFlowState.MatchDone:
                ShowMatchDone(before);
                break;
            case ShowOffWorkFlowState.Edit:
                PutIdleAvatarBack();
                break;
        }
    }

    void ShowMatchDone(ShowOffWorkFlowState before)
    {
        viewRef.LateBtnClose.SceneObject.SetActive(true);
        // Coming back from saving, the page was already visible and doesn't fade in again.
        if (before != ShowOffWorkFlowState.Saving)
        {
            var group = SceneObject.GetOrAdd<CanvasGroup>();
            group.KillTweens();
            group.Alpha = 0;
            group.TweenAlpha(1, 0.3f);
        }
        ExposeShowOffMatchingDoneBusinessTrack();
        // Null without an activity; the bubble then gets no topic colour or picture, only the
        // colour of the voice's emotion.
        var element = _curSelectActivityInfo?.activityContent?.activityElemtnt;
        _showOffBubble.SetActivity(_curSelectActivityInfo == null ? null : GetPublishActivityInfo(_curSelectActivityInfo, false), curInfo.voice_emotion_color);
        _showOffBubble.SetTheme(element?.TopicColor, element?.BottomImageUrl, curInfo.voice_emotion_color);
    }

    public void SetPanelState(PanelState state, bool isForce = false)
    {
        // Forcing lets None run again although nothing has changed, and closes without a slide.
        if (state == _curPanelState && !isForce)
            return;
        viewRef.KeyBoardRoot.SetActive(false);
        var before = _curPanelState;
        _curPanelState = state;
        // After the assignment above, because TintOf compares with _curPanelState.
        viewRef.CIcon.Color = TintOf(PanelState.Suit);
        viewRef.IIcon.Color = TintOf(PanelState.Prop);
        viewRef.VIcon.Color = TintOf(PanelState.Voice);
        if (state == PanelState.None)
        {
            SlideDownRoot(false, isForce ? 0 : 0.3f);
            return;
        }
        MoveCamera(camera_BagPos);
        viewRef.RootTop.SetActive(false);
        viewRef.RightGrid.SetActive(false);
        SetTheBubbleActive(false);
        viewRef.DownDressupRoot.SetActive(state == PanelState.Suit);
        viewRef.DownPropRoot.SetActive(state == PanelState.Prop);
        viewRef.DownVoiceRoot.SetActive(state == PanelState.Voice);
        // Copied only on the way from closed to open. Going from clothes to voice keeps the first
        // copy, so cancelling undoes the changes of both.
        if (before == PanelState.None)
        {
            (_last_audio_cdn_change, _lastTimbreId, lastSuit) = (curInfo?.audio_cdn_change, curInfo?.audioId ?? 0, ChosenSuit);
            (lastMovements, lastShown) = (Playing, World.curShowData.Copy());
        }
        SlideDownRoot(true, 0.5f);
        // A voice already playing would get in the way of trying on clothes or movements; only the
        // voice panel lets it go on.
        if (state != PanelState.Voice && _etAvatar != null)
            ShowOffAnimHelper.SkipVoiceSequence(_etAvatar);
        if (state != PanelState.Prop)
            return;
        ClickOpenPropPanelBusinessTrack();
        _propPanel.Init();
    }

    Color TintOf(PanelState state) => Color.Parse(_curPanelState == state ? "#0B0B0B" : "#CECECE");

    /// <summary>Between two fixed places: a new slide takes over from wherever the last one has come to.</summary>
    void SlideDownRoot(bool isOpening, float seconds)
    {
        var down = viewRef.DownRoot;
        // Read once, before the first slide moves the panel; a later reading could catch it
        // halfway. Resting at 0 with a height of 900, it hides at -900.
        openHeight ??= down.AnchoredPosition.Y;
        down.KillTweens();
        float hidden = openHeight.Value - down.Size.Y;
        // A panel that was switched off starts from below the edge, one still visible from where
        // it is.
        if (isOpening && !viewRef.PanelRoot.ActiveSelf)
            down.AnchoredPosition = down.AnchoredPosition with { Y = hidden };
        // On closing, the root is switched off only when the slide has ended, or it would vanish
        // at once.
        if (isOpening || seconds > 0)
        {
            viewRef.PanelRoot.SetActive(true);
            viewRef.PanelRootTop.SetActive(isOpening);
            var sliding = down.TweenAnchoredY(isOpening ? openHeight.Value : hidden, seconds).SetEase(slide);
            if (!isOpening)
                sliding.OnComplete(() => viewRef.PanelRoot.SetActive(false));
            return;
        }
        // The closing without a slide, with the same end as the sliding one.
        down.AnchoredPosition = down.AnchoredPosition with { Y = hidden };
        viewRef.PanelRoot.SetActive(false);
    }

    /// <summary>
    /// An activity that brings its own action doesn't let it be changed, so the user gets a message
    /// instead.
    /// </summary>
    void OnClickOpenBag()
    {
        if (!string.IsNullOrEmpty(_curSelectActivityInfo?.activityContent?.activityActionId))
            UIManager.Instance.ShowMessageWithKey("map_showoff_change_props_nonsupport_toast");
        else
            SetPanelState(PanelState.Prop);
    }

    void OnBtnPanelCompleteClick()
    {
        LeavePanel();
        ClickDoneThreePanelBusinessTrack();
    }

    /// <summary>
    /// The state becomes None first, because SetCurAvatarScale refuses to go back to the stage
    /// while a panel counts as open. Closing doesn't move the camera, so that is done here.
    /// </summary>
    void LeavePanel()
    {
        SetPanelState(PanelState.None);
        SetNormalShowState(false);
        MoveCamera(camera_InitPos);
        SetCurAvatarScale(false);
    }

    /// <summary>
    /// Agreeing only raises the flag; ClosePanelReturnNormal does the work and lowers it.
    /// </summary>
    void OnBtnPanelCancelClick() => AskWhetherToLeave(() => _isClosePanel = true);

    /// <summary>Everything as it was before the panel below was opened.</summary>
    void ClosePanelReturnNormal()
    {
        _isClosePanel = false;
        // With no panel open the copies may be old or empty and must not be put back.
        if (_curPanelState == PanelState.None)
            return;
        // A voice that is still on its way comes too late.
        ShowOffWorld.selfFlag++;
        CurtimbreId = curInfo.audioId = _lastTimbreId;
        curInfo.audio_cdn_change = _last_audio_cdn_change;
        // The clothes of an activity stay on, since the user's own suit isn't worn with them.
        if (!HasActivityClothes)
            WearAgain(lastSuit);
        OnClickQuitBag();
        LeavePanel();
    }

    /// <summary>
    /// The two changes do nothing if their state is already set, so the rest is cleared by
    /// SetWaitingPoseState in any case.
    /// </summary>
    void OnShowOffReStart()
    {
        OnShowOffWorkFlowChange(ShowOffWorkFlowState.Edit);
        OnShowOffInputStateChange(ShowOffInputStateEnum.Initial);
        SetWaitingPoseState();
    }

    void SetWaitingPoseState()
    {
        viewRef.DownBtn.SceneObject.SetActive(false);
        viewRef.Mid.SceneObject.SetActive(false);
        viewRef.PanelRoot.SetActive(false);
        viewRef.RootTop.SetActive(true);
        viewRef.LateBtnClose.SceneObject.SetActive(true);
        SetTheBubbleActive(false);
        CloseLoaidng3DShow();
        // Also turns away an avatar that is still loading, which would otherwise appear during
        // editing.
        DropMatchedAvatar();
        PutIdleAvatarBack();
    }

    /// <summary>
    /// Shows again what SetPanelState and SetWaitingPoseState hide, and refreshes the bubble's
    /// text, which may have changed meanwhile.
    /// </summary>
    public void SetNormalShowState(bool isShowAni)
    {
        viewRef.RootTop.SetActive(true);
        viewRef.Mid.SceneObject.SetActive(true);
        viewRef.KeyBoardRoot.SetActive(false);
        viewRef.RightGrid.SetActive(true);
        SetTheBubbleActive(true);
        SetTheShowOffBubble();
        var button = viewRef.DownBtn.Transform;
        button.SceneObject.SetActive(true);
        // An earlier growth would go on changing the scale set next.
        button.KillTweens();
        button.LocalScale = new(isShowAni ? 0 : 1);
        if (isShowAni)
            button.TweenScale(1, 0.8f).SetEase(Ease.OutBack);
    }

    /// <summary>
    /// The bubble stays as it is; only the controls around the text give way to the keyboard.
    /// </summary>
    void SetChangeTxtState()
    {
        viewRef.KeyBoardRoot.SetActive(true);
        viewRef.RootTop.SetActive(true);
        viewRef.RightGrid.SetActive(false);
        viewRef.Mid.SceneObject.SetActive(false);
        viewRef.PanelRoot.SetActive(false);
    }

    void SetTheBubbleActive(bool isShown)
    {
        if (bubbleHolder != null)
            bubbleHolder.SetActive(isShown);
    }

    void SetTheShowOffBubble()
    {
        _showOffBubble.SetText(curInfo.showoffTxt_cur, []);
        _showOffBubble.SetEditTip(!World.GetTheTxtFlag());
    }

    public void QsShowOrHideEntry(bool isShown) => viewRef.BtnQuicklyShowOff.SceneObject.SetActive(isShown);

    void ShowTitle()
    {
        SplitText(viewRef.LateTitle, LanguageManager.Instance.GetStringForKey("map_showoff_title_here"), DataManager.GetMyAvatarInfo()?.GetDisplayName() ?? "");
    }

    /// <summary>Of a line that is too long the name is cut, so that the rest can be read.</summary>
    static void SplitText(Label text, string translatedText, string nameContent)
    {
        // Counts whole visible characters, so that an emoji or an accented letter is never cut in
        // two.
        var letters = new StringInfo(nameContent);
        // Tries the full name first, then drops one character per round: "Marianne", "Mariann…",
        // "Marian…". An empty name ends after the first round.
        for (int left = letters.LengthInTextElements; ; left--)
        {
            string name = left < letters.LengthInTextElements ? letters.SubstringByTextElements(0, left) + "…" : nameContent;
            text.Text = translatedText.Replace("%s", $"<color=#0b0b0b>{TextLooks.Plain(name)}</color>");
            // Gives up at one character, or when the label has no width yet and nothing can be
            // compared.
            if (left <= 1 || text.Rect.Size.X <= 0 || text.PreferredWidth <= text.Rect.Size.X)
                return;
        }
    }
}
