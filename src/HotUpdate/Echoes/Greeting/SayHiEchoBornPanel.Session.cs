/*
 * Takes one spoken or typed answer to a post and hands it to SayHiNet for matching. SetData starts
 * either the recording or the phone's keyboard; from then on OnInput receives what the phone app
 * reports and Update watches the finger. A voice answer ends in Listen, a typed one when the
 * keyboard closes or somebody taps beside it. The flags _isSend, isClosingPanel and isAsking keep
 * an ending from happening twice, and OnClose cleans up whichever way was taken. If recording
 * cannot start, the panel turns into the typing one.
 */
using System;
using System.Collections;
using System.Globalization;
using System.Numerics;
using App.Common.Localization;
using App.Data.Models;

namespace KivoroFramework;

// From the first letter or word until the answer is on its way.
public partial class SayHiEchoBornPanel
{
    /// <summary>Of everything that the phone app tells of this input.</summary>
    const string BussinessId = "EchoBorn", InputSync = "SpeechAndKeyBoardSyncService";
    /// <summary>
    /// The press durations and ForgiveExit are in seconds. Loud is compared with the reported
    /// intensity, and CancelSize is a scale.
    /// </summary>
    const float _minPressDuration = 2, _midPressDuration = 5, _maxPressDuration = 15, ForgiveExit = 0.02f, Loud = 0.6f, CancelSize = 0.9f;
    const int _volumeSyncInterval = 500;
    static readonly Color quiet = Color.Parse("#848484"), chosen = Color.Parse("#B6B6B6"), ready = Color.Parse("#0B0B0B");

    SayHiEchoBornUICreateParams _uiCreateParams;
    EchoPropShoot _isPlayingEffectVfx;
    string m_strInputWord = "";
    /// <summary>
    /// _isSend is set for a cancelled recording too: it means that the input is finished, not that
    /// something was sent.
    /// </summary>
    bool _isCancelEnter, isOverCancel, _isSend, isClosingPanel, isShowingKeyboard, isAsking, _isStopEffectImmediately, isListening, hasPressed;
    float _pressDuration;
    double leftCancelAt;

    bool IsVoice => _uiCreateParams.SayHiRecordType == SayHiRecordType.Voice;

    public override void OnAwake()
    {
        base.OnAwake();
        Life.Serve(InputSync, OnInput);
        // Stays up as long as this panel lives. The manager itself may be gone when that ends,
        // hence Alive.
        UIManager.Instance.ShowUI(UIType.SayHiInterceptClickPanel);
        Life.OnEnd(static () => UIManager.Instance.Alive()?.CloseUI(UIType.SayHiInterceptClickPanel));
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // The post is required here because Track and the match requests use it without a check;
        // further arguments are ignored.
        if (args is not [SayHiEchoBornUICreateParams { SquareShowOffInfo: not null } given, ..])
        {
            YLog.Error("SayHiEchoBornPanel SetData args is null");
            Close(true);
            return;
        }
        _uiCreateParams = given;
        viewRef.VoiceRoot.SetActive(IsVoice);
        if (IsVoice)
            InitVoiceInSetData();
        else
            InitKeyboardInSetData();
    }

    public void OnCloseMySelf()
    {
        ForceStopEffect();
        isClosingPanel = true;
        Close(true);
    }

    public override void OnClose()
    {
        base.OnClose();
        // Set before the clean-up, so that Update and late answers from the phone find the panel
        // closing.
        isClosingPanel = true;
        ForceStopEffect();
        // Still true after a cancel, so this is where such a recording stops, with nobody to
        // receive it. OnSpeechUp clears the flag because it stops the recording itself.
        if (isListening)
            NativeServiceUtil.StopRecording(BussinessId, null);
        isListening = false;
        EchoBar.BroadcastEchoBarStateEvent(EchoBar.EEchoBarState.Show);
        if (!IsVoice)
        {
            HideKeyboard();
            // The page below may have gone while somebody wrote.
            if (!_isSend && _uiCreateParams.SquareShowOffInfo is { } post)
                SayHiNet.Unsent(post).Text = m_strInputWord;
        }
        EchoBar.BroadcastSayHiEvent(IsVoice ? EchoBar.EKeyboardMicroType.MicrophoneExit : EchoBar.EKeyboardMicroType.KeyboardExit);
    }

