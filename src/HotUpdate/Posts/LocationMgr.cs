using System;
using System.Collections;
using System.Collections.Generic;
using Newtonsoft.Json.Linq;

/// <summary>Where the phone is, what that place is called and how the weather is there.</summary>
public class LocationMgr : Singleton<LocationMgr>
{
    public class LocationDetailInfo
    {
        public string subLocality, locality, subAdminArea, adminArea, countryName, countryCode, thoroughfare;
        public double latitude, longitude;
    }

    public class ServerLocationInfo
    {
        public string osm_id, osm_name, osm_show_type;
    }

    public class WeatherInfo
    {
        public string weather;
        public double temperature;
    }

    const string LocationDidChange = "LocationDidChangeNotification", AuthorizationDidChange = "LocationAuthorizationDidChange";
    const float AskAgain = 30, Rest = 180, Timeout = 10, Far = 500;

    readonly Routine asking;
    Routine placeRequest, weatherRequest;
    double lastChange;
    bool isDestroyed;

    /// <summary>Null until the host knows, and as soon as nobody may know any more.</summary>
    public LocationDetailInfo LocationDetail { get; set; }

    public ServerLocationInfo CurServerLocationInfo { get; private set; }

    public WeatherInfo CurWeatherInfo { get; private set; }

    public LocationMgr()
    {
        NativeManager.AddNativeEvent(LocationDidChange, OnLocationDidChange);
        NativeManager.AddNativeEvent(AuthorizationDidChange, OnAuthorizationDidChange);
        asking = CoroutineUtility.StartCoroutine(Ask());
    }

    public void Destroy()
    {
        NativeManager.RemoveNativeEvent(LocationDidChange, OnLocationDidChange);
        NativeManager.RemoveNativeEvent(AuthorizationDidChange, OnAuthorizationDidChange);
        foreach (var routine in new[] { asking, placeRequest, weatherRequest })
            CoroutineUtility.StopCoroutine(routine);
        isDestroyed = true;
    }

    public bool LatLon(out double latitude, out double longitude)
    {
        (latitude, longitude) = (LocationDetail?.latitude ?? 0, LocationDetail?.longitude ?? 0);
        return LocationDetail != null;
    }

    public ServiceBusCaller.AsyncService RequestLocation(Action<bool> callback = null)
    {
        var call = NativeManager.SendNativeService(ServiceConstant.LocationService, ServiceConstant.GetLocationDetailInfo, new Dictionary<string, object>());
        if (call != null)
            call.completed += () =>
            {
                if (isDestroyed)
                    return;
                if (call.IsValid)
                    OnLocationDidChange(call.Result);
                callback?.Invoke(call.IsValid);
            };
        return call;
    }

    IEnumerator Ask()
    {
        while (LocationDetail == null)
        {
            RequestLocation();
            yield return CoroutineUtility.WaitForSecondsRealtimeEnumerator(AskAgain);
        }
    }

    void OnAuthorizationDidChange(JToken body)
    {
        if ((string)(body as JObject)?["locationSwitch"] != "off")
            return;
        CoroutineUtility.StopCoroutine(placeRequest);
        CoroutineUtility.StopCoroutine(weatherRequest);
        (LocationDetail, CurWeatherInfo, lastChange) = (null, null, 0);
        Messenger.Broadcast(MsgType.HomePageTabServerLocationChanged, CurServerLocationInfo = null);
    }

    public void OnLocationDidChange(JToken body)
    {
        LocationDetailInfo detail;
        try
        {
            detail = Json.Read<LocationDetailInfo>(Json.TextOf(body));
        }
        catch (Exception e)
        {
            YLog.Error($"OnLocationDidChange: {e}");
            return;
        }
        if (detail == null)
        {
            YLog.Error("[LocationMgr]LocationDetailInfoChanged: info is null.");
            return;
        }
        bool isFar = LocationDetail is { } there
            && GPSConvert.CalculateDistance(there.latitude, there.longitude, detail.latitude, detail.longitude) > Far;
        LocationDetail = detail;
        double before = lastChange;
        lastChange = Time.UnscaledNow;
        // A phone on the move asks nothing until it rests, or is somewhere else altogether.
        if (before != 0 && lastChange - before < Rest && !isFar)
            return;
        CoroutineUtility.StopCoroutine(placeRequest);
        placeRequest = CoroutineUtility.StartCoroutine(Fetch<ServerLocationInfo>(
            HttpRequest.HttpGetRequest("api/proxy/index-internal/address/match", new Dictionary<string, object>
            {
                ["lon"] = detail.longitude, ["lat"] = detail.latitude, ["country_code"] = detail.countryCode,
            }, Timeout),
            place => Messenger.Broadcast(MsgType.HomePageTabServerLocationChanged, CurServerLocationInfo = place)));
        CoroutineUtility.StopCoroutine(weatherRequest);
        weatherRequest = CoroutineUtility.StartCoroutine(Fetch<WeatherInfo>(
            HttpRequest.HttpPostRequest("api/proxy/data/get_weather", new Dictionary<string, object>
            {
                ["city"] = detail.subLocality, ["lon"] = detail.longitude, ["lat"] = detail.latitude, ["state"] = detail.locality,
                ["time_zone"] = Zone(TimeZoneInfo.Local), ["country_code"] = detail.countryCode,
            }, Timeout),
            weather => Messenger.Broadcast(MsgType.HomePageTabWeatherChanged, CurWeatherInfo = weather)));
    }

    /// <summary>Whole hours, without daylight saving.</summary>
    public static string Zone(TimeZoneInfo zone) => zone.BaseUtcOffset.Hours is var hours && hours < 0 ? $"{hours}" : $"+{hours}";

    static IEnumerator Fetch<T>(ServiceBusCaller.AsyncService call, Action<T> take) where T : class
    {
        if (call == null)
            yield break;
        yield return call;
        if (!call.IsValid)
            yield break;
        if (Json.Read<T>(Json.TextOf(call.Result)) is { } found)
            take(found);
        else
            YLog.Error($"[LocationMgr]{typeof(T).Name} is null. {Json.TextOf(call.Result)}");
    }
}
