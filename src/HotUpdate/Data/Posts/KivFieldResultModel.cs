using System.Collections.Generic;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

// Fields where users meet around a prop.
namespace App.Data.Models;

public partial class KivFieldResultModel : BaseKivInfo
{
    [JsonProperty("lon")] public string Lon;
    [JsonProperty("lat")] public string Lat;
    [JsonProperty("userid")] public string UserId;
    [JsonProperty("kiv_id")] public string KivId;
    [JsonProperty("kiv_version")] public string KivVersion;
    [JsonProperty("field_type")] public string FieldType;
    [JsonProperty("field_id")] public string FieldID;
    [JsonProperty("nickname")] public string FieldNickName;
    [JsonProperty("subject")] public string FieldTheme;
    [JsonProperty("object_id")] public string FieldAssetId;
    [JsonProperty("state_info")] public ArSimpleFileStatInfo StateInfo;
    [JsonProperty("user_pos_info")] public Dictionary<string, Dictionary<string, string>> UserPosInfos;
    [JsonProperty("field_user_list")] public List<FieldUserModel> FieldUserList;
    [JsonProperty("u3d_domain")] public Dictionary<string, JToken> U3dDomain;
    [JsonProperty("contents")] public Dictionary<string, ContentItem> Contents;
    [JsonIgnore] public string fieldChatId;
    [JsonIgnore] public bool IsClosed;
    [JsonIgnore] public int mute;
}

public class FieldUserModel
{
    [JsonProperty("userid")] public string FieldUserId;
    [JsonProperty("kiv_id")] public string KivId;
    [JsonProperty("kiv_version")] public string KivVersion;
    [JsonProperty("field_type")] public string FieldType;
    [JsonProperty("field_id")] public string FieldID;
    [JsonProperty("is_stare")] public int IsStare;
    [JsonProperty("state_info")] public ArSimpleFileStatInfo StateInfo;
    [JsonProperty("object_list")] public List<FieldUserPropItemVo> PropList;
}

public class FieldUserPropItemVo
{
    [JsonProperty("object_id")] public string ObjectId;
    [JsonProperty("asset_id")] public string AssetId;
    public int AniIndex;
}

public class GreetModel
{
    [JsonProperty("userId")] public string UserId;
    [JsonProperty("nickName")] public string NickName;
    [JsonProperty("propId")] public string PropId;
    [JsonProperty("count")] public int Count;
}

public class CollectModel
{
    [JsonProperty("relation_status")] public int RelationStatus;
    [JsonProperty("be_relation_status")] public int BeRelationStatus;
}
