/*
 * Winds the chat down. Enter stops the loader, the poses of both avatars and the shared actions,
 * then stops the machine; Exit stores the nudge counters and the pose data before it ends the chat
 * in the manager.
 */
using System;

/// <summary>Ends the chat in the very call that enters it.</summary>
public class PrivateChatQuitChatState(PrivateChatStateMachine machine) : PrivateChatState(machine)
{
    public override void Enter(params object[] args)
    {
        try
        {
            ChatResLoaderMgr.Instance.StopAll();
            PrivateChatViewMgr.Instance.friendAvatarView?.PoseCtrl.Stop(false, "");
            PrivateChatViewMgr.Instance.myAvatarView?.PoseCtrl.Stop(false, "");
            var actions = ChatActionCtrlMgr.Instance;
            actions.TogetherCtrl?.Stop(false, "");
            actions.EchoTogetherCtrl?.Stop(false, "");
            actions.TogetherWithoutItemCtrl?.Stop(false, "");
            actions.HurryCtrl?.Stop(false, "");
        }
        catch (Exception e)
        {
            PrivateChatUtilities.LogError($"PrivateChatQuitChatState.Enter exception: {e}");
        }
        // Stands after the try, so the machine stops even if one of the controllers throws and
        // those after it are passed over.
        Machine.Stop();
    }

    public override void Exit()
    {
        if (PrivateWhatsUpMgr.Ins.Alive() is { } effects)
            effects.SaveWhatsUpLastCount();
        Model.SavePoseData();
        PrivateChatMgr.Instance.ExistChat();
    }
}
