/*
 * Publishes the finished post and deals with the answer. OnClickShowoffDown needs MatchDone; it
 * takes the head picture, moves to Saving, writes the avatar's present movements into `curInfo`
 * and sends it. ShowOffPublishResult accepts an answer in Saving: success fades the page out and
 * leaves, failure restores the movements from `proposedBefore` and goes back to MatchDone, from
 * where it can be sent again. A tap while the voice is changing just sets `waitsForVoice` and
 * shows the post as on its way.
 */
using System.Collections.Generic;
using System.Linq;
using App.Data.Models;

namespace KivoroFramework;

// The finished post goes out, with a picture of its avatar's head.
public partial class ShowOffMainPanel
{
    const int OwnAction = 2;
    const float FadeSeconds = 0.6f;

    /// <summary>A post is on its way: further taps change nothing.</summary>
    bool isClickDown;

    /// <summary>It goes out as soon as its new voice is there.</summary>
    bool waitsForVoice;

    /// <summary>As long as the post carries what its writer has made of it.</summary>
    Movements proposedBefore;

    /// <summary>0 is for everybody, 1 for friends.</summary>
    int _curPrivacySettingId;

    public int CurPrivacySettingId
    {
        get => _curPrivacySettingId;
        set
        {
            _curPrivacySettingId = value;
            // Before a match there may be no post yet; StartToCallServerToShow copies the setting
            // into the next one.
            if (curInfo != null)
                curInfo.privacy_status = value;
        }
    }

    void OnClickMoreBtn() => UIManager.Instance.ShowUI(
        UIType.CommonHandlePanel, CommonHandlePanel.HandleType.NewMod,
        new List<CommonHandlePanel.ActionItem> { Range("post_for_everybody", 0), Range("post_for_friends", 1) });

    /// <summary>
    /// The range in force is the one without the normal colour.
    /// </summary>
    CommonHandlePanel.ActionItem Range(string key, int range) => new()
    {
        BtnKey = key,
        isNormalColor = range != _curPrivacySettingId,
        Action = Life.Guard(() =>
        {
            CurPrivacySettingId = range;
            ClickPrivacySettingBusinessTrack(range == 0);
        }),
    };

    public void OnClickShowoffDown()
    {
        if (isClickDown || _curWorkFlowState != ShowOffWorkFlowState.MatchDone)
            return;
        // `isClickDown` stays false while the voice is awaited, so that a later call of this
        // method gets past the check above.
        waitsForVoice = Net.IsVoiceChanging;
        if (waitsForVoice)
        {
            ShowPublishing(true);
            return;
        }
        isClickDown = true;
        // Taken while the work flow is still MatchDone, before the page changes to Saving.
        string picture = OnSnapshotShowOffWithPath();
        OnShowOffWorkFlowChange(ShowOffWorkFlowState.Saving);
        curInfo.is_show_location = _isShowLocation;
        if (_curSelectActivityInfo is { } activity)
        {
            curInfo.activity_info = GetPublishActivityInfo(activity, true);
            curInfo.activity_id = activity.activityID;
            // An activity's action is noted as the shown thing, with type 2 and no props.
            if (!string.IsNullOrEmpty(activity.activityContent?.activityActionId))
            {
                var show = World.curShowData;
                (show.props_id, show.assest_id, show.props_data, show.props_type) = (null, activity.activityContent.activityActionId, null, OwnAction);
            }
        }
        // Must follow the activity's entry in `curShowData`: it keeps that entry if the avatar
        // still plays the action, and otherwise clears it or puts a photo in its place.
        RefreshShowOffInfoForPublish();
        Net.PublishShowOff(curInfo, GetSaveAvatarDressupData(), picture, _selectLocationInfo, _curLocationInfo);
        ClickShowoffDownBusinessTrack();
        ClickPostBusinessTrack();
        ShowPublishing(true);
        var button = viewRef.DownBtn.Transform;
        button.KillTweens();
        button.TweenScale(1.15f, 0.15f).OnComplete(() => button.TweenScale(1, 0.15f));
    }

    /// <summary>The post stays in the editor.</summary>
    void StopWaitingForVoice()
    {
        // Without a waiting post the sign is left alone, since it may belong to a post that is
        // really being sent.
        if (!waitsForVoice)
            return;
        waitsForVoice = false;
        ShowPublishing(false);
    }

    /// <summary>
    /// The publishing sign and CheckIn exclude each other.
    /// </summary>
    void ShowPublishing(bool isPublishing)
    {
        viewRef.KeyBoardRoot.SetActive(isPublishing);
        viewRef.Publishing.SetActive(isPublishing);
        viewRef.Publishing.Transform.Spin(isPublishing);
        viewRef.CheckIn.SetActive(!isPublishing);
    }

