/*
 * Seats an avatar and keeps its record, its parent transform, its skill graph and the furniture's
 * own animation in step. IsRefresh compares the record with what was last played, SetFurniture
 * loads the entities, and OnInteractSit goes through TrySit, InteractSitItem and PlaySeat. A
 * dragged avatar takes the same path, but its seat comes from _highlightingEntity and its record
 * is written on the way. Stop undoes this and clears the fields, also when another graph replaces
 * the one being played.
 */
using System.Linq;
using AssetCfg;
using static BaseRoomStateMachine;

/// <summary>How an avatar sits down on what its record names, and gets up again.</summary>
public partial class CSitAnim(string uid) : CAbsRoomAnim(uid)
{
    /// <summary>
    /// Marks _curAniIndex while the avatar has no seat. TrySit turns a negative index from the
    /// record into 0 for CurAnimIndexSit.
    /// </summary>
    const int None = -1;

    CFurnitureAnim _furnitureAnim;
    CFurnitureView _furnitureView;
    CFurnitureData _furnitureData;
    CFurniture _furniture;
    CRoomGrid _cRoomGrid;
    CRoomDataModuleData _cRoomDataModuleData;
    int _newSeatIndex, _curAniIndex = None;
    /// <summary>
    /// lastFurnitureId is the key to the cached artItem. _bindTransform is the UID of the view that
    /// the avatar was last hung on.
    /// </summary>
    string lastFurnitureId, _bindTransform;
    AssetConfArtItem artItem;

    /// <summary>Its turn in the round of what an avatar can play.</summary>
    public bool NextRound;

    public int CurAnimIndexSit { get; private set; }

    public string SitFurnitureId => _furnitureData?.BussinessId;
    public string GetCurUid => _curUid;
    public bool IsSetSitAnim => _avatarView?.InteractingSit == true;

    CM_AvatarSkillPlayController Player => _avatarAnim?.Anim;

    public override void InitParam()
    {
        // The grid below is found through this data, hence the order.
        _cRoomDataModuleData = World.GetCRoomDataModuleData(SpaceId);
        base.InitParam();
        _cRoomGrid = World.GetCRoomGrid(_cRoomDataModuleData?.RoomDataModule?.SpaceId);
    }

    public void SetFurniture(string furnitureUid)
    {
        // The four belong to one entity, so they are set together here and cleared together in
        // ClearDdata. OnInteractSit(false) sits down on _furniture and needs this call first.
        string id = RoomEntityFactory.GetObjectIdByUID(furnitureUid), space = RoomEntityFactory.GetSpaceIdByUID(furnitureUid);
        _furniture = World.GetCFurniture(id, space);
        _furnitureView = World.GetCFurnitureView(id, space);
        _furnitureAnim = World.GetCFurnitureAnim(id, space);
        _furnitureData = World.GetCFurnitureData(id, space);
    }

    /// <summary>
    /// A missing piece counts as incomplete, since a null result is not true.
    /// </summary>
    public override bool IsComplete() => _furniture?.IsComplete() == true && _furnitureView?.IsComplete() == true
        && _furnitureAnim?.IsComplete() == true
        && _furnitureData?.IsComplete() == true && base.IsComplete();

    public bool IsEmpty() => string.IsNullOrEmpty(_avatarData?.GetFirstInteractFurnitureId());

    public bool IsSitItem() => IsSeat(_furnitureAnim?.AssetConf);

    static bool IsSeat(AssetConfArtItem conf) => conf?.AnimType == (int)AnimType.SitItem;

    /// <summary>The record says something else than how it sits.</summary>
    public override bool IsRefresh()
    {
        if (_avatarData == null)
            return false;
        string used = _avatarData.GetFirstInteractFurnitureId();
        // It has to leave what it uses even when the record is empty or names something that is no
        // seat, so this comes before the check of the kind.
        if (!string.IsNullOrEmpty(_curUid) && _curUid != used)
        {
            _syncAssetList.Remove(_curUid);
            return true;
        }
        // The asset is searched for when the id changes, not on each call.
        if (used != lastFurnitureId)
        {
            lastFurnitureId = used;
            artItem = RoomAnimHelper.GetAssetConf(_cRoomDataModuleData?.RoomDataModule?.RoomInfo?.FindFurnitureInfo(used)?.asset_id);
        }
        // The same furniture needs a new start when the pose or the seat differs, for instance
        // seat 1 in the record while _newSeatIndex is 0. TrySit brings the three values into line
        // again.
        return IsSeat(artItem)
            && (used != _curUid || _avatarData.GetInteractAnimIndex() != _curAniIndex || _avatarData.GetSeatIndex() != _newSeatIndex);
    }