    void Track(string card) => BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder()
        .SetPage(GetPageName(_uiCreateParams.BusinessFromType)).SetCard(card).SetParam("show_off_id", _uiCreateParams.SquareShowOffInfo.ShowOffId));

    IEnumerator OnInput(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        // The parameter is turned into text and read again as the type that belongs to the action.
        // Unknown actions are passed over.
        T Read<T>() => Json.Read<T>(Json.TextOf(request.param));
        switch (request.action)
        {
            case "KeyboardCursorSync":
                OnReceiveCursorChangeForKeyboard(Read<KeyboardCursorSyncInfo>());
                break;
            case "KeyBoardInputSync":
                // Kept up to date with every change, because a tap beside the keyboard brings no
                // text of its own.
                m_strInputWord = Read<KeyBoardInputSyncInfo>()?.inputText ?? "";
                break;
            case "VolumeIntensitySync":
                OnReceiveVolumeIntensity(Read<VolumeIntensitySyncInfo>());
                break;
            case "KeyBoardCloseSync" when Read<KeyBoardCloseSyncInfo>() is { } closed:
                OnKeyBoardCloseSyncInfo(closed);
                break;
        }
        yield break;
    }

    // Typing.

    void InitKeyboardInSetData()
    {
        // The finger that opened the panel may still be down.
        _isStopEffectImmediately = hasPressed = _isSend = false;
        // Continues what was left unsent for this post.
        m_strInputWord = SayHiNet.Unsent(_uiCreateParams.SquareShowOffInfo).Text;
        ShowKeyboard();
        Track("keyboard_card");
    }

    /// <summary>
    /// Also brings the keyboard back after the question, with the text written so far.
    /// </summary>
    void ShowKeyboard()
    {
        isShowingKeyboard = true;
        NativeServiceUtil.ShowInput(new()
        {
            businessId = BussinessId, textValue = m_strInputWord, showBackButton = false, minLength = 1, maxLength = ShowOffWorld.LongestText,
        });
        EchoBar.BroadcastSayHiEvent(EchoBar.EKeyboardMicroType.KeyboardEnter);
        EchoBar.BroadcastEchoBarStateEvent(EchoBar.EEchoBarState.Hide);
    }

    void HideKeyboard()
    {
        if (isShowingKeyboard)
            NativeServiceUtil.HideInput(new() { businessId = BussinessId });
        isShowingKeyboard = false;
    }

    /// <summary>Away from the keyboard. Nothing that was typed is lost without a question.</summary>
    void OnClickWhiteBgWhenKeyWord()
    {
        // Update calls this at each release, so without isAsking a tap during the question would
        // open a second one.
        if (isClosingPanel || isAsking)
            return;
        HideKeyboard();
        // Blank text is not worth a question.
        if (string.IsNullOrWhiteSpace(m_strInputWord))
        {
            Close();
            return;
        }
        isAsking = true;
        UIManager.Instance.ShowUI(
            UIType.CommonConfirmPanel2, CommonConfirmPanel2.PanelType.OK_CANCEL, "map_showoff_exit_popup_title", "map_showoff_exit_popup_intro",
            Life.Guard(() =>
            {
                // Emptied before closing, or OnClose would keep the text as a draft.
                m_strInputWord = "";
                Close();
            }), Life.Guard(() =>
            {
                isAsking = false;
                ShowKeyboard();
            }), "map_showoff_exit_popup_exist", "global_popupbutton_general_center_think");
    }

    void OnKeyBoardCloseSyncInfo(KeyBoardCloseSyncInfo closed)
    {
        // Messages for other inputs are ignored, and so are late ones, after closing or in voice
        // mode.
        if (closed.id != BussinessId || isClosingPanel || IsVoice)
            return;
        m_strInputWord = closed.inputText ?? "";
        // Cancelling is handled like a tap beside the keyboard: with text it leads to the
        // question, without text it closes.
        if (closed.isCancel || string.IsNullOrWhiteSpace(m_strInputWord))
        {
            OnClickWhiteBgWhenKeyWord();
            return;
        }
        HideKeyboard();
        // Must be set before Close, otherwise OnClose would keep the sent text as a draft.
        _isSend = true;
        NetManager.Instance.SayHiNet.SayHiTextAIMatchRequest(new()
        {
            showoffTxt = m_strInputWord, text_language = closed.textLanguage, recording_id = "", recording_max_intensity = 1,
            average_volume_intensity = 0.5f,
        }, _uiCreateParams.SquareShowOffInfo, SayHiNet.EAIMatchType.Text, _echoBarTrackData, _echoBarServerData);
        Track("text_card");
        Close();
    }

    // Speaking: the finger that opened the panel is still down.

    void InitVoiceInSetData()
    {
        (_pressDuration, _isSend, _isCancelEnter, isOverCancel, _isStopEffectImmediately, leftCancelAt) = (0, false, false, false, false, 0);
        viewRef.BtnSpeechCancel.SceneObject.SetActive(true);
        viewRef.SpeechCountDownTip.SceneObject.SetActive(false);
        viewRef.SpeechCancelBg.Transform.LocalScale = new(CancelSize);
        // Reads _pressDuration, so it has to follow the reset above for the hint to appear.
        ShowCancel(false);
        // Set before the phone answers, so that closing in between still stops the recording.
        isListening = true;
        NativeServiceUtil.StartRecording(
            new() { id = BussinessId, needDb = true, rateRecurrenceDb = _volumeSyncInterval }, Life.Guard<bool>(success =>
            {
                if (!success && !isClosingPanel)
                    TypeInstead();
            }));
        EchoBar.BroadcastSayHiEvent(EchoBar.EKeyboardMicroType.MicrophoneEnter);
        EchoBar.BroadcastEchoBarStateEvent(EchoBar.EEchoBarState.Hide);
        Track("voice_card");
        Life.Run(Spurt());
    }

    /// <summary>Nothing can be heard here: the phone has said so.</summary>
    void TypeInstead()
    {
        // Keeps OnClose from stopping a recording that did not start.
        isListening = false;
        // Told here because OnClose will only report the keyboard's exit once the type has
        // changed.
        EchoBar.BroadcastSayHiEvent(EchoBar.EKeyboardMicroType.MicrophoneExit);
        _uiCreateParams.SayHiRecordType = SayHiRecordType.Keyboard;
        viewRef.VoiceRoot.SetActive(false);
        InitKeyboardInSetData();
    }

    void Update()
    {
        if (isClosingPanel || _uiCreateParams.SquareShowOffInfo == null)
            return;
        // Remembers that a press began in this panel. The release of the finger that opened it
        // does not count as a tap.
        hasPressed |= Input.IsPointerPressed;
        if (IsVoice)
            Listen();
        else if (hasPressed && Input.IsPointerReleased)
            OnClickWhiteBgWhenKeyWord();
    }

    /// <summary>
    /// Runs once per frame until the input is finished. The finger's place is looked at before its
    /// release is judged, so that the decision rests on the current state of the cancel button.
    /// </summary>
    void Listen()
    {
        if (_isSend)
            return;
        _pressDuration += Time.Delta;
        LookAtFinger();
        // At fifteen seconds the recording is sent without waiting for the finger.
        if (_pressDuration >= _maxPressDuration)
        {
            OnSpeechUp();
            return;
        }
        if (_pressDuration >= _midPressDuration)
        {
            viewRef.SpeechPressTip.SetActive(false);
            viewRef.SpeechCountDownTip.SceneObject.SetActive(!isOverCancel);
            // Whole seconds, rounded down: at 5.4 s it shows 9, and during the last second 0.
            string text = LanguageManager.Instance.GetStringForKey("map_showoff_bottom_note_countdown")
                .Replace("%s", ((int)(_maxPressDuration - _pressDuration)).ToString(CultureInfo.InvariantCulture));
            // Compared first, so that the circle is laid out anew only when the number changes,
            // not in each frame.
            if (viewRef.SpeechCountDownTip.Text != text)
            {
                viewRef.SpeechCountDownTip.Text = text;
                viewRef.SpeechCountDownTipCircle.needResetParams = true;
            }
        }
        // It may have been let go while the panel was still on its way.
        if (Input.IsPointerHeld)
            return;
        // A finger often slides a little while lifting, so leaving the cancel button just before
        // still cancels. Left at 10.00 and lifted at 10.01 it cancels; lifted at 10.05 the
        // duration decides. Asked before the duration, so a cancel shows no message about being
        // too short.
        if (_isCancelEnter || Time.UnscaledNow - leftCancelAt < ForgiveExit)
            OnSpeechCancelUp();
        else if (_pressDuration < _minPressDuration)
        {
            UIManager.Instance.ShowMessageWithKey("map_showoff_toast_tooshort");
            OnSpeechCancelUp();
        }
        else
            OnSpeechUp();
    }

    void LookAtFinger()
    {
        var area = viewRef.BtnSpeechCancel.SceneObject.Rect;
        // Once the finger is up, the last known state holds, so that lifting it on the button
        // still cancels.
        bool isOver = Input.IsPointerHeld
            ? area.ScreenToLocal(Input.PointerPosition, out var local) && area.Rect.Contains(local)
            : isOverCancel;
        if (isOver == isOverCancel)
            return;
        isOverCancel = _isCancelEnter = isOver;
        if (isOver)
            SquareVibrateHelper.PlayVibrate();
        else
            leftCancelAt = Time.UnscaledNow;
        ShowCancel(isOver);
    }

    void ShowCancel(bool isChosen)
    {
        viewRef.SpeechCancelBg.Transform.TweenScale(isChosen ? 1 : CancelSize, 0.1f);
        viewRef.SpeechCancelTip.SetActive(isChosen);
        // From five seconds on the countdown stands in place of this hint.
        viewRef.SpeechPressTip.SetActive(!isChosen && _pressDuration < _midPressDuration);
        viewRef.SpeechBtnBg.Get<Image>().Color = isChosen ? quiet : ready;
        viewRef.SpeechIdle.Color = isChosen ? chosen : quiet;
    }

    void OnSpeechUp()
    {
        ForceStopEffect();
        if (isClosingPanel || _isSend)
            return;
        _isSend = true;
        // The recording is stopped below with a callback; OnClose must not stop it again without
        // one.
        isListening = false;
        string writer = DataManager.GetMyUid();
        float seconds = _pressDuration;
        // Copied because the answer may come after the panel has closed. The callback uses only
        // these locals and the managers.
        var (post, track, server) = (_uiCreateParams.SquareShowOffInfo, _echoBarTrackData, _echoBarServerData);
        viewRef.SpeechCountDownTip.SceneObject.SetActive(false);
        NativeServiceUtil.StopRecording(BussinessId, (heard, _) =>
        {
            // Somebody else may be signed in by now.
            if (writer != DataManager.GetMyUid())
                return;
            // Without a recorded file there is nothing to match, and a message is all that
            // follows.
            if (string.IsNullOrEmpty(heard?.localPath))
                UIManager.Instance.ShowMessageWithKey("post_no_recording");
            else
                NetManager.Instance.SayHiNet.SayHiAudioAIMatchRequest(new()
                {
                    showoffTxt = heard.speechText, showOffType = 1, audio = heard.localPath, text_language = heard.textLanguage, recording_id = "",
                    average_volume_intensity = heard.averageDb, recording_min_intensity = heard.minDb, recording_max_intensity = heard.maxDb,
                    echo_voice_duration = seconds,
                }, post, track, server);
        });
        Close();
    }

    void OnSpeechCancelUp()
    {
        if (isClosingPanel)
            return;
        Track("cancel_voice_card");
        // Ends Listen. isListening stays set on purpose of the clean-up: OnClose then stops the
        // recording and drops it.
        _isSend = true;
        Close();
    }

    // What flies at the avatar meanwhile.

    EchoPropShoot Effect(string assetId)
    {
        // Gives null once effects were stopped or when the pool has no shooter for the asset, and
        // callers then skip the message. The last shooter is remembered so that ForceStopEffect
        // can end it.
        if (_isStopEffectImmediately || SayHiHelper.LoadEffectFromPreCachePool(assetId)?.Get<EchoPropShoot>() is not { } shooter)
            return null;
        shooter.Setup(_uiCreateParams.BusinessCamera, _uiCreateParams.TargetAvatarGameObject, null);
        return _isPlayingEffectVfx = shooter;
    }

    void OnReceiveCursorChangeForKeyboard(KeyboardCursorSyncInfo cursor)
    {
        // Only added text shoots; deleting or merely moving the cursor does not.
        if (cursor?.id != BussinessId || cursor.changeTextCount <= 0 || Effect(SayHiHelper._keyboardChangeTextAssetId) is not { } shooter)
            return;
        // Converts to canvas units and turns the vertical axis round: with a scale of 2, a cursor
        // at (300, 80) becomes (150, -40). The image is moved first because the shooter takes its
        // place from there.
        float unit = 1 / viewRef.GreenImage.Canvas.ScaleFactor;
        viewRef.GreenImage.Rect.AnchoredPosition = new(cursor.cursorPositionX * unit, -cursor.cursorPositionY * unit);
        shooter.Transform.Position = viewRef.GreenImage.Transform.Position;
        if (cursor.changeTextCount == 1)
            shooter.EchoShoot();
        else
            shooter.ComboStart();
    }

    void OnReceiveVolumeIntensity(VolumeIntensitySyncInfo heard)
    {
        if (heard?.id != BussinessId || !IsVoice || Effect(SayHiHelper._voiceEchoAssetId) is not { } shooter)
            return;
        shooter.Transform.Position = viewRef.SpeechBtnBg.Position;
        // Exactly 0.6 still counts as quiet. A running combo is not started again by each loud
        // report.
        if (heard.intensity <= Loud)
            shooter.ComboEnd();
        else if (!shooter.isCombo)
            shooter.ComboStart();
    }

    void ForceStopEffect()
    {
        _isPlayingEffectVfx.Alive()?.ComboEnd();
        _isPlayingEffectVfx = null;
        // Also refuses new effects until one of the two Init methods clears it, since reports from
        // the phone may still arrive.
        _isStopEffectImmediately = true;
    }

    /// <summary>Bursts from the microphone as soon as that stands.</summary>
    IEnumerator Spurt()
    {
        // Waits until the panel is nearly opaque and the button has a place on the screen. Without
        // a CanvasGroup only the place counts.
        while (Get<CanvasGroup>() is { Alpha: < 0.9f } || viewRef.BtnSpeech.Transform.Position.X <= 0)
            yield return null;
        // The panel may have begun to close during the wait.
        if (isClosingPanel || SayHiHelper.GetShowedEffect(SayHiHelper.SpurtEffectAssetId) is not { } effect)
            yield break;
        var canvas = effect.Get<Canvas>();
        canvas.Camera = _uiCreateParams.BusinessCamera;
        var place = viewRef.BtnSpeech.Transform.Position;
        ((RectTransform)effect.Transform.GetChild(0)).AnchoredPosition = new Vector2(place.X, place.Y) / canvas.ScaleFactor;
        // Off and on again, so that an effect that is already active is enabled anew.
        effect.SetActive(false);
        effect.SetActive(true);
    }
}
