/*
 * Loads the avatar of a post, either taking over one that AnchorAvatar hands on or making a new
 * one, and gets its sequence and voice ready before showing it. LoadShowOff leads to Prepare,
 * which builds _photoParams and the sequence; PreLoad then leads on to Ready, which shows the
 * avatar and makes its bubbles. A missing photo is asked for on the side and set when it arrives,
 * so the load doesn't wait for it. The avatar can go away between these steps, hence the repeated
 * null checks.
 */
using System;
using System.Numerics;

// The avatar and all that its post needs.
public partial class SquareShowOffView
{
    const float VoiceWait = 6, TakeOverSeconds = 1;
    const string Ripple = "Assets/IncludeRes/ExportBundle/ab_effect/ab_effect_echo/Prefab/vfx_Echo_Feedback_01_Loop.prefab";
    const float RippleSeconds = 8;

    PhotoParams _photoParams;
    Lifetime photoAsked;
    SceneObject _rippleEffectObj;
    bool isRippling;

    /// <summary>Tells in any case, so that nobody waits for this one in vain.</summary>
    public void LoadShowOff(Action<bool> onComplete)
    {
        if (TryGetAnchorAvatar(out var carried, _avatarRoot.Transform))
        {
            carried.RequireCom<CM_AvatarSkillPlayController>().isForceLayer = false;
            SetAvatar(carried, TakeOverSeconds);
            Prepare(onComplete);
        }
        else if (!MakeAvatar(() => Prepare(onComplete), () => onComplete(false)))
            onComplete(false);
    }

    /// <summary>The avatar that has just been elsewhere with this post, and is on its way here.</summary>
    bool TryGetAnchorAvatar(out ET_Avatar avatar, Transform avatarRootTransform)
    {
        // An echo is looked up by its echo_id if it has one, otherwise by ShowOffId. Prepare takes
        // echo_show_off_id for the photo request instead, so the two aren't interchangeable.
        string id = (SquareShowOffInfo as EchoListInfo)?.echo_id is { Length: > 0 } echo ? echo : SquareShowOffInfo.ShowOffId;
        avatar = DataManager.Instance.AnchorAvatar.Alive()?.TryGetAnchorAvatar(id, SquareCamera, out var info, avatarRootTransform, TakeOverSeconds, true) == true
            ? info.EtAvatar
            : null;
        return avatar != null;
    }

    /// <summary>
    /// Only swaps the avatar if one is on its way; Prepare isn't called from here, so this builds
    /// no new sequence or photo parameters.
    /// </summary>
    public override void OnResume()
    {
        if (_avatarRoot != null && TryGetAnchorAvatar(out var carried, null))
            SetAvatar(carried, TakeOverSeconds);
        base.OnResume();
    }

    void Prepare(Action<bool> onComplete)
    {
        var show = SquareShowOffInfo.ShowData;
        var action = SquareShowOffInfo.ActionData;
        if (AvatarObject == null || show == null || action == null)
        {
            onComplete(false);
            return;
        }
        // Filled before GetActionList, which takes it as input. A missing image becomes "", the
        // very value that the check before AskForPhoto looks for; null wouldn't match there.
        _photoParams = new()
        {
            AssetId = show.assest_id, NodeId = "0", UserContentImage = show.props_data?.image_url ?? "", Parent = _etAvatar.Transform,
            ObjectId = show.props_id,
            showoffId = SquareShowOffInfo is EchoListInfo { echo_show_off_id: { Length: > 0 } echo } ? echo : SquareShowOffInfo.ShowOffId,
        };
        string voice = ShowOffHelper.GetVoiceUrl(show);
        var (min, max) = action.RecordingIntensity;
        var sequence = ShowOffAnimHelper.GetPlayShowOffSequence(action.recording_index, action.GetPreAction(), action.GetActionList(_photoParams), new()
        {
            audioUrl = voice, isPlayAudio = true, audioSession = AudioSession.MapSquare, minDb = min, maxDb = max,
        });
        void Fail() => onComplete(false);
        Sequence.PreLoad(sequence, voice, _ => Try(() => Ready(onComplete), Fail), Fail, VoiceWait);
        if (_photoParams is { AssetId.Length: > 0, ObjectId.Length: > 0, UserContentImage: "" })
            AskForPhoto();
    }

    /// <summary>Older posts keep their photo with the thing that shows it.</summary>
    void AskForPhoto()
    {
        const int postScene = 104;
        // Kept in a local, because a later Prepare may have put another object into _photoParams
        // by the time the answer comes.
        var photo = _photoParams;
        photoAsked?.End();
        NetManager.Instance.RoomNet.GetPropsContent(photoAsked = new(), new() { spaceId = photo.showoffId, propsList = [photo.ObjectId], scene_type = postScene }, answer =>
        {
            // Only the first entry counts. With no avatar, an empty list or an empty content, the
            // photo stays as it is.
            if (_etAvatar == null || answer.Value?.ContentList is not [{ Content: { Length: > 0 } address }, ..])
                return;
            photo.UserContentImage = address;
            ShowOffAnimHelper.SetPhotoPropTexture(_etAvatar, photo);
        });
    }

    /// <summary>
    /// Checks the avatar again, since it may have gone during the preload. onComplete(true) comes
    /// before ActionLoadComplete, which a failed load doesn't reach.
    /// </summary>
    void Ready(Action<bool> onComplete)
    {
        if (AvatarObject == null)
        {
            onComplete(false);
            return;
        }
        ShowAvatar();
        _CreateShowOffBubble();
        _CreatePlayerBubble();
        CreateGhostEffects();
        onComplete(true);
        ActionLoadComplete?.Invoke();
    }

    /// <summary>Around somebody whose answer nobody has seen yet.</summary>
    public void StartPlayingTheRippleEffect()
    {
        if (isRippling)
            return;
        // Set before the prefab is there, so that a second call while it loads or plays makes no
        // second ripple.
        isRippling = true;
        ResourcesMgr.Instantiate(Ripple, made =>
        {
            // The view may have been disposed while the prefab was loading; the ripple then has no
            // parent to go to, and the flag is cleared so that another can start.
            if (made == null || RootObject == null)
            {
                isRippling = false;
                EngineObject.Destroy(made);
                return;
            }
            _rippleEffectObj = made;
            made.Transform.SetParent(RootObject.Transform, keepWorld: false);
            Timers.After(RippleSeconds, () =>
            {
                isRippling = false;
                EngineObject.Destroy(made);
            });
        });
    }

    void DisposeRipple()
    {
        EngineObject.Destroy(_rippleEffectObj);
        _rippleEffectObj = null;
    }
}
