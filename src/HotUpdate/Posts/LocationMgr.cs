/*
 * Keeps the phone's position and, derived from it, the server's place and the weather. Positions
 * come in two ways, from the host's notification and from RequestLocation, and both end in
 * OnLocationDidChange. That method stores the position and, unless the phone is on the move,
 * fetches place and weather, which are broadcast when they arrive. When the host reports that
 * location is switched off, the requests are ended and the stored data is cleared.
 */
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
    /// <summary>
    /// Seconds between two attempts, the quiet time a moving phone must reach before the server is
    /// asked, and the distance that overrides that quiet time.
    /// </summary>
    const float AskAgain = 30, Rest = 180, Far = 500;

    readonly Lifetime life = new();
    /// <summary>
    /// Kept apart from life so that the two requests can be ended by themselves when location is
    /// switched off.
    /// </summary>
    Lifetime placeAsked, weatherAsked;
    /// <summary>
    /// Time of the latest position received, whether or not the server was asked. 0 means there is
    /// none, so the next position is looked up at once.
    /// </summary>
    double lastChange;

    /// <summary>Null until the host knows, and as soon as nobody may know any more.</summary>
    public LocationDetailInfo LocationDetail { get; set; }

    public ServerLocationInfo CurServerLocationInfo { get; private set; }

    public WeatherInfo CurWeatherInfo { get; private set; }

    public LocationMgr()
    {
        life.HearHost(LocationDidChange, OnLocationDidChange);
        life.HearHost(AuthorizationDidChange, OnAuthorizationDidChange);
        // Starts after both listeners are in place.
        life.Run(Ask());
    }

    public void Destroy() => life.End();

    /// <summary>
    /// Gives false and 0, 0 when the position is unknown. As 0, 0 is also a real place, callers
    /// must look at the result.
    /// </summary>
    public bool LatLon(out double latitude, out double longitude)
    {
        (latitude, longitude) = (LocationDetail?.latitude ?? 0, LocationDetail?.longitude ?? 0);
        return LocationDetail != null;
    }

    /// <summary>
    /// The callback learns if the host's call was valid, not if a position could be read from it.
    /// When no call could be made, the result is null and the callback isn't called.
    /// </summary>
    public ServiceBusCaller.AsyncService RequestLocation(Action<bool> callback = null)
    {
        var call = NativeManager.SendNativeService(ServiceConstant.LocationService, ServiceConstant.GetLocationDetailInfo, new Dictionary<string, object>());
        if (call != null)
            call.completed += life.Guard(() =>
            {
                // The position is stored before the callback runs, so the callback can already use
                // LocationDetail.
                if (call.IsValid)
                    OnLocationDidChange(call.Result);
                callback?.Invoke(call.IsValid);
            });
        return call;
    }

    /// <summary>
    /// Asks until a first position is known and then ends; later positions come through the
    /// notification.
    /// </summary>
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
        // Other states, and a body that is not an object, change nothing.
        if ((string)(body as JObject)?["locationSwitch"] != "off")
            return;
        // Ended before the data is cleared, so that a late answer doesn't fill it again.
        placeAsked?.End();
        weatherAsked?.End();
        (LocationDetail, CurWeatherInfo, lastChange) = (null, null, 0);
        // The assignment is evaluated first, so listeners get null and also find null in the
        // property.
        Messenger.Broadcast(MsgType.HomePageTabServerLocationChanged, CurServerLocationInfo = null);
    }

    public void OnLocationDidChange(JToken body)
    {
        LocationDetailInfo detail;
        // An unreadable body is logged and dropped; the former position stays.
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
        // Compares with the previous position, not with the one last looked up, so many short
        // steps don't add up to far. The first position has nothing to compare with and gives
        // false.
        bool isFar = LocationDetail is { } there
            && GPSConvert.CalculateDistance(there.latitude, there.longitude, detail.latitude, detail.longitude) > Far;
        // Stored before the check below, so LocationDetail is current even when the server isn't
        // asked.
        LocationDetail = detail;
        double before = lastChange;
        // Moves on with each position, so the quiet time counts from the last one, not from the
        // last request. With positions close together at 100, 200, 350 and 540, the server is
        // asked at 100 and at 540: the gaps of 100 and 150 are below 180, the last one is 190.
        lastChange = Time.UnscaledNow;
        // A phone on the move asks nothing until it rests, or is somewhere else altogether.
        if (before != 0 && lastChange - before < Rest && !isFar)
            return;
        life.Instead(ref placeAsked).Fetch<ServerLocationInfo>(
            "api/proxy/index-internal/address/match", new { lon = detail.longitude, lat = detail.latitude, country_code = detail.countryCode }, answer =>
            {
                // After a bad answer the old place stays and nobody is told.
                if (answer.IsGood)
                    Messenger.Broadcast(MsgType.HomePageTabServerLocationChanged, CurServerLocationInfo = answer.Value);
            });
        // The time zone goes out in whole hours: 5:30 ahead of UTC is sent as "+5", 3:30 behind as
        // "-3".
        life.Instead(ref weatherAsked).Fetch<WeatherInfo>("api/proxy/data/get_weather", new
        {
            city = detail.subLocality, lon = detail.longitude, lat = detail.latitude, state = detail.locality, time_zone = Zone(TimeZoneInfo.Local),
            country_code = detail.countryCode,
        }, answer =>
        {
            if (answer.IsGood)
                Messenger.Broadcast(MsgType.HomePageTabWeatherChanged, CurWeatherInfo = answer.Value);
        }, byPost: true);
    }

    /// <summary>Whole hours, without daylight saving.</summary>
    public static string Zone(TimeZoneInfo zone) => zone.BaseUtcOffset.Hours is var hours && hours < 0 ? $"{hours}" : $"+{hours}";
}
