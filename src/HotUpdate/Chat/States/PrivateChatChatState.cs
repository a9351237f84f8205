/*
 * Runs the chat proper, once loading and history are over. Entering either reopens a
 * finger-guessing game that the history state found still open, or waits a few frames, turns to
 * the friend and starts a pending invite if there is one. Update then drives the action
 * controllers until the state is left.
 */
using System.Collections;

public class PrivateChatChatState(PrivateChatStateMachine machine) : PrivateChatState(machine)
{
    const int FramesBeforeInvite = 10;

    Routine _pendingInvite;

    public override void Enter(params object[] args)
    {
        PrivateChatUtilities.Log("############Enter Chat State##############");
        var chat = PrivateChatMgr.Instance;
        chat.StartCheckResources();
        if (PrivateChatGetHistoryState.NeedRestoreHistoryFingerGuess)
        {
            // Taking the invite also clears it, so a later entry follows the ordinary path below.
            chat.StartFingerGuessing(PrivateChatGetHistoryState.TakeInvite());
            return;
        }
        StopWaiting();
        _pendingInvite = CoroutineUtility.StartCoroutine(StartPending(chat));
    }

    static IEnumerator StartPending(PrivateChatMgr chat)
    {
        for (int i = 0; i < FramesBeforeInvite; i++)
            yield return null;
        chat.LookAtFriend();
        if (chat.PendingInviteData != null)
            chat.StartPending();
    }

    public override void Update() => ChatActionCtrlMgr.Instance.Update2();

    public override void Exit() => StopWaiting();

    void StopWaiting()
    {
        // Called on entry as well as on exit, so that at most one wait is pending and none started
        // here outlives the state.
        CoroutineUtility.StopCoroutine(_pendingInvite);
        _pendingInvite = null;
    }
}
