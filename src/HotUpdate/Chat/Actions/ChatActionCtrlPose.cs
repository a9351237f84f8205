/*
 * Runs one avatar's action from Play until it is stopped, completes or is replaced on the body.
 * Play makes room, seats the model, starts the timeline and listens to its graph; every ending
 * goes through Clear, which undoes these steps and empties the fields. The caller sets prop and
 * OnComplete before Play, and since Clear empties both, an earlier action has to be ended before
 * they are set. Subclasses change the node, the room made and whether the action is additive.
 */
using System.Collections.Generic;
using System.Numerics;

/// <summary>An action of one avatar: here a pose, on the seat of its animation if that has one.</summary>
public class ChatActionCtrlPose(ChatAvatarView view) : ChatActionCtrlBase
{
    public readonly ChatAvatarView AvatarView = view;

    protected ChatEventInfo _eventInfo;
    /// <summary>
    /// Both are empty while nothing plays, and Clear relies on that to tell whether there is a node
    /// to stop.
    /// </summary>
    protected string _curPlayingNodeId = "", _curPlayingGraphId = "";
    AnimationConf _conf;
    SkillTimeline _playingSkillTimeline;
    SkillGraph _playingSkillGraph;
    /// <summary>
    /// Where the model hung before it was seated. Null means that it was not moved, and Clear then
    /// leaves its parent alone.
    /// </summary>
    Transform _avatarOriginalParent;

    /// <summary>Seats the avatar.</summary>
    public virtual bool IsPosOrStateOrEchoshowoff => true;

    /// <summary>Plays on top of others, and stays loaded when it is stopped.</summary>
    public virtual bool IsAdditive => false;

    protected CM_AvatarSkillPlayController Player => AvatarView?.Player;

    /// <summary>
    /// Null when the prop, its default graph or the node at poseIndex is missing.
    /// </summary>
    public virtual string GetNodeId() => prop?.Graph?.GetDefaultGraph()?.GetNodeIdByIndex(_eventInfo.poseIndex)?.NodeId;

    /// <summary>Begins at its first moment, whatever runs already.</summary>
    protected virtual bool StartsAnew => false;

    public virtual void Play(AnimationConf conf, ChatEventInfo eventInfo, bool reset)
    {
        string where = Prefix(nameof(Play));
        if (IsRunning)
            Stop(false, "");
        // Asked before Status changes, so that this action is not yet among the running ones.
        bool othersPlay = ChatActionCtrlMgr.Instance.IsPlaying(AvatarView);
        Status = ChatActionStatus.playing;
        (_conf, _eventInfo, CurrentEventInfo) = (conf, eventInfo, eventInfo);
        // GetNodeId reads _eventInfo, so the fields above have to be filled first.
        string asset = eventInfo.AssetId, node = GetNodeId();
        PrivateChatUtilities.Log($"{where}>>> Begin. assetId({asset}) node({node}). needSendIm is {eventInfo.needSendIm}.");

        var toRecover = MakeRoom(asset, node, othersPlay, where);
        bool isAnew = StartsAnew || ChatAnimHelper.IsChuoYiChuo(asset) || eventInfo.needSetOffset;
        // The wish holds for one Play only. If the same info is played again, StartsAnew and the
        // asset decide the offset.
        eventInfo.needSetOffset = false;
        PrivateChatUtilities.Log($"{where}reset is {false}, offsetTime is {(isAnew ? 0 : -1)}, removeOtherSkillGraphGroup is {!IsAdditive}, toRecover.Count is {toRecover.Count}");

        // A null answer means that the model stays with its own parent, so its place is reset
        // there; a seated one was already reset on the seat.
        _avatarOriginalParent = IsPosOrStateOrEchoshowoff ? AddAvatarToSeat(asset, where) : null;
        if (_avatarOriginalParent == null)
            ResetAvatarPos(AvatarView.Avatar);
        Player.ShowSkillGraphGroup(asset);
        // Nothing is reported and no held thing is brought back until the timeline has really
        // started.
        if (!Start(node, isAnew ? 0 : -1))
        {
            Refused(asset);
            return;
        }
        if (eventInfo.needSendIm)
        {
            PrivateChatNet.Instance.CallNativePlayAnim(eventInfo);
            // Cleared after sending, so the same info is not sent a second time when it is played
            // again.
            eventInfo.needSendIm = false;
        }
        // Comes after the start, because these events were taken off to make room and have to lie
        // on top of the new action.
        HeldAgain.Input(toRecover);
        Guard(eventInfo.singleAnimPlayBeginCb, where);
        PrivateChatUtilities.Log($"{where}<<< End. assetId({asset}) node({node}). needSendIm is {eventInfo.needSendIm}.");
    }

