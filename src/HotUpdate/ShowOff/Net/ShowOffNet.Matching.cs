/*
 * Sends words or a recording to the server and passes its proposal on as a message.
 * ShowOff_AI_Match uploads the recording, asks the question and hands the answer to OnProposal;
 * RefreshTheVoice asks for another voice alone. All of it rests on one counter,
 * ShowOffWorld.selfFlag: each question remembers its value, and raising it makes answers under way
 * worthless. Update watches for a question that takes too long and lets the user choose between
 * trying again and going back.
 */
using System;
using System.Collections.Generic;
using App.Data.Models;

// The server's proposal for words or a recording: a voice, a mood, movements.
public partial class ShowOffNet
{
    /// <summary>
    /// Seconds, used twice: as the request's own timeout and as the limit in Update, which also
    /// includes the upload.
    /// </summary>
    const float ReConnectTime = 20;
    const string TryAgain = "global_content_general_tryagain", GoBack = "global_popupbutton_general_center_cancel",
        NoAnswerTitle = "map_showoff_popup_title_nointernet", NoAnswer = "map_showoff_popup_content_nointernet";

    /// <summary>The question whose answer counts, as long as it is the world's latest.</summary>
    int curFlag = int.MaxValue;

    /// <summary>
    /// Kept so that OnClickWaiting can put the same question again.
    /// </summary>
    ShowOffInfos curCacheInfo;
    /// <summary>The question for another voice that is on its way.</summary>
    int? voiceFlag;

    /// <summary>
    /// True while a proposal is awaited; Update counts during that time.
    /// </summary>
    bool isNeedConnet;
    float curReConnectTime, matchTime;

    /// <summary>Not any more when somebody has given it up.</summary>
    public bool IsVoiceChanging => voiceFlag == ShowOffWorld.selfFlag;

    /// <summary>
    /// Asked with 5, a question is current while the counter is 5 and no longer at 6. The start
    /// value int.MaxValue keeps this false before the first question.
    /// </summary>
    bool IsCurrent => curFlag == ShowOffWorld.selfFlag;

    /// <summary>The callback gets success and the address; none without a recording.</summary>
    public void UploadTheAudio(string localPath, Action<bool, string> callback, bool isCheckFlag)
    {
        // Typed words have no recording. That is a success without an address, and the callback
        // runs before this method returns.
        if (string.IsNullOrEmpty(localPath))
        {
            callback(true, null);
            return;
        }
        int asked = curFlag;
        Ask(NativeManager.SendNativeService("AudioService", "uploadAudio", new UploadVideoClass { path = localPath, type = "poi-audio" }), call =>
        {
            // The first test catches a newer question, the second one that was given up without a
            // successor.
            if (isCheckFlag && (asked != curFlag || !IsCurrent))
                return;
            string url = Read<UploadImageResultDataClass>(call)?.url;
            callback(!string.IsNullOrEmpty(url), url);
        });
    }

    /// <param name="attempt">The world's counter now.</param>
    /// <param name="failed">Gets the server's words; without it the user is asked what to do.</param>
    public void ShowOff_AI_Match(ShowOffInfos info, int attempt, Action<string> failed = null)
    {
        (matchTime, curReConnectTime, curFlag, curCacheInfo, isNeedConnet) = (0, 0, attempt, info, true);
        ShowOffBusinessTrackHelper.StartTrace();
        // Unscaled, so that a slowed or halted game clock does not distort the measurement.
        double begun = Time.UnscaledNow;
        UploadTheAudio(info.audio, (success, url) =>
        {
            if (!success)
            {
                SetNoticeState();
                return;
            }
            ShowOffBusinessTrackHelper.AddMetrics("ShowOff_AudioUpDuration", (float)(Time.UnscaledNow - begun));
            // Has to be set before Question reads it for the request below.
            info.audio_cdn_default = url;
            double asked = Time.UnscaledNow;
            Ask(HttpRequest.HttpPostRequest(ai_operation, Question(info, true), ReConnectTime), call =>
            {
                if (!_isActive)
                    return;
                matchTime = (float)(Time.UnscaledNow - asked);
                // Late answers are measured as well; whether they count is decided after this.
                ShowOffBusinessTrackHelper.AddMetrics("ShowOff_NetDuration", matchTime);
                if (attempt == curFlag && IsCurrent)
                    OnProposal(call, failed);
            });
        }, true);
    }

