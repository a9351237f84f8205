// Which action may play beside which.
public partial class ChatActionCtrlMgr
{
    const string LogHead = "[ChatActionCtrlMgr.Execute]";

    /// <summary>
    /// Finds the avatar the event belongs to, clears away what was shown from the history, then
    /// lets Single or Both stop what can't go on beside the new action and start its controller.
    /// With an argument or an avatar missing it does nothing.
    /// </summary>
    public void Execute(AnimationConf conf, ChatAnimProp prop, ChatEventInfo info)
    {
        if (conf == null || prop == null || info == null || _me == null || _friend == null)
            return;
        bool isMe = DataManager.IsMe(info.userId);
        var (target, other) = isMe ? (_me, _friend) : (_friend, _me);
        PrivateChatUtilities.Log($"{LogHead}{info.actionType} isMe: {isMe}");
        bool isSingle = !info.actionType.IsForTwo();
        // Only actions for one are checked, on the avatar that is to play them.
        if (isSingle && !AvatarAnimPlayer.IsAnimExist(target.Avatar, info.AssetId))
        {
            PrivateChatUtilities.LogWarning($"{LogHead}AnimGo({info.AssetId}) not exist. Can not play.");
            return;
        }
        TryRemoveHistoryAnim(info);
        // Stopping the history action can have taken this very animation off the avatar. The event
        // then goes through the loader again instead of playing without it.
        if (isSingle && !AvatarAnimPlayer.IsAnimExist(target.Avatar, info.AssetId))
        {
            PrivateChatUtilities.LogWarning($"{LogHead}AnimGo({info.AssetId}) removed. ReInput.");
            ChatResLoaderMgr.Instance.InputEvent(info, false);
            return;
        }
        // Single returns true when it began something new other than a passive action; Both
        // returns false.
        if (isSingle ? Single(conf, prop, info, target, other) : Both(conf, prop, info, target, other))
            ChatAutoAdjust.AutoSetCurrent();
    }

    /// <returns>Whether the avatars need new places.</returns>
    bool Single(AnimationConf conf, ChatAnimProp prop, ChatEventInfo info, ChatAvatarView target, ChatAvatarView other)
    {
        string asset = info.AssetId;
        switch (info.actionType)
        {
            case ChatResType.Emotional:
                // Pose, held things and TogetherCtrl aren't stopped here, so a motion can play
                // beside them.
                target.StateCtrl.Stop(false, "");
                StopNonAddableTogetherBySingleAnim(other);
                // The new asset is named as the one to keep: if the show-off uses the same
                // animation, it stays on the avatar for the motion.
                target.EchoShowoffCtrl.Stop(false, asset);
                target.MotionCtrl.Stop(false, "");
                return Begin(target.MotionCtrl, OnMotionComplete);

            case ChatResType.Passive:
                // Whoever begins to write lets a hug come to its end.
                if (TogetherWithoutItemCtrl.IsRunning && info.eventId != ChatConf.PokeEventId && !ChatConf.IsFingerGameAnim(asset))
                    return false;
                StopNonAddableTogetherBySingleAnim(other);
                target.EchoShowoffCtrl.Stop(false, asset);
                // A running motion gives way only to a poke or the finger game. Without a motion,
                // a running HurryCtrl turns the event away. Otherwise the state is stopped, unless
                // a passive action is already playing.
                if (target.MotionCtrl.IsRunning)
                {
                    if (info.eventId != ChatConf.PokeEventId && !ChatConf.IsFingerGameAnim(asset))
                        return false;
                    target.MotionCtrl.Stop(false, "");
                }
                else if (HurryCtrl.IsRunning)
                {
                    return false;
                }
                else if (!target.PassiveCtrl.IsRunning)
                {
                    target.StateCtrl.Stop(false, "");
                }
                target.PassiveCtrl.Stop(false, "");
                Begin(target.PassiveCtrl, OnPassiveComplete);
                // A passive action asks for no new places, so the result of Begin is dropped.
                return false;

            case ChatResType.Pose:
                // Comes before the comparison, so the others make way even if the same pose simply
                // goes on.
                PoseStopOther(other, target, asset);
                if (PlaySame(target.PoseCtrl, target.PoseCtrl.CurrentEventInfo, info))
                    return false;
                target.PoseCtrl.Stop(false, "");
                return Begin(target.PoseCtrl, OnHistoryAnimComplete);

            case ChatResType.State:
                StateStopOther(other, target, asset);
                if (PlaySame(target.StateCtrl, target.StateCtrl.CurrentEventInfo, info))
                    return false;
                target.StateCtrl.Stop(false, "");
                return Begin(target.StateCtrl, info.forcePlayOnce ? OnForceOnceAnimComplete : OnHistoryAnimComplete);

            case ChatResType.Held:
                target.MotionCtrl.Stop(false, "");
                target.StateCtrl.Stop(false, "");
                StopNonAddableTogetherBySingleAnim(other);
                target.EchoShowoffCtrl.Stop(false, asset);
                // Several things can be held at once. An event for one that is already playing
                // goes to its controller; any other gets a controller of its own beside them.
                foreach (var held in target.HeldCtrlList)
                    if (PlaySame(held, held.CurrentEventInfo, info))
                        return false;
                return Begin(target.AddHeld(), OnHistoryAnimComplete);

            case ChatResType.EchoShowoff:
                EchoShowoffStopOther(other, target, asset);
                // Doesn't go through PlaySame, so a repeat starts over whatever needSendIm says,
                // and the running event keeps its own texts.
                if (IsPlayingSame(target.EchoShowoffCtrl, target.EchoShowoffCtrl.CurrentEventInfo, info))
                {
                    target.EchoShowoffCtrl.Replay();
                    return false;
                }
                target.EchoShowoffCtrl.Stop(false, asset);
                return Begin(target.EchoShowoffCtrl, OnEchoShowoffComplete);

            default:
                return false;
        }

        // Sets prop and OnComplete before Play, because the controller may need them while it
        // starts: a held thing finds its node through prop.
        bool Begin(ChatActionCtrlPose controller, ChatActionComplete complete)
        {
            (controller.prop, controller.OnComplete) = (prop, complete);
            controller.Play(conf, info, info.actionType is ChatResType.Pose or ChatResType.State or ChatResType.EchoShowoff);
            return true;
        }
    }