    // The node can't be played. What the avatar falls back to must not be asked for again at once.
    void Refused(string asset)
    {
        PrivateChatUtilities.LogError($"{Prefix(nameof(Play))}Can't be played. assetId({asset})");
        // Copied first, because Clear empties all three fields.
        var (conf, info, complete) = (_conf, _eventInfo, OnComplete);
        // Forced, so that the asset is removed even for an additive action, which would otherwise
        // stay loaded.
        Clear(false, true, "");
        if (!info.defaultAnimation && !info.isFromLastBase)
            complete?.Invoke(conf, info, AvatarView, this);
    }

    /// <summary>Takes off the avatar what can't go on beside this; answers the held things that come back on top of it.</summary>
    protected virtual List<ChatEventInfo> MakeRoom(string asset, string node, bool othersPlay, string where)
    {
        var toRecover = new List<ChatEventInfo>();
        if (AvatarView.MotionCtrl.IsRunning)
            PrivateChatUtilities.LogError(where + "Emotion is playing.");
        if (AvatarView.PassiveCtrl.IsRunning)
            PrivateChatUtilities.LogError(where + "Passive is playing.");
        // Counting down keeps the index valid should a stopped entry leave the list.
        for (int i = AvatarView.HeldCtrlList.Count - 1; i >= 0; i--)
        {
            var held = AvatarView.HeldCtrlList[i];
            if (!held.IsRunning)
                continue;
            var heldGraph = ChatAnimHelper.GetGraphData(held.prop?.AssetConf, held._curPlayingNodeId);
            var graph = ChatAnimHelper.GetGraphData(prop?.AssetConf, node);
            if (heldGraph == null || graph == null)
                continue;
            // The held thing is stopped in either case; its event is kept for later only where
            // CheckAvatarMask answers false. It has to be read before Stop, which sets
            // CurrentEventInfo to null.
            if (!ChatAnimHelper.CheckAvatarMask(heldGraph.AvatarMaskPart, graph.AvatarMaskPart))
                toRecover.Add(held.CurrentEventInfo);
            held.Stop(false, "");
        }
        // Spares this asset and those that queued actions of the same avatar will need, which are
        // loaded already and would be missing at their turn.
        Player.RemoveAllSkillGraphGroup(ChatActionCtrlMgr.Instance.NeededSoon(AvatarView, asset));
        return toRecover;
    }

    /// <summary>
    /// The stricter way to make room: the empty list means that no held thing comes back
    /// afterwards. othersPlay only leads to a log entry.
    /// </summary>
    protected List<ChatEventInfo> RemoveAllOthers(string asset, bool othersPlay, string where)
    {
        if (othersPlay)
            PrivateChatUtilities.LogError(where + "Others is playing.");
        Player.RemoveAllSkillGraphGroup(ChatActionCtrlMgr.Instance.NeededSoon(AvatarView, asset));
        return [];
    }

    /// <summary>
    /// Shared by Play and ChangeAnim. False means that the player gave no graph for the node; a
    /// null node is kept as an empty string, the value for nothing playing.
    /// </summary>
    bool Start(string node, float offset)
    {
        _curPlayingNodeId = node ?? "";
        _playingSkillTimeline = Player.PlaySkillTimeline(node, false, LoopCount, 0, offset, true, 1, IsMirror, false);
        _playingSkillGraph = _playingSkillTimeline?.SkillGraph;
        if (_playingSkillGraph == null)
            return false;
        _curPlayingGraphId = _playingSkillGraph.GroupId;
        Listen(true);
        return true;
    }

    void Listen(bool isListening)
    {
        if (_playingSkillGraph == null)
            return;
        // Detaching before attaching means that each handler is called once, even if the player
        // returns a graph that is already listened to.
        _playingSkillGraph.OnCompleted -= OnGraphCompleted;
        _playingSkillGraph.OnReplace -= OnGraphReplaced;
        if (!isListening)
            return;
        _playingSkillGraph.OnCompleted += OnGraphCompleted;
        _playingSkillGraph.OnReplace += OnGraphReplaced;
    }

