using System.Linq;
using Host.Server.Posts;
using Host.Server.Rooms;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

// The rooms of the town's places: nobody owns them, and who is there comes and goes.
sealed partial class RoomArea
{
    const int Evening = 18;

    /// <summary>Whoever is at that place just now is in its room. While somebody real is inside, people come and go by the door.</summary>
    void Gather(string space)
    {
        if (Spot.OfRoom(space) is not { } spot) return;
        var (inside, there) = (rooms.Inside(space), haunts.At(spot).ToHashSet());
        if (inside.Exists(user => !IsSimulated(user))) return;
        foreach (var gone in inside.Where(user => !there.Contains(user))) Leave(gone, space);
        var room = rooms[space];
        foreach (var user in there.Where(user => rooms.WhereIs(user) == null && !room.Has(user)))
        {
            room.Settle(user, Seconds);
            rooms.CameIn(user, room);
        }
        rooms.Keep(room);
    }

    bool IsSimulated(string user) => tools.Store.First($"select bot from user where id = {user}")?.Number(0) > 0;

    /// <summary>What a place is called, and how it changes for a party.</summary>
    void Dress(Room room, JObject whole)
    {
        if (room.Kind != Room.Place || Spot.OfRoom(room.Id) is not { } spot) return;
        var (owned, info) = ((JObject)whole["owned_space_info"], (JObject)whole["space_info"]);
        owned["space_name"] = spot.Name(tools.Texts);
        if (haunts.Party(Quarter.Nearest(spot.Longitude, spot.Latitude)) != spot) return;
        owned["current_space_type"] = Room.Party;
        info["background_music"] = Mood("music_stars");
        if (tools.Clock.GetLocalNow().Hour >= Evening) info["light"] = Mood("roomlightNight");

        JArray Mood(string asset) => new(new JObject { ["object_id"] = "party_" + asset, ["asset_id"] = asset, ["owner"] = room.Id });
    }

    /// <summary>At home it is for the owners to say hello, elsewhere for whoever is there.</summary>
    void Announce(string guest, Room room)
    {
        foreach (var host in (room.Kind == Room.Place ? rooms.Inside(room.Id) : room.Owners).Where(host => host != guest)) tools.Push(host, new Push.Guest(guest, room.Id));
    }
}