    /// <summary>
    /// Makes room on both avatars and then picks the controller by type; whatever is neither
    /// Together nor EchoTogether goes to TogetherWithoutItemCtrl.
    /// </summary>
    bool Both(AnimationConf conf, ChatAnimProp prop, ChatEventInfo info, ChatAvatarView target, ChatAvatarView other)
    {
        if (PrivateChatTrapMgr.Instance.Alive() is { } traps)
            traps.ResetAllHumanPos();
        // Motions and held things aren't stopped for a Together; they are also what may begin
        // beside one that already runs.
        if (info.actionType == ChatResType.Together)
        {
            target.PoseCtrl.Stop(false, "");
            other.PoseCtrl.Stop(false, "");
            target.StateCtrl.Stop(false, "");
            other.StateCtrl.Stop(false, "");
            _friend.PassiveCtrl.Stop(false, "");
            target.EchoShowoffCtrl.Stop(false, "");
            other.EchoShowoffCtrl.Stop(false, "");
        }
        else
        {
            StopAllSingle();
        }
        // The running action may belong to the very controller chosen below, so it has to end
        // before prop and OnComplete are replaced.
        StopAllTogether();
        var controller = info.actionType switch
        {
            ChatResType.Together => TogetherCtrl,
            ChatResType.EchoTogether => EchoTogetherCtrl,
            _ => TogetherWithoutItemCtrl,
        };
        (controller.prop, controller.OnComplete) = (prop, OnTogetherOrComplete);
        controller.Play(conf, info, true);
        return false;
    }

    /// <summary>
    /// Leaves held things alone, so the avatar can strike a pose with something in its hand;
    /// StateStopOther puts them down.
    /// </summary>
    void PoseStopOther(ChatAvatarView other, ChatAvatarView target, string conserveAssetId)
    {
        StopTogetherBySingleAnim(other);
        target.StateCtrl.Stop(false, "");
        target.MotionCtrl.Stop(false, "");
        target.PassiveCtrl.Stop(false, "");
        target.EchoShowoffCtrl.Stop(false, conserveAssetId);
    }

    void StateStopOther(ChatAvatarView other, ChatAvatarView target, string conserveAssetId)
    {
        StopTogetherBySingleAnim(other);
        target.PoseCtrl.Stop(false, "");
        target.MotionCtrl.Stop(false, "");
        target.PassiveCtrl.Stop(false, "");
        StopHeld(target, "");
        target.EchoShowoffCtrl.Stop(false, conserveAssetId);
    }

    /// <summary>
    /// Passes the new asset to each Stop on the target, so that its animation stays on the avatar
    /// if one of these actions was using it.
    /// </summary>
    void EchoShowoffStopOther(ChatAvatarView other, ChatAvatarView target, string conserveAssetId)
    {
        StopTogetherBySingleAnim(other);
        target.PoseCtrl.Stop(false, conserveAssetId);
        target.StateCtrl.Stop(false, conserveAssetId);
        target.MotionCtrl.Stop(false, conserveAssetId);
        target.PassiveCtrl.Stop(false, conserveAssetId);
        StopHeld(target, conserveAssetId);
    }

    static void StopHeld(ChatAvatarView target, string conserveAssetId)
    {
        if (!target.PlayingHeld)
            return;
        // Each Stop takes its controller out of the avatar's care, so going backwards keeps the
        // remaining places valid.
        for (int i = target.HeldCtrlList.Count - 1; i >= 0; i--)
            target.HeldCtrlList[i].Stop(false, conserveAssetId);
    }

