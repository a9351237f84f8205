/*
 * Keeps track of an avatar's current animation and of the seat its model is attached to.
 * ChangeAnim refuses what isn't loaded and hands the rest to DoPlayAnim, which clears or keeps
 * older groups, settles the seat, starts the timeline and then listens to its graph. The graph's
 * events come back through OnGraphComplete and OnGraphReplace to ClearAnim, which empties the
 * shared current fields. The seat has fields of its own because it can outlast the animation that
 * brought it, under one for another part of the body. After Destroy, ChangeAnim and DoStop do
 * nothing.
 */
using System;
using System.Numerics;

/// <summary>Plays one loaded animation at a time on an avatar, on the animation's seat if it has one.</summary>
public partial class AvatarAnimPlayer : IAvatarAnimMgrBase
{
    /// <summary>
    /// How much ClearAnim takes away: Actively gives up the seat and the groups, Replace removes
    /// the outgoing group but keeps the seat for the successor, and Complete resets the seat and
    /// leaves the groups loaded.
    /// </summary>
    public enum ClearAnimReason { Actively, Replace, Complete }

    /// <param name="NodeId">Empty for the first.</param>
    /// <param name="IsBasic">Everything else leaves the avatar.</param>
    public record AnimData(
        string AssetId, string NodeId, bool IsBasic, int LoopCount, Vector3 LocalPosition, Vector3 LocalRotation, float Scale, bool IsMirror, bool CheckDressComplete)
    {
        /// <summary>
        /// Scale has to be 1 here, as DoPlayAnim writes it to the transform and a default of 0
        /// would shrink the figure to nothing.
        /// </summary>
        public static AnimData Endless(string assetId, string nodeId) => new(assetId, nodeId, true, -1, default, default, 1, false, false);
    }

    readonly Transform _avatarOriginalParent;
    /// <summary>
    /// Stays at one, with no parent, if the avatar has no model yet at construction;
    /// ResetAvatarSeat then leaves the model where it is.
    /// </summary>
    readonly Vector3 _avatarOriginalLocalScale = Vector3.One;
    ET_Avatar _avatar;
    bool _isDestroyed, _firstPlay = true;
    string _avatarSeatAssetId, _avatarSeatNodeId, _currentNodeId = "";
    SkillGraph _currentSkillGraph;
    Action _currentAnimCompleteCb;

    public AvatarAnimPlayer(ET_Avatar avatar)
    {
        _avatar = avatar;
        if (avatar.GetModelObj() is { } model && model != null)
            (_avatarOriginalParent, _avatarOriginalLocalScale) = (model.Transform.Parent, model.Transform.LocalScale);
    }

    /// <summary>What the avatar sits on.</summary>
    public SceneObject AvatarSeatStateAnimGo { get; private set; }

    public string CurrentAnimAssetId { get; private set; } = "";

    /// <summary>The platform under the avatar makes its entrance.</summary>
    public bool IsLudoPlatformStarted;

    CM_AvatarSkillPlayController Player => _avatar.RequireCom<CM_AvatarSkillPlayController>();

    public void ChangeAnim(AnimData animData, Action animCompleteCb, bool isStopAnim)
    {
        if (_isDestroyed)
            return;
        if (!IsAnimExist(_avatar, animData.AssetId))
        {
            HomePageLog.LogError($"[AvatarAnimPlayer][ChangeAnim({animData.AssetId})]---End. Anim not exist.");
            return;
        }
        DoPlayAnim(animData, animCompleteCb, isStopAnim);
    }

