/*
 * Shapes the text in PostModel.StateData; PostModelProxy takes name key, thumbnail and animations
 * from it.
 */
using System.Collections.Generic;
using Newtonsoft.Json;

// The state_data of a post: what the avatar plays.
namespace App.Data.Models;

public class PostStateModel
{
    [JsonProperty("state_image_url")] public string StateImageUrl;
    [JsonProperty("show_name_key")] public string ShowNameKey;
    [JsonProperty("thumb_path")] public string ThumbPath;
    [JsonProperty("anim_info")] public PostAnimItemModel[] AnimInfos;
}

public class PostAnimItemModel
{
    /// <summary>
    /// AssetId and Index have no attributes, so their own names serve as JSON keys.
    /// </summary>
    public string AssetId;
    public int Index;
    [JsonProperty("inner_content")] public Dictionary<string, string> Contents;
    [JsonProperty("object_id")] public string ObjectId;
    [JsonProperty("object_type")] public int ObjectType;
}
