/*
 * Plays one action for two avatars on a shared piece of furniture. Play reads the two seats, binds
 * each avatar and starts the furniture's timelines; each avatar's own timeline starts once its
 * binding is confirmed. The furniture decides when the action is complete, while a replaced avatar
 * graph ends it for both. Stop and replacement meet in Clear, which frees the avatars, lets them
 * glide home and destroys the prop. As in ChatActionCtrlPose, prop and OnComplete must be set
 * after an earlier action has ended.
 */
using System;
using System.Numerics;

/// <summary>Both avatars on the seats of one thing: the friend on the first, the user on the second.</summary>
public class ChatActionCtrlTogether(ChatAvatarView me, ChatAvatarView friend) : ChatActionCtrlBase
{
    /// <summary>
    /// What one avatar needs for the way there and back. Playing stays null until the binding has
    /// succeeded, so Clear skips its events for a seat that never started.
    /// </summary>
    sealed class Seat(ChatAvatarView view)
    {
        public readonly ChatAvatarView View = view;
        public string Name, GraphId, NodeId;
        public Transform OriginalParent;
        public SkillGraph Playing;
    }

    const float BackSeconds = .5f;

    readonly Seat _left = new(friend), _right = new(me);
    AnimationConf _conf;
    ChatEventInfo _eventInfo;
    /// <summary>
    /// The furniture's timeline for the left seat, whose end stands for the end of the whole
    /// action.
    /// </summary>
    SkillGraph _furnitureGraph;

    /// <summary>Nothing else may stay on the avatars, and what the friend begins is mirrored.</summary>
    protected virtual bool IsAlone => false;

    public virtual void Play(AnimationConf conf, ChatEventInfo eventInfo, bool reset)
    {
        string where = Prefix(nameof(Play));
        if (IsRunning)
            Stop(false, "");
        // Checked before Status changes, so a refused action leaves the controller stopped, and
        // the code below can rely on seats 0 and 1 and on the furniture.
        if (prop?.AssetConf?.Seats is not { Count: >= 2 } seats || prop.TogetherFurniture == null)
        {
            PrivateChatUtilities.LogError($"{where}No two seats. assetId({eventInfo.AssetId})");
            return;
        }
        Status = ChatActionStatus.playing;
        (_conf, _eventInfo, CurrentEventInfo) = (conf, eventInfo, eventInfo);
        foreach (var (seat, row) in new[] { (_left, seats[0]), (_right, seats[1]) })
            (seat.Name, seat.GraphId, seat.NodeId) = (row.SeatName, row.AvatarAnim?.GraphId, row.AvatarAnim?.DefaultNodeId);
        PrivateChatUtilities.Log($"{where}>>> Begin. assetId({eventInfo.AssetId}). needSendIm is {eventInfo.needSendIm}.\n\t{_left.Name} {_right.Name}\n\t{_left.GraphId} {_right.GraphId}\n\t{_left.NodeId} {_right.NodeId}");
        // Clears each avatar except for this asset and what its own queued actions need.
        if (IsAlone)
            foreach (var seat in new[] { _left, _right })
                seat.View.Player.RemoveAllSkillGraphGroup(ChatActionCtrlMgr.Instance.NeededSoon(seat.View, eventInfo.AssetId));
        ChatActionCtrlPose.ResetAvatarPos(_left.View.Avatar);
        ChatActionCtrlPose.ResetAvatarPos(_right.View.Avatar);
        // An echo action begun by the friend is mirrored; one begun by the user is not, and
        // neither is a plain together action.
        bool isMirror = IsAlone && !PrivateChatViewMgr.Instance.IsSelf(eventInfo.userId);
        Bind(_left, isMirror);
        Bind(_right, isMirror);
        var furniture = prop.TogetherFurniture;
        furniture.SceneObject.SetActive(true);
        _furnitureGraph = furniture.PlaySkillTimeline(_left.NodeId, false, LoopCount, 0, false, isMirror)?.SkillGraph;
        // Only one of the two furniture timelines is listened to, so completion is reported once
        // and not for each seat. With LoopCount -1 nobody listens, and the action lasts until it
        // is stopped or replaced.
        if (LoopCount != -1 && _furnitureGraph != null)
            _furnitureGraph.OnCompleted += OnTogetherCompleted;
        furniture.PlaySkillTimeline(_right.NodeId, false, LoopCount, 0, false, isMirror);
        if (!eventInfo.needSendIm)
            return;
        PrivateChatNet.Instance.CallNativePlayAnim(PrivateChatNet.Instance.ChatEventInfo2ActiveMsg(eventInfo));
        eventInfo.needSendIm = false;
    }