    void DoPlayAnim(AnimData data, Action complete, bool isStill)
    {
        string where = $"[AvatarAnimPlayer][DoPlayAnim({data.AssetId})]";
        // Only the asset is compared, so another node of the same asset doesn't start either. The
        // earlier callback is dropped uncalled.
        if (IsPlayingSameAnim(data.AssetId))
        {
            _currentAnimCompleteCb = complete;
            HomePageLog.Log(where + "Same anim. Not play. Replace cb.");
            return;
        }
        if (data.IsBasic)
            RemoveAllAnim(data.AssetId);
        bool isFirst = _firstPlay;
        _firstPlay = false;
        string node = string.IsNullOrEmpty(data.NodeId) ? GameUtility.GetAssetConfArtFirstNodeId(data.AssetId) : data.NodeId;
        // Read after the clearing above, which may already have given up the seat. An animation
        // without a seat of its own leaves the avatar on the old one, unless both need the same
        // part of the body.
        var (seatAsset, seatNode) = (_avatarSeatAssetId, _avatarSeatNodeId);
        if (!SetAvatarSeat(data.AssetId, node) && seatAsset != null && IsConflict(seatAsset, seatNode, data.AssetId, node))
            ResetAvatarSeat();
        Player.ShowSkillGraphGroup(data.AssetId);
        if (isStill)
        {
            HoldStill(data, node);
            return;
        }
        var graph = Player.PlaySkillTimeline(node, data.IsBasic || isFirst, data.LoopCount, 0, -1, data.CheckDressComplete, 1, data.IsMirror, false)?.SkillGraph;
        // On a seat the model rests at zero below the animation's object, so that object is moved
        // and the avatar goes along.
        var moved = AvatarSeatStateAnimGo != null ? AvatarSeatStateAnimGo : _avatar.GetModelObj();
        if (moved != null)
        {
            moved.Transform.LocalPosition = data.LocalPosition;
            moved.Transform.Turn(data.LocalRotation);
            moved.Transform.LocalScale = new(data.Scale);
        }
        // Listen works on _currentSkillGraph, so the old graph must be let go before the fields
        // change and the new one taken up after. The timeline above starts while the old graph is
        // still heard, so a replace raised there still clears the old animation.
        Listen(false);
        (CurrentAnimAssetId, _currentNodeId, _currentSkillGraph, _currentAnimCompleteCb) = (data.AssetId, node, graph, complete);
        Listen(true);
    }

    /// <summary>For devices that can't afford movement.</summary>
    void HoldStill(AnimData data, string node)
    {
        const float Otherwise = 0.5f;
        float step = Otherwise;
        if (ChatAnimHelper.GetAssetConf(data.AssetId)?.Ludo?.SuperLowPolicyAnimStep?.TryGetValue(node, out step) != true)
        {
            // TryGetValue sets step to 0 when the node is missing, so the default has to be put
            // back.
            step = Otherwise;
            HomePageLog.LogError("AvatarAnimPlayer DoPlayAnim stepTime not found, use default 0.5f");
        }
        Player.PlaySkillTimeline(node, false, -1, 0, -1, false, 1, data.IsMirror, false);
        Player.StopSkillTimeline(node, true, false, true);
        Player.StepUpdateSkillTimeline(node, step, false, -1, data.IsMirror);
    }

    void Listen(bool isListening)
    {
        if (_currentSkillGraph == null)
            return;
        // Taking off a handler that isn't there does nothing, so this also keeps a repeated call
        // from subscribing twice.
        _currentSkillGraph.OnCompleted -= OnGraphComplete;
        _currentSkillGraph.OnReplace -= OnGraphReplace;
        if (!isListening)
            return;
        _currentSkillGraph.OnCompleted += OnGraphComplete;
        _currentSkillGraph.OnReplace += OnGraphReplace;
    }

