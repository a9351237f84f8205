/*
 * Sends requests to the native side by service and name and turns the JSON replies into typed
 * objects. GetLocationFromNative hands back a result to wait for, while the other requests go
 * through Ask, which gives a callback the outcome and the parsed object. The overload that returns
 * a Task only wraps the one with a callback. TileXYToQuadKey is plain arithmetic and asks nothing
 * of the phone.
 */
using System;
using System.Collections.Generic;
using System.Threading.Tasks;

/// <summary>Asks the phone where it is and what a place is called.</summary>
public static class MapHelper
{
    public static ICallbackWaitResult<LocationInfo> GetLocationFromNative() =>
        NativeManager.SendNativeService(ServiceConstant.LocationService, ServiceConstant.GetLocation).MapResult(
            result => Json.Read<LocationInfo>(Json.TextOf(result)),
            error =>
            {
                YLog.Warning($"GetLocationFromNative failed msg:{error.msg} tips:{error.tips}");
                return ((int)error.code).ToString();
            });

    /// <summary>False and nothing when the phone can't tell. 0, 0 without a country is where it stands.</summary>
    public static void GetLocationDetailInfoFromNative(double lat, double lon, string countyCode, Action<bool, LocationDetailInfo> action)
    {
        var parameters = new Dictionary<string, object>();
        // Only 0, 0 with a null country leaves the coordinates out; 0, 0 with an empty country
        // still sends them, but no countyCode.
        if (lat != 0 || lon != 0 || countyCode != null)
            (parameters["latitude"], parameters["longitude"]) = (lat, lon);
        if (!string.IsNullOrEmpty(countyCode))
            parameters["countyCode"] = countyCode;
        Ask(ServiceConstant.LocationService, ServiceConstant.GetLocationDetailInfo, parameters, action);
    }

    public static Task<(bool, LocationDetailInfo)> GetLocationDetailInfoFromNative(double lat, double lon, string countyCode)
    {
        var source = new TaskCompletionSource<(bool, LocationDetailInfo)>();
        GetLocationDetailInfoFromNative(lat, lon, countyCode, (success, info) => source.SetResult((success, info)));
        return source.Task;
    }

    /// <summary>The place that the phone's map shows.</summary>
    public static void GetLocationAndCountryCodeFromNative(Action<bool, LocationInfoAndCountryCode> action) =>
        Ask("MapSyncService", ServiceConstant.GetMapLocationInfo, null, action);

    /// <summary>Of the map's tile at that place: a digit for each step closer.</summary>
    public static string TileXYToQuadKey(double latitude, double longitude, int zoom)
    {
        double n = Math.Pow(2, zoom), lat = latitude * Math.PI / 180;
        // Web Mercator: x counts tiles eastwards from -180 degrees, y southwards from the top. At
        // 0, 0 and zoom 2, n is 4 and both come to 2, binary 10, so the key is "30".
        int x = (int)Math.Floor((longitude + 180) / 360 * n), y = (int)Math.Floor((1 - Math.Log(Math.Tan(lat) + 1 / Math.Cos(lat)) / Math.PI) / 2 * n);
        string key = "";
        for (int bit = zoom - 1; bit >= 0; bit--)
            key += (x >> bit & 1) + 2 * (y >> bit & 1);
        return key;
    }

    static void Ask<T>(string service, string name, object parameters, Action<bool, T> action) where T : class
    {
        var call = NativeManager.SendNativeService(service, name, parameters);
        call.completed += () =>
        {
            // Stays null for an invalid call or unreadable JSON, and the callback then gets false.
            // Exceptions of other kinds aren't caught here.
            T info = null;
            try
            {
                info = call.IsValid ? Json.Read<T>(Json.TextOf(call.Result)) : null;
            }
            catch (Newtonsoft.Json.JsonException e)
            {
                YLog.Debug($"{name}: {e.Message}");
            }
            action?.Invoke(info != null, info);
        };
    }
}
