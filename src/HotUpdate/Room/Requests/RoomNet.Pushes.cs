/*
 * Sorts incoming instant messages and turns them into changes of the shown room or lines of its
 * chat. Both entry points pass through Guard, which checks the message's shape and catches errors.
 * Live messages go to Receive, which hands status pushes to ReceivePush, to be told apart by
 * msgName, and robot messages to ReceiveRobot; the offline entry leads to ReceiveChat. Changes
 * reach the screen through Store, the room's sync and Messenger broadcasts, while spoken lines end
 * in OnReceiveRoomChatInfo.
 */
using System;
using System.Collections;
using System.Globalization;
using System.Linq;
using System.Text;
using Newtonsoft.Json.Linq;
using static ServiceBusCaller;

// Instant messages for the room. Every receiver gets everybody's: what isn't the room's is passed by.
public partial class RoomNet
{
    const string
        StatusPush = "QV:ServerToUnityStatusIMMessage", GroupSilence = "QV:GroupSilence", AiBotMessage = "QV:AiBotMessage",
        TypingRobot = "230923124012010100000110";
    const int SpaceGroup = 6, Movement = 1;

    public IEnumerator OnRoomIMReceive(string action, JToken param, Result result)
    {
        // The whole message is handled in the coroutine's first step; nothing is waited for.
        Guard(param, false, Receive);
        yield break;
    }

    public IEnumerator OnRoomOfflineIMReceive(string action, JToken param, Result result)
    {
        Guard(param, true, ReceiveChat);
        yield break;
    }

    // An error would keep the message from the receivers behind this one.
    static void Guard(JToken param, bool mayBeOnItsWay, Action<string, JObject, JObject> receive)
    {
        try
        {
            // && binds before ||, so there are three ways past the status check: a chat message
            // where mayBeOnItsWay is set, no status at all, or a status that counts as sent. A
            // text still being sent thus gets through the offline entry but not through the live
            // one.
            if (param as JObject is { } message && (string)message["objectName"] is { Length: > 0 } kind && message["targetId"] != null
                && (mayBeOnItsWay && IsChat(kind) || message["sentStatus"] is not { } status || GlobalNet.IsSentStatus((string)status))
                && message["senderUserId"] != null && message["content"] is JObject content)
                receive(kind, message, content);
        }
        catch (Exception e)
        {
            YLog.Debug("room message: " + e);
        }
    }

    static bool IsChat(string kind) => kind is IMChatData.Type_Text or IMChatData.Type_Image;

    void Receive(string kind, JObject message, JObject content)
    {
        switch (kind)
        {
            case StatusPush when (string)content["content"] is { Length: > 0 } text:
                ReceivePush(Json.Read<JObject>(text));
                break;
            case GroupSilence:
                ProcessIMGroupSilenceAction(content);
                break;
            case AiBotMessage when message["messageId"] != null:
                ReceiveRobot(message, content);
                break;
        }
    }

    void ReceivePush(JObject push)
    {
        string here = Store.SpaceId, space = (string)push["spaceId"], data = push["data"] is { } value ? Json.TextOf(value) : "";
        // Where a case doesn't compare the space itself, the method it calls may do so from the
        // data. The photo wall and the deleted board are passed on with their space instead, so
        // listeners can tell which room is meant.
        switch ((string)push["msgName"])
        {
            case "UserSpaceOnTheFly" or "PoiSpaceOnTheFly":
                ProcessIMUserSpaceOnTheFly(push);
                break;
            case "ConsumeProps" or "ConsumePropsWeatherStick":
                ProcessIMConsumeProps(data, here);
                break;
            case "CancelConsumePropsWeatherStick":
                ProcessIMCancleConsumeProps(data, here);
                break;
            case "UpdateSpaceSubject":
                ProcessIMUpdateSpaceSubject(data);
                break;
            case "PropsImageBoard":
                ProcessIMPropsImageBoard(data, here, Store.RoomType, space);
                break;
            case "PropsDelImageBoard":
                ProcessPropsDelImageBoard(data, space);
                break;
            case "PropsPhotoWall" when Read<RoomPropContentMsg>(data) is { ObjectId: { } wall }:
                Messenger.Broadcast(MsgType.PhotoWallImageListRefresh, space, wall);
                break;
            case "MurmurChange" when space == here:
                ProcessMurmurChange(data);
                break;
            case "AddSpaceNote" when space == here:
                NoteDataModule.Receive(Read<NoteMsg>(data), here, isGone: false);
                break;
            case "DelSpaceNote" when space == here:
                NoteDataModule.Receive(Read<NoteMsg>(data), here, isGone: true);
                break;
        }
    }

