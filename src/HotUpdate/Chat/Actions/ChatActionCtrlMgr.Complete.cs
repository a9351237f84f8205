// What the avatars do when an action ends.
public partial class ChatActionCtrlMgr
{
    /// <summary>
    /// The default pose returns only when nothing is left that holds the avatar: no pose, no
    /// TogetherCtrl action and no thing in the hand.
    /// </summary>
    public void OnMotionComplete(AnimationConf conf, ChatEventInfo info, ChatAvatarView view, ChatActionCtrlBase controller)
    {
        Log(nameof(OnMotionComplete), true);
        if (!view.PoseCtrl.IsRunning && !TogetherCtrl.IsRunning && !view.PlayingHeld)
            SetDefaultPose(view.Uid, false);
        Log(nameof(OnMotionComplete), false);
    }

    public void OnPassiveComplete(AnimationConf conf, ChatEventInfo info, ChatAvatarView view, ChatActionCtrlBase controller)
    {
        Log(nameof(OnPassiveComplete), true);
        // Broadcast whether or not the avatar goes back to its default pose below.
        if (ChatConf.IsFingerGameResultAnim(info.passiveAniTrigger))
            Messenger.Broadcast(MsgType.OnFingerGameRetAnimFinished, info);
        // Held things aren't asked about here, unlike at the end of a motion.
        if (!view.PoseCtrl.IsRunning && !TogetherCtrl.IsRunning)
        {
            PrivateChatUtilities.Log("SetDefaultPose begin");
            SetDefaultPose(view.Uid, false);
            PrivateChatUtilities.Log("SetDefaultPose end");
        }
        Log(nameof(OnPassiveComplete), false);
    }

    public void OnEchoShowoffComplete(AnimationConf conf, ChatEventInfo info, ChatAvatarView view, ChatActionCtrlBase controller) => SetDefaultPose(view.Uid, false);

    public void OnTogetherOrComplete(AnimationConf conf, ChatEventInfo info, ChatAvatarView view, ChatActionCtrlBase controller)
    {
        // A last action for two is fed in again through the loader, so that both go on with it;
        // otherwise both return to their default pose.
        if (GetLastBaseInfo(view.Uid, false) is { } last && last.actionType.IsForTwo())
        {
            ChatResLoaderMgr.Instance.InputEvent(last, false);
            return;
        }
        SetDefaultPose(view.Uid, false);
        SetDefaultPose(PrivateChatViewMgr.Instance.GetOtherAvatarView(view.Uid)?.Uid, false);
    }

    /// <summary>
    /// Execute gives this to poses, states and held things, whether they come from the history or
    /// not; only a state with forcePlayOnce gets another.
    /// </summary>
    public void OnHistoryAnimComplete(AnimationConf conf, ChatEventInfo info, ChatAvatarView view, ChatActionCtrlBase controller)
    {
        Log(nameof(OnHistoryAnimComplete), true);
        if (info.actionType == ChatResType.Held && (view.PoseCtrl.IsRunning || TogetherCtrl.IsRunning))
        {
            // The pose or the action for two goes on, so just the held thing is taken off, by
            // force, and no default pose is set over what still runs.
            controller.Stop(true, "");
            return;
        }
        SetDefaultPose(view.Uid, false);
        Log(nameof(OnHistoryAnimComplete), false);
    }

    /// <summary>
    /// Ends a state that was played with forcePlayOnce.
    /// </summary>
    public void OnForceOnceAnimComplete(AnimationConf conf, ChatEventInfo info, ChatAvatarView view, ChatActionCtrlBase controller)
    {
        Log(nameof(OnForceOnceAnimComplete), true);
        SetDefaultPose(view.Uid, false);
        Log(nameof(OnForceOnceAnimComplete), false);
    }

    static void Log(string where, bool isBegin) => PrivateChatUtilities.Log($"[ChatActionCtrlMgr.{where}] {(isBegin ? ">>> Begin." : ">>> End.")}");
}
