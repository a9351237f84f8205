/*
 * Plays a state through ChatActionCtrlPose, at the event's stateNodeId if it has one, bringing no
 * held things back and ignoring Replay.
 */
using System.Collections.Generic;

public class ChatActionCtrlState(ChatAvatarView view) : ChatActionCtrlPose(view)
{
    public override string GetNodeId() => string.IsNullOrEmpty(_eventInfo.stateNodeId) ? base.GetNodeId() : _eventInfo.stateNodeId;

    protected override List<ChatEventInfo> MakeRoom(string asset, string node, bool othersPlay, string where) => RemoveAllOthers(asset, othersPlay, where);

    public override void Replay() { }
}