    void Bind(Seat seat, bool isMirror)
    {
        // Remembered before the binding takes the avatar to the seat; PutBack needs it.
        seat.OriginalParent = seat.View.Avatar.Transform.Parent;
        prop.TogetherFurniture.BindAvatarToSeat(seat.View.Avatar, seat.Name, seat.NodeId, (isBound, _) =>
        {
            if (!isBound)
                return;
            // The avatars are played with a loop count of -1 whatever LoopCount says, so they keep
            // moving until the furniture's end is handled.
            seat.Playing = seat.View.Player.PlaySkillTimeline(seat.NodeId, false, -1, 0, -1, true, 1, isMirror, false)?.SkillGraph;
            if (seat.Playing == null)
                return;
            seat.Playing.OnCompleted += OnGraphCompleted;
            seat.Playing.OnReplace += OnGraphReplaced;
        });
    }

    public override void Stop(bool forceRemoveAnim, string conserveAssetId)
    {
        if (!IsRunning)
            return;
        string where = Prefix(nameof(Stop));
        PrivateChatUtilities.Log(where + ">>> Begin.");
        // Done here and not in Clear, because Clear also runs after a replacement, when another
        // animation already has the body.
        _left.View.Player?.StopSkillTimeline(_left.NodeId, true);
        _right.View.Player?.StopSkillTimeline(_right.NodeId, true);
        Clear();
        PrivateChatUtilities.Log(where + "<<< End.");
    }

    void Clear()
    {
        if (!IsRunning)
            return;
        PrivateChatUtilities.Log(Prefix(nameof(Clear)) + ">>> Begin.");
        // Set first, so that a second call made during the steps below returns at once.
        Status = ChatActionStatus.stop;
        if (_furnitureGraph != null)
            _furnitureGraph.OnCompleted -= OnTogetherCompleted;
        _furnitureGraph = null;
        foreach (var seat in new[] { _left, _right })
        {
            // A seat without a graph has no handlers to detach.
            if (seat.Playing == null)
                continue;
            seat.Playing.OnCompleted -= OnGraphCompleted;
            seat.Playing.OnReplace -= OnGraphReplaced;
            seat.Playing = null;
        }
        // Taken while both still sit, since unbinding and PutBack move them; StepBack starts from
        // these places.
        var (left, right) = (Stand(_left), Stand(_right));
        foreach (var seat in new[] { _left, _right })
            prop.TogetherFurniture.UnBindAvatar(seat.View.Avatar, seat.NodeId);
        foreach (var seat in new[] { _left, _right })
            PutBack(seat);
        // Goes before StepBack, so that the places set there are the last to be applied.
        if (PrivateChatTrapMgr.Instance.Alive() is { } traps)
            traps.ResetAllHumanPos();
        StepBack(_left, left);
        StepBack(_right, right);
        (_conf, _eventInfo, CurrentEventInfo, OnComplete) = (null, null, null, null);
        // Comes late because unbinding still needs the furniture that belongs to the prop.
        prop.Destroy();
        prop = null;
    }

