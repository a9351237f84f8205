/*
 * Holds the JSON shapes of a room's bubbles and murmurs, both for the list that fills
 * RoomMessageBubbleModel and for its single pushes. BubbleId and MutterId are the keys by which
 * that model finds an entry again. The isIM flag is kept out of the JSON and is set by the model
 * on pushed murmurs.
 */
using System.Collections.Generic;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

// What visitors leave in a room.
namespace App.Data.Models;

public class RoomMessageMsg
{
    /// <summary>
    /// Null when the JSON has no such list; InitRoomMessageData then takes it as empty.
    /// </summary>
    [JsonProperty("bubble_list")] public List<RoomMessageBubbleItem> BubbleItems;
    [JsonProperty("mutter_list")] public List<RoomMutterItemData> MutterItems;
}

public class RoomMessageBubbleItem
{
    /// <summary>
    /// Two objects with the same id count as the same bubble, whatever their other fields hold.
    /// </summary>
    [JsonProperty("bubble_id")] public string BubbleId;
    [JsonProperty("content")] public string Content;
    [JsonProperty("userid")] public string UserId;
    [JsonProperty("audit_business_id")] public string AuditBusinessId;
}

/// <summary>A murmur: a short text at one of the room's things.</summary>
public class RoomMutterItemData
{
    [JsonProperty("mutter_id")] public string MutterId;
    [JsonProperty("content")] public string Content;
    [JsonProperty("userid")] public string UserId;
    /// <summary>
    /// Values are raw tokens, so each may be text, a number or a nested object, and the reader must
    /// check which.
    /// </summary>
    [JsonProperty("content_client")] public Dictionary<string, JToken> ContentClient;
    [JsonProperty("expire_at")] public long ExpireAt;
    [JsonProperty("object_id")] public string ObjectId;
    [JsonProperty("file_path")] public string FilePath;
    [JsonProperty("asset_id")] public string AssetId;
    [JsonProperty("nickname")] public string Nickname;
    [JsonProperty("profile")] public string Profile;
    /// <summary>
    /// Three levels of text keys lead to a text, and the maps for the other platforms have the same
    /// shape. A platform that the JSON leaves out stays null.
    /// </summary>
    [JsonProperty("contents_ios")] public Dictionary<string, Dictionary<string, Dictionary<string, string>>> Contents_ios;
    [JsonProperty("contents_android")] public Dictionary<string, Dictionary<string, Dictionary<string, string>>> Contents_android;
    [JsonProperty("contents_mac")] public Dictionary<string, Dictionary<string, Dictionary<string, string>>> Contents_mac;
    [JsonProperty("contents_windows")] public Dictionary<string, Dictionary<string, Dictionary<string, string>>> Contents_windows;
    [JsonProperty("audit_business_id")] public string AuditBusinessId;
    [JsonProperty("content_extra")] public Dictionary<string, string> Content_extra;

    /// <summary>It came as an instant message.</summary>
    [JsonIgnore] public bool isIM;
}