    /// <summary>What the others in the room changed.</summary>
    void ProcessIMUserSpaceOnTheFly(JObject push)
    {
        if ((string)push["gzip_data"] is not { Length: > 0 } packed)
            return;
        // Caught here and not left to Guard, so that a broken change is logged as an error instead
        // of a debug line.
        try
        {
            CurrentSync?.RoomSyncPushProgress(Json.Read<UserSpaceOnTheFlyMsg>(CompressUtility.GZipDeCompress(packed)), true);
        }
        catch (Exception e)
        {
            YLog.Error(e, "live changes of a room");
        }
    }

    static void ProcessIMConsumeProps(string data, string here)
    {
        if (Read<RoomMessageConsumeProps>(data) is not { } prop || prop.SpaceId != here)
            return;
        // The server's text is compared with the names of the enum members, so renaming one of
        // them would stop its props from working.
        if (prop.FurnitureType == nameof(FURNITURETYPE.fireworks))
            PlayFirework(prop);
        else if (prop.FurnitureType == nameof(FURNITURETYPE.weatherstick))
            ChangeWeather(prop);
    }

    /// <summary>The same stick again lasts longer; another one takes its place.</summary>
    static void ChangeWeather(RoomMessageConsumeProps prop)
    {
        var stick = new WeatherStickInfo
        {
            asset_id = prop.AssetId, object_id = prop.ObjectId, owner_userid = prop.AvatarId, expire_time = prop.Expire_Time,
            asset_name_key = prop.asset_name_key,
        };
        // Without data for the room nothing can be recorded, but the stick is still created below.
        if (World.GetCRoomDataModuleData(prop.SpaceId)?.RoomDataModule?.PersonalRoomData is { } room)
        {
            room.current_server_time = prop.current_server_time;
            if (room.RoomInfo?.weather_stick is { } known)
            {
                // If stick A is known and A comes again, only its expiry time moves and no second
                // entity is made. If B comes, A is cancelled by its own id first, then B is
                // recorded and created.
                if (known.object_id == stick.object_id)
                {
                    known.expire_time = stick.expire_time;
                    return;
                }
                Messenger.Broadcast(MsgType.CancleCurWeatherStick, known.object_id, prop.SpaceId);
            }
            if (room.RoomInfo != null)
                room.RoomInfo.weather_stick = stick;
        }
        // After the record is written, so whoever hears CreateWeatherStick finds the new stick in
        // the room's data.
        RoomEntityFactory.CreateWeatherStickEntity(stick.object_id, prop.SpaceId, false);
        Messenger.Broadcast(MsgType.CreateWeatherStick);
    }

    static void ProcessIMCancleConsumeProps(string data, string here)
    {
        if (Read<RoomMessageCancleConsumeProps>(data) is { } prop && prop.SpaceId == here)
            Messenger.Broadcast(MsgType.CancleCurWeatherStick, prop.ObjectId, here);
    }

    static void ProcessIMUpdateSpaceSubject(string data)
    {
        if (Read<AccountMessage>(data) is not { } changed || Store.PersonalRoomData is not { } room || changed.FieldId != Store.SpaceId)
            return;
        room.RoomMeta.subject = changed.Subject;
        Messenger.Broadcast(MsgType.RoomSubjectUpdate);
    }

    static void ProcessIMPropsImageBoard(string data, string here, App.RoomType kind, string space)
    {
        // SceneType is the number of the room type written as text: a type with the value 2
        // matches "2", not its name.
        if (Read<RoomPropContentMsg>(data) is not { } board || space != here
            || board.SceneType != ((int)kind).ToString(CultureInfo.InvariantCulture))
            return;
        board.SpaceId = space;
        // Both broadcasts carry the same object, so a photo listener that changed it would change
        // it for the text listeners, too.
        Messenger.Broadcast(MsgType.RoomPhotoBoardContentUpdateMessage, board);
        Messenger.Broadcast(MsgType.RoomTextBoardContentUpdateMessage, board);
    }