    /// <param name="isManual">On what the avatar is being dragged over, rather than on what the record names.</param>
    /// <returns>False when it can't sit there yet, or somebody else does.</returns>
    public bool OnInteractSit(bool isManual)
    {
        if (TrySit(isManual))
            return true;
        // TrySit may have refused before InteractSitItem took the outline off.
        UnHighlight();
        return false;
    }

    bool TrySit(bool isManual)
    {
        // Held in a local, because InteractSitItem clears _highlightingEntity while the seat is
        // still needed below.
        var seat = isManual ? _highlightingEntity : _furniture;
        var view = seat == null ? null : World.GetCFurnitureView(seat.BussinessId, seat.SpaceId);
        // InteractSitItem stands last in the chain because it moves the avatar when it succeeds.
        if (view is null or CDefaultBoxView || !IsSeat(RoomAnimHelper.GetAssetConf(view.Info?.asset_id))
            || !InteractSitItem(isManual, out var graph, out string nodeId, out int seatIndex))
            return false;
        // The record may name a seat that there isn't.
        if (_avatarData.GetSeatIndex() != seatIndex)
            _avatarData.SetSeatIndex(seatIndex);
        _newSeatIndex = seatIndex;
        _avatarView.Show();
        (_curUid, _curAniIndex) = (seat.BussinessId, _avatarData.GetInteractAnimIndex());
        // StopAnimSit zeroes CurAnimIndexSit and drops TruAnimGraph, so it has to run before both
        // are assigned. The same graph is kept, and PlaySeat plays a node on it.
        if (TruAnimGraph != graph)
            StopAnimSit();
        (TruAnimGraph, CurAnimIndexSit) = (graph, System.Math.Max(0, _curAniIndex));
        // Taken off first, so that sitting again with the same graph doesn't attach the handler
        // twice.
        graph.OnReplace -= OnGraphReplaced;
        graph.OnReplace += OnGraphReplaced;
        // For a dragged avatar InteractSitItem has called SetFurniture by now, so _furnitureAnim
        // is that of the new seat.
        PropSwitchHelper.SwitchProp(_furnitureAnim.Anim, _furnitureAnim.SkillGraphGroup, _furnitureAnim.Go, _furnitureAnim.AssetConf, true);
        _avatarView.InteractingSit = true;
        _cRoomGrid?.Remove(UID);
        _furnitureAnim.PauseDefaultAnim(_newSeatIndex);
        PlaySeat(nodeId, 0);
        _furnitureView.Show();
        Messenger.Broadcast(MsgType.AnimInteractSucceed);
        return true;
    }

    void PlaySeat(string nodeId, float offset)
    {
        Player.AddGraph(TruAnimGraph);
        // No timeline may come back, and then no end is reported either.
        if (Player.PlaySkillTimeline(nodeId, false, -1, 0, offset) is { } played)
            played.OnSkillTimelineComplete = OnAnimCompleted;
        // The sound is turned on for the first round; OnAnimCompleted mutes it when loop 1 ends.
        if (_syncAssetList.TryGetValue(_curUid, out string assetId))
            _avatarAnim.SetMute(assetId, false);
        // Once the new pose shows.
        MonoManager.Instance.DelayCall(2, () => _avatarView?.avatar?.GetCom<CM_DressUp>()?.data.colliderController?.UpdChatCollider());
    }

    /// <summary>Puts the avatar onto the seat, and finds how one sits there.</summary>
    public bool InteractSitItem(bool isManual, out SkillGraph graph, out string nodeId, out int newSeatIndex)
    {
        (graph, nodeId, newSeatIndex) = (null, "", 0);
        var seat = isManual ? _highlightingEntity : _furniture;
        var view = seat == null ? null : World.GetCFurnitureView(seat.BussinessId, seat.SpaceId);
        var anim = seat == null ? null : World.GetCFurnitureAnim(seat.BussinessId, seat.SpaceId);
        int animIndex = isManual ? 0 : _avatarData.GetInteractAnimIndex();
        UnHighlight();
        // Up to the check of the graph neither the avatar nor its record is changed, so a refusal
        // leaves both as they were. GetTrap gives the place and the seat's index, and CanSeat is
        // asked about that index.
        if (_avatarView?.Go is not { } shown
            || RoomAnimHelper.GetTrap(_avatarView, view, isManual ? -1 : _avatarData.GetSeatIndex(), out newSeatIndex) is not { } place
            || !RoomAnimHelper.CanSeat(seat.BussinessId, newSeatIndex, _avatarData.Info.userid, SpaceId))
            return false;
        (graph, nodeId) = RoomAnimHelper.GetGraphBySeatName(place.Name, anim?.SkillGraphGroup, anim?.AssetConf, animIndex);
        if (graph == null)
            return false;
        // Stop compares this to tell whether the avatar hangs on the furniture it is leaving.
        _bindTransform = view.UID;
        SetAvatarParent(shown.Transform, place, _avatarView);
        // Otherwise the record already names this furniture; for a dragged avatar the record and
        // the fields have yet to follow.
        if (!isManual)
            return true;
        _avatarData.Interact(seat, newSeatIndex, animIndex);
        SetFurniture(seat.UID);
        return true;
    }

