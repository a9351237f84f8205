using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Server.Posts;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

// The streets of the phone's map.
sealed partial class SquareArea
{
    const int OnStreets = 24;

    /// <summary>Who last said something in a quarter, where they said it: whom the viewer knows best comes first, and of the others only a number.</summary>
    JToken Streets(ServerRequest request)
    {
        var quarter = Quarter.Of(request.TextOr("place_id", "")) ?? Quarter.Home;
        var tellers = Everybody(request.User).Where(one => one.Post != 0 && one.Id != request.User).ToList();
        // Others know of a place only when its writer shows it.
        var told = tools.Store.Rows($"""
                select id, json_extract(acted, '$.place.lon'), json_extract(acted, '$.place.lat') from post
                where id in (select value from json_each({Json.Text(new JArray(tellers.Select(one => one.Post)))})) and json_extract(acted, '$.show.is_show_location')
                """)
            .Where(row => row.Fraction(1) != 0).ToDictionary(row => row.Number(0), row => Quarter.Nearest(row.Fraction(1), row.Fraction(2)));
        var here = tellers.Where(one => told.GetValueOrDefault(one.Post, one.Quarter) == quarter)
            .OrderByDescending(one => one.IsBest).ThenByDescending(one => one.IsFriend).ThenByDescending(one => one.Post).ToList();
        return new JObject
        {
            ["showoff_list"] = new JArray(here.Take(OnStreets).Select(Write)),
            ["others"] = here.Count - System.Math.Min(here.Count, OnStreets),
            ["places"] = new JArray(Spot.Everywhere.Where(spot => spot != Spot.Home && Quarter.Nearest(spot.Longitude, spot.Latitude) == quarter)
                .Select(spot => new JObject { ["id"] = spot.Key, ["name"] = spot.Name(tools.Texts), ["lon"] = spot.Longitude, ["lat"] = spot.Latitude })),
        };
    }
}
