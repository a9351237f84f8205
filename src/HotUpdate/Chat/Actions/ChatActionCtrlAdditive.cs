/*
 * Lets an action play over the avatar's others: they are removed only if the event sets
 * needClearAllOthers, and a replay does nothing.
 */
using System.Collections.Generic;

/// <summary>An action on top of what the avatar does.</summary>
public abstract class ChatActionCtrlAdditive(ChatAvatarView view) : ChatActionCtrlPose(view)
{
    public override bool IsPosOrStateOrEchoshowoff => false;
    public override bool IsAdditive => true;

    protected override List<ChatEventInfo> MakeRoom(string asset, string node, bool othersPlay, string where) =>
        _eventInfo.needClearAllOthers ? RemoveAllOthers(asset, othersPlay, where) : [];

    public override void Replay() { }
}
