/*
 * Answers the map figures' question for the place with PhoneLocation's record, renamed to the keys
 * used here, such as "longitude" to "lon" and "Locality" to "geo_locality".
 */
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>What the figures on the map wish from the map below them.</summary>
sealed class MapSyncService : WidgetService
{
    public MapSyncService(PhoneLocation location, IPhoneUi ui) : base("MapSyncService", ui) =>
        On("getMapLocationInfo", _ =>
        {
            // Needed before Here is read: Here names a part of town even while access is refused
            // or switched off.
            if (!location.IsKnown) throw new ServiceError(1, "location is switched off");
            var here = location.Here;
            return new JObject
            {
                ["location_info"] = new JObject
                {
                    ["lon"] = here["longitude"], ["lat"] = here["latitude"], ["country_code"] = here["CountryCode"], ["geo_sub_locality"] = here["SubLocality"],
                    ["geo_locality"] = here["Locality"], ["geo_administrative_area"] = here["AdminArea"], ["geo_sub_administrative_area"] = here["SubAdminArea"], ["geo_country"] = here["CountryName"],
                },
            };
        });
}
