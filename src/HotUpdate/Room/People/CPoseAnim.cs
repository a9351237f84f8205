/// <summary>A pose that an avatar keeps; some have several ways.</summary>
public class CPoseAnim(string uid) : CPersistentAnim(uid)
{
    /// <summary>
    /// The pose that IsRefresh compares with the record. It is apart from _assetId, which is
    /// emptied as soon as the graph is replaced.
    /// </summary>
    string _curPose;

    /// <summary>-1 while it plays none.</summary>
    public int CurAnimIndex { get; private set; } = -1;

    public string GetCurUid => _curPose;

    public override bool IsEmpty() => _avatarData?.Info?.PoseAnimation is not { Count: > 0 };

    protected override bool Lists(string assetId) => _avatarData.Info?.PoseAnimation?.ContainsKey(assetId) == true;

    /// <summary>
    /// True when the record's first pose has another asset or index, for example index 1 while 0
    /// plays, or when the record has no pose left but one is still set here.
    /// </summary>
    public override bool IsRefresh() => _avatarData?.GetFirstPoseAnimationParam(out string assetId) is { } pose
        ? assetId != _curPose || pose.anim_index != CurAnimIndex : _curPose != null;

    public void SetPoseData(string assetId, int index) => (_curPose, CurAnimIndex) = (assetId, index);

    /// <summary>Replaced by something short, it comes back afterwards.</summary>
    public void GiveWay()
    {
        // A replaced pose has lost its graph. Forgetting it here makes IsRefresh true as long as
        // the record lists a pose.
        if (TruAnimGraph == null)
            SetPoseData(null, -1);
    }

    public void PlayCurAnim(string assetId, int index)
    {
        // Set before the load ends, so IsRefresh doesn't ask for the same pose again meanwhile.
        SetPoseData(assetId, index);
        StartPlayAnim(assetId, index);
        FitColliders();
    }

    void FitColliders() =>
        MonoManager.Instance.DelayCall(2, () => _avatarView?.avatar?.GetCom<CM_DressUp>()?.data.colliderController?.UpdChatCollider());

    public void PlayNextAnim()
    {
        if (GetTotalAnimCount() == 0)
            return;
        // Goes round: with three ways, 2 is followed by 0. The record gets the same index, so
        // IsRefresh sees no difference.
        CurAnimIndex = (CurAnimIndex + 1) % GetTotalAnimCount();
        _avatarData.SetPoseAnimIndex(_assetId, CurAnimIndex);
        if (_cacheAssetList.Contains(_assetId))
            HearOnce(_assetId, _assetId);
        StartPlayAnim(_assetId, CurAnimIndex);
        FitColliders();
    }

    /// <summary>
    /// The record isn't touched, so a pose still listed there makes IsRefresh true again.
    /// </summary>
    public override void Stop()
    {
        (_curPose, CurAnimIndex) = (null, -1);
        base.Stop();
    }

    public override void StartData(string assetId, int index) => _avatarData.StartPoseAnim(assetId, index);
    public override void StopData(string assetId) => _avatarData.StopPoseAnim(assetId);
}