    /// <summary>Another way to sit there.</summary>
    public void NextInteractAnimSit()
    {
        if (TruAnimGraph == null || _furnitureAnim?.AssetConf is not { } conf || Player == null)
            return;
        // With 3 animations, index 2 goes to 3 and wraps to 0.
        if (++CurAnimIndexSit >= GetTotalAnimCount())
            CurAnimIndexSit = 0;
        // Record and _curAniIndex move together, so that IsRefresh doesn't take the new pose for a
        // change to act on.
        _avatarData.SetInteractAnimIndex(CurAnimIndexSit);
        _curAniIndex = CurAnimIndexSit;
        PlaySeat(RoomAnimHelper.GetNodeIdByIndex(conf, TruAnimGraph.GroupId, CurAnimIndexSit), -1);
    }

    /// <summary>Gets up. Without a seat in its record it goes back to its place in the room.</summary>
    public void Stop()
    {
        // ClearDdata leaves these null, so a second Stop returns here.
        if (_furniture == null || _furnitureView == null || _avatarView == null)
            return;
        _avatarView.InteractingSit = false;
        if (_avatarView.Go is { } shown)
        {
            // An avatar that hangs on other furniture keeps its parent.
            if (_bindTransform == _furnitureView.UID)
                RoomUtil.SetFurnitureToRoot(shown.Transform, SpaceId);
            if (IsEmpty())
                _avatarView.StandSomewhere();
        }
        StopAnimSit();
        // Nobody in hold_with means free; without FurnitureInfo the pattern fails and it counts as
        // used. In WaitInputEditState the default animation returns even while others use it.
        bool isFree = _furnitureData is { FurnitureInfo.hold_with: null or { Count: 0 } };
        if ((isFree || World.GetCRoomStateMachine(SpaceId)?.CurState == StateType.WaitInputEditState) && _furnitureView.IsComplete())
            _furnitureAnim?.PlayDefaultAnimBySeatIndex(_newSeatIndex);
        NextRound = false;
        // Comes last, as the steps above still need the fields.
        ClearDdata();
    }

    public void StopAnimSit()
    {
        CurAnimIndexSit = 0;
        if (TruAnimGraph is not { } graph)
            return;
        // Handler and field go before RemoveGraph, so that a replacement raised by the removal
        // can't lead back into Stop.
        graph.OnReplace -= OnGraphReplaced;
        TruAnimGraph = null;
        Player?.RemoveGraph(graph);
    }

    public void ClearDdata()
    {
        (_furniture, _furnitureView, _furnitureAnim, _furnitureData) = (null, null, null, null);
        (_curUid, _curAniIndex) = ("", None);
    }

    /// <summary>Something that the avatar can't do while it sits.</summary>
    public void OnGraphReplaced(SkillGraph graph) => Stop();

    /// <summary>What others began is heard for one round.</summary>
    public void OnAnimCompleted(int loopCount)
    {
        if (loopCount == 1 && _syncAssetList.TryGetValue(_curUid, out string assetId))
            _avatarAnim.SetMute(assetId, true);
    }

    public void HideFurniture() => _furnitureView?.Hide();

    /// <summary>
    /// Unlike Stop, this keeps the furniture fields, _curUid and the avatar's parent. Furniture
    /// from the bag is hidden along with the avatar, while other furniture goes back to its default
    /// animations.
    /// </summary>
    public void OnAvatarHide()
    {
        if (_furnitureView?.FurnitureSourceFromBag() == true)
            HideFurniture();
        else
            _furnitureAnim?.PlayAllDefaultAnim();
        StopAnimSit();
    }

    public override void Destroy() => Stop();
}