    static void ProcessPropsDelImageBoard(string data, string space)
    {
        if (Read<RoomPropContentMsg>(data) is not { } board)
            return;
        board.SpaceId = space;
        Messenger.Broadcast(MsgType.RoomPhotoBoardContentDeleteMessage, board);
        Messenger.Broadcast(MsgType.RoomTextBoardContentDeleteMessage, board);
    }

    static void ProcessIMGroupSilenceAction(JObject content)
    {
        // Only the chat group of the current room is touched, and only if its chat is known.
        // "open_silence" with a time of 600 sets 600; a missing time, or any other action, sets 0.
        if ((int?)content["group_type"] == SpaceGroup && Store is { CurChatRoomGroupID: { } group } room
            && room.CurChatInfo.TryGetValue(group, out var chat) && chat.CurChatMsg is { } state)
            state.forbidden_time = (string)content["action"] == "open_silence" ? (long?)content["time"] ?? 0 : 0;
    }

    /// <summary>
    /// messageId is cast to a plain int, which throws when it is missing, so callers check for it
    /// first.
    /// </summary>
    static IMChatData MessageOf(JObject message, JObject content, string type) => new()
    {
        targetId = (string)message["targetId"], senderUserId = (string)message["senderUserId"], sentStatus = (string)message["sentStatus"],
        messageId = (int)message["messageId"], messageType = type, allContent = content,
    };

    void ReceiveChat(string kind, JObject message, JObject content)
    {
        if (message["messageId"] == null || !IsChat(kind))
            return;
        var said = MessageOf(message, content, kind);
        if (kind == IMChatData.Type_Image)
        {
            if (said.sentStatus == null)
                return;
            (said.mMediaUrl, said.mThumUri) = ((string)content["imageUri"], (string)content["mThumUri"]);
            // Of others it would name a file of this device.
            said.localPath = DataManager.IsMe(said.senderUserId) ? (string)content["mLocalPath"] : null;
            OnReceiveRoomChatInfo(said);
            return;
        }
        said.content = (string)content["content"];
        OnReceiveRoomChatInfo(said);
        // A null among the mentioned ids is what calls for the robot's typing line. Without any
        // mention the chain gives null, which isn't true either, and the text stands alone.
        if (Json.Read<IMChatMentionedInfo>(content)?.mentionedInfo?.userIdList?.Contains(null) != true)
            return;
        // A second object, as the first has already been handed over. It goes out after the text,
        // so the typing line follows what was said.
        var typing = MessageOf(message, content, kind);
        (typing.senderUserId, typing.sentStatus, typing.content) = (null, IMChatData.SENDING, "In input");
        (typing.aiBotActionType, typing.aiBotActionId) = (IMChatAIBotActionType.Typing, TypingRobot);
        OnReceiveRoomChatInfo(typing);
    }

    /// <summary>A robot says something, or moves instead.</summary>
    void ReceiveRobot(JObject message, JObject content)
    {
        string action = (string)content["action_id"];
        var said = Json.Read<AIBotChatContentData>(content);
        var text = new StringBuilder();
        if (Json.Read<IMChatAIBotMentionedInfo>(content)?.mentionedInfo is { userIdList.Count: > 0 } mentioned)
            text.Append('@').Append(mentioned.mentionedContent).Append(' ');
        foreach (var part in said.content_data)
        {
            // One movement part turns the whole message into an animation: text gathered before it
            // is dropped and no chat line appears.
            if (part.content_type == Movement)
            {
                Messenger.Broadcast(MsgType.AiBotAnimPlay,
                    new IMChatAiBotActionData { actionId = action, actionType = IMChatAIBotActionType.Normal }, Store.SpaceId);
                return;
            }
            text.Append(part.content);
        }
        var param = Read<AIBotChatParamData>(said.param);
        var line = MessageOf(message, content, IMChatData.Type_Text);
        (line.aiBotActionId, line.aiBotActionType, line.aiBotActionFrom) = (action, IMChatAIBotActionType.Normal, param?.action_from);
        // Counts from 1 up are kept, so 3 stays 3; 0, a negative number or missing param data all
        // become -1.
        line.repeat_times = param?.repeat_times >= 1 ? param.repeat_times : -1;
        line.content = text.ToString();
        OnReceiveRoomChatInfo(line);
    }
}