    void PutBack(Seat seat)
    {
        if (seat.View.Avatar?.SceneObject == null || seat.OriginalParent == null)
            return;
        var root = seat.View.Avatar.Transform;
        // Leaves the avatar exactly at its old parent's origin, the place where StepBack's glide
        // has to end.
        root.SetParent(seat.OriginalParent, true);
        (root.LocalPosition, root.LocalRotation, root.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        PrivateChatUtilities.Log($"{Prefix(nameof(Clear))}ResetAvatarParent finish. {seat.View.Uid}");
    }

    /// <summary>
    /// Null when the avatar has no scene object; StepBack then does nothing.
    /// </summary>
    static (Vector3 Place, Quaternion Turn)? Stand(Seat seat) => seat.View.Avatar?.SceneObject == null ? null : (seat.View.Avatar.Transform.Position, seat.View.Avatar.Transform.Rotation);

    /// <summary>To where each of them stands by themselves, rather than being there from one frame to the next.</summary>
    static void StepBack(Seat seat, (Vector3 Place, Quaternion Turn)? stood)
    {
        if (stood is not { } before || seat.View.Avatar?.SceneObject == null)
            return;
        var root = seat.View.Avatar.Transform;
        var home = root.Parent;
        (root.Position, root.Rotation) = before;
        // Setting the world place and reading it back gives the way home in the parent's terms.
        // With an unturned, unscaled home at (1,0,0) and a seat at (3,0,0), place is (2,0,0), and
        // at t = .5 the avatar is at (1,0,0) below its parent.
        var (place, turn) = (root.LocalPosition, root.LocalRotation);
        Tween.Between(0f, 1, BackSeconds, t =>
        {
            // On a seat by now, they belong to that.
            if (root != null && root.Parent == home)
                (root.LocalPosition, root.LocalRotation) = (Vector3.Lerp(place, Vector3.Zero, t), Quaternion.Slerp(turn, Quaternion.Identity, t));
        }).SetTarget(root).SetEase(Ease.InOutSine);
    }

    void OnGraphCompleted(SkillGraph graph) => PrivateChatUtilities.Log($"{Prefix(nameof(OnGraphCompleted))}<<< node() of graph({graph.name} {graph.GroupId}).");

    void OnTogetherCompleted(SkillGraph graph)
    {
        string where = Prefix(nameof(OnTogetherCompleted));
        PrivateChatUtilities.Log($"{where}<<< node() of graph({graph.name} {graph.GroupId}).");
        // Detached at the first end, so OnComplete is called at most once for each Play.
        graph.OnCompleted -= OnTogetherCompleted;
        var views = PrivateChatViewMgr.Instance;
        // _eventInfo is null after Clear, so an end that arrives too late goes no further.
        if (_eventInfo == null || views.myAvatarView == null || views.friendAvatarView == null)
        {
            PrivateChatUtilities.LogError(where + "myAvatarView or friendAvatarView is null.");
            return;
        }
        try
        {
            // Gets the view of whoever began the action. Nothing is cleared here: the avatars stay
            // seated until the receiver or a later action calls Stop.
            OnComplete?.Invoke(_conf, _eventInfo, views.IsSelf(_eventInfo.userId) ? views.myAvatarView : views.friendAvatarView, this);
        }
        catch (Exception e)
        {
            PrivateChatUtilities.LogError($"{where}exception: {e}");
        }
    }

    void OnGraphReplaced(SkillGraph graph)
    {
        PrivateChatUtilities.LogWarning($"{Prefix(nameof(OnGraphReplaced))}<<< node() of graph({graph.name} {graph.GroupId}).");
        // Has to be worked out before Clear, which empties Playing. If the left graph was
        // replaced, the left avatar has its new animation and the right one is sent back to its
        // last base.
        var goesOn = graph == _left.Playing ? _right.View : _left.View;
        Clear();
        ChatActionCtrlMgr.Instance.UidWillPlaySingleOtherUidShouldPlayLastBaseSingle(goesOn.Uid);
    }

    /// <summary>
    /// There is no next node to move on to for two avatars, so a call is only logged.
    /// </summary>
    public override void Replay() => PrivateChatUtilities.LogError($"{Prefix(nameof(Replay))}>>> Begin. _eventInfo.needSendIm is {_eventInfo?.needSendIm}.");

    string Prefix(string context) => $"[{GetType().Name}][{context}]";
}

/// <summary>
/// Differs from its base in two flags alone. As a type with its own instance in the manager, it can
/// be asked and stopped apart from the plain together action.
/// </summary>
public class ChatActionCtrlEchoTogether(ChatAvatarView me, ChatAvatarView friend) : ChatActionCtrlTogether(me, friend)
{
    protected override bool IsAlone => true;
    protected override bool PlaysOnce => true;
}

/// <summary>
/// Has the same flags as the echo kind, but a separate instance, so IsUsing can tell the two apart.
/// </summary>
public class ChatActionCtrlTogetherWithoutItem(ChatAvatarView me, ChatAvatarView friend) : ChatActionCtrlTogether(me, friend)
{
    protected override bool IsAlone => true;
    protected override bool PlaysOnce => true;
}
