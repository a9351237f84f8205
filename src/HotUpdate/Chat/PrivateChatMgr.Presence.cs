// Whether the friend is there, and what they are about to send.
public partial class PrivateChatMgr
{
    /// <summary>
    /// Ignored until the start info has arrived.
    /// </summary>
    public void FriendEnter()
    {
        if (Model.StartInfo != null)
            Online(false);
    }

    /// <summary>
    /// Every call restarts the countdown to Offline; the part after the check runs only when the
    /// friend turns from offline to online.
    /// </summary>
    public void Online(bool sayHello)
    {
        LookAtFriend();
        // The old timer has to go first, or it could still fire early and send a friend offline
        // who has just shown up.
        Timers.Cancel(Offline);
        Timers.After(ChatConf.OfflineSeconds, Offline);
        if (Model.FriendOnline)
            return;
        Model.FriendOnline = true;
        if (IsInChatState)
            StopPassive(PrivateChatViewMgr.Instance.friendAvatarView);
    }

    /// <summary>When the friend's record was fetched last.</summary>
    internal double LookedAt { get; set; } = double.NegativeInfinity;

    /// <summary>Nobody says when a friend changes clothes: each sign of life is a reason to look, now and then.</summary>
    internal void LookAtFriend()
    {
        // With a last look at 100, a call at 104 returns and one at 105 asks again. The first call
        // passes because LookedAt starts at negative infinity.
        const double Often = 5;
        string uid = Model.FriendUid;
        if (!IsInChatState || string.IsNullOrEmpty(uid) || Time.Now - LookedAt < Often)
            return;
        // Set before the request, so calls made while it is under way, or after it failed, wait as
        // well.
        LookedAt = Time.Now;
        GroupChatNet.Instance.GetAvatarInfo(uid, (asset_user_info now) =>
        {
            // The reply comes later, so the friend may have changed or the avatar may not be
            // loaded. A failed request brings null and ends here too, as do clothes equal to those
            // already worn.
            if (uid != Model.FriendUid || PrivateChatViewMgr.Instance.friendAvatarView is not { IsLoaded: true } view
                || now?.GetEquipments() is not { } worn || Json.Write(worn) == view.Worn || !now.TryGetAvatarInfo(out var info))
                return;
            // Store first: OnUpdateFriend reads the record back from DataManager when the message
            // arrives.
            DataManager.Instance.SetAvatarInfo(info);
            Messenger.Broadcast(MsgType.UpdateUser, uid, UserRelationship.Friend);
        });
    }

    void Offline()
    {
        // A friend who was not online gets no idle animation.
        if (!Model.FriendOnline)
            return;
        Model.FriendOnline = false;
        // The two idles take turns: index 0 plays FriendOfflineIdle2 and becomes 1, so the next
        // time plays FriendOfflineIdle1 and goes back to 0.
        var trigger = Model.offlineIdleIndex == 0 ? PassiveAniTrigger.FriendOfflineIdle2 : PassiveAniTrigger.FriendOfflineIdle1;
        Model.offlineIdleIndex = 1 - Model.offlineIdleIndex;
        ChatActionCtrlMgr.Instance.StopMotion(Model.FriendUid);
        PlayConfigured(trigger, Model.FriendUid);
    }

    static void StopPassive(ChatAvatarView view)
    {
        if (view == null)
            return;
        ChatActionCtrlMgr.Instance.StopPassive(view.Uid);
        // The default pose is set only when nothing else plays, or it would cut off a running
        // action.
        if (!ChatActionCtrlMgr.Instance.IsPlaying(view))
            ChatActionCtrlMgr.SetDefaultPose(view.Uid, false);
    }

    void OnFriendInputStateChange(ChatInputStateChangeInfo info)
    {
        Online(false);
        // Kept before it is overwritten, because what Free means depends on the state it follows.
        var before = Model.InputState;
        Model.InputState = info.actionType;
        switch (info.actionType)
        {
            // Image followed by Free triggers the configured picking event by message; Type
            // followed by Free falls to the next case and just stops the passive animation.
            case ChatInputState.Free when before == ChatInputState.Image:
                if (ChatConf.Instance.GetEventInfo(PassiveAniTrigger.Image, info.userId) is { } picking)
                    Messenger.Broadcast(MsgType.OnTriggerAnimation, picking.eventId);
                break;
            case ChatInputState.Free: StopPassive(PrivateChatViewMgr.Instance.GetAvatarView(info.userId)); break;
            case ChatInputState.Type: PlayConfigured(PassiveAniTrigger.Typing, info.userId); break;
            case ChatInputState.Voice: PlayConfigured(PassiveAniTrigger.Voicing, info.userId); break;
            case ChatInputState.Photo: PlayConfigured(PassiveAniTrigger.Photoing, info.userId); break;
            case ChatInputState.Image: PlayConfigured(PassiveAniTrigger.Image, info.userId); break;
        }
    }
}
