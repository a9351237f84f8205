using System.Collections.Generic;
using App.Modules.Chat.PrivateChat.Net;

// Instant messages through the host's connection.
public static partial class NativeUtil
{
    const string Private = "private";

    /// <summary>Members of the content that are null or have their type's default stay out.</summary>
    public static ServiceBusCaller.AsyncService SendMessageByTargetId(
        string targetId, object @params, string messageType, string conversationType = Private, int pushMark = 0) =>
        NativeManager.SendNativeService(ServiceConstant.UnityImService, "unitySendMessage", new IMAnimMsg
        {
            targetId = targetId,
            conversationType = conversationType,
            messageType = messageType,
            messageContent = @params == null ? "{}" : Json.WriteBrief(@params),
            PushMark = pushMark,
        });

    public static ServiceBusCaller.AsyncService SendTxtMsgToUserId(string targetId, string textContent, string conversationType = Private) =>
        SendMessageByTargetId(
            targetId, new Dictionary<string, string> { ["content"] = textContent, ["space_id"] = targetId }, ImConstant.SendTxtMsg, conversationType);

    public static ServiceBusCaller.AsyncService SendFlowerPowderToSpaceId(string userId, string spaceId, string conversationType = Private) =>
        SendMessageByTargetId(userId, new Dictionary<string, string> { ["space_id"] = spaceId }, ImConstant.FlowerPowder, conversationType, 1);

    public static ServiceBusCaller.AsyncService SendQuickGreetingToSpaceId(string userId, object @params, string conversationType = Private) =>
        SendMessageByTargetId(userId, @params, ImConstant.QuickGreeting, conversationType, 1);
}
