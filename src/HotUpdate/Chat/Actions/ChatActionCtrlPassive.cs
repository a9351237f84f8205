/// <summary>A reaction. A trigger may move it on to its last node.</summary>
public class ChatActionCtrlPassive(ChatAvatarView view) : ChatActionCtrlAdditive(view)
{
    /// <summary>
    /// A node named by the event wins over the one of the animation's first seat.
    /// </summary>
    public override string GetNodeId() => string.IsNullOrEmpty(_eventInfo.passiveNodeId) ? ChatAnimHelper.GetFirstSeatNodeId(prop?.AssetConf) : _eventInfo.passiveNodeId;

    public override void Play(AnimationConf conf, ChatEventInfo eventInfo, bool reset)
    {
        base.Play(conf, eventInfo, reset);
        // Removing before adding keeps a single listener however often Play is called. None is
        // added when the base could not start the action.
        Messenger.RemoveListener<string>(MsgType.OnTriggerAnimation, OnTriggerAnimation);
        if (IsRunning)
            Messenger.AddListener<string>(MsgType.OnTriggerAnimation, OnTriggerAnimation);
    }

    public override void Stop(bool forceRemoveAnim, string conserveAssetId)
    {
        base.Stop(forceRemoveAnim, conserveAssetId);
        Messenger.RemoveListener<string>(MsgType.OnTriggerAnimation, OnTriggerAnimation);
    }

    void OnTriggerAnimation(string eventId)
    {
        // IsRunning is tested first because CurrentEventInfo is null once an action has ended. The
        // event id keeps a trigger meant for another action from moving this one.
        if (!IsRunning || eventId != CurrentEventInfo.eventId || !ChatAnimHelper.TryGetTriggerNodeId(prop?.AssetConf, out string graphId, out string nodeId))
            return;
        PrivateChatUtilities.Log($"triggerGraphId: {graphId}, triggerNodeId: {nodeId}");
        ChangeAnim(graphId, nodeId);
    }
}
