using System.Collections.Generic;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

// Statuses on the map.
namespace App.Data.Models;

public class KivStatusResultModel
{
    [JsonProperty("state_list")] public List<KivStatusModel> StatusList;
    [JsonProperty("u3d_domain")] public Dictionary<string, JToken> U3dDomain;
    [JsonProperty("contents")] public Dictionary<string, JToken> Contents;
}

public class KivStatusModel : BaseKivInfo
{
    [JsonProperty("user_id")] public string UserId;
    [JsonProperty("kiv_id")] public string KivId;
    [JsonProperty("kiv_version")] public string KivVersion;
    [JsonProperty("field_id")] public string FieldId;
    [JsonProperty("state_info")] public KivStateInfoModel StateInfo;
    [JsonProperty("u3d_domain")] public Dictionary<string, JToken> U3dDomain;
    [JsonProperty("contents")] public Dictionary<string, ContentItem> Contents;
}

public class ContentItem
{
    public string path;
}

public partial class KivStateInfoModel
{
    [JsonProperty("state_id")] public string StateId;
    [JsonProperty("state_index")] public string StateIndex;
    [JsonProperty("group_id")] public int StateGroupId;
    [JsonProperty("state_minuv")] public string StateMinUv;
    [JsonProperty("prop_id")] public string PropId;
    [JsonProperty("propObject_id")] public string PropObjectId;
    [JsonProperty("prop_minuv")] public string PropMinUv;
    [JsonProperty("expression_id")] public string ExpressionId;
    [JsonProperty("expression_minuv")] public string ExpressionMinUv;
    public List<string> AssetIdList;
    [JsonProperty("objectIdList")] public List<string> ObjectIdList;
}
