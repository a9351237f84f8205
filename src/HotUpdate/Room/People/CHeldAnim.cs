/*
 * Plays an item's animation while an avatar holds it, and undoes that when the item leaves the
 * hand. The component belongs to the item; BindAvatar ties it to one avatar, whose skill player,
 * view and record it then works with. PlayHeldAnim comes after that: it fetches the graph, hangs
 * the item on the avatar and starts a timeline, and NextAnimHeld steps through the timelines of
 * the same graph. Stop ends it all and forgets the holder; PutDown, Destroy and the graph's
 * OnReplace lead there too.
 */
using System.Linq;
using AssetCfg;

/// <summary>A thing in the hand of whom its record names.</summary>
public class CHeldAnim(string uid) : RoomBaseComponent(uid)
{
    CFurnitureAnim _furnitureAnim;
    CFurnitureView _furnitureView;
    CRoomAvatarData _avatarData;
    CRoomAvatarAnim _avatarAnim;
    CRoomAvatarView _avatarView;
    /// <summary>
    /// _curUid is the holder from BindAvatar, and _lastUid the one already dealt with by IsRefresh
    /// or PlayHeldAnim. While they differ, a new holder is waiting. Stop clears both, so the same
    /// avatar taking the item again counts as new.
    /// </summary>
    string _lastUid, _curUid;

    public enum PauseType { None, Pause, Run }

    /// <summary>Others began it: its sound is heard for one round.</summary>
    public bool isSync;

    /// <summary>Its turn in the round of what an avatar can play.</summary>
    public bool NextRound;

    /// <summary>Null while nobody holds it.</summary>
    public SkillGraph TruAnimGraph { get; private set; }

    public int CurAnimIndexHeld { get; private set; }
    public bool IsSetFurniture { get; private set; }
    /// <summary>Null while nobody holds it.</summary>
    public string Holder => _curUid;

    public CRoomAvatarData AvatarData => _avatarData;

    /// <summary>Hidden while its holder is poked.</summary>
    public PauseType Pause { get; set; }

    AssetConfArtItem Conf => _furnitureAnim?.AssetConf;
    CM_AvatarSkillPlayController Player => _avatarAnim?.Anim;

    /// <summary>
    /// Finds only the item's own parts; those of the avatar stay null until BindAvatar.
    /// </summary>
    public override void InitParam()
    {
        _furnitureView = World.GetCFurnitureView(BussinessId, SpaceId);
        _furnitureAnim = World.GetCFurnitureAnim(BussinessId, SpaceId);
    }

    public void BindAvatar(string userId)
    {
        _avatarData = World.GetCRoomAvatarData(userId, SpaceId);
        _avatarView = World.GetCRoomAvatarView(userId, SpaceId);
        _avatarAnim = World.GetCRoomAvatarAnim(userId, SpaceId);
        (_curUid, IsSetFurniture) = (userId, true);
    }

    /// <summary>Once for each holder, and when the record has it held in another way.</summary>
    public override bool IsRefresh()
    {
        // For the same holder, a refresh is due only if the record's index is no longer the one
        // that plays. After Stop the graph is null, which gives false before _avatarData is read.
        if (_lastUid == _curUid)
            return TruAnimGraph != null && _avatarData.GetHeldAnimIndex(BussinessId) != CurAnimIndexHeld;
        // Asking uses up the answer: the next call for this holder is false unless the index
        // differs, so the caller has to act on the first true.
        _lastUid = _curUid;
        return true;
    }

    public override bool IsComplete() =>
        _avatarAnim?.IsComplete() == true && _avatarData?.IsComplete() == true && _avatarView?.IsComplete() == true;

    public int GetTotalAnimCount() => TruAnimGraph?.skillTimelines.Count ?? 0;

    /// <param name="isManual">It was just taken, and its first animation begins.</param>
    public bool PlayHeldAnim(bool isManual)
    {
        if (_furnitureView?.Go is not { } item || Conf?.AnimType != (int)AnimType.HeldItem)
            return false;
        _furnitureView.Show();
        // By now the item is shown already, but without a graph it isn't moved to the avatar.
        if (!GetHeldGraph(isManual, out var graph, out string nodeId))
            return false;
        _lastUid = _curUid;
        SetHeldItemParent(item.Transform);
        TruAnimGraph = graph;
        PropSwitchHelper.SwitchProp(_furnitureAnim.Anim, _furnitureAnim.SkillGraphGroup, item, Conf, true);
        _furnitureAnim.PauseDefaultAnim(-1);
        PlayAnim(nodeId);
        Messenger.Broadcast(MsgType.AnimInteractSucceed);
        return true;
    }