    static Dictionary<string, object> Question(ShowOffInfos info, bool withMovements) => new()
    {
        ["voice_uri"] = info.audio_cdn_default,
        ["voice_text"] = info.showoffTxt,
        ["timbre_id"] = info.audioId,
        ["text_language"] = info.text_language,
        ["is_get_action"] = withMovements,
    };

    void OnProposal(ServiceBusCaller.AsyncService call, Action<string> failed)
    {
        isNeedConnet = false;
        curReConnectTime = 0;
        // The question is settled. Raising the counter keeps anything else that belongs to it from
        // being taken for current.
        ShowOffWorld.selfFlag++;
        // An answer without an action is no proposal and falls through to the failures below.
        if (Read<AIMatchResult>(call) is { action: not null } proposal)
            Messenger.Broadcast(MsgType.ShowOffAIMatchSucces, proposal);
        else if (!call.IsValid && call.Error.code == ServiceBusCaller.ErrorCode.ShowOffMatchCountsLimit)
        {
            // Trying again would not help against the limit, so the user gets the reason and is
            // taken back to editing.
            UIManager.Instance.ShowMessageWithKey(call.Error.msg);
            OnClickAgain();
        }
        else if (failed != null)
            failed(call.Error.msg);
        else
            SetNoticeState();
    }

    public void Update()
    {
        if (!isNeedConnet || curCacheInfo == null || !IsCurrent)
            return;
        // Counts from the start of the upload: if that took 12 seconds, 8 are left for the answer.
        curReConnectTime += Time.Delta;
        if (curReConnectTime < ReConnectTime)
            return;
        SetNoticeState();
    }

    /// <summary>Asks whether to wait once more. What is still on its way counts no longer.</summary>
    public void SetNoticeState()
    {
        (curReConnectTime, isNeedConnet) = (0, false);
        // Raised before the dialog opens, so an answer arriving behind it changes nothing.
        int asked = ++ShowOffWorld.selfFlag;
        Action IfStill(Action answer) => () =>
        {
            // A button has an effect only if nothing has raised the counter since the dialog
            // opened.
            if (asked == ShowOffWorld.selfFlag)
                answer();
        };
        UIManager.Instance.ShowUI(
            UIType.CommonConfirmPanel2, KivoroFramework.CommonConfirmPanel2.PanelType.OK_CANCEL, NoAnswerTitle, NoAnswer,
            IfStill(OnClickWaiting), IfStill(OnClickAgain), TryAgain, GoBack);
    }

    public void OnClickWaiting()
    {
        // A new attempt with a new number, which uploads the recording again.
        if (curCacheInfo != null)
            ShowOff_AI_Match(curCacheInfo, ++ShowOffWorld.selfFlag);
    }

    public void OnClickAgain()
    {
        // Also the way out for the close button during matching. The counter goes first, so the
        // old answer cannot disturb the restarted page.
        ShowOffWorld.selfFlag++;
        ShowOffWorld.TellSceneUi("backShowOffHome");
        Messenger.Broadcast(MsgType.ShowOffReStart);
    }

    public void OnClickTextNext()
    {
        ShowOffWorld.selfFlag++;
        ShowOffWorld.TellSceneUi("textNextStep");
    }

    /// <summary>The same words in another voice.</summary>
    public void RefreshTheVoice(ShowOffInfos info, int attempt, int _)
    {
        // Setting curFlag too makes answers to an earlier question worthless. The attempt has to
        // be the counter's present value, or the answer is dropped.
        voiceFlag = curFlag = attempt;
        Ask(HttpRequest.HttpPostRequest(ai_operation, Question(info, false), Timeout), call =>
        {
            // Done before the checks below, so an outdated answer clears its mark as well, but not
            // that of a newer question.
            if (voiceFlag == attempt)
                voiceFlag = null;
            if (!_isActive || attempt != curFlag || !IsCurrent)
                return;
            isNeedConnet = false;
            var result = Read<AIMatchResult>(call);
            if (result == null)
                UIManager.Instance.ShowReason(call.Error.msg);
            // Sent on failure too, with false and null, so that the page can end its waiting.
            Messenger.Broadcast(MsgType.ShowOffVoiceChange, result != null, result);
        });
    }
}
