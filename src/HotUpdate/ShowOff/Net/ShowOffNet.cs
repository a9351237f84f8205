using System.Collections.Generic;
using App.Data.Models;

/// <summary>What the making of a post asks of the server. Answers come over the bus; those to an earlier question are dropped.</summary>
public partial class ShowOffNet
{
    const string ai_operation = "api/proxy/moments/voice/ai/operation", showoff_voiceList = "api/proxy/moments/voice/timbre/list",
        showoff_activityList = "api/proxy/activity-internal/topic/available/location/list", showoff_osm_match = "api/proxy/index-internal/address/match";
    const double Timeout = 10;

    bool _isActive;

    /// <summary>In front of the paths of cards' pictures.</summary>
    public static string ImageDomain { get; set; } = EnvironmentUrl.cGlobalWebImageUrl;

    public ShowOffNet() => AppEntry.RegisterUpdate(Update);

    /// <summary>On while a post or an echo is being made.</summary>
    public void SetActive(bool isActive)
    {
        _uniqKey = null;
        _isActive = isActive;
        if (isActive)
            return;
        isNeedConnet = false;
        curCacheInfo = null;
        RemoveBubbleImg();
    }

    static T Read<T>(ServiceBusCaller.AsyncService call) where T : class
    {
        try
        {
            return call.IsValid ? Json.Read<T>(Json.TextOf(call.Result)) : null;
        }
        catch (Newtonsoft.Json.JsonException e)
        {
            YLog.Error(e, nameof(ShowOffNet));
            return null;
        }
    }

    static void Ask(ServiceBusCaller.AsyncService call, System.Action<ServiceBusCaller.AsyncService> answered)
    {
        if (call != null)
            call.completed += () => answered(call);
    }

    public void RequestOSMMatch()
    {
        if (Game.ShowOffWorld.GetLocationInfo() is not { } here)
        {
            Messenger.Broadcast<OSMMsg, bool, bool>(MsgType.ShowOffOSMResult, null, false, true);
            return;
        }
        var parameters = new Dictionary<string, object> { ["lon"] = here.lon, ["lat"] = here.lat, ["country_code"] = here.country_code };
        Ask(HttpRequest.HttpGetRequest(showoff_osm_match, parameters, Timeout), call =>
        {
            if (!_isActive)
                return;
            var place = Read<OSMMsg>(call);
            Messenger.Broadcast(MsgType.ShowOffOSMResult, place, false, true);
            if (place != null)
                BusinessTrackHelper.ViewCard(new BusinessTrackHelper.Builder().SetPage("PageEditShowOff").SetCard("osm_name_card")
                    .SetParam("osm_id", place.osmId).SetParam("osm_name", place.osmName).SetParam("osm_show_type", place.osmShowType));
        });
    }

    public void RequestTheShowOffVoiceList() => Ask(HttpRequest.HttpPostRequest(showoff_voiceList, new Dictionary<string, object>(), Timeout), call =>
    {
        if (_isActive && Read<List<ShowOffVoiceInfoMsg>>(call) is { } voices)
            Messenger.Broadcast(MsgType.ShowOffVoiceListResult, voices);
    });

    public void RequestTheShowOffActivityList(string longitude, string latitude, string region, string activityId)
    {
        if (!_isActive)
            return;
        var parameters = new Dictionary<string, object>
        {
            ["lng"] = longitude, ["lat"] = latitude, ["current_region"] = region, ["activity_id"] = activityId,
        };
        Ask(HttpRequest.HttpGetRequest(showoff_activityList, parameters, Timeout), call =>
        {
            if (!_isActive || Read<List<ShowOffActivityInfo>>(call) is not { } activities)
                return;
            activities.RemoveAll(activity => activity.activityType is not (5 or 6));
            Messenger.Broadcast(MsgType.ShowOffActivityListResult, activities);
        });
    }
}

public partial class NetManager
{
    public ShowOffNet ShowOffNet { get; } = new();
}
