/*
 * Plays the posture an avatar holds while nothing else occupies it, and keeps its size in the room
 * in step with that posture. InitAnimGroup builds the group of postures and sets it to the
 * recorded index, and SetAnimGo later hands it the loaded animation object. SetCurrentAnimation
 * resizes the avatar, then PlayCurDefaultAnim chooses between the suit's arrival, the suit's idle
 * and the plain posture. Whichever graph plays is subscribed to through Watch, and when it is
 * replaced preAnimIndex falls back to None, so that IsRefresh asks for the posture again.
 */
using AssetCfg;

/// <summary>How an avatar sits, squats or stands while it does nothing else.</summary>
public class CRoomAvatarDefaultAnim(string uid) : CAbsRoomAnim(uid)
{
    /// <summary>Makes it begin anew.</summary>
    internal const int None = -1;

    /// <summary>Begun last.</summary>
    public int preAnimIndex = None;

    public bool IsLoadingAnim;
    public AssetConfArtItem AssetConf { get; private set; }

    HumanAnimGroup _humanAnimGroup;
    HumanAnim _humanAnim;
    CRoomGrid _cRoomGrid;
    bool _isBone = true, isGone;

    CM_AvatarSkillPlayController Player => _avatarAnim?.Anim;

    public override void InitParam()
    {
        base.InitParam();
        IsLoadingAnim = false;
        preAnimIndex = None;
        _cRoomGrid = World.GetCRoomGrid(DataManager.Instance.RoomDataModule.SpaceId);
    }

    public override bool IsComplete() => _humanAnimGroup is { AnimGo: not null, Graph: not null };

    /// <summary>
    /// This class writes nothing but None to preAnimIndex, so the answer stays true until a caller
    /// stores the recorded index there. Without a record the right side is null, which differs from
    /// any number.
    /// </summary>
    public override bool IsRefresh() => preAnimIndex != _avatarData?.Info?.AvatarAnimIndex;

    public override void Destroy()
    {
        // Set for the loads still under way: their callbacks look at it and drop what they bring.
        isGone = true;
        _humanAnimGroup?.Destroy();
    }

    public void InitAnimGroup()
    {
        _humanAnimGroup = new(RoomConst.cRoomAnim, null, _avatarAnim);
        // Goes through SetAnimIndex, so the index is also saved back to the record.
        SetIndex(_avatarData.Info.AvatarAnimIndex);
    }

    public bool HumanAnimGroupIsDone() => _humanAnimGroup != null;

    public void SetAnimGo(SceneObject shown)
    {
        // Set even when no object came, because PlayCurDefaultAnim reads the room's RotationY from
        // it.
        AssetConf = RoomAnimHelper.GetHumanAssetConf();
        if (shown == null)
            return;
        // An object that arrives after Destroy, or before InitAnimGroup, has no group to own it
        // and would stay behind in the scene.
        if (isGone || _humanAnimGroup == null)
        {
            SceneObject.Destroy(shown);
            return;
        }
        // The avatar has a copy of its own to play.
        shown.SetActive(false);
        _humanAnimGroup.AnimGo = shown;
        RoomUtil.SetFurnitureToRoot(shown.Transform, SpaceId);
    }

    /// <summary>Into the record, too.</summary>
    public void SetAnimIndex(string index)
    {
        _humanAnimGroup?.SetAnimIndex(index);
        SaveAnimIndex();
    }

    public void SetIndex(int index) => SetAnimIndex(index.ToString(System.Globalization.CultureInfo.InvariantCulture));

    public void SaveAnimIndex() => _humanAnimGroup?.SaveIndex(_avatarData);
    public int GetCurAnimIndex() => _humanAnimGroup?.CurIndex ?? 0;
    public int GetHumanAnimCount() => _humanAnimGroup?.Count ?? 0;

    /// <summary>
    /// Null and empty lists count alike here. A seat in interacted_by is disregarded while
    /// HasNoSeat is true, so an avatar whose seat can't be had still gets a standing posture.
    /// </summary>
    bool IsOnItsFeet => _avatarData is { IsPoke: false, Info: { } info } && info.PoseAnimation is not { Count: > 0 }
        && (info.interacted_by is not { Count: > 0 } || _avatarView.HasNoSeat);

    /// <summary>Nothing else keeps it busy.</summary>
    public bool CanPlayDefaultAnim() => IsOnItsFeet && _avatarData.Info is not ({ PersistentAnimation.Count: > 0 } or { hold_with.Count: > 0 });

    /// <summary>What it does instead hasn't come yet, and may never.</summary>
    public bool PlaysNothing() => _avatarData is { IsPoke: false } && Player?.HasSkillGraph() == false;

    /// <summary>Another posture, if there is room for it. The next call tries the one after it.</summary>
    public bool SetNextAnim()
    {
        // The current posture is read before NextAnim moves the group on, as its size is needed
        // again if the next one doesn't fit.
        if (_humanAnimGroup?.GetCurAnim() is not { } before || _humanAnimGroup.NextAnim() is not { } next || _cRoomGrid == null)
            return false;
        // The avatar's own cells come off the grid first, or they could count as taken when the
        // new size is checked.
        _cRoomGrid.RemoveStrict(UID);
        RoomAnimHelper.ChangeSize(next.size, _avatarData.Conf);
        bool fits = _cRoomGrid.CheckSpace(next.size, _avatarView.Placement, _avatarData.Conf.StackType);
        if (fits)
        {
            SetCurrentAnimation();
            SaveAnimIndex();
        }
        else
        {
            // Only the size goes back. The group stays on the posture that didn't fit while the
            // record keeps the old one: with 1 recorded and no room for 2, the next call tries 3.
            RoomAnimHelper.ChangeSize(before.size, _avatarData.Conf);
        }
        // Takes cells again on both paths, with the size that ChangeSize was given last.
        _avatarTransform?.TakeCells(_avatarData.Conf.size);
        return fits;
    }

