using System;
using System.Linq;
using Host.Bridge;
using Host.Server.Posts;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>What a place is called and how its weather is. All phones live in one neighbourhood.</summary>
sealed class PlaceArea(ServerTools tools) : IServerArea
{
    static readonly string[] skies = ["sunny", "sunny", "cloudy", "sunny", "rain", "cloudy", "rainstorm"];

    public void Map(Routes routes)
    {
        routes.Json("api/proxy/index-internal/address/match", r => Write(Near(r).First()));
        routes.Json("phone/places", r => new JArray(Near(r).Select(Write)));
        routes.Json("api/proxy/data/get_weather", _ => Weather(tools.Clock.GetUtcNow()));
    }

    /// <summary>The nearest first.</summary>
    static IOrderedEnumerable<Spot> Near(ServerRequest request)
    {
        var (longitude, latitude) = (request.Parameters.Get("lon", Spot.Home.Longitude), request.Parameters.Get("lat", Spot.Home.Latitude));
        return Spot.All.OrderBy(spot => Math.Pow(spot.Longitude - longitude, 2) + Math.Pow(spot.Latitude - latitude, 2));
    }

    JObject Write(Spot spot) => new()
    {
        ["osm_id"] = spot.Key, ["osm_name"] = spot.Name(tools.Texts), ["osm_show_type"] = spot == Spot.Home ? "neighbourhood" : "place", ["lon"] = spot.Longitude, ["lat"] = spot.Latitude,
    };

    /// <summary>A new sky every four hours; warmest in the afternoon, cooler under rain.</summary>
    static JObject Weather(DateTimeOffset now)
    {
        var there = now.ToOffset(TimeSpan.FromHours(8));
        var sky = skies[(there.DayOfYear * 5 + there.Hour / 4) % skies.Length];
        var degrees = 28.5 + 3 * Math.Cos((there.Hour - 14) * Math.PI / 12) - (sky.StartsWith("rain") ? 2 : 0);
        return new() { ["weather"] = sky, ["temperature"] = Math.Round(degrees) };
    }
}
