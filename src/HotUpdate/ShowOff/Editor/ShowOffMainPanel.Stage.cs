/*
 * Creates, places, turns and scales the panel's avatars, each under a holder of its own, and sets
 * up the speech bubble. MakeStage has to run first, because InitTheIdleAvatar puts its players
 * under those holders. A proposal goes through InitTheAvatar and Preload and ends either with
 * _isLoadAvatar cleared or in LoseProposal. Avatars arrive by callback, so IsGone and the
 * proposals counter sort out those that come late. The update methods move the holders and leave
 * the avatars' own transforms alone.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using App.Data.Models;

namespace KivoroFramework;

// The three avatars: one listens while its user writes, one turns through poses while the server thinks, one acts out the post.
public partial class ShowOffMainPanel
{
    /// <summary>
    /// TurnSpeed is in degrees per second, LongestAvatarLoad in seconds of summed Time.Delta; Below
    /// is the height from which the listening avatar rises.
    /// </summary>
    const float LongestAvatarLoad = 20, Below = -4.27f, DragSpeed = 15, TurnSpeed = 50, VoiceWait = 6, DipPerLine = 0.25f;
    /// <summary>
    /// Per update the volume rises by 13 hundredths of the gap to the voice; it falls by 0.5 per
    /// second.
    /// </summary>
    const float _volumeRisingSpeed = 13, _animationSwitchVolume = 0.3f, _volumeAttenuationSpeed = 0.5f;

    static readonly Vector3 _idlePlayStandPos = new(0, -0.377f, -0.971f), parked = new(0, 8888, 0), _initScale = new(1.078f);

    EtPlayer _etIdlePlayer, _etLoading, _etPlayer;
    Transform _etIdlePlayerParent, _etLoadingParent, _etPlayerParent;
    SceneObject bubbleHolder;

    /// <summary>The one that acts out the post; null until it is ready.</summary>
    ET_Avatar _etAvatar;

    /// <summary>The user's own outfits; "normal" is the everyday one.</summary>
    readonly Dictionary<string, DT_DressUp> _dtDressUps = [];

    /// <summary>Counts the avatars made for proposals: one that comes late belongs to none.</summary>
    int proposals;

    /// <summary>
    /// _isUpMove holds until the listening avatar has finished rising; turning and talking wait for
    /// it. _isLoadAvatar keeps the load timeout running.
    /// </summary>
    bool _isLoadAvatar, _isUpMove = true, _isIdleAvatarRotate = true;
    float _curAvatarLoadDuration, _volume, _idleAvatarInitScale = 1;
    Vector2? lastMousePosition;

    static Equipments MyOutfit => DataManager.GetMyAvatarInfo()?.assetInfo?.GetEquipments();

    void MakeStage()
    {
        _etPlayerParent = Holder("ETPlayer");
        _etIdlePlayerParent = Holder("IdleETPlayer");
        _etLoadingParent = Holder("LoadingETPlayer");
        bubbleHolder = Holder("ShowOffBubbleParent").SceneObject;
        _showOffBubble = new();
        _showOffBubble.SetObj(AudioSession.ShowOffPost, null, bubbleHolder.Transform, World.Config.camera, viewRef.ShowOffBubbleMono.SceneObject);
        _showOffBubble.SetBubbleMode(ShowOffBubble.BubbleMode.Edit);
        _showOffBubble.ChangeBubbleType(ShowOffBubbleType.TipAddPic);
        _showOffBubble.SetTextAreaClick(OnClickTxtEdit);
        _showOffBubble.SetPlayClick(OnClickPlay);
        _showOffBubble.SetEditPicClick(OnClickEditPic);
        _showOffBubble.SetPicClick(null);
        _showOffBubble.SetIsCanOpenH5(false);
    }

    static Transform Holder(string name)
    {
        var holder = new SceneObject(name).Transform;
        holder.SetParent(World.Root.Transform, keepWorld: false);
        return holder;
    }

    /// <summary>
    /// The proposal is dropped first, so that an avatar still loading finds its number outdated.
    /// Holders that were never made or are already gone are skipped.
    /// </summary>
    void ClearStage()
    {
        DropMatchedAvatar();
        _etIdlePlayer?.OnDestroy();
        _etLoading?.OnDestroy();
        _etIdlePlayer = _etLoading = null;
        foreach (var holder in new[] { _etPlayerParent, _etIdlePlayerParent, _etLoadingParent, bubbleHolder.Alive()?.Transform })
            if (holder != null)
                EngineObject.Destroy(holder.SceneObject);
    }

    /// <summary>
    /// Raising the counter turns away the callbacks of the dropped proposal, and clearing
    /// _isLoadAvatar stops the timeout. With nothing loaded it does no harm.
    /// </summary>
    void DropMatchedAvatar()
    {
        proposals++;
        _isLoadAvatar = _isLastLoop = false;
        _etPlayer?.OnDestroy();
        _etPlayer = null;
        _etAvatar = null;
    }

    void InitTheIdleAvatar()
    {
        // The user's own outfit, or else the default one from the local configuration; without
        // either no avatar is made.
        var outfit = MyOutfit ?? DataManager.Instance.LocalConfigModule.GetDefaultDressupInfoClass()?.property_list;
        if (outfit == null)
        {
            YLog.Error("ShowOffMainPanel InitTheIdleAvatar failed without Equipments");
            return;
        }
        _dtDressUps.Clear();
        foreach (string key in outfit.dress.Keys)
            _dtDressUps[key] = GameUtility.CreateDressUp(key, outfit, false);
        _etIdlePlayer = new();
        _etIdlePlayer.CreatePlayer(World, outfit, OnIdleAvatarMade, true, true);
        // The field is set together with the holder, since UpdateIdleAvatarScale multiplies by it
        // on each update.
        _etIdlePlayerParent.LocalScale = new(_idleAvatarInitScale = 1.15f);
        _etIdlePlayerParent.LocalPosition = _idlePlayStandPos with { Y = Below };
        _etLoading = new();
        // Made along with the listening one but kept far above the stage.
        _etLoadingParent.Position = parked;
        _etLoading.CreatePlayer(World, outfit, avatar => PutBelow(avatar, _etLoadingParent), true, true);
    }

    void OnIdleAvatarMade(ET_Avatar avatar)
    {
        if (IsGone)
            return;
        PutBelow(avatar, _etIdlePlayerParent);
        // The ease shoots a little past the standing place and settles; only then may turning and
        // talking begin.
        _etIdlePlayerParent.TweenLocalPosition(_idlePlayStandPos, 0.45f).SetEase(Ease.OutBack).OnComplete(() => _isUpMove = false);
        PlaySampleAni();
        SkillGraphUtility.HideClothByAniAssetId(avatar, ShowOffConst.recordingIds[0]);
        RequestActivityMsg();
    }

    /// <summary>
    /// Zeroes the avatar's own transform, so that the holder alone decides place, turn and size. An
    /// activity's clothes are put on here too, for avatars that arrive after it was chosen.
    /// </summary>
    void PutBelow(ET_Avatar avatar, Transform parent)
    {
        if (parent == null || avatar.SceneObject == null)
            return;
        var place = avatar.Transform;
        place.SetParent(parent, keepWorld: false);
        (place.LocalPosition, place.LocalRotation, place.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        if (HasActivityClothes)
            Dress(avatar, _curSelectActivityInfo);
    }

    void PutIdleAvatarBack()
    {
        if (_etIdlePlayerParent == null)
            return;
        _etIdlePlayerParent.SceneObject.SetActive(true);
        // A rise under way is left to finish: its completion clears _isUpMove, and it ends at this
        // same place.
        if (_isUpMove)
            return;
        _etIdlePlayerParent.KillTweens();
        _etIdlePlayerParent.LocalPosition = _idlePlayStandPos;
    }

    /// <summary>
    /// Only stills the wave; the movements themselves come from UpdateRecordingAnim.
    /// </summary>
    void PlaySampleAni() => World.SetShowOffWaveIntensity(0);

    void CheckAvatarLoadTimeOut()
    {
        if (!_isLoadAvatar)
            return;
        // Counts from the zero set by InitTheAvatar, over making the avatar and preloading its
        // sequence together.
        _curAvatarLoadDuration += Time.Delta;
        if (_curAvatarLoadDuration >= LongestAvatarLoad)
            LoseProposal();
    }

    /// <summary>It can't be acted out. Words and recording stay, for another try.</summary>
    void LoseProposal()
    {
        DropMatchedAvatar();
        Net.SetNoticeState();
    }

    void UpdateAvatarRotateStates()
    {
        if (_isUpMove || _etIdlePlayerParent == null)
            return;
        // Turns only in silence and while allowed. Otherwise it eases back to the front by ten
        // times Time.Delta of the remaining way, at most all of it.
        if (_isIdleAvatarRotate && VolumeIntensity <= 0)
        {
            // Slowly while it looks at its user, quickly past its back.
            float turned = _etIdlePlayerParent.LocalEuler.Y, speed = TurnSpeed * (1 - 0.85f * MathF.Cos(turned * Angles.ToRadians));
            // At 0 degrees the speed is 50 * 0.15 = 7.5 degrees per second, at 90 it is 50, at 180
            // it is 50 * 1.85 = 92.5.
            _etIdlePlayerParent.LocalEuler = new(0, turned + speed * Time.Delta, 0);
        }
        else
            _etIdlePlayerParent.LocalRotation =
                Quaternion.Slerp(_etIdlePlayerParent.LocalRotation, Quaternion.Identity, Math.Clamp(Time.Delta * 10, 0, 1));
    }

    /// <summary>A loud voice makes the listening avatar larger.</summary>
    void UpdateIdleAvatarScale()
    {
        // The "or" belongs to the pattern, so Edit is required for both input states.
        bool hears = _curWorkFlowState == ShowOffWorkFlowState.Edit && _curState is ShowOffInputStateEnum.Initial or ShowOffInputStateEnum.Recording;
        if (hears && VolumeIntensity > _volume)
            _volume += (VolumeIntensity - _volume) * _volumeRisingSpeed * 0.01f;
        if (_etIdlePlayerParent != null)
            _etIdlePlayerParent.LocalScale = new(_idleAvatarInitScale * SizeAt(_volume));
        // Fades on each update, heard or not, so the avatar shrinks back by itself once the voice
        // stops.
        _volume = Math.Clamp(_volume - Time.Delta * _volumeAttenuationSpeed, 0, 1);
    }

    /// <summary>
    /// Up to 0.3 the size stays 1, then it grows evenly to 1.6: a volume of 0.65 gives 0.35 / 0.7 =
    /// 0.5 and so 1.3.
    /// </summary>
    public static float SizeAt(float volume) =>
        1 + Math.Min(Math.Max(volume - _animationSwitchVolume, 0) / (1 - _animationSwitchVolume), 1) * 0.6f;

    /// <summary>Lower in the picture, below what one does in the activity. The camera moves: the avatar stands on a floor.</summary>
    public void TweenAvatarPosByLineNumber() =>
        MoveCamera(camera_PrePos + Vector3.UnitY * (HasEventDesc ? viewRef.EventDesc.LineNumber * DipPerLine : 0));

    /// <summary>The proposal has come: its avatar is dressed and learns its movements while the other one goes on turning.</summary>
    void InitTheAvatar()
    {
        _curAvatarLoadDuration = 0;
        // Set before the outfit is looked up, so that without one the timeout still ends the wait.
        _isLoadAvatar = true;
        if (MyOutfit is not { } outfit)
        {
            YLog.Error("ShowOffMainPanel InitTheAvatar failed withou Equipments");
            return;
        }
        // The callback compares this number with the counter; a newer proposal or
        // DropMatchedAvatar makes them differ, and the avatar is ignored.
        int mine = ++proposals;
        double begun = Time.UnscaledNow;
        _etPlayer?.OnDestroy();
        _etPlayer = new();
        _etPlayer.CreatePlayer(World, outfit, avatar =>
        {
            if (mine == proposals && !IsGone)
                Preload(avatar, mine, begun);
        }, false, true);
    }

    /// <summary>
    /// Stays parked while its sequence loads. Success stops the timeout and raises _isLastLoop;
    /// failure gives the proposal up.
    /// </summary>
    void Preload(ET_Avatar avatar, int mine, double begun)
    {
        PutBelow(avatar, _etPlayerParent);
        _etPlayerParent.Position = parked;
        _showOffBubble.SetOwner(avatar.data.uid);
        _etAvatar = avatar;
        var stand = _showOffBubble.bubbleObject.Get<BubbleStand>();
        (stand.Avatar, stand.Camera) = (avatar, World.Config.camera);
        // Asked when a preload callback arrives, not before. _isLoadAvatar is part of it, so a
        // result after the timeout or a second one changes nothing.
        bool IsWanted() => mine == proposals && !IsGone && _isLoadAvatar;
        var player = avatar.RequireCom<CM_AvatarSequenceSkillPlayController>();
        player.OnVoiceFinishCallback = () => RefreshShowOffAvatarRotation(_etAvatar, _etPlayerParent);
        player.PreLoad(SequenceOf(true), curInfo.audio_cdn_change, _ =>
        {
            if (!IsWanted())
                return;
            _isLoadAvatar = false;
            ShowOffBusinessTrackHelper.AddMetrics("ShowOff_AssetPreLoadDuration", (float)(Time.UnscaledNow - begun));
            ShowOffBusinessTrackHelper.StopTrace();
            ShowOffWorld.TellSceneUi("matchDone");
            _isLastLoop = true;
        }, () =>
        {
            if (IsWanted())
                LoseProposal();
        }, VoiceWait);
    }

    /// <summary>Stands on the stage, or above the panel below as large as there is room.</summary>
    void SetCurAvatarScale(bool isInBag)
    {
        // Obeyed only when the request fits the panel state: true while a panel is open, false
        // once it is None. Callers therefore set the panel state first.
        if (_etAvatar == null || _etPlayerParent == null || isInBag == (_curPanelState == PanelState.None))
            return;
        if (!isInBag)
        {
            StandOnStage();
            return;
        }
        // Back to full size before measuring, or the last fit would be measured along.
        _etPlayerParent.LocalScale = Vector3.One;
        var room = BoundsUtility.GetMeshBoundsIgnoreParticleNode(World.Config.theReferenceObj_Bag).Size;
        var own = BoundsUtility.GetMeshBoundsIgnoreParticleNode(_etPlayerParent.SceneObject).Size;
        // The tighter side decides: room 2 by 3 for an avatar of 1 by 2 gives min(2, 1.5) = 1.5.
        // An empty measure would divide by zero, so the size stays 1.
        if (own.X > 0 && own.Y > 0)
            _etPlayerParent.LocalScale = new(Math.Min(room.X / own.X, room.Y / own.Y));
        _etPlayerParent.Position = World.Config.theReferenceObj_Bag.Transform.Position;
        RefreshShowOffAvatarRotation(_etAvatar, _etPlayerParent);
    }

    static void RefreshShowOffAvatarRotation(ET_Avatar avatar, Transform turned)
    {
        if (avatar == null || turned == null)
            return;
        var deciding = ShowOffAnimHelper.GetShowOffAvatarRotationIdInfo(avatar);
        turned.Euler = GetAnimDefaultDirection(deciding.AssetId, deciding.NodeId);
    }

    /// <summary>As the animation wants to be seen; the camera stands on the other side than on the square.</summary>
    public static Vector3 GetAnimDefaultDirection(string assetId, string nodeId)
    {
        if (string.IsNullOrEmpty(assetId))
            return Vector3.Zero;
        // A direction of 30 becomes 210, while one within 0.1 of zero is kept as it is.
        var usual = ShowOffPlayHelper.GetAnimDefaultDirection(assetId, nodeId, true, Vector3.Zero);
        return Math.Abs(usual.Y) < 0.1f ? usual : usual with { Y = usual.Y + 180 };
    }

    void TurnByDragging()
    {
        // The interface is checked only when a drag begins, so a drag begun beside it may go on
        // across it.
        if (!Input.IsPointerHeld || _etAvatar == null || _etPlayerParent == null || lastMousePosition == null && RaycastUtility.IsPointerOverUIObject())
        {
            lastMousePosition = null;
            return;
        }
        // The first update of a drag only notes the position. After that, 10 pixels in 0.02
        // seconds turn it by 10 * -15 * 0.02 = -3 degrees.
        if (lastMousePosition is { } last)
            _etPlayerParent.LocalRotation *= Quaternion.CreateFromAxisAngle(
                Vector3.UnitY, (Input.PointerPosition.X - last.X) * -DragSpeed * Time.Delta * Angles.ToRadians);
        lastMousePosition = Input.PointerPosition;
    }

    /// <summary>The speaking and typing buttons.</summary>
    void SetDownRootActive(bool isShow)
    {
        // A press in progress is forgotten, and the button's enlarged look with it, whether the
        // buttons are shown or hidden.
        _isSpeechPressing = false;
        _pressDuration = 0;
        viewRef.RootDown.SetActive(isShow);
        ShowSpeechCancel(SpeechCancelLook.Hidden);
        viewRef.BtnSpeech.SceneObject.SetActive(true);
        viewRef.BtnKeyBoard.SceneObject.SetActive(true);
        viewRef.SpeechBtnBg.Transform.LocalScale = viewRef.SpeechBtnScaleBg.Transform.LocalScale = Vector3.One;
    }
}
