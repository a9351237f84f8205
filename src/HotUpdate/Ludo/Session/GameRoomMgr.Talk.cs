/*
 * Connects the room's texts, avatar actions and voice with the host app. HearTalk must be called
 * first, as it registers the handlers for all that comes in. Written messages go through
 * OnIMReceive to Read, which picks the signal to raise; volume reports go through OnVoice.
 * UpdateConference opens the voice conference according to how many people are in the room, and
 * StopConference closes it together with the microphone. The flags about the conference change
 * when the host answers, so a request under way is remembered separately.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Kivoro.Liveroom.Protobuf.IMRoomGameInfoSync;
using Kivoro.Liveroom.Protobuf.IMRoomGameSelfJoin;
using Kivoro.Liveroom.Protobuf.IMRoomGameUserQuit;
using LiveRooms;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace KivoroGame;

/// <summary>An animation that a member's avatar does for everybody.</summary>
public readonly record struct RoomAction(string Uid, string AssetId, string NodeId);

// What is said and done in the room, in writing, aloud and with hands and feet.
public partial class GameRoomMgr
{
    const string Live = "LiveService", LiveToUnity = "LiveToUnityService";
    const int VolumeInterval = 300;

    /// <summary>
    /// isConference and isAmongOthers are set when the host confirms a start; isStarting covers the
    /// time between request and answer. isAmongOthers tells that the running conference was begun
    /// with somebody else there.
    /// </summary>
    bool isConference, isStarting, isAmongOthers;

    /// <summary>By members whom one wants to read.</summary>
    public Signal<ChatMessage> OnReceivedChatMessage { get; } = new();

    public Signal<RoomAction> OnReceivedAnimMessage { get; } = new();

    /// <summary>Into another room.</summary>
    public Signal<ChatMessage> OnReceivedLiveRoomInvite { get; } = new();

    /// <summary>Who speaks how loud, from 0 to 1.</summary>
    public Signal<IReadOnlyList<(string Uid, float Volume)>> OnUserVoiceVolume { get; } = new();

    /// <summary>Who follows oneself from now on: id and name.</summary>
    public Signal<(string Uid, string Name)> OnUserFollow { get; } = new();

    /// <summary>One's own microphone. It stays so from the room into the round.</summary>
    public bool IsMute { get; private set; } = true;

    /// <summary>
    /// Only a known ban or a known muzzle forbids it: with no SelfMember or no avatar info yet,
    /// both tests pass.
    /// </summary>
    public bool MayTalk => mdu.Model.LudoLiveRoomInfo.SelfMember is not { IsBan: true } && DataManager.GetMyAvatarInfo()?.accountState != AccountState.Muzzled;

    public void HearTalk()
    {
        mdu.Life.HearMessages(ImType.LudoGame, OnIMReceive);
        mdu.Life.Serve(LiveToUnity, OnVoice);
        // After a reconnect the phone has to enter the room's conversation again.
        mdu.Life.HearHost("kIMReconnectSuccessStr", _ => StartGroupConversation());
        mdu.Life.OnEnd(StopConference);
        mdu.GameDataSyncCtrl.Hear(mdu.Life, told =>
        {
            switch (told)
            {
                case IMRoomGameUserJoinMsg or IMRoomGameInfoSyncMsg:
                    UpdateConference();
                    break;
                // Somebody else's leaving matches no case, so the conference goes on for those who
                // remain.
                case IMRoomGameUserQuitMsg left when DataManager.IsMe(left.QuitUid):
                    StopConference();
                    break;
            }
        });
    }

    IEnumerator OnIMReceive(string action, JToken message, ServiceBusCaller.Result result)
    {
        try
        {
            // Unreadable JSON or a value of the wrong type costs only this one message: it is
            // logged and dropped. Other exceptions pass through.
            Read(message);
        }
        catch (Exception e) when (e is JsonException or InvalidCastException or FormatException)
        {
            YLog.Error(e, "A message of the room can't be read");
        }
        // Nothing is waited for; the statement makes the method the iterator that its signature
        // promises.
        yield break;
    }

    /// <summary>Everybody's messages come by here.</summary>
    void Read(JToken message)
    {
        const string follow = "OnLudoFollowd";
        switch ((string)message["objectName"])
        {
            // OfRoom gives null for a message to ignore, so the pattern fails and no signal is
            // raised. Texts and pictures that arrive as offline ones are dropped too.
            case "RC:TxtMsg" or "RC:ImgMsg" when OfRoom(message) is { IsOffline: false } said:
                OnReceivedChatMessage.Invoke(said);
                break;
            // One has seen oneself at once.
            case "QV:ActiveAction" when OfRoom(message) is { } acted && !(DataManager.IsMe(acted.SenderUserId) && acted.MsgVersion > 0):
                // One's own action gets here only with a MsgVersion of 0 or less; with a higher
                // one it was already raised in SendAnimMsg. Offline actions are let through,
                // unlike texts.
                OnReceivedAnimMessage.Invoke(new(acted.SenderUserId, (string)message["content"]?["assetId"], (string)message["content"]?["nodeId"]));
                break;
            // An invitation needn't be addressed to this room, so it is converted directly instead
            // of going through OfRoom.
            case "QV:LiveRoomInvite" when message.ToObject<ChatMessage>() is { IsSentSuccess: true, IsOffline: false } invited && !DataManager.IsMe(invited.SenderUserId):
                OnReceivedLiveRoomInvite.Invoke(invited);
                break;
            // The status is JSON written as a string inside content, hence the second parse.
            // Should that fail, OnIMReceive catches it.
            case "QV:ServerToUnityStatusIMMessage" when message["content"] is JObject content && (string)content["content"] is { Length: > 0 } text
                && JObject.Parse(text) is var status && (string)status["msgName"] == follow:
                OnUserFollow.Invoke(((string)status["data"]?["user_id"] ?? "", (string)status["data"]?["nickname"] ?? ""));
                break;
        }
    }

    /// <summary>Null for what was said elsewhere, or by somebody whom one doesn't want to hear.</summary>
    ChatMessage OfRoom(JToken message)
    {
        var room = mdu.Model.LudoLiveRoomInfo;
        // The message is converted to a ChatMessage only after the room, the target and the sender
        // have passed, so messages from elsewhere cost little. One that wasn't sent successfully
        // gives null as well.
        return room.RoomInfo != null && (string)message["targetId"] == room.RoomInfo.Gid && !Blocks((string)message["senderUserId"]) && message.ToObject<ChatMessage>() is { IsSentSuccess: true } said ? said : null;
    }

    /// <summary>
    /// With no SelfMember the comparison is null == true, which is false: nobody is blocked.
    /// </summary>
    public bool Blocks(string uid) => mdu.Model.LudoLiveRoomInfo.SelfMember?.MsgBlockedUid.Contains(uid) == true;

    /// <summary>For everybody in the room, oneself first.</summary>
    public void SendAnimMsg(string assetId, string nodeId)
    {
        if (mdu.Model.LudoLiveRoomInfo.RoomInfo is not { } room)
            return;
        NativeUtil.SendMessageByTargetId(room.Gid, new Dictionary<string, string> { ["assetId"] = assetId, ["nodeId"] = nodeId }, "QV:ActiveAction", "group");
        // Raised without waiting for the message to come back; Read skips the returning copy by
        // its MsgVersion, or the avatar would act twice.
        OnReceivedAnimMessage.Invoke(new(DataManager.GetMyUid(), assetId, nodeId));
    }

    IEnumerator OnVoice(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        // Volumes come as whole percent: 45 becomes .45. Blocked members are left out, and other
        // actions are ignored.
        if (request.action == "onUserVoiceVolume" && JObject.Parse(Json.TextOf(request.param))["data"] is JArray told)
            OnUserVoiceVolume.Invoke([.. told.Select(one => ((string)one["uid"], (int)one["volume"] / 100f)).Where(one => !Blocks(one.Item1))]);
        yield break;
    }

    /// <summary>Begins with oneself, and once more with the first one who could listen.</summary>
    void UpdateConference()
    {
        // Includes oneself, so 1 means alone. Bots can't listen and don't count.
        int people = mdu.Model.LudoLiveRoomInfo.Members.Count(m => !m.UserInfo.IsBot);
        if (people < 1)
            StopConference();
        bool hasOthers = people > 1;
        // && binds before ||. A conference begun alone passes once when a second person comes and
        // is started again with enterRoom; when a third comes, isAmongOthers is true and it
        // returns.
        if (people < 1 || isStarting || isConference && (isAmongOthers || !hasOthers))
            return;
        // Set before sending, since more member messages may come before the answer and each of
        // them calls this method.
        isStarting = true;
        var parameters = new Dictionary<string, object> { ["type"] = 1, ["enterRoom"] = hasOthers, ["startLocalAudio"] = !IsMute, ["volumeInterval"] = VolumeInterval };
        // StopConference does nothing before a first start is confirmed, so somebody who leaves in
        // that time is caught in the success callback. A failed start only clears isStarting, and
        // the next member message tries again.
        NativeManager.SendNativeService(Live, "startConference", parameters)?.AddCallback(
            _ =>
            {
                (isStarting, isConference, isAmongOthers) = (false, true, hasOthers);
                // Whoever has left meanwhile has no open microphone.
                if (mdu.Life.HasEnded || mdu.Model.LudoLiveRoomInfo.RoomInfo == null)
                    StopConference();
            },
            _ => isStarting = false);
    }

    public void StopConference()
    {
        // Several events can end the conference, such as leaving and the end of the life; only the
        // first sends the request.
        if (!isConference)
            return;
        isConference = isAmongOthers = false;
        // The next conference reads IsMute for startLocalAudio, so it begins with the microphone
        // closed.
        IsMute = true;
        NativeManager.SendNativeService(Live, "stopConference", null);
    }

    /// <param name="then">Whether one is heard now.</param>
    public void MuteAudio(bool isMute, Action<bool> then)
    {
        // Closing the microphone is allowed to everybody; only opening it needs MayTalk.
        if (!isMute && !MayTalk)
        {
            UIManager.Instance.ShowMessageWithKey("global_security_toast_mineaccout_muted");
            then(false);
            return;
        }
        // IsMute follows the host's answer, not the request, so until then it keeps its old value.
        NativeManager.SendNativeService(Live, "muteAudio", new Dictionary<string, bool> { ["mute"] = isMute })?.AddCallback(
            mdu.Life.Guard<JToken>(_ =>
            {
                IsMute = isMute;
                then(!isMute);
            }),
            mdu.Life.Guard<ServiceBusCaller.RemoteError>(_ =>
            {
                // After an error the microphone counts as closed, whichever way it was to be
                // switched.
                IsMute = true;
                UIManager.Instance.ShowMessageWithKey("ludo_roompage_toast_nomicrophone");
                then(false);
            }));
    }

    /// <summary>The host's own bar: what is written there goes to everybody in the room.</summary>
    public void OpenKeyBoard()
    {
        const int longest = 600, room = 3;
        if (!MayTalk)
        {
            UIManager.Instance.ShowMessageWithKey("global_security_toast_mineaccout_muted");
            return;
        }
        // Without a room there is no group to write to, so no bar opens. The host gets the limits
        // of 1 to 600 for the length.
        if (mdu.Model.LudoLiveRoomInfo.RoomInfo is { } info)
            NativeServiceUtil.ShowInput(new() { businessId = "Ludo", page = "LudoGameScene", groupId = info.Gid, extendGid = info.RoomId, extendGroupType = room, minLength = 1, maxLength = longest });
    }

    public static void CloseKeyBoard() => NativeServiceUtil.HideInput(new() { businessId = "Ludo", page = "LudoGameScene" });

    /// <summary>All that has been said here.</summary>
    public void ShowConversation()
    {
        var room = mdu.Model.LudoLiveRoomInfo;
        // Works without a room too, with an empty gid. Each member's name gets the colour of their
        // seat, cut to the first 7 characters of its hex text.
        NativeManager.SendNativeService("IMConversationService", "showGroupConversation", new Dictionary<string, object>
        {
            ["scene"] = "Ludo", ["gid"] = room.RoomInfo?.Gid ?? "", ["displayMicIcon"] = true, ["mute"] = IsMute, ["displayEmojiIcon"] = false,
            ["nicknameBg"] = room.Members.ConvertAll(m => new Dictionary<string, string> { ["uid"] = m.Uid, ["color"] = LudoGameSettlementCard.ColourOf(m.Player.PlayerSeats).ToHex()[..7] }),
        });
    }

    public static void HideConversation() => NativeManager.SendNativeService("IMConversationService", "hideGroupConversation", new Dictionary<string, string> { ["scene"] = "Ludo" });
}
