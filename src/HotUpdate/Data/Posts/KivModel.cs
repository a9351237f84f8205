using System.Collections.Generic;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

// Things that users place on the map.
namespace App.Data.Models;

public class KivModel
{
    [JsonProperty("user_id")] public string UserId;
    [JsonProperty("nickname")] public string NickName;
    [JsonProperty("profile")] public string Profile;
    [JsonProperty("relationship")] public string Relationship = "self";
    [JsonProperty("lon")] public string Lon;
    [JsonProperty("lat")] public string Lat;
    [JsonProperty("kiv_owner_type")] public int KivOwnerType = 1;
    [JsonProperty("relate_kiv_target")] public string RelateKivId;
    [JsonProperty("kiv_id")] public string KivId;
    [JsonProperty("kiv_version")] public string KivVersion;
    [JsonProperty("bind")] public KivBindModel Bind;
    [JsonProperty("relate_content")] public List<KivInfoModel> RelateContents;
    [JsonProperty("kiv_stat")] public KivStatModel KivStat;
    [JsonProperty("ar_anchor_info")] public ARAnchorModel ARAnchor;
    [JsonProperty("create_time")] public string CreateTime;
    [JsonProperty("has_open_ar")] public string IsOnLine;
    public BaseKivInfo HeadModel;
    public BaseKivInfo StatusModel;
}

public class KivListModel
{
    [JsonProperty("kivs")] public List<KivModel> Kivs;
}

public class KivBindModel
{
    [JsonProperty("bind1")] public List<KivInfoModel> Bind1;
    [JsonProperty("bind2")] public List<KivInfoModel> Bind2;
}

public class KivInfoModel
{
    [JsonProperty("type")] public KivDataType Type;
    [JsonProperty("id")] public string Id;
    [JsonProperty("type_data")] public Dictionary<string, JToken> TypeData;
}

public class KivStatModel
{
    [JsonProperty("meet_num")] public int MeetNum;
    [JsonProperty("accept_num")] public int AcceptNum;
    [JsonProperty("transmit_num")] public int TransmitNum;
}

public class BaseKivInfo : IKivInfo
{
    public KivDataType DataType;
    public string ID;
}
