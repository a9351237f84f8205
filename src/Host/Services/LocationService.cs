using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>Where the phone is, as far as its user lets it tell.</summary>
sealed class LocationService : HostService
{
    /// <summary>Codes of a phone that can't, and of one that mustn't.</summary>
    const int NotLocated = -1, NotAllowed = 3;

    public LocationService(PhoneLocation location) : base("LocationService")
    {
        On("queryAuthorization", _ => new JObject { ["locationSwitch"] = location.IsKnown ? "on" : "off" });
        foreach (var action in new[] { "getLocationDetailInfo", "getLocation", "getMapLocationInfo" })
            // What a given place is called is no secret.
            On(action, p => location.IsKnown || p.ContainsKey("latitude") ? location.Here : location.State == PhoneLocation.Access.Refused
                ? throw new ServiceError(NotAllowed, "not allowed")
                : throw new ServiceError(NotLocated, "location is switched off"));
    }
}
