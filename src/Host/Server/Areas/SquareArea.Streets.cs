using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Server.Posts;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

// The streets of the phone's map.
sealed partial class SquareArea
{
    const int OnStreets = 24, Gathered = 3;

    /// <summary>
    /// Who last said something in a quarter, where they said it: whom the viewer knows best comes first, and of the others only a number. Whoever is
    /// at a place stands there instead.
    /// </summary>
    JToken Streets(ServerRequest request)
    {
        var quarter = Quarter.Of(request.TextOr("place_id", "")) ?? Quarter.Home;
        var others = Everybody(request.User).Where(one => one.Id != request.User).OrderByDescending(one => one.IsBest).ThenByDescending(one => one.IsFriend).ThenByDescending(one => one.Post)
            .Select(one => (One: one, Haunt: haunts.Of(one.Id, one.Quarter))).ToList();
        var tellers = others.Where(one => one.Haunt == null && one.One.Post != 0).Select(one => one.One).ToList();
        // Others know of a place only when its writer shows it.
        var told = tools.Store.Rows($"""
                select id, json_extract(acted, '$.place.lon'), json_extract(acted, '$.place.lat') from post
                where id in (select value from json_each({Json.Text(new JArray(tellers.Select(one => one.Post)))})) and json_extract(acted, '$.show.is_show_location')
                """)
            .Where(row => row.Fraction(1) != 0).ToDictionary(row => row.Number(0), row => Quarter.Nearest(row.Fraction(1), row.Fraction(2)));
        var here = tellers.Where(one => told.GetValueOrDefault(one.Post, one.Quarter) == quarter).ToList();
        var (gathered, party) = (others.ToLookup(one => one.Haunt, one => one.One), haunts.Party(quarter));
        return new JObject
        {
            // The phone shows what its user has just said by itself.
            ["mine_gone"] = request.Number("mine") is var mine and not 0 && !showOffs.IsFor(request.User, mine),
            ["showoff_list"] = new JArray(here.Take(OnStreets).Select(Write)),
            ["others"] = here.Count - System.Math.Min(here.Count, OnStreets),
            ["places"] = new JArray(Spot.In(quarter).Select(spot => Write(spot, [.. gathered[spot]], spot == party ? invitations.To(quarter) : null, spot == party))),
        };
    }

    /// <summary>A place as the 3D part takes it, with the faces of who is there for the phone.</summary>
    JObject Write(Spot spot, List<Passer> people, Invitations.Invitation invitation, bool isParty) => new()
    {
        ["poi_space_id"] = spot.Room, ["uniquely_id"] = "place:" + spot.Key, ["title"] = spot.Name(tools.Texts), ["lon"] = spot.Longitude, ["lat"] = spot.Latitude,
        ["showoff_num"] = people.Count, ["is_party"] = isParty, ["invitation"] = invitation == null ? null : new JObject { ["id"] = invitation.Post, ["user"] = invitation.User }, ["container"] = new JObject { ["topic"] = spot.Kind },
        ["show_off_list"] = new JArray(people.Where(one => one.Post != 0).Take(Gathered).Select(Write)),
        ["people"] = new JArray(people.Select(one => new JObject { ["id"] = one.Id, ["name"] = one.Name, ["face"] = one.Face })),
    };
}