    public void SetCurrentAnimation()
    {
        if (_humanAnimGroup?.GetCurAnim() is not { } current)
            return;
        _humanAnim = current;
        RoomAnimHelper.ChangeSize(current.size, _avatarData.Conf);
        _avatarTransform?.TakeCells(current.size);
        // With something in its hands only the size and the colliders follow; the posture isn't
        // started.
        if (_avatarData.Info.hold_with is not { Count: > 0 })
            PlayCurDefaultAnim();
        FitColliders();
    }

    /// <summary>Stands while it is dragged, say. The record keeps what was chosen.</summary>
    public void SetAPoseAnimation()
    {
        if (_humanAnimGroup?.GetAnimByIndex(HumanAnimGroup.APoseAnimIndex) is not { } standing)
            return;
        _humanAnim = standing;
        // Straight to the group, since this class's own SetAnimIndex would save the index to the
        // record too.
        _humanAnimGroup.SetAnimIndex("2");
        RoomAnimHelper.ChangeSize(standing.size, _avatarData.Conf);
        Play(0, true);
        FitColliders();
    }

    /// <summary>Once the new pose shows.</summary>
    void FitColliders() => MonoManager.Instance.DelayCall(2, () =>
        _avatarView?.avatar?.GetCom<CM_DressUp>()?.data.colliderController?.UpdChatCollider());

    /// <summary>Some suits have a way to arrive and to stand of their own.</summary>
    public void PlayCurDefaultAnim()
    {
        if (_avatarView.Go is not { } shown || Player is not { } player)
            return;
        var suit = _avatarView.avatar.GetT0SuitHandle();
        // A suit without an arrival gets the plain posture. One that has it plays the arrival
        // while _isBone is true and then goes on to PlaySuitPosture; later calls go there
        // directly.
        if (!suit.TryGetSpawnAnimaAssetId(out var arrival))
            PlayPosture();
        else if (_isBone)
            Load(arrival.assetId, () =>
            {
                // Cleared only once the arrival has loaded. After a failed load, which falls back
                // to PlayPosture, a later call tries the arrival again.
                _isBone = false;
                if (player.PlaySkillTimeline(player.GetFirstNodeId(arrival.assetId), false, 1, 0, -1, false) is not { } played)
                    return;
                Watch(played.SkillGraph);
                played.OnComplete = _ => PlaySuitPosture(suit);
            });
        else
            PlaySuitPosture(suit);
        if (AssetConf?.Room?.RotationY is > 0 and var turn)
            shown.Transform.Turn(new(0, turn, 0));
    }

    /// <summary>
    /// The avatar may have changed by the time the asset is there, so its state is tested again in
    /// the callback. If it is busy, preAnimIndex is reset to have the posture begin anew later; a
    /// null model leads to the plain posture.
    /// </summary>
    void Load(string assetId, System.Action loaded) => Player.AddSkillGroup(assetId, model =>
    {
        if (isGone)
            return;
        // Meanwhile it may have sat down.
        if (!IsOnItsFeet)
            preAnimIndex = None;
        else if (model == null)
            PlayPosture();
        else
            loaded();
    });

    void PlaySuitPosture(ET_Avatar.T0SuitHandle suit)
    {
        // Also reached from the arrival's OnComplete, which can come after Destroy.
        if (isGone)
            return;
        // The suit's idle replaces only the posture at APoseAnimIndex; somebody with another one
        // recorded keeps it.
        if (_avatarData.Info.AvatarAnimIndex == HumanAnimGroup.APoseAnimIndex && suit.TryGetIdleAnimaAssetId(out var idle))
            Load(idle.assetId, () => Watch(Player.PlaySkillTimeline(Player.GetFirstNodeId(idle.assetId))?.SkillGraph));
        else
            PlayPosture();
    }

    public void PlayPosture()
    {
        _humanAnim = _humanAnimGroup?.GetCurAnim();
        Play(-1, false);
    }

    void Play(float offset, bool checkDressed)
    {
        if (_humanAnimGroup?.Graph is not { } graph || _humanAnim == null)
            return;
        Watch(graph);
        // The graph is added before one of its nodes is played by id; OnGraphReplaced takes it out
        // again.
        Player.AddGraph(graph);
        Player.PlaySkillTimeline(_humanAnim.node.NodeId, false, -1, 0, offset, checkDressed);
    }

    void Watch(SkillGraph graph)
    {
        if (graph == null)
            return;
        // Taking the handler off first leaves one subscription however often the same graph is
        // played; removing one that isn't there does nothing.
        graph.OnReplace -= OnGraphReplaced;
        graph.OnReplace += OnGraphReplaced;
    }

    public void OnGraphReplaced(SkillGraph graph)
    {
        preAnimIndex = None;
        Player?.RemoveGraph(graph, abortSkill: false);
    }
}
