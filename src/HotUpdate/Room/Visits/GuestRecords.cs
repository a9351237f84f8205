using System;
using System.Collections.Generic;
using Newtonsoft.Json;

/// <summary>A visit from which there are photos.</summary>
public class GuestScrollItem
{
    const int Minute = 60, Hour = 3600, MostMinutes = 59;

    [JsonProperty("visit_id")] public int VisitId;
    [JsonProperty("userid")] public string UserId;
    [JsonProperty("nickname")] public string Name = "";
    [JsonProperty("profile")] public string PortraitUrl;

    /// <summary>Seconds ago.</summary>
    [JsonProperty("visit_time")] public long VisitTime;

    [JsonProperty("unread_num")] public int UnreadNum;
    [JsonProperty("moment")] public GuestImageScrollList GuestImageScrollList;
    [JsonProperty("moments_num")] public int MomentsNum;

    [JsonIgnore] public List<GuestImageScrollItem> Photos => (GuestImageScrollList ??= new()).GuestImageScrollItem ??= [];

    /// <summary>As friends call them, else as they call themselves.</summary>
    [JsonIgnore] public string ShownName => DataManager.GetName(UserId) is { Length: > 0 } known ? known : Name;

    /// <summary>How long ago, in whole hours or minutes.</summary>
    public (long Number, bool IsHours) Ago() => VisitTime >= Hour ? ((VisitTime + Hour - 1) / Hour, true) : (Math.Min((VisitTime + Minute - 1) / Minute, MostMinutes), false);
}

public class GuestImageScrollList
{
    [JsonProperty("list")] public List<GuestImageScrollItem> GuestImageScrollItem = [];
    [JsonProperty("last_id")] public long LastId;
}

public class GuestImageScrollItem
{
    [JsonProperty("moment_id")] public int MomentId;

    /// <summary>Behind the address that came with the list.</summary>
    public string Pic = "";

    [JsonProperty("action_type")] public int ActionType;
    [JsonProperty("asset_name")] public string AssetName;

    /// <summary>In Unix milliseconds.</summary>
    [JsonProperty("create_at")] public long Timestamp;

    /// <summary>Where the loaded picture lies.</summary>
    [JsonIgnore] public string PicLocalFilePath;
}

public class GuestListMsg
{
    /// <summary>-1 behind the last page, and when nothing is said.</summary>
    public int last_id = -1;

    public string cdn_domain;
    public List<GuestScrollItem> list;
}

/// <summary>Photos that guests took: what has been seen, and what shall go.</summary>
public class GuestNet
{
    public const string MomentDeleteUrl = "api/proxy/userspace/moment/delete", MomentResetnumUrl = "api/proxy/userspace/moment/resetnum";
    const double TimeoutSeconds = 10;

    public void MomentDelete(int momentId, Action<bool> callback) => Post(MomentDeleteUrl, "moment_id", momentId, callback);

    public void MomentResetnum(int visitId, Action<bool> callback) => Post(MomentResetnumUrl, "visit_id", visitId, callback);

    static void Post(string path, string key, int id, Action<bool> callback)
    {
        var call = HttpRequest.HttpPostRequest(path, new Dictionary<string, object> { [key] = id }, TimeoutSeconds);
        if (call != null && callback != null)
            call.completed += () =>
            {
                if (call.IsValid)
                    callback(true);
            };
    }
}

public partial class NetManager
{
    public GuestNet GuestNet { get; } = new();
}

public class GuestMgr : Singleton<GuestMgr>;
