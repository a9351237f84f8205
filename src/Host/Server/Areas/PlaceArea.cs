using System;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>What a place is called and how its weather is. All phones live in one neighbourhood.</summary>
sealed class PlaceArea(ServerTools tools) : IServerArea
{
    static readonly string[] skies = ["sunny", "sunny", "cloudy", "sunny", "rain", "cloudy", "rainstorm"];

    public void Map(Routes routes)
    {
        routes.Json("api/proxy/index-internal/address/match", _ => new JObject
        {
            ["osm_id"] = "1", ["osm_name"] = "Tiong Bahru", ["osm_show_type"] = "neighbourhood",
        });
        routes.Json("api/proxy/data/get_weather", _ => Weather(tools.Clock.GetUtcNow()));
    }

    /// <summary>A new sky every four hours; warmest in the afternoon, cooler under rain.</summary>
    static JObject Weather(DateTimeOffset now)
    {
        var there = now.ToOffset(TimeSpan.FromHours(8));
        var sky = skies[(there.DayOfYear * 5 + there.Hour / 4) % skies.Length];
        var degrees = 28.5 + 3 * Math.Cos((there.Hour - 14) * Math.PI / 12) - (sky.StartsWith("rain") ? 2 : 0);
        return new() { ["weather"] = sky, ["temperature"] = Math.Round(degrees) };
    }
}
