using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>A desktop doesn't know where it is: everyone lives in the same friendly neighbourhood.</summary>
sealed class LocationService : HostService
{
    public LocationService() : base("LocationService")
    {
        foreach (var action in new[] { "getLocationDetailInfo", "getLocation", "getMapLocationInfo" })
            On(action, _ => new JObject
            {
                ["SubLocality"] = "Tiong Bahru",
                ["Locality"] = "Singapore",
                ["SubAdminArea"] = "Central Region",
                ["AdminArea"] = "Singapore",
                ["CountryName"] = "Singapore",
                ["CountryCode"] = "SG",
                ["latitude"] = 1.2853,
                ["longitude"] = 103.8320,
            });
    }
}
