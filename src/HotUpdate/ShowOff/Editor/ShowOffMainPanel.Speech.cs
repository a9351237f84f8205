/*
 * Turns a held button into a spoken post. OnSpeechDown starts the press and asks the phone to
 * record, OnSpeechUpdate keeps the time, and OnSpeechUpDeal decides whether the recording is kept.
 * A kept one is awaited with `_isWaitRecordingResult` until OnStopRecordingSuccess broadcasts it
 * as ShowOffInfos or LoseRecording gives it up. Starts and stops wait in `_curRecordRequestQueue`,
 * which UpdateRecordRequestList works off and EndRecording empties at once. Before a press, the
 * loudness around the phone makes the button pulse.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Numerics;
using App.Common.Localization;
using App.Data.Models;

namespace KivoroFramework;

// Words that are spoken while a button is held. The phone app records them.
public partial class ShowOffMainPanel
{
    /// <summary>
    /// In seconds. A press under 2 is too short, from 5 on a countdown shows, and at 15 it ends by
    /// itself. A missing result is asked for again after 3 and given up after 10.
    /// </summary>
    const float _minPressDuration = 2, _midPressDuration = 5, _maxPressDuration = 15, _syncTime = 1, ResultWait = 3, LongestResult = 10, PulsePause = 0.5f;
    /// <summary>
    /// Compared with the name of the object under the finger, so the two must stay equal.
    /// </summary>
    const string Cancel = "BtnSpeechCancel";

    /// <summary>
    /// The order matters: the number goes to the animator as DownBtnState, 0 to 2.
    /// </summary>
    enum SpeechCancelLook { Hidden, Shown, Chosen }

    /// <summary>A finger that drifts off the button still holds it.</summary>
    static readonly Vector4 heldPadding = new(-45, -400, -700, -2000);

    /// <summary>One a frame, so that a start is never overtaken by its stop.</summary>
    readonly Queue<Action> _curRecordRequestQueue = new();

    /// <summary>
    /// `isStartAsked` covers the time from queuing a start to its answer; `_speechStartSuccess`
    /// means that the microphone is open for the present press.
    /// </summary>
    bool _isSpeechPressing, _isTriggerDown, _speechStartSuccess, _ambienceStartSuccess, _isWaitRecordingResult, isStartAsked;
    /// <summary>
    /// 99 is above PulsePause, so the first pulse needn't wait.
    /// </summary>
    float _pressDuration, _syncDuration, _waitRecordingResultDuration, _speechBtnScaleWaitDuration = 99;
    int _curPointerId;

    /// <summary>How loud it is around the phone, 0 to 0.55.</summary>
    float VolumeIntensity;

    void StartRecording()
    {
        isStartAsked = true;
        _curRecordRequestQueue.Enqueue(() => NativeServiceUtil.StartRecording(
            new() { id = ShowOffWorld.RecordBussinessId, needDb = true, fileFormat = "" },
            success =>
            {
                isStartAsked = false;
                // After a failed start `_speechStartSuccess` stays false, so letting go just
                // returns to Initial.
                if (!success || this == null)
                    return;
                if (_isSpeechPressing)
                    _speechStartSuccess = true;
                else
                    // Let go before the microphone was open: it must not stay so.
                    StopRecording(null);
            }));
    }

    void StopRecording(Action<SpeechRecordingResult, bool> callback) =>
        Send(() => NativeServiceUtil.StopRecording(ShowOffWorld.RecordBussinessId, callback));

    void StartAmbienceRecording() => _curRecordRequestQueue.Enqueue(() => NativeServiceUtil.StartAmbienceRecording(
        ShowOffWorld.AmbienceBussinessId, success =>
        {
            // Set before the check below, because StopAmbienceRecording does nothing without it.
            _ambienceStartSuccess = success;
            // The answer comes later than the question. If by then the page is gone or paused, a
            // quick post is being chosen or a press has begun, listening ends again.
            if (success && (IsGone || _worldIsPause || ChoosesQuickPost || _curState != ShowOffInputStateEnum.Initial))
                StopAmbienceRecording();
        }));

    void StopAmbienceRecording()
    {
        if (!_ambienceStartSuccess)
            return;
        // Cleared when the stop is requested, not when it is done, so a second call sends no
        // second stop.
        _ambienceStartSuccess = false;
        Send(static () => NativeServiceUtil.StopAmbienceRecording(ShowOffWorld.AmbienceBussinessId));
    }

    /// <summary>At once when no frame follows any more.</summary>
    void Send(Action request)
    {
        if (IsGone)
            request();
        else
            _curRecordRequestQueue.Enqueue(request);
    }

    void UpdateRecordRequestList()
    {
        if (_curRecordRequestQueue.TryDequeue(out var next))
            next();
    }

    void EndRecording()
    {
        // Read before the flags are cleared. A start that is still unanswered counts too, since
        // the microphone may yet open.
        bool mayRecord = _isSpeechPressing || _speechStartSuccess || _isWaitRecordingResult || isStartAsked;
        _isSpeechPressing = _isWaitRecordingResult = false;
        StopAmbienceRecording();
        // No later frame may come to work off the queue, so what waits is sent now, in order, with
        // the final stop after it.
        while (_curRecordRequestQueue.TryDequeue(out var next))
            next();
        if (mayRecord)
            NativeServiceUtil.StopRecording(ShowOffWorld.RecordBussinessId, null);
    }

    void ShowSpeechCancel(SpeechCancelLook look)
    {
        var area = viewRef.BtnSpeechCancel;
        area.SceneObject.SetActive(look != SpeechCancelLook.Hidden);
        area.Transform.KillTweens();
        area.Transform.TweenScale(look == SpeechCancelLook.Chosen ? 1.15f : 1, 0.15f);
        viewRef.RootDownAnimController.SetInt("DownBtnState", (int)look);
    }

    public void OnSpeechDown(PointerEvent e)
    {
        // Keeps a second finger, or a press during a match, from starting another recording.
        if (_curWorkFlowState != ShowOffWorkFlowState.Edit || _curState != ShowOffInputStateEnum.Initial)
            return;
        World.SetTypeWriterText("");
        (_pressDuration, _syncDuration, _isSpeechPressing, _curPointerId) = (0, 0, true, e.PointerId);
        viewRef.SpeechPressTip.Transform.LocalScale = Vector3.One;
        viewRef.SpeechPressTip.SetActive(true);
        viewRef.SpeechCountDownTip.SceneObject.SetActive(false);
        viewRef.BtnKeyBoard.SceneObject.SetActive(false);
        ShowSpeechCancel(SpeechCancelLook.Shown);
        // Stays widened until OnSpeechUpDeal sets it back.
        SetSpeechPadding(heldPadding);
        OnShowOffInputStateChange(ShowOffInputStateEnum.Recording);
        SquareVibrateHelper.PlayVibrate();
        // A result still due from an earlier press is now ignored by OnStopRecordingSuccess.
        _isWaitRecordingResult = false;
        StartRecording();
        SetActiveEventDesc(true);
    }

    void SetSpeechPadding(Vector4 padding)
    {
        if (viewRef.BtnSpeech.Get<Image>() is var image && image != null)
            image.RaycastPadding = padding;
    }

    void OnSpeechUpdate()
    {
        if (!_isSpeechPressing)
            return;
        _pressDuration += Time.Delta;
        // The rest runs about once a second, so the limit is noticed at the first such step at or
        // after 15 seconds.
        if ((_syncDuration += Time.Delta) < _syncTime)
            return;
        _syncDuration = 0;
        // Without an event there is neither a length check nor a cancel, so an open recording is
        // sent unless the daily limit is reached.
        if (_pressDuration >= _maxPressDuration)
            OnSpeechUpDeal(null, false);
        else if (_pressDuration >= _midPressDuration)
        {
            // Scaled to zero, not switched off; OnSpeechDown sets the scale back to one. The
            // countdown drops fractions: after 7.3 seconds 7.7 are left and it shows 7.
            viewRef.SpeechPressTip.Transform.LocalScale = Vector3.Zero;
            viewRef.SpeechCountDownTip.SceneObject.SetActive(true);
            viewRef.SpeechCountDownTip.Text = LanguageManager.Instance.GetStringForKey("map_showoff_bottom_note_countdown")
                .Replace("%s", ((int)(_maxPressDuration - _pressDuration)).ToString(CultureInfo.InvariantCulture));
        }
    }

    void OnSpeechCancelEnter(PointerEvent e)
    {
        // Another finger than the one that holds the button changes nothing.
        if (!_isSpeechPressing || e.PointerId != _curPointerId)
            return;
        SquareVibrateHelper.PlayVibrate();
        ShowSpeechCancel(SpeechCancelLook.Chosen);
    }

    void OnSpeechCancelExit(PointerEvent e)
    {
        if (_isSpeechPressing && e.PointerId == _curPointerId)
            ShowSpeechCancel(SpeechCancelLook.Shown);
    }

    public void OnSpeechUp(PointerEvent e)
    {
        if (_isSpeechPressing && e.PointerId == _curPointerId)
            OnSpeechUpDeal(e, false);
    }

    /// <param name="e">None when the time is up.</param>
    void OnSpeechUpDeal(PointerEvent e, bool isForced)
    {
        // Undoes what the press changed, whichever way it ends.
        SetSpeechPadding(Vector4.Zero);
        World.SetTypeWriterText("");
        _isSpeechPressing = false;
        viewRef.SpeechBtnBg.Transform.LocalScale = viewRef.SpeechBtnScaleBg.Transform.LocalScale = Vector3.One;
        // Kept in a local because the field is cleared next, ready for another press.
        bool isRecording = _speechStartSuccess, isShort = e != null && _pressDuration < _minPressDuration;
        _speechStartSuccess = false;
        var under = e?.Hit.SceneObject;
        // Letting go over nothing cancels as well as letting go over the cancel button.
        bool isCancelled = e != null && (under == null || under.Name == Cancel);
        if (isRecording && !isForced && !isShort && !isCancelled && !ShowOffWorld.CheckIsDailyCountLimit())
        {
            _pressDuration = _waitRecordingResultDuration = 0;
            SetDownRootActive(false);
            // Set before the stop is asked for, because OnStopRecordingSuccess drops a result that
            // nobody waits for.
            _isWaitRecordingResult = true;
            StopRecording(OnStopRecordingSuccess);
            OnShowOffInputStateChange(ShowOffInputStateEnum.None);
            return;
        }
        // The microphone is open but the recording isn't wanted: it is stopped without a callback.
        // If the start is still unanswered, this is skipped and the start's own answer closes the
        // microphone.
        if (isRecording)
        {
            if (isCancelled && under != null)
                ReleaseAudioCancelRecordingBusinessTrack();
            if (!isForced && ShowOffWorld.CheckIsDailyCountLimit())
                UIManager.Instance.ShowMessageWithKey(TooOften);
            else if (!isForced && isShort)
                UIManager.Instance.ShowMessageWithKey("map_showoff_toast_tooshort");
            StopRecording(null);
        }
        SetDownRootActive(true);
        OnShowOffInputStateChange(ShowOffInputStateEnum.Initial);
    }

    void UpdateWaitRecordingResult()
    {
        if (!_isWaitRecordingResult)
            return;
        float before = _waitRecordingResultDuration;
        _waitRecordingResultDuration += Time.Delta;
        // Comparing the time before and after this frame makes the second request go out once, in
        // the frame that passes 3 seconds, such as from 2.99 to 3.01.
        if (before <= ResultWait && _waitRecordingResultDuration > ResultWait)
            NativeServiceUtil.StopDeterminedRecording(ShowOffWorld.RecordBussinessId, OnStopRecordingSuccess);
        else if (_waitRecordingResultDuration > LongestResult)
            LoseRecording();
    }

    void LoseRecording()
    {
        _isWaitRecordingResult = false;
        UIManager.Instance.ShowMessageWithKey("post_no_recording");
        SetDownRootActive(true);
        OnShowOffInputStateChange(ShowOffInputStateEnum.Initial);
    }

    void OnStopRecordingSuccess(SpeechRecordingResult result, bool _)
    {
        // Both the stop and the later request answer here. The first answer clears the flag, so
        // the second is ignored.
        if (IsGone || !_isWaitRecordingResult)
            return;
        // Words without a sound file are not enough for a spoken post.
        if (string.IsNullOrEmpty(result?.localPath))
        {
            LoseRecording();
            return;
        }
        _isWaitRecordingResult = false;
        // Type 1 marks the words as spoken, which StartToCallServerToShow uses to tell them from
        // typed ones.
        Messenger.Broadcast(MsgType.ShowOffLoading, new ShowOffInfos
        {
            showoffTxt = result.speechText,
            showOffType = 1,
            audio = result.localPath,
            text_language = result.textLanguage,
            recording_index = _index,
            average_volume_intensity = result.averageDb,
            recording_min_intensity = result.minDb,
            recording_max_intensity = result.maxDb,
        });
    }

    void OnSpeechInputSyncInfo(SpeechInputSyncInfo heard)
    {
        if (_isSpeechPressing)
            World.SetTypeWriterText(heard.inputText);
    }

    void OnVolumeIntensitySync(VolumeIntensitySyncInfo heard)
    {
        // Heard takes off the silence and cuts the top: 0.15 becomes 0, 0.5 becomes 0.3 and 0.9
        // becomes 0.55.
        if (!_worldIsPause)
            VolumeIntensity = Heard(heard.intensity);
    }

    /// <summary>Below 0.2 is silence.</summary>
    public static float Heard(float intensity) => intensity < 0.2f ? 0 : Math.Min(intensity, 0.75f) - 0.2f;

    void UpdateSpeechBtnScale()
    {
        // The pause is counted in the last condition, so its time runs just while the button waits
        // for a press.
        if (_curWorkFlowState != ShowOffWorkFlowState.Edit || _curState != ShowOffInputStateEnum.Initial
            || (_speechBtnScaleWaitDuration += Time.Delta) < PulsePause)
            return;
        _speechBtnScaleWaitDuration = 0;
        if (VolumeIntensity < 0.1f)
            return;
        var ring = viewRef.SpeechBtnScaleBg.Transform;
        // A pulse lasts 0.6 seconds and the next may come after 0.5, so the old one must end
        // first.
        ring.KillTweens();
        // The loudest value, 0.55, widens the ring to 1.22.
        ring.TweenScale(1 + 0.4f * VolumeIntensity, 0.2f).OnComplete(() => ring.TweenScale(1, 0.4f));
    }

    /// <summary>Who came here by holding a button elsewhere speaks at once.</summary>
    void UpdateLongTap()
    {
        if (_openParam is not { isLongTap: true } || _curState is not (ShowOffInputStateEnum.Initial or ShowOffInputStateEnum.Recording))
            return;
        // The finger went down elsewhere, so the button gets its down and up from here, with an
        // event made by hand.
        var place = new PointerEvent { Position = Input.PointerPosition };
        if (_curState == ShowOffInputStateEnum.Initial)
        {
            // One chance: if the pointer isn't held over the button at this moment, the long tap
            // is given up for good.
            _openParam.isLongTap = !_isTriggerDown && Input.IsPointerHeld && IsPointInPaddedRect(viewRef.BtnSpeech, place.Position);
            if (!_openParam.isLongTap)
                return;
            _isTriggerDown = true;
            viewRef.BtnSpeech.OnPointerDown(place);
        }
        else if (_isTriggerDown && Input.IsPointerReleased)
        {
            _openParam.isLongTap = false;
            // OnSpeechUpDeal reads Hit to recognise a cancel. Any place outside the cancel button
            // counts as the speech button, so here letting go over nothing still sends.
            var under = IsPointInPaddedRect(viewRef.BtnSpeechCancel, place.Position) ? viewRef.BtnSpeechCancel : viewRef.BtnSpeech;
            place.Hit = new() { SceneObject = under.SceneObject };
            viewRef.BtnSpeech.OnPointerUp(place);
        }
    }

    static bool IsPointInPaddedRect(SpeechButton button, Vector2 point)
    {
        // With an image its touch area decides, otherwise the plain rectangle. A point that can't
        // be converted counts as outside.
        var image = button.Get<Image>();
        return button.SceneObject.Rect.ScreenToLocal(point, out var local) && (image == null ? button.SceneObject.Rect.Rect : image.TouchRect).Contains(local);
    }
}