    bool GetHeldGraph(bool isManual, out SkillGraph graph, out string nodeId)
    {
        // A fresh take starts at 0 whatever the record says; otherwise the recorded index counts,
        // or 0 without a record.
        int index = isManual ? 0 : _avatarData?.GetHeldAnimIndex(BussinessId) ?? 0;
        (graph, nodeId) = RoomAnimHelper.GetHeldItemGraph(_furnitureAnim.SkillGraphGroup, Conf, index);
        if (graph == null)
            return false;
        // Taken off first, so that fetching the same graph again, as ResumeHeld may do, leaves one
        // handler and not two.
        graph.OnReplace -= OnReplace;
        graph.OnReplace += OnReplace;
        CurAnimIndexHeld = index;
        // Written back so that record and CurAnimIndexHeld agree. If the record said 2 and a
        // manual take began at 0, IsRefresh would otherwise ask for another start.
        _avatarData?.SetHeldAnimIndex(BussinessId, index);
        return true;
    }

    // The animation carries it on into the hand.
    void SetHeldItemParent(Transform item)
    {
        if (_avatarView?.Go is not { } holder)
            return;
        // A tween still running could pull the item away from the place it is given below.
        holder.Transform.KillTweens();
        item.KillTweens();
        item.SetParent(holder.Transform);
        (item.LocalPosition, item.LocalRotation) = (default, System.Numerics.Quaternion.Identity);
    }

    void PlayAnim(string nodeId)
    {
        if (string.IsNullOrEmpty(nodeId) || Player is not { } player)
            return;
        _furnitureAnim.Anim?.StopAll();
        // The graph goes in before the timeline starts and before Mute, which looks for graphs in
        // this player.
        player.AddGraph(TruAnimGraph);
        if (player.PlaySkillTimeline(nodeId, false, -1, 0, 0) is { } played)
            played.OnSkillTimelineComplete = OnAnimCompleted;
        if (isSync)
            Mute(false);
    }

    void Mute(bool isMuted)
    {
        if (_furnitureView?.Info?.asset_id is { } assetId)
            _avatarAnim?.SetMute(assetId, isMuted);
    }

    public void OnAnimCompleted(int loopCount)
    {
        // Later rounds bring other counts and change nothing.
        if (loopCount == 1)
            Mute(true);
    }

    /// <summary>The avatar does something else with that hand.</summary>
    public void OnReplace(SkillGraph graph) => PutDown();

    /// <summary>
    /// Stop hangs the item back under the room before its position is synced. The avatar's
    /// hold_with isn't changed by Stop; CRoomAvatarData.StopHold does that.
    /// </summary>
    public void PutDown()
    {
        Stop(true);
        _furnitureView?.SyncPos(UID, false);
    }

    public void NextAnimHeld()
    {
        // This also keeps the remainder below from dividing by zero.
        if (GetTotalAnimCount() < 1 || _furnitureView?.Go == null)
            return;
        // Goes round: with three timelines, index 2 is followed by (2 + 1) % 3 = 0.
        CurAnimIndexHeld = (CurAnimIndexHeld + 1) % GetTotalAnimCount();
        _avatarData?.SetHeldAnimIndex(BussinessId, CurAnimIndexHeld);
        PlayAnim(RoomAnimHelper.GetNodeIdByIndex(Conf, TruAnimGraph.GroupId, CurAnimIndexHeld));
        MonoManager.Instance.DelayCall(2, () => _avatarView?.avatar?.GetCom<CM_DressUp>()?.data.colliderController?.UpdChatCollider());
    }

    public void Stop(bool reset)
    {
        IsSetFurniture = false;
        var graph = TruAnimGraph;
        // Unsubscribed before the graph is removed or stopped, because OnReplace leads through
        // PutDown back into Stop.
        if (graph != null)
            graph.OnReplace -= OnReplace;
        if (_furnitureView?.Go is { } item)
        {
            if (graph != null)
                Player?.RemoveGraph(graph);
            RoomUtil.SetFurnitureToRoot(item.Transform, SpaceId);
            _furnitureAnim?.PlayAllDefaultAnim();
        }
        // Outside the block above, so the graph is stopped even when the item's object is gone.
        graph?.Stop(reset);
        (TruAnimGraph, NextRound, _curUid, _lastUid) = (null, false, null, null);
    }

    /// <summary>
    /// Holder, graph and index are kept, unlike in Stop, so ResumeHeld can go on with the recorded
    /// animation.
    /// </summary>
    public void HideHeld()
    {
        if (TruAnimGraph != null)
        {
            Player?.RemoveGraph(TruAnimGraph);
            _furnitureAnim?.PlayAllDefaultAnim();
        }
        _furnitureView?.Hide();
    }

    public void ResumeHeld()
    {
        _furnitureView?.Show();
        PlayHeldAnim(false);
    }

    /// <summary>
    /// False too when there is no object at all.
    /// </summary>
    public bool IsHide() => _furnitureView?.Go is { IsActive: false };

    public override void Destroy() => Stop(true);
}
