/*
 * Plays the post on its avatar and applies the changes that the writer makes to movements and
 * picture. PlayShowOff starts a sequence from Proposed or from given movements, and Playing reads
 * back from the avatar's controller what it does now. Adding, removing and replaying end in
 * OnPlayingChanged, which tells the prop panel and sets the avatar's scale again. While the post's
 * voice sounds the avatar faces front; when it stops, RefreshShowOffAvatarRotation turns it.
 */
using System.Collections.Generic;
using System.Linq;
using App.Data.Models;
using Newtonsoft.Json.Linq;

namespace KivoroFramework;

// The post as its avatar acts it out, and what is added to it.
public partial class ShowOffMainPanel
{
    const int RefitFrames = 3;

    readonly EntityInputChecker _entityInputChecker = new();

    /// <summary>What an avatar does in a post: an action over its poses.</summary>
    sealed record Movements(AnimIdsInfo Action, List<AnimIdsInfo> Poses);

    /// <summary>By the server, or by an activity.</summary>
    Movements Proposed => new(curInfo.preceding_action, curInfo.action_list);

    /// <summary>Null while it does nothing.</summary>
    Movements Playing
    {
        // The last preceding skill becomes the action and the resident ones, in their order,
        // become the poses. A missing avatar, controller or list gives null, while an empty list
        // gives movements without action or poses.
        get
        {
            static AnimIdsInfo Ids(ShowOffSkillData skill) => new(skill.assetId, skill.nodeId, skill.type, skill.data);
            return _etAvatar?.GetCom<CM_AvatarSequenceSkillPlayController>()?.GetSkillDataList() is not { } playing ? null : new(
                playing.FindLast(s => s.type == SequenceSkillType.Preceding) is { } last ? Ids(last) : null,
                [.. playing.Where(s => s.type == SequenceSkillType.Resident).Select(Ids)]);
        }
    }

    /// <summary>From the beginning, as it was proposed if nothing else is given.</summary>
    List<ShowOffSkillData> PlayShowOff(bool isPlayAudio, Movements movements = null)
    {
        if (_etPlayerParent != null && isPlayAudio)
            _etPlayerParent.Euler = System.Numerics.Vector3.Zero;
        var sequence = SequenceOf(isPlayAudio, movements);
        _etAvatar.RequireCom<CM_AvatarSequenceSkillPlayController>().PlayWithUrl(
            sequence, curInfo.audio_cdn_change, isPlayAudio, AudioSession.ShowOffPost);
        // A silent play is not turned to the front first, so its rotation is set at once. With
        // sound, this is left to OnShowOffAudioStop.
        if (!isPlayAudio)
            RefreshShowOffAvatarRotation(_etAvatar, _etPlayerParent);
        return sequence.GetSkillDataList();
    }

    /// <summary>Without an address: in the voice that it had.</summary>
    public void ReplayShowOff(ET_Avatar avatar, string url) => avatar?.RequireCom<CM_AvatarSequenceSkillPlayController>().RePlay(url);

    void OnClickPlay(bool isPlaying)
    {
        if (_etAvatar == null)
            return;
        // A tap during the voice skips it; otherwise the post is replayed with its present voice.
        if (isPlaying)
            ShowOffAnimHelper.SkipVoiceSequence(_etAvatar);
        else
            ReplayShowOff(_etAvatar, curInfo.audio_cdn_change);
    }

    /// <summary>
    /// Other avatars' voices are also announced by owner, so the uid must match, and the post must
    /// be ready.
    /// </summary>
    bool IsMyVoice(string owner) => _etAvatar != null && _etAvatar.data.uid == owner && _curWorkFlowState == ShowOffWorkFlowState.MatchDone;

    /// <summary>Who speaks looks at whom it is for.</summary>
    void OnShowOffAudioPlay(string owner, float _)
    {
        if (IsMyVoice(owner))
            _etPlayerParent.Euler = System.Numerics.Vector3.Zero;
    }

    void OnShowOffAudioStop(string owner, bool _)
    {
        if (IsMyVoice(owner))
            RefreshShowOffAvatarRotation(_etAvatar, _etPlayerParent);
    }

