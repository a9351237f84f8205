using System;
using System.Linq;
using Host.Bridge;
using Host.Server.Posts;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>What a place is called and how its weather is. All phones live in one town.</summary>
sealed class PlaceArea(ServerTools tools) : IServerArea
{
    const int Winter = 27;

    static readonly string[] skies = ["sunny", "sunny", "cloudy", "sunny", "rain", "cloudy", "rainstorm"];

    public void Map(Routes routes)
    {
        routes.Json("api/proxy/index-internal/address/match", r => Write(Near(r).First()));
        routes.Json("phone/places", r => new JArray(Near(r).Select(Write)));
        routes.Json("api/proxy/data/get_weather", r => Weather(Quarter.Nearest(r.Parameters.Get("lon", Spot.Home.Longitude), r.Parameters.Get("lat", Spot.Home.Latitude)), tools.Clock.GetLocalNow()));
    }

    /// <summary>The nearest first.</summary>
    static IOrderedEnumerable<Spot> Near(ServerRequest request)
    {
        var (longitude, latitude) = (request.Parameters.Get("lon", Spot.Home.Longitude), request.Parameters.Get("lat", Spot.Home.Latitude));
        return Spot.Everywhere.OrderBy(spot => Math.Pow(spot.Longitude - longitude, 2) + Math.Pow(spot.Latitude - latitude, 2));
    }

    JObject Write(Spot spot) => new()
    {
        ["osm_id"] = spot.Key, ["osm_name"] = spot.Name(tools.Texts), ["osm_show_type"] = spot == Spot.Home ? "neighbourhood" : "place", ["lon"] = spot.Longitude, ["lat"] = spot.Latitude,
    };

    /// <summary>
    /// A new sky every four hours, another one a few streets on; warmest in the afternoon, cooler under rain and by the sea. Around New Year winter comes to
    /// the hill, and only there.
    /// </summary>
    public static JObject Weather(Quarter quarter, DateTimeOffset there)
    {
        var sky = skies[(there.DayOfYear * 5 + there.Hour / 4 + quarter.Column * 2 + quarter.Row * 3 + skies.Length) % skies.Length];
        if (sky == "sunny" && there.Hour is (< 6 or >= 20)) sky = "cloudy";
        var degrees = 28.5 + 3 * Math.Cos((there.Hour - 14) * Math.PI / 12) - (sky.StartsWith("rain") ? 2 : 0) - quarter.Column;
        if (quarter.Row > 0 && there.Month is (12 or 1)) (sky, degrees) = (sky == "sunny" ? sky : "snow", degrees - Winter);
        return new()
        {
            ["weather"] = sky,
            ["temperature"] = Math.Round(degrees),
            ["sky_color"] = there.Hour switch { < 6 or >= 20 => "#2B2F55", < 8 => "#FFD9B8", >= 18 => "#F7A98B", _ => sky == "sunny" ? "#9FD3F5" : "#C3CDD6" },
            ["rainbow"] = sky == "cloudy" && there.Hour is >= 8 and < 18,
            ["tyndall_effect"] = sky == "sunny" && there.Hour is >= 6 and < 9,
            ["time_left"] = (4 - there.Hour % 4) * 3600 - there.Minute * 60 - there.Second,
        };
    }
}
