/*
 * Lays an avatar on furniture of the State kind, in the clothes that go with it. SetFurniture
 * loads the entities; OnInteractState then dresses the avatar, hangs it on the furniture,
 * subscribes to the graph in Take and starts the node in Play. NextInteractAnimState and PlayPoke
 * go through the same Play, so OnAnimCompleted hears of their end too. Stop restores clothes,
 * parent and place, also when another graph replaces the one in TruAnimGraph.
 */
using Cfg;
using AssetCfg;

/// <summary>How an avatar lies down, sleeps or bathes on what its record names: dressed for it, and poked without getting up.</summary>
public class CStateAnim(string uid) : CAbsRoomAnim(uid)
{
    CFurnitureAnim _furnitureAnim;
    CFurnitureView _furnitureView;
    CFurnitureData _furnitureData;
    CFurniture _furniture;
    CRoomDataModuleData _cRoomDataModuleData;
    /// <summary>
    /// m_nodeid is the node that OnInteractState started. PlayPoke looks up the poke by it, and
    /// does nothing while it is empty.
    /// </summary>
    string lastFurnitureId, m_nodeid = "", _bindTransform;
    AssetConfArtItem artItem;
    /// <summary>
    /// Up from PlayPoke until a timeline completes or Stop runs, so that a second poke can't start
    /// in between.
    /// </summary>
    bool m_playingPoke;

    /// <summary>Its turn in the round of what an avatar can play.</summary>
    public bool NextRound;

    public int CurAnimIndexState { get; private set; }

    /// <summary>What it uses, or null.</summary>
    public string StateFurnitureUid => _furnitureAnim?.BussinessId;
    public string StateFurnitureAssetId => _furnitureData?.RoomObjInfo?.asset_id;

    /// <summary>The record names another thing than the one it has.</summary>
    public bool IsSetFurniture => _furniture?.BussinessId != _avatarData?.GetFirstInteractFurnitureId();

    CM_AvatarSkillPlayController Player => _avatarAnim?.Anim;
    AssetConfArtItem Art => _furnitureAnim?.AssetConf;

    /// <summary>
    /// Without furniture this is 0, which NextInteractAnimState must test before it divides.
    /// </summary>
    public override int GetTotalAnimCount() => Art == null ? 0 : RoomAnimHelper.GetStateAnimCount(Art.PropertyId);

    public override void InitParam()
    {
        _cRoomDataModuleData = World.GetCRoomDataModuleData(SpaceId);
        base.InitParam();
    }

    public void SetFurniture(string objectId, string spaceId)
    {
        _furniture = World.GetCFurniture(objectId, spaceId);
        _furnitureView = World.GetCFurnitureView(objectId, spaceId);
        _furnitureAnim = World.GetCFurnitureAnim(objectId, spaceId);
        _furnitureData = World.GetCFurnitureData(objectId, spaceId);
    }

    public override bool IsComplete() => _furniture?.IsComplete() == true && _furnitureView?.IsComplete() == true
        && _furnitureAnim?.IsComplete() == true && _furnitureData?.IsComplete() == true && base.IsComplete();

    public bool IsEmpty() => string.IsNullOrEmpty(_avatarData?.GetFirstInteractFurnitureId());

    public override bool IsRefresh()
    {
        string used = _avatarData?.GetFirstInteractFurnitureId();
        // With nothing in the record there is nothing to start, so this is false even while the
        // avatar still has furniture; IsSetFurniture shows that difference.
        if (string.IsNullOrEmpty(used))
            return false;
        // The asset is searched for when the id changes, not on each call.
        if (used != lastFurnitureId)
        {
            lastFurnitureId = used;
            artItem = RoomAnimHelper.GetAssetConf(_cRoomDataModuleData?.RoomDataModule?.RoomInfo?.FindFurnitureInfo(used)?.asset_id);
        }
        return artItem?.AnimType == (int)AnimType.State && (used != _curUid || _avatarData.GetInteractAnimIndex() != CurAnimIndexState);
    }

    public bool OnInteractState()
    {
        // SetFurniture has to come first. A CDefaultBoxView is refused just like no view.
        if (_furniture == null || _furnitureView is null or CDefaultBoxView)
            return false;
        _avatarView.Show();
        Dress();
        if (Art?.AnimType != (int)AnimType.State || !InteractStateItem(out var graph, out string nodeId))
            return false;
        (_curUid, CurAnimIndexState) = (_furniture.BussinessId, _avatarData.GetInteractAnimIndex());
        // Play adds TruAnimGraph to the player, so Take has to set it before.
        Take(graph);
        Play(m_nodeid = nodeId, false);
        HearOnce(false);
        Messenger.Broadcast(MsgType.AnimInteractSucceed);
        return true;
    }

    void Dress()
    {
        // The asset's property leads to a group, and the group to a dress type. A missing asset
        // counts as property 0, a missing group as type 1, and without a row for the type the
        // clothes stay as they are.
        int property = (int)(RoomAnimHelper.GetAssetConf(StateFurnitureAssetId)?.PropertyId ?? 0);
        int type = Conf.Get<StateGroupTypeDataConf>().TryGetDataById(property, out var group) ? group.DressType : 1;
        if (Conf.Get<DressTypeDataConf>().TryGetDataById(type, out var row))
            _avatarView.RefreshSleepState(row.Key);
    }