    /// <summary>
    /// True only once the model hangs below the first seat of the row. In the other cases the seat
    /// fields stay as they were.
    /// </summary>
    bool SetAvatarSeat(string asset, string node)
    {
        var row = ChatAnimHelper.GetAssetConf(asset);
        if (!ChatAnimHelper.IsSitOrState(row) || row.Seats is not { Count: > 0 } seats)
            return false;
        var animation = GetAnimGo(_avatar, asset);
        var seat = animation == null ? null : animation.Transform.FindDeep(seats[0].SeatName);
        HomePageLog.Log($"[AvatarAnimPlayer][SetAvatarSeat]seatCount is {seats.Count}. SeatName is {seats[0].SeatName}. animSeatTrans is {(seat == null ? "" : seat.Name)}");
        var model = _avatar.GetModelObj();
        if (seat == null || model == null)
            return false;
        // Scale isn't set here; ResetAvatarSeat restores the one kept from construction.
        model.Transform.SetParent(seat, true);
        (model.Transform.LocalPosition, model.Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        (_avatarSeatAssetId, _avatarSeatNodeId, AvatarSeatStateAnimGo) = (asset, node, animation);
        return true;
    }

    void ResetAvatarSeat()
    {
        if (_avatarSeatAssetId == null)
            return;
        (_avatarSeatAssetId, _avatarSeatNodeId, AvatarSeatStateAnimGo) = (null, null, null);
        var model = _avatar.GetModelObj();
        if (model == null || _avatarOriginalParent == null)
            return;
        model.Transform.SetParent(_avatarOriginalParent, true);
        (model.Transform.LocalPosition, model.Transform.LocalRotation, model.Transform.LocalScale) = (Vector3.Zero, Quaternion.Identity, _avatarOriginalLocalScale);
    }

    void ClearAnim(ClearAnimReason reason)
    {
        if (CurrentAnimAssetId == "")
            return;
        string asset = CurrentAnimAssetId;
        if (reason != ClearAnimReason.Replace)
            ResetAvatarSeat();
        // Stop listening before the groups go, or an event from their removal could come back in
        // here.
        Listen(false);
        if (reason == ClearAnimReason.Replace)
            Player.RemoveSkillGraphGroup(asset, true);
        else if (reason == ClearAnimReason.Actively)
            RemoveAllAnim("");
        (CurrentAnimAssetId, _currentNodeId, _currentSkillGraph, _currentAnimCompleteCb) = ("", "", null, null);
    }

    // An animation that isn't the current one any more has nothing to say.
    void OnGraphComplete(SkillGraph graph)
    {
        if (graph != _currentSkillGraph)
            return;
        // Kept aside because ClearAnim empties the field. It is called last, so that an animation
        // started by the callback isn't cleared again.
        var complete = _currentAnimCompleteCb;
        ClearAnim(ClearAnimReason.Complete);
        try
        {
            complete?.Invoke();
        }
        catch (Exception e)
        {
            HomePageLog.LogError($"[AvatarAnimPlayer]OnGraphCompletee: {e}");
        }
    }

    void OnGraphReplace(SkillGraph graph)
    {
        if (graph == _currentSkillGraph)
            ClearAnim(ClearAnimReason.Replace);
    }

    public bool IsPlayingSameAnim(string assetId) => CurrentAnimAssetId != "" && CurrentAnimAssetId == assetId;

    public bool IsPlayingAssetId(string assetId) => IsPlayingSameAnim(assetId);

    public void SetAnimCompleteCb(Action complete) => _currentAnimCompleteCb = complete;

    public void DoStop()
    {
        if (!_isDestroyed)
            ClearAnim(ClearAnimReason.Actively);
    }

    public void Destroy()
    {
        // Has to come first, as DoStop does nothing once _isDestroyed is set, and clearing needs
        // the avatar.
        DoStop();
        _avatar = null;
        _isDestroyed = true;
    }

    public void RemoveAllAnim(string except)
    {
        // The model hangs below the seat's animation, so it is moved out before that group is
        // removed.
        if (except != _avatarSeatAssetId)
            ResetAvatarSeat();
        RemoveAllAnim(_avatar, except);
    }

    public static void RemoveAllAnim(ET_Avatar avatar, string except) => avatar?.GetCom<CM_AvatarSkillPlayController>()?.RemoveAllSkillGraphGroup(except);

    public static bool IsAnimExist(ET_Avatar avatar, string assetId) => GetAnimGo(avatar, assetId) != null;

    public static SceneObject GetAnimGo(ET_Avatar avatar, string assetId) =>
        avatar?.GetCom<CM_AvatarSkillPlayController>()?.GetSkillGraphGroup(assetId) is { } model && model != null ? model.SceneObject : null;

    /// <summary>Whether both need the same part of the body.</summary>
    public static bool IsConflict(string assetId1, string nodeId1, string assetId2, string nodeId2) =>
        ChatAnimHelper.GetGraphData(ChatAnimHelper.GetAssetConf(assetId1), nodeId1) is { } one
        && ChatAnimHelper.GetGraphData(ChatAnimHelper.GetAssetConf(assetId2), nodeId2) is { } other
        && ChatAnimHelper.CheckAvatarMask(one.AvatarMaskPart, other.AvatarMaskPart);
}