    Transform AddAvatarToSeat(string asset, string where)
    {
        bool isSeat = ChatAnimHelper.IsSitOrState(prop);
        PrivateChatUtilities.LogWarning($"{where}[AddAvatarToSeat] IsSitOrState:{isSeat}. {prop?.AssetConf?.AnimType}");
        var model = AvatarView.Avatar.GetModelObj();
        var animation = isSeat ? Player.GetSkillGraphGroup(asset) : null;
        if (animation == null || model == null)
            return null;
        var root = animation.Transform;
        // Only the first configured seat is used. Without seats, or when its name is not found,
        // the model hangs from the root of the animation.
        var seat = prop.AssetConf.Seats is { Count: > 0 } seats ? root.FindDeep(seats[0].SeatName) : null;
        PrivateChatUtilities.LogWarning($"{where}[AddAvatarToSeat] seatTrans:{(seat == null ? "" : seat.Name)}.");
        var before = model.Transform.Parent;
        // Moving the model keeps its place in the world, so the reset that follows is what puts it
        // exactly on the seat.
        model.Transform.SetParent(seat == null ? root : seat, true);
        ResetAvatarPos(AvatarView.Avatar);
        return before;
    }

    public static void ResetAvatarPos(ET_Avatar avatar)
    {
        if (avatar?.GetModelObj() is { } model && model != null)
            (model.Transform.LocalPosition, model.Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
    }

    /// <summary>
    /// The asset named by conserveAssetId stays loaded, which suits a caller about to play it
    /// again. An additive action is unloaded only with forceRemoveAnim.
    /// </summary>
    public override void Stop(bool forceRemoveAnim, string conserveAssetId)
    {
        if (!IsRunning)
            return;
        string where = Prefix(nameof(Stop));
        PrivateChatUtilities.Log($"{where}>>> Begin. _curPlayingNode({_curPlayingNodeId}).");
        Clear(false, forceRemoveAnim, conserveAssetId);
        PrivateChatUtilities.Log(where + "<<< End.");
    }

    /// <param name="byConflict">Another animation has taken its place on the body.</param>
    protected void Clear(bool byConflict, bool forceRemoveAnim, string conserveAssetId)
    {
        if (!IsRunning)
            return;
        string where = Prefix(nameof(Clear));
        PrivateChatUtilities.Log($"{where}>>> Begin. playingInfo is {GetCurrentPlayingInfoStr()}.");
        // Lets a subclass let go of what it holds, such as the motion's audio focus, on every
        // ending and not just on Stop.
        ClearTriggerred();
        // Set early, so that a Stop or Clear called from within the steps below returns at once.
        Status = ChatActionStatus.stop;
        // The model hangs below the animation and would go with it.
        if (_avatarOriginalParent != null && AvatarView.Avatar?.GetModelObj() is { } model && model != null)
            model.Transform.SetParent(_avatarOriginalParent, true);
        // These values are needed further down, but the fields are emptied first.
        var (asset, node, additive, end) = (_eventInfo.AssetId, _curPlayingNodeId, _eventInfo.echoShowoffAdditiveAssetId, _eventInfo.singleAnimPlayEndCb);
        (_conf, _eventInfo, CurrentEventInfo, OnComplete) = (null, null, null, null);
        (_curPlayingNodeId, _curPlayingGraphId, _playingSkillTimeline) = ("", "", null);
        // Has to come before the removal, which could otherwise raise the graph's events for an
        // action that is already ending. It needs _playingSkillGraph, so that field is emptied
        // later.
        Listen(false);
        // A pose stopped with (false, "A") unloads its own asset and the echo one, except where
        // either is A. An additive action stopped in the same way just ends its node and keeps its
        // asset loaded.
        if (!IsAdditive || byConflict || forceRemoveAnim)
        {
            Remove(additive, conserveAssetId, where);
            Remove(asset, conserveAssetId, where);
        }
        else if (node != "")
        {
            Player?.StopSkillTimeline(node, false);
        }
        _playingSkillGraph = null;
        prop?.Destroy();
        prop = null;
        _avatarOriginalParent = null;
        // Runs last, so a callback that starts another action finds this controller empty.
        Guard(end, where + " ");
        PrivateChatUtilities.Log(where + "<<< End.");
    }

    void Remove(string asset, string conserveAssetId, string where)
    {
        if (string.IsNullOrEmpty(asset) || asset == conserveAssetId)
            return;
        PrivateChatUtilities.Log(where + "remove graph: " + asset);
        Player?.RemoveSkillGraphGroup(asset, false);
    }

    void OnGraphCompleted(SkillGraph graph)
    {
        string where = Prefix(nameof(OnGraphCompleted));
        PrivateChatUtilities.Log($"{where}<<< node({_curPlayingNodeId}) of graph({graph.name} {graph.GroupId}).");
        // Copied because Clear empties the fields before the callback gets them. In this order the
        // callback may start the next action on this controller without having it cleared
        // afterwards.
        var (conf, info, complete) = (_conf, _eventInfo, OnComplete);
        // A history action stays in its final state and still counts as running, until something
        // else stops it.
        if (!info.isHistory)
            Clear(false, false, "");
        try
        {
            // An exception from the callback is logged here and does not run on into the graph
            // that raised the event.
            complete?.Invoke(conf, info, AvatarView, this);
        }
        catch (System.Exception e)
        {
            PrivateChatUtilities.LogError($"{where}OnComplete exception: {e}");
        }
    }

    void OnGraphReplaced(SkillGraph graph)
    {
        PrivateChatUtilities.Log($"{Prefix(nameof(OnGraphReplaced))}<<< node({_curPlayingNodeId}) of graph({graph.name} {graph.GroupId}).");
        // A conflict unloads even an additive asset. OnComplete is dropped without being called,
        // so no fall-back competes with the animation that took over.
        Clear(true, false, "");
    }

    /// <summary>Moves on to the next node.</summary>
    public override void Replay()
    {
        if (!IsRunning)
            return;
        string where = Prefix(nameof(Replay));
        PrivateChatUtilities.Log($"{where}>>> Begin. _eventInfo.needSendIm is {_eventInfo.needSendIm}.");
        // Looks for the node after the current one in the same graph. When there is none, an error
        // is logged and the current node goes on.
        string next = ChatAnimHelper.GetNextNodeInGraphDataNodes(prop?.AssetConf, _curPlayingGraphId, _curPlayingNodeId);
        if (string.IsNullOrEmpty(next))
            PrivateChatUtilities.LogError($"{where}GetNextNodeInGraphDataNodes return null. _curPlayingGraphId({_curPlayingGraphId}) _curPlayingNodeId({_curPlayingNodeId})");
        else
            ChangeAnim(_curPlayingGraphId, next);
    }

    /// <summary>Goes on with another node of the same animation.</summary>
    public void ChangeAnim(string graphId, string nodeId)
    {
        if (!IsRunning)
            return;
        string where = Prefix(nameof(ChangeAnim));
        PrivateChatUtilities.Log($"{where}Change from {GetCurrentPlayingInfoStr()}");
        // Starting the new node can replace the old graph, and OnGraphReplaced would then clear
        // the very action that is to go on.
        Listen(false);
        if (!Start(nodeId, -1))
            return;
        // The node alone decides what is played; graphId is only compared, and a difference is
        // logged without stopping the action.
        if (_curPlayingGraphId != graphId)
            PrivateChatUtilities.LogError($"{where}targetGraphId({graphId}) != _playingSkillGraph.GroupId({_curPlayingGraphId})");
        PrivateChatUtilities.Log($"{where}Change to {GetCurrentPlayingInfoStr()}");
    }

    /// <summary>
    /// Null when nothing runs or the prop doesn't know the current graph; GetCurrentPlayingInfoStr
    /// then leaves the names blank.
    /// </summary>
    public (string Graph, string Node)? GetCurrentPlayingInfo() =>
        IsRunning && prop?.Graph?.GetGraph(_curPlayingGraphId) is { } graph ? (graph.GraphName, graph.GetNodeById(_curPlayingNodeId)?.NodeName) : null;

    public string GetCurrentPlayingInfoStr()
    {
        var names = GetCurrentPlayingInfo();
        return $"CurrentPlayingInfo({names?.Graph} {_curPlayingGraphId} -> {names?.Node} {_curPlayingNodeId})";
    }

    /// <summary>
    /// Builds the graph from the asset's configuration, so it needs neither a running action nor a
    /// loaded prop. Null for an unknown asset.
    /// </summary>
    public static string GetNodeIdForPose(string assetId) =>
        ChatAnimHelper.GetAssetConf(assetId) is { } row ? new PrivateChatAnimGraph(row).GetDefaultGraph()?.GetNodeIdByIndex(0)?.NodeId : null;

    protected string Prefix(string context) =>
        $"[{GetType().Name}][{context}]{(AvatarView == null ? "Null " : AvatarView.IsMe ? "Me " : "Friend ")}";
}
