/*
 * Groups the events by user: a single one goes straight to the loader, several share a coroutine
 * that feeds them in their given order.
 */
using System.Collections.Generic;
using System.Linq;

/// <summary>Several held things for one avatar, handed over one by one: each load would end the one before.</summary>
public static class HeldAgain
{
    public static void Input(IReadOnlyCollection<ChatEventInfo> events)
    {
        foreach (var ofUser in events.GroupBy(e => e.userId))
            if (ofUser.Count() == 1)
                Begin(ofUser.First());
            else
                CoroutineUtility.StartCoroutine(OneByOne([.. ofUser]));
    }

    static System.Collections.IEnumerator OneByOne(List<ChatEventInfo> events)
    {
        var chat = PrivateChatMgr.Instance.PrivateChatStateMachine;
        var slot = ChatResLoaderMgr.Instance.GetResLoader(ChatResType.Held, DataManager.IsMe(events[0].userId));
        foreach (var one in events)
        {
            // Begin makes the slot busy again, so the wait comes before each event; the chat is
            // compared afterwards because it may have changed meanwhile.
            while (slot.IsDownloading)
                yield return null;
            if (PrivateChatMgr.Instance.PrivateChatStateMachine != chat)
                yield break;
            Begin(one);
        }
    }

    static void Begin(ChatEventInfo one)
    {
        one.needSendIm = false;
        ChatResLoaderMgr.Instance.InputEvent(one, false);
    }
}
