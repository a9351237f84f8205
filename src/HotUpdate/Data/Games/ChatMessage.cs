/*
 * Holds one conversation message as Json.NET reads it, with delivery data on ChatMessage and the
 * body and sender on Content. Reading fills the properties by their JSON keys, and the SentStatus
 * setter turns numeric statuses into words on the way in. The JsonIgnore properties are worked out
 * on each call from what was read, so they follow later changes and aren't written out. IsMe also
 * needs the signed-in user's id from DataManager.
 */
using Newtonsoft.Json;

namespace LiveRooms;

/// <summary>A message of a game room's or voice room's conversation, as the host hands it on.</summary>
public class ChatMessage
{
    /// <summary>
    /// Holds the word after the setter's translation, never "10", "20" or "30", which the two
    /// IsSent checks rely on.
    /// </summary>
    string sentStatus;

    [JsonProperty("UId")] public string UId { get; set; }
    [JsonProperty("canIncludeExpansion")] public bool CanIncludeExpansion { get; set; }
    [JsonProperty("objectName")] public string ObjectName { get; set; }
    [JsonProperty("content")] public Content Content { get; set; }
    [JsonProperty("conversationType")] public string ConversationType { get; set; }
    [JsonProperty("expansion")] public Expansion Expansion { get; set; }
    [JsonProperty("extra")] public string Extra { get; set; }
    [JsonProperty("hasChanged")] public bool HasChanged { get; set; }
    [JsonProperty("isEmptyContent")] public bool IsEmptyContent { get; set; }
    [JsonProperty("isOffLine")] public bool IsOffline { get; set; }
    [JsonProperty("mayHasMoreMessagesBefore")] public bool MayHasMoreMessagesBefore { get; set; }
    [JsonProperty("messageConfig")] public MessageConfig MessageConfig { get; set; }
    [JsonProperty("messageDirection")] public string MessageDirection { get; set; }
    [JsonProperty("messageId")] public long MessageId { get; set; }
    [JsonProperty("pushMark")] public long PushMark { get; set; }
    [JsonProperty("readTime")] public long ReadTime { get; set; }
    [JsonProperty("receivedTime")] public long ReceivedTime { get; set; }
    [JsonProperty("senderUserId")] public string SenderUserId { get; set; }

    /// <summary>Some hosts say it in numbers.</summary>
    [JsonProperty("sentStatus")]
    public string SentStatus
    {
        get => sentStatus;
        // Json.NET hands a JSON number to a string property as text, so 30 and "30" both become
        // "SENT". Words, unknown codes and null pass through unchanged.
        set => sentStatus = value switch { "10" => "SENDING", "20" => "FAILED", "30" => "SENT", _ => value };
    }

    [JsonProperty("sentTime")] public long SentTime { get; set; }
    [JsonProperty("targetId")] public string TargetId { get; set; }
    [JsonProperty("msgVersion")] public long MsgVersion { get; set; }

    [JsonIgnore] public bool IsImage => ObjectName == "RC:ImgMsg";
    /// <summary>
    /// Goes by the sender inside the content, not by SenderUserId, so a message without content or
    /// user info counts as somebody else's.
    /// </summary>
    [JsonIgnore] public bool IsMe => Content?.UserInfo != null && Content.UserInfo.Id == DataManager.GetMyUid();
    [JsonIgnore] public bool IsSentSuccess => SentStatus == "SENT";
    /// <summary>
    /// While the status is "SENDING" or unknown, this and IsSentSuccess are both false, so neither
    /// is the opposite of the other.
    /// </summary>
    [JsonIgnore] public bool IsSentFailed => SentStatus == "FAILED";
    [JsonIgnore] public string GroupId => TargetId;
}

public class Content
{
    [JsonProperty("content")] public string MessageContent { get; set; }
    [JsonProperty("baseExtra")] public string BaseExtra { get; set; }
    [JsonProperty("declassTime")] public long DeclassTime { get; set; }
    [JsonProperty("isDeclass")] public bool IsDeclass { get; set; }

    /// <summary>Of an invitation.</summary>
    [JsonProperty("roomId")] public string RoomId { get; set; }

    /// <summary>
    /// User reads and writes this same property, so either key fills it.
    /// </summary>
    [JsonProperty("userInfo")] public UserInfo UserInfo { get; set; }

    /// <summary>The same under another name.</summary>
    [JsonProperty("user")] public UserInfo User { get => UserInfo; set => UserInfo = value; }

    [JsonProperty("name")] public string Name { get; set; }
    [JsonProperty("imageUri")] public string ImageUri { get; set; }
    [JsonProperty("localPath")] public string LocalPath { get; set; }
    [JsonProperty("isFull")] public bool IsFull { get; set; }
    [JsonProperty("extra")] public string Extra { get; set; }
    [JsonProperty("isBurnAfterRead")] public bool IsBurnAfterRead { get; set; }
    [JsonProperty("burnDuration")] public long BurnDuration { get; set; }
}

public class UserInfo
{
    [JsonProperty("id")] public string Id { get; set; }
    [JsonProperty("name")] public string Name { get; set; }
    [JsonProperty("profile")] public string Profile { get; set; }
}

/// <summary>
/// Has no members, so by default Json.NET skips whatever keys the JSON object holds.
/// </summary>
public class Expansion;

public class MessageConfig
{
    [JsonProperty("disableNotification")] public bool DisableNotification { get; set; }
}