    /// <summary>
    /// Opens the phone's photo page and waits for its answer. The bubble changes if the answer is a
    /// list whose first entry has type 0 and a path; anything else leaves it as it was.
    /// </summary>
    void OnClickEditPic() => NativeManager.SendNativeService("PageRouterService", "openPage", new CallSystemPhotoAbilityClass
    {
        routePath = "callSystemPhotoAbility",
        @params = new() { actionType = 2, albumType = 2, cutOut = true, ratio = 0.75f, needsEdit = true, showCamera = true },
    })?.AddCallback(Life.Guard<JToken>(answer =>
    {
        if (answer is not JArray { Count: > 0 } || Json.Read<List<PhotoAbilityResultClass>>(answer) is not [{ type: 0, imagePath: { Length: > 0 } path }, ..])
            return;
        // The bubble gets the path from the phone directly, without using a result of the upload.
        Net.UploadTheBubbleImage(path);
        _showOffBubble.ChangeBubbleType(ShowOffBubbleType.TextAndPic);
        _showOffBubble.SetImage(path);
    }));

    void OnShowOffBubblePicDelect()
    {
        Net.RemoveBubbleImg();
        _showOffBubble.SetImage("");
        _showOffBubble.ChangeBubbleType(ShowOffBubbleType.TipAddPic);
    }

    /// <summary>A movement or an emotion more; a photo prop shows the picture.</summary>
    public void SetAddTheContentItem(AnimIdsInfo ids, string pictureUrl)
    {
        if (_etAvatar == null)
        {
            YLog.Error("ShowOff | SetAddTheContentItem | _etAvatar is null");
            return;
        }
        // The picture travels in Param. RefreshShowOffInfoForPublish looks for these PhotoParams
        // among the poses and takes the image from them.
        if (ShowOffAnimHelper.IsPhotoProp(ids.AssetId))
            ids.Param = new PhotoParams { AssetId = ids.AssetId, NodeId = ids.NodeId, UserContentImage = pictureUrl, Parent = _etAvatar.Transform };
        ShowOffAnimHelper.AddNewSkillAnim(_etAvatar, ids.SkillType, ids, OnPlayingChanged);
    }

    /// <summary>The photo that the avatar holds is looked at from near.</summary>
    void ClickTheContentPreview(IRoomObj touched)
    {
        // `PhotoFrame or PhotoBoard` is one pattern, so the panel and pointer conditions hold for
        // both.
        if (_curPanelState == PanelState.Prop && touched is PhotoFrame or PhotoBoard && !RaycastUtility.IsPointerOverUIObject())
            ContainerMod.EnterPreview(new ShowOffPreviewStrategy().BuilderPhotoStrategy(touched), false);
    }

    public void SetRemoveTheContentItem(AnimIdsInfo ids)
    {
        if (_etAvatar != null)
            ShowOffAnimHelper.RemoveSkillAnim(_etAvatar, ids.SkillType, ids, OnPlayingChanged);
    }

    /// <summary>
    /// Serves as callback for added and removed skills and is called directly by ActOut.
    /// </summary>
    void OnPlayingChanged(List<ShowOffSkillData> playing)
    {
        // The answer can come after the page has gone.
        if (IsGone)
            return;
        _propPanel.OnPropSelectedItemIdsChanged(playing);
        Life.AfterFrames(RefitFrames, () => SetCurAvatarScale(true));
    }

    /// <summary>
    /// Null stands for Proposed, so clearing brings back the proposal and not an idle avatar.
    /// </summary>
    void OnClickClearBtn() => ActOut(null);

    void ActOut(Movements movements)
    {
        if (_etAvatar == null)
            return;
        // The panel's selection is reset from `curInfo` before the play, and OnPlayingChanged then
        // reports what really plays.
        _propPanel.ResetBanSelectPropAssetid(curInfo);
        OnPlayingChanged(PlayShowOff(false, movements));
    }

    void OnClickQuitBag()
    {
        // Muted before the replay. If `lastMovements` is null, ActOut falls back to the proposal.
        ShowOffAudioManager.Instance.SetSessionLogicMuteFlag(AudioSession.ShowOffPost, true);
        ActOut(lastMovements);
        World.curShowData = lastShown;
    }
}
