/*
 * Keeps the last location the host reported. Init listens for changes and also asks once; both
 * ways end in _OnLocationChanged, which replaces the kept value. Dispose stops the listening but
 * leaves the last location readable.
 */
using System;
using System.Collections.Generic;
using Newtonsoft.Json.Linq;

public class GpsLocationInfo
{
    public string SubLocality, Locality, SubAdminArea, AdminArea, CountryName, CountryCode;
    public double latitude, longitude;
}

/// <summary>Where the phone is.</summary>
public class UnityGpsLocationManager : Singleton<UnityGpsLocationManager>
{
    const string LocationDidChange = "LocationDidChangeNotification";

    GpsLocationInfo current;

    /// <summary>Null until the host knows.</summary>
    public GpsLocationInfo GetCurrentGpsLocation() => current;

    public void Init()
    {
        // Listening starts before the question is sent, so a change that comes before the answer
        // isn't missed.
        NativeManager.AddNativeEvent(LocationDidChange, _OnLocationChanged);
        GetLocationDetailInfo();
    }

    public void Dispose() => NativeManager.RemoveNativeEvent(LocationDidChange, _OnLocationChanged);

    public void GetLocationDetailInfo()
    {
        var call = NativeManager.SendNativeService(
            ServiceConstant.LocationService, ServiceConstant.GetLocationDetailInfo, new Dictionary<string, object>());
        if (call != null)
            call.completed += () =>
            {
                // A failed call keeps the location known so far.
                if (call.IsValid)
                    _OnLocationChanged(call.Result);
            };
    }

    void _OnLocationChanged(JToken body)
    {
        try
        {
            // The field is assigned only after reading succeeds: a body that reads as null keeps
            // the previous location, and one that throws is logged and keeps it too.
            current = Json.Read<GpsLocationInfo>(Json.TextOf(body)) ?? current;
        }
        catch (Exception e)
        {
            YLog.Error(e.ToString());
        }
    }
}