    /// <summary>
    /// When one avatar begins something alone, the action for two ends and the other avatar is sent
    /// back to its own last action.
    /// </summary>
    void StopTogetherBySingleAnim(ChatAvatarView other)
    {
        if (PlayingTogether() is not { } playing)
            return;
        playing.Stop(false, "");
        // A passive action can have begun beside TogetherCtrl, which single actions of that kind
        // leave running; it ends before the other avatar returns to its own.
        if (playing == TogetherCtrl)
            other.PassiveCtrl.Stop(false, "");
        UidWillPlaySingleOtherUidShouldPlayLastBaseSingle(other.Uid);
    }

    /// <summary>What two do on one thing goes on beside a wave or a cup of tea; the rest doesn't.</summary>
    void StopNonAddableTogetherBySingleAnim(ChatAvatarView other)
    {
        ChatActionCtrlTogether playing = EchoTogetherCtrl.IsRunning ? EchoTogetherCtrl : TogetherWithoutItemCtrl.IsRunning ? TogetherWithoutItemCtrl : null;
        if (playing == null)
            return;
        playing.Stop(false, "");
        UidWillPlaySingleOtherUidShouldPlayLastBaseSingle(other.Uid);
    }

    /// <returns>Whether it goes on as it is, and the new event is done with.</returns>
    public static bool PlaySame(ChatActionCtrlBase controller, ChatEventInfo current, ChatEventInfo incoming)
    {
        // False sends the caller on to stop the action and begin it anew, which forceReplay asks
        // for even when it is the same.
        if (incoming.forceReplay || !IsPlayingSame(controller, current, incoming))
            return false;
        (current.thumbPath, current.showName, current.actionDesc, current.eventId) = (incoming.thumbPath, incoming.showName, incoming.actionDesc, incoming.eventId);
        // An event that needn't be sent only renews the texts of the running one; one that must be
        // sent also replays it and is passed to the native side.
        if (!incoming.needSendIm)
            return true;
        controller.Replay();
        PrivateChatNet.Instance.CallNativePlayAnim(incoming);
        return true;
    }

    // What was shown again from the history makes way for what happens now.
    void TryRemoveHistoryAnim(ChatEventInfo info)
    {
        // An action for two is dealt with first and alone. If the new event is for one, the other
        // avatar is left without an action and returns to its own; if it is for two, both are
        // about to be used.
        if (PlayingTogether() is { CurrentEventInfo.isHistory: true } both)
        {
            both.Stop(false, "");
            if (!info.actionType.IsForTwo())
                UidWillPlaySingleOtherUidShouldPlayLastBaseSingle(GetOtherUid(info.userId));
            return;
        }
        if ((PlayingHistory(_me) ?? PlayingHistory(_friend)) is not { } old)
            return;
        string oldUser = old.CurrentEventInfo.userId;
        bool isTouched = info.actionType.IsForTwo() || info.userId == oldUser;
        // Say the friend's pose is shown from the history. A live action of mine leaves it alone,
        // but one of mine from the history ends it, and the friend then returns to its own last
        // action.
        if (!info.isHistory && !isTouched)
            return;
        // Compared before Stop, since CurrentEventInfo is null while nothing plays.
        bool isSame = old.CurrentEventInfo.AssetId == info.AssetId;
        // Takes the old animation off by force, but not if the new event is about to play the same
        // one.
        old.Stop(true, info.AssetId);
        if (isSame)
            info.needSetOffset = true;
        if (info.isHistory && !isTouched)
            UidWillPlaySingleOtherUidShouldPlayLastBaseSingle(GetOtherUid(info.userId));
    }

    /// <summary>
    /// The first match wins: state, pose, motion, show-off, then held things. Null when none of
    /// them comes from the history.
    /// </summary>
    static ChatActionCtrlBase PlayingHistory(ChatAvatarView view)
    {
        foreach (var one in new ChatActionCtrlBase[] { view.StateCtrl, view.PoseCtrl, view.MotionCtrl, view.EchoShowoffCtrl })
            if (IsHistory(one))
                return one;
        return view.HeldCtrlList.Find(IsHistory);

        static bool IsHistory(ChatActionCtrlBase one) => one is { IsRunning: true, CurrentEventInfo.isHistory: true };
    }

    /// <summary>
    /// Any uid that isn't one's own counts as the friend's and so gives one's own. Null when that
    /// view is missing.
    /// </summary>
    public static string GetOtherUid(string uid)
    {
        var views = PrivateChatViewMgr.Instance;
        return (views.IsSelf(uid) ? views.friendAvatarView : views.myAvatarView)?.Uid;
    }

    /// <summary>The other of the two begins something alone: this one returns to its own.</summary>
    public void UidWillPlaySingleOtherUidShouldPlayLastBaseSingle(string uid)
    {
        // One avatar can't return to an action for two by itself, so in that case the lookup is
        // repeated with its flag set. The result is played by way of the loader.
        var info = GetLastBaseInfo(uid, false);
        if (info?.actionType.IsForTwo() == true)
            info = GetLastBaseInfo(uid, true);
        ChatResLoaderMgr.Instance.InputEvent(info, false);
    }
}
