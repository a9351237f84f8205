/*
 * Takes the chosen state from the post button to a published status and closes the page.
 * OnClickPost finds the words, Publish uploads an added picture and starts the recording, and Send
 * passes the result to the server. On success the phone app is told to show its view; ShowGoSee
 * offers a button instead when nobody matches. Failures, giving up and going on to the status pass
 * through ExitStatusPost to Leave. Answers can arrive after the page has closed, so callbacks test
 * this and Life first.
 */
using System;
using System.Collections.Generic;
using App.Data.Models;
using Newtonsoft.Json.Linq;

namespace KivoroFramework;

// The moving picture is taken and goes out; then the phone app shows who feels the same.
public partial class StatusPostPanel
{
    const string Failed = "map_kiv_releaseprogress_toptoast_publishfail", Scene = "StatusPostScene", NearbyPage = "PageLocalKivoros";
    const int FrameRate = 18;
    const float LongestWait = 30;

    /// <summary>
    /// _isPublishing blocks a second post, and a failed attempt closes the page instead of clearing
    /// it. _isSent disarms the time limit. The last two let the close button leave without a
    /// question.
    /// </summary>
    bool _isPublishing, _isSent, _isPublished, _matchingFailed;

    void OnClickPost()
    {
        if (_isPublishing)
            return;
        if (DataManager.GetMyAvatarInfo()?.accountState == AccountState.Suspended)
        {
            UIManager.Instance.ShowMessageWithKey("global_security_toast_mineaccout_frozen");
            return;
        }
        if (_curSelectedItem == null)
            return;
        // An open input hands over its text later, through a callback, and blank text gives way to
        // _curGrayText. Without an input the words in the bubble count.
        if (_inputWidgetId != NoInput)
            Inputs.GetWidgetText(_inputWidgetId, (text, _) => Publish(string.IsNullOrWhiteSpace(text) ? _curGrayText : text));
        else
            Publish(viewRef.TxtBubble.Text);
    }

    async void Publish(string words)
    {
        // Two quick taps can both ask the input for its text before _isPublishing is set; the
        // second answer ends here.
        if (this == null || Life.HasEnded || _isPublishing)
            return;
        StatusPostBusinessTrackHelper.ClickPostBtn(_previousPage);
        // Tested before _isPublishing is set, so the user can write something and tap again.
        if (string.IsNullOrWhiteSpace(words))
        {
            UIManager.Instance.ShowMessageWithKey("homepage_local_status_release_none_toast");
            return;
        }
        _isPublishing = true;
        DeleteInput();
        SetBubbleText(words);
        viewRef.Bubble.SetActive(true);
        viewRef.BtnEdit.SceneObject.SetActive(false);
        viewRef.ImagePicBg.SceneObject.SetActive(HasPicture);
        viewRef.ImgLine.SetActive(HasPicture);
        StatusPostBusinessTrackHelper.ShowPublishingState();
        // The 30 seconds cover the picture's upload, the recording and the uploads after it. Once
        // Send has begun, the server's answer is waited for without this limit.
        Life.After(LongestWait, () =>
        {
            if (!_isSent)
                Fail();
        });
        ShowWait();
        TellPhone("loading");
        if (HasPicture)
        {
            string address = await StatusPostMainCtrl.UploadFileToCdn(_curPicUrl, "poi", null, ServiceConstant.UploadImageAction);
            if (this == null || Life.HasEnded)
                return;
            if (string.IsNullOrEmpty(address))
            {
                Fail();
                return;
            }
            // From here on _curPicUrl holds the uploaded address instead of the local path, and
            // Send publishes it as voice_icon.
            _curPicUrl = address;
        }
        _statusPostMdu.StatusPostMainCtrl.SnapshotImageSequenceFrames(
            _curSelectAssetId, true, Life.HasEnded ? null : ShowProgress, (cover, moving) => Send(words, cover, moving), Fail, FrameRate);
    }

    void ShowWait()
    {
        foreach (var area in new[] { viewRef.TopArea, viewRef.ScrollView })
        {
            var group = area.GetOrAdd<CanvasGroup>();
            // Taps are shut out at once, while the area stays active until its fade of 0.2 seconds
            // is over.
            group.Interactable = false;
            Tween.To(() => group.Alpha, alpha => group.Alpha = alpha, 0, .2f).SetTarget(area.Transform).OnComplete(() => area.SetActive(false));
        }
        viewRef.TxtPostLoading.SceneObject.SetActive(true);
        ShowProgress(0, "");
    }

    void ShowProgress(float part, string message)
    {
        // Rounded up, so a part of 0.401 shows as 41%.
        if (this != null)
            viewRef.TxtPostLoading.Text = $"{Text("content_shoting_process_posting_and")} {(int)MathF.Ceiling(part * 100)}%";
    }

