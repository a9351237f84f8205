using System;
using System.Collections;
using System.Collections.Generic;
using App.Modules.Chat.PrivateChat.Net;
using LiveRooms;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace KivoroGame;

/// <summary>An animation that a member's avatar does for everybody.</summary>
public readonly record struct RoomAction(string Uid, string AssetId, string NodeId);

// What is written and acted out in the room, through the phone's conversation with it.
public partial class GameRoomMgr
{
    const string Conversation = "IMConversationService";
    const int RoomGroup = 3;

    /// <summary>By members whom one wants to read.</summary>
    public Signal<ChatMessage> OnReceivedChatMessage { get; } = new();

    public Signal<RoomAction> OnReceivedAnimMessage { get; } = new();

    /// <summary>Into another room.</summary>
    public Signal<ChatMessage> OnReceivedLiveRoomInvite { get; } = new();

    /// <summary>Who follows oneself from now on: id and name.</summary>
    public Signal<(string Uid, string Name)> OnUserFollow { get; } = new();

    public bool MayTalk => Live.SelfMember is not { IsBan: true } && DataManager.GetMyAvatarInfo()?.accountState != AccountState.Muzzled;

    public void Init()
    {
        mdu.Life.HearMessages(ImType.LudoGame, OnIMReceive);
        InitVoice();
    }

    IEnumerator OnIMReceive(string action, JToken message, ServiceBusCaller.Result result)
    {
        try
        {
            Read(message);
        }
        catch (Exception e) when (e is JsonException or InvalidCastException or FormatException)
        {
            YLog.Error(e, "A message of the room can't be read");
        }
        yield break;
    }

    /// <summary>Everybody's messages come by here.</summary>
    void Read(JToken message)
    {
        const string follow = "OnLudoFollowd";
        switch ((string)message["objectName"])
        {
            case "RC:TxtMsg" or "RC:ImgMsg" when OfRoom(message) is { IsOffline: false } said:
                OnReceivedChatMessage.Invoke(said);
                break;
            // One has seen oneself at once.
            case "QV:ActiveAction" when OfRoom(message) is { } acted && (!DataManager.IsMe(acted.SenderUserId) || acted.MsgVersion < 1 || acted.IsOffline):
                OnReceivedAnimMessage.Invoke(new(acted.SenderUserId, (string)message["content"]?["assetId"], (string)message["content"]?["nodeId"]));
                break;
            case "QV:LiveRoomInvite" when Invitation(message) is { IsSentSuccess: true, IsOffline: false } invited && !DataManager.IsMe(invited.SenderUserId):
                OnReceivedLiveRoomInvite.Invoke(invited);
                break;
            case "QV:ServerToUnityStatusIMMessage" when message["content"] is JObject content && (string)content["content"] is { Length: > 0 } text
                && JObject.Parse(text) is var status && (string)status["msgName"] == follow:
                OnUserFollow.Invoke(((string)status["data"]?["user_id"] ?? "", (string)status["data"]?["nickname"] ?? ""));
                break;
        }
    }

    /// <summary>Friends write to oneself alone: what they send is still a text.</summary>
    static ChatMessage Invitation(JToken message)
    {
        if (message["content"] is JValue { Value: string text })
        {
            message = message.DeepClone();
            message["content"] = JObject.Parse(text);
        }
        return message.ToObject<ChatMessage>();
    }

    /// <summary>Null for what was said elsewhere, or by somebody whom one doesn't want to hear.</summary>
    ChatMessage OfRoom(JToken message) =>
        Live.RoomInfo != null && (string)message["targetId"] == Live.RoomInfo.Gid && !Blocks((string)message["senderUserId"]) && message.ToObject<ChatMessage>() is { IsSentSuccess: true } said ? said : null;

    public bool Blocks(string uid) => Live.SelfMember?.MsgBlockedUid.Contains(uid) == true;

