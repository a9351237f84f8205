/*
 * Turns events of the phone app into the location and the permission that the square's model
 * holds. Init subscribes the handlers through one Lifetime, which OnDispose ends. A move that is
 * large enough is written to the model and then passed to SquareDataCtr, and the location switch
 * sets IsPermissions alone. The end of the location guide sets the amusement park's permission
 * and, when this is the running park and it was granted, calls FirstRecallSquareData.
 */
using System;
using Newtonsoft.Json.Linq;

/// <summary>Knows where the user is, and whether it may.</summary>
public class SquarePositionCtr(SquareMdu mdu) : SquareBaseCtrl(mdu)
{
    const string LocationDidChangeNotification = "LocationDidChangeNotification";
    const string LocationAuthorizationDidChange = "LocationAuthorizationDidChange";
    const string EventFinishLocationGuide = "EventFinishLocationGuide";
    const double SamePlace = 0.00001;

    Lifetime life;

    public override void Init()
    {
        life = new();
        life.HearHost(LocationDidChangeNotification, LocationChanged);
        life.HearHost(LocationAuthorizationDidChange, AuthorizationChanged);
        life.HearHost(EventFinishLocationGuide, FinishLocationGuide);
    }

    public override void OnDispose()
    {
        life.End();
    }

    /// <summary>A move counts when both coordinates have changed.</summary>
    public void LocationChanged(JToken body)
    {
        if (Read<GpsLocationInfo>(body) is not { } location)
            return;
        var known = SquareMdu.Model.CurrentLocation;
        // An unknown location counts as 0, 0. With SamePlace at 0.00001, a latitude going from
        // 31.20000 to 31.20002 has changed, and one going to 31.200005 has not.
        if (Math.Abs(location.latitude - (known?.latitude ?? 0)) > SamePlace && Math.Abs(location.longitude - (known?.longitude ?? 0)) > SamePlace)
            _OnLocationChanged(location);
    }

    void _OnLocationChanged(GpsLocationInfo location)
    {
        SquareMdu.Model.CurrentLocation = new() { latitude = location.latitude, longitude = location.longitude };
        SquareMdu.Model.CurrentLocationDetailInfo = new()
        {
            SubLocality = location.SubLocality,
            Locality = location.Locality,
            SubAdminArea = location.SubAdminArea,
            AdminArea = location.AdminArea,
            CountryName = location.CountryName,
            CountryCode = location.CountryCode,
        };
        // Called last, so the model already holds the coordinates and the address when the data
        // controller reacts.
        SquareMdu.ControllerGroup.SquareDataCtr.SquareLocationChange(SquareMdu.Model.CurrentLocation);
    }

    /// <summary>
    /// Whatever isn't the text "on" means no permission, an unreadable body included.
    /// </summary>
    public void AuthorizationChanged(JToken body) => SquareMdu.Model.IsPermissions = (string)Read<JObject>(body)?["locationSwitch"] == "on";

    public void FinishLocationGuide(JToken body)
    {
        if (SquareClusterMgr.Instance.GetAmusementParkMdu() is not { } park)
            return;
        // Stored even while the park isn't running. A missing permission or an unreadable body
        // counts as refused.
        park.Model.IsPermissions = (bool?)Read<JObject>(body)?["permission"] ?? false;
        if (!park.MduRunning)
            return;
        SquareMdu.Model.GetAmusementParkDataDone = false;
        SquareMdu.Model.TheGeolocationGuidancePopUpIsOver = true;
        // The phone may be where it was known to be, and tells of no move then.
        if (park == SquareMdu && park.Model.IsPermissions)
            park.ControllerGroup.SquareDataCtr.FirstRecallSquareData();
    }

    /// <summary>The phone app sends records, some as texts. Null for what is neither.</summary>
    internal static T Read<T>(JToken body) where T : class
    {
        // A malformed event ends in the log, and the handlers see null instead of an exception.
        try
        {
            return Json.Read<T>(Json.TextOf(body));
        }
        catch (Exception e)
        {
            YLog.Error(e, "An event of the phone app");
            return null;
        }
    }
}