    void Send(string words, string cover, string moving)
    {
        if (this == null || Life.HasEnded)
            return;
        // Set before the request goes out, so the time limit can't close the page while the server
        // is answering.
        _isSent = true;
        // Gives null for a colour that isn't there: with two colours the third field stays empty.
        string Colour(int index) => index < _curColorValue.Count ? _curColorValue[index] : null;
        // The key joins user id and time stamp, as in "u1_1000", and is made once for each Send.
        // For desc_key the card's own RefMenuId wins; if it is 0, the menu is looked up by the
        // card's id.
        _statusPostMdu.StatusPostNet.StartPostStatus(new()
        {
            uniq_key = $"{DataManager.GetMyUid()}_{TimeUtility.GetTimeStamp()}",
            show_off_image = cover,
            show_data = new()
            {
                voice_icon = _curPicUrl, voice_emotion_color = Colour(0), voice_emotion_color_sec = Colour(1), voice_emotion_color_third = Colour(2),
                state_image = moving, final_text = words, origin_voice_text = words,
            },
            ext_data = new() { ["location_info"] = LocationMgr.Instance.LocationDetail },
            dress_data = DataManager.GetMyAvatarInfo()?.assetInfo?.GetEquipments(),
            action_data = new() { resident_id = _curSelectAssetId },
            state_name = _curSelectedItem.showNameKey,
            desc_key = _postMsg.GetMenuNameByMenuId(_curSelectedItem.RefMenuId != 0 ? _curSelectedItem.RefMenuId : _postMsg.GetMenuIdByCardId(_curSelectedItem.cardId)),
            need_num = _statusPostMdu.Model.EnterStatusPostParams.need_num,
        }, (isSuccess, id) =>
        {
            if (this == null || Life.HasEnded)
                return;
            if (!isSuccess)
            {
                YLog.Notice("StatusPostPanel PostStatus failed!");
                ExitStatusPost(false, false);
                return;
            }
            // What was typed is forgotten only after success; the failure branch returns before
            // that.
            _isPublished = true;
            typed.Forget();
            viewRef.TxtPostLoading.SceneObject.SetActive(false);
            viewRef.Bubble.SetActive(false);
            UIManager.Instance.ShowMessageWithKey("content_shoting_process_posted");
            // The phone app gets the recording's path on this device, not the uploaded address.
            TellPhone("show", id, _statusPostMdu.StatusPostMainCtrl.sequenceFramesPath);
        });
    }

    /// <summary>
    /// Reached from the time limit, a failed upload or a failed recording. If one has already
    /// closed the page, the test keeps a later one from showing a second message.
    /// </summary>
    void Fail()
    {
        if (this == null || Life.HasEnded)
            return;
        UIManager.Instance.ShowMessageWithKey(Failed);
        ExitStatusPost(false, false);
    }

    static void TellPhone(string operation, string showOffId = "", string sequenceFramesPath = null)
    {
        var told = new Dictionary<string, object> { ["operation"] = operation, ["showOffId"] = showOffId };
        // Without a path the entry is left out, whereas a missing id is sent as an empty string.
        if (sequenceFramesPath != null)
            told["sequenceFramesPath"] = sequenceFramesPath;
        NativeManager.SendNativeService(ServiceConstant.SceneUiUpdateService, "operateSimilarStatusView", told, new { sceneName = Scene });
    }

    /// <summary>The phone app found nobody to show.</summary>
    void ShowGoSee()
    {
        _matchingFailed = true;
        TellPhone("hidden");
        viewRef.TopTitle.Text = Text("homepage_square_close_button_status");
        viewRef.TxtPostLoading.SceneObject.SetActive(false);
        viewRef.TopArea.SetActive(true);
        // ShowWait faded this area to 0 and shut out taps, so switching it on isn't enough to make
        // it usable.
        var group = viewRef.TopArea.GetOrAdd<CanvasGroup>();
        (group.Alpha, group.Interactable) = (1, true);
        viewRef.BtnPost.SceneObject.SetActive(false);
        viewRef.GoSee.SetActive(true);
    }

    void GoSee()
    {
        StatusPostBusinessTrackHelper.ClickGoSeeBtn();
        ExitStatusPost(true, false);
    }

    void OnClickClose()
    {
        StatusPostBusinessTrackHelper.ClickCloseBtn(_previousPage);
        // With nothing chosen, or with the status already out, there is nothing to lose and no
        // question is asked.
        if (_curSelectedItem == null || _matchingFailed || _isPublished)
        {
            ExitStatusPost(false, false);
            return;
        }
        DeleteInput();
        viewRef.Bubble.SetActive(true);
        // The question is a panel of its own, so it has to be closed when this page ends.
        Life.OnEnd(static () => UIManager.Instance.Alive()?.CloseUI(UIType.CommonConfirmPanel2));
        UIManager.Instance.ShowUI(UIType.CommonConfirmPanel2, CommonConfirmPanel2.PanelType.OK_CANCEL, "content_post_exit_popup_title", "content_post_exit_popup_intro",
            (Action)GiveUp, null, "content_post_exit_popup_confirm", "global_popupbutton_general_center_think");
    }

    void GiveUp()
    {
        typed.Forget();
        ExitStatusPost(false, false);
    }

    /// <param name="goSee">On to the phone's own view of the status.</param>
    /// <param name="onFinish">The page is closing already.</param>
    public void ExitStatusPost(bool goSee, bool onFinish)
    {
        // The question may be answered when the page has gone.
        if (this == null || Life.HasEnded)
            return;
        // Only going on to the status from the nearby page, with a state chosen, gets the exit
        // animation.
        if (!goSee || _curSelectedItem == null || _previousPage != NearbyPage)
        {
            Leave(goSee, onFinish);
            return;
        }
        // The page it came from lets the avatar in again.
        NativeManager.SendNativeEvent("XEventPlayStatusPostExitAnim", new Dictionary<string, object>());
        viewRef.Bubble.SetActive(false);
        if (_avatarRoot != null)
            _avatarRoot.Transform.TweenScale(0, .2f);
        // The page stays open for a second, in which the avatar shrinks away within the first 0.2.
        Life.After(1, () => Leave(true, onFinish));
    }

    void Leave(bool goSee, bool onFinish)
    {
        // Going on leaves the next step to the phone app. Otherwise the module is popped, except
        // when onFinish says that it is already closing, as in the module's OnExit.
        Close();
        if (goSee)
            TellPhone("showLocalBuddy");
        else if (!onFinish)
            NAModuleMgr.Instance.PopModule(null);
    }
}
