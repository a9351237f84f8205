using Newtonsoft.Json;

// What rooms are told by messages and by the phone app.
namespace App.Data.Models;

/// <summary>Something from a bag was used up in a room.</summary>
public class RoomMessageConsumeProps
{
    [JsonProperty("spaceId")] public string SpaceId;

    /// <summary>The name of a <see cref="FURNITURETYPE"/>.</summary>
    [JsonProperty("furnitureType")] public string FurnitureType;
    [JsonProperty("assetId")] public string AssetId;
    [JsonProperty("objectId")] public string ObjectId;
    [JsonProperty("avatarId")] public string AvatarId;
    public Cells Position;
    public FaceDirection Direction;
    public ObjRotation Rotation;

    // Both on the server's clock.
    [JsonProperty("expireTime")] public long Expire_Time;
    [JsonProperty("currentServerTime")] public long current_server_time;

    /// <summary>Of the text that names it.</summary>
    [JsonProperty("assetNameKey")] public string asset_name_key;
}

public class RoomMessageCancleConsumeProps
{
    [JsonProperty("spaceId")] public string SpaceId;
    [JsonProperty("assetId")] public string AssetId;
    [JsonProperty("objectId")] public string ObjectId;
}

/// <summary>A line that opened the room.</summary>
public class RoomMessageChatInSpace
{
    [JsonProperty("spaceId")] public string SpaceId;
    [JsonProperty("senderUserId")] public string SenderUserId;
    [JsonProperty("content")] public string Content;

    // Where the sender stands who isn't there.
    public Cells Position;
    public FaceDirection Direction = FaceDirection.FaceY;
    public ObjRotation Rotation = ObjRotation.Turn1;
}

public class RoomMateRequestIMData
{
    public string applyUserId, spaceId, targetUserId;
}

public class RoomGrowthIMData
{
    public string spaceId, targetUserId;
}

/// <summary>A room's motto has changed.</summary>
public class AccountMessage
{
    [JsonProperty("space_id")] public string FieldId;
    [JsonProperty("subject")] public string Subject;
}