    /// <summary>For everybody in the room, oneself first.</summary>
    public void SendAnimMsg(string assetId, string nodeId)
    {
        if (Live.RoomInfo is not { } room)
            return;
        NativeManager.SendNativeService(ServiceConstant.UnityImService, "unitySendMessage", new IMAnimMsg
        {
            senderUerId = DataManager.GetMyUid(), targetId = room.Gid, conversationType = "group", messageType = "QV:ActiveAction", extendGid = room.RoomId, extendGroupType = RoomGroup,
            // What somebody did is nothing to read later.
            saveToDB = false, messageContent = Json.Write(new Dictionary<string, string> { ["assetId"] = assetId, ["nodeId"] = nodeId }),
        });
        OnReceivedAnimMessage.Invoke(new(DataManager.GetMyUid(), assetId, nodeId));
    }

    /// <summary>The phone enters the room's conversation; then the server tells how all stands.</summary>
    /// <param name="failed">The user has read why.</param>
    public void StartGroupConversation(Action failed = null)
    {
        var room = Live.RoomInfo;
        if (room == null)
            return;
        var parameters = new Dictionary<string, object>
        {
            ["gid"] = room.Gid, ["targetId"] = room.Gid, ["roomId"] = room.RoomId, ["extendGid"] = room.RoomId, ["extendGroupType"] = RoomGroup, ["scene"] = LudoGameConst.LudoBusinessId,
            ["roundId"] = mdu.Model.Turn?.RoundId, ["heartBeat"] = true, ["startGroupInTimer"] = true,
        };
        LudoGameDataSyncCtrl.LogStep("StartGroupConversation", Json.Write(parameters));
        NativeManager.SendNativeService(Conversation, "startGroupConversation", parameters)?.AddCallback(null, mdu.Life.Guard<ServiceBusCaller.RemoteError>(error =>
        {
            bool isOver = (int)error.code == 2;
            UIManager.Instance.ShowMessageWithKey(isOver ? "ludo_message_game_toast_over" : "global_toast_network_popup_error");
            if (isOver && Live.RoomInfo == room)
                OnRoomOver.Invoke();
            failed?.Invoke();
        }));
    }

    /// <summary>The phone needn't ask again whether one has come in.</summary>
    public static void StopGroupInTimer() => NativeManager.SendNativeService(Conversation, "stopGroupInTimer", null);

    public static void UpdateRoundId(string round)
    {
        var parameters = new Dictionary<string, string> { ["roundId"] = round };
        LudoGameDataSyncCtrl.LogStep(nameof(UpdateRoundId), Json.Write(parameters));
        NativeManager.SendNativeService(Conversation, "updateParams", parameters);
    }

    public void StopGroupConversation()
    {
        LudoGameDataSyncCtrl.LogStep(nameof(StopGroupConversation), "{}");
        NativeManager.SendNativeService(Conversation, "endGroupConversation", null);
        StopConference();
    }

    /// <summary>All that has been said here.</summary>
    /// <param name="mayAct">One's avatar can do something for the others.</param>
    /// <param name="page">From where it is opened.</param>
    public void ShowConversation(bool mayAct, string page) => NativeManager.SendNativeService(Conversation, "showGroupConversation", new Dictionary<string, object>
    {
        ["scene"] = LudoGameConst.LudoBusinessId, ["gid"] = Live.RoomInfo?.Gid ?? "", ["displayMicIcon"] = true, ["mute"] = IsMute, ["displayGiftIcon"] = false, ["displayEmojiIcon"] = mayAct,
        ["displayProfilePopOnItemClick"] = false,
        ["nicknameBg"] = Live.Members.ConvertAll(m => new Dictionary<string, string> { ["uid"] = m.Uid, ["color"] = ((LudoPlatformMgr.PlayerId)m.Player.PlayerSeats).GetHtmlString() }),
        ["analysis"] = new Dictionary<string, string> { ["page"] = page, ["card"] = "chat_record", ["room_id"] = Live.RoomId, ["homeowner_user_id"] = Live.HomeOwnerMember?.Uid ?? "" },
    });

    public static void HideConversation() => NativeManager.SendNativeService(Conversation, "hideGroupConversation", new Dictionary<string, string> { ["scene"] = LudoGameConst.LudoBusinessId });
}
