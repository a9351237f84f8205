// Whether the friend is there, and what they are about to send.
public partial class PrivateChatMgr
{
    public void FriendEnter()
    {
        if (Model.StartInfo != null)
            Online(false);
    }

    public void Online(bool sayHello)
    {
        Timers.Cancel(Offline);
        Timers.After(ChatConf.OfflineSeconds, Offline);
        if (Model.FriendOnline)
            return;
        Model.FriendOnline = true;
        if (IsInChatState)
            StopPassive(PrivateChatViewMgr.Instance.friendAvatarView);
    }

    void Offline()
    {
        if (!Model.FriendOnline)
            return;
        Model.FriendOnline = false;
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
        if (!ChatActionCtrlMgr.Instance.IsPlaying(view))
            ChatActionCtrlMgr.SetDefaultPose(view.Uid, false);
    }

    void OnFriendInputStateChange(ChatInputStateChangeInfo info)
    {
        Online(false);
        var before = Model.InputState;
        Model.InputState = info.actionType;
        switch (info.actionType)
        {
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
