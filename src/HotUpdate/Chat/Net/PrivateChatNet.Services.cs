/*
 * Answers the calls that the host makes on two services. OnInteractiveZone passes the action and
 * its text to Handle, which the recovery also uses for stored calls; Handle reads the text,
 * updates the model or broadcasts, and writes a number into result for the start and camera
 * actions. OnChatMessage replays a tapped message. Read is the common way from text to object, and
 * its callers go by null when the text could not be used.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using App.Modules.Chat.PrivateChat.Net;
using App.Modules.Common.Helper.IM;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

// What the host asks for.
public partial class PrivateChatNet
{
    /// <summary>
    /// Given back in place of a percentage when the text can't be read or no camera manager exists.
    /// </summary>
    const float NotUnderstood = 10;

    IEnumerator OnInteractiveZone(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        string text = Json.TextOf(request.param);
        PrivateChatUtilities.Log($"{InteractiveZoneService} {request.action} {text}");
        Handle(request.action, text, result);
        yield return null;
    }

    void Handle(string action, string text, ServiceBusCaller.Result result)
    {
        switch (action)
        {
            case StartPrivateChatAction:
                var start = Read<StartPrivateChatMsg>(text);
                // Answered for a repeated start as well, although SetStartInfo then keeps the
                // first chat. Without cameraParam the type counts as 0.
                result.Value = start == null ? NotUnderstood : Percent(start.cameraParam);
                if (start != null)
                    Model.SetStartInfo(start);
                break;
            case ChangePrivateChatCameraFovAction:
                var camera = Read<CameraParamMsg>(text)?.cameraParam;
                result.Value = camera == null ? NotUnderstood : Percent(camera);
                if (camera != null)
                    Messenger.Broadcast(MsgType.OnReceiveCameraChange, camera);
                break;
            case PlayPrivateChatEventAction:
                TakeUnread(text);
                break;
            case ChatShowDoWhatAction when Read<ChatShowWhatsUpMsg>(text) is { } whatsUp:
                Messenger.Broadcast(MsgType.OnReceiveWhatsUp, new ChatShowWhatsUpInfo { count = whatsUp.count, press = whatsUp.press });
                break;
            case ChatClearDoWhatAction:
                Messenger.Broadcast(MsgType.OnReceiveClearDoWhat);
                break;
            // The event names the friend, so input is dropped until a chat has begun and the
            // friend's uid is known.
            case ChatInputStateChange when !string.IsNullOrEmpty(Model.FriendUid) && Read<ChatInputStateChangeMsg>(text) is { } input:
                Messenger.Broadcast(MsgType.OnReceiveInputStateChange,
                    new ChatInputStateChangeInfo { userId = Model.FriendUid, actionType = ChatAnimUtil.CastActionType2InputState(input.actionType) });
                break;
            case ChatUseAsset:
                UseAsset(Read<ChatUseAssetMsg>(text));
                break;
        }
    }

    static float Percent(CameraParamInfo camera) => ChatCameraMgr.Ins == null ? NotUnderstood : ChatCameraMgr.Ins.GetNativePercent((ChatCameraType)(camera?.cameraFovType ?? 0));

    static void TakeUnread(string text)
    {
        // Set before reading, so that even an unreadable text counts as handed over and Recover
        // doesn't ask again. The list is then left as it was.
        Model.receiveOfflineMsg = true;
        try
        {
            if (Json.Read<List<JObject>>(text == "" ? "null" : text) is { } unread)
                Model.UnreadImMessageList = unread;
            else
                PrivateChatUtilities.LogError("paramObjectList is null or empty. strParam: " + text);
        }
        catch (JsonException e)
        {
            PrivateChatUtilities.LogError(e.ToString());
        }
    }

    void UseAsset(ChatUseAssetMsg used)
    {
        // Both lists must have an entry; of several, the first content of the first item is used.
        if (used?.item_list is not { Count: > 0 } items || items[0].content_list is not { Count: > 0 } contents)
            return;
        string me = DataManager.GetMyUid();
        // Built like a message from me to the friend, so that Msg2Info sorts assets and pokes the
        // same way as for received ones.
        var info = Msg2Info(new PushActiveActionMsg
        {
            actionDesc = used.push_msg_key,
            showName = used.push_msg_key,
            count = used.actionCount,
            actionIcon = used.actionIcon,
            nickName = used.nickName,
            profile = used.profile,
            operateId = me,
            thumbPath = used.thumb_path,
            assetId = contents[0].id,
            itemId = contents[0].id,
            conversationType = Private,
        }, me, Model.FriendUid);
        // Sets the event apart from received ones, for which Msg2Info leaves the flag unset.
        info.needSendIm = true;
        Messenger.Broadcast(MsgType.OnReceivePlayEvent, info);
    }

    /// <summary>A message was tapped: its avatar does it once more.</summary>
    IEnumerator OnChatMessage(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        string text = Json.TextOf(request.param);
        // A tap is dropped while loading isn't complete, not kept for later.
        if (request.action != "MessageClick" || text == "" || !PrivateChatViewMgr.Instance.IsLoadComplete || Read<PrivateChatAnimMsg>(text) is not { } message)
            yield break;
        if (message.IsEcho)
        {
            ChatResLoaderMgr.Instance.PlayEchoAnim(message, true);
        }
        else if (message.IsActiveAction && Read<Dictionary<string, string>>(message.data)?.GetValueOrDefault("assetId") is { Length: > 0 } asset)
        {
            // A poke gives null here and so is not repeated.
            var info = asset == PushActiveActionMsg.Poke ? null : ChatEventInfo.Of(message.uid, asset, ChatAnimHelper.GetPrivateChatAnimType(asset));
            if (info == null)
                yield break;
            info.isHistory = true;
            ChatResLoaderMgr.Instance.InputEvent(info, false);
        }
    }

    /// <summary>
    /// Gives null for an empty text and for one that can't be parsed or converted, the latter with
    /// an error in the log. Exceptions of other types go through to the caller.
    /// </summary>
    static T Read<T>(string text) where T : class
    {
        if (string.IsNullOrEmpty(text))
            return null;
        try
        {
            return Json.Read<T>(text);
        }
        catch (Exception e) when (e is JsonException or FormatException or OverflowException)
        {
            PrivateChatUtilities.LogError(e.ToString());
            return null;
        }
    }
}
