/*
 * Asks the phone app to preview a tapped chat picture or to send a message again. Both methods
 * pack fields of the message into a native service call and don't wait for its outcome.
 */
using System.Collections.Generic;

/// <summary>What the phone app does for the chat of a room.</summary>
public static partial class KivNet
{
    /// <summary>Where a picture was tapped.</summary>
    public enum ChatImageType { Unknown, AR, Room }

    public static void FieldChat_ViewImage(IMChatData message, ChatImageType type)
    {
        bool isMine = message.senderUserId == DataManager.GetMyUid();
        // Missing addresses go out as empty strings. The sender's portrait is looked up only for
        // Room; AR and Unknown send an empty one.
        var parameters = new Dictionary<string, object>
        {
            ["requestId"] = "Space" + message.targetId, ["thumUri"] = message.mThumUri ?? "", ["mediaUrl"] = message.mMediaUrl ?? "",
            ["localUri"] = message.localPath ?? "", ["messageId"] = message.messageId, ["senderUserId"] = message.senderUserId,
            ["mTargetId"] = message.targetId, ["userProfile"] = type == ChatImageType.Room ? PictureOf(message.senderUserId) : "",
            ["isSender"] = isMine, ["previousPage"] = "PageARMidSceneHost",
        };
        // For one's own picture these two keys are absent, not false.
        if (!isMine)
            parameters["toSingleCamera"] = parameters["show_reply"] = true;
        NativeManager.SendNativeService("PageRouterService", "openPage", new { routePath = "picture_preview", @params = parameters });
    }

    /// <summary>
    /// Gives "" when the user isn't known or the card lacks user_info or an avatar, so the result
    /// is never null.
    /// </summary>
    static string PictureOf(string userId) => DataManager.TryGetAssetUserInfo(userId, out var card) ? card?.user_info?.avatar ?? "" : "";

    public static void FieldChat_ResendMessage(IMChatData message) => NativeManager.SendNativeService(
        "UnityImService", "unityResendMessage",
            new { message.messageId, message.targetId, message.messageType, messageContent = message.allContent });
}
