/*
 * Carries what is set on a room's props, and the answers to listing, updating and removing it, in
 * the shape Json.NET reads and writes. The JsonProperty names are the wire format: a C# field may
 * be renamed, its attribute may not.
 */
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json;

namespace App.Data.Models;

/// <summary>What people put on boards, frames and screens.</summary>
public class RoomPropContentMsg
{
    [JsonProperty("object_id")] public string ObjectId;

    /// <summary>A picture's address, or a text.</summary>
    [JsonProperty("content")] public string Content;

    /// <summary>Written by the program that set the content.</summary>
    [JsonProperty("content_client")] public Dictionary<string, object> ClientContent;
    [JsonProperty("content_extra")] public Dictionary<string, object> ExtraContent;
    [JsonProperty("audit_business_id")] public string AuditBusinessId;
    [JsonProperty("content_title")] public string ContentTitle;
    [JsonProperty("scene_type")] public string SceneType;
    [JsonProperty("space_id")] public string SpaceId;
    [JsonProperty("update_at")] public float UpdateAt;
    [JsonProperty("music_info")] public List<MusicDetail> MusicInfos;

    /// <summary>
    /// Null when the list is null or empty. JsonIgnore keeps this derived value from being written
    /// beside music_info.
    /// </summary>
    [JsonIgnore] public MusicDetail MusicInfo => MusicInfos?.FirstOrDefault();
}

public class RoomPropContentResultMsg
{
    [JsonProperty("list")] public List<RoomPropContentMsg> ContentList;
}

public class RoomPropContentUpdateResultMsg
{
    [JsonProperty("audit_business_id")] public string AuditBusinessId;
}

/// <summary>
/// Has no members, so Json.NET by default skips whatever the reply holds.
/// </summary>
public class RoomPropContentRemoveResultMsg;
