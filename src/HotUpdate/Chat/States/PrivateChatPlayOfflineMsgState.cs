/*
 * Replays what arrived while the user was away, then lets the chat begin. Enter works through the
 * unread messages in a single call and hands the chosen events to the resource loader; the next
 * Update goes on to the chat state without waiting for the animations. A quick greeting at the
 * head of the list takes the place of everything else.
 */
using System;
using System.Collections.Generic;
using App.Modules.Common.Helper.IM;
using Newtonsoft.Json.Linq;

/// <summary>Shows the one pose and the one emotion that matter of what the friend did meanwhile.</summary>
public class PrivateChatPlayOfflineMsgState(PrivateChatStateMachine machine) : PrivateChatState(machine)
{
    const string Greeting = "QV:QuickGreeting", Action = "QV:ActiveAction";

    public override void Enter(params object[] args)
    {
        // A malformed message is logged here and goes no further, so the chat still starts.
        try
        {
            HandleUnreadImMessageList(Model.UnreadImMessageList);
        }
        catch (Exception e)
        {
            PrivateChatUtilities.LogError(e.ToString());
        }
    }

    public override void Update() => Go(PrivateChatStateMachine.StateType.ChatState);

    static void HandleUnreadImMessageList(List<JObject> unread)
    {
        if (unread is not { Count: > 0 })
            return;
        // Only the first message is tested for this. A greeting there is played alone; one further
        // down is skipped by the loop.
        if (Json.TextOf(unread[0]["objectName"]) == Greeting)
        {
            Greet(unread[0]);
            return;
        }
        // The first of each kind in list order is kept. For pose A, emotion B, pose C, the loop
        // stops after B and C is never read.
        ChatEventInfo pose = null, expression = null;
        foreach (var message in unread)
        {
            string kind = Json.TextOf(message["objectName"]), content = Json.TextOf(message["content"]);
            if (kind == Greeting)
                continue;
            if (kind != Action)
            {
                PrivateChatUtilities.LogError("HandleUnreadImMessageList objectName: " + kind);
                continue;
            }
            if (content == "")
            {
                PrivateChatUtilities.LogError("HandleUnreadImMessageList content is null.");
                continue;
            }
            if (Json.Read<PushActiveActionMsg>(content) is not { } action)
            {
                PrivateChatUtilities.LogError("HandleUnreadImMessageList imActiveMessage is null. content: " + content);
                return;
            }
            // A changed background and a poke are actions too, but give neither a pose nor an
            // emotion to replay.
            if (action.menuType == PushActiveActionMsg.Background || action.assetId == PushActiveActionMsg.Poke)
                continue;
            var info = ChatEventInfo.Of(PrivateChatViewMgr.Instance.GetFriendUid(), action.assetId, ChatAnimHelper.GetPrivateChatAnimType(action.assetId));
            info.itemId = action.itemId;
            // An action done together fills the same place as a pose, so only one of the two is
            // played.
            if (info.actionType is ChatResType.Pose or ChatResType.Together)
                pose ??= info;
            else if (info.actionType == ChatResType.Emotional)
                expression ??= info;
            if (pose != null && expression != null)
                break;
        }
        if (pose != null)
        {
            // The pose is entered in the data centre before the loader gets it, in the same order
            // as when poses are restored from the history.
            ChatAnimationDataCenter.Instance.Produce(pose);
            ChatResLoaderMgr.Instance.InputEvent(pose, false);
        }
        ChatResLoaderMgr.Instance.InputEvent(expression, false);
    }

    /// <summary>
    /// Needs both the text and the sender; if either is empty, the greeting is logged and dropped.
    /// </summary>
    static void Greet(JObject message)
    {
        string content = Json.TextOf(message["content"]), sender = Json.TextOf(message["senderUserId"]);
        if (content == "")
            PrivateChatUtilities.LogError("PlayQuickGreet content is null.");
        else if (sender == "")
            PrivateChatUtilities.LogError("PlayQuickGreet none senderUserId.");
        else
            PrivateChatMgr.Instance.OnQuickGreet(sender, content, false);
    }
}
