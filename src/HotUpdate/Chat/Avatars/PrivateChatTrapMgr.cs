/*
 * Finds the trap for a type and side and hangs an avatar's holder under it. The states of an
 * avatar come in through SetAvatarPos, which also adjusts the view; ResetAllHumanPos puts both
 * avatars back on their Default places. Awake sets Instance, so it is null until the scene's
 * object has woken.
 */
using System.Collections.Generic;
using System.Numerics;

/// <summary>The places of the scene.</summary>
public class PrivateChatTrapMgr : Behaviour
{
    public static PrivateChatTrapMgr Instance { get; private set; }

    public List<PrivateChatTrap> AllTraps = [];
    public Transform activeTimelineRoot, unActiveTimelineRoot;

    void Awake()
    {
        Instance = this;
        this.Life.Hear<string, UserRelationship>(MsgType.DeleteUser, OnDeleteUser);
    }

    // Nobody chats with who is no friend any more.
    void OnDeleteUser(string uid, UserRelationship relationship)
    {
        if (relationship == UserRelationship.Friend && uid == DataManager.Instance.PrivateChatModel.FriendUid)
            SceneObject.SetActive(false);
    }

    /// <summary>
    /// Null entries are passed over; the first match wins, and null means there is no such place.
    /// </summary>
    public PrivateChatTrap GetTrap(PrivateTrapType type, PrivateTrapSide side) => AllTraps.Find(t => t != null && t.trapInfo.TrapType == type && t.trapInfo.TrapSide == side);

    public void SetAvatarPos(SceneObject holder, PrivateTrapType type, PrivateTrapSide side)
    {
        // Without a holder or a trap nothing has moved, so no adjustment follows.
        if (!AddChatAvatarViewToTrap(holder, GetTrap(type, side)))
            return;
        ChatAutoAdjust.AutoSetCurrent();
    }

    static bool AddChatAvatarViewToTrap(SceneObject holder, PrivateChatTrap trap)
    {
        if (holder == null || trap == null)
            return false;
        holder.Transform.SetParent(trap.humanObj);
        (holder.Transform.LocalPosition, holder.Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        return true;
    }

    public void ResetAllHumanPos()
    {
        // Leaves when there is no chat or it is still loading avatars, as their own states place
        // them then.
        if (PrivateChatMgr.Instance.PrivateChatStateMachine is not { CurrentStateType: not PrivateChatStateMachine.StateType.LoadAvatarState })
            return;
        var views = PrivateChatViewMgr.Instance;
        Reset(views.friendAvatarView, PrivateTrapSide.Left);
        Reset(views.myAvatarView, PrivateTrapSide.Right);

        void Reset(ChatAvatarView view, PrivateTrapSide side)
        {
            if (view is { IsLoaded: true })
                AddChatAvatarViewToTrap(view.AvatarParentGo, GetTrap(PrivateTrapType.Default, side));
        }
    }
}
