using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Newtonsoft.Json.Linq;

// Whether the room was changed, and how long it took to open.
public partial class RoomTool
{
    public static string ToMd5(RoomInfoNew info) => Newtonsoft.Json.JsonConvert.SerializeObject(info).Md5();

    /// <summary>What people, creatures and flowers do while somebody decorates.</summary>
    static readonly HashSet<string> living =
        ["user_avatar_infos", "off_stage_avatar_infos", "all_plimmo_infos", "flowers", "interacted_by", "hold_with", "hold_plimmo_with"];

    /// <summary>True while it is furnished as it was when editing began: the name says the opposite.</summary>
    public static bool RoomInfoIsChanged() => JToken.DeepEquals(Furnishing(Store.GetRoomInfo<RoomInfoNew>()), Furnishing(Store.GetCacheRoomInfoNew()));

    static JObject Furnishing(RoomInfoNew info)
    {
        var room = info == null ? [] : JObject.FromObject(info);
        foreach (var record in room.Descendants().OfType<JProperty>().Where(p => living.Contains(p.Name)).ToArray())
            record.Remove();
        return room;
    }

    public static int GetDynamicFriendInfoCount() => Store.GetDynamicFriendInfoCount();
    public static int GetBackupSpaceCount() => Store.GetBackupSpaceCount();
    public static int GetSpaceCount() => Store.GetSpaceCount();
    public static bool IsPopSceneInEditState() => Store.RoomSceneMsg?.isPopSceneInEditState == true;

    /// <summary>The reply of that post counts no more.</summary>
    public static void CancelPostSyncData2ServerMain(ICallbackWait wait) =>
        RoomMgr.Instance.ECSRoomWorld?.GetCRoomSync(Store.SpaceId)?.RoomSyncModuel?.CancelPostSyncData2ServerMain(wait);

    public static string GetRoomTraceId() => "personal_room_trace_id" + ((float)Time.SinceStart).ToString(CultureInfo.InvariantCulture);

    // One opening is measured from StartTrace to the first StopTrace.
    public static void StartTrace() => Trace("startTrace", new()
    {
        ["traceName"] = "openPage", ["bizType"] = "space", ["bizPage"] = "user_space", ["bizModule"] = "open",
        ["cusAttr"] = "", ["cusValue"] = "", ["metrics"] = null,
    });

    public static void AddTrace(string key, string value) => Trace("addMetrics", new() { ["metricsKey"] = key, ["metricsValue"] = value });

    public static void StopTrace()
    {
        Trace("stopTrace", new() { ["metrics"] = null });
        Store.RoomTraceId = "";
    }

    static void Trace(string action, Dictionary<string, object> parameters)
    {
        if (string.IsNullOrEmpty(Store.RoomTraceId))
            return;
        parameters["traceId"] = Store.RoomTraceId;
        NativeManager.SendNativeService("PerformanceMonitorService", action, parameters);
    }
}
