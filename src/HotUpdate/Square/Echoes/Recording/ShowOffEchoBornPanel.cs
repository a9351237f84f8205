/*
 * Names the writer of the post and, for a spoken answer, records and decides on release whether to
 * send or drop it. SetData fills the panel and starts the recording; Update then counts the time
 * and passes a release to Listen, which ends in OnSpeechUp or OnSpeechCancelUp. Both set _isSend,
 * which stops the counting. Heard words go out as a ShowOffLoading message, and leaving goes
 * through the world, which closes this panel in turn. For a typed answer the panel only asks
 * before unsent words are dropped.
 */
using System;
using App.Common.Localization;
using App.Data.Models;
using Extension;

namespace KivoroFramework;

/// <summary>Over the stage of an answer: whom it is for, and, for a spoken one, the button to send or drop it.</summary>
public class ShowOffEchoBornPanel : UIPanelViewRef<APP.ShowOffEchoBornPanelRef>
{
    const string BussinessId = EchoRecordWorld.BussinessId;
    /// <summary>
    /// In seconds: a release before 2 is too short, from 5 the countdown shows, and at 15 the
    /// answer is sent by itself.
    /// </summary>
    const float _minPressDuration = 2, _midPressDuration = 5, _maxPressDuration = 15, ForgiveExit = 0.02f, HeldSize = 1.2f;
    const int _volumeSyncInterval = 500;
    static readonly Color quiet = Color.Parse("#848484"), chosen = Color.Parse("#B6B6B6");

    [Runtime] SquareShowOffInfo _squareShowOffInfo;
    /// <summary>
    /// _isBackToHomePage means that the finger is over the cancel button. isRecording tells OnClose
    /// whether the recorder still has to be stopped.
    /// </summary>
    [Runtime] bool isVoice, _isBackToHomePage, _isSend, isRecording, isAsking, hasPressed;
    [Runtime] float _pressDuration;
    [Runtime] double leftCancelAt;
    [Runtime] Color ready;

    static EchoRecordWorld World => Game.EchoRecordWorld;

    public override void OnAwake()
    {
        base.OnAwake();
        // Read before ShowCancel first overwrites the colour, so that it can be put back later.
        ready = viewRef.SpeechBtnBg.Get<Image>().Color;
        viewRef.BtnSpeechCancel.OnSpeechEnter += _ => OnSpeechCancelEnter();
        viewRef.BtnSpeechCancel.OnSpeechExit += _ => OnSpeechCancelExit();
    }