    bool InteractStateItem(out SkillGraph graph, out string nodeId)
    {
        // An index below zero counts as the first way to lie, so -1 becomes 0.
        int index = System.Math.Max(0, _avatarData.GetInteractAnimIndex());
        (graph, nodeId) = RoomAnimHelper.GetStateItemGraph(_furnitureAnim.SkillGraphGroup, Art, index);
        // Leaves before the avatar is moved or its record written.
        if (graph == null || _avatarView.Go is not { } shown || _furnitureView.Go is not { } thing)
            return false;
        _bindTransform = _furnitureView.UID;
        // The first seat's name gives the place. Without seats, without a name or without a child
        // of that name, the avatar hangs on the furniture itself.
        string seat = Art.Seats.Count > 0 ? Art.Seats[0].SeatName : null;
        var place = string.IsNullOrEmpty(seat) ? null : thing.Transform.FindDeep(seat);
        SetAvatarParent(shown.Transform, place ?? thing.Transform, _avatarView);
        _avatarData.Interact(_furniture, 0, index);
        return true;
    }

    void Take(SkillGraph graph)
    {
        // The former graph loses its handler, so that its replacement can't stop the new one. If
        // both are the same graph, it still ends up with a single handler.
        if (TruAnimGraph != null)
            TruAnimGraph.OnReplace -= OnGraphReplaced;
        TruAnimGraph = graph;
        graph.OnReplace += OnGraphReplaced;
    }

    void Play(string nodeId, bool checkDressed)
    {
        Player.AddGraph(TruAnimGraph);
        if (Player.PlaySkillTimeline(nodeId, false, -1, 0, -1, checkDressed) is { } played)
            played.OnSkillTimelineComplete = OnAnimCompleted;
    }

    void HearOnce(bool isMuted)
    {
        // Without an entry in _syncAssetList the sound is left as it is.
        if (_syncAssetList.TryGetValue(_curUid, out string assetId))
            _avatarAnim.SetMute(assetId, isMuted);
    }

    /// <summary>Another way to lie there.</summary>
    public void NextInteractAnimState()
    {
        if (Art == null || GetTotalAnimCount() == 0)
            return;
        // With 3 ways, 2 becomes (2 + 1) % 3 = 0. The count is tested above because a remainder by
        // zero throws.
        CurAnimIndexState = (CurAnimIndexState + 1) % GetTotalAnimCount();
        // Kept equal to CurAnimIndexState, as IsRefresh compares the two.
        _avatarData.SetInteractAnimIndex(CurAnimIndexState);
        // Both the graph and the node are needed to switch; otherwise what is playing goes on.
        if (RoomAnimHelper.GetStateItemGraph(_furnitureAnim.SkillGraphGroup, Art, CurAnimIndexState) is not ({ } graph, { } nodeId))
            return;
        Take(graph);
        Play(nodeId, true);
        HearOnce(false);
        MonoManager.Instance.DelayCall(2, () => _avatarView?.avatar?.GetCom<CM_DressUp>()?.data.colliderController?.UpdChatCollider());
    }

    /// <summary>It stirs, and goes on.</summary>
    public void PlayPoke()
    {
        // One poke at a time, and none before OnInteractState has started a node.
        if (Art?.AnimType != (int)AnimType.State || m_playingPoke || m_nodeid == "")
            return;
        m_playingPoke = true;
        string poked = SkillGraphUtility.AnimDressupSlots.TryGetStateNodeData(m_nodeid, out var state) ? state.PokeNodeId : "";
        if (string.IsNullOrEmpty(poked))
        {
            YLog.Debug($"nextNode:{poked} is empty in stateanim PlayPoke");
            // The node itself is played again, so that a timeline still completes and
            // OnAnimCompleted can lower m_playingPoke.
            poked = m_nodeid;
        }
        Play(poked, false);
        _curUid = poked;
    }

    public void OnAnimCompleted(int loopCount)
    {
        // The first completion after a poke ends it, in the record as well.
        if (m_playingPoke)
            m_playingPoke = _avatarData.IsPoke = false;
        if (loopCount == 1)
            HearOnce(true);
    }

    public void OnGraphReplaced(SkillGraph graph) => Stop();

    public void Stop()
    {
        // The fields are null after a Stop, so a second one returns here.
        if (_furniture == null || _furnitureView == null)
            return;
        _avatarView?.RefreshSleepState(GameUtility.Normal);
        // Who is poked just now gets up, too: the model would go with the thing that it hangs on.
        m_playingPoke = _avatarData.IsPoke = false;
        if (_avatarView?.Go is { } shown)
        {
            // An avatar that hangs on other furniture keeps its parent.
            if (_bindTransform == _furnitureView.UID)
                RoomUtil.SetFurnitureToRoot(shown.Transform, SpaceId);
            _avatarTransform?.Place();
        }
        StopAnimState();
        (_furniture, _furnitureView, _furnitureAnim, _furnitureData) = (null, null, null, null);
        (NextRound, _curUid) = (false, "");
    }

    public void StopAnimState()
    {
        CurAnimIndexState = 0;
        if (TruAnimGraph is not { } graph)
            return;
        // Handler and field go before RemoveGraph, so that a replacement raised by the removal
        // can't lead back into Stop.
        graph.OnReplace -= OnGraphReplaced;
        TruAnimGraph = null;
        Player?.RemoveGraph(graph);
    }

    public override void Destroy() => StopAnimState();
}