    /// <summary>What the avatar does now is what the post does.</summary>
    void RefreshShowOffInfoForPublish()
    {
        // Saved before the early return, because HandleFailure reads it even if nothing was
        // playing.
        proposedBefore = Proposed;
        if (Playing is not { } playing)
            return;
        (curInfo.preceding_action, curInfo.action_list) = (playing.Action, playing.Poses);
        // A thing that was given up again, or whose place another has taken, stays behind.
        var show = World.curShowData;
        // A photo among the poses wins. Otherwise the shown thing stays if a pose or the action
        // has its id: with "A" noted and B and C playing, the entry is emptied.
        if (playing.Poses.Find(pose => pose.Param is PhotoParams)?.Param is PhotoParams photo)
            (show.props_id, show.assest_id, show.props_data, show.props_type) = (photo.AssetId, photo.AssetId, new() { image_url = photo.UserContentImage }, 0);
        else if (!playing.Poses.Append(playing.Action).Any(ids => ids?.AssetId == show.assest_id))
            (show.props_id, show.assest_id, show.props_data, show.props_type) = (null, null, null, 0);
    }

    /// <summary>
    /// The writer's own outfit is enough unless other clothes are worn. Those are collected from
    /// the avatar, so without one the own outfit is used too.
    /// </summary>
    Equipments GetSaveAvatarDressupData()
    {
        if (!WearsOtherClothes || _etAvatar == null)
            return MyOutfit;
        SpaceDressup.GetSaveDressupInfo(GameUtility.Normal, _etAvatar, _dtDressUps, null, DataManager.GetMyUid(), null, out var worn);
        return worn;
    }

    /// <summary>
    /// Without an avatar there is no picture and the post goes out with null. The time stamp in the
    /// name keeps pictures of different posts apart.
    /// </summary>
    string OnSnapshotShowOffWithPath() =>
        _etAvatar == null ? null : ShowOffMainPanelSnapshotV2.TakeHead(_etAvatar, World.Config.camera, $"ShowOff_{TimeUtility.GetTimeStamp()}.png");

    void ShowOffPublishResult(bool success, string text)
    {
        // A late or repeated answer finds another state and is ignored.
        if (_curWorkFlowState != ShowOffWorkFlowState.Saving)
            return;
        ShowPublishing(false);
        // Released before the outcome is handled, or trying again from HandleFailure would be
        // refused as a second tap.
        isClickDown = false;
        if (success)
        {
            NativeManager.SendNativeEvent("EventShowOffCompleted");
            HandleSuccess(text);
        }
        else
            HandleFailure(text);
    }

    void HandleSuccess(string text)
    {
        // Leaving Saving here makes a second answer harmless while the page fades.
        OnShowOffWorkFlowChange(ShowOffWorkFlowState.SaveDone);
        SceneObject.GetOrAdd<CanvasGroup>().TweenAlpha(0, FadeSeconds);
        SetTheBubbleActive(false);
        _etPlayerParent.TweenScale(0.7f, FadeSeconds);
        MoveCamera(camera_LastPos, FadeSeconds);
        viewRef.DownBtn.Transform.TweenScale(0, FadeSeconds).SetEase(Ease.InBack);
        // Also without a readable answer the post is there: nothing is left to do here.
        Life.After(FadeSeconds, () =>
        {
            // The avatar is handed over before the page is left. Once it is, both fields are null,
            // so this page no longer acts on it.
            SetAnchorAvatar(text);
            World.NoticeNALeaveShowoff(!string.IsNullOrEmpty(text), text);
        });
    }

    /// <summary>Back on the map square, the avatar goes on there with what it did here.</summary>
    void SetAnchorAvatar(string text)
    {
        // The handover needs the main map square, an avatar and a post id in the answer; otherwise
        // the avatar stays with this page.
        if (SquareClusterMgr.Instance.GetMainMapSquareMdu() == null || _etAvatar == null || string.IsNullOrEmpty(text)
            || Json.Read<ShowoffRetOfSingleShowoff>(text)?.show_off_list is not [{ show_off_id: { Length: > 0 } id }, ..])
            return;
        DataManager.Instance.AnchorAvatar.Alive()?.SetAnchorAvatarTask(AnchorAvatarBusinessType.ShowoffToMapSquare, id, _etAvatar, World.Config.camera);
        (_etPlayer, _etAvatar) = (null, null);
    }

    /// <summary>
    /// Proposed reads `curInfo`, which publishing has overwritten. Without putting the old
    /// movements back, clearing would return to the writer's version instead of the proposal.
    /// </summary>
    void HandleFailure(string text)
    {
        (curInfo.preceding_action, curInfo.action_list) = (proposedBefore.Action, proposedBefore.Poses);
        OnShowOffWorkFlowChange(ShowOffWorkFlowState.MatchDone);
        // An empty text asks whether to try again, which runs OnClickShowoffDown anew. Other text
        // is used as a message key.
        if (string.IsNullOrEmpty(text))
            UIManager.Instance.ShowUI(
                UIType.CommonConfirmPanel2, CommonConfirmPanel2.PanelType.OK_CANCEL, "map_showoff_popup_title_nointernet",
                "map_showoff_popup_content_nointernet", Life.Guard(OnClickShowoffDown), null,
                "global_content_general_tryagain", "global_popupbutton_general_center_cancel");
        else
            UIManager.Instance.ShowMessageWithKey(text);
    }
}