    /// <param name="args">What is answered, and an <see cref="EchoRecordModule.EchoRecordType"/> as a number.</param>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        if (args is not [SquareShowOffInfo post, int type, ..])
        {
            YLog.Error("Nobody said what is answered");
            return;
        }
        (_squareShowOffInfo, isVoice) = (post, type != 0);
        viewRef.TxtName.Text = LanguageManager.Instance.GetStringForKey("map_showoff_echo_top_echoing");
        // A nickname is free text; without markup, tags in it show as plain characters.
        viewRef.TxtTitleName.Markup = false;
        viewRef.TxtTitleName.Text = post.NickName;
        _ = viewRef.HeadPortrait.LoadImageFromUrlAsync(post.Profile);
        viewRef.RootDown.SetActive(isVoice);
        // Only a cancelled keyboard matters here; submitted words are taken up by the world's own
        // listener.
        if (!isVoice)
        {
            Life.Hear<KeyBoardCloseSyncInfo>(MsgType.OnKeyBoardCloseSyncInfo, closed =>
            {
                if (closed.isCancel)
                    AskToLeave();
            });
            return;
        }
        viewRef.SpeechCountDownTip.SceneObject.SetActive(false);
        viewRef.SpeechBtnBg.LocalScale = new(HeldSize);
        ShowCancel(false);
        Life.Hear<SpeechInputSyncInfo>(MsgType.OnSpeechInputSync, said => World.SetTypeWriterText(said.inputText));
        // Set before the phone answers, so that closing the panel in the meantime still stops the
        // recording.
        isRecording = true;
        NativeServiceUtil.StartRecording(new() { id = BussinessId, needDb = true, rateRecurrenceDb = _volumeSyncInterval }, Life.Guard<bool>(success =>
        {
            // The phone has said why.
            if (success)
                return;
            // Cleared before Pop, which closes this panel; OnClose would otherwise stop a
            // recording that never began.
            isRecording = false;
            World.Pop();
        }));
    }

    /// <summary>Nothing that was typed is lost without a question.</summary>
    void AskToLeave()
    {
        if (isAsking || !World.IsOpen)
            return;
        // With nothing typed there is nothing to ask about. The message reaches the world's Pop,
        // as ShowKeyBoard subscribed it.
        if (string.IsNullOrWhiteSpace(World.m_strInputWord))
        {
            Messenger.Broadcast(MsgType.OnKeyBoardClosePop);
            return;
        }
        isAsking = true;
        UIManager.Instance.ShowUI(
            UIType.CommonConfirmPanel2, CommonConfirmPanel2.PanelType.OK_CANCEL, "map_showoff_exit_popup_title", "map_showoff_exit_popup_intro",
            Life.Guard(() =>
            {
                // Emptied before the message, because CloseWorld keeps this text as the post's
                // unsent words and would bring it back next time.
                World.m_strInputWord = "";
                Messenger.Broadcast(MsgType.OnKeyBoardClosePop);
            }), Life.Guard(() =>
            {
                // Allows the question to be asked again, and the keyboard returns with the words
                // still in it.
                isAsking = false;
                World.ShowInput();
            }), "map_showoff_exit_popup_exist", "global_popupbutton_general_center_think");
    }

    void OnSpeechCancelEnter()
    {
        SquareVibrateHelper.PlayVibrate();
        ShowCancel(true);
    }

    void OnSpeechCancelExit()
    {
        // The exit may be reported just before the release; with this time Listen still takes a
        // release within 0.02 s as a cancel.
        leftCancelAt = Time.UnscaledNow;
        ShowCancel(false);
    }

    void ShowCancel(bool isOver)
    {
        _isBackToHomePage = isOver;
        viewRef.SpeechCancelTip.SetActive(isOver);
        // From 5 s on the countdown stands in for this tip, so moving off the cancel button must
        // not bring it back.
        viewRef.SpeechPressTip.SetActive(!isOver && _pressDuration < _midPressDuration);
        viewRef.SpeechBtnBg.Get<Image>().Color = isOver ? quiet : ready;
        viewRef.SpeechIdle.Color = isOver ? chosen : Color.White;
        World.SetShowOffWaveEnable(!isOver);
    }

    void Update()
    {
        if (!isVoice || _isSend || !World.IsOpen)
            return;
        // The finger that opened the page may have gone long since.
        hasPressed |= Input.IsPointerHeld;
        // Called even when nothing has been pressed, so the time runs on and the 15 s limit still
        // ends the recording.
        Listen(hasPressed && Input.IsPointerReleased);
    }

    void Listen(bool isReleased)
    {
        _pressDuration += Time.Delta;
        if (_pressDuration >= _midPressDuration)
        {
            viewRef.SpeechPressTip.SetActive(false);
            viewRef.SpeechCountDownTip.SceneObject.SetActive(!_isBackToHomePage);
            // The fraction is cut off: at 5.3 s the 9.7 left show as 9, and during the last second
            // it reads 0. Math.Max keeps a long frame from showing a negative number.
            viewRef.SpeechCountDownTip.Text = LanguageManager.Instance.GetStringForKey("map_showoff_bottom_note_countdown")
                .Replace("%s", Math.Max((int)(_maxPressDuration - _pressDuration), 0).ToString());
        }
        // The order decides. The limit comes first, so at 15 s the answer is sent even with the
        // finger over cancel. Cancel comes before the length test, so dropping at 1.5 s shows no
        // message, while an ordinary release at 1.5 s does.
        if (_pressDuration >= _maxPressDuration)
            OnSpeechUp();
        else if (isReleased && (_isBackToHomePage || Time.UnscaledNow - leftCancelAt < ForgiveExit))
            OnSpeechCancelUp();
        else if (isReleased && _pressDuration < _minPressDuration)
        {
            UIManager.Instance.ShowMessageWithKey("map_showoff_toast_tooshort");
            OnSpeechCancelUp();
        }
        else if (isReleased)
            OnSpeechUp();
    }

    void OnSpeechUp()
    {
        _isSend = true;
        // The recorder is stopped right below, so OnClose must not stop it again when the panel
        // goes.
        isRecording = false;
        int asked = ShowOffWorld.selfFlag;
        NativeServiceUtil.StopRecording(BussinessId, (heard, _) =>
        {
            // Whoever has left answers another post by now, or nobody.
            if (asked != ShowOffWorld.selfFlag)
                return;
            if (heard == null)
                World.ErrorOut("map_showoff_echo_toast_fail");
            else
                Messenger.Broadcast(MsgType.ShowOffLoading, new ShowOffInfos
                {
                    showoffTxt = heard.speechText, showOffType = 1, audio = heard.localPath, text_language = heard.textLanguage, recording_id = "",
                    average_volume_intensity = heard.averageDb, recording_min_intensity = heard.minDb, recording_max_intensity = heard.maxDb,
                });
        });
        // Thinking starts without waiting for the recorder's result; if that turns out to be null,
        // ErrorOut leaves the stage.
        Messenger.Broadcast(MsgType.EchoAvatarThink);
    }

    /// <summary>
    /// isRecording stays true, so the OnClose that follows from Pop stops the recorder and ignores
    /// what it heard.
    /// </summary>
    void OnSpeechCancelUp()
    {
        _isSend = true;
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage(World.GetPageName()).SetCard("cancel_voice_card")
            .SetParam("show_off_id", _squareShowOffInfo.ShowOffId));
        World.Pop();
    }

    public override void OnClose()
    {
        base.OnClose();
        if (isRecording)
            NativeServiceUtil.StopRecording(BussinessId, null);
        isRecording = false;
        World.SetShowOffWaveObjShow(false);
    }
}
