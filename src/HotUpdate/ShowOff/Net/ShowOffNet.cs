using System.Collections.Generic;
using App.Data.Models;

/// <summary>What the making of a post asks of the server. Answers come over the bus; those to an earlier question are dropped.</summary>
public partial class ShowOffNet
{
    const string ai_operation = "api/proxy/moments/voice/ai/operation", showoff_voiceList = "api/proxy/moments/voice/timbre/list",
        showoff_activityList = "api/proxy/activity-internal/topic/available/location/list", showoff_osm_match = "api/proxy/index-internal/address/match";
    const double Timeout = 10;

    /// <summary>There while a post or an echo is being made; the others are those of what is being asked meanwhile.</summary>
    Lifetime life, askingPlace, askingVoices, askingActivities;

    bool _isActive => life != null;

    /// <summary>In front of the paths of cards' pictures.</summary>
    public static string ImageDomain { get; set; } = EnvironmentUrl.cGlobalWebImageUrl;

    public ShowOffNet() => AppEntry.RegisterUpdate(Update);

    /// <summary>On while a post or an echo is being made.</summary>
    public void SetActive(bool isActive)
    {
        _uniqKey = null;
        if (isActive)
        {
            life ??= new();
            return;
        }
        life?.End();
        life = null;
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
        // A place that the phone doesn't tell any more isn't looked up either.
        var asking = life?.Instead(ref askingPlace);
        if (Game.ShowOffWorld.GetLocationInfo() is not { } here)
        {
            Messenger.Broadcast<OSMMsg, bool, bool>(MsgType.ShowOffOSMResult, null, false, true);
            return;
        }
        asking?.Fetch<OSMMsg>(showoff_osm_match, new { here.lon, here.lat, here.country_code }, answer =>
        {
            var place = answer.Value;
            Messenger.Broadcast(MsgType.ShowOffOSMResult, place, false, true);
            if (place != null)
                BusinessTrackHelper.ViewCard(new BusinessTrackHelper.Builder().SetPage("PageEditShowOff").SetCard("osm_name_card")
                    .SetParam("osm_id", place.osmId).SetParam("osm_name", place.osmName).SetParam("osm_show_type", place.osmShowType));
        });
    }

    public void RequestTheShowOffVoiceList() => life?.Instead(ref askingVoices).Fetch<List<ShowOffVoiceInfoMsg>>(showoff_voiceList, new { }, answer =>
    {
        if (answer.Value is { } voices)
            Messenger.Broadcast(MsgType.ShowOffVoiceListResult, voices);
    }, byPost: true);

    public void RequestTheShowOffActivityList(string longitude, string latitude, string region, string activityId) =>
        life?.Instead(ref askingActivities).Fetch<List<ShowOffActivityInfo>>(
            showoff_activityList, new { lng = longitude, lat = latitude, current_region = region, activity_id = activityId }, answer =>
            {
                if (answer.Value is not { } activities)
                    return;
                activities.RemoveAll(activity => activity.activityType is not (5 or 6));
                Messenger.Broadcast(MsgType.ShowOffActivityListResult, activities);
            });
}

public partial class NetManager
{
    public ShowOffNet ShowOffNet { get; } = new();
}
